import { table } from '../../src/core/tables';
import { band, type KinName } from '../gates/bands';
import { enemies } from '../gates/enemies';
import storyChapter from './storyChapter';

/** A chapter's rooms by number; the battle makes those in them as strong as the story asks. */
const rooms: [kin: KinName, space: number][] = [
  ['soldiers', 40],
  ['goblins', 44],
  ['wolves', 48],
  ['elves', 48],
  ['spirits', 52],
  ['church', 52],
  ['frost', 56],
  ['swarm', 56],
  ['demons', 60],
  ['dwarves', 60],
  ['machines', 64],
  ['dragons', 64],
];

const row = (chapter: string, [kin, space]: (typeof rooms)[number]) => {
  const { BasicG, limit } = storyChapter[chapter];
  return { Enemy: enemies([band(kin, space)], { power: BasicG, star: limit.star, skills: 1 + limit.star }) };
};

export default table(
  'storyGates',
  Object.fromEntries(
    Object.keys(storyChapter).flatMap((chapter) =>
      rooms.map((room, index) => [100 * Number(chapter) + index + 1, row(chapter, room)]),
    ),
  ),
);
