/**
 * Where errors go that a callback of the game throws while the engine runs a frame: one broken screen must not stop
 * the others. Tests put a `report` here that fails the test.
 */
export const faults = {
  report(error: unknown): void {
    console.error(error);
  },

  /** Files of the game that runs are gone from its server: an update has replaced them. The game tells the player. */
  replaced(): void {},
};

/** Calls what may break. Loops that run on every frame catch by themselves, without making a closure each time. */
export function attempt(call: () => void): void {
  try {
    call();
  } catch (error) {
    faults.report(error);
  }
}
