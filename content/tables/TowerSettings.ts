import { table } from '../../src/core/tables';

export default table('TowerSettings', {
  TowerEscape: { Settings: { escapeList: ['B1005', 'B1006', 'B1007', 'B1013'] } },
});
