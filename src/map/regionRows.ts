/** Rows of the tables about exploring, the mirror world's lands and the warning before a battle. */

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
  [side: number]: Record<string, number>;
}

interface TowerThemeRow {
  Name: string;
  /** Layers in the order in which they are shown */
  Layer: number[];
  /** Pictures below "UI/", "background/" and "floor/" */
  Icon: string;
  map: string;
  Floor: string;
}

declare module '../core/tables' {
  interface Tables {
    IdleRegion: Record<string, IdleRegionRow>;
    TowerTheme: Record<string, TowerThemeRow>;
    /** 101 warns of a team that takes more space than there is */
    Caution: Record<string, { txt: string }>;
  }
}
