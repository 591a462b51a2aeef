import { handlers } from '../../src/buffs/handlers';
import { managers } from '../../src/core/managers';
import { platform } from '../../src/engine';

const { gameScene, camp, OnHook } = managers;

/** What tests replace parts of, and what a main scene puts itself into, as it was before the first test. */
export const untouched = {
  platform: { ...platform },
  handlers: { ...handlers },
  scene: { gameScene, camp, OnHook },
};
