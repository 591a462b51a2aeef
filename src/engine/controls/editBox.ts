import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { Label } from '../display/label';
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
  keyboard: 'text' | 'number' | 'phone' = 'text';
  lines: 'one' | 'many' = 'one';
  focused = false;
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
    this.node.onTouch({ end: () => this.focus() });
  }

  override onDisable(): void {
    this.finish();
  }

  focus(): void {
    if (this.focused) return;
    this.focused = true;
    platform.openEntry(this);
  }

  /** The text entry's side: the text is now this. What became of it stands in `text` afterwards. */
  input(text: string): void {
    const { allowed, maxLength } = this;
    let characters = [...text];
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
    platform.closeEntry(this);
    this.onEnd.call(this.typed);
  }

  private show(): void {
    if (!this.loaded) return;
    const label = this.node.find('text')?.getComponent(Label);
    if (label) label.text = this.hidden ? '•'.repeat([...this.typed].length) : this.typed;
    const placeholder = this.node.find('placeholder');
    if (placeholder) placeholder.active = this.typed === '';
  }
}
