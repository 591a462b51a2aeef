import { Component, type Node, prefab, type Sprite } from '../../engine';

export type Random = 'random';

/** Of an emblem that stands for itself, and of the sign for one that nobody knows yet */
const WHOLE = 88;
const UNKNOWN = 50;
const EMPTY = 80;

/** A rune's stone, 100 wide: its rim tells direction and stars. A hero's four stones show their set's emblem together. */
export class RuneStone extends Component {
  frame!: Sprite;
  icon!: Sprite;
  iconNode!: Node;

  /** Without a direction the emblem stands alone. Random stars are grey. */
  show(set: number | Random, direc: number | Random, star: number | Random): void {
    const isStone = direc !== 'random';
    this.frame.frame = isStone ? `runes/runeKuang_${direc}_${star === 'random' ? 0 : star}` : null;
    const size = set === 'random' ? UNKNOWN : isStone ? 100 : WHOLE;
    this.icon.frame = set === 'random' ? 'UI/random' : isStone ? `runes/${set}_${direc}` : `runes/${set}`;
    this.iconNode.width = this.iconNode.height = size;
  }

  /** A slot that may be filled, or nothing */
  showEmpty(isInviting = true): void {
    this.frame.frame = null;
    this.icon.frame = isInviting ? 'runes/runenull' : null;
    this.iconNode.width = this.iconNode.height = EMPTY;
  }
}

prefab(
  RuneStone,
  <sprite bind="frame" width={100} height={106}>
    <sprite bind="icon" bindNode="iconNode" y={3} />
  </sprite>,
);
