/** The paper over the land: what the player has reached is burnt free, newly opened areas one after another before his eyes. */
import { cfgMgr } from '../../core/cfgMgr';
import { yuzhiLimitSpeed } from '../../core/constants';
import { localStorageMgr } from '../../core/localStorageMgr';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { isOpen, isPassed, placeOf, reachedMaps } from '../../core/store/mapProgress';
import type { UnlockRow } from '../../core/store/rows';
import { type Effect, Node, outline, Sprite } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import type { GameScene } from '../gameScene';
import { guideMgr } from '../guideMgr';

/** A start below 0 is a pause before the paper catches fire. */
const PAUSE = -0.3;
const GLOW_TIME = 5.1;
/** Around land that lies open, and stays so */
const reachedGlow = outline('#FFFF99', 14, 1.57, true);
const fogGlow = outline('#FFFF99', 10, 1.57);

export const mapFog = methodsOf<GameScene>()({
  /** Lays a sheet of paper over each map's area, as wide as the land; their scorched edges lie beneath all of them. */
  layFog(): void {
    const sheets = Object.values(cfgMgr.getData('Maps')).map((row) => ({ name: row!.map, y: row!.Pos[1] }));
    for (const burnt of ['_burnt', '']) {
      for (const { name, y } of sheets) {
        const node = new Node(name + burnt);
        node.addComponent(Sprite, { frame: `map/${name}${burnt}` });
        node.y = y;
        node.parent = this.newFogNode;
      }
    }
  },

  advanceFog(seconds: number): void {
    if (!this.isBurnPaper) return;
    this.yuzhiLimit = Math.min(1, this.yuzhiLimit + seconds * yuzhiLimitSpeed * 2);
    this.setPaperLimit();
    this.embers.active = this.yuzhiLimit > 0 && this.yuzhiLimit < 1;
    if (this.yuzhiLimit < 1) return;
    this.isBurnPaper = false;
    if (this.isShowBurnArea) this.judgeNewLock();
  },

  setPaperLimit(): void {
    this.burnMir.threshold = Math.max(0, this.yuzhiLimit);
  },

  setBurnPaper(isBurning: boolean): void {
    this.isBurnPaper = isBurning;
  },

  setIsShowBurnArea(isShown: boolean): void {
    this.isShowBurnArea = isShown;
  },

  /** Burns all reached areas free again. */
  burnFog(start?: number): void {
    for (const fog of this.reachedFog()) wear(fog, this.burnMir, 255);
    this.embers.y = placeOf(reachedMaps().at(-1)!).y;
    this.startFire(start || PAUSE);
  },

  /** Everything reached is free at once. */
  clearFog(): void {
    this.burnFog(1);
    this.refreshLowBtn();
  },

  /** Has the server open every map whose gate is passed; what is new waits to be revealed. */
  askOpenMap(opened?: (reply: unknown) => void): void {
    for (const [id, row] of Object.entries(cfgMgr.getData('Maps'))) {
      const { OpenCondition, map } = row!;
      const isDue = Object.entries(OpenCondition ?? {}).some(([before, gate]) => isPassed(Number(before), gate));
      if (dataMgr.getMapeRecord()[id] || !isDue) continue;
      this.queueArea(map);
      serverMgr.askOpenMap(Number(id), opened);
    }
    for (const [feature, row] of Object.entries(this.cfgNewPlayerInit)) {
      const area = areaOf(row);
      const mark = `${dataMgr.getPlayerID()}copy${feature}`;
      if (!area || !isOpen(row) || localStorageMgr.getItem(mark) === 'true') continue;
      localStorageMgr.setItem(mark, 'true');
      this.queueArea(area);
    }
  },

  /** A map asked for again before the server has answered is revealed only once. */
  queueArea(area: string): void {
    if (!dataMgr.getLockMapChangeData().includes(area)) dataMgr.addLockMapChangeData(area);
  },

  /** Moves the camera to an area and burns its paper. */
  showBurnArea(area: string): void {
    this.isShowBurnArea = true;
    this.setCameraCanMove(false);
    const waiting = dataMgr.getLockMapChangeData();
    const burning = this.newFogNode.find(area);
    for (const fog of this.reachedFog()) {
      const name = fog.name.replace('_burnt', '');
      if (name === area) wear(fog, this.burnMir, 255);
      else wear(fog, null, waiting.includes(name) ? 255 : 0);
    }
    this.startFire(PAUSE);
    if (!burning) return;
    this.isBurnPaper = false;
    burning.siblingIndex = this.newFogNode.children.length;
    this.embers.y = burning.y;
    this.mainCameraControl.moveTo(burning.position, () => this.setBurnPaper(true));
  },

  /** Reveals what is next; afterwards a tutorial may begin. */
  judgeNewLock(): void {
    const [area] = dataMgr.getLockMapChangeData();
    if (area && !this.gameBattle.active && !this.gameUICamp.active) {
      this.showBurnArea(area);
      dataMgr.delLockMapChangeData();
      return;
    }
    this.isShowBurnArea = false;
    this.setCameraCanMove(true);
    guideMgr.judgeStartGuide();
  },

  /** A locked area glows, for the player to see where the feature waits. */
  showLockArea(area: string, isReached: boolean): void {
    const fog = this.newFogNode.find(area);
    if (this.isShowLockArea || !fog) return;
    this.isShowLockArea = true;
    fog.siblingIndex = this.newFogNode.children.length;
    this.mainCameraControl.moveTo(fog.position);
    const sprite = fog.getComponent(Sprite)!;
    sprite.effect = isReached ? reachedGlow : fogGlow;
    this.after(GLOW_TIME, () => {
      sprite.effect = isReached ? this.burnMir : null;
      this.setPaperLimit();
      this.isShowLockArea = false;
    });
  },

  /** The paper over each reached map, and over the places of open features. */
  reachedFog(): Node[] {
    const maps = reachedMaps().map((id) => cfgMgr.getData('Maps')[id]?.map);
    const features = Object.values(this.cfgNewPlayerInit).filter(isOpen).map(areaOf);
    const areas = [...maps, ...features].flatMap((area) => (area ? [area, `${area}_burnt`] : []));
    return areas.flatMap((area) => this.newFogNode.find(area) ?? []);
  },

  startFire(start: number): void {
    this.yuzhiLimit = start;
    this.setPaperLimit();
    this.isBurnPaper = true;
  },
});

/** The area of the land that opens with a feature; few have one. */
const areaOf = ([, , , , , fog]: UnlockRow): string => fog;

function wear(fog: Node, effect: Effect | null, opacity: number): void {
  fog.getComponent(Sprite)!.effect = effect;
  fog.opacity = opacity;
}
