import { vi } from 'vitest';

/** For `beforeEach`: the game writes nothing to the console. After the test all that it mocked is itself again. */
export function silence(): () => void {
  for (const level of ['error', 'warn', 'log', 'debug'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  return () => void vi.restoreAllMocks();
}
