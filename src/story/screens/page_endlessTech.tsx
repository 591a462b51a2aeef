import { cfgMgr } from '../../core/cfgMgr';
import { EventType } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, prefab, Sprite, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture } from '../../widgets/captions';
import { ChooseType, type listView } from '../../widgets/choiceList';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { Purse } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { endLessMgr } from '../endLessMgr';
import { DUST } from '../endlessAwards';
import { item_endlessTechOrBuff, type TechEntry } from './item_endlessTechOrBuff';
import { Shelves, Study } from './Study';

const HELP = 90301;
/** A chosen tab hangs lower. */
const LOWER = -30;

/** The techniques that strengthen every endless run, as books on their scribe's shelves. */
export class page_endlessTech extends page {
  toogleNode: Node[] = [];
  list!: listView<TechEntry>;

  isTheOne = true;
  showListdata: TechEntry[] = [];

  override onLoad(): void {
    super.onLoad();
    this.list.chooseType = ChooseType.single;
    this.addEvent(EventType.ClickProp, 'page_endlessTech', (data) =>
      this.openPage('page_endlessLvUpTech', {
        type: 'page_endlessTech',
        data,
        listIndex: data.index,
        showListdata: this.showListdata,
      }),
    );
    // Who learns a technique pays for it, above a list that stays in sight.
    this.addEvent(EventType.Asserts, 'refreshAsserts', () => this.onReturn());
  }

  override onShow(): void {
    super.onShow();
    this.clickBtn('toogle1');
  }

  /** A technique has been learnt. */
  override onReturn(): void {
    if (this.node.active) this.refreshList(true);
  }

  tapButton(_button: Node, data: 'toogle1' | 'toogle2' | 'refreshTech'): void {
    this.clickBtn(data);
  }

  clickBtn(data: 'toogle1' | 'toogle2' | 'refreshTech'): void {
    if (data === 'refreshTech') {
      this.refreshTech();
      return;
    }
    this.isTheOne = data === 'toogle1';
    this.toogleNode.forEach((tab, i) => {
      const isChosen = this.isTheOne === (i === 0);
      tab.getComponent(Sprite)!.frame = isChosen ? 'UI/techTabChosen' : 'UI/techTab';
      tween(tab)
        .to(0.1, { y: isChosen ? LOWER : 0 })
        .start();
    });
    this.refreshList();
  }

  private refreshList(isRefresh = false): void {
    const ids = cfgMgr.getData('EndlessSettings').BuffRegion.Settings[this.isTheOne ? 1 : 2];
    this.showListdata = ids.map((id, index) => ({ id, type: 'tech', index }));
    this.list.initList({
      prafab: item_endlessTechOrBuff,
      listData: this.showListdata,
      isRefresh,
      chooseIndex: isRefresh ? (this.list.chooseIndex ?? 0) : 0,
      state: 'page_endlessTech',
    });
  }

  /** Gives back what all techniques have cost, for diamonds. Not during a run. */
  private refreshTech(): void {
    const { reTechTimes = 0 } = dataMgr.getEndlessData() ?? {};
    if (endLessMgr.isUnderWay()) {
      this.notice('正在无尽模式中无法重置');
      return;
    }
    const costs = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings.TechnologyReset;
    const cost = costs[reTechTimes] ?? costs.at(-1)!;
    const reset = () =>
      this.ask(
        (...answer) => serverMgr.resetEndLessDTech(...answer),
        () => this.refreshList(),
        () => {
          if (Object.keys(dataMgr.getEndLessTech()).length === 0) this.notice('尚无可重置的科技');
          else if (dataMgr.getDiamondNum() < cost) this.notice('钻石不足');
        },
      );
    this.showTips(`       是否消耗${cost}钻石重置科技`, reset, () => this.setClickEnable(true));
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    const text = cfgMgr.getData('EndlessDungeon')[HELP]?.txt;
    this.openPanel('panel_help', { contexts: [{ title: labelKit.text('page_storyDungeons.arcana'), text }] });
  }
}

/** Hangs over an arm of the scribe. */
const Tab = ({ data, text, x, y }: { data: string; text: Words; x: number; y: number }) => (
  <node x={x} y={y}>
    <sprite bindNode="toogleNode" name={data} frame="UI/techTab" onClick="tapButton" data={data} with={ClickSound}>
      <label {...wordsOf(text)} {...onPicture.title} size={34} width={124} height={50} overflow="shrink" y={6} />
    </sprite>
  </node>
);

prefab(
  page_endlessTech,
  <node pin="fill" block>
    <Panorama room="study">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <Study>
        <Tab data="toogle1" text={localized('page_storyDungeons.bonds')} x={-246} y={-223} />
        <Tab data="toogle2" text={localized('page_storyDungeons.ways')} x={246} y={-223} />
      </Study>
      <Purse prop={DUST} width={180} pin={{ right: 24, top: 31 }} />
      <Footer>
        <WayBack />
        <WoodButton
          text={localized('page_storyDungeons.reset')}
          width={170}
          name="refreshTech"
          onClick="tapButton"
          data="refreshTech"
          pin={{ left: 212, centerY: 0 }}
        />
        <HelpButton />
      </Footer>
    </Showpiece>
    <Beside tall={760}>
      <Shelves top={610} />
    </Beside>
  </node>,
);
