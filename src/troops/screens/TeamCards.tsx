import { Component, clamp, type Label, type Node, prefab, stopTweens, type Touch, tween } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { Hand } from '../../widgets/hand';
import { ChooseState, type TeamMode } from '../teamCell';
import { item_team } from './item_team';

const SLOTS = [1, 2, 3];
/** Beyond it a card is at the left or at the right. */
const SLOT_EDGE = 150;
/** A dragged card stays on the screen. */
const FARTHEST = 230;
const SECONDS = 0.1;

/** The cards of the edited teams. Three can be dragged into another order. */
export class TeamCards extends Component {
  teamChooseParent!: Node;
  /** While a card is dragged, the numbers of the places stand above them */
  teamLabelChooseParent!: Node;
  /** The chosen place, from 1 */
  clickTeamNum = 1;
  moveTeamCom: item_team | null = null;
  private hand!: Hand;
  private controlTeamLabel: Label[] = [];

  private get cards(): item_team[] {
    return this.teamChooseParent.children.map((node) => node.getComponent(item_team)!);
  }

  private cardAt(slot: number): item_team {
    return this.cards.find((card) => card.getIndex() === slot)!;
  }

  override onLoad(): void {
    for (const slot of SLOTS) {
      const card = takeCell(item_team, this.teamChooseParent);
      card.setIndex(slot);
      this.controlTeamLabel.push(card.label_teamIndex);
    }
  }

  /** Shows the teams by their order. One alone has its card in the middle; that of the explorers bears no number. */
  init(mode: TeamMode, order: number[]): void {
    for (const slot of SLOTS) {
      const card = this.cardAt(slot);
      const look = slot === this.clickTeamNum ? ChooseState.Choose : ChooseState.Normal;
      card.node.active = mode === 'three' || slot === 1;
      card.init(mode, look, order[slot - 1] ?? 1, slot, this.clickTeamNum);
      this.controlTeamLabel[slot - 1]!.text = mode === 'idle' ? '' : `${slot}`;
    }
  }

  refreshCapicity(): void {
    for (const card of this.cards) card.refreshCapicity();
  }

  // Another order

  /** Lets a finger drag a card about on a screen, and tells it of the new order. */
  listen(screen: Node, dropped: (order: number[]) => void): void {
    const drop = () => {
      this.moveTeamCom = null;
      this.hideTeamIndexLabel();
      dropped(this.getOrder());
    };
    this.hand = new Hand(screen, (touch) => this.move(touch), drop);
  }

  addMoveTeam(card: item_team): void {
    this.moveTeamCom = card;
    this.hand.take(card.node);
    this.clickTeamNum = card.getIndex();
    for (const each of this.cards) {
      if (each === card) each.setKeepTouchChoose();
      else each.setKeepTouchNormal();
    }
    this.showTeamIndexLabel();
  }

  /** The dragged card follows the finger, and the one whose place it takes makes room. */
  private move(touch: Touch): void {
    const held = this.moveTeamCom!;
    const x = clamp(touch.at(this.teamChooseParent).x, -FARTHEST, FARTHEST);
    stopTweens(held.node);
    held.moveNode({ x, y: 0 });
    const slot = this.refreshClickTeamNumInKeep(x);
    if (slot === this.clickTeamNum) return;
    const other = this.cardAt(slot);
    other.setIndex(this.clickTeamNum);
    held.setIndex(slot);
    this.clickTeamNum = slot;
    for (const card of this.cards) if (card !== held) card.moveToIndex(card.getIndex(), slot);
  }

  getOrder(): number[] {
    return SLOTS.map((slot) => this.cardAt(slot).getOrderIndex());
  }

  refreshClickTeamNumInKeep(x: number): number {
    if (x < -SLOT_EDGE) return 1;
    return x > SLOT_EDGE ? 3 : 2;
  }

  private showTeamIndexLabel(): void {
    this.controlTeamLabel.forEach(({ node }, i) => {
      moveUnder(node, this.teamLabelChooseParent);
      tween(node)
        .to(SECONDS, { x: 240 * i - 240, y: 78, scale: 2 }, 'smooth')
        .start();
    });
  }

  private hideTeamIndexLabel(): void {
    this.controlTeamLabel.forEach((label, i) => {
      const card = this.cardAt(i + 1);
      card.label_teamIndex = label;
      moveUnder(label.node, card.number.node);
      tween(label.node).to(SECONDS, { x: 0, y: 0, scale: 1 }, 'smooth').start();
    });
  }
}

function moveUnder(node: Node, parent: Node): void {
  const { worldPosition } = node;
  stopTweens(node);
  node.parent = parent;
  node.worldPosition = worldPosition;
}

prefab(
  TeamCards,
  <node width={710} height={80}>
    <node bind="teamChooseParent" />
    <node bind="teamLabelChooseParent" />
  </node>,
);
