import { audioMgr } from '../../core/audioMgr';
import { HANDBOOK_STATES } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { grey, prefab, type Sprite } from '../../engine';
import { Choosable } from '../../widgets/choosable';
import { showAvatar, showFrame } from '../../widgets/playerHead';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.settingHead': number;
    'ClickProp.settingHeadKuang': number;
  }
}

type HeadKind = 'settingHead' | 'settingHeadKuang';

/** A picture of players or a frame to choose: those of heroes whom the player has met, and those that he owns. */
export class item_iconPlayerHead extends Choosable {
  head!: Sprite;
  private data = 0;
  private state: HeadKind = 'settingHead';
  private isUnLock = false;

  init(data: number, state: HeadKind = 'settingHead'): void {
    this.data = data;
    this.state = state;
    const isHero = state === 'settingHead';
    this.isUnLock =
      !isHero || dataMgr.getHeroBookHookByID(`${data}`) !== HANDBOOK_STATES.LOCKED || dataMgr.getPropNumById(data) > 0;
    if (isHero) showAvatar(this.head, `${data}`);
    else showFrame(this.head, `${data}`);
    this.head.effect = this.isUnLock ? null : grey;
  }

  click(): void {
    audioMgr.playOneShot('SE033');
    if (this.isUnLock) eventMgr.dispatchEvent(EventType.ClickProp, this.state, this.data);
    else notice('未解锁');
  }
}

prefab(
  item_iconPlayerHead,
  <node width={134} height={134}>
    <sprite bind="head" width={116} height={116} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={140} height={140} active={false} />
  </node>,
);
