import type { Children } from '../../engine';
import { type Look, whenWide } from '../../widgets/place';

/**
 * Rises from the lower edge of an endless run's pages, and tells more of what was tapped there. In wide windows it lies
 * beside the map, if not told otherwise.
 */
export const LowTray = ({ children, wide }: { children: Children; wide?: Look }) => (
  <sprite
    bindNode="tray"
    frame="UI/tray"
    height={330}
    pin={{ left: -8, right: -8, bottom: 96 }}
    with={whenWide(wide ?? { left: 790, right: -806, bottom: -10 })}
    block
  >
    {children}
  </sprite>
);
