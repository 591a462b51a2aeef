import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in Japanese; what isn't translated yet shows in Chinese. */
export default table(
  'ja',
  codeTexts({
    language: {
      language: ['簡体字中国語', '繁体字中国語', '英語', 'フランス語', '韓国語', '日本語', 'スペイン語', 'ドイツ語'],
    },
  }),
);
