import { LoginState } from '../../core/constants';
import { type LoginAccountInfo, localStorageMgr, type QuickAccount } from '../../core/localStorageMgr';
import { notice, type Reply, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { Component, type EditBox, type Node, platform, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { chooseLaguagePanel } from '../../i18n/screens/chooseLaguagePanel';
import { HttpUtil } from '../../net/accountClient';
import { CODES } from '../../net/codes';
import { type GoOn, RegisterType } from '../../net/olderLogin';
import { pomelo } from '../../net/pomelo';
import { serverMgr } from '../../net/serverMgr';
import { Clouds } from '../../widgets/Clouds';
import { Field } from '../../widgets/field';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { accountSavePanel } from './accountSavePanel';
import { accountWait } from './accountWait';
import { changePanel } from './changePanel';
import { changeTipes } from './changeTipes';
import { enterServer } from './enterServer';
import { AccountFields, CornerButtons, FormButton, NewPasswordFields } from './loginParts';
import { realNamePanel } from './realNamePanel';
import { startCover } from './startCover';
import { subarea } from './subarea';
import { welcome } from './welcome';

/** Milliseconds between attempts, and those that an answer may take */
const RETRY = 7000;
const PATIENCE = 5000;
/** Answers that say nothing of the account */
const AWAY = [CODES.ERROR_NET_ERROR, CODES.ERROR_NOT_SAVED, CODES.FAIL, CODES.TOO_OFTEN];

/**
 * The login of an earlier day, for developers: by account and password over a line of the game server. From frame to frame it
 * looks how far the player has come, and tries again where he is stuck.
 */
export class loginScene extends Component {
  cover!: startCover;
  tips!: changeTipes;
  welcomeNode!: welcome;
  /** Enters the game */
  startGame!: Node;
  btnClickChangePlayer!: Node;
  btnClickChangeLaguage!: Node;

  loginPanel!: Node;
  accountEditBox!: EditBox;
  passwordEditBox!: EditBox;
  btnLoginBack!: Node;
  registerPanel!: Node;
  registerAccount!: EditBox;
  registerPassword!: EditBox;
  registerPassword1!: EditBox;
  accountSavePanel!: accountSavePanel;
  /** Holds the accounts of the device */
  changePanel!: changePanel;
  confirmIDPanel!: Node;
  idCard!: realNamePanel;
  laguagePanel!: chooseLaguagePanel;
  subareaPanel!: subarea;
  wait!: accountWait;
  cloudPanel!: Clouds;

  isClickEnable = true;
  reconnectTimes = 0;
  reconnectMaxTimes = 3;
  /** When the login server, a login that had failed and one without an answer were last tried again */
  countTime = 0;
  countLoginTime = 7;
  countNoResponseTime = 0;
  loginSuccess = false;
  /** The last quick login has failed. */
  loginGameSuccess = false;
  /** The login of a saved account waits for its answer. */
  loginGameSuccessNoResponse = false;
  isConnectIng = false;
  /** The player has chosen to leave his account. */
  quitAccount = false;
  /** The choice of a language leads on to the login. */
  isfirst = false;
  /** Unset while the player's ID card is asked for: all else waits. */
  confirmID = true;
  confirmCallBack = (): void => {};

  override start(): void {
    // The panels are those of the newer login. What they lead to is not.
    this.changePanel.login = () => this.btnChangeAccountLogin();
    this.changePanel.logInOtherwise = () => this.showLoginPanel();
    this.accountSavePanel.login = () => this.btnCloseAccountSavePanel();
    this.idCard.bindIdCard = () => this.comfireNameID();
    this.idCard.exit = () => this.exitGame();
    this.laguagePanel.sureLaguage = () => this.sureLaguage();
    this.subareaPanel.chosen = (info) => this.enter(info);
    this.subareaPanel.left = () => {};
    this.wait.isAwaited = () => !this.isClickEnable;
  }

  override update(): void {
    if (!this.confirmID) return;
    switch (this.getState()) {
      case LoginState.ResLoad_ConnectLoginSever:
        if (this.isConnectIng) return;
        this.after(0.5, () => this.closeProgress());
        this.initLogin();
        break;
      case LoginState.ResLoad_ConnectGameSeverNoResponse:
        this.countNoResponseTime ||= Date.now();
        if (toolMgr.since(this.countNoResponseTime) < PATIENCE || !this.mayRetry('连接无响应')) return;
        this.countNoResponseTime = Date.now();
        this.setClickEnable();
        this.initLogin();
        break;
      case LoginState.ResLoad_ConnectLoginSeverFail:
        this.connectAgain();
        break;
      case LoginState.ResLoad_ConnectGameSever:
        if (!this.changePanel.node.active) this.showStartGameBtn();
        break;
      case LoginState.ResLoad_ConnectGameSeverFail:
        if (toolMgr.since(this.countLoginTime) < RETRY) return;
        this.countLoginTime = Date.now();
        if (this.mayRetry('连接失败')) this.initLogin();
    }
  }

  getState(): LoginState {
    if (serverMgr.getisLevelLow()) return LoginState.low_Level;
    const isConnected = serverMgr.getIsConnect2LoginServer();
    if (!this.cover.isFull) {
      return isConnected ? LoginState.ResLoadFail_ConnectLoginSever : LoginState.ResLoadFail_ConnectLoginSeverFail;
    }
    if (!isConnected) return LoginState.ResLoad_ConnectLoginSeverFail;
    if (this.loginSuccess) return LoginState.ResLoad_ConnectGameSever;
    if (this.loginGameSuccess) return LoginState.ResLoad_ConnectGameSeverFail;
    if (this.loginGameSuccessNoResponse) return LoginState.ResLoad_ConnectGameSeverNoResponse;
    return LoginState.ResLoad_ConnectLoginSever;
  }

  /** Counts another attempt and tells the player, unless there have been enough. */
  private mayRetry(reason: string): boolean {
    this.reconnectTimes++;
    if (this.reconnectTimes > this.reconnectMaxTimes) return false;
    notice(`${reason},正在尝试重连(${this.reconnectTimes}/${this.reconnectMaxTimes})`);
    return true;
  }

  private connectAgain(): void {
    if (this.quitAccount) return;
    this.btnClickChangePlayer.active = true;
    if (toolMgr.since(this.countTime) < RETRY) return;
    this.countTime = Date.now();
    if (localStorageMgr.accounts.length === 0) return;
    notice('正在进行重新连接，请稍等几秒！');
    serverMgr.connnectLoginServer(
      () => this.setIsConnectIng(false),
      () => this.setQuitAccount(false),
    );
  }

  // What shows

  /** Begins a login: with the choice of a language, or for who was sent back with that of his account. */
  initLogin(): void {
    this.setIsConnectIng(true);
    this.loginSuccess = this.loginGameSuccess = false;
    const hasAccount = localStorageMgr.accounts.length > 0;
    const isSentBack = serverMgr.getForce();
    serverMgr.setForce(false);
    if (isSentBack && hasAccount) {
      this.openChangePanel();
      this.btnClickChangePlayer.active = true;
    } else if (hasAccount || !this.isfirst) {
      this.isfirst = true;
      this.showLaguage();
    }
  }

  showLaguage(): void {
    this.laguagePanel.node.active = true;
    this.btnClickChangeLaguage.active = false;
  }

  sureLaguage(): void {
    this.btnClickChangeLaguage.active = true;
    this.laguagePanel.node.active = false;
    if (this.isfirst) this.showLoginPanel();
  }

  showLoginPanel(): void {
    this.closeChangePanel();
    bring(this.loginPanel);
    this.btnLoginBack.active = localStorageMgr.accounts.length > 0;
  }

  closeLoginPanel(): void {
    this.loginPanel.active = false;
  }

  showRegisterPanel(): void {
    bring(this.registerPanel);
  }

  closeRegisterPanel(): void {
    this.registerPanel.active = false;
  }

  /** Lets the player write down an account that was made for him. */
  showAccountSavePanel({ account, password = '' }: QuickAccount): void {
    this.accountSavePanel.showData({ account, password });
    this.welcomeNode.showWelCome(account);
    bring(this.accountSavePanel.node);
  }

  btnCloseAccountSavePanel(): void {
    this.accountSavePanel.node.active = false;
    this.btnClickChangePlayer.active = true;
    this.showStartGameBtn();
  }

  showStartGameBtn(): void {
    this.startGame.active = true;
    this.closeLoginPanel();
  }

  closeProgress(): void {
    this.cover.hideProgress();
  }

  /** From the login to the accounts of the device; from everywhere else that means to leave the account. */
  showChangePanel(): void {
    if (this.changePanel.node.active) return;
    if (this.loginPanel.active && localStorageMgr.accounts.length === 0) warn('当前没有其他账号信息！');
    else if (this.loginPanel.active) this.openChangePanel();
    else this.btnExitAccount();
  }

  closeChangePanel(): void {
    this.changePanel.node.active = false;
  }

  /** Without an account there is none to choose. */
  private openChangePanel(): void {
    if (localStorageMgr.accounts.length === 0) {
      this.showLoginPanel();
      return;
    }
    this.closeLoginPanel();
    bring(this.changePanel.node);
  }

  btnExitAccount(): void {
    this.startGame.active = this.loginSuccess = false;
    this.setQuitAccount(true);
    pomelo.disconnect();
    serverMgr.connnectLoginServer(
      () => this.openChangePanel(),
      (reply) => {
        this.setQuitAccount(false);
        this.refuse(reply);
      },
    );
  }

  // Logging in

  btnChangeAccountLogin(): void {
    const [newest] = localStorageMgr.accounts;
    if (!newest || !this.takeClick()) return;
    this.countNoResponseTime = Date.now();
    this.loginGameSuccessNoResponse = true;
    this.logIn(newest.account, newest.password ?? '');
  }

  btnLogin(): void {
    const [account, password] = [this.accountEditBox.text, this.passwordEditBox.text];
    if (!account || !toolMgr.matchPassword(password)) warn('账号或密码格式错误！');
    else if (this.takeClick()) this.logIn(account, password);
  }

  btnRegister(): void {
    const [account, password] = [this.registerAccount.text, this.registerPassword.text];
    if (!toolMgr.matchAccount(account) || !toolMgr.matchPassword(password)) warn('账号或密码格式错误！');
    else if (password !== this.registerPassword1.text) warn('两次输入的密码不一致');
    else if (this.takeClick()) this.register(account, password, RegisterType.TYPED);
  }

  /** Makes an account at one tap. A device makes one, and logs in with it from then on. */
  btnQuickRegister(): void {
    if (!this.takeClick()) return;
    const quick = localStorageMgr.getQuickAccount();
    if (!quick) {
      this.register('', '', RegisterType.QUICK);
      return;
    }
    const refused: Reply = (reply) => {
      // Nobody else knows its password: a server that is away is no reason to forget it.
      if (!AWAY.includes(reply?.code)) localStorageMgr.delQuickAccount();
      this.loginGameSuccess = true;
      this.refuse(reply);
    };
    const finish = () => {
      this.loginGameSuccess = false;
      this.showNewAccount(quick);
    };
    serverMgr.login(quick.account, quick.password ?? '', this.withIDCard(finish, refused), refused);
  }

  private logIn(account: string, password: string): void {
    const refused: Reply = (reply) => {
      this.loginGameSuccessNoResponse = this.loginSuccess = false;
      this.refuse(reply);
    };
    const finish = () => {
      this.loginSuccess = true;
      this.reconnectTimes = 0;
      this.closeChangePanel();
      this.welcomeNode.showWelCome(account);
      this.btnClickChangePlayer.active = true;
      this.showStartGameBtn();
    };
    serverMgr.login(account, password, this.withIDCard(finish, refused), refused);
  }

  private register(account: string, password: string, type: RegisterType): void {
    const refused: Reply = (reply) => this.refuse(reply);
    const success = (made: QuickAccount, goOn?: GoOn) =>
      this.withIDCard(() => this.showNewAccount(made), refused)(goOn);
    serverMgr.register(account, password, type, success, refused);
  }

  private showNewAccount(account: QuickAccount): void {
    this.closeLoginPanel();
    this.closeRegisterPanel();
    this.showAccountSavePanel(account);
    this.btnClickChangePlayer.active = false;
  }

  /** Finishes a login; where no ID card is bound, once that is done. */
  private withIDCard(finish: () => void, refused: Reply): (goOn?: GoOn) => void {
    return (goOn) => {
      this.setClickEnable();
      this.loginGameSuccessNoResponse = false;
      if (!goOn) {
        finish();
        return;
      }
      this.confirmCallBack = () => goOn(finish, refused);
      this.openConfirmIDPanel();
    };
  }

  private refuse(reply?: { str?: string }): void {
    if (reply?.str) warn(reply.str);
    this.setClickEnable();
  }

  /** Whether a tap counts: then the next one doesn't, until there is an answer. */
  private takeClick(): boolean {
    const { isClickEnable } = this;
    this.isClickEnable = false;
    return isClickEnable;
  }

  /** Keeps to the characters that names and passwords may have. */
  detectSpecialSymbols(): void {
    const { accountEditBox, passwordEditBox, registerAccount, registerPassword, registerPassword1 } = this;
    const boxes = [accountEditBox, passwordEditBox, registerAccount, registerPassword, registerPassword1];
    for (const box of boxes) toolMgr.detectSpecialSymbols(box);
  }

  private setClickEnable(): void {
    this.isClickEnable = true;
  }

  // The ID card

  /** Checks whose name and number they are, and binds them to the account that has just logged in. */
  comfireNameID(): void {
    const name = this.idCard.realNameEditBox.text.trim();
    const id_number = this.idCard.idCardEditBox.text.trim();
    if (!name || !id_number) notice('请先输入再认证!');
    else if (!toolMgr.comFireIdAge(id_number)) notice('未成年无法进行游戏');
    else if (this.takeClick()) {
      HttpUtil.postCerity({ id_number, name }, (isAnswered, reply) => {
        if (!isAnswered) this.failID();
        else if (reply.state === 1) this.bindIDCard(id_number);
        else this.failID(reply.state === 2 ? '身份验证不一致' : '验证失败,请重新输入');
      });
    }
  }

  private bindIDCard(id_number: string): void {
    const bound = () => {
      this.setClickEnable();
      this.confirmID = true;
      this.closeConfirmIDPanel();
      notice('认证成功!');
      this.confirmCallBack();
    };
    serverMgr.bindIDCard(id_number, bound, () => this.failID());
  }

  private failID(text = '验证失败,请重新输入！'): void {
    this.setClickEnable();
    notice(text);
  }

  openConfirmIDPanel(): void {
    this.confirmID = false;
    bring(this.confirmIDPanel);
  }

  closeConfirmIDPanel(): void {
    this.confirmIDPanel.active = false;
  }

  // Into the game, and out of it

  /** The player first chooses a server. */
  intoGameScene(): void {
    if (this.isClickEnable) this.subareaPanel.init(serverMgr._connectData!);
  }

  private enter(info: LoginAccountInfo): void {
    this.isClickEnable = false;
    enterServer(info, this.cloudPanel, () => this.setClickEnable());
  }

  exitGame(): void {
    platform.exit();
  }

  setQuitAccount(quitAccount: boolean): void {
    this.quitAccount = quitAccount;
  }

  setIsConnectIng(isConnectIng: boolean): void {
    this.isConnectIng = isConnectIng;
  }
}

function bring(panel: Node): void {
  if (!panel.active) popIn(panel.search('panel')!);
  panel.active = true;
}

const line = { column: 186 };

prefab(
  loginScene,
  <node>
    <prefab is={startCover} bind="cover" />
    <CornerButtons />
    <prefab is={changeTipes} bind="tips" pin={{ centerX: 0, bottom: 30 }} />
    <TextButton
      bindNode="startGame"
      name="startGame"
      text={localized('Login.intoGame')}
      size={42}
      width={380}
      height={110}
      pin={{ centerX: 0, bottom: 150 }}
      active={false}
      onClick="intoGameScene"
    />
    <prefab is={welcome} bind="welcomeNode" pin={{ centerX: 0, bottom: 290 }} active={false} />

    <node bind="loginPanel" pin="fill" active={false}>
      <Parchment title={localized('Login.login')} width={690} height={570} onSend="btnLogin">
        <column gap={20} pin={{ top: 130, centerX: 0 }}>
          <AccountFields onChange="detectSpecialSymbols" />
        </column>
        <FormButton text={localized('panel_setting.logIn')} pin={{ top: 330, centerX: 0 }} onClick="btnLogin" />
        <row gap={15} pin={{ bottom: 44, centerX: 0 }}>
          <WoodButton
            bindNode="btnLoginBack"
            name="btnLoginBack"
            text={localized('Login.chagePlayer')}
            width={190}
            onClick="showChangePanel"
          />
          <WoodButton text={localized('Login.register')} width={190} onClick="showRegisterPanel" />
          <WoodButton text={localized('Login.fastRegister')} width={190} onClick="btnQuickRegister" />
        </row>
      </Parchment>
    </node>
    <node bind="registerPanel" pin="fill" active={false}>
      <Shade />
      <Parchment
        title={localized('Login.register')}
        width={690}
        height={590}
        onClose="closeRegisterPanel"
        onSend="btnRegister"
      >
        <column gap={20} pin={{ top: 130, centerX: 0 }}>
          <Field
            {...line}
            caption={localized('Login.registerAccount')}
            placeholder={localized('panel_setting.enterAccount')}
            bind="registerAccount"
            onChange="detectSpecialSymbols"
          />
          <NewPasswordFields {...line} onChange="detectSpecialSymbols" />
        </column>
        <FormButton text={localized('Login.register')} pin={{ bottom: 60, centerX: 0 }} onClick="btnRegister" />
      </Parchment>
    </node>
    <prefab is={accountSavePanel} bind="accountSavePanel" active={false} />
    <prefab is={changePanel} bind="changePanel" active={false} />
    <node bind="confirmIDPanel" pin="fill" active={false}>
      <Shade />
      <prefab is={realNamePanel} bind="idCard" />
    </node>

    <prefab is={accountWait} bind="wait" pin={{ centerX: 0, bottom: 260 }} />
    <prefab is={subarea} bind="subareaPanel" active={false} />
    <prefab is={chooseLaguagePanel} bind="laguagePanel" active={false} />
    <prefab is={Clouds} bind="cloudPanel" active={false} />
  </node>,
  'loginScene',
);
