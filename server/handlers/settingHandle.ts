/** A player's name, picture and first troop. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { HANDBOOK_STATES } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { HeroRecord, LineUpSlot } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { PlacedHero } from '../../src/core/store/rows';
import { toolMgr } from '../../src/core/toolMgr';
import { addHero, countOf, DIAMONDS, heroIndex, spend } from '../bags';
import type { Player } from '../player';
import { insist } from '../refusal';
import { entryAt } from '../requests';
import type { Family } from './family';
import { markLineUps, readSlots, teamPower } from './GroupsHandler';

const MOST_WIDTH = 16;
const PICKED_HEROES = 3;

export const settingHandle: Family<'settingHandle'> = {
  resetPlayerName(player, { playerName }) {
    const userInfo = player.playerData.userInfo!;
    insist(typeof playerName === 'string');
    const name = playerName.trim();
    insist(name && toolMgr.textWidth(name) <= MOST_WIDTH && !/\p{Cc}/u.test(name));
    const costs = cfgMgr.getData('NewPlayerInit').initUserName.Settings.resetNameCost;
    const upProps = spend(player, { [DIAMONDS]: costs[Math.min(userInfo.reNameTimes, costs.length - 1)] });
    Object.assign(userInfo, { name, reNameTimes: userInfo.reNameTimes + 1 });
    return { userInfo, upProps };
  },

  /** Pictures are those of heroes whom the player has met, and those that he owns; frames are free. */
  updatePlayerAvatar(player, { avatar, avatarFrame }) {
    const { avatar: pictures, avatarFrame: frames } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings;
    const [picture, frame] = [Number(avatar), Number(avatarFrame)];
    const isMet = dataMgr.getHeroBookHookByID(picture) !== HANDBOOK_STATES.LOCKED;
    const isFirst = picture === pictures.default;
    insist(isFirst || (pictures.common.includes(picture) && (isMet || countOf(player, picture) > 0)));
    insist([frames.default, ...frames.special].includes(frame));
    const userInfo = player.playerData.userInfo!;
    Object.assign(userInfo, { avatar: String(picture), avatarFrame: String(frame) });
    return { userInfo };
  },

  /** The chosen troop becomes group 1; two given and three picked heroes go exploring. */
  initOriTroop(player, { oriTroopName, pickHeroes }, { now }) {
    const { playerData } = player;
    const { initOriTroop, initHeroes, initExploreHeroes } = cfgMgr.getData('NewPlayerInit');
    const picked = Object.entries((pickHeroes ?? {}) as Record<string, { x: number; y: number }>);
    insist(playerData.NEW_PLAYER && picked.length === PICKED_HEROES);
    const troop = entryAt(initOriTroop.Settings, oriTroopName).map((hero) => place(player, hero));
    const explorers = [
      ...initHeroes.Settings.heroes,
      ...picked.map(([key, { x, y }]) => ({ ...entryAt(initExploreHeroes.Settings, key), x, y })),
    ].map((hero) => place(player, hero));
    playerData.groups[1].teams[0].heroes = troop.map(({ slot }) => slot);
    playerData.exploreLineUp.heroes = readSlots(
      player,
      explorers.map(({ slot }) => slot),
    );
    playerData.idle.teamPower = teamPower(player, playerData.exploreLineUp);
    playerData.NEW_PLAYER = false;
    player.notes.waveTime = now;
    markLineUps(player);
    return {
      addHeroes: [...troop, ...explorers].map(({ hero }) => hero),
      changeTeams: { 1: playerData.groups[1] },
      exploreLineUp: playerData.exploreLineUp,
    };
  },
};

function place(player: Player, given: PlacedHero): { hero: HeroRecord; slot: LineUpSlot } {
  const hero = addHero(player, heroMgr.getGivenHero(given));
  return { hero, slot: { pos: hero.b[heroIndex.bagPos], x: given.x, y: given.y } };
}
