import { audioMgr } from '../../core/audioMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { clock, faults, type Label, type Node, prefab, type Slider, type Sprite, stage } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { aboutUs } from '../../login/screens/aboutUs';
import { panel_bindPhone } from '../../login/screens/panel_bindPhone';
import { loginSceneName, netSettings } from '../../net/settings';
import { onPicture, onSheet } from '../../widgets/captions';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { showPlayerHead } from '../../widgets/playerHead';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { showWhereAllowed } from '../clientConfig';
import { gameScene } from '../gameScene';
import { changeHead } from './changeHead';
import { giftCode } from './giftCode';
import { rename } from './rename';

/** Seconds between the player's farewell and the login scene */
const FAREWELL = 1;

/** Who plays, how loud the game is, and the way out. */
export class panel_setting extends panel {
  musicSlider!: Slider;
  effectSlider!: Slider;
  mainHeadSprite!: Sprite;
  mainHeadKuangSprite!: Sprite;
  labelName!: Label;
  labelID!: Label;
  labelWord!: Label;
  giftNode!: Node;
  nodeChangeHead!: changeHead;
  nodeRename!: rename;
  nodeGift!: giftCode;
  nodeAboutUs!: aboutUs;
  nodeBindPhone!: Node;

  override onShow(): void {
    super.onShow();
    this.musicSlider.value = audioMgr.getBGMVolume();
    this.effectSlider.value = audioMgr.getEffectVolume();
    for (const form of [this.nodeChangeHead, this.nodeRename, this.nodeGift, this.nodeAboutUs])
      form.node.active = false;
    this.nodeChangeHead.changed = this.nodeRename.changed = () => {
      this.refreshUser();
      gameScene.refreshUserInfo();
    };
    this.labelWord.text = netSettings.contact;
    showWhereAllowed(this.giftNode, 'giftNode');
    this.labelID.text = `ID:${dataMgr.getPlayerID()}`;
    this.refreshUser();
  }

  /** Whoever logs out leaves without closing it, and finds the game as loud as he has set it. */
  override onDisable(): void {
    localStorageMgr.setItem('BGMVolume', audioMgr.getBGMVolume());
    localStorageMgr.setItem('effectVolume', audioMgr.getEffectVolume());
  }

  moveMusic(volume: number): void {
    audioMgr.playOneShot('SE010');
    audioMgr.setBGMVolume(volume);
  }

  moveEffects(volume: number): void {
    audioMgr.playOneShot('SE010');
    audioMgr.setEffectVolume(volume);
  }

  openChangeHead(): void {
    this.nodeChangeHead.onShow();
  }

  openRename(): void {
    this.nodeRename.onShow();
  }

  openGift(): void {
    this.nodeGift.onShow();
  }

  openAboutUs(): void {
    this.nodeAboutUs.onShow();
  }

  openBindPhone(): void {
    this.nodeBindPhone.active = true;
  }

  openLanguages(): void {
    this.openPanel('panel_tabLanguage');
  }

  logOut(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    gameScene.leaveCamp();
    clock.after(FAREWELL, () => stage.load(loginSceneName()).catch((error) => faults.report(error)));
  }

  private refreshUser(): void {
    const user = dataMgr.getUserInfo();
    showPlayerHead(user, this.mainHeadSprite, this.mainHeadKuangSprite);
    this.labelName.text = user?.name ?? '';
  }
}

const Volume = ({ text, bind, onChange }: { text: 'BGMusic' | 'SoundEffect'; bind: string; onChange: string }) => (
  <node width={560} height={60}>
    <label with={localized(`panel_setting.${text}`)} {...onSheet.text} pin={{ left: 10, centerY: 0 }} />
    <slider
      bind={bind}
      frame="UI/track"
      bar="UI/fillGold"
      handle="UI/knob"
      width={380}
      height={26}
      pin={{ right: 20, centerY: 0 }}
      onChange={onChange}
    />
  </node>
);

prefab(
  panel_setting,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title={localized('panel_setting.settings')} width={660} height={860} onClose="closeClick">
      <node width={560} height={150} pin={{ top: 124, centerX: 0 }}>
        <node name="openChangeHead" width={130} height={130} pin={{ left: 0, centerY: 0 }} onClick="openChangeHead">
          <sprite bind="mainHeadSprite" width={112} height={112} />
          <sprite bind="mainHeadKuangSprite" width={128} height={128} />
        </node>
        <label
          bind="labelName"
          {...onSheet.title}
          align="left"
          width={320}
          height={46}
          overflow="shrink"
          pin={{ left: 154, top: 28 }}
        />
        <label bind="labelID" {...onSheet.note} pin={{ left: 154, bottom: 30 }} />
        <sprite frame="UI/ZS_1" width={64} height={64} pin={{ right: 0, top: 20 }} onClick="openRename" />
      </node>
      <column gap={14} pin={{ top: 300, centerX: 0 }}>
        <Volume text="BGMusic" bind="musicSlider" onChange="moveMusic" />
        <Volume text="SoundEffect" bind="effectSlider" onChange="moveEffects" />
      </column>
      <grid columns={2} gap={20} pin={{ top: 468, centerX: 0 }}>
        <WoodButton bindNode="giftNode" text={localized('panel_setting.gift')} width={260} onClick="openGift" />
        <WoodButton text={localized('panel_setting.bindPhone')} width={260} onClick="openBindPhone" />
        <WoodButton text={localized('Login.changeLanguage')} width={260} onClick="openLanguages" />
        <WoodButton text={localized('panel_setting.aboutUs')} width={260} onClick="openAboutUs" />
      </grid>
      <label
        bind="labelWord"
        {...onSheet.small}
        width={560}
        height={60}
        overflow="shrink"
        pin={{ top: 652, centerX: 0 }}
      />
      <TextButton
        text={localized('panel_setting.logout')}
        width={300}
        pin={{ bottom: 60, centerX: 0 }}
        onClick="logOut"
      />
    </Parchment>
    <label {...onPicture.text} size={28} with={localized('panel_setting.title')} y={-480} />
    <prefab is={changeHead} bind="nodeChangeHead" active={false} />
    <prefab is={rename} bind="nodeRename" active={false} />
    <prefab is={giftCode} bind="nodeGift" active={false} />
    <prefab is={aboutUs} bind="nodeAboutUs" active={false} />
    <prefab is={panel_bindPhone} bindNode="nodeBindPhone" active={false} />
  </node>,
);
