import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS, PropState, propType } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, Maybe, RewardEntry, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { GoblinDraws, StoreGoods } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type ComponentType, grey, type Label, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { showRuneCard } from './item_runeInfo';
import { PropMarks } from './PropMarks';
import { PropWare } from './PropWare';
import { type Random, RuneStone } from './RuneStone';

/** A prop as a reward. `num` may be a text such as "?". */
export interface PropReward {
  propID: number | string;
  num: number | string;
  param?: StoreGoods['param'];
  /** A note on its chance */
  probData?: { des: string; color: string };
  /** Was taken already */
  picked?: boolean;
}

type Prize = NonNullable<GoblinDraws['drawsShow'][number]>;

/** A lot that nobody has drawn yet, with a price or a word in its place. */
interface CoveredLot {
  index: number;
  state: 1;
  name: string;
  price: number | 'AD';
  currency: number;
}

interface ShoppingReward {
  num: number;
  /** A quality's letter */
  quality: string;
  type: propType;
}

/** What a cell can show: where it stands, what it shows, and the record of that. */
export type Shown =
  | [state: PropState.REWARD, kind: 'prop', record: PropReward]
  | [state: PropState.REWARD, kind: 'hero', record: HeroRecord & { picked?: boolean }]
  | [state: PropState.REWARD, kind: 'rune', record: RuneRecord]
  | [state: PropState.REWARD, kind: 'equip', record: { id: number | string }]
  | [state: PropState.GOODS, kind: 'ad', record?: unknown]
  | [state: PropState.GOODS, kind: 'goods', record: StoreGoods]
  | [state: PropState.DRAWS, kind: 'draw', record: (Prize & { state?: 0 }) | CoveredLot]
  | [state: PropState.ACHIEVEMENT, kind: string, record: { propID: number | string; num: number }]
  | [state: PropState.Mail, kind: string, annex: RewardEntry]
  | [state: PropState.SHOPPING, kind: 'prop', record: ShoppingReward]
  | [state: PropState.TalentBook, kind: string, record?: unknown];

const PLATE = 110;
const ICON = 84;
const FACE = 102;
/** How large a rune's stone is on the plate */
const STONE = 0.9;
/** Of a card for sale, and how much larger the plate is on it */
const CARD = { width: 222, height: 276 };
const ON_CARD = 1.3;
const HOLD_TIME = 0.3;
/** From the cell's middle up to the note on what it shows */
const DETAIL_RISE = 200;

const stars = ['N', 'R', 'SR', 'SSR', 'UR'];
const pressed = [PropState.REWARD, PropState.ACHIEVEMENT, PropState.SHOPPING];

const texts = (key: string): string[] => languageMgr.getManyStateInfo('item_prop', key);

/**
 * One reward, good or prize: a plate of 110 with its name beneath, or in shops and lotteries a card of 222 × 276. Leave 60
 * under a row of plates for the names. A finger that rests on it learns more.
 *
 *     fill(this.rewards, item_prop, upProps, (cell, change) => cell.showReward(change));
 */
export class item_prop extends Component {
  card!: Sprite;
  qualiyKuang!: Sprite;
  propIcon!: Sprite;
  numLabel!: Label;
  nameLabel!: Label;

  state = PropState.REWARD;
  itemType = '';
  data: any;
  /** Decides what the detail tells */
  type: propType | null = null;
  propID: number | string | undefined;
  num: number | string | undefined;
  propInof: Maybe<{ Name: string; Intro?: string }> = null;
  runeData: RuneRecord | null = null;
  heroData: HeroRecord | null = null;
  /** How many the player may still buy */
  goodState = 0;
  detailNameData = '';
  detailLabelData = '';
  private isShowDetial = false;
  private isHeld = false;
  private readonly parts = new Map<ComponentType, Component>();

  override onLoad(): void {
    this.node.onTouch({
      start: () => this.press(),
      hold: () => this.hold(),
      holdTime: HOLD_TIME,
      end: () => this.release(),
      cancel: () => this.lift(),
    });
  }

  init(...shown: Shown): void {
    const [state, kind, record] = shown;
    this.reset();
    this.state = state;
    this.itemType = kind;
    this.data = record;
    switch (shown[0]) {
      case PropState.REWARD:
        this.drawReward(shown);
        break;
      case PropState.GOODS:
        this.node.scale = 0;
        this.makeCard('UI/sheet', CARD.width, CARD.height, 112);
        if (shown[1] === 'ad') this.drawAd();
        else this.drawGood(shown[2]);
        break;
      case PropState.DRAWS:
        this.drawLot(shown[2]);
        break;
      case PropState.ACHIEVEMENT:
        this.drawAchievement(shown[2]);
        break;
      case PropState.Mail:
        this.drawAnnex(shown[1], shown[2]);
        break;
      case PropState.SHOPPING:
        this.drawShopping(shown[2]);
        break;
    }
  }

