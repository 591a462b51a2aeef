import { CURRENCY_ID } from '../../core/constants';
import type { Point } from '../../engine';

/** From the middle of the brass circle to its ten sockets, which lie clockwise from the uppermost */
const RADIUS = 232;
const SOCKETS = 10;

export function socketAt(i: number): Point & { angle: number } {
  const turn = (2 * Math.PI * i) / SOCKETS;
  return { x: RADIUS * Math.sin(turn), y: RADIUS * Math.cos(turn), angle: 90 - (360 * i) / SOCKETS };
}

/** In which three things wait to become one */
export const sources = [9, 0, 1].map(socketAt);

/** What lies on the alchemist's table: its middle is the circle's. */
export const Circle = () => (
  <node>
    <sprite frame="effect/rays" glow color="#FFB84A" opacity={70} width={640} height={640} />
    <sprite frame="UI/circle" width={574} height={574} />
    <sprite frame="UI/flask" x={-315} y={196} scale={0.72} />
    <sprite frame="UI/flaskGreen" x={327} y={188} scale={0.72} />
    <sprite frame="UI/glow" x={-316} y={-180} width={240} height={240} />
    <sprite frame="UI/candle" x={-316} y={-218} scale={0.82} />
    {(
      [
        [274, -220],
        [314, -232],
        [292, -258],
      ] as const
    ).map(([x, y]) => (
      <sprite frame={`prop/${CURRENCY_ID.GOLD}`} x={x} y={y} width={48} height={48} />
    ))}
  </node>
);
