/** The last step of every login: from the chosen server into the main scene. */
import { type LoginAccountInfo, localStorageMgr } from '../../core/localStorageMgr';
import { warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { clock, line, stage } from '../../engine';
import { CODES } from '../../net/codes';
import { addRecent } from '../../net/gateList';
import { pomelo } from '../../net/pomelo';
import { serverMgr } from '../../net/serverMgr';
import { loginSettings } from '../../net/settings';
import type { Clouds } from '../../widgets/Clouds';

/** Seconds until the camp's heroes have come, and whom they fight: what else the game loads gives way to their pictures. */
const FIRST_WAVE = 2;

/** Enters behind clouds, and keeps the login on the device. Where that fails the player is told, and `failed` is called. */
export function enterServer(info: LoginAccountInfo, clouds: Clouds, failed: () => void): void {
  clouds.gather();
  pomelo.disconnect();
  const goOnLoading = line.take();
  const fail = (reply?: { code: number; str: string }) => {
    goOnLoading();
    warn(reply?.code === CODES.ERROR_NOT_SAVED ? reply.str : '连接服务器失败！');
    clouds.hide();
    failed();
  };
  const entered = () => {
    keepLogin(info);
    stage.load('Game').then(
      () => clock.after(FIRST_WAVE, goOnLoading),
      (error) => {
        console.error(error);
        fail();
      },
    );
  };
  serverMgr.connectGameServer('playerLogin', info, entered, fail);
}

function keepLogin(info: LoginAccountInfo): void {
  if (!loginSettings.skipLogin) info.serverInfos = addRecent(info.serverInfos, info.serverInfo);
  localStorageMgr.setAccount(toolMgr.clone(info));
  localStorageMgr.setLoginAccountInfo(toolMgr.clone(info));
}
