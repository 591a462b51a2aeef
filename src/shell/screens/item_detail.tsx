import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Point, prefab, stage } from '../../engine';
import { onSheet } from '../../widgets/captions';

const WIDTH = 360;
const MARGIN = 10;

/** A small note above something that the player holds: its name, and what it is. */
export class item_detail extends Component {
  nameLabel!: Label;
  content!: Label;

  show({ pos, name, con }: { pos: Point; name: string; con: string }): void {
    this.nameLabel.text = name;
    this.content.text = con;
    const highest = stage.size.height / 2 - MARGIN - this.node.height;
    this.node.worldPosition = { x: pos.x, y: Math.min(pos.y, highest) };
    // Near a side of the window it lies beside its point rather than above it.
    const beyond = Math.abs(pos.x) + WIDTH / 2 + MARGIN - stage.size.width / 2;
    this.node.anchorX = 0.5 + (Math.sign(pos.x) * Math.max(0, beyond)) / WIDTH;
  }

  hide(): void {
    resMgr.putItem(this.node);
  }
}

prefab(
  item_detail,
  <column frame="UI/bubble" width={WIDTH} gap={6} padding={[20, 18, 20, 22]} anchorY={0}>
    <label bind="nameLabel" {...onSheet.name} width={320} height={40} overflow="shrink" />
    <label bind="content" {...onSheet.note} lineHeight={34} align="left" width={320} overflow="wrap" />
  </column>,
);
