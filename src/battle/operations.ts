/** What a skill does where it hits: the operations that its row names in `Cal`. */
import { passive, status } from '../buffs/ids';
import { cfgMgr } from '../core/cfgMgr';
import { summonedType } from '../core/constants';
import { toolMgr } from '../core/toolMgr';
import { calObject, type HitRecord } from './calObject';
import type { AttriName } from './hero/attributes';
import { getSumPos, judgeIsAttackRange } from './hero/geometry';
import { enemiesOf } from './hero/targeting';
import type { heroObject } from './heroObject';
import type { skillObject } from './skillObject';
import type { Cell } from './vocabulary';

type Operation = (skill: skillObject, argument: any, heroes: heroObject[], cells: Cell[]) => void;

/** A number, or the name of one of the skill's values. */
type Amount = number | string;

/** How a skill gives a buff. */
interface GivenBuff {
  /** Chance per mille, which the caster's luck scales */
  prob: Amount;
  /** Value that becomes the buff's damage */
  effectV?: string;
  /** Attribute to the value that changes it; "calProb" is per mille of what the target has */
  attri?: Record<string, string>;
  layer?: Amount;
  [more: string]: any;
}

export const operations: Record<string, Operation> = {
  damage,
  damage1: damage,
  effectDamage: (skill, list, heroes) => strikeAll(skill, list, heroes),
  /** The first entry only says what the skill is. */
  cure: (skill, list, heroes) => strikeAll(skill, list.slice(1), heroes),
  totalDamage,
  addBuff,
  steal,
  lightning,
  summoning,

  poison(skill, [kind], [target]) {
    if (!target) {
      console.error('!!');
      return;
    }
    if (target.getBuffMaster().isHaveBuff(status.poison)) return;
    const { Value } = skill.getData();
    const damage = { [kind]: Math.floor(skill.getAddtion(kind) * Value[kind]) };
    target.addHeroBuff(skill.getFrom(), status.poison, { damage, Value, buffData: null, totalTime: null });
  },

  armedMight(skill) {
    const owner = skill.getFrom();
    const { calProb, calProb1 } = skill.getData().Value;
    owner.addHeroBuff(owner, status.stance, { damage: {}, Value: { calProb, calProb1 }, buffData: {}, totalTime: 0 });
  },

  holyGuard(skill) {
    const owner = skill.getFrom();
    owner.addHeroBuff(owner, passive.holyGuard, { damage: {}, isOnSkill: true, Value: {}, buffData: {}, totalTime: 0 });
  },

  toSelf(skill, own) {
    for (const name of Object.keys(own)) {
      if (onSelf.includes(name)) operations[name](skill, own[name], [skill.getFrom()], []);
    }
  },
};

const onSelf = ['damage', 'damage1', 'effectDamage', 'addBuff'];

// Hits

/** Amounts from the value names of an argument list, times the owner's attributes; its records are extra keys. */
function countDamageAndExtra(skill: skillObject, list: (string | Record<string, any>)[]): HitRecord {
  const { Value } = skill.getData();
  const damage: Record<string, number> = {};
  const extra: Record<string, any>[] = [];
  for (const entry of list) {
    if (typeof entry !== 'string') {
      extra.push(entry);
      continue;
    }
    const kind = toolMgr.getTypeString(entry)!;
    damage[kind] = (damage[kind] ?? 0) + skill.getAddtion(kind) * Value[entry];
    if (Number.isNaN(damage[kind])) {
      console.error('伤害错误!!!!!!');
      damage[kind] = 1;
    }
  }
  return { damage, extra };
}

function strike(skill: skillObject, list: any[], target: heroObject | Cell, share?: number): void {
  calObject.getCalObject().initCal(skill, target, countDamageAndExtra(skill, list), share);
}

function strikeAll(skill: skillObject, list: any[], heroes: heroObject[], share?: number): void {
  for (const hero of heroes) if (hero.getIsAlive()) strike(skill, list, hero, share);
}

/** A hero that covers several cells of an area is hit once for each. */
function damage(skill: skillObject, list: any[], heroes: heroObject[], cells: Cell[]): void {
  strikeAll(skill, list, heroes);
  for (const cell of cells) strike(skill, list, cell);
}

/** One blow shared among all targets. */
function totalDamage(skill: skillObject, list: any[], heroes: heroObject[], cells: Cell[]): void {
  const all = skill.aimsHeroArray;
  strikeAll(skill, list, skill.handleType === 'fly' ? heroes.slice(0, 1) : all, 1000 / all.length);
  const battle = skill.getFrom().getBattleMgr();
  for (const { x, y } of cells) {
    const hero = battle?.getMapCell(x, y);
    if (hero && takesShare(skill, hero)) strikeAll(skill, list, [hero], 1000 / cells.length);
  }
}

function takesShare(skill: skillObject, hero: heroObject): boolean {
  const isMate = hero.getTeam() === skill.getFrom().getTeam();
  switch (skill.getData().Aim.seek) {
    case 'mate':
    case 'onlyMate':
      return isMate;
    case 'enemy':
    case 'enemySelf':
      return !isMate;
    case 'all':
    case 'allNoSelf':
      return true;
    default:
      return false;
  }
}

// Buffs

/** Whole-number ids come first, then the others as the row writes them; every target is rolled for, the dead too. */
function addBuff(skill: skillObject, buffs: Record<string, GivenBuff>, heroes: heroObject[]): void {
  for (const id of Object.keys(buffs)) {
    for (const hero of heroes) {
      const chance = skill.getFrom().getLuckFixCalProb(numberOf(skill, buffs[id].prob));
      if (chance / 1000 >= draw(skill, 'addBuff')) giveBuff(skill, id, buffs[id], hero);
    }
  }
}