  /** A reward as the store hands it back: a changed prop, or what has come into a bag. */
  showReward(entry: object): void {
    this.init(PropState.REWARD, rewardKind(entry), entry as any);
  }

  // What it shows

  getPropID(): number | string | undefined {
    return this.propID;
  }

  getNum(): number {
    return Number(this.num) || 1;
  }

  getPropType(): propType | null {
    return this.type;
  }

  setNum(text: string): void {
    this.numLabel.text = text;
  }

  saled(stock: number): void {
    this.goodState = stock;
    if (stock) return;
    const ware = this.part(PropWare);
    ware.goods.active = false;
    ware.saledLabel.text = languageMgr.getManyStateInfo('total', 'saled');
    for (const sprite of [this.propIcon, ...this.stone()]) sprite.effect = grey;
  }

  showStar(): void {
    if (this.runeData) this.part(PropMarks).showStars(runeMgr.getRuneStar(this.runeData));
  }

  setRune(set: number | Random, direc: number | Random, star: number | Random): void {
    const stone = this.part(RuneStone);
    stone.node.scale = STONE;
    stone.show(set, direc, star);
  }

  showTalent(): void {
    if (this.heroData) this.part(PropMarks).showTalents(this.heroData.t);
  }

  private drawReward(shown: Extract<Shown, [PropState.REWARD, ...unknown[]]>): void {
    this.makePlate('None');
    switch (shown[1]) {
      case 'hero':
        this.drawHero(shown[2]);
        break;
      case 'prop':
        this.drawProp(shown[2]);
        break;
      case 'rune':
        this.type = propType.rune;
        this.drawRune(shown[2]);
        this.showStar();
        break;
      case 'equip':
        this.drawEquip(shown[2].id);
    }
    if ('picked' in shown[2] && shown[2].picked) this.part(PropMarks).maskBlack.active = true;
  }

  private drawHero(hero: HeroRecord): void {
    const id = hero.b[heroMgr.getDataDes().ID];
    this.type = propType.randomHero;
    this.propID = id;
    this.num = 1;
    this.heroData = hero;
    const row = this.drawFace(id);
    this.showTalent();
    if (row) this.part(PropMarks).heroQuality.frame = `UI/quality${row.Quality}`;
    this.showName(row?.Name ?? '');
  }

  private drawProp({ propID, num, param, probData }: PropReward): void {
    const row = this.takeRow(propID);
    this.num = num;
    if (!row) return;
    if (row.Type === propType.rune) {
      this.rollRune(row.GSID, param);
      return;
    }
    this.showName(row.Name);
    if (row.Type === propType.randomRune) {
      this.drawIcon('runes/rune1');
      this.makePlate(row.Quality);
      this.showName(texts('nameLabel')[0]!);
      this.setNum(`x${num}`);
    } else if ([propType.prop, propType.randomTalent, propType.noShow].includes(row.Type)) {
      this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
      this.setNum(Number(num) > 0 ? `x${num}` : `${num}`);
      this.showTalentQuality();
      if (!probData) return;
      const { probDes } = this.part(PropMarks);
      probDes.text = probData.des;
      probDes.node.color = probData.color;
    }
  }

  private drawEquip(id: number | string): void {
    this.type = propType.prop;
    const marks = this.part(PropMarks);
    marks.equipSign.active = true;
    const row = equipMgr.findEquipmentById(Number(id));
    if (!row) return;
    this.propInof = row;
    this.drawIcon(`equips/${row.Icon}`);
    this.showName(row.Name);
    if (row.Rank) marks.heroQuality.frame = `UI/quality${row.Rank}`;
  }

  private showName(name: string): void {
    this.nameLabel.text = name;
    // Six characters stay in one line, rather than leave the last one alone.
    this.nameLabel.size = name.length === 6 ? 21 : 24;
  }

  // Shops

  private drawAd(): void {
    this.data = 'ad';
    const { awards, addDiamond, maxAddDiamond } = cfgMgr.getShopSettingCfg().WatchAdAwards.Settings;
    const watched = dataMgr.getGoblinShopStore().adTodayWatch ?? 0;
    const award = awards[watched];
    const row = this.takeRow(DIAMONDS);
    this.drawIcon(resMgr.getPropSpriteFrame(DIAMONDS));
    this.showName(row?.Name ?? '');
    if (!award) {
      this.showName(texts('nameLabel')[2]!);
      return;
    }
    const more = Math.min((dataMgr.getWatchDiamondAdTimes() + 1) * addDiamond, maxAddDiamond);
    const isDoubled = dataMgr.getPropNumById(CURRENCY_ID.DOUBLE_AD_DIAMOND) > 0;
    this.setNum(`x${(award + more) * (isDoubled ? 2 : 1)}`);
    this.part(PropWare).showAd(`${awards.length - watched}/${awards.length}`);
  }

