import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { colors } from '../../widgets/colors';

const qualities = ['N', 'R', 'SR', 'SSR', 'UR'];

/** One talent, by its quality and icon. A tap tells what it does. */
export class item_HeroTalent extends Component {
  /** Shines behind the two best qualities */
  decoration!: Sprite;
  background!: Sprite;
  icon!: Sprite;
  bottom!: Sprite;
  nameLabel!: Label;
  talent = 0;

  init(talent: number): void {
    this.talent = talent;
    const { Name, Quality, IconName } = cfgMgr.getTelentByID(talent);
    const index = Math.max(0, qualities.indexOf(Quality));
    const frame = (name: string) => resMgr.getTalentSpriteFrame(name) ?? null;
    this.node.scale = 1;
    this.nameLabel.text = Name;
    this.decoration.node.active = index >= 3;
    this.decoration.frame = frame(`${qualities[index]}K`);
    this.background.frame = frame(`${qualities[index]}Q`);
    this.bottom.frame = frame(`${qualities[index]}L`);
    this.icon.frame = frame(IconName);
  }

  clickTalent(): void {
    managers.gameScene.openPanel('panel_heroTalentIntro', { talentInof: cfgMgr.getTelentByID(this.talent) });
  }
}

prefab(
  item_HeroTalent,
  <node width={104} height={112} onClick="clickTalent">
    <sprite bind="decoration" y={14} scale={0.86} />
    <sprite bind="background" y={14} scale={0.78} />
    <sprite bind="icon" y={14} width={52} height={52} />
    <sprite bind="bottom" y={-38} width={100} height={34}>
      <label bind="nameLabel" size={22} color={colors.cream} width={88} height={30} overflow="shrink" />
    </sprite>
  </node>,
);
