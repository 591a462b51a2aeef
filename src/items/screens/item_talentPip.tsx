import { Constant } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { talentQualities } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { Component, type Node, prefab } from '../../engine';
import { fill } from '../../widgets/cells';

/** A dot that stands for one talent. */
export class item_talentPip extends Component {}

prefab(item_talentPip, <sprite frame="UI/talentDot" />);

/** Fills a row with a dot for each talent of a hero, in the colours of their qualities. From `ranked` on the best come first. */
export function showTalentPips(row: Node, talents: HeroRecord['t'], ranked = 2): void {
  const indexes = heroMgr.getTalentRows(talents).map(({ Quality }) => Math.max(0, talentQualities.indexOf(Quality)));
  if (indexes.length >= ranked) indexes.sort((a, b) => b - a);
  fill(row, item_talentPip, indexes, ({ node }, index) => {
    node.color = Constant.talentColor[index]!;
  });
}
