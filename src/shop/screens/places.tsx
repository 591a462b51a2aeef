/** Where shops stand, and what their cards have in common. */

import type { NodeAttributes } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Panorama } from '../../widgets/panorama';
import { TallColumn } from '../../widgets/tallColumn';

/** A stall with somebody behind it, over the table on phones: its picture bears the room's name. */
export const Stall = ({ room }: { room: 'stall' | 'deck' }) => (
  <Panorama room={room}>
    <Backdrop frame="UI/table" />
    <TallColumn>
      <mask width={2250} height={490} pin={{ top: 0, centerX: 0 }}>
        <sprite frame={`UI/${room}Side`} tiled width={2250} height={560} pin={{ top: 0, centerX: 0 }} />
        <sprite frame={`UI/${room}`} pin={{ top: 0, centerX: 0 }} />
      </mask>
    </TallColumn>
  </Panorama>
);

/** The mall is a theatre. */
export const Theatre = () => (
  <Panorama room="theatre">
    <Backdrop frame="UI/velvet" />
    <sprite frame="UI/theatreAwning" tiled height={130} pin={{ top: 0, left: 0, right: 0 }} />
  </Panorama>
);

/** What a page of the mall sells, between curtains */
export const Stage = ({ frame, ...rest }: NodeAttributes & { frame: string }) => (
  <node width={750} height={420} {...rest}>
    <sprite frame="UI/stage" />
    <sprite frame={frame} scale={1.9} y={-20} />
    <sprite frame="UI/curtains" />
  </node>
);

/** Over a card whose bundle can't be bought any more */
export const SoldOut = ({ bindNode, height }: { bindNode: string; height: number }) => (
  <node bind={bindNode}>
    <sprite frame="UI/shade" width={214} height={height} opacity={130} />
    <sprite frame="UI/ribbonPaper" width={214} height={70} angle={6} y={30}>
      <label
        with={localized('item_prop.soldOut')}
        {...onSheet.name}
        size={32}
        color={colors.red}
        width={144}
        height={46}
        overflow="shrink"
        y={5}
      />
    </sprite>
  </node>
);
