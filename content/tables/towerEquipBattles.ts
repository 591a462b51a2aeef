import { table } from '../../src/core/tables';
import { challenges } from '../gates/activity';

/** The thunder trial, which pays in thunder stones. */
export default table(
  'towerEquipBattles',
  challenges(1, '2026-09-01T00:00:00+08:00', 30, [
    { kin: 'machines', floor: 'stone', space: 40, reward: [9933, 5] },
    { kin: 'wolves', floor: 'forest', space: 50, reward: [9933, 5] },
    { kin: 'spirits', floor: 'swamp', space: 56, reward: [9933, 8] },
    { kin: 'demons', floor: 'waste', space: 64, reward: [9933, 8] },
    { kin: 'dwarves', floor: 'cave', space: 72, reward: [9933, 10] },
    { kin: 'dragons', floor: 'lava', space: 80, reward: [9933, 12] },
  ]),
);
