import type { Tags } from '../engine';

/** Darkens what lies behind a dialog and keeps touches from it. With `onClick` a tap beside the dialog does something. */
export const Shade = (attributes: Tags['sprite']) => (
  <sprite name="shade" frame="UI/shade" opacity={170} pin="fill" block {...attributes} />
);
