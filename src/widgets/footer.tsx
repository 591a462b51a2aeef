import type { Children } from '../engine';
import { whenWide } from './place';

/** The edge of the table below a column, with what is seldom tapped. In wide windows it runs on beside its column. */
export const Footer = ({ height = 104, children }: { height?: number; children: Children }) => (
  <node height={height} pin={{ left: 0, right: 0, bottom: 0 }}>
    <sprite
      frame="UI/footer"
      height={height}
      pin={{ left: -2000, right: -2000 }}
      with={whenWide({ frame: 'UI/bench', left: -20, right: -20 })}
    />
    {children}
  </node>
);
