/** What a room of the dwarf king's trial tells of the runes behind its door. */
import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { StarRow, showStars } from '../../widgets/starRow';

/** How likely a rune of so many stars is */
export class RuneRate extends Component {
  labelStartNum!: Label;
  stars!: Node;
  labelCent!: Label;

  /** @param odds of ten thousand */
  init(star: number, odds: number): void {
    this.labelStartNum.text = `${star}`;
    showStars(this.stars, star);
    this.labelCent.text = `${Math.round(odds / 100)}%`;
  }
}

/** A set, and what two and four runes of it do */
export class RuneEffect extends Component {
  icon!: Sprite;
  title!: Label;
  effec2Dec!: Label;
  effec4Dec!: Label;

  init(set: number | string): void {
    const { Name, Intro } = cfgMgr.getData('Runes')[set]!;
    this.icon.frame = `runes/${set}_1`;
    this.title.text = Name;
    this.effec2Dec.text = Intro[2] ?? '';
    this.effec4Dec.text = Intro[4] ?? '';
  }
}

prefab(
  RuneRate,
  <node width={560} height={44}>
    <row gap={4} pin={{ left: 0, centerY: 0 }}>
      <label bind="labelStartNum" {...onSheet.name} />
      <label {...onSheet.text} with={localized('page_forge.star')} />
    </row>
    <StarRow bindNode="stars" scale={0.6} anchorX={0} pin={{ left: 170, centerY: 0 }} />
    <label bind="labelCent" {...onSheet.name} pin={{ right: 0, centerY: 0 }} />
  </node>,
);

/** Four runes may do what takes two lines to tell. */
const effect = { ...onSheet.small, lineHeight: 23, align: 'left', width: 400, height: 46, overflow: 'shrink' } as const;

prefab(
  RuneEffect,
  <sprite frame="UI/sheet" width={690} height={142}>
    <sprite frame="UI/slot" width={88} height={88} pin={{ left: 16, centerY: 0 }}>
      <sprite bind="icon" width={78} height={78} />
    </sprite>
    <label bind="title" {...onSheet.name} pin={{ left: 116, top: 10 }} />
    {([2, 4] as const).map((pieces, i) => (
      <row gap={10} pin={{ left: 116, top: 45 + 42 * i }}>
        <label {...onSheet.small} bold with={localized(`page_forge.effec${pieces}`)} />
        <label bind={`effec${pieces}Dec`} {...effect} />
      </row>
    ))}
  </sprite>,
);
