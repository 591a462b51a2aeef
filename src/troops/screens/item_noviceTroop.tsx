/*
 * Puts one troop's picture, name and two lines of text on a large button. The owner hands init the
 * row to show along with a callback, which then runs on a tap. Nothing is looked up or kept beyond
 * that callback, so what a choice means is left to the owner.
 */
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { colors } from '../../widgets/colors';
import type { NoviceTroop } from '../noviceRows';

/** One of the troops with which a new player may begin. */
export class item_noviceTroop extends Component {
  poster!: Sprite;
  troopName!: Label;
  troopInfo!: Label;
  troopInfo1!: Label;
  /**
   * Does nothing until init puts the owner's callback here.
   */
  click = (): void => {};

  init({ bg, troopName, troopInfo, troopInfo1 }: NoviceTroop, click: () => void): void {
    this.poster.frame = `UI/${bg}`;
    this.troopName.text = troopName;
    this.troopInfo.text = troopInfo;
    this.troopInfo1.text = troopInfo1;
    this.click = click;
  }
}

/**
 * Shared by the three labels. The name sets its height after the spread, so 48 wins there over 34.
 */
const words = { width: 640, height: 34, overflow: 'shrink', outline: colors.rim, outlineWidth: 4 } as const;

prefab(
  item_noviceTroop,
  <button width={700} height={366} onClick="click">
    <sprite bind="poster" width={684} height={350} />
    <sprite frame="UI/plate" width={684} height={124} y={113} />
    <sprite frame="UI/frameThin" width={700} height={366} />
    <label bind="troopName" {...words} size={38} bold color={colors.gold} height={48} y={146} />
    <label bind="troopInfo" {...words} size={25} color={colors.cream} y={106} />
    <label bind="troopInfo1" {...words} size={25} color={colors.cream} y={74} />
  </button>,
);
