import { compose } from '../../core/helpTexts';
import type { Quality } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, stopTweens, tween } from '../../engine';
import { helpBlocks } from '../../i18n/helpBlocks';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { Paragraph } from '../../widgets/message';

const qualities: Quality[] = ['N', 'R', 'SR', 'SSR', 'UR'];
const SHOWN = -220;
const HIDDEN = -60;

/** Runes of each quality, of which nobody knows yet what they will be; for a recipe also how many of each. And how it is done */
export class RatePanel extends Component {
  ratePanel!: Node;
  rates: Label[] = [];
  rules!: Label;
  isShowRate = false;

  override onLoad(): void {
    this.rules.text = helpBlocks([compose[0]])[0]!.text;
  }

  /** Nothing for an empty recipe */
  showShares(shares: number[] | null): void {
    this.rates.forEach((label, i) => {
      label.text = shares ? `${(100 * shares[i]!).toFixed(1)}%` : '0%';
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

/** Between the middles of neighbours */
const STEP = 138;

prefab(
  RatePanel,
  <node width={750}>
    <sprite frame="UI/well" width={738} height={296} y={-148}>
      <row gap={STEP - 122} y={4}>
        {qualities.map((quality) => (
          <sprite frame={`UI/shop${quality}`} width={122} height={122}>
            <sprite frame="UI/random" width={70} height={70} />
          </sprite>
        ))}
      </row>
    </sprite>
    <node bind="ratePanel" y={HIDDEN} opacity={0}>
      <label {...onWood.heading} with={localized('panel_alchemy.showRate')} y={178} />
      {qualities.map((_, i) => (
        <label bind="rates" {...onWood.name} x={STEP * (i - 2)} y={-24} />
      ))}
    </node>
    <sprite frame="UI/panel" width={712} height={272} y={-444}>
      <Paragraph bind="rules" size={26} lineHeight={50} width={640} height={210} />
    </sprite>
  </node>,
);
