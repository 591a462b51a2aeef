import { BATTLETYPE } from '../../core/battleKinds';
import type { HeroRow } from '../../core/models/heroRows';
import type { EquipRecord, HeroRecord, Maybe } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { TextButton } from '../../widgets/textButton';
import type { HeroState } from '../heroObserver';
import { WornEquip } from './WornEquip';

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
  /** An empty slot that only the hero's own player could fill */
  bareSlot!: Node;
  view!: WornEquip;
  btnReplace!: Node;

  data!: HeroSlot;
  equip: Maybe<EquipRecord> = null;

  init(data: HeroSlot): void {
    this.data = data;
    this.equip = this.findEquip();
    this.equipNode.active = !!this.equip;
    this.emptyNode.active = !this.equip && data.openState === 'troop';
    this.bareSlot.active = !this.equip && data.openState !== 'troop';
    this.btnReplace.active = data.openState === 'troop';
    if (this.equip) this.view.show(this.equip, data.heroData);
  }

  getData(): HeroSlot {
    return this.data;
  }

  /** A slot names a place in the bag, or holds the piece itself. */
  private findEquip(): Maybe<EquipRecord> {
    const { heroData, index, openState, battleType, teamName } = this.data;
    const kind = openState === 'tower' ? BATTLETYPE.TOWER_BATTLE : battleType;
    const slot = heroData.e?.[index];
    const equip = typeof slot === 'number' ? dataMgr.getEquipBag(kind, teamName)[slot] : slot;
    return equip?.id ? equip : null;
  }

  showEquipPage(): void {
    gameScene.openPanel('panel_heroEquipment', { hero: this.data, equip: this.equip });
  }
}

const WIDTH = 686;

prefab(
  item_heroEquipment,
  <node width={WIDTH} height={666}>
    <node bind="equipNode" pin="fill">
      <prefab is={WornEquip} bind="view" pin={{ left: 0, top: 0 }} />
    </node>
    <node bind="emptyNode" pin="fill">
      <sprite frame="UI/slot" width={144} height={144} y={70} onClick="showEquipPage">
        <sprite frame="UI/plus" scale={1.5} />
      </sprite>
    </node>
    <sprite bindNode="bareSlot" frame="UI/slot" width={144} height={144} y={70} />
    <TextButton
      bindNode="btnReplace"
      text={localized('panel_hero.change')}
      width={302}
      height={96}
      size={38}
      pin={{ right: 0, bottom: 2 }}
      onClick="showEquipPage"
    />
  </node>,
);
