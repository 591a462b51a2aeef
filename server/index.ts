/**
 * The local server: accounts, gate and game servers in one small process on this machine, for playing and testing.
 * Everything answers on one port: the account service to HTTP requests, the others over WebSockets.
 */
import { mkdirSync } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { WebSocketServer } from 'ws';
import { sampleTables } from '../content/load';
import { Peer, type Socket } from '../src/net/pomelo';
import { AccountService } from './accounts';
import { GameServer, type Zones } from './game';
import { Identities } from './identities';
import { LineLogin } from './lineLogin';
import { PhoneCodes } from './phoneCodes';
import { Refusal } from './refusal';
import type { ReplayListener } from './replays';
import { takeTables } from './tables';

export interface ServerOptions {
  /** Holds the accounts and players */
  folder: string;
  /** 0 or none takes any free port */
  port?: number;
  zones?: Zones;
  /** Hears the codes that would be sent to phones */
  tellCode?(phone: string, code: string): void;
  /** Gives away what costs real money, for tests: otherwise nobody can buy it */
  paysNothing?: boolean;
  /** Hears whether battles come out the same when they are fought again */
  tellReplay?: ReplayListener;
}

interface LocalServer {
  host: string;
  port: string;
  close(): void;
}

const HOST = '127.0.0.1';
const MOST_BYTES = 1 << 20;
/** Bytes from which on a message is worth packing */
const PACKED = 4096;
const A_MINUTE = 60_000;
const A_DAY = 24 * 60 * A_MINUTE;
const SERVICE_FAILURE = 1005;

const printCode = (phone: string, code: string) => console.log(`The code for ${phone} is ${code}.`);

const printReplay: ReplayListener = (isSame, battleID, first, again) => {
  if (isSame) console.log(`Battle ${battleID} came out the same again.`);
  else console.error(`Battle ${battleID} came out otherwise: first`, first, 'then', again);
};

export async function startServer({
  folder,
  port = 0,
  zones = { goose: '鹅毛镇', windmill: '风车丘陵' },
  tellCode = printCode,
  tellReplay = printReplay,
  paysNothing = false,
}: ServerOptions): Promise<LocalServer> {
  mkdirSync(folder, { recursive: true });
  takeTables(await sampleTables());

  const http = createServer();
  await listen(http, port);
  const address = { host: HOST, port: String((http.address() as AddressInfo).port) };
  const accounts = new AccountService(join(folder, 'accounts.json'), new PhoneCodes(tellCode), address);
  const identities = new Identities();
  const lineLogin = new LineLogin(accounts, identities);
  const game = new GameServer(accounts, lineLogin, join(folder, 'players'), zones, address, tellReplay, paysNothing);
  const answer: Service = (path, text) => {
    if (path !== 'verify_id_name') return accounts.answer(path, JSON.parse(text) ?? {});
    const { id_number, name } = Object.fromEntries(new URLSearchParams(text));
    return identities.verify(id_number, name);
  };
  http.on('request', (request, response) => answerRequest(answer, request, response));

  const sockets = new WebSocketServer({
    server: http,
    maxPayload: MOST_BYTES,
    // Whoever sends much at once lets others in between.
    allowSynchronousEvents: false,
    // All that a player has comes in an eighth of its bytes.
    perMessageDeflate: { threshold: PACKED, serverNoContextTakeover: true, clientNoContextTakeover: true },
    verifyClient: ({ origin }: { origin?: string }) => !origin || isOfThisMachine(origin),
  });
  sockets.on('connection', (socket) => new Peer(socket as unknown as Socket, game));
  const refilling = setInterval(() => game.refill(Date.now()), A_MINUTE);
  const forgetting = setInterval(() => game.forgetFights(), A_DAY);

  return {
    ...address,
    close() {
      clearInterval(refilling);
      clearInterval(forgetting);
      for (const socket of sockets.clients) socket.terminate();
      http.close();
      game.close();
    },
  };
}

function listen(http: Server, port: number): Promise<void> {
  return new Promise((done, failed) => {
    http.once('error', failed);
    http.listen(port, HOST, () => {
      http.off('error', failed);
      done();
    });
  });
}

/** Answers what was posted to a path. */
type Service = (path: string, text: string) => object;

async function answerRequest(service: Service, request: IncomingMessage, response: ServerResponse) {
  const { method, url, headers } = request;
  const { origin } = headers;
  if (origin && !isOfThisMachine(origin)) {
    response.writeHead(403).end();
    return;
  }
  if (origin) {
    response.setHeader('Access-Control-Allow-Origin', origin);
    response.setHeader('Access-Control-Allow-Credentials', 'true');
    response.setHeader('Access-Control-Allow-Headers', 'Content-Type, Authorization');
    response.setHeader('Vary', 'Origin');
  }
  if (method !== 'POST') {
    response.writeHead(method === 'OPTIONS' ? 204 : 405).end();
    return;
  }
  const [status, reply] = await readBody(request)
    .then((text): Answer => [200, service(url!.slice(1), text)])
    .catch(describeFailure);
  response.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(reply));
}

type Answer = [status: number, reply: object];

function describeFailure(error: unknown): Answer {
  if (error instanceof Refusal) return [400, { code: error.code }];
  if (error instanceof SyntaxError) return [400, {}];
  console.error('The account service fails:', error);
  return [500, { code: SERVICE_FAILURE }];
}

async function readBody(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let length = 0;
  for await (const part of request) {
    length += part.length;
    if (length > MOST_BYTES) throw new SyntaxError('too long');
    parts.push(part);
  }
  return Buffer.concat(parts).toString();
}

/** Only the game that this machine serves may ask from a browser. */
const isOfThisMachine = (origin: string): boolean =>
  /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(origin);
