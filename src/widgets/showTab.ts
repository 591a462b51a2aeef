import type { Sprite } from '../engine';
import { colors } from './colors';

/** Draws a tab as chosen or not. Its label is named "text". */
export function showTab(tab: Sprite, isChosen: boolean): void {
  tab.frame = isChosen ? 'UI/tabChosen' : 'UI/tab';
  tab.node.find('text')!.color = isChosen ? colors.ink : colors.cream;
}
