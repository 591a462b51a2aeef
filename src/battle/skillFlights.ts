/** How each kind of skill gets from its owner to its hit. */
import { buffSkill } from '../buffs/ids';
import { Constant } from '../core/constants';
import { toCell } from './hero/geometry';
import type { skillObject } from './skillObject';
import {
  placeProjectile,
  showAreaEffect,
  showAttackEffect,
  showFlash,
  showLink,
  showShotOnCurve,
} from './skillPicture';
import { BATTLE_LINE, BATTLE_ROW, handleType, SUBGROUPNUM, type Vector2D } from './vocabulary';

interface Flight {
  setOff?(skill: skillObject): void;
  /** Called on every third frame until the skill is over */
  update(skill: skillObject, frame: number): void;
}

function hitInTime(skill: skillObject): void {
  if (skill.isHitMoment()) skill.cal();
}

const strike: Flight = {
  setOff(skill) {
    showAttackEffect(skill);
    showAreaEffect(skill, 'skillTarget');
  },
  update: hitInTime,
};

export const flights: Record<handleType, Flight> = {
  [handleType.ATTACK]: strike,
  [handleType.SERIESATTACK]: strike,
  [handleType.LINE]: { setOff: showAttackEffect, update: hitInTime },

  [handleType.FLY]: {
    setOff: strike.setOff,
    update(skill) {
      const way = wayToTarget(skill);
      placeProjectile(skill, way.direction);
      if (move(skill, way)) skill.cal();
    },
  },

  [handleType.BEZIER]: {
    setOff(skill) {
      const battle = skill.skillOwner.getBattleMgr();
      if (!battle) console.error('丢失战场');
      skill.seed = battle ? battle.seededRandom('skill BEZIER', 1000, 10000) : 1;
      skill.flyTime = 0;
      strike.setOff!(skill);
    },
    update(skill) {
      follow(skill);
      const whole = Constant.SKILLBEZIERTIME * (Constant.SKILLBEZIERTIME / skill.handle.speed!);
      skill.flyTime = Math.min(skill.flyTime + SUBGROUPNUM, whole);
      showShotOnCurve(skill, skill.flyTime / whole);
      if (skill.flyTime === whole) skill.cal();
    },
  },

  [handleType.LINKING]: {
    setOff(skill) {
      skill.skillData.lastTarget ??= [];
    },
    update(skill, frame) {
      const target = skill.aimsHeroArray[skill.aimsIndex];
      const way = skill.skillOwner.getPosToHero(skill.curPos, null, target);
      showLink(skill, target, frame);
      if (!move(skill, way)) return;
      // Its hit moments count from here.
      skill.handleType = handleType.LINKINGATTACK;
      skill.updateTimes = 0;
    },
  },

  [handleType.LINKINGATTACK]: {
    update(skill, frame) {
      // Its tie stays taut until it has struck.
      if (skill.skillData.GSID === buffSkill.openingBolt) showLink(skill, skill.aimsHeroArray[skill.aimsIndex], frame);
      hitInTime(skill);
    },
  },

  [handleType.FLYLINE]: {
    setOff(skill) {
      skill.direction = skill.skillOwner.getPosToHero(skill.startPos, skill.targetPos).direction;
      skill.continue = skill.skillData.Value[skill.handle.continue!];
      skill.targets = [];
    },
    update: flyThrough,
  },

  [handleType.FLASHATTACK]: {
    update(skill) {
      showFlash(skill);
      hitInTime(skill);
    },
  },

  [handleType.AWAYLS]: {
    update(skill) {
      console.error('update : handle类型错误', skill.skillData);
      skill.skillOver = true;
    },
  },
};

/** Where a skill has a single target, it goes wherever that goes. */
function follow(skill: skillObject): void {
  if (skill.aimsHeroArray.length !== 1) return;
  const [target] = skill.aimsHeroArray;
  target.updateCenter();
  skill.targetPos = target.getHeroCanterVec();
}

function wayToTarget(skill: skillObject): { direction: Vector2D; dis: number } {
  follow(skill);
  return skill.skillOwner.getPosToHero(skill.curPos, skill.targetPos);
}

/** Three frames of flight; answers whether the skill has arrived. */
function move(skill: skillObject, { direction, dis }: { direction: Vector2D; dis: number }): boolean {
  const pixels = SUBGROUPNUM * skill.handle.speed!;
  if (pixels >= dis) return true;
  skill.curPos.x += direction.x * pixels;
  skill.curPos.y += direction.y * pixels;
  return false;
}

/** Strikes every enemy on its way once; where it strikes it does not move. */
function flyThrough(skill: skillObject): void {
  const { skillOwner: owner, curPos } = skill;
  const battle = owner.getBattleMgr();
  if (!battle) return;
  placeProjectile(skill, skill.direction);
  const struck = battle.getMapCell(toCell(curPos.x), toCell(curPos.y));
  if (struck && struck.getTeam() !== owner.getTeam() && !skill.targets.includes(struck)) {
    skill.targets.push(struck);
    skill.continue--;
    skill.cal();
    return;
  }
  move(skill, { direction: skill.direction, dis: Number.POSITIVE_INFINITY });
  const x = toCell(curPos.x);
  const y = toCell(curPos.y);
  if (x <= -2 || x > BATTLE_LINE + 2 || y <= -2 || y > BATTLE_ROW - 2) skill.end();
}
