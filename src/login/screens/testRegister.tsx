import { toolMgr } from '../../core/toolMgr';
import { type EditBox, prefab } from '../../engine';
import { httpServiceRequst } from '../../net/accountClient';
import { serverMgr } from '../../net/serverMgr';
import { loginSettings } from '../../net/settings';
import { Field } from '../../widgets/field';
import { Parchment } from '../../widgets/parchment';
import { TextButton } from '../../widgets/textButton';
import { AccountPanel } from './accountPanel';

/** For developers: makes an account to try the game with, and sends any request to the game server. */
export class testRegister extends AccountPanel {
  testEdit!: EditBox;
  testEdit1!: EditBox;

  testRegister(): void {
    if (!this.accepts()) return;
    const { registerID: type, registerAccount: account } = loginSettings;
    this.logIn(httpServiceRequst.testAccountRegister, { type, account }, 'test注册异常，请联系开发人员！');
  }

  send(): void {
    const route = this.testEdit.text;
    const paramentData = toolMgr.fixToObj(this.testEdit1.text);
    if (typeof paramentData === 'object') serverMgr.requestServer({ route, paramentData, success: console.log });
    else console.error(`what is to go to ${route} is no record`);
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
