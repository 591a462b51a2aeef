import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, clock, faults, type Label, type Node, prefab, stage } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { panel_bindPhone } from '../../net/screens/panel_bindPhone';
import { serverMgr } from '../../net/serverMgr';
import { Backdrop } from '../../widgets/backdrop';
import { colors } from '../../widgets/colors';
import { IconButton } from '../../widgets/iconButton';
import { Purse } from '../../widgets/purse';
import { gameScene } from '../gameScene';

/** Seconds between the player's farewell and the login scene. */
const FAREWELL = 1;

/** What the main scene shows behind its screens: who plays, what he owns, and the way to his account. */
export class mainCover extends Component {
  playerName!: Label;
  bindPhone!: Node;
  private isLeaving = false;

  override start(): void {
    this.playerName.text = dataMgr.getUserInfo()?.name ?? '';
  }

  openBindPhone(): void {
    this.bindPhone.active = true;
  }

  openLanguages(): void {
    gameScene.openPanel('panel_tabLanguage');
  }

  /** Back to the login, where the player chooses who plays on. */
  logOut(): void {
    if (this.isLeaving) return;
    this.isLeaving = true;
    serverMgr.setForce(true);
    gameScene.clouds.gather();
    clock.after(FAREWELL, () => {
      if (this.isValid) stage.load('NewLogin').catch((error) => faults.report(error));
    });
  }
}

prefab(
  mainCover,
  <node pin="fill">
    <Backdrop frame="background/cover" />
    <sprite frame="UI/header" height={92} pin={{ left: 0, right: 0, top: 0 }}>
      <label
        bind="playerName"
        size={30}
        bold
        align="left"
        color={colors.cream}
        width={230}
        height={60}
        overflow="shrink"
        pin={{ left: 28, centerY: 0 }}
      />
      <row gap={12} pin={{ right: 20, centerY: 0 }}>
        <Purse prop={CURRENCY_ID.GOLD} />
        <Purse prop={DIAMONDS} />
        <Purse prop={CURRENCY_ID.VIGOUR} />
      </row>
    </sprite>
    <sprite frame="UI/footer" height={130} pin={{ left: 0, right: 0, bottom: 0 }}>
      <row gap={20}>
        <IconButton width={210} icon="UI/phone" text="绑定手机" onClick="openBindPhone" />
        <IconButton width={210} icon="UI/languages" text={localized('Login.changeLanguage')} onClick="openLanguages" />
        <IconButton width={210} icon="UI/people" text={localized('Login.chagePlayer')} onClick="logOut" />
      </row>
    </sprite>
    <prefab is={panel_bindPhone} bindNode="bindPhone" active={false} />
  </node>,
);
