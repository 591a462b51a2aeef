import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { noticeType } from '../../core/managers';
import type { Gains, Reward, RewardEntry } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Node, prefab, type RichText, type Sprite, tween, use } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { CODES } from '../../net/codes';
import type { TaskMap } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { LUCKY_CHARM } from '../../shop/mall';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture } from '../../widgets/captions';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { ListView, ListViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound, TextButton } from '../../widgets/textButton';
import { Stiles } from '../../widgets/wood';
import { type Words, wordsOf } from '../../widgets/words';
import { isTaskTime } from '../activityTime';
import { endActivity, endedOr } from '../ending';
import { initTasks, type TaskEntry, TaskState } from '../taskEntries';
import { page_battlePassTasksActivity, page_springTasksActivity, type TaskProvider } from '../taskProviders';
import { item_task, type ListedTask } from './item_task';
import type { panel_newYearTree } from './panel_newYearTree';

const NO_ROOM = '当前背包物品预留空间不足！';
/** Seconds in which a claimed task leaves */
const LEAVING = 0.5;
const [DAY, SEASON] = [1, 2];

/** The tasks of the day and of the season, of all activities that give any now. */
export class page_task extends page {
  list!: ListView;
  dayButton!: Sprite;
  seasonButton!: Sprite;
  tipNode!: Node;
  tipRichText!: RichText;
  rooster!: Node;
  spring!: page_springTasksActivity;

  nowActivitysTs: Record<'day' | 'season', TaskProvider[]> = { day: [], season: [] };
  listData: ListedTask[] = [];
  /** The activities whose tasks are listed */
  listDataTypeNames: string[] = [];
  pageType = DAY;
  private adapter: ListViewAdapter<ListedTask> | null = null;
  /** Midnight before the tasks that are listed */
  private today = 0;

  /** He nods off over his coffee, and starts up. */
  override start(): void {
    tween(this.rooster).to(3, { y: -8 }, 'smooth').to(0.2, { y: 0 }).calm().forever().start();
  }

  override onShow(): void {
    super.onShow();
    this.init();
  }

  /** At midnight other tasks come, of other activities perhaps. */
  override update(): void {
    if (toolMgr.dayStart(dataMgr.getTime()) === this.today) return;
    this.keepingSign(() => this.init());
  }

  /** Whoever came from the lucky tree still finds no way there. */
  private keepingSign(change: () => void): void {
    const leadsToTree = this.spring.newYearTreeNode.active;
    change();
    if (!leadsToTree) this.spring.setNewYearTreeNodeActive(false);
  }

  init(): void {
    this.initData();
    this.initUI();
  }

  /** Every activity that has tasks now fetches them. */
  private initData(): void {
    this.pageType = DAY;
    this.today = toolMgr.dayStart(dataMgr.getTime());
    this.listData = [];
    // While the spring has tasks, its provider shows the way to the tree.
    this.spring.setNewYearTreeNodeActive(false);
    this.nowActivitysTs = { day: [], season: [] };
    for (const [name, { Settings }] of Object.entries(cfgMgr.getData('activeSettings'))) {
      if (!Settings.taskTimeRange || !isTaskTime(Settings.taskTimeRange)) continue;
      const provider = this.node.getComponent<TaskProvider>(`page_${name}TasksActivity`);
      if (!provider) continue;
      provider.datas.parent = this;
      provider.init();
      this.nowActivitysTs.day.push(provider);
      this.nowActivitysTs.season.push(provider);
    }
  }

  private initUI(): void {
    this.adapter ??= new ListViewAdapter<ListedTask>((node, _index, listed) => {
      const cell = node.getComponent(item_task)!;
      cell.parentTs = this;
      cell.itemClickCallback = (...clicked) => this.itemClick(...clicked);
      cell.init(listed);
    });
    this.refresh();
  }

  refresh(): void {
    const isDay = this.pageType === DAY;
    showTab(this.dayButton, isDay);
    showTab(this.seasonButton, !isDay);
    this.tipNode.active = !isDay;
    this.adapter!.setDataSet(isDay ? this.getDayTasks() : this.getSeasonTasks());
    this.list.setAdapter(this.adapter!);
    this.list.scrollToTop();
  }

  /** Has all activities fetch their tasks anew. */
  refreshData(): void {
    const providers = new Set([...this.nowActivitysTs.day, ...this.nowActivitysTs.season]);
    this.keepingSign(() => {
      for (const provider of providers) provider.init();
    });
  }