  private drawGood({ propID, num, price, discount, currency, up, param }: StoreGoods): void {
    const ware = this.part(PropWare);
    ware.showPrice(price, currency);
    ware.showDiscount(discount);
    ware.shopLight.active = !!up;
    this.num = num;
    this.drawWare(propID, param);
    if (this.type !== propType.rune) this.setNum(`x${num}`);
  }

  private drawLot(lot: (Prize & { state?: 0 }) | CoveredLot): void {
    const ware = this.part(PropWare);
    if (lot.state) {
      this.makeCard('UI/cardBack', 216, 272, -108);
      this.qualiyKuang.node.active = false;
      // Its back is what shows: all that is written there must be read the right way round.
      this.node.scaleX = ware.node.scaleX = this.nameLabel.node.scaleX = -1;
      this.nameLabel.node.color = colors.cream;
      this.showName(lot.name);
      if (lot.price === 'AD') ware.showAd(lot.name);
      else if (lot.price) ware.showPrice(lot.price, lot.currency);
      if (lot.price) this.showName('');
      return;
    }
    this.makeCard(`UI/card${stars.at(-lot.quality)}`, 216, 272, -104);
    ware.showPrize(lot.quality, texts('prizeStr')[lot.quality - 1]!);
    this.num = lot.num;
    this.drawWare(lot.propID, lot.param);
    if (this.type !== propType.rune) this.setNum(`x${lot.num}`);
  }

  /** A prop or a rune on a card. */
  private drawWare(propID: number, param: StoreGoods['param']): void {
    const row = this.takeRow(propID);
    if (!row) return;
    if (row.Type === propType.rune) {
      this.rollRune(row.GSID, param);
      this.showStar();
      this.propID = undefined;
    } else {
      this.makePlate(row.Quality);
      this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
      if (this.state === PropState.DRAWS) this.showTalentQuality();
    }
    this.showName(row.Name);
  }

  // Achievements, mails and packs

  private drawAchievement({ propID, num }: { propID: number | string; num: number }): void {
    this.makePlate('None');
    const row = this.takeRow(propID);
    this.num = num;
    if (!row) {
      console.log('没有奖励表数据');
      return;
    }
    const { runeStar, heroQuality } = row.GoblinShop ?? {};
    if (row.Type === propType.prop || row.Type === propType.randomTalent) {
      this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
      this.setNum(`x${num}`);
    } else if (row.Type === propType.randomRune && runeStar) {
      this.drawRune(runeMgr.getRandomRuneByStar(runeStar, num));
    } else if (row.Type === propType.randomHero && heroQuality) {
      this.heroData = heroMgr.getAAchiveHero(heroQuality, num);
      this.drawFace(this.heroData.b[heroMgr.getDataDes().ID]);
    }
  }

  private drawAnnex(kind: string, annex: RewardEntry): void {
    this.makePlate('None');
    if (kind === 'equip') {
      this.drawEquip(annex.ID);
      return;
    }
    this.type = propType.random;
    switch (kind) {
      case 'hero':
        this.propID = annex.ID;
        this.drawAnnexHero(annex.ID, annex.quality);
        break;
      case 'certainHero':
        this.drawAnnexHero(annex.data.GSID, cfgMgr.getHeroesInofById(annex.data.GSID)?.Quality);
        break;
      case 'randHero':
        this.drawAnnexHero('random');
        break;
      case 'rune':
        this.drawAnnexRune(annex);
        break;
      case 'runeSuit':
      case 'runeHalfSuit':
        this.drawRuneSet(stars[annex.star - 1], '1');
        this.detailNameData = this.detailLabelData = texts('nameLabel')[1]!;
        break;
      case 'prop': {
        const row = this.takeRow(annex.ID);
        this.type = propType.random;
        if (!row) return;
        this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
        this.num = annex.num;
        this.setNum(`x${annex.num}`);
        this.detailNameData = row.Name;
        this.detailLabelData = row.Intro;
      }
    }
  }

