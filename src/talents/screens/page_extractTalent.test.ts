import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { CURRENCY_ID, WHITE_FLOWER } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { gameScene } from '../../shell/gameScene';
import { AniState, page_extractTalent } from './page_extractTalent';

const { GOLD } = CURRENCY_ID;
const BUSY = '抽取天赋仪式进行中';
const GOLDEN_FLOWER = 9316;
/** Of quality SSR, R and of leaders */
const TALENTS = [1004, 1102, 10];

let player: Served;
const page = () => see('page_extractTalent').getComponent(page_extractTalent)!;
const notices = hearNotices();
const slots = () => all('page_extractTalent/item_chooseTalent');
const counts = (...props: number[]) => props.map((prop) => player.count(prop));
/** The hero's talents, as the page, the store and the server have them */
const talents = () => {
  const pos = page().showHeroData!.b[heroMgr.getDataDes().bagPos];
  return [page().showHeroData!.t, dataMgr.heroBag.heroes[pos]!.t, player.player.heroBag.heroes[pos]!.t];
};

beforeEach(() => {
  silence();
});

/** Chooses a hero with these talents. */
async function visit(props: Record<number, number> = {}, change?: (player: Player) => void): Promise<void> {
  player = await enter({
    advanced: true,
    change: (sample) => {
      for (const hero of sample.heroBag.heroes) hero!.t = [...TALENTS];
      Object.assign(sample.playerData.PropsBag, { [GOLD]: 200000, 1004: 0, ...props });
      change?.(sample);
    },
  });
  await open('page_extractTalent');
  await tap('page_extractTalent/clickAddHero');
  await tap('page_extractTalent/btnSure');
  expect(notices.at(-1)).toBe('请先选择英雄');
  await pass(0.3);
  await tap(all('page_extractTalent/item_heroHeadUI')[0]!);
  await tap('page_extractTalent/btnSure');
}

async function perform(): Promise<string> {
  await tap('page_extractTalent/clickSuckTalent');
  await until(() => page().aniState === AniState.None);
  const told = read('page_extractTalent/ExtractResult');
  await pass(0.3);
  await tap('page_extractTalent/ExtractResult');
  return told;
}

it('draws a talent out of a hero, paid once even if the line drops', async () => {
  await visit({ 9316: 2 });
  expect(read('page_extractTalent')).toContain('1000 /200');
  await tap(slots()[0]!);
  expect(read('page_extractTalent')).toContain('40000');
  vi.spyOn(Math, 'random').mockReturnValue(0);
  player.drop('heroCultivate.fetchHeroTalent');
  expect(await perform()).toContain('萃取成功');
  expect(counts(GOLDEN_FLOWER, GOLD, 1004)).toEqual([1, 160000, 1]);
  expect(talents()).toEqual(Array.from({ length: 3 }, () => [1102, 10]));
  expect(page().chooseTalentData).toBeNull();
  await tap('page_extractTalent/clickSuckTalent');
  expect(notices.at(-1)).toBe('请选择需要抽取的天赋');
});

it('leaves the hero his talent when the ritual fails', async () => {
  await visit({ 9316: 2 });
  await tap(slots()[0]!);
  vi.spyOn(Math, 'random').mockReturnValue(0.99);
  expect(await perform()).toMatch(/萃取失败.*下次萃取概率提升/);
  expect(counts(GOLDEN_FLOWER, GOLD, 1004)).toEqual([1, 160000, 0]);
  expect(talents()).toEqual([TALENTS, TALENTS, TALENTS]);
});

it('copies a talent with the white flower, which costs as much as the best', async () => {
  await visit({ [WHITE_FLOWER]: 1 });
  await tap(slots()[0]!);
  await tap('page_extractTalent/clickChangeFlower');
  expect(read('page_extractTalent')).toMatch(/复制进度.*100000/);
  await tap('page_extractTalent/clickChangeFlower');
  expect(read('page_extractTalent')).toMatch(/萃取进度.*40000/);
  await tap('page_extractTalent/clickChangeFlower');
  expect(await perform()).toContain('复制成功');
  expect(counts(WHITE_FLOWER, GOLD, 1004)).toEqual([0, 100000, 1]);
  expect(talents()).toEqual([TALENTS, TALENTS, TALENTS]);
  // The last one is spent.
  await tap(slots()[0]!);
  expect(page().smallFlower.active).toBe(false);
});

it('waits for the end of a ritual, and can begin anew after a refusal', async () => {
  await visit();
  await tap(slots()[1]!);
  player.refuse('heroCultivate.fetchHeroTalent');
  await tap('page_extractTalent/clickSuckTalent');
  await pass(0.3);
  for (const button of ['clickSuckTalent', 'closeClick', 'openProbabilityPanel', 'clickAddHero']) {
    notices.length = 0;
    await tap(`page_extractTalent/${button}`);
    expect(notices).toEqual([BUSY]);
  }
  await until(() => page().aniState === AniState.None);
  expect(counts(GOLD)).toEqual([200000]);
  expect([page().is_chooseTalent, page().clickEnable]).toEqual([true, true]);
  expect(all('page_extractTalent/ExtractResult')).toEqual([]);
});

it('a ritual ends without a price when all screens close', async () => {
  await visit();
  await tap(slots()[1]!);
  await tap('page_extractTalent/clickSuckTalent');
  gameScene.closeAllPagePanel();
  await pass(1.5);
  expect([all('page_extractTalent'), counts(GOLD)]).toEqual([[], [200000]]);
});

it.each([
  ['the flower', { 9317: 0 }, '天赋抽取道具不足'],
  ['gold', { [GOLD]: 99999 }, '金币不足'],
])('asks for nothing without %s', async (_what, props, refusal) => {
  await visit(props);
  await tap(slots()[2]!);
  await tap('page_extractTalent/clickSuckTalent');
  expect(notices.at(-1)).toBe(refusal);
  expect(page().aniState).toBe(AniState.None);
});