  /** An activity that stands alone pushes those before it out, and lets none follow. */
  getDayTasks(): ListedTask[] {
    this.listDataTypeNames = [];
    this.listData = [];
    for (const activity of this.nowActivitysTs.day) {
      if (activity.isOnly) {
        this.listData = [];
        this.listDataTypeNames = [];
      }
      this.add(activity, 'day');
      if (activity.isOnly) break;
    }
    return this.listData;
  }

  getSeasonTasks(): ListedTask[] {
    this.listDataTypeNames = [];
    this.listData = [];
    for (const activity of this.nowActivitysTs.season) this.add(activity, 'season');
    return this.listData;
  }

  private add(activity: TaskProvider, kind: 'day' | 'season'): void {
    this.listData = [...this.listData, ...activity.getTasks(kind).map((data) => ({ data, activity }))];
    this.listDataTypeNames = [...this.listDataTypeNames, activity.activityName];
  }

  initTasks(tasks: TaskMap, key: string, store: boolean): TaskEntry[] {
    return initTasks(tasks, key, store);
  }

  showDay(): void {
    this.showList(DAY);
  }

  showSeason(): void {
    this.showList(SEASON);
  }

  private showList(pageType: number): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.pageType = pageType;
    this.refresh();
    this.clickEnable = true;
  }

  // Claiming

  itemClick(cell: item_task, { data }: ListedTask, screen: page_task = this): void {
    if (data.taskState === TaskState.running) this.notice('任务未完成！');
    else if (data.taskState === TaskState.claimed) this.notice('任务已完成！');
    else screen.clickReceive(cell, screen);
  }

  /** The row slides away, and what it brought shows. */
  clickReceive(cell: item_task, _screen: page_task = this): void {
    if (!this.clickEnable) return;
    audioMgr.playOneShot('SE043');
    const { data, activity } = cell.itemData;
    const reward = data.taskInfo.Reward?.[0];
    if (reward && !toolMgr.juageCanBuyAnnexsNum([reward])) {
      this.notice(NO_ROOM);
      return;
    }
    this.claim(activity.activityName, data.type!, [data.serverData.taskId], (result) => {
      this.clickEnable = false;
      const { moveNode } = cell;
      tween(moveNode)
        .to(LEAVING, { x: 1000 }, 'smooth')
        .call(() => {
          this.showReward(result);
          this.refreshData();
          this.clickEnable = true;
          moveNode.active = false;
          moveNode.x = 0;
        })
        .start();
    });
  }

  clickReceiveAll(): void {
    if (!this.clickEnable) return;
    audioMgr.playOneShot('SE043');
    const kind = this.pageType === DAY ? 'day' : 'season';
    const claimable = this.listData.filter(({ data }) => data.taskState === TaskState.claimable);
    const rewards = claimable.flatMap(({ data }): RewardEntry[] => data.taskInfo.Rewards ?? []);
    if (claimable.length === 0) this.notice('当前没有可以领取的任务');
    else if (!toolMgr.juageCanBuyAnnexsNum(rewards)) this.notice(NO_ROOM);
    else {
      const ids = claimable.map(({ data }) => data.serverData.taskId);
      for (const activity of this.listDataTypeNames) {
        if (kind === 'season' && activity === 'spring') continue;
        // No activity waits for another's answer.
        this.clickEnable = true;
        this.claim(activity, kind, ids, (result) => {
          this.showReward(result);
          this.refreshData();
        });
      }
    }
  }

  private claim(activity: string, type: 'day' | 'season', idList: string[], success: (result: Gains) => void): void {
    this.ask(
      (...answer) => serverMgr.getTasksRewardsWithMutiple({ activity, type, idList }, ...answer),
      ({ result }) => success(result),
      endedOr('获取数据失败！'),
    );
  }

  showReward({ upProps, addHeroes, addHero, addRunes }: Gains): void {
    const award = [upProps, addHeroes, addHero, addRunes].flatMap((gained): Reward[] =>
      Array.isArray(gained) ? gained : gained ? [gained] : [],
    );
    if (award.length > 0) this.openPanel('panel_award', { award });
  }

  // What the signpost leads to

  /** The reward track of the month's pass */
  showTreePanel(): void {
    const refused = () => this.notice('获取战令信息失败', noticeType.WARNING);
    this.ask(
      (...answer) => serverMgr.getActivityBaseInfo({ activity: 'battlePass' }, ...answer),
      (reply) => {
        const now = new Date(dataMgr.getTime());
        const tablename = `pass${100 * (now.getFullYear() % 100) + now.getMonth() + 1}` as const;
        if (!cfgMgr.has(tablename)) refused();
        else if (tablename === 'pass2402') this.openPage('page_battlePassRaward', { ...reply, tablename });
        else this.openPage('page_battlePassRaward_old', { ...reply, tablename });
      },
      refused,
    );
  }

  showNewYearPanel(): void {
    this.ask(
      (...answer) => serverMgr.getActivityBaseInfo({ activity: 'spring' }, ...answer),
      (reply) => this.openPage('panel_newYearTree', { ...reply, tablename: 'springTreeAwards' }, hideTaskButton),
      (reply) => {
        if (reply?.code === CODES.NOT_OK) {
          this.spring.setNewYearTreeNodeActive(false);
          endActivity('活动已结束');
        } else this.notice('获取春节信息失败', noticeType.WARNING);
      },
    );
  }
}

