import { Constant } from '../../core/constants';
import type { IdleAreaRow } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { colors } from '../../widgets/colors';
import { AreaSails } from './AreaSails';
import { Explorers, type Places } from './Explorers';

const SIZE = 1.08;
const CURRENT_SIZE = 1.3;
/** The round base has its middle so far beneath that of its picture. */
const BASE = 12;
/** Of the paper over a locked area, as it lies there and as it begins to fade */
const COVER = { lies: 204, fades: 165 };
export const OPENING_TIME = 0.5;
/** The explorers stand before their area. */
const camp: Places = [
  [0, -118, 0.78],
  [-85, -104, 0.63],
  [85, -102, 0.63],
  [-151, -76, 0.63],
  [151, -78, 0.63],
];

interface RoomState {
  isCurrent: boolean;
  isLocked: boolean;
  /** Its gates are passed: a tap reveals it. */
  canUnlock: boolean;
}

/** An area on the map of its region. */
export class IdleRoom extends Component {
  icon!: Sprite;
  /** Marks the area that is explored now */
  work!: Node;
  light!: Node;
  explorers!: Explorers;
  plaque!: Node;
  nameLabel!: Label;
  lockNode!: Node;
  bg!: Node;
  lock!: Node;
  lockDisc!: Sprite;
  lockIcon!: Sprite;
  tapped = (): void => {};

  init({ Icon, Name }: IdleAreaRow, { isCurrent, isLocked, canUnlock }: RoomState): void {
    this.icon.frame = `UI/${Icon}`;
    this.icon.node.scale = isCurrent ? CURRENT_SIZE : SIZE;
    this.icon.node.y = BASE * this.icon.node.scale;
    this.work.active = this.light.active = isCurrent;
    if (isCurrent) this.explorers.show(camp);
    this.nameLabel.text = Name;
    this.nameLabel.node.color = isCurrent ? colors.gold : colors.cream;
    this.plaque.y = isCurrent ? -214 : -96;
    this.lockNode.active = isLocked;
    for (const node of [this.lock, this.bg]) stopTweens(node);
    Object.assign(this.lock, { opacity: 255, scale: 1 });
    this.bg.opacity = COVER.lies;
    this.lockDisc.frame = canUnlock ? 'UI/roundGold' : 'UI/round';
    this.lockIcon.frame = canUnlock ? 'UI/canUnLock' : 'UI/lock';
    this.node.opacity = 0;
    tween(this.node).to(Constant.SHOWROOMTIME, { opacity: 255 }).start();
  }

  /** The paper over it fades, and its lock springs open. */
  unlock(): void {
    this.bg.opacity = COVER.fades;
    tween(this.lock).to(0.4, { opacity: 0 }).start();
    tween(this.lock).to(OPENING_TIME, { scale: 2 }).start();
    tween(this.bg).to(OPENING_TIME, { opacity: 0 }).start();
  }
}

prefab(
  IdleRoom,
  <node width={150} height={150} onClick="tapped">
    <sprite bindNode="light" frame="UI/glow" scale={3.4} />
    <sprite bind="icon">
      <prefab is={AreaSails} />
    </sprite>
    <node bind="lockNode">
      <sprite bindNode="bg" frame="UI/idleCover" scale={SIZE} opacity={COVER.lies} y={4} />
      <node bind="lock" x={44} y={-38}>
        <sprite bind="lockDisc" width={62} height={62} />
        <sprite bind="lockIcon" width={38} height={38} />
      </node>
    </node>
    <node bind="work">
      <prefab is={Explorers} bind="explorers" />
    </node>
    <row bind="plaque" frame="UI/plaque" padding={[16, 6, 16, 6]} y={-100}>
      <label bind="nameLabel" size={27} bold />
    </row>
  </node>,
);
