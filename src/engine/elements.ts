import type { Callbacks } from './callbacks';
import type { Component, ComponentType } from './component';
import { Button } from './controls/button';
import { EditBox } from './controls/editBox';
import { Layout, type LayoutLook } from './controls/layout';
import { ProgressBar } from './controls/progressBar';
import { ScrollView } from './controls/scrollView';
import { Slider } from './controls/slider';
import { Toggle } from './controls/toggle';
import type { Alignment } from './controls/widget';
import { Box, type BoxLook } from './display/box';
import { Label, type LabelLook } from './display/label';
import { Mask } from './display/mask';
import { RichText } from './display/richText';
import { Sprite, type SpriteLook } from './display/sprite';
import type { TextLook } from './display/text';
import type { Color } from './geometry';

/** The tags of layouts: what each makes, and the attributes that it takes. */

/** A piece of layout: plain data, from which any number of nodes can be made. */
export interface Element {
  tag: string;
  attributes: Record<string, unknown>;
  children: Element[];
}

export type Children = Element | Children[] | false | null | undefined;

export interface NodeAttributes {
  name?: string;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  opacity?: number;
  color?: Color;
  anchorX?: number;
  anchorY?: number;
  active?: boolean;
  /** So many pixels beyond its edges a tap still counts. What a thumb must hit is at least 80 wide, reach included. */
  reach?: number;
  /** No touch is heard here or beneath: what flies by doesn't keep taps from a button. */
  deaf?: boolean;
  /** Nothing shows through its picture: where that fills the window, what lies behind isn't drawn. */
  opaque?: boolean;
  /**
   * The field of the prefab's component that gets what this tag makes: its Sprite, Label, Button …, or the Node itself
   * for the tags that only hold others (node, row, column, grid, mask). A field that starts as a list collects all that
   * are bound to it. "eye.closed" is the field `closed` of what was bound to `eye`.
   */
  bind?: string;
  /** The same for the Node, whatever the tag. */
  bindNode?: string;
  /**
   * Makes a button of the node: a tap calls this method of the prefab's component with the node and `data`. It may also be a
   * field in which the cell holds the callback of whoever shows it.
   */
  onClick?: string;
  onHold?: string;
  data?: unknown;
  /** Makes a form of the edit boxes beneath: Enter leads through the empty ones and then calls this method. */
  onSend?: string;
  /** Keeps these distances to the parent's edges or middle; "fill" covers it. */
  pin?: Alignment | 'fill';
  /** Keeps touches from what lies beneath. */
  block?: boolean;
  /** Further components: a class, or `use(class, { … })`. */
  with?: ComponentType | Use | readonly (ComponentType | Use)[];
  children?: Children;
}

/** A picture behind what the tag itself shows. */
type Backed = NodeAttributes & SpriteLook;

export interface Tags {
  node: Backed;
  sprite: Backed;
  box: NodeAttributes & BoxLook;
  label: NodeAttributes & LabelLook;
  rich: NodeAttributes & TextLook;
  mask: Backed & { round?: boolean };
  row: Backed & LayoutLook;
  column: Backed & LayoutLook;
  grid: Backed & LayoutLook;
  button: Backed & { disabled?: boolean; holdTime?: number; pressedScale?: number };
  /** `mark` is the picture that shows while it is on. */
  toggle: Backed & { checked?: boolean; mark?: string; onChange?: string };
  /** `bar` is the picture that fills up to the value, `handle` the one that marks it. */
  slider: Backed & { value?: number; bar?: string; handle?: string; onChange?: string };
  progress: Backed & { value?: number; bar?: string };
  /** `size` and `ink` are those of the characters. */
  edit: Backed & {
    text?: string;
    placeholder?: string | Use;
    size?: number;
    ink?: Color;
    maxLength?: number;
    allowed?: RegExp;
    capitals?: boolean;
    masked?: boolean;
    keyboard?: EditBox['keyboard'];
    lines?: EditBox['lines'];
    /** The picture behind it while the player types there. */
    focusFrame?: string;
    onChange?: string;
    onEnd?: string;
  };
  /** Its first child is what scrolls; `bar` is the picture of a scroll bar's handle. */
  scroll: Backed & { horizontal?: boolean; vertical?: boolean; inertia?: boolean; bounce?: boolean; bar?: string };
  /** Another prefab, whose component `bind` hands over. */
  prefab: NodeAttributes & { is: ComponentType };
}

