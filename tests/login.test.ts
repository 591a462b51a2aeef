/** From the first page to the main scene and back, as players go. */
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Reply } from '../src/core/managers';
import { dataMgr } from '../src/core/store/dataMgr';
import { toolMgr } from '../src/core/toolMgr';
import { PomeloClient, pomelo } from '../src/net/pomelo';
import { RouteRule } from '../src/net/routeRule';
import { serverMgr } from '../src/net/serverMgr';
import { loginSettings } from '../src/net/settings';
import { enter, enterAnew, fillRegistration, password, register, startGame, tapSoon } from './support/game';
import { all, appears, pass, read, tap, type, until } from './support/headless';
import { startServer } from './support/server';
import { silence } from './support/silence';

const server = startServer();
const phone = '13800000001';

const notices = () => read('noticeContainer');

beforeAll(silence);

afterAll(() => pomelo.disconnect());

it('registers a player, lets him in, and knows him the next time', async () => {
  await startGame(server);
  await register(server, phone);
  await appears('accountSavePanel');
  expect(read('accountSavePanel')).toContain(password);
  await enterAnew('鹅一');
  expect(read('gameUICamp')).toContain('qm000001');

  await startGame(server);
  await appears('welcome');
  expect(read('welcome')).toBe('qm000001 , 欢迎进入游戏');
  expect(read('startGame/item_server')).toContain('鹅毛镇');
  await enter();
  expect(read('gameUICamp')).toContain('qm000001');
});

it('tells a player why he may not in', async () => {
  await startGame(server);
  await tapSoon('showChangePanel');
  await tapSoon('logInOtherwise');
  await type('phoneEditBox', '138 0000 0002');
  await tapSoon('switchLoginType');
  await type('accountEditBox', 'qm000001');
  await type('passwordEditBox', 'gander');
  await tap('LoginPanel/login');
  await until(() => notices().includes('账号或密码错误!'));

  await tap('LoginPanel/register');
  expect(read('registerAccount')).toBe('13800000002');
  await fillRegistration(phone, '0000');
  await until(() => notices().includes('电话号码已绑定!'));
  await tap('registerPanel/close');

  await register(server, '13800000002');
  await tapSoon('accountSavePanel/login');
  await appears('realNamePanel');
  await type('realNameEditBox', '鹅二');
  await type('idCardEditBox', `110101${new Date().getFullYear() - 17}01011234`);
  await tap('bindIdCard');
  expect(notices()).toContain('未成年无法进行游戏');
});

it('leads back to the login when the server has fallen before the last step', async () => {
  await startGame(server);
  await appears('startGame');
  await server.kill();
  await tapSoon('intoGameScene');
  await appears('LoginPanel');
  expect(notices()).toContain('连接服务器失败！');
  await pass(1);
  expect(all('Clouds')).toEqual([]);
});

it('keeps players out of a server that is being worked on', async () => {
  await server.start({ zones: { windmill: '风车丘陵' } });
  await startGame(server);
  await tapSoon('intoGameScene');
  expect(notices()).toContain('服务器正在维护！');
  expect(all('Clouds')).toEqual([]);

  await tap('startGame/item_server');
  await until(() => all('subarea/item_server').length > 1);
  expect(read('subarea')).toMatch('最近登录 鹅毛镇 全部服务器 风车丘陵 (推荐)');
});

it('loses nothing when the server falls in the midst of ten requests', async () => {
  await server.kill();
  await server.start();
  loginSettings.test = true;
  await startGame(server);
  await tapSoon('showChangePanel');
  await tapSoon('logInOtherwise');
  Object.assign(loginSettings, { registerID: 2, registerAccount: 'tester' });
  await tapSoon('showTestPanel');
  await tapSoon('testRegister/testRegister');
  await tapSoon('subarea/item_server');
  await enter();
  loginSettings.test = false;

  const [gold, scrolls] = [9903, 835];
  const before = toolMgr.clone(dataMgr.playerData.PropsBag);
  const answers: Record<string, string[]> = {};
  const ask = (name: string, request: (success: Reply, failure: Reply) => void) => {
    answers[name] = [];
    request(
      () => {
        // Some have been answered by now, some have only been done, and some have not arrived.
        if (Object.values(answers).flat().length === 0) server.kill();
        answers[name].push('done');
      },
      () => answers[name].push('failed'),
    );
  };
  ask('use', (...told) => serverMgr.useBagProp(scrolls, 1, '', ...told));
  ask('flowers', (...told) => serverMgr.mixFlowers(9311, 3, ...told));
  ask('essences', (...told) => serverMgr.mixAttriJZ(9301, 3, ...told));
  ask('sell', (...told) => serverMgr.sellHeroes([999], ...told));
  ask('rename', (...told) => serverMgr.resetPlayerName('鹅王', ...told));
  ask('guide', (...told) => serverMgr.recordGuiding('G1', 1, ...told));
  ask('lock a hero', (...told) => serverMgr.makeHeroLocked(998, 1, ...told));
  ask('lock a rune', (...told) => serverMgr.makeRuneLocked(1999, 1, ...told));
  ask('lock equipment', (...told) => serverMgr.lockEquipByBagPos({ equipBagPos: 199, isLocked: 1 }, ...told));
  ask('hire', (...told) => serverMgr.refreshHiresByProp(...told));
  await until(() => answers.use.length > 0);
  await server.start();
  // The game tries for a minute, and rests between attempts; on a busy machine a server may take longer to start.
  serverMgr.setRreconnectTime(dataMgr.getTime());
  await pass(10);
  await until(() => Object.values(answers).every((told) => told.length > 0));
  await pass(1);

  expect(answers).toEqual(Object.fromEntries(Object.keys(answers).map((name) => [name, ['done']])));
  const after = toolMgr.clone(dataMgr.playerData.PropsBag);
  expect(after[scrolls]).toBe(before[scrolls] - 1);
  expect(after[gold]).toBeGreaterThan(before[gold]);
  await new Promise<void>((entered, failed) => serverMgr.reconnection(entered, failed));
  expect(dataMgr.playerData.PropsBag).toEqual(after);
});

it('leads back to the login when the player enters from elsewhere', async () => {
  const elsewhere = new PomeloClient();
  const { host, port } = server;
  elsewhere.init(
    { host, port, scene: 'elsewhere' },
    () => elsewhere.request(RouteRule.connectorHandler_EntryGame, serverMgr._connectData!, () => {}),
    () => {},
  );
  await until(() => notices().includes('强制下线,请稍后登录'));
  await appears('changePanel');
  expect(read('changePanel')).toContain('tester');
  elsewhere.disconnect();
});
