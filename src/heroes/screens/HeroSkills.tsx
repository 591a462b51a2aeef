import { audioMgr } from '../../core/audioMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { TextButton } from '../../widgets/textButton';
import { totalAttri } from '../heroObserver';
import { describeSkill, luckFactor, MAX_SKILL_LEVEL, type SkillPos, skillOf, skillPositions } from '../skillTexts';
import type { panel_hero } from './panel_hero';

const RAISED = 16;

/** The hero's three skills, and what the chosen one does at its level. */
export class HeroSkills extends Component {
  tiles: Node[] = [];
  icons: Sprite[] = [];
  levels: Label[] = [];
  light!: Node;
  skillName!: Label;
  kind!: Label;
  level!: Label;
  cost!: Node;
  costLabel!: Label;
  description!: Label;
  btnSkillUp!: Node;

  dialog!: panel_hero;
  skillPos: SkillPos = '0';

  /** Shows another hero's skills, with the same one chosen as before. */
  refresh(): void {
    const { heroInof, heroData } = this.dialog.heroObserver;
    this.icons.forEach((icon, i) => {
      icon.frame = `skill/${skillOf(heroInof, skillPositions[i]!).GSID}`;
      this.levels[i]!.text = `${heroData.s[i]}`;
    });
    this.btnChooseSkill(undefined, undefined, true);
  }

  btnChooseSkill(_tile?: Node, position: SkillPos = this.skillPos, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE006');
    this.skillPos = position;
    this.tiles.forEach((tile, i) => {
      const isChosen = i === Number(position);
      stopTweens(tile);
      tween(tile)
        .to(0.1, { y: isChosen ? RAISED : 0 }, 'smooth')
        .start();
      if (isChosen) this.light.x = tile.x;
    });
    const { OriAttri } = this.dialog.heroObserver.heroInof;
    this.cost.active = position === '1';
    this.costLabel.text = `${Math.round(OriAttri.ESCost)}`;
    this.kind.text = languageMgr.getManyStateInfo('public', 'skillType')[position];
    this.refreshSkillDes();
  }

  refreshSkillDes(): void {
    const { heroObserver, isEditable } = this.dialog;
    const skill = skillOf(heroObserver.heroInof, this.skillPos);
    const level = heroObserver.heroData.s[Number(this.skillPos)]!;
    this.skillName.text = skill.Name;
    this.levels[Number(this.skillPos)]!.text = `${level}`;
    this.level.text = `${labelKit.text('other.level')}: ${level}`;
    this.description.text = describeSkill(skill, level, luckFactor(totalAttri(heroObserver, 'LUCK')));
    this.btnSkillUp.active = isEditable && level < MAX_SKILL_LEVEL;
  }

  clickSkillUp(): void {
    const { skillPos, dialog } = this;
    dialog.openPanel('panel_skillLevelUp', { skillPos, heroObserver: dialog.heroObserver });
  }
}

const TILE = 144;

prefab(
  HeroSkills,
  <node width={686} height={666}>
    <sprite bindNode="light" frame="UI/chosen" width={TILE + 30} height={TILE + 30} y={230 + RAISED} />
    <node y={230}>
      {skillPositions.map((position, i) => (
        <node bind="tiles" x={(i - 1) * 210} width={TILE} height={TILE} onClick="btnChooseSkill" data={position}>
          <sprite frame="UI/slot" pin="fill" />
          <sprite bind="icons" width={112} height={112} />
          <sprite frame="UI/number" x={58} y={-58}>
            <label bind="levels" size={24} bold color="#FFFFFF" />
          </sprite>
        </node>
      ))}
    </node>
    <sprite frame="UI/inset" width={686} height={330} y={-44}>
      <label
        bind="skillName"
        size={36}
        bold
        color={colors.ink}
        align="left"
        width={420}
        height={50}
        overflow="shrink"
        pin={{ left: 26, top: 20 }}
      />
      <label bind="level" size={30} bold color={colors.faded} pin={{ right: 26, top: 26 }} />
      <row gap={24} pin={{ left: 26, top: 76 }}>
        <label bind="kind" size={25} color={colors.faded} />
        <row bind="cost" gap={6}>
          <label size={25} color={colors.faded} with={localized('panel_hero.skillCost')} />
          <label bind="costLabel" size={27} bold color="#2A6CB8" />
        </row>
      </row>
      <sprite frame="UI/divider" pin={{ left: 22, right: 22, top: 118 }} />
      <Paragraph bind="description" width={634} height={184} pin={{ left: 26, top: 132 }} />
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
