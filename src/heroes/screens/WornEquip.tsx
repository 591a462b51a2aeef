import { equipMgr } from '../../core/models/equipMgr';
import type { EquipRecord, HeroRecord } from '../../core/records';
import { Component, type Label, type ProgressBar, prefab, type RichText } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { chargeText, equipRow } from '../../items/equips';
import { type Effects, EquipEffects } from '../../items/screens/EquipEffects';
import { item_equipment } from '../../items/screens/item_equipment';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';

/** A piece of equipment on its hero: how far it is charged there, and what it does. */
export class WornEquip extends Component {
  cell!: item_equipment;
  equipName!: Label;
  limit!: Label;
  chargeText!: RichText;
  chargeBar!: ProgressBar;
  effects!: Effects;
  story!: Label;

  show(equip: EquipRecord, hero: HeroRecord): void {
    const row = equipRow(equip);
    const ratio = equipMgr.judgeEquipRatio(equip, hero);
    this.equipName.text = row?.Name ?? '';
    this.limit.text = row?.LimitDescri ?? '';
    this.chargeBar.value = ratio;
    this.chargeText.text = chargeText(equip.pow ?? 0, equipMgr.getFullCharge(hero));
    this.effects.show(row, ratio);
    this.story.text = row?.Intro ?? '';
    this.story.node.active = !!row?.Intro;
    this.cell.init({ ...equip });
  }
}

const WIDTH = 686;
const INNER = WIDTH - 44;

prefab(
  WornEquip,
  <node width={WIDTH} height={548}>
    <prefab is={item_equipment} bind="cell" scale={1.18} pin={{ left: 6, top: -8 }} />
    <label
      bind="equipName"
      {...onSheet.title}
      align="left"
      width={480}
      height={50}
      overflow="shrink"
      pin={{ left: 196, top: 8 }}
    />
    <label
      bind="limit"
      {...onSheet.note}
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
    <sprite frame="UI/inset" width={WIDTH} pin={{ left: 0, top: 196, bottom: 0 }}>
      <scroll width={INNER} pin={{ left: 22, top: 12, bottom: 12 }}>
        <column gap={10} cross="start" anchorY={1}>
          <EquipEffects bind="effects" width={INNER} size={27} full={localized('panel_hero.unlocked')} />
          <label bind="story" {...onSheet.note} lineHeight={35} align="left" width={INNER} overflow="wrap" />
        </column>
      </scroll>
    </sprite>
  </node>,
);
