/** A request that the server understands and turns down. Nothing of it is kept. */
import { CODES } from '../src/net/codes';

export class Refusal extends Error {
  constructor(readonly code: number) {
    super(`refused with code ${code}`);
  }
}

export function refuse(code: number): never {
  throw new Refusal(code);
}

/** What goes out to the client: a reply with the code of success, or the code of a refusal. */
export function replyOf(answer: () => object): object {
  try {
    return { code: CODES.OK, ...answer() };
  } catch (error) {
    if (error instanceof Refusal) return { code: error.code };
    throw error;
  }
}

/** Turns a request down unless it holds what an honest client would send. */
export function insist(isRight: unknown, code: number = CODES.ERROR_UNBELIEVABLE): asserts isRight {
  if (!isRight) refuse(code);
}
