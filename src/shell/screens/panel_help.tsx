import { toolMgr } from '../../core/toolMgr';
import {
  type Button,
  type Color,
  Component,
  type Label,
  type Node,
  prefab,
  type ScrollView,
  tween,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';

/** A text, or one in a look of its own. Sizes count twice: texts are written large and shown at half that size. */
type Words = string | { context: string; color?: Color; bold?: boolean; size?: number };

interface HelpBlock {
  title?: Words;
  text?: Words;
  table?: { data: { text: string; bold?: boolean }[][]; col?: number };
}

interface HelpButton {
  text?: string;
  function?: (dialog: panel_help) => void;
}

interface HelpData {
  contexts: HelpBlock[];
  bottom?: { button: { cancel?: HelpButton; confirm?: HelpButton } };
  /** Unless it is false, a tap beside the sheet closes it. */
  bgClose?: boolean;
}

const WIDTH = 600;
const FULL_HEIGHT = 1134;
const TEXT_SCALE = 0.5;
const TEXT_WIDTH = 1080;
const BUTTON_BAR = 90;
const tableItemsWidth = 540;
const CELL_HEIGHT = 44;
const PARKED = { x: 3000, y: 3000 };

interface Look {
  size: number;
  lineHeight: number;
  color: Color;
}

const TITLE: Look = { size: 80, lineHeight: 100, color: '#36220E' };
const TEXT: Look = { size: 70, lineHeight: 80, color: '#3E0D13' };

/** Explains something in titled texts and tables. */
export class panel_help extends panel {
  sheet!: Node;
  view!: ScrollView;
  content!: Node;
  bottomBar!: Node;
  cancel!: Button;
  confirm!: Button;
  cancelLabel!: Label;
  confirmLabel!: Label;
  private bgClose = true;
  private readonly buttons: { cancel?: HelpButton['function']; confirm?: HelpButton['function'] } = {};

  override onShow({ contexts, bottom, bgClose = true }: HelpData): void {
    super.onShow();
    this.bgClose = bgClose;
    this.sheet.position = PARKED;
    this.showButtons(bottom?.button);
    this.showBlocks(contexts);
    if (contexts.length === 0) {
      console.log('弹出帮助界面数据长度为0');
      this.sheet.height = FULL_HEIGHT;
    }
    this.view.scrollToStart();
    tween(this.sheet)
      .delay(0.2)
      .call(() => {
        this.sheet.position = { x: 0, y: this.sheet.height / 2 };
      })
      .start();
  }

  btnBgClose(): void {
    if (this.bgClose) this.closeClick();
  }

  /** The button's own function decides whether the dialog closes. */
  press(_button: Node, name: 'cancel' | 'confirm'): void {
    this.buttons[name]?.(this);
  }

  private showButtons(given?: NonNullable<HelpData['bottom']>['button']): void {
    this.bottomBar.active = !!given;
    for (const name of ['cancel', 'confirm'] as const) {
      const button = given?.[name];
      this[name].node.active = !!button;
      if (!button) continue;
      if (button.text) this[`${name}Label`].text = button.text;
      if (typeof button.function === 'function') this.buttons[name] = button.function;
      else if (button.function || name === 'confirm') console.log(`bottom.button.${name}.function is not function`);
    }
  }

  private showBlocks(contexts: HelpBlock[]): void {
    let height = 0;
    fill(this.content, item_help, contexts, (cell, block) => {
      cell.node.y = -height;
      height += cell.init(block);
    });
    const bar = this.bottomBar.active ? BUTTON_BAR + 60 : 0;
    this.content.height = height + 200;
    this.sheet.height = Math.min(FULL_HEIGHT, this.content.height + 90 + bar);
    const window = this.view.node;
    window.height = this.sheet.height - 90 - (this.bottomBar.active ? 120 : 0);
    window.y = -45 - window.height / 2;
  }
}

/** One block: a title, a text and a table, each where there is one. */
class item_help extends Component {
  titleBox!: Node;
  title!: Label;
  rule!: Node;
  text!: Label;
  table!: Node;

  /** Tells how high it has become. */
  init({ title, text, table }: HelpBlock): number {
    let height = 0;
    this.titleBox.active = !!title;
    if (title) {
      const line = write(this.title, title, TITLE);
      this.rule.y = -line / 2 - 20;
      height += line / 2 + 50;
    }
    this.text.node.active = !!text;
    if (text) {
      const line = write(this.text, text, TEXT);
      this.text.node.y = -height;
      height += (countLines(this.text.text, TEXT_WIDTH, this.text.size) * line) / 2;
    }
    this.table.active = !!table;
    if (table) {
      this.table.y = -height;
      height += this.fillTable(table);
    }
    return height + 10;
  }

  /** Tells its height. */
  private fillTable({ data, col }: NonNullable<HelpBlock['table']>): number {
    const columns = col || 2;
    const width = tableItemsWidth / columns;
    const cells = fill(this.table, item_helpCell, data.flat(), ({ node, label }, { text, bold = false }, i) => {
      node.x = ((i % columns) - (columns - 1) / 2) * width;
      node.y = -(Math.floor(i / columns) + 0.5) * CELL_HEIGHT;
      Object.assign(label, { text, bold });
      label.node.width = width;
    });
    return Math.ceil(cells.length / columns) * CELL_HEIGHT;
  }
}

class item_helpCell extends Component {
  label!: Label;
}

/** Gives the height of a line. */
function write(label: Label, words: Words, { size, lineHeight, color }: Look): number {
  const own = typeof words === 'string' ? { context: words } : words;
  const line = own.size ? own.size + 10 : lineHeight;
  Object.assign(label, { text: own.context, bold: !!own.bold, size: own.size ?? size, lineHeight: line });
  label.node.color = own.color ?? color;
  return line;
}

/** How many lines a text takes. */
function countLines(text: string, width: number, size: number): number {
  const most = Math.floor((width / size) * 2 - 1);
  let lines = 1;
  let units = 0;
  for (const character of text) {
    units += toolMgr.textWidth(character);
    if (character !== '\n' && units < most) continue;
    lines++;
    units = 0;
  }
  return lines;
}

prefab(
  item_helpCell,
  <node>
    <label bind="label" {...onSheet.text} height={CELL_HEIGHT} overflow="shrink" />
  </node>,
);

prefab(
  item_help,
  <node width={tableItemsWidth}>
    <node bind="titleBox">
      <label bind="title" scale={TEXT_SCALE} anchorY={1} />
      <sprite bindNode="rule" frame="UI/divider" width={tableItemsWidth} />
    </node>
    <label bind="text" align="left" width={TEXT_WIDTH} overflow="wrap" scale={TEXT_SCALE} anchorY={1} />
    <node bind="table" />
  </node>,
);

prefab(
  panel_help,
  <node pin="fill">
    <Shade onClick="btnBgClose" />
    <sprite bindNode="sheet" name="panel" frame="UI/panel" width={WIDTH + 40} height={FULL_HEIGHT} anchorY={1} block>
      <scroll bind="view" width={WIDTH} height={FULL_HEIGHT - 90} bar="UI/scrollbar">
        <node bind="content" width={WIDTH} anchorY={1} />
      </scroll>
      <row bind="bottomBar" gap={40} pin={{ bottom: 30, centerX: 0 }}>
        <WoodButton
          bind="cancel"
          bindLabel="cancelLabel"
          text={localized('other.cancel')}
          width={200}
          onClick="press"
          data="cancel"
        />
        <TextButton
          bind="confirm"
          bindLabel="confirmLabel"
          text={localized('other.sure')}
          width={200}
          onClick="press"
          data="confirm"
        />
      </row>
    </sprite>
  </node>,
);
