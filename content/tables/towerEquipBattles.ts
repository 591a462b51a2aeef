import { table } from '../../src/core/tables';
import { challenges } from '../gates/activity';
import { contentOf } from '../gifts';
import { thunder } from '../season';

/** The thunder trial pays in the stones that its pool takes, and in the coins of its vault. */
export default table(
  'towerEquipBattles',
  challenges(1, thunder, 3, [
    { stage: 1, kin: 'machines', floor: 'stone', space: 50, rewards: contentOf({ 雷鸣石: 5, 雷纹银币: 80 }) },
    { stage: 1, kin: 'wolves', floor: 'forest', space: 58, rewards: contentOf({ 雷鸣石: 5, 雷纹银币: 80 }) },
    { stage: 1, kin: 'spirits', floor: 'swamp', space: 66, rewards: contentOf({ 雷鸣石: 8, 雷纹银币: 100 }) },
    { stage: 2, kin: 'demons', floor: 'waste', space: 76, rewards: contentOf({ 雷鸣石: 8, 雷纹银币: 120 }) },
    { stage: 2, kin: 'dwarves', floor: 'cave', space: 86, rewards: contentOf({ 雷鸣石: 8, 雷纹银币: 120 }) },
    { stage: 2, kin: 'dragons', floor: 'lava', space: 92, rewards: contentOf({ 雷鸣石: 10, 雷纹银币: 150 }) },
    { stage: 3, kin: 'machines', floor: 'waste', space: 104, rewards: contentOf({ 雷鸣石: 10, 雷纹银币: 180 }) },
    { stage: 3, kin: 'wolves', floor: 'snow', space: 144, rewards: contentOf({ 雷鸣石: 12, 雷纹银币: 200 }) },
    { stage: 3, kin: 'dragons', floor: 'lava', space: 122, rewards: contentOf({ 雷鸣石: 15, 雷纹银币: 250 }) },
  ]),
);
