/** Marks what a player gets in the handbook, where its reward then waits. */
import { HANDBOOK_STATES } from '../src/core/constants';
import { heroMgr } from '../src/core/models/heroMgr';
import { runeMgr } from '../src/core/models/runeMgr';
import type { HeroRecord, RuneRecord } from '../src/core/records';
import type { Player } from './player';

const { LOCKED, OWN } = HANDBOOK_STATES;

type Owner = Pick<Player, 'playerData'>;

export function noteHero({ playerData }: Owner, hero: HeroRecord): void {
  const { heroQua, quaPoint } = playerData.handbook.heroes;
  const id = hero.b[heroMgr.getDataDes().ID];
  const quality = heroMgr.getHeroQuality(hero);
  const states = (heroQua[quality] ??= {});
  if ((states[id] ?? LOCKED) !== LOCKED) return;
  states[id] = OWN;
  quaPoint[quality] = (quaPoint[quality] ?? 0) + 1;
}

/** One digit per direction. */
export function noteRune({ playerData }: Owner, rune: RuneRecord): void {
  const { runes } = playerData.handbook;
  const { ID, direc } = runeMgr.getDataDes();
  if (markDigit(runes.runes, rune.b[ID], 1111, rune.b[direc] - 1)) runes.runesPoint = (runes.runesPoint ?? 0) + 1;
}

/** One digit per grade, the highest first. Leader talents have a grade of their own. */
export function noteTalents({ playerData }: Owner, { t }: Pick<HeroRecord, 't'>): void {
  const { talents } = playerData.handbook;
  for (const id of t) {
    if (!id) continue;
    const isNew =
      id < 100
        ? markDigit(talents.talents, id, 11111, 0)
        : markDigit(talents.talents, Math.floor(id / 10), 11111, 5 - (id % 10));
    if (isNew) talents.talentsPoint = (talents.talentsPoint ?? 0) + 1;
  }
}

/** Tells whether the digit was not yet marked. */
function markDigit(states: Record<string, number>, id: number, none: number, digit: number): boolean {
  const digits = [...String(states[id] ?? none)];
  if (Number(digits[digit]) !== LOCKED) return false;
  digits[digit] = String(OWN);
  states[id] = Number(digits.join(''));
  return true;
}
