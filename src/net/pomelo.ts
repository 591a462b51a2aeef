/**
 * Both ends of the pomelo protocol over WebSockets. `pomelo` is the client's only line to the game's servers; the local
 * server makes a `Peer` for every client. Bodies are JSON.
 */
import { attempt } from '../engine/faults';
import {
  fromJson,
  gunzip,
  type Message,
  MessageType,
  MOST_BYTES,
  makeMessage,
  makePackage,
  openMessage,
  PackageReader,
  PackageType,
  type RouteNumbers,
  type SealedMessage,
  toJson,
} from './packages';
import { addressOf } from './settings';

/** What either end needs of a WebSocket: the browser's own, or one of the package `ws`. */
export interface Socket {
  binaryType: string;
  readonly readyState: number;
  /** Bytes that were sent and haven't left yet */
  readonly bufferedAmount: number;
  onopen: ((event: any) => void) | null;
  onmessage: ((event: any) => void) | null;
  onerror: ((event: any) => void) | null;
  onclose: ((event: any) => void) | null;
  send(bytes: any): void;
  close(): void;
}

type Listener = (body?: any) => void;

/** One broken listener must not keep the others from hearing. */
function tell(listener: Listener | undefined, body?: unknown): void {
  attempt(() => listener?.(body));
}

/** One end of a connection: hears packages and messages in their order, and notices when the other end falls silent. */
abstract class Line {
  protected numbers: RouteNumbers = {};
  protected isOver = false;
  /** Packages that may come in one frame */
  protected readonly mostAtOnce: number = Number.POSITIVE_INFINITY;
  /** Bytes of a package that may wait for the rest of it */
  protected readonly mostHeld: number = Number.POSITIVE_INFINITY;
  private reader = new PackageReader();
  private lastHeard = performance.now();
  private watch?: ReturnType<typeof setTimeout>;
  /** Done once the last body that came is unpacked, and the bytes of all that wait for it */
  private unpacking?: Promise<void>;
  private waitingBytes = 0;

  constructor(readonly socket: Socket) {
    socket.binaryType = 'arraybuffer';
    socket.onmessage = ({ data }) => this.hear(data);
    socket.onclose = () => this.end();
    socket.onerror = () => {};
  }

  end(): void {
    if (this.isOver) return;
    this.isOver = true;
    clearTimeout(this.watch);
    this.socket.close();
    this.ended();
  }

  protected abstract ended(): void;
  protected abstract hearPackage(type: PackageType, body: Uint8Array): void;
  /** The body is missing when it can't be read. */
  protected abstract hearMessage(message: Message): void;

  protected sendPackage(type: PackageType, body?: Uint8Array): void {
    if (this.isOver) return;
    if (this.socket.bufferedAmount > MOST_BYTES) this.breakOff('the other end does not read');
    else this.socket.send(makePackage(type, body));
  }

  protected sendMessage(type: MessageType, id: number, route: string, body: unknown): void {
    this.sendPackage(PackageType.DATA, makeMessage({ type, id, route, body }, this.numbers));
  }

  /** Ends the line once nothing at all has come for so many seconds, since some moment at the earliest; 0 waits for ever. */
  protected endAfterSilence(seconds: number, since = 0): void {
    clearTimeout(this.watch);
    if (seconds === 0) return;
    const left = Math.max(since, this.lastHeard) + 1000 * seconds - performance.now();
    if (left <= 0) this.end();
    else this.watch = setTimeout(() => this.endAfterSilence(seconds, since), left);
  }

  private hear(data: unknown): void {
    this.lastHeard = performance.now();
    try {
      if (typeof data === 'string') throw new Error('a text frame came');
      const packages = this.reader.read(new Uint8Array(data as ArrayBuffer));
      if (packages.length > this.mostAtOnce) throw new Error('too much comes at once');
      if (this.reader.held > this.mostHeld) throw new Error('too much waits for its end');
      for (const { type, body } of packages) {
        if (this.isOver) return;
        if (type === PackageType.DATA) this.unpack(openMessage(body, this.numbers));
        else this.hearPackage(type, body);
      }
    } catch (error) {
      this.breakOff(error);
    }
  }

  protected breakOff(error: unknown): void {
    console.error('pomelo: the line is closed:', error);
    this.end();
  }

  /** A gzipped body takes a moment to unpack, and all that comes behind it waits. */
  private unpack({ isGzipped, bytes, ...message }: SealedMessage): void {
    if (!isGzipped && !this.unpacking) {
      this.hearMessage({ ...message, body: fromJson(bytes) });
      return;
    }
    this.waitingBytes += bytes.length;
    if (this.waitingBytes > MOST_BYTES) throw new Error('too much waits to be unpacked');
    const unpacked = Promise.resolve(this.unpacking)
      .then(() => (isGzipped ? gunzip(bytes) : bytes))
      .then(fromJson, () => undefined)
      .then((body) => {
        this.waitingBytes -= bytes.length;
        if (this.unpacking === unpacked) this.unpacking = undefined;
        if (!this.isOver) this.hearMessage({ ...message, body });
      })
      .catch((error) => this.breakOff(error));
    this.unpacking = unpacked;
  }
}

