import { cfgMgr } from '../../core/cfgMgr';
import { WHITE_FLOWER } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { propIcon } from '../../items/propIcon';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';

const WIDTH = 180;
const EDGE = 2;
const SLIDING = 0.2;

/** A drawer at the left edge with all kinds of flowers for the ritual, and how many the player has. */
export class FlowerBag extends Component {
  drawer!: Node;
  arrow!: Node;
  rows!: Node;
  /** The drawer is shut. */
  controlFlowerBag = true;

  /** Closed, with what the player has now. */
  init(): void {
    this.controlFlowerBag = true;
    stopTweens(this.drawer);
    this.drawer.x = -EDGE;
    this.arrow.scaleX = 1;
    this.showFlowerBag();
  }

  showFlowerBag(): void {
    const { fetchUse } = cfgMgr.getData('HeroSettings').FetchHeroTalent.Settings;
    fill(this.rows, flowerRow, [...new Set(Object.values(fetchUse))], (row, flower) => row.init(flower));
  }

  openFlowerBag(): void {
    this.controlFlowerBag = !this.controlFlowerBag;
    this.arrow.scaleX = this.controlFlowerBag ? 1 : -1;
    stopTweens(this.drawer);
    tween(this.drawer)
      .to(SLIDING, { x: this.controlFlowerBag ? -EDGE : WIDTH - EDGE }, 'smooth')
      .start();
  }
}

class flowerRow extends Component {
  icon!: Sprite;
  count!: Label;

  init(flower: number): void {
    this.icon.frame = propIcon(flower);
    this.count.text = `${dataMgr.getPropNumById(flower)}`;
  }
}

prefab(
  flowerRow,
  <node width={150} height={52}>
    <sprite bind="icon" width={50} height={50} x={-44} />
    <label bind="count" {...onWood.name} width={84} height={36} overflow="shrink" x={26} />
  </node>,
);

prefab(
  FlowerBag,
  <mask width={WIDTH + 80} height={400} anchorX={0}>
    <node bind="drawer">
      <sprite frame="UI/panelDark" width={WIDTH} height={390} anchorX={1} block>
        <label
          {...onWood.text}
          color={colors.gold}
          width={WIDTH - 24}
          height={34}
          overflow="shrink"
          with={localized('page_extractTalent.haveName')}
          pin={{ top: 18, centerX: 0 }}
        />
        <column bind="rows" pin={{ top: 58, centerX: 0 }} />
      </sprite>
      <button name="openFlowerBag" frame="UI/plaque" width={62} height={96} x={32} reach={12} onClick="openFlowerBag">
        <sprite frame={`prop/${WHITE_FLOWER}`} width={44} height={44} y={18} />
        <sprite bindNode="arrow" frame="UI/arrow" y={-24} />
      </button>
    </node>
  </mask>,
);
