/** What buffs of the tower look like. */
import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, prefab, type Sprite, tween } from '../../engine';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import { describeRoomBuff, isHarmful } from '../towerRules';

/** A lasting buff, hung from the beam */
export class BuffPennant extends Component {
  cloth!: Sprite;
  icon!: Sprite;
  nameLabel!: Label;
  tapped = (): void => {};

  init(buff: string, tapped: () => void): void {
    const { Name, iconName } = cfgMgr.getData('RoomBuff')[buff]!;
    this.cloth.frame = isHarmful(buff) ? 'UI/pennantBad' : 'UI/pennantGood';
    this.icon.frame = `UI/${iconName}`;
    this.nameLabel.text = Name;
    this.tapped = tapped;
  }
}

export class BuffArrow extends Component {
  init(isDown: boolean): void {
    this.node.color = isDown ? '#AD1C00' : '#35AD00';
    this.node.scaleY = isDown ? -1 : 1;
  }
}

const AWAY = 2000;
const SLIDE = 0.5;
const STAY = 2;

/** Tells of a buff that the teams have just got, and is gone. */
export class BuffBanner extends Component {
  badge!: Sprite;
  nameLabel!: Label;
  effect!: Label;

  /** @param team number of the team that gets it, or "all" */
  show(buff: string, team: number | 'all'): void {
    this.badge.frame = `UI/team_${team}`;
    this.nameLabel.text = cfgMgr.getData('RoomBuff')[buff]!.Name;
    this.effect.text = describeRoomBuff(buff);
    const { node } = this;
    node.x = -AWAY;
    tween(node)
      .to(SLIDE, { x: 0 }, 'smooth')
      .delay(STAY)
      .to(SLIDE, { x: AWAY }, 'smooth')
      .call(() => node.destroy())
      .start();
  }
}

/** Within the pennant's gold hem */
const NAME = { width: 60, height: 34 } as const;

prefab(
  BuffPennant,
  <node width={86} height={126} onClick="tapped" with={ClickSound}>
    <sprite bind="cloth" />
    <sprite bind="icon" width={50} height={50} y={26} />
    <label bind="nameLabel" size={25} bold color={colors.cream} overflow="shrink" {...NAME} y={-20} />
  </node>,
);

prefab(BuffArrow, <sprite frame="UI/buffArrow" width={34} height={38} />);

prefab(
  BuffBanner,
  <sprite frame="UI/toastLight" width={640} height={112}>
    <sprite bind="badge" x={-256} />
    <label bind="nameLabel" size={32} bold color={colors.red} align="left" width={500} y={24} x={62} />
    <label
      bind="effect"
      size={26}
      color={colors.ink}
      align="left"
      width={500}
      height={40}
      overflow="shrink"
      y={-20}
      x={62}
    />
  </sprite>,
);
