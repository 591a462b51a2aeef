/** What is seen of a skill: its damage or its words tell what it is made of, its shape how that moves. */
import { type EffectKind, FLASH_LENGTH, ties } from '../../src/battle/effectNames';
import type { SkillEffect, SkillRow } from '../../src/battle/skillRows';
import { buffSkill } from '../../src/buffs/ids';
import type { SkillSketch } from './rows';

/**
 * Matched by the whole key. A value for lasting harm, such as calMFDa1, is therefore no element: a
 * physical blow that also burns is not fire on that account. With two of these keys in one skill,
 * the first in its values wins.
 */
const elements: Record<string, EffectKind> = {
  calMFDa: 'fire',
  calMIDa: 'frost',
  calMPDa: 'poison',
  calMLDa: 'light',
  calMDDa: 'dark',
  calMWDa: 'wind',
  calMSDa: 'earth',
  calMTDa: 'thunder',
};

/** For skills whose damage has no element: the first that fits. */
const words: [RegExp, EffectKind][] = [
  [/疗伤|图腾为/, 'heal'],
  [/火|焰|燃|熔|爆|炸|蒸汽|推进器/, 'fire'],
  [/冰|霜|雪|寒|水|泉/, 'frost'],
  [/毒|孢|酸/, 'poison'],
  [/雷|电/, 'thunder'],
  [/箭|弩|镖|架枪/, 'arrow'],
  [/圣|祷|月|星|瑞|祥|战旗/, 'light'],
  [/影|噩梦|魂|怨|镜|诅咒/, 'dark'],
  [/岩|石|地脉|大地|砸地|壳/, 'earth'],
  [/风|羽|鳞粉|小妖|战鼓/, 'wind'],
  [/附魔/, 'magic'],
  [/刀/, 'blade'],
];

/** Pixels that a shot flies on average */
const WAY = 250;

/**
 * Collects up to three kinds of looks around the hit, which is always there: one at the caster,
 * one on the aimed area, and one on the way between them. Each is chosen by its own chain of
 * conditions, so a skill can have all of them or the hit alone.
 */
export function skillLooks(GSID: string, type: SkillRow['Type'], sketch: SkillSketch): Record<string, SkillEffect> {
  const { by, aim, values, strike } = sketch;
  const sp = kindOf(sketch);
  const isEnergy = type === 'energy';
  const looks: Record<string, SkillEffect> = { hit: { sp, anim: 'hit', scale: isEnergy ? 1.4 : 1 } };
  // Range may be one number or a list; flat makes both a list, and the first number counts. The
  // picture thus keeps one size even if the range grows. Without a Range the reach of the shape is
  // used.
  const reach = [values.Range ?? sketch.reach].flat()[0];
  const tie = ties[GSID];

  // The first match wins, so an energy skill around the caster shows the area and not the casting.
  // A range of 6 gives a scale of 3.5, a range of 1 gives 1. A normal attack of another shape gets
  // nothing here.
  if (aim.func === 'around') looks.skill = { sp, anim: 'area', target: 'selfArea', scale: (reach + 1) / 2 };
  else if (by === 'line') looks.skill = { sp, anim: 'beam', target: 'selfArea' };
  else if (isEnergy) looks.skill = { sp, anim: 'cast', target: 'self' };

  if (aim.func === 'area' || aim.func === 'arcArea') {
    // The area must not light up before the shot is there. At speed 14 that is 250 / 14, rounded
    // to 18. Unless such a skill strikes at once with attack, its strike must have a speed.
    const delay = by === 'attack' ? 0 : Math.round(WAY / strike!.speed!);
    looks.skillTarget = { sp, anim: 'area', target: 'aimArea', scale: (aim.size ?? 4) / 4, delay };
    // The bomb shows the same area under another key and without waiting, so the usual entry is
    // taken out again or it would be there twice.
    if (GSID === buffSkill.bomb) {
      looks.Target = { ...looks.skillTarget, delay: 0 };
      delete looks.skillTarget;
    }
  }

  // A shot of its own comes before a tie: the skill's entry in ties is looked at only if nothing
  // flies or flashes. The length is part of the animation's name, so an animation of that length
  // has to exist.
  if (by === 'fly' || by === 'flyLine' || by === 'bezier') looks.fly = { sp, anim: 'fly', loop: true };
  else if (by === 'flashAttack') looks.fly = { sp, anim: `link${FLASH_LENGTH}` };
  else if (tie) looks.fly = { sp, anim: `link${tie.length}`, loop: true };
  return looks;
}

/**
 * From the surest sign to the weakest. Healing is asked before the elements: a skill that cures
 * and also deals calMIDa looks like healing, not frost.
 */
function kindOf({ name, text, values, by, also, action, made }: SkillSketch): EffectKind {
  if (made) return made;
  if (also?.cure) return 'heal';
  const element = Object.keys(values).find((key) => key in elements);
  if (element) return elements[element];
  // Only the name and the text up to its first comma are read, as later clauses tell of side
  // effects. The order of the words decides between several matches: 风羽箭 has both 风 and 箭 and
  // becomes an arrow, because that pattern stands before the wind.
  const word = words.find(([pattern]) => pattern.test(name + text.split('，')[0]));
  if (word) return word[1];
  if (!('calPDa' in values) && ('calMDa' in values || 'calMCu' in values)) return 'magic';
  // What is left is mostly physical. Only a ranged attack that flies is an arrow; all else cuts
  // like a blade.
  return (by === 'fly' || by === 'flyLine') && action === 'rangedAttack' ? 'arrow' : 'blade';
}
