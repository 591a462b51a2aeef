import { expect, test, vi } from 'vitest';
import {
  catchRequests,
  changes,
  changesSince,
  checkRoute,
  counts,
  equip,
  gold,
  group,
  hero,
  holdings,
  other,
  type RouteCase,
  rune,
  sent,
  slots,
} from '../../tests/support/routes';
import { managers } from '../core/managers';
import { serverMgr } from './serverMgr';

const heroAndCounts = { upProps: counts, heroData: hero };
const heroAndGold = { ...gold, 'heroes.0': hero };

catchRequests();

test.each<RouteCase>([
  ['makeHeroLevelUp', [0, 2, 50], 'makeHeroLevelUp', { heroPos: 0, upNum: 2, addExp: 50 }, heroAndCounts, heroAndGold],
  ['makeHeroBreachUp', [0], 'makeHeroBreachUp', { heroPos: 0 }, heroAndCounts, heroAndGold],
  [
    'makeHeroStarUp',
    [0, [2], { 9201: 1 }],
    'makeHeroStarUp',
    { heroPos: 0, costHeroes: [2], costProps: { 9201: 1 } },
    { ...heroAndCounts, changeTeams: { 2: group }, delHeroes: [2], upRunes: [rune(0)] },
    { ...heroAndGold, 'groups.2': group, 'heroes.2': null, 'runes.0': rune(0) },
    { upProps: changes, heroData: hero, changeTeams: { 2: group }, delHeroes: [2], upRunes: null },
  ],
  ['makeHeroSkillUp', [0, 1], 'makeHeroSkillUp', { heroPos: 0, skillPos: 1 }, heroAndCounts, heroAndGold],
  [
    'addHeroRuneFix',
    [0, 9150, 3],
    'addHeroRuneFix',
    { heroPos: 0, costProps: { 9150: 3 } },
    heroAndCounts,
    heroAndGold,
    hero,
  ],
  [
    'heroRunesEquip',
    [0, 2, 3],
    'heroRunesEquip',
    { heroPos: 0, runePos: 2, runeDirec: 3 },
    { upHeroes: [other, hero], upRunes: [rune(1)] },
    { 'heroes.0': hero, 'heroes.1': other, 'runes.1': rune(1) },
  ],
  [
    'heroRunesUnwield',
    [0, 3],
    'heroRunesUnwield',
    { heroPos: 0, runeDirec: 3 },
    { heroData: hero, runeData: rune(1) },
    { 'heroes.0': hero, 'runes.1': rune(1) },
  ],
  [
    'makeHeroLocked',
    [0, 1],
    'makeHeroLocked',
    { heroPos: 0, isLocked: 1 },
    { heroData: hero },
    { 'heroes.0': hero },
    hero,
  ],
  [
    'resetHeroSingleAttri',
    [0, 9140],
    'resetHeroSingleAttri',
    { heroPos: 0, useProp: 9140 },
    heroAndCounts,
    heroAndGold,
  ],
  ['resetHeroAllAttris', [0, 9141], 'resetHeroAllAttris', { heroPos: 0, useProp: 9141 }, heroAndCounts, heroAndGold],
  [
    'rebackHeroAttris',
    [0, 'rebackCostTotal'],
    'rebackHeroAttris',
    { heroPos: 0, resetType: 'rebackCostTotal' },
    heroAndCounts,
    heroAndGold,
  ],
  [
    'rebackHeroTalent',
    [0],
    'rebackHeroTalent',
    { heroPos: 0 },
    heroAndCounts,
    heroAndGold,
    { upProps: changes, heroData: hero },
  ],
  ['giveHeroNewTalent', [0, 1151], 'giveHeroNewTalent', { heroPos: 0, usePropID: 1151 }, heroAndCounts, heroAndGold],
  [
    'replaceHeroTalent',
    [0, 2, 1151],
    'replaceHeroTalent',
    { heroPos: 0, talentIndex: 2, newTalent: 1151 },
    { report: { upProps: counts, upHeroes: [hero, other] } },
    heroAndGold,
    { upProps: changes, upHeroes: [hero, other] },
  ],
  [
    'transferHeroAttris',
    [0, 1],
    'transferHeroAttris',
    { heroPos1: 0, heroPos2: 1 },
    { upHeroes: [hero, other] },
    { 'heroes.0': hero, 'heroes.1': other },
  ],
  [
    'turnBackHeroAllTalents',
    [0],
    'turnBackHeroAllTalents',
    { heroPos: 0 },
    { upHeroData: { upHeroes: [hero], upProps: counts } },
    heroAndGold,
    { upHeroes: [hero], upProps: changes },
  ],
  [
    'resetHero',
    [0],
    'resetHero',
    { heroPos: 0 },
    { heroData: hero, upProps: { ...counts, 9902: 200 } },
    { ...heroAndGold, 'PropsBag.9902': 200 },
    { heroData: hero, upProps: changes },
  ],
  [
    'resetHero',
    [0],
    'resetHero',
    { heroPos: 0 },
    { heroData: hero },
    { 'heroes.0': hero },
    { heroData: hero, upProps: [] },
  ],
  [
    'fetchHeroTalent',
    [0, 1, 9160],
    'fetchHeroTalent',
    { heroPos: 0, talentPos: 1, propID: 9160 },
    heroAndCounts,
    heroAndGold,
  ],
  [
    'heroPutEquip',
    [{ heroPos: 0, usePos: 1, equipBagPos: 4 }],
    'heroPutEquip',
    { heroPos: 0, usePos: 1, equipBagPos: 4 },
    { upEquips: [equip(0), null], upHeroes: [hero] },
    { 'equips.0': equip(0), 'heroes.0': hero },
  ],
  [
    'heroOffEquip',
    [{ heroPos: 0, usePos: 1 }],
    'heroOffEquip',
    { heroPos: 0, usePos: 1 },
    { upEquipData: equip(0), upHeroData: hero },
    { 'equips.0': equip(0), 'heroes.0': hero },
  ],
  [
    'energyEquip',
    [{ equipBagPos: 0, aimLevel: 5 }],
    'adjustEquipPowLevel',
    { equipBagPos: 0, aimLevel: 5 },
    { upEquipData: equip(0), upProps: counts },
    { 'equips.0': equip(0), ...gold },
    { upEquipData: equip(0), upProps: changes },
  ],
  [
    'lockEquipByBagPos',
    [{ equipBagPos: 0, isLocked: 1 }],
    'lockEquipByBagPos',
    { equipBagPos: 0, isLocked: 1 },
    { upEquipData: equip(0) },
    { 'equips.0': equip(0) },
  ],
])('Raising heroes: %s%j', (method, args, route, ...rest) =>
  checkRoute(method, args, `heroCultivate.${route}`, ...rest),
);

