/** Rows of the tutorials and their steps. */

export interface GuideRow {
  GSID: string;
  /** Map → easy gate; starts once all are passed. Without it only a screen starts the tutorial. */
  OnEvent?: Record<string, number>;
  /** Rows of `Step` */
  Step: string[];
}

export interface StepRow {
  /** Texts typed one after the other */
  GuidingWord: string[];
  /** Who speaks: a hero, or a person of `NPC` */
  IconId: string;
  /** Places of the speech bubble and of the speaker, whom a third number −1 mirrors */
  IntroPanelPos: [x: number, y: number];
  heroPos: [x: number, y: number, mirrored?: number];
  /** The control to press, from the scene's root; empty where there is none */
  Path: string;
  /** The hole in the mask while the control isn't found */
  MaskPos?: [x: number, y: number];
  MaskSize?: [width: number, height: number];
  DynamicEffect?: 1;
  /** 1 asks for the control to be pressed; else any tap goes on */
  StepType?: 1;
  Scroll?: 1;
}

declare module '../core/tables' {
  interface Tables {
    Guide: Record<string, GuideRow>;
    Step: Record<string, StepRow>;
  }
}
