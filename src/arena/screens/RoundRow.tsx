import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_teamTag } from '../../troops/screens/item_teamTag';
import type { item_troopHero } from '../../troops/screens/item_troopHero';
import { countTag, showTeam } from '../../troops/team';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { arenaMgr } from '../arenaMgr';

const SHUT = 87;
const OPEN = 257;
const BOARD = OPEN - SHUT;
/** Over the board, for the heads of large heroes in its last row */
const HEADS = 24;
const SECONDS = 0.2;
const POWER_DELAY = 0.5;
/** Room for the bonds, and the width of one */
const TAGS = 214;
const TAG = 96;
const TAG_SCALE = 0.72;
/** Beside them, for all words and numbers */
const ABOUT = 280;
/** Of the board's cells, and how far the pieces are moved apart and enlarged to fill it */
const CELLS = 0.34;
const APART = 2.2;
const ENLARGED = 1.3;

/** One of the opponent's teams: who is in it and how strong it is. A tap opens its board. */
export class RoundRow extends Component {
  about!: Node;
  title!: Label;
  space!: Label;
  power!: Label;
  tags!: Node;
  arrow!: Node;
  mask!: Node;
  grid!: Node;
  onTap = (): void => {};
  private pieces: item_troopHero[] = [];

  init(title: string, order: number, onTap: () => void): void {
    const team = dataMgr.getLineUp(BATTLETYPE.PLAYERS_BATTLE, TEAMNAME.PLAYER2, order)?.heroes ?? [];
    const bag = arenaMgr.getTeamHeroBag();
    const placed = team.flatMap((slot) => (bag[slot.pos] ? [{ slot, hero: bag[slot.pos]! }] : []));
    this.onTap = onTap;
    this.title.text = title;
    this.pieces = showTeam(this.grid, placed, { state: 'arenaMatchTroopHero', side: TEAMNAME.PLAYER2 });
    this.space.text = `${sum(this.pieces.map((piece) => piece.getHeroInof().Space || 0))}`;
    const bonds = countTag(this.pieces);
    const working = bonds.filter(({ workCount }) => workCount > 0);
    fill(this.tags, item_teamTag, working, (cell, bond) => cell.initShort(bond));
    this.tags.scale = Math.min(TAG_SCALE, TAGS / (TAG * working.length));
    for (const { node } of this.pieces) {
      node.x *= APART;
      node.scale = ENLARGED;
    }
    this.power.text = '';
    this.after(POWER_DELAY, () => {
      for (const piece of this.pieces) piece.refresh(working);
      this.power.text = toolMgr.fixFightNum(dataMgr._countWaveCpv(this.pieces));
      this.about.scale = Math.min(1, ABOUT / sum(this.about.children.map(({ width }) => width)));
    });
  }

  /** Opens or shuts at once. */
  set(isOpen: boolean): void {
    for (const node of [this.node, this.mask]) stopTweens(node);
    this.node.height = isOpen ? OPEN : SHUT;
    this.mask.height = isOpen ? HEADS + BOARD : 0;
    this.arrow.active = !isOpen;
  }

  open(): void {
    this.arrow.active = false;
    this.slide(OPEN, HEADS + BOARD);
  }

  shut(): void {
    if (this.node.height <= SHUT) this.set(false);
    else this.slide(SHUT, 0, () => (this.arrow.active = true));
  }

  private slide(height: number, board: number, ended = (): void => {}): void {
    for (const node of [this.node, this.mask]) stopTweens(node);
    tween(this.node).to(SECONDS, { height }, 'quadInOut').call(ended).start();
    tween(this.mask).to(SECONDS, { height: board }, 'quadInOut').start();
  }
}

prefab(
  RoundRow,
  <node width={600} height={SHUT}>
    <sprite frame="UI/gateCard" pin="fill" />
    <node name="head" height={SHUT} pin={{ left: 0, right: 0, top: 0 }} onClick="onTap">
      <row bind="about" gap={6} anchorX={0} pin={{ left: 20, centerY: 0 }}>
        <label bind="title" {...onSheet.name} size={27} />
        <label {...onSheet.small} size={18} with={localized('arenaMatch.population')} />
        <label bind="space" {...onSheet.heading} size={22} />
        <sprite frame="UI/fight" width={26} height={26} />
        <label bind="power" {...onSheet.heading} size={24} />
      </row>
      <row bind="tags" gap={4} scale={0.72} anchorX={1} pin={{ right: 48, centerY: 0 }} />
      <sprite bindNode="arrow" name="arrow" frame="UI/arrowDown" scale={0.6} pin={{ right: 14, centerY: 0 }} />
    </node>
    <mask bind="mask" name="mask" height={0} anchorY={1} pin={{ left: 10, right: 10, top: 76 - HEADS }}>
      <sprite frame="UI/inset" height={BOARD - 4} pin={{ left: 0, right: 0, top: HEADS }}>
        <node bind="grid" x={-266} y={-68} scale={CELLS} />
      </sprite>
    </mask>
  </node>,
);
