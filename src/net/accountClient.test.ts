import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type HttpReply, platform } from '../engine';
import { HttpUtil, httpServiceRequst, httpTool } from './accountClient';
import { netSettings } from './settings';

type Operation = Exclude<keyof typeof httpServiceRequst, 'getCodeMsg'>;

/** How the service answers on each path: a status with a record or a text, or not at all. */
let replies: Record<string, [status: number, reply: unknown] | Error>;
let posted: [address: string, record: any][];

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  replies = {};
  posted = [];
  vi.spyOn(platform.http, 'post').mockImplementation(async (address, record) => {
    posted.push([address, record]);
    const answer = replies[address.split('/')[3]] ?? [200, {}];
    if (answer instanceof Error) throw answer;
    const [status, reply] = answer;
    return { status, text: typeof reply === 'string' ? reply : JSON.stringify(reply) };
  });
  httpTool.setIP('127.0.0.1', '3001');
});

afterEach(() => {
  vi.restoreAllMocks();
});

/** What the caller is told: the reply, after a refusal with its text. */
const run = (operation: Operation, body: object = {}): Promise<unknown[]> =>
  new Promise((told) =>
    httpServiceRequst[operation](
      body,
      (reply) => told([reply]),
      (reply, text) => told([reply, text]),
    ),
  );

test('Every request names the version, and the token once any reply has brought one', async () => {
  await run('loginBySendCode', { token: 'string', game_version: 1 });
  await run('login');
  replies.sendCode = [400, { code: 1017, token: 'goose' }];
  await run('sendCode');
  await run('loginBySendCode', { token: 'string' });
  expect(posted).toEqual([
    ['http://127.0.0.1:3001/loginBySendCode', { game_version: 1660, token: 'string' }],
    ['http://127.0.0.1:3001/login', { game_version: 1660 }],
    ['http://127.0.0.1:3001/sendCode', { game_version: 1660 }],
    ['http://127.0.0.1:3001/loginBySendCode', { game_version: 1660, token: 'goose' }],
  ]);
});

test('Other machines are spoken to in secret, unless they can only speak plain', async () => {
  netSettings.plainHosts.push('old.example');
  for (const host of ['game.example', 'old.example']) {
    httpTool.setIP(host, 80);
    await run('sendCode');
  }
  expect(posted.map(([address]) => address)).toEqual([
    'https://game.example:80/sendCode',
    'http://old.example:80/sendCode',
  ]);
});

test('A login brings the record for the next one', async () => {
  replies.login = replies.loginBySendCode = [200, { account: 'quill', pass: 'secret', code: 1004 }];
  const record = { account: 'quill', code: 1004, password: 'secret' };
  expect(await run('login')).toEqual([{ ...record, loginType: 0 }]);
  expect(await run('loginBySendCode')).toEqual([{ ...record, loginType: 1 }]);
});

test.each<[Operation, number | undefined, string]>([
  ['login', 1004, '账号或密码错误!'],
  ['loginBySendCode', 1004, '账号不存在，请注册！'],
  ['bindPhoneNumer', 1004, '账号不存在!'],
  ['bindPhoneNumer', 1016, '手机号已绑定'],
  ['changePhoneNumer', 1005, '服务异常！!'],
  ['register', 1006, ''],
  ['register', 404, ''],
  ['register', undefined, ''],
])('%s refused with %s says "%s"', async (operation, code, text) => {
  replies[operation] = [403, { code }];
  expect(await run(operation)).toEqual([{ code }, text]);
});

test.each([
  ['nothing', new Error('connection refused')],
  ['no JSON', [200, '<html>']],
  ['no record', [200, 'null']],
])('%s for an answer is a failure without a code', async (_, answer) => {
  replies.login = answer as Error | [number, string];
  expect(await run('login')).toEqual([expect.not.objectContaining({ code: expect.anything() }), '']);
});

test('Nothing is bound to an ID card that its service refuses', async () => {
  const paths = () => posted.splice(0).map(([address]) => address.split('/')[3]);
  const body = { id_card: '1', name: 'Quill' };
  expect(await run('bindIDcard', body)).toEqual([{}]);
  expect(posted[0][1]).toEqual(posted[1][1]);
  expect(paths()).toEqual(['getAccountsByIDCards', 'bindIDcard']);
  replies.getAccountsByIDCards = [429, { code: 1017 }];
  expect(await run('bindIDcard', body)).toEqual([{ code: 1017 }, '身份证相关请求太频繁!']);
  expect(paths()).toEqual(['getAccountsByIDCards']);
});

test('Outside services are asked by their key, and not at all without an address', async () => {
  const ask = (fields: Record<string, string>) =>
    new Promise((told) => HttpUtil.postCerity(fields, (...heard) => told(heard)));
  const form = vi.spyOn(platform.http, 'postForm');
  expect(await ask({})).toEqual([false]);
  Object.assign(netSettings, { identityService: 'https://id.example', accessCode: 'ab12' });
  const cases: [HttpReply, unknown[]][] = [
    [{ status: 200, text: '{"state":1}' }, [true, { state: 1 }]],
    [{ status: 403, text: '{"state":1}' }, [false, { state: 1 }]],
    [{ status: 200, text: '' }, [false]],
  ];
  for (const [reply, told] of cases) {
    form.mockResolvedValueOnce(reply);
    expect(await ask({ name: 'Quill' })).toEqual(told);
  }
  expect(form.mock.calls).toEqual(
    Array(3).fill(['https://id.example/verify_id_name', { name: 'Quill' }, 'APPCODE ab12']),
  );
});
