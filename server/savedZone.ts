/** A zone on disk: a folder with a file for each player, and others for what they share, named as no account can be. */
import { mkdirSync, readdirSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { attempt } from '../src/engine/faults';
import { finishWriting, SavedRecord } from './files';
import { CLIMBER } from './ladder';
import { divideOlderFiles } from './olderFiles';
import { FIGHT, FIGHTS_KEPT } from './recordedFights';
import type { WholeRecord } from './wholeRecord';
import { type Tell, Zone } from './zone';

export class SavedZone extends Zone {
  private readonly folder: string;

  constructor(name: string, players: string, tell: Tell) {
    super(name, tell);
    this.folder = join(players, name);
    mkdirSync(this.folder, { recursive: true });
    finishWriting(this.folder);
    divideOlderFiles((name) => this.pathOf(`~${name}`));
    this.forgetFights();
    this.readLadder();
  }

  pathOf(account: string): string {
    return join(this.folder, `${account}.json`);
  }

  /** The ladder stays in memory, since it is read as a whole. All else waits in its file for whoever asks for it. */
  override bring<T>(name: string, begin: () => T): WholeRecord<T> {
    return name.startsWith(CLIMBER) ? super.bring(name, begin) : this.make(name, begin);
  }

  /** No path is made of an id that a client sent. */
  override hasPlayer(playerId: string): boolean {
    return !playerId.startsWith('~') && readdirSync(this.folder).includes(`${playerId}.json`);
  }

  protected override make<T>(name: string, begin: () => T): SavedRecord<T> {
    return new SavedRecord(this.pathOf(`~${name}`), begin);
  }

  /** Lets go of recorded fights that nobody may see again. */
  forgetFights(): void {
    for (const file of readdirSync(this.folder)) {
      const path = join(this.folder, file);
      if (file.startsWith(`~${FIGHT}`) && statSync(path).mtimeMs < Date.now() - FIGHTS_KEPT) rmSync(path);
    }
  }

  private readLadder(): void {
    for (const file of readdirSync(this.folder)) {
      const [, name] = file.match(/^~(.+)\.json$/) ?? [];
      if (name?.startsWith(CLIMBER)) attempt(() => this.bring(name, () => {}));
    }
  }
}
