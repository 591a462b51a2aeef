import { managers } from '../../core/managers';
import { Component, type Label, type Node, prefab } from '../../engine';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';
import { type LanguageCode, labelKit, languageCodes } from '../labelKit';
import { languageMgr } from '../languageMgr';
import '../labels/translations';
import { localized } from '../localizedLabel';

const ROW = 78;
const GAP = 8;
/** Each as its own speakers write it, who may read nothing else here */
const OWN_NAMES = ['简体中文', '繁體中文', 'English', 'Français', '한국어', '日本語', 'Español', 'Deutsch'];
/** Of the sheet: its title, its rows and its buttons */
const HEIGHT = 280 + languageCodes.length * (ROW + GAP);

/** Lets the player choose the language of the game. */
export class panel_tabLanguage extends panel {
  layout!: Node;
  /** Nothing until the player taps a row */
  chooseLanguage: LanguageCode | '' = '';

  override onShow(): void {
    super.onShow();
    this.chooseLanguage = '';
    this.refresh();
  }

  clickLanguage(_event: unknown, code: LanguageCode): void {
    this.chooseLanguage = code;
    this.refresh();
  }

  clickSure(): void {
    if (this.chooseLanguage) {
      languageMgr.setLanguage(this.chooseLanguage);
      labelKit.refresh();
      managers.gameScene.releaseClosedPages();
    }
    this.closeClick();
  }

  private refresh(): void {
    const names: string[] = languageMgr.getManyStateInfo('language', 'language');
    fill(this.layout, item_language, languageCodes, (row, code, i) => {
      row.init(names[i]!, OWN_NAMES[i]!, code === this.chooseLanguage, () => this.clickLanguage(null, code));
    });
  }
}

/** A language to choose. */
class item_language extends Component {
  label_return!: Label;
  ownName!: Label;
  /** Lies on the chosen one */
  sprite1!: Node;
  click = (): void => {};

  init(name: string, ownName: string, isChosen: boolean, click: () => void): void {
    this.label_return.text = name;
    this.ownName.text = ownName;
    this.ownName.node.active = ownName !== name;
    this.sprite1.active = isChosen;
    this.click = click;
  }
}

prefab(
  item_language,
  <button frame="UI/sheet" width={490} height={ROW} onClick="click">
    <row gap={16} x={-16}>
      <label bind="label_return" size={30} color={colors.ink} />
      <label bind="ownName" {...onSheet.note} />
    </row>
    <sprite bindNode="sprite1" frame="UI/tick" x={216} />
  </button>,
);

prefab(
  panel_tabLanguage,
  <Dialog title={localized('Login.loginTip1')} width={560} height={HEIGHT}>
    <column bind="layout" width={490} gap={GAP} pin={{ top: 124, centerX: 0 }} />
    <row gap={40} pin={{ bottom: 44, centerX: 0 }}>
      <BackButton width={200} height={80} />
      <TextButton text={localized('other.yes')} width={200} onClick="clickSure" />
    </row>
  </Dialog>,
);
