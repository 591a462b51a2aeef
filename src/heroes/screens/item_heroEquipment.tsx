import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { type EquipCopy, equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, type ProgressBar, prefab, type RichText } from '../../engine';
import { type Effects, EquipEffects } from '../../items/screens/EquipEffects';
import { item_equipment } from '../../items/screens/item_equipment';
import { chargeText } from '../../items/wearer';
import { colors } from '../../widgets/colors';
import { TextButton } from '../../widgets/textButton';
import type { HeroState } from '../heroObserver';

/** Space of a hero whose row names none */
const USUAL_SPACE = 8;

export interface HeroSlot {
  heroInof: HeroRow;
  heroData: HeroRecord;
  /** 0 or 1 */
  index: number;
  openState: HeroState;
  battleType: BATTLETYPE;
  teamName: string | null;
}

/** What a hero wears in one of its two equipment slots, and what that does at its charge. */
export class item_heroEquipment extends Component {
  equipNode!: Node;
  emptyNode!: Node;
  cell!: item_equipment;
  equipName!: Label;
  limit!: Label;
  chargeText!: RichText;
  chargeBar!: ProgressBar;
  effects!: Effects;
  btnReplace!: Node;

  data!: HeroSlot;
  equip: EquipCopy | null = null;

  init(data: HeroSlot): void {
    this.data = data;
    this.equip = this.findEquip();
    this.equipNode.active = !!this.equip;
    this.emptyNode.active = !this.equip && data.openState === 'troop';
    this.btnReplace.active = data.openState === 'troop';
    if (this.equip) this.showEquip(this.equip);
  }

  getData(): HeroSlot {
    return this.data;
  }

  /** A slot names a place in the bag, or holds the piece itself. */
  private findEquip(): EquipCopy | null {
    const { heroData, index, openState, battleType, teamName } = this.data;
    const kind = openState === 'tower' ? BATTLETYPE.TOWER_BATTLE : battleType;
    const slot = heroData.e?.[index];
    const equip = typeof slot === 'number' ? equipMgr.copyEquipData(dataMgr.getEquipBag(kind, teamName)[slot]) : slot;
    return equip?.id ? { ...equip, equipmentInfo: equipMgr.findEquipmentById(Number(equip.id)) ?? null } : null;
  }

  private showEquip(equip: EquipCopy): void {
    const row = equip.equipmentInfo;
    const { ID } = heroMgr.getDataDes();
    const space = cfgMgr.getHeroesInofById(this.data.heroData.b[ID])?.Space || USUAL_SPACE;
    const level = equip.pow ?? 0;
    const ratio = Math.min(1, level / space);
    this.equipName.text = row?.Name ?? '';
    this.limit.text = row?.LimitDescri ?? '';
    this.chargeBar.value = ratio;
    this.chargeText.text = chargeText(level, space);
    this.effects.show(row, ratio);
    this.cell.init({ ...equip });
  }

  showEquipPage(): void {
    managers.gameScene.openPanel('panel_heroEquipment', { hero: this.data, equip: this.equip });
  }
}

const WIDTH = 686;

prefab(
  item_heroEquipment,
  <node width={WIDTH} height={666}>
    <node bind="equipNode" pin="fill">
      <prefab is={item_equipment} bind="cell" scale={1.18} pin={{ left: 6, top: -8 }} />
      <label
        bind="equipName"
        size={36}
        bold
        color={colors.ink}
        align="left"
        width={480}
        height={50}
        overflow="shrink"
        pin={{ left: 196, top: 8 }}
      />
      <label
        bind="limit"
        size={25}
        color={colors.red}
        align="left"
        width={480}
        height={36}
        overflow="shrink"
        pin={{ left: 196, top: 60 }}
      />
      <rich bind="chargeText" size={26} pin={{ left: 196, top: 102 }} />
      <progress
        bind="chargeBar"
        frame="UI/track"
        bar="UI/fillBlue"
        width={480}
        height={32}
        pin={{ left: 196, top: 142 }}
      />
      <sprite frame="UI/inset" width={WIDTH} height={352} pin={{ left: 0, top: 196 }}>
        <EquipEffects bind="effects" width={WIDTH - 44} size={27} full="(已解锁)" pin={{ left: 22, top: 18 }} />
      </sprite>
    </node>
    <node bind="emptyNode" pin="fill">
      <sprite frame="UI/slot" width={144} height={144} y={70} onClick="showEquipPage">
        <sprite frame="UI/plus" scale={1.5} />
      </sprite>
    </node>
    <TextButton
      bindNode="btnReplace"
      text="更换"
      width={302}
      height={96}
      size={38}
      pin={{ right: 0, bottom: 2 }}
      onClick="showEquipPage"
    />
  </node>,
);
