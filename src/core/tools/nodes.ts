/** The item tooltip, curved flights, swapped cards and highlighted texts that screens share. */
import {
  type Color,
  type Component,
  clamp,
  easings,
  type Node,
  type Point,
  prefabs,
  type RichText,
  stage,
  tween,
} from '../../engine';
import { resMgr } from '../resMgr';
import { cubic } from './geometry';

interface Tooltip extends Component {
  show(content: { pos: Point; name: string; con: string }): void;
  hide(): void;
}

/** Distance that the tooltip's middle keeps from the sides of the window. */
const TOOLTIP_MARGIN = 100;

/** The tooltip shown last, or what is to be shown as soon as its code has come */
let detail: Pick<Tooltip, 'hide'> | null = null;

/** Shows the item tooltip at a point of the world, moved in from the sides. */
export function showDetail(pos: Point, name: string, con: string): void {
  if (!prefabs.get('item_detail')) {
    const awaited = { hide() {} };
    detail = awaited;
    prefabs.load('item_detail').then(() => detail === awaited && showDetail(pos, name, con), console.error);
    return;
  }
  const reach = stage.size.width / 2 - TOOLTIP_MARGIN;
  pos.x = clamp(pos.x, -reach, reach);
  const tooltip = resMgr
    .getItemByName('item_detail', stage.find('Canvas') ?? stage.scene)
    .getComponent<Tooltip>('item_detail')!;
  detail = tooltip;
  tooltip.show({ pos, name, con });
}

export function closeDetail(): void {
  detail?.hide();
  detail = null;
}

/** Inner points of a flight's curve, on each axis by itself. */
interface Curve {
  minx?: number;
  maxx?: number;
  miny?: number;
  maxy?: number;
}

/** Flies a node from a point of the world to where another node stands, each time on another way. */
export function flyTo(
  start: Point,
  node: Node,
  parent: Node,
  seconds: number,
  target: Node,
  onArrival?: () => void,
): void {
  const from = parent.toLocal(start);
  const astray = (width: number) => width * (0.5 - Math.random());
  const [miny, maxy] = [from.y + astray(600), from.y + astray(600)];
  const [minx, maxx] = [from.x + astray(1200), from.x + astray(1200)];
  node.parent = parent;
  node.position = from;
  playfruitsTween(node, seconds, parent.toLocal(target.worldPosition), onArrival, { minx, maxx, miny, maxy });
}

/** Flies a node along a curve, in its parent's space, while it turns upright. */
export function playfruitsTween(
  node: Node,
  seconds: number,
  target: Point,
  onArrival?: (() => void) | null,
  { minx = 0, maxx = 0, miny = 0, maxy = 0 }: Curve = {},
): void {
  const from = node.position;
  const onUpdate = (_node: Node, progress: number) => {
    if (!node.activeInHierarchy) return;
    const t = easings.smooth(progress);
    node.x = cubic(t, from.x, minx, maxx, target.x);
    node.y = cubic(t, from.y, miny, maxy, target.y);
  };
  tween(node)
    .to(seconds, { angle: 0 }, { onUpdate })
    .call(() => onArrival?.())
    .start();
}

/** Two cards swing apart and change places: the front one goes behind. */
export function tabCardAni(front: Node, back: Node, seconds: number, endAngle = -3): void {
  front.position = back.position = { x: 0, y: 0 };
  tween(front)
    .to(seconds, { x: -350, angle: 30 }, 'smooth')
    .call(() => {
      if (front.siblingIndex > back.siblingIndex) front.siblingIndex = back.siblingIndex;
    })
    .to(seconds, { x: 0, angle: endAngle }, 'smooth')
    .start();
  tween(back).to(seconds, { x: 350, angle: -33 }, 'smooth').to(seconds, { x: 0, angle: 0 }, 'smooth').start();
}

let isExistHighlighting = false;

/** Whether the last `richText` found its keyword. */
export function getExistHighlighting(): boolean {
  return isExistHighlighting;
}

/**
 * Writes a text in lines of so many characters with one or two keywords highlighted. A label whose text lacks the first
 * keyword stays as it is.
 */
export function richText(
  label: RichText,
  text: string,
  lineLength: number,
  keyword: string,
  highlight: Color,
  normal: Color,
  outline?: Color | null,
  keyword2?: string | null,
  normalSize?: number,
  highlightSize?: number,
): void {
  const broken = text.replace(new RegExp(`.{${lineLength}}(?=.)`, 'gs'), '$&<br/>');
  const [before, after] = splitAt(broken, keyword);
  isExistHighlighting = after !== null;
  if (after === null) return;

  const sized = normalSize && highlightSize;
  const paint = (part: string, color: Color, size?: number) =>
    `<color=${color}>${keyword2 && sized ? `<size=${size}>${part}</size>` : part}</color>`;
  const [middle, end] = keyword2 ? splitAt(after, keyword2) : [after, null];
  let painted =
    paint(before, normal, normalSize) + paint(keyword, highlight, highlightSize) + paint(middle, normal, normalSize);
  if (keyword2 && end !== null) painted += paint(keyword2, highlight, highlightSize) + paint(end, normal, normalSize);
  if (outline) label.text = `<outline color=${outline} width=3>${painted}</outline>`;
  else if (!keyword2) label.text = painted;
}

/** The text before a word and the text after it; null when the word does not occur. */
function splitAt(text: string, word: string): [string, string | null] {
  const at = text.indexOf(word);
  return at < 0 ? [text, null] : [text.slice(0, at), text.slice(at + word.length)];
}
