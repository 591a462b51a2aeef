import type { Children, NodeAttributes } from '../../engine';
import { colors } from '../../widgets/colors';
import { type Words, wordsOf } from '../../widgets/words';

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
      <sprite frame="UI/ribbon" width={330} height={66} pin={{ centerX: 0, top: -34 }}>
        <label
          {...wordsOf(title)}
          size={32}
          bold
          color={colors.cream}
          outline="#5A1A12"
          outlineWidth={4}
          width={220}
          height={44}
          overflow="shrink"
          y={6}
        />
      </sprite>
    </sprite>
  </node>
);
