/** Filtered views of the hero and rune bags and of the talents among the props. They keep no cache. */
import { BATTLETYPE } from '../battleKinds';
import { cfgMgr } from '../cfgMgr';
import { exchangeSort } from '../exchangeSort';
import { methodsOf } from '../methods';
import { heroMgr } from '../models/heroMgr';
import type { TalentQuality } from '../models/heroRows';
import { runeMgr } from '../models/runeMgr';
import type { HeroRecord, Maybe, RuneRecord } from '../records';
import { isTalentBall, isTalentBook, type PropEntry } from './bags';
import type { DataMgr } from './dataMgr';

type Ids = (number | string)[];

interface HeroList {
  list: HeroRecord[];
  /** Tag → how many heroes of the list have it; the chosen tags are left out */
  leftTag: Record<string, number>;
}

const numbers = (ids: Ids): Set<number> => new Set(ids.map(Number));

export const heroLists = methodsOf<DataMgr>()({
  /**
   * The heroes of the bag, in bag order, that a picker offers.
   * @param tags chosen tags; a hero needs all of them, or with `anyTag` one
   * @param keepGrouped keeps heroes of the edited line-up
   * @param idle leaves out the exploration team only
   * @param forCost leaves out locked heroes and those that are away
   * @param skipped places in the bag to leave out; `skippedPos` names them as the heroes' records do
   * @param ids hero ids to keep; `excludeIds` leaves them out, `scoredIds` keeps those whose talents can be reset
   */
  getFliterHeroBag(
    tags: string[],
    anyTag?: boolean,
    keepGrouped = false,
    idle?: boolean,
    forCost = false,
    skipped: Ids = [],
    ids: Ids = [],
    excludeIds = false,
    scoredIds = false,
    skippedPos: Ids = [],
  ): HeroList {
    const { ID, bagPos, isLocked } = heroMgr.getDataDes();
    const busy = idle ? this.getExploringHeroes() : this.getBusyHeroes(forCost, !keepGrouped);
    const left = numbers(skipped);
    const leftPos = numbers(skippedPos);
    const wantedIds = numbers(ids);
    const wantedTags = tags.filter(Boolean);
    const result: HeroList = { list: [], leftTag: {} };

    this.heroBag.heroes.forEach((hero, pos) => {
      if (!hero || left.has(pos) || leftPos.has(hero.b[bagPos]) || busy.has(pos)) return;
      if (forCost && hero.b[isLocked]) return;
      if (ids.length > 0 && wantedIds.has(Number(hero.b[ID])) === excludeIds) return;
      if (ids.length > 0 && !excludeIds && scoredIds && !this.getScoreByHero(hero)) return;
      const heroTags = cfgMgr.getHeroesInofById(hero.b[ID])?.Tags;
      if (heroTags && takeByTags(heroTags, wantedTags, anyTag, result.leftTag)) result.list.push(hero);
    });
    return result;
  },

  /** Bag positions of the exploration team. */
  getExploringHeroes(): Set<number> {
    return new Set(this.getLineUp(BATTLETYPE.IDLE_BATTLE, 1, 1)?.heroes.map(({ pos }) => pos));
  },

  /** Bag positions of the heroes that can't be spent, and of those that stand in the edited line-up. */
  getBusyHeroes(forCost: boolean, grouped: boolean): Set<number> {
    const busy = new Set<number>();
    if (forCost) {
      for (const pos of Object.keys(this.playerData.storyDungeon.heroes ?? {})) busy.add(Number(pos));
      for (const pos of this.getLoopDMissionsByHero()) busy.add(pos);
    }
    if (grouped) {
      const kind = BATTLETYPE.GATE_BATTLE;
      for (const team of this.getTeam(kind, this.getEditTeamsNum(kind)).teams) {
        for (const { pos } of team?.heroes ?? []) busy.add(pos);
      }
    }
    return busy;
  },

  /** The heroes that stand in no line-up. */
  getBagHero(): HeroRecord[] {
    const { lineUp } = heroMgr.getDataDes();
    return this.heroBag.heroes.filter((hero): hero is HeroRecord => !!hero && !hero.b[lineUp]);
  },

  /** The runes of the bag; star and direction may be "all". */
  getFliterRuneBag(
    id?: Maybe<number | string>,
    direction?: Maybe<number | string>,
    star?: Maybe<number | string>,
    leaveOut: Maybe<RuneRecord> = null,
    withLocked?: boolean,
    withFitted?: boolean,
  ): RuneRecord[] {
    const des = runeMgr.getDataDes();
    const fits = (wanted: Maybe<number | string> | undefined, value: number) =>
      wanted === 'all' || wanted === null || wanted === undefined || Number(wanted) === value;
    return this.runeBag.runes.filter(
      (rune): rune is RuneRecord =>
        !!rune &&
        rune !== leaveOut &&
        (!id || String(id) === String(rune.b[des.ID])) &&
        (withLocked || !rune.b[des.isLocked]) &&
        fits(star, rune.b[des.star]) &&
        fits(direction, rune.b[des.direc]) &&
        (withFitted || typeof rune.b[des.heroPos] !== 'number'),
    );
  },

  /**
   * The talents that the player holds as props: balls first, then books from the highest grade down.
   * @param mode "wash" offers all, "compose" the books that are left beside those chosen already
   * @param variant "Revise" offers those that flowers can be made of
   */
  getTalentBook(
    quality: TalentQuality | 'ALL',
    mode: 'wash' | 'compose' = 'wash',
    chosen: Maybe<number | string>[] = [],
    variant?: string,
  ): PropEntry[] {
    const washing = mode === 'wash';
    const offered =
      washing && variant === 'Revise'
        ? numbers(cfgMgr.getData('ShopSettings').talent2Flower.Settings.talent)
        : undefined;
    const balls: PropEntry[] = [];
    const books: PropEntry[] = [];
    for (const [id, count] of Object.entries(this.playerData.PropsBag)) {
      const num = washing ? count : count - chosen.filter((other) => String(other) === id).length;
      if (num <= 0 || (offered && !offered.has(Number(id)))) continue;
      if (isTalentBall(Number(id))) {
        if (washing && (quality === 'T' || quality === 'ALL')) balls.push({ id, num });
      } else if (isTalentBook(Number(id))) {
        if (quality === 'ALL' || cfgMgr.getTelentByID(id)?.Quality === quality) books.push({ id, num });
      }
    }
    return [...balls, ...exchangeSort(books, ({ id }) => Number(id) % 10)];
  },
});

/** Whether a hero with these tags is wanted; counts its further tags when it is. */
function takeByTags(
  heroTags: Record<string, number>,
  wanted: string[],
  anyTag: boolean | undefined,
  leftTag: Record<string, number>,
): boolean {
  if (anyTag) return wanted.some((tag) => tag in heroTags);
  if (!wanted.every((tag) => tag in heroTags)) return false;
  for (const tag of Object.keys(heroTags)) if (!wanted.includes(tag)) leftTag[tag] = (leftTag[tag] ?? 0) + 1;
  return true;
}
