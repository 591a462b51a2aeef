import { heroMgr } from '../../core/models/heroMgr';
import type { RolledAttri } from '../../core/models/heroRows';
import type { Maybe } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type ScrollView, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { allAttris, attriText, dodgeChance, ownAttris, rollOf, showGrade } from '../attriTexts';
import { battleAttri, type HeroObserver } from '../heroObserver';
import { HeroStars } from './HeroStars';
import { showHeroTalents } from './item_HeroTalent';

interface Line {
  key: string;
  value: number;
  /** Goes with a grade */
  roll?: number;
}

/** All attributes of a hero, and what the hero itself, its runes, talents and bonds each add to them. */
export class panel_heroTotalAttris extends panel {
  heroName!: Label;
  portrait!: Sprite;
  frame!: Sprite;
  quality!: Sprite;
  level!: Label;
  stars!: HeroStars;
  talents!: Node;
  view!: ScrollView;
  sections!: Node;

  override onShow({ heroObserver }: { heroObserver: HeroObserver }): void {
    super.onShow();
    this.showHero(heroObserver);
    this.showSections(heroObserver);
    this.view.scrollTo({ y: 0 });
  }

  private showHero({ heroData, heroInof }: HeroObserver): void {
    const { star, level } = heroMgr.getDataDes();
    const { Name, GSID, Quality } = heroInof;
    this.heroName.text = Name;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.frame.frame = `UI/heroKuang${Quality}`;
    this.quality.frame = `UI/quality${Quality}`;
    this.level.text = `${labelKit.text('other.level')}: ${heroData.b[level]}`;
    this.stars.show(heroData.b[star], Quality);
    showHeroTalents(this.talents, heroData);
  }

  private showSections(observer: HeroObserver): void {
    const { heroData, heroAttri, runeAttris, talentAttris, tagAttri } = observer;
    const [runes, talents, tags, own, all] = languageMgr.getManyStateInfo('panel_heroTotalAttris', 'lebelTittle');
    const graded = (key: string, value = 0): Line => ({ key, value, roll: rollOf(heroData, key) });
    const total = (key: string) => {
      const value = battleAttri(observer, key);
      return key === 'pDoge' ? dodgeChance(value) : value;
    };
    const linesOf = (added: Maybe<Record<string, number>>) =>
      Object.entries(added ?? {}).map(([key, value]): Line => ({ key, value }));
    const sections: [title: string, lines: Line[]][] = [
      [all, allAttris.map((key) => graded(key, total(key)))],
      [own, ownAttris.map((key) => graded(key, heroAttri?.[key as RolledAttri]))],
      [runes, linesOf(runeAttris)],
      [talents, linesOf(talentAttris)],
      [tags, linesOf(tagAttri)],
    ];
    fill(this.sections, attriSection, sections, (cell, [title, lines]) => cell.init(title, lines));
  }
}

const WIDTH = 660;

/** One attribute of a section */
class attriLine extends Component {
  text!: Label;
  value!: Label;
  grade!: Label;

  init({ key, value, roll }: Line): void {
    // Values without a grade are short.
    this.text.node.width = roll === undefined ? 178 : 146;
    this.text.text = attriName(key);
    this.value.text = attriText(key, value);
    showGrade(this.grade, roll);
  }
}

prefab(
  attriLine,
  <sprite frame="UI/inset" width={326} height={48}>
    <label
      bind="text"
      {...onSheet.small}
      color={colors.ink}
      lineHeight={22}
      align="left"
      width={146}
      height={44}
      overflow="shrink"
      anchorX={0}
      x={-150}
    />
    <label bind="value" {...onSheet.text} bold align="right" width={84} height={36} overflow="shrink" x={36} />
    <label bind="grade" size={22} bold width={84} height={32} overflow="shrink" x={120} />
  </sprite>,
);

/** The attributes that come from one source */
class attriSection extends Component {
  title!: Label;
  lines!: Node;

  init(title: string, lines: Line[]): void {
    this.title.text = title.trim();
    fill(this.lines, attriLine, lines, (cell, line) => cell.init(line));
  }
}

prefab(
  attriSection,
  <column gap={8} cross="start">
    <label bind="title" {...onSheet.heading} />
    <grid bind="lines" width={WIDTH} columns={2} gap={8} lineGap={6} />
  </column>,
);

prefab(
  panel_heroTotalAttris,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title="" bindTitle="heroName" width={730} height={1220}>
      <sprite bind="frame" width={150} height={180} pin={{ left: 34, top: 116 }}>
        <sprite bind="portrait" scale={0.27} y={14} />
        <sprite bind="quality" x={-38} y={72} />
        <label bind="level" size={23} bold color="#FFFFFF" y={-70} />
      </sprite>
      <row gap={12} pin={{ left: 206, top: 122 }}>
        <label {...onSheet.note} with={localized('panel_heroTotalAttris.starTitle')} />
        <prefab is={HeroStars} bind="stars" scale={0.8} />
      </row>
      <row bind="talents" gap={-2} scale={0.8} pin={{ left: 200, top: 184 }} />
      <sprite frame="UI/divider" pin={{ left: 34, right: 34, top: 306 }} />
      <scroll bind="view" width={WIDTH + 36} pin={{ top: 318, bottom: 124, centerX: 0 }} bar="UI/scrollbar">
        <column bind="sections" gap={18} anchorY={1} />
      </scroll>
      <BackButton pin={{ bottom: 34, centerX: 0 }} />
    </Parchment>
  </node>,
);
