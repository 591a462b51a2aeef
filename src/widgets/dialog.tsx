import { Parchment } from './parchment';
import { Shade } from './shade';

/** A whole dialog: a sheet of parchment over the darkened screen. */
export const Dialog = (attributes: Parameters<typeof Parchment>[0]) => (
  <node pin="fill">
    <Shade />
    <Parchment {...attributes} />
  </node>
);
