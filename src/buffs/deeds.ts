/** What handlers do over and over: hurt and heal, change attributes, draw, look into hits, send skills off. */
import { calBuffObject } from '../battle/calBuffObject';
import { calObject } from '../battle/calObject';
import { type DamageRecord, isHeal } from '../battle/damage';
import type { AttriName } from '../battle/hero/attributes';
import { getSumPos, judgeIsAttackRange } from '../battle/hero/geometry';
import type { HeroEntry, heroObject } from '../battle/heroObject';
import type { Hit } from '../battle/hit';
import { type SkillSetUp, skillObject } from '../battle/skillObject';
import type { SkillData } from '../battle/skillRows';
import type { Point } from '../battle/view';
import { Constant, summonedType } from '../core/constants';
import type { Sums } from './buffMaster';
import type { buffObject } from './buffObject';
import { type BuffApplication, providerType } from './buffRow';
import { status } from './ids';

/** Every draw moves the battle's generator, so one is made even where its result will not matter. */
export const draw = (buff: buffObject, label: string): number => buff.battleMgrObj.seededRandom(label);

/** Draws for a chance per mille; an equal draw succeeds too. */
export const succeeds = (buff: buffObject, label: string, chance: number): boolean =>
  draw(buff, label) <= chance / 1000;

// Damage and healing

/** Resolves amounts on a hero at once, as the deed of whoever gave the buff; without a buff it is nobody's. */
export function deal(buff: buffObject | null, target: heroObject, damage: DamageRecord): void {
  calBuffObject.getCalBuffObject().initCalBuff(buff, target, { damage });
}

export const heal = (buff: buffObject | null, target: heroObject, amount: number): void =>
  deal(buff, target, { calMCu: amount });

// Hits under way

/** A hit of a skill, not of another buff. */
export const isSkillHit = (hit: Hit | null | undefined): hit is calObject => hit instanceof calObject;

export const isNormalAttack = (hit: calObject): boolean => hit.getCalOnwer().getData().Type === 'normal';

/** The change that a hit is about to make is damage, not a heal or a word such as "Miss". */
export const isLoss = (change: number | string): change is number => typeof change === 'number' && change < 0;

/** The hit is to deal damage, not only to heal. */
export const hurts = (hit: Hit): boolean => Object.keys(hit.getDamageValue()).some((kind) => !isHeal(kind));

/** The hit is to heal, if not only that. */
export const heals = (hit: Hit): boolean => Object.keys(hit.getDamageValue()).some(isHeal);

/** What a finished hit dealt of each kind of damage; heals and misses are none. */
export const getWounds = (hit: calObject): number[] =>
  Object.values(hit.getFinalyDamage()).filter((result) => typeof result === 'number' && result > 0) as number[];

/** Voids all damage of a hit that is not resolved yet; its heals stay. */
export function voidDamage(hit: Hit): void {
  const damage = hit.getDamageValue();
  for (const kind of Object.keys(damage)) if (!isHeal(kind)) damage[kind] = 'Invincible';
}

/** Multiplies every amount of a hit that is not resolved yet, heals included. */
export function scaleDamage(hit: Hit, factor: number): void {
  const damage = hit.getDamageValue();
  for (const [kind, amount] of Object.entries(damage)) if (typeof amount === 'number') damage[kind] = amount * factor;
}

/** Gives whom a hit strikes a status, as the deed of the buff's hero. */
export const afflict = ({ selfHero }: buffObject, hit: Hit, id: string, given: BuffApplication): void =>
  hit.getAimHero().addHeroBuff(selfHero, id, given);

/** Leaves a wound that heals badly, where a hit deals damage: by so much per mille, for the seconds of the row. */
export function leaveWound(buff: buffObject, hit: Hit, Value: Record<string, number>, pHPReduction: number): void {
  const totalTime = Value.calTime * Constant.PerSecondFrame;
  if (hurts(hit)) afflict(buff, hit, status.openWound, { Value, totalTime, attri: { pHPReduction } });
}

// Attributes

/** Adds up what each giver of a buff said. One that named no amount spoils the sum. */
export const sumOfGivers = (buff: buffObject, amount: (given: BuffApplication) => number | undefined): number =>
  buff.getBuffVilues().reduce((sum, { param }) => sum + Number(amount(param)), 0);

/** Sets what the buff adds to attributes of its hero. */
export function changeAttris(buff: buffObject, changes: Sums, provider = providerType.SKILL): void {
  for (const name in changes) buff.setBuffAttri(name, changes[name]);
  buff.sendBuffAttri(provider);
}

/** The same, and the hero gathers its attributes anew as soon as the buff goes. */
export function lendAttris(buff: buffObject, changes: Sums, provider = providerType.SKILL): void {
  changeAttris(buff, changes, provider);
  buff.delCallBack = () => {
    for (const name in changes) buff.setBuffAttri(name, 0);
    buff.sendBuffAttri(provider);
  };
}

/** Shows on a hero which of its attributes change. */
export const showAttris = (hero: heroObject, ...names: string[]): void => {
  for (const name of names) hero.receiveAttriEffect(name);
};

