import { serialize } from 'node:v8';
import { gzipSync } from 'node:zlib';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { acceptSockets, settle } from '../../tests/support/sockets';
import { faults } from '../engine';
import { MessageType, makeMessage, makePackage, PackageReader, PackageType, toJson } from './packages';
import { type ConnectionError, Failure, Peer, type PeerServer, PomeloClient, type Socket } from './pomelo';

const { HANDSHAKE, ACKNOWLEDGE, HEARTBEAT, DATA, KICK } = PackageType;
const address = { host: '127.0.0.1', port: 1, scene: 'test' };
const bytesOf = (...parts: (number | string)[]): Uint8Array =>
  Uint8Array.from(parts.flatMap((part) => (typeof part === 'string' ? [...Buffer.from(part)] : part)));

/** The server's end of the newest line, and all packages that came over it. */
let server: Socket;
let heard: [type: PackageType, body: Uint8Array][];
let handshake: object | string;
let client: PomeloClient;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  handshake = { code: 200, sys: { heartbeat: 3 } };
  client = new PomeloClient();
  acceptSockets((socket) => {
    const reader = new PackageReader();
    server = socket;
    heard = [];
    socket.onmessage = ({ data }) => {
      for (const { type, body } of reader.read(new Uint8Array(data))) {
        heard.push([type, body]);
        if (type === HANDSHAKE && handshake) socket.send(makePackage(HANDSHAKE, toJson(handshake)));
      }
    };
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

async function connect(): Promise<void> {
  await new Promise<void>((connected, failed) => client.init(address, connected, failed));
  await settle();
}

const handshakes = () =>
  heard.filter(([type]) => type === HANDSHAKE).map(([, body]) => JSON.parse(`${Buffer.from(body)}`));

test('Opens a line with the published handshake, under one name for the whole run', async () => {
  await connect();
  const [first] = handshakes();
  expect(heard.map(([type]) => type)).toEqual([HANDSHAKE, ACKNOWLEDGE]);
  expect(first).toEqual({
    sys: { type: 'js-websocket', version: '0.0.1', rsa: {} },
    user: { run: expect.any(String) },
  });
  await connect();
  expect(handshakes()).toEqual([first]);
});

test.each([
  ['by name', {}, bytesOf(4, 0, 0, 16, 0, 0xac, 2, 5, 'a.b.c', '{"x":1}')],
  ['by number', { 'a.b.c': 258 }, bytesOf(4, 0, 0, 12, 1, 0xac, 2, 1, 2, '{"x":1}')],
])('Sends a request whose route goes %s', async (_, dict, expected) => {
  handshake = { code: 200, sys: { dict } };
  await connect();
  const sent = vi.spyOn(Object.getPrototypeOf(server), 'send');
  expect(client.request('a.b.c', { x: 1 }, () => {}, 300)).toBe(300);
  expect(sent.mock.calls[0][0]).toEqual(expected);
});

describe('Whatever the frames are', () => {
  const gzipped = bytesOf(4 | 16, 2, ...gzipSync('{"second":"压缩"}'));
  const stream = [
    makePackage(DATA, makeMessage({ type: MessageType.RESPONSE, id: 1, route: '', body: { first: '答复' } }, {})),
    makePackage(HEARTBEAT),
    makePackage(DATA, gzipped),
    makePackage(DATA, bytesOf(7, 0, 9, '{"third":3}')),
    makePackage(DATA, bytesOf(6, 4, 'news', '{"fourth":4}')),
    makePackage(DATA, bytesOf(4, 3, 'no json')),
    makePackage(DATA, bytesOf(4, 4, '404')),
  ];
  const all = Buffer.concat(stream);

  test.each([
    ['one for each package', stream],
    ['one for all', [all]],
    ['one for each byte', [...all].map((byte) => Uint8Array.of(byte))],
    ['cut anywhere', [all.subarray(0, 2), all.subarray(2, 61), all.subarray(61)]],
  ])('answers and news come whole and in their order: %s', async (_, frames) => {
    handshake = { code: 200, sys: { dict: { numbered: 9 } } };
    await connect();
    const came: unknown[] = [];
    vi.spyOn(faults, 'report').mockImplementation((error) => came.push(error));
    for (let i = 0; i < 4; i++) client.request('r', {}, (reply) => came.push(reply));
    client.on('numbered', (body) => came.push(body));
    client.on('news', () => {
      throw 'a broken screen';
    });
    client.on('news', (body) => came.push(body));
    for (const frame of frames) server.send(frame);
    await expect.poll(() => came).toHaveLength(7);
    expect(came).toEqual([
      { first: '答复' },
      { second: '压缩' },
      { third: 3 },
      'a broken screen',
      { fourth: 4 },
      { code: 501 },
      { code: 501 },
    ]);
  });
});

test('Holds no more of an unfinished package than has come of it', () => {
  const reader = new PackageReader();
  reader.read(bytesOf(DATA, 255, 255, 255));
  for (let i = 0; i < 100_000; i++) reader.read(Uint8Array.of(7));
  expect(serialize(reader).length).toBeLessThan(200_000);
});

test('Does not unpack a body that would fill the memory', async () => {
  handshake = { code: 200 };
  await connect();
  const came = vi.fn();
  client.request('r', {}, came);
  server.send(makePackage(DATA, bytesOf(4 | 16, 1, ...gzipSync('{}'.padEnd(1 << 24)))));
  await expect.poll(() => came.mock.calls).toEqual([[{ code: 501 }]]);
});

test.each([
  ['wants a newer client', { code: 501 }, 501, /newer client/],
  ['refuses', { code: 500 }, 500, /refuses/],
  ['speaks protobuf', { code: 200, sys: { protos: { server: { 'a.b.c': {} } } } }, 501, /protobuf/],
  ['says nothing', '', 503, /no answer/],
])('Fails once at a server that %s', async (_, answer, code, message) => {
  handshake = answer;
  const errors: ConnectionError[] = [];
  client.init(
    address,
    () => expect.unreachable(),
    (error) => errors.push(error),
  );
  await settle();
  vi.advanceTimersByTime(10_000);
  await settle();
  expect(errors).toEqual([{ code, message: expect.stringMatching(message) }]);
  expect(client.socket).toBeNull();
});

test('Answers heartbeats in their time, and gives a silent server up', async () => {
  await connect();
  const came: unknown[] = [];
  client.on('disconnect', () => came.push('disconnect'));
  client.on('close', () => came.push('close'));
  client.request('r', {}, (reply) => came.push(reply));
  vi.advanceTimersByTime(4000);
  server.send(makePackage(HEARTBEAT));
  await settle();
  const beats = () => heard.filter(([type]) => type === HEARTBEAT).length;
  vi.advanceTimersByTime(2900);
  server.send(makePackage(HEARTBEAT));
  await settle();
  expect(beats()).toBe(0);
  vi.advanceTimersByTime(100);
  await settle();
  expect(beats()).toBe(1);
  vi.advanceTimersByTime(5800);
  expect(came).toEqual([]);
  vi.advanceTimersByTime(100);
  expect(came).toEqual(['disconnect', 'close', { code: 503, isLost: true }]);
});

test('Does not wait for the next heartbeat to give up a server that leaves a request unanswered', async () => {
  handshake = { code: 200, sys: { heartbeat: 60 } };
  await connect();
  const came: unknown[] = [];
  vi.advanceTimersByTime(50_000);
  client.request('r', {}, (reply) => came.push(reply));
  vi.advanceTimersByTime(20_000);
  server.send(makePackage(HEARTBEAT));
  await settle();
  vi.advanceTimersByTime(29_900);
  expect(came).toEqual([]);
  vi.advanceTimersByTime(100);
  expect(came).toEqual([{ code: 503, isLost: true }]);
});

test('A line that is replaced loses its requests, one that the game closes forgets them', async () => {
  await connect();
  const came: unknown[] = [];
  client.on('close', () => came.push('close'));
  const first = client.request('r', {}, () => came.push('lost'));
  await connect();
  expect(came).toEqual(['lost']);
  expect(client.request('r', {}, () => came.push('answered'))).toBe(first + 1);
  client.disconnect();
  client.init(
    address,
    () => came.push('connected'),
    () => came.push('failed'),
  );
  client.disconnect();
  await settle();
  expect(came).toEqual(['lost']);
});

test('Whoever opens another line upon the loss of a request leaves nobody waiting', async () => {
  await connect();
  const came: string[] = [];
  const open = (name: string) =>
    client.init(
      address,
      () => came.push(`${name} is open`),
      () => came.push(`${name} failed`),
    );
  client.request('r', {}, () => open('second'));
  open('first');
  await settle();
  expect(came).toEqual(['first failed', 'second is open']);
});

test('Tells why it was kicked', async () => {
  await connect();
  const kicked = vi.fn();
  client.on('onKick', kicked);
  server.send(makePackage(KICK, toJson({ reason: 'elsewhere' })));
  await settle();
  expect(kicked).toHaveBeenCalledWith({ reason: 'elsewhere' });
});

describe('The server', () => {
  const app: PeerServer = {
    heartbeat: 3,
    numbers: { 'a.b.c': 1 },
    answer(peer, route, record, id) {
      if (record.fails) throw record.code ? new Failure(record.code, 'a full disk') : new Error('a broken handler');
      return { code: 200, route, record, id, run: peer.run };
    },
    take: vi.fn(),
    left: vi.fn(),
  };

  test('answers, also when a handler fails, and beats with its clients', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    acceptSockets((socket) => void new Peer(socket, app));
    await connect();
    const came: unknown[] = [];
    client.request('a.b.c', { x: 1 }, (reply) => (came[0] = reply));
    client.request('d.e.f', { fails: true }, (reply) => (came[1] = reply));
    client.request('d.e.f', { fails: true, code: 507 }, (reply) => (came[2] = reply));
    client.notify('a.b.c', { y: 2 });
    await settle();
    expect(came).toEqual([
      { code: 200, route: 'a.b.c', record: { x: 1 }, id: 1, run: expect.stringMatching(/\d/) },
      { code: 500 },
      { code: 507 },
    ]);
    expect(app.take).toHaveBeenCalledWith(expect.any(Peer), 'a.b.c', { y: 2 });
    for (let seconds = 0; seconds < 30; seconds++) {
      vi.advanceTimersByTime(1000);
      await settle();
    }
    expect(client.socket).not.toBeNull();
    client.disconnect();
    await settle();
    expect(app.left).toHaveBeenCalledOnce();
  });

  test.each([
    ['something else', '999999999999'],
    ['an id without end', makePackage(DATA, bytesOf(0, ...Array(150).fill(255)))],
    ['a thousand packages at once', bytesOf(...Array(1000).fill([HEARTBEAT, 0, 0, 0]).flat())],
    ['what the game chokes on', makePackage(DATA, bytesOf(2, 1, 'a', '{}'))],
    ['the same gzipped', makePackage(DATA, bytesOf(2 | 16, 1, 'a', ...gzipSync('{}')))],
  ])('closes a line that brings %s, and lives on', async (_, data) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const take = () => {
      throw new Error('a broken handler');
    };
    const socket = { send() {}, close: vi.fn() } as unknown as Socket;
    new Peer(socket, { ...app, take });
    socket.onmessage?.({ data });
    await expect.poll(() => socket.close).toHaveBeenCalledOnce();
  });

  test('closes a line that can not carry an answer, and lives on', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const socket = { send: vi.fn(), close: vi.fn() } as unknown as Socket;
    new Peer(socket, { ...app, answer: () => ({ text: 'x'.repeat(1 << 24) }) });
    socket.onmessage?.({ data: makePackage(DATA, bytesOf(0, 1, 1, 'a', '{}')) });
    await expect.poll(() => socket.close).toHaveBeenCalledOnce();
  });

  test('gives up a client that reads nothing, one that has too much unpacked, and one that never ends', () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const connect = (bufferedAmount: number) => {
      const socket = { send: vi.fn(), close: vi.fn(), bufferedAmount };
      return { socket, peer: new Peer(socket as unknown as Socket, app) };
    };
    const deaf = connect(1 << 24);
    deaf.peer.push('news', {});
    expect([deaf.socket.send, deaf.socket.close].map((call) => call.mock.calls.length)).toEqual([0, 1]);

    const { socket, peer } = connect(0);
    const zipped = makePackage(DATA, bytesOf(2 | 16, 1, 'a', ...gzipSync('{}')));
    const large = makePackage(DATA, new Uint8Array(1 << 20).fill(2, 0, 1));
    for (const data of [zipped, ...Array(15).fill(large)]) peer.socket.onmessage?.({ data });
    expect(socket.close).not.toHaveBeenCalled();
    for (const data of [large, large]) peer.socket.onmessage?.({ data });
    expect(socket.close).toHaveBeenCalledOnce();

    const endless = connect(0);
    for (const data of [large.slice(0, 1 << 15), large.slice(0, 1 << 16)]) endless.peer.socket.onmessage?.({ data });
    expect(endless.socket.close).toHaveBeenCalledOnce();
  });
});
