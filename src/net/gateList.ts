/** The game servers that the gate names. */
import type { LoginAccountInfo } from '../core/localStorageMgr';
import type { Reply } from '../core/managers';
import { serverMgr } from './serverMgr';

/** Zone, host and port together tell which server it is. */
export interface ServerInfo {
  zone: string;
  host: string;
  port: number | string;
  name: string;
  /** Load: above 90 full, above 80 crowded */
  playersNum?: number;
  /** Unset while the gate doesn't name it: the server is being worked on. */
  hasFind?: boolean;
}

const RECENT = 2;

/** Asks the gate for its servers, and connects to it first where the open line leads elsewhere. */
export function askServerList(info: LoginAccountInfo, success: (servers: ServerInfo[]) => void, failure: Reply): void {
  const ask = () => serverMgr.entryGame(info, ({ serverList = [] }) => success(serverList), failure);
  if (serverMgr.getIsConnect2Gate()) ask();
  else serverMgr.connectGameServerGate('playerLogin', info, ask, failure);
}

/** A server as the newest list knows it; one that the list lacks is marked so. */
export function findIn(servers: ServerInfo[], server: ServerInfo): ServerInfo {
  const found = servers.find((each) => isSame(each, server));
  return found ? Object.assign(found, { hasFind: true }) : Object.assign(server, { hasFind: false });
}

/** The servers last played on, with the one just entered in front. */
export function addRecent(recent: ServerInfo[] = [], entered: ServerInfo): ServerInfo[] {
  const known = recent.findIndex((each) => isSame(each, entered));
  if (known < 0) return [entered, ...recent].slice(0, RECENT);
  const servers = [...recent];
  servers[known] = servers[0];
  servers[0] = entered;
  return servers;
}

const isSame = (a: ServerInfo, b: ServerInfo): boolean => a.zone === b.zone && a.host === b.host && a.port === b.port;
