/** How an activity ends for whoever still looks at one of its pages. */
import { type Reply, warn } from '../core/managers';
import { CODES } from '../net/codes';
import { gameScene } from '../shell/gameScene';

export function endActivity(text = '活动已结束!'): void {
  warn(text);
  gameScene.closeAllPagePanel();
}

/** Hears a refusal: the server no longer knows the activity, or something went wrong. */
export const endedOr =
  (fault: string): Reply =>
  (reply) => {
    if (reply?.code === CODES.NOT_OK) endActivity();
    else warn(fault);
  };
