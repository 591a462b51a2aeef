/** Shapes that many skills share. Each takes a name, a text, the values, and whatever is special about the skill. */
import type { AimRule, HandleRow } from '../../src/battle/skillRows';
import type { Levels, Shape, SkillSketch } from './rows';

type Special = Partial<Omit<SkillSketch, 'aim' | 'strike'>> & { aim?: Partial<AimRule>; strike?: Partial<HandleRow> };

const shape =
  (common: Shape) =>
  (name: string, text: string, values: Levels, special: Special = {}): SkillSketch => ({
    ...common,
    ...special,
    name,
    text,
    values,
    aim: { ...common.aim, ...special.aim },
    strike: { ...common.strike, ...special.strike },
    also: { ...common.also, ...special.also },
  });

/** A chance that holds even for the unluckiest; luck scales all others. */
export const SURE = 5000;

const oneFoe: AimRule = { func: 'some', seek: 'enemy', method: 'ever', num: 1 };
const anyFoe: AimRule = { ...oneFoe, method: 'random' };

// Hand to hand

export const blow = shape({
  reach: 1,
  aim: oneFoe,
  by: 'attack',
  action: 'normalAttack',
  sound: 'ASE041',
  hurts: true,
});

export const smash = shape({
  reach: 2,
  aim: oneFoe,
  by: 'attack',
  action: 'thump',
  reaction: 'beThump',
  sound: 'ASE048',
  hurts: true,
});

/** Many quick blows, `times` of its strike */
export const flurry = shape({
  reach: 1,
  aim: oneFoe,
  by: 'seriesAttack',
  strike: { stayTime: 0, interval: 9, times: 3 },
  action: 'fastContinuousAttack',
  sound: 'ASE041',
  hurts: true,
});

/** All in front */
export const sweep = shape({
  reach: 2,
  aim: { func: 'frontObj', seek: 'enemy' },
  by: 'attack',
  action: 'sweepAttack',
  sound: 'ASE041',
  hurts: true,
});

/** All around */
export const whirl = shape({
  reach: 2,
  aim: { func: 'around', seek: 'enemy' },
  by: 'attack',
  action: 'smashing',
  reaction: 'beSmashing',
  sound: 'ASE048',
  hurts: true,
});

/** Leaps at several foes */
export const pounce = shape({
  reach: 5,
  aim: { ...anyFoe, num: 3 },
  by: 'attack',
  action: 'multipleAttack',
  sound: 'ASE041',
  hurts: true,
});

/** Dashes through a line of foes */
export const charge = shape({
  reach: 6,
  aim: anyFoe,
  by: 'flashAttack',
  first: ['flash'],
  action: 'casting',
  reaction: 'beSmashing',
  sound: 'ASE050',
  hurts: true,
});

// From afar

export const shot = shape({
  reach: 7,
  aim: oneFoe,
  by: 'fly',
  strike: { speed: 20 },
  action: 'rangedAttack',
  reaction: 'beRangedAttack',
  sound: 'ASE043',
  hurts: true,
});

export const bolt = shape({
  reach: 6,
  aim: oneFoe,
  by: 'fly',
  strike: { speed: 12 },
  action: 'rangedCasting',
  reaction: 'beRangedCasting',
  sound: 'ASE040',
  hurts: true,
});

/** Flies on through as many foes as `calValue` says */
export const pierce = shape({
  reach: 7,
  aim: anyFoe,
  by: 'flyLine',
  strike: { speed: 16, continue: 'calValue' },
  action: 'rangedAttack',
  reaction: 'beRangedAttack',
  sound: 'ASE043',
  hurts: true,
});

/** All on a line to the edge of the field */
export const beam = shape({
  reach: 8,
  aim: anyFoe,
  by: 'line',
  strike: { width: 5 },
  action: 'rangedEnegyCasting',
  reaction: 'beRangedCasting',
  sound: 'ASE053',
  hurts: true,
});

/** Ties itself to a foe; `lightning` lets it leap on to others */
export const chain = shape({
  reach: 6,
  aim: anyFoe,
  by: 'linking',
  strike: { speed: 24 },
  action: 'rangedCasting',
  reaction: 'beRangedCasting',
  sound: 'ASE051',
  hurts: true,
});

/** A square of cells: a foe is hit once for each cell on which it stands */
export const burst = shape({
  reach: 7,
  aim: { func: 'area', seek: 'enemy', size: 4 },
  by: 'fly',
  strike: { speed: 12 },
  action: 'rangedEnegyCasting',
  reaction: 'beRangedCasting',
  sound: 'ASE049',
  hurts: true,
});

/** An arc of cells in front, each of which hits as those of a burst */
export const breath = shape({
  reach: 4,
  aim: { func: 'arcArea', seek: 'enemy' },
  by: 'attack',
  action: 'casting',
  reaction: 'beRangedCasting',
  sound: 'ASE054',
  hurts: true,
});

// For friends

/** Heals by `calMCu` */
export const heal = shape({
  reach: 8,
  aim: { func: 'some', seek: 'cureMate', method: 'lessHP', num: 1 },
  by: 'fly',
  strike: { speed: 12 },
  action: 'rangedCasting',
  sound: 'ASE047',
  also: { cure: ['heal', 'calMCu'] },
});

/** All friends around, the hero among them */
export const blessing = shape({
  reach: 6,
  aim: { func: 'around', seek: 'mate' },
  by: 'attack',
  action: 'casting',
  sound: 'ASE057',
});

/** The hero alone */
export const stance = shape({
  reach: 5,
  aim: { func: 'self', seek: 'mate' },
  by: 'attack',
  action: 'casting',
  sound: 'ASE057',
});
