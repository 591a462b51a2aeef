import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRow, RolledAttri } from '../../core/models/heroRows';
import type { Gains, HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Call, Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { attriName } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { BackButton } from '../../widgets/backButton';
import { onSheet, onWood } from '../../widgets/captions';
import { fill, takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TextButton } from '../../widgets/textButton';
import { Token } from '../../widgets/token';
import { HeroStars, MOST_STARS } from './HeroStars';
import { propCost } from './propCost';
import { starSlot } from './starSlot';

const shownAttris: RolledAttri[] = ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF'];

/** Seconds in which what lies in the slots fades, and its light flies to the hero */
const materialTime1 = 0.95;
const flightTime = (slot: number) => 1 + 0.15 * slot;
const FLASH = 0.6;

/** From here on a hero is worth a question before it is spent. */
const TRAINED = { star: 1, level: 20 };
const GOOD_ROLL = 125;

/** Nothing, a hero by its place in the bag, or a shard by its id, which is above all those places */
type Filling = number | null;
const isHero = (filled: Filling): filled is number => filled !== null && filled < dataMgr.getMaxHeroNum();

/** Gives a hero its next star, for copies of the same hero or their shards. */
export class panel_heroStarsUp extends panel {
  sheet!: Node;
  content!: Node;
  heroName!: Label;
  quality!: Sprite;
  token!: Node;
  portrait!: Sprite;
  stars!: HeroStars;
  flash!: Node;
  points!: Node;
  attris!: Node;
  slots!: Node;
  shards!: Node;
  costBlock!: Node;
  costs!: Node;
  btnStarUp!: Node;

  /** The hero dialog shows the same record. */
  heroData!: HeroRecord;
  heroInof!: HeroRow;
  heroID = 0;
  selfPos = 0;
  commonPropID = 0;
  /** What lies in each slot */
  addPropPoslist: Filling[] = [];
  propEnough = true;
  /** The slot that a hero is being chosen for */
  editIndex = 0;
  /** Unset while what was spent is on its way to the hero */
  isShowStartAni = true;
  private flight?: Call;

  override onShow({ heroData }: { heroData: HeroRecord }): void {
    super.onShow();
    this.heroData = heroData;
    this.heroID = Number(heroData.b[heroMgr.getDataDes().ID]);
    this.selfPos = heroMgr.getHeroBagPos(heroData);
    this.heroInof = heroMgr.getHeroRow(heroData);
    const { GSID, Name, Quality } = this.heroInof;
    this.commonPropID = Constant.commonProp[Quality];
    this.heroName.text = Name;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.quality.frame = `UI/PEXJ_${Quality}`;
    this.endFlight();
    this.emptySlots();
    this.refreshAll(false);
  }

  private get star(): number {
    return this.heroData.b[heroMgr.getDataDes().star];
  }

  private get isHighest(): boolean {
    return this.star >= MOST_STARS;
  }

  /** How many heroes or shards the next star takes */
  private get costHero(): number {
    return this.isHighest ? 0 : heroMgr.getHeroStarCfg()[this.star as 0].upCostHero!;
  }

  private get heroEnough(): boolean {
    return this.addPropPoslist.every((filled) => filled !== null);
  }

  private emptySlots(): void {
    this.addPropPoslist = Array(this.costHero).fill(null);
  }

  refreshAll(withAnimation: boolean): void {
    this.btnStarUp.active = !this.isHighest;
    this.refreshAttri();
    this.refreshSlots();
    this.refreshCosts();
    this.refreshPropBtn();
    if (withAnimation) this.refreshStartAni();
    else this.refreshStart();
  }

  /** The sheet is as long as what is written on it. */
  override update(): void {
    this.sheet.height = HEAD + this.content.height + FOOT;
  }

  /** What the hero is, and what the next star makes of it */
  private refreshAttri(): void {
    const { heroData, heroInof } = this;
    const next = { ...heroData, b: [...heroData.b] };
    next.b[heroMgr.getDataDes().star] = Math.min(MOST_STARS, this.star + 1);
    const [now, then] = [heroData, next].map((hero) => heroMgr.countAttris(hero, heroInof));
    fill(this.attris, starAttri, shownAttris, (cell, key) => cell.init(key, now![key], then![key]));
  }

  // What goes into the star

  private refreshSlots(): void {
    fill(this.slots, starSlot, this.addPropPoslist, (slot, filled, i) => {
      if (isHero(filled)) slot.show(ownHeroes()[filled]!, null);
      else slot.show(null, filled);
      slot.onChoose = () => this.clickAddHero(i);
      slot.onTakeOut = () => this.clickDelProp(i);
    });
  }

  private refreshCosts(): void {
    const { Quality, Space } = this.heroInof;
    const perSpace = this.isHighest ? {} : heroMgr.getHeroStarCfg()[Quality][this.star]!;
    this.propEnough = true;
    this.costBlock.active = !this.isHighest;
    fill(this.costs, propCost, Object.entries(perSpace), (cell, [prop, amount]) => {
      if (!cell.init(Number(prop), amount * Space)) this.propEnough = false;
    });
  }

  private refreshPropBtn(): void {
    const owned = [this.commonPropID, this.heroID].filter((shard) => dataMgr.getPropNumById(shard) > 0);
    this.shards.active = owned.length > 0 && !this.isHighest;
    fill(this.shards, starShard, owned, (cell, shard) => {
      cell.init(shard, this.shardsLeft(shard), () => this.clickAddProp(shard));
    });
  }

  private shardsLeft(shard: number): number {
    return dataMgr.getPropNumById(shard) - this.addPropPoslist.filter((filled) => filled === shard).length;
  }

  private change(slot: number, filled: Filling): void {
    this.addPropPoslist[slot] = filled;
    this.refreshSlots();
    this.refreshPropBtn();
  }

  /** Tells the player if a star is on its way: until then nothing else can begin. */
  private isBusy(): boolean {
    const isBusy = !this.clickEnable || !this.isShowStartAni;
    if (isBusy) this.notice('正在升星中');
    return isBusy;
  }

  clickAddProp(shard: number): void {
    if (this.isBusy()) return;
    const slot = this.addPropPoslist.indexOf(null);
    if (this.shardsLeft(shard) <= 0) this.notice('道具不足');
    else if (slot >= 0) this.change(slot, shard);
  }

  clickDelProp(slot: number): void {
    if (!this.isBusy()) this.change(slot, null);
  }

  clickAddHero(slot: number): void {
    if (this.isBusy()) return;
    audioMgr.playOneShot('SE006');
    this.editIndex = slot;
    const showList = this.candidates(slot);
    if (showList.length > 0) this.openPanel('panel_starUpChooseHero', { showList });
    else this.notice('无可消耗英雄');
  }

  /** The other copies of the hero that no slot holds, but for the one in this slot, which comes first. */
  private candidates(slot: number): HeroRecord[] {
    const { ID } = heroMgr.getDataDes();
    const held = this.addPropPoslist[slot]!;
    if (held !== null && !isHero(held)) return [];
    const copies = ownHeroes().filter((hero): hero is HeroRecord => {
      if (!hero || Number(hero.b[ID]) !== this.heroID) return false;
      const pos = heroMgr.getHeroBagPos(hero);
      return pos !== this.selfPos && (pos === held || !this.addPropPoslist.includes(pos));
    });
    const isHeld = (hero: HeroRecord) => heroMgr.getHeroBagPos(hero) === held;
    return copies.sort((a, b) => Number(isHeld(b)) - Number(isHeld(a)));
  }

  /** Takes the hero that was chosen for a slot. */
  addHero(hero: HeroRecord): void {
    this.change(this.editIndex, heroMgr.getHeroBagPos(hero));
  }

  // The star

  clickStarUp(): void {
    if (!this.clickEnable || !this.isShowStartAni) return;
    if (!this.heroEnough) this.notice('英雄不足');
    else if (!this.propEnough) this.notice('道具不足');
    else {
      const question = this.question();
      const proceed = () => this.makeHeroStarUp();
      if (question) this.showTips(question, proceed, () => {});
      else proceed();
    }
  }

  private get costHeroes(): number[] {
    return this.addPropPoslist.filter(isHero);
  }

  /** What to ask before a hero is spent that is worth something. */
  private question(): string | undefined {
    const { star, level } = heroMgr.getDataDes();
    for (const pos of this.costHeroes) {
      const { a, b, t } = ownHeroes()[pos]!;
      if (b[star] >= TRAINED.star || b[level] >= TRAINED.level) return '确定消耗已培养英雄为升星材料?';
      const isTalented = heroMgr.getTalentRows(t).some(({ Quality }) => Quality === 'SSR' || Quality === 'UR');
      if (isTalented || a.some((roll) => roll > GOOD_ROLL)) return '该英雄有较好天赋或属性,确定消耗为升星材料?';
    }
    return undefined;
  }

  private makeHeroStarUp(): void {
    const { heroData, selfPos, costHeroes } = this;
    const costProps: Record<number, number> = {};
    for (const filled of this.addPropPoslist) {
      if (filled !== null && !isHero(filled)) costProps[filled] = (costProps[filled] ?? 0) + 1;
    }
    this.ask<Gains & { heroData: HeroRecord }>(
      (success, failure) => {
        const send = () => serverMgr.makeHeroStarUp(selfPos, costHeroes, costProps, success, failure);
        // The server takes those who are spent out of the team as it knows it.
        dataMgr.juageLineUpData(BATTLETYPE.GATE_BATTLE, send, send, send);
      },
      (reply) => {
        Object.assign(heroData, reply.heroData);
        toolMgr.showReward(reply, false);
        this.showLightPoint();
      },
    );
  }

  // How it shows

  /** What was spent becomes light that flies to the hero. */
  private showLightPoint(): void {
    this.isShowStartAni = false;
    const slots = this.slots.children.map((node) => node.getComponent(starSlot)!);
    const lights = slots.map((slot) => {
      slot.fade(materialTime1);
      const { node } = takeCell(starLight, this.points);
      node.worldPosition = slot.node.worldPosition;
      node.scale = 0.4;
      tween(node).to(materialTime1, { scale: 1.2 }, 'smooth').start();
      return node;
    });
    this.flight = this.after(materialTime1, () => {
      this.isShowStartAni = true;
      this.emptySlots();
      this.refreshAll(true);
      lights.forEach((light, i) => {
        const arrive = () => {
          resMgr.putItem(light);
          this.playFlash();
        };
        toolMgr.flyTo(light.worldPosition, light, this.points, flightTime(i), this.token, arrive);
      });
    });
  }

  private playFlash(): void {
    if (!this.node.active) return;
    stopTweens(this.flash);
    Object.assign(this.flash, { active: true, scale: 0.4, opacity: 255 });
    tween(this.flash).to(FLASH, { scale: 1.3, opacity: 0 }, 'quadOut').set({ active: false }).start();
  }

  refreshStart(): void {
    this.stars.show(this.star, this.heroInof.Quality);
  }

  private refreshStartAni(): void {
    this.stars.showNew(this.star, this.heroInof.Quality);
  }

  private endFlight(): void {
    this.flight?.cancel();
    for (const light of this.points.children) stopTweens(light);
    resMgr.recoverNodeChildern(this.points);
    stopTweens(this.flash);
    this.flash.active = false;
    this.isShowStartAni = true;
  }

  override closeClick(): void {
    if (!this.clickEnable) {
      this.notice('正在升星中');
      return;
    }
    this.endFlight();
    super.closeClick();
  }
}

const ownHeroes = () => dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);

