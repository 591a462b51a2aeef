/** Chooses the team that marches and explores, and makes its heroes stronger by all that the bags hold. */
import { teamPower } from '../../content/gates/power';
import { isAway, runeIndex } from '../../server/bags';
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant, CURRENCY_ID } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { HeroRecord, LineUpSlot, RuneRecord } from '../../src/core/records';
import { sum } from '../../src/core/sum';
import { isFront, place } from '../trials';
import { ask, data, goods, has, heroes, isAsked, isOpen, player } from './life';

const { level, star, ID, bagPos, runeFix } = heroMgr.getDataDes();
/** Of those who would be worth it, so many are tried in the team. */
const BENCH = 30;
/** Below this level a hero gives back for nothing what he has learnt. */
const FREE_RESET = 20;
/** A change must be worth it. */
const BETTER = 1.04;
const MOST_FOOD = 10;

export const isLazy = isAsked('lazy');
export const team: HeroRecord[] = [];
/** What has happened to the team since the last line was printed, and what it lacked */
export const news: string[] = [];
export const lacking: Record<string, number> = {};

export const posOf = (hero: HeroRecord): number => hero.b[bagPos];
export const spaceOf = (list: HeroRecord[]): number => sum(list.map((hero) => heroMgr.getHeroSpace(hero)));
const nameOf = (hero: HeroRecord) => `${heroMgr.getHeroRow(hero).Name}(${heroMgr.getHeroQuality(hero)})`;
const lack = (what: string) => (lacking[what] = (lacking[what] ?? 0) + 1);

const runesOf = (hero: HeroRecord): RuneRecord[] =>
  hero.r.flatMap((pos) => (typeof pos === 'number' ? player.runeBag.runes[pos]! : []));

/** What the team is worth as it is, with its runes */
export const powerNow = (): number => teamPower(team.map((hero) => ({ ...hero, r: runesOf(hero) as never })));

export const describeTeam = (): string =>
  team
    .map((hero) => {
      const { b, s, t } = hero;
      return `${nameOf(hero)} ${b[star]}*${b[level]} s${s.join('')} r${runesOf(hero).length} t${t.filter(Boolean).length}`;
    })
    .join(', ');

/** The large ones first, those of a size in their order, or turned by some; nothing when somebody finds no place. */
export function lineUp(list: HeroRecord[], turn = 0): LineUpSlot[] | null {
  const turned = list.map((_, i) => list[(i + turn) % list.length]);
  const bySize = turned.sort((a, b) => heroMgr.getHeroRow(b).Size - heroMgr.getHeroRow(a).Size);
  const slots = place(bySize);
  return slots.length < list.length ? null : slots.map((slot) => ({ ...slot, pos: posOf(bySize[slot.pos]) }));
}

/** The team that would be the strongest if all were as far as the present one, with a third in front. */
export function chooseTeam(): void {
  const reached = Math.max(5, Math.round(sum(team.map((hero) => hero.b[level])) / (team.length || 1)));
  const worth = (list: HeroRecord[]) => {
    const front = spaceOf(list.filter(isFront)) / (spaceOf(list) || 1);
    if (!lineUp(list)) return 0;
    const plain = list.map((hero) => ({ ...hero, r: [] }));
    return teamPower(plain, reached) * (front < 0.3 || front > 0.75 ? 0.7 : 1);
  };
  const one = (hero: HeroRecord) => worth([hero]) / heroMgr.getHeroSpace(hero) ** 0.8;
  const bench = heroes()
    .sort((a, b) => one(b) - one(a))
    .slice(0, BENCH);
  const fits = (list: HeroRecord[]) => spaceOf(list) <= has(CURRENCY_ID.TROOP_Yu_MAX_1);

  const still = team.filter((hero) => player.heroBag.heroes[posOf(hero)] === hero);
  let best = fits(still) ? still : [];
  if (best.length === 0) for (const hero of bench) if (fits([...best, hero])) best.push(hero);
  let value = worth(best);
  for (let isBetter = true; isBetter; ) {
    isBetter = false;
    for (const hero of bench.filter((each) => !best.includes(each))) {
      // He comes on top, for one, or for two.
      const changes = [
        [...best, hero],
        ...best.map((_, i) => best.with(i, hero)),
        ...best.flatMap((_, i) =>
          best.slice(i + 1).map((other) => [...best.toSpliced(i, 1), hero].filter((each) => each !== other)),
        ),
      ];
      const better = changes.find((change) => fits(change) && worth(change) > BETTER * value);
      if (!better) continue;
      [best, value, isBetter] = [better, worth(better), true];
    }
  }
  exchange(best);
}

