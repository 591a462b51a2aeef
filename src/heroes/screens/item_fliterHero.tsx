import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { heroFliterList, heroFliterTypes } from '../../core/models/heroMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { WoodButton } from '../../widgets/textButton';

const groups = Object.keys(heroFliterTypes) as (keyof typeof heroFliterTypes)[];

/**
 * Narrows a list of heroes by their tags. It filters nothing itself: its screen reads the chosen tags and tells which
 * ones the heroes that are left still have.
 */
export class item_fliterHero extends Component {
  sheet!: Node;
  fliterTagList!: Node;
  /** The chosen tags hang below the sheet, and stay when it closes */
  deteleTagList!: Node;
  /** The chosen tags, in the order chosen; always this same list */
  readonly fliterList: string[] = [];
  /** Tag → how many heroes have it; set by the screen */
  showfliterTagList: Record<string, number> = {};
  refreshFliterCallback?: (filter: item_fliterHero) => void;

  override start(): void {
    this.refreshFliter();
  }

  onRefreshFliter(callback: (filter: item_fliterHero) => void): void {
    this.refreshFliterCallback = callback;
  }

  /** Asks the screen for the tags to offer, and shows them. */
  refreshFliter(): void {
    this.refreshFliterCallback?.(this);
    const names = languageMgr.getManyStateInfo('heroFliterTypes', 'Type');
    fill(this.fliterTagList, tagGroup, groups, (group, key) => {
      const offered = heroFliterList[key].filter((tag) => this.showfliterTagList[tag]);
      group.init(names[groups.indexOf(key)], offered, (tag) => this.clickFliterTag(tag));
    });
    fill(this.deteleTagList, tagChip, this.fliterList, (chip, tag) => {
      chip.init(tag, () => this.clickDeleteTag(tag), true);
    });
  }

  clickFliterTag(tag: string): void {
    audioMgr.playOneShot('SE006');
    this.fliterList.push(tag);
    this.refreshFliter();
  }

  clickDeleteTag(tag: string): void {
    audioMgr.playOneShot('SE006');
    this.fliterList.splice(this.fliterList.indexOf(tag), 1);
    this.refreshFliter();
  }

  clearFliterTags(): void {
    audioMgr.playOneShot('SE006');
    this.fliterList.length = 0;
    this.refreshFliter();
  }
}

/** The tags of one kind */
class tagGroup extends Component {
  title!: Label;
  tags!: Node;

  init(title: string, tags: string[], choose: (tag: string) => void): void {
    this.title.text = title;
    fill(this.tags, tagChip, tags, (chip, tag) => chip.init(tag, () => choose(tag)));
  }
}

class tagChip extends Component {
  plate!: Sprite;
  icon!: Sprite;
  nameLabel!: Label;
  cancelMark!: Node;
  choose = (): void => {};

  init(tag: string, choose: () => void, isChosen = false): void {
    this.choose = choose;
    this.plate.frame = isChosen ? 'UI/buttonGreen' : 'UI/plaque';
    this.icon.frame = `tag/${tag}W`;
    this.nameLabel.text = cfgMgr.getTagDataByName(tag).Name;
    this.cancelMark.active = isChosen;
    this.node.width = isChosen ? 156 : 132;
    this.node.height = isChosen ? 48 : 56;
  }
}

prefab(
  tagChip,
  <button reach={4} onClick="choose">
    <sprite bind="plate" pin="fill" />
    <sprite bind="icon" width={36} height={36} pin={{ left: 8, centerY: 0 }} />
    <label bind="nameLabel" {...onWood.small} width={76} height={36} overflow="shrink" pin={{ left: 48, centerY: 0 }} />
    <sprite bindNode="cancelMark" frame="UI/close" width={26} height={26} pin={{ right: 6, centerY: 0 }} />
  </button>,
);

prefab(
  tagGroup,
  <row gap={8} cross="start">
    <label bind="title" {...onSheet.heading} width={92} height={56} overflow="shrink" />
    <grid bind="tags" width={560} gap={8} lineGap={8} />
  </row>,
);

const WIDTH = 700;

prefab(
  item_fliterHero,
  <node width={WIDTH} height={640}>
    <sprite bindNode="sheet" frame="UI/panel" width={WIDTH} pin={{ top: 0, bottom: 56, centerX: 0 }} block>
      <column bind="fliterTagList" gap={14} cross="start" pin={{ top: 28, left: 14 }} />
      <WoodButton
        text={localized('other.clear')}
        width={150}
        height={64}
        onClick="clearFliterTags"
        pin={{ bottom: 18, right: 24 }}
      />
    </sprite>
    <row bind="deteleTagList" gap={8} pin={{ left: 6, bottom: 0 }} />
  </node>,
);
