import { EventType, eventMgr } from '../../core/eventMgr';
import type { EquipRow } from '../../core/models/equipRows';
import type { EquipRecord, Maybe } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Node, prefab, type Sprite } from '../../engine';
import { equipRow, type Wearer, wearerOf } from '../equips';
import { giveWay } from '../giveWay';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickPackEquip.page_storehouse': item_equipment;
    'ClickReceive.slectEquip': item_equipment;
  }
}

/** Where the grade stands: on the shelf's edge, or on the frame where there is no shelf */
const ON_EDGE = [0, -66] as const;
const ON_FRAME = [-44, 62] as const;

/** A piece as the cell was given it; the cell adds its row. */
export type ShownEquip = EquipRecord & { equipmentInfo?: Maybe<EquipRow> };

/** A piece of equipment on its piece of shelf, 142 × 176, with whoever wears it. `state` names the screen that it lies on. */
export class item_equipment extends Component {
  shelf!: Sprite;
  frame!: Sprite;
  icon!: Sprite;
  quality!: Sprite;
  lock!: Node;
  worn!: Node;
  wornHero!: Sprite;

  equip!: ShownEquip;
  data: Wearer | null = null;
  state = '';

  override onLoad(): void {
    giveWay(this.node);
  }

  init(equip: ShownEquip, state = ''): void {
    this.equip = equip;
    this.state = state;
    this.data = wearerOf(equip);
    const row = equipRow(equip);
    equip.equipmentInfo = row;
    this.shelf.frame = state ? 'UI/shelfLow' : null;
    this.icon.frame = row ? `equips/${row.Icon}` : null;
    this.frame.frame = row?.Rank ? `UI/ZB_equip_${row.Rank}` : 'UI/shopNone';
    this.quality.frame = row?.Rank ? `UI/quality${row.Rank}` : null;
    [this.quality.node.x, this.quality.node.y] = state ? ON_EDGE : ON_FRAME;
    this.lock.active = !!equip.locked && !this.data;
    this.worn.active = !!this.data;
    if (this.data) this.wornHero.frame = resMgr.getHeroSpriteFrame(`hero${this.data.heroInof.GSID}`);
  }

  click(): void {
    if (this.state === 'page_storehouse') eventMgr.dispatchEvent(EventType.ClickPackEquip, 'page_storehouse', this);
    else eventMgr.dispatchEvent(EventType.ClickReceive, 'slectEquip', this);
  }

  choose(): void {}

  unChoose(): void {}
}

prefab(
  item_equipment,
  <sprite bind="shelf" width={142} height={176}>
    <sprite bind="frame" width={122} height={122} y={18}>
      <sprite bind="icon" width={92} height={92} y={3} />
      <sprite bindNode="lock" frame="UI/lock" scale={0.5} x={42} y={42} />
      <sprite bindNode="worn" frame="UI/diban1" scale={0.26} x={42} y={42}>
        <sprite bind="wornHero" scale={0.32} />
      </sprite>
    </sprite>
    <sprite bind="quality" y={-66} />
  </sprite>,
);
