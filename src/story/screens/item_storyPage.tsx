import { EventType, eventMgr } from '../../core/eventMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { onSheet } from '../../widgets/captions';
import { chapterRow, STAGES } from '../chapters';
import { endLessMgr } from '../endLessMgr';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_storyPage': item_storyPage;
  }
}

const PRESSED = 0.9;
const CHOSEN = 1.12;

/** A chapter of the story, or a floor of the endless run, on a card. */
export class item_storyPage extends Component {
  sheet!: Node;
  frame!: Sprite;
  picture!: Sprite;
  mask!: Node;
  nameLabel!: Label;
  title!: Label;
  pass!: Label;

  isCanClick = false;
  /** The chapter that the player has reached, and the gates that he has won there */
  historyPassPage = 1;
  historyPassGate = 0;
  /** From 0 */
  clickIndex = 0;
  type: 'story' | 'endless' = 'story';

  override onLoad(): void {
    this.node.onTouch({
      start: () => this.press(true),
      end: () => {
        this.press(false);
        if (this.isCanClick && this.mask.active) this.unChoose();
        else if (this.isCanClick) this.choose();
        eventMgr.dispatchEvent(EventType.ClickProp, 'page_storyPage', this);
      },
      cancel: () => this.press(false),
    });
  }

  private press(isPressed: boolean): void {
    if (!this.isCanClick) return;
    tween(this.node)
      .to(0.1, { scale: isPressed ? PRESSED : 1 })
      .start();
  }

  init(
    isCanClick: boolean,
    historyPassPage: number,
    historyPassGate: number,
    isMasked: boolean,
    clickIndex: number,
    type: 'story' | 'endless',
  ): void {
    Object.assign(this, { isCanClick, historyPassPage, historyPassGate, clickIndex, type });
    this.node.scale = 1;
    this.node.opacity = 255;
    this.setMask(isMasked);
    this.unChoose();
    this.showChange();
  }

  private showChange(): void {
    const { clickIndex, historyPassPage, historyPassGate } = this;
    const number = clickIndex + 1;
    const isStory = this.type === 'story';
    const { Icon, name, Chapter } = chapterRow(isStory ? number : pictureOf(clickIndex))!;
    this.picture.frame = `UI/${Icon}`;
    this.nameLabel.text = isStory ? name : '';
    this.title.text = isStory ? Chapter : languageMgr.translate(`第${number}层`);
    const next = number < historyPassPage ? STAGES : number === historyPassPage ? historyPassGate + 1 : 1;
    this.pass.text = `${isStory ? Math.min(STAGES, next) : this.mask.active ? 0 : STAGES}`;
  }

  getIndex(): number {
    return this.clickIndex;
  }

  choose(): void {
    this.frame.frame = 'UI/pageChosen';
    this.sheet.scale = CHOSEN;
  }

  unChoose(): void {
    this.frame.frame = 'UI/page';
    this.sheet.scale = 1;
  }

  setMask(isMasked: boolean): void {
    this.mask.active = isMasked;
  }
}

/** Of a floor, from 0; the pictures begin anew when a run outlasts them. */
function pictureOf(floor: number): number {
  const chapters = endLessMgr.getChapterList();
  return Number(chapters[floor % chapters.length]);
}

const [WIDTH, HEIGHT] = [160, 188];
/** Of the picture only the thing in its middle shows. */
const WINDOW = { width: 142, height: 106, y: 34 };

prefab(
  item_storyPage,
  <node width={WIDTH} height={HEIGHT}>
    <node bind="sheet" width={WIDTH} height={HEIGHT}>
      <sprite bind="frame" frame="UI/page" width={WIDTH} height={HEIGHT} />
      <mask {...WINDOW}>
        <sprite bind="picture" width={236} height={162} y={-8} />
      </mask>
      <label bind="nameLabel" {...onSheet.name} size={22} width={146} height={30} overflow="shrink" y={-37} />
      <label bind="title" {...onSheet.small} align="left" width={74} height={28} overflow="shrink" x={-34} y={-70} />
      <row x={72} y={-70} anchorX={1}>
        <label bind="pass" {...onSheet.small} bold />
        <label {...onSheet.small} text={`/${STAGES}`} />
      </row>
      <node bind="mask" {...WINDOW}>
        <sprite frame="UI/light" color="#1A1410" opacity={150} pin="fill" />
        <sprite frame="UI/lock" width={64} height={64} />
      </node>
    </node>
  </node>,
);
