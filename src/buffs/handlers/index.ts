/** Every handler of buff rows by name. Each family is one file: a record from `Handle` name to function. */
import type { BuffHandler } from '../handler';
import { attributeChanges } from './attributeChanges';
import { bonds } from './bonds';
import { channels } from './channels';
import { controls } from './controls';
import { damageOverTime } from './damageOverTime';
import { equipment } from './equipment';
import { gifts } from './gifts';
import { passives } from './passives';
import { reactions } from './reactions';
import { runeSets } from './runeSets';
import { storyPlayer } from './storyPlayer';
import { talents } from './talents';

export const handlers: Record<string, BuffHandler> = {
  ...damageOverTime,
  ...channels,
  ...attributeChanges,
  ...controls,
  ...reactions,
  ...gifts,
  ...passives,
  ...talents,
  ...storyPlayer,
  ...bonds,
  ...runeSets,
  ...equipment,
};
