import { beforeAll, expect, it } from 'vitest';
import { show } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { instantiate, prefabs } from '../../engine';
import { item_characterTalk } from './item_characterTalk';

beforeAll(silence);

it.each([
  ['它要过路费！', 34],
  // The mark at its end may stick out: it needs no line of its own.
  ['它要过路费！昨天是面包，今天它看上了我的帽子。', 34],
  ['它要过路费！昨天是面包，今天它看上了我的帽子，明天呢？', 68],
])('has room for just the lines of "%s" before they are written', (text, height) => {
  const talk = show(instantiate(prefabs.get('item_characterTalk')!)).getComponent(item_characterTalk)!;
  talk.init('npc', [2, 0, text, 0], 0, 0, false);
  expect([talk.label.text, talk.label.node.height]).toEqual(['', height]);
});
