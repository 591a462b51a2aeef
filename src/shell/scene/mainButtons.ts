/** What the buttons of the main screen do: each bears a key, and a feature answers once it is open for the player. */
import { ActivitysMgr } from '../../activities/ActivitysMgr';
import { arenaMgr } from '../../arena/arenaMgr';
import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { Constant, MAP_DIFFCULTY_STATES } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { isChapterDone, isOpen, isPassed } from '../../core/store/mapProgress';
import type { UnlockRow } from '../../core/store/rows';
import { toolMgr } from '../../core/toolMgr';
import { grey, type Node } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import type { GameScene } from '../gameScene';
import { isActivityOpen } from './banners';

/** The mail list is fetched again after this time, also where that has failed: until then the known mails show. */
const MAIL_TIME = 5 * Constant.A_MIN_TIME;

interface MainButton {
  /** The feature that must be open, by its row of `chapterUnlock` */
  feature?: string;
  /** Test servers open it to everybody. */
  opensInTest?: boolean;
  /** Refused while the main screen waits: with a notice, or without a word */
  guard?: 'notice' | 'silent';
  /** A press on the locked feature has its area of the world map glow, as one that the player has reached or not yet. */
  glow?: 'reached' | 'fogged';
  press(scene: GameScene, button?: Node, animate?: boolean): void;
}

/** Behind these screens the camp's battle rests. Behind all others it goes on. */
const pause = (scene: GameScene) => () => scene.pauseIdleBattle();
const pauseAndGuide = (scene: GameScene) => () => {
  scene.pauseIdleBattle();
  guideClick();
};

const buttons: Record<string, MainButton> = {
  mail: { press: (scene) => scene.openMails() },
  heroTroop: {
    press: (scene) => scene.openPage('page_heroTroop', { type: 'single', showIdle: true }, pauseAndGuide(scene)),
  },
  storehouse: { press: (scene) => scene.openPage('page_storehouse', undefined, pause(scene)) },
  page_task: { press: (scene) => scene.openPage('page_task') },
  alchemy: {
    feature: 'alchemy',
    guard: 'notice',
    glow: 'reached',
    press: (scene) => scene.openPanel('panel_alchemy', { type: 'compose' }, pauseAndGuide(scene)),
  },
  achievement: {
    press(scene) {
      scene.showDot('achievement', false);
      scene.openPage('page_achievement');
    },
  },
  page_castle: {
    press(scene) {
      scene.showDot('force', false);
      scene.openPage('page_castle_new', undefined, pause(scene));
    },
  },
  recruit: {
    feature: 'recruit',
    press(scene) {
      scene.openPage('page_recruit', undefined, pauseAndGuide(scene));
      scene.showDot('recruit', false);
    },
  },
  battleBackToMap: { press: (scene) => scene.getGameBattle().askToGiveUp() },
  main: { press: (scene, button, animate) => scene.backToCamp(button, animate) },
  world: { press: (scene, button, animate) => scene.openWorld(button, animate) },
  setting: { press: (scene) => scene.openPanel('panel_setting') },
  shop: {
    feature: 'shop',
    press(scene) {
      scene.showDot('shop', false);
      scene.openPage('page_shop', undefined, pauseAndGuide(scene));
    },
  },
  shopingDarkGold: { press: (scene) => scene.openPage('page_shopingDarkGold') },
  altas: { guard: 'silent', press: (scene) => scene.openHandbook() },
  empireSell: { feature: 'empireSell', guard: 'notice', press: (scene) => scene.openPage('page_empireSell') },
  tower: {
    feature: 'tower',
    guard: 'notice',
    glow: 'reached',
    press: (scene) => scene.openTower(),
  },
  onHook: { feature: 'onHook', press: (scene) => scene.openExploration(false) },
  idleHelp: { feature: 'onHook', press: (scene) => scene.openExploration(true) },
  battleVerify: { press: (scene) => scene.openPage('page_endlessMap') },
  battleTest: { press: (scene) => scene.intoBattle({ battleType: BATTLETYPE.GATE_TEST }) },
  washAttribute: {
    feature: 'washAttribute',
    guard: 'notice',
    glow: 'reached',
    press: (scene) => scene.openPage('page_washAttribute'),
  },
  addPower: { press: (scene) => scene.openPanel('panel_addPower', { typeName: 'power' }) },
  addGold: { press: (scene) => scene.openPanel('panel_addPower', { typeName: 'gold' }) },
  forge: {
    feature: 'forge',
    guard: 'notice',
    glow: 'fogged',
    press: (scene) => scene.openPage('page_forge', { isRefresh: true }),
  },
  offLineReward: { guard: 'silent', press: (scene) => scene.openOffLineReward() },
  inviteCode: { press: (scene) => scene.openPanel('panel_inviteCode') },
  fallBack: {
    press(_scene, button) {
      if (button && isActivityOpen(button)) ActivitysMgr.openActivity({ flag: button.name });
    },
  },
  signIn: { press: (scene) => scene.openPanel('panel_signIn') },
  activitys: {
    press(scene, button) {
      if (button?.name === 'btn_newYear') scene.openPage('panel_newYearActivitys', undefined, pause(scene));
      else ActivitysMgr.openActivity({ flag: button?.name }, pause(scene));
    },
  },
  tree: { feature: 'tree', guard: 'notice', glow: 'fogged', press: (scene) => scene.openPage('page_treeDungeon') },
  loop: { feature: 'loop', guard: 'notice', press: (scene) => scene.openPage('page_adventurersUnion') },
  shopping: {
    press(scene) {
      const open = () => scene.openPage('page_shoppingApp');
      dataMgr.judgeRefreshDark(open, () => notice('更新失败,请稍后再试！'), open);
    },
  },
  talent: {
    feature: 'talent',
    guard: 'notice',
    glow: 'reached',
    press: (scene) => scene.openPage('page_extractTalent'),
  },
  arena: {
    feature: 'arena',
    opensInTest: true,
    guard: 'notice',
    glow: 'fogged',
    press(scene) {
      scene.waitFor(arenaMgr.loginArena, () => scene.openPage('page_mainArena'));
    },
  },
  vein: {
    feature: 'vein',
    opensInTest: true,
    guard: 'notice',
    glow: 'fogged',
    press: (scene) => scene.openPage('page_vein'),
  },
  snow: { feature: 'snow', guard: 'notice', glow: 'reached', press: (scene) => scene.openPage('page_snow') },
  story: {
    feature: 'story',
    guard: 'notice',
    glow: 'reached',
    press: (scene) => scene.changeStory(() => scene.openPage('page_storyDungeons')),
  },
};

