import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { Component, type Node, prefab, Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { Parchment } from '../../widgets/parchment';
import { avatarOf, frameOf, showAvatar, showFrame } from '../../widgets/playerHead';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton } from '../../widgets/textButton';
import { item_iconPlayerHead } from './item_iconPlayerHead';

/** Lets the player choose his picture and its frame; they are sent when he is done. */
export class changeHead extends Component {
  sheet!: Node;
  spriteHead!: Sprite;
  spriteHeadKuang!: Sprite;
  headListListView!: listView<number>;
  tabs: Node[] = [];
  changed = (): void => {};
  private headName = '';
  private headKuangName = '';

  override onLoad(): void {
    eventMgr.addEvent(EventType.ClickProp, 'settingHead', this.chooseHead);
    eventMgr.addEvent(EventType.ClickProp, 'settingHeadKuang', this.chooseFrame);
  }

  override onDestroy(): void {
    eventMgr.removeEvent(EventType.ClickProp, 'settingHead', this.chooseHead);
    eventMgr.removeEvent(EventType.ClickProp, 'settingHeadKuang', this.chooseFrame);
  }

  onShow(): void {
    this.node.active = true;
    this.showHead(avatarOf());
    this.showFrame(frameOf());
    this.btnChooseHeadChange(null, '1');
    popIn(this.sheet);
  }

  btnChooseHeadChange(_tab: Node | null, tab: '1' | '2'): void {
    const { avatar, avatarFrame } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings;
    const isAvatar = tab === '1';
    const listData: number[] = isAvatar ? avatar.common : avatarFrame.special;
    this.tabs.forEach((button, i) => {
      button.getComponent(Sprite)!.frame = isAvatar === (i === 0) ? 'UI/button' : 'UI/buttonBrown';
    });
    this.headListListView.initList({
      prafab: item_iconPlayerHead,
      listData,
      isRefresh: false,
      isAni: false,
      chooseIndex: Math.max(0, listData.indexOf(Number(isAvatar ? this.headName : this.headKuangName))),
      state: isAvatar ? 'settingHead' : 'settingHeadKuang',
    });
  }

  closeChangeHead(): void {
    this.node.active = false;
    if (this.headName === avatarOf() && this.headKuangName === frameOf()) return;
    serverMgr.updatePlayerAvatar(this.headName, this.headKuangName, () => this.changed());
  }

  private readonly chooseHead = (avatar: number): void => {
    audioMgr.playOneShot('SE006');
    this.showHead(`${avatar}`);
  };

  private readonly chooseFrame = (frame: number): void => {
    audioMgr.playOneShot('SE006');
    this.showFrame(`${frame}`);
  };

  private showHead(avatar: string): void {
    this.headName = avatar;
    showAvatar(this.spriteHead, avatar);
  }

  private showFrame(frame: string): void {
    this.headKuangName = frame;
    showFrame(this.spriteHeadKuang, frame);
  }
}

prefab(
  changeHead,
  <node pin="fill">
    <Shade onClick="closeChangeHead" />
    <Parchment
      title={localized('panel_setting.heroes')}
      bindNode="sheet"
      width={640}
      height={760}
      onClose="closeChangeHead"
    >
      <sprite bind="spriteHead" width={120} height={120} pin={{ top: 124, centerX: 0 }} />
      <sprite bind="spriteHeadKuang" width={138} height={138} pin={{ top: 115, centerX: 0 }} />
      <row gap={30} pin={{ top: 272, centerX: 0 }}>
        <TextButton
          bindNode="tabs"
          text={localized('panel_setting.heroes')}
          width={200}
          height={66}
          onClick="btnChooseHeadChange"
          data="1"
        />
        <TextButton
          bindNode="tabs"
          text={localized('panel_setting.headKuang')}
          width={200}
          height={66}
          onClick="btnChooseHeadChange"
          data="2"
        />
      </row>
      <ChoiceList
        bind="headListListView"
        width={560}
        height={360}
        pin={{ top: 360, centerX: 0 }}
        list={{ chooseType: ChooseType.single, spacingingX: 6, spacingingY: 6 }}
      />
    </Parchment>
  </node>,
);
