/** Who has invited whom, and the gifts of the first seven days. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import { countsAsGuest, isPastInvitations } from '../../src/welcome/invitations';
import { addHero, gain } from '../bags';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

interface Invitation {
  host: string;
  guest: string;
  /** The guest has come far enough. */
  counts: boolean;
}

const invitationsOf = ({ share }: Context): Invitation[] => share('invitations', () => []);

export const inviteCodeHandler: Family<'inviteCodeHandler'> = {
  /** The code is the host's id. */
  bindInviteCode(player, { inviteCode }, context) {
    const { inviteInfo } = player.playerData;
    insist(typeof inviteCode === 'string' && inviteCode !== player.playerId && context.hasPlayer(inviteCode));
    insist(!inviteInfo.beInvited && !isPastInvitations(), CODES.NOT_OK);
    inviteInfo.beInvited = true;
    invitationsOf(context).push({ host: inviteCode, guest: player.playerId, counts: false });
    return { inviteInfo, upProps: gain(player, settings().guestRewards) };
  },

  completeInviteMission(player, _request, context) {
    const { inviteInfo } = player.playerData;
    insist(inviteInfo.beInvited && countsAsGuest(), CODES.NOT_OK);
    inviteInfo.missionDone = true;
    invitationsOf(context).find(({ guest }) => guest === player.playerId)!.counts = true;
    return { inviteInfo };
  },

  checkInviteProgress(player, _request, context) {
    return { inviteInfo: greetGuests(player, context) };
  },

  /** Pays for the next guest. */
  gainInviteReward(player, _request, context) {
    const inviteInfo = greetGuests(player, context);
    const guests = inviteInfo.inviteOtherUsers;
    const next = Object.keys(guests).find((guest) => guests[guest] !== 1);
    const reward = settings().inviteRewards[Object.values(guests).filter((state) => state === 1).length];
    insist(next && reward, CODES.NOT_OK);
    guests[next] = 1;
    return { inviteInfo, upProps: gain(player, reward) };
  },

  /** A day that was missed can be claimed later. */
  gainSevenDayReward(player, { dayIndex }) {
    const { sevenDay } = player.playerData;
    const day = wholeNumber(dayIndex, 0);
    insist(sevenDay[day] === 0 && day <= toolMgr.intervalTime(), CODES.NOT_OK);
    const beginning = cfgMgr.getData('NewPlayerInit');
    const { type, ID, num } = beginning.sevenDayRewards.Settings.rewards[day]!;
    sevenDay[day] = 1;
    return type === 'hero'
      ? { sevenDayInfo: sevenDay, addHero: addHero(player, heroMgr.getGivenHero(beginning[ID as 'signIn7'].Settings)) }
      : { sevenDayInfo: sevenDay, upProps: gain(player, { [ID]: num }) };
  },
};

const settings = () => cfgMgr.getData('NewPlayerInit').inviteCodeRewards.Settings;

/** Guests who have come far enough since the host last asked */
function greetGuests({ playerId, playerData: { inviteInfo } }: Player, context: Context) {
  for (const { host, guest, counts } of invitationsOf(context)) {
    if (host !== playerId || !counts || Object.hasOwn(inviteInfo.inviteOtherUsers, guest)) continue;
    inviteInfo.inviteOtherUsers[guest] = 0;
  }
  return inviteInfo;
}
