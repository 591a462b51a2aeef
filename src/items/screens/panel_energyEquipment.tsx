import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { noticeType } from '../../core/managers';
import { equipMgr } from '../../core/models/equipMgr';
import type { EquipRow } from '../../core/models/equipRows';
import type { EquipRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Slider, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { currentEquip, equipRow, type Wearer, wearerOf } from '../equips';
import { propIcon } from '../propIcon';
import { type Effects, EquipEffects } from './EquipEffects';
import { item_equipment } from './item_equipment';

const HELP = 90101;
const SLIDER = 440;

/** What it takes to bring a piece to another charge; a lower one gives its material back, but costs gold too. */
interface Cost {
  gold: number;
  material: number;
  isUp: boolean;
}

/** Charges a piece of equipment, or takes charge from it. */
export class panel_energyEquipment extends panel {
  equipName!: Label;
  cell!: item_equipment;
  ownGold!: Label;
  ownMaterial!: Label;
  materials: Sprite[] = [];
  effects!: Effects;
  level!: Label;
  slider!: Slider;
  fullMark!: Node;
  gold!: Label;
  materialTitle!: Label;
  material!: Label;

  equip!: EquipRecord;
  row!: EquipRow;
  data: Wearer | null = null;
  /** The charge under the cursor, the highest there is, and the one that is enough for the wearer */
  lv = 0;
  maxLv = 1;
  fullLv = 1;
  /** Seconds since the last full one, and notices that are still allowed in it */
  time = 0;
  showTipCount = 1;

  override onShow(equip: EquipRecord): void {
    super.onShow();
    this.refresh(equip);
  }

  private refresh(equip: EquipRecord): void {
    this.equip = currentEquip(equip);
    const row = equipRow(this.equip)!;
    this.row = row;
    const prop = equipMgr.getCostProp(row.Class);
    this.data = wearerOf(this.equip);
    this.lv = this.equip.pow ?? 0;
    this.maxLv = equipMgr.getchargeMaxLevel();
    this.fullLv = equipMgr.getFullCharge(this.data?.heroData);
    this.equipName.text = row.Name;
    this.cell.init({ ...this.equip });
    this.ownGold.text = toolMgr.fixNum(dataMgr.getGoldNum());
    this.ownMaterial.text = toolMgr.fixNum(dataMgr.getPropNumById(prop));
    const icon = propIcon(prop);
    for (const sprite of this.materials) sprite.frame = icon;
    this.fullMark.active = !!this.data;
    this.fullMark.x = (this.fullLv / this.maxLv - 0.5) * SLIDER;
    this.refreshCursor();
  }

  private refreshCursor(): void {
    const ratio = (level: number) => Math.min(1, level / this.fullLv);
    const { gold, material, isUp } = this.cost();
    this.slider.value = this.lv / this.maxLv;
    this.level.text = `${this.lv}`;
    this.effects.show(this.row, ratio(this.equip.pow ?? 0), ratio(this.lv));
    this.gold.text = `${gold}`;
    this.materialTitle.text = isUp ? labelKit.text('panel_hero.spend') : labelKit.text('panel_hero.gain');
    this.material.text = `${material}`;
  }

  private cost(): Cost {
    const levels = this.lv - (this.equip.pow ?? 0);
    const isUp = levels >= 0;
    const goldPerLevel = isUp ? equipMgr.getUpEquipCostGold() : equipMgr.getCutEquipCostGold();
    const count = Math.abs(levels);
    return { gold: count * goldPerLevel, material: count * equipMgr.getCostPropValueOneLv(), isUp };
  }

  private lacksGold(): boolean {
    return dataMgr.getGoldNum() < this.cost().gold;
  }

  private lacksMaterial(): boolean {
    const { material, isUp } = this.cost();
    return isUp && dataMgr.getPropNumById(equipMgr.getCostProp(this.row.Class)) < material;
  }

  // The cursor

  slideChangeListen(value: number): void {
    this.moveTo(Math.round(value * this.maxLv));
  }

  addLv(): void {
    if (this.clickEnable) this.moveTo(Math.min(this.maxLv, this.lv + 1));
  }

  delLv(): void {
    if (this.clickEnable) this.moveTo(Math.max(0, this.lv - 1));
  }

  /** The cursor stays where the player can pay for it. */
  private moveTo(level: number): void {
    const before = this.lv;
    this.lv = level;
    if (this.lacksGold() || this.lacksMaterial()) {
      this.lv = before;
      if (this.showTipCount > 0) this.notice('您的库存充能材料不足', noticeType.WARNING);
      this.showTipCount = 0;
    }
    this.refreshCursor();
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    this.time = 0;
    this.showTipCount = 1;
  }

  energyBtn(): void {
    const { equip, lv } = this;
    if (lv === (equip.pow ?? 0)) this.notice('请调整充能级别！', noticeType.WARNING);
    else if (this.lacksGold()) this.notice('金币不足！', noticeType.WARNING);
    else if (this.lacksMaterial()) this.notice('雪花不足！', noticeType.WARNING);
    else {
      this.ask(
        (...answer) => serverMgr.energyEquip({ equipBagPos: equip.bPos!, aimLevel: lv }, ...answer),
        (reply) => {
          toolMgr.showReward(reply, false, undefined, true);
          this.refresh(equip);
        },
        () => this.notice('充能失败', noticeType.WARNING),
      );
    }
  }

  showHelpPanel(): void {
    this.openPanel('panel_help', { contexts: [{ text: cfgMgr.getData('Equipment')[HELP]?.txt }] });
  }
}

const WIDTH = 540;

const Own = ({ icon, bind, bindIcon }: { icon?: string; bind: string; bindIcon?: string }) => (
  <sprite frame="UI/purse" width={150} height={46}>
    <sprite bind={bindIcon} frame={icon} width={36} height={36} x={-48} />
    <label bind={bind} {...onWood.text} width={86} height={40} overflow="shrink" x={18} />
  </sprite>
);

prefab(
  panel_energyEquipment,
  <Dialog title="" bindTitle="equipName" width={680} height={960} onClose="closeClick">
    <sprite frame="UI/question" name="help" pin={{ left: 34, top: 28 }} onClick="showHelpPanel" />
    <node width={600} height={150} pin={{ top: 112, centerX: 0 }}>
      <prefab is={item_equipment} bind="cell" x={-220} y={-14} />
      <row gap={14} x={70} y={24}>
        <Own icon={`prop/${CURRENCY_ID.GOLD}`} bind="ownGold" />
        <Own bindIcon="materials" bind="ownMaterial" />
      </row>
      <label
        with={localized('panel_hero.chargeLimit')}
        {...onSheet.small}
        color={colors.red}
        width={430}
        height={64}
        overflow="shrink"
        x={80}
        y={-34}
      />
    </node>
    <sprite frame="UI/inset" width={600} pin={{ top: 268, bottom: 398, centerX: 0 }}>
      <EquipEffects bind="effects" width={WIDTH} size={24} pin={{ top: 14, centerX: 0 }} />
    </sprite>
    <row gap={12} pin={{ bottom: 330, centerX: 0 }}>
      <label with={localized('panel_hero.chargeNow')} {...onSheet.note} />
      <label bind="level" size={40} bold color={colors.ink} />
    </row>
    <node width={620} height={70} pin={{ bottom: 246, centerX: 0 }}>
      <sprite frame="UI/minus" scale={1.4} x={-270} onClick="delLv" />
      <slider
        bind="slider"
        frame="UI/track"
        bar="UI/fillBlue"
        handle="UI/knob"
        width={SLIDER}
        height={30}
        onChange="slideChangeListen"
      />
      <node width={SLIDER} height={30}>
        <sprite bindNode="fullMark" frame="UI/arrowDown" scale={0.7} y={34} />
      </node>
      <sprite frame="UI/plus" scale={1.4} x={270} onClick="addLv" />
    </node>
    <row gap={50} pin={{ bottom: 172, centerX: 0 }}>
      <row gap={8}>
        <label with={localized('panel_hero.fee')} {...onSheet.note} />
        <sprite frame={`prop/${CURRENCY_ID.GOLD}`} width={38} height={38} />
        <label bind="gold" {...onSheet.name} />
      </row>
      <row gap={8}>
        <label bind="materialTitle" {...onSheet.note} />
        <sprite bind="materials" width={38} height={38} />
        <label bind="material" {...onSheet.name} />
      </row>
    </row>
    <row gap={40} pin={{ bottom: 52, centerX: 0 }}>
      <WoodButton text={localized('panel_hero.leave')} width={220} height={84} onClick="closeClick" />
      <TextButton text={localized('Login.confirm')} width={260} height={84} onClick="energyBtn" />
    </row>
  </Dialog>,
);