function exchange(best: HeroRecord[]): void {
  const joined = best.filter((hero) => !team.includes(hero));
  if (team.length > 0 && joined.length > 0) news.push(`+${joined.map(nameOf).join(',')}`);
  for (const hero of team.filter((each) => !best.includes(each) && player.heroBag.heroes[posOf(each)] === each)) {
    if (hero.b[level] > 5 && (hero.b[level] < FREE_RESET || has(goods.diamonds) > 300))
      ask('heroCultivate.resetHero', { heroPos: posOf(hero) });
  }
  team.splice(0, team.length, ...best);
  const slots = lineUp(team)!;
  ask('GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: slots });
  ask('GroupsHandler.setExploreTeams', { heroes: slots });
}

/** The same heroes in other places, after a defeat */
export function rearrange(turn: number): void {
  const slots = lineUp(team, turn % team.length);
  if (slots) ask('GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: slots });
}

/** Those in the team, by their strength in turn, make three that are about as strong. */
export function splitTeam(id: number): void {
  const third = (index: number) => team.filter((_, i) => [0, 1, 2, 2, 1, 0][i % 6] === index - 1);
  for (const index of [1, 2, 3]) ask('GroupsHandler.setGroupTeams', { id, index, heroes: lineUp(third(index))! });
}

/** The lowest is always next. */
export function train(): void {
  const done = new Set<HeroRecord>();
  for (let next: HeroRecord | undefined; ; ) {
    next = team.filter((hero) => !done.has(hero)).sort((a, b) => a.b[level] - b.b[level])[0];
    if (!next) break;
    const heroPos = posOf(next);
    const row = cfgMgr.getData('HeroLevels')[next.b[level] - 1];
    const risen = row.BreachUp
      ? ask('heroCultivate.makeHeroBreachUp', { heroPos })
      : ask('heroCultivate.makeHeroLevelUp', { heroPos, upNum: 1, addExp: 0 });
    if (risen) continue;
    done.add(next);
    if (next.b[level] >= cfgMgr.getData('HeroLevels').length) lack('top');
    else lack(has(goods.knowledge) < row.UpExp * heroMgr.getHeroSpace(next) ? 'knowledge' : 'breach');
  }
  if (isLazy) return;
  for (const hero of team) {
    for (const skillPos of [1, 0, 2]) while (ask('heroCultivate.makeHeroSkillUp', { heroPos: posOf(hero), skillPos }));
    raiseStar(hero);
  }
  gatherRunes();
  equip();
  if (isOpen('washAttribute')) wash();
  if (isOpen('talent')) teach();
}

/** By other heroes of the same kind, or by souls */
function raiseStar(hero: HeroRecord): void {
  const twins = heroes().filter(
    (other) => !team.includes(other) && !isAway(player, posOf(other)) && String(other.b[ID]) === String(hero.b[ID]),
  );
  const needed = heroMgr.getHeroStarCfg()[hero.b[star] as 0]?.upCostHero ?? Number.POSITIVE_INFINITY;
  const soul = Constant.commonProp[heroMgr.getHeroQuality(hero)];
  const costHeroes = twins.slice(0, needed).map(posOf);
  const souls = needed - costHeroes.length;
  if (souls > has(soul)) return;
  const costProps = souls > 0 ? { [soul]: souls } : {};
  if (ask('heroCultivate.makeHeroStarUp', { heroPos: posOf(hero), costHeroes, costProps }))
    news.push(`star ${nameOf(hero)}`);
  else lack('stars');
}

/** Makes runes of fragments, puts on the best, and strengthens them with the rest. */
function gatherRunes(): void {
  const { createRuneProb, maxNum } = runeMgr.settings.MakeRune.Settings;
  for (const fragment of Object.keys(createRuneProb)) {
    const batch = Math.floor(maxNum / runeMgr.countExpectedRunes({ [fragment]: 1 }));
    while (has(fragment) >= batch && ask('runeCultivate.createRunes', { costProps: { [fragment]: batch } }))
      feedRunes();
  }
  feedRunes();
  for (const hero of team) {
    for (const [ore, exp] of Object.entries(heroMgr.getHeroRuneFix().propExp)) {
      const missing = Math.ceil((heroMgr.getHeroRuneMaxExp(hero) - hero.b[runeFix]) / exp);
      const count = Math.min(missing, has(ore));
      if (count > 0) ask('heroCultivate.addHeroRuneFix', { heroPos: posOf(hero), costProps: { [ore]: count } });
    }
  }
}

function feedRunes(): void {
  const { heroPos, direc, star: stars, level: runeLevel, bagPos: place } = runeIndex;
  const free = () => player.runeBag.runes.flatMap((rune) => (rune && rune.b[heroPos] === null ? rune : []));
  for (const rune of free().sort((a, b) => b.b[stars] - a.b[stars])) {
    const worn = (hero: HeroRecord) => runesOf(hero).find((each) => each.b[direc] === rune.b[direc])?.b[stars] ?? 0;
    const weakest = team.toSorted((a, b) => worn(a) - worn(b))[0];
    if (weakest && worn(weakest) < rune.b[stars])
      ask('heroCultivate.heroRunesEquip', {
        heroPos: posOf(weakest),
        runePos: rune.b[place],
        runeDirec: rune.b[direc],
      });
  }
  for (const rune of team.flatMap(runesOf).sort((a, b) => a.b[runeLevel] - b.b[runeLevel])) {
    const costRunes = free()
      .slice(0, MOST_FOOD)
      .map((each) => each.b[place]);
    if (costRunes.length < MOST_FOOD) return;
    ask('runeCultivate.strengthRune', { runePos: rune.b[place]!, costRunes, costProps: {} });
  }
}

function equip(): void {
  for (const thing of player.equipBag.equips) {
    if (!thing || thing.hPos !== null) continue;
    const wears = (hero: HeroRecord) =>
      [0, 1].some(
        (usePos) =>
          typeof hero.e?.[usePos] !== 'number' &&
          ask('heroCultivate.heroPutEquip', { heroPos: posOf(hero), usePos, equipBagPos: thing.bPos! }),
      );
    team.some(wears);
  }
}

/** What the scrolls for a single attribute and those for all give on average */
const scrolls: ['resetHeroSingleAttri' | 'resetHeroAllAttris', Record<number, number>][] = [
  ['resetHeroSingleAttri', { 9305: 130, 9304: 120, 9303: 110, 9302: 100, 9301: 88 }],
  ['resetHeroAllAttris', { 9310: 130, 9309: 120, 9308: 110, 9307: 100, 9306: 88 }],
];

/** Those who are below what a scroll promises, the weakest first */
function wash(): void {
  for (const [route, hopes] of scrolls) {
    for (const [useProp, hope] of Object.entries(hopes).reverse()) {
      for (let tries = 0; tries < 20 && has(useProp) > 0 && has(goods.gold) > 30_000; tries++) {
        const weakest = team.toSorted((a, b) => sum(a.a) - sum(b.a))[0];
        if (sum(weakest.a) / weakest.a.length > hope) break;
        if (!ask(`heroCultivate.${route}`, { heroPos: posOf(weakest), useProp })) break;
      }
    }
  }
}

function teach(): void {
  const books = Object.keys(data.PropsBag).filter((id) => Number(id) > 1000 && Number(id) < 3000 && has(id) > 0);
  const known = (hero: HeroRecord) => hero.t.filter(Boolean).length;
  for (const usePropID of books) {
    const bearer = team.toSorted((a, b) => known(a) - known(b))[0];
    if (known(bearer) < 5 && has(goods.gold) > 10_000)
      ask('heroCultivate.giveHeroNewTalent', { heroPos: posOf(bearer), usePropID });
  }
}
