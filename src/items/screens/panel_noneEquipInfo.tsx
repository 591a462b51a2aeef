import type { EquipRecord } from '../../core/records';
import { prefab } from '../../engine';
import { panel } from '../../widgets/panel';
import type { ShownEquip } from './item_equipment';
import { type item_equipmentInfo, LoneCard } from './item_equipmentInfo';

/** Tells about a piece of equipment that nobody wears, and that the player may not even own. */
export class panel_noneEquipInfo extends panel {
  card!: item_equipmentInfo;
  equip: Partial<ShownEquip> | null = null;

  override onShow({ equip }: { equip: Pick<ShownEquip, 'id' | 'equipmentInfo'> & Partial<EquipRecord> }): void {
    super.onShow();
    this.equip = equip;
    this.card.init({ equip: { bPos: null, hPos: null, locked: 0, ...equip }, showFull: true });
  }

  override closeClick(): void {
    this.equip = null;
    super.closeClick();
  }
}

prefab(panel_noneEquipInfo, <LoneCard />);
