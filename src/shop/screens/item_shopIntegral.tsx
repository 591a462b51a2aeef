import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { onButton, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ClickSound } from '../../widgets/textButton';
import { POINTS } from '../mall';
import { showContent } from '../showContent';

/** One mark of the ladder of points, with what it brings: 706 × 191. */
export class item_shopIntegral extends Component {
  mark!: Label;
  rewards!: Node;
  button!: Sprite;
  stateLabel!: Label;
  claimedMask!: Node;
  private point = 0;
  private claim = (_point: number): void => {};

  init(index: number, claim: (point: number) => void): void {
    const { point, Contents } = cfgMgr.getData('Acum')[index]!;
    this.point = point;
    this.claim = claim;
    this.mark.text = `${point}`;
    fill(this.rewards, item_prop, Contents, showContent);
    const isReached = dataMgr.getPropNumById(POINTS) >= point;
    const isClaimed = isReached && !!dataMgr.getDarkShopAcumRecord()?.includes(point);
    const [claimable, claimed, unreached] = languageMgr.getManyStateInfo('public', 'state');
    this.stateLabel.text = (isClaimed ? claimed : isReached ? claimable : unreached)!;
    this.button.frame = isReached ? 'UI/button' : 'UI/buttonGrey';
    this.claimedMask.active = isClaimed;
  }

  getPoint(): number {
    return this.point;
  }

  click(): void {
    this.claim(this.point);
  }
}

prefab(
  item_shopIntegral,
  <sprite frame="UI/sheet" width={706} height={191}>
    <row gap={8} pin={{ left: 22, top: 10 }}>
      <label {...onSheet.note} with={localized('item_shopIntegral.label1')} />
      <label bind="mark" {...onSheet.name} size={28} />
      <label {...onSheet.note} with={localized('item_shopIntegral.jifen')} />
    </row>
    <row bind="rewards" gap={30} scale={0.8} pin={{ left: 26, top: 50 }} />
    <sprite
      bind="button"
      name="claim"
      width={180}
      height={72}
      pin={{ right: 20, centerY: 0 }}
      with={ClickSound}
      onClick="click"
    >
      <label bind="stateLabel" {...onButton} size={28} width={156} height={50} overflow="shrink" y={3} />
    </sprite>
    <sprite bindNode="claimedMask" frame="UI/light" color="#fbf3de" pin="fill" opacity={150} />
  </sprite>,
);
