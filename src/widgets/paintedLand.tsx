/** The painted world, in the units in which the table `Maps` counts places from its middle. */
export const LAND_WIDTH = 860;
export const LAND_HEIGHT = 4740;
const STRIPS = 5;

export const PaintedLand = () => (
  <node>
    {Array.from({ length: STRIPS }, (_, i) => (
      <sprite frame={`map/land${i + 1}`} y={LAND_HEIGHT / 2 - ((i + 0.5) * LAND_HEIGHT) / STRIPS} />
    ))}
  </node>
);
