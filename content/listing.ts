/**
 * What the data bundle looks like to the game. The build writes it to `data/`, beside the page:
 *
 *     data/<bundle>.json    the listing of one bundle: everything it holds, in loading order
 *     data/files/…          the atlases and sounds that listings name; a changed file gets a new name
 *
 * Bundles are `json` (tables), `audio`, `PreloadImages`, `loadImages` and `resources`. An asset's path is that within its
 * bundle, without ending: "Heroes", "language/zn", "BGMusic", "hero/hero10101", "UI/qualitySSR", "force/10011". Its name is
 * the last part of the path.
 */
export interface BundleListing {
  /** Addresses of atlases and sounds, relative to `data/` */
  files: string[];
  assets: Record<string, Asset>;
}

export type Asset = Picture | Sound | Table;

export interface Picture {
  /** Index into `files`, then left, top, width and height in the atlas, in pixels */
  frame: [file: number, x: number, y: number, width: number, height: number];
  /** Pixels of the atlas for one unit of the design; 1 where it is missing */
  density?: number;
  /** Nine-slice: what stays unstretched at the left, top, right and bottom, in units of the design */
  border?: [left: number, top: number, right: number, bottom: number];
}

export interface Sound {
  /** Index into `files` */
  sound: number;
}

export interface Table {
  /** The table itself, or `{ data }` with its encoded text */
  json: unknown;
}
