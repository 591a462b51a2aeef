import { noticeType } from '../../core/managers';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { EquipRecord, Maybe } from '../../core/records';
import { type Label, type Node, prefab } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { equipRow, type Wearer } from '../equips';
import { item_equipmentInfo } from './item_equipmentInfo';

/** One of a hero's two places for equipment */
interface EquipSlot extends Wearer {
  index: number;
}

interface CompareData {
  hero: EquipSlot;
  /** What lies there, and what would take its place */
  equip1?: Maybe<EquipRecord>;
  equip2?: Maybe<EquipRecord>;
}

/** Lays a piece of equipment beside the one that the hero wears in its place. */
export class panel_equipCompare extends panel {
  side1!: Node;
  side2!: Node;
  card1!: item_equipmentInfo;
  card2!: item_equipmentInfo;
  wearLabel!: Label;

  data!: EquipSlot;
  equip1: Maybe<EquipRecord> = null;
  equip2: Maybe<EquipRecord> = null;

  override onShow({ hero, equip1 = null, equip2 = null }: CompareData): void {
    super.onShow();
    this.data = hero;
    this.equip1 = equip1;
    this.equip2 = equip2;
    this.side1.active = !!equip1;
    // Nothing takes its own place.
    this.side2.active = !!equip2 && (!equip1 || equip2.bPos !== equip1.bPos);
    this.card1.onCharge = () => this.showEquip1EnergyEquipPanel();
    this.card2.onCharge = () => this.showEquip2EnergyEquipPanel();
    if (equip1) this.card1.init({ hero, equip: equip1, showFull: true });
    if (equip2) this.card2.init({ equip: equip2, showFull: true });
    this.wearLabel.text = languageMgr.getManyStateInfo('item_runeInfo', 'labelBtnReplace')[equip1 ? 0 : 1];
  }

  private get heroPos(): number {
    return heroMgr.getHeroBagPos(this.data.heroData);
  }

  heroEquip(): void {
    if (!this.clickEnable) return;
    const { data, heroPos } = this;
    const equip = { ...this.equip2!, equipmentInfo: equipRow(this.equip2!) };
    const { result, msg } = equipMgr.canUpEquip(data, equip, !!this.equip1);
    if (!result) {
      this.refuse(msg);
      return;
    }
    this.ask(
      (...answer) => serverMgr.heroPutEquip({ heroPos, usePos: data.index, equipBagPos: equip.bPos! }, ...answer),
      () => this.closeClick(),
      () => this.refuse('装备失败'),
    );
  }

  unEquip(): void {
    const { data, heroPos } = this;
    this.ask(
      (...answer) => serverMgr.heroOffEquip({ heroPos, usePos: data.index }, ...answer),
      () => {
        this.equip1 = null;
        this.closeClick();
      },
      () => this.refuse('卸下失败'),
    );
  }

  private refuse(why: string): void {
    this.notice(why, noticeType.WARNING);
    this.closeClick();
  }

  showEquip1EnergyEquipPanel(): void {
    this.charge(this.equip1!);
  }

  showEquip2EnergyEquipPanel(): void {
    this.charge(this.equip2!);
  }

  private charge(equip: EquipRecord): void {
    this.closeClick();
    this.openPanel('panel_energyEquipment', equip);
  }
}

const title = { size: 28, bold: true, color: colors.gold, outline: colors.rim, outlineWidth: 4, height: 40 } as const;

prefab(
  panel_equipCompare,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <row gap={14} cross="start">
      <column bind="side1" gap={14}>
        <label {...title} with={localized('panel_hero.worn')} />
        <prefab is={item_equipmentInfo} bind="card1" />
        <WoodButton text={localized('panel_hero.takeOff')} width={240} height={80} onClick="unEquip" />
      </column>
      <column bind="side2" gap={14}>
        <label {...title} text="" />
        <prefab is={item_equipmentInfo} bind="card2" />
        <TextButton bindLabel="wearLabel" text="" width={240} onClick="heroEquip" />
      </column>
    </row>
    <label with={localized('panel_hero.back')} {...onWood.text} color={colors.gold} pin={{ bottom: 190, centerX: 0 }} />
  </node>,
);
