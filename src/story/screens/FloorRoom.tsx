import { Component, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { ENDLESS_ROOM_TYPES } from '../endLessMgr';
import { isOpen, type RoomState } from '../endlessRooms';

/** The room to choose and the roads to it, what was passed, and all else */
export const tones = { now: '#3D3B35', passEd: '#7F7D79', noPass: '#ADA795' } as const;

const GLOW = 0.8;
const INK = 0.8;

/** A room on the map of a floor: a plate in the colour of its kind, or a sketch while no road leads there. */
export class FloorRoom extends Component {
  glow!: Sprite;
  plate!: Sprite;
  walked!: Sprite;
  iconBotom!: Sprite;
  iconFace!: Sprite;
  mark!: Node;
  click = (): void => {};

  setGateType(type: ENDLESS_ROOM_TYPES, state: RoomState): void {
    const isBoss = type === ENDLESS_ROOM_TYPES.BOSS;
    const isNext = isOpen(state);
    const sign = `endless/endlessType${type}`;
    this.iconFace.frame = this.iconBotom.frame = sign;
    this.node.scale = isBoss ? 2 : state.isCantouch ? 1 : 0.9;
    this.plate.frame = isBoss || isNext || state.isPass ? `UI/room${type}` : 'UI/roomAhead';
    this.iconFace.node.color = isNext ? tones.now : tones.passEd;
    this.walked.node.color = isNext ? tones.now : state.isPass ? tones.passEd : tones.noPass;
    this.walked.node.active = state.isPass;
    this.walked.amount = 1;
    this.iconBotom.node.active = isNext;
    this.mark.active = false;
    this.shine(isNext);
  }

  private shine(isShining: boolean): void {
    const { node } = this.glow;
    stopTweens(node);
    node.active = isShining;
    node.opacity = 110;
    if (isShining)
      tween(node).to(GLOW, { opacity: 220 }, 'smooth').to(GLOW, { opacity: 110 }, 'smooth').calm().forever().start();
  }

  /** A ring of ink is drawn around the room that was chosen. */
  choose(chosen: () => void): void {
    this.iconBotom.node.active = false;
    this.walked.node.active = true;
    this.walked.amount = 0;
    tween(this.walked).to(INK, { amount: 1 }, 'elasticInOut').call(chosen).start();
  }
}

prefab(
  FloorRoom,
  <node width={132} height={132} onClick="click">
    <sprite bind="glow" frame="UI/glow" width={260} height={260} color="#FFD45A" active={false} />
    <sprite bind="plate" />
    <sprite bind="iconBotom" width={66} height={66} color="#F0A63A" />
    <sprite bind="iconFace" width={58} height={58} />
    <sprite bind="walked" frame="UI/walked" fill="clockwise" active={false} />
    <sprite bindNode="mark" frame="UI/roomMark" active={false} />
  </node>,
);
