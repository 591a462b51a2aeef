import { CELLSIZE } from '../../battle/vocabulary';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { Cell } from '../../core/store/placement';
import { Component, type Node, type Point, prefab, type Touch, tween } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { Hand } from '../../widgets/hand';
import { countTag, dropIn, type Placed, showTeam } from '../team';
import type { CaptainDetail } from './CaptainDetail';
import { HELD, item_troopHero, NAME_FOOT, type PieceState } from './item_troopHero';

const WIDTH = 700;
const HEIGHT = 400;
const FLIGHT = 0.15;
/** So far the light of its cells shows around a carried piece, which is larger than they are. */
const GLOW_RIM = 14;
const CROWN = 44;
/** The longest names are as wide. */
const NAME_WIDTH = 170;
/** A finger that went less far has only tapped */
const TAP_SLOP = 20;

/** What became of a carried piece. */
export interface Landing {
  piece: item_troopHero;
  /** It stands on the board: where the finger let go, or else where it stood before */
  stands: boolean;
  /** Why it can't stand under the finger, if that let go over the board */
  refused?: string;
  /** It came from a list */
  isNew: boolean;
  /** The finger never went far */
  wasTapped: boolean;
}

/**
 * The board on which a team is placed. A finger carries its pieces, and others that come from a list; or taps choose a
 * captain.
 */
export class TroopBoard extends Component {
  /** Holds the pieces; its origin is the outer corner of cell 1, 1 */
  grid!: Node;
  /** The cells on which the carried piece would stand */
  glow!: Node;
  /** Covers the cells where explorers can't stand */
  area!: Node;
  /** Holds those that fly back to their list */
  leaving!: Node;
  moveHero: item_troopHero | null = null;
  /** While a captain is chosen: who leads if he is confirmed, at first the one who leads now, and what tells of him */
  chooseCapHero: item_troopHero | null = null;
  private detail: CaptainDetail | null = null;
  /** Of the carried piece: it leads the team, and the team has space for it */
  private moveIsCap = false;
  private hasRoom = true;
  private hand!: Hand;
  /** Where the last piece was taken */
  private origin: Point = { x: 0, y: 0 };
  private lastCell: Cell | null = null;

  /** The explorers keep to their own block. */
  get idleOnly(): boolean {
    return this.area.active;
  }

  set idleOnly(idleOnly: boolean) {
    this.area.active = idleOnly;
  }

  /** Those that stand, from the first, who leads */
  get pieces(): item_troopHero[] {
    const pieces = this.grid.children.map((node) => node.getComponent(item_troopHero)!);
    return pieces.filter((piece) => piece !== this.moveHero);
  }

  /** Without those who have fallen */
  private get standing(): item_troopHero[] {
    return this.pieces.filter(({ node }) => node.active);
  }

  /** Shows a team in place of the one before; its pieces can drop in one after another. */
  show(team: Placed[], state: PieceState, isAnimated = false): WorkTag[] {
    this.moveHero = null;
    const pieces = showTeam(this.grid, team, { state, idleOnly: this.idleOnly, isAnimated });
    if (isAnimated) dropIn(pieces);
    if (this.isInCapTain) this.nominate(this.pieces[0]);
    return this.refresh();
  }

  /** To be called after each change: rates the pieces by the bonds between them. */
  refresh(): WorkTag[] {
    const { standing } = this;
    const tags = countTag(standing);
    for (const piece of standing) {
      piece.refresh(tags);
      piece.setCapCovered(standing.some((other) => isRightAbove(other, piece)));
      piece.nameLabel.node.width = Math.min(NAME_WIDTH, piece.node.width + this.getRoomBeside(piece));
    }
    return tags;
  }

  /** How much of the grass beside a piece its name may take; the rest is for the name of the next one. */
  private getRoomBeside(piece: item_troopHero): number {
    const { x, y } = piece.getPlace();
    const half = piece.node.width / 2;
    const nameY = y - half + NAME_FOOT;
    const gaps = this.standing.flatMap((other) => {
      const place = other.getPlace();
      const reach = other.node.width / 2;
      return other === piece || Math.abs(place.y - nameY) > reach + NAME_FOOT
        ? []
        : Math.abs(place.x - x) - half - reach;
    });
    return Math.max(0, Math.min(...gaps, 2 * (x - half), 2 * (WIDTH - x - half)));
  }

  get isInCapTain(): boolean {
    return !!this.detail;
  }

  /** From now on a captain is chosen, by long presses as by taps, and nobody is carried. */
  chooseCaptain(detail: CaptainDetail): void {
    this.detail = detail;
    this.nominate(this.pieces[0]);
  }

  nominate(candidate: item_troopHero | null = null): void {
    this.chooseCapHero = candidate;
    this.detail!.refreshCapInof(candidate);
    for (const piece of this.pieces) {
      piece.setCapKuang(piece === candidate);
      piece.isCanTouch = false;
    }
  }

  endChoice(): void {
    this.chooseCapHero = this.detail = null;
    for (const piece of this.pieces) {
      piece.setCapKuang(false);
      piece.isCanTouch = true;
    }
  }

  /** Lets fingers carry pieces about on a screen, and tells it where these go. */
  listen(screen: Node, landed: (landing: Landing) => void): void {
    this.hand = new Hand(
      screen,
      (touch) => this.follow(touch.at(this.grid)),
      (touch) => landed(this.drop(touch)),
    );
  }

