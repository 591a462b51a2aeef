/** What is asked of the host that takes the pictures. */
export interface Look {
  /** Of a screen, a scene or a list cell */
  name: string;
  /** For its `onShow` or `init`: an expression that the page evaluates */
  record: string;
  isNew: boolean;
  /** In which the game speaks */
  language: string;
  /** Statements that the page runs one after another */
  steps: string[];
  /** Seconds of the game that pass after the opening and after each step */
  wait: number;
  frames: number;
  every: number;
  on: string[];
}

/** Width and height of their windows. */
export const devices = { phone: '750x1624', tablet: '1200x1200', desktop: '1920x1080' };

/** Holds the host's address while there is one. */
export const HOST = '.cache/look.address';
