import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { Reward } from '../../core/records';
import { Component, prefab, type Sprite, tween } from '../../engine';
import { item_prop } from '../../items/screens/item_prop';

const { ID } = heroMgr.getDataDes();

/** A prize, and the soul that carries it out of the jar */
export class DrawnPrize extends Component {
  prize!: item_prop;
  soul!: Sprite;

  override start(): void {
    const { node } = this.soul;
    const { y } = node;
    tween(node)
      .to(1, { y: y + 6 }, 'smooth')
      .to(1, { y }, 'smooth')
      .calm()
      .forever()
      .start();
  }

  init(reward: Reward): void {
    this.prize.showReward(reward);
    this.prize.showName('');
    this.soul.frame = `festival/soul${qualityOf(reward)}`;
  }
}

function qualityOf(reward: Reward): string {
  if ('t' in reward) return cfgMgr.getHeroesInofById(reward.b[ID]).Quality;
  const quality = 'propID' in reward ? cfgMgr.getData('Props')[reward.propID]?.Quality : 'SSR';
  return quality && quality !== 'T' ? quality : 'UR';
}

prefab(
  DrawnPrize,
  <node width={110} height={110}>
    <sprite bind="soul" scale={0.82} y={-100} />
    <prefab is={item_prop} bind="prize" />
  </node>,
);
