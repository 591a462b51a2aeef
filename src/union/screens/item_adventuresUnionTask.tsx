import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onSheet } from '../../widgets/captions';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { awardEntries, type CommissionEntry, CommissionState, sealOf, timeLeft } from '../commissions';

type Tell = (cell: item_adventuresUnionTask) => void;

/** One commission of the union: to be looked at, under way, or done */
export class item_adventuresUnionTask extends Component {
  card!: Sprite;
  seal!: Sprite;
  nameLabel!: Label;
  stain!: Sprite;
  goods: item_goodsShelf[] = [];
  viewNode!: Node;
  viewButton!: Node;
  countNode!: Node;
  claimNode!: Node;
  timeLabel!: Label;

  data!: CommissionEntry;
  clickEnable = true;
  private showInfoCallback: Tell = () => {};
  private accelerateCallback: Tell = () => {};
  private rawardCallback: Tell = () => {};
  private time = 0;
  private surplusTime = 0;

  init(entry: CommissionEntry): void {
    const { state, info, ID, Q, timePlus = 1, conditionsNum } = entry;
    this.data = entry;
    this.viewNode.active = state === CommissionState.open;
    this.countNode.active = state === CommissionState.underWay;
    this.claimNode.active = state === CommissionState.done;
    const isBest = Q === 'S';
    this.card.frame = isBest ? 'UI/commissionBest' : 'UI/commission';
    this.viewButton.getComponent(Sprite)!.frame = isBest ? 'UI/button' : 'UI/buttonBrown';
    this.seal.frame = sealOf(entry);
    this.nameLabel.text = info.Name;
    this.stain.frame = `quest/stain${ID}`;
    const awards = awardEntries(entry, timePlus);
    this.goods.forEach((cell, i) => {
      cell.node.active = i < awards.length && (state === CommissionState.open || i < conditionsNum);
      if (cell.node.active) cell.init(awards[i]);
    });
    this.time = 0;
    this.surplusTime = timeLeft(entry);
    this.showTime();
  }

  /** What has come to its end stays as it is until the list is built anew. */
  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    if (this.data.state === CommissionState.open) return;
    // While the game is out of sight no frame counts the seconds.
    this.surplusTime = Math.max(0, Math.min(this.surplusTime - 1, timeLeft(this.data)));
    this.showTime();
  }

  private showTime(): void {
    this.timeLabel.text = toolMgr.getTimeString(this.surplusTime);
  }

  setShowInfoCallback(tell: Tell): void {
    this.showInfoCallback = tell;
  }

  setAccelerateCallback(tell: Tell): void {
    this.accelerateCallback = tell;
  }

  setRawardCallback(tell: Tell): void {
    this.rawardCallback = tell;
  }

  showInfoClick(): void {
    this.tell(this.showInfoCallback);
  }

  accelerateClick(): void {
    this.tell(this.accelerateCallback);
  }

  acceptRawardClick(): void {
    this.tell(this.rawardCallback);
  }

  private tell(callback: Tell): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    callback(this);
    this.clickEnable = true;
  }
}

const button = { width: 178, height: 84 };

prefab(
  item_adventuresUnionTask,
  <sprite bind="card" frame="UI/commission" width={714} height={153}>
    <sprite bind="seal" width={104} height={104} pin={{ left: 16, centerY: 0 }} />
    <sprite bind="stain" width={104} height={104} color="#B88A52" opacity={150} pin={{ right: 216, centerY: 0 }} />
    <label
      bind="nameLabel"
      {...onSheet.name}
      size={29}
      align="left"
      width={360}
      height={40}
      overflow="shrink"
      pin={{ left: 134, top: 16 }}
    />
    <row gap={14} pin={{ left: 134, top: 62 }}>
      {[0, 1, 2].map(() => (
        <prefab is={item_goodsShelf} bind="goods" scale={0.74} />
      ))}
    </row>
    <node width={190} height={130} pin={{ right: 16, centerY: 0 }}>
      <node bind="viewNode">
        <WoodButton
          bindNode="viewButton"
          text={localized('page_onHook.knowLabel1')}
          {...button}
          onClick="showInfoClick"
        />
      </node>
      <node bind="countNode">
        <label bind="timeLabel" {...onSheet.name} y={40} />
        <WoodButton
          text={localized('page_battlePass.hurry')}
          {...button}
          height={72}
          onClick="accelerateClick"
          y={-22}
        />
      </node>
      <node bind="claimNode">
        <TextButton
          text={localized('page_atlas.claim')}
          frame="UI/buttonGreen"
          rim="#33591C"
          {...button}
          onClick="acceptRawardClick"
          sound="SE043"
        />
      </node>
    </node>
  </sprite>,
);