  /** A new piece, not yet on the board. */
  addPiece(hero: HeroRecord, state: PieceState): item_troopHero {
    const piece = takeCell(item_troopHero, this.grid);
    piece.initHeroItem(true, hero, null, state);
    return piece;
  }

  /** Takes a piece into the hand that rests on it, or on a list. Without room in the team it finds no place on the board. */
  take(piece: item_troopHero, source = piece.node, hasRoom = true): void {
    // It may still be dropping in.
    piece.rest();
    piece.node.opacity = 255;
    this.moveIsCap = piece === this.pieces[0];
    this.moveHero = piece;
    this.hasRoom = hasRoom;
    this.lastCell = piece.getIsInLineUp() ? piece.getStartPos() : null;
    if (this.lastCell) dataMgr.delHeroFromMap(piece, this.idleOnly);
    piece.lift(true);
    piece.nameLabel.node.width = NAME_WIDTH;
    const finger = this.hand.take(source);
    if (finger) this.follow(finger.at(this.grid));
  }

  /** Sets a piece down on a cell, if there is room. */
  put(piece: item_troopHero, cell: Cell): boolean {
    if (!dataMgr.checkCanPutHero(piece, cell, this.idleOnly)) return false;
    piece.setStartPos(cell.x, cell.y);
    piece.tweenTo(0.1, piece.getPlace());
    dataMgr.setHeroToMap(piece, this.idleOnly);
    return true;
  }

  /** A piece that found no place is gone. If it was to stand here, it flies back to where the finger took it. */
  dismiss({ piece, refused }: Landing): void {
    if (!refused) {
      piece.heroRecover();
      return;
    }
    const { node } = piece;
    node.parent = this.leaving;
    const { x, y } = this.origin;
    const leave = () => piece.heroRecover();
    tween(node).to(FLIGHT, { x, y }, 'quadOut').call(leave).start();
  }

  private follow(point: Point): void {
    const piece = this.moveHero!;
    piece.node.position = point;
    this.glow.active = isOnBoard(point);
    if (!this.glow.active) return;
    const size = piece.getSize();
    const cell = dataMgr.getStartPos(point, size);
    const rim = GLOW_RIM + ((HELD - 1) / 2) * size * CELLSIZE;
    const [left, right] = litFrom(cell.x, size, rim, WIDTH);
    const [bottom, top] = litFrom(cell.y, size, rim, HEIGHT);
    const { glow } = this;
    Object.assign(glow, { x: left, y: bottom, width: right - left, height: top - bottom });
    const fits = this.hasRoom && dataMgr.checkCanPutHero(piece, cell, this.idleOnly);
    glow.color = fits ? '#FFE27A' : '#FF5A44';
  }

  private drop(touch: Touch): Landing {
    const { lastCell } = this;
    const piece = this.moveHero!;
    this.moveHero = this.lastCell = null;
    this.glow.active = false;
    piece.lift(false);
    this.origin = this.grid.fromScreen({ x: touch.startX, y: touch.startY });
    const point = touch.at(this.grid);
    const isOver = isOnBoard(point);
    const isPlaced = isOver && this.hasRoom && this.put(piece, dataMgr.getStartPos(point, piece.getSize()));
    const isRefused = isOver && !isPlaced;
    // A captain who moved still leads.
    if (this.moveIsCap) piece.node.siblingIndex = 0;
    return {
      piece,
      stands: isPlaced || (isRefused && !!lastCell && this.put(piece, lastCell)),
      refused: isRefused ? (this.hasRoom ? '错误的位置' : '阵容人口不足') : undefined,
      isNew: !lastCell,
      wasTapped: touch.way < TAP_SLOP,
    };
  }
}

/** Where the light of so many cells from one on begins and ends, along one side of the board and hardly beyond it. */
function litFrom(cell: number, size: number, rim: number, length: number): [number, number] {
  const start = (cell - 1) * CELLSIZE;
  const ends = [start - rim, start + size * CELLSIZE + rim] as const;
  return [Math.max(ends[0], -GLOW_RIM) - length / 2, Math.min(ends[1], length + GLOW_RIM) - length / 2];
}

/** Whether a piece stands so close above the middle of another that it hides what sits there. */
function isRightAbove(upper: item_troopHero, lower: item_troopHero): boolean {
  const [above, below] = [upper.getPlace(), lower.getPlace()];
  const reach = (upper.node.width + lower.node.width) / 2;
  return above.y - below.y === reach && Math.abs(above.x - below.x) < upper.node.width / 2 + CROWN / 2;
}

const isOnBoard = ({ x, y }: Point): boolean => x >= 0 && x <= WIDTH && y >= 0 && y <= HEIGHT;

prefab(
  TroopBoard,
  <node width={WIDTH} height={HEIGHT}>
    <sprite frame="UI/troopBoard" width={WIDTH} height={HEIGHT} />
    <sprite bindNode="area" frame="UI/troopArea" active={false} />
    <sprite frame="UI/frame" width={WIDTH + 52} height={HEIGHT + 52} />
    {[-1, 1].flatMap((x) =>
      [-1, 1].map((y) => (
        <sprite frame="UI/boardCorner" x={x * (WIDTH / 2 - 4)} y={y * (HEIGHT / 2 - 4)} scaleX={-x} scaleY={y} />
      )),
    )}
    <sprite bindNode="glow" frame="UI/light" anchorX={0} anchorY={0} opacity={190} active={false} />
    <node bind="grid" x={-WIDTH / 2} y={-HEIGHT / 2} />
    <node bind="leaving" x={-WIDTH / 2} y={-HEIGHT / 2} />
  </node>,
);
