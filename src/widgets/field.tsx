import type { Children, Tags } from '../engine';
import { colors } from './colors';
import { Eye } from './Eye';
import { type Words, wordsOf } from './words';

const FIELD_HEIGHT = 72;
const SIZE = 26;

export interface FieldAttributes extends Omit<Tags['edit'], 'children'> {
  /** What the box is for, to its left */
  caption: Words;
  /** How wide the caption's column is; a form has one for all its fields */
  column?: number;
  /** Stands at the right end of the line, and takes its width from the box */
  children?: Children;
  endWidth?: number;
}

/** One line of a form: a caption with a box to type in. `bind` hands over the box, and names it. */
export const Field = ({
  caption,
  column = 150,
  width = 600,
  endWidth = 0,
  children,
  x,
  y,
  active,
  ...box
}: FieldAttributes) => (
  <node width={width} height={FIELD_HEIGHT} x={x} y={y} active={active}>
    <label
      {...wordsOf(caption)}
      size={SIZE}
      color={colors.ink}
      align="left"
      width={column - 10}
      height={FIELD_HEIGHT}
      overflow="shrink"
      pin={{ left: 0, centerY: 0 }}
    />
    <edit
      name={box.bind}
      frame="UI/edit"
      focusFrame="UI/editFocus"
      size={SIZE}
      ink={colors.ink}
      width={width - column - endWidth}
      height={FIELD_HEIGHT}
      pin={{ left: column, centerY: 0 }}
      {...box}
    />
    {children}
  </node>
);

/** The same for the number of an ID card, which may end in an X. */
export const IdCardField = (attributes: FieldAttributes) => (
  <Field allowed={/[0-9X]/} capitals maxLength={18} {...attributes} />
);

/** The same for a password, which shows when the player taps the eye beside it. */
export const PasswordField = (attributes: FieldAttributes) => (
  <Field endWidth={64} {...attributes}>
    <prefab is={Eye} pin={{ right: 0, centerY: 0 }} />
  </Field>
);

/** A box for the one text that a dialog asks for. */
export const Entry = (attributes: Omit<Tags['edit'], 'children'>) => (
  <edit frame="UI/edit" size={28} ink={colors.ink} width={480} height={76} {...attributes} />
);
