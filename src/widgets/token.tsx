import type { NodeAttributes } from '../engine';

interface TokenAttributes extends NodeAttributes {
  /** Takes the hero's picture: `hero/hero10101` */
  bind: string;
  /** Of the picture, which has air around the disc */
  size: number;
}

/** A hero on his disc. */
export const Token = ({ bind, size, ...place }: TokenAttributes) => (
  <sprite frame="UI/diban1" width={size} height={size} {...place}>
    <sprite bind={bind} width={size} height={size} />
  </sprite>
);
