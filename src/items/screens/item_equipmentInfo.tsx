import { warn } from '../../core/managers';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { EquipRecord } from '../../core/records';
import { Component, type Label, type Node, type ProgressBar, prefab, type RichText, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Shade } from '../../widgets/shade';
import { StarRow, showStars } from '../../widgets/starRow';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { chargeText, currentEquip, equipRow, type Wearer, wearerOf } from '../equips';
import { type Effects, EquipEffects } from './EquipEffects';
import { item_equipment } from './item_equipment';

/** A card alone on the screen is larger than one beside another. */
export const ALONE = 1.3;
const WIDTH = 352;
const INNER = WIDTH - 52;

interface EquipInfo {
  hero?: Wearer | null;
  equip: EquipRecord;
  /** As it would be at full charge */
  showFull?: boolean;
}

/** All about one piece of equipment. The dialog around it may let the player charge it or visit who wears it. */
export class item_equipmentInfo extends Component {
  cell!: item_equipment;
  equipName!: Label;
  limit!: Label;
  lockSprite!: Sprite;
  wornState!: Label;
  heroNode!: Node;
  heroName!: Label;
  heroStars!: Sprite;
  effects!: Effects;
  chargeText!: RichText;
  chargeBar!: ProgressBar;
  btnCharge!: Node;
  btnHero!: Node;

  data: Wearer | null = null;
  equip!: EquipRecord;
  isShowfullInfo = false;
  clickEnable = true;
  /** What the dialog around the card does */
  onCharge: (() => void) | null = null;
  onVisit: (() => void) | null = null;

  init({ hero = null, equip, showFull = false }: EquipInfo): void {
    this.isShowfullInfo = showFull;
    this.clickEnable = true;
    this.equip = currentEquip(equip);
    this.data = hero ?? wearerOf(this.equip);
    this.refresh();
  }

  private refresh(): void {
    const { equip } = this;
    const row = equipRow(equip);
    const hero = this.data?.heroData;
    const ratio = this.isShowfullInfo ? 1 : equipMgr.judgeEquipRatio(equip, hero);
    this.cell.init({ ...equip });
    this.equipName.text = row?.Name ?? '';
    this.limit.text = row?.LimitDescri ?? '';
    this.lockSprite.frame = equip.locked ? 'UI/lock' : 'UI/unlock';
    this.lockSprite.node.active = typeof equip.bPos === 'number';
    this.showWearer();
    this.chargeText.text = chargeText(equip.pow ?? 0, equipMgr.getFullCharge(hero), ratio >= 1);
    this.chargeBar.value = ratio;
    this.effects.show(row, ratio);
    this.btnCharge.active = !!this.onCharge;
  }

  private showWearer(): void {
    this.wornState.text = languageMgr.getManyStateInfo('item_runeInfo', 'labelEquip')[this.data ? 0 : 1];
    this.heroNode.active = !!this.data;
    this.btnHero.active = !!this.data && !!this.onVisit;
    if (!this.data) return;
    const { star, level } = heroMgr.getDataDes();
    const { heroData, heroInof } = this.data;
    this.heroName.text = `Lv.${heroData.b[level]} ${heroInof.Name}`;
    this.heroStars.frame = `UI/star${heroInof.Quality}`;
    showStars(this.heroStars.node, heroData.b[star]);
  }

  switchLockBtn(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    const { equip } = this;
    const hear = (take: () => void) => () => {
      if (this.equip !== equip) return;
      this.clickEnable = true;
      take();
    };
    const changed = hear(() => {
      this.equip = currentEquip(equip);
      this.refresh();
    });
    const failed = hear(() => warn('设置失败'));
    serverMgr.lockEquipByBagPos({ equipBagPos: equip.bPos!, isLocked: equip.locked ? 0 : 1 }, changed, failed);
  }

  clickCharge(): void {
    this.onCharge?.();
  }

  clickVisit(): void {
    this.onVisit?.();
  }
}

prefab(
  item_equipmentInfo,
  <column frame="UI/panel" width={WIDTH} gap={10} padding={[26, 26, 26, 28]} block>
    <node width={INNER} height={130}>
      <prefab is={item_equipment} bind="cell" x={-88} y={-14} />
      <label bind="equipName" {...onSheet.name} align="left" width={170} height={40} overflow="shrink" x={66} y={42} />
      <label bind="wornState" {...onSheet.small} align="left" width={100} height={30} x={30} y={6} />
      <sprite bind="lockSprite" scale={0.7} x={124} y={-6} onClick="switchLockBtn" />
      <label
        bind="limit"
        {...onSheet.small}
        color={colors.red}
        align="left"
        width={170}
        height={40}
        overflow="shrink"
        x={66}
        y={-40}
      />
    </node>
    <node bind="heroNode" width={INNER} height={30}>
      <label
        bind="heroName"
        {...onSheet.small}
        color={colors.ink}
        align="left"
        height={30}
        overflow="shrink"
        pin={{ left: 0, right: 108 }}
      />
      <StarRow bind="heroStars" scale={0.4} x={INNER / 2} anchorX={1} />
    </node>
    <sprite frame="UI/divider" width={INNER} />
    <EquipEffects bind="effects" width={INNER} size={22} />
    <rich bind="chargeText" size={22} />
    <progress bind="chargeBar" frame="UI/track" bar="UI/fillBlue" width={INNER} height={26} />
    <row gap={12}>
      <WoodButton bindNode="btnHero" text={localized('panel_hero.toHero')} size={24} width={144} onClick="clickVisit" />
      <TextButton
        bindNode="btnCharge"
        text={localized('panel_hero.charge')}
        width={144}
        height={72}
        onClick="clickCharge"
      />
    </row>
  </column>,
);

/** The card of a dialog that shows one piece, and the note beneath that it is shown at full charge. */
export const LoneCard = ({ bindNote }: { bindNote?: string }) => (
  <node pin="fill">
    <Shade onClick="closeClick" />
    <column gap={24}>
      <prefab is={item_equipmentInfo} bind="card" scale={ALONE} />
      <label
        bindNode={bindNote}
        with={localized('panel_hero.fullNote')}
        {...onWood.small}
        color={colors.gold}
        width={640}
        height={60}
        overflow="shrink"
      />
    </column>
  </node>
);
