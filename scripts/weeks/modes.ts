/** Plays everything that lies beside the road, and takes what it brings. */
import { isAway } from '../../server/bags';
import { describeBattle } from '../../server/battles';
import { findFight, judgeFight } from '../../server/recordedFights';
import { replayHost } from '../../src/battle/replayHost';
import { isShown, roomsOf } from '../../src/castle/towerRules';
import { BATTLETYPE, TEAMNAME } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { ROOMTYPE, TOWERROOMSTATE } from '../../src/core/constants';
import { zipTool } from '../../src/core/gateData';
import { managers, type ReplayReport } from '../../src/core/managers';
import type { HeroRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import { bestPass, lastChapter, readPass } from '../../src/story/chapters';
import { isAnybodyLeft } from '../../src/story/runs';
import { adUnionMgr } from '../../src/union/adUnionMgr';
import { chooseCompany, explore, field, fightOn } from '../runs';
import {
  ask,
  clock,
  context,
  data,
  fightOut,
  goods,
  has,
  heroes,
  isOpen,
  pass,
  player,
  random,
  reportOf,
  watch,
} from './life';
import { posOf, splitTeam } from './team';

/** The group of three teams that fights wherever three are asked for */
const THREE_TEAMS = 6;
/** Seconds for three teams on the world tree, or in the arena */
const THREE_BATTLES = 90;
/** Vigour that stays for what comes to the door */
const RESERVE = 40;

/** As long as more time is left than is kept. Those that rest for a day, or for ever, refuse. */
export function playModes(kept: number): void {
  const modes: [feature: string, play: () => void][] = [
    ['loop', serveUnion],
    ['tree', climbTree],
    ['vein', dig],
    ['story', readStory],
    ['arena', fightArena],
    ['tower', climbTower],
    ['snow', climbSnow],
    ['forge', searchRunes],
    ['story', goEndless],
  ];
  for (const [feature, play] of modes) if (isOpen(feature) && clock.left > kept) play();
}

// With one team

const local = (kind: BATTLETYPE) => ({ battleID: 1 + Math.floor(1e5 * random()), kind, gateID: 0, groupID: 1 });

function dig(): void {
  ask('veinDungeonHandler.veinUpdateWeekly');
  const { veinDungeon } = data;
  const rows = Object.values(cfgMgr.getData('Vein'));
  while (has(goods.vigour) > RESERVE && veinDungeon.diamonds > 0) {
    const layer = veinDungeon.diamondLayer + 1;
    const enemies = rows[layer] && zipTool.fixGateData(rows[layer].Enemy)!;
    if (!enemies || !fightOut(local(BATTLETYPE.VEIN_BATTLE), enemies).isWin) break;
    if (!ask('veinDungeonHandler.veinDiamondChallenge', { layer, battleResult: 'win' })) return;
  }
  while (has(goods.vigour) > RESERVE && ask('veinDungeonHandler.mopUpVeinDiamond'));
}

function climbSnow(): void {
  const { nowLayer: layer } = data.snowDungeon;
  if (has(goods.vigour) <= RESERVE || !ask('snowDungeonHandler.snowChallenge', { groupID: 1, layer })) return;
  const battle = player.notes.battle!;
  ask('snowDungeonHandler.snowBattleResult', { battleReport: reportOf(battle, fightOut()) });
}

function searchRunes(): void {
  const { towerGates, vigourCosts } = cfgMgr.getData('RuneSettings').RuneDungeon.Settings;
  while (has(goods.vigour) > RESERVE + vigourCosts[0]) {
    const roomID = towerGates[data.runeDungeon.nowLayer - 1][0];
    if (!ask('runeDungeonHandle.starChallengeRuneGate', { groupID: 1, roomID })) return;
    const battle = player.notes.battle!;
    const fought = fightOut();
    ask('runeDungeonHandle.runeDungeonResult', {
      battleReport: reportOf(battle, fought),
      costVigour: vigourCosts.findLast((cost) => cost < has(goods.vigour) - RESERVE),
    });
    if (!fought.isWin) return;
    ask('runeDungeonHandle.goHigherLayer');
  }
}

// Runs

const expedition = (company: HeroRecord[]) => Object.fromEntries(company.map((hero) => [posOf(hero), 1 as const]));

function readStory(): void {
  ask('storyDungeonHandler.newStoryDungeon');
  const { storyDungeon } = data;
  const chapter = Math.min(readPass(bestPass(storyDungeon)).chapter, lastChapter());
  const { heroSpaceLimit } = cfgMgr.getData('dungeonSettings').storyDungeon.Settings;
  const company = chooseCompany(heroes(), heroSpaceLimit[chapter - 1]);
  if (!ask('storyDungeonHandler.enterStoryDungeon', { chapter, heroes: expedition(company) })) return;
  for (let lost = 0; lost < 2 && isAnybodyLeft(storyDungeon.heroes); ) {
    while (storyDungeon.newBuffs.length > 0) ask('storyDungeonHandler.getStoryDunBuff', { chooseIndex: 0 });
    const slots = field(company, storyDungeon.heroes!, dataMgr.getTeamSpace(BATTLETYPE.STROY_BATTLE)[0]);
    if (!ask('storyDungeonHandler.startStoryBattle', { selfTeamInfo: { heroes: slots } })) break;
    const { fought, battleReport } = fightOn(player);
    watch(fought);
    ask('storyDungeonHandler.reportStoryBattle', { battleReport: battleReport as never });
    lost = fought.isWin ? 0 : lost + 1;
  }
  ask('storyDungeonHandler.closeStoryAndAward');
  storyDungeon.chapterAwards.forEach((_, i) => ask('storyDungeonHandler.gainChapterAwards', { chapter: i + 1 }));
}

function goEndless(): void {
  ask('endlessDHandler.weekRefreshEndlessD');
  const run = data.endlessDungeon!;
  const { endlessDungeon } = cfgMgr.getData('EndlessSettings');
  if (run.openTimes >= 3 || (data.storyDungeon.topPass ?? 0) < endlessDungeon.Settings.topPass[0]) return;
  explore(
    player,
    (method, request) => ask(`endlessDHandler.${method}` as 'endlessDHandler.enterEndlessD', request as never),
    watch,
  );
  ask('endlessDHandler.gainEndlessD');
  for (const techID of Object.keys(cfgMgr.getData('EndlessTech'))) ask('endlessDHandler.upEndLessDTech', { techID });
}

// With three teams

function climbTree(): void {
  splitTeam(THREE_TEAMS);
  const { gateStars } = data.treeDungeon;
  for (let isWon = true; isWon && has(goods.vigour) > RESERVE; ) {
    const gateInfo = gateStars.length;
    if (!ask('treeDungeonHandle.treeDungeonStartBattle', { gateInfo, groupID: THREE_TEAMS })) break;
    const battle = player.notes.battle!;
    // As another client would fight it again
    let told: ReplayReport | undefined;
    managers.serverMgr.notifyHelpCal = (...report: ReplayReport) => void (told = report);
    replayHost.replay(describeBattle(player, battle));
    pass(THREE_BATTLES);
    const stars = Number(told?.[4] ?? -1);
    isWon = stars >= 0;
    const fought = { isWin: isWon, bEndSeed: 1 };
    ask('treeDungeonHandle.treeDungeonBattle', { battleReport: reportOf(battle, fought as never, stars) });
  }
  ask('treeDungeonHandle.treeDungeonCalStarRewards');
}

function fightArena(): void {
  splitTeam(THREE_TEAMS);
  ask('arenaPlayerHandle.updateArenaInfo');
  ask('arenaPlayerHandle.getHistoryArenaAwards');
  ask('arenaPlayerHandle.getLastWeekAwards');
  ask('arenaPlayerHandle.getLastSeasonAwards');
  const { cost } = cfgMgr.getData('ArenaSetting').arenaChallengeCost.Settings;
  while (!cost[data.newArenaInfo.challengeTimes] && data.newArenaInfo.challengeTimes < cost.length) {
    if (!ask('arenaPlayerHandle.findArenaEnemy')) return;
    if (!ask('arenaPlayerHandle.startArenaBattle', { groupID: THREE_TEAMS })) return;
    const { id, opponent } = player.notes.arena!.fight!;
    const winner = judgeFight(context, findFight(context, id), id, player.playerId, opponent.playerId);
    pass(THREE_BATTLES);
    const battle = { ...local(BATTLETYPE.PLAYERS_BATTLE), battleID: id.seed };
    const report = { result: winner, bEndSeed: 1 };
    ask('arenaPlayerHandle.reportArenaBattle', { battleReport: { ...reportOf(battle, report as never), report } });
  }
}

function climbTower(): void {
  splitTeam(THREE_TEAMS);
  const { tower } = data;
  const towerLayer = Math.max(...Object.keys(tower.layers).map(Number));
  if (!ask('TowerHandle.enterTower', { towerLayer, groupID: THREE_TEAMS })) return;
  for (let isGoing = true; isGoing; ) {
    const layer = tower.nowLayer;
    const isWaiting = (id: string) => dataMgr.getRoomStateByID(layer, id) !== TOWERROOMSTATE.todayPass;
    const open = Object.keys(roomsOf(layer)).filter((id) => isWaiting(id) && isShown(layer, id));
    const passed = open.filter(passRoom);
    const up = passed.find((id) => cfgMgr.getData('Towers')[layer].NextLayer[id]);
    isGoing = passed.length > 0 && (!up || !!ask('TowerHandle.enterNextLayer', { layer, roomID: up }));
  }
}

function passRoom(roomID: string): boolean {
  const { Type, Event } = cfgMgr.getData('Room')[roomID];
  const life = ({ heroes: slots }: { heroes: { hp?: number }[] }) => slots.reduce((all, { hp = 0 }) => all + hp, 0);
  const { teams } = data.tower.towerLineUps[1];
  const team = teams.toSorted((a, b) => life(b) - life(a))[0];
  const teamID = team.index!;
  if (life(team) === 0 || (Type.includes(ROOMTYPE.battle) && !winRoom(roomID, teamID))) return false;
  if (Type.includes(ROOMTYPE.talk))
    ask('TowerHandle.towerChooseTalkResult', { talkID: Event!, chooseIndex: 0, teamID });
  return !!ask('TowerHandle.passRoom', { roomID, teamID });
}

function winRoom(roomID: string, teamID: number): boolean {
  if (!ask('TowerHandle.enterBattle', { roomID, teamID })) return false;
  const battle = player.notes.battle!;
  const fought = fightOut();
  const ours = fought.heroes.filter(({ team }) => team === TEAMNAME.PLAYER);
  const theirs = fought.heroes.filter((hero) => !ours.includes(hero));
  const { heroes: slots } = data.tower.towerLineUps[1].teams.find(({ index }) => index === teamID)!;
  const standing = slots.filter(({ hp }) => hp! > 0);
  const hpOf = (slot: (typeof slots)[0]) => Math.min(100, ours[standing.indexOf(slot)]?.hp ?? 0);
  ask('TowerHandle.reportTowerBattle', {
    battleReport: reportOf(battle, fought),
    heroesInfo: slots.map((slot) => ({ ...slot, hp: hpOf(slot) })),
    enemyInfo: fought.isWin ? null : { wave: 1, hpList: theirs.map(({ hp }) => Math.min(100, hp)) },
  } as never);
  return fought.isWin;
}

// The union

/** What its badges buy, the best first */
const WARES = [5, 6, 11, 8, 1, 2];

function serveUnion(): void {
  ask('loopDHandler.initPlayerLoopD', {});
  data.loopD!.missions.forEach((_, missionIndex) => {
    ask('loopDHandler.compeleLoopMission', { missionIndex });
    const { ID, ASK, startT } = data.loopD!.missions[missionIndex];
    if (startT) return;
    const met = (team: HeroRecord[]) =>
      adUnionMgr.getHeroSatisfyConditions(team, ASK).filter(({ result }) => result).length;
    const free = heroes().filter((hero) => !isAway(player, posOf(hero)));
    const sent: HeroRecord[] = [];
    const helps = (hero: HeroRecord) =>
      adUnionMgr.getHeroSatisfyConditions([hero], ASK).filter(({ nowNum }) => nowNum > 0).length;
    for (const hero of free.sort((a, b) => helps(b) - helps(a)).slice(0, 6)) sent.push(hero);
    const doLevel = met(sent);
    if (doLevel > 0)
      ask('loopDHandler.startLoopMission', {
        missionIndex,
        missionID: ID,
        heroes: sent.map(posOf),
        doLevel,
        timePlus: 1,
      });
  });
  ask('loopDHandler.gainDailyMissionNumAward', {});
  fightBoss();
  for (const goodID of WARES) while (ask('loopDHandler.LoopDShopBuy', { goodID, buyNum: 1 }));
}

function fightBoss(): void {
  const { BOSS, loopEntrance } = cfgMgr.getData('LoopSettings').loopBoss.Settings;
  const level = Math.min(Object.keys(loopEntrance).length, data.loopD!.BOSSLevel + 1);
  while (Object.entries(loopEntrance[level]).every(([ticket, count]) => has(ticket) >= count)) {
    const week = Math.floor(clock.now / 604_800_000) % BOSS.length;
    adUnionMgr.setBowBossID(BOSS[week][level - 1]);
    const enemies = zipTool.fixGateData(cfgMgr.getData('LoopGates')[BOSS[week][level - 1]].Enemy)!;
    const { isWin } = fightOut(local(BATTLETYPE.LOOP_BATTLE), enemies);
    if (!ask('loopDHandler.challengeBOSS', { level, result: isWin ? 'win' : 'lose', plusTimes: 1 }) || !isWin) return;
  }
}
