import { DARK_GOLD } from '../../core/constants';
import { use } from '../../engine';
import { FallingNodeAnimation } from '../../widgets/FallingNodeAnimation';
import { whenWide } from '../../widgets/place';
import { TallColumn } from '../../widgets/tallColumn';

/** Stones, coins and dark gold */
export const CURRENCIES = [9934, 9933, DARK_GOLD];

/** Wherever the trial is held it rains, to both edges of the window. */
export const Storm = () => (
  <node pin="fill">
    <box opaque color="#35407E" pin="fill" />
    <TallColumn>
      <sprite
        frame="festival/storm"
        tiled
        width={5250}
        height={1624}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ scale: 1 })}
      />
    </TallColumn>
  </node>
);

/** Sparks in the air */
export const Streaks = () => (
  <node pin="fill" with={use(FallingNodeAnimation, { bind: 'streaks' })}>
    <node bind="streaks.animationParents" pin="fill" />
    <sprite bindNode="streaks.animationCopyNode" frame="effect/spark" color="#FFF2A0" glow active={false} />
  </node>
);
