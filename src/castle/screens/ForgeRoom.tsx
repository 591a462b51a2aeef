import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';

const BETWEEN = 0.05;
const BREATH = 1;

/** A door of the dwarf king's trial, and on the ledge below it the runes that lie behind. */
export class ForgeRoom extends Component {
  spriteBg!: Sprite;
  chooseKuang!: Node;
  label_roomName!: Label;
  runeParent!: Node;
  onTap = (): void => {};
  onDetail = (): void => {};

  override onLoad(): void {
    tween(this.chooseKuang)
      .to(BREATH, { opacity: 150 }, 'smooth')
      .to(BREATH, { opacity: 255 }, 'smooth')
      .calm()
      .forever()
      .start();
  }

  init(room: number): void {
    const { Name, Icon, Awards } = cfgMgr.getData('RuneGates')[room]!;
    stopTweens(this.node);
    this.node.scale = 0;
    this.spriteBg.frame = `UI/${Icon}`;
    this.label_roomName.text = Name;
    fill(this.runeParent, runeSign, Awards.runeType, (sign, set) => sign.show(set));
  }

  choose(isChosen: boolean): void {
    this.chooseKuang.active = isChosen;
    if (isChosen) this.node.siblingIndex = this.node.parent!.children.length;
    this.label_roomName.node.color = isChosen ? colors.gold : colors.cream;
  }

  /** One after another */
  pop(place: number): void {
    tween(this.node)
      .delay(BETWEEN * place)
      .to(0.1, { scale: 1.2 }, 'smooth')
      .to(0.1, { scale: 1 }, 'smooth')
      .start();
  }
}

/** The emblem of a set of runes */
class runeSign extends Component {
  icon!: Sprite;

  show(set: number | string): void {
    this.icon.frame = `runes/${set}_1`;
  }
}

prefab(
  runeSign,
  <sprite frame="UI/slot" width={56} height={56}>
    <sprite bind="icon" width={50} height={50} />
  </sprite>,
);

prefab(
  ForgeRoom,
  <node width={228} height={564}>
    <button name="clickRoom" onClick="onTap" width={228} height={480} y={42} pressedScale={0.98}>
      <sprite bind="spriteBg" />
      <node frame="UI/plate" width={196} height={54} y={-194}>
        <label bind="label_roomName" {...onPicture.text} size={28} bold width={186} height={40} overflow="shrink" />
      </node>
    </button>
    <sprite bindNode="chooseKuang" frame="UI/doorChosen" y={42} />
    <button name="clickRoomDetail" frame="UI/runeLedge" onClick="onDetail" y={-238} pressedScale={0.98}>
      <row bind="runeParent" gap={7} y={2} />
    </button>
  </node>,
);
