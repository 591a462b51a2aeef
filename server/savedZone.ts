/** A zone on disk: a folder with a file for each player, and others for what they share, named as no account can be. */
import { mkdirSync, readdirSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { finishWriting, SavedRecord } from './files';
import { FIGHT, FIGHTS_KEPT } from './recordedFights';
import { type Tell, Zone } from './zone';

export class SavedZone extends Zone {
  private readonly folder: string;

  constructor(name: string, players: string, tell: Tell) {
    super(name, tell);
    this.folder = join(players, name);
    mkdirSync(this.folder, { recursive: true });
    finishWriting(this.folder);
    this.forgetFights();
  }

  pathOf(account: string): string {
    return join(this.folder, `${account}.json`);
  }

  /** No path is made of an id that a client sent. */
  override hasPlayer(playerId: string): boolean {
    return !playerId.startsWith('~') && readdirSync(this.folder).includes(`${playerId}.json`);
  }

  protected override make<T>(name: string, begin: () => T): SavedRecord<T> {
    return new SavedRecord(this.pathOf(`~${name}`), begin);
  }

  private forgetFights(): void {
    for (const file of readdirSync(this.folder)) {
      const path = join(this.folder, file);
      if (file.startsWith(`~${FIGHT}`) && statSync(path).mtimeMs < Date.now() - FIGHTS_KEPT) rmSync(path);
    }
  }
}
