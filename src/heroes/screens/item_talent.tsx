import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import type { TalentRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { onWood } from '../../widgets/captions';

/** One talent, by its quality, icon and name. A tap tells what it does. */
export class item_talent extends Component {
  /** Shines behind the two best qualities */
  decoration!: Sprite;
  background!: Sprite;
  icon!: Sprite;
  bottom!: Sprite;
  nameLabel!: Label;
  talentInof!: TalentRow;

  init(talent: number): void {
    this.talentInof = cfgMgr.getTelentByID(talent);
    const { Name, Quality, IconName } = this.talentInof;
    this.node.scale = 1;
    this.nameLabel.text = Name;
    this.decoration.node.active = Quality === 'SSR' || Quality === 'UR';
    this.decoration.frame = resMgr.getTalentSpriteFrame(`${Quality}K`);
    this.background.frame = resMgr.getTalentSpriteFrame(`${Quality}Q`);
    this.bottom.frame = resMgr.getTalentSpriteFrame(`${Quality}L`);
    this.icon.frame = resMgr.getTalentSpriteFrame(IconName);
  }

  clickTalent(): void {
    audioMgr.playOneShot('SE006');
    gameScene.openPanel('panel_heroTalentIntro', { talentInof: this.talentInof });
  }
}

export const TalentChip = () => (
  <node width={104} height={112} onClick="clickTalent">
    <sprite bind="decoration" y={14} scale={0.86} />
    <sprite bind="background" y={14} scale={0.78} />
    <sprite bind="icon" y={14} width={52} height={52} />
    <sprite bind="bottom" y={-38} width={100} height={34}>
      <label bind="nameLabel" {...onWood.small} width={88} height={30} overflow="shrink" />
    </sprite>
  </node>
);

prefab(item_talent, <TalentChip />);
