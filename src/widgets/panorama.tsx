import { type Children, use } from '../engine';
import { Ground } from './ground';
import { whenWide } from './place';

interface Attributes {
  /** The floor that names the land, or who or what is there: a hero, a place on the map */
  land?: string;
  /** Of a list for both its parts (`lands: Ground[] = []`), where the page says at which land it stands */
  bind?: string;
  /** Inside a house instead: one of the `rooms` in `content/pictures/panoramas.ts` */
  room?: string;
  /** Its middle is the window's, for pages of two halves; otherwise it begins at the left. */
  isCentred?: boolean;
  /** What phones show behind the page */
  children?: Children;
}

/** Where a page stands, to both edges of a wide window: `<Panorama land="snow"><Backdrop frame="UI/table" /></Panorama>` */
export const Panorama = ({ land, bind, room, isCentred = false, children }: Attributes) => (
  <node pin="fill">
    <node pin="fill" with={whenWide({ active: false })}>
      {children}
    </node>
    <node pin="fill" active={false} with={whenWide({ active: true })}>
      {room ? (
        <sprite
          opaque
          frame={`room/${room}`}
          tiled
          width={7200}
          height={1334}
          pin={{ top: 0, [isCentred ? 'centerX' : 'left']: 0 }}
        />
      ) : (
        <Landscape land={land} bind={bind} />
      )}
    </node>
  </node>
);

const Landscape = ({ land, bind }: Pick<Attributes, 'land' | 'bind'>) => (
  <node pin="fill">
    <sprite opaque tiled height={1400} pin={{ top: 0, centerX: 0 }} with={use(Ground, { bind, land })} />
    <sprite
      height={730}
      anchorY={0}
      pin={{ top: -300, centerX: 0 }}
      with={use(Ground, { bind, land, part: 'Horizon' })}
    />
  </node>
);
