import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type Sprite, stage, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { BackButton } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { place, whenWide } from '../../widgets/place';
import { avatarOf, showAvatar } from '../../widgets/playerHead';
import { LEAST_HEIGHT, TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { STAGES } from '../chapters';
import { endLessMgr } from '../endLessMgr';
import { calEndlessDAwards } from '../endlessAwards';
import { floorOf, isOpen, juageState } from '../endlessRooms';
import { settleEndless } from '../runRewards';
import { isAnybodyLeft } from '../runs';
import { BossBuff } from './BossBuff';
import { FloorMap } from './FloorMap';

const EXP_BAR = 94;
const HELP = 90302;

/** The floor on which an endless run stands: where it came through, and where it may go on. */
export class page_endlessMap extends page {
  ground!: Node;
  floor!: FloorMap;

  banner!: Node;
  moveInfoNode!: Node;
  infoBannerBg!: Sprite;
  pow!: Node;
  playerHead!: Sprite;
  levelLabel!: Label;
  expLabel!: Label;
  barUi!: Node;
  pot!: Node;
  layerLabel!: Label;
  historyLabel!: Label;

  bossBuffPanel!: Node;
  bossBuffParent!: Node;

  block!: Node;

  isShowBanner = true;

  override onLoad(): void {
    super.onLoad();
    this.floor.clickGate = (index) => this.clickGate(index);
    this.floor.block = this.block;
    this.ground.onTouch({
      move: (touch) => this.touchMove(touch.deltaY),
      wheel: ({ amount }) => this.touchMove(-amount / 2),
    });
  }

  /** The banner hangs from the window's edge, which may lie beyond the column. */
  override onWindow(): void {
    const { width, height } = stage.size;
    place(this.banner, { left: (stage.design.width - width / Math.min(1, height / LEAST_HEIGHT)) / 2 });
  }

  override onShow(_record: object = {}): void {
    super.onShow();
    this.floor.reset();
    this.initTowerMap();
    this.refreshLevel();
    this.refreshPlayerHead();
    this.isShowBanner = true;
    this.switchBanner();
    this.bossBuffPanel.active = false;
    this.showBossBuff();
    const { awardRecords = [], heroes } = dataMgr.getEndlessData() ?? {};
    if (isInRoom()) {
      if (isAnybodyLeft(heroes)) this.reopenRoom();
      this.floor.goToNowLayer();
    } else if (awardRecords.length > 0 && awardRecords.length % STAGES === 0) {
      this.floor.showNewLayer();
      endLessMgr.countChapterList();
      this.openPage('page_storyTabPage', { chapter: floorOf(awardRecords.length + 1), type: 'endless' });
    } else this.floor.goToNowLayer();
    this.refreshTittle();
  }

  /** The room in progress opens over the map, which takes taps again once it has closed. */
  private reopenRoom(): void {
    this.clickEnable = false;
    endLessMgr.intoRoom();
  }

  override onReturn(): void {
    this.clickEnable = true;
    this.floor.mark(null);
    if (!this.block.active) this.initTowerMap();
    this.refreshLevel();
    this.refreshTittle();
  }

  initTowerMap(): void {
    this.floor.initTowerMap();
  }

  private touchMove(deltaY: number): void {
    if (this.clickEnable) this.floor.touchMove(deltaY);
  }

  // How far the run has come

  refreshTittle(): void {
    const { topLayer = 0 } = dataMgr.getEndlessData() ?? {};
    const nameOf = (layer: number) => `第${Math.floor(layer / STAGES) + 1}层`;
    this.layerLabel.text = languageMgr.translate(nameOf(dataMgr.getEndlessNowLayer()));
    // Behind the last floor there is no other.
    const best = Math.min(topLayer, STAGES * floorOf(Number.POSITIVE_INFINITY) - 1);
    this.historyLabel.text = languageMgr.translate(`${nameOf(best)}第${(best % STAGES) + 1}关`);
  }

  refreshLevel(): void {
    const { level, exp, share } = endLessMgr.describeLevel();
    this.levelLabel.text = level;
    this.expLabel.text = exp;
    this.barUi.width = EXP_BAR * share;
    this.pot.active = isPickPending();
  }

  private refreshPlayerHead(): void {
    showAvatar(this.playerHead, avatarOf());
  }

  switchBanner(): void {
    const { isShowBanner } = this;
    this.pow.scaleY = isShowBanner ? -1 : 1;
    this.infoBannerBg.frame = isShowBanner ? 'UI/ZJM_20' : 'UI/ZJM_18';
    tween(this.moveInfoNode)
      .to(0.1, { x: isShowBanner ? 0 : -170 }, 'smooth')
      .start();
    this.isShowBanner = !isShowBanner;
  }

  clickHead(): void {
    if (isPickPending()) this.showBuff();
    else this.openPage('page_endlessState');
  }

  private showBuff(): void {
    this.openPanel('panel_stroyBuff', { state: 'page_endlessMap' });
  }

  // The boss

  private showBossBuff(): void {
    const rows = endLessMgr
      .coutNowBuff(dataMgr.getEndlessNowLayer())
      .flatMap((id) => cfgMgr.getData('BossBuff')[id] ?? []);
    fill(this.bossBuffParent, BossBuff, rows, (cell, row) => cell.show(row));
  }

  switchbOSSBuff(): void {
    this.bossBuffPanel.active = !this.bossBuffPanel.active;
  }

  // Rooms

  private clickGate(index: number): void {
    if (isPickPending()) {
      this.showBuff();
      this.notice('请先选择buff');
    } else if (!isAnybodyLeft(dataMgr.getEndlessData()?.heroes)) this.notice('出征队伍已溃灭,请结算!');
    else if (isInRoom()) {
      this.notice('请稍后!');
      // Nothing lies over the map: the room's screen didn't load.
      endLessMgr.intoRoom();
    } else if (this.clickEnable) this.chooseRoom(index);
  }

  private chooseRoom(index: number): void {
    const map = dataMgr.getEndlessMap();
    const state = juageState(map, index);
    if (!isOpen(state)) {
      this.notice(state.isCantouch ? '已通过无法进入' : '无法到达');
      return;
    }
    const gateData = map[index]!;
    const callBack = () => this.floor.aniCtr(index, () => endLessMgr.intoRoom());
    this.floor.mark(index);
    this.openPanel('panel_endlessReady', { type: gateData.t, gateData, index, callBack });
  }

  // Rewards

  gainEndlessD(): void {
    settleEndless(this);
  }

  /** All that the run would be paid now */
  showNowReward(): void {
    const run = dataMgr.getEndlessData();
    const award = endLessMgr.countReward(run && calEndlessDAwards(run), undefined, false);
    this.openPanel('panel_result', {
      type: labelKit.text('page_storyDungeons.total'),
      award,
      closeCb: () => {},
      isAni: false,
    });
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    this.openPanel('panel_help', { contexts: [{ text: cfgMgr.getData('EndlessDungeon')[HELP]?.txt }] });
  }
}

const isInRoom = (): boolean => (dataMgr.getNowRoomIndex() ?? null) !== null;
const isPickPending = (): boolean => !!dataMgr.getEndlessData()?.newBuffNum;

/** The lowest row begins so far above the lower edge. */
const FOOT = 418;

/** Who goes, and how far he has come. Rolled up it leaves his head in sight. */
const Banner = () => (
  <node bind="banner" width={240} height={200} pin={{ left: 0, top: 52 }}>
    <node bind="moveInfoNode" width={240} height={200}>
      <sprite bind="infoBannerBg" frame="UI/ZJM_20" width={200} height={240} angle={90} />
      <label
        bind="layerLabel"
        {...onPicture.title}
        size={34}
        align="left"
        width={116}
        height={46}
        overflow="shrink"
        pin={{ left: 16, top: 12 }}
      />
      <sprite frame="UI/track" width={EXP_BAR + 8} height={24} pin={{ left: 16, top: 62 }}>
        <sprite bindNode="barUi" frame="UI/fillGold" x={-EXP_BAR / 2} width={0} height={18} anchorX={0} />
      </sprite>
      <label
        bind="expLabel"
        {...onPicture.text}
        size={20}
        width={EXP_BAR + 30}
        height={26}
        overflow="shrink"
        pin={{ left: 2, top: 86 }}
      />
      <label
        with={localized('page_storyDungeons.best')}
        {...onPicture.text}
        size={20}
        color={colors.gold}
        pin={{ left: 16, top: 116 }}
      />
      <label
        bind="historyLabel"
        {...onPicture.text}
        size={21}
        align="left"
        width={152}
        height={30}
        overflow="shrink"
        pin={{ left: 16, top: 142 }}
      />
      <node name="clickHead" width={84} height={84} pin={{ right: 18, top: 14 }} onClick="clickHead">
        <sprite bind="playerHead" width={76} height={76} />
        <sprite frame="UI/number" width={40} height={40} x={30} y={-32} />
        <label bind="levelLabel" {...onPicture.count} size={22} x={30} y={-32} />
        <sprite bindNode="pot" frame="UI/redDot" x={34} y={34} active={false} />
      </node>
      <node
        name="switchBanner"
        width={64}
        height={56}
        pin={{ right: 14, bottom: 12 }}
        onClick="switchBanner"
        reach={10}
      >
        <sprite bindNode="pow" frame="UI/arrowDown" width={36} height={36} angle={90} />
      </node>
    </node>
  </node>
);

const Sign = ({ name, icon }: { name: string; icon: string }) => (
  <button name={name} frame="UI/buttonBrown" width={86} height={72} onClick={name} with={ClickSound}>
    <sprite frame={icon} width={54} height={54} y={3} />
  </button>
);

prefab(
  page_endlessMap,
  <node pin="fill" block>
    <PlainGround color="#A99BC6" />
    <TallColumn name="panel">
      <node bind="ground" width={4800} pin={{ top: 0, bottom: 0, centerX: 0 }} />
      <prefab is={FloorMap} bind="floor" pin={{ bottom: FOOT, centerX: 0 }} />
      <Banner />
      <column
        bind="bossBuffPanel"
        frame="UI/sheet"
        gap={6}
        padding={[12, 10, 12, 10]}
        pin={{ right: 10, top: 56 }}
        with={whenWide({ right: -300 })}
        active={false}
      >
        <label with={localized('page_storyDungeons.bossBuffs')} {...onSheet.name} size={24} color={colors.red} />
        <column bind="bossBuffParent" gap={8} />
      </column>
      <Footer>
        <row gap={14} pin={{ centerX: 0, centerY: 0 }}>
          <BackButton width={150} />
          <WoodButton text={localized('page_mainArena.rule')} width={116} onClick="showHelpPanel" />
          <Sign name="switchbOSSBuff" icon="UI/bossBuff" />
          <Sign name="showNowReward" icon="UI/chest" />
          <WoodButton text={localized('page_battleResult.result')} width={196} onClick="gainEndlessD" />
        </row>
      </Footer>
    </TallColumn>
    <node bind="block" pin="fill" block active={false} />
  </node>,
);