  private drawAnnexHero(id: number | string, quality?: string): void {
    if (quality && quality !== 'random') this.part(PropMarks).heroQuality.frame = `UI/quality${quality}`;
    if (id === 'random') {
      this.drawIcon('UI/random');
      this.detailNameData = texts('detailName')[0]!;
      this.detailLabelData = texts('detailLabel')[0]!;
    } else this.detailNameData = this.drawFace(id)?.Name ?? '';
  }

  private drawAnnexRune({ ID, direc, star }: RewardEntry): void {
    const [, starWord, random, directionWord] = texts('detailLabel');
    const word = (value: number | Random) => (value === 'random' ? random : value);
    if (direc === 'random' && star !== 'random') this.makePlate(stars[star - 1]!);
    this.setRune(ID as number | Random, direc, star);
    this.detailNameData = cfgMgr.getData('Runes')[ID]?.Name ?? texts('detailName')[1]!;
    this.detailLabelData = `${starWord}: ${word(star)}\n${directionWord} ${word(direc)}`;
  }

  private drawShopping({ num, quality, type }: ShoppingReward): void {
    if (type === propType.randomShopRune) {
      this.makePlate(quality);
      this.drawIcon('UI/randomD');
      this.showName(texts('nameLabel')[0]!);
      this.setNum(`x${num}`);
    } else this.drawRuneSet(quality, String(num));
  }

  private drawRuneSet(quality: string | undefined, num: string): void {
    this.makePlate(quality ?? 'None');
    this.drawIcon('UI/randomSuit');
    this.showName(texts('nameLabel')[1]!);
    this.setNum(`x${num}`);
  }

  // Pieces of a drawing

  private takeRow(propID: number | string) {
    const row = cfgMgr.getData('Props')[propID];
    this.propID = propID;
    this.type = row?.Type ?? null;
    this.propInof = row ?? null;
    return row;
  }

  private drawIcon(frame: string | undefined, size = ICON): void {
    this.propIcon.frame = frame ?? null;
    this.propIcon.node.width = this.propIcon.node.height = size;
  }

  private drawFace(hero: number | string) {
    const row = cfgMgr.getHeroesInofById(hero);
    this.drawIcon(resMgr.getHeroSpriteFrame(`hero${row?.GSID ?? hero}`), FACE);
    return row;
  }

  private drawRune(rune: RuneRecord): void {
    const { ID, direc, star } = runeMgr.getDataDes();
    this.runeData = rune;
    this.propID = rune.b[ID];
    this.setRune(rune.b[ID], rune.b[direc], rune.b[star]);
  }

  private rollRune(set: number, param: StoreGoods['param']): void {
    const { star = 1, direc = 1, rand = 0 } = param ?? {};
    this.drawRune(runeMgr.getRune(set, star, direc, 0, rand));
  }

  /** Talents look alike but for their quality. */
  private showTalentQuality(): void {
    const id = Number(this.propID);
    const { Quality } = cfgMgr.getData('Props')[id]!;
    if (id < 100 || (id > 1000 && id < 5000)) this.part(PropMarks).heroQuality.frame = `UI/quality${Quality}`;
  }

  private makePlate(quality: string): void {
    this.qualiyKuang.frame = `UI/shop${quality}`;
  }

  private makeCard(frame: string, width: number, height: number, nameY: number): void {
    this.makePlate('None');
    this.card.frame = frame;
    this.node.width = width;
    this.node.height = height;
    this.qualiyKuang.node.scale = ON_CARD;
    Object.assign(this.nameLabel.node, { y: nameY, width: width - 20, height: 36 });
  }

  /** Rarer parts are made when they are first needed. */
  private part<C extends PropMarks | PropWare | RuneStone>(type: ComponentType<C>): C {
    const isOnCard = (type as ComponentType) === PropWare;
    const known = this.parts.get(type) as C | undefined;
    if (known?.node.active) return known;
    const part = known ?? takeCell(type, isOnCard ? this.node : this.qualiyKuang.node);
    this.parts.set(type, part);
    part.node.active = true;
    if ('clear' in part) part.clear();
    // The count stands before all.
    this.numLabel.node.siblingIndex = this.qualiyKuang.node.children.length;
    return part;
  }

  private stone(): Sprite[] {
    const stone = this.parts.get(RuneStone) as RuneStone | undefined;
    return stone ? [stone.icon, stone.frame] : [];
  }

