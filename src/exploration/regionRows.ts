/** The regions that a team explores, and their areas. */

export interface IdleRegionRow {
  Name: string;
  /** Picture below "UI/" */
  Icon: string;
  /** The area that always shows */
  OriginArea: number;
  /** JSON: area id → `RegionRoom` */
  RegionalMap: string;
}

/** Where an area lies, and by side (0 left, 1 up, 2 right, 3 down) the neighbours with the side that a road reaches. */
export interface RegionRoom {
  x: number;
  y: number;
  [side: number]: Record<string, number | string>;
}

declare module '../core/tables' {
  interface Tables {
    IdleRegion: Record<string, IdleRegionRow>;
  }
}
