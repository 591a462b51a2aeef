import type { Tags } from '../engine';
import { type Look, whenWide } from './place';

/**
 * Wood along an edge of the window, on which buttons and numbers lie. In wide windows it is only as wide as these: a board in
 * the middle, or where `wide` says.
 */
type Attributes = Omit<Tags['sprite'], 'with'> & { height: number; wide?: Look };

const MIDDLE = { left: null, right: null, centerX: 0, width: 790 } as const;

/** `<Beam height={130}>` hangs from the upper edge. */
export const Beam = ({ wide, ...rest }: Attributes) => (
  <sprite
    frame="UI/beam"
    pin={{ left: 0, right: 0, top: 0 }}
    with={whenWide({ frame: 'UI/board', ...MIDDLE, ...wide })}
    block
    {...rest}
  />
);

/** `<Counter height={131}>` stands on the lower edge. */
export const Counter = ({ wide, ...rest }: Attributes) => (
  <sprite
    frame="UI/counter"
    tiled
    pin={{ left: 0, right: 0, bottom: 0 }}
    with={whenWide({ frame: 'UI/bench', tiled: false, ...MIDDLE, ...wide })}
    block
    {...rest}
  />
);

/** The rims of a board that is as wide as a phone, at its foot: wider windows show where it ends. */
export const Stiles = ({ height, ...rest }: Pick<Tags['node'], 'pin' | 'with'> & { height: number }) => (
  <node {...rest}>
    {[-1, 1].map((side) => (
      <sprite frame="UI/stile" height={height} x={side * 381} scaleX={-side} anchorY={0} />
    ))}
  </node>
);
