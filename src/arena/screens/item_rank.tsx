/*
 * Fills one row of the arena ladder from a Ranked record: place, name, head, points and division.
 * Both init and initSelf end in showDW, which does the whole display, and they differ only in how
 * the colour of the name is chosen. The prefab below supplies the nodes that showDW writes to, so
 * each bind name there has to match a field of the class.
 */
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import type { Ranked } from '../../net/routes/arena';
import { onWood } from '../../widgets/captions';
import { showPlayerHead } from '../../widgets/playerHead';
import { showPlace } from '../../widgets/ranking';
import { divisionName, placeText, pointsText, shieldOf, standardOf } from '../division';

const sizes = [160, 120, 120, 95];
/**
 * Colours for nameLabel, told apart in init by whose row it is.
 */
const [OWN, OTHERS] = ['#D77820', '#EDE2A3'];

/** A player on the arena's ladder. */
export class item_rank extends Component {
  medal!: Sprite;
  rankLabel!: Label;
  head!: Sprite;
  headKuang!: Sprite;
  nameLabel!: Label;
  scoreLabel!: Label;
  duanBg!: Sprite;
  duanIcon!: Sprite;
  duanLabel!: Label;

  /**
   * The player's own row is found by comparing names, not ids. Without user info the optional
   * chaining yields undefined, which equals no name, so the row gets the OTHERS colour.
   */
  init(_state: 'rank', row: Ranked): void {
    this.showDW(row, row.playerInfo[0] === dataMgr.getUserInfo()?.name ? OWN : OTHERS);
  }

  /** The row of the player himself, apart from the others */
  initSelf(row: Ranked): void {
    // Makes no name comparison as init does, so the name has the OTHERS colour here.
    this.showDW(row, OTHERS);
  }

  /**
   * playerInfo is taken apart by position, so the order name, avatar, avatarFrame matters to
   * whoever builds such a row by hand.
   */
  private showDW({ arenaInfo, playerInfo: [name, avatar, avatarFrame] }: Ranked, color: string): void {
    const { arenaPoint, arenaRanking, duan } = arenaInfo;
    showPlace(this.medal, this.rankLabel, arenaRanking, placeText(arenaRanking), sizes);
    this.scoreLabel.text = pointsText(arenaPoint);
    this.duanLabel.text = divisionName(duan);
    this.duanIcon.frame = shieldOf(duan);
    this.duanBg.frame = standardOf(duan);
    showPlayerHead({ avatar, avatarFrame }, this.head, this.headKuang);
    this.nameLabel.text = name;
    this.nameLabel.node.color = color;
  }

  click(): void {}
}

// The mask is smaller than the banner inside it, 100 by 96 against 110 by 138, so the edges of
// duanBg are cut off.
prefab(
  item_rank,
  <node width={718} height={104}>
    <sprite frame="UI/gate" pin="fill" />
    <node x={-306}>
      <sprite bind="medal" width={92} height={92} />
      <label bind="rankLabel" bold outlineWidth={6} />
    </node>
    <sprite bind="head" width={74} height={74} x={-212}>
      <sprite bind="headKuang" width={86} height={86} />
    </sprite>
    <label bind="nameLabel" size={30} bold align="left" width={250} height={42} overflow="shrink" x={-28} y={20} />
    <row gap={8} x={-153} y={-24} anchorX={0}>
      <label {...onWood.text} with={localized('item_rank.score')} />
      <label bind="scoreLabel" {...onWood.name} />
    </row>
    <mask width={100} height={96} x={292}>
      <sprite bind="duanBg" width={110} height={138} y={-26} />
      <sprite bind="duanIcon" width={98} height={90} y={-2} />
    </mask>
    <label bind="duanLabel" {...onWood.heading} size={26} width={120} height={40} overflow="shrink" x={172} />
  </node>,
);
