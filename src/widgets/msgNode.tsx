import { noticeType } from '../core/managers';
import { resMgr } from '../core/resMgr';
import { Component, Label, type Node, prefab, stage } from '../engine';
import { colors } from './colors';

const SPEED = 200;
const FROM_TOP = 220;
/** A long message is cut into chunks, each with room for so many Chinese characters. */
const CHUNK = 30;
const CHARACTER_WIDTH = 33;
const CHUNK_WIDTH = CHUNK * CHARACTER_WIDTH;

/** A strip across the top of the screen on which a message runs: twice, or until the player closes it. */
export class msgNode extends Component {
  parentNode!: Node;
  labelNode!: Label;
  closeNode!: Node;
  type = noticeType.MSG;
  showTime = 0;
  /** Where the text has left the screen */
  private end = 0;
  private finished = (): void => {};

  show(type: noticeType, text: string, finished: () => void): void {
    this.type = type;
    this.finished = finished;
    this.showTime = 0;
    this.closeNode.active = false;
    const { width, height } = stage.size;
    this.node.y = height / 2 - FROM_TOP;
    this.node.width = width;
    this.closeNode.position = { x: width / 2 - 20, y: 30 };
    this.parentNode.x = width / 2;
    this.write(text);
  }

  override update(seconds: number): void {
    this.parentNode.x -= SPEED * seconds;
    if (this.parentNode.x >= this.end) return;
    this.parentNode.x = stage.size.width / 2;
    this.showTime++;
    if (this.type === noticeType.FORCEMSG) this.closeNode.active = true;
    else if (this.showTime === 2) this.over();
  }

  over(): void {
    this.finished();
  }

  recoverSelf(): void {
    resMgr.putItem(this.node);
  }

  private write(text: string): void {
    this.parentNode.destroyChildren();
    const chunks = text.match(new RegExp(`.{1,${CHUNK}}`, 'gsu')) ?? [''];
    let written = 0;
    chunks.forEach((chunk, i) => {
      const node = this.labelNode.node.clone();
      const label = node.getComponent(Label)!;
      label.text = chunk;
      node.x = CHUNK_WIDTH * i;
      // Narrow letters don't fill their room: what follows them is drawn further left, so that no gap shows.
      node.anchorX = (node.x - written) / (label.block.width || 1);
      written += label.block.width;
      node.active = true;
      node.parent = this.parentNode;
    });
    const last = chunks.length - 1;
    this.end = -(CHARACTER_WIDTH * chunks[last].length + stage.size.width / 2 + CHUNK_WIDTH * last);
  }
}

prefab(
  msgNode,
  <node width={750} height={64}>
    <sprite frame="UI/plate" pin="fill" />
    <mask pin="fill">
      <node bind="parentNode" />
    </mask>
    <label bind="labelNode" size={CHARACTER_WIDTH} color={colors.gold} anchorX={0} active={false} />
    <sprite bindNode="closeNode" name="close" frame="UI/close" scale={0.7} reach={26} onClick="over" />
  </node>,
);
