import { type Tags, use } from '../engine';
import { onPicture } from './captions';
import { ClickSound } from './textButton';
import { type Words, wordsOf } from './words';

interface Attributes extends Omit<Tags['button'], 'children' | 'with'> {
  icon: string;
  text: Words;
  sound?: string;
}

/** A picture to tap, with its name beneath, for places without a plate of their own. */
export const IconButton = ({ icon, text, sound = 'SE006', width = 130, height = 100, ...rest }: Attributes) => (
  <button name={rest.onClick} width={width} height={height} with={use(ClickSound, { sound })} {...rest}>
    <sprite frame={icon} width={64} height={64} y={16} />
    <label {...wordsOf(text)} {...onPicture.text} width={width - 4} height={34} overflow="shrink" y={-34} />
  </button>
);
