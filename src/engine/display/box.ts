import type { Color } from '../geometry';
import { observe } from '../observe';
import { Display } from './display';

export interface BoxLook {
  /** Of the corners, in pixels. */
  radius?: number;
  /** The rim's colour; none when missing. */
  border?: Color | null;
  borderWidth?: number;
}

export interface Box extends Required<BoxLook> {}

/** A plain rectangle in the node's colour. */
export class Box extends Display {}

observe<BoxLook>(Box, { radius: 0, border: null, borderWidth: 2 });
