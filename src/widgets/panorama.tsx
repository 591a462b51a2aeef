import { type Children, use } from '../engine';
import { Ground } from './ground';
import { whenWide } from './place';

interface Attributes {
  /** The floor that names the land; with `bind` the page sets it. */
  land?: string;
  bind?: string;
  /** What phones show instead */
  children?: Children;
}

/** The land before which a page stands, to both edges of a wide window. */
export const Panorama = ({ land, bind, children }: Attributes) => (
  <node pin="fill">
    <node pin="fill" with={whenWide({ opacity: 0 })}>
      {children}
    </node>
    <node pin="fill" opacity={0} with={whenWide({ opacity: 255 })}>
      <sprite tiled height={1400} pin={{ top: 0, centerX: 0 }} with={use(Ground, { bind, land })} />
      <sprite
        height={730}
        anchorY={0}
        pin={{ top: -300, centerX: 0 }}
        with={use(Ground, { bind, land, part: 'Horizon' })}
      />
    </node>
  </node>
);
