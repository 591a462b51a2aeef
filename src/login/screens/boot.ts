/** Gets all managers ready for a new login, and tells whether what nobody can play without has come. */
import { adMgr } from '../../core/adMgr';
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { localStorageMgr, SEEN_CAMP } from '../../core/localStorageMgr';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { TABLE_SALT } from '../../core/tableCodec';
import { toolMgr } from '../../core/toolMgr';
import { assets, faults, line, platform, stage } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { httpTool } from '../../net/accountClient';
import { loadingNetwork } from '../../net/loadingNetwork';
import { pomelo } from '../../net/pomelo';
import { serverMgr, serverState } from '../../net/serverMgr';
import { loginSettings, netSettings } from '../../net/settings';
import { offerNewVersion } from '../../widgets/newVersion';
import { noticeMgr } from '../../widgets/noticeMgr';
import { isWide } from '../../widgets/place';
import { BACKDROP } from './opening';

/** What has come since the last boot began. An earlier one that is still loading counts for nothing. */
let arrived = { tables: false, kit: false };

/** `failed` comes when tables can't be had. */
export async function boot(failed: () => void): Promise<void> {
  arrived = { tables: false, kit: false };
  if (!loginSettings.isLog) for (const level of ['log', 'warn', 'error'] as const) console[level] = () => {};
  openServices();
  await platform.secrets.unlock();
  localStorageMgr.init();
  audioMgr.stop();
  audioMgr.init();
  adMgr.init(loginSettings.isShowAD);
  dataMgr.init();
  loadGame(failed);
  toolMgr.init(loginSettings.version);
  noticeMgr.init();
  loadingNetwork.init();
  languageMgr.init();
}

export const isLoaded = (): boolean => arrived.tables && arrived.kit;

/** Ends what was under way with the servers. */
function openServices(): void {
  const { test, account, certificate, useCer, onLine, onLineLoginIp, onLineLoginPort } = loginSettings;
  serverMgr.setGameServerState(serverState.Login);
  pomelo.disconnect();
  eventMgr.init();
  // What the player owns comes before the first bar that shows it.
  eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', () => {});
  serverMgr.init(test, account, certificate, useCer);
  httpTool.setIP(netSettings.accountHost, netSettings.accountPort);
  if (!onLine || test) return;
  httpTool.setIP(onLineLoginIp, onLineLoginPort);
  console.log('the accounts are those of the players');
}

function loadGame(failed: () => void): void {
  const loading = arrived;
  toolMgr.initCharacters(TABLE_SALT);
  cfgMgr.init(
    () => {
      heroMgr.init();
      runeMgr.init();
      equipMgr.init();
      loading.tables = true;
    },
    failed,
    'login',
  );
  loadRest(loading);
}

/** One after another, since on a slow line each would hold up the one before: what players can do without comes last. */
async function loadRest(loading: typeof arrived): Promise<void> {
  await assets.loadFolder('login', '', 'picture').catch(console.error);
  loading.kit = true;
  faults.replaced = offerNewVersion;
  await assets.load('loadImages', BACKDROP, 'picture').catch(console.error);
  const goOn = line.take();
  resMgr.init(() => prepareCamp().then(goOn).then(loadKit));
}

/** While the player is at the login, the main scene gets ready to come at his tap, and the choice of a first troop. */
async function prepareCamp(): Promise<void> {
  const isNew = !localStorageMgr.getItem(SEEN_CAMP);
  const first = isNew ? [stage.preload('page_noviceLineup')] : [];
  const game = Promise.allSettled([stage.preload('Game'), cfgMgr.bring('game'), ...first]);
  const bundles = ['way', ...(isNew ? ['troop'] : []), 'camp', ...(isWide() ? ['wideCamp'] : [])];
  for (const bundle of bundles) await assets.loadFolder(bundle, '', 'picture').catch(console.error);
  for (const bundle of ['login', ...bundles]) await assets.unpack(bundle);
  await game;
}

/** What the next screens need. The music is as large as what comes before it. */
async function loadKit(): Promise<void> {
  await assets.preload('kit');
  await assets.unpack('kit');
  await cfgMgr.bring('later').catch(console.error);
  audioMgr.play('BGMusic', true);
  await assets.preload('journey');
  // Rewards lie on nearly every screen, most of them on one sheet.
  await assets.unpackPictures([`prop/${CURRENCY_ID.HERO_EXP}`]);
  // Last what few players open today: gates of other maps, and other languages.
  await assets.preload('json');
  await cfgMgr.bring('').catch(console.error);
}
