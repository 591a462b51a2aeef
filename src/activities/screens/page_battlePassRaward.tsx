import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import type { RewardEntry } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type ComponentType, prefab, type RichText } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { ListView, ListViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { Stiles } from '../../widgets/wood';
import type { Words } from '../../widgets/words';
import type { PassRow } from '../activityRows';
import { daysLeft } from '../daysLeft';
import { item_battlePassRaward, type PassHead, type PassLevel } from './item_battlePassRaward';

interface PassInfo {
  result: ActivityBase;
  /** The month's pass */
  tablename: `pass${number}`;
}

/** The shaft that tasks dig: level by level, what it gives to everybody, and to who has bought the month's pass. */
export class page_battlePassRaward extends page {
  list!: ListView;
  seasonLabel!: RichText;

  serverData!: PassInfo;
  treeDatas: PassLevel[] = [];
  private readonly adapter = new ListViewAdapter<PassHead | PassLevel>((node, _index, entry) =>
    node.getComponent<item_battlePassRaward>(this.list.itemTemplate.name)!.setData(entry),
  );

  override start(): void {
    this.addEvent(EventType.ClickReceive, 'battlePassRaward', (cell) => this.clickReceive(cell));
  }

  override onShow(info: PassInfo): void {
    super.onShow();
    this.refreshData(info);
    this.list.scrollToTop();
  }

  refreshData(info: PassInfo): void {
    this.serverData = info;
    const { id = '', rechargeId, value: exp = 0, point1 = 0, point2 = 0 } = info.result;
    const vip = id === rechargeId;
    const rows: PassRow[] = Object.values(cfgMgr.getData(info.tablename));
    this.treeDatas = rows.map((row, index) => ({
      ...row,
      index,
      exp,
      vip,
      state1: index < point1 ? 1 : 0,
      state2: index < point2 ? 1 : 0,
      ...(index === 0 && { start: true }),
      ...(index === rows.length - 1 && { end: true }),
    }));
    this.adapter.setDataSet([{ index: -1, exp, vip }, ...this.treeDatas]);
    this.list.setAdapter(this.adapter);
    this.showSeason(String(id));
  }

  private showSeason(id: string): void {
    const [year, month] = id.split('-').map(Number);
    const today = new Date(dataMgr.getTime()).getDate();
    const days = toolMgr.getDaysOfMonth(new Date(year!, month! - 1).getTime()) - today + 1;
    this.seasonLabel.text = daysLeft(labelKit.text('page_battlePassRaward.Label1'), days);
  }

  /** Claims all that is open up to a level. */
  clickReceive(cell: item_battlePassRaward): void {
    // The other layout may lie hidden, and hears the tap too.
    if (!this.clickEnable || !this.node.active) return;
    audioMgr.playOneShot('SE043');
    const { GSID, index } = cell.getData() as PassLevel;
    const open = this.treeDatas
      .slice(0, index + 1)
      .flatMap(({ state1, state2, RewardFree = [], RewardVIP = [] }): RewardEntry[] => [
        ...(state1 ? [] : RewardFree),
        ...(state2 ? [] : RewardVIP),
      ]);
    if (!toolMgr.juageCanBuyAnnexsNum(open)) {
      this.notice('当前背包物品预留空间不足！');
      return;
    }
    this.ask(
      (...answer) => serverMgr.getTreeRewards({ activity: 'battlePass', id: GSID }, ...answer),
      ({ result }) => {
        const { point1, point2 } = result.battlePass!;
        Object.assign(this.serverData.result, { point1, point2 });
        toolMgr.showReward(result, false);
        this.refreshData(this.serverData);
      },
      () => this.notice('领取失败', noticeType.WARNING),
    );
  }
}

/** Both layouts differ in their cells, and in where their texts come from. */
export const layout = (cell: ComponentType, title: Words) => (
  <node pin="fill" block>
    <Panorama land="cave">
      <sprite opaque frame="festival/soil" color="#46385E" tiled pin="fill" />
    </Panorama>
    <Showpiece name="panel">
      <sprite frame="festival/pit" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <Stiles height={3000} pin={{ bottom: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <sprite
        frame="festival/mole"
        scale={0.45}
        pin={{ top: 70, centerX: 0 }}
        with={whenWide({ top: 440, scale: 1 })}
      />
      <Ribbon text={title} pin={{ top: 22, centerX: 0 }} with={whenWide({ top: 180 })} />
      <Footer>
        <WayBack />
        <rich bind="seasonLabel" size={25} pin={{ right: 26, centerY: 0 }} />
      </Footer>
    </Showpiece>
    <Beside tall={1180}>
      <node pin={{ left: 0, right: 0, top: 330, bottom: 104 }} with={whenWide({ top: 0, bottom: 0 })}>
        <RecycledList bind="list" of={ListView} cell={cell} list={{ spacing: 0 }} pin="fill" />
      </node>
    </Beside>
  </node>
);

prefab(page_battlePassRaward, layout(item_battlePassRaward, localized('page_battlePassRaward.tittle')));
