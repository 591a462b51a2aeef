import type { LoginAccountInfo } from '../../core/localStorageMgr';
import { warn } from '../../core/managers';
import { Component, type Node, stage } from '../../engine';
import type { httpServiceRequst } from '../../net/accountClient';
import type { newLoginScene } from './NewLogin';

/** Seconds in which the second tap of a hasty finger comes */
const HASTE = 0.25;

type Operation = (typeof httpServiceRequst)['login'];

/** What the panels share that talk to the account service: while an answer is awaited, taps do nothing. */
export abstract class AccountPanel extends Component {
  isClickEnable = true;

  get newLoginScene(): newLoginScene {
    return stage.scene.getComponent<newLoginScene>('newLoginScene')!;
  }

  /** Whether a tap counts: no answer is awaited, and all conditions hold. Warns of the first that doesn't. */
  protected accepts(...conditions: [isMet: boolean, warning: string][]): boolean {
    if (!this.isClickEnable) return false;
    const failed = conditions.find(([isMet]) => !isMet);
    if (failed) warn(failed[1]);
    return !failed;
  }

  protected logIn(operation: Operation, body: object, refusal: string): void {
    const success = (info: LoginAccountInfo) => this.unlessLeft(() => this.newLoginScene.loginSuccess(info));
    this.ask(operation, body, success, refusal);
  }

  /** Keeps from a form that has just come the second of two quick taps that led to it. */
  protected spareSecondTap(form: Node): void {
    form.deaf = true;
    this.after(HASTE, () => {
      form.deaf = false;
    });
  }

  /** Leads on from an answer. A player who has turned to something else meanwhile stays there. */
  protected unlessLeft(leadOn: () => void): void {
    if (this.node.activeInHierarchy) leadOn();
  }

  /** Asks the service. A refusal is shown in its own words, or in those given here when it has none. */
  protected ask(
    operation: Operation,
    body: object,
    success: (reply: any) => void,
    refusal: string,
    failure: () => void = () => {},
  ): void {
    this.isClickEnable = false;
    operation(
      body,
      (reply) => {
        this.isClickEnable = true;
        success(reply);
      },
      (_reply, text) => {
        this.isClickEnable = true;
        warn(text || refusal);
        failure();
      },
    );
  }
}