test.each<RouteCase>([
  [
    'makeRuneLocked',
    [1, true],
    'runeCultivate.makeRuneLocked',
    { runePos: 1, isLocked: true },
    { runeData: rune(1) },
    { 'runes.1': rune(1) },
    rune(1),
  ],
  [
    'strengthRune',
    [1, [2], 800],
    'runeCultivate.strengthRune',
    { runePos: 1, costRunes: [2], costProps: { 9903: 800 } },
    { upProps: counts, runeData: rune(1), deleteRunes: [2] },
    { ...gold, 'runes.1': rune(1), 'runes.2': null },
    rune(1),
  ],
  [
    'createRunes',
    [{ 9170: 4 }],
    'runeCultivate.createRunes',
    { costProps: { 9170: 4 } },
    { upProps: counts, addRunes: [rune(0)], extraRunes: [rune(1)] },
    { ...gold, 'runes.0': rune(0), 'runes.1': rune(1) },
    { upProps: changes, addRunes: [rune(0)], extraRunes: [rune(1)] },
  ],
  ...(['mixAttriJZ', 'mixFlowers'] as const).map(
    (name): RouteCase => [
      name,
      [9130, 6],
      `alchemyHandler.${name}`,
      { propID: 9130, num: 6 },
      { upProps: counts },
      gold,
      { upProps: changes },
    ],
  ),
  [
    'mixTalentJZ',
    [{ 1151: 3 }, 'SR'],
    'alchemyHandler.mixTalentJZ',
    { useProps: { 1151: 3 }, propQuality: 'SR' },
    { upProps: counts },
    gold,
    { upProps: changes },
  ],
  [
    'URTalents2SSR',
    [{ 1151: 3 }],
    'alchemyHandler.URTalents2SSR',
    { useProps: { 1151: 3 } },
    { upProps: counts },
    gold,
    { upProps: changes },
  ],
  [
    'sellHeroes',
    [[2]],
    'captainSellHeroHandle.sellHeroes',
    { sellHeroes: [2] },
    { delHeroes: [2], upProps: counts, upRunes: [rune(0)] },
    { 'heroes.2': null, ...gold, 'runes.0': rune(0) },
    { delHeroes: [2], upProps: changes, upRunes: [rune(0)] },
  ],
  [
    'useBagProp',
    ['9902', 100, 'elf'],
    'playerHandler.useBagProp',
    { propID: '9902', useNum: 100, useParam: 'elf' },
    {
      report: {
        relations: { elf: 5 },
        upProps: { ...counts, 9902: 200 },
        addEquips: [equip(0)],
        addRunes: [rune(0)],
        upHeroes: [hero],
      },
    },
    {
      'NPCaEvents.relations': { elf: 5 },
      'PropsBag.9902': 200,
      'equips.0': equip(0),
      'runes.0': rune(0),
      ...heroAndGold,
    },
    {
      report: {
        relations: { elf: 5 },
        upProps: changes,
        addEquips: [equip(0)],
        addRunes: [rune(0)],
        upHeroes: [hero],
      },
    },
  ],
  [
    'useBagProp',
    [9902, 1, ''],
    'playerHandler.useBagProp',
    { propID: 9902, useNum: 1, useParam: '' },
    { report: { upProps: counts } },
    gold,
    { report: { upProps: changes } },
  ],
])('Runes, alchemy and the bag: %s%j', checkRoute);

