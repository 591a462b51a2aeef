import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import {
  Component,
  clamp,
  type EditBox,
  type Label,
  type Node,
  type ProgressBar,
  platform,
  prefab,
  type Sprite,
  stopTweens,
  type Touch,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { countsAsGuest, isPastInvitations } from '../invitations';

const STEPS = 20;
/** From one step of the strip to the next, and how far a page goes */
const STEP = 120;
const PAGE = 600;
const LAST_PAGE = 3;
const SWIPE = 15;

/** Of the bubble, by how many rewards it holds */
const widths = [111, 191.2, 271.4, 351.6];
const ARROW_Y = 231;
const BUBBLE_Y = 326;

/** Whom the player has invited, and who has invited him */
export class panel_inviteCode extends panel {
  titleNode!: Node;
  editBox!: EditBox;
  sureButton!: Node;
  copyButton!: Node;
  words!: Label;
  welcomeNode!: Node;
  maskNode!: Node;
  strip!: Node;
  marks!: Node;
  bar!: ProgressBar;
  bubble!: Node;
  bubbleArrow!: Node;
  bubbleRewards!: Node;

  private rewards: PropCounts[] = [];
  private askedAt = Number.NEGATIVE_INFINITY;
  private page = 0;
  private isSliding = false;
  private touchX = 0;
  private isDragged = false;

  override onLoad(): void {
    super.onLoad();
    this.maskNode.onTouch({
      first: true,
      start: (touch) => this.touchStart(touch),
      move: (touch) => this.touchMove(touch),
      end: (touch) => this.touchEnd(touch, true),
      cancel: (touch) => this.touchEnd(touch, false),
      wheel: ({ amount }) => !this.isSliding && this.moveStrip(this.page - Math.sign(amount), true),
    });
  }

  override onShow(): void {
    super.onShow();
    this.rewards = cfgMgr.getData('NewPlayerInit').inviteCodeRewards.Settings.inviteRewards;
    this.isSliding = false;
    this.chooseView();
  }

  private chooseView(): void {
    const isHost = dataMgr.getBeInvite() || isPastInvitations();
    const [forHosts, forGuests] = languageMgr.getManyStateInfo('panel_inviteCode', 'labelWorld');
    this.maskNode.active = this.titleNode.active = this.copyButton.active = isHost;
    this.sureButton.active = this.welcomeNode.active = !isHost;
    this.closeGiftReward();
    this.editBox.enabled = !isHost;
    this.editBox.text = isHost ? `${dataMgr.getInvite()}` : '';
    this.words.text = (isHost ? forHosts : forGuests)!;
    if (isHost) this.showProgress();
  }

  // Guests

  gainGiftCode(): void {
    const code = this.editBox.text.trim();
    if (!code || dataMgr.judgeGiftCode(code) || dataMgr.getBeInvite()) return;
    this.ask(
      (...answer) => serverMgr.bindInviteCode(code, ...answer),
      (reply) => {
        this.chooseView();
        this.completeMission();
        this.showAward(reply);
      },
      '邀请码不存在!',
    );
  }

  private completeMission(): void {
    if (!countsAsGuest() || !dataMgr.getBeInvite() || dataMgr.getInviteMissionDone()) return;
    serverMgr.completeInviteMission();
  }

  private showAward(reply: object): void {
    const award = toolMgr.rewardsIn(reply);
    if (award.length > 0) this.openPanel('panel_award', { award });
  }

  // Hosts

  private showProgress(): void {
    this.closeGiftReward();
    if (toolMgr.since(this.askedAt) <= Constant.A_MIN_TIME) {
      this.drawStrip();
      return;
    }
    this.askedAt = Date.now();
    serverMgr.checkInviteProgress(() => {
      if (this.isValid && this.node.active) this.drawStrip();
    });
  }

  private drawStrip(): void {
    const reached = dataMgr.getInviteCodePoint();
    const claimed = dataMgr.getInviteCodeProgress();
    fill(this.marks, StepMark, this.rewards, (mark, _reward, i) => {
      mark.init(i + 1, reached, claimed);
      mark.node.position = { x: STEP * i, y: 0 };
      mark.click = () => this.clickProgressReward(`${i + 1}`);
    });
    this.bar.value = Math.min(1, reached / STEPS);
    this.moveStrip([5, 10, 15].filter((mark) => reached > mark).length, true);
  }

  private moveStrip(page: number, marksMoving: boolean): void {
    this.page = clamp(page, 0, LAST_PAGE);
    this.isSliding = marksMoving;
    stopTweens(this.strip);
    tween(this.strip)
      .to(0.5, { x: -PAGE * this.page }, 'smooth')
      .call(() => (this.isSliding = false))
      .start();
    this.closeGiftReward();
  }

  private touchStart({ x }: Touch): void {
    if (this.isSliding) return;
    this.touchX = x;
    this.isDragged = false;
    this.closeGiftReward();
  }

  private touchMove(touch: Touch): void {
    if (this.isSliding || (!this.isDragged && Math.abs(touch.x - this.touchX) <= SWIPE)) return;
    this.isDragged = true;
    touch.take();
    stopTweens(this.strip);
    this.strip.x = clamp(this.strip.x + touch.deltaX, -PAGE * LAST_PAGE, 0);
  }

  /** A tap is for the mark beneath; only what was drawn aside settles on a page. */
  private touchEnd({ x }: Touch, marksMoving: boolean): void {
    if (this.isSliding || !this.isDragged) return;
    const swipe = this.touchX - x;
    this.moveStrip(this.page + (Math.abs(swipe) > SWIPE ? Math.sign(swipe) : 0), marksMoving);
  }

  clickProgressReward(step: string): void {
    if (this.isSliding) return;
    const s = Number(step);
    const isDue = s <= dataMgr.getInviteCodePoint() && s > dataMgr.getInviteCodeProgress();
    if (!isDue || !this.clickEnable) {
      this.showGiftReward(s);
      return;
    }
    this.ask(
      (...answer) => serverMgr.gainInviteReward(...answer),
      (reply) => {
        this.showAward(reply);
        this.chooseView();
      },
    );
  }

  // What a step brings

  private showGiftReward(step: number): void {
    const rewards = Object.entries(this.rewards[step - 1]!);
    fill(this.bubbleRewards, StepReward, rewards, (cell, [prop, num]) => cell.init(prop, num));
    const width = widths[rewards.length - 1] ?? widths.at(-1)!;
    const { x } = this.bubble.parent!.toLocal(this.marks.children[step - 1]!.worldPosition);
    this.bubble.width = width;
    this.bubbleArrow.position = { x, y: ARROW_Y };
    this.after(0.1, () => {
      let middle = x;
      if (x < -250 && x - width / 2 <= -335) middle = -325 + width / 2;
      else if (x >= 0 && x + width / 2 > 335) middle = 315 - width / 2;
      this.bubble.position = { x: middle, y: BUBBLE_Y };
      this.bubble.active = this.bubbleArrow.active = true;
    });
  }

  closeGiftReward(): void {
    this.bubble.active = this.bubbleArrow.active = false;
  }

  /** Phones of one kind keep their clipboard to themselves. */
  clickCopyCode(): void {
    const { text } = this.editBox;
    if (platform.system === 'ios') return;
    const copy = (copied: () => void) => platform.copyText(text).then(copied, console.error);
    if (platform.system === 'android') this.after(0.1, () => copy(() => this.notice('复制成功')));
    else copy(() => {});
  }
}

/** One more guest */
class StepMark extends Component {
  frame!: Sprite;
  chest!: Sprite;
  canRecive!: Node;
  proLabel!: Label;
  click = (): void => {};

  init(step: number, reached: number, claimed: number): void {
    const isReached = step <= reached;
    this.frame.frame = isReached ? 'UI/runeProGet' : 'UI/runeProUnGet';
    this.chest.frame = !isReached ? 'UI/grayBox' : step <= claimed ? 'UI/YQM_07' : 'UI/chest';
    this.canRecive.active = isReached && step > claimed;
    this.proLabel.text = `${step}`;
  }
}

prefab(
  StepMark,
  <button width={112} height={150} onClick="click">
    <sprite bindNode="canRecive" frame="UI/glow" glow color="#F0A030" width={130} height={130} y={20} />
    <sprite bind="chest" width={88} height={88} y={20} />
    <row gap={6} y={-50}>
      <sprite bind="frame" width={30} height={30} />
      <label bind="proLabel" {...onSheet.name} size={26} />
    </row>
  </button>,
);

class StepReward extends Component {
  icon!: Sprite;
  num!: Label;

  init(prop: string, num: number): void {
    const icon = cfgMgr.getData('Props')[prop]?.Icon;
    this.icon.frame = (icon && resMgr.getPropSpriteFrame(icon)) || null;
    this.num.text = `${num}`;
  }
}

prefab(
  StepReward,
  <node width={72} height={120}>
    <sprite bind="icon" width={68} height={68} y={18} />
    <label bind="num" {...onPicture.count} y={-38} />
  </node>,
);

prefab(
  panel_inviteCode,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title={localized('game.invite')} width={720} height={900} onSend="gainGiftCode" onClose="closeClick">
      <label
        bindNode="titleNode"
        {...onSheet.heading}
        with={localized('panel_inviteCode.inviteTitle')}
        pin={{ top: 116, centerX: 0 }}
      />
      <edit
        bind="editBox"
        name="editBox"
        frame="UI/edit"
        focusFrame="UI/editFocus"
        width={420}
        height={84}
        size={34}
        ink={colors.ink}
        maxLength={24}
        placeholder={localized('panel_inviteCode.editBox')}
        pin={{ top: 160, left: 56 }}
      />
      <TextButton
        bindNode="sureButton"
        name="gainGiftCode"
        text={localized('other.sure')}
        width={170}
        height={84}
        onClick="gainGiftCode"
        pin={{ top: 160, right: 56 }}
      />
      <WoodButton
        bindNode="copyButton"
        name="clickCopyCode"
        text={localized('panel_inviteCode.copy')}
        width={170}
        height={84}
        onClick="clickCopyCode"
        pin={{ top: 160, right: 56 }}
      />
      <sprite bindNode="welcomeNode" frame="UI/friends" width={230} height={230} y={92} />
      <node width={640} height={220} y={112}>
        <mask bind="maskNode" width={600} height={210}>
          <node bind="strip">
            <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={STEP * STEPS} height={30} x={900} y={-66} />
            <node bind="marks" x={-240} y={16} />
          </node>
        </mask>
      </node>
      <sprite frame="UI/sheet" width={620} height={310} pin={{ bottom: 72, centerX: 0 }}>
        <label
          bind="words"
          {...onSheet.text}
          lineHeight={38}
          align="left"
          valign="top"
          width={572}
          height={270}
          overflow="shrink"
        />
      </sprite>
      <sprite bindNode="bubble" frame="UI/bubble" height={166} active={false} onClick="closeGiftReward">
        <row bind="bubbleRewards" gap={8} />
      </sprite>
      <sprite bindNode="bubbleArrow" frame="UI/bubbleTip" scale={1.3} active={false} />
    </Parchment>
  </node>,
);