type Request = (success: (reply: any) => void, failure: () => void) => void;

export const mainButtons = methodsOf<GameScene>()({
  /** What every button of the main screen calls, with its key; other screens call it without a button. */
  clickBtn(button: Node | undefined, key: string, animate = true): void {
    this.showOnHookBtn();
    audioMgr.playOneShot('SE006');
    const pressed = buttons[key];
    if (!pressed) return;
    if (pressed.guard && !this.clickEnable) {
      if (pressed.guard === 'notice') notice('请稍后！');
      return;
    }
    const row = pressed.feature ? this.cfgNewPlayerInit[pressed.feature] : undefined;
    if (row && !isOpen(row) && !(pressed.opensInTest && serverMgr.getIsTest())) {
      this.refuseLocked(row, pressed.glow);
    } else pressed.press(this, button, animate);
  },

  refuseLocked([map, , , , message, , area]: UnlockRow, glow?: MainButton['glow']): void {
    notice(message);
    if (glow) this.showLockArea(area, glow === 'reached' && !!dataMgr.getMapeRecord()[map]);
  },

  /** Asks the server from the main screen itself; nothing opens until it answers. */
  waitFor(request: Request, success: (reply: any) => void, refusal?: string): void {
    this.setClickEnable(false);
    request(
      (reply) => {
        this.setClickEnable(true);
        success(reply);
      },
      () => {
        this.setClickEnable(true);
        if (refusal) notice(refusal);
      },
    );
  },

  openMails(): void {
    this.showDot('mail', false);
    const now = dataMgr.getTime();
    const open = () => this.openPanel('panel_mail');
    if (toolMgr.since(this._lastTime, now) < MAIL_TIME) open();
    else {
      this._lastTime = now;
      this.waitFor((...answer) => serverMgr.getAllMailsInfo(...answer), open, '打开邮件失败');
    }
  },

  openHandbook(): void {
    this.showDot('atlas', false);
    const open = () => {
      // All dots may have been looked at again meanwhile.
      this.showDot('atlas', false);
      this.openPage('page_atlas', undefined, pause(this));
    };
    this.waitFor((...answer) => serverMgr.getHandbookData(...answer), open, '打开图鉴失败');
  },

  /** A new tower day begins at the gate; later the player goes on where he was, if anybody of his can. */
  openTower(): void {
    const goOn = () => {
      const { teams } = dataMgr.getTeam(BATTLETYPE.TOWER_BATTLE, 1);
      if (teams.some(({ heroes }) => heroes.some(({ hp = 1 }) => hp > 0))) {
        this.openPage('page_challengeLayer', { layerNum: dataMgr.getNowLayer(), isRefresh: true }, guideClick);
      } else notice('所有队伍已阵亡,请等待镜世界刷新!');
    };
    dataMgr.intoTower(() => this.openPage('page_tower', undefined, guideClick), goOn);
  },

  openExploration(openHelp: boolean): void {
    this.openPage('page_onHook', { openHelp }, pauseAndGuide(this));
    this.showDot('onhook', false);
  },

  /** Empties the chest of exploration into the bag and shows what was in it. */
  openOffLineReward(): void {
    const { doIdleWaves, idleArea } = dataMgr.getIdleData();
    const show = (reply?: { upProps?: PropChange[] }) =>
      this.openPanel('panel_offLineReward', { ...reply, doIdleWaves, idleArea }, guideClick);
    if (doIdleWaves > 0) this.waitFor((...answer) => serverMgr.gainIdleProfit(...answer), show);
    else show();
  },

  /** Test servers show the shop of diamonds once the second map is passed. */
  clickDiamond(): void {
    if (serverMgr.getIsTest() && isChapterDone(5020, MAP_DIFFCULTY_STATES.EASY)) this.openPage('page_shopping');
  },

  /** Exploration's sign is grey while its gate lies ahead. */
  showOnHookBtn(): void {
    const [map, gate] = this.cfgNewPlayerInit.onHook;
    const states = dataMgr.getMapeRecord()[map];
    this.onHookBtn.effect = states && !isPassed(map, gate) ? grey : null;
  },
});
