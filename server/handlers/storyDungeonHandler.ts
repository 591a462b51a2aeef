/** The daily story run: heroes chosen once go through chapters of ten gates, as hurt as each battle leaves them. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { BeatenEnemy, StoryRecord } from '../../src/core/store/playerData';
import { getLatestReset } from '../../src/core/store/runs';
import { sum } from '../../src/core/sum';
import { bestPass, chapterRow, lastChapter, readPass, STAGES, settledGates } from '../../src/story/chapters';
import { addHero, addUp, DIAMONDS, gain, heroAt, spend } from '../bags';
import { closeRunBattle, fleeRunBattle, openRunBattle, readExpedition } from '../battles';
import { pick, pickWeighted } from '../chances';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import { noteFielded, noteRank } from '../strangers';
import type { Family } from './family';
import { readSlots, rowOf } from './GroupsHandler';

const KIND = BATTLETYPE.STROY_BATTLE;
const OFFERED = 3;
/** Wins in a chapter after which buffs are offered */
const OFFERS = [3, 6, 9];
/** How often buffs of each quality come */
const RARITY = [36, 30, 20, 10, 4];
/** The room that mirrors the player's own team: it stands in no table */
const MIRROR = { pass: 2009, room: 2013 };

const settings = () => cfgMgr.getData('dungeonSettings').storyDungeon.Settings;

export const storyDungeonHandler: Family<'storyDungeonHandler'> = {
  /** Settles what an earlier day left open. A device whose clock is ahead asks too soon, and its player goes on. */
  newStoryDungeon(player) {
    const { storyDungeon } = player.playerData;
    if (isOpen(storyDungeon) && storyDungeon.lastEnterTime! > getLatestReset()) return { storyDungeon };
    const rewards = isOpen(storyDungeon) ? settle(player) : {};
    storyDungeon.lastAwardTime = storyDungeon.lastEnterTime ?? 0;
    return { storyDungeon, ...rewards };
  },

  enterStoryDungeon(player, { chapter, heroes }, context) {
    const { storyDungeon } = player.playerData;
    const reached = readPass(bestPass(storyDungeon)).chapter;
    insist(dataMgr.getNewEnterStory() && wholeNumber(chapter) <= Math.min(reached, lastChapter()));
    Object.assign(storyDungeon, {
      heroes: readExpedition(player, heroes, settings().heroSpaceLimit[chapter - 1]),
      buffs: [],
      newBuffs: [],
      reBuffTimes: 0,
      lastEnterTime: context.now,
    });
    goTo(player, 100 * chapter, context);
    noteRank(player);
    return { storyDungeon };
  },

  startStoryBattle(player, { selfTeamInfo }, context) {
    const { storyDungeon } = player.playerData;
    const { todayPass, newBuffs, buffs, enemyInfo } = storyDungeon;
    insist(isOpen(storyDungeon) && newBuffs.length === 0 && enemyInfo && readPass(todayPass).won < STAGES);
    const slots = readSlots(player, selfTeamInfo?.heroes);
    insist(slots.length > 0 && slots.every(({ pos }) => storyDungeon.heroes![pos] > 0));
    insist(sum(slots.map(({ pos }) => rowOf(heroAt(player, pos)).Space)) <= dataMgr.getTeamSpace(KIND)[0]);
    const heroes = slots.map((slot) => ({ ...slot, hp: storyDungeon.heroes![slot.pos] }));
    noteFielded(
      player,
      slots.map(({ pos }) => pos),
    );
    const { battleID } = openRunBattle(player, context, { kind: KIND, gateID: todayPass!, enemyInfo, heroes, buffs });
    return { battleID };
  },

  reportStoryBattle(player, { battleReport }, context) {
    const { storyDungeon } = player.playerData;
    const { isWin, heroes, enemies } = closeRunBattle(player, battleReport, KIND, context);
    Object.assign(storyDungeon.heroes!, heroes);
    if (isWin) goOn(player, context);
    else storyDungeon.enemyInfo!.info = { hpList: enemies };
    noteRank(player);
    return { storyDungeon };
  },

  /** Whoever gives up pays with half of the life that his team has left. */
  quitStoryBattle(player, { battleID }) {
    const { storyDungeon } = player.playerData;
    const heroes = storyDungeon.heroes!;
    for (const pos of fleeRunBattle(player, battleID, KIND)) heroes[pos] = Math.ceil(heroes[pos] / 2);
    return { storyDungeon };
  },

  getStoryDunBuff({ playerData: { storyDungeon } }, { chooseIndex }) {
    const chosen = storyDungeon.newBuffs[wholeNumber(chooseIndex, 0)];
    insist(chosen);
    storyDungeon.buffs.push(chosen);
    storyDungeon.newBuffs = [];
    return { storyDungeon };
  },

  refreshStoryDunBuff(player, _request, context) {
    const { storyDungeon } = player.playerData;
    const cost = settings().costDiamond[storyDungeon.reBuffTimes];
    insist(storyDungeon.newBuffs.length > 0 && cost !== undefined);
    const upProps = spend(player, { [DIAMONDS]: cost });
    storyDungeon.reBuffTimes++;
    storyDungeon.newBuffs = offerBuffs(storyDungeon, context);
    return { storyDungeon, upProps };
  },

  closeStoryAndAward(player) {
    const { storyDungeon } = player.playerData;
    insist(isOpen(storyDungeon));
    return { storyDungeon, ...settle(player) };
  },

  /** For the first time that a chapter was read to its end. */
  gainChapterAwards(player, { chapter }) {
    const { storyDungeon } = player.playerData;
    const { chapter: reached, won } = readPass(bestPass(storyDungeon));
    insist(wholeNumber(chapter) < reached || (chapter === reached && won === STAGES));
    insist(storyDungeon.chapterAwards[chapter - 1] === 0);
    const { props, heroes } = chapterRow(chapter)!.passRewards;
    const addHeroes = heroes.map(({ data }) => addHero(player, heroMgr.getGivenHero(data)));
    storyDungeon.chapterAwards[chapter - 1] = 1;
    return { storyDungeon, report: { upProps: gain(player, props), addHeroes } };
  },
};

