/** What is seen of a skill in flight. Nothing here answers back into the battle. */
import { toolMgr } from '../core/toolMgr';
import { FLASH_LENGTH, ties } from './effectNames';
import type { heroObject } from './heroObject';
import type { skillObject } from './skillObject';
import type { SkillEffect } from './skillRows';
import type { Point, ShownEffect } from './view';
import { Vector2D } from './vocabulary';

type Scale = number | [number, number];

export const scaled = (scale: Scale | undefined, factor: number): Scale =>
  typeof scale === 'object' ? [scale[0] * factor, scale[1] * factor] : (scale ?? 1) * factor;

/** The strike itself, where the row says: on a hero, or on the field where it starts. */
export function showAttackEffect(skill: skillObject): void {
  const effect = effectOf(skill, skill.handle.effectName ?? 'skill');
  if (!effect) return;
  const { target, direc, scale, speed, delay } = effect.row;
  if (direc) skill.skillData.skillFace = new Vector2D(...direc);
  const isOnField = target === 'selfArea' || target === 'aimArea';
  const hero = target === 'aim' ? skill.aimsHeroArray[0] : skill.skillOwner;
  const on = isOnField ? 'field' : hero?.getItemCom();
  if (!on) {
    console.error('找不到英雄!!');
    return;
  }
  skill.itemSkill = skill.getView()?.showEffect({
    ...effect.shown,
    on,
    position: isOnField ? skill.startPos : undefined,
    direction: target === 'aim' ? undefined : skill.skillData.skillFace,
    scale: scaled(scale, reachFactor(skill)),
    speed,
    delay,
  });
}

/** Skills around their owner grow with its range. */
function reachFactor({ skillData, skillOwner }: skillObject): number {
  const { func } = skillData.Aim;
  if (func !== 'arcArea' && func !== 'around' && func !== 'frontObj') return 1;
  const { Range } = skillData.Value;
  const size = skillOwner.getHeroSize();
  return (2 * skillOwner.getHeroAttackRange(Range, true) + size) / (2 * Range + size);
}

/** Something at the place that is struck. */
export function showAreaEffect(skill: skillObject, name: string): void {
  const effect = effectOf(skill, name);
  if (effect?.row.target !== 'selfArea' && effect?.row.target !== 'aimArea') return;
  const { scale, delay } = effect.row;
  const place = { position: skill.targetPos, direction: { x: 0, y: 1 } };
  skill.getView()?.showEffect({ ...effect.shown, ...place, on: 'field', scale, delay, lasts: 1000 });
}

/** What a hit shows where its target stands. */
export function showHitEffect(skill: skillObject, name: string, position: Point): void {
  const effect = effectOf(skill, skill.handle.hitEffectName ?? name);
  if (!effect) return;
  skill.getView()?.showEffect({ ...effect.shown, on: 'battle', position, scale: effect.row.scale, lasts: 500 });
}

/** The shot where it now is. */
export function placeProjectile(skill: skillObject, direction: Point): void {
  const position = skill.curPos;
  if (skill.itemFlyEffect) {
    skill.itemFlyEffect.place(position, direction);
    return;
  }
  const effect = effectOf(skill, 'fly');
  if (!effect) return;
  const { scale, speed } = effect.row;
  skill.itemFlyEffect = skill
    .getView()
    ?.showEffect({ ...effect.shown, on: 'battle', position, direction, scale, speed });
}

/** The shot at a share of its curve, pointing where it flies. */
export function showShotOnCurve(skill: skillObject, share: number): void {
  if (!skill.getView()) return;
  const { x, y } = toolMgr.bezier(share, skill.startPos, skill.targetPos, skill.seed);
  const direction = { x: x - skill.curPos.x, y: y - skill.curPos.y };
  skill.curPos = new Vector2D(x, y);
  placeProjectile(skill, direction);
}

/** The link to the next hero of a chain. */
export function showLink(skill: skillObject, target: heroObject, frame: number): void {
  const tie = ties[skill.skillData.GSID];
  if (!tie || !skill.getView()) return;
  if (!tie.onBodies) {
    if (!skill.itemLinkEffect) span(skill, skill.curPos, target.getHeroCanterVec(), tie.length);
    return;
  }
  const from = skill.skillOwner.getItemCom()?.getPosition();
  const to = target.getItemCom()?.getPosition();
  if (from && to && (!skill.itemLinkEffect || frame % 2 === 0)) span(skill, from, to, tie.length);
}

/** The streak that a flash leaves behind. */
export function showFlash(skill: skillObject): void {
  if (!skill.itemLinkEffect && skill.skillData.oriVes)
    span(skill, skill.skillData.oriVes, skill.startPos, FLASH_LENGTH);
}

/** Stretches the link's picture from one point to another. */
function span(skill: skillObject, from: Point, to: Point, length: number): void {
  const direction = new Vector2D(to.x - from.x, to.y - from.y);
  const scale: Scale = [1, direction.length() / length];
  if (skill.itemLinkEffect) {
    skill.itemLinkEffect.place(from, direction, scale);
    return;
  }
  const effect = effectOf(skill, 'fly');
  if (!effect) return;
  skill.itemLinkEffect = skill
    .getView()
    ?.showEffect({ ...effect.shown, on: 'battle', position: from, direction, scale });
}

/** An effect of the skill's row, if there is one and somebody to see it. */
function effectOf(
  skill: skillObject,
  name: string,
): { row: SkillEffect; shown: Pick<ShownEffect, 'sp' | 'anim' | 'loop'> } | undefined {
  const row = skill.getView() && skill.skillData.EffectData?.[name];
  if (!row?.sp || !row.anim) return undefined;
  return { row, shown: { sp: row.sp, anim: row.anim, loop: row.loop } };
}
