import { table } from '../../src/core/tables';
import { challenges } from '../gates/activity';
import { contentOf } from '../gifts';
import { spring } from '../season';

/** The beasts that come down from the hills at new year, and are paid in lucky charms to go back. */
export default table(
  'springBattles',
  challenges(101, spring, 1, [
    { kin: 'goblins', floor: 'grass', space: 36, rewards: contentOf({ 吉符: 3 }) },
    { kin: 'wolves', floor: 'snow', space: 44, rewards: contentOf({ 吉符: 3 }) },
    { kin: 'spirits', floor: 'forest', space: 54, rewards: contentOf({ 吉符: 3 }) },
    { kin: 'frost', floor: 'snow', space: 64, rewards: contentOf({ 吉符: 5 }) },
    { kin: 'swarm', floor: 'cave', space: 74, rewards: contentOf({ 吉符: 5 }) },
    { kin: 'machines', floor: 'stone', space: 84, rewards: [{ type: 'drawPool', ID: 1, num: 1 }] },
    { kin: 'demons', floor: 'waste', space: 96, rewards: contentOf({ 吉符: 8 }) },
    { kin: 'elves', floor: 'forest', space: 130, rewards: contentOf({ 吉符: 8 }) },
    { kin: 'dragons', floor: 'lava', space: 116, rewards: contentOf({ 吉符: 12 }) },
  ]),
);
