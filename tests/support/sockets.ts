/** WebSockets within this process, so that a test is the server and its time stands still while it does nothing. */
import type { Socket } from '../../src/net/pomelo';

const OPEN = 1;
const CLOSED = 3;

class Wire implements Socket {
  binaryType = '';
  readyState = OPEN;
  bufferedAmount = 0;
  onopen: Socket['onopen'] = null;
  onmessage: Socket['onmessage'] = null;
  onerror: Socket['onerror'] = null;
  onclose: Socket['onclose'] = null;
  other!: Wire;

  send(bytes: Uint8Array): void {
    const data = Uint8Array.from(bytes).buffer;
    queueMicrotask(() => this.other.readyState === OPEN && this.other.onmessage?.({ data }));
  }

  /** What was sent before still arrives. */
  close(): void {
    if (this.readyState === CLOSED) return;
    this.readyState = CLOSED;
    queueMicrotask(() => {
      this.onclose?.({});
      this.other.close();
    });
  }
}

/** Hands the server's end of every connection that the client opens to the test, which may close it at once. */
export function acceptSockets(accept: (socket: Socket, address: string) => void): void {
  globalThis.WebSocket = class extends Wire {
    constructor(address: string) {
      super();
      const server = new Wire();
      this.other = server;
      server.other = this;
      queueMicrotask(() => {
        accept(server, address);
        if (this.readyState === OPEN) this.onopen?.({});
      });
    }
  } as any;
}

/** Lets everything arrive that is on its way. */
export async function settle(): Promise<void> {
  for (let i = 0; i < 5; i++) await new Promise(setImmediate);
}
