import { audioMgr } from '../../core/audioMgr';
import { EventType } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { Bar } from '../../widgets/bar';
import { onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import {
  type Achievement,
  AchievementState,
  isNextPassed,
  type Kind,
  listAchievements,
  pickFinished,
  sortAll,
} from '../achievements';
import { item_achievement } from './item_achievement';

const GUIDE = 'G10';
const kinds: Kind[] = ['1', '2'];
/** All, finished, unfinished */
const filters = ['0', '1', '2'] as const;
type Filter = (typeof filters)[number];

const SWARM = 10;
const SWARM_GAP = 0.04;
const FLIGHT = 0.6;

/** What the player has achieved, and is rewarded for stage by stage */
export class page_achievement extends page {
  titleLabel!: Label;
  tabs: Sprite[] = [];
  dots: Node[] = [];
  filterButtons: Sprite[] = [];
  filterLabels: Label[] = [];
  list!: listView<Achievement>;
  bar!: ProgressBar;
  barLabel!: Label;
  bag!: Node;
  flyParent!: Node;

  kind: Kind = '1';
  filter: Filter = '0';
  listData: Achievement[] = [];
  completed = 0;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickReceive, 'achievement', (cell) => this.clickReceive(cell));
  }

  override onShow(): void {
    super.onShow();
    guideMgr.startGuideById(GUIDE);
    this.bag.opacity = 0;
    this.filter = '0';
    this.showFilter();
    this.ask(
      (...answer) => serverMgr.getAchiveData(...answer),
      () => {
        this.btnChooseAch('1', true);
        this.refreshDot();
      },
    );
  }

  tapTab(_tab: Node, kind: Kind): void {
    this.btnChooseAch(kind);
  }

  btnChooseAch(kind: Kind, silent = false): void {
    if (!silent) audioMgr.playOneShot('SE006');
    this.kind = kind;
    this.tabs.forEach((tab, i) => showTab(tab, kinds[i] === kind));
    this.titleLabel.text = labelKit.text(kind === '1' ? 'achievement.type1' : 'achievement.type2');
    this.refreshListData(kind, false, true);
    this.refreshBar();
  }

  tapFilter(_button: Node, filter: Filter): void {
    this.clickFinishTog(filter);
  }

  clickFinishTog(filter: Filter): void {
    audioMgr.playOneShot('SE006');
    this.filter = filter;
    this.showFilter();
    this.refreshList(this.sortList(), false);
  }

  private showFilter(): void {
    filters.forEach((filter, i) => {
      const isChosen = filter === this.filter;
      this.filterButtons[i]!.frame = isChosen ? 'UI/sheet' : 'UI/plaque';
      this.filterLabels[i]!.node.color = isChosen ? colors.ink : colors.cream;
    });
  }

  // The list

  refreshListData(kind: Kind, keepScroll: boolean, show: boolean): void {
    this.listData = listAchievements(kind);
    this.completed = this.listData.filter(({ state }) => state !== AchievementState.underWay).length;
    const dot = this.dots[kinds.indexOf(kind)];
    if (dot) dot.active = this.listData.some(({ state }) => state === AchievementState.reached);
    if (show) this.refreshList(this.sortList(), keepScroll);
  }

  sortList(): Achievement[] {
    if (this.filter === '0') return sortAll(this.listData);
    if (this.filter === '1') return pickFinished(this.listData);
    return this.listData.filter(({ state }) => state === AchievementState.underWay);
  }

  refreshList(listData: Achievement[], keepScroll: boolean): void {
    // The page goes on sorting its own list.
    this.list.initList({ prafab: item_achievement, listData: [...listData], isRefresh: keepScroll });
  }

  refreshBar(): void {
    const all = this.listData.length;
    this.barLabel.text = `${this.completed}/${all}`;
    this.bar.value = all > 0 ? this.completed / all : 0;
  }

  /** The kind that shows comes last: its list is the one that filters go by. */
  refreshDot(): void {
    for (const kind of this.kind === '1' ? (['2', '1'] as const) : kinds) this.refreshListData(kind, false, false);
  }

  // Claims

  clickReceive(cell: item_achievement): void {
    audioMgr.playOneShot('SE043');
    const entry = cell.getData();
    if (!this.clickEnable || !entry) return;
    const again = isNextPassed(entry);
    const rewards = Object.entries(entry.Award);
    this.ask(
      (...answer) => serverMgr.achiveReward(entry.GSID, ...answer),
      () => {
        this.clickEnable = false;
        this.refreshDot();
        const count = rewards[0]![1] > 1 ? SWARM : 1;
        cell.getRewardItem().forEach((reward, k) => this.fly(reward, rewards[k]![0], count));
        cell.refresh(() => {
          if (!this.isValid) return;
          this.refreshListData(this.kind, again, true);
          this.clickEnable = true;
          this.refreshBar();
        });
      },
      (reply) => console.log('领取成就奖励失败', reply),
    );
  }

  /** What was claimed goes into the bag. */
  private fly(reward: item_prop, prop: string, count: number): void {
    stopTweens(this.bag);
    this.bag.opacity = 255;
    tween(this.bag).delay(0.8).to(0.3, { opacity: 0 }).start();
    const start = this.flyParent.toLocal(reward.node.worldPosition);
    const goal = this.flyParent.toLocal(this.bag.worldPosition);
    for (let i = 0; i < count; i++) {
      this.after(i * SWARM_GAP, () => {
        const { node, icon } = takeCell(FlyingPrize, this.flyParent);
        node.position = start;
        icon.frame = resMgr.getPropSpriteFrame(prop);
        const { x, y } = start;
        toolMgr.playfruitsTween(node, FLIGHT, goal, () => resMgr.putItem(node), {
          minx: x + 200 - 800 * Math.random(),
          maxx: x + 400 - 800 * Math.random(),
          miny: y + 300 - 600 * Math.random(),
          maxy: y + 300 - 500 * Math.random(),
        });
      });
    }
  }

  override closeClick(): void {
    super.closeClick();
    this.closeAllPage();
  }
}

