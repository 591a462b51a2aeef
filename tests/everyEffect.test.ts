import { expect, it, vi } from 'vitest';
import type { buffObject } from '../src/buffs/buffObject';
import { handlers } from '../src/buffs/handlers';
import { BATTLETYPE } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { managers } from '../src/core/managers';
import { battleInfo, enemies, type HeroSketch, hero, Scene } from './support/battle';
import { sayAll } from './support/buffs';
import { build, dealer } from './support/builds';
import { loadTables } from './support/tables';

type Reaction = (buff: buffObject, args: any) => void;

await loadTables();

/** All rows that run as buffs. */
const effects = cfgMgr.getAllJsonName().flatMap((table) =>
  Object.values<any>(cfgMgr.getData(table))
    .filter((row) => typeof row?.Handle === 'string')
    .map(({ GSID, Handle, OnEvent = [] }) => ({ table, id: GSID, Handle, OnEvent })),
);
const idsOf = (table: string) => effects.filter((row) => row.table === table).map(({ id }) => id);
const onceEach = (table: string) => Object.fromEntries(idsOf(table).map((id) => [id, 1]));

// No hero of the game has these passives, and the bonds of size have no layers that a team could reach.
const Heroes = cfgMgr.getData('Heroes');
const Tags = cfgMgr.getData('Tags');
for (const GSID of ['99998', '99999']) Heroes[GSID] = { ...Heroes[10101]!, GSID, Pskill: `P${GSID}` };
for (const bond of Object.values(Tags)) bond.Layer ??= [1];

const foes = dealer(Object.keys(Heroes));
const statuses = dealer(idsOf('Buff'));
const talents = dealer(idsOf('Talents').filter((id) => id > 20));
const leaderTalents = dealer(idsOf('Talents').filter((id) => id <= 20));
const sets = dealer(idsOf('Runes'));
const pieces = dealer(idsOf('equips'));

const fullyEquipped = (id: string): HeroSketch => {
  const [set] = sets(1);
  return hero(id, build({ talents: [...leaderTalents(1), ...talents(5)], sets: [set, set], pieces: pieces(2) }));
};
const four = ['10101', '10102', '10103', '10104'];
let seed = 0;

function battle(battleType: BATTLETYPE, more: Partial<Parameters<typeof battleInfo>[0]> = {}, ours = four): Scene {
  const info = battleInfo({ battleType, battleID: ++seed, ...more }, ours.map(fullyEquipped));
  Object.assign(info.selfTeam.teams[0]!, { buffs: onceEach('RoomBuff') });
  return new Scene(info, enemies(foes(5).map((id) => hero(id, { talents: talents(6) }))));
}

/** So many heroes with a tag that its bond is at its strongest. */
function bonded(tag: string): string[] {
  const bearers = Object.keys(Heroes).filter((id) => tag in Heroes[id]!.Tags);
  return dealer(bearers)(Tags[tag]!.Layer!.at(-1)!);
}

/** Battles by what is special about them. */
function* battles(): Generator<[name: string, make: () => Scene]> {
  for (const tag of Object.keys(Tags)) yield [`the bond ${tag}`, () => battle(BATTLETYPE.GATE_BATTLE, {}, bonded(tag))];

  // What works at a single gate counts at the third if it was chosen first.
  const [once, always] = [1, 0].map((fun) =>
    dealer(idsOf('playerBuffs').filter((id) => cfgMgr.getData('playerBuffs')[id]!.Fun === fun)),
  );
  for (const chapter of Object.keys(cfgMgr.getData('storyChapter'))) {
    const buffs = [...once!(1), ...always!(3)];
    yield [
      `chapter ${chapter}`,
      () => battle(BATTLETYPE.STROY_BATTLE, { gateID: `${chapter}03`, selfTeam: { buffs } }),
    ];
  }

  const run = { tech: onceEach('EndlessTech'), buffs: onceEach('EndlessBuff'), eventBuffs: onceEach('EndlessEvent') };
  vi.spyOn(managers.endLessMgr, 'coutNowBuff').mockReturnValue(idsOf('BossBuff'));
  yield ['an endless boss', () => battle(BATTLETYPE.ENDLESS_BATTLE, { selfTeam: { ...run, nowLayer: 9 } })];
  yield ['the tower', () => battle(BATTLETYPE.TOWER_BATTLE, { gateID: 101 })];
  cfgMgr.takeTables([['LoopGates', { [managers.adUnionMgr.getNowBossID()]: { buffList: idsOf('loopBossBuff') } }]]);
  yield ["the union's boss", () => battle(BATTLETYPE.LOOP_BATTLE)];
}

const used = new Set(effects.map(({ Handle }) => handlers[Handle]));
const idle = Object.keys(handlers).filter((name) => !used.has(handlers[name]));

it('has an effect for each of the 472 handlers', () => {
  expect([Object.keys(handlers).length, idle]).toEqual([472, []]);
});

/** Acts on whatever its row lists. */
const STANCE = 'Buff2126';

it('tells each effect of all events that it knows', () => {
  const deaf = effects.flatMap(({ table, id, Handle, OnEvent }) => {
    const { initBuff, ...routed } = Handle === STANCE ? {} : handlers[Handle]!;
    return Object.keys(routed).flatMap((event) => (OnEvent.includes(event) ? [] : `${table} ${id} ${event}`));
  });
  expect(deaf).toEqual([]);
});

it('lets every effect act in a battle, and nobody complains', () => {
  const acted = new Set<string>();
  const complaints = new Set<string>();
  let place = '';
  for (const level of ['log', 'debug'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  for (const level of ['warn', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation((...message) => complaints.add(`${place}: ${message.join(' ')}`));
  }
  for (const [name, handler] of Object.entries(handlers)) {
    const watched = ([event, react]: [string, Reaction]): [string, Reaction] => [
      event,
      (buff, args) => {
        acted.add(`${name} ${buff.getID()}`);
        react(buff, args);
        const isSound = Object.values(buff.selfHero.battleAttris).every(Number.isFinite);
        if (!isSound) complaints.add(`${place}: ${name} spoils its hero's numbers at ${event}`);
      },
    ];
    handlers[name] = Object.fromEntries(Object.entries({ initBuff() {}, ...handler }).map(watched));
  }

  for (const [name, make] of battles()) {
    place = name;
    const scene = make();
    scene.run(30);
    for (const foe of scene.theirs) for (const id of statuses(3)) foe.addHeroBuff(scene.ours[0]!, id, sayAll(foe));
    scene.run(1800);
    scene.battle.clearBattleObj();
  }
  expect([...complaints]).toEqual([]);
  expect(effects.filter(({ id, Handle }) => !acted.has(`${Handle} ${id}`))).toEqual([]);
});
