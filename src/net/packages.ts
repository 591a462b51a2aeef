/** How the pomelo protocol packs what client and server tell each other: packages, and the messages in those of data. */

export enum PackageType {
  HANDSHAKE = 1,
  ACKNOWLEDGE,
  HEARTBEAT,
  DATA,
  KICK,
}

export enum MessageType {
  REQUEST,
  NOTIFY,
  RESPONSE,
  PUSH,
}

interface Package {
  type: PackageType;
  body: Uint8Array;
}

export interface Message {
  type: MessageType;
  /** Joins a response to its request; 0 in other messages */
  id: number;
  /** Empty in a response */
  route: string;
  body: any;
}

/** A message whose body is still to be read. */
export interface SealedMessage extends Omit<Message, 'body'> {
  isGzipped: boolean;
  bytes: Uint8Array;
}

/** Routes that travel as numbers from 1 up, by their text. */
export type RouteNumbers = Record<string, number>;

const NUMBERED = 1;
const GZIPPED = 16;
const HEAD = 4;
/** That a package holds */
export const MOST_BYTES = 0xffffff;

const encoder = new TextEncoder();
const decoder = new TextDecoder();

export const toJson = (value: unknown): Uint8Array => encoder.encode(JSON.stringify(value));

/** Reads a body, which may be empty; nothing when it is no record in JSON. */
export function fromJson(bytes: Uint8Array): any {
  try {
    const body = bytes.length > 0 ? JSON.parse(decoder.decode(bytes)) : {};
    return typeof body === 'object' && body !== null ? body : undefined;
  } catch {
    return undefined;
  }
}

export function makePackage(type: PackageType, body: Uint8Array = new Uint8Array()): Uint8Array {
  const { length } = body;
  if (length > MOST_BYTES) throw new Error(`A package can't hold ${length} bytes`);
  return join([Uint8Array.of(type, length >> 16, length >> 8, length), body]);
}

export function makeMessage({ type, id, route, body }: Message, numbers: RouteNumbers): Uint8Array {
  const head = [type << 1];
  if (hasId(type)) {
    let rest = id;
    for (; rest > 127; rest = Math.floor(rest / 128)) head.push((rest % 128) | 128);
    head.push(rest);
  }
  if (type !== MessageType.RESPONSE) {
    const number = numbers[route];
    const name = encoder.encode(route);
    if (number) head[0] |= NUMBERED;
    head.push(...(number ? [number >> 8, number & 255] : [name.length, ...name]));
  }
  return join([Uint8Array.from(head), toJson(body ?? {})]);
}

/** Fails at one that no honest end sends. */
export function openMessage(bytes: Uint8Array, numbers: RouteNumbers): SealedMessage {
  const flag = bytes[0];
  const type = (flag >> 1) & 7;
  let at = 1;
  let id = 0;
  if (hasId(type)) {
    for (let unit = 1; ; unit *= 128) {
      const byte = bytes[at++];
      id += (byte & 127) * unit;
      if (!Number.isSafeInteger(id)) throw new Error('A message has no proper id');
      if (!(byte & 128)) break;
    }
  }
  let route = '';
  if (type !== MessageType.RESPONSE) {
    const end = at + (flag & NUMBERED ? 2 : 1 + bytes[at]);
    route =
      flag & NUMBERED ? nameOf((bytes[at] << 8) | bytes[at + 1], numbers) : decoder.decode(bytes.subarray(at + 1, end));
    at = end;
  }
  return { type, id, route, isGzipped: !!(flag & GZIPPED), bytes: bytes.subarray(at) };
}

const hasId = (type: MessageType): boolean => type === MessageType.REQUEST || type === MessageType.RESPONSE;

const nameOf = (number: number, numbers: RouteNumbers): string =>
  Object.keys(numbers).find((route) => numbers[route] === number) ?? '';

/** Unpacks a body. One that swells beyond what a package could hold as it is was made to do harm. */
export async function gunzip(bytes: Uint8Array): Promise<Uint8Array> {
  const stream = new Blob([bytes as BlobPart]).stream().pipeThrough(new DecompressionStream('gzip'));
  const reader = stream.getReader();
  const parts: Uint8Array[] = [];
  for (let length = 0; length <= MOST_BYTES; ) {
    const { done, value } = await reader.read();
    if (done) return join(parts);
    parts.push(value);
    length += value.length;
  }
  await reader.cancel();
  throw new Error('A body unpacks to too much');
}

/** Cuts what arrives into packages, however frames split or join them. */
export class PackageReader {
  /** Begins with what has come of the next package; the rest is room for more. */
  private buffer = new Uint8Array();
  /** Bytes that have come of it */
  held = 0;

  read(frame: Uint8Array): Package[] {
    const bytes = this.held > 0 ? this.add(frame) : frame;
    const packages: Package[] = [];
    let at = 0;
    for (let end = endOfPackage(bytes, at); end <= bytes.length; end = endOfPackage(bytes, at)) {
      packages.push({ type: bytes[at], body: bytes.subarray(at + HEAD, end) });
      at = end;
    }
    if (at > 0 || this.held === 0) {
      this.buffer = bytes.slice(at);
      this.held = this.buffer.length;
    }
    return packages;
  }

  private add(frame: Uint8Array): Uint8Array {
    const length = this.held + frame.length;
    if (length > this.buffer.length) {
      const larger = new Uint8Array(2 * length);
      larger.set(this.buffer.subarray(0, this.held));
      this.buffer = larger;
    }
    this.buffer.set(frame, this.held);
    this.held = length;
    return this.buffer.subarray(0, length);
  }
}

/** Where the package that begins here ends; nowhere yet while its head is missing. */
function endOfPackage(bytes: Uint8Array, at: number): number {
  const [, high, middle, low] = bytes.subarray(at, at + HEAD);
  return low === undefined ? Number.POSITIVE_INFINITY : at + HEAD + ((high << 16) | (middle << 8) | low);
}

function join(parts: Uint8Array[]): Uint8Array {
  if (parts.length === 1) return parts[0];
  const bytes = new Uint8Array(parts.reduce((sum, part) => sum + part.length, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}
