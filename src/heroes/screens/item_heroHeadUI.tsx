import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, eventMgr, guideClick, type KeyOf } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Call, type Label, type Node, prefab, type Sprite } from '../../engine';
import { showTalentPips } from '../../items/screens/item_talentPip';
import { guideMgr } from '../../shell/guideMgr';
import { onPicture } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { colors } from '../../widgets/colors';
import { StarRow, showStars } from '../../widgets/starRow';
import { limitForRun, runOf } from '../runLimits';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.listHero': item_heroHeadUI;
    'ClickTroopHero.noviceLineupHero': item_heroHeadUI;
    'ClickTroopHero.page_fallBack': item_heroHeadUI;
    'ClickTroopHero.page_stroySelectHero': item_heroHeadUI;
    'ClickTroopHero.expedition': item_heroHeadUI;
    'ClickTroopHero.stroylistHero': item_heroHeadUI;
    'ClickTroopHero.endlesslistHero': item_heroHeadUI;
    'AddMoveHero.troopHero': HeroRecord;
    'AddMoveHero.page_noviceLineup': HeroRecord;
    'AddMoveHero.panel_starUpChooseHero': HeroRecord;
    'AddMoveHero.page_empireSell': HeroRecord;
    'AddMoveHero.page_washAttribute': HeroRecord;
    'AddMoveHero.page_extractTalent': HeroRecord;
    'AddMoveHero.page_stroyHeroTroop': HeroRecord;
    'AddMoveHero.page_endlessHeroTroop': HeroRecord;
    'AddMoveHero.page_stroySelectHero': item_heroHeadUI;
    'AddMoveHero.expedition': item_heroHeadUI;
  }
}

/** Room for the dots of talents */
const BESIDE_LEVEL = 80;
/** Seconds until a press on a cell that no list watches is a long one */
const HOLD_TIME = 0.1;
const watchesItself = ['page_noviceLineup', 'expedition'];

/** Where its stars lie, unless the bar of its life needs the place */
const STARS_Y = -37;

/** One hero in a list. The screen's name, its state, decides what the cell tells of the hero and what a tap means. */
export class item_heroHeadUI extends Choosable {
  kuangIcon!: Sprite;
  spriteIcon!: Sprite;
  spriteType!: Sprite;
  startNode!: Sprite;
  level!: Label;
  yuLabel!: Label;
  copyParent!: Node;
  /** The hero is locked, on a commission of the union, in a line-up, on the story run's roster */
  lock!: Node;
  inLoop!: Node;
  inLine!: Node;
  inPare!: Node;
  blood!: Node;
  bloodBar!: Sprite;
  isDead!: Node;

  heroData!: HeroRecord;
  state = '';
  space = 0;
  isLockState = false;
  isLineState = false;
  private holding: Call | null = null;

  /** Shows a hero. The cells of the runs change its star and level: they take a copy. */
  init(hero: HeroRecord, state = ''): void {
    this.setKeepTouchFalse();
    this.heroData = hero;
    this.state = state;
    this.node.opacity = 255;
    limitForRun(hero, state);
    this.refresh();
    this.showHp();
    this.showPlaces();
  }

  /** Draws the hero anew. */
  refresh(): void {
    const { b, t } = this.heroData;
    const { ID, star, level } = heroMgr.getDataDes();
    const row = dataMgr.getEquipHeroInfo(this.heroData, b[ID], BATTLETYPE.GATE_BATTLE);
    this.space = row.Space;
    this.kuangIcon.frame = `UI/heroKuang${row.Quality}`;
    this.spriteIcon.frame = resMgr.getHeroSpriteFrame(`hero${row.GSID}`);
    this.spriteType.frame = resMgr.getProSpriteFrame(row.Profession);
    this.startNode.frame = `UI/star${row.Quality}`;
    showStars(this.startNode.node, b[star]);
    this.level.text = String(b[level]);
    this.yuLabel.text = String(row.Space);
    showTalentPips(this.copyParent, t);
    this.copyParent.scale = Math.min(1, BESIDE_LEVEL / this.copyParent.width);
  }

  /** In the runs heroes stay as hurt as they are. */
  private showHp(): void {
    const run = runOf(this.state);
    this.blood.active = !!run;
    this.startNode.node.y = run ? STARS_Y + 10 : STARS_Y;
    this.isDead.active = false;
    if (!run) return;
    const { heroData } = this;
    if (run === 'story') heroData.hp = Math.min(100, Math.max(0, heroData.hp!));
    const hp = heroData.hp!;
    this.isDead.active = hp === 0;
    this.bloodBar.amount = hp / 100;
    this.bloodBar.node.color = hp < 30 ? '#D44C45' : hp < 70 ? '#D3C147' : '#AAF543';
  }

  /** Where heroes are spent: what keeps this one from it. */
  private showPlaces(): void {
    const pos = heroMgr.getHeroBagPos(this.heroData);
    this.isLockState = !!this.heroData.b[heroMgr.getDataDes().isLocked];
    const isAsked = this.state === 'panel_starUpChooseHero';
    const isFree = isAsked && !this.isLockState;
    const isInStory = isFree && dataMgr.getStoryHeroNoStarUp(pos);
    const isAway = isFree && !isInStory && dataMgr.getLoopDMissionsByHero().includes(pos);
    this.isLineState = isFree && !isAway && dataMgr.judgeHeroInLine(pos);
    this.lock.active = isAsked && this.isLockState;
    this.inPare.active = isInStory;
    this.inLoop.active = isAway;
    this.inLine.active = this.isLineState;
  }

