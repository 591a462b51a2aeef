/** The goblins' lottery: eight lots lie face down, and most draws cost more than the one before. */
import { adMgr, PERMANENT_CARD, ScenarioID } from '../core/adMgr';
import { audioMgr } from '../core/audioMgr';
import { cfgMgr } from '../core/cfgMgr';
import { PropState } from '../core/constants';
import { noticeType } from '../core/managers';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import type { GoblinDraws } from '../core/store/playerData';
import { LOTS } from '../core/store/shops';
import { toolMgr } from '../core/toolMgr';
import { languageMgr } from '../i18n/languageMgr';
import type { item_prop } from '../items/screens/item_prop';
import { serverMgr } from '../net/serverMgr';
import type { page_shop } from './screens/page_shop';
import { rise, words } from './stall';

/** Where the prizes are told, in the middle of the lots */
const MIDDLE = 4;
const REFRESH_GAP = 10000;
/** The last prize that sparks fly for */
const GREAT = 2;

export const lottery = methodsOf<page_shop>()({
  refreshPrize(isAnimated: boolean): void {
    const draws = dataMgr.getGoblinShop()?.draws;
    if (!draws) return;
    const { drawsShow = [], todayDrawTimes = 0, drawQualities = [] } = draws as Partial<GoblinDraws>;
    const { currency, dailyResetTime } = cfgMgr.getShopSettingCfg().DrawRefreshDrops.Settings;
    this.drawCount.text = `${Math.max(dailyResetTime - todayDrawTimes, 0)}`;
    const price = dataMgr.getDrawPrice();
    const [free, ad] = [languageMgr.getManyStateInfo('total', 'free'), watchWord()];
    const name = price === 0 ? free : price === 'AD' ? ad : '';
    for (let index = 0; index < LOTS; index++) {
      const lot = drawsShow[index];
      const cell = this.drawCells.at(index < MIDDLE ? index : index + 1);
      cell.init(PropState.DRAWS, 'draw', lot ?? { index, state: 1, name, price, currency });
    }
    this.prizeCounts.forEach((label, i) => {
      label.text = `${drawQualities[i] ?? ''}`;
    });
    this.showCells(this.drawCells, isAnimated);
    rise(this.ladder, this.drawCells.node.y);
  },

  clickDrawGoods(cell: item_prop): void {
    audioMgr.playOneShot('SE033');
    if (!this.hasRuneRoom()) return;
    const price = dataMgr.getDrawPrice();
    if (price !== 'AD' && dataMgr.getDiamondNum() < price) this.notice('钻石不足');
    else if (!this.clickEnable) return;
    else if (price === 'AD' || dataMgr.getPropNumById(PERMANENT_CARD) > 0) {
      adMgr.watch(this, ScenarioID.DRAW, () => this.drawLot(cell));
    } else this.drawLot(cell);
  },

  drawLot(cell: item_prop): void {
    const { index } = cell.data;
    this.ask(
      (...answer) => serverMgr.shopDrawAGood(index, ...answer),
      ({ drawData }) => {
        this.closeBuyPanel();
        this.keeper.tweenShowTalk('drawcardbay', words().drawcardbay, true);
        this.refreshDot();
        const prize = drawData.drawsShow[index];
        // The line was lost with it at midnight: the prize is in the bag, and new lots lie there since.
        if (!prize) {
          this.refreshPrize(false);
          return;
        }
        this.clickEnable = false;
        if (prize.quality <= GREAT) {
          audioMgr.playOneShot('SE040');
          this.sparks.burst(cell.node.worldPosition);
        }
        cell.drawGoodsAni(() => {
          if (!this.node.active) return;
          this.clickEnable = true;
          this.openPanel('panel_award', { award: [{ type: 'prop', ...prize }] });
          this.refreshPrize(false);
        });
      },
      () => {
        this.notice('抽奖失败');
        this.closeBuyPanel();
      },
    );
  },

  refreshDraw(): void {
    audioMgr.playOneShot('SE036');
    const waited = toolMgr.since(this.drawPressed);
    if (waited < REFRESH_GAP) {
      this.notice(`刷新冷却${Math.floor((REFRESH_GAP - waited) / 1000)}秒`, noticeType.LOG);
      return;
    }
    this.drawPressed = Date.now();
    if (!this.clickEnable) this.notice('等一下', noticeType.LOG);
    else {
      adMgr.watch(this, ScenarioID.REFRESHDRAW, () =>
        this.ask(
          (...answer) => serverMgr.shopDrawRefresh(...answer),
          () => this.refreshPrize(true),
        ),
      );
    }
  },

  /** The next draw is free. */
  refreshDot(): void {
    this.drawDot.active = dataMgr.isDrawFree();
  },
});

const watchWord = (): string => languageMgr.getManyStateInfo('page_shop', 'watch')[1]!;
