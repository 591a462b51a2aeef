import { Component, Text, use } from '../engine';
import { type LabelKey, type Localized, labelKit } from './labelKit';

/** Shows a text of the label tables on the label of its node, and follows the language. */
class LocalizedLabel extends Component implements Localized {
  key!: LabelKey;

  override onLoad(): void {
    labelKit.add(this);
    this.applyLanguage();
  }

  override onDestroy(): void {
    labelKit.remove(this);
  }

  applyLanguage(): void {
    const label = this.getComponent(Text)!;
    label.text = labelKit.text(this.key);
    // Also the same characters may look different now.
    label.changed();
  }
}

/** For layouts: `<label size={30} with={localized('other.return1')} />`. */
export const localized = (key: LabelKey) => use(LocalizedLabel, { key });
