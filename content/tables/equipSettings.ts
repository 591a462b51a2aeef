import { table } from '../../src/core/tables';

export default table('equipSettings', {
  equipCharge: { Settings: { chargeMaxLevel: 50, costPropValue: 10, upEquipCostGold: 20, cutEquipCostGold: 5 } },
  chargeCostProp: { Settings: { 1: 9328, 2: 9341, 3: 9342 } },
});
