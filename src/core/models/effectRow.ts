/** The fields that every row carries which a battle can run as a buff: bonds, talents, rune sets, equipment and the rest. */
export interface EffectRow {
  GSID: number | string;
  Name: string;
  /** Name of the handler that runs the row; a row without one only grants its attributes */
  Handle?: string;
  /** Battle events that reach the handler */
  OnEvent?: string[];
  /** Only `BAD` effects can be purified. Equipment keeps the number of its category here. */
  Type?: 'STATIC' | 'GOOD' | 'BAD' | number;
  /** What a second giving of the same effect does */
  AddType?: 'NONE' | 'VALUE' | 'LAYER' | 'REFRESH' | 'UPDATE';
  Value?: Record<string, number>;
  /** Visual effects by occasion */
  EffectData?: Record<string, EffectView>;
}

export interface EffectView {
  /** Skeleton and the animation that plays; without an animation nothing shows */
  sp?: string;
  anim?: string;
  target?: string;
  loop?: boolean;
  /** Frames before it shows */
  delay?: number;
  /** Pixels */
  offset?: [number, number];
  direc?: [number, number];
  scale?: number | [number, number];
  speed?: number;
}
