import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, type ProgressBar, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onButton, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { ListView, ListViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { ClickSound } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { adUnionMgr } from '../adUnionMgr';
import { type CommissionEntry, CommissionState, hasDone, listCommissions, timeLeft } from '../commissions';
import { BOARD } from '../unionRows';
import { HallPanel, HallSheet } from './HallSheet';
import { item_adventuresUnionTask } from './item_adventuresUnionTask';
import { item_progressRaward } from './item_progressRaward';
import type { AccelerateRequest } from './panel_accelerateDialog';

const RULES = 90411;
/** The bar's length, up to the highest mark */
const BAR = 450;
/** Markers, as many as refreshes until one that is sure to bring something good */
const MARKERS = 5;

/** The commissions of the union: those that are open on one tab, those under way on the other. */
export class panel_adventurersUnionTask extends HallPanel {
  tabs: Sprite[] = [];
  tabNodes: Node[] = [];
  doneDot!: Node;
  list!: ListView;
  emptyLabel!: Label;
  sentLabel!: Label;
  dailyLabel!: Label;
  dailyBar!: ProgressBar;
  dailyMarks!: Node;
  refreshMarks: Sprite[] = [];
  refreshCost!: Label;

  /** 0 shows open commissions, 1 the others. */
  type = 0;
  lists: [open: CommissionEntry[], underWay: CommissionEntry[]] = [[], []];
  private advanceTime = 0;
  private advance = 0;
  private loopRefresh = 0;

  override onShow(): void {
    super.onShow();
    this.init();
  }

  /** Heroes were sent, or a reward was looked at. */
  override onReturn(): void {
    this.init();
  }

  init(): void {
    this.initData();
    this.initUI();
  }

  initData(): void {
    Object.assign(this, cfgMgr.getData('LoopSettings').loopSettings.Settings);
    const entries = listCommissions();
    const isOpen = ({ state }: CommissionEntry) => state === CommissionState.open;
    this.lists = [entries.filter(isOpen), entries.filter((entry) => !isOpen(entry))];
  }

  initUI(): void {
    this.sentLabel.text = `${labelKit.text('page_battlePass.sent')}${this.lists[1].length}/${BOARD}`;
    this.doneDot.active = hasDone();
    this.switchTasksType(null, this.type);
    this.showDaily();
    this.refreshCost.text = `${this.loopRefresh}/${toolMgr.fixNum(dataMgr.getPropNumById(DIAMONDS))}`;
    const lit = dataMgr.getLoopReTimes() % (MARKERS + 1);
    this.refreshMarks.forEach((mark, i) => {
      mark.frame = i < lit ? 'UI/markLit' : 'UI/markUnlit';
    });
  }

  switchTasksType(_event: unknown, type: number): void {
    audioMgr.playOneShot('SE006');
    const isOther = type !== this.type;
    this.type = type;
    this.tabs.forEach((tab, i) => {
      tab.frame = i === type ? 'UI/button' : 'UI/buttonBrown';
    });
    this.tabNodes.forEach((node, i) => {
      node.active = i === type;
    });
    const entries = this.lists[type]!;
    this.emptyLabel.node.active = entries.length === 0;
    this.emptyLabel.text =
      type === 0 ? labelKit.text('page_battlePass.allOut') : labelKit.text('page_battlePass.allIn');
    const adapter = new ListViewAdapter<CommissionEntry>((cell, _index, entry) => this.showEntry(cell, entry));
    adapter.setDataSet(entries);
    this.list.setAdapter(adapter);
    if (isOther) this.list.scrollToTop();
  }

  private showEntry(node: Node, entry: CommissionEntry): void {
    const cell = node.getComponent(item_adventuresUnionTask)!;
    cell.init(entry);
    cell.setShowInfoCallback(({ data }) => this.openPanel('panel_adventuresUnionTaskInfo', data));
    cell.setAccelerateCallback(({ data }) => this.accelerate(data));
    cell.setRawardCallback(({ data }) => this.claim(data));
  }

  // The day

  private get marks() {
    return Object.entries(cfgMgr.getData('LoopSettings').loopAwards.Settings).map(([mark, props]) => ({
      mark: Number(mark),
      reward: Object.entries(props)[0]!,
    }));
  }

  private showDaily(): void {
    const { marks } = this;
    const done = Number(dataMgr.getLoopDailyDo());
    const claimed = dataMgr.getLoopDailyGain();
    const most = Math.max(...marks.map(({ mark }) => mark));
    this.dailyLabel.text = `${done}`;
    fill(this.dailyMarks, item_progressRaward, marks, (cell, { mark, reward: [ID, num] }, p) => {
      cell.init({
        index: mark,
        taskNum: mark,
        goodsData: { type: 'prop', ID, num },
        over: mark <= claimed,
        openLightAni: claimed < mark && mark <= done,
      });
      Object.assign(cell.node, { x: (mark * BAR) / most, y: 0, width: 100, height: 100, scale: 0.5 });
      cell.click = () => this.itemTasksNumGiftClick(null, p);
    });
    this.dailyBar.value = Math.min(1, done / most);
  }

  itemTasksNumGiftClick(_event: unknown, index: number): void {
    const { mark } = this.marks[index]!;
    if (mark > Number(dataMgr.getLoopDailyDo())) this.notice('完成委托才能领取！');
    else if (mark <= dataMgr.getLoopDailyGain()) this.notice('已领取');
    else {
      this.ask(
        (...answer) => serverMgr.gainDailyMissionNumAward({}, ...answer),
        () => this.init(),
        '领取异常！',
      );
    }
  }

  // Commissions

  btnActiveTefreshTasks(): void {
    if (!this.clickEnable) return;
    if (dataMgr.getPropNumById(DIAMONDS) < this.loopRefresh) {
      this.notice('钻石不足！');
      return;
    }
    this.ask(
      (...answer) => serverMgr.refreshLoopMission({}, ...answer),
      () => {
        this.init();
        this.notice('刷新成功');
      },
      '刷新失败',
    );
  }

  private accelerate(entry: CommissionEntry): void {
    const request: AccelerateRequest = {
      timeNow: timeLeft(entry),
      moneyId: `${DIAMONDS}`,
      accelerateTimeOne: this.advanceTime,
      unitPrice: this.advance,
      callback: ({ buyInfo }) => this.speedUp(entry.pos, buyInfo!.buyTimes),
    };
    this.openPanel('panel_accelerateDialog', request);
  }

  private speedUp(missionIndex: number, speedUpTimes: number): void {
    this.ask(
      (...answer) => serverMgr.speedUpLoopMission({ missionIndex, speedUpTimes }, ...answer),
      () => {
        this.notice('加速成功！');
        this.init();
      },
      '加速异常',
    );
  }

  private claim({ heroes, ASK, pos }: CommissionEntry): void {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.GATE);
    const sent = (heroes ?? []).flatMap((place) => bag[place] ?? []);
    if (!adUnionMgr.getHeroSatisfyConditions(sent, ASK).some(({ result }) => result)) {
      this.notice('异常委托！');
      return;
    }
    this.ask(
      (...answer) => serverMgr.compeleLoopMission({ missionIndex: pos }, ...answer),
      () => {
        this.notice('已出现新的委托！');
        this.init();
      },
    );
  }

  showHelpPanel(): void {
    const text = cfgMgr.getData('loopDungeon')[RULES]?.txt;
    this.openPanel('panel_help', {
      contexts: [{ title: labelKit.text('page_battlePass.commissionRules'), ...(text && { text }) }],
    });
  }

  btnCloseClick(): void {
    this.closeClick();
  }
}

