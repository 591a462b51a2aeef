import { table } from '../../src/core/tables';

export default table('Equipment', {
  90101: {
    txt: '1. 消耗对应的矿晶与金币可为装备充能。\n2. 装备效果随充能增强，充能达到英雄人口时发挥全部效果，并激活特殊效果。\n3. 诅咒效果始终生效。\n4. 降低充能时返还矿晶。',
  },
});
