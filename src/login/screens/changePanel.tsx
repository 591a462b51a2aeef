import { localStorageMgr } from '../../core/localStorageMgr';
import { Component, type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Message } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { AccountPanel } from './accountPanel';
import { FormButton } from './loginParts';
import { logInAgain, showTipByLoginTye } from './savedAccount';

const ENTRY = 84;
/** Of the sheet while the list is closed */
const HEIGHT = 500;

/** Lets the player log in again with one of the accounts that the device keeps. */
export class changePanel extends AccountPanel {
  sheet!: Node;
  /** The account to log in with: the newest, or the one just chosen */
  btnChangeAccount!: Node;
  accountNum!: Label;
  pow!: Node;
  copyParent!: Node;
  tipPanel!: Node;
  isShowChangeAccount = false;
  /** The row whose deletion waits for a word of the player */
  delIndex = -1;

  override onEnable(): void {
    this.refreshChangeList();
  }

  showAccounts(): void {
    this.isShowChangeAccount = !this.isShowChangeAccount;
    this.refreshChangeList();
  }

  changeAccountHandler(index: number): void {
    if (!this.accepts()) return;
    localStorageMgr.setAccount(localStorageMgr.accounts[index]);
    this.showAccounts();
  }

  showTip(index: number): void {
    this.delIndex = index;
    this.tipPanel.active = true;
  }

  closeTip(): void {
    this.tipPanel.active = false;
  }

  btnDelAccount(): void {
    localStorageMgr.delAccount(this.delIndex);
    this.closeTip();
    if (localStorageMgr.accounts.length > 0) this.refreshChangeList();
    else this.logInOtherwise();
  }

  login(): void {
    if (!this.accepts()) return;
    this.isClickEnable = false;
    const answered = (leadOn: () => void) => {
      this.isClickEnable = true;
      this.unlessLeft(leadOn);
    };
    logInAgain(
      localStorageMgr.accounts[0],
      (info) => answered(() => this.newLoginScene.loginSuccess(info)),
      () => answered(() => this.logInOtherwise()),
    );
  }

  logInOtherwise(): void {
    this.newLoginScene.showLoginPanel(false);
  }

  private refreshChangeList(): void {
    const { accounts } = localStorageMgr;
    this.accountNum.text = showTipByLoginTye(accounts[0]);
    this.pow.angle = this.isShowChangeAccount ? 90 : -90;
    const listed = this.isShowChangeAccount ? accounts : [];
    fill(this.copyParent, item_savedAccount, listed, (row, account, index) => {
      row.label.text = showTipByLoginTye(account);
      row.choose = () => this.changeAccountHandler(index);
      row.remove = () => this.showTip(index);
    });
    this.sheet.height = HEIGHT + listed.length * ENTRY;
  }
}

class item_savedAccount extends Component {
  label!: Label;
  choose = (): void => {};
  remove = (): void => {};
}

prefab(
  item_savedAccount,
  <button frame="UI/sheet" width={540} height={ENTRY - 4} onClick="choose">
    <label bind="label" name="accountNum" {...onSheet.text} />
    <sprite
      name="del"
      frame="UI/close"
      width={44}
      height={44}
      reach={18}
      pin={{ right: 18, centerY: 0 }}
      onClick="remove"
    />
  </button>,
);

prefab(
  changePanel,
  <node pin="fill">
    <Parchment title={localized('panel_setting.changeUser')} bindNode="sheet" width={660} height={HEIGHT}>
      <button
        bindNode="btnChangeAccount"
        frame="UI/edit"
        width={560}
        height={ENTRY}
        pin={{ top: 130, centerX: 0 }}
        onClick="showAccounts"
      >
        <label bind="accountNum" {...onSheet.name} />
        <sprite bindNode="pow" frame="UI/arrow" pin={{ right: 22, centerY: 0 }} />
      </button>
      <column bind="copyParent" gap={4} pin={{ top: 130 + ENTRY + 6, centerX: 0 }} />
      <column gap={18} pin={{ bottom: 50, centerX: 0 }}>
        <FormButton text={localized('Login.intoGame')} onClick="login" />
        <WoodButton text={localized('panel_setting.otherAccount')} width={320} onClick="logInOtherwise" />
      </column>
    </Parchment>
    <node bind="tipPanel" pin="fill" active={false}>
      <Shade />
      <Parchment title={localized('page_washAttribute.tip')} width={600} height={400}>
        <Message with={localized('panel_setting.forgetAccount')} width={480} y={20} />
        <row gap={40} pin={{ bottom: 44, centerX: 0 }}>
          <WoodButton text={localized('panel_setting.no')} width={200} height={80} onClick="closeTip" />
          <TextButton
            text={localized('Login.confirmDelete')}
            frame="UI/buttonRed"
            rim="#6E1D12"
            width={200}
            onClick="btnDelAccount"
          />
        </row>
      </Parchment>
    </node>
  </node>,
);
