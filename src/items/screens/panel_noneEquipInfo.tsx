import type { EquipRecord } from '../../core/records';
import { prefab } from '../../engine';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import type { ShownEquip } from './item_equipment';
import { item_equipmentInfo } from './item_equipmentInfo';

const FULL_NOTE = '该界面显示为完整充盈效果,具体效果以装备生效为准。';
/** A card alone on the screen is larger than one beside another. */
export const ALONE = 1.3;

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

/** What stands under a card that shows a piece at full charge. */
export const FullNote = ({ bindNode }: { bindNode?: string }) => (
  <label bindNode={bindNode} text={FULL_NOTE} size={22} color={colors.gold} width={640} height={60} overflow="shrink" />
);

prefab(
  panel_noneEquipInfo,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <column gap={24}>
      <prefab is={item_equipmentInfo} bind="card" scale={ALONE} />
      <FullNote />
    </column>
  </node>,
);
