/** What comes of the events of an endless run, by the keys of their rows that no hero has. */
import { cfgMgr } from '../src/core/cfgMgr';
import type { EndlessRecord } from '../src/core/store/playerData';
import { endLessMgr, MOMENT } from '../src/story/endLessMgr';
import { pick } from './chances';
import { addExp, addRandomBuff, hurtOrHeal, loseRandomBuff, rostersOf, runOf } from './endlessRun';
import type { Context, Player } from './player';

type Deed = (amount: number, run: EndlessRecord, context: Context, player: Player) => void;

/** At which rate of hit points the fallen rise */
const RISEN = 50;

/** Shares are per mille. */
const deeds: Record<string, Deed> = {
  allHeroRecoverHP: (share, run) => hurtOrHeal(run, (hp) => hp + share / 10),
  allHeroLostHP: (share, run) => hurtOrHeal(run, (hp) => hp - share / 10),
  allHeroLostNowHP: (share, run) => hurtOrHeal(run, (hp) => hp * (1 - share / 1000)),
  lowestHeroRecoverHP(share, run) {
    const [lowest] = standing(run).sort(([, a], [, b]) => a - b);
    if (lowest)
      hurtOrHeal(
        run,
        (hp) => hp + share / 10,
        (pos) => pos === lowest[0],
      );
  },
  riseRandHero(count, run, { random }) {
    for (let i = 0; i < count; i++) {
      const fallen = rostersOf(run).flatMap((roster) =>
        Object.keys(roster).flatMap((pos) => (roster[pos] ? [] : [{ roster, pos }])),
      );
      if (fallen.length === 0) return;
      const { roster, pos } = pick(fallen, random);
      roster[pos] = RISEN;
    }
  },
  getRandHero(count, run, { random }) {
    const guests = (run.eventGetHeroes ??= {});
    for (let i = 0; i < count; i++) {
      const strangers = Object.keys(cfgMgr.getData('Eventhero')).filter((id) => !(id in guests));
      if (strangers.length > 0) guests[pick(strangers, random)] = 100;
    }
  },
  getRandBuff(count, run, context) {
    for (let i = 0; i < count; i++) addRandomBuff(run, context);
  },
  lostRandBuff(count, run, context) {
    for (let i = 0; i < count; i++) loseRandomBuff(run, context);
  },
  getExp: (exp, _run, context, player) => addExp(player, exp, context),
  lostExp: (exp, _run, context, player) => addExp(player, -exp, context),
  lostLevelExp: (share, _run, context, player) =>
    addExp(player, -Math.round((endLessMgr.countLevelData().nowExp * share) / 1000), context),
};

/** Lets an event happen. What it changes in the heroes themselves stays with the run. */
export function happen(player: Player, id: number, context: Context): void {
  const run = runOf(player);
  const { Attri = {}, Type } = cfgMgr.getData('EndlessEvent')[id];
  for (const [key, amount] of Object.entries(Attri)) deeds[key]?.(amount, run, context, player);
  if (Type !== MOMENT) run.towerEventBuffs[id] = (run.towerEventBuffs[id] ?? 0) + 1;
}

const standing = (run: EndlessRecord): [pos: string, hp: number][] =>
  rostersOf(run).flatMap((roster) => Object.entries(roster).filter(([, hp]) => hp > 0));
