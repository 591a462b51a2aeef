/** What the routes have in common when their replies bring props. */
import { Constant } from '../../core/constants';
import { dataMgr, type Notice } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { Rewards } from './records';

/** Writes new counts into the bag and gives the reply with what they changed in their place, as award dialogs show it. */
export function takeProps<R extends { upProps?: PropCounts | null }>(reply: R) {
  const upProps = dataMgr.judgePropChange(reply.upProps);
  dataMgr.refreshProps(reply.upProps);
  return { ...reply, upProps };
}

/** Writes all that a reply gives into the bags, like `takeProps`. */
export function takeRewards<R extends Rewards>(reply: R) {
  const heard = takeProps(reply);
  dataMgr.addHeroes(reply.addHeroes);
  dataMgr.addRunes(reply.addRunes);
  dataMgr.addEquips(reply.addEquips);
  return heard;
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
