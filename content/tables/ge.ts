import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in German; what isn't translated yet shows in Chinese. */
export default table(
  'ge',
  codeTexts({
    language: {
      language: [
        'Vereinfachtes Chinesisch',
        'Traditionelles Chinesisch',
        'Englisch',
        'Französisch',
        'Koreanisch',
        'Japanisch',
        'Spanisch',
        'Deutsch',
      ],
    },
  }),
);
