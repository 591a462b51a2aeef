import type { Children } from '../../engine';
import { whenWide } from '../../widgets/place';

/** Rises from the lower edge of an endless run's pages, and tells more of what was tapped there. */
export const LowTray = ({ children }: { children: Children }) => (
  <sprite
    bindNode="tray"
    frame="UI/tray"
    height={330}
    pin={{ left: -8, right: -8, bottom: 96 }}
    with={whenWide({ left: 790, right: -806, bottom: -10 })}
    block
  >
    {children}
  </sprite>
);
