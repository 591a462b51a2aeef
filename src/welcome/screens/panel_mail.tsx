import { audioMgr } from '../../core/audioMgr';
import { FormatsEnums, Mail_State, PropState } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { MailDetail, MailSummary } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type ScrollView, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { FullPanel } from '../../widgets/panel';
import { Panorama } from '../../widgets/panorama';
import { isWide, whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { item_mail } from './item_mail';

const NOD = 4;

/** The mailbox: what was sent to the player, with what is attached to it */
export class panel_mail extends FullPanel {
  postman!: Sprite;
  list!: listView<MailSummary>;
  emptyNode!: Node;
  detailNode!: Node;
  detailTitle!: Label;
  detailTime!: Label;
  detailView!: ScrollView;
  detailContent!: Label;
  annexs!: Node;
  receiveLabel!: Label;
  receiveButton!: Sprite;

  mailID = '';
  detail: MailDetail | null = null;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickMail, 'panel_mail', (id) => this.openMail(id));
  }

  override onShow(): void {
    super.onShow();
    this.detailNode.active = false;
    const [first] = this.refreshList();
    audioMgr.playOneShot('SE025');
    // Beside the list there is room for a letter from the start.
    if (first && isWide()) this.openMail(first.mailID);
  }

  /** Gifts were taken. */
  override onReturn(): void {
    this.refreshList();
  }

  /** What can be taken comes first. The letter that lies open may have been taken meanwhile with others, or deleted. */
  refreshList(): MailSummary[] {
    if (dataMgr.getSimpleMails()[this.mailID]?.state === Mail_State.DELETE) this.detailNode.active = false;
    const state = this.detailNode.active ? this.mailID : '';
    const listData: MailSummary[] = [];
    for (const mail of Object.values(dataMgr.getSimpleMails())) {
      if (mail.state === Mail_State.RAW) listData.unshift(mail);
      else if (mail.state === Mail_State.READ) listData.push(mail);
    }
    this.emptyNode.active = listData.length === 0;
    this.postman.frame = listData.length === 0 ? 'UI/postmanAsleep' : 'UI/postman';
    this.list.initList({ prafab: item_mail, listData, isRefresh: true, state });
    this.showGifts();
    return listData;
  }

  private isRaw(): boolean {
    return dataMgr.getSimpleMails()[this.mailID]?.state === Mail_State.RAW;
  }

  // One letter

  openMail(id: string): void {
    if (!this.clickEnable) return;
    this.mailID = id;
    const known = localStorageMgr.getLocalMail(id);
    if (known) this.showMail(known);
    else
      this.ask(
        (...answer) => serverMgr.readMail(id, ...answer),
        (detail) => this.showMail(detail),
      );
  }

  private showMail(detail: MailDetail): void {
    const { title, content, createTime, annexs } = detail;
    this.detail = detail;
    this.detailTitle.text = title;
    this.detailTime.text = toolMgr.dateFormat(createTime, FormatsEnums._YMDHIS);
    this.detailContent.text = content;
    this.detailView.scrollToStart();
    fill(this.annexs, item_prop, annexs, (cell, annex) => cell.init(PropState.Mail, annex.type, annex));
    this.unfold();
    this.refreshList();
  }

  /** Whether they wait, or were taken */
  private showGifts(): void {
    const isRaw = this.isRaw();
    this.annexs.opacity = isRaw ? 255 : 180;
    this.receiveLabel.text = languageMgr.getManyStateInfo('panel_mail', 'receive')[isRaw ? 0 : 1]!;
    this.receiveButton.frame = isRaw ? 'UI/button' : 'UI/buttonBrown';
  }

  /** The postman nods at each letter. */
  private unfold(): void {
    const { detailNode } = this;
    const { node } = this.postman;
    detailNode.active = true;
    stopTweens(detailNode);
    detailNode.scaleY = 0.1;
    tween(detailNode).to(0.25, { scaleY: 1 }, 'quadOut').start();
    stopTweens(node);
    node.widget!.align();
    const { y } = node;
    tween(node)
      .to(0.1, { y: y - NOD })
      .to(0.15, { y })
      .start();
  }

  closeMailDetail(): void {
    this.detailNode.active = false;
    this.refreshList();
  }

  receiveMail(): void {
    if (!this.isRaw()) {
      this.closeMailDetail();
      return;
    }
    const heroes = this.detail!.annexs.filter(({ type }) => type === 'hero').length;
    if (dataMgr.getAllHeroNum() + heroes >= dataMgr.getMaxHeroNum()) {
      this.notice('英雄仓库容量不足,请清理英雄!');
      return;
    }
    this.ask(
      (...answer) => serverMgr.gainMail(this.mailID, ...answer),
      (report) => {
        this.closeMailDetail();
        toolMgr.showReward(report);
      },
    );
  }

  // All of them

  private mailsIn(state: Mail_State): MailSummary[] {
    return Object.values(dataMgr.getSimpleMails()).filter((mail) => mail.state === state);
  }

  gainAllMail(): void {
    const raw = this.mailsIn(Mail_State.RAW);
    if (raw.length === 0) {
      this.notice('无可领取邮件');
      return;
    }
    if (raw.some(({ mailType }) => mailType !== 'public')) this.notice('私人邮件需要您亲自打开，无法一键领取');
    this.ask(
      (...answer) => serverMgr.gainAllMail(...answer),
      (report) => {
        this.refreshList();
        toolMgr.showReward(report);
      },
    );
  }

  deleteMail(): void {
    if (this.mailsIn(Mail_State.READ).length === 0) {
      this.notice('已无可删除邮件');
      return;
    }
    this.ask(
      (...answer) => serverMgr.deleteMail(...answer),
      () => this.refreshList(),
    );
  }
}

