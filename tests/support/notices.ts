import { beforeEach, vi } from 'vitest';
import { managers } from '../../src/core/managers';

/** What the player is told in the test that runs, in place of notices on the screen. */
export function hearNotices(): string[] {
  const notices: string[] = [];
  beforeEach(() => {
    notices.length = 0;
    vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_kind, text) => notices.push(text));
  });
  return notices;
}