/** On its way to the bag */
class FlyingPrize extends Component {
  icon!: Sprite;
}

prefab(
  FlyingPrize,
  <node>
    <sprite bind="icon" width={64} height={64} />
  </node>,
);

const Tab = ({ kind, x }: { kind: Kind; x: number }) => (
  <button name={`tab${kind}`} width={250} height={86} onClick="tapTab" data={kind} pin={{ left: x, top: 0 }}>
    <sprite bind="tabs" frame="UI/tab" pin="fill">
      <label name="text" size={31} bold with={localized(`achievement.type${kind as '1' | '2'}`)} />
    </sprite>
    <sprite bindNode="dots" frame="UI/redDot" width={28} height={28} x={112} y={36} active={false} />
  </button>
);

const filterTexts = ['achievement.all', 'achievement.finished', 'achievement.unFinished'] as const;

prefab(
  page_achievement,
  <node pin="fill" block>
    <Panorama room="deeds">
      <PlainGround color="#4A3324" />
    </Panorama>
    <Showpiece name="panel">
      <sprite
        opaque
        frame="UI/counter"
        tiled
        width={5250}
        pin={{ top: 555, bottom: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <sprite
        frame="UI/deedsWall"
        tiled
        width={5250}
        height={560}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <node width={750} height={560} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 450 })}>
        <sprite frame="UI/deedsNiche" />
        <sprite frame="UI/goldenGoose" pin={{ top: 104, centerX: 8 }} />
        <label
          {...onSheet.note}
          size={24}
          width={174}
          height={32}
          overflow="shrink"
          with={localized('achievement.total')}
          pin={{ top: 448, centerX: 0 }}
        />
        <Bar bind="bar" bindText="barLabel" bar="UI/fillGold" width={178} height={34} pin={{ top: 488, centerX: 0 }} />
      </node>
      <Ribbon
        text=""
        bindLabel="titleLabel"
        width={390}
        height={80}
        pin={{ top: 14, centerX: 0 }}
        with={whenWide({ top: 340 })}
      />
      <Footer>
        <WayBack />
        <sprite bindNode="bag" frame="UI/bag" width={84} height={84} opacity={0} pin={{ right: 40, centerY: 4 }} />
      </Footer>
    </Showpiece>
    <Beside cell={722}>
      <node pin={{ left: 0, right: 0, top: 560, bottom: 104 }} with={whenWide({ top: 14, bottom: 10 })}>
        {kinds.map((kind, i) => (
          <Tab kind={kind} x={26 + 262 * i} />
        ))}
        <sprite frame="UI/well" pin={{ left: 8, right: 8, top: 82, bottom: 0 }} />
        <row gap={12} pin={{ left: 24, top: 96 }}>
          {filters.map((filter, i) => (
            <button name={`filter${filter}`} width={150} height={62} onClick="tapFilter" data={filter}>
              <sprite bind="filterButtons" frame="UI/plaque" pin="fill" />
              <label
                bind="filterLabels"
                {...onWood.text}
                bold
                width={138}
                height={40}
                overflow="shrink"
                with={localized(filterTexts[i]!)}
              />
            </button>
          ))}
        </row>
        <ChoiceList
          bind="list"
          list={{ spacingingX: 14, spacingingY: 8, paddingLeft: 3 }}
          pin={{ left: 18, right: 14, top: 170, bottom: 8 }}
        />
      </node>
    </Beside>
    <node bind="flyParent" />
  </node>,
);
