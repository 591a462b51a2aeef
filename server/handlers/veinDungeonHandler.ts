/** The gold and the diamond vein: ten layers, each worth a share; the diamonds of a week are limited. */
import { cfgMgr } from '../../src/core/cfgMgr';
import type { PropCounts } from '../../src/core/store/playerData';
import { sum } from '../../src/core/sum';
import { toolMgr } from '../../src/core/toolMgr';
import { DIAMONDS, GOLD, gain, spend, VIGOUR } from '../bags';
import type { Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

const NO_LAYER = -1;
type Vein = 'gold' | 'diamond';

export const veinDungeonHandler: Family<'veinDungeonHandler'> = {
  veinUpdateWeekly({ playerData: { veinDungeon } }) {
    const week0Time = toolMgr.getMondayTime();
    if (veinDungeon.week0Time !== week0Time) {
      const diamonds = cfgMgr.getData('dungeonSettings').diamondVein.Settings.weekMax;
      Object.assign(veinDungeon, { week0Time, goldLayer: NO_LAYER, diamondLayer: NO_LAYER, diamonds });
    }
    return { veinDungeon };
  },

  veinGoldChallenge: (player, { layer }) => winLayer(player, 'gold', layer),
  veinDiamondChallenge: (player, { layer }) => winLayer(player, 'diamond', layer),
  mopUpVeinGold: (player) => mopUp(player, 'gold'),
  mopUpVeinDiamond: (player) => mopUp(player, 'diamond'),
};

/** Layers are won one after another; a new run begins at the first again. */
function winLayer(player: Player, vein: Vein, layer: unknown) {
  const { veinDungeon } = player.playerData;
  const reached = wholeNumber(layer, 0);
  insist(reached <= veinDungeon[`${vein}Layer`] + 1 && reached < costs().length);
  const upProps = dig(player, vein, [reached]);
  veinDungeon[`${vein}Layer`] = Math.max(veinDungeon[`${vein}Layer`], reached);
  return { veinDungeon, upProps };
}

/** Digs once more through all layers of the week, while there is anything left. */
function mopUp(player: Player, vein: Vein) {
  const { veinDungeon } = player.playerData;
  const best = veinDungeon[`${vein}Layer`];
  insist(best > 0 && (vein === 'gold' || veinDungeon.diamonds > 0));
  const layers = Array.from({ length: best + 1 }, (_, layer) => layer);
  return { veinDungeon, upProps: dig(player, vein, layers) };
}

const costs = (): number[] => cfgMgr.getData('dungeonSettings').goldVein.Settings.costPower!;

/** Once the week's diamonds are used up, the rest pays nothing and costs nothing. */
function dig(player: Player, vein: Vein, layers: number[]): PropCounts {
  const { veinDungeon } = player.playerData;
  const { layerGet } = cfgMgr.getData('dungeonSettings')[`${vein}Vein`].Settings;
  const paying = vein === 'gold' ? layers : layers.slice(0, Math.ceil(veinDungeon.diamonds / layerGet));
  const spent = spend(player, { [VIGOUR]: sum(paying.map((layer) => costs()[layer])) });
  const found = layers.length * layerGet;
  if (vein === 'gold') return { ...spent, ...gain(player, { [GOLD]: found }) };
  const left = Math.min(found, veinDungeon.diamonds);
  veinDungeon.diamonds -= left;
  return { ...spent, ...gain(player, { [DIAMONDS]: left }) };
}
