import { type EditBox, prefab } from '../../engine';
import { Field } from '../../shell/field';
import { Parchment } from '../../shell/parchment';
import { TextButton } from '../../shell/textButton';
import { httpServiceRequst } from '../accountClient';
import { serverMgr } from '../serverMgr';
import { loginSettings } from '../settings';
import { AccountPanel } from './accountPanel';

/** For developers: makes an account to try the game with, and sends any request to the game server. */
export class testRegister extends AccountPanel {
  testEdit!: EditBox;
  testEdit1!: EditBox;

  testRegister(): void {
    if (!this.accepts()) return;
    const { registerID: type, registerAccount: account } = loginSettings;
    this.ask(
      httpServiceRequst.testAccountRegister,
      { type, account },
      (info) => this.newLoginScene.loginSuccess(info),
      'test注册异常，请联系开发人员！',
    );
  }

  send(): void {
    const route = this.testEdit.text;
    try {
      const paramentData = JSON.parse(this.testEdit1.text);
      serverMgr.requestServer({ route, paramentData, success: console.log, fail: console.error });
    } catch (error) {
      console.error(`${route} gets no record:`, error);
    }
  }

  close(): void {
    this.node.active = false;
  }
}

prefab(
  testRegister,
  <node pin="fill">
    <Parchment title="测试注册" width={690} height={560} onClose="close">
      <column gap={20} pin={{ top: 130, centerX: 0 }}>
        <Field caption="route" bind="testEdit" />
        <Field caption="JSON" bind="testEdit1" />
      </column>
      <row gap={30} pin={{ bottom: 60, centerX: 0 }}>
        <TextButton text="测试注册" width={280} onClick="testRegister" />
        <TextButton text="send" width={200} onClick="send" />
      </row>
    </Parchment>
  </node>,
);