const Letter = () => (
  <sprite
    bindNode="detailNode"
    name="detail"
    frame="UI/letter"
    pin={{ left: 14, right: 14, top: 812, bottom: 12 }}
    with={whenWide({ top: 10, bottom: 10 })}
    active={false}
    block
  >
    <sprite frame="UI/stamp" width={116} height={116} angle={8} pin={{ left: 26, top: 34 }} />
    <label
      bind="detailTitle"
      {...onSheet.title}
      width={460}
      height={50}
      overflow="shrink"
      pin={{ top: 58, centerX: 40 }}
    />
    <label bind="detailTime" {...onSheet.small} pin={{ top: 112, centerX: 40 }} />
    <sprite frame="UI/divider" pin={{ left: 46, right: 46, top: 158 }} />
    <scroll bind="detailView" pin={{ left: 44, right: 40, top: 174, bottom: 262 }} bar="UI/scrollbar">
      <label
        bind="detailContent"
        {...onSheet.text}
        lineHeight={38}
        align="left"
        valign="top"
        width={622}
        overflow="wrap"
      />
    </scroll>
    <row bind="annexs" gap={30} pin={{ bottom: 134, centerX: 0 }} />
    <button name="receiveMail" width={390} height={88} onClick="receiveMail" pin={{ bottom: 26, centerX: 0 }}>
      <sprite bind="receiveButton" frame="UI/button" pin="fill" />
      <label bind="receiveLabel" bold size={34} color="#FFF4DC" outline="#6A3A12" outlineWidth={3} y={3} />
    </button>
    <sprite
      name="closeMailDetail"
      frame="UI/close"
      reach={16}
      onClick="closeMailDetail"
      pin={{ right: -6, top: -14 }}
    />
  </sprite>
);

prefab(
  panel_mail,
  <node pin="fill" block>
    <Panorama room="loft" />
    <Showpiece name="column">
      <sprite
        opaque
        frame="UI/counter"
        tiled
        width={5250}
        pin={{ top: 400, bottom: 0, centerX: 0 }}
        with={whenWide({ frame: 'UI/tray', tiled: false, width: 750, top: 420 })}
      />
      {/* Beneath the counter on which letters lie */}
      <sprite
        frame="UI/loftWall"
        tiled
        width={5250}
        height={470}
        pin={{ bottom: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <sprite
        frame="UI/loftWall"
        tiled
        width={5250}
        height={470}
        pin={{ top: -50, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <mask width={750} height={420} pin={{ top: 0, centerX: 0 }}>
        <sprite frame="UI/loft" pin={{ top: -50, centerX: 0 }} />
        <sprite bind="postman" frame="UI/postman" width={350} height={350} pin={{ top: 78, centerX: 0 }} />
      </mask>
      <Ribbon text={localized('panel_mail.tittle')} width={330} pin={{ top: 6, centerX: 0 }} />
      <WoodButton text={localized('panel_mail.DelAll')} width={206} onClick="deleteMail" pin={{ left: 22, top: 346 }} />
      <TextButton
        text={localized('panel_mail.receive')}
        frame="UI/buttonGreen"
        rim="#33591C"
        size={28}
        width={206}
        height={72}
        onClick="gainAllMail"
        pin={{ right: 22, top: 346 }}
      />
      <ChoiceList bind="list" list={{ spacingingY: 8 }} width={706} pin={{ top: 446, bottom: 20, centerX: 0 }} />
      <node bind="emptyNode" pin={{ top: 640, centerX: 0 }}>
        <label {...onSheet.title} color="#FFD88A" with={localized('panel_mail.enmpty')} />
      </node>
      <sprite
        name="close"
        frame="UI/close"
        width={80}
        height={80}
        reach={10}
        onClick="closeClick"
        pin={{ right: 20, top: 42 }}
      />
    </Showpiece>
    <Beside name="letter" tall={980}>
      <Letter />
    </Beside>
  </node>,
);
