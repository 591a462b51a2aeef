/**
 * Heroes made from seeds: offers for hire, shop heroes, heroes of the field, the rolls of enemies, heroes of events.
 * The server makes the same heroes from the same seeds: the order of the draws and their slots must hold.
 */
import { cfgMgr } from '../cfgMgr';
import { Constant, DIAMONDS, SEEDTYPE } from '../constants';
import type { EnemyRecord } from '../gateData';
import { managers } from '../managers';
import { methodsOf } from '../methods';
import type { HeroRecord } from '../records';
import { drawByWeight, pickByWeight } from '../seededPick';
import { tiersOf } from '../store/catchSlots';
import { dataMgr } from '../store/dataMgr';
import { sum } from '../sum';
import { toolMgr } from '../toolMgr';
import type { HeroMgr } from './heroMgr';
import type {
  AreaHeroes,
  EventHeroData,
  FieldHeroSettings,
  FieldType,
  Grade,
  GradeRow,
  HireOdds,
  Quality,
  RolledAttri,
} from './heroRows';
import { runeMgr } from './runeMgr';

/** A hero of the field, with the seeds that it was made from. */
interface FieldHero {
  heroData: HeroRecord;
  seedArry: number[];
}

/** A net in a catch slot */
export interface CatchNet<Hero extends FieldHero = FieldHero> {
  type: number;
  isCatch: boolean;
  idleHero?: Hero | null;
}

/** Hero qualities and talent qualities that nets of each digit take; null takes any. */
const netHeroes: Record<number, string[] | null> = { 1: null, 2: ['SR', 'SSR'], 3: ['SSR'] };
const netTalents: Record<number, string[] | null> = { 1: null, 2: ['SR', 'SSR', 'UR'], 3: ['SSR', 'UR'], 4: ['UR'] };

/** Enemies draw their rolls in this order, which is not that of a record. */
const enemyRollOrder: RolledAttri[] = ['HP', 'PATT', 'MATT', 'SPD', 'PDEF', 'MDEF', 'LUCK', 'pCTR'];

/** Of enemies that name none */
export const DEFAULT_SEED = 99999;

const idleSlots = [SEEDTYPE.IDLE_NEW_1, SEEDTYPE.IDLE_NEW_2, SEEDTYPE.IDLE_NEW_3];

function setSeeds(slots: SEEDTYPE[], seeds: number[]): void {
  for (const [index, slot] of slots.entries()) toolMgr.setSeed(slot, seeds[index]);
}

const fieldSettings = (): FieldHeroSettings => cfgMgr.getData('IdleSetting').NewIdleCatchHero.Settings;

const drawRoll = ({ range: [low, high] }: GradeRow, slot: SEEDTYPE): number =>
  Math.floor(toolMgr.seededRandom(slot) * (high - low) + low);