  private reset(): void {
    stopTweens(this.node);
    this.isHeld = this.isShowDetial = false;
    this.type = this.propInof = this.runeData = this.heroData = null;
    this.propID = this.num = undefined;
    this.goodState = 0;
    this.detailNameData = this.detailLabelData = '';
    for (const part of this.parts.values()) part.node.active = false;
    for (const sprite of [this.propIcon, ...this.stone()]) sprite.effect = null;
    Object.assign(this.node, { active: true, scale: 1, opacity: 255, width: PLATE, height: PLATE });
    this.card.frame = this.propIcon.frame = null;
    Object.assign(this.qualiyKuang.node, { active: true, scale: 1 });
    Object.assign(this.nameLabel.node, { y: -87, width: 126, height: 56, scaleX: 1, color: colors.ink });
    this.numLabel.text = '';
    this.showName('');
  }

  // Motions

  /** Drops onto the screen. */
  heroShow(): void {
    const { node } = this;
    const { layout, children } = node.parent!;
    // In a row its place among the others is its place on the screen, and room is made for its final size.
    if (layout) layout.settle();
    else node.siblingIndex = children.length;
    node.scale = 2;
    node.opacity = 0;
    tween(node).to(0.2, { opacity: 255 }).start();
    tween(node).to(0.3, { scale: 1 }).start();
  }

  showCard(): void {
    tween(this.node).to(0.1, { scaleX: 0 }).to(0.2, { scaleX: 1 }).start();
  }

  /** A lot turns over before its prize is shown. */
  drawGoodsAni(turned: () => void): void {
    const ware = this.part(PropWare);
    ware.saledLabel.text = '';
    ware.goods.active = false;
    tween(this.node).to(0.25, { scaleX: 0 }).to(0.25, { scaleX: -1 }).call(turned).start();
  }

  shopInShow(): void {
    tween(this.node).to(0.1, { scale: 1.2 }, 'smooth').to(0.1, { scale: 1 }, 'smooth').start();
  }

  // Touch

  private press(): void {
    this.isHeld = false;
    if (this.isPressable()) tween(this.node).to(0.1, { scale: 0.9 }).delay(0.1).start();
  }

  private hold(): void {
    this.isHeld = true;
    const isCovered = this.state === PropState.DRAWS && this.data.state;
    if (this.state !== PropState.SHOPPING && !isCovered && !this.isShowDetial) this.setDetail(true);
  }

  private release(): void {
    this.lift();
    if (this.state === PropState.REWARD && this.itemType === 'hero') {
      managers.gameScene.openPanel('panel_recruitHero', { type: 'show', heroData: this.data, showAnimation: false });
    } else if (this.state === PropState.GOODS && this.goodState && !this.isHeld) this.tell('storeGoods');
    else if (this.state === PropState.DRAWS && this.data.state) this.tell('drawGoods');
    else if (this.state === PropState.ACHIEVEMENT) this.tell('achievement');
  }

  private lift(): void {
    this.setDetail(false);
    if (this.isPressable()) tween(this.node).to(0.1, { scale: 1 }).start();
  }

  private isPressable(): boolean {
    return pressed.includes(this.state) || (this.state === PropState.GOODS && this.goodState > 0);
  }

  private tell(key: string): void {
    eventMgr.dispatchEvent(EventType.ClickProp, key, this);
  }

  /** Shows or hides what there is to know about the thing. */
  setDetail(shown: boolean): void {
    const isNote = this.type === propType.prop || this.type === propType.random;
    if (!shown) {
      if (this.isShowDetial && isNote) toolMgr.closeDetail();
      this.isShowDetial = false;
      return;
    }
    this.isShowDetial = true;
    if (this.runeData && (this.type === propType.rune || this.type === propType.randomRune))
      showRuneCard(this.runeData);
    if (!isNote) return;
    const [name, text] =
      this.type === propType.prop
        ? [this.propInof?.Name ?? '', this.propInof?.Intro ?? '']
        : [this.detailNameData, this.detailLabelData];
    const { x, y } = this.node.worldPosition;
    toolMgr.showDetail({ x, y: y + DETAIL_RISE }, name, text);
  }
}

/** Of which kind a reward is, by its fields. */
function rewardKind(entry: object): 'rune' | 'hero' | 'equip' | 'prop' {
  if ('m' in entry) return 'rune';
  if ('t' in entry) return 'hero';
  return 'id' in entry ? 'equip' : 'prop';
}

prefab(
  item_prop,
  <sprite bind="card" width={PLATE} height={PLATE}>
    <sprite bind="qualiyKuang" width={PLATE} height={PLATE}>
      <sprite bind="propIcon" y={3} />
      <label
        bind="numLabel"
        size={26}
        bold
        color="#FFFFFF"
        outline={colors.rim}
        outlineWidth={5}
        align="right"
        width={102}
        height={32}
        overflow="shrink"
        y={-32}
      />
    </sprite>
    <label bind="nameLabel" size={24} lineHeight={28} valign="top" overflow="shrink" />
  </sprite>,
);
