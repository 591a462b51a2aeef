/**
 * Runs in a browser: a field on which ten heroes fight ten others, wave after wave, on a clock that is moved by hand.
 */

import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { resMgr } from '../../src/core/resMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import { assets, Component, prefab, stage } from '../../src/engine';
import { openBrowser } from '../../src/engine/web/browser';
import { mainBattle } from '../../src/fights/screens/mainBattle';

/** The game's frames, which the page no longer makes by itself */
let frame: FrameRequestCallback = () => {};
let now = performance.now();
globalThis.requestAnimationFrame = (next) => {
  frame = next;
  return 0;
};

class Camp extends Component {
  battle!: mainBattle;
}

prefab(
  Camp,
  <node>
    <sprite name="ground" frame="floor/grass" />
    <prefab is={mainBattle} bind="battle" />
  </node>,
);

/** Shows as much of the field as the camp's camera does. */
const FIELD_HEIGHT = 1600.8;

let battle: mainBattle;

async function open(): Promise<void> {
  await Promise.all([openBrowser(), assets.open()]);
  await new Promise<void>((loaded) => cfgMgr.init(loaded));
  heroMgr.init();
  await new Promise<void>((ready) => resMgr.init(ready));
  while (assets.settled < assets.asked) await new Promise((later) => setTimeout(later, 50));
  await stage.load('Camp');
  stage.scene.scale = stage.size.height / FIELD_HEIGHT;
  battle = stage.scene.getComponent(Camp)!.battle;
  advance(1);
}

interface Side {
  ids: string[];
  level?: number;
}

/** Sends both sides onto the field, in rows. */
function wave(ours: Side, theirs: Side): void {
  const record = ({ level = 30 }: Side, id: string) => heroMgr.getRawHeroData(id, 3, level);
  const bag = ours.ids.map((id) => record(ours, id));
  const own = places(ours.ids, 1);
  dataMgr.getOriHeroBag = () => bag;
  dataMgr.getLineUp = () => ({ index: 1, heroes: bag.map((_, pos) => ({ pos, ...own[pos]! })) });
  dataMgr.getRuneBag = dataMgr.getEquipBag = () => [];
  const other = places(theirs.ids, 15);
  const first = theirs.ids.map((id, i) => ({ heroData: record(theirs, id), ...other[i]! }));
  battle.init({
    data: { first, total: [] } as never,
    enemiesData: { interTime: 5, interNum: 1 } as never,
    battleType: BATTLETYPE.IDLE_BATTLE,
  });
}

function places(ids: string[], row: number): { x: number; y: number }[] {
  let [x, y, highest] = [1, row, 0];
  return ids.map((id) => {
    const { Size } = cfgMgr.getHeroesInofById(id);
    if (x + Size > 15) [x, y, highest] = [1, y + highest + 1, 0];
    highest = Math.max(highest, Size);
    const place = { x, y };
    x += Size + 1;
    return place;
  });
}

/** Moves the game on, and gives the milliseconds of script that each frame took. */
function advance(frames: number): number[] {
  return Array.from({ length: frames }, () => {
    now += 1000 / 60;
    const begun = performance.now();
    frame(now);
    return performance.now() - begun;
  });
}

/** Spares the measurement what a graphics card would do. */
function drawNothing(): void {
  WebGL2RenderingContext.prototype.drawElements = () => {};
}

Object.assign(globalThis, { drawNothing, open, wave, advance, getBattle: () => battle, stage });
