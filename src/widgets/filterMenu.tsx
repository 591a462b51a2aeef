import { audioMgr } from '../core/audioMgr';
import {
  type Color,
  Component,
  type Label,
  type LabelLook,
  type Node,
  prefab,
  type Sprite,
  type Touch,
} from '../engine';
import { onSheet, onWood } from './captions';
import { fill } from './cells';

const ENTRY = { width: 150, height: 56 };
/** Longer menus get a second column. */
const LONG = 8;
/** The arrow's scale */
const ARROW = 0.8;

interface Choice {
  key: string;
  text: string;
}

/** A button that shows what is chosen, and opens a sheet with all that can be. */
export class FilterMenu extends Component {
  plate!: Sprite;
  text!: Label;
  arrow!: Node;
  sheet!: Node;
  private choices: readonly Choice[] = [];
  private chosen = '';
  private choose = (_key: string): void => {};

  /** Without a text of its own the button shows the first choice. */
  init(choices: readonly Choice[], choose: (key: string) => void, text = choices[0]!.text): void {
    this.choices = choices;
    this.choose = choose;
    this.chosen = (choices.find((choice) => choice.text === text) ?? choices[0]!).key;
    this.text.text = text;
  }

  /** Puts the button on another plate, with its text in the look that goes with it. */
  dress(frame: string, { color, ...look }: LabelLook & { color: Color }): void {
    this.plate.frame = frame;
    this.text.node.color = color;
    Object.assign(this.text, look);
  }

  get isOpen(): boolean {
    return this.sheet.active;
  }

  open(): void {
    this.sheet.active = true;
    this.arrow.scaleY = -ARROW;
    const { width, height } = this.node;
    const entryWidth = Math.max(ENTRY.width, width - 16);
    this.sheet.width = (this.choices.length > LONG ? 2 : 1) * entryWidth + 16;
    this.sheet.position = { x: -width / 2, y: -height / 2 - 4 };
    fill(this.sheet, menuEntry, this.choices, (entry, { key, text }) => {
      entry.node.width = entryWidth;
      entry.init(text, key === this.chosen, () => this.choose(key));
    });
  }

  close(): void {
    this.sheet.active = false;
    this.arrow.scaleY = ARROW;
  }

  /** For menus that stay open while the player tries their choices */
  toggle(): void {
    audioMgr.playOneShot('SE006');
    if (this.isOpen) this.close();
    else this.open();
  }

  /** Whether a touch is meant for the menu */
  isUnder(touch: Touch): boolean {
    return [this.node, ...(this.isOpen ? [this.sheet] : [])].some((node) => node.covers(touch.at(node)));
  }

  show(key: string): void {
    this.chosen = key;
    this.text.text = this.choices.find((choice) => choice.key === key)?.text ?? '';
    if (this.isOpen) this.open();
  }
}

/** A touch anywhere else on a screen closes its menus. */
export function closeMenusBeside(screen: Node, menus: FilterMenu[]): void {
  const start = (touch: Touch) => {
    if (!menus.some((menu) => menu.isUnder(touch))) for (const menu of menus) menu.close();
  };
  screen.onTouch({ first: true, start });
}

class menuEntry extends Component {
  text!: Label;
  mark!: Node;
  private choose = (): void => {};

  init(text: string, isChosen: boolean, choose: () => void): void {
    this.text.text = text;
    this.mark.active = isChosen;
    this.choose = choose;
  }

  click(): void {
    audioMgr.playOneShot('SE006');
    this.choose();
  }
}

prefab(
  menuEntry,
  <button {...ENTRY} onClick="click">
    <sprite bindNode="mark" frame="UI/inset" pin={{ left: 2, right: 2, top: 3, bottom: 3 }} />
    <label bind="text" {...onSheet.text} height={40} overflow="shrink" pin={{ left: 8, right: 8 }} />
  </button>,
);

prefab(
  FilterMenu,
  <node width={160} height={64}>
    <sprite bind="plate" frame="UI/plaque" pin="fill" />
    <label bind="text" {...onWood.text} height={44} overflow="shrink" pin={{ left: 8, right: 44 }} />
    <sprite bindNode="arrow" frame="UI/arrowDown" scale={ARROW} pin={{ right: 10, centerY: 0 }} />
    <grid
      bind="sheet"
      frame="UI/sheet"
      width={ENTRY.width + 16}
      padding={8}
      anchorX={0}
      anchorY={1}
      active={false}
      block
    />
  </node>,
);
