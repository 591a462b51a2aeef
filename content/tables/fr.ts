import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in French; what isn't translated yet shows in Chinese. */
export default table(
  'fr',
  codeTexts({
    language: {
      language: [
        'Chinois simplifié',
        'Chinois traditionnel',
        'Anglais',
        'Français',
        'Coréen',
        'Japonais',
        'Espagnol',
        'Allemand',
      ],
    },
  }),
);
