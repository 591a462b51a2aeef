import { faults } from './faults';

/**
 * Texts and rows find their size late: they are marked when something changes, and settle when somebody asks for the
 * node's size or, at the latest, at the end of the frame. So ten changes in a row cost one measuring.
 */
export interface Settler {
  settle(): void;
}

const waiting: Settler[] = [];

export function settleLater(settler: Settler): void {
  waiting.push(settler);
}

/** Settles all that waits, with what that sets in motion. */
export function settleAll(): void {
  for (let i = 0; i < waiting.length; i++) {
    try {
      waiting[i]!.settle();
    } catch (error) {
      faults.report(error);
    }
  }
  waiting.length = 0;
}
