import { EventType } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { clamp, type Node, prefab, type ScrollView } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { fill } from '../../widgets/cells';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { isWide, whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { bestPass, lastChapter, readCapped } from '../chapters';
import { item_storyPage } from './item_storyPage';

interface Opening {
  chapterIndex: number;
  /** Hears which chapter is chosen */
  closeCb(chapter: number): void;
}

const STEP = 172;
/** Of the sheet: on phones it shows four cards, on desks up to eight */
const WIDTH = { least: 742, most: 1430 };

/** Chapters to choose from: all that were reached, and the next. */
export class page_storyPage extends page {
  sheet!: Node;
  view!: ScrollView;
  list!: Node;

  historyPassPage = 1;
  historyPassGate = 0;
  lastIndex = 0;
  closeCb: Opening['closeCb'] = () => {};

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickProp, 'page_storyPage', (card) => card.isCanClick && this.clickPage(card));
  }

  override onShow({ chapterIndex, closeCb }: Opening): void {
    super.onShow();
    this.closeCb = closeCb;
    this.lastIndex = 0;
    const record = dataMgr.getStoryData();
    const { chapter, won } = readCapped(bestPass(record));
    this.historyPassPage = chapter;
    this.historyPassGate = won;
    const chapters = Array.from({ length: Math.min(chapter + 1, lastChapter()) }, (_, i) => i);
    fill(this.list, item_storyPage, chapters, (card, i) => {
      const isMasked = i === chapters.length - 1 && record.chapterAwards[i] === undefined;
      card.init(true, chapter, won, isMasked, i, 'story');
    });
    this.onWindow();
    this.clickPage(chapterIndex);
    this.after(0, () => this.view.scrollTo({ x: STEP * (chapterIndex - 2.5) }));
  }

  override onWindow(): void {
    const needed = STEP * this.list.children.length + 54;
    this.sheet.width = isWide() ? clamp(needed, WIDTH.least, WIDTH.most) : WIDTH.least;
  }

  private get cards(): item_storyPage[] {
    return this.list.children.map((node) => node.getComponent(item_storyPage)!);
  }

  /** By a tap on its card, or at the opening by its number */
  clickPage(chosen: item_storyPage | number): void {
    const chapter = typeof chosen === 'number' ? chosen : chosen.getIndex() + 1;
    if (chapter > this.historyPassPage && this.historyPassPage < lastChapter()) {
      this.notice('通关前一章解锁');
      return;
    }
    this.lastIndex = chapter;
    for (const card of this.cards) {
      if (card.getIndex() + 1 === chapter) card.choose();
      else card.unChoose();
    }
    if (typeof chosen !== 'number') this.closeClick();
  }

  override closeClick(): void {
    super.closeClick();
    this.closeCb(this.lastIndex);
  }
}

prefab(
  page_storyPage,
  <node pin="fill" block>
    <Shade onClick="closeClick" />
    <TallColumn name="panel" half={{ height: 900 }}>
      <sprite
        bindNode="sheet"
        frame="UI/panelDark"
        height={262}
        pin={{ centerX: 0, top: 594 }}
        with={whenWide({ top: 330 })}
        block
      >
        <scroll
          bind="view"
          horizontal
          vertical={false}
          height={232}
          pin={{ left: 12, right: 12, top: 22 }}
          bar="UI/scrollbar"
        >
          <row bind="list" gap={12} padding={[14, 22, 14, 22]} />
        </scroll>
        <Ribbon text={localized('page_storyPage.nodeTittle')} width={300} height={60} pin={{ top: -38, centerX: 0 }} />
      </sprite>
    </TallColumn>
    <TallColumn>
      <Footer>
        <WayBack />
      </Footer>
    </TallColumn>
  </node>,
);
