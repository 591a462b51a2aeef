import type { EditBox } from '../controls/editBox';
import { Label } from '../display/label';
import { stage } from '../stage';
import { fontOf, toCss } from './type';

/** The code of keys that an input method has taken. By it alone Safari marks the key that ends a choice of characters. */
const TAKEN = 229;

/**
 * The browser's own field over the edit box that the player types in. It looks like the box's label, which hides
 * meanwhile, and moves with it.
 */
class TextEntry {
  private box: EditBox | null = null;
  private field: HTMLInputElement | HTMLTextAreaElement | null = null;
  /** The player is still choosing characters for what he typed. */
  private isComposing = false;

  open(box: EditBox): void {
    this.box?.finish();
    const field = newField(box);
    this.box = box;
    this.field = field;
    field.addEventListener('compositionstart', () => this.setComposing(true));
    field.addEventListener('compositionend', () => this.setComposing(false));
    field.addEventListener('input', () => this.take());
    field.addEventListener('keydown', (event) => this.press(event as KeyboardEvent));
    field.addEventListener('blur', () => box.finish());
    document.body.append(field);
    this.follow();
    field.focus({ preventScroll: true });
  }

  close(box: EditBox): void {
    const { field } = this;
    if (box !== this.box || !field) return;
    this.box = null;
    this.field = null;
    this.isComposing = false;
    labelOf(box).node.active = true;
    field.remove();
    // The keyboard may have pushed the page up.
    window.scrollTo(0, 0);
  }

  /** Called on every frame: the box may move, and the game may change its text. */
  follow(): void {
    const { box, field } = this;
    if (!box || !field) return;
    if (!this.isComposing && field.value !== box.text) field.value = box.text;
    const { node } = labelOf(box);
    node.active = false;
    const left = -node.anchorX * node.width;
    const top = (1 - node.anchorY) * node.height;
    const from = stage.toWindow(node.toScreen({ x: left, y: top }));
    const to = stage.toWindow(node.toScreen({ x: left + node.width, y: top }));
    const [x, y] = [(to.x - from.x) / node.width, (to.y - from.y) / node.width];
    const matrix = `matrix(${x},${y},${-y},${x},${from.x},${from.y})`;
    if (field.style.transform !== matrix) field.style.transform = matrix;
  }

  /** While he chooses characters the keys belong to the input method. */
  private press(event: KeyboardEvent): void {
    const { box } = this;
    if (!box || event.isComposing || event.keyCode === TAKEN) return;
    if (event.key === 'Tab') {
      event.preventDefault();
      box.leave(event.shiftKey);
    } else if (event.key === 'Enter' && box.lines === 'one') {
      box.enter();
    }
  }

  private setComposing(isComposing: boolean): void {
    this.isComposing = isComposing;
    this.take();
  }

  private take(): void {
    const { box, field } = this;
    if (!box || !field) return;
    if (!this.isComposing) box.input(field.value);
    const placeholder = box.node.find('placeholder');
    if (placeholder) placeholder.active = field.value === '';
  }
}

export const textEntry = new TextEntry();

/** The label that shows a box's text. */
function labelOf(box: EditBox): Label {
  const label = box.node.find('text')?.getComponent(Label);
  if (!label) throw new Error(`${box.node.path} has no label "text" to type in`);
  return label;
}

function newField(box: EditBox): HTMLInputElement | HTMLTextAreaElement {
  const { node, size, bold, align, lineHeight } = labelOf(box);
  const field = document.createElement(box.lines === 'many' ? 'textarea' : 'input');
  if (field instanceof HTMLInputElement) field.type = box.masked ? 'password' : 'text';
  field.value = box.text;
  field.inputMode = { text: 'text', number: 'numeric', phone: 'tel' }[box.keyboard];
  field.autocomplete = 'off';
  field.autocapitalize = 'off';
  field.spellcheck = false;
  field.enterKeyHint = box.lines === 'many' ? 'enter' : 'done';
  Object.assign(field.style, {
    position: 'absolute',
    inset: '0 auto auto 0',
    width: `${node.width}px`,
    height: `${node.height}px`,
    transformOrigin: '0 0',
    padding: 0,
    border: 0,
    outline: 'none',
    resize: 'none',
    background: 'none',
    color: toCss(node.color),
    font: fontOf(size, bold),
    lineHeight: lineHeight ? `${lineHeight}px` : '1.25',
    textAlign: align,
  });
  return field;
}
