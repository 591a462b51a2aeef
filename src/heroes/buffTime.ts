import { Constant } from '../core/constants';

/** The time that a buff has left, such as "1.5s"; nothing once it is over or where none is kept. */
export const buffTimeText = (frames: number): string =>
  frames > 0 ? `${(frames / Constant.PerSecondFrame).toFixed(1)}s` : '';
