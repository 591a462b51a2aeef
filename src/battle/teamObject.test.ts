/*
 * Plays small battles frame by frame and checks what a team keeps track of: the bonds among its
 * heroes, the fallen and the summoned, and those who join later. `fight` sets up both sides and
 * `run` advances the scene, so many results hold only after a given number of frames. For idle
 * battles, replaced manager methods record what is reported to them.
 */
import { expect, it, vi } from 'vitest';
import { fight, hero } from '../../tests/support/battle';
import { bow, giant, lamp, loadDrill, staff, sword } from '../../tests/support/drill';
import { summonedType } from '../core/constants';
import { managers } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { heroObject } from './heroObject';
import { BATTLETYPE } from './vocabulary';

await loadDrill();

it('gives each carrier of a bond its effect at the level that the team has reached', () => {
  const { ours } = fight({ ours: [sword, bow, staff, giant].map((id) => hero(id)), theirs: [hero(sword)] });
  // `count` may exceed `tagCount`: three heroes carry `Lore`, but the step reached is the one at
  // 2. The effects checked below have `tagCount` as their threshold.
  expect(ours[0]!.getTeam()!.getWorkTags()).toEqual([
    { GSID: 'Lore', workCount: 2, tagCount: 2, count: 3 },
    { GSID: 'Drill', workCount: 1, tagCount: 2, count: 2 },
    // Works from the first hero on
    { GSID: 'Assassin', workCount: 0, tagCount: 0, count: 1 },
  ]);
  const effect = (hero: heroObject, tag: string) => hero.getBuffMaster().getBuff(tag)?.getData().Effect;
  expect(effect(ours[0]!, 'Drill')).toEqual({ threshold: 2 });
  expect(effect(ours[3]!, 'Assassin')).toEqual({ threshold: 0 });
  expect(effect(ours[3]!, 'Drill')).toBeUndefined();
});

it('is beaten when its last body is collected, not when its last hero falls', () => {
  const scene = fight({ ours: [hero(sword)], theirs: [hero(lamp)] }).run(30);
  scene.theirs[0]!.dieLogic();
  // The battle goes on for 110 frames after the fall and is over by frame 130, once the body has
  // been collected.
  expect(scene.run(110).isOver).toBe(false);
  expect(scene.run(20).isOver).toBe(true);
  expect(scene.battle.getIsWin()).toBe(true);
});

/** Lets a hero of a scene summon a copy of itself next to it. */
function summon(mother: heroObject): heroObject {
  const heroData = { ...mother.getSummonHeroData(mother.getHeroId(), false), x: 9, y: 9 };
  return mother.getTeam()!.spwanHero({ mother, heroData, showType: summonedType.worm });
}

// A summon can be in any of these states when it is cleared. If one were still counted afterwards,
// the mother's death would not end the battle.
it.each([
  ['alive', () => {}],
  ['dead', (summoned: heroObject) => summoned.dieLogic(false)],
  [
    'rising',
    (summoned: heroObject) => {
      summoned.dieLogic(false);
      summoned.setHeroRise();
    },
  ],
])('counts no summon that leaves at the end of a wave %s', (_, end) => {
  const scene = fight({ ours: [hero(sword)], theirs: [hero(lamp)] }).run(3);
  const [mother] = scene.ours;
  end(summon(mother!));
  mother!.getTeam()!.clearSummoned();
  expect(scene.ours).toEqual([mother]);
  mother!.dieLogic(false);
  expect(scene.run(130).isOver).toBe(true);
});

it('lets a summon act in the turn in which it comes', () => {
  const scene = fight({ ours: [hero(sword), hero(lamp)], theirs: [hero(lamp)] });
  // Replaces only the first update, so the summon's call, which is led to the same spy, does not
  // summon again. One call from each hero makes the two expected within a single frame.
  const update = vi.spyOn(scene.ours[0]!, 'doHeroUpdate').mockImplementationOnce(() => {
    const summoned = summon(scene.ours[0]!);
    vi.spyOn(summoned, 'doHeroUpdate').mockImplementation(update);
  });
  scene.run(1);
  expect(update).toHaveBeenCalledTimes(2);
});

it('offers beaten wild heroes for hire, but none that they had summoned', () => {
  const offered: unknown[] = [];
  vi.spyOn(managers.OnHook, 'addHeroes2Panel').mockImplementation((entry: unknown) => offered.push(entry) as never);
  vi.spyOn(managers.OnHook, 'delIdleSeed2List').mockImplementation(() => {});
  const scene = fight({ ours: [hero(sword)], theirs: [hero(lamp)], kind: BATTLETYPE.IDLE_BATTLE });
  const [wild] = scene.theirs;
  // The array is built before the loop starts, so the copy is summoned while its mother is still
  // in the team.
  for (const beaten of [summon(wild!), wild!]) beaten.beCollected();
  expect(offered).toEqual([wild!.getOriData()]);
});

it('brings in the rest of an idle wave in batches', () => {
  const arrived: number[] = [];
  const used = new Set([7]);
  vi.spyOn(dataMgr, 'getIdleData').mockReturnValue({ idleArea: 1 } as any);
  managers.OnHook = {
    ...managers.OnHook,
    svbLevel: 5,
    juageSeedIndexIsIdle: (seed: number) => used.has(seed),
    addIdleSeed2List: (seed: number) => arrived.push(seed),
    spwanOneHero: () => ({ heroData: heroMgr.getRawHeroData(lamp, 1, 1) }),
  } as never;
  const scene = fight({ ours: [hero(sword)], theirs: [hero(lamp)], kind: BATTLETYPE.IDLE_BATTLE });
  scene.ours[0]!.getTeam()!.addSubsequentTeams({ interTime: 1, interNum: 2 }, [6, 7, 8, 9]);
  const countAfter = (frames: number) => scene.run(frames).ours.length;
  // Seeds come in pairs. Of 6 and 7 only 6 arrives, as 7 is in use, which makes two heroes at
  // frame 62; 8 and 9 then make four.
  expect([countAfter(61), countAfter(1), countAfter(61)]).toEqual([1, 2, 4]);
  expect(arrived).toEqual([6, 8, 9]);
});
