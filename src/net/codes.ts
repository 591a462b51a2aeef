/** What the game server's reply codes mean, and what players and logs read for them. */
export enum CODES {
  OK = 200,
  /** Not an error, but nothing came of it: an activity has ended, a battle brought no result */
  NOT_OK = 2000,
  ERROR_SERVER_ERROR = 500,
  ERROR_UNKNOW_MSG = 501,
  ERROR_UNBELIEVABLE = 502,
  ERROR_NET_ERROR = 503,
  /** The server can't write down what it was asked: nothing has happened */
  ERROR_NOT_SAVED = 507,
  /** The game is being updated */
  FAIL = 1000,
  /** Of an account or a phone, whose wrong passwords or codes were too many: it hears none for a while */
  TOO_OFTEN = 1017,
  ERROR_ACCOUNT_ILLEGAL = 1101,
  ERROR_PASSWORD_ILLEGAL = 1102,
  ERROR_ACCOUNT_CREATE = 1103,
  ERROR_ACCOUNT_EXIST = 1104,
  ERROR_LOGIN_WRONG = 1105,
  ERROR_REPEAT_LOGIN = 1106,
  ERROR_PROP_NOT_ENOUGH = 1201,
  ERROR_HEROBAG_NOT_ENOUGH = 1202,
}

const texts: Record<number, string> = {
  [CODES.OK]: 'ok',
  [CODES.NOT_OK]: '没有错误,但不是正确结果 ',
  [CODES.ERROR_SERVER_ERROR]: '强制玩家下线',
  [CODES.ERROR_UNKNOW_MSG]: '通信规则错误',
  [CODES.ERROR_UNBELIEVABLE]: '客户端未对数据进行检测或玩家作弊发送错误信息',
  [CODES.ERROR_NET_ERROR]: '无法连接到服务器',
  [CODES.ERROR_NOT_SAVED]: '服务器暂时无法保存进度，请稍后再试！',
  [CODES.FAIL]: '游戏正在更新请稍后再试！',
  [CODES.TOO_OFTEN]: '请求太频繁!',
  [CODES.ERROR_ACCOUNT_ILLEGAL]: '账号不合法',
  [CODES.ERROR_PASSWORD_ILLEGAL]: '密码不合法',
  [CODES.ERROR_ACCOUNT_CREATE]: '账号创建错误',
  [CODES.ERROR_ACCOUNT_EXIST]: '账号已存在',
  [CODES.ERROR_LOGIN_WRONG]: '账户或密码错误',
  [CODES.ERROR_REPEAT_LOGIN]: '重复登录',
  [CODES.ERROR_PROP_NOT_ENOUGH]: '物品不足',
  [CODES.ERROR_HEROBAG_NOT_ENOUGH]: '英雄仓库空间不足',
};

export const codeExplain = (code?: number): string => texts[code ?? 0] ?? 'code_error';
