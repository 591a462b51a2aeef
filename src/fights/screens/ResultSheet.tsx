import type { Children, NodeAttributes } from '../../engine';
import { Ribbon } from '../../widgets/ribbon';
import type { Words } from '../../widgets/words';

export const SHEET_WIDTH = 694;

/** Parchment on the table under a result, with its title on a ribbon. */
export const ResultSheet = ({
  title,
  height,
  children,
  ...rest
}: NodeAttributes & { title: Words; height: number; children?: Children }) => (
  <node width={SHEET_WIDTH} height={height + 34} {...rest}>
    <sprite name="sheet" frame="UI/panel" width={SHEET_WIDTH} height={height} y={-17}>
      {children}
      <Ribbon text={title} width={330} height={66} pin={{ centerX: 0, top: -34 }} />
    </sprite>
  </node>
);
