/** What the hero dialog and the dialogs that it opens know of the hero that they show. */
import type { heroObject } from '../battle/heroObject';
import type { buffObject } from '../buffs/buffObject';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { managers } from '../core/managers';
import type { RuneTotals } from '../core/models/heroAttributes';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRow, OriAttri } from '../core/models/heroRows';
import type { HeroRecord, Maybe, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { WorkTag } from '../core/store/heroPower';
import { copyRune } from './runLimits';

/** From where the dialog was opened: only in "troop" may the player change the hero. */
export type HeroState =
  | 'troop'
  | 'battle'
  | 'arenaBattleAttker'
  | 'arenaBattleDefender'
  | 'arenaRank'
  | 'story'
  | 'endless'
  | 'novice'
  | 'tower';

type Sums = Record<string, number>;

export interface HeroObserver {
  heroData: HeroRecord;
  /** Its row as its equipment changes it */
  heroInof: HeroRow;
  /** It stands in a battle, which changes what follows */
  awlaysObserver: boolean;
  /** By its row, star, level and rolls alone */
  heroAttri: OriAttri;
  /** What adds to that: runes always, all else only in a battle */
  buffsAttris: Sums;
  runeAttris: Sums;
  tagAttri: Sums;
  talentAttris: Sums;
  buffsGather: Record<string, buffObject>;
}

export function observeHero(heroData: HeroRecord, kind: BATTLETYPE, hero?: heroObject | null): HeroObserver {
  const side = hero?.getTeam()?.getTeamName() ?? null;
  const heroInof = dataMgr.getEquipHeroInfo(heroData, heroData.b[heroMgr.getDataDes().ID], kind, side, false);
  const observer: HeroObserver = {
    heroData,
    heroInof,
    awlaysObserver: !!hero,
    heroAttri: hero ? hero.getBasicAttris() : heroMgr.countAttris(heroData, heroInof),
    buffsAttris: {},
    runeAttris: {},
    tagAttri: {},
    talentAttris: {},
    buffsGather: {},
  };
  if (hero) followBattle(observer, hero);
  return observer;
}

/** Reads again what a battle adds to the hero. Once the hero has left it, all stays as it was. */
export function followBattle(observer: HeroObserver, hero: heroObject): void {
  const buffs = hero.getBuffMaster();
  if (!buffs) return;
  observer.buffsGather = buffs.getAllBuff();
  observer.buffsAttris = buffs.getTotleAttrisByType('SKILL');
  observer.tagAttri = buffs.getTotleAttrisByType('TAG');
  observer.runeAttris = buffs.getTotleAttrisByType('RUNE');
  observer.talentAttris = buffs.getTotleAttrisByType('TALENT');
}

/** Whoever opens a dialog with an observer may leave out what he doesn't know. */
const partsOf = ({ heroAttri, buffsAttris, runeAttris, tagAttri, talentAttris }: HeroObserver): Maybe<Sums>[] => [
  heroAttri,
  buffsAttris,
  runeAttris,
  tagAttri,
  talentAttris,
];

/** An attribute with all that adds to it. */
export const totalAttri = (observer: HeroObserver, key: string): number =>
  partsOf(observer).reduce((total, part) => total + (part?.[key] ?? 0), 0);

/** What every hero has a thousand thousandths of when it enters a battle */
const whole = ['pHit', 'atkRa', 'redRa', 'pRange'];

/** The same with those that only battles know: where nothing speaks of them, they are as every hero has them there. */
export function battleAttri(observer: HeroObserver, key: string): number {
  const isKnown = partsOf(observer).some((part) => part && key in part);
  return !isKnown && whole.includes(key) ? 1000 : totalAttri(observer, key);
}

/** The runes in the hero's four slots, as strong as they are there. */
export function wornRunes({ r }: HeroRecord, state: HeroState): Maybe<RuneRecord>[] {
  const bag = runeBagOf(state);
  return r.map((slot) => (typeof slot === 'number' ? copyRune(bag, slot, state === 'story') : slot));
}

function runeBagOf(state: HeroState): Maybe<RuneRecord>[] {
  if (state === 'arenaBattleDefender' || state === 'arenaRank') return managers.arenaMgr.getTeamRuneBag();
  if (state === 'tower') return dataMgr.getRuneBag(BATTLETYPE.TOWER_BATTLE, TEAMNAME.TOWER);
  return dataMgr.getRuneBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
}

/** The hero's fight power with its runes and the bonds of its team. What weakens it in a battle doesn't count. */
export function fightPower(
  observer: HeroObserver,
  { Rune2Fix, Rune4Fix }: Pick<RuneTotals, 'Rune2Fix' | 'Rune4Fix'>,
  bonds: WorkTag[],
): number {
  const { heroData, heroInof, heroAttri, buffsAttris, tagAttri, talentAttris, runeAttris } = observer;
  const attris = Object.fromEntries(
    Object.entries(heroAttri).map(([key, value]) => {
      const added = [buffsAttris, tagAttri, talentAttris].reduce((sum, part) => sum + (part[key] ?? 0), 0);
      return [key, value + Math.max(0, added)];
    }),
  ) as OriAttri;
  const { bType, Tags, Space } = heroInof;
  const runeAdd = heroMgr.getHeroRuneAdd({ heroData, y: Space });
  const { s, t } = heroData;
  return dataMgr.countPower(bType, attris, runeAttris, s, Rune2Fix, Rune4Fix, Tags, runeAdd, t, bonds);
}
