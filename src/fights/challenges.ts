/** The kinds of battle that begin in the challenge dialog: who fights, what it costs, and how the battle opens. */
import type { BattleEntry } from '../battle/host';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { CURRENCY_ID } from '../core/constants';
import type { GateData } from '../core/gateData';
import { localStorageMgr } from '../core/localStorageMgr';
import { managers, type Reply } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { gateIndex } from '../core/store/mapProgress';
import { serverMgr } from '../net/serverMgr';

type ChallengeKind = 'gate' | 'dialog' | 'forge' | 'snow' | 'tree' | 'vein' | 'tower' | 'active_single';

/** What the dialog is opened with. */
export interface Challenge {
  intoPage: ChallengeKind;
  /**
   * A gate's number from 1, the layer of the snow dungeon from 0 or that of the tower, a room of the rune dungeon, a row of
   * `OrganizeBattles`, or an activity's battle
   */
  gateNum?: number;
  /** The campaign's map, and the gate's enemies */
  mapIDNum?: number | string;
  enemiesInof?: GateData | null;
}

/** Passes a battle without fighting it, once its layer was won before. */
interface Sweep {
  isOffered(challenge: Challenge): boolean;
  /** What keeps the player from it now */
  refusal(): string | null;
  ask(challenge: Challenge, success: Reply, failure: Reply): void;
}

interface Kind {
  /** One team, or three that fight in turn */
  teams: 'single' | 'three';
  /** Vigour, as the dialog shows it */
  cost?(): number;
  sweep?: Sweep;
  /** What keeps the player from the battle */
  refusal?(): string | null;
  /** Has the server open the battle, whose id is its seed; other battles just begin */
  open?(challenge: Challenge, group: number, success: Reply, failure: Reply): void;
  /** What the player hears when the server refuses */
  refused?: string;
  /** What the battle is fought with; the tower has none yet */
  enter?(challenge: Challenge, battleID: number): BattleEntry;
}

const ORGANIZE_SEED = 4500;
const VEIN_COST = 40;
const GONE = '关卡怪物异常消失，请退出后重试！';
const TIRED = '体力不足!';

const settings = () => cfgMgr.getData('dungeonSettings');

export const challenges: Record<ChallengeKind, Kind> = {
  gate: {
    teams: 'single',
    open: ({ gateNum = 1, mapIDNum }, group, ...answer) =>
      serverMgr.startChallengeGate(group, Number(mapIDNum), gateIndex(mapIDNum!, gateNum - 1), ...answer),
    refused: GONE,
    enter: ({ gateNum = 1, mapIDNum, enemiesInof }, randomSeed) => ({
      battleType: BATTLETYPE.GATE_BATTLE,
      randomSeed,
      mapID: Number(mapIDNum),
      gateNum: gateNum - 1,
      gateConfig: enemiesInof,
      diff: localStorageMgr.getLocal_mapDiffcultState(),
    }),
  },

  dialog: {
    teams: 'single',
    enter: ({ gateNum }) => ({ battleType: BATTLETYPE.ORGANIZE_BATTLE, randomSeed: ORGANIZE_SEED, gateNum }),
  },

  active_single: {
    teams: 'single',
    enter({ gateNum }) {
      const { ActivitysMgr } = managers;
      ActivitysMgr.nowChallengeing();
      return {
        battleType: BATTLETYPE.ACTIVE_BATTLE,
        randomSeed: Math.round(10000 * Math.random()),
        gateNum,
        gateConfig: ActivitysMgr.getActivityGateConfig(gateNum!),
      };
    },
  },

  forge: {
    teams: 'single',
    open: ({ gateNum }, group, ...answer) => serverMgr.starChallengeRuneGate(group, gateNum!, ...answer),
    refused: GONE,
    enter: ({ gateNum }, randomSeed) => ({ battleType: BATTLETYPE.FORGE_BATTLE, randomSeed, gateNum }),
  },

  snow: {
    teams: 'single',
    sweep: {
      isOffered: ({ gateNum = 0 }) => dataMgr.getSnowDungeon().nowLayer > gateNum,
      refusal() {
        const { dailyChallengeTimes } = settings().snowDungeon.Settings;
        return dataMgr.getSnowDungeon().todayChallenge >= dailyChallengeTimes ? '已超过最大挑战次数' : null;
      },
      ask: ({ gateNum }, ...answer) => serverMgr.mopUpSnowGate(gateNum!, ...answer),
    },
    open: ({ gateNum }, group, ...answer) => serverMgr.snowChallenge(group, gateNum!, ...answer),
    refused: '在雪山迷失了方向',
    enter: ({ gateNum }, randomSeed) => ({ battleType: BATTLETYPE.SNOW_BATTLE, randomSeed, gateNum }),
  },

  tree: {
    teams: 'three',
    cost: () => settings().treeDungeon.Settings.costVigours,
    refusal() {
      if (dataMgr.judgeThreeLineUpIsEmpty(BATTLETYPE.TREE_BATTLE)) return '请确认三个阵容上都有英雄';
      return dataMgr.getPowerNum() < settings().treeDungeon.Settings.costVigours ? TIRED : null;
    },
    open(_challenge, group, ...answer) {
      managers.treeMgr.resetBatleTeamIndex();
      managers.treeMgr.resetBattleTime();
      serverMgr.treeDungeonStartBattle(managers.treeMgr.getChallengeIndex(), group, ...answer);
    },
    enter(_challenge, randomSeed) {
      managers.treeMgr.setBattleRandomSeed(randomSeed);
      return { battleType: BATTLETYPE.TREE_BATTLE, randomSeed };
    },
  },

  vein: {
    teams: 'three',
    cost: () => VEIN_COST,
    sweep: {
      isOffered: () => managers.veinMgr.getChallengeLayer() === 0 && bestVeinLayer() > 0,
      refusal() {
        const costs = settings().goldVein.Settings.costPower!.slice(0, bestVeinLayer() + 1);
        const cost = costs.reduce((sum, each) => sum + each, 0);
        return dataMgr.getPropNumById(CURRENCY_ID.VIGOUR) < cost ? TIRED : null;
      },
      ask: (_challenge, ...answer) => managers.veinMgr.mopUpVein(...answer),
    },
    refusal: chooseVeinTeam,
    enter: () => ({ battleType: BATTLETYPE.VEIN_BATTLE }),
  },

  tower: { teams: 'three' },
};

/** The best layer of the vein that the player looks at. */
function bestVeinLayer(): number {
  const { goldLayer, diamondLayer } = dataMgr.getVeinDungeon();
  return managers.veinMgr.getBattleType() === 'gold' ? goldLayer : diamondLayer;
}

/** Lets the first team fight that still can; the others' turns are over. */
function chooseVeinTeam(): string | null {
  const { veinMgr } = managers;
  const { order, teams } = dataMgr.getTeam(BATTLETYPE.VEIN_BATTLE, dataMgr.getEditTeamsNum(BATTLETYPE.VEIN_BATTLE));
  const lives = (team: number) => dataMgr.judgeLineUpIsAlive(teams.find((each) => each?.index === team));
  const place = order.findIndex(lives);
  if (place < 0) return '请配置阵容!!';
  veinMgr.resetBatleTeamIndex();
  for (let passed = 0; passed < place; passed++) veinMgr.addBatleTeamIndex();
  dataMgr.setEditOrderNum(BATTLETYPE.VEIN_BATTLE, order[place]!);
  return null;
}
