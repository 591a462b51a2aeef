import { Component, type Node, prefab, type Sprite } from '../../engine';

/** Where the middle of a set's picture lies, by direction: a hero's four stones show it together. */
const quarters: Record<number, [x: number, y: number]> = { 1: [50, -50], 2: [-50, -50], 3: [50, 50], 4: [-50, 50] };
const SIZE = 200;
/** Of a picture that stands for itself */
const WHOLE = 84;

export type Random = 'random';

/** A rune's stone: its rim tells direction and stars, its emblem the set. */
export class RuneStone extends Component {
  frame!: Sprite;
  icon!: Sprite;
  iconNode!: Node;

  /** Without a direction the stone has no rim and shows the whole emblem. Random stars are grey. */
  show(set: number | Random, direc: number | Random, star: number | Random): void {
    const quarter = quarters[Number(direc)];
    this.frame.frame = quarter ? `runes/runeKuang_${direc}_${Number(star) || 0}` : null;
    const isQuarter = quarter && set !== 'random';
    this.icon.frame = set === 'random' ? 'UI/random' : `runes/${set}`;
    this.iconNode.width = this.iconNode.height = isQuarter ? SIZE : set === 'random' ? WHOLE * 0.6 : WHOLE;
    [this.iconNode.x, this.iconNode.y] = isQuarter ? quarter : [0, 0];
  }
}

prefab(
  RuneStone,
  <mask width={100} height={106} scale={0.9} y={1}>
    <sprite bind="frame" />
    <sprite bind="icon" bindNode="iconNode" />
  </mask>,
);
