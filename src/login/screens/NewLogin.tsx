import { type LoginAccountInfo, localStorageMgr } from '../../core/localStorageMgr';
import { warn } from '../../core/managers';
import { Component, type Node, platform, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { chooseLaguagePanel } from '../../i18n/screens/chooseLaguagePanel';
import { askServerList, findIn, type ServerInfo } from '../../net/gateList';
import { serverMgr } from '../../net/serverMgr';
import { loginSettings, netSettings } from '../../net/settings';
import { Clouds } from '../../widgets/Clouds';
import { IconButton } from '../../widgets/iconButton';
import { popIn } from '../../widgets/popIn';
import { TextButton } from '../../widgets/textButton';
import { aboutUs } from './aboutUs';
import { accountSavePanel } from './accountSavePanel';
import { accountWait } from './accountWait';
import { changePanel } from './changePanel';
import { changeTipes } from './changeTipes';
import { enterServer } from './enterServer';
import { item_server } from './item_server';
import { LoginPanel } from './LoginPanel';
import { CornerButtons } from './loginParts';
import { realNamePanel } from './realNamePanel';
import { registerPanel } from './registerPanel';
import { retrievePanel } from './retrievePanel';
import { logInAgain, showTipByLoginTye } from './savedAccount';
import { startCover } from './startCover';
import { subarea } from './subarea';
import { testRegister } from './testRegister';
import { welcome } from './welcome';

/**
 * Where every run begins and every return to the login ends: loads the game, logs the player in, and leads over the gate
 * and the choice of a server into the main scene.
 */
export class newLoginScene extends Component {
  cover!: startCover;
  tips!: changeTipes;

  btnClickChangePlayer!: Node;
  btnClickChangeLaguage!: Node;
  aboutButton!: Node;
  testButton!: Node;
  welcome!: welcome;
  /** The server that was chosen, above the button that enters it */
  startGame!: Node;
  loginServerNode!: item_server;

  /** Of these one shows at a time. */
  panels: Node[] = [];
  loginPanel!: LoginPanel;
  registerPanel!: registerPanel;
  accountSavePanel!: accountSavePanel;
  changePanel!: changePanel;
  confirmIDPanel!: realNamePanel;
  retrievePanel!: retrievePanel;
  testPanel!: testRegister;

  laguagePanel!: Node;
  aboutPanel!: aboutUs;
  subareaPanel!: subarea;
  cloudPanel!: Clouds;

  private isClickEnable = true;
  /** How often the player has been shown something else to go on with */
  private turns = 0;

  override start(): void {
    this.cover.finished = () => this.initLogin();
    this.testButton.active = loginSettings.test && !loginSettings.onLine;
  }

  // Panels

  /** Logs in with the newest account of the device if it may, or else asks the player who he is. */
  showLoginPanel(isAutomatic: boolean): void {
    this.startGame.active = false;
    const [newest] = localStorageMgr.accounts;
    if (isAutomatic && newest) this.logInBySelf(newest);
    else this.turnTo(this.loginPanel);
  }

  showChangePanel(): void {
    if (localStorageMgr.accounts.length === 0) {
      warn('当前没有其他账号信息！');
      return;
    }
    this.startGame.active = false;
    this.turnTo(this.changePanel);
  }

  showRegisterPanel(): void {
    this.turnTo(this.registerPanel);
    this.btnClickChangePlayer.active = false;
  }

  closeRegisterPanel(): void {
    this.turnTo(this.loginPanel);
    this.btnClickChangePlayer.active = true;
  }

  showRetrievePanel(): void {
    this.turnTo(this.retrievePanel);
    this.btnClickChangePlayer.active = false;
  }

  closeRetrievePanel(): void {
    this.closeRegisterPanel();
  }

  showAccountSavePanel(account: { account: string; password: string }): void {
    this.accountSavePanel.showData(account);
    this.startGame.active = false;
    this.turnTo(this.accountSavePanel);
  }

  showTestPanel(): void {
    this.turnTo(this.testPanel);
  }

  showLaguage(): void {
    this.laguagePanel.active = true;
  }

  showAbout(): void {
    this.aboutPanel.onShow();
  }

  exitGame(): void {
    platform.exit();
  }

  private turnTo(panel?: Component): void {
    this.turns++;
    for (const each of this.panels) each.active = each === panel?.node;
    if (panel) popIn(panel.node.find('panel')!);
  }

  // From the login to the gate

  /** Goes on once the account service knows the player. */
  loginSuccess(info: LoginAccountInfo): void {
    if (info.IDCard || loginSettings.test) {
      this.goToGate(info);
      return;
    }
    this.confirmIDPanel.setData(info);
    this.turnTo(this.confirmIDPanel);
  }

  realNameOver(info: LoginAccountInfo): void {
    this.loginSuccess(info);
  }

  /** Goes on with the server that the player has chosen, or lets him choose one. */
  selectSubareaOver(info: LoginAccountInfo): void {
    this.turnTo();
    this.laguagePanel.active = false;
    info.serverInfos ??= localStorageMgr.accounts.find(({ account }) => account === info.account)?.serverInfos;
    if (!info.serverInfo) {
      this.startGame.active = false;
      this.subareaPanel.init(info);
      return;
    }
    const found = this.unlessTurned((servers: ServerInfo[]) => {
      info.serverInfo = findIn(servers, info.serverInfo);
      serverMgr._connectData = info;
      this.showEntry(info, info);
    });
    const failed = this.unlessTurned(() => {
      warn('服务器请求失败！');
      this.showLoginPanel(false);
    });
    askServerList(info, found, failed);
  }

  changeSelectSubarea(): void {
    this.subareaPanel.init(serverMgr._connectData!);
  }

  private initLogin(): void {
    this.cover.hideProgress();
    this.btnClickChangePlayer.active = true;
    this.aboutButton.active = true;
    const isSentBack = serverMgr.getForce() && localStorageMgr.accounts.length > 0;
    serverMgr.setForce(false);
    if (isSentBack) {
      this.showChangePanel();
      return;
    }
    this.btnClickChangeLaguage.active = true;
    this.tips.showTips();
    this.showLoginPanel(true);
  }

  /** An answer counts only while the player has not turned to something else. */
  private unlessTurned<Answer extends unknown[]>(take: (...answer: Answer) => void): (...answer: Answer) => void {
    const { turns } = this;
    return (...answer) => {
      if (turns === this.turns) take(...answer);
    };
  }

  private logInBySelf(saved: LoginAccountInfo): void {
    if (loginSettings.skipLogin) {
      this.skipLogin(saved);
      return;
    }
    const success = this.unlessTurned((info: LoginAccountInfo) => this.loginSuccess(info));
    logInAgain(
      saved,
      success,
      this.unlessTurned(() => this.turnTo(this.loginPanel)),
    );
  }

  /** Enters the server of the settings, past the account service. */
  private skipLogin(saved: LoginAccountInfo): void {
    const { TESTID, zone } = loginSettings;
    const { gateHost, gatePort } = netSettings;
    const entered = () => {
      warn('测试登录！');
      this.turnTo();
      this.showEntry(serverMgr._connectData!, saved);
      this.btnClickChangeLaguage.active = true;
    };
    const failed = () => {
      warn('跳过登录失败');
      this.turnTo(this.loginPanel);
    };
    serverMgr.test(TESTID, zone, gateHost, gatePort, entered, failed);
  }

  private goToGate(info: LoginAccountInfo): void {
    // Whoever logs in again meanwhile waits for the later connection alone.
    this.turns++;
    const connected = this.unlessTurned(() => this.selectSubareaOver(info));
    const failed = this.unlessTurned(() => {
      warn('连接服务器失败！');
      this.showLoginPanel(false);
    });
    serverMgr.connectGameServerGate('playerLogin', info, connected, failed);
  }

  private showEntry(info: LoginAccountInfo, player: LoginAccountInfo): void {
    this.btnClickChangePlayer.active = true;
    this.startGame.active = true;
    this.loginServerNode.init(info.serverInfo, () => this.changeSelectSubarea());
    this.welcome.showWelCome(showTipByLoginTye(player));
  }

  // Into the game

  intoGameScene(): void {
    const info = serverMgr._connectData!;
    if (!this.isClickEnable) return;
    if (info.serverInfo.hasFind === false) {
      warn('服务器正在维护！');
      return;
    }
    this.isClickEnable = false;
    enterServer(info, this.cloudPanel, () => {
      this.isClickEnable = true;
      this.showLoginPanel(false);
    });
  }
}

prefab(
  newLoginScene,
  <node>
    <prefab is={startCover} bind="cover" />
    <CornerButtons>
      <IconButton
        bindNode="aboutButton"
        icon="UI/handbook"
        text={localized('panel_setting.aboutUs')}
        active={false}
        onClick="showAbout"
      />
      <IconButton bindNode="testButton" icon="UI/settings" text="测试" active={false} onClick="showTestPanel" />
    </CornerButtons>
    <prefab is={changeTipes} bind="tips" pin={{ centerX: 0, bottom: 30 }} />
    <column bind="startGame" gap={24} pin={{ centerX: 0, bottom: 150 }} active={false}>
      <prefab is={item_server} bind="loginServerNode" />
      <TextButton text={localized('Login.intoGame')} size={42} width={380} height={110} onClick="intoGameScene" />
    </column>
    <prefab is={welcome} bind="welcome" pin={{ centerX: 0, bottom: 400 }} active={false} />

    <prefab is={LoginPanel} bind="loginPanel" bindNode="panels" active={false} />
    <prefab is={registerPanel} bind="registerPanel" bindNode="panels" active={false} />
    <prefab is={accountSavePanel} bind="accountSavePanel" bindNode="panels" active={false} />
    <prefab is={changePanel} bind="changePanel" bindNode="panels" active={false} />
    <prefab is={realNamePanel} bind="confirmIDPanel" bindNode="panels" active={false} />
    <prefab is={retrievePanel} bind="retrievePanel" bindNode="panels" active={false} />
    <prefab is={testRegister} bind="testPanel" bindNode="panels" active={false} />

    <prefab is={subarea} bind="subareaPanel" active={false} />
    <prefab is={accountWait} pin={{ centerX: 0, bottom: 140 }} />
    <prefab is={chooseLaguagePanel} bindNode="laguagePanel" active={false} />
    <prefab is={aboutUs} bind="aboutPanel" active={false} />
    <prefab is={Clouds} bind="cloudPanel" active={false} />
  </node>,
  'NewLogin',
);
