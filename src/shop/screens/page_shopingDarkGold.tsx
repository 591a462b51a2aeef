import { cfgMgr } from '../../core/cfgMgr';
import { DARK_GOLD } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, type ProgressBar, prefab, type ScrollView, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { onPicture, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { getSpring, isWithin, LUCKY_CHARM, POINTS, POINTS_FOR_CHARM } from '../mall';
import { hasNewPoints, notePoints } from '../mallMarks';
import { item_darkGold } from './item_darkGold';
import { item_shopIntegral } from './item_shopIntegral';
import { Stage, Theatre } from './places';

/** From one mark of the ladder to the next, and how many are in sight */
const STEP = 201;
const IN_SIGHT = 4;
const BAR = 565;

type Part = '0' | '1';
const tabs = [
  { frame: 'UI/tabChosen', y: -57, height: 85, color: colors.ink },
  { frame: 'UI/tab', y: -51, height: 65, color: colors.cream },
];

/** Packs of dark gold, and the ladder of points that come with it. */
export class page_shopingDarkGold extends page {
  charmBox!: Node;
  springBanner!: Node;
  progress!: ProgressBar;
  stage!: Label;
  nowPoints!: Label;
  nextPoints!: Label;
  partTabs: Sprite[] = [];
  dot!: Node;
  packs!: Node;
  packList!: Node;
  ladder!: ScrollView;
  ladderList!: Node;
  clickPart: Part = '0';

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickProp, 'page_shoppingDark', ({ row, content }) => {
      const { Name, Currencies, GSID } = row;
      const data = { Name, Currencies: Currencies as 'R', Content: content };
      this.openPanel('panel_shopReward', { state: 'none', data, bundleID: GSID, timeType: 'dark' });
    });
  }

  /** The server knows which packs still count double; without an answer the last known ones show. */
  override onShow(): void {
    super.onShow();
    this.init();
    serverMgr.darkRefreshDoubleData(() => {
      if (this.isValid && this.clickPart === '0') this.refreshDark();
    });
  }

  override onReturn(): void {
    this.refreshNowIntegral();
  }

  private init(): void {
    const isSpring = isWithin(getSpring(), Date.now());
    this.charmBox.active = this.springBanner.active = isSpring;
    this.refreshNowIntegral();
    this.btnChoosePart('0');
    this.refreshAcunmPoint();
  }

  refreshNowIntegral(): void {
    const points = dataMgr.getPropNumById(POINTS);
    const marks = cfgMgr.getData('Acum').map(({ point }) => point);
    const next = marks.find((mark) => mark > points);
    const [before, after, highest] = languageMgr.getManyStateInfo('page_shopingDarkGold', 'nextNum');
    this.stage.text = next === undefined ? highest : `${before}${Math.floor(next - points)}${after}`;
    this.progress.value = next === undefined ? 1 : Math.floor((points / next) * 100) / 100;
    this.nowPoints.text = `${points}`;
    this.nextPoints.text = `/${next ?? marks.at(-1)}`;
  }

  clickTab(_button: Node, part: Part): void {
    this.btnChoosePart(part);
  }

  btnChoosePart(part: Part): void {
    this.clickPart = part;
    this.partTabs.forEach((tab, i) => {
      const { frame, y, height, color } = tabs[String(i) === part ? 0 : 1]!;
      tab.frame = frame;
      Object.assign(tab.node, { y, height });
      tab.node.find('text')!.color = color;
    });
    this.packs.active = part === '0';
    this.ladder.node.active = part === '1';
    if (part === '0') this.refreshDark();
    else {
      this.refreshAdd();
      this.checkReceive();
      this.clickPoint();
    }
  }

  refreshDark(): void {
    fill(this.packList, item_darkGold, Object.keys(cfgMgr.getData('ecash')), (cell, key, i) => cell.init(i, key));
  }

  // The ladder

  refreshAdd(): void {
    const claim = (point: number) => this.clickReceive(point);
    fill(this.ladderList, item_shopIntegral, cfgMgr.getData('Acum'), (cell, _row, i) => cell.init(i, claim));
  }

  /** Goes to what can be claimed, else to the next mark. */
  private checkReceive(): void {
    const rows = cfgMgr.getData('Acum');
    const points = dataMgr.getPropNumById(POINTS);
    const claimed = dataMgr.getDarkShopAcumRecord() ?? [];
    const due = rows.findIndex(({ point }) => point < points && !claimed.includes(point));
    const next = rows.findIndex(({ point }) => point >= points);
    const goal = due >= 0 ? due : next >= 0 ? next : rows.length - 1;
    this.ladder.scrollToStart();
    if (goal === 0) return;
    if (goal > rows.length - IN_SIGHT) this.ladder.scrollToEnd();
    else this.ladder.scrollTo({ x: 0, y: STEP * goal }, 0.5);
  }

  private refreshAcunmPoint(): void {
    this.dot.active = hasNewPoints();
  }

  private clickPoint(): void {
    this.dot.active = false;
    notePoints();
  }

  clickReceive(mark: number | string): void {
    const point = Number(mark);
    if (dataMgr.getPropNumById(POINTS) < point || dataMgr.getDarkShopAcumRecord()?.includes(point)) return;
    this.ask(
      (...answer) => serverMgr.gainAccrueRecharge(point, ...answer),
      (report) => {
        this.refreshNowIntegral();
        this.btnChoosePart('1');
        toolMgr.showReward(report);
      },
    );
  }
}

