/** The main scene "Game": opens and closes the screens, and for now shows little of its own behind them. */
import { replayHost } from '../battle/replayHost';
import { managers, noticeType } from '../core/managers';
import { resMgr } from '../core/resMgr';
import { Component, instantiate, type Node, type Prefab } from '../engine';
import { serverMgr, serverState } from '../net/serverMgr';
import { coming, type PageOpening, type PanelOpening } from '../screens';
import type { Clouds } from '../widgets/Clouds';
import type { Screen } from '../widgets/screen';
import { noticeMgr } from './noticeMgr';

/** What a player hears of a screen that isn't built yet */
const COMING = '敬请期待！';

enum Kind {
  PANEL = 1,
  PAGE,
}

/** These come and go above all others and don't count as open. */
const uncounted = ['panel_guide', 'panel_loading'];

/** The main scene's component, from the first login on. */
export let gameScene: GameScene;

export class GameScene extends Component {
  /** What shows while no screen is open */
  campMoveNode!: Node;
  clouds!: Clouds;

  pageParent!: Node;
  panleParent!: Node;
  /** What is open, newest first */
  nowPage: Node[] = [];
  nowPanel: Node[] = [];
  /** The kinds of all that is open, newest last */
  pageTypeList: Kind[] = [];
  pageIndex = 99;
  /** Unset while a screen loads: no other can be opened meanwhile. */
  clickEnable = true;

  override onLoad(): void {
    gameScene = this;
    managers.gameScene = this;
  }

  override start(): void {
    serverMgr.setGameServerState(serverState.InGame);
    replayHost.start();
    this.clouds.part();
  }

  leaveCamp(): void {
    this.campMoveNode.active = false;
  }

  // Screens

  openPage(...[name, record, opened]: PageOpening): void {
    this.open(Kind.PAGE, name, record, opened);
  }

  openPanel(...[name, record, opened]: PanelOpening): void {
    this.open(Kind.PANEL, name, record, () => opened?.());
  }

  /** Every page that closes calls this: the newest goes off the stack, whichever it was. */
  closePage(): void {
    this.nowPage.shift();
    this.pageTypeList.pop();
    this.setPageIndex(Kind.PAGE, true);
  }

  closePanel(name: string): void {
    this.nowPanel.shift();
    if (!uncounted.includes(name)) this.pageTypeList.pop();
    this.setPageIndex(Kind.PANEL, true);
  }

  closeAllPagePanel(): void {
    for (const node of [...this.nowPage.toReversed(), ...this.nowPanel.toReversed()]) screenOf(node)?.closeClick();
    this.nowPage = [];
    this.nowPanel = [];
    this.pageTypeList = [];
  }

  getNowPage(): Node | undefined {
    return this.nowPage[0];
  }

  getNowPanel(): Node | undefined {
    return this.nowPanel[0];
  }

  /** Lets go of all screens, open or not. */
  releaseAllPages(): void {
    for (const layer of [this.pageParent, this.panleParent]) {
      for (const node of [...layer.children]) screenOf(node)?.destroyPage();
    }
  }

  setClickEnable(clickEnable: boolean): void {
    this.clickEnable = clickEnable;
  }

  private open(kind: Kind, name: string, record: object = {}, opened?: (node: Node) => void): void {
    if (!this.clickEnable) return;
    if (coming.includes(name)) {
      noticeMgr.show(noticeType.NOTICE, COMING);
      return;
    }
    const isPage = kind === Kind.PAGE;
    if (name.split('_')[0] !== (isPage ? 'page' : 'panel')) console.error(`打开界面方法出错${name}`);
    this.clickEnable = false;
    const layer = isPage ? this.pageParent : this.panleParent;
    const open = isPage ? this.nowPage : this.nowPanel;
    const enter = (node: Node) => {
      node.parent = layer;
      this.setPageIndex(kind);
      if (!uncounted.includes(name)) this.pageTypeList.push(kind);
      if (open.includes(node)) open.splice(open.indexOf(node), 1);
      open.unshift(node);
      this.clickEnable = true;
      screenOf(node)?.onShow(record);
      opened?.(node);
    };
    const known = layer.find(name);
    if (known) enter(known);
    else this.load(name, enter);
  }

  private load(name: string, enter: (node: Node) => void): void {
    const loaded = (screen: Prefab) => {
      if (this.isValid) enter(instantiate(screen));
    };
    resMgr.getPage(name, loaded, () => {
      console.error(`${name}界面加载失败`);
      this.clickEnable = true;
    });
  }

  /** Brings that layer to the front which holds the newest screen, where the one before was of the other kind. */
  private setPageIndex(kind: Kind, isClosing = false): void {
    const top = this.pageTypeList.at(-1);
    if (!top || top === kind) return;
    const front = isClosing ? top : kind;
    (front === Kind.PAGE ? this.pageParent : this.panleParent).siblingIndex = ++this.pageIndex;
  }
}

/** The component of a screen bears its node's name. */
const screenOf = (node: Node): Screen | null => (node.isValid ? node.getComponent<Screen>(node.name) : null);
