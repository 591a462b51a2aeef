import { audioMgr } from '../core/audioMgr';
import { noDestroyPage } from '../core/constants';
import { EventType, eventMgr, type KeyOf, type Listener, listen } from '../core/eventMgr';
import { type Asked, managers, notice, noticeType, type Reply } from '../core/managers';
import { Component } from '../engine';
import type { PageOpening, PanelOpening } from '../screens';

const IN_FRONT = 99;

/** What pages and dialogs have in common: they show, close themselves by an event of their name, and open others. */
export abstract class Screen extends Component {
  /** The screen's name, and the key of the event that closes it */
  CLOSE_TYPE = '';
  removeEventCallBack: (() => void)[] = [];
  /** Unset while the screen waits for an answer: taps then do nothing. */
  clickEnable = false;
  clickClose = false;
  /** Counts openings and closings: an answer that was asked for before the last of them comes too late. */
  private showing = 0;

  /** Tells the main scene that the screen is closed. */
  protected abstract tellClosed(): void;
  protected abstract playShow(): void;

  override onLoad(): void {
    this.CLOSE_TYPE = this.node.name;
    this.addEvent(EventType.ClosePage, this.CLOSE_TYPE, () => this.onClose());
  }

  /** Called at each opening, with what the caller hands over. */
  onShow(_record: object = {}): void {
    this.showing++;
    this.clickEnable = true;
    this.clickClose = true;
    this.node.active = true;
    this.node.siblingIndex = IN_FRONT;
    this.playShow();
  }

  /**
   * Draws what may have changed while the screen was open: what lay over it has closed, or an answer has come to a screen
   * that closed before.
   */
  onReturn(): void {}

  /** Asks the screen to close. Screens that must save or clean up first do so here. */
  closeClick(): void {
    eventMgr.dispatchEvent(EventType.ClosePage, this.CLOSE_TYPE);
  }

  /** Hides the screen, which keeps its state for the next opening. */
  onClose(): void {
    this.showing++;
    this.node.active = false;
    this.node.siblingIndex = 0;
    this.tellClosed();
    audioMgr.playOneShot('SE033');
  }

  /** Lets go of a hidden screen; a few that are costly to make stay. Tells whether it is gone. */
  destroyPage(): boolean {
    if (noDestroyPage.includes(this.node.name)) {
      this.node.active = false;
      this.node.siblingIndex = 0;
      return false;
    }
    this.node.destroy();
    return true;
  }

  override onDestroy(): void {
    this.removeAllEvent();
  }

  /** Listens until the screen is destroyed. */
  addEvent<N extends EventType, K extends KeyOf<N>>(type: N, key: K, listener: Listener<N, K>): void {
    this.removeEventCallBack.push(listen(type, key, listener));
  }

  removeAllEvent(): void {
    for (const remove of this.removeEventCallBack) remove();
  }

  openPanel(...opening: PanelOpening): void {
    managers.gameScene.openPanel(...opening);
  }

  openPage(...opening: PageOpening): void {
    managers.gameScene.openPage(...opening);
  }

  /**
   * Asks the server. Until it answers taps on the screen do nothing, and what it answers to a screen that has been closed
   * since is not heard: the route has written it into the store all the same, and whatever screen is in front by then draws
   * it. A refusal shows a notice, where one is given.
   *
   *     this.ask((...answer) => serverMgr.resetHero(pos, ...answer), ({ heroData }) => this.refresh(heroData), '重置失败');
   */
  ask<Answer = any>(
    request: (success: Reply, failure: Reply) => Asked<Answer>,
    success: (reply: Answer) => void,
    failure?: string | Reply,
  ): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    const { showing } = this;
    const hear = (take: () => void) => {
      if (!this.isValid || this.showing !== showing) {
        managers.gameScene.refreshFront();
        return;
      }
      this.clickEnable = true;
      take();
    };
    request(
      (reply) => hear(() => success(reply)),
      (reply) => hear(() => (typeof failure === 'string' ? this.notice(failure) : failure?.(reply))),
    );
  }

  /** Tells the player something short. */
  notice(text: string, kind = noticeType.NOTICE): void {
    notice(text, kind);
  }

  /** Asks the player to confirm. With a `cancelCallBack` he can also say no. */
  showTips(content: string, sureCallBack?: () => void, cancelCallBack?: () => void): void {
    this.openPanel('panel_tip', { content, sureCallBack, cancelCallBack });
  }

  setClickEnable(clickEnable: boolean): void {
    this.clickEnable = clickEnable;
  }

  setClickClose(clickClose: boolean): void {
    this.clickClose = clickClose;
  }
}
