import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import type { HeroRow } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';

/** One tag of a hero, with how much it counts. A tap tells of the bond. */
export class item_HeroTag extends Component {
  icon!: Sprite;
  nameLabel!: Label;
  countLabel!: Label;
  tag = '';

  init(tag: string, count: number): void {
    this.tag = tag;
    this.node.scale = 1;
    this.icon.frame = `tag/${tag}W`;
    this.nameLabel.text = cfgMgr.getTagDataByName(tag).Name;
    this.countLabel.text = count === 1 ? '' : String(count);
  }

  clickTag(): void {
    audioMgr.playOneShot('SE006');
    gameScene.openPanel('panel_heroTagIntro', { tagInof: cfgMgr.getTagDataByName(this.tag) });
  }
}

/** Fills a row with all tags of a hero, which get smaller where they need more than the room. */
export function showHeroTags(row: Node, { Tags }: HeroRow, room = Number.POSITIVE_INFINITY): item_HeroTag[] {
  const chips = fill(row, item_HeroTag, Object.entries(Tags), (cell, [tag, count]) => cell.init(tag, count));
  row.scale = Math.min(1, room / row.width);
  return chips;
}

prefab(
  item_HeroTag,
  <row frame="UI/inset" height={56} gap={8} padding={[10, 0, 14, 0]} onClick="clickTag">
    <sprite bind="icon" width={42} height={42} />
    <label bind="nameLabel" {...onSheet.text} />
    <label bind="countLabel" {...onSheet.heading} />
  </row>,
);
