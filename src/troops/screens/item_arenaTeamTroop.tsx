import { EventType, eventMgr } from '../../core/eventMgr';
import { type Node, prefab } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { item_teamTroop } from './item_teamTroop';

export { ChooseState } from '../teamCell';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTeam.clickArenaTeamTroop': item_arenaTeamTroop;
    'ClickTeam.keepTouchArenaTeamTroop': item_arenaTeamTroop;
  }
}

/** Small pieces would be hard to tell apart at the board's scale. */
const SMALL = 2;
const ENLARGED = 1.3;

/** A team on a card of its own, in the arena and for the adventurers' union. */
export class item_arenaTeamTroop extends item_teamTroop {
  /** On cards that can be dragged */
  grip!: Node;

  protected override readonly places = { x: 25, y: [155, 0, -155] };
  protected override readonly face = 'hero';

  protected override readonly touch = {
    holdTime: 0.2,
    hold: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'keepTouchArenaTeamTroop', this),
    tap: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'clickArenaTeamTroop', this),
    pressed: 0.95,
  };

  override refreshTroopBattle(isAnimated: boolean): void {
    super.refreshTroopBattle(isAnimated);
    for (const piece of this.pieces) if (piece.getSize() === SMALL) piece.node.scale = ENLARGED;
    this.capHead.node.parent!.active = this.pieces.length > 0;
    this.grip.active = this.isCanTouch;
  }

  /** Chosen or not, the card looks the same. */
  protected override look(): void {}
}

/** Of the small board's cells, which are 17 wide */
const BOARD_SCALE = 0.34;

prefab(
  item_arenaTeamTroop,
  <node width={638} height={147}>
    <sprite bind="bg" frame="UI/teamCard" width={392} height={147} pin={{ left: 0, centerY: 0 }} />
    <sprite frame="UI/diban1" width={116} height={116} pin={{ left: 18, centerY: -4 }}>
      <sprite bind="capHead" width={116} height={116} />
      <sprite frame="UI/crown" y={62} />
    </sprite>
    <sprite frame="UI/fight" width={40} height={40} pin={{ left: 150, centerY: 0 }} />
    <label
      bind="fightLabel"
      {...onSheet.title}
      size={38}
      align="left"
      width={150}
      height={50}
      overflow="shrink"
      pin={{ left: 196, centerY: 0 }}
    />
    <sprite bindNode="grip" frame="UI/grip" pin={{ left: 352, centerY: 0 }} />
    <sprite frame="UI/teamBoard" pin={{ right: 0, centerY: 0 }}>
      <node bind="battleNdoe" x={-119} y={-68} scale={BOARD_SCALE} />
    </sprite>
  </node>,
);
