import type { RewardEntry } from '../../core/records';
import { Animation, type Clip, Component, type Label, type Node, prefab, use } from '../../engine';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';

interface ProgressRewardData {
  /** Shown below the reward */
  index: number;
  /** For daily rewards, how many commissions they ask */
  taskNum?: number;
  goodsData: RewardEntry;
  /** It was claimed. */
  over: boolean;
  /** It can be claimed now. */
  openLightAni: boolean;
}

/** A reward at a mark of a bar */
export class item_progressRaward extends Component {
  goods!: item_goodsShelf;
  number!: Label;
  overNode!: Node;
  lightNode!: Node;
  aniNode!: Node;
  glimmer!: Animation;
  click = (): void => {};

  init({ index, goodsData, over, openLightAni }: ProgressRewardData): void {
    this.number.text = `${index}`;
    this.goods.init(goodsData);
    this.overNode.active = over;
    this.lightNode.active = this.aniNode.active = openLightAni;
    if (openLightAni) this.glimmer.play('breathe');
    else this.glimmer.stop();
  }
}

const breathe = {
  seconds: 2,
  loop: true,
  tracks: {
    light: {
      opacity: [
        [0, 140],
        [1, 255],
        [2, 140],
      ],
    },
  },
} satisfies Clip;

prefab(
  item_progressRaward,
  <node width={100} height={100} with={use(Animation, { bind: 'glimmer', clips: { breathe } })}>
    <node bind="aniNode" name="light">
      <sprite bindNode="lightNode" frame="UI/glow" glow color="#FFC24A" width={280} height={280} />
    </node>
    <prefab is={item_goodsShelf} bind="goods" scale={1.36} />
    <sprite bindNode="overNode" frame="UI/shade" opacity={170} width={132} height={132}>
      <sprite frame="UI/tick" width={92} height={92} />
    </sprite>
    <label bind="number" {...onWood.name} size={46} color={colors.gold} y={-98} />
    <button name="upNode" width={140} height={190} y={-20} onClick="click" />
  </node>,
);
