import { Constant, Mail_State } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { MailSummary } from '../../core/store/playerData';
import { Component, grey, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickMail.panel_mail': string;
  }
}

const LIFE = 30 * Constant.A_DAAY_TIME;

/** One letter in the mailbox */
export class item_mail extends Component {
  card!: Sprite;
  icon!: Sprite;
  nameLabel!: Label;
  timeNode!: Node;
  dayLabel!: Label;
  giftIcon!: Sprite;
  private mailID = '';

  init({ mailID, title, createTime, mailType, state }: MailSummary, openID = ''): void {
    this.mailID = mailID;
    this.card.frame = mailID === openID ? 'UI/commissionBest' : 'UI/commission';
    this.nameLabel.text = title;
    this.icon.frame = mailType === 'public' || mailType === 'newPlayerMail' ? 'UI/public' : 'UI/person';
    this.timeNode.active = mailType !== 'newPlayerMail';
    this.nameLabel.node.y = this.timeNode.active ? 18 : 0;
    this.dayLabel.text = `${Math.ceil((createTime + LIFE - dataMgr.getTime()) / Constant.A_DAAY_TIME)}`;
    const isNew = state === Mail_State.RAW;
    this.giftIcon.effect = isNew ? null : grey;
    this.node.opacity = isNew ? 255 : 180;
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickMail, 'panel_mail', this.mailID);
  }

  choose(): void {}

  unChoose(): void {}
}

prefab(
  item_mail,
  <sprite bind="card" frame="UI/commission" width={706} height={110}>
    <sprite bind="icon" width={68} height={68} pin={{ left: 24, centerY: 0 }} />
    <label
      bind="nameLabel"
      {...onSheet.name}
      align="left"
      width={470}
      height={42}
      overflow="shrink"
      anchorX={0}
      x={-238}
    />
    <row bind="timeNode" gap={6} anchorX={0} x={-238} y={-24}>
      <label bind="dayLabel" {...onSheet.small} />
      <label {...onSheet.small} with={localized('item_mainl.outTimeName')} />
    </row>
    <sprite bind="giftIcon" frame="UI/gift" width={62} height={62} pin={{ right: 28, centerY: 0 }} />
  </sprite>,
);
