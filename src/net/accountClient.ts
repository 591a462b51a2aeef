/**
 * The account service: registers players, logs them in, binds their ID cards and phones. `httpServiceRequst` has one
 * operation for each of its paths; `HttpUtil` asks two outside services.
 */
import { Constant } from '../core/constants';
import { faults, type HttpReply, platform } from '../engine';
import { addressOf, netSettings } from './settings';

/** Paths of the service, by the names of their operations. */
export const HTTP_ROUTE = {
  testAccountRegister: 'test_account_register',
  sendCode: 'sendCode',
  register: 'register',
  loginBySendCode: 'loginBySendCode',
  login: 'login',
  loginByCetificate: 'loginByCetificate',
  getAccountsByIDCards: 'getAccountsByIDCards',
  updatePasswordBySendCode: 'updatePasswordBySendCode',
  updatePassWordByIDCard: 'updatePassWordByIDCard',
  bindIDcard: 'bindIDcard',
  bindPhoneNumer: 'bindPhoneNumer',
  changePhoneNumer: 'changePhoneNumer',
  changePhoneNumerByIDCard: 'changePhoneNumerByIDCard',
} as const;

type Operation = keyof typeof HTTP_ROUTE;

/** Gets the reply: a record, without a `code` when nothing came that could be read. */
type Answered = (reply: any) => void;
/** Also gets what to tell the player, empty where the screen has its own words. */
type Refused = (reply: any, text: string) => void;

class HttpTool {
  private host = netSettings.accountHost;
  private port: number | string = netSettings.accountPort;
  /** Handed out by any reply, sent with every request from then on */
  private token = '';
  /** Requests that the service hasn't answered yet */
  awaited = 0;

  setIP(host: string, port: number | string): void {
    this.host = host;
    this.port = port;
  }

  /** Any status of 2xx is a success, whatever the reply says. */
  post(path: string, body: object, onSuccess: Answered, onFailure: Answered): void {
    const { host, port, token } = this;
    const record = { ...body, game_version: Constant.GAME_VERSION, ...(token && { token }) };
    const answer = ({ status, text }: HttpReply) => {
      const reply = readRecord(text);
      if (reply?.token) this.token = reply.token;
      if (!reply) console.error(`${path}: the account service's answer can't be read`);
      if (reply && isSuccess(status)) onSuccess(reply);
      else onFailure(reply ?? {});
    };
    const fail = (error: Error) => {
      console.error(`${path}: no answer of the account service, ${error.message}`);
      onFailure({ message: error.message });
    };
    this.awaited++;
    platform.http
      .post(`${addressOf('http', host, port)}/${path}`, record)
      .finally(() => this.awaited--)
      .then(answer, fail)
      .catch((error) => faults.report(error));
  }
}

export const httpTool = new HttpTool();

const isSuccess = (status: number): boolean => status >= 200 && status < 300;

function readRecord(text: string): any {
  try {
    const value = JSON.parse(text);
    return typeof value === 'object' ? value : null;
  } catch {
    return null;
  }
}

const messages: Record<number, string> = {
  1001: '电话号码已绑定!',
  1002: '密码不合法!',
  1003: '验证码失效!',
  1004: '账号不存在!',
  1005: '服务异常！!',
  1007: '身份证异常!',
  1008: '电话号码不存在!',
  1009: '账号异常!',
  1010: '身份证已存在，不支持换绑!',
  1011: '身份证下绑定账号太多!',
  1012: '账号与手机号不匹配!',
  1013: '密码错误!',
  1015: '游戏正在更新,请更新后再试！',
  1016: '手机号已绑定，不能重复绑定，绑定失败!',
  1017: '请求太频繁!',
};

