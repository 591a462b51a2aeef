/*
 * Shows the unraised attributes of a hero row and, below them, one of its skills at a time. The
 * row given to init stays in heroInof, and each choice of a skill reads it from there. A tap on a
 * tile brings its position to btnChooseSkill, which moves the highlight and rewrites the three
 * texts together.
 */
import { audioMgr } from '../../core/audioMgr';
import { heroDataDes } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Paragraph } from '../../widgets/message';
import { showSkillIcons } from '../skillIcons';
import { describeSkill, MAX_SKILL_LEVEL, type SkillPos, skillOf, skillPositions } from '../skillTexts';
import { heroAttri } from './HeroAttris';

const TILE = 112;
const RAISED = 7;

/** What a kind of hero is before anybody raises it, and what its skills can become. */
export class HeroKind extends Component {
  attris!: Node;
  light!: Node;
  /**
   * Bound while the prefab maps over skillPositions, so a tile's index here is its place in that
   * list.
   */
  tiles: Node[] = [];
  icons: Sprite[] = [];
  kind!: Label;
  skillName!: Label;
  description!: Label;

  heroInof!: HeroRow;

  init(row: HeroRow): void {
    this.heroInof = row;
    // Passes no roll: a kind has no birth grades, so the cells leave the grade out and move the
    // value into its room.
    fill(this.attris, heroAttri, heroDataDes.a, (cell, key) => cell.init(key, row.OriAttri[key]));
    showSkillIcons(this.icons, row);
    // Must come after heroInof is set, which it reads. It replaces the choice left from the
    // previous row, without the sound of a tap.
    this.btnChooseSkill(undefined, '0', true);
  }

  btnChooseSkill(_tile: Node | undefined, position: SkillPos, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE006');
    const skill = skillOf(this.heroInof, position);
    this.tiles.forEach((tile, i) => {
      // Positions are numerals in text form: '1' becomes 1 and raises the second tile by 7, while
      // the others drop back to 0.
      const isChosen = i === Number(position);
      tile.y = isChosen ? RAISED : 0;
      // Only x has to follow, as the light's y is fixed at the height of a raised tile.
      if (isChosen) this.light.x = tile.x;
    });
    this.kind.text = languageMgr.getManyStateInfo('public', 'skillType')[position];
    this.skillName.text = skill.Name;
    // Described at the highest level, since a kind has no skill levels of its own.
    this.description.text = describeSkill(skill, MAX_SKILL_LEVEL);
  }
}

const WIDTH = 686;

prefab(
  HeroKind,
  <node width={WIDTH} height={774}>
    <label {...onSheet.heading} with={localized('page_atlas.arrtiTittle')} pin={{ left: 3, top: 0 }} />
    <grid bind="attris" width={WIDTH} columns={2} gap={8} lineGap={6} pin={{ top: 44, centerX: 0 }} />
    <label {...onSheet.heading} with={localized('page_atlas.skillTittle')} pin={{ left: 3, top: 326 }} />
    <node width={WIDTH} height={TILE} pin={{ top: 376, centerX: 0 }}>
      <sprite bindNode="light" frame="UI/chosen" width={TILE + 24} height={TILE + 24} y={RAISED} />
      {skillPositions.map((position, i) => (
        <node bind="tiles" x={(i - 1) * 170} width={TILE} height={TILE} onClick="btnChooseSkill" data={position}>
          <sprite frame="UI/slot" pin="fill" />
          <sprite bind="icons" width={TILE - 24} height={TILE - 24} />
        </node>
      ))}
    </node>
    <sprite frame="UI/inset" width={WIDTH} height={236} pin={{ bottom: 0, centerX: 0 }}>
      <label bind="skillName" {...onSheet.name} pin={{ left: 24, top: 18 }} />
      <label bind="kind" {...onSheet.note} pin={{ right: 24, top: 24 }} />
      <Paragraph bind="description" size={27} lineHeight={40} width={WIDTH - 48} pin={{ left: 24, top: 70 }} />
    </sprite>
  </node>,
);
