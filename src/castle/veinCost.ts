import { cfgMgr } from '../core/cfgMgr';
import { sum } from '../core/sum';

/** Vigour for layers of a vein. Once the week's diamonds are used up, the rest pays nothing and costs nothing. */
export function veinCost(vein: 'gold' | 'diamond', layers: number[], diamonds: number): number {
  const { goldVein, diamondVein } = cfgMgr.getData('dungeonSettings');
  const paying = vein === 'gold' ? layers.length : Math.ceil(diamonds / diamondVein.Settings.layerGet);
  return sum(layers.slice(0, paying).map((layer) => goldVein.Settings.costPower![layer]!));
}
