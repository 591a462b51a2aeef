import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in Traditional Chinese; what isn't translated yet shows in Chinese. */
export default table(
  'tc',
  codeTexts({ language: { language: ['簡體中文', '繁體中文', '英語', '法語', '韓語', '日語', '西班牙語', '德語'] } }),
);
