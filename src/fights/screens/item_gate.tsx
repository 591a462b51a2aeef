import { audioMgr } from '../../core/audioMgr';
import { MAP_GATE_STATES } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { lightStars } from '../../widgets/lightStars';

declare module '../../core/eventMgr' {
  interface Events {
    /** The number of the gate, under the kind of its list */
    [kind: `ClickGate.${string}`]: number;
  }
}

const { LOCKED, CHALLENGE, PASS } = MAP_GATE_STATES;

/** Of cells that are open, locked, and the next to fight: on the campaign, and in the ice as in any other list */
const looks = {
  gate: ['UI/XS_09', 'UI/gateLocked', 'UI/gateChosen'],
  snow: ['UI/XS_07', 'UI/layerFrozen', null],
} as const;

/** A gate in its list. */
export interface ListedGate {
  /** From 1 */
  level: number;
  state: MAP_GATE_STATES;
}

/** A gate of a map, or a layer of the snow dungeon. */
export class item_gate extends Choosable {
  bg!: Sprite;
  nodeLock!: Node;
  lockLook!: Sprite;
  nodeStarParent!: Node;
  nodeStars: Sprite[] = [];
  /** The next one to fight */
  nodeCur!: Node;
  curLook!: Sprite;
  labelNum!: Label;

  /** The kind of list, and the key under which taps are told */
  state = '';
  data = LOCKED;
  gateNum = 0;

  init({ level, state }: ListedGate, kind = 'gate'): void {
    Object.assign(this, { state: kind, data: state, gateNum: level });
    const [open, locked, next] = looks[kind === 'gate' ? 'gate' : 'snow'];
    this.bg.frame = open;
    this.lockLook.frame = locked;
    this.nodeLock.active = state <= LOCKED;
    this.curLook.frame = next;
    this.nodeCur.active = state === CHALLENGE;
    this.nodeStarParent.active = state >= PASS;
    this.labelNum.node.active = state > LOCKED;
    this.labelNum.text = `${level}`;
    lightStars(this.nodeStars, state - PASS);
    this.unChoose();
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
    <sprite bindNode="nodeLock" bind="lockLook" width={112} height={108}>
      <sprite frame="UI/lock" width={50} height={50} />
    </sprite>
    <sprite bindNode="nodeCur" bind="curLook" width={112} height={108}>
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