function giveBuff(skill: skillObject, id: string, given: GivenBuff, hero: heroObject): void {
  const { Value } = skill.getData();
  const damage: Record<string, number> = {};
  if (given.effectV) {
    const kind = toolMgr.getTypeString(given.effectV)!;
    damage[kind] = Value[given.effectV] * skill.getAddtion(kind);
  }
  const attri: Record<string, number> = {};
  for (const [name, key] of Object.entries(given.attri ?? {})) {
    const isShare = key === 'calProb';
    attri[name] = Math.floor(isShare ? (Value[key] / 1000) * hero.getBattleAttris()[name as AttriName] : Value[key]);
    if (Number.isNaN(attri[name])) console.error('!!!buff属性错误');
  }
  const buffData = typeof given.layer === 'string' ? { ...given, layer: Value[given.layer] } : given;
  hero.addHeroBuff(skill.getFrom(), id, { damage, Value, buffData, totalTime: Value.totalTime, attri });
}

// Theft

/** Takes from each target and gives to the owner; the first roll that fails ends it for all that are left. */
function steal(
  skill: skillObject,
  [attribute, chance, taken, given]: [string, Amount, Amount, Amount],
  heroes: heroObject[],
): void {
  for (const hero of heroes) {
    if (numberOf(skill, chance) / 1000 < draw(skill, 'steal')) return;
    const take = Math.ceil(stolen(skill, attribute, taken, hero));
    const give = Math.ceil(stolen(skill, attribute, given, hero));
    moveAttribute(skill.getFrom(), hero, attribute, take, give);
  }
}

function stolen(skill: skillObject, attribute: string, amount: Amount, hero: heroObject): number {
  if (typeof amount === 'number') return amount;
  const value = numberOf(skill, amount);
  const kind = toolMgr.getTypeString(amount)!;
  if (kind === 'calValue') return value;
  if (kind !== 'calProb') return value * skill.getAddtion(kind);
  return attribute === 'EV' ? Math.floor(((value / 1000) * hero.getBattleAttris().EV) / 60) : 0;
}

function moveAttribute(owner: heroObject, hero: heroObject, attribute: string, take: number, give: number): void {
  switch (attribute) {
    case 'Shield':
      if (give > 0) owner.addShield(owner, give);
      if (take > 0) hero.addShield(owner, take);
      break;
    case 'actionValue':
    case 'EV':
      hero.updateAttri(attribute, -60 * take);
      owner.updateAttri(attribute, 60 * give);
      break;
    case 'HP':
      owner.updateHP(null, give);
      owner.statisticsTreatment(give, 'calPCu');
      owner.showHeal(give, 'calPCu', false);
      break;
    default:
      if (give !== 0) {
        owner.receiveAttriEffect(attribute);
        owner.addHeroBuff(owner, status.anyAttribute, { attri: { [attribute]: give }, totalTime: 0 });
      }
      if (take !== 0) hero.addHeroBuff(owner, status.anyAttribute, { attri: { [attribute]: -take }, totalTime: 0 });
  }
}

// Chains

/** Jumps on from the hero just struck. All links share the skill's record, which counts them. */
function lightning(skill: skillObject, [chance, links]: [Amount, string], [struck]: heroObject[]): void {
  const owner = skill.getFrom();
  const data = skill.getData();
  data.curlink ??= 0;
  data.lastTarget ??= [];
  data.lastTarget.push(struck);
  if (!(data.curlink < data.Value[links])) return;
  const isLinked = linkChance(skill, chance) >= draw(skill, 'lightning');
  if (!isLinked || !owner.getBattleMgr()) return;

  const reach = owner.getHeroAttackRange(data.Value.Range);
  const inReach = enemiesOf(owner).filter(
    (hero) => hero.getIsAlive() && judgeIsAttackRange(struck, hero, reach) && !data.lastTarget!.includes(hero),
  );
  const [next] = owner.random(inReach, 1);
  if (!next) return;
  data.curlink++;
  skill.linkTo(next);
}

function linkChance(skill: skillObject, chance: Amount): number {
  if (typeof chance === 'number') return chance / 1000;
  const { calProb, certainProb } = skill.getData().Value;
  if (chance === 'calProb') return skill.getFrom().getLuckFixCalProb(calProb) / 1000;
  return chance === 'certainProb' ? certainProb / 1000 : 0;
}

// Summons

function summoning(skill: skillObject, [count, first, secondChance, second]: [string, string, string, string]): void {
  const { Value } = skill.getData();
  for (let i = 0; i < Value[count]; i++) {
    const isSecond =
      Value[secondChance] && draw(skill, 'summoning') <= skill.getFrom().getLuckFixCalProb(Value[secondChance]) / 1000;
    summon(skill.getFrom(), isSecond ? second : first);
  }
}

/** Beside the owner; where there is no room nobody comes. */
function summon(owner: heroObject, id: string): void {
  const battle = owner.getBattleMgr();
  const place = battle && getSumPos(owner, cfgMgr.getHeroesInofById(id).Size, battle, owner.isFaceNorth(), true);
  if (place) owner.summon(owner.getSummonHeroData(id, true), place, summonedType.fail);
}

// Numbers

const numberOf = (skill: skillObject, amount: Amount): number =>
  typeof amount === 'number' ? amount : skill.getData().Value[amount];

/** A draw of exactly 0 counts as 1, so that only a certain chance succeeds on it; so does one without a battle. */
const draw = (skill: skillObject, label: string): number => skill.getFrom().getBattleMgr()?.seededRandom(label) || 1;