const Tab = ({ text, data, x }: { text: Words; data: number; x: number }) => (
  <button name={`tab${data}`} width={198} height={82} onClick="switchTasksType" data={data} pin={{ left: x, top: 20 }}>
    <sprite bind="tabs" frame="UI/buttonBrown" pin="fill" />
    <label {...wordsOf(text)} {...onButton} size={30} y={3} />
    {data === 1 ? <sprite bindNode="doneDot" frame="UI/redDot" width={28} height={28} x={92} y={34} /> : null}
  </button>
);

prefab(
  panel_adventurersUnionTask,
  <HallSheet>
    <Tab text={localized('page_battlePass.newOnes')} data={0} x={26} />
    <Tab text={localized('page_battlePass.onTheWay')} data={1} x={234} />
    <sprite frame="UI/plate" width={706} height={120} pin={{ top: 112, centerX: 0 }}>
      <label
        with={localized('page_battlePass.doneToday')}
        {...onWood.small}
        color={colors.gold}
        pin={{ left: 18, top: 20 }}
      />
      <label bind="dailyLabel" {...onWood.name} size={40} pin={{ left: 62, top: 54 }} />
      <node width={BAR} height={30} pin={{ left: 184, top: 40 }}>
        <progress bind="dailyBar" frame="UI/track" bar="UI/fillGold" width={BAR + 24} height={28} />
        <node bind="dailyMarks" x={-BAR / 2} />
      </node>
    </sprite>
    <label bind="sentLabel" {...onWood.text} color={colors.gold} pin={{ left: 30, top: 242 }} />
    <RecycledList
      bind="list"
      of={ListView}
      cell={item_adventuresUnionTask}
      list={{ spacing: 8, bottomOffset: 12 }}
      width={714}
      pin={{ top: 282, bottom: 150, centerX: 0 }}
    />
    <label bind="emptyLabel" {...onWood.text} y={10} />
    <node bind="tabNodes" height={130} pin={{ left: 0, right: 0, bottom: 14 }}>
      <row gap={9} pin={{ left: 32, top: 8 }}>
        {Array.from({ length: MARKERS }, () => (
          <sprite bind="refreshMarks" frame="UI/markUnlit" width={42} height={42} />
        ))}
      </row>
      <label
        with={localized('page_battlePass.sureOne')}
        {...onWood.small}
        color={colors.gold}
        align="left"
        width={290}
        height={62}
        overflow="shrink"
        pin={{ left: 32, top: 60 }}
      />
      <button
        name="btnActiveTefreshTasks"
        frame="UI/buttonBrown"
        width={350}
        height={92}
        onClick="btnActiveTefreshTasks"
        with={ClickSound}
        pin={{ right: 28, top: 18 }}
      >
        <row gap={10} y={3}>
          <label with={localized('other.refresh')} {...onButton} outline="#3E2817" size={30} />
          <sprite frame={`prop/${DIAMONDS}`} width={42} height={42} />
          <label bind="refreshCost" {...onButton} outline="#3E2817" size={28} />
        </row>
      </button>
    </node>
    <node bind="tabNodes" height={130} pin={{ left: 0, right: 0, bottom: 14 }}>
      <label with={localized('page_battlePass.free')} {...onWood.text} color={colors.gold} />
    </node>
  </HallSheet>,
);
