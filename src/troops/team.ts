/** Teams on the grid of 14 × 8 cells. */
import { type BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { exchangeSort } from '../core/exchangeSort';
import { countBonds } from '../core/models/bonds';
import type { HeroRecord, LineUpSlot } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { WorkTag } from '../core/store/heroPower';
import type { GridPiece } from '../core/store/placement';
import type { Node } from '../engine';
import { fill } from '../widgets/cells';
import { item_troopHero, type PieceState } from './screens/item_troopHero';

const DROP_INTERVAL = 0.05;

/** A hero, and where it stands. */
export interface Placed {
  hero: HeroRecord;
  slot: LineUpSlot;
}

/** The heroes of a team of the edited group. Slots whose hero is gone are left out. */
export function getTeam(kind: BATTLETYPE, order: number): Placed[] {
  const bag = dataMgr.getOriHeroBag(kind, TEAMNAME.PLAYER);
  const slots = dataMgr.getLineUp(kind, dataMgr.getEditTeamsNum(kind), order)?.heroes ?? [];
  return slots.flatMap((slot) => {
    const hero = bag[slot.pos];
    return hero ? [{ hero, slot }] : [];
  });
}

interface Manner {
  /** Of the pieces */
  state: PieceState;
  /** The explorers keep to their own block */
  idleOnly?: boolean;
  /** The pieces wait for `dropIn` */
  isAnimated?: boolean;
  /** Whose team it is */
  side?: TEAMNAME;
}

/**
 * Shows a team, and only that, on a grid and on the placement map. Who doesn't fit stays away; the first one leads. Those who
 * have fallen in a run take no cells and aren't seen, but they stay in their team.
 */
export function showTeam(
  grid: Node,
  team: Placed[],
  { state, idleOnly, isAnimated = false, side }: Manner,
): item_troopHero[] {
  dataMgr.initLinupMap();
  const pieces = fill(grid, item_troopHero, team, (piece, { hero, slot }, i) => {
    // A piece that has just been set down glides on to its place.
    if (isAnimated || piece.lineUpData?.pos !== slot.pos) piece.rest();
    piece.initHeroItem(true, hero, slot, state, isAnimated ? 0 : 255, isAnimated, side);
    piece.setCap(i === 0);
  });
  return pieces.filter((piece) => {
    if (piece.getLineUp().hp === 0) {
      piece.node.active = false;
      return true;
    }
    const fits = dataMgr.checkCanPutHero(piece, piece.getStartPos(), idleOnly);
    if (fits) dataMgr.setHeroToMap(piece, idleOnly);
    else piece.heroRecover();
    return fits;
  });
}

/** One piece after another drops onto the board. The first stays the first meanwhile. */
export function dropIn(pieces: item_troopHero[]): void {
  pieces.forEach((piece, i) => {
    piece.after(DROP_INTERVAL * i, () => {
      const place = piece.node.siblingIndex;
      piece.heroShow();
      piece.node.siblingIndex = place;
    });
  });
}

/** The bonds of the heroes on a board, those with most points first. */
export function countTag(pieces: GridPiece[]): WorkTag[] {
  return exchangeSort(countBonds(pieces.map((piece) => piece.getHeroInof().Tags)), ({ count }) => count);
}
