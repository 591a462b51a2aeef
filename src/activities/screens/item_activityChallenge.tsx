import type { RewardEntry } from '../../core/records';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import type { Challenge } from '../trial';

export const CARD_WIDTH = 384;

/** By the kinds of enemies, as they come in the table */
const pictures = [0, 1, 2, 3, 4, 5].map((i) => `festival/leader${i}`);
/** Of the first stage chosen and not, of later ones not and chosen */
const backgrounds = ['trialChosen', 'trial', 'trialLate', 'trialLateChosen'].map((name) => `festival/${name}`);

/** What a challenge brings, with its name beneath */
class ChallengeReward extends Component {
  goods!: item_goodsShelf;
  nameLabel!: Label;

  init(reward: RewardEntry): void {
    this.goods.init(reward);
    const { propInof, goodsNameLabel } = this.goods;
    // Its name tells how many there are.
    if (propInof) goodsNameLabel.text = '';
    this.nameLabel.text = propInof ? `${propInof.Name}×${reward.num}` : labelKit.text('page_castle.unknown');
  }
}

prefab(
  ChallengeReward,
  <node width={164} height={140}>
    <prefab is={item_goodsShelf} bind="goods" y={16} />
    <label bind="nameLabel" {...onPicture.text} size={22} width={164} height={30} overflow="shrink" y={-52} />
  </node>,
);

/** The card of a challenge, in the judge's row */
export class item_activityChallenge extends Component {
  background!: Sprite;
  picture!: Sprite;
  rewards!: Node;
  lockNode!: Node;
  overNode!: Node;
  /** Lies on the chosen card: a tap begins */
  duel!: Node;

  data!: Challenge;
  tapped = (): void => {};

  init(challenge: Challenge, tapped: () => void): void {
    this.data = challenge;
    this.tapped = tapped;
    const { index, lock, over, Rewards } = challenge;
    this.picture.frame = pictures[index % pictures.length]!;
    this.picture.node.active = !lock;
    this.lockNode.active = lock && !over;
    this.overNode.active = over;
    fill(this.rewards, ChallengeReward, Rewards, (cell, reward) => cell.init(reward));
    this.select(false);
  }

  select(isChosen: boolean): void {
    const isLate = (this.data.type ?? 1) > 1;
    this.background.frame = backgrounds[isLate ? (isChosen ? 3 : 2) : isChosen ? 0 : 1]!;
    this.duel.active = isChosen && !this.data.lock && !this.data.over;
  }
}

prefab(
  item_activityChallenge,
  <sprite bind="background" frame="festival/trial" width={CARD_WIDTH} height={600} onClick="tapped">
    <sprite bind="picture" frame="festival/leader0" y={111} />
    <sprite bindNode="lockNode" frame="UI/lock" width={120} height={120} y={100} />
    <row bind="rewards" gap={0} y={-124} />
    <sprite bindNode="duel" frame="festival/duel" y={-236} />
    <sprite bindNode="overNode" frame="festival/passed" x={-120} y={216} />
  </sprite>,
);
