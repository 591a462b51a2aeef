import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { type EquipCopy, equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, type ProgressBar, prefab, type RichText } from '../../engine';
import { item_equipment } from '../../items/screens/item_equipment';
import { ChargeHeading } from '../../items/screens/item_equipmentInfo';
import { attrisText } from '../../items/wearer';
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
  attris!: Node;
  attriFull!: Node;
  attriText!: RichText;
  special!: Node;
  specialFull!: Node;
  specialText!: Label;
  curse!: Node;
  curseText!: Label;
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
    const isFull = ratio === 1;
    this.equipName.text = row?.Name ?? '';
    this.limit.text = row?.LimitDescri ?? '';
    this.chargeBar.value = ratio;
    this.chargeText.text =
      '<color=#555555>魔源充能率: </color>' +
      `<color=${isFull ? '#0fffff' : '#FF0000'}><outline color=#380b08 width=1>${level}</outline></color>` +
      `<color=#555555>/${space}</color>`;
    this.attris.active = !!row?.Attris;
    this.attriText.text = row?.Attris ? attrisText(row, ratio) : '';
    this.special.active = !!row?.SpecialDescri;
    this.specialText.text = row?.SpecialDescri ?? '';
    this.attriFull.active = this.specialFull.active = isFull;
    this.curse.active = !!row?.CurseDescri;
    this.curseText.text = row?.CurseDescri ?? '';
    this.cell.init({ ...equip });
  }

  showEquipPage(): void {
    managers.gameScene.openPanel('panel_heroEquipment', { hero: this.data, equip: this.equip });
  }
}

const WIDTH = 686;
const text = {
  size: 27,
  lineHeight: 38,
  color: colors.ink,
  align: 'left',
  width: WIDTH - 20,
  overflow: 'wrap',
} as const;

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
      <column gap={14} cross="start" pin={{ left: 10, top: 212 }}>
        <column bind="attris" gap={4} cross="start">
          <ChargeHeading title="魔源充能效果" full="(已达峰值)" bind="attriFull" />
          <rich bind="attriText" size={27} lineHeight={38} align="left" width={WIDTH - 20} overflow="wrap" />
        </column>
        <column bind="special" gap={4} cross="start">
          <ChargeHeading title="充盈特效" full="(已解锁)" bind="specialFull" />
          <label bind="specialText" {...text} />
        </column>
        <column bind="curse" gap={4} cross="start">
          <ChargeHeading title="诅咒" />
          <label bind="curseText" {...text} />
        </column>
      </column>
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
