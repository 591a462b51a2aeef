import { table } from '../../src/core/tables';

export default table('Caution', {
  101: { txt: '队伍人口超过上限！\n请换下一些英雄再出发。\n通过主线关卡可以提升人口上限。' },
});
