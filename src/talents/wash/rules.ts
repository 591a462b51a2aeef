/** The rules by which heroes are washed and given talents: what it costs, what is refused, where a new talent shows. */
import { cfgMgr } from '../../core/cfgMgr';
import { SEEDTYPE } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { Grade, TalentQuality } from '../../core/models/heroRows';
import type { HeroRecord, Maybe } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';

/** What can be done to a hero, by the page's tabs: one attribute washed or all, a talent implanted or replaced. */
export const WashTab = { single: '0', all: '1', implant: '2', replace: '3' } as const;
export type WashTab = (typeof WashTab)[keyof typeof WashTab];

export const MOST_TALENTS = 6;
/** "超凡之心" beats only in plain heroes. */
const HUMBLE_HEART = 2010;

// Attributes

/** From the least roll that a scroll or tome can give to the greatest. */
export function getPropRange(prop: number): [low: number, high: number] {
  const { singleAttri, allAttris } = heroMgr.settings.HeroRandAttri.Settings;
  const grades = Object.keys(singleAttri[prop] ?? allAttris[prop]!) as Grade[];
  const rangeOf = (grade: Grade) => cfgMgr.getAttriQualities().find(({ quality }) => quality === grade)!.range;
  return [rangeOf(grades[0]!)[0], rangeOf(grades.at(-1)!)[1]];
}

// Talents

export const isLeaderTalent = (talent: number): boolean => talent < 30;
/** A leader talent is a family of its own. */
export const familyOf = (talent: number): number => (isLeaderTalent(talent) ? talent : talent - (talent % 10));

export const qualityOf = (talent: number): TalentQuality => cfgMgr.getTelentByID(talent).Quality;
export const pointsOf = (talent: number): number => heroMgr.settings.TalentPoints.Settings[qualityOf(talent)];

export const isTooHumbleFor = (hero: HeroRecord, talent: number): boolean =>
  familyOf(talent) === HUMBLE_HEART && ['SR', 'SSR', 'UR'].includes(heroMgr.getHeroQuality(hero));

/** Whether it is one of these days, the last one included. */
export const isWithin = ([first, last]: [string, string]): boolean =>
  dataMgr.isWithinInterval(dataMgr.getTime(), first, last, true);

/** For some days implants are taken back at a discount. */
export const isActiveTime = (): boolean => isWithin(heroMgr.settings.GiveHeroTalent.Settings.favorableRebackTime);
/** For some days talents are replaced at a discount. */
export const isActiveTime_replaceFavorable = (): boolean =>
  isWithin(heroMgr.settings.HeroRollback.Settings.replaceFavorableTime);

/** The hero has been changed by the game's makers, and can be given back. */
export const isFallBackHero = ({ b }: HeroRecord): boolean =>
  heroMgr.settings.HeroRollback.Settings.heroRollbackPlayer.includes(String(b[heroMgr.getDataDes().ID]));

/** Diamonds to take an implanted talent back */
export function withdrawCost(hero: HeroRecord, talent: number): number {
  const { rebackTalent, favorableReback } = heroMgr.settings.GiveHeroTalent.Settings;
  const { base, add } = rebackTalent[qualityOf(talent)];
  const price = base + add * heroMgr.getHeroSpace(hero) ** 1.4;
  return Math.round(price * (isActiveTime() ? favorableReback : 1));
}

/** Diamonds to put a talent in another one's place */
export function replaceCost(talent: number): number {
  const { permutationValue, replaceFavorable } = heroMgr.settings.HeroRollback.Settings;
  const discount = isActiveTime_replaceFavorable() ? Number(replaceFavorable) : 1;
  return Math.round(permutationValue[qualityOf(talent)] * discount);
}

// Why a talent can't be given; nothing where it can

const HUMBLE = '超凡之心不可给R级以上英雄使用!!';

/** Asked before a book is chosen */
export const refuseImplants = (hero: HeroRecord): string | undefined =>
  isActiveTime() && isFallBackHero(hero) ? '回退期间该英雄不可以植入天赋' : undefined;

export function refuseReplacements(hero: HeroRecord): string | undefined {
  const { permutationMark, talentrollback } = heroMgr.settings.HeroRollback.Settings;
  const score = heroMgr.getTalentScore(hero);
  const isFavoured = isActiveTime_replaceFavorable() && heroMgr.haveTalent(hero, talentrollback);
  return isFavoured || score >= permutationMark
    ? undefined
    : `当前天赋得分:${score} ,不足${permutationMark}分无法置换天赋`;
}

export function refuseImplant(hero: HeroRecord, book: number): string | undefined {
  if (isTooHumbleFor(hero, book)) return HUMBLE;
  const same = hero.t.find((talent) => talent && familyOf(talent) === familyOf(book));
  if (!same) return undefined;
  if (isLeaderTalent(book)) return '无法使用相同或低级天赋进行植入';
  return book % 10 > same % 10 ? undefined : '相同或低级天赋不可洗练';
}

/** `place` is that of the talent to be replaced. */
export function refuseReplacement(hero: HeroRecord, book: number, place: number | null): string | undefined {
  if (place === null) return '请选择需要被置换的天赋!';
  const { permutationMark, talentrollback } = heroMgr.settings.HeroRollback.Settings;
  const isFavoured = isActiveTime_replaceFavorable() && talentrollback.includes(hero.t[place]!);
  if (!isFavoured && heroMgr.getTalentScore(hero) < permutationMark) return '仅修改的天赋可以置换!';
  if (isTooHumbleFor(hero, book)) return HUMBLE;
  for (const [index, talent] of hero.t.entries()) {
    if (!talent) continue;
    if (familyOf(talent) === familyOf(book)) return '存在同类天赋无法置换!';
    if (isLeaderTalent(book) && isLeaderTalent(talent) && index !== place) return '存在团长天赋无法置换!';
  }
  return undefined;
}

// What a new talent changes

/** Whether a new talent came to the others or took a place, and whether it is a leader's. */
export enum TalentWashState {
  addCap,
  changeCap,
  addNor,
  changeNor,
}

export interface TalentWash {
  state: TalentWashState;
  /** Where the talent stands now, −1 for nowhere */
  addIndex: number;
  /** The place on which the change shows */
  randomIndex: number;
}

/** Compares the talents before and after a book was used. */
export function judgeWashTalentState(book: number, before: Maybe<number>[], after: Maybe<number>[]): TalentWash {
  const isLeader = isLeaderTalent(book);
  const addIndex = after.indexOf(book);
  const firstFree = before.findIndex((talent) => !talent);
  const drawFree = () =>
    Math.floor(toolMgr.seededRandom(SEEDTYPE.defult, firstFree < 0 ? before.length : firstFree, MOST_TALENTS));
  if (after.length > before.length) {
    const state = isLeader ? TalentWashState.addCap : TalentWashState.addNor;
    return { state, addIndex, randomIndex: drawFree() };
  }
  if (isLeader) return { state: TalentWashState.changeCap, addIndex, randomIndex: addIndex };

  const isSame = (talent: Maybe<number>) => !!talent && familyOf(talent) === familyOf(book);
  const gone = before.findLastIndex((talent) => talent && !isSame(talent) && !after.includes(talent));
  let randomIndex = gone < 0 ? addIndex : gone;
  if (after.length === before.length && before.some(isSame)) {
    randomIndex = after.length < MOST_TALENTS ? drawFree() : MOST_TALENTS - 1;
  }
  return { state: TalentWashState.changeNor, addIndex, randomIndex };
}
