/** Whom a hero can reach, and whom of them its skills pick. The order of candidates decides which hero a draw takes. */
import { status } from '../../buffs/ids';
import { methodsOf } from '../../core/methods';
import type { heroObject } from '../heroObject';
import type { AimRule, SeekKind, SkillData } from '../skillRows';
import { type Cell, Vector2D } from '../vocabulary';
import { judgeIsAttackRange, lowest } from './geometry';

/** The number of targets that takes them all without a draw */
const ALL = 99;

export type Aims = heroObject[] | Cell[];

export const isHeroes = (aims: Aims): aims is heroObject[] => aims.length === 0 || 'heroPos' in aims[0];

/** The whole other team, with the fallen and the hidden. */
export const enemiesOf = (hero: heroObject): heroObject[] =>
  hero.getBattleMgr()?.getOtherTeam(hero.getTeam()!)?.getTeamHeroes() ?? [];

export const targeting = methodsOf<heroObject>()({
  /** Living heroes within range, in the order of their teams. `unselectable` lets hidden enemies in. */
  seekObj(kind: SeekKind, range: number, unselectable = false): heroObject[] {
    const battle = this.getBattleMgr();
    if (!this.team || !battle) return [];
    const mates = this.team.getTeamHeroes();

    switch (this.isConfusion ? 'allNotSelf' : kind) {
      case 'enemy':
        return reached(this, enemiesOf(this), range, unselectable);
      case 'enemySelf': {
        const found = reached(this, enemiesOf(this), range);
        return found.length > 0 ? [...found, this] : found;
      }
      case 'mate':
        return reached(this, mates, range);
      case 'onlyMate':
        return reached(this, without(this, mates), range);
      case 'cureMate':
        return reached(this, hurt(mates), range);
      case 'cureOnlyMate':
        return reached(this, hurt(without(this, mates)), range);
      case 'all': {
        const found = reached(this, battle.getAllHeroes(), range);
        return without(this, found).length > 0 ? found : [];
      }
      case 'allNotSelf':
        return reached(this, without(this, battle.getAllHeroes()), range);
      default:
        return [];
    }
  },

  /** The cells that a skill's range covers with the hero's own bonuses, at least 1. Skills around the hero get half the extra range. */
  getHeroAttackRange(range: number, half = false): number {
    const { addRange, pRange } = this.battleAttris;
    const extra = half ? Math.ceil(addRange / 2) : addRange;
    return Math.max(1, Math.floor(((range + extra) * Math.max(0, pRange)) / 1000));
  },

  /** A skill's targets from where the hero stands now: heroes, or the cells of an area. */
  findAim(skill: SkillData): Aims {
    return this.getIsAlive() ? this[skill.Aim.func](skill) : [];
  },

  some(skill: SkillData): heroObject[] {
    const reach = this.getHeroAttackRange(skill.Value.Range);
    const list = this.methodHandle(skill.Aim.method, skill, this.seekObj(skill.Aim.seek, reach));
    const prior = this.param.setPriorTarget;
    if (list.length > 0 && prior?.getIsAlive() && judgeIsAttackRange(this, prior, reach)) {
      if (list.length < skill.Aim.num!) list.unshift(prior);
      else list[0] = prior;
    }
    if (list.length > 0) {
      const { heroVec } = list[0];
      this.skillFace = new Vector2D(heroVec.x - this.heroVec.x, heroVec.y - this.heroVec.y);
    }
    return list;
  },

  around(skill: SkillData): heroObject[] {
    const reach = this.getHeroAttackRange(skill.Value.Range, true);
    this.skillFace = new Vector2D(0, 1);
    return this.methodHandle(skill.Aim.method, skill, this.seekObj(skill.Aim.seek, reach, true));
  },

  self(): heroObject[] {
    this.skillFace = new Vector2D(0, 1);
    return [this];
  },

  /** Narrows a list by one aim method, or by several in turn. */
  methodHandle(method: AimRule['method'], skill: SkillData, list: heroObject[]): heroObject[] {
    if (!method) return list;
    if (typeof method === 'string') return this[method](list, skill.Aim.num, skill);
    return method.reduce((left, name) => this[name](left, skill.Aim.num, skill), list);
  },

  /** Takes its picks out of the list, but for the last. */
  random(list: heroObject[], n = 1): heroObject[] {
    if (n === ALL || n >= list.length) return list;
    let index = list.findIndex((hero) => hero.buffMaster.isHaveBuff(status.firstTarget));
    if (index < 0) {
      const battle = this.getBattleMgr();
      index = battle ? Math.floor(battle.seededRandom('取随机的英雄', 0, list.length)) : 0;
    }
    const picked = list[index];
    if (n <= 1) return [picked];
    list.splice(index, 1);
    return [picked, ...this.random(list, n - 1)];
  },

  /** Stays with one target for as long as it can be struck. */
  ever(list: heroObject[], n = 1, skill: SkillData): heroObject[] {
    if (list.length === 0) return [];
    const taunting = list.find((hero) => hero.buffMaster.isHaveBuff(status.firstTarget));
    if (taunting) {
      this.param.ever = taunting;
      return [taunting];
    }
    const kept = this.param.ever;
    const reach = this.getHeroAttackRange(skill.Value.Range);
    if (kept?.getIsAlive() && kept.selectable && judgeIsAttackRange(this, kept, reach)) return [kept];
    const picked = this.random(list, n);
    this.param.ever = picked[0];
    return picked;
  },

  lessHP(list: heroObject[]): heroObject[] {
    return listOf(lowest(list, (hero) => hero.getHeroHPRate()));
  },

  lessHPV(list: heroObject[]): heroObject[] {
    return listOf(lowest(list, (hero) => hero.battleAttris.curHP));
  },

  /** The hero on whom most others have laid a buff. */
  effectMax(list: heroObject[], _n: number | undefined, skill: SkillData): heroObject[] {
    const bearers = list.filter((hero) => hero.buffMaster.isHaveBuff(skill.Aim.buffID!));
    const most = lowest(bearers, (hero) => -hero.buffMaster.getBuff(skill.Aim.buffID!)!.getBuffVilues().length);
    return most ? [most] : this.random(list, 1);
  },

  mateSureID(list: heroObject[], n: number | undefined, skill: SkillData): heroObject[] {
    return this.random(
      list.filter((hero) => hero.heroID === String(skill.Aim.heroID)),
      n,
    );
  },

  haveBuff(list: heroObject[], n: number | undefined, skill: SkillData): heroObject[] {
    return this.random(
      list.filter((hero) => hero.buffMaster.isHaveBuff(skill.Aim.buffID!)),
      n,
    );
  },

  /** A hero to strike first wherever it is in reach. */
  setPriorTarget(hero: heroObject | null): void {
    this.param.setPriorTarget = hero;
    this.param.ever = null;
  },
});

const reached = (seeker: heroObject, heroes: heroObject[], range: number, unselectable = false): heroObject[] =>
  heroes.filter(
    (hero) => (unselectable || hero.selectable) && hero.getIsAlive() && judgeIsAttackRange(seeker, hero, range),
  );

const without = (hero: heroObject, heroes: heroObject[]): heroObject[] => heroes.filter((other) => other !== hero);

const hurt = (heroes: heroObject[]): heroObject[] => heroes.filter((hero) => hero.getHeroHPRate() < 100);

const listOf = (hero: heroObject | undefined): heroObject[] => (hero ? [hero] : []);