  getSpace(): number {
    return this.space;
  }

  getHeroData(): HeroRecord {
    return this.heroData;
  }

  click(): void {
    taps[this.state]?.(this);
  }

  keepTouch(): void {
    holds[this.state]?.(this);
  }

  /** A finger came down on a cell that stands in no list. */
  setKeepTouchTrue(): void {
    this.setKeepTouchFalse();
    if (watchesItself.includes(this.state)) this.holding = this.after(HOLD_TIME, () => this.keepTouch());
  }

  setKeepTouchFalse(): void {
    this.holding?.cancel();
  }

  /** The cell has left its place under the finger. */
  override onDisable(): void {
    this.setKeepTouchFalse();
  }
}

type Act = (cell: item_heroHeadUI) => void;

const { ClickTroopHero, AddMoveHero } = EventType;

const tellTap =
  (key: KeyOf<EventType.ClickTroopHero, item_heroHeadUI>): Act =>
  (cell) =>
    eventMgr.dispatchEvent(ClickTroopHero, key, cell);

/** The screen picks the cell itself up. */
const lift =
  (key: KeyOf<EventType.AddMoveHero, item_heroHeadUI>): Act =>
  (cell) =>
    eventMgr.dispatchEvent(AddMoveHero, key, cell);

const tellHero =
  (key: KeyOf<EventType.AddMoveHero, HeroRecord>): Act =>
  ({ heroData }) =>
    eventMgr.dispatchEvent(AddMoveHero, key, heroData);

/** The hero lands on the screen's table. */
const bring =
  (key: KeyOf<EventType.AddMoveHero, HeroRecord>): Act =>
  (cell) => {
    tellHero(key)(cell);
    guideClick();
  };

const taps: Record<string, Act> = {
  troopHero: (cell) => {
    if (!guideMgr.getIsInGuiding()) tellTap('listHero')(cell);
  },
  page_noviceLineup: tellTap('noviceLineupHero'),
  panel_starUpChooseHero: (cell) => {
    tellHero('panel_starUpChooseHero')(cell);
    if (cell.isLockState) notice('英雄已上锁！！');
    else if (cell.isLineState) notice('英雄已在阵容中！！');
  },
  page_empireSell: bring('page_empireSell'),
  page_washAttribute: bring('page_washAttribute'),
  page_extractTalent: bring('page_extractTalent'),
  page_fallBack: tellTap('page_fallBack'),
  page_stroySelectHero: tellTap('page_stroySelectHero'),
  expedition: tellTap('expedition'),
  page_stroyHeroTroop: tellTap('stroylistHero'),
  page_endlessHeroTroop: tellTap('endlesslistHero'),
};

/** Whoever has fallen stays in the list. */
const bringLiving =
  (key: KeyOf<EventType.AddMoveHero, HeroRecord>): Act =>
  (cell) => {
    if (cell.heroData.hp !== 0) tellHero(key)(cell);
  };

const holds: Record<string, Act> = {
  troopHero: tellHero('troopHero'),
  page_noviceLineup: tellHero('page_noviceLineup'),
  page_stroySelectHero: lift('page_stroySelectHero'),
  expedition: lift('expedition'),
  page_stroyHeroTroop: bringLiving('page_stroyHeroTroop'),
  page_endlessHeroTroop: bringLiving('page_endlessHeroTroop'),
};

/** Small, and beside the face */
const Mark = (bind: string, frame: string) => (
  <sprite bindNode={bind} frame="UI/talentDot" color={colors.rim} width={38} height={38} active={false}>
    <sprite frame={frame} width={30} height={30} />
  </sprite>
);

prefab(
  item_heroHeadUI,
  <sprite bind="kuangIcon" width={132} height={158}>
    <sprite bind="spriteIcon" y={12} scale={0.2} />
    <sprite bindNode="isDead" frame="UI/tokenCrack" y={12} scale={0.62} active={false} />
    <StarRow bind="startNode" y={STARS_Y} scale={0.4} />
    <sprite bind="spriteType" x={-48} y={62} scale={0.66} />
    <label bind="yuLabel" {...onPicture.count} align="right" x={40} y={62} width={40} height={30} />
    <label bind="level" {...onPicture.count} align="left" x={-28} y={-62} width={60} height={30} />
    <row bind="copyParent" gap={1} x={58} y={-62} anchorX={1} />
    <node bind="blood" y={-45} active={false}>
      <sprite frame="UI/barFill" width={120} height={14} color="#241913" />
      <sprite bind="bloodBar" frame="UI/barFill" width={114} height={8} fill="right" />
    </node>
    <column gap={2} x={42} y={44} anchorY={1}>
      {Mark('inPare', 'UI/PEXJ_49')}
      {Mark('lock', 'UI/lock')}
      {Mark('inLoop', 'UI/GHYX_YD_MX')}
      {Mark('inLine', 'UI/troop')}
    </column>
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={140} height={166} active={false} />
  </sprite>,
);
