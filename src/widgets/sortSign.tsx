import { colors } from './colors';

/** Three lines, the longest above: turned over, a list begins with its least. `bind` hands over their node. */
export const SortSign = ({ bind }: { bind: string }) => (
  <node bind={bind}>
    {[44, 32, 20].map((width, i) => (
      <sprite frame="UI/light" color={colors.ink} width={width} height={6} x={(width - 44) / 2} y={13 - 13 * i} />
    ))}
  </node>
);
