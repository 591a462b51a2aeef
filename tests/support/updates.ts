/**
 * The update manager of an installed game, for tests: it brings a version from a test's server, or tells what a test has it
 * tell. Runs in Node.js and in a page.
 */
import type { ManifestEntry, UpdateEvent, UpdateManager, Updates } from '../../src/engine';
import { UpdateCode } from '../../src/engine';

/** What a test's server gives at "/project.manifest" */
export interface Manifest {
  version: string;
  files: ManifestEntry[];
}

type Digest = (bytes: Uint8Array) => string | Promise<string>;

export class StandInUpdates implements Updates, UpdateManager {
  writablePath = '/device/';
  searchPaths = ['/device/last/', '/game/'];
  totalBytes = 0;
  isUninited = true;
  localManifest: UpdateManager['localManifest'] = null;
  hear: UpdateManager['hear'] = null;
  verify: UpdateManager['verify'] = () => false;
  /** Where accepted files lie, with what they hold */
  readonly files = new Map<string, Uint8Array>();
  storage = '';
  private compare: (a: string, b: string) => number = () => 0;
  private readonly digests = new Map<string, string>();
  private newest?: Manifest;

  /** Without an address it brings nothing: the test tells all events itself. */
  constructor(
    private readonly digest: Digest = () => '',
    private readonly address?: string,
  ) {}

  newManager(_manifest: string, storage: string, compare: (a: string, b: string) => number): this {
    Object.assign(this, { storage, compare });
    return this;
  }

  pathOf(file: string): string {
    return `/game/${file}`;
  }

  md5Of(file: string): string {
    return this.digests.get(file) ?? '';
  }

  loadLocalManifest(): void {
    this.isUninited = false;
    this.localManifest = { isLoaded: true, searchPaths: [] };
  }

  tell(code: UpdateCode, more: Partial<UpdateEvent> = {}): void {
    this.hear?.({ code, ...more });
  }

  async checkUpdate(): Promise<void> {
    if (!this.address) return;
    const reply = await fetch(`${this.address}/project.manifest`);
    this.newest = (await reply.json()) as Manifest;
    this.totalBytes = this.newest.files.reduce((sum, { size }) => sum + size, 0);
    const isNewer = this.compare(this.newest.version, '1.0') > 0;
    this.tell(isNewer ? UpdateCode.NEW_VERSION_FOUND : UpdateCode.ALREADY_UP_TO_DATE);
  }

  async update(): Promise<void> {
    if (!this.newest) return;
    const { files } = this.newest;
    const total = files.length;
    for (const entry of files) {
      if (await this.bring(entry)) {
        const downloaded = this.files.size;
        this.tell(UpdateCode.PROGRESS, { downloaded, total, fraction: downloaded / total, message: entry.path });
      } else this.tell(UpdateCode.FILE_ERROR, { file: entry.path, message: 'refused' });
    }
    if (this.files.size < total) {
      this.tell(UpdateCode.UPDATE_FAILED, { message: `${this.files.size} / ${total}` });
      return;
    }
    this.localManifest = { isLoaded: true, searchPaths: [`${this.storage}/`] };
    this.tell(UpdateCode.UPDATE_FINISHED, { message: this.newest.version });
  }

  /** Nothing is kept that the game hasn't accepted. */
  private async bring(entry: ManifestEntry): Promise<boolean> {
    const reply = await fetch(`${this.address}/${entry.path}`);
    const bytes = new Uint8Array(await reply.arrayBuffer());
    const file = `${this.storage}/${entry.path}`;
    this.digests.set(file, await this.digest(bytes));
    const isAccepted = this.verify(file, entry);
    if (isAccepted) this.files.set(file, bytes);
    return isAccepted;
  }
}
