/** How a motion spends its time: each turns elapsed time into distance covered, both from 0 to 1. */
export type Easing = keyof typeof easings;

const power = (exponent: number) => (t: number) => t ** exponent;
/** The mirror image: what began slowly ends slowly. */
const out = (ease: (t: number) => number) => (t: number) => 1 - ease(1 - t);
/** The first curve up to the middle, the second from there on. */
const halves = (first: (t: number) => number, second: (t: number) => number) => (t: number) =>
  t < 0.5 ? first(t * 2) / 2 : 0.5 + second(t * 2 - 1) / 2;

const quad = power(2);
const cubic = power(3);
const quart = power(4);
const quint = power(5);
const expo = (t: number) => (t === 0 ? 0 : 2 ** (10 * (t - 1)));
const circ = (t: number) => 1 - Math.sqrt(1 - t * t);
const elastic = (t: number) =>
  t === 0 || t === 1 ? t : -(2 ** (10 * (t - 1))) * Math.sin(((t - 1 - 0.1125) * 2 * Math.PI) / 0.45);

export const easings = {
  linear: (t: number) => t,
  smooth: (t: number) => t * t * (3 - 2 * t),
  quadIn: quad,
  quadOut: out(quad),
  quadInOut: halves(quad, out(quad)),
  cubicIn: cubic,
  cubicOut: out(cubic),
  quartIn: quart,
  quartOut: out(quart),
  quartOutIn: halves(out(quart), quart),
  quintOut: out(quint),
  circOut: out(circ),
  expoIn: expo,
  elasticInOut: halves(elastic, out(elastic)),
};
