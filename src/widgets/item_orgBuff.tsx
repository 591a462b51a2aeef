import { cfgMgr } from '../core/cfgMgr';
import { notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { FactionSettings } from '../core/store/factionRows';
import type { FactionBuffRow } from '../core/store/rows';
import { toolMgr } from '../core/toolMgr';
import { Component, type Node, prefab, type Sprite } from '../engine';
import { fill } from './cells';

/** Seconds until a resting finger is told more */
const HOLD_TIME = 0.3;

/** A buff that a faction grants, or the place for one. */
export class item_orgBuff extends Component {
  background!: Sprite;
  icon!: Sprite;
  buffData: FactionBuffRow | null = null;

  override onLoad(): void {
    const hide = () => toolMgr.closeDetail();
    this.node.onTouch({
      holdTime: HOLD_TIME,
      hold: () => this.showDetail(),
      end: () => {
        hide();
        if (!this.buffData) notice('未获得buff');
      },
      cancel: hide,
    });
  }

  init(id?: string): void {
    this.buffData = (id && cfgMgr.getData('OrganizeBuff')[id]) || null;
    const faction = this.buffData && cfgMgr.getData('Organize')[this.buffData.Organize];
    this.background.frame = this.buffData && `force/${this.buffData.Icon}`;
    this.icon.frame = `force/${faction?.Icon ?? 'SLBF_di1'}`;
    // The crest lies on a corner of what its faction grants.
    Object.assign(this.icon.node, faction ? { x: 20, y: -20, scale: 0.22 } : { x: 0, y: 0, scale: 1 });
  }

  private showDetail(): void {
    if (!this.buffData) return;
    const { Organize, Intro } = this.buffData;
    toolMgr.showDetail(this.node.worldPosition, cfgMgr.getData('Organize')[Organize]!.Name, Intro);
  }
}

/** Shows what factions do for a feature: first the buffs that the player holds, then the places of the others. */
export function showOrgBuffs(strip: Node, feature: keyof FactionSettings['buffShow']['Settings']): void {
  const buffs = cfgMgr.getData('OrgEventSettings').buffShow.Settings[feature];
  const held = dataMgr.judgeCanshowBUff(buffs);
  fill(strip, item_orgBuff, buffs, (cell, _buff, index) => cell.init(held[index]));
}

prefab(
  item_orgBuff,
  <node width={64} height={64} reach={8}>
    <sprite bind="background" width={64} height={64} />
    <sprite bind="icon" />
  </node>,
);
