import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type RichText } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { LUCKY_CHARM } from '../../shop/mall';
import { WayBack } from '../../widgets/backButton';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { ListView, ListViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { WoodButton } from '../../widgets/textButton';
import { daysLeft } from '../daysLeft';
import { endedOr } from '../ending';
import { readTree, rewardsOf, type TreeNodeEntry } from '../newYear';
import { page_springTasksActivity } from '../taskProviders';
import { item_newYearRaward } from './item_newYearRaward';
import { panel_newYearActivitys } from './panel_newYearActivitys';

const [INTRODUCTION, HELP, CHANCE_NOTE, CHANCE_TABLE, WARNING] = [90004, 90005, 90006, 90007, 90008];
/** What is told when the first year of the tree is over */
const FIRST_YEAR = '7917';

/** The lucky tree: charms hung on it bring down its gifts, from the top. */
export class panel_newYearTree extends page {
  list!: ListView;
  introduction!: Label;
  timeLabel!: RichText;
  taskNode!: Node;

  serverData!: { result: ActivityBase };
  entries: TreeNodeEntry[] = [];
  private readonly adapter = new ListViewAdapter<TreeNodeEntry>((node, index, entry) => {
    const cell = node.getComponent(item_newYearRaward)!;
    cell.parentTs = this;
    cell.claim = (_cell, chosen) => this.claim(chosen);
    cell.tell = () => this.showChance();
    cell.init(entry, index === this.entries.length - 1);
  });

  override onShow(info: { result?: ActivityBase; tablename?: string } = {}): void {
    super.onShow();
    const { result } = info;
    if (result) this.serverData = { ...info, result };
    this.setTaskNodeActive(true);
    this.refresh();
  }

  refresh(_page: panel_newYearTree = this, isFromTop = false): void {
    this.entries = readTree(this.serverData.result);
    this.adapter.setDataSet(this.entries);
    this.list.setAdapter(this.adapter);
    if (isFromTop) this.list.scrollToTop(true);
    this.introduction.text = cfgMgr.getData('Activities')[INTRODUCTION]?.txt ?? '';
    const end = dataMgr.getLocalTime(cfgMgr.getData('activeSettings').spring.Settings.treeTime![1]);
    const days = Math.floor((end - dataMgr.getTime()) / Constant.A_DAAY_TIME) + 1;
    this.timeLabel.text =
      days < 0
        ? `<color=#ffffff>${labelKit.text('page_battlePass.springOver')}</color>`
        : daysLeft(labelKit.text('page_battlePass.springEnd'), days);
  }

  setTaskNodeActive(isShown: boolean): void {
    this.taskNode.active = isShown;
  }

  /** Takes a gift, and with it all that still hang above it. */
  private claim(entry: TreeNodeEntry): void {
    if (!this.clickEnable) return;
    const { point = 0 } = this.serverData.result;
    const rewards = Array.from({ length: Math.max(0, entry.index - point + 1) }, () => rewardsOf(entry)).flat();
    if (entry.cost <= 0) this.notice('已领取！');
    else if (entry.cost > dataMgr.getPropNumById(LUCKY_CHARM)) this.notice('吉符不够！');
    else if (!toolMgr.juageCanBuyAnnexsNum(rewards)) this.notice('当前背包物品预留空间不足！');
    else {
      this.ask(
        (...answer) => serverMgr.getTreeRewards({ activity: 'spring', id: entry.data.GSID }, ...answer),
        ({ result }) => {
          const { point, pointTime } = result;
          const isNewYear = pointTime !== this.serverData.result.pointTime;
          Object.assign(this.serverData.result, { point, pointTime });
          const show = () => {
            toolMgr.showReward(result, false);
            this.refresh(this, isNewYear);
          };
          if (pointTime === 2 && point === 0) this.tellOfFirstYear(show);
          else show();
        },
        endedOr('领取失败'),
      );
    }
  }

  private tellOfFirstYear(callBack: () => void): void {
    const eventInof = cfgMgr.getData('StaticEvents')[FIRST_YEAR]!;
    this.openPage('page_dialog', { eventID: FIRST_YEAR, eventIndex: 0, eventInof, eventState: 'static', callBack });
  }

  /** What else may lie in the nest */
  private showChance(): void {
    if (!this.clickEnable) return;
    const texts = cfgMgr.getData('Activities');
    const lines = (texts[CHANCE_TABLE]?.txt ?? '').split('\n');
    const data = lines.map((line, i) => line.split('/').map((text) => ({ text, ...(i === 0 && { bold: true }) })));
    this.openPanel('panel_help', { contexts: [{ text: texts[CHANCE_NOTE]?.txt }, { table: { data } }] });
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    const texts = cfgMgr.getData('Activities');
    const warning = { context: texts[WARNING]?.txt ?? '', color: '#ff0000', bold: true } as const;
    this.openPanel('panel_help', { contexts: [{ text: texts[HELP]?.txt }, { text: warning }] });
  }

  /** The tasks lead here too; coming from here they don't. */
  showTask(): void {
    this.openPage('page_task', undefined, (node) =>
      node.getComponent(page_springTasksActivity)?.setNewYearTreeNodeActive(false),
    );
  }

  /** The festival's page then shows how many charms are left. */
  override closeClick(): void {
    super.closeClick();
    gameScene.getNowPage()?.getComponent(panel_newYearActivitys)?.refresh(false);
  }
}

prefab(
  panel_newYearTree,
  <node pin="fill" block>
    <box opaque color="#6A2C5C" pin="fill" />
    <TallColumn>
      <sprite frame="festival/newYearNight" tiled width={5250} height={1624} pin={{ top: 0, centerX: 0 }} />
    </TallColumn>
    <Beside tall={1000}>
      <sprite
        frame="festival/bole"
        tiled
        height={190}
        pin={{ top: 182, centerX: -291 }}
        with={whenWide({ active: false })}
      />
      <node pin={{ left: 0, right: 0, top: 370, bottom: 104 }} with={whenWide({ top: 0, bottom: 0 })}>
        <RecycledList bind="list" of={ListView} cell={item_newYearRaward} list={{ spacing: 0 }} pin="fill" />
      </node>
      <sprite frame="festival/crown" pin={{ top: -90, centerX: 0 }} with={whenWide({ active: false })} />
    </Beside>
    <Showpiece name="panel">
      <node active={false} with={whenWide({ active: true })} pin="fill">
        <sprite frame="festival/bole" tiled height={1000} scale={1.3} pin={{ top: 560, centerX: 0 }} />
        <sprite frame="festival/crown" pin={{ top: 190, centerX: 0 }} />
      </node>
      <PageTitle text={localized('page_battlePass.springTree')} />
      <Purse prop={LUCKY_CHARM} width={160} pin={{ right: 24, top: 31 }} />
      <sprite frame="UI/plaque" width={712} height={112} pin={{ top: 86, centerX: 0 }}>
        <label
          bind="introduction"
          {...onWood.text}
          color={colors.gold}
          width={690}
          height={40}
          overflow="shrink"
          y={28}
        />
        <rich bind="timeLabel" size={25} y={-20} />
      </sprite>
      <Footer>
        <WayBack />
        <node bind="taskNode" width={220} height={72} pin={{ centerX: 10, centerY: 0 }}>
          <WoodButton text={localized('page_battlePass.Button')} onClick="showTask" width={220} />
        </node>
        <HelpButton />
      </Footer>
    </Showpiece>
  </node>,
);
