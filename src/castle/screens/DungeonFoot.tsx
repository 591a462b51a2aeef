import type { Children } from '../../engine';
import { WayBack } from '../../widgets/backButton';
import { whenWide } from '../../widgets/place';

export const FOOT = 127;

/** The way back at the foot of a dungeon. In wide windows it stands on the ground of the place. */
export const DungeonFoot = ({ children }: { children?: Children }) => (
  <node height={FOOT} pin={{ left: 0, right: 0, bottom: 0 }}>
    <sprite frame="UI/footer" height={FOOT} pin={{ left: -2000, right: -2000 }} with={whenWide({ active: false })} />
    <WayBack />
    {children}
  </node>
);
