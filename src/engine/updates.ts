/**
 * Newer versions of the game's files, for machines on which the game is installed. A browser gets the newest game with its
 * page, and Node.js runs what lies there: neither has any of this.
 *
 * Whoever builds it for a machine keeps to three rules, since what comes may be code:
 * - Manifests and files come only over HTTPS, or from this machine itself. A digest finds damage, but no forgery.
 * - Nothing is used, unpacked or run before `verify` has accepted it; what it refuses is thrown away.
 * - The search paths that the game stores under "HotUpdateSearchPaths" come into force at the next start.
 */
export interface Updates {
  /** The folder in which the game may write, with a slash at its end; empty where the machine names none */
  readonly writablePath: string;
  /** Folders in which the game's files are looked for, one after another */
  searchPaths: string[];
  /** Where a file that was delivered with the game lies on the machine */
  pathOf(file: string): string;
  /** The MD5 digest of a file on the machine, in small hexadecimal digits */
  md5Of(file: string): string;
  /**
   * @param manifest of the version that is installed; empty when it is loaded later
   * @param storage the folder for what is downloaded
   * @param compare is above zero when the first version is newer than the second, and below when it is older
   */
  newManager(manifest: string, storage: string, compare: (a: string, b: string) => number): UpdateManager;
}

export interface UpdateManager {
  /** No manifest was loaded yet. */
  readonly isUninited: boolean;
  /** Of the installed version, and once an update has finished that of the new one */
  readonly localManifest: { readonly isLoaded: boolean; readonly searchPaths: string[] } | null;
  /** To be downloaded, once a new version is found */
  readonly totalBytes: number;
  /** Hears what happens */
  hear: ((event: UpdateEvent) => void) | null;
  /** Judges each file that was downloaded */
  verify: (file: string, entry: ManifestEntry) => boolean;
  loadLocalManifest(path: string): void;
  checkUpdate(): void;
  update(): void;
}

export enum UpdateCode {
  NO_LOCAL_MANIFEST,
  MANIFEST_DOWNLOAD_ERROR,
  MANIFEST_PARSE_ERROR,
  ALREADY_UP_TO_DATE,
  NEW_VERSION_FOUND,
  PROGRESS,
  UPDATE_FINISHED,
  UPDATE_FAILED,
  /** One file could not be had, or was refused; the others go on. */
  FILE_ERROR,
  DECOMPRESSION_ERROR,
}

export interface UpdateEvent {
  code: UpdateCode;
  /** Files that have come, as a part of all and by number */
  fraction?: number;
  downloaded?: number;
  total?: number;
  message?: string;
  /** Of the file concerned */
  file?: string;
}

/** A file of a version */
export interface ManifestEntry {
  /** Within the storage folder */
  path: string;
  md5: string;
  compressed?: boolean;
  size: number;
}
