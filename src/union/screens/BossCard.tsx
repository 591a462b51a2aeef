import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { lightStars } from '../../widgets/lightStars';

/** By how far a card is from the middle: where it goes, how large it is, how near to the front, and how close it must have come to get there */
const places = [
  { x: 0, scale: 1, order: 2, distance: 100 },
  { x: 148, scale: 0.6, order: 1, distance: 70 },
  { x: 235, scale: 0.4, order: 0, distance: 70 },
];
const SLIDE = 0.2;

/** The level of a gate is the last digit of its id. */
export const levelOf = (gate: number): number => gate % 10;

/** A warrant for the boss of the week, on one of its levels */
export class BossCard extends Component {
  picture!: Sprite;
  stars: Sprite[] = [];
  nameLabel!: Label;
  lock!: Node;
  /** The higher, the nearer to the front */
  order = 0;

  init(gate: number, beaten: number): void {
    const { bossID } = cfgMgr.getData('LoopGates')[gate]!;
    const level = levelOf(gate);
    this.picture.frame = resMgr.getHeroSpriteFrame(`hero${bossID}`);
    lightStars(this.stars, level);
    this.nameLabel.text = cfgMgr.getHeroesInofById(bossID).Name;
    this.lock.active = beaten < level - 1;
  }

  /** Slides to its place, counted from the middle. `reorder` hears when it has come near enough to change its order. */
  moveTo(offset: number, reorder: () => void): void {
    const { x, scale, order, distance } = places[Math.min(Math.abs(offset), places.length - 1)]!;
    const goal = Math.sign(offset) * x;
    const { node } = this;
    stopTweens(node);
    tween(node)
      .to(
        SLIDE,
        { x: goal, y: 0, scale },
        {
          easing: 'smooth',
          onUpdate: () => {
            if (this.order === order || Math.abs(node.x - goal) > distance) return;
            this.order = order;
            reorder();
          },
        },
      )
      .start();
  }
}

prefab(
  BossCard,
  <sprite frame="UI/warrant" width={250} height={344}>
    <sprite frame="UI/nail" pin={{ top: 8, centerX: 0 }} />
    <row gap={4} pin={{ top: 42, centerX: 0 }}>
      {[1, 2, 3].map(() => (
        <sprite bind="stars" width={42} height={42} />
      ))}
    </row>
    <sprite frame="UI/diban2" width={172} height={172} y={4} />
    <sprite bind="picture" width={172} height={172} y={4} />
    <sprite bindNode="lock" frame="UI/lock" width={84} height={84} y={4} />
    <label bind="nameLabel" {...onSheet.name} width={216} height={38} overflow="shrink" y={-104} />
    <row gap={6} y={-138}>
      <label with={localized('page_arenaRank.fight')} {...onSheet.small} />
      <label text="???????" {...onSheet.small} bold />
    </row>
  </sprite>,
);
