import { onPicture } from './captions';
import { type Words, wordsOf } from './words';

/** What a page is called, in its upper left corner. `room` is how wide it may become beside the purses. */
export const PageTitle = ({ text, room = 400 }: { text: Words; room?: number }) => (
  <label
    {...onPicture.title}
    size={46}
    align="left"
    {...wordsOf(text)}
    width={room}
    height={60}
    overflow="shrink"
    pin={{ left: 26, top: 24 }}
  />
);
