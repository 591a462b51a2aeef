import { table } from '../../src/core/tables';
import { grow, shot, skills } from '../skillParts';

export default table(
  'BSkill',
  skills({
    B00010: {
      Name: '烟火',
      Intro: '一枚烟火，造成武力calPDa的物理伤害。',
      action: 'casting',
      Value: { Range: grow(8), calPDa: grow(0.8, 1.2) },
      Aim: { func: 'some', seek: 'enemy', method: 'random', num: 1 },
      Handle: { fly: shot() },
      Cal: { damage: ['calPDa'] },
    },
  }),
);
