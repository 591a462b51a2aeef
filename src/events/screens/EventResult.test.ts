import { beforeAll, expect, it } from 'vitest';
import { enter, read, show } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { instantiate, prefabs } from '../../engine';
import { EventResult } from './EventResult';

beforeAll(silence);

it('says of a new acquaintance what the castle says of him', async () => {
  await enter({
    change({ playerData: { NPCaEvents } }) {
      NPCaEvents.relations = { adventurers: 60 };
      NPCaEvents.relationsFlag = { adventurers: { active: false, native: false } };
    },
  });
  const result = show(instantiate(prefabs.get('EventResult')!));
  result.getComponent(EventResult)!.show({}, {}, 'adventurers');
  expect(read('newNpc')).toContain('中立');
});
