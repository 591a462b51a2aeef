import { table } from '../../src/core/tables';
import { codeTexts } from '../codeTexts';

/** Texts that screens put together in code, in Korean; what isn't translated yet shows in Chinese. */
export default table(
  'ko',
  codeTexts({
    language: {
      language: ['중국어 간체', '중국어 번체', '영어', '프랑스어', '한국어', '일본어', '스페인어', '독일어'],
    },
  }),
);
