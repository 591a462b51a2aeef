/** Accounts that the device keeps. */
import type { LoginAccountInfo } from '../../core/localStorageMgr';
import { warn } from '../../core/managers';
import { httpServiceRequst } from '../../net/accountClient';

/** The phone number for those who log in by it, else the account. */
export function showTipByLoginTye({ loginType, phoneNumber, account }: LoginAccountInfo): string {
  return (loginType === 1 && phoneNumber) || account;
}

/** Logs in with the password that was kept. A record that still has its certificate was not left in order. */
export function logInAgain(saved: LoginAccountInfo, success: (info: LoginAccountInfo) => void, failure: () => void) {
  if (saved.certificate) {
    warn('账号已过期，请重新登录');
    saved.certificate = null;
    failure();
    return;
  }
  const { serverInfos, serverInfo } = saved;
  httpServiceRequst.login(
    saved,
    (info) => success({ ...info, serverInfos, serverInfo }),
    (_reply, text) => {
      warn(text || '自动登录失败！');
      failure();
    },
  );
}
