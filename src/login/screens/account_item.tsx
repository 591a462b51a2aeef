import { EventType, eventMgr } from '../../core/eventMgr';
import { Component, type Label, prefab } from '../../engine';
import { onSheet } from '../../widgets/captions';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickReceive.selectAccount': { account: string };
  }
}

/** One account of a list to choose from. */
export class account_item extends Component {
  accountLabel!: Label;
  data!: { account: string };

  setData(data: { account: string }): void {
    this.data = data;
    this.accountLabel.text = data.account;
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickReceive, 'selectAccount', this.data);
  }
}

prefab(
  account_item,
  <button frame="UI/sheet" width={580} height={80} onClick="click">
    <label bind="accountLabel" {...onSheet.name} />
    <sprite frame="UI/arrow" pin={{ right: 24, centerY: 0 }} />
  </button>,
);
