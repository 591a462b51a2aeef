/** The red dots on the buttons of the main scene: what waits there for the player. */
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, Mail_State } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { isOpen } from '../../core/store/mapProgress';
import type { Node } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import type { GameScene } from '../gameScene';

/** By the buttons that can bear one; the scene's layout puts them in. */
export type Dot = 'atlas' | 'mail' | 'achievement' | 'shop' | 'recruit' | 'force' | 'onhook';
const none = null as unknown as Node;
export const noDots: Record<Dot, Node> = {
  atlas: none,
  mail: none,
  achievement: none,
  shop: none,
  recruit: none,
  force: none,
  onhook: none,
};

const MAIL_LIFE = 30 * Constant.A_DAAY_TIME;
/** So long after the last look into its chest exploration asks for attention. */
const CHEST_TIME = 20 * Constant.A_HOUR_TIME;

export const redDots = methodsOf<GameScene>()({
  showDot(dot: Dot, isShown: boolean): void {
    this.dotList[dot].active = isShown;
  },

  refreshDot(): void {
    const { shop, recruit } = this.cfgNewPlayerInit;
    const isRewardDue =
      dataMgr.getHeroBookHookGain() || dataMgr.getRuneBookHookGain() || dataMgr.getTalentBookHookGain();
    const isDrawFree = dataMgr.getHotelDrawHeroes().currentDrawTimes === 0;
    const { lastGainTime } = dataMgr.getIdleData();
    this.showDot('atlas', isRewardDue);
    this.showDot('shop', dataMgr.isDrawFree() && isOpen(shop));
    this.showDot('recruit', isDrawFree && isOpen(recruit));
    this.showDot('force', dataMgr.getNPCLetters().length > 0);
    this.showDot('onhook', !!lastGainTime && dataMgr.getTime() - lastGainTime > CHEST_TIME);
    this.askForDot('mail', (...answer) => serverMgr.getAllMailsInfo(...answer), hasNewMail);
    this.askForDot('achievement', (...answer) => serverMgr.getAchiveData(...answer), hasAchieved);
    this.judgeBanner();
  },

  /** Looks at what is due once the server has told how things stand. */
  askForDot(dot: Dot, request: (success: () => void, failure: () => void) => void, isDue: () => boolean): void {
    const answer = (isShown: boolean) => {
      if (this.isValid) this.showDot(dot, isShown);
    };
    request(
      () => answer(isDue()),
      () => answer(false),
    );
  },

  /** The server has told of an achievement. */
  showAchiveDot(): void {
    if (!dataMgr.getAchiveDot()) return;
    this.showDot('achievement', true);
    dataMgr.setAchiveDot(false);
  },
});

function hasNewMail(): boolean {
  const now = dataMgr.getTime();
  return Object.values(dataMgr.getSimpleMails()).some(
    ({ state, createTime }) => state === Mail_State.RAW && now - createTime < MAIL_LIFE,
  );
}

/** Whether a step of some achievement is reached and not yet claimed. */
function hasAchieved(): boolean {
  const records = dataMgr.getGameRecords();
  return Object.entries(dataMgr.getAchiveRecords()).some(([id, claimed]) => {
    const row = cfgMgr.getData('Achive_main')[id] ?? cfgMgr.getData('Achive_adventure')[id];
    const next = row?.Demand[claimed || 0];
    return id !== 'null' && next !== undefined && (records[id] || 0) >= next;
  });
}
