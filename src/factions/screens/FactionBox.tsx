import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ClickSound } from '../../widgets/textButton';

const HEAD = 146;
/** So close that the fifth looks in */
const PLACE = 132;
/** Of the list, which begins behind the drapes and ends there, or beside the owl */
const SCROLL = { whole: 700, besideOwl: 560 };

/** A box at the theatre, with all factions of one mind. */
export class FactionBox extends Component {
  box!: Sprite;
  drapes!: Sprite;
  rail!: Sprite;
  tittle!: Label;
  view!: Node;
  heads!: Node;

  /** @param look of its cloth: "Bad", "Nor" or "Good" */
  init(look: string, title: string, isBesideOwl: boolean): void {
    this.box.frame = `UI/box${look}`;
    this.drapes.frame = `UI/drapes${look}`;
    this.rail.frame = `UI/rail${look}`;
    this.tittle.text = title;
    this.view.width = isBesideOwl ? SCROLL.besideOwl : SCROLL.whole;
    this.view.x = (this.view.width - SCROLL.whole) / 2;
  }

  show(factions: string[], tapped: (faction: string) => void): void {
    fill(this.heads, item_organizationHead_new, factions, (cell, faction) => cell.init(faction, () => tapped(faction)));
  }
}

/** The head of a faction, who leans on the rail of his box. */
export class item_organizationHead_new extends Component {
  head!: Sprite;
  nameLabel!: Label;
  tapped = (): void => {};

  init(faction: string, tapped: () => void): void {
    const { Master, Name } = cfgMgr.getData('Organize')[faction]!;
    this.head.frame = `force/${Master}`;
    this.nameLabel.text = Name;
    this.tapped = tapped;
  }
}

prefab(
  item_organizationHead_new,
  <node width={PLACE} height={HEAD} onClick="tapped" with={ClickSound}>
    <sprite bind="head" width={HEAD} height={HEAD} />
    <label bind="nameLabel" {...onPicture.count} active={false} />
  </node>,
);

prefab(
  FactionBox,
  <node width={740} height={195}>
    <sprite bind="box" pin={{ top: 0, centerX: 0 }} />
    <scroll bindNode="view" horizontal vertical={false} height={148} pin={{ top: 0 }}>
      <row bind="heads" gap={4} padding={[56, 0, 56, 0]} pin={{ top: 20 }} />
    </scroll>
    <sprite bind="drapes" pin={{ top: 0, centerX: 0 }} />
    <sprite bind="rail" pin={{ top: 119, centerX: 0 }}>
      <label bind="tittle" {...onPicture.title} size={29} y={-8} />
    </sprite>
  </node>,
);
