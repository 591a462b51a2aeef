import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type RichText, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { swell } from '../../widgets/popIn';
import { TextButton } from '../../widgets/textButton';
import { type HeroObserver, totalAttri } from '../heroObserver';
import { describeNextLevel, luckFactor, MAX_SKILL_LEVEL, type SkillPos, skillOf } from '../skillTexts';
import { propCost } from './propCost';

interface RaisedSkill {
  heroObserver: HeroObserver;
  skillPos: SkillPos;
}

/** Raises one of a hero's skills, level by level. */
export class panel_skillLevelUp extends panel {
  icon!: Sprite;
  skillName!: Label;
  levelNow!: Label;
  levelNext!: Label;
  description!: RichText;
  costs!: Node;

  heroObserver!: HeroObserver;
  skillPos: SkillPos = '0';
  propEnough = true;
  goldEnough = true;

  override onShow({ heroObserver, skillPos }: RaisedSkill): void {
    super.onShow();
    this.heroObserver = heroObserver;
    this.skillPos = skillPos;
    this.refresh();
  }

  private refresh(): void {
    const { heroObserver, skillPos } = this;
    const level = heroObserver.heroData.s[Number(skillPos)]!;
    if (level >= MAX_SKILL_LEVEL) {
      this.closeClick();
      return;
    }
    const skill = skillOf(heroObserver.heroInof, skillPos);
    const word = languageMgr.getManyStateInfo('attriType', 'level');
    this.levelNow.text = `${word}${level}`;
    this.levelNext.text = `${word}${level + 1}`;
    this.skillName.text = skill.Name;
    this.icon.frame = `skill/${skill.GSID}`;
    this.description.text = describeNextLevel(skill, level, luckFactor(totalAttri(heroObserver, 'LUCK')));
    this.showCosts(level);
  }

  private showCosts(level: number): void {
    const { heroData, heroInof } = this.heroObserver;
    const position = Number(this.skillPos) as 0 | 1 | 2;
    const settings = cfgMgr.getSkillsUpCfg();
    const { goldID, costs } = settings.costGold[position];
    const space = heroMgr.getHeroSpace(heroData);
    const all = [
      { prop: settings.classProp[heroInof.Profession]!, perSpace: settings[position].class[level - 1]! },
      { prop: settings.typeProp[position]!, perSpace: settings[position].type[level - 1]! },
      { prop: goldID, perSpace: costs[level - 1]! },
    ];
    this.goldEnough = dataMgr.getGoldNum() >= all[2]!.perSpace * space;
    this.propEnough = true;
    fill(this.costs, propCost, all, (cell, { prop, perSpace }) => {
      if (!cell.init(prop, perSpace * space)) this.propEnough = false;
    });
  }

  clickSkillUp(): void {
    if (!this.goldEnough) this.notice('金币不足');
    else if (!this.propEnough) this.notice('道具不足');
    else {
      const { heroData } = this.heroObserver;
      const heroPos = heroMgr.getHeroBagPos(heroData);
      this.ask(
        (...answer) => serverMgr.makeHeroSkillUp(heroPos, Number(this.skillPos), ...answer),
        (reply) => {
          Object.assign(heroData, reply.heroData);
          this.refresh();
          swell(this.icon.node);
        },
      );
    }
  }

  /** The skill that is chosen beneath is heard, too. */
  override closeClick(): void {
    super.closeClick();
    audioMgr.playOneShot('SE006');
  }
}

const WIDTH = 612;

prefab(
  panel_skillLevelUp,
  <Dialog title="" bindTitle="skillName" width={690} height={840} onClose="closeClick">
    <row gap={28} pin={{ top: 118, centerX: 0 }}>
      <label bind="levelNow" size={32} bold color={colors.faded} />
      <sprite frame="UI/slot" width={128} height={128}>
        <sprite bind="icon" width={100} height={100} />
      </sprite>
      <label bind="levelNext" size={36} bold color="#3F8A2C" />
    </row>
    <sprite frame="UI/inset" width={WIDTH} height={230} pin={{ top: 266, centerX: 0 }}>
      <rich bind="description" size={26} lineHeight={38} width={WIDTH - 44} height={206} overflow="shrink" />
    </sprite>
    <label {...onSheet.heading} with={localized('panel_skillLevelUp.cost')} pin={{ top: 514, left: 42 }} />
    <row bind="costs" gap={12} pin={{ top: 560, centerX: 0 }} />
    <row gap={36} pin={{ bottom: 42, centerX: 0 }}>
      <BackButton height={84} />
      <TextButton text={localized('other.yes')} width={280} height={84} sound="SE041" onClick="clickSkillUp" />
    </row>
  </Dialog>,
);
