/** Leads new players by the hand: which tutorial is due, and which of its steps shows. */
import { cfgMgr } from '../core/cfgMgr';
import { EventType, eventMgr } from '../core/eventMgr';
import { dataMgr } from '../core/store/dataMgr';
import { isPassed } from '../core/store/mapProgress';
import { serverMgr } from '../net/serverMgr';
import type { GameScene } from './gameScene';
import type { GuideRow, StepRow } from './guideRows';

class GuideMgr {
  /** Set before `init` */
  scene!: GameScene;
  private isGuide = false;
  /** For developers: the tutorials one after the other, done or not */
  private isIndexGuide = false;
  private guideIndex = 0;

  private isInGuiding = false;
  private guideData: GuideRow | null = null;
  private guideStepIndex = 0;
  /** The step before is done. */
  private guideIsClick = false;

  /** Begins anew with every login; a tutorial that was running is over. */
  init(isGuide: boolean, isIndexGuide = false, guideIndex = 0): void {
    Object.assign(this, { isGuide, isIndexGuide, guideIndex });
    this.isInGuiding = false;
    this.guideIsClick = false;
    eventMgr.removeEvent(EventType.GuideClick, 'click', this.goOn);
    if (isGuide) eventMgr.addEvent(EventType.GuideClick, 'click', this.goOn);
  }

  /** Starts the first tutorial that is due, and tells whether there was one. */
  judgeStartGuide(): boolean {
    if (!this.isGuide || this.isInGuiding) return false;
    const rows = cfgMgr.getData('Guide');
    if (this.isIndexGuide) {
      const id = Object.keys(rows)[this.guideIndex++];
      if (id) this.startGuideById(id);
      return false;
    }
    const done = dataMgr.getNewPlayerGuiding();
    const due = Object.entries(rows).find(([id, row]) => !done[id] && row!.OnEvent && isDue(row!.OnEvent));
    if (!due) return false;
    this.scene.clickBtn(undefined, 'main', false);
    this.startGuide(due[1]!);
    return true;
  }

  /** Screens that explain themselves start theirs when they open. */
  startGuideById(id: string): void {
    if (!this.isGuide || this.isInGuiding) return;
    const row = cfgMgr.getData('Guide')[id];
    if (row && (this.isIndexGuide || !dataMgr.getNewPlayerGuiding()[id])) this.startGuide(row);
  }

  getIsInGuiding(): boolean {
    return this.isInGuiding;
  }

  setIsInGuiding(isInGuiding: boolean): void {
    this.isInGuiding = isInGuiding;
  }

  getGuideIsClick(): boolean {
    return this.guideIsClick;
  }

  setGuideIsClick(isClick: boolean): void {
    this.guideIsClick = isClick;
  }

  private startGuide(row: GuideRow): void {
    this.guideData = row;
    this.isInGuiding = true;
    this.guideStepIndex = 0;
    this.guideIsClick = true;
    this.doStep();
  }

  /** The control that a step pointed at has been used, or its words have been read. */
  private readonly goOn = (): void => {
    if (!this.isInGuiding) return;
    this.guideIsClick = true;
    this.guideStepIndex++;
    this.doStep();
  };

  private doStep(): void {
    if (!this.guideIsClick) return;
    this.guideIsClick = false;
    const step = this.guideData!.Step[this.guideStepIndex];
    if (step === undefined) this.overGuide();
    else {
      this.scene.openClickBlock();
      this.show(cfgMgr.getData('Step')[step]!);
    }
  }

  private overGuide(): void {
    this.show('over');
    this.isInGuiding = false;
    serverMgr.recordGuiding(this.guideData!.GSID, 1);
    this.scene.loginStepCallBack();
  }

  private show(stepData: StepRow | 'over'): void {
    this.scene.whenFree(() => this.scene.openPanel('panel_guide', { stepData }));
  }
}

const isDue = (gates: Record<string, number>): boolean =>
  Object.entries(gates).every(([map, gate]) => isPassed(Number(map), gate));

export const guideMgr = new GuideMgr();
