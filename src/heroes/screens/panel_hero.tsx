import type { heroObject } from '../../battle/heroObject';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { Constant } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import type { Asked, Reply } from '../../core/managers';
import { extended } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import { qualities, type RolledAttri } from '../../core/models/heroRows';
import type { HeroRecord, Maybe, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { toolMgr } from '../../core/toolMgr';
import {
  type Button,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  Sprite,
  stage,
  stopTweens,
  tween,
  use,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Drift } from '../../widgets/Drift';
import { panel } from '../../widgets/panel';
import { isWide } from '../../widgets/place';
import type { Price } from '../../widgets/price';
import { Ribbon } from '../../widgets/ribbon';
import { scrollLabel } from '../../widgets/scrollLabel';
import { showTab } from '../../widgets/showTab';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { LevelUp, levelUp, type Press } from '../dialog/levelUp';
import { HeroReset, resets, TalentReset } from '../dialog/resets';
import { fightPower, followBattle, type HeroObserver, type HeroState, observeHero, wornRunes } from '../heroObserver';
import { HeroAttris } from './HeroAttris';
import { HeroLand } from './HeroLand';
import { HeroRunes } from './HeroRunes';
import { HeroSkills } from './HeroSkills';
import { HeroStars, MOST_STARS } from './HeroStars';
import { item_heroBuff } from './item_heroBuff';
import { item_heroEquipment } from './item_heroEquipment';
import { tellSource } from './propCost';

/** Frames between two looks at a hero in battle */
export const ObserverInterval = 3;

const GUIDE = 'G09';

/** From left to right. The story opens a dialog of its own. */
const tabs = [
  { tab: '0', name: 'heroBase' },
  { tab: '1', name: 'heroSkill' },
  { tab: '2', name: 'heroRune' },
  { tab: '4', name: 'heroEquip' },
  { tab: '3', name: 'heroStroy' },
] as const;
type Tab = (typeof tabs)[number]['tab'];

export interface ShownHero {
  type: HeroState;
  heroData: HeroRecord;
  battleType: BATTLETYPE;
  /** Bonds that work in the hero's team */
  showtags: WorkTag[];
  teamName?: string | null;
  /** In a battle */
  heroObj?: heroObject | null;
  /** The cell that was tapped */
  itemHeroCom?: { refresh(bonds: WorkTag[]): void } | null;
  callBack?: () => void;
  /** Heroes to step through, and which of them is shown first */
  showListdata?: HeroRecord[] | null;
  listIndex?: number;
}

/** One hero: what makes it different from all others, and everything that the player can do for it. */
export class panel_hero extends extended(panel, levelUp, resets) {
  upper!: Node;
  lower!: Node;
  land!: HeroLand;
  air!: Drift;
  idCode!: Label;
  rays!: Node;
  figure!: Node;
  disc!: Sprite;
  portrait!: Sprite;
  title!: Node;
  nameLabel!: Label;
  quality!: Sprite;
  lock!: Node;
  lockIcon!: Sprite;
  steps: Node[] = [];
  fight!: scrollLabel;
  level!: Label;
  space!: Label;
  stars!: HeroStars;
  btnStar!: Node;
  tabButtons: Button[] = [];
  bodies: Node[] = [];
  attris!: HeroAttris;
  btnTalents!: Node;
  line!: Node;
  buffView!: Node;
  buffs!: Node;
  skillSheet!: HeroSkills;
  runeSheet!: HeroRunes;
  equipment!: item_heroEquipment;

  // The next level
  levelView!: Node;
  levelProgress!: Node;
  levelNow!: Label;
  levelMost!: Label;
  levelBar!: ProgressBar;
  levelRate!: Label;
  levelCosts!: Node;
  expLine!: Node;
  exp!: Label;
  ownExp!: Label;
  breachLine!: Node;
  breach!: Label;
  ownBreach!: Label;
  btnLevelUp!: Node;
  levelUpLabel!: Label;
  levelUpHalo!: Node;
  press: Press | null = null;

  runes: Maybe<RuneRecord>[] = [];
  /** What their sets add to the fight power */
  Rune2Fix = 0;
  Rune4Fix = 0;

  // Back to the start
  btnReset!: Node;
  heroReset!: Node;
  resetPrice!: Price;
  talentReset!: Node;
  talentScore!: Label;

  heroObserver!: HeroObserver;
  /** The hero's place in the player's bag */
  pos = 0;
  isEditable = false;
  opening!: ShownHero;
  private tab: Tab = '0';
  private listIndex = 0;
  private frames = 0;

  override onLoad(): void {
    super.onLoad();
    this.btnLevelUp.onTouch({
      cursor: 'pointer',
      start: () => this.clickLevelUp(),
      end: () => this.clickLevelUpEnd(),
      cancel: () => this.clickLevelUpCancel(),
    });
  }

  override onDisable(): void {
    this.endPress();
  }

  override onShow(opening: ShownHero): void {
    super.onShow();
    this.opening = opening;
    this.isEditable = opening.type === 'troop';
    this.listIndex = opening.listIndex ?? 0;
    for (const step of this.steps) step.active = !!opening.showListdata;
    this.showHero(opening.heroData);
    if (this.isEditable) guideMgr.startGuideById(GUIDE);
  }

  /** "left" or "right" */
  nextBtn(_button: Node, side: 'left' | 'right'): void {
    const { showListdata } = this.opening;
    const step = side === 'left' ? -1 : 1;
    let index = this.listIndex + step;
    // Whoever went into another hero's star is still on the list.
    while (this.isEditable && showListdata?.[index] && !dataMgr.hasHero(showListdata[index]!)) index += step;
    const hero = showListdata?.[index];
    if (!hero) return;
    this.listIndex = index;
    this.showHero(hero);
  }

  private showHero(hero: HeroRecord): void {
    this.endPress();
    const { battleType, heroObj, teamName } = this.opening;
    const { ID } = heroMgr.getDataDes();
    this.heroObserver = observeHero(hero, battleType, heroObj);
    this.pos = heroMgr.getHeroBagPos(hero);
    this.closeHeroReset();
    this.closeHeroTalentReset();
    this.enter();
    const { heroInof } = this.heroObserver;
    this.land.show(hero.b[ID]);
    this.air.show(`air/${hero.b[ID]}`);
    this.disc.frame = heroObj && teamName !== TEAMNAME.PLAYER ? 'UI/diban2' : 'UI/diban1';
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${heroInof.GSID}`);
    this.nameLabel.text = heroInof.Name;
    this.quality.frame = `UI/PEXJ_${heroInof.Quality}`;
    this.rays.color = Constant.talentColor[qualities.indexOf(heroInof.Quality)]!;
    this.idCode.text = this.pos ? [...toolMgr.conversionID().map((number) => number + this.pos), this.pos].join() : '';
    this.lock.active = this.btnTalents.active = this.levelView.active = this.isEditable;
    this.showLock();
    this.showSpace();
    this.showBuffs();
    this.tabButtons.at(-1)!.disabled = !this.hasStory();
    this.btnChooseToggle(undefined, '0', true);
  }

  private enter(): void {
    const { portrait, title, figure } = this;
    const slide = (node: Node, from: object) => {
      stopTweens(node);
      Object.assign(node, { x: 0, opacity: 0 }, from);
      tween(node).to(0.3, { opacity: 255 }).start();
      return tween(node);
    };
    slide(portrait.node, { x: -100 }).to(0.2, { x: 20 }, 'smooth').to(0.1, { x: 0 }, 'smooth').start();
    slide(title, { x: -100 }).to(0.3, { x: 0 }, 'smooth').start();
    slide(figure, { y: FIGURE_Y - 100 })
      .to(0.3, { y: FIGURE_Y }, 'smooth')
      .start();
  }

  override update(seconds: number): void {
    this.keepPressing(seconds);
    const { heroObj } = this.opening;
    if (heroObj && ++this.frames % ObserverInterval === 0) followBattle(this.heroObserver, heroObj);
  }

  /** Upright the hero stands above the sheet, and makes room for it in low windows. In wide ones they stand side by side. */
  override onWindow(): void {
    const { width, height } = stage.size;
    const { upper, lower, land, air } = this;
    if (isWide()) {
      lower.scale = upper.scale = Math.min(height / LOWER, width / 2 / WIDTH) * 0.95;
      upper.position = { x: -width / 4, y: 0 };
      lower.position = { x: width / 4, y: 0 };
      Object.assign(air.node, { x: 0, y: 0, width, height });
      return;
    }
    const fitting = Math.min(1, height / (UPPER + LOWER));
    lower.scale = (1 + fitting) / 2;
    upper.scale = Math.min(1, (height - LOWER * lower.scale) / UPPER);
    upper.position = { x: 0, y: (height - UPPER * upper.scale) / 2 };
    lower.position = { x: 0, y: (LOWER * lower.scale - height) / 2 };
    const reach = height - (LOWER - 60) * lower.scale;
    land.reach(reach);
    // Nothing falls over the numbers beneath the hero.
    Object.assign(air.node, { x: 0, y: (height - 0.7 * reach) / 2, width, height: 0.7 * reach });
  }

  // Tabs

  btnChooseToggle(_button: Node | undefined, tab: Tab, isSilent = false): void {
    if (tab === '3') {
      this.openStory();
      return;
    }
    this.closeNodeAttriDetail();
    this.endPress();
    this.tab = tab;
    this.tabButtons.forEach(({ node }, i) => {
      const isChosen = tabs[i]!.tab === tab;
      showTab(node.getComponent(Sprite)!, isChosen);
      node.height = isChosen ? 76 : 66;
      node.y = LOWER / 2 - (isChosen ? 78 : 70);
      if (this.bodies[i]) this.bodies[i].active = isChosen;
    });
    this.refreshOpenTab(true);
    if (!isSilent && (tab === '1' || tab === '2')) guideClick();
  }

  /** Draws what the chosen tab shows. */
  refreshOpenTab(isEntering = false): void {
    if (this.tab === '0') {
      this.refreshHero(isEntering);
      this.showTalents();
      this.attris.showTags(this.heroObserver);
      return;
    }
    this.refreshHero();
    if (this.tab === '1') this.skillSheet.show(this.heroObserver, this.isEditable);
    else if (this.tab === '2') this.runeSheet.show(this.heroObserver, this.runes, this.isEditable);
    else this.showHeroEquip();
  }

  private hasStory(): boolean {
    return heroMgr.getHeroRow(this.heroObserver.heroData).Story?.length > 0;
  }

  private openStory(): void {
    const heroId = this.heroObserver.heroData.b[heroMgr.getDataDes().ID];
    if (this.hasStory()) this.openPanel('panel_heroStory', { heroId, clickNum: '0' });
  }

  // What the hero is now

  /** Draws anew all that a change to the hero may touch, on whatever tab. */
  refreshHero(isEntering = false): void {
    this.getHeroAttri();
    this.getRuneAttri();
    this.refreshAttri(isEntering);
    this.refreshStart();
    this.refreshFight();
    this.refreshUpLevel();
    this.ShowResetHeroBtn();
  }

  getHeroAttri(): void {
    const { heroData, heroInof, awlaysObserver } = this.heroObserver;
    if (!awlaysObserver) this.heroObserver.heroAttri = heroMgr.countAttris(heroData, heroInof);
  }

  /** Counts what the runes and their sets add. A battle has counted the attributes itself. */
  private getRuneAttri(): void {
    const { heroData, heroInof, awlaysObserver } = this.heroObserver;
    this.runes = wornRunes(heroData, this.opening.type);
    const { runeAttris, Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(this.runes, heroData, heroInof.Space);
    if (!awlaysObserver) this.heroObserver.runeAttris = runeAttris;
    this.Rune2Fix = Rune2Fix;
    this.Rune4Fix = Rune4Fix;
  }

  refreshAttri(isEntering = false): void {
    this.attris.showAttris(this.heroObserver, isEntering);
  }

  showNodeAttriDetail(key: RolledAttri): void {
    this.attris.showNodeAttriDetail(key);
  }

  closeNodeAttriDetail(): void {
    this.attris.closeNodeAttriDetail();
  }

  showTalents(): void {
    this.attris.showTalents(this.heroObserver, this.isEditable);
  }

  refreshStart(): void {
    const { star, level } = heroMgr.getDataDes();
    const { b } = this.heroObserver.heroData;
    const { Quality } = this.heroObserver.heroInof;
    this.level.text = `${b[level]}`;
    this.stars.show(b[star], Quality);
    this.btnStar.active = this.isEditable && b[star] < MOST_STARS;
  }

  refreshFight(): void {
    this.fight.init(fightPower(this.heroObserver, this, this.opening.showtags));
  }

  private showSpace(): void {
    this.space.text = `${this.heroObserver.heroInof.Space}`;
  }

  /** Weakenings and blessings, as they are while the battle waits. */
  private showBuffs(): void {
    this.buffView.active = !this.isEditable;
    const all = this.isEditable ? [] : Object.values(this.heroObserver.buffsGather);
    const shown = all.filter((buff) => /^2[^0]/.test(`${buff.getID()}`));
    this.line.active = this.isEditable || shown.length > 0;
    fill(this.buffs, item_heroBuff, shown, (chip, buff) => chip.init(buff));
  }

  // What the player does for it

  /** Asks for a change to the hero shown, and draws it if that hero is still here. `heroOf` finds him in the reply. */
  change<Answer>(
    request: (success: Reply, failure: Reply) => Asked<Answer>,
    heroOf: (reply: Answer) => Partial<HeroRecord>,
    draw: (reply: Answer) => void,
    failure?: string | Reply,
  ): void {
    const { heroData } = this.heroObserver;
    this.ask<Answer>(
      request,
      (reply) => {
        Object.assign(heroData, heroOf(reply));
        if (this.heroObserver.heroData === heroData) draw(reply);
      },
      failure,
    );
  }

  setHeroLock(): void {
    const { isLocked } = heroMgr.getDataDes();
    const wanted = this.heroObserver.heroData.b[isLocked] ? 0 : 1;
    this.change(
      (...answer) => serverMgr.makeHeroLocked(this.pos, wanted, ...answer),
      (hero) => hero,
      () => this.showLock(),
    );
  }

  private showLock(): void {
    const isLocked = this.heroObserver.heroData.b[heroMgr.getDataDes().isLocked];
    this.lockIcon.frame = isLocked ? 'UI/lock' : 'UI/unlock';
  }

  clickStartUp(): void {
    if (this.clickEnable) this.openPanel('panel_heroStarsUp', { heroData: this.heroObserver.heroData });
  }

  clickDatial(): void {
    this.openPanel('panel_heroTotalAttris', { heroObserver: this.heroObserver });
  }

  clickPropFrom(prop: number): void {
    tellSource(prop);
  }

  // Equipment

  showHeroEquip(): void {
    const { type, heroObj } = this.opening;
    const { heroData } = this.heroObserver;
    this.equipment.init({
      heroInof: heroMgr.getHeroRow(heroData),
      heroData,
      openState: type,
      battleType: heroObj?.getBattleMgr()?.getBattleType() ?? BATTLETYPE.GATE_BATTLE,
      teamName: heroObj?.getTeam()?.getTeamName() ?? null,
      index: 0,
    });
  }

  /** Reads again what the hero wears: equipment changes even his row. */
  refreshHeroEquip(): void {
    const { heroData } = this.heroObserver;
    heroData.e = dataMgr.heroBag.heroes[this.pos]?.e;
    this.heroObserver = observeHero(heroData, this.opening.battleType, this.opening.heroObj);
    this.showSpace();
    this.showLock();
    this.refreshOpenTab();
  }

  override onReturn(): void {
    if (this.isEditable) this.refreshHeroEquip();
  }

  override closeClick(): void {
    const { itemHeroCom, showtags, callBack } = this.opening;
    // The screen beneath draws itself after that, and may count other bonds.
    itemHeroCom?.refresh(showtags);
    super.closeClick();
    callBack?.();
    this.opening = { ...this.opening, heroObj: null };
  }
}

/** Heights of the hero's stage and of the sheet with its buttons, on a tall phone */
const WIDTH = 750;
const UPPER = 727;
const LOWER = 897;
const SHEET = 713;
const FIGURE_Y = UPPER / 2 - 321;

const value = { size: 38, bold: true, color: '#FFFFFF', outline: colors.rim, outlineWidth: 4 } as const;
const caption = { ...onWood.text, color: colors.gold } as const;
const plate = { frame: 'UI/plaque', height: 80, align: 'center' } as const;

prefab(
  panel_hero,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <prefab is={HeroLand} bind="land" />
    <node bind="upper" width={WIDTH} height={UPPER}>
      <sprite bindNode="rays" frame="effect/rays" scale={1.5} opacity={130} y={FIGURE_Y} />
      <node bind="figure" y={FIGURE_Y}>
        <sprite bind="disc" frame="UI/diban1" scale={2.65} />
        <sprite bind="portrait" scale={0.848} />
      </node>
      <label bind="idCode" size={16} color="#F2F6FF" opacity={110} pin={{ top: 20, centerX: 0 }} />
      <sprite bind="quality" width={100} height={100} x={-299} y={UPPER / 2 - 140} />
      <sprite
        bindNode="lock"
        frame="UI/round"
        name="setHeroLock"
        x={311}
        y={UPPER / 2 - 136}
        onClick="setHeroLock"
        with={ClickSound}
      >
        <sprite bind="lockIcon" width={48} height={48} />
      </sprite>
      <sprite bindNode="steps" frame="UI/back" x={-311} y={FIGURE_Y - 7} onClick="nextBtn" data="left" />
      <node bind="steps" x={311} y={FIGURE_Y - 7} width={84} height={84} onClick="nextBtn" data="right">
        <sprite frame="UI/back" scaleX={-1} />
      </node>
      <node bind="title" y={UPPER / 2 - 542}>
        <Ribbon text="" bindLabel="nameLabel" width={476} height={76} />
      </node>
      <row gap={10} y={UPPER / 2 - 608}>
        <sprite frame="UI/fight" width={38} height={38} />
        <label {...caption} outline={colors.rim} outlineWidth={4} with={localized('panel_hero.fightbg')} />
        <label text="0" {...value} size={42} with={use(scrollLabel, { bind: 'fight' })} />
      </row>
      <row gap={8} pin={{ bottom: 12, centerX: 0 }}>
        <row {...plate} width={151} gap={10}>
          <label {...caption} with={localized('panel_hero.levelTitle')} />
          <label bind="level" {...value} />
        </row>
        <row {...plate} width={382} gap={6}>
          <label {...caption} with={localized('panel_hero.starTitle')} />
          <prefab is={HeroStars} bind="stars" scale={0.87} />
          <sprite bindNode="btnStar" name="clickStartUp" frame="UI/plus" reach={20} onClick="clickStartUp" />
        </row>
        <row {...plate} width={151} gap={10}>
          <label {...caption} with={localized('panel_hero.heroTitleDes')} />
          <label bind="space" {...value} />
        </row>
      </row>
    </node>
    <prefab is={Drift} bind="air" />
    <node bind="lower" width={WIDTH} height={LOWER}>
      <sprite frame="UI/panel" width={730} height={SHEET} pin={{ top: 66, centerX: 0 }}>
        <node bind="bodies" pin="fill">
          <WoodButton
            bindNode="btnTalents"
            text={localized('panel_hero.resetTalent')}
            width={158}
            height={78}
            pin={{ right: 22, top: 322 }}
            onClick="openHeroTalentReset"
          />
          <prefab is={HeroAttris} bind="attris" pin={{ top: 23, centerX: 0 }} />
          <sprite bindNode="line" frame="UI/divider" pin={{ left: 18, right: 18, top: 504 }} />
          <LevelUp />
          <scroll bindNode="buffView" width={686} height={174} pin={{ bottom: 18, centerX: 0 }}>
            <grid bind="buffs" width={686} columns={3} gap={12} />
          </scroll>
        </node>
        <node bind="bodies" pin="fill">
          <prefab is={HeroSkills} bind="skillSheet" />
        </node>
        <node bind="bodies" pin="fill">
          <prefab is={HeroRunes} bind="runeSheet" />
        </node>
        <node bind="bodies" pin="fill">
          <prefab is={item_heroEquipment} bind="equipment" />
        </node>
      </sprite>
      {tabs.map(({ tab, name }, i) => (
        <button
          bind="tabButtons"
          name={name}
          frame="UI/tab"
          width={131}
          height={66}
          anchorY={0}
          x={(i - 2) * 141}
          y={LOWER / 2 - 74}
          onClick="btnChooseToggle"
          data={tab}
          with={use(ClickSound, { sound: 'SE027' })}
        >
          <label
            name="text"
            size={29}
            bold
            width={116}
            height={44}
            overflow="shrink"
            y={32}
            with={localized(`panel_hero.${name}`)}
          />
        </button>
      ))}
      <WayBack pin={{ left: 26, bottom: 24 }} />
      <row gap={24} pin={{ right: 26, bottom: 24 }}>
        <WoodButton bindNode="btnReset" text={localized('panel_hero.reset')} width={180} onClick="openHeroReset" />
        <WoodButton text={localized('panel_hero.detail')} width={180} onClick="clickDatial" />
      </row>
    </node>
    <HeroReset />
    <TalentReset />
  </node>,
);