const Tab = ({ part, text }: { part: Part; text: 'btnDark' | 'btnAdd' }) => (
  <sprite
    bind="partTabs"
    name={`part${part}`}
    x={part === '0' ? -215 : 45}
    width={244}
    onClick="clickTab"
    data={part}
    with={ClickSound}
  >
    <label name="text" size={30} bold with={localized(`page_shopingDarkGold.${text}`)} />
    {part === '1' ? <sprite bindNode="dot" frame="UI/redDot" x={112} y={26} /> : null}
  </sprite>
);

prefab(
  page_shopingDarkGold,
  <node pin="fill" block>
    <Theatre />
    <Showpiece name="panel">
      <PageTitle text={localized('page_shopingDarkGold.tittle')} room={330} />
      <row gap={12} pin={{ right: 24, top: 31 }}>
        <node bind="charmBox" width={160} height={46}>
          <Purse prop={LUCKY_CHARM} width={160} />
        </node>
        <Purse prop={DARK_GOLD} width={176} />
      </row>
      <Stage frame="UI/darkGold6" active={false} pin={{ top: 542, centerX: 0 }} with={whenWide({ active: true })} />
      <sprite frame="UI/plaque" width={706} height={160} pin={{ top: 146, centerX: 0 }} with={whenWide({ top: 210 })}>
        <row gap={8} pin={{ left: 26, top: 14 }}>
          <label {...onWood.text} with={localized('page_shopingDarkGold.tittleNode')} />
          <label bind="nowPoints" {...onWood.heading} size={34} />
          <label {...onWood.text} with={localized('page_shopingDarkGold.jifen')} />
        </row>
        <progress
          bind="progress"
          frame="UI/track"
          bar="UI/fillGold"
          width={BAR}
          height={34}
          pin={{ left: 26, top: 66 }}
        />
        <label bind="nextPoints" {...onWood.name} pin={{ left: 34 + BAR, top: 64 }} />
        <label bind="stage" {...onWood.small} color={colors.gold} pin={{ left: 28, top: 112 }} />
      </sprite>
      <row bind="springBanner" gap={6} pin={{ top: 316, centerX: 0 }} with={whenWide({ top: 390 })}>
        <label {...onPicture.text} color={colors.gold} with={localized('page_shopingDarkGold.notice')} />
        <label {...onPicture.text} with={localized('page_shopingDarkGold.per')} />
        <label {...onPicture.text} text={`${POINTS_FOR_CHARM}`} />
        <label {...onPicture.text} with={localized('page_shopingDarkGold.point')} />
        <label {...onPicture.text} text="+1" />
        <label {...onPicture.text} with={localized('page_shopingDarkGold.lucky')} />
      </row>
      <Footer>
        <WayBack />
      </Footer>
    </Showpiece>
    <Beside tall={1010}>
      <node width={750} pin={{ top: 364, bottom: 104, centerX: 0 }} with={whenWide({ top: 10, bottom: 6 })}>
        <sprite frame="UI/well" pin={{ left: 6, right: 6, top: 84, bottom: 4 }} />
        <node width={750} height={10} pin={{ top: 92, centerX: 0 }}>
          <node y={92}>
            <Tab part="0" text="btnDark" />
            <Tab part="1" text="btnAdd" />
          </node>
        </node>
        <node bind="packs" pin={{ top: 100, left: 0, right: 0, bottom: 10 }}>
          <grid bind="packList" width={690} columns={3} gap={12} pin={{ centerX: 0, centerY: 0 }} />
        </node>
        <scroll bind="ladder" width={716} bar="UI/scrollbar" pin={{ top: 92, bottom: 12, centerX: 0 }}>
          <column bind="ladderList" width={716} gap={10} />
        </scroll>
      </node>
    </Beside>
  </node>,
);
