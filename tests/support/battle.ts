/** Scenes of a battle: `fight({ ours: [hero('10101')], theirs: [hero('10204')] }).run(300)`, then look at its heroes. */
import { vi } from 'vitest';
import { battleMgr } from '../../src/battle/battleMgr';
import { UnseenBattle } from '../../src/battle/fight';
import type { heroObject } from '../../src/battle/heroObject';
import { type BattleInfo, battleVerifyMgr } from '../../src/battle/replay';
import { BATTLE_LINE } from '../../src/battle/vocabulary';
import { BATTLETYPE, TEAMNAME } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { EnemyRecord } from '../../src/core/gateData';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { EquipRecord, HeroRecord, LineUpSlot, RuneRecord } from '../../src/core/records';

export interface HeroSketch {
  id: string;
  star: number;
  level: number;
  /** Of the normal, energy and passive skill */
  skills: number[];
  talents: number[];
  runes: RuneRecord[];
  equips: EquipRecord[];
  /** Cell of the line-up, or of the whole field for enemies; by default the teams face each other */
  x?: number;
  y?: number;
  boss: boolean;
}

export const hero = (id: string, more: Partial<HeroSketch> = {}): HeroSketch => ({
  id,
  star: 1,
  level: 20,
  skills: [1, 1, 1],
  talents: [],
  runes: [],
  equips: [],
  boss: false,
  ...more,
});

interface SceneSketch {
  ours: HeroSketch[];
  theirs: HeroSketch[];
  seed?: number;
  /** Any kind against the enemies of a gate */
  kind?: BATTLETYPE;
}

const FRONT_ROW = 8;
const FIRST_ENEMY_ROW = 19;
/** Rows that the largest heroes cover */
const LARGEST = 4;

/** Stands for whatever a picture is asked for. */
const anything: any = new Proxy(() => anything, {
  get: (_, name) => (name === Symbol.toPrimitive ? () => 0 : anything),
});

/** A battle of any record against one wave of enemies. */
export class Scene extends UnseenBattle {
  constructor(
    private readonly info: BattleInfo,
    wave: EnemyRecord[],
  ) {
    battleVerifyMgr.setbattleInfo(info);
    const entry = { battleType: info.battleType, randomSeed: info.battleID, gateNum: info.gateID };
    super(entry, { waveNum: 1, GCV: 0, WCVs: [], enemies: { 1: wave } });
  }

  /** Runs on for so many frames, or to the end. Other battles may have been fought meanwhile. */
  override run(frames?: number): this {
    battleVerifyMgr.setbattleInfo(this.info);
    return super.run(frames);
  }

  /** From now on somebody watches: heroes have bodies, and effects and sounds are played. */
  show(): this {
    this.battle.getView = () => anything;
    for (const hero of this.battle.getAllHeroes()) hero.itemHero = anything;
    return this;
  }

  get ours(): heroObject[] {
    return this.battle.getTeamByName(TEAMNAME.PLAYER)!.getTeamHeroes();
  }

  get theirs(): heroObject[] {
    return this.battle.getOtherTeam(this.battle.getTeamByName(TEAMNAME.PLAYER)!)!.getTeamHeroes();
  }
}

/** Sets a battle up. The tables must be loaded. */
export function fight({ ours, theirs, seed = 1, kind = BATTLETYPE.GATE_BATTLE }: SceneSketch): Scene {
  return new Scene(battleInfo({ battleType: kind, battleID: seed }, ours), enemies(theirs));
}

type BattleMore = Partial<Omit<BattleInfo, 'selfTeam'> & { selfTeam: Partial<BattleInfo['selfTeam']> }>;

/** The record with which a battle is fought again: one team, or several in turn. */
export function battleInfo(
  info: Pick<BattleInfo, 'battleType' | 'battleID'> & BattleMore,
  ...teams: HeroSketch[][]
): BattleInfo {
  return { ...info, selfTeam: { ...legion(...teams), ...info.selfTeam } };
}

/** A player's teams with the bags that they come from. */
export function legion(...sketches: HeroSketch[][]): BattleInfo['selfTeam'] {
  const teamHeroBag: HeroRecord[] = [];
  const teams = sketches.map((heroes, i) => {
    const places = line(heroes, (size, behind) => FRONT_ROW + 1 - size - behind);
    return {
      index: i + 1,
      heroes: heroes.map((sketch, j): LineUpSlot => ({ pos: teamHeroBag.push(heroRecord(sketch)) - 1, ...places[j]! })),
    };
  });
  const group = { order: teams.map(({ index }) => index), teams };
  return { ...group, teamLineUps: structuredClone(group), teamHeroBag, teamRuneBag: [], teamEquipBag: [] };
}

/** A wave of enemies in front of the player's team. */
export function enemies(wave: HeroSketch[]): EnemyRecord[] {
  const places = line(wave, (_size, behind) => FIRST_ENEMY_ROW + behind);
  return wave.map((sketch, i) => enemyRecord(sketch, places[i]!));
}

/** Side by side from the left, where no place is given; those for whom the field is too narrow stand behind. */
function line(heroes: HeroSketch[], row: (size: number, behind: number) => number): { x: number; y: number }[] {
  let next = 1;
  let behind = 0;
  return heroes.map(({ id, x, y }) => {
    const { Size } = cfgMgr.getHeroesInofById(id);
    if (next + Size > BATTLE_LINE + 1) {
      next = 1;
      behind += LARGEST;
    }
    const place = { x: x ?? next, y: y ?? row(Size, behind) };
    next = place.x + Size;
    return place;
  });
}

function heroRecord({ id, star, level, skills, talents, runes, equips }: HeroSketch): HeroRecord {
  return { ...heroMgr.getRawHeroData(id, star, level), t: talents, s: skills, r: runes, e: equips };
}

function enemyRecord(
  { id, star, level, skills, talents, boss }: HeroSketch,
  place: { x: number; y: number },
): EnemyRecord {
  return {
    ID: id,
    isBOSS: boss,
    ...place,
    starLevel: star,
    level,
    attriRandSeed: 1,
    talents: talents.map(String),
    skillLevel: skills,
    runes: { rune1: null, rune2: null, rune3: null, rune4: null },
  };
}

/** How battles end from now on, without a blow: with these hit-point rates on both sides, each in its order. */
export function letBattlesEnd(isWin: boolean, ours: number[], theirs: number[] = []): void {
  vi.spyOn(UnseenBattle.prototype, 'run').mockReturnThis();
  vi.spyOn(battleMgr.prototype, 'getIsWin').mockReturnValue(isWin);
  vi.spyOn(battleMgr.prototype, 'countHpList').mockImplementation((side) => (side === TEAMNAME.PLAYER ? ours : theirs));
}
