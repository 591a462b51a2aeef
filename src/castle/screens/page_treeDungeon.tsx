import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  clamp,
  clock,
  type Label,
  type Node,
  prefab,
  type Sprite,
  stage,
  stopTweens,
  type Touch,
  tween,
} from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { place } from '../../widgets/place';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { Counter } from '../../widgets/wood';
import { treeMgr } from '../treeMgr';
import { showProps } from './showProps';
import { gateName, TreeGate } from './TreeGate';
import { TreeReward } from './TreeReward';
import { HALF, type Tray, TraySheet } from './tray';

/** Between gates, and the height of a picture of clouds or bark */
const STEP = 350;
const PICTURE = 1500;
const GATES = 8;
/** So many gates stay above the last one that the view goes to. */
const ABOVE = 3;
/** Pixels that clouds drift in a second, and after which they repeat */
const DRIFT = 6;
const CLOUDS = 1500;
/** A finger that moves less taps. */
const SLOP = 12;
const FOOT = 136;
/** Height of a window in which the first gate stands clear of the foot; in lower ones the tree is lifted. */
const CLEAR = 1540;
/** Of what a gate gives, from the first victory to the third star */
const titles = ['tittleLabel', 'oneStar1', 'oneStar2', 'oneStar3'] as const;

/** The world tree: gates up its trunk for three teams, whose stars earn its daily favour. */
export class page_treeDungeon extends page {
  cloud!: Node;
  cloudIcon: Node[] = [];
  tree!: Node;
  treeIcon: Node[] = [];
  gateParent!: Node;
  touchNode!: Node;
  starLabel!: Label;
  treeReward!: Sprite;
  treeRewardCountLabel!: Label;
  rewardLight!: Node;
  gateDetailPanel!: Tray;
  gateTitle!: Label;
  rewardNodeList: TreeReward[] = [];
  dayRewardPanel!: Tray;
  nowRewardParent!: Node;
  nextRewardParent!: Node;
  targetLabel!: Label;
  beenStart!: Node;
  nodeStart!: Node;

  /** The first picture or gate that was laid out last */
  private cloudLayer = 0;
  private treeLayer = 0;
  private gateLayer = 0;
  private time = 0;

  private get treeSetting() {
    return cfgMgr.getData('dungeonSettings').treeDungeon.Settings;
  }

  private get gatesList() {
    return cfgMgr.getData('treeDungeon');
  }

  /** How many gates are passed */
  private get passed(): number {
    return dataMgr.getTreeData().gateStars.length;
  }

  override onLoad(): void {
    super.onLoad();
    this.touchNode.onTouch({
      first: true,
      move: (touch) => this.drag(touch),
      wheel: ({ amount }) => this.touchMove({ deltaY: -amount / 2 }),
    });
  }

  override onWindow(): void {
    const lift = Math.max(0, CLEAR - stage.size.height) / 2;
    place(this.touchNode, { top: -lift, bottom: lift });
  }

  override onShow(): void {
    super.onShow();
    this.initGate();
    this.refreshStar();
    this.closeGateDetail();
    this.closeDayReward();
    this.countRewardTime();
    this.refreshRewardBtn();
    this.after(0.1, () => {
      if (this.node.active) this.moveTo();
      else console.log('界面已关闭');
    });
  }

  /** Other leaders may go first now, or the favour has been paid after all. */
  override onReturn(): void {
    this.showGates();
    this.refreshRewardBtn();
  }

  // The view

  initGate(): void {
    const y = this.passed > 2 ? -STEP * (this.passed - 1) : 0;
    for (const layer of [this.gateParent, this.tree]) {
      stopTweens(layer);
      layer.y = y;
    }
    while (this.gateParent.children.length < GATES) this.makeGate();
    this.gateLayer = Math.floor(-y / STEP);
    this.showGates();
    this.fixTree();
    this.fixCloud();
  }

  private makeGate(): void {
    const gate = takeCell(TreeGate, this.gateParent);
    gate.onTap = (index) => this.clickGate(null, `${index}`);
    gate.onDetail = (index) => this.clickGateDetail(null, `${index}`);
  }

  private showGates(): void {
    for (let i = 0; i < GATES; i++) {
      const gate = this.gateLayer + i;
      this.gateParent.children[gate % GATES]!.getComponent(TreeGate)!.show(gate);
    }
  }

  /** Gates that have left below come in again above; so do the pictures behind them. */
  fixGate(): void {
    const first = firstInSight(this.gateParent, STEP);
    if (first === this.gateLayer) return;
    this.gateLayer = first;
    this.showGates();
  }

  fixCloud(): void {
    this.cloudLayer = layPictures(this.cloud, this.cloudIcon, this.cloudLayer);
  }

  fixTree(): void {
    this.treeLayer = layPictures(this.tree, this.treeIcon, this.treeLayer);
  }

