import { CELLSIZE } from '../../battle/vocabulary';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { EventType, eventMgr, type KeyOf } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import type { HeroRecord, LineUpSlot, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { Cell, GridPiece } from '../../core/store/placement';
import {
  Component,
  type Label,
  type Node,
  type Point,
  prefab,
  type Sprite,
  stopTweens,
  type Tween,
  tween,
} from '../../engine';
import { copyRune, limitForRun, runOf } from '../../heroes/runLimits';
import { showTalentPips } from '../../items/screens/item_talentPip';
import { guideMgr } from '../../shell/guideMgr';
import { onPicture } from '../../widgets/captions';
import { onPress } from '../../widgets/press';

declare module '../../core/eventMgr' {
  interface Events {
    /** The piece's node, under the name that its screen gave it */
    [state: `GetMoveHero.${string}`]: Node;
    'ClickTroopHero.troopHero': Node;
    'ClickTroopHero.teamTroopHero': Node;
    'ClickTroopHero.towerChangeHero': Node;
    'ClickTroopHero.arenaMatchTroopHero': Node;
  }
}

/** The name of what the piece lies on, under which it tells of taps */
export type PieceState = KeyOf<EventType.ClickTroopHero, Node>;

/** Where a piece's equipment comes from, if not from the player's own bag */
const kinds: Partial<Record<PieceState, BATTLETYPE>> = {
  towerChangeHero: BATTLETYPE.TOWER_BATTLE,
  arenaMatchTroopHero: BATTLETYPE.PLAYERS_BATTLE,
};

const BAR_WIDTH = 150;
/** From a piece's lower edge up to the middle of its name */
export const NAME_FOOT = 13;
/** The light of a chosen piece runs along its edge. */
const CHOSEN_RIM = 12;
/** The crown's middle, from a piece's upper edge down: on the head, or on the forehead */
const CROWN = { free: 8, covered: 26 };
/** Size of a piece in a hand */
export const HELD = 1.2;
/** Seconds in which a piece rises and comes down */
const LIFT = 0.1;

/** A hero on the grid of a line-up. It tells of taps and of long presses, which pick it up; its screen does the rest. */
export class item_troopHero extends Component implements GridPiece {
  /** Lies on the board while the piece is in a hand */
  shadow!: Node;
  scaleNode!: Sprite;
  heroSprite!: Sprite;
  nameLabel!: Label;
  bloodNode!: Node;
  bloodUI!: Node;
  /** The hero leads the team; the hero may be made its leader */
  nodeCap!: Node;
  capKuang!: Node;
  copyParent!: Node;

  heroData!: HeroRecord;
  /** With its equipment */
  heroInof!: HeroRow;
  lineUpData!: LineUpSlot;
  startPos: Cell = { x: 0, y: 0 };
  isInLineUp = false;
  /** The screen's name, and the key of all that the piece tells */
  state: PieceState = 'troopHero';
  heroFight = 0;
  showTags: WorkTag[] = [];
  leaderAndHaveTelent = false;
  /** Whether long presses and taps are told */
  isCanTouch = true;
  clickEnable = true;
  isAni = true;
  tween: Tween | null = null;

  override onLoad(): void {
    onPress(this, {
      holdTime: Constant.TouchTime,
      canHold: () => this.isCanTouch,
      hold: () => this.keepTouch(),
      tap: () => this.click(),
    });
  }

  /**
   * Shows a hero at its place in the line-up, or without one while it is dragged in from a list. A piece that is to drop
   * in by `heroShow` starts with an opacity.
   */
  initHeroItem(
    isCanTouch: boolean,
    hero: HeroRecord,
    slot?: LineUpSlot | null,
    state: PieceState = 'troopHero',
    opacity = 255,
    isAni = true,
    side: TEAMNAME = TEAMNAME.PLAYER,
  ): void {
    Object.assign(this, { isCanTouch, heroData: hero, state, isAni, clickEnable: true });
    this.node.active = true;
    this.node.scale = 1;
    this.node.opacity = isAni ? opacity : 255;
    limitForRun(hero, state);
    const kind = kinds[state] ?? BATTLETYPE.GATE_BATTLE;
    this.heroInof = dataMgr.getEquipHeroInfo(hero, hero.b[heroMgr.getDataDes().ID], kind, side);
    this.refresh([]);
    this.dress(side === TEAMNAME.PLAYER);
    this.place(slot);
  }

  /** Rates the hero anew, with the bonds of its team. */
  refresh(showTags: WorkTag[]): void {
    this.showTags = showTags;
    this.heroFight = dataMgr.getHeroFight(this.heroData, this.heroInof, this.getRunes(), showTags);
    showTalentPips(this.copyParent, this.state === 'troopHero' ? this.heroData.t : []);
  }

  private dress(isOurs: boolean): void {
    const { Name, GSID, Size } = this.heroInof;
    const scale = Constant.tokenScale[Size];
    if (scale) this.scaleNode.node.scale = scale;
    else console.error('错误的体型');
    this.scaleNode.frame = isOurs ? 'UI/diban1' : 'UI/diban2';
    this.heroSprite.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.bloodUI.color = isOurs ? '#2CE642' : '#FF4F31';
    this.nameLabel.text = Name;
    // In the rows of teams it would be too small to read.
    this.nameLabel.node.active = !this.isSmall;
    this.setCap(false);
    this.setCapKuang(false);
    this.shadow.active = false;
    this.scaleNode.node.y = 0;

    const side = Size * CELLSIZE;
    this.node.width = this.node.height = side;
    this.capKuang.width = this.capKuang.height = side + CHOSEN_RIM;
    this.setCapCovered(false);
    this.copyParent.position = { x: side / 2 - 10, y: side / 2 - 2 };
    // Names keep to their own cells, below the faces.
    this.nameLabel.node.width = side - 2;
    this.nameLabel.node.y = NAME_FOOT - side / 2;
    this.bloodNode.y = -4 - side / 2;
  }

  private place(slot?: LineUpSlot | null): void {
    this.lineUpData = slot ? { ...slot } : { pos: this.getHeroBagPos(), x: 0, y: 0 };
    const { x, y, hp } = this.lineUpData;
    this.startPos = { x, y };
    this.isInLineUp = !!slot;
    if (slot) this.node.position = this.getPlace();
    this.lineUpData.hp = typeof hp === 'number' ? Math.min(100, hp) : 100;
    this.bloodUI.width = (this.lineUpData.hp / 100) * BAR_WIDTH;
    this.bloodNode.active = !this.isSmall || this.lineUpData.hp < 100;
  }

  private get isSmall(): boolean {
    return this.state === 'teamTroopHero' || this.state === 'arenaMatchTroopHero';
  }

  /** The middle of its square of cells; cell 1, 1 lies at the grid's origin. */
  getPlace(): Point {
    const toMiddle = (this.getSize() / 2 - 1) * CELLSIZE;
    return { x: this.startPos.x * CELLSIZE + toMiddle, y: this.startPos.y * CELLSIZE + toMiddle };
  }

  private getRunes(): RuneRecord[] {
    const isOpponent = this.state === 'arenaMatchTroopHero';
    const bag = isOpponent
      ? dataMgr.getRuneBag(BATTLETYPE.PLAYERS_BATTLE, TEAMNAME.PLAYER2)
      : dataMgr.getRuneBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    const isInStory = runOf(this.state) === 'story';
    const runes = this.heroData.r.map((slot) => (typeof slot === 'number' ? copyRune(bag, slot, isInStory) : null));
    return runes.filter((rune) => rune !== null);
  }

  // In its team

  getHeroFight(): number {
    return this.heroFight;
  }

  getHeroData(): HeroRecord {
    return this.heroData;
  }

  getHeroInof(): HeroRow {
    return this.heroInof;
  }

  getHeroBagPos(): number {
    return heroMgr.getHeroBagPos(this.heroData);
  }

  getSpace(): number {
    return this.heroInof.Space;
  }

  getSize(): number {
    return this.heroInof.Size;
  }

  getIsInLineUp(): boolean {
    return this.isInLineUp;
  }

  getLineUp(): LineUpSlot {
    return { ...this.lineUpData };
  }

  getStartPos(): Cell {
    return this.startPos;
  }

  setStartPos(x: number, y: number): void {
    this.startPos = { x, y };
    Object.assign(this.lineUpData, this.startPos);
    this.isInLineUp = true;
  }

  isLeaderAndHaveTelent(): boolean {
    return this.leaderAndHaveTelent;
  }

  setLeaderAndHaveTelent(leads: boolean): void {
    this.leaderAndHaveTelent = leads;
  }

  /** Shows who leads. Only a leader whose first talent is one of leaders makes the team stronger. */
  setCap(leads: boolean): void {
    this.nodeCap.active = leads;
    this.leaderAndHaveTelent = leads && heroMgr.getTalentRows(this.heroData.t)[0]?.Quality === 'T';
  }

  /** Whoever stands right above would hide the crown. */
  setCapCovered(isCovered: boolean): void {
    this.nodeCap.y = this.node.height / 2 - (isCovered ? CROWN.covered : CROWN.free);
  }

  setCapKuang(isShown: boolean): void {
    this.capKuang.active = isShown;
  }

  /** Lets the team's space count the hero while it is dragged in. */
  setToLineup(kind: BATTLETYPE, group: number, order: number): void {
    dataMgr.getLineUp(kind, group, order)?.heroes.unshift({ pos: this.getHeroBagPos() } as LineUpSlot);
  }

  setOutLineup(kind = BATTLETYPE.GATE_BATTLE, group = dataMgr.getEditTeamsNum(kind), order?: number): void {
    dataMgr.getLineUp(kind, group, order)?.heroes.shift();
  }

  // Touches

  private keepTouch(): void {
    if (guideMgr.getIsInGuiding()) return;
    if (this.state === 'page_noviceLineup' && this.isGiven()) {
      notice('英雄不可移动');
      return;
    }
    eventMgr.dispatchEvent(EventType.GetMoveHero, this.state, this.node);
    this.node.siblingIndex = this.node.parent!.children.length;
  }

  private click(): void {
    if (this.clickEnable && this.isInLineUp && !guideMgr.getIsInGuiding()) {
      eventMgr.dispatchEvent(EventType.ClickTroopHero, this.state, this.node);
    }
  }

  /** The first two explorers of a new player stay where they are. */
  private isGiven(): boolean {
    const { heroes } = cfgMgr.getData('NewPlayerInit').initHeroes.Settings;
    return heroes.some(({ GSID }) => GSID === this.heroInof.GSID);
  }

  // Motions

  /** Rises under a finger, and comes down again. */
  lift(isHeld: boolean): void {
    this.shadow.active = isHeld;
    this.shadow.scale = this.scaleNode.node.scale;
    tween(this.scaleNode.node)
      .to(LIFT, { y: isHeld ? 16 : 0 })
      .start();
    tween(this.node)
      .to(LIFT, { scale: isHeld ? HELD : 1 })
      .start();
  }

  tweenTo(seconds: number, position: Point): void {
    this.tween = tween(this.node).to(seconds, { x: position.x, y: position.y }, 'quadOut').start();
  }

  /** Drops onto the board. */
  heroShow(): void {
    const { node } = this;
    if (!this.isAni || !node.parent) return;
    node.siblingIndex = node.parent.children.length;
    node.scale = 2;
    node.opacity = 0;
    tween(node).to(0.2, { opacity: 255 }).start();
    tween(node).to(0.3, { scale: 1 }).start();
  }

  /** Ends all that the piece does by itself, and the press of a finger that meant who stood there before. */
  rest(): void {
    stopTweens(this.node);
    this.cancelCalls();
  }

  heroRecover(): void {
    resMgr.putItem(this.node);
  }
}

prefab(
  item_troopHero,
  <node>
    <sprite bindNode="shadow" frame="UI/diban1" color="#000000" opacity={90} active={false} />
    <sprite bind="scaleNode">
      <sprite bind="heroSprite" scale={0.32} />
    </sprite>
    <sprite bindNode="capKuang" frame="UI/chosen" active={false} />
    <sprite bindNode="nodeCap" frame="UI/crown" active={false} />
    <column bind="copyParent" gap={1} anchorY={1} />
    <label bind="nameLabel" {...onPicture.count} size={20} height={30} overflow="shrink" />
    <node bind="bloodNode" scale={0.62}>
      <sprite frame="UI/barFill" width={158} height={20} color="#17110F" />
      <sprite bindNode="bloodUI" frame="UI/barFill" x={-75} height={12} anchorX={0} />
    </node>
  </node>,
);
