/** What the tower's rooms left on a team. */
import { showAttris } from '../deeds';
import type { BuffHandler } from '../handler';
import { type Change, lasting } from './attributeChanges';

/** Only tells of a change: the hero's attributes stay as they are, and every client that repeats the battle leaves them so. */
const told = (change: Change): BuffHandler => ({
  initBuff(buff) {
    const changes = change(buff);
    for (const [name, value] of Object.entries(changes)) buff.setBuffAttri(name, value);
    showAttris(buff.selfHero, ...Object.keys(changes));
  },
});

const weak = lasting(({ rowValue }) => ({ atkRa: -rowValue.certainProb }));

export const towerRooms: Record<string, BuffHandler> = {
  B1003: told(({ selfHero, rowValue }) => ({
    PATT: Math.floor((rowValue.certainProb / 1000) * selfHero.getBattleAttris().PATT),
  })),
  B1004: told(({ rowValue }) => ({ PDEF: rowValue.certainValue, MDEF: rowValue.certainValue1 })),
  B1005: weak,
  B1006: weak,
  B1007: weak,
  B1010: told(({ selfHero, rowValue }) => ({
    MATT: Math.floor((rowValue.certainProb / 1000) * selfHero.getBattleAttris().MATT),
  })),
  B1011: lasting(({ rowValue }) => ({ atkRa: rowValue.certainProb })),
  B1012: lasting(({ rowValue }) => ({ redRa: rowValue.certainProb })),
  B1013: weak,
};
