/** The last result can be taken back, for a price. */
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { toolMgr } from '../../core/toolMgr';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { takeCell } from '../../widgets/cells';
import type { page_washAttribute } from '../screens/page_washAttribute';
import { isActiveTime, WashTab, withdrawCost } from './rules';

const { GOLD } = CURRENCY_ID;
/** What stands in the line that tells the price under the talents */
const WIDEST = 650;

export const takingBack = methodsOf<page_washAttribute>()({
  getWithdrawal(): { cost: number; money: number } {
    const { showHeroData: hero, choosePropID: book, chooseToogle } = this;
    if (chooseToogle === WashTab.implant) {
      return { cost: hero && book !== null ? withdrawCost(hero, book) : 0, money: DIAMONDS };
    }
    const { rebackCostSingle, rebackCostTotal } = heroMgr.settings.HeroRandAttri.Settings;
    return { cost: chooseToogle === WashTab.all ? rebackCostTotal : rebackCostSingle, money: GOLD };
  },

  /** Writes what taking back costs, on its button and under the talents. */
  setWithDraw(): void {
    const { cost, money } = this.getWithdrawal();
    const own = dataMgr.getPropNumById(money);
    this.withdrawIcon.frame = `prop/${money}`;
    this.withdrawPrice.text = `${cost}/${toolMgr.fixNum(own)}`;
    this.withdrawLabel.text = `${cost}/${own}`;
    this.withDrawTip.active = isActiveTime();
    const widths = this.weithdrawCostBg.children.map(({ width }) => width);
    this.weithdrawCostBg.scale = Math.min(1, WIDEST / sum(widths));
  },

  clickWithDraw(): void {
    const { cost, money } = this.getWithdrawal();
    if (dataMgr.getPropNumById(money) >= cost) this.withDrawTips.open(cost, money);
    else this.notice(money === GOLD ? '金币不足' : '钻石不足');
  },

  clickWithDrawTipsSure(): void {
    this.sureWash();
    this.refreshPanel();
    if (this.chooseToogle === WashTab.implant) this.rebackTalent(this.showHeroData!);
    else this.rebackAttris(this.showHeroData!);
  },

  rebackAttris(hero: HeroRecord): void {
    const type = this.chooseToogle === WashTab.single ? 'rebackCostSingle' : 'rebackCostTotal';
    this.ask(
      (...answer) => serverMgr.rebackHeroAttris(heroMgr.getHeroBagPos(hero), type, ...answer),
      ({ heroData }) => {
        Object.assign(hero, heroData);
        this.refreshAfterReturn(hero);
      },
    );
  },

  rebackTalent(hero: HeroRecord): void {
    this.ask(
      (...answer) => serverMgr.rebackHeroTalent(heroMgr.getHeroBagPos(hero), ...answer),
      ({ heroData, upProps }) => {
        Object.assign(hero, heroData);
        const [book] = upProps ?? [];
        const cell = this.talents.cells[this.addIndex];
        if (book && cell && this.showHeroData === hero && this.step === 'ready') {
          const reward = takeCell(item_prop);
          reward.showReward(book);
          gameScene.flyTo(cell.node.worldPosition, book.propID, false, reward.node);
        }
        this.refreshAfterReturn(hero);
      },
    );
  },

  /** The player may have gone on to another hero. */
  refreshAfterReturn(hero: HeroRecord): void {
    this.refreshPropIcon();
    if (this.showHeroData === hero && this.step === 'ready') this.refreshPanel();
  },
});
