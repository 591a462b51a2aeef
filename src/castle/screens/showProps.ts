import { Constant, PropState } from '../../core/constants';
import type { PropCounts } from '../../core/store/playerData';
import type { Node } from '../../engine';
import { item_prop } from '../../items/screens/item_prop';
import { fill } from '../../widgets/cells';

/** Shows what a reward brings in a row, but for what players never see. */
export function showProps(row: Node, props: PropCounts = {}): void {
  const shown = Object.entries(props).filter(([propID]) => !Constant.NoShowAwardProp[propID]);
  fill(row, item_prop, shown, (cell, [propID, num]) => cell.init(PropState.REWARD, 'prop', { propID, num }));
}
