import { compose } from '../../core/helpTexts';
import type { Quality } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Paragraph } from '../../widgets/message';

const qualities: Quality[] = ['N', 'R', 'SR', 'SSR', 'UR'];
const SHOWN = -220;
const HIDDEN = -60;

/** Of which qualities the runes of a recipe will be, and how it is done */
export class RatePanel extends Component {
  ratePanel!: Node;
  rates!: Node;
  isShowRate = true;

  /** Nothing for an empty recipe */
  showShares(shares: number[] | null): void {
    fill(this.rates, runeShare, qualities, (cell, quality, i) => {
      cell.init(quality, shares ? `${(100 * shares[i]!).toFixed(1)}%` : '0%');
    });
  }

  show(isShown: boolean): void {
    if (this.isShowRate === isShown) return;
    this.isShowRate = isShown;
    const { ratePanel } = this;
    stopTweens(ratePanel);
    tween(ratePanel)
      .to(0.3, { y: isShown ? SHOWN : HIDDEN }, 'smooth')
      .start();
    tween(ratePanel)
      .delay(isShown ? 0.1 : 0)
      .to(0.25, { opacity: isShown ? 255 : 0 })
      .start();
  }
}

/** How many of the runes will be of a quality */
class runeShare extends Component {
  frame!: Sprite;
  part!: Label;

  init(quality: Quality, share: string): void {
    this.frame.frame = `UI/shop${quality}`;
    this.part.text = share;
  }
}

prefab(
  runeShare,
  <node width={124} height={150}>
    <sprite bind="frame" width={92} height={92} y={20}>
      <sprite frame="UI/random" width={52} height={52} />
    </sprite>
    <label bind="part" {...onWood.name} size={26} y={-52} />
  </node>,
);

prefab(
  RatePanel,
  <node>
    <sprite frame="UI/panel" width={712} height={280} y={-510}>
      <Paragraph text={compose[0]!.content.join('\n')} size={25} lineHeight={44} width={640} height={200} />
    </sprite>
    <sprite bindNode="ratePanel" frame="UI/well" width={700} height={260} y={SHOWN}>
      <label {...onWood.heading} with={localized('panel_alchemy.showRate')} pin={{ top: 20, centerX: 0 }} />
      <row bind="rates" gap={8} y={-26} />
    </sprite>
  </node>,
);
