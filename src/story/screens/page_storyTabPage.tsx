import { audioMgr } from '../../core/audioMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, stopTweens, tween, use } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { page } from '../../widgets/page';
import { Ribbon } from '../../widgets/ribbon';
import { Turning } from '../../widgets/Turning';
import { chapterRow, lastChapter, readCapped } from '../chapters';
import { item_storyPage } from './item_storyPage';

interface Opening {
  /** The chapter or the floor that the player has come to */
  chapter: number;
  type: 'story' | 'endless';
}

const places = [
  { x: -235, scale: 0.8, isMasked: false },
  { x: 0, scale: 0.95, isMasked: false },
  { x: 235, scale: 0.8, isMasked: true },
  { x: 470, scale: 0.8, isMasked: true },
];
const STEP = 235;
/** Than in the list of chapters */
const LARGER = 1.3;
/** Seconds: until the cards move, how long they do, and when after that the lock falls and the page closes */
const START = 0.5;
const SLIDE = 1;
const UNLOCK = 0.8;
const END = 1.4;

/** The cards of the chapters move on by one: the next is open. */
export class page_storyTabPage extends page {
  cards!: Node;
  nextPage!: Node;
  chapterTitle!: Label;
  chapterName!: Label;

  chapterIndex = 1;
  todayPassPage = 1;
  todayPassGate = 0;
  type: Opening['type'] = 'story';

  override onShow({ chapter, type }: Opening): void {
    super.onShow();
    this.cancelCalls();
    Object.assign(this, { chapterIndex: chapter, type });
    resMgr.recoverNodeChildern(this.cards);
    this.nextPage.active = true;
    this.chapterTitle.text = this.chapterName.text = '';
    const { chapter: today, won } = readCapped(dataMgr.getStoryData().todayPass);
    Object.assign(this, { todayPassPage: today, todayPassGate: won });
    const cards = this.laid.map((number, i) => {
      if (number === null) return null;
      const { x, scale, isMasked } = places[i]!;
      const card = takeCell(item_storyPage, this.cards);
      card.init(false, today, won, isMasked, number - 1, type);
      Object.assign(card.node, { x, y: 0, scale });
      card.sheet.scale = LARGER;
      return card;
    });
    this.later(START, () => this.move(cards));
  }

  /** The chapters on the four places */
  private get laid(): (number | null)[] {
    const { chapterIndex: chapter } = this;
    if (chapter <= 2) return [null, 1, 2, 3];
    if (chapter === lastChapter()) return [chapter - 2, chapter - 1, chapter, null];
    return [chapter - 2, chapter - 1, chapter, chapter + 1];
  }

  private move(cards: (item_storyPage | null)[]): void {
    for (const card of cards) {
      if (!card) continue;
      stopTweens(card.node);
      tween(card.node).by(SLIDE, { x: -STEP }, 'smooth').start();
    }
    const [, before, next] = cards;
    if (before)
      tween(before.node)
        .to(SLIDE, { scale: 0.8 }, 'smooth')
        .call(() => this.tellChapter())
        .start();
    if (next) tween(next.node).to(SLIDE, { scale: 0.95 }, 'smooth').to(0.2, { scale: 0.9 }, 'smooth').start();
    this.later(UNLOCK, () => {
      audioMgr.playOneShot('SE009');
      next?.setMask(false);
    });
    this.later(END, () => this.closeClick());
  }

  private tellChapter(): void {
    if (this.type !== 'story') return;
    const { Chapter, name } = chapterRow(this.chapterIndex)!;
    this.nextPage.active = false;
    this.chapterTitle.text = Chapter;
    this.chapterName.text = name;
  }

  private later(seconds: number, act: () => void): void {
    this.after(seconds, () => {
      if (this.node.active) act();
      else console.log('界面已关闭');
    });
  }

  override closeClick(): void {
    this.cancelCalls();
    super.closeClick();
    if (this.type === 'story') this.openPage('page_storyPageReward', { chapter: this.chapterIndex });
  }
}

prefab(
  page_storyTabPage,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <node name="panel" pin="fill">
      <sprite frame="effect/rays" scale={1.7} color="#FFD060" opacity={70} with={use(Turning, { pace: -12 })} />
      <Ribbon bindNode="nextPage" text={localized('page_storyTabPage.nextPage')} width={470} height={84} y={310} />
      <label bind="chapterTitle" {...onWood.heading} size={34} y={336} />
      <label bind="chapterName" {...onWood.name} size={46} y={278} />
      <node bind="cards" scale={1.8} />
    </node>
  </node>,
);
