/** Windows that are dragged: wide ones show all that a screen has, and narrow ones are again as they were. */
import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { cfgMgr } from '../src/core/cfgMgr';
import { type Node, stage } from '../src/engine';
import { gameScene } from '../src/shell/gameScene';
import { enter, open, pass, see, tap } from './support/playing';
import { silence } from './support/silence';

beforeAll(async () => {
  silence();
  await enter({ advanced: true });
});
beforeEach(silence);
afterEach(() => {
  gameScene.closeAllPagePanel();
});

/** Where everything stands, but for what moves by itself */
function placesOf(node: Node, path = node.name): string[] {
  if (!node.active) return [];
  const { x, y, width, height, scale } = node;
  const place = [x, y, width, height, scale].map((value) => Math.round(value * 100) / 100).join(' ');
  return [`${path}: ${place}`, ...node.children.flatMap((child) => placesOf(child, `${path}/${child.name}`))];
}

async function drag(width: number, height: number): Promise<void> {
  stage.resize(width, height);
  await pass(1);
}

const windows: [width: number, height: number][] = [
  [1366, 768],
  [1280, 1024],
  [3440, 1440],
];

it.each([
  'page_storehouse',
  'page_extractTalent',
  'page_fallBack',
  'page_heroTroop',
  'page_atlas',
  'page_mapGate',
] as const)('%s', async (name) => {
  const record = { page_heroTroop: { type: 'single' }, page_mapGate: { mapIDNum: 5010 } }[name as string];
  await open(name as 'page_atlas', record as undefined);
  await pass(1);
  const screen = see(name);
  const before = placesOf(screen);
  for (const [width, height] of windows) {
    await drag(width, height);
    for (const panel of screen.children.filter(({ active, widget }) => active && widget)) {
      const { x, width: own, scale } = panel;
      expect(Math.abs(x) + (own * scale) / 2, panel.path).toBeLessThanOrEqual(stage.size.width / 2 + 0.5);
    }
  }
  await drag(750, 1334);
  expect(placesOf(screen)).toEqual(before);
});

it('a cabinet that is still on its way up', async () => {
  await open('page_storehouse');
  await pass(1);
  await tap('page_storehouse/runes');
  stage.resize(1366, 768);
  const cabinet = see('page_storehouse/cabinet');
  const { y } = cabinet;
  await pass(1);
  expect(cabinet.y).toBe(y);
  await drag(750, 1334);
});

it('whoever speaks in a tutorial', async () => {
  const stepData = Object.values(cfgMgr.getData('Step')).find((step) => step!.Path.endsWith('HeroBox'))!;
  await open('page_heroTroop', { type: 'single' });
  await open('panel_guide', { stepData });
  const speaker = see('panel_guide/talkNode');
  await drag(1920, 1080);
  expect(speaker.x).toBeLessThan(0);
  await drag(750, 1334);
  expect(speaker.x).toBe(0);
});

it('the camp', async () => {
  const scene = [gameScene.gameUICamp, gameScene.campMoveNode, gameScene.eventNode.node];
  const places = () =>
    scene
      .flatMap((node) => placesOf(node))
      .filter((place) => !/idleHost|mainBattle|mianBattleLabel|flyItem|time/i.test(place));
  await drag(750, 1334);
  const before = places();
  for (const [width, height] of windows) await drag(width, height);
  await drag(750, 1334);
  expect(before.length).toBeGreaterThan(100);
  expect(places()).toEqual(before);
});
