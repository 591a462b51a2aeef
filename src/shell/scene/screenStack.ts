/** Which screens are open, and which of them lies in front. */
import { audioMgr } from '../../core/audioMgr';
import { notice } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { resMgr } from '../../core/resMgr';
import { assets, instantiate, type Node, type Prefab, platform, Sprite } from '../../engine';
import type { PageOpening, PanelOpening } from '../../screens';
import type { Screen } from '../../widgets/screen';
import type { GameScene } from '../gameScene';

/** Of an open screen, and the layer that it lies in */
type Kind = 'panel' | 'page';
const kinds = { panel: 1, page: 2 };

/** These come and go above all others and don't count as open. */
const isCounted = (name: string): boolean => !['panel_guide', 'panel_loading'].includes(name);

/** These the game opens by itself, and can't go on without them: one that fails to load is loaded again. */
const needed = [
  'page_noviceLineup',
  'page_dialog',
  'page_battleResult',
  'panel_guide',
  'panel_openShow',
  'panel_offLineTeamExp',
  'panel_monthReward',
  'panel_signIn',
];
/** Seconds until then */
const RETRY = 2;
/** Seconds that a screen or a view waits for its pictures at most */
const PATIENCE = 1.5;
/** How many of them are kept for those that a screen or a battle chooses only as it opens */
const KEPT = 0.4;

