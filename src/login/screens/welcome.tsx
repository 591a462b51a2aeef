import { Component, type Label, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';

/** Seconds that it shows */
const WELCOME = 1;

/** Greets whoever has logged in. */
export class welcome extends Component {
  welcomeNameLabel!: Label;

  showWelCome(name: string): void {
    this.welcomeNameLabel.text = name;
    this.node.active = true;
    this.cancelCalls();
    this.after(WELCOME, () => {
      this.node.active = false;
    });
  }
}

prefab(
  welcome,
  <sprite frame="UI/plate" width={660} height={68}>
    <row gap={0}>
      <label bind="welcomeNameLabel" {...onWood.heading} />
      <label with={localized('panel_setting.welcome')} size={30} color={colors.cream} />
    </row>
  </sprite>,
);
