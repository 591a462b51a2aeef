import type { battleMgr } from '../../battle/battleMgr';
import type { heroObject } from '../../battle/heroObject';
import type { HeroView, Point } from '../../battle/view';
import { BATTLETYPE, CELLSIZE, TEAMNAME } from '../../battle/vocabulary';
import { Constant } from '../../core/constants';
import { type IdleHeroEntry, managers, notice } from '../../core/managers';
import { extended } from '../../core/methods';
import { resMgr } from '../../core/resMgr';
import {
  type Call,
  Component,
  disc,
  flash,
  grey,
  type Label,
  type Node,
  prefab,
  type Sprite,
  stopTweens,
  type Touch,
  type Tween,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import type { PanelOpening } from '../../screens';
import { item_troopHero } from '../../troops/screens/item_troopHero';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { bars } from './bars';
import type { battleField } from './battleField';
import { item_effect } from './item_effect';
import { motions } from './motions';
import { noLabels, signs } from './signs';

/** How far a token's bars lie beneath its middle */
const FOOT = 84;

/** Seconds for which a name shows */
const NAME_TIME = 2;
const LETTER = 22;
const SMALLEST_LETTER = 20;

/** At this radius a crack is whole. */
const WHOLE_CRACK = 1.1 * Math.SQRT2;

/** A finger that went further than this dragged the field. */
const TAP_SLOP = 20;

/** The body of one hero on the field: a token with its bars, which moves as the battle tells it. */
export class item_hero extends extended(Component, motions, bars, signs) implements HeroView {
  /** The field on which it stands */
  field!: battleField;
  /** None while it waits in its pool */
  heroObj: heroObject | null = null;
  teamName = TEAMNAME.PLAYER;
  isCollect = false;

  scaleNode!: Node;
  plate!: Sprite;
  heroSprite!: Sprite;
  hat!: Sprite;
  nameLabel!: Label;
  nameNode!: Node;

  bloodNode!: Node;
  blood!: Node;
  bloodAddBlood!: Node;
  bloodBg!: Node;
  shield!: Node;
  energy!: Node;
  blueNode!: Node;
  /** After a heal the bar still grows, and how fast */
  isAddBlood = false;
  curBloodSpeed1 = 0;
  /** After a loss what was lost still shrinks, and how fast */
  isDueBlood = false;
  curBloodSpeed2 = 0;

  /** The gauges of the two heroes that have one, and how high it stands */
  wneduji!: Node;
  wnedujiBar!: Node;
  nuqizhi!: Node;
  nuqizhiBar!: Node;
  wendu = 0;

  /** The crack that opens over a fallen hero */
  deadLiewen!: Sprite;
  isInDead = false;
  private readonly crack = disc(0);

  effectParent!: Node;
  effectList: string[] = [];
  isShowEffect = false;
  damageLabelList = noLabels();
  copyTalent!: Node;
  copyParent!: Node;

  /** The body's motions: what it does, its walk, its coming, a cast; and how it flinches */
  tween: Tween | null = null;
  walking: Tween | null = null;
  appearing: Tween | null = null;
  swelling: Tween | null = null;
  heroHeadTween: Tween | null = null;
  afterlifeCall: Call | null = null;
  private nameCall: Call | null = null;

  override onLoad(): void {
    this.deadLiewen.effect = this.crack;
  }

  override start(): void {
    const pass = (touch: Touch) => touch.pass();
    this.node.onTouch({ start: pass, move: pass, end: (touch) => this.touchEnd(touch) });
  }

  override update(seconds: number): void {
    this.moveTrails();
    if (this.nameNode.active) this.moveName();
    this.wendujiHandle(seconds);
    if (this.isInDead && this.crack.radius < WHOLE_CRACK) this.openCrack(this.crack.radius + 2 * Math.SQRT2 * seconds);
  }

  // Use and reuse

  /** Puts the body on for a hero. It stays hidden until it drops in. */
  initHeroItem(hero: heroObject): void {
    this.isCollect = false;
    this.heroObj = hero;
    this.teamName = hero.getTeam()!.getTeamName();
    this.rest();
    this.setHeroActive(false);
    // Who jumps before he has dropped in isn't seen yet.
    this.node.opacity = 0;
    this.dress(hero);
    this.showTalent();
    this.specialHeroHandle();
  }

  /** Ends all that the body does or shows, and brings it to life. */
  private rest(): void {
    this.cancelCalls();
    stopTweens(this.node);
    this.appearing = null;
    this.restBody();
    this.isInDead = false;
    this.openCrack(0);
    this.isShowEffect = false;
    this.effectList = [];
    this.damageLabelList = noLabels();
    this.isAddBlood = false;
    this.isDueBlood = false;
    this.blueNode.scaleY = 0;
    this.hideName();
    this.effectParent.active = false;
    for (const effect of [...this.effectParent.children]) effect.getComponent(item_effect)?.effectRecover();
    this.setIsGray(false);
    this.setHeroOpacity(255);
    this.showBooldBar();
  }

  private dress(hero: heroObject): void {
    const isOurs = this.teamName === TEAMNAME.PLAYER;
    const size = hero.getHeroSize();
    const scale = Constant.tokenScale[size];
    if (!scale) console.error('错误的体型');
    else this.scaleNode.scale = this.bloodNode.scale = scale;
    this.bloodNode.y = -FOOT * this.scaleNode.scale;
    this.node.width = this.node.height = size * CELLSIZE;
    this.plate.frame = isOurs ? 'UI/diban1' : 'UI/diban2';
    resMgr.bringHeroes([hero.getHeroId()]);
    this.setHeroIcon(`hero${hero.getHeroId()}`);
    this.hat.node.active = hero.getIsLeader() || hero.getIsBoss();
    this.hat.frame = hero.getIsBoss() ? 'UI/diban3' : 'UI/diban4';
    this.blood.color = isOurs ? '#2CE642' : '#FF4F31';
    this.bloodBg.color = isOurs ? '#F91800' : '#E9C003';
    this.nameLabel.node.y = this.bloodNode.y - 17 * this.scaleNode.scale;
    this.writeName(hero.getHeroName(), size * CELLSIZE);
  }

  /** Neighbours' names must not run into each other: one that is hardly too long gets smaller letters, others a second line. */
  private writeName(name: string, width: number): void {
    const letter = width / name.length;
    this.nameLabel.node.width = width;
    this.nameLabel.size = letter < SMALLEST_LETTER ? LETTER : Math.min(LETTER, letter);
    this.nameLabel.text = name;
  }

  /** Takes the body off and gives it back. */
  heroRecover(): void {
    if (this.isCollect) return;
    this.rest();
    this.clearTalents();
    this.heroObj = null;
    this.isCollect = true;
    resMgr.putItem(this.node);
  }

  // Where it stands

  /** The hero's middle now, whatever its body does. */
  get place(): Point {
    return this.heroObj!.getHeroMovePos();
  }

  get speed(): number {
    return this.heroObj?.getBattleMgrSpeed() ?? 1;
  }

  get canAct(): boolean {
    return this.heroObj !== null && this.node.active;
  }

  setPositon(point?: Point): void {
    if (point || this.heroObj) this.node.position = point ?? this.place;
    else console.error('!!');
  }

  getPosition(): Point {
    return this.node.position;
  }

  // How it looks

  setHeroActive(visible: boolean): void {
    this.node.active = visible;
    if (!visible) this.nameNode.parent = this.node;
    else if (this.nameNode.active) this.moveName();
    if (!this.isInDead) this.heroSprite.effect = null;
  }

  setHeroOpacity(alpha: number): void {
    this.scaleNode.opacity = alpha;
  }

  setHeroIcon(name: string): void {
    this.heroSprite.frame = resMgr.getHeroSpriteFrame(name);
  }

  setIsGray(isGray: boolean): void {
    for (const part of [this.plate, this.hat, this.heroSprite]) part.effect = isGray ? grey : null;
  }

  /** Struck: dazzling for a moment. */
  shine(): void {
    if (this.isInDead) return;
    this.heroSprite.effect = flash;
    this.after(0.1, () => {
      if (!this.isInDead) this.heroSprite.effect = null;
    });
  }

  /** An energy skill begins. */
  shineBlue(): void {
    stopTweens(this.blueNode);
    this.blueNode.scaleY = 0;
    tween(this.blueNode).to(0.1, { scaleY: 1 }).delay(0.1).to(0.1, { scaleY: 0 }).start();
    this.showName();
  }

  /** In front of all tokens, or the next one would cover it */
  showName(): void {
    this.nameNode.active = true;
    this.moveName();
    this.nameCall?.cancel();
    this.nameCall = this.after(NAME_TIME, () => this.hideName());
  }

  private moveName(): void {
    this.nameNode.parent = this.field.layerName;
    const { position, scale, opacity } = this.node;
    Object.assign(this.nameNode, { position, scale, opacity });
  }

  private hideName(): void {
    this.nameNode.active = false;
    this.nameNode.parent = this.node;
  }

  showBooldBar(): void {
    this.bloodNode.active = true;
  }

  hideBooldBar(): void {
    this.bloodNode.active = false;
  }

  openCrack(radius: number): void {
    this.crack.radius = radius;
    this.deadLiewen.node.active = radius > 0;
  }

  // Taps

  /** Shows who it is, while the battle waits. A wild hero of the idle battle can be hired, but not what it summoned. */
  touchEnd(touch: Touch): void {
    const hero = this.heroObj;
    const battle = hero?.getBattleMgr();
    const isDrag = touch.way > TAP_SLOP;
    const isIdle = battle?.getBattleType() === BATTLETYPE.IDLE_BATTLE;
    if (!hero || !battle || isDrag || (isIdle && battle.isPauseState())) touch.pass();
    else if (this.teamName === TEAMNAME.IDLE && !hero.getMother()) this.offerHire(hero);
    else this.showHero(hero, battle);
  }

  private showHero(hero: heroObject, battle: battleMgr): void {
    const { teamName } = this;
    const side = teamName === TEAMNAME.PLAYER ? 'arenaBattleAttker' : 'arenaBattleDefender';
    const battleType = battle.getBattleType();
    this.openOverBattle('panel_hero', {
      type: battleType === BATTLETYPE.PLAYERS_BATTLE ? side : 'battle',
      showtags: hero.getTeam()!.getWorkTags(),
      heroData: hero.getHeroData(),
      heroObj: hero,
      teamName,
      battleType,
      callBack: () => this.field.host.resumeGame(),
    });
  }

  private offerHire(hero: heroObject): void {
    const { heroData, cost, currency, seedArry, idleHeroType, heroSeedIndex } = hero.getOriData() as IdleHeroEntry;
    this.openOverBattle('panel_recruitHero', {
      type: 'onHookFeild',
      heroData,
      showAnimation: false,
      price: cost,
      currency,
      seedArry,
      idleHeroType,
      heroSeedIndex,
      closeCb: (isHired?: boolean) => {
        if (hero.getTeam()) this.field.host.resumeGame();
        if (isHired && this.heroObj === hero) this.leaveHired(hero);
      },
    });
  }

  /** The battle waits only if the dialog opens: a refused one would never let it go on. */
  private openOverBattle(...[dialog, record]: PanelOpening): void {
    managers.gameScene.openPanel(...([dialog, record, () => this.field.host.pauseGame()] as PanelOpening));
  }

  /** The hero walks over to the player's others, and leaves no body on the field. */
  private leaveHired(hero: heroObject): void {
    const piece = takeCell(item_troopHero, this.node.parent!);
    piece.initHeroItem(false, hero.getHeroData());
    piece.clickEnable = false;
    managers.camp.flyTo(this.node.toScreen({ x: 0, y: 0 }), hero.getHeroId(), true, piece.node);
    const name = hero.getHeroName();
    // Other languages have no sentence around a name.
    notice(languageMgr.getLanguage() === 'zn' ? `购买${name}成功` : `${name}: ${languageMgr.translate('购买成功')}`);
    hero.dieLogic(false);
    this.setHeroActive(false);
  }
}

const Bar = (bind: string, color?: string) => (
  <sprite bindNode={bind} frame="UI/barFill" x={-75} y={4.5} height={15} anchorX={0} color={color} />
);

/** A column that fills from below, beside the token */
const Gauge = (bind: string, color: string) => (
  <node bind={bind} x={90}>
    <sprite frame="UI/barFill" width={12} height={164} color="#3A2C28" />
    <sprite bindNode={`${bind}Bar`} frame="UI/barFill" y={-80} width={12} anchorY={0} color={color} />
    <sprite frame="UI/gaugeRim" />
  </node>
);

prefab(
  item_hero,
  <node>
    <sprite bind="plate" bindNode="scaleNode">
      <sprite bind="heroSprite" />
      <sprite bind="deadLiewen" frame="UI/tokenCrack" />
      {Gauge('wneduji', '#FF7A2A')}
      {Gauge('nuqizhi', '#FF3A4A')}
      <sprite bind="hat" x={-66} y={66} />
    </sprite>
    <node bind="effectParent" />
    <node bind="bloodNode">
      <sprite frame="UI/barFill" y={-1} width={152} height={28} color="#3A2C28" />
      {Bar('bloodBg')}
      {Bar('bloodAddBlood', '#C8FFD0')}
      {Bar('shield', '#E9F3FF')}
      {Bar('blood')}
      <sprite bindNode="energy" frame="UI/barFill" x={-75} y={-9.5} height={7} anchorX={0} color="#6FD0FF" />
      <sprite frame="UI/tokenBarRim" />
      <sprite bindNode="blueNode" frame="UI/barFill" x={2} y={20} width={170} height={12} color="#6FD0FF" glow />
      <row bind="copyParent" gap={3} y={24}>
        <sprite bindNode="copyTalent" frame="UI/talentDot" active={false} />
      </row>
    </node>
    <node bind="nameNode">
      <label
        bind="nameLabel"
        bold
        outline={colors.rim}
        outlineWidth={3}
        color={colors.cream}
        lineHeight={25}
        width={100}
        anchorY={1}
        overflow="wrap"
      />
    </node>
  </node>,
);
