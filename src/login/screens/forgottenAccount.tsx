import { EventType, eventMgr } from '../../core/eventMgr';
import { toolMgr } from '../../core/toolMgr';
import { type EditBox, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { httpServiceRequst } from '../../net/accountClient';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { account_item } from './account_item';
import { AccountPanel } from './accountPanel';
import { HolderFields, RetrievePage } from './retrievePage';

interface FoundAccount {
  account: string;
}

/** Finds the accounts of the holder of an ID card, and takes the chosen one to the login. */
export class forgottenAccount extends AccountPanel {
  idCardBox!: EditBox;
  realNameBox!: EditBox;
  found!: Node;
  listView!: Node;

  override start(): void {
    eventMgr.addEvent(EventType.ClickReceive, 'selectAccount', (account) => this.changeAccountHandler(account));
  }

  search(): void {
    const id_card = this.idCardBox.text;
    const name = this.realNameBox.text;
    const isReady = this.accepts([toolMgr.matchIdCard(id_card), '身份证格式错误'], [name !== '', '姓名不能为空']);
    if (!isReady) return;
    this.ask(
      httpServiceRequst.getAccountsByIDCards,
      { id_card, name },
      ({ items = [] }) => this.unlessLeft(() => this.list(items)),
      '登录失败',
    );
  }

  back(): void {
    this.node.active = false;
  }

  backToSearch(): void {
    this.found.active = false;
  }

  private list(accounts: FoundAccount[]): void {
    this.found.active = true;
    fill(this.listView, account_item, accounts, (cell, account) => cell.setData(account));
  }

  private changeAccountHandler({ account }: FoundAccount): void {
    if (!this.accepts()) return;
    this.backToSearch();
    this.back();
    this.newLoginScene.closeRetrievePanel();
    this.newLoginScene.loginPanel.enterAccount(account);
  }
}

prefab(
  forgottenAccount,
  <node pin="fill">
    <RetrievePage hint={localized('panel_setting.fillIn')} onBack="back" onClick="search">
      <column gap={20} pin={{ top: 190, centerX: 0 }}>
        <HolderFields caption={localized('panel_setting.idCard')} />
      </column>
    </RetrievePage>
    <RetrievePage hint={localized('panel_setting.yourAccounts')} onBack="backToSearch" bindNode="found" active={false}>
      <scroll width={600} height={350} pin={{ top: 160, centerX: 0 }} bar="UI/scrollbar">
        <column bind="listView" width={600} gap={12} align="center" />
      </scroll>
      <label with={localized('panel_setting.tapAccount')} {...onSheet.small} pin={{ bottom: 144, centerX: 0 }} />
    </RetrievePage>
  </node>,
);
