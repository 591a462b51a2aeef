/** What heroes are set up from, and the record that each of them fights with. */
import { cfgMgr } from '../../core/cfgMgr';
import type { EnemyRecord } from '../../core/gateData';
import { type IdleHeroEntry, managers } from '../../core/managers';
import { DEFAULT_SEED } from '../../core/models/heroGeneration';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { BeatenEnemy } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import type { battleMgr } from '../battleMgr';
import type { heroObject } from '../heroObject';
import { BATTLETYPE, type Cell, TEAMNAME } from '../vocabulary';

interface Place extends Cell {
  isLeader?: boolean;
  isBOSS?: boolean;
  /** Place in the wave */
  index?: number;
}

/** A copy of a player's hero */
export type PlayerEntry = HeroRecord & Place;
/** A wild hero of the idle battle, with what it costs to hire */
export type IdleEntry = IdleHeroEntry & Place;
/** A hero that its row and a seed describe */
export type EnemyEntry = EnemyRecord & Place;
export type HeroEntry = PlayerEntry | IdleEntry | EnemyEntry;

/** Attributes that a mode limits on runes */
const LIMITED = ['HP', 'PATT', 'MATT'];

/** The record with its runes and equipment as they are worn. A player's own copy is completed in place. */
export function toHeroData(hero: heroObject, entry: HeroEntry, battle: battleMgr): HeroRecord {
  if ('heroData' in entry) return { ...toolMgr.clone(entry.heroData), hp: 100 };
  if ('b' in entry) return resolveSlots(entry, hero.team!.getTeamName(), battle);
  return generateHero(hero, entry, battle);
}

/** Places in the player's bags become what lies there; a place that is empty now leaves the slot empty. */
function resolveSlots(hero: HeroRecord, team: TEAMNAME, battle: battleMgr): HeroRecord {
  const kind = battle.getBattleType();
  const isReplay = battle.getBattleVerify();
  const runes = dataMgr.getRuneBag(kind, team, isReplay);
  const equips = dataMgr.getEquipBag(kind, team, isReplay);
  hero.r = hero.r.map((slot) => {
    if (typeof slot !== 'number') return slot;
    const rune = toolMgr.clone(runes[slot] ?? null);
    if (rune && kind === BATTLETYPE.STROY_BATTLE) limitRune(rune, battle.getStoryChapter().limit.runeLimit / 100);
    return rune;
  });
  hero.e = hero.e?.map((slot) => (typeof slot === 'number' ? toolMgr.clone(equips[slot] ?? null) : slot));
  return hero;
}

export function limitRune(rune: RuneRecord, factor: number): void {
  for (const attris of [rune.m, rune.e]) {
    for (const name of LIMITED) if (name in attris) attris[name] *= factor;
  }
}

/** Draws from the shared seeded streams, never from the battle's. */
function generateHero(hero: heroObject, entry: EnemyEntry, battle: battleMgr): HeroRecord {
  const team = hero.team!.getTeamName();
  const { veinMgr } = managers;
  const likePlayer = team === TEAMNAME.VEIN && {
    starLevel: veinMgr.getAverageStarlevel(),
    level: veinMgr.getAverageHerolevel(),
    skillLevel: entry.skillLevel.map(() => veinMgr.getAverageSkilllevel()),
  };
  const record = heroMgr.getEnemyHero({ ...entry, ...likePlayer });
  hero.param.heroSeed = entry.attriRandSeed || DEFAULT_SEED;
  if (team === TEAMNAME.ENDLESS) {
    for (const rune of record.r as RuneRecord[]) limitRune(rune, getEndlessRuneLimit(battle));
  }
  record.index = entry.index;
  record.hp = getStartRate(team, entry.index!, battle);
  return record;
}

/** By floor; the last holds for all above. */
function getEndlessRuneLimit(battle: battleMgr): number {
  const limits = cfgMgr.getData('EndlessSettings').CombatPower.Settings.runeLimit;
  const floor = Math.floor(battle.getRecords().getEndlessNowLayer() / 10);
  return (limits[floor] ?? limits.at(-1)!) / 100;
}

/** Some enemies are as hurt as the last attempt left them. */
function getStartRate(team: TEAMNAME, index: number, battle: battleMgr): number {
  switch (team) {
    case TEAMNAME.TOWER: {
      const record = battle.getRecords().getRoomRecord(battle.getRoomConfig().GSID!);
      return record?.wave === battle.getBattleWaveCount() ? (record.hpList[index] ?? 100) : 100;
    }
    case TEAMNAME.STROY:
      return rateOf(battle.recordsOf(managers.stroyMgr).getEnemyInfo(), index);
    case TEAMNAME.ENDLESS:
      return rateOf(battle.recordsOf(managers.endLessMgr).getEnemyInfo(), index);
    case TEAMNAME.VEIN: {
      // Activities fight in this team's name, but always with fresh enemies.
      const left = battle.getBattleType() === BATTLETYPE.VEIN_BATTLE ? managers.veinMgr.getHpList() : undefined;
      // A defeat tells nothing of the waves that were not reached.
      const unknown = battle.getBattleWaveCount() > 1 ? 100 : 0;
      return left ? (left.hpList[index] ?? unknown) : 100;
    }
    default:
      return 100;
  }
}

function rateOf(enemy: BeatenEnemy | undefined, index: number): number {
  const rate = enemy?.info?.hpList[index];
  return typeof rate === 'number' ? rate : 100;
}
