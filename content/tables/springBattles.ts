import { table } from '../../src/core/tables';
import { challenges } from '../gates/activity';

/** The beasts that come down from the hills at new year, and are paid in lucky charms to go back. */
export default table(
  'springBattles',
  challenges(101, '2027-02-06T00:00:00+08:00', 15, [
    { kin: 'goblins', floor: 'grass', space: 36, reward: [9329, 3] },
    { kin: 'wolves', floor: 'snow', space: 42, reward: [9329, 3] },
    { kin: 'spirits', floor: 'forest', space: 48, reward: [9329, 3] },
    { kin: 'frost', floor: 'snow', space: 54, reward: [9329, 5] },
    { kin: 'swarm', floor: 'cave', space: 60, reward: [9329, 5] },
    { kin: 'machines', floor: 'stone', space: 66, reward: [9329, 5] },
    { kin: 'demons', floor: 'waste', space: 72, reward: [9329, 8] },
    { kin: 'elves', floor: 'forest', space: 78, reward: [9329, 8] },
    { kin: 'dragons', floor: 'lava', space: 84, reward: [9329, 12] },
  ]),
);
