/** Every kind of battle that fills the screen, with all that surrounds it, as the room to which it belongs tells it. */
import { activityBattle } from './activities/activityBattle';
import { arenaBattle } from './arena/arenaBattle';
import { duelBattle } from './arena/duelBattle';
import { gateBattle } from './campaign/gateBattle';
import { forgeBattle } from './castle/forgeBattle';
import { snowBattle } from './castle/snowBattle';
import { towerBattle } from './castle/towerBattle';
import { treeBattle } from './castle/treeBattle';
import { veinBattle } from './castle/veinBattle';
import { BATTLETYPE } from './core/battleKinds';
import { eventBattle } from './events/eventBattle';
import type { Challenge, ChallengeRules, Fight } from './fights/fight';
import { gameScene } from './shell/gameScene';
import { endlessBattle } from './story/endlessBattle';
import { storyBattle } from './story/storyBattle';
import { unionBattle } from './union/unionBattle';

const battles: Partial<Record<BATTLETYPE, Fight>> = {
  [BATTLETYPE.GATE_BATTLE]: gateBattle,
  [BATTLETYPE.SNOW_BATTLE]: snowBattle,
  [BATTLETYPE.FORGE_BATTLE]: forgeBattle,
  [BATTLETYPE.VEIN_BATTLE]: veinBattle,
  [BATTLETYPE.TREE_BATTLE]: treeBattle,
  [BATTLETYPE.TOWER_BATTLE]: towerBattle,
  [BATTLETYPE.PLAYERS_BATTLE]: arenaBattle,
  [BATTLETYPE.STROY_BATTLE]: storyBattle,
  [BATTLETYPE.ENDLESS_BATTLE]: endlessBattle,
  [BATTLETYPE.ORGANIZE_BATTLE]: eventBattle,
  [BATTLETYPE.ACTIVE_BATTLE]: activityBattle,
  [BATTLETYPE.CONTRACT_BATTLE]: duelBattle,
  [BATTLETYPE.LOOP_BATTLE]: unionBattle,
  [BATTLETYPE.GATE_TEST]: { flee: () => gameScene.clickBtn(undefined, 'main', false) },
};

export const fightOf = (kind: BATTLETYPE): Fight => battles[kind] ?? {};

/** The rules of a battle that begins in the challenge dialog. */
export const rulesOf = ({ intoPage }: Challenge): ChallengeRules =>
  Object.values(battles).find(({ challenge }) => challenge?.intoPage === intoPage)!.challenge!;
