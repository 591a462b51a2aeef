import { table } from '../../src/core/tables';

/** Lands of the mirror world, two layers each. */
export default table('TowerTheme', {
  1: { Name: '倒影之镇', Layer: [1, 2], Icon: 'towerCardTown', map: 'towerTown', Floor: 'grass' },
  2: { Name: '碎镜森林', Layer: [3, 4], Icon: 'towerCardForest', map: 'towerForest', Floor: 'forest' },
  3: { Name: '无声王庭', Layer: [5, 6], Icon: 'towerCardCourt', map: 'towerCourt', Floor: 'stone' },
});