/** What was spent, on its way */
class starLight extends Component {}

prefab(starLight, <sprite frame="UI/glow" width={90} height={90} color="#FFE27A" glow />);

/** An attribute before and after the star */
class starAttri extends Component {
  text!: Label;
  now!: Label;
  next!: Label;
  gain!: Label;

  init(key: RolledAttri, now: number, next: number): void {
    this.text.text = attriName(key);
    this.now.text = `${now}`;
    this.next.text = `${next}`;
    this.gain.text = `+${next - now}`;
  }
}

const number = { size: 26, bold: true, align: 'right', width: 86, height: 36, overflow: 'shrink' } as const;

prefab(
  starAttri,
  <sprite frame="UI/inset" width={410} height={46}>
    <label
      bind="text"
      {...onSheet.small}
      color={colors.ink}
      lineHeight={23}
      align="left"
      width={100}
      height={42}
      overflow="shrink"
      x={-142}
    />
    <label bind="now" {...number} color={colors.faded} x={-50} />
    <sprite frame="UI/arrow" scale={0.4} x={8} />
    <label bind="next" {...number} color={colors.ink} x={60} />
    <label bind="gain" {...number} color="#3F8A2C" size={21} x={153} />
  </sprite>,
);

/** A kind of shard that the player has. A tap puts one into a slot. */
class starShard extends Component {
  icon!: Sprite;
  nameLabel!: Label;
  count!: Label;
  put = (): void => {};

