import { resMgr } from '../../core/resMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { nextChallenge } from '../challenge';

/** How many challenges the day has left, and what the next one costs. */
export class ChallengeCost extends Component {
  timesLabel!: Label;
  costIcon!: Sprite;
  costLabel!: Label;

  refresh(): void {
    const { counter, prop, shown } = nextChallenge();
    this.timesLabel.text = counter;
    this.costIcon.frame = resMgr.getPropSpriteFrame(prop);
    this.costLabel.text = `x${shown}`;
  }
}

prefab(
  ChallengeCost,
  <row gap={12}>
    <label {...onWood.text} with={localized('page_mainArena.costDes')} />
    <label bind="timesLabel" {...onWood.name} />
    <sprite bind="costIcon" width={46} height={46} />
    <label bind="costLabel" {...onWood.name} />
  </row>,
);