/** Changes attributes for all to see. */
export function changeVisibly(buff: buffObject, changes: Sums, provider = providerType.SKILL): void {
  showAttris(buff.selfHero, ...Object.keys(changes));
  changeAttris(buff, changes, provider);
}

/** What the buff has given so far, and more. */
export const sumUp = ({ param }: buffObject, more: Sums): Sums =>
  Object.fromEntries(Object.entries(more).map(([name, gain]) => [name, (param[name] || 0) + gain]));

/** A share, per mille, of an attribute as the buff's hero had it before the battle. */
export const preBattleShare = ({ selfHero }: buffObject, rate: number, name: AttriName): number =>
  (rate / 1000) * selfHero.getPreBattleAttri(name);

/** All that a hero fights with. */
const fighting = ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'SPD', 'pCTR', 'LUCK'] as const;

/** A share of everything that the hero has by itself. */
export function shareOfAll({ selfHero }: buffObject, share: number): Sums {
  const own = selfHero.getBasicAttris();
  return Object.fromEntries(fighting.map((name) => [name, Math.floor(share * own[name])]));
}

export const growAll = (buff: buffObject, share: number, provider = providerType.SKILL): void =>
  changeVisibly(buff, shareOfAll(buff, share), provider);

/**
 * How many times a hero has lost a share of its hit points. With binary fractions some rates count one time less than on
 * paper; every client reckons so.
 */
export const countLost = (hero: heroObject, share: number): number =>
  Math.floor((1 - hero.getHeroHPRate() / 100) / share);

// Control, death and rank

/** A hidden hero can't be aimed at. */
export function setHidden(hero: heroObject, isHidden: boolean): void {
  hero.setSelectable(!isHidden);
  hero.setHeroOpacity(isHidden ? 120 : 255);
}

/** Answers a control that is about to take hold of the buff's hero, whatever other buffs said before. */
export function answerControl(buff: buffObject, isImmune: boolean): void {
  buff.selfHero.setTempConotrollSuccess(!isImmune);
  if (isImmune) buff.addBuffEffect(buff.selfHero, 'attack', true);
}

/** Brings a fallen hero back with so many hit points. */
export function revive(hero: heroObject, hitPoints: number): void {
  hero.updateAttri('curHP', hitPoints);
  hero.setHeroRise();
}

/** Cells within which a hero takes something from its fallen teammates. */
const LEGACY_REACH = 2;

/** Whether a teammate of the buff's hero fell close enough to leave it something. */
export const fellBeside = ({ selfHero }: buffObject, fallen: heroObject): boolean =>
  selfHero.getIsAlive() &&
  fallen !== selfHero &&
  fallen.getTeam() === selfHero.getTeam() &&
  judgeIsAttackRange(selfHero, fallen, LEGACY_REACH);

/** Whether a kill may profit the buff's hero: what it sent off may kill after its own death. */
export function outlives({ selfHero, buffData }: buffObject): boolean {
  const isAlive = selfHero.getIsAlive();
  if (!isAlive) console.log(`${selfHero.getHeroName()} killed after its own death: no ${buffData.Name}`);
  return isAlive;
}

/** Energy for a kill: a share, per mille, of what an energy skill costs. */
export function rewardKill(buff: buffObject, share: number): void {
  const { selfHero } = buff;
  if (outlives(buff)) selfHero.updateAttri('EV', Math.floor((share / 1000) * selfHero.getBasicAttris().ESCost));
}

export const isLeader = (hero: heroObject): boolean => hero.getTeam()?.getTeamLeader() === hero;

// Skills

/** Sends one strike of a skill off; it flies and hits like any other. */
export const send = (setUp: SkillSetUp): skillObject => skillObject.send(setUp);

/** Sends it at a hero. */
export const launch = (
  owner: heroObject,
  skillData: SkillData,
  handleName: string,
  target: heroObject,
  way: { startPos?: Point; targetPos?: Point } = {},
): skillObject => send({ skillOwner: owner, aimsHero: [target], aimsIndex: 0, handleName, skillData, ...way });

// The battle

/**
 * Lets the buff hear what happens to others. Nothing takes that back until the giver's body is collected: one that adds
 * the buff again, or lives on into the next wave, hears everything once more each time.
 */
export function listen(buff: buffObject, event: 'onPeopleDead' | 'onOtherDoSkill'): void {
  buff.battleMgrObj.getBattleEvent().addEventListener(event, buff.buffFrom);
}

/** Calls a hero to where there is room beside its mother, if there is. */
export function summonBeside(
  mother: heroObject,
  entry: HeroEntry,
  size: number,
  showType: summonedType,
  north = mother.isFaceNorth(),
): heroObject | undefined {
  const place = getSumPos(mother, size, mother.getBattleMgr()!, north, false);
  return place ? mother.summon(entry, place, showType) : undefined;
}

/** Calls a copy of a hero to its side, as hurt as it is. */
export function copyBeside(hero: heroObject, entry: HeroEntry): heroObject | undefined {
  const rate = hero.getHeroHPRate();
  const copy = summonBeside(hero, entry, hero.getHeroSize(), summonedType.copy);
  if (!copy) return undefined;
  copy.getHeroData().hp = rate;
  copy.initBloodAndEnergy();
  return copy;
}
