/**
 * How far players come in the endless run: `npx tsx scripts/endless.ts 5`. Each of some players sets out so many times, on the
 * server's own floors, and fights until nobody stands: it tells the floors that they reached, and with how much life they
 * came to each.
 */
import { FLOORS } from '../content/tables/EndlessGates';
import { addHero, addRune, heroIndex, makeRune, runeIndex } from '../server/bags';
import { answer } from '../server/handlers';
import { beginPlayer, computeFor, type Player } from '../server/player';
import { cfgMgr } from '../src/core/cfgMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import type { Quality } from '../src/core/models/heroRows';
import { sum } from '../src/core/sum';
import { explore } from './runs';
import { alone, print } from './trials';

const RUNS = Number(process.argv[2] ?? 5);

const context = alone();

/** Of each quality so many heroes, as well trained as a player of that time has them */
interface Training {
  heroes: Partial<Record<Quality, number>>;
  skills: number;
  runes?: [star: number, level: number];
  /** Level of all techniques */
  tech: number;
}

const players: Record<string, Training | null> = {
  newcomer: { heroes: { N: 6, R: 8, SR: 3 }, skills: 2, tech: 0 },
  middling: { heroes: { R: 4, SR: 8, SSR: 3 }, skills: 4, runes: [3, 6], tech: 2 },
  strong: { heroes: { SR: 4, SSR: 10, UR: 2 }, skills: 6, runes: [5, 12], tech: 4 },
  'has everything': null,
};

print('player', 'floors reached', 'life at each floor');
for (const [name, training] of Object.entries(players)) {
  const runs = Array.from({ length: RUNS }, () => {
    const player = training ? train(training) : haveEverything();
    return explore(player, (method, request) =>
      answer(player, `gameLogic.endlessDHandler.${method}`, request, context),
    );
  });
  const life = Array.from({ length: FLOORS }, (_, floor) => runs.flatMap((each) => each[floor] ?? []));
  print(
    name,
    runs.map((each) => each.length).join(' '),
    life.flatMap((rates) => (rates.length > 0 ? `${Math.round(sum(rates) / rates.length)}%` : [])).join(' '),
  );
}

function train({ heroes, skills, runes, tech }: Training): Player {
  const player = beginPlayer('羽毛笔', false, context.now);
  computeFor(player, context.now);
  player.heroBag.maxNum = 100;
  for (const [quality, count] of Object.entries(heroes)) {
    for (let i = 0; i < count; i++) {
      const hero = addHero(player, heroMgr.getAAchiveHero(quality as Quality, 1 + Math.floor(1e5 * Math.random())));
      hero.s = [skills, skills, skills];
      if (!runes) continue;
      const set = Number(Object.keys(cfgMgr.getData('Runes'))[i % 12]);
      hero.r = [1, 2, 3, 4].map((direc) => {
        const rune = addRune(player, makeRune(runes[0], context, set, direc));
        rune.b[runeIndex.level] = runes[1];
        return rune.b[runeIndex.bagPos];
      });
      hero.b[heroIndex.runeFix] = heroMgr.getHeroRuneMaxExp(hero) / 2;
    }
  }
  return learn(player, tech);
}

function haveEverything(): Player {
  const player = beginPlayer('羽毛笔', true, context.now);
  computeFor(player, context.now);
  return learn(player, 4);
}

function learn(player: Player, level: number): Player {
  const techs = Object.entries(cfgMgr.getData('EndlessTech'));
  if (level > 0) {
    player.playerData.endlessDungeon!.tech = Object.fromEntries(
      techs.map(([id, row]) => [id, Math.min(level, row!.UpExp.length)]),
    );
  }
  player.playerData.storyDungeon.topPass = 400;
  return player;
}
