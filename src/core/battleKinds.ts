/** The kinds of battle and the names of the teams in them: line-ups, bags and reports are looked up by these. */

/** The number travels in every battle report. The comment names the enemy's team; the player's own is always `PLAYER`. */
export enum BATTLETYPE {
  /** Idle exploration on the main screen ("idle") */
  IDLE_BATTLE = 0,
  /** A campaign gate of a map ("gate") */
  GATE_BATTLE = 1,
  /** A gate of the snow dungeon ("gate") */
  SNOW_BATTLE = 2,
  /** A gate of the rune dungeon ("gate") */
  FORGE_BATTLE = 3,
  /** A layer of the gold or diamond vein ("vein") */
  VEIN_BATTLE = 4,
  /** A layer of the world tree, fought by three teams in turn ("gate") */
  TREE_BATTLE = 5,
  /** A battle room of the tower ("tower") */
  TOWER_BATTLE = 6,
  /** An arena round against another player's stored team ("player2") */
  PLAYERS_BATTLE = 7,
  /** A gate of the daily story run ("stroy") */
  STROY_BATTLE = 8,
  /** A room of the endless run ("endless") */
  ENDLESS_BATTLE = 9,
  /** A faction battle started from a dialogue ("gate") */
  ORGANIZE_BATTLE = 10,
  /** A battle of a time-limited activity ("vein") */
  ACTIVE_BATTLE = 11,
  /** A friend duel against another player's team ("player2") */
  CONTRACT_BATTLE = 12,
  /** The adventurers' union boss ("union") */
  LOOP_BATTLE = 13,
  /** A battle built from the test configuration ("gate") */
  GATE_TEST = 99,
}

/** Arena rounds and friend duels, fought between two players' teams. */
export const isDuel = (kind: BATTLETYPE): boolean =>
  kind === BATTLETYPE.PLAYERS_BATTLE || kind === BATTLETYPE.CONTRACT_BATTLE;

export enum TEAMNAME {
  /** The player's own side */
  PLAYER = 'player',
  /** The opposing player in the arena and the friend duel */
  PLAYER2 = 'player2',
  GATE = 'gate',
  TOWER = 'tower',
  STROY = 'stroy',
  IDLE = 'idle',
  VEIN = 'vein',
  ENDLESS = 'endless',
  UNION = 'union',
}