test.each<RouteCase>([
  [
    'setGroupTeams',
    [2, 1, slots],
    'GroupsHandler.setGroupTeams',
    { id: 2, index: 1, heroes: slots },
    { changeTeams: { 2: group } },
    { 'groups.2': group },
  ],
  [
    'setGroupTeamsOrder',
    [6, [3, 2, 1]],
    'GroupsHandler.setGroupTeamsOrder',
    { id: 6, order: [3, 2, 1] },
    { upHeroes: [hero], upLineUp: { 6: group } },
    { 'heroes.0': hero, 'groups.6': group },
  ],
  [
    'resetPlayerName',
    ['Goose'],
    'settingHandle.resetPlayerName',
    { playerName: 'Goose' },
    { userInfo: { name: 'Goose', reNameTimes: 1 }, upProps: counts },
    { 'userInfo.name': 'Goose', 'userInfo.reNameTimes': 1, ...gold },
  ],
  [
    'updatePlayerAvatar',
    ['10101', '7'],
    'settingHandle.updatePlayerAvatar',
    { avatar: '10101', avatarFrame: '7' },
    { userInfo: { name: '羽毛笔', reNameTimes: 0, avatar: '10101' } },
    { 'userInfo.avatar': '10101' },
  ],
  [
    'initOriTroop',
    ['geese', { first: { x: 1, y: 1 } }],
    'settingHandle.initOriTroop',
    { oriTroopName: 'geese', pickHeroes: { first: { x: 1, y: 1 } } },
    { addHeroes: [hero], changeTeams: { 1: group }, exploreLineUp: { index: 1, heroes: slots } },
    { 'heroes.0': hero, 'groups.1': group, 'exploreLineUp.heroes': slots },
  ],
  [
    'recordGuiding',
    ['G01', undefined],
    'newPlayerGuiding.recordPlayerGuiding',
    { guidingID: 'G01', value: 1 },
    { newPlayerGuiding: { G01: 1 } },
    { 'newPlayerGuiding.G01': 1 },
  ],
])('The player and the line-ups: %s%j', checkRoute);

test('The exploration team begins its battle anew, and its failure changes nothing', () => {
  const renew = vi.spyOn(managers.OnHook, 'setIsIdleLinUpChange');
  const before = holdings();
  serverMgr.explorationTeam(slots);
  expect([sent.route, sent.paramentData]).toEqual(['gameLogic.GroupsHandler.setExploreTeams', { heroes: slots }]);
  sent.fail?.({ code: 1201 });
  expect(changesSince(before)).toEqual({});
  sent.success?.({ result: { exploreLineUp: { index: 1, heroes: slots }, teamPower: 900 } });
  expect(changesSince(before)).toEqual({ 'exploreLineUp.heroes': slots, 'idle.teamPower': 900 });
  expect(renew).toHaveBeenCalledWith(true);
});
