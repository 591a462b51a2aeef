import type { Children, NodeAttributes } from '../engine';
import { onSheet } from './captions';
import { type Words, wordsOf } from './words';

interface Attributes extends NodeAttributes {
  title: Words;
  /** The field that gets the title's label, for titles that change. */
  bindTitle?: string;
  width: number;
  height: number;
  /** The method that the button in the corner calls; without one there is none. */
  onClose?: string;
  children?: Children;
}

/** The sheet of parchment that dialogs are written on, with its title and a button that closes it. */
export const Parchment = ({ title, bindTitle, onClose, children, width, height, ...rest }: Attributes) => (
  <sprite name="panel" frame="UI/panel" width={width} height={height} block {...rest}>
    <label
      {...wordsOf(title)}
      bind={bindTitle}
      {...onSheet.title}
      width={width - 160}
      height={50}
      overflow="shrink"
      pin={{ top: 36, centerX: 0 }}
    />
    <sprite frame="UI/divider" pin={{ left: 60, right: 60, top: 96 }} />
    {children}
    {onClose ? (
      <sprite name="close" frame="UI/close" reach={20} pin={{ right: -8, top: -8 }} onClick={onClose} />
    ) : null}
  </sprite>
);