/** What a tag makes besides its node. */
interface Maker {
  /** The last one gets the tag's attributes. */
  parts?: ComponentType[];
  settings?: object;
  /** `bind` hands over the node rather than the last part. */
  bindsNode?: boolean;
  /** Attributes that only say what the children made by `inner` look like. */
  own?: string[];
  inner?(attributes: Record<string, any>): Element[];
}

/** The children that a control finds by their names, for those whose pictures are given. */
const pictures = (frames: Record<string, string | undefined>): Element[] =>
  Object.entries(frames)
    .filter(([, frame]) => frame)
    .map(([name, frame]) => ({ tag: 'sprite', attributes: { name, frame }, children: [] }));

/** What fills a track lies within its rim. */
const filling = (bar?: string, height?: number): Element[] => {
  const [picture] = pictures({ bar });
  if (picture && height) picture.attributes.height = height - Math.min(6, height / 3);
  return picture ? [picture] : [];
};

/** The two texts of an edit box, from the left with a little air. One line gets smaller where many would break. */
function entryTexts({ placeholder = '', size = 24, ink, width = 0, height = 0, lines }: Tags['edit']): Element[] {
  const flow = lines === 'many' ? { valign: 'top', overflow: 'clamp' } : { lineHeight: height, overflow: 'shrink' };
  const attributes = { size, color: ink, align: 'left', ...flow, width: width - 24, height };
  const hint = typeof placeholder === 'string' ? { text: placeholder } : { with: placeholder };
  return [
    { tag: 'label', attributes: { ...attributes, name: 'text' }, children: [] },
    { tag: 'label', attributes: { ...attributes, ...hint, name: 'placeholder', opacity: 128 }, children: [] },
  ];
}

export const makers: Record<Exclude<keyof Tags, 'prefab'>, Maker> = {
  node: { bindsNode: true },
  sprite: { parts: [Sprite] },
  box: { parts: [Box] },
  label: { parts: [Label] },
  rich: { parts: [RichText] },
  mask: { parts: [Mask], bindsNode: true },
  row: { parts: [Layout], settings: { kind: 'row' }, bindsNode: true },
  column: { parts: [Layout], settings: { kind: 'column' }, bindsNode: true },
  grid: { parts: [Layout], settings: { kind: 'grid' }, bindsNode: true },
  button: { parts: [Button] },
  toggle: { parts: [Toggle], own: ['mark'], inner: ({ mark }) => pictures({ mark }) },
  slider: { parts: [Slider], own: ['bar', 'handle'], inner: ({ bar, handle }) => pictures({ bar, handle }) },
  progress: { parts: [ProgressBar], own: ['bar'], inner: ({ bar, height }) => filling(bar, height) },
  edit: { parts: [EditBox], own: ['placeholder', 'size', 'ink'], inner: entryTexts },
  scroll: {
    parts: [Mask, ScrollView],
    own: ['bar'],
    inner: ({ bar, horizontal }) => pictures(horizontal ? { barX: bar } : { barY: bar }),
  },
};

/** A component with what its fields start with. */
export interface Use {
  type: ComponentType;
  settings: Record<string, unknown>;
}

/** Its own fields; a field of callbacks takes the name of a method of the prefab's component, which also gets `data`. */
export type Settings<C extends Component> = {
  [K in Exclude<keyof C, keyof Component>]?: C[K] extends Callbacks<any> ? string : C[K];
} & { bind?: string; data?: unknown };

/** A further component for a tag's `with`. */
export function use<C extends Component>(type: ComponentType<C>, settings: Settings<C> = {}): Use {
  return { type, settings };
}
