import { BATTLETYPE } from '../../core/battleKinds';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, prefab, tween } from '../../engine';
import { item_fighter } from '../../heroes/screens/item_fighter';
import { fill } from '../../widgets/cells';

const HOP_TIME = 1.6;

/** Where each of them stands, and how large, from the leader on. */
export type Places = readonly (readonly [x: number, y: number, scale: number])[];

/** The exploring team, as tokens that hop in turn. */
export class Explorers extends Component {
  private next = 0;

  override onLoad(): void {
    this.every(HOP_TIME, () => this.hop());
  }

  show(places: Places): void {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.IDLE_BATTLE);
    const team = (dataMgr.getLineUp(BATTLETYPE.IDLE_BATTLE, 1)?.heroes ?? []).flatMap(({ pos }) => bag[pos] ?? []);
    fill(this.node, item_fighter, team.slice(0, places.length), (cell, hero, i) => {
      const [x, y, scale] = places[i]!;
      cell.init(heroMgr.getHeroRow(hero).GSID, true, i === 0);
      Object.assign(cell.node, { x, y, scale, opacity: 255 });
    });
    // Those who stand lower stand in front.
    for (const node of this.node.children.toSorted((a, b) => b.y - a.y)) node.siblingIndex = places.length;
  }

  private hop(): void {
    const { children } = this.node;
    const token = children[this.next++ % children.length];
    if (!token || !this.node.activeInHierarchy) return;
    const { y } = token;
    tween(token)
      .to(0.12, { y: y + 8 }, 'quadOut')
      .to(0.12, { y }, 'quadIn')
      .start();
  }
}

prefab(Explorers, <node />);