/** Operations that put some of them otherwise. */
const ownMessages: Partial<Record<Operation, Record<number, string>>> = {
  sendCode: { 1005: '服务异常!' },
  login: { 1004: '账号或密码错误!' },
  loginBySendCode: { 1003: '验证码失效！', 1004: '账号不存在，请注册！' },
  getAccountsByIDCards: { 1005: '服务异常!', 1017: '身份证相关请求太频繁!' },
  updatePasswordBySendCode: { 1008: '手机号与账号不匹配!' },
  updatePassWordByIDCard: { 1002: '密码不合法', 1004: '账号不存在', 1005: '服务异常', 1009: '账号异常' },
  bindIDcard: { 1005: '服务异常!' },
  bindPhoneNumer: { 1005: '服务异常!', 1013: '密码错误', 1016: '手机号已绑定' },
  changePhoneNumer: { 1012: '旧手机号与账号不匹配!', 1016: '手机号已绑定' },
  changePhoneNumerByIDCard: { 1003: '验证码失效', 1004: '账号不存在', 1016: '手机号已绑定' },
};

class HttpServiceRequst {
  testAccountRegister = operation('testAccountRegister', (reply) => makeRecord(reply, 0));
  sendCode = operation('sendCode');
  register = operation('register');
  getAccountsByIDCards = operation('getAccountsByIDCards');
  updatePasswordBySendCode = operation('updatePasswordBySendCode');
  bindPhoneNumer = operation('bindPhoneNumer');
  changePhoneNumer = operation('changePhoneNumer');

  login = operation('login', (reply) => makeRecord(reply, 0));
  loginBySendCode = operation('loginBySendCode', (reply) => makeRecord(reply, 1));

  // These are asked for only when the ID card and the name are known to belong together.
  updatePassWordByIDCard = this.afterIDCheck(operation('updatePassWordByIDCard'));
  bindIDcard = this.afterIDCheck(operation('bindIDcard'));
  changePhoneNumerByIDCard = this.afterIDCheck(operation('changePhoneNumerByIDCard'));

  getCodeMsg(code?: number): string {
    return messages[code ?? 0] ?? '';
  }

  private afterIDCheck(then: AccountOperation): AccountOperation {
    return (body, onSuccess, onFailure) =>
      this.getAccountsByIDCards(body, () => then(body, onSuccess, onFailure), onFailure);
  }
}

/** A reply to a login is the login record. The password in it logs in the next time, and must not go by another name too. */
function makeRecord(reply: any, loginType: number): void {
  Object.assign(reply, { password: reply.pass, loginType });
  delete reply.pass;
}

type AccountOperation = (body: object, onSuccess: Answered, onFailure: Refused) => void;

function operation(name: Operation, complete: Answered = () => {}): AccountOperation {
  return (body, onSuccess, onFailure) => {
    const success: Answered = (reply) => {
      complete(reply);
      onSuccess(reply);
    };
    const failure: Answered = (reply) =>
      onFailure(reply, ownMessages[name]?.[reply.code] ?? httpServiceRequst.getCodeMsg(reply.code));
    httpTool.post(HTTP_ROUTE[name], body, success, failure);
  };
}

export const httpServiceRequst = new HttpServiceRequst();

type Asked = (isSuccess: boolean, reply?: any) => void;

export const HttpUtil = {
  /** Whether a name belongs to an ID number; `state` is then 1, else 2. */
  postCerity(fields: Record<string, string>, callback: Asked): void {
    askOutside(netSettings.identityService, '/verify_id_name', fields, callback);
  },

  postSensitive(fields: Record<string, string>, callback: Asked): void {
    askOutside(netSettings.wordService, '/words', fields, callback);
  },
};

function askOutside(service: string, path: string, fields: Record<string, string>, callback: Asked): void {
  if (!service) {
    callback(false);
    return;
  }
  const answer = ({ status, text }: HttpReply) => {
    const reply = readRecord(text);
    if (reply) callback(isSuccess(status), reply);
    else callback(false);
  };
  platform.http
    .postForm(service + path, fields, `APPCODE ${netSettings.accessCode}`)
    .then(answer, () => callback(false))
    .catch((error) => faults.report(error));
}
