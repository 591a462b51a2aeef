/** The window's measures against the design, and what happens when the player leaves the game for a while. */
import { type Node, type Size, stage } from '../../engine';
import { audioMgr } from '../audioMgr';
import { managers } from '../managers';
import { dataMgr } from '../store/dataMgr';

let clientVersion = '';

export function init(version: string): void {
  clientVersion = version;
  if (stage.onHide.includes(gameHide)) return;
  stage.onHide.push(gameHide);
  stage.onShow.push(gameShow);
}

export function getVersion(): string {
  return clientVersion;
}

export function getDesignRessolution(): Readonly<Size> {
  return stage.design;
}

/** The window in its own pixels. */
export function getVisibleRessolution(): Readonly<Size> {
  return stage.window;
}

/** The window in units of the design. */
export function getRealRessolution(): Readonly<Size> {
  return stage.size;
}

/** Units of the design per pixel of the window; the same both ways. */
export function getScreenScale(): Size {
  const scale = stage.size.width / stage.window.width;
  return { width: scale, height: scale };
}

/** How much further up and down a window of the design's width reaches than the design; negative when it is wider. */
export function getdefY(): number {
  const { design, window } = stage;
  return (design.width * (window.height / window.width) - design.height) / 2;
}

/** The node at a path beneath another, by default beneath the scene. */
export function findNode(path: string, root: Node | null = stage.scene): Node | null {
  return root?.find(path) ?? null;
}

export function gameHide(): void {
  console.log('__________游戏进入后台时触发的事件_____________');
  managers.serverMgr.setRreconnectTime(dataMgr.getTime());
  audioMgr.pause();
}

export function gameShow(): void {
  console.log('__________游戏进入前台时触发的事件_____________');
  audioMgr.resume();
}
