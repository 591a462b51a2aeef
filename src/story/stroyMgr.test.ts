import { afterEach, beforeAll, beforeEach, describe, expect, it, test, vi } from 'vitest';
import { enterAs } from '../../tests/support/player';
import { loadTables } from '../../tests/support/tables';
import { localStorageMgr } from '../core/localStorageMgr';
import type { LineUpSlot } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { Component, Node } from '../engine';
import { serverMgr } from '../net/serverMgr';
import { RunTeams } from './RunTeams';
import { stroyMgr } from './stroyMgr';

const KEY = 'p1preLineUpData';
const slot = (pos: number, x = pos): LineUpSlot => ({ pos, x, y: 1 });

class piece extends Component {
  slot?: LineUpSlot;
  getLineUp = () => this.slot;
}

function place(...slots: LineUpSlot[]): void {
  stroyMgr.generateLineup(
    slots.map((each) => {
      const node = new Node('piece');
      node.addComponent(piece).slot = each;
      return node;
    }),
  );
}

beforeAll(loadTables);
beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date(2026, 4, 10, 10, 0, 5));
  localStorageMgr.delItem(KEY);
  enterAs();
  stroyMgr.init();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('a new day', () => {
  const ten = new Date(2026, 4, 10, 10).getTime();

  test.each([
    ['a player who has never set out', undefined, undefined, 'begun'],
    ['a run that was entered today', ten + 1, undefined, 'nothing to do'],
    ['one from yesterday that is still open', ten - 1, ten - 9, 'begun'],
    ['one that is settled', ten - 1, ten - 1, 'nothing to do'],
  ])('begins anew for %s: %s, %s', (_case, lastEnterTime, lastAwardTime, heard) => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    vi.spyOn(serverMgr, 'newStoryDungeon').mockImplementation((success: any) => success({}));
    Object.assign(dataMgr.getStoryData(), { lastEnterTime, lastAwardTime });
    const calls: string[] = [];
    stroyMgr.intoStroy(
      () => calls.push('begun'),
      () => calls.push('failed'),
      () => calls.push('nothing to do'),
    );
    expect(calls).toEqual([heard]);
  });
});

describe('the team', () => {
  const differs = () => stroyMgr.juageLineUpData(stroyMgr.getNowLineUpData(), stroyMgr.getPreLineUpData());

  it('differs from its preset by who leads and who stands where, not by the order of the others', () => {
    expect(differs()).toBe(false);
    place(slot(1), slot(2), slot(3), slot(1, 9));
    expect(stroyMgr.getNowLineUpData()[1]!.heroes).toEqual([slot(1), slot(2), slot(3)]);
    expect(differs()).toBe(true);
    stroyMgr.savePreLineUpData();
    place(slot(1), slot(3), { ...slot(2), hp: 5 });
    expect(differs()).toBe(false);
    place(slot(2), slot(1), slot(3));
    expect(differs()).toBe(true);
    place(slot(1), slot(2), slot(3, 4));
    expect(differs()).toBe(true);
  });

  it('has presets that both runs share', () => {
    const other = new RunTeams();
    stroyMgr.setEditorIndex(2);
    place(slot(4));
    stroyMgr.savePreLineUpData();
    other.getNowLineUpData()[1]!.heroes = [slot(7)];
    other.savePreLineUpData();
    const stored = { 1: { heroes: [slot(7)] }, 2: { heroes: [slot(4)] }, 3: { heroes: [] } };
    expect(JSON.parse(localStorageMgr.getItem(KEY)!)).toEqual(stored);
    place();
    stroyMgr.init();
    expect(stroyMgr.getEditorIndex()).toBe(1);
    expect(stroyMgr.getNowLineUpData()[1]!.heroes).toEqual([slot(7)]);
  });

  it.each(['parr', '[]', '{"1":{"heroes":[{"pos":"x"}]}}', '{"1":null}'])('begins empty where %s is stored', (text) => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    localStorageMgr.setItem(KEY, text);
    stroyMgr.init();
    expect(stroyMgr.getPreLineUpData()).toEqual({ 1: { heroes: [] }, 2: { heroes: [] }, 3: { heroes: [] } });
  });
});

describe('the ranking', () => {
  const ranking = (count: number) => Array.from({ length: count }, (_, i) => ({ topPass: i }) as any);
  const ask = (page: number) => {
    const heard: number[] = [];
    stroyMgr.getRankData(page, (rows) => heard.push(...rows.map(({ topPass }) => topPass!)));
    return heard;
  };

  it('comes in pages, and anew each time', () => {
    const fetch = vi
      .spyOn(serverMgr, 'getStoryDunRanking')
      .mockImplementation((first: any, last: any, success: any) => {
        success(ranking(23).slice(first, last + 1));
      });
    const asked = () => fetch.mock.calls.splice(0).map(([first, last]) => [first, last]);
    vi.setSystemTime(Date.now() + 1);
    stroyMgr.clearRankData();
    expect([ask(5), asked()]).toEqual([[], []]);
    expect([ask(4), ask(0).length, ask(0).length, ask(2)]).toEqual([[], 10, 10, [20, 21, 22]]);
    expect(asked()).toEqual([
      [40, 49],
      [0, 49],
      [0, 19],
      [20, 39],
    ]);
    dataMgr.getArenaInfo().nowRankIndex = 50;
    vi.setSystemTime(Date.now() + 300001);
    stroyMgr.clearRankData();
    ask(0);
    vi.setSystemTime(Date.now() + 10000);
    stroyMgr.clearRankData();
    ask(0);
    vi.setSystemTime(Date.now() + 1);
    stroyMgr.clearRankData();
    ask(0);
    expect(asked().map(([, last]) => last)).toEqual([49, 19, 49]);
  });
});