  /** Goes to the next gate to fight. */
  moveTo(): void {
    const gate = Math.min(this.passed - 1, this.gatesList.length - ABOVE);
    const y = gate > 1 ? -STEP * gate : 0;
    const go = (layer: Node, seconds: number, onUpdate: () => void) => {
      stopTweens(layer);
      tween(layer).to(seconds, { y }, { onUpdate }).start();
    };
    go(this.cloud, 0.2, () => this.fixCloud());
    go(this.tree, 0.5, () => this.fixTree());
    go(this.gateParent, 0.5, () => this.fixGate());
  }

  private drag(touch: Touch): void {
    if (touch.taker === null && Math.abs(touch.y - touch.startY) < SLOP) return;
    touch.take();
    this.touchMove(touch);
  }

  touchMove({ deltaY: distance }: Pick<Touch, 'deltaY'>): void {
    const { cloud, tree, gateParent } = this;
    for (const layer of [cloud, tree, gateParent]) stopTweens(layer);
    const most = this.passed + ABOVE;
    const limit = -STEP * (most >= this.gatesList.length ? this.gatesList.length - ABOVE : most);
    const y = gateParent.y + 2 * distance;
    gateParent.y = tree.y = clamp(y, limit, 0);
    if (y >= limit && y <= 0) cloud.y += 0.5 * distance;
    this.fixCloud();
    this.fixTree();
    this.fixGate();
  }

  // Gates

  clickGate(_event: unknown, data: string): void {
    const gate = Number(data);
    if (gate > this.passed) this.notice('请先挑战之前层数!');
    else if (gate >= this.gatesList.length) this.notice('暂未开放,敬请期待!');
    else {
      treeMgr.setChallengeIndex(gate);
      this.openPanel('panel_challenge', { intoPage: 'tree' });
    }
  }

  clickGateDetail(_event: unknown, data: string): void {
    const row = this.gatesList[Number(data)];
    if (!row) {
      this.notice('暂未开放,敬请期待!');
      return;
    }
    const stars = dataMgr.getTreeData().gateStars[Number(data)] ?? 0;
    const { FirstPass, Star1, Star2, Star3 } = row;
    [FirstPass, Star1, Star2, Star3].forEach((props, i) => {
      this.rewardNodeList[i]!.init(labelKit.text(`page_treeDungeon.${titles[i]!}`), props, stars >= Math.max(1, i));
    });
    this.gateTitle.text = gateName(Number(data));
    this.gateDetailPanel.open();
  }

  closeGateDetail(): void {
    this.gateDetailPanel.close();
  }

  // The tree's favour

  refreshStar(): void {
    const { totalStars } = dataMgr.getTreeData();
    const next = this.treeSetting.awardPoint.find((point) => point > totalStars);
    this.starLabel.text = `${totalStars}/${next ?? 'MAX'}`;
  }

  /** The next tier that the player's stars lead to. He is paid for the one before; for the first there is none. */
  private get tier(): number {
    const { awardPoint } = this.treeSetting;
    const next = awardPoint.findIndex((point) => point > dataMgr.getTreeData().totalStars);
    return next < 0 ? awardPoint.length - 1 : next;
  }

  openDayReward(): void {
    const { tier } = this;
    const { awards, awardPoint } = this.treeSetting;
    showProps(this.nowRewardParent, awards[tier - 1]);
    showProps(this.nextRewardParent, awards[tier]);
    const isLast = tier === awardPoint.length - 1;
    this.beenStart.active = isLast;
    this.nodeStart.active = !isLast;
    this.targetLabel.text = `${awardPoint[tier]! - dataMgr.getTreeData().totalStars}`;
    this.dayRewardPanel.open();
  }

  closeDayReward(): void {
    this.dayRewardPanel.close();
  }

  /** Once a day, from a certain hour on */
  private canReceive(): boolean {
    const now = dataMgr.getTime();
    const refresh = toolMgr.dayStart(now) + this.treeSetting.dailyTime * Constant.A_HOUR_TIME;
    const { lastGainTime } = dataMgr.getTreeData();
    return this.tier > 0 && lastGainTime < refresh && (now > refresh || lastGainTime < refresh - Constant.A_DAAY_TIME);
  }

  refreshRewardBtn(): void {
    if (this.tier === 0) return;
    const isRipe = this.canReceive();
    this.treeReward.frame = isRipe ? 'UI/SJS_04' : 'UI/SJS_05';
    this.rewardLight.active = isRipe;
    this.treeRewardCountLabel.node.active = !isRipe;
  }

  receiveReward(): void {
    if (!this.canReceive()) {
      this.notice('世界树恩惠积攒中!');
      return;
    }
    this.ask(
      (...answer) => serverMgr.treeDungeonCalStarRewards(...answer),
      (reply) => {
        toolMgr.showReward(reply);
        this.refreshRewardBtn();
      },
      (reply) => console.error('treeDungeonCalStarRewards', reply),
    );
  }

  countRewardTime(): void {
    const now = dataMgr.getTime();
    const left = this.treeSetting.dailyTime * Constant.A_HOUR_TIME - (now - toolMgr.dayStart(now));
    this.treeRewardCountLabel.text = toolMgr.countDown(left < 0 ? left + Constant.A_DAAY_TIME : left);
  }

