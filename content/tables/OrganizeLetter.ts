import { table } from '../../src/core/tables';

export default table('OrganizeLetter', {
  1: { Organize: 'adventurers', GapHour: 8, LetterInfos: { 1: ['101', '102'], 2: ['102', '103'] } },
  2: { Organize: 'theocracy', GapHour: 12, LetterInfos: { 1: ['201', '202'] } },
  3: { Organize: 'goblinTribe', GapHour: 12, LetterInfos: { 1: ['301', '302'] } },
  4: { Organize: 'subhuman', GapHour: 16, LetterInfos: { 1: ['401', '402'] } },
});
