import type { Children } from '../../engine';
import { whenWide } from '../../widgets/place';

/** Rises from the lower edge of an endless run's pages, in wide windows as high as told, and tells more of what was tapped there. */
export const LowTray = ({ children, wide }: { children: Children; wide: { bottom: number } }) => (
  <sprite
    bindNode="tray"
    frame="UI/tray"
    height={330}
    pin={{ left: -8, right: -8, bottom: 96 }}
    with={whenWide(wide)}
    block
  >
    {children}
  </sprite>
);
