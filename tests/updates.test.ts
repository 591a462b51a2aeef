/** An installed game looks for a newer version before the login. */
import { createHash } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { toPng } from '../content/pictures/atlas';
import { appIcon } from '../content/pictures/kit';
import Maps from '../content/tables/Maps';
import { type ManifestEntry, platform, stage, UpdateCode, type UpdateEvent } from '../src/engine';
import { compareVersions } from '../src/login/screens/hotUpdate';
import '../src/screens';
import { openContent } from './support/content';
import { all, appears, pass, read, see, until } from './support/headless';
import { silence } from './support/silence';
import { StandInUpdates } from './support/updates';

let updates: StandInUpdates;
const info = () => read('label_hotDes');
const isAtLogin = () => stage.scene.name === 'NewLogin';

beforeAll(() => openContent());
beforeEach(silence);

async function start(manager = new StandInUpdates()): Promise<void> {
  updates = manager;
  platform.updates = updates;
  await stage.load('hotUpdate');
  await pass();
}

/** Whether the login comes after so many seconds, and not before. Zero: it never does. */
async function expectLoginAfter(seconds: number): Promise<void> {
  await pass((seconds || 3) - 0.1);
  expect(isAtLogin()).toBe(false);
  await pass(0.2);
  if (seconds) await until(isAtLogin);
  else expect(isAtLogin()).toBe(false);
}

it('leads to the login at once where the game is not installed', async () => {
  platform.updates = null;
  await stage.load('hotUpdate');
  await until(isAtLogin);
});

it.each<[UpdateCode, string, number]>([
  [UpdateCode.NO_LOCAL_MANIFEST, '检查无更新资源,跳过.', 2],
  [UpdateCode.MANIFEST_DOWNLOAD_ERROR, '欢迎进入游戏.', 2],
  [UpdateCode.MANIFEST_PARSE_ERROR, '欢迎进入游戏！', 2],
  [UpdateCode.ALREADY_UP_TO_DATE, '当前已是最新版本.', 0.5],
  [UpdateCode.PROGRESS, '正在更新', 0],
])('goes on after a check that ends with %i', async (code, text, seconds) => {
  await start();
  expect(info()).toBe('正在更新');
  updates.tell(code);
  expect(info()).toBe(text);
  await expectLoginAfter(seconds);
});

it('goes on without the manifest that it was delivered with', async () => {
  const broken = new StandInUpdates();
  broken.loadLocalManifest = () => {};
  await start(broken);
  expect(info()).toBe('下载更新文件失败...');
  await expectLoginAfter(2);
});

describe('once a new version is found', () => {
  beforeEach(async () => {
    await start();
    updates.totalBytes = 1025;
    expect(all('progressNode')).toEqual([]);
    updates.tell(UpdateCode.NEW_VERSION_FOUND);
  });

  it('tells how large it is and begins a second later', async () => {
    expect(info()).toBe('发现新版本, 开始自动更新. (2kb)');
    const update = vi.spyOn(updates, 'update');
    await pass(0.9);
    expect(update).not.toHaveBeenCalled();
    await pass(0.2);
    expect(update).toHaveBeenCalledOnce();
    const screen = stage.scene.getComponent<any>('HotUpdate');
    screen.checkUpdate();
    screen.hotUpdate();
    expect(info()).toBe('检查更新中...');
    expect(update).toHaveBeenCalledOnce();
    await pass(2);
    expect(see('LOGO').opacity).toBe(255);
  });

  it.each<[UpdateCode, Partial<UpdateEvent>, string, number]>([
    [UpdateCode.NO_LOCAL_MANIFEST, {}, ' 无更新资源,跳过.', 2],
    [UpdateCode.MANIFEST_DOWNLOAD_ERROR, {}, '欢迎进入游戏..', 2],
    [UpdateCode.MANIFEST_PARSE_ERROR, {}, '欢迎进入游戏!!', 2],
    [UpdateCode.ALREADY_UP_TO_DATE, {}, '当前已是最新版本', 2],
    [UpdateCode.UPDATE_FAILED, { message: 'no room' }, '更新失败. no room', 2],
    [UpdateCode.PROGRESS, { message: 'a.png' }, '更新中...', 0],
    [UpdateCode.FILE_ERROR, { file: 'a.png', message: 'lost' }, '更新错误: a.png, lost', 0],
    [UpdateCode.DECOMPRESSION_ERROR, { message: 'a.zip is damaged' }, 'a.zip is damaged', 0],
  ])('goes on after a download that tells %i', async (code, more, text, seconds) => {
    await pass(1.1);
    updates.tell(code, more);
    expect(info()).toBe(text);
    await expectLoginAfter(seconds);
  });
});

describe('a version that a server offers', () => {
  const files = new Map<string, Uint8Array>();
  const md5 = (bytes: Uint8Array) => createHash('md5').update(bytes).digest('hex');
  const server = createServer((request, response) => response.end(files.get(request.url!)));
  let address = '';
  let entries: ManifestEntry[];

  beforeAll(async () => {
    await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
    address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  });
  afterAll(() => server.close());

  beforeEach(async () => {
    files.set('/json/Maps.json', Buffer.from(JSON.stringify(Maps)));
    files.set('/icon.png', await toPng(appIcon));
    entries = [...files].flatMap(([path, bytes]) =>
      path.endsWith('manifest') ? [] : { path: path.slice(1), md5: md5(bytes), size: bytes.length },
    );
    vi.spyOn(platform, 'restart');
  });

  async function load(): Promise<void> {
    files.set('/project.manifest', Buffer.from(JSON.stringify({ version: '1.1', files: entries })));
    await start(new StandInUpdates(md5, address));
  }

  it('comes onto the machine, and starts', async () => {
    await load();
    await appears('progressNode');
    await until(() => read('label_progress') === '2 / 2');
    await until(() => info() === '更新完成. 1.1');
    expect([...updates.files.values()].map(md5)).toEqual(entries.map((entry) => entry.md5));
    const paths = ['/device/vederorur-remote-asset/', '/device/last/', '/game/'];
    expect(updates.searchPaths).toEqual(paths);
    expect(JSON.parse(platform.storage.get('HotUpdateSearchPaths')!)).toEqual(paths);
    await pass(1.1);
    expect(platform.restart).toHaveBeenCalledOnce();
  });

  it.each<[string, (entry: ManifestEntry) => void]>([
    ['was changed', (entry) => (entry.md5 = md5(Buffer.from('another')))],
    ['has no digest', (entry) => (entry.md5 = '')],
    ['leads out of its folder', (entry) => (entry.path = 'json/../../icon.png')],
    ['leads out of it on Windows', (entry) => (entry.path = 'json\\..\\..\\icon.png')],
    ['names a place of its own', (entry) => (entry.path = '/icon.png')],
  ])('is not taken when a file %s', async (_, change) => {
    platform.storage.remove('HotUpdateSearchPaths');
    change(entries[1]!);
    await load();
    await until(() => info().startsWith('更新失败. '));
    expect([...updates.files.keys()]).toEqual(['/device/vederorur-remote-asset/json/Maps.json']);
    await until(isAtLogin);
    expect(platform.restart).not.toHaveBeenCalled();
    expect(platform.storage.get('HotUpdateSearchPaths')).toBeNull();
  });
});

it.each([
  ['1.2', '1.2.0', -1],
  ['1.2.0', '1.2', 0],
  ['1.10', '1.9', 1],
  ['2', '1.9.9', 1],
  ['1.0', '1.3', -3],
])('compares version %s with %s', (a, b, result) => {
  expect(compareVersions(a, b)).toBe(result);
});
