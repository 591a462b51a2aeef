/** What the game server answers in the game: a family of handlers for each part of it. */
import { CODES } from '../../src/net/codes';
import { countDeeds } from '../deeds';
import { type Context, comeToNow, computeFor, type Player } from '../player';
import { refuse } from '../refusal';
import { achiveHandler } from './achiveHandler';
import { alchemyHandler } from './alchemyHandler';
import { arenaMasterHandler } from './arenaMasterHandler';
import { arenaPlayerHandle } from './arenaPlayerHandle';
import { callHeroesHotel } from './callHeroesHotel';
import { captainSellHeroHandle } from './captainSellHeroHandle';
import { endlessDHandler } from './endlessDHandler';
import type { Families, Handler } from './family';
import { GroupsHandler } from './GroupsHandler';
import { goblinShopHandler } from './goblinShopHandler';
import { handbookHandle } from './handbookHandle';
import { heroCultivate } from './heroCultivate';
import { idleHandle } from './idleHandle';
import { inviteCodeHandler } from './inviteCodeHandler';
import { loopDHandler } from './loopDHandler';
import { mailGiftCodeHandle } from './mailGiftCodeHandle';
import { mapGatesHandler } from './mapGatesHandler';
import { newPlayerGuiding } from './newPlayerGuiding';
import { organizeEventHandle } from './organizeEventHandle';
import { playerHandler } from './playerHandler';
import { rechargeHandle } from './rechargeHandle';
import { runeCultivate } from './runeCultivate';
import { runeDungeonHandle } from './runeDungeonHandle';
import { settingHandle } from './settingHandle';
import { snowDungeonHandler } from './snowDungeonHandler';
import { storyDungeonHandler } from './storyDungeonHandler';
import { TowerHandle } from './TowerHandle';
import { taskshandler } from './taskshandler';
import { treeDungeonHandle } from './treeDungeonHandle';
import { veinDungeonHandler } from './veinDungeonHandler';
import { worldMasterHandler } from './worldMasterHandler';

/** By the second word of the route; the third is the method. */
export const families: Families = {
  achiveHandler,
  alchemyHandler,
  arenaMasterHandler,
  arenaPlayerHandle,
  callHeroesHotel,
  captainSellHeroHandle,
  endlessDHandler,
  goblinShopHandler,
  GroupsHandler,
  handbookHandle,
  heroCultivate,
  idleHandle,
  inviteCodeHandler,
  loopDHandler,
  mailGiftCodeHandle,
  mapGatesHandler,
  newPlayerGuiding,
  organizeEventHandle,
  playerHandler,
  rechargeHandle,
  runeCultivate,
  runeDungeonHandle,
  settingHandle,
  snowDungeonHandler,
  storyDungeonHandler,
  TowerHandle,
  taskshandler,
  treeDungeonHandle,
  veinDungeonHandler,
  worldMasterHandler,
};

export function answer(player: Player, route: string, record: any, context: Context): object {
  const [, name, method] = route.split('.');
  const family = Object.hasOwn(families, name) && families[name as keyof typeof families];
  if (!family || !Object.hasOwn(family, method)) refuse(CODES.ERROR_UNKNOW_MSG);
  comeToNow(player, context.now);
  computeFor(player, context.now);
  const reply = (family as Record<string, Handler>)[method](player, record ?? {}, context);
  countDeeds(player, `${name}.${method}`, record ?? {}, reply, context.now);
  return reply;
}
