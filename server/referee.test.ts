import { beforeAll, expect, it } from 'vitest';
import { BATTLETYPE } from '../src/core/battleKinds';
import { battleInfo, hero, legion } from '../tests/support/battle';
import { loadTables } from '../tests/support/tables';
import { type Judge, judge } from './judges';
import { Referee } from './referee';

beforeAll(loadTables);

type Battle = Parameters<Judge>;

it('judges as anybody does who fights the battle, also after one that can not be fought', async () => {
  const team = () => ['10101', '10102', '10103', '10104'].map((id) => hero(id));
  const duel = battleInfo({ battleType: BATTLETYPE.PLAYERS_BATTLE, battleID: 7, playerId: 'a', enemyID: 'b' }, team());
  duel.arenaEnemy = legion(team(), team());
  const boss = battleInfo(
    {
      battleType: BATTLETYPE.ENDLESS_BATTLE,
      battleID: 7,
      arenaEnemy: { roomID: 101 },
      selfTeam: { nowLayer: 29, towerSeed: 5 },
    },
    team(),
  );
  const battles: Battle[] = [
    ['legions', duel],
    ['run', boss],
  ];
  const referee = new Referee();
  const [broken, ...verdicts] = await Promise.allSettled(
    [['run', {}], ...battles].map((battle) => referee.judge(JSON.stringify(battle))),
  );
  expect(broken.status).toBe('rejected');
  expect(verdicts).toEqual(battles.map((battle) => ({ status: 'fulfilled', value: judge(...battle) })));
  referee.close();
});