/** The tree would lead back to the tasks that lead to it. */
function hideTaskButton(tree: Node): void {
  tree.getComponent<panel_newYearTree>('panel_newYearTree')?.setTaskNodeActive(false);
}

/** A board of the signpost, which points to the left */
const Sign = ({
  frame,
  icon,
  text,
  onClick,
  y,
}: Record<'frame' | 'icon' | 'onClick', string> & { text: Words; y: number }) => (
  <button name={onClick} frame={frame} onClick={onClick} with={ClickSound} x={-118} y={y}>
    <sprite frame={icon} width={72} height={72} x={-78} />
    <label {...wordsOf(text)} {...onPicture.title} size={34} width={172} height={56} overflow="shrink" x={46} />
  </button>
);

const Tab = ({ bind, text, onClick }: { bind: string; text: Words; onClick: string }) => (
  <sprite bind={bind} name={onClick} frame="UI/tab" width={230} height={84} onClick={onClick} with={ClickSound}>
    <label name="text" {...wordsOf(text)} size={30} bold />
  </sprite>
);

prefab(
  page_task,
  <node pin="fill" block with={[page_battlePassTasksActivity, use(page_springTasksActivity, { bind: 'spring' })]}>
    <Panorama land="grass">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <sprite frame="festival/dawn" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <sprite frame="festival/post" pin={{ top: 70, centerX: -96 }} with={whenWide({ top: 150 })}>
        <Sign
          frame="festival/postSign"
          icon="UI/pickaxe"
          text={localized('page_battlePass.standing')}
          onClick="showTreePanel"
          y={110}
        />
        <node bind="spring.newYearTreeNode" y={-5}>
          <Sign
            frame="festival/postSignRed"
            icon={`prop/${LUCKY_CHARM}`}
            text={localized('page_battlePass.spring')}
            onClick="showNewYearPanel"
            y={0}
          />
        </node>
      </sprite>
      <node
        width={840}
        height={800}
        scale={0.55}
        pin={{ top: 18, centerX: 162 }}
        with={whenWide({ top: 440, scale: 1, centerX: 10 })}
      >
        <sprite bindNode="rooster" frame="festival/rooster" />
      </node>
      <node pin={{ top: 0, left: 0, right: 0 }} height={500} with={whenWide({ active: false })}>
        {/* Tablets see that it is a window. */}
        <Stiles height={510} pin={{ bottom: 0, centerX: 0 }} />
        <sprite frame="UI/beam" height={44} pin={{ left: -14, right: -14, bottom: -2 }} />
      </node>
      <Footer>
        <WayBack />
      </Footer>
    </Showpiece>
    <Beside tall={1120}>
      <sprite
        bindNode="tipNode"
        frame="UI/plate"
        width={430}
        height={56}
        pin={{ left: 24, top: 396 }}
        with={whenWide({ left: 6, width: 392, top: null, bottom: 23 })}
      >
        <rich bind="tipRichText" size={24} />
      </sprite>
      <row gap={10} pin={{ left: 34, top: 492 }} with={whenWide({ top: 20 })}>
        <Tab bind="dayButton" text={localized('page_battlePass.Button')} onClick="showDay" />
        <Tab bind="seasonButton" text={localized('page_battlePass.Button1')} onClick="showSeason" />
      </row>
      <sprite frame="UI/well" pin={{ left: 10, right: 10, top: 570, bottom: 96 }} with={whenWide({ top: 98 })}>
        <RecycledList
          bind="list"
          of={ListView}
          cell={item_task}
          list={{ spacing: 6, bottomOffset: 10 }}
          pin={{ left: 5, right: 5, top: 6, bottom: 8 }}
        />
      </sprite>
      <TextButton
        text={localized('page_battlePass.Button2')}
        onClick="clickReceiveAll"
        width={324}
        height={78}
        size={36}
        pin={{ right: 24, bottom: 12 }}
      />
    </Beside>
  </node>,
);
