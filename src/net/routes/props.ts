/** What the routes have in common when their replies bring props. */
import { Constant } from '../../core/constants';
import { dataMgr, type Notice } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';

/** Writes new counts into the bag. In their place a reply then holds what they changed, as award dialogs show it. */
export function takeProps(reply: { upProps?: any }): void {
  const changes = dataMgr.judgePropChange(reply.upProps);
  dataMgr.refreshProps(reply.upProps);
  reply.upProps = changes;
}

/** The notices of team space among new counts, asked for while the bag still holds the old ones. */
export function getSpaceNotices(counts?: PropCounts | null, most = Number.POSITIVE_INFINITY): Notice[] {
  return Object.entries(counts ?? {})
    .filter(([prop]) => Constant.troopSpace[prop])
    .map(([prop, count]): Notice => {
      const teamNum = Constant.troopSpace[prop];
      const old = Math.min(dataMgr.getPropNumById(prop), most);
      if (!old) return { type: 'troop', open: true, teamNum };
      return { type: 'troop', open: false, teamNum, old, new: Math.min(count, most) };
    });
}