export const heroGeneration = methodsOf<HeroMgr>()({
  /** Draws the hero's eight rolls, none below the grade given. */
  randHeroAttris(hero: HeroRecord, lowest: Grade, slot: SEEDTYPE): void {
    let start = ['D', 'C', 'B', 'A'].indexOf(lowest);
    if (start < 0) {
      console.error('No lowest grade of rolls:', lowest);
      start = 0;
    }
    const grades = cfgMgr.getAttriQualities().slice(start, 7);
    const weights = grades.map((grade) => grade.probValue);
    hero.a = hero.a.map(() => drawRoll(grades[drawByWeight(weights, slot)], slot));
  },

  /** An offer of the hire list, from its four seeds. The offer's currency is the next draw of `HOTEL_HIRE_HERO`. */
  getAHireHero(seeds: number[]): HeroRecord {
    const slot = SEEDTYPE.HOTEL_HIRE_HERO;
    setSeeds([slot, ...idleSlots], seeds);

    const { hireHeroProb, hireHeroQuality } = this.getHireOdds();
    const picked = drawByWeight(hireHeroProb, slot);
    const hero = this.drawHotelHero(hireHeroQuality[picked] ?? 'N', slot);

    const odds = this.settings.HeroTalentsHotel.Settings;
    this.randHeroTalents(hero, odds, slot);
    const { HireHeroLeastTalents, HireHeroCertainNum, HireHeroCertainQuality } = this.settings.HotelDrawInfo.Settings;
    this.adjustHeroTalents(hero, HireHeroLeastTalents, HireHeroCertainNum, HireHeroCertainQuality, odds, slot);
    return hero;
  },

  /** Weights of the qualities for hire: a new player has its own, friends of the adventurers get better ones. */
  getHireOdds(): HireOdds {
    const odds = this.settings.HotelHireHero.Settings;
    if (dataMgr.getPropNumById(Constant.MAIN_PROGRESS) <= 5) return odds[2];
    const buff = dataMgr.getPlayerOBuff('adventurers', 'OB117') ?? dataMgr.getPlayerOBuff('adventurers', 'OB127');
    const bonus: Partial<Record<Quality, number>> = buff?.qArray ?? {};
    const { hireHeroProb, hireHeroQuality } = odds[0];
    return {
      hireHeroQuality,
      hireHeroProb: hireHeroProb.map((weight, index) => {
        const extra = bonus[hireHeroQuality[index]];
        return extra === undefined ? weight : Math.floor(weight * (1 + extra));
      }),
    };
  },

  /** The random hero of a shop cell or of an achievement. */
  getAAchiveHero(quality: Quality, seed: number): HeroRecord {
    const slot = SEEDTYPE.hero;
    toolMgr.setSeed(slot, seed);
    const hero = this.drawHotelHero(quality, slot);
    this.randHeroTalents(hero, this.settings.HeroTalents.Settings, slot);
    return hero;
  },

  drawHotelHero(quality: Quality, slot: SEEDTYPE): HeroRecord {
    const heroes = this.settings.HotelDrawHeroes.Settings[quality];
    const hero = this.getRawHeroData(heroes[Math.floor(toolMgr.seededRandom(slot) * heroes.length)], 0, 1);
    this.randHeroAttris(hero, this.settings.HotelDrawInfo.Settings.HireHeroQuality, slot);
    return hero;
  },

  /** An enemy's rolls by name. */
  ouputOriAttri(seed: number): Record<RolledAttri, number> {
    toolMgr.setSeed(SEEDTYPE.hero, seed);
    const grades = this._getAllSttriGuality();
    return Object.fromEntries(enemyRollOrder.map((attri) => [attri, drawRoll(grades[attri], SEEDTYPE.hero)])) as Record<
      RolledAttri,
      number
    >;
  },

  _getAllSttriGuality(): Record<RolledAttri, GradeRow> {
    const total = sum(cfgMgr.getAttriQualities().map((grade) => grade.probValue));
    return Object.fromEntries(
      enemyRollOrder.map((attri) => [attri, this._getQuality(toolMgr.seededRandom(SEEDTYPE.hero) * total)]),
    ) as Record<RolledAttri, GradeRow>;
  },

  _getQuality(value: number): GradeRow {
    const grades = cfgMgr.getAttriQualities();
    return grades[
      pickByWeight(
        grades.map((grade) => grade.probValue),
        value,
      )
    ];
  },

  /** A hero that roams an idle area, from three seeds, and its price. */
  getAOnlineIdleHero_new(
    area: { Heroes: AreaHeroes },
    type: FieldType,
    seeds: number[],
  ): { heroData: HeroRecord; currency: number; cost: number } {
    const { totalProb, ...settings } = fieldSettings();
    const [slot1, slot2, slot3] = idleSlots;
    setSeeds(idleSlots, seeds);

    const { prob, quality } = settings.onLineHeroQuality[type];
    const drawn = quality[drawByWeight(prob, slot1, totalProb)];
    const found = [drawn, 'N', 'R', 'SR', 'SSR'].find((name) => area.Heroes[name as Quality]) as Quality;
    const { prob: heroProb, heroes } = area.Heroes[found]!;
    const heroData = this.getRawHeroData(heroes[drawByWeight(heroProb, slot2, totalProb)], 0, 1);
    this.setOnlineIdleHeroAttris(heroData, settings.idleHeroType[type]);
    this.setOnlineIdleHeroTalents(heroData, settings.idleHeroType[type]);

    const { currencyType, ...currencyOdds } = settings.outLineHeroCurrency;
    const currency = currencyType[drawByWeight(currencyOdds[found] ?? [], slot3, totalProb)] ?? DIAMONDS;
    return { heroData, currency, cost: this.calHeroPrice(heroData, currency) };
  },

  setOnlineIdleHeroAttris(hero: HeroRecord, { prob }: FieldHeroSettings['idleHeroType'][FieldType]): void {
    const { totalProb } = fieldSettings();
    const slot = SEEDTYPE.IDLE_NEW_1;
    hero.a = hero.a.map((roll) => {
      const grade = cfgMgr.getAttriQualities()[drawByWeight(prob, slot, totalProb)];
      return grade ? drawRoll(grade, slot) : roll;
    });
  },

  setOnlineIdleHeroTalents(hero: HeroRecord, odds: FieldHeroSettings['idleHeroType'][FieldType]): void {
    const { totalProb } = fieldSettings();
    const slot = SEEDTYPE.IDLE_NEW_3;
    const count = Math.max(0, drawByWeight(odds.TalentNumProbs, slot, totalProb));
    this.setHeroTalents(hero, this.getRandomTalents(hero, count, [], odds, slot));
  },

  /** Whether a net takes the hero. One that was bought before springs every net that suits it, and none takes it. */
  fliterOnHookHero<Hero extends FieldHero>(hero: Hero, nets: CatchNet<Hero>[]): boolean {
    for (const net of nets) {
      if (net.isCatch || !this.suitsNet(hero.heroData, net.type)) continue;
      managers.OnHook.setIsCatch(true);
      net.isCatch = true;
      if (managers.OnHook.judgeSaveSeedList(hero.seedArry)) {
        net.idleHero = hero;
        return true;
      }
    }
    return false;
  },

  /** Whether nets of a kind are for such heroes. */
  suitsNet(hero: HeroRecord, type: number): boolean {
    const [heroTier, talentTier] = tiersOf(type);
    const heroes = netHeroes[heroTier];
    const talents = netTalents[talentTier];
    if (heroes === undefined || talents === undefined) return false;
    const isWanted = !heroes || heroes.includes(this.getHeroQuality(hero));
    return isWanted && (!talents || this.getTalentRows(hero.t).some(({ Quality }) => talents.includes(Quality)));
  },

  /** An enemy, in full command of its runes. */
  getEnemyHero({ ID, starLevel, level, skillLevel, talents, attriRandSeed, runes }: EnemyRecord): HeroRecord {
    const hero = this.getRawHeroData(ID, starLevel, level);
    const index = this.getDataDes();
    hero.b[index.runeFix] = this.getHeroRuneMaxExp(hero);
    hero.s = skillLevel;
    hero.t = talents.map(Number);
    for (const [attri, roll] of Object.entries(this.ouputOriAttri(attriRandSeed || DEFAULT_SEED))) {
      hero.a[index[attri as RolledAttri]] = roll;
    }
    hero.r = runeMgr.countRunesList(runes);
    return hero;
  },

  /** Completes the raw record of a hero that an event of the endless run brings. */
  getEventHero(hero: HeroRecord, data: EventHeroData): HeroRecord {
    const index = this.getDataDes();
    hero.t = [...data.talents];
    hero.s = [6, 6, 6];
    hero.b[index.runeFix] = this.getHeroRuneMaxExp(hero);
    for (const [attri, roll] of Object.entries(data.attris)) hero.a[index[attri as RolledAttri]] = roll;
    const { type, star, level, seed } = data.runes;
    const rune = { type, starLevel: star, strengthLevel: level, randSeed: seed };
    hero.r = runeMgr.countRunesList([rune, rune, rune, rune]);
    return hero;
  },
});
