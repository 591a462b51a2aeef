import { Callbacks } from '../callbacks';
import { Part } from '../component';

/** A switch. Its child named "mark" shows while it is on. Its callbacks get the new state. */
export class Toggle extends Part {
  readonly onChange = new Callbacks<boolean>();
  private on = false;

  get checked(): boolean {
    return this.on;
  }

  set checked(checked: boolean) {
    if (checked === this.on) return;
    this.setQuietly(checked);
    if (!this.loaded) return;
    if (checked) this.group?.choose(this);
    this.onChange.call(checked);
  }

  /** Changes the state without a word to anybody. */
  setQuietly(checked: boolean): void {
    this.on = checked;
    this.showMark();
  }

  override onLoad(): void {
    this.showMark();
    this.node.onTouch({ end: () => this.tap(), cursor: 'pointer' });
  }

  private tap(): void {
    if (!(this.on && this.group)) this.checked = !this.on;
  }

  private get group(): ToggleGroup | null {
    return this.node.parent?.getComponent(ToggleGroup) ?? null;
  }

  private showMark(): void {
    const mark = this.loaded && this.node.find('mark');
    if (mark) mark.active = this.on;
  }
}

/** Of the toggles right beneath its node one is on; a tap on that one doesn't switch it off. */
export class ToggleGroup extends Part {
  choose(chosen: Toggle): void {
    for (const child of this.node.children) {
      const toggle = child.getComponent(Toggle);
      if (toggle && toggle !== chosen) toggle.checked = false;
    }
  }
}