// The client's end

export interface Connection {
  host: string;
  port: number | string;
  /** Says in the console when the line opens and ends */
  log?: boolean;
  /** What the line is for */
  scene: string;
}

export interface ConnectionError {
  code: number;
  message: string;
}

/** What a request is answered whose line was lost. The server may have done it or not. */
interface LostReply {
  code: 503;
  isLost: true;
}

/** Seconds that a server may take to open the line. */
const OPENING_TIME = 10;
/** And those in which something must come while an answer is awaited: a phone's line can die without a word. */
const ANSWER_TIME = 30;

export class PomeloClient {
  private line?: ClientLine;
  private listeners = new Map<string, Listener[]>();
  /** Ids count on from line to line, so that with the run's name they tell a server which requests it knows. */
  private lastId = 0;
  private readonly run = [...crypto.getRandomValues(new Uint32Array(4))].join('-');

  /**
   * Opens a line in place of the old one, whose requests are answered as lost. The new one stands by then: who opens another
   * upon the loss replaces it, and its opener hears that.
   */
  init(connection: Connection, connected: () => void, failed: (error: ConnectionError) => void): void {
    const old = this.line;
    this.line = undefined;
    try {
      const line: ClientLine = new ClientLine(connection, { run: this.run }, connected, failed, (event, body) => {
        if (this.line === line) for (const listener of this.listeners.get(event) ?? []) tell(listener, body);
      });
      this.line = line;
    } catch (error) {
      failed({ code: 503, message: String(error) });
    }
    old?.end();
  }

  /** The socket of the open line; nothing while there is none. */
  get socket(): Socket | null {
    return this.line?.isOpen ? this.line.socket : null;
  }

  /** What the open line is for. */
  get scene(): string {
    return this.socket ? this.line!.connection.scene : '';
  }

  /** Whether the server has yet to open the line or to answer a request. */
  get isAwaited(): boolean {
    return !!this.line?.isAwaited;
  }

  /** Sends a request and gives its id, which a request that is sent again must keep. */
  request(route: string, record: object, answered: Listener, id = ++this.lastId): number {
    if (this.socket) this.line!.ask(id, route, record, answered);
    else tell(answered, lostReply());
    return id;
  }

  notify(route: string, record: object): void {
    if (this.socket) this.line!.notify(route, record);
  }

  /**
   * Listens to what the server says unasked, and to the line itself: `onKick`, `io-error`, and when the other end has
   * closed it `disconnect` and `close`.
   */
  on(event: string, listener: Listener): void {
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener]);
  }

  /** Closes the line and calls nobody who still waits on it. */
  disconnect(): void {
    const { line } = this;
    this.line = undefined;
    line?.drop();
  }
}

const lostReply = (): LostReply => ({ code: 503, isLost: true });

class ClientLine extends Line {
  isOpen = false;
  private waiting = new Map<number, Listener>();
  private refusal: ConnectionError = { code: 503, message: 'no answer' };
  private heartbeat = 0;
  private pulse?: ReturnType<typeof setTimeout>;

  constructor(
    readonly connection: Connection,
    user: object,
    private readonly connected: () => void,
    private failed: ((error: ConnectionError) => void) | undefined,
    private readonly emit: (event: string, body?: unknown) => void,
  ) {
    super(new WebSocket(addressOf('ws', connection.host, connection.port)));
    const sys = { type: 'js-websocket', version: '0.0.1', rsa: {} };
    this.socket.onopen = () => this.sendPackage(PackageType.HANDSHAKE, toJson({ sys, user }));
    this.socket.onerror = () => this.emit('io-error');
    this.endAfterSilence(OPENING_TIME);
  }

  get isAwaited(): boolean {
    return !this.isOver && (!this.isOpen || this.waiting.size > 0);
  }

  ask(id: number, route: string, record: object, answered: Listener): void {
    if (this.waiting.size === 0) this.endAfterSilence(Math.min(ANSWER_TIME, 2 * this.heartbeat), performance.now());
    this.waiting.set(id, answered);
    this.sendMessage(MessageType.REQUEST, id, route, record);
  }

  notify(route: string, record: object): void {
    this.sendMessage(MessageType.NOTIFY, 0, route, record);
  }

  drop(): void {
    this.waiting.clear();
    this.failed = undefined;
    this.end();
  }

  protected ended(): void {
    clearTimeout(this.pulse);
    const wasOpen = this.isOpen;
    this.isOpen = false;
    if (wasOpen) {
      this.log('has ended');
      this.emit('disconnect');
      this.emit('close');
    } else {
      this.log(`found no server: ${this.refusal.message}`);
      tell(this.failed, this.refusal);
    }
    for (const answered of this.waiting.values()) tell(answered, lostReply());
  }

  protected hearPackage(type: PackageType, body: Uint8Array): void {
    if (type === PackageType.HANDSHAKE) this.shakeHands(fromJson(body));
    else if (type === PackageType.HEARTBEAT) this.beat();
    else if (type === PackageType.KICK) this.emit('onKick', fromJson(body));
  }

