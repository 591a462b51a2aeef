/** What an earlier game kept in one file for all players goes into one for each. */
import { rmSync } from 'node:fs';
import { ROOM } from './duels';
import { readWhole, writeWhole } from './files';
import { CLIMBER, LEGION } from './ladder';

/** To be called before any player enters: whoever is stopped in the midst of it begins anew. */
export function divideOlderFiles(pathOf: (name: string) => string): void {
  const divide = (name: string, keep: (key: string, value: any) => Record<string, object>) => {
    const whole = readWhole(pathOf(name));
    if (whole === undefined) return;
    for (const [key, value] of Object.entries(JSON.parse(whole))) {
      for (const [part, kept] of Object.entries(keep(key, value))) writeWhole(pathOf(part), JSON.stringify(kept));
    }
    rmSync(pathOf(name));
  };
  divide('ladder', (playerId, { legion, ...climber }) => ({
    ...(legion && { [LEGION + playerId]: legion }),
    [CLIMBER + playerId]: { playerId, ...climber, hasLegion: !!legion },
  }));
  divide('rooms', (number, room) => ({ [ROOM + number]: { room } }));
}