/** A run was entered, and isn't settled. */
const isOpen = ({ lastEnterTime, lastAwardTime }: StoryRecord): boolean =>
  !!lastEnterTime && lastEnterTime !== lastAwardTime;

function settle(player: Player) {
  const { playerData, notes } = player;
  const { storyDungeon } = playerData;
  storyDungeon.lastAwardTime = storyDungeon.lastEnterTime;
  storyDungeon.newBuffs = [];
  if (notes.battle?.kind === KIND) delete notes.battle;
  return { upProps: gain(player, addUp(...settledGates(storyDungeon.todayPass))), addHeroes: [], addRunes: [] };
}

/** The gate is won. What was chosen on the way ends with its chapter. */
function goOn(player: Player, context: Context): void {
  const { storyDungeon } = player.playerData;
  const { chapter, won } = readPass(storyDungeon.todayPass! + 1);
  const isDone = won === STAGES;
  if (isDone) storyDungeon.buffs = [];
  if (OFFERS.includes(won)) storyDungeon.newBuffs = offerBuffs(storyDungeon, context);
  goTo(player, 100 * chapter + won + (isDone && chapter < lastChapter() ? 90 : 0), context);
}

function goTo(player: Player, pass: number, context: Context): void {
  const { storyDungeon } = player.playerData;
  storyDungeon.todayPass = pass;
  storyDungeon.topPass = bestPass(storyDungeon);
  storyDungeon.enemyInfo = meetEnemies(pass, storyDungeon.enemyInfo, context);
  const { chapter } = readPass(storyDungeon.topPass);
  for (let i = 0; i < chapter; i++) storyDungeon.chapterAwards[i] ??= 0;
}

/** Who waits at a gate: one of the chapter's rooms, but not the last one again. */
function meetEnemies(pass: number, last: BeatenEnemy | undefined, { random }: Context): BeatenEnemy {
  if (pass === MIRROR.pass) return { roomID: MIRROR.room, info: { hpList: [] } };
  const { chapter } = readPass(pass);
  const rooms = Object.keys(cfgMgr.getData('storyGates')).map(Number);
  const others = rooms.filter((room) => Math.floor(room / 100) === chapter && room !== last?.roomID);
  return { roomID: pick(others, random), info: { hpList: [] } };
}

/** The last digit of a buff's id is its quality. */
const kindOf = (buff: string): string => buff.slice(0, -1);

/** Each of another kind, and none that the player has or has just been shown. */
function offerBuffs({ buffs, newBuffs }: StoryRecord, { random }: Context): string[] {
  const known = new Set([...buffs, ...newBuffs].map(kindOf));
  return Array.from({ length: OFFERED }, () => {
    const others = Object.keys(cfgMgr.getData('playerBuffs')).filter((id) => !known.has(kindOf(id)));
    const buff = pickWeighted(
      others,
      others.map((id) => RARITY[Number(id.at(-1)) - 1]),
      random,
    );
    known.add(kindOf(buff));
    return buff;
  });
}
