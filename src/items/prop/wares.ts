/** How an `item_prop` shows what shops sell and lotteries hold: on cards, with a price. */
import { DIAMONDS, PropState, propType } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { StoreGoods } from '../../core/store/playerData';
import type { Size } from '../../engine';
import { colors } from '../../widgets/colors';
import type { item_prop } from '../screens/item_prop';
import { PropWare } from '../screens/PropWare';
import { type CoveredLot, type Prize, propTexts, type Shown } from './shown';

const GOODS = { width: 222, height: 276 };
const LOT = { width: 216, height: 272 };
/** How much larger the plate is on a card */
const ON_CARD = 1.3;

export const wares = methodsOf<item_prop>()({
  /** Goods stay hidden until their shop brings them in. */
  drawGoods(shown: Extract<Shown, [PropState.GOODS, ...unknown[]]>): void {
    this.node.scale = 0;
    this.makeCard(shown[1] === 'ad' ? 'UI/wareAd' : 'UI/sheet', GOODS, 112);
    if (shown[1] === 'ad') this.drawAd();
    else this.drawGood(shown[2]);
  },

  drawAd(): void {
    this.data = 'ad';
    const { diamonds, left, most } = dataMgr.getAdAward();
    const row = this.takeRow(DIAMONDS);
    this.drawIcon(resMgr.getPropSpriteFrame(DIAMONDS));
    this.showName(row?.Name ?? '');
    if (!diamonds) {
      this.showName(propTexts('nameLabel')[2]!);
      return;
    }
    this.setNum(`x${diamonds}`);
    this.part(PropWare).showAd(`${left}/${most}`);
  },

  drawGood({ propID, num, price, discount, currency, up, param }: StoreGoods): void {
    const ware = this.part(PropWare);
    ware.showPrice(price, currency);
    ware.showDiscount(discount);
    ware.shopLight.active = !!up;
    this.num = num;
    this.drawWare(propID, param);
    if (this.type !== propType.rune) this.setNum(`x${num}`);
  },

  drawLot(lot: (Prize & { state?: 0 }) | CoveredLot): void {
    const ware = this.part(PropWare);
    if (lot.state) {
      this.makeCard('UI/lotBack', LOT, -82);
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
    this.makeCard(`UI/lot${lot.quality}`, LOT, -104);
    ware.showPrize(lot.quality, propTexts('prizeStr')[lot.quality - 1]!);
    this.num = lot.num;
    this.drawWare(lot.propID, lot.param);
    if (this.type !== propType.rune) this.setNum(`x${lot.num}`);
  },

  /** A prop or a rune on a card. */
  drawWare(propID: number, param: StoreGoods['param']): void {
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
  },

  makeCard(frame: string, { width, height }: Size, nameY: number): void {
    this.makePlate('None');
    this.card.frame = frame;
    this.node.width = width;
    this.node.height = height;
    this.qualiyKuang.node.scale = ON_CARD;
    Object.assign(this.nameLabel.node, { y: nameY, width: width - 20, height: 36 });
  },
});
