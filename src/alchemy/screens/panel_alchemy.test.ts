import { beforeEach, describe, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, close, enter, hold, open, opened, pass, read, see, tap } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { runeMgr } from '../../core/models/runeMgr';
import type { RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { serverMgr } from '../../net/serverMgr';
import type { panel_alchemy } from './panel_alchemy';

const notices = hearNotices();
const { bagPos, isLocked, heroPos, level } = runeMgr.getDataDes();
let player: Served;

beforeEach(silence);

const dialog = () => see('panel_alchemy').getComponent<panel_alchemy>('panel_alchemy')!;

/** A bag of runes of these stars and levels, and these props. */
async function begin(runes: [stars: number, atLevel?: number][], props: Record<number, number> = {}): Promise<void> {
  player = await enter({
    advanced: true,
    change({ playerData, runeBag }) {
      runeBag.runes = runes.map(([stars, atLevel = 0], place) => {
        const rune = runeMgr.getRune(4001, stars, 1, 0, place + 1);
        Object.assign(rune.b, { [bagPos]: place, [level]: atLevel });
        return rune;
      });
      Object.assign(playerData.PropsBag, props);
      // No faction makes anything cheaper.
      playerData.NPCaEvents.buffs = {};
    },
  });
}

const rune = (place: number): RuneRecord => dataMgr.runeBag.runes[place]!;

describe('strengthening', () => {
  const strengthen = async (...runes: [number, number?][]) => {
    await begin(runes, { 9903: 100000 });
    await open('panel_alchemy', { type: 'strengthen', runeData: rune(0) });
  };
  const feed = (...places: number[]) => {
    for (const place of places) dialog().addRune(rune(place));
  };
  const marked = () => all('item_rune').filter((cell) => cell.find('nodeKuang')!.active).length;

  it('shows what the rune becomes of those that are chosen, and does it', async () => {
    await strengthen([5], [4], [4, 3], [3]);
    await tap('strengthRune');
    feed(1, 2);
    await pass(0.5);
    const texts = ['addExp', 'addLevel', 'chosenLabel', 'panel_alchemy/goldLabel'].map(read);
    const gained = runeMgr.getRuneExp(rune(1)) + runeMgr.getRuneExp(rune(2));
    expect(texts).toEqual([`+${gained}`, '+3', '可选:2/10', '5400']);
    expect([marked(), dialog().runeTable.sockets.filter(({ node }) => node.active).length]).toEqual([2, 2]);
    const shown = read('nextValue');
    await tap('strengthRune');
    await pass(1);
    const [main] = Object.values(rune(0).m);
    expect([rune(0).b[level], `+${main}`]).toEqual([3, shown]);
    expect([dataMgr.getGoldNum(), rune(1), rune(2), marked()]).toEqual([94600, null, null, 0]);
    expect(player.player.runeBag.runes.filter(Boolean).length).toBe(2);
    expect(notices).toEqual(['请选择强化材料']);
  });

  it('a rune that has grown is no food of its own; a look at another one chooses and locks nothing', async () => {
    await strengthen([5], [4], [3]);
    feed(1);
    await tap('strengthRune');
    await pass(1);
    await hold(all('item_rune')[0]!, 0.5);
    await opened('panel_showDetial');
    expect(all('item_runeInfo/setRuneLock')).toEqual([]);
    await close('panel_showDetial');
    expect(dialog().costList).toEqual([]);
    await tap('chooseFull');
    expect(dialog().costList).toEqual([2]);
    await tap('strengthRune');
    await pass(1);
    expect([player.player.runeBag.runes.filter(Boolean).length, notices]).toEqual([1, []]);
  });

  it('takes runes away again, and one beyond the last level but no more', async () => {
    await strengthen([1], [5], [5], [1]);
    feed(1);
    feed(1);
    expect(dialog().costList).toEqual([]);
    feed(3, 1);
    expect([dialog().costList, notices]).toEqual([
      [3, 1],
      ['超出最大经验', '超出最大经验'],
    ]);
    feed(2);
    expect([dialog().costList, notices.length]).toEqual([[3, 1], 3]);
    expect(marked()).toBe(2);
  });

  it('chooses as many as it takes, after those that the player has chosen', async () => {
    await strengthen([1], [2], [5], [1], [1]);
    feed(3);
    await tap('chooseFull');
    expect(dialog().costList).toEqual([3, 2]);
    await strengthen([5], ...Array(12).fill([1]));
    await tap('chooseFull');
    expect([dialog().costList.length, notices.length]).toEqual([10, 1]);
  });

  it('keeps what is chosen over a filter, and eats it', async () => {
    await strengthen([5], [4], [3], [3]);
    feed(1, 2);
    dialog().runeFilter.clickLevelRuneType('3');
    await pass(0.2);
    expect([all('item_rune').length, marked(), dialog().costList]).toEqual([2, 1, [1, 2]]);
    await tap('strengthRune');
    await pass(1);
    expect([rune(1), rune(2)]).toEqual([null, null]);
  });

  it('offers no rune that is locked or worn, nor the rune itself, and the highest first', async () => {
    await strengthen([5], [1, 1], [2, 1], [1, 4], [3], [4]);
    rune(4).b[isLocked] = 1;
    rune(5).b[heroPos] = 3;
    dialog().refreshRuneList(false);
    const offered = () => all('item_rune').map((cell) => (cell.getComponent('item_rune') as any).runeData.b[bagPos]);
    expect(offered()).toEqual([3, 2, 1]);
    await tap('clickSort');
    expect(offered()).toEqual([1, 2, 3]);
  });

  it.each([
    ['too little gold', 0, 0, '金币不足'],
    ['a full-grown rune', 15, 100000, '该符文等级已升满'],
  ])('%s', async (_, atLevel, gold, notice) => {
    await strengthen([5, atLevel], [4]);
    dataMgr.playerData.PropsBag[9903] = gold;
    await tap('chooseFull');
    await tap('strengthRune');
    expect(notices.at(-1)).toBe(notice);
    expect(read('expLabel').endsWith('Max')).toBe(atLevel === 15);
  });

  it('a refusal changes nothing', async () => {
    await strengthen([5], [4]);
    feed(1);
    player.refuse('runeCultivate.strengthRune');
    await tap('strengthRune');
    await pass(0.5);
    expect([notices, dialog().costList, rune(0).b[level]]).toEqual([['强化符文出错'], [1], 0]);
  });

  it('a faction knows how to do it for less', async () => {
    await strengthen([5], [4]);
    vi.spyOn(dataMgr, 'getPlayerOBuff').mockReturnValue({ prob1: 0.2 });
    feed(1);
    expect(dialog().strengthenGold).toBe(2160);
  });
});

describe('runes of fragments', () => {
  const make = async (props: Record<number, number>, runes = 0) => {
    await begin(Array(runes).fill([1]), { 9124: 0, 9125: 0, 9126: 0, ...props });
    await open('panel_alchemy', { type: 'compose' });
  };

  it('a resting finger counts faster and faster, up to what there is', async () => {
    await make({ 9124: 99 });
    const counts: number[] = [];
    dialog().counter.clickAddUp();
    for (let i = 0; i < 11; i++) {
      dialog().counter.update(0.151);
      counts.push(dialog().composeCostList[0]!);
    }
    dialog().counter.clickAddUpEnd();
    expect(counts).toEqual([1, 2, 3, 8, 18, 28, 29, 30, 31, 32, 33]);
    dialog().counter.clickDelUp();
    dialog().counter.clickDelUpCancel();
    expect(dialog().composeCostList[0]).toBe(33);
    await tap('btnMin');
    expect([dialog().composeCostList[0], read('load')]).toEqual([0, '0/10']);
  });

  it('tells what a recipe promises, and makes it', async () => {
    await make({ 9126: 3, 9124: 1 });
    expect(dialog().rates.isShowRate).toBe(false);
    await tap('material2');
    await tap('clickCompose');
    dialog().counter.clickAddUp();
    dialog().counter.clickAddUpEnd();
    const shares = dialog().rates.rates.map(({ text }) => text);
    expect([read('load'), shares]).toEqual(['0/10', ['0.0%', '10.0%', '50.0%', '30.0%', '10.0%']]);
    expect([notices, dialog().rates.isShowRate]).toEqual([['合成材料不足'], true]);
    await tap('btnMax');
    expect(read('load')).toBe('1/10');
    await tap('clickCompose');
    await appears('award');
    await tap('award/shade');
    expect(all('award').length).toBe(1);
    expect(dataMgr.getRuneTotalNum()).toBe(player.player.runeBag.runes.filter(Boolean).length);
    expect([dataMgr.getPropNumById(9126), player.count(9126), dialog().composeCostList]).toEqual([0, 0, [0, 0, 0]]);
    await pass(3);
    await tap('award/shade');
    expect(all('award').length).toBe(0);
  });

  it.each([
    [88, true],
    [87, false],
  ])('with %s of 100 places taken', async (taken, isRefused) => {
    await make({ 9126: 4 }, taken);
    dataMgr.runeBag.maxNum = 100;
    const ask = vi.spyOn(serverMgr, 'createRunes').mockImplementation(() => {});
    dialog().chooseProp(2);
    await tap('btnMax');
    await tap('clickCompose');
    expect([ask.mock.calls.length, notices.length]).toEqual(isRefused ? [0, 1] : [1, 0]);
  });
});

describe('three become one', () => {
  const merge = async (tab: number, props: Record<number, number>) => {
    await begin([], props);
    await open('panel_alchemy', { type: 'compose' });
    await tap(`panel_alchemy/tab${tab}`);
  };

  it('books: as many as there are', async () => {
    await merge(1, { 9301: 8, 9302: 2 });
    await tap('clickCompose');
    dialog().chooseMerge(9302);
    await tap('btnMax');
    expect([read('total'), dialog().mergeNum]).toEqual(['3/2', 1]);
    await tap('clickCompose');
    expect(notices).toEqual(['合成道具不足!', '合成道具不足!']);
    await tap(all('item_storeHouse')[0]!);
    await tap('btnMax');
    expect([read('merges'), read('total')]).toEqual(['2', '6/8']);
    await tap('clickCompose');
    await pass(2);
    expect([player.count(9301), player.count(9302), dataMgr.getPropNumById(9302)]).toEqual([2, 4, 4]);
    expect(all('awardArea/item_storeHouse').length).toBe(1);
    await tap('award/shade');
    expect([dialog().mergeID, dialog().mergeNum]).toEqual([9301, 1]);
  });

  it('flowers: a resting finger goes to the end and back', async () => {
    await merge(3, { 9311: 60 });
    dialog().chooseMerge(9311);
    const hold = (begins: () => void) => {
      const counts: number[] = [];
      begins();
      for (let i = 0; i < 6; i++) {
        dialog().counter.update(0.151);
        counts.push(dialog().mergeNum);
      }
      dialog().counter.forget();
      return counts;
    };
    expect(hold(() => dialog().counter.clickAddUp())).toEqual([2, 3, 4, 9, 19, 20]);
    expect(hold(() => dialog().counter.clickDelUp())).toEqual([19, 18, 17, 12, 2, 1]);
  });

  it('talents: only of one quality; the best fall apart', async () => {
    await merge(2, { 1115: 2, 1125: 1, 1214: 9 });
    dialog().clickAddTalentProp(1115);
    dialog().clickAddTalentProp(1214);
    dialog().clickAddTalentProp(1115);
    await tap('clickCompose');
    dialog().clickAddTalentProp(1125);
    dialog().clickAddTalentProp(1125);
    expect(notices).toEqual(['合成道具必须是相同品级!!', '请选择天赋!!', '道具已满!!']);
    expect(read('composeLabel')).toBe('分解');
    dialog().cliclDelTalent(1);
    expect([read('composeLabel'), dialog().useTalentProp]).toEqual(['合成', [1115, null, 1125]]);
    dialog().clickAddTalentProp(1115);
    await tap('clickCompose');
    await pass(2);
    expect([player.count(1115), player.count(1125), dialog().useTalentProp]).toEqual([0, 0, [null, null, null]]);
    expect(read('composeLabel')).toBe('合成');
    const made = all('awardArea/item_storeHouse');
    expect(made.slice(1).map((card, i) => card.x - made[i]!.x >= card.width)).not.toContain(false);
    expect(dataMgr.playerData.PropsBag).toEqual(player.player.playerData.PropsBag);
  });

  it('the menu of qualities opens over the talents on the shelves', async () => {
    await merge(2, {});
    await tap('talentMenu');
    await tap(all('talentMenu/menuEntry').at(-1)!);
    expect(read('talentMenu')).toBe('N');
  });

  it('three talents of a kind show what they become', async () => {
    await merge(2, { 1214: 3, 1224: 3 });
    for (const _ of [1, 2, 3]) dialog().clickAddTalentProp(1214);
    expect(read('resultName')).not.toBe('');
    dialog().cliclDelTalent(0);
    dialog().clickAddTalentProp(1224);
    expect(all('resultName').map((node) => read(node.name))).toEqual(['']);
  });
});