  override update(seconds: number): void {
    for (const icon of this.cloudIcon) icon.x = (DRIFT * clock.calm) % CLOUDS;
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    this.countRewardTime();
    this.refreshRewardBtn();
  }
}

/** Which gate or picture stands lowest */
const firstInSight = (layer: Node, step: number): number => Math.max(0, Math.floor(-layer.y / step));

/** The three pictures of a layer follow it upwards. */
function layPictures(layer: Node, icons: Node[], before: number): number {
  const first = firstInSight(layer, PICTURE);
  if (first === before) return before;
  icons.forEach((_, i) => {
    icons[(first + i) % icons.length]!.y = PICTURE * (first + i);
  });
  return first;
}

const Foot = () => (
  <Counter height={FOOT}>
    <TallColumn least={FOOT}>
      <WayBack />
      <WoodButton
        name="moveTo"
        text={localized('page_treeDungeon.back')}
        onClick="moveTo"
        width={122}
        pin={{ left: 192, centerY: 0 }}
      />
      <button
        name="openDayReward"
        frame="UI/track"
        width={398}
        height={100}
        onClick="openDayReward"
        with={ClickSound}
        pin={{ right: 24, centerY: -4 }}
      >
        <label
          {...onWood.heading}
          size={25}
          with={localized('page_treeDungeon.dungeonBtn')}
          pin={{ left: 28, top: 14 }}
        />
        <sprite frame="UI/starLight" width={40} height={41} pin={{ left: 24, bottom: 12 }} />
        <label bind="starLabel" {...onWood.name} pin={{ left: 74, bottom: 12 }} />
        <label bind="treeRewardCountLabel" {...onWood.text} pin={{ right: 24, bottom: 14 }} />
      </button>
      <sprite
        bindNode="rewardLight"
        frame="effect/rays"
        glow
        color="#FFD060"
        width={260}
        height={260}
        active={false}
        pin={{ right: -24, centerY: 78 }}
      />
      <button
        name="receiveReward"
        width={116}
        height={124}
        onClick="receiveReward"
        with={ClickSound}
        pin={{ right: 42, centerY: 72 }}
      >
        <sprite bind="treeReward" frame="UI/SJS_05" width={116} height={124} />
      </button>
    </TallColumn>
  </Counter>
);

prefab(
  page_treeDungeon,
  <node pin="fill" block>
    <sprite opaque frame="UI/treeSky" pin={{ left: -4, right: -4, top: -4, bottom: -4 }} />
    <TallColumn name="panel" least={1334} half={HALF}>
      <node bind="touchNode" width={6000} pin={{ top: 0, bottom: 0 }}>
        <node bind="cloud">
          {[0, 1, 2].map((i) => (
            <sprite
              bindNode="cloudIcon"
              frame="UI/treeClouds"
              tiled
              width={CLOUDS * 5}
              height={PICTURE}
              y={PICTURE * i}
            />
          ))}
        </node>
        <node bind="tree">
          {[0, 1, 2].map((i) => (
            <node bind="treeIcon" y={PICTURE * i}>
              <sprite frame="UI/trunk" y={-150} />
            </node>
          ))}
        </node>
        <node bind="gateParent" />
      </node>
    </TallColumn>
    <PageTitle text={localized('page_treeDungeon.title')} />
    <Foot />
    <TraySheet bind="gateDetailPanel" title="" bindTitle="gateTitle" height={770} onClose="closeGateDetail" through>
      <column gap={12} pin={{ top: 114, centerX: 0 }}>
        {titles.map(() => (
          <prefab is={TreeReward} bind="rewardNodeList" />
        ))}
      </column>
    </TraySheet>
    <TraySheet
      bind="dayRewardPanel"
      title={localized('page_treeDungeon.dungeonBtn')}
      height={620}
      onClose="closeDayReward"
    >
      <label {...onSheet.heading} with={localized('page_treeDungeon.tittleLabel1')} pin={{ top: 112, centerX: 0 }} />
      <row bind="nowRewardParent" gap={22} pin={{ top: 158, centerX: 0 }} />
      <sprite frame="UI/divider" pin={{ left: 60, right: 60, top: 336 }} />
      <label {...onSheet.heading} with={localized('page_treeDungeon.tittleLabel2')} pin={{ top: 352, centerX: 0 }} />
      <row bind="nextRewardParent" gap={22} pin={{ top: 398, centerX: 0 }} />
      <label
        bindNode="beenStart"
        {...onSheet.name}
        color={colors.red}
        with={localized('page_treeDungeon.beenStart')}
        pin={{ bottom: 50, centerX: 0 }}
      />
      <row bind="nodeStart" gap={10} pin={{ bottom: 50, centerX: 0 }}>
        <label {...onSheet.text} with={localized('page_treeDungeon.needStart')} />
        <label bind="targetLabel" {...onSheet.name} color={colors.red} />
        <label {...onSheet.text} with={localized('page_treeDungeon.start')} />
      </row>
    </TraySheet>
  </node>,
);
