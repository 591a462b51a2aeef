import { table } from '../../src/core/tables';

export default table('TowerSettings', {
  // Each takes a quarter of the damage, as the player is warned: with one more nobody could win any longer.
  TowerEscape: { Settings: { escapeList: ['B1005', 'B1006', 'B1007'] } },
});
