import { audioMgr } from '../../core/audioMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { Paragraph } from '../../widgets/message';
import { TextButton } from '../../widgets/textButton';
import { type HeroObserver, totalAttri } from '../heroObserver';
import { showSkillIcons } from '../skillIcons';
import { describeSkill, luckFactor, MAX_SKILL_LEVEL, type SkillPos, skillOf, skillPositions } from '../skillTexts';

const TILE = 144;
const RAISED = 16;

/** A hero's three skills, and what the chosen one does at its level. */
export class HeroSkills extends Component {
  skillTiles: Node[] = [];
  skillIcons: Sprite[] = [];
  skillLevels: Label[] = [];
  skillLight!: Node;
  skillName!: Label;
  skillKind!: Label;
  skillLevel!: Label;
  skillCost!: Node;
  skillCostLabel!: Label;
  skillText!: Label;
  btnSkillUp!: Node;

  private observer!: HeroObserver;
  private isEditable = false;
  private skillPos: SkillPos = '0';

  /** The same one stays chosen as before. */
  show(observer: HeroObserver, isEditable: boolean): void {
    Object.assign(this, { observer, isEditable });
    const { heroInof, heroData } = observer;
    showSkillIcons(this.skillIcons, heroInof);
    this.skillLevels.forEach((label, i) => {
      label.text = `${heroData.s[i]}`;
    });
    this.choose(this.skillPos);
  }

  btnChooseSkill(_tile: Node, position: SkillPos): void {
    audioMgr.playOneShot('SE006');
    this.choose(position);
  }

  private choose(position: SkillPos): void {
    const { observer } = this;
    const { heroInof, heroData } = observer;
    this.skillPos = position;
    this.skillTiles.forEach((tile, i) => {
      const isChosen = i === Number(position);
      stopTweens(tile);
      tween(tile)
        .to(0.1, { y: isChosen ? RAISED : 0 }, 'smooth')
        .start();
      if (isChosen) this.skillLight.x = tile.x;
    });
    this.skillCost.active = position === '1';
    this.skillCostLabel.text = `${Math.round(heroInof.OriAttri.ESCost)}`;
    this.skillKind.text = languageMgr.getManyStateInfo('public', 'skillType')[position];
    const skill = skillOf(heroInof, position);
    const level = heroData.s[Number(position)]!;
    this.skillName.text = skill.Name;
    this.skillLevel.text = `${labelKit.text('other.level')}: ${level}`;
    this.skillText.text = describeSkill(skill, level, luckFactor(totalAttri(observer, 'LUCK')));
    this.btnSkillUp.active = this.isEditable && level < MAX_SKILL_LEVEL;
  }

  clickSkillUp(): void {
    gameScene.openPanel('panel_skillLevelUp', { skillPos: this.skillPos, heroObserver: this.observer });
  }
}

prefab(
  HeroSkills,
  <node width={686} height={666}>
    <sprite bindNode="skillLight" frame="UI/chosen" width={TILE + 30} height={TILE + 30} y={230 + RAISED} />
    <node y={230}>
      {skillPositions.map((position, i) => (
        <node bind="skillTiles" x={(i - 1) * 210} width={TILE} height={TILE} onClick="btnChooseSkill" data={position}>
          <sprite frame="UI/slot" pin="fill" />
          <sprite bind="skillIcons" width={112} height={112} />
          <sprite frame="UI/number" x={58} y={-58}>
            <label bind="skillLevels" size={24} bold color="#FFFFFF" />
          </sprite>
        </node>
      ))}
    </node>
    <sprite frame="UI/inset" width={686} height={330} y={-44}>
      <label
        bind="skillName"
        {...onSheet.title}
        align="left"
        width={420}
        height={50}
        overflow="shrink"
        pin={{ left: 26, top: 20 }}
      />
      <label bind="skillLevel" {...onSheet.heading} pin={{ right: 26, top: 26 }} />
      <row gap={24} pin={{ left: 26, top: 76 }}>
        <label bind="skillKind" {...onSheet.note} />
        <row bind="skillCost" gap={6}>
          <label {...onSheet.note} with={localized('panel_hero.skillCost')} />
          <label bind="skillCostLabel" size={27} bold color="#2A6CB8" />
        </row>
      </row>
      <sprite frame="UI/divider" pin={{ left: 22, right: 22, top: 118 }} />
      <Paragraph bind="skillText" width={634} height={184} pin={{ left: 26, top: 132 }} />
    </sprite>
    <TextButton
      bindNode="btnSkillUp"
      text={localized('panel_hero.skillLevelUp')}
      width={302}
      height={96}
      size={38}
      pin={{ right: 0, bottom: 2 }}
      onClick="clickSkillUp"
    />
  </node>,
);
