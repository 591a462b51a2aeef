import { Button, Label, type Node, prefab } from '../../engine';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { type LanguageCode, labelKit, languageCodes } from '../labelKit';
import { languageMgr } from '../languageMgr';
import { localized } from '../localizedLabel';

const ROW = 78;
const GAP = 8;
/** Of the sheet: its title, its rows and its buttons */
const HEIGHT = 280 + languageCodes.length * (ROW + GAP);

/** Lets the player choose the language of the game. */
export class panel_tabLanguage extends panel {
  layout!: Node;
  /** A row to copy: the language's name, and the mark of the chosen one */
  copyChild!: Node;
  /** Nothing until the player taps a row */
  chooseLanguage: LanguageCode | '' = '';

  override onShow(): void {
    super.onShow();
    this.chooseLanguage = '';
    this.layout.destroyChildren();
    const names: string[] = languageMgr.getManyStateInfo('language', 'language');
    languageCodes.forEach((code, i) => this.addRow(code, names[i]));
  }

  clickLanguage(row: Node, code: LanguageCode): void {
    this.chooseLanguage = code;
    for (const each of this.layout.children) each.find('sprite1')!.active = each === row;
  }

  clickSure(): void {
    if (this.chooseLanguage) {
      languageMgr.setLanguage(this.chooseLanguage);
      labelKit.refresh();
    }
    this.closeClick();
  }

  private addRow(code: LanguageCode, name: string): void {
    const row = this.copyChild.clone();
    row.name = code;
    row.active = true;
    row.find('sprite1')!.active = false;
    row.find('label_return')!.getComponent(Label)!.text = name;
    row.parent = this.layout;
    row.getComponent(Button)!.onClick.add(() => this.clickLanguage(row, code));
  }
}

prefab(
  panel_tabLanguage,
  <node pin="fill">
    <Shade />
    <Parchment title={localized('Login.loginTip1')} width={560} height={HEIGHT}>
      <column bind="layout" width={440} gap={GAP} pin={{ top: 124, centerX: 0 }} />
      <button bindNode="copyChild" frame="UI/sheet" width={440} height={ROW} active={false}>
        <label name="label_return" size={30} color={colors.ink} />
        <sprite name="sprite1" frame="UI/tick" x={180} />
      </button>
      <row gap={40} pin={{ bottom: 44, centerX: 0 }}>
        <WoodButton text={localized('other.return1')} width={200} height={80} onClick="closeClick" />
        <TextButton text={localized('other.yes')} width={200} onClick="clickSure" />
      </row>
    </Parchment>
  </node>,
);
