import { table } from '../../src/core/tables';
import type { GuideRow } from '../../src/shell/guideRows';
import { type Tutorial, tutorials } from '../tutorials';

export default table(
  'Guide',
  Object.fromEntries(
    Object.entries<Tutorial>(tutorials).map(([GSID, { after, steps }]): [string, GuideRow] => [
      GSID,
      { GSID, ...(after && { OnEvent: after }), Step: steps.map((_, index) => `${GSID}_${index + 1}`) },
    ]),
  ),
);
