/*
 * Turns the points of one bond into a picture, a name and the layers that it can reach. The row
 * for its GSID is looked up when it is drawn and again when a tap opens the panel, so only the
 * WorkTag is kept. init lays out the full form for working and missing bonds alike, and initShort
 * builds on its result.
 */
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { Component, type Label, type Node, prefab, type RichText, type Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';

/**
 * Picked by workCount: 0 takes the first, and 3 or more the last.
 */
const typeBg = ['UI/bondNone', 'UI/bondPennant', 'UI/bondPennantStrong', 'UI/bondPennantFull'];
const WIDTH = 166;
const dark = '#240303';
const pale = '#9a9292';
/** Layers that are not reached, on a pennant */
const faded = '#8A5A2E';

/** One bond of a team: a pennant once it works, else a small plate that tells what is missing. A tap tells all of it. */
export class item_teamTag extends Component {
  spriteBg!: Sprite;
  spriteType!: Sprite;
  nameLable!: Label;
  /** The team's points, on pennants only */
  layerNode!: Node;
  layerLable!: Label;
  tagNumLable!: RichText;
  data!: WorkTag;

  init(data: WorkTag): void {
    this.data = data;
    const { GSID, workCount, count } = data;
    const { Name, Layer = [] } = cfgMgr.getTagDataByName(GSID);
    const works = workCount > 0;
    // Size, colours and positions are set in both cases, so a cell that was drawn short or with
    // another bond before keeps nothing of it.
    Object.assign(this.node, { scale: 1, width: WIDTH, height: works ? 84 : 44 });
    this.spriteBg.frame = typeBg[Math.min(workCount, typeBg.length - 1)]!;
    this.spriteType.frame = `tag/${GSID}`;
    Object.assign(this.spriteType.node, { x: -58, color: works ? dark : '#FFFFFF' });
    this.nameLable.text = Name;
    this.nameLable.node.color = works ? dark : pale;
    this.layerNode.active = works;
    this.layerNode.position = { x: 58, y: 18 };
    this.layerLable.text = String(count);
    // Only the highest layer that works is dark. With layers 2, 4, 6 and workCount 2, the 4 stands
    // out and the others are faded.
    const layers = Layer.map((layer, i) => coloured(layer, i + 1 === workCount ? dark : faded));
    // Without a working layer it tells the points against the first one, such as 1/2.
    this.tagNumLable.text = works ? layers.join(coloured('/', faded)) : coloured(`${count}/${Layer[0]}`, pale);
    this.nameLable.node.y = works ? 20 : 0;
    this.tagNumLable.node.position = works ? { x: -1, y: -10 } : { x: 58, y: 0 };
  }

  /** A working bond where there is little room: only its sign and the team's points, 92 × 44. */
  initShort(data: WorkTag): void {
    // Must come first, as it sets the full width, texts and positions that the lines below
    // replace. It also decides whether the points are shown at all: with workCount 0 they stay
    // hidden.
    this.init(data);
    Object.assign(this.node, { width: 92, height: 44 });
    this.spriteBg.frame = typeBg[0]!;
    Object.assign(this.spriteType.node, { x: -20, color: '#FFFFFF' });
    this.layerNode.position = { x: 22, y: 0 };
    this.nameLable.text = this.tagNumLable.text = '';
  }

  getID(): string {
    return this.data.GSID;
  }

  clickTag(): void {
    audioMgr.playOneShot('SE006');
    gameScene.openPanel('panel_heroTagIntro', { tagInof: cfgMgr.getTagDataByName(this.data.GSID) });
  }
}

/**
 * Colours a part of a text for the rich label, so that one label can hold several colours.
 */
const coloured = (text: string | number, color: string): string => `<color=${color}>${text}</color>`;

prefab(
  item_teamTag,
  <sprite bind="spriteBg" width={WIDTH} height={84} onClick="clickTag">
    <sprite bind="spriteType" width={40} height={40} />
    <label bind="nameLable" size={25} x={-1} width={72} height={32} overflow="shrink" />
    <rich bind="tagNumLable" size={22} />
    <node bind="layerNode">
      <label bind="layerLable" size={32} bold color="#FFFFFF" outline="#240303" outlineWidth={5} />
    </node>
  </sprite>,
);
