import type { Asked, Reply } from '../core/managers';

/**
 * A request whose reply is written into the hero's record as soon as it comes: lists and other dialogs show that record too,
 * and the screen that asked may have closed by then.
 *
 *     this.ask(writing((...answer) => serverMgr.makeHeroSkillUp(pos, 0, ...answer), (reply) => …), () => this.refresh());
 */
export const writing =
  <Answer>(request: (success: Reply, failure: Reply) => Asked<Answer>, write: (reply: Answer) => void) =>
  (success: Reply, failure: Reply): Asked<Answer> =>
    request((reply) => {
      write(reply);
      success(reply);
    }, failure);
