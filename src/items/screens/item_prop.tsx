import { cfgMgr } from '../../core/cfgMgr';
import { PropState, propType } from '../../core/constants';
import { EventType, eventMgr, type KeyOf } from '../../core/eventMgr';
import { extended } from '../../core/methods';
import type { HeroRow } from '../../core/models/heroRows';
import type { PropRow } from '../../core/models/propRows';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, Maybe, Reward, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import type { StoreGoods } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type ComponentType, grey, type Label, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { gameScene } from '../../shell/gameScene';
import { onPicture } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { annexes } from '../prop/annexes';
import { rewards } from '../prop/rewards';
import type { Shown } from '../prop/shown';
import { wares } from '../prop/wares';
import { showRuneCard } from './item_runeInfo';
import { PropMarks } from './PropMarks';
import { PropWare } from './PropWare';
import { type Random, RuneStone } from './RuneStone';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.storeGoods': item_prop;
    'ClickProp.drawGoods': item_prop;
    'ClickProp.achievement': item_prop;
  }
}

const PLATE = 110;
const ICON = 84;
const FACE = 102;
/** How large a rune's stone is on the plate */
const STONE = 0.9;
const HOLD_TIME = 0.3;
/** Darkens the card of what is sold */
const SOLD = '#B4B4B4';
/** From the cell's middle up to the note on what it shows */
const DETAIL_RISE = 200;

const pressed = [PropState.REWARD, PropState.ACHIEVEMENT, PropState.SHOPPING];

/**
 * One reward, good or prize: a plate of 110 with its name beneath, or in shops and lotteries a card of 222 × 276. Leave 60
 * under a row of plates for the names. A finger that rests on it learns more.
 *
 *     fill(this.rewards, item_prop, upProps, (cell, change) => cell.showReward(change));
 */
export class item_prop extends extended(Component, rewards, wares, annexes) {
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
        this.drawGoods(shown);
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

  showReward(reward: Reward): void {
    if ('m' in reward) this.init(PropState.REWARD, 'rune', reward);
    else if ('t' in reward) this.init(PropState.REWARD, 'hero', reward);
    else if ('id' in reward) this.init(PropState.REWARD, 'equip', reward);
    else this.init(PropState.REWARD, 'prop', reward);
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
    for (const node of [ware.goods, ware.shopLight, ware.discountNode]) node.active = false;
    ware.saledLabel.text = languageMgr.getManyStateInfo('total', 'saled');
    for (const sprite of this.sprites()) sprite.effect = grey;
    this.node.color = SOLD;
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

  // Pieces of a drawing

  showName(name: string): void {
    this.nameLabel.text = name;
    // Six characters stay in one line, rather than leave the last one alone.
    this.nameLabel.size = name.length === 6 ? 20 : 24;
  }

  /** Goes by the prop's row from now on. */
  takeRow(propID: number | string): PropRow | undefined {
    const row = cfgMgr.getData('Props')[propID];
    this.propID = propID;
    this.type = row?.Type ?? null;
    this.propInof = row ?? null;
    return row;
  }

  drawIcon(frame: string | undefined, size = ICON): void {
    this.propIcon.frame = frame;
    this.propIcon.node.width = this.propIcon.node.height = size;
  }

  drawFace(hero: number | string): HeroRow | undefined {
    const row = cfgMgr.getHeroesInofById(hero);
    this.drawIcon(resMgr.getHeroSpriteFrame(`hero${row?.GSID ?? hero}`), FACE);
    return row;
  }

  drawRune(rune: RuneRecord): void {
    const { ID, direc, star } = runeMgr.getDataDes();
    this.runeData = rune;
    this.propID = rune.b[ID];
    this.setRune(rune.b[ID], rune.b[direc], rune.b[star]);
  }

  rollRune(set: number, param: StoreGoods['param']): void {
    const { star = 1, direc = 1, rand = 0 } = param ?? {};
    this.drawRune(runeMgr.getRune(set, star, direc, 0, rand));
  }

  /** Talents look alike but for their quality. */
  showTalentQuality(): void {
    const id = Number(this.propID);
    const { Quality } = cfgMgr.getData('Props')[id]!;
    if (id < 100 || (id > 1000 && id < 5000)) this.part(PropMarks).heroQuality.frame = `UI/quality${Quality}`;
  }

  makePlate(quality: string): void {
    this.qualiyKuang.frame = `UI/shop${quality}`;
  }

  /** Rarer parts are made when they are first needed. */
  part<C extends PropMarks | PropWare | RuneStone>(type: ComponentType<C>): C {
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

  /** All that turns grey once it is sold */
  private sprites(): Sprite[] {
    const stone = this.parts.get(RuneStone) as RuneStone | undefined;
    return [this.card, this.qualiyKuang, this.propIcon, ...(stone ? [stone.icon, stone.frame] : [])];
  }

  private reset(): void {
    stopTweens(this.node);
    this.isHeld = this.isShowDetial = false;
    this.type = this.propInof = this.runeData = this.heroData = null;
    this.propID = this.num = undefined;
    this.goodState = 0;
    this.detailNameData = this.detailLabelData = '';
    for (const part of this.parts.values()) part.node.active = false;
    for (const sprite of this.sprites()) sprite.effect = null;
    Object.assign(this.node, { active: true, scale: 1, opacity: 255, color: '#FFFFFF', width: PLATE, height: PLATE });
    this.card.frame = this.propIcon.frame = null;
    Object.assign(this.qualiyKuang.node, { active: true, scale: 1 });
    Object.assign(this.nameLabel.node, { y: -87, width: 126, height: 56, scaleX: 1, color: colors.ink });
    Object.assign(this.numLabel.node, { scale: 1, width: 102 });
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
    tween(node).to(0.3, { scale: 1 }, 'quintOut').start();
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

  /** Pops up on its shelf, or stands there at once. A covered lot shows its back. */
  shopInShow(isAnimated = true): void {
    const { node } = this;
    const side = Math.sign(node.scaleX) || 1;
    const size = (scale: number) => ({ scaleX: side * scale, scaleY: scale });
    stopTweens(node);
    if (isAnimated) tween(node).to(0.1, size(1.2), 'smooth').to(0.1, size(1), 'smooth').start();
    else Object.assign(node, size(1));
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
      gameScene.openPanel('panel_recruitHero', { type: 'show', heroData: this.data, showAnimation: false });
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

  private tell(key: KeyOf<EventType.ClickProp, item_prop>): void {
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

prefab(
  item_prop,
  <sprite bind="card" width={PLATE} height={PLATE}>
    <sprite bind="qualiyKuang" width={PLATE} height={PLATE}>
      <sprite bind="propIcon" y={3} />
      <label bind="numLabel" {...onPicture.count} align="right" width={102} height={32} overflow="shrink" y={-32} />
    </sprite>
    <label bind="nameLabel" size={24} lineHeight={28} valign="top" overflow="shrink" />
  </sprite>,
);