  init(shard: number, left: number, put: () => void): void {
    const { Name, Icon } = cfgMgr.getData('Props')[shard]!;
    this.icon.frame = resMgr.getPropSpriteFrame(Icon);
    this.nameLabel.text = Name;
    this.count.text = `${left}`;
    this.put = put;
  }
}

prefab(
  starShard,
  <button frame="UI/buttonBrown" width={306} height={80} onClick="put">
    <sprite bind="icon" width={56} height={56} x={-112} y={2} />
    <label
      bind="nameLabel"
      {...onWood.small}
      lineHeight={27}
      align="left"
      width={156}
      height={62}
      overflow="shrink"
      x={-4}
      y={3}
    />
    <label bind="count" {...onWood.heading} width={60} height={40} overflow="shrink" x={110} y={3} />
  </button>,
);

const WIDTH = 640;
const HEAD = 420;
const FOOT = 150;

prefab(
  panel_heroStarsUp,
  <node pin="fill">
    <Shade />
    <Parchment bindNode="sheet" title="" bindTitle="heroName" width={710} height={1180}>
      <node bind="token" pin={{ left: 30, top: 108 }} width={220} height={220}>
        <Token bind="portrait" size={250} />
        <sprite bind="quality" width={72} height={72} x={-88} y={82} />
        <sprite bindNode="flash" frame="effect/ring" width={360} height={360} color="#FFE27A" glow active={false} />
      </node>
      <prefab is={HeroStars} bind="stars" pin={{ left: 20, top: 348 }} />
      <column bind="attris" gap={8} pin={{ right: 32, top: 124 }} />
      <column bind="content" gap={14} pin={{ top: HEAD, centerX: 0 }}>
        <row bind="slots" gap={24} />
        <row bind="shards" gap={16} />
        <column bind="costBlock" gap={10}>
          <label {...onSheet.heading} with={localized('panel_heroStarsUp.cost')} />
          <row bind="costs" gap={12} />
          <label
            {...onSheet.small}
            lineHeight={30}
            align="left"
            width={WIDTH}
            height={64}
            overflow="shrink"
            with={localized('panel_heroStarsUp.tip')}
          />
        </column>
      </column>
      <row gap={36} pin={{ bottom: 42, centerX: 0 }}>
        <BackButton height={84} />
        <TextButton
          bindNode="btnStarUp"
          text={localized('panel_heroStarsUp.levelUp')}
          width={280}
          height={84}
          sound="SE040"
          onClick="clickStarUp"
        />
      </row>
    </Parchment>
    <node bind="points" />
  </node>,
);
