import { beforeAll, expect, it } from 'vitest';
import { AskingPlayer } from '../tests/support/asking';
import { loadTables } from '../tests/support/tables';
import { judge } from './judges';
import { copyLegion, describeFight } from './recordedFights';
import { Referee } from './referee';

beforeAll(loadTables);

it('judges as anybody does who fights the battle, also after one that can not be fought', async () => {
  const { player } = new AskingPlayer(true);
  const [attrackerTeam, defenderTeam] = [copyLegion(player, 6), copyLegion(player, 6)];
  defenderTeam.teamLineUps.teams.pop();
  const fights = [1, 2, 3].map((seed) => describeFight({ attrackerTeam, defenderTeam }, { seed, time: 0 }, 'a', 'b'));
  const referee = new Referee();
  const ask = (fight: object) => referee.judge(JSON.stringify(['legions', fight]));
  const [broken, ...verdicts] = await Promise.allSettled([{}, ...fights].map(ask));
  expect(broken.status).toBe('rejected');
  expect(verdicts).toEqual(fights.map((fight) => ({ status: 'fulfilled', value: judge('legions', fight) })));
  referee.close();
});
