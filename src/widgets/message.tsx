import type { Tags } from '../engine';
import { colors } from './colors';

/** What a dialog tells the player: in several lines where it must, and smaller where those don't fit. */
export const Message = (attributes: Tags['label']) => (
  <label size={28} lineHeight={42} color={colors.ink} height={150} overflow="shrink" {...attributes} />
);

/** The same from the upper left corner on, for what is read at leisure. */
export const Paragraph = (attributes: Tags['label']) => <Message align="left" valign="top" {...attributes} />;