export const screenStack = methodsOf<GameScene>()({
  openPage(...[name, record, opened]: PageOpening): void {
    this.open('page', name, record, opened);
  },

  openPanel(...[name, record, opened]: PanelOpening): void {
    this.open('panel', name, record, () => opened?.());
  },

  /** A closed screen shows again as it was; others load. None opens while one loads. */
  open(kind: Kind, name: string, record: object = {}, opened?: (node: Node) => void): void {
    if (!this.clickEnable) return;
    if (name.split('_')[0] !== kind && !name.startsWith('panel_newYear')) console.error(`打开界面方法出错${name}`);
    this.clickEnable = false;
    const layer = kind === 'page' ? this.pageParent : this.panleParent;
    const enter = (node: Node) => {
      // While it loaded, all others may have closed.
      const open = kind === 'page' ? this.nowPage : this.nowPanel;
      // A screen that was opened twice closes once, and counts on. Where none shows any more the count begins anew.
      if (!this.isCovered()) this.pageTypeList = [];
      node.parent = layer;
      this.setPageIndex(kind);
      if (isCounted(name)) this.pageTypeList.push(kinds[kind]);
      if (open.includes(node)) open.splice(open.indexOf(node), 1);
      open.unshift(node);
      this.clickEnable = true;
      screenOf(node)?.onShow(record);
      opened?.(node);
      this.holdForPictures(node);
    };
    const known = layer.find(name);
    if (known) enter(known);
    else this.loadScreen(name, enter);
  },

  loadScreen(name: string, enter: (node: Node) => void, isAgain = false): void {
    this.screenWait.active = true;
    const loaded = async (screen: Prefab) => {
      if (!this.isValid) return;
      const node = instantiate(screen);
      await this.bringPictures(node, PATIENCE - KEPT);
      if (!this.isValid) {
        node.destroy();
        return;
      }
      this.screenWait.active = false;
      enter(node);
    };
    resMgr.getPage(name, loaded, () => {
      console.error(`${name}界面加载失败`);
      if (!isAgain) notice('界面加载失败');
      if (needed.includes(name)) this.after(RETRY, () => this.loadScreen(name, enter, true));
      else {
        this.screenWait.active = false;
        this.clickEnable = true;
      }
    });
  },

  /** Has the pictures of all that shows at a node come before it is seen, unless that takes too long. */
  async bringPictures(node: Node, seconds = PATIENCE): Promise<void> {
    const enough = new Promise<void>((done) => this.after(seconds, done));
    await Promise.race([assets.unpackPictures(framesIn(node)), enough]);
  },

  /** Keeps the last frame for a moment, until all that shows at a node now has its pictures. */
  holdForPictures(node: Node): void {
    platform.hold(KEPT, assets.unpackPictures(framesIn(node)));
  },

  /** For what the game opens by itself: does it at once, or when the screen that is on its way has come. */
  whenFree(then: () => void): void {
    if (this.clickEnable && !this.isLeaving) then();
    else this.after(0, () => this.whenFree(then));
  },

  /** Every page that closes calls this: the newest goes off the stack, whichever it was. */
  closePage(): void {
    this.nowPage.shift();
    this.pageTypeList.pop();
    this.setPageIndex('page', true);
    this.refreshFront();
    if (this.pageTypeList.length > 0) return;
    this.uncoverView();
    this.chooseBgm();
  },

  closePanel(name: string): void {
    this.nowPanel.shift();
    const last = isCounted(name) ? this.pageTypeList.pop() : undefined;
    this.setPageIndex('panel', true);
    if (!isCounted(name)) return;
    this.refreshFront();
    // The alchemist's dialog pauses the camp. So did a page beneath this one that has closed before, and left its kind.
    const hasPaused = name === 'panel_alchemy' || last === kinds.page;
    if (hasPaused && this.pageTypeList.length === 0) this.resumeIdleBattle();
  },

  /** Has the screen in front draw what may have changed. */
  refreshFront(): void {
    if (this.isClosingAll) return;
    const open = this.pageTypeList.at(-1) === kinds.panel ? this.nowPanel : this.nowPage;
    const front = open.find((node) => node.isValid && node.active && isCounted(node.name));
    if (front) screenOf(front)?.onReturn();
  },

  closeAllPagePanel(): void {
    this.isClosingAll = true;
    for (const node of [...this.nowPage.toReversed(), ...this.nowPanel.toReversed()]) screenOf(node)?.closeClick();
    this.isClosingAll = false;
    this.uncoverView();
    this.nowPage = [];
    this.nowPanel = [];
    this.pageTypeList = [];
  },

  /** No screen lies over the view any more: it goes on. */
  uncoverView(): void {
    this.resumeIdleBattle();
    this.clickCloseTroopTip(undefined, 1);
    this.judgeBanner();
  },

  /** Whether a screen lies over the view. */
  isCovered(): boolean {
    return screensIn(this).some(({ node }) => node.active && isCounted(node.name));
  },

  getNowPage(): Node | undefined {
    return this.nowPage[0];
  },

  getNowPanel(): Node | undefined {
    return this.nowPanel[0];
  },

  /** Lets go of all screens, open or not. */
  releaseAllPages(): void {
    for (const screen of screensIn(this)) screen.destroyPage();
  },

  /** Lets go of closed screens: what they show is put together anew when they open again. */
  releaseClosedPages(): void {
    for (const screen of screensIn(this)) if (!screen.node.active) screen.destroyPage();
  },

  setClickEnable(clickEnable: boolean): void {
    this.clickEnable = clickEnable;
  },

  openClickBlock(): void {
    this.clickBlock.active = true;
  },

  closeClickBlock(): void {
    this.clickBlock.active = false;
  },

  chooseBgm(): void {
    audioMgr.play(this.gameBattle.active ? 'B006' : 'BGMusic', true);
  },

  /** Brings that layer to the front which holds the newest screen, where the one before was of the other kind. */
  setPageIndex(kind: Kind, isClosing = false): void {
    const top = this.pageTypeList.at(-1);
    if (!top || top === kinds[kind]) return;
    const isPageInFront = isClosing === (kind === 'panel');
    (isPageInFront ? this.pageParent : this.panleParent).siblingIndex = ++this.pageIndex;
  },
});

/** The pictures that a screen shows now */
const framesIn = ({ active, display, children }: Node): string[] => {
  if (!active) return [];
  const own = display instanceof Sprite && display.frame ? [display.frame] : [];
  return [...own, ...children.flatMap(framesIn)];
};

/** The component of a screen bears its node's name. */
const screenOf = (node: Node): Screen | null => (node.isValid ? node.getComponent<Screen>(node.name) : null);

const screensIn = ({ pageParent, panleParent }: GameScene): Screen[] =>
  [pageParent, panleParent].flatMap(({ children }) => children.flatMap((node) => screenOf(node) ?? []));
