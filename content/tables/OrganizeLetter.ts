import { table } from '../../src/core/tables';
import { letterId, letters } from './LetterInfo';

const HOURS = [8, 12, 12, 16, 24, 24, 24, 24, 24];

export default table(
  'OrganizeLetter',
  Object.fromEntries(
    Object.keys(letters).map((Organize, index) => {
      const texts = (...numbers: number[]) => numbers.map((text) => letterId(index + 1, text));
      return [
        index + 1,
        { Organize, GapHour: HOURS[index], LetterInfos: { 1: texts(1), 2: texts(1, 2), 3: texts(2, 3) } },
      ];
    }),
  ),
);
