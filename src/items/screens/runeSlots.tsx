/** The runes that a hero wears, and what they come to. */

import { cfgMgr } from '../../core/cfgMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { Maybe, RuneRecord } from '../../core/records';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { onPicture, onSheet } from '../../widgets/captions';
import { extraValue } from './item_runeInfo';
import { RuneStone } from './RuneStone';

/** One of a hero's four slots. */
export class runeSlot extends Component {
  ground!: Node;
  stone!: RuneStone;
  level!: Label;
  choose = (): void => {};

  /** Whether an empty slot asks to be filled */
  show(rune: Maybe<RuneRecord>, direction: number, isInviting = true): void {
    const { ID, level, star } = runeMgr.getDataDes();
    if (rune) this.stone.show(rune.b[ID], direction, rune.b[star]);
    else this.stone.showEmpty(isInviting);
    this.ground.active = !rune;
    this.level.text = rune ? `+${rune.b[level]}` : '';
  }
}

prefab(
  runeSlot,
  <button width={112} height={116} onClick="choose">
    <sprite bindNode="ground" frame="UI/slot" width={104} height={108} />
    <prefab is={RuneStone} bind="stone" scale={1.1} />
    <label bind="level" {...onPicture.count} y={-36} />
  </button>,
);

/** What all runes together add to one attribute. */
export class runeSum extends Component {
  icon!: Sprite;
  text!: Label;
  value!: Label;

  init(key: string, value: number): void {
    this.icon.frame = `shuxin/${key}`;
    this.text.text = attriName(key);
    this.value.text = `${value < 0 ? '' : '+'}${extraValue(key, value)}`;
  }
}

prefab(
  runeSum,
  <node width={216} height={38}>
    <sprite frame="UI/inset" opacity={110} pin="fill" />
    <sprite bind="icon" width={30} height={30} x={-88} />
    <label
      bind="text"
      {...onSheet.small}
      lineHeight={20}
      align="left"
      width={100}
      height={38}
      overflow="shrink"
      x={-20}
    />
    <label bind="value" {...onSheet.text} bold align="right" width={80} height={32} overflow="shrink" x={60} />
  </node>,
);

/** What the sets do of which at least two runes are worn: up to two lines. */
export function setEffects(runes: Maybe<RuneRecord>[], joint = ''): string[] {
  const captions: string[] = languageMgr.getManyStateInfo('panel_runeBackpack', 'labelRune2Effect');
  const [pair, four] = captions.map((caption) => languageMgr.withBlank(caption + joint));
  const counts: Record<string, number> = {};
  for (const rune of runes) {
    const set = rune?.b[runeMgr.getDataDes().ID];
    if (set) counts[set] = (counts[set] ?? 0) + 1;
  }
  return Object.entries(counts).flatMap(([set, count]) => {
    const intro = cfgMgr.getData('Runes')[set]!.Intro;
    if (count < 2) return [];
    return count === 4 ? [`${pair}${intro[2]}`, `${four}${intro[4]}`] : [`${pair}${intro[2]}`];
  });
}
