import { handlers } from '../../src/buffs/handlers';
import { managers } from '../../src/core/managers';
import { platform } from '../../src/engine';
import { loginSettings, netSettings } from '../../src/net/settings';

const { gameScene, camp, OnHook } = managers;

/** What tests replace parts of, and what a main scene puts itself into, as it was before the first test. */
export const untouched = {
  platform: { ...platform },
  handlers: { ...handlers },
  scene: { gameScene, camp, OnHook },
  // Tutorials would lie over what a test plays; those that test them switch them on.
  loginSettings: { ...loginSettings, isGuide: false },
  netSettings: { ...netSettings },
};
