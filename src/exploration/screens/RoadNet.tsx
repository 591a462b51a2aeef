import { Constant } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { qualities } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { isCaught, tiersOf } from '../../core/store/catchSlots';
import type { CatchNetSet, CaughtHero } from '../../core/store/playerData';
import { Component, type Node, prefab, type Sprite } from '../../engine';
import { Climb, Wriggle } from './netMoves';

/** One of the player's nets by the road, with whom it has caught. */
export class RoadNet extends Component {
  hero!: Sprite;
  spider!: Node;
  flag!: Node;

  init(slot: CatchNetSet | CaughtHero): void {
    const row = isCaught(slot) ? heroMgr.getHeroRow(slot.heroData) : null;
    this.hero.frame = row && resMgr.getHeroSpriteFrame(`hero${row.GSID}`);
    this.spider.active = !row;
    // Nets that are not choosy fly no flag.
    const tier = isCaught(slot) ? qualities.indexOf(row!.Quality) : tiersOf(slot.type)[1];
    this.flag.active = !!row || tier > 1;
    this.flag.color = Constant.talentColor[tier]!;
  }
}

prefab(
  RoadNet,
  <sprite frame="UI/net">
    <sprite bind="hero" scale={0.15} y={-4} with={Wriggle} />
    <sprite bindNode="spider" frame="UI/spider" scale={0.5} y={-14} with={Climb} />
    <sprite bindNode="flag" frame="UI/netFlag" y={42} />
  </sprite>,
);
