import type { EquipRecord } from '../../core/records';
import { type Node, prefab } from '../../engine';
import { panel } from '../../widgets/panel';
import { visit, type Wearer, wearerOf } from '../equips';
import { type item_equipmentInfo, LoneCard } from './item_equipmentInfo';

/** Tells about a piece of equipment from the storehouse, and leads to its charging and to whoever wears it. */
export class panel_equipInfo extends panel {
  card!: item_equipmentInfo;
  note!: Node;
  equip!: EquipRecord;
  data: Wearer | null = null;

  override onShow(equip: EquipRecord): void {
    super.onShow();
    this.equip = equip;
    this.data = wearerOf(equip);
    const showFull = typeof equip.hPos !== 'number';
    this.card.onCharge = () => this.showEquipEnergyEquipPanel();
    this.card.onVisit = () => this.showEquipHeroPanel();
    this.card.init({ hero: this.data, equip, showFull });
    this.note.active = showFull;
  }

  showEquipEnergyEquipPanel(): void {
    if (!this.clickEnable) return;
    this.closeClick();
    this.openPanel('panel_energyEquipment', this.equip);
  }

  showEquipHeroPanel(): void {
    if (!this.clickEnable || !this.data) return;
    this.closeClick();
    visit(this.data);
  }
}

prefab(panel_equipInfo, <LoneCard bindNote="note" />);
