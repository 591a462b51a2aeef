import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in Spanish; what isn't translated yet shows in Chinese. */
export default table(
  'sp',
  codeTexts({
    language: {
      language: [
        'Chino simplificado',
        'Chino tradicional',
        'Inglés',
        'Francés',
        'Coreano',
        'Japonés',
        'Español',
        'Alemán',
      ],
    },
  }),
);
