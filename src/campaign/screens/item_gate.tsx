import { audioMgr } from '../../core/audioMgr';
import { MAP_GATE_STATES } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { lightStars } from '../../widgets/lightStars';

declare module '../../core/eventMgr' {
  interface Events {
    /** The number of the gate, under the kind of its list */
    [kind: `ClickGate.${string}`]: number;
  }
}

const { LOCKED, CHALLENGE, PASS } = MAP_GATE_STATES;

/** A gate in its list. */
export interface ListedGate {
  /** From 1 */
  level: number;
  state: MAP_GATE_STATES;
}

/** A gate of a map, or a layer of the snow dungeon. */
export class item_gate extends Component {
  bg!: Sprite;
  nodeLock!: Node;
  nodeStarParent!: Node;
  nodeStars: Sprite[] = [];
  /** The next one to fight */
  nodeCur!: Node;
  labelNum!: Label;
  /** The cell is chosen */
  nodeKuang!: Node;

  /** The kind of list, and the key under which taps are told */
  state = '';
  data = LOCKED;
  gateNum = 0;

  init({ level, state }: ListedGate, kind = 'gate'): void {
    Object.assign(this, { state: kind, data: state, gateNum: level });
    this.bg.frame = kind === 'gate' ? 'UI/XS_09' : 'UI/XS_07';
    this.nodeLock.active = state <= LOCKED;
    this.nodeCur.active = state === CHALLENGE;
    this.nodeStarParent.active = state >= PASS;
    this.labelNum.node.active = state > LOCKED;
    this.labelNum.text = `${level}`;
    lightStars(this.nodeStars, state - PASS);
    this.unChoose();
  }

  choose(): void {
    this.nodeKuang.active = true;
  }

  unChoose(): void {
    this.nodeKuang.active = false;
  }

  click(): void {
    audioMgr.playOneShot('SE033');
    if (this.data <= LOCKED) notice('关卡未解锁');
    eventMgr.dispatchEvent(EventType.ClickGate, this.state, this.gateNum);
  }
}

prefab(
  item_gate,
  <sprite bind="bg" width={112} height={108}>
    <sprite bindNode="nodeLock" frame="UI/gateLocked" width={112} height={108}>
      <sprite frame="UI/lock" width={50} height={50} />
    </sprite>
    <sprite bindNode="nodeCur" frame="UI/gateChosen" width={112} height={108}>
      <sprite frame="UI/fight" width={46} height={46} y={-24} />
    </sprite>
    <label bind="labelNum" {...onPicture.title} y={17} />
    <row bind="nodeStarParent" gap={1} y={-27}>
      {[0, 1, 2].map(() => (
        <sprite bind="nodeStars" width={31} height={32} />
      ))}
    </row>
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={130} height={126} />
  </sprite>,
);
