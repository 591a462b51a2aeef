/** Every handler of buff rows by name. Each family is one record: `Handle` name, event, what happens. */
import type { BuffHandler } from '../handler';
import { attributeChanges } from './attributeChanges';
import { bonds } from './bonds';
import { bosses } from './bosses';
import { channels } from './channels';
import { controls } from './controls';
import { damageOverTime } from './damageOverTime';
import { endless } from './endless';
import { equipment } from './equipment';
import { gifts } from './gifts';
import { passives } from './passives';
import { reactions } from './reactions';
import { runeSets } from './runeSets';
import { storyChapters } from './storyChapters';
import { storyPlayer } from './storyPlayer';
import { storyTopics } from './storyTopics';
import { talents } from './talents';
import { towerRooms } from './towerRooms';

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
  ...storyChapters,
  ...storyTopics,
  ...endless,
  ...towerRooms,
  ...bosses,
};
