/** Who is a guest, and who invites others. The server goes by the same. */
import { MAP_DIFFCULTY_STATES } from '../core/constants';
import { isChapterDone } from '../core/store/mapProgress';

const GUEST_MAP = 5040;
const HOST_MAP = 5081;

const isThrough = (map: number): boolean => isChapterDone(map, MAP_DIFFCULTY_STATES.EASY);

/** A guest has come far enough to count for his host. */
export const countsAsGuest = (): boolean => isThrough(GUEST_MAP);

/** Who has come so far needs no invitation any more. */
export const isPastInvitations = (): boolean => isThrough(HOST_MAP);
