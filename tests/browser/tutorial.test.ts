import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterAs, enterWorld, openGame } from './game';
import { find, pass, read, tap } from './taps';

const server = startServer();
const opened = openGame();

interface Step {
  words: string;
  /** The control to press; empty where any tap goes on */
  path: string;
}

/** What a tutorial says now, once touches come through. */
async function awaitStep(before = ''): Promise<Step> {
  const step = await opened.page.waitForFunction((before) => {
    const { stage } = globalThis as any;
    const guide = stage.root.search('panel_guide');
    if (!guide?.activeInHierarchy || stage.root.search('clickBlock').active) return null;
    const { GuidingWord, Path, StepType } = guide.getComponent('panel_guide').stepData;
    return GuidingWord[0] !== before && { words: GuidingWord[0], path: StepType ? Path : '' };
  }, before);
  return (await step.jsonValue()) as Step;
}

/** Has the words finished, and does what they ask for. */
async function follow({ path }: Step): Promise<void> {
  const { page } = opened;
  await tap(page, 'panel_guide/talkNode');
  await page.waitForFunction('!stage.root.search("panel_guide").getComponent("panel_guide").inTalk');
  await tap(page, path || 'panel_guide/talkNode');
}

test('a new player chooses his troop and is led into his first battle, also after he has left, and wins it', async () => {
  const { page } = opened;
  await enterAs(server, page, 'beginner', '1');
  await tap(page, 'page_noviceLineup/item_noviceTroop');
  await tap(page, 'open3Panel');
  for (let hero = 0; hero < 3; hero++) await tap(page, 'page_noviceLineup/item_heroHeadUI');
  await tap(page, 'enterGame');

  let step = await awaitStep();
  const first = step.words;
  for (; !step.path.endsWith('itemBtnGate'); step = await awaitStep(step.words)) await follow(step);
  await page.reload();
  await enterWorld(page);
  step = await awaitStep();
  expect(step.words).toBe(first);
  for (; step.path !== 'panel_challenge/btn_start'; step = await awaitStep(step.words)) await follow(step);
  await follow(step);
  await find(page, 'battleFace');
  expect(await page.evaluate('stage.root.search("panel_guide").activeInHierarchy')).toBe(false);

  const clock = () => read(page, 'battleTimeLabel');
  await expect.poll(clock).not.toBe('03:00');
  await tap(page, 'battleFace/switchGamePause');
  const paused = await clock();
  await pass(page, 1.5);
  expect(await clock()).toBe(paused);
  await tap(page, 'battleFace/switchGamePause');
  await page.evaluate('stage.scene.getComponent("GameScene").battleHost.setSpeed(16)');
  await find(page, 'page_battleResult/item_prop');
  await tap(page, 'page_battleResult');
  await find(page, 'page_dialog');
});
