import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { Label } from '../display/label';
import { Sprite } from '../display/sprite';
import type { Node } from '../node';
import { platform } from '../platform';

/**
 * A field to type in. Its child "text" shows what was typed, its child "placeholder" what to type. The platform's text
 * entry lies over it while it has the focus.
 */
export class EditBox extends Part {
  /** Called with the text whenever the player changes it, and once he is done. */
  readonly onChange = new Callbacks<string>();
  readonly onEnd = new Callbacks<string>();
  /** 0: no limit. */
  maxLength = 0;
  /** The characters that may be typed, each matched by itself; all others vanish. */
  allowed: RegExp | null = null;
  /** Small letters become capitals. */
  capitals = false;
  keyboard: 'text' | 'number' | 'phone' = 'text';
  lines: 'one' | 'many' = 'one';
  /** The picture behind it while the player types there. */
  focusFrame: string | null = null;
  focused = false;
  private restFrame: string | null = null;
  private typed = '';
  private hidden = false;

  get text(): string {
    return this.typed;
  }

  set text(text: string) {
    this.typed = text;
    this.show();
  }

  /** Shows dots in place of the characters. */
  get masked(): boolean {
    return this.hidden;
  }

  set masked(masked: boolean) {
    this.hidden = masked;
    this.show();
  }

  override onLoad(): void {
    this.show();
    this.node.onTouch({ end: () => this.focus(), cursor: 'text' });
  }

  override onDisable(): void {
    this.finish();
  }

  /** One that is switched off shows its text, and takes none. */
  focus(): void {
    if (this.focused || !this.enabled) return;
    this.focused = true;
    this.showFocus();
    platform.openEntry(this);
  }

  /** The text entry's side: the text is now this. What became of it stands in `text` afterwards. */
  input(text: string): void {
    const { allowed, capitals, maxLength } = this;
    let characters = [...(capitals ? text.toUpperCase() : text)];
    if (allowed) characters = characters.filter((character) => character.match(allowed));
    if (maxLength > 0) characters = characters.slice(0, maxLength);
    const next = characters.join('');
    if (next === this.typed) return;
    this.text = next;
    this.onChange.call(next);
  }

  finish(): void {
    if (!this.focused) return;
    this.focused = false;
    this.showFocus();
    platform.closeEntry(this);
    // Blanks at the ends come from pasting, or from keyboards that complete words.
    this.input(this.typed.trim());
    this.onEnd.call(this.typed);
  }

  /** The player is done with this field: goes on to the next one of the form that is still empty, or else sends the form. */
  enter(): void {
    const { form } = this;
    const next = form?.fields.slice(form.fields.indexOf(this) + 1).find(({ text }) => text === '');
    this.finish();
    if (next) next.focus();
    else form?.onSend.call(form.node);
  }

  /** Goes to the form's next field, or the one before; from the last one to the first. */
  leave(isBack = false): void {
    const fields = this.form?.fields ?? [this];
    const next = fields.at((fields.indexOf(this) + (isBack ? -1 : 1)) % fields.length)!;
    if (next !== this) this.finish();
    next.focus();
  }

  private get form(): Form | null {
    for (let node: Node | null = this.node; node; node = node.parent) {
      const form = node.getComponent(Form);
      if (form) return form;
    }
    return null;
  }

  private showFocus(): void {
    const sprite = this.focusFrame && this.getComponent(Sprite);
    if (!sprite) return;
    if (this.focused) this.restFrame = sprite.frame;
    sprite.frame = this.focused ? this.focusFrame : this.restFrame;
  }

  private show(): void {
    if (!this.loaded) return;
    const label = this.node.find('text')?.getComponent(Label);
    if (label) label.text = this.hidden ? '•'.repeat([...this.typed].length) : this.typed;
    const placeholder = this.node.find('placeholder');
    if (placeholder) placeholder.active = this.typed === '';
  }
}

/** Makes one form of the edit boxes beneath its node: the keys Enter and Tab lead from one to the next. */
export class Form extends Part {
  /** Called when the player presses Enter and no further field is empty. */
  readonly onSend = new Callbacks<Node>();

  /** Those that show, in their order. */
  get fields(): EditBox[] {
    return fieldsOf(this.node);
  }
}

function fieldsOf(node: Node): EditBox[] {
  if (!node.active) return [];
  const box = node.getComponent(EditBox);
  return box ? [box] : node.children.flatMap(fieldsOf);
}
