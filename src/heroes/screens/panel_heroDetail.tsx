import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { heroDataDes } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { describeSkill, MAX_SKILL_LEVEL, type SkillPos, skillOf, skillPositions } from '../skillTexts';
import { heroAttri } from './HeroAttris';
import { item_HeroTag } from './item_HeroTag';

const TILE = 112;
const RAISED = 12;

/** A kind of hero that the player may get: what it is before anybody raises it, and what its skills can become. */
export class panel_heroDetail extends panel {
  heroName!: Label;
  portrait!: Sprite;
  quality!: Sprite;
  space!: Label;
  tags!: Node;
  attris!: Node;
  light!: Node;
  tiles: Node[] = [];
  icons: Sprite[] = [];
  kind!: Label;
  skillName!: Label;
  description!: Label;

  heroInof!: HeroRow;

  override onShow({ ID }: { ID: string | number }): void {
    super.onShow();
    const row = cfgMgr.getHeroesInofById(ID);
    this.heroInof = row;
    this.heroName.text = row.Name;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${ID}`) ?? null;
    this.quality.frame = `UI/PEXJ_${row.Quality}`;
    this.space.text = `${row.Space}`;
    fill(this.tags, item_HeroTag, Object.entries(row.Tags), (cell, [tag, count]) => cell.init(tag, count));
    fill(this.attris, heroAttri, heroDataDes.a, (cell, key) => cell.init(key, row.OriAttri[key]));
    this.icons.forEach((icon, i) => {
      icon.frame = `skill/${skillOf(row, skillPositions[i]!).GSID}`;
    });
    this.btnChooseSkill(undefined, '0', true);
  }

  btnChooseSkill(_tile: Node | undefined, position: SkillPos, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE006');
    const skill = skillOf(this.heroInof, position);
    this.tiles.forEach((tile, i) => {
      const isChosen = i === Number(position);
      tile.y = isChosen ? RAISED : 0;
      if (isChosen) this.light.x = tile.x;
    });
    this.kind.text = languageMgr.getManyStateInfo('public', 'skillType')[position];
    this.skillName.text = skill.Name;
    this.description.text = describeSkill(skill, MAX_SKILL_LEVEL);
  }
}

const WIDTH = 686;
const heading = { size: 27, bold: true, color: colors.faded } as const;

prefab(
  panel_heroDetail,
  <Dialog title="" bindTitle="heroName" width={740} height={1160} onClose="closeClick">
    <node width={210} height={210} pin={{ left: 34, top: 116 }}>
      <sprite frame="UI/diban1" width={250} height={250} />
      <sprite bind="portrait" width={250} height={250} />
      <sprite bind="quality" width={72} height={72} x={-84} y={78} />
    </node>
    <row gap={10} pin={{ left: 284, top: 122 }}>
      <label {...heading} with={localized('page_atlas.propleDes')} />
      <label bind="space" size={36} bold color={colors.ink} />
    </row>
    <label {...heading} with={localized('page_atlas.tittle')} pin={{ left: 284, top: 182 }} />
    <grid bind="tags" width={430} gap={8} pin={{ left: 284, top: 226 }} />
    <label {...heading} with={localized('page_atlas.arrtiTittle')} pin={{ left: 30, top: 350 }} />
    <grid bind="attris" width={WIDTH} columns={2} gap={8} lineGap={6} pin={{ top: 394, centerX: 0 }} />
    <label {...heading} with={localized('page_atlas.skillTittle')} pin={{ left: 30, top: 676 }} />
    <node width={WIDTH} height={TILE} pin={{ top: 726, centerX: 0 }}>
      <sprite bindNode="light" frame="UI/chosen" width={TILE + 24} height={TILE + 24} y={RAISED} />
      {skillPositions.map((position, i) => (
        <node bind="tiles" x={(i - 1) * 170} width={TILE} height={TILE} onClick="btnChooseSkill" data={position}>
          <sprite frame="UI/slot" pin="fill" />
          <sprite bind="icons" width={TILE - 24} height={TILE - 24} />
        </node>
      ))}
    </node>
    <sprite frame="UI/inset" width={WIDTH} height={236} pin={{ bottom: 36, centerX: 0 }}>
      <label bind="skillName" size={32} bold color={colors.ink} pin={{ left: 24, top: 18 }} />
      <label bind="kind" size={25} color={colors.faded} pin={{ right: 24, top: 24 }} />
      <label
        bind="description"
        size={27}
        lineHeight={40}
        color={colors.ink}
        align="left"
        valign="top"
        width={WIDTH - 48}
        height={150}
        overflow="shrink"
        pin={{ left: 24, top: 70 }}
      />
    </sprite>
  </Dialog>,
);
