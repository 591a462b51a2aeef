import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import type { item_troopHero } from './item_troopHero';

/** Talents below it are those of leaders. */
const OTHER_TALENTS = 30;
const STAR_WIDTH = 51;

/** Who leads a team, or may be chosen to, and what he does for it. */
export class CaptainDetail extends Component {
  nameLabel!: Label;
  levelLabel!: Label;
  spriteQuality!: Sprite;
  spriteSymbol!: Sprite;
  spriteCapHead!: Sprite;
  startNode!: Sprite;
  noCapLabel!: Node;
  capTalentBg!: Node;
  talentNameLabel!: Label;
  talentIntroLabel!: Label;
  spriteTalent!: Sprite;

  refreshCapInof(piece: item_troopHero | null): void {
    const hero = piece?.getHeroData();
    const row = hero && heroMgr.getHeroRow(hero);
    const { star, level } = heroMgr.getDataDes();
    if (!row) console.warn('没有英雄');
    this.nameLabel.text = row?.Name ?? '';
    this.levelLabel.text = hero ? `${hero.b[level]}` : '';
    this.spriteQuality.frame = row ? `UI/PEXJBG_${row.Quality}` : null;
    this.spriteSymbol.frame = row ? `UI/PEXJ_${row.Quality}` : null;
    this.spriteCapHead.frame = row ? (resMgr.getHeroSpriteFrame(`hero${row.GSID}`) ?? null) : null;
    this.startNode.frame = row ? `UI/star${row.Quality}` : null;
    this.startNode.node.width = STAR_WIDTH * (hero?.b[star] ?? 0);
    this.showTalent(hero?.t.find((id) => id !== null && id < OTHER_TALENTS));
  }

  private showTalent(id?: number | null): void {
    const talent = typeof id === 'number' ? cfgMgr.getTelentByID(id) : undefined;
    this.noCapLabel.active = !talent;
    this.capTalentBg.active = !!talent;
    this.talentNameLabel.text = talent?.Name ?? '';
    this.talentIntroLabel.text = talent?.Description ?? '';
    this.spriteTalent.frame = talent ? (resMgr.getTalentSpriteFrame(talent.IconName) ?? null) : null;
  }
}

prefab(
  CaptainDetail,
  <sprite frame="UI/panel" width={714} height={400}>
    <sprite bind="spriteQuality" width={190} height={190} pin={{ left: 34, top: 34 }}>
      <sprite bind="spriteCapHead" scale={0.3} />
    </sprite>
    <sprite bind="spriteSymbol" width={84} height={84} pin={{ right: 30, top: 30 }} />
    <label bind="nameLabel" size={36} bold color={colors.ink} align="left" width={340} pin={{ left: 250, top: 42 }} />
    <row gap={10} pin={{ left: 250, top: 104 }}>
      <label size={26} color={colors.faded} with={localized('page_heroTroop.levelDes')} />
      <label bind="levelLabel" size={32} bold color={colors.ink} />
    </row>
    <row gap={10} pin={{ left: 250, top: 164 }}>
      <label size={26} color={colors.faded} with={localized('page_heroTroop.starDes')} />
      <sprite bind="startNode" height={52} scale={0.8} tiled />
    </row>
    <sprite frame="UI/divider" width={650} pin={{ top: 240, centerX: 0 }} />
    <label
      bindNode="noCapLabel"
      size={30}
      color={colors.faded}
      with={localized('page_heroTroop.noTalentDes')}
      pin={{ top: 294, centerX: 0 }}
    />
    <node bind="capTalentBg" width={650} height={130} pin={{ top: 254, centerX: 0 }}>
      <sprite frame="UI/round" width={92} height={92} pin={{ left: 4, top: 10 }}>
        <sprite bind="spriteTalent" width={60} height={60} />
      </sprite>
      <label bind="talentNameLabel" size={28} bold color={colors.ink} pin={{ left: 116, top: 6 }} />
      <label
        bind="talentIntroLabel"
        size={24}
        color={colors.ink}
        align="left"
        valign="top"
        width={520}
        height={76}
        overflow="shrink"
        pin={{ left: 116, top: 46 }}
      />
    </node>
  </sprite>,
);