  protected hearMessage({ type, id, route, body }: Message): void {
    if (type === MessageType.RESPONSE) {
      const answered = this.waiting.get(id);
      this.waiting.delete(id);
      if (this.waiting.size === 0) this.endAfterSilence(2 * this.heartbeat);
      tell(answered, body ?? { code: 501 });
    } else this.emit(route, body);
  }

  private shakeHands(reply: any): void {
    const message = whyRefused(reply);
    if (message) {
      this.refusal = { code: reply?.code === 200 ? 501 : (reply?.code ?? 501), message };
      this.end();
      return;
    }
    const { heartbeat = 0, dict = {} } = reply.sys ?? {};
    this.numbers = dict;
    this.heartbeat = heartbeat;
    this.endAfterSilence(2 * heartbeat);
    this.sendPackage(PackageType.ACKNOWLEDGE);
    this.isOpen = true;
    this.log('is open');
    tell(this.connected);
  }

  /** Answers a heartbeat of the server in its own time, and one answer does for all that came meanwhile. */
  private beat(): void {
    if (!this.heartbeat) return;
    this.pulse ??= setTimeout(() => {
      this.pulse = undefined;
      this.sendPackage(PackageType.HEARTBEAT);
    }, 1000 * this.heartbeat);
  }

  private log(what: string): void {
    const { log, scene, host, port } = this.connection;
    if (log) console.log(`pomelo: the line "${scene}" to ${host}:${port} ${what}`);
  }
}

/** Why a handshake comes to nothing; a server that speaks protobuf sends the definitions in it. */
function whyRefused(reply: any): string | undefined {
  if (reply?.code === 501) return 'the server wants a newer client';
  if (reply?.code !== 200) return 'the server refuses the client';
  const { client = {}, server = {} } = reply.sys?.protos ?? {};
  if (Object.keys({ ...client, ...server }).length > 0) return 'the server speaks protobuf, the game only JSON';
  return undefined;
}

// The server's end

/** What a server does with its clients. */
export interface PeerServer {
  /** Seconds between heartbeats */
  heartbeat: number;
  /** Routes that travel as numbers */
  numbers?: RouteNumbers;
  /** Answers a request. The same run and id again are the same request, whose answer got lost. */
  answer(peer: Peer, route: string, record: any, id: number): Promise<object> | object;
  take(peer: Peer, route: string, record: any): void;
  left(peer: Peer): void;
}

/** Why an answer fails, in a code that the client knows. Whatever else is thrown is a fault of the server. */
export class Failure extends Error {
  constructor(
    readonly code: number,
    cause: unknown,
  ) {
    super(`fails with code ${code}`, { cause });
  }
}

const LONGEST_RUN = 100;

/** A client as the server sees it. */
export class Peer extends Line {
  /** The run of the client's game, from its handshake. A client that names none begins anew with every line. */
  run: string = crypto.randomUUID();
  /** The game sends each by itself. While a frame is answered all other clients wait. */
  protected override readonly mostAtOnce = 50;
  /** Nor does the game send any in parts. */
  protected override readonly mostHeld = 1 << 16;

  constructor(
    socket: Socket,
    private readonly server: PeerServer,
  ) {
    super(socket);
    this.numbers = server.numbers ?? {};
    this.endAfterSilence(OPENING_TIME);
  }

  push(route: string, record: object): void {
    this.sendMessage(MessageType.PUSH, 0, route, record);
  }

  kick(reason: string): void {
    this.sendPackage(PackageType.KICK, toJson({ reason }));
    this.end();
  }

  protected ended(): void {
    this.server.left(this);
  }

  /** What can't be sent ends this client's line, and not the server. */
  protected override sendPackage(type: PackageType, body?: Uint8Array): void {
    try {
      super.sendPackage(type, body);
    } catch (error) {
      this.breakOff(error);
    }
  }

  protected hearPackage(type: PackageType, body: Uint8Array): void {
    if (type === PackageType.HANDSHAKE) {
      const { heartbeat, numbers: dict } = this.server;
      const run = fromJson(body)?.user?.run;
      if (typeof run === 'string' && run.length <= LONGEST_RUN) this.run = run;
      this.endAfterSilence(2 * heartbeat);
      this.sendPackage(PackageType.HANDSHAKE, toJson({ code: 200, sys: { heartbeat, dict }, user: {} }));
    } else this.sendPackage(PackageType.HEARTBEAT);
  }

  protected hearMessage({ type, id, route, body }: Message): void {
    if (type === MessageType.REQUEST) this.answer(id, route, body ?? {});
    else this.server.take(this, route, body ?? {});
  }

  private async answer(id: number, route: string, record: unknown): Promise<void> {
    let reply: object;
    try {
      reply = await this.server.answer(this, route, record, id);
    } catch (error) {
      console.error(`${route} fails:`, error);
      reply = { code: error instanceof Failure ? error.code : 500 };
    }
    this.sendMessage(MessageType.RESPONSE, id, '', reply);
  }
}

export const pomelo = new PomeloClient();
