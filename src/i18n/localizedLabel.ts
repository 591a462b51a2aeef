import { Component, Text, use } from '../engine';
import { type LabelKey, type Localized, labelKit } from './labelKit';

/** Shows a text of the label tables on the label of its node, and follows the language. */
class LocalizedLabel extends Component implements Localized {
  key = '';

  override onLoad(): void {
    labelKit.add(this);
    this.applyLanguage();
  }

  override onDestroy(): void {
    labelKit.remove(this);
  }

  applyLanguage(): void {
    this.getComponent(Text)!.text = labelKit.text(this.key);
  }
}

/** For layouts: `<label size={30} with={localized('other.return1')} />`. */
export const localized = (key: LabelKey) => use(LocalizedLabel, { key });
