import { table } from '../../src/core/tables';
import { challenges } from '../gates/activity';
import { thunder } from '../season';

/** The thunder trial pays in the stones that its pool takes, and in the coins of its vault. */
export default table(
  'towerEquipBattles',
  challenges(1, thunder, 3, [
    { stage: 1, kin: 'machines', floor: 'stone', space: 30, rewards: { 9933: 5, 9934: 80 } },
    { stage: 1, kin: 'wolves', floor: 'forest', space: 36, rewards: { 9933: 5, 9934: 80 } },
    { stage: 1, kin: 'spirits', floor: 'swamp', space: 42, rewards: { 9933: 8, 9934: 100 } },
    { stage: 2, kin: 'demons', floor: 'waste', space: 50, rewards: { 9933: 8, 9934: 120 } },
    { stage: 2, kin: 'dwarves', floor: 'cave', space: 56, rewards: { 9933: 8, 9934: 120 } },
    { stage: 2, kin: 'dragons', floor: 'lava', space: 62, rewards: { 9933: 10, 9934: 150 } },
    { stage: 3, kin: 'machines', floor: 'waste', space: 70, rewards: { 9933: 10, 9934: 180 } },
    { stage: 3, kin: 'wolves', floor: 'snow', space: 76, rewards: { 9933: 12, 9934: 200 } },
    { stage: 3, kin: 'dragons', floor: 'lava', space: 84, rewards: { 9933: 15, 9934: 250 } },
  ]),
);
