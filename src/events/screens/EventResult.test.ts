import { beforeAll, expect, it } from 'vitest';
import { enter, read, show } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { instantiate, prefabs } from '../../engine';
import { EventResult } from './EventResult';

beforeAll(silence);

it.each([
  [-60, '中立'],
  [60, '友好'],
])('introduces whoever thinks %s of the player as %s', async (favour, state) => {
  await enter({
    change: ({ playerData }) => Object.assign(playerData.NPCaEvents, { relations: { adventurers: favour } }),
  });
  const result = show(instantiate(prefabs.get('EventResult')!));
  result.getComponent(EventResult)!.show({}, {}, 'adventurers');
  expect(read('newNpc')).toContain(state);
});
