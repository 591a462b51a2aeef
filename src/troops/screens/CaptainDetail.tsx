import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { type LabelKey, labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { StarRow, showStars } from '../../widgets/starRow';
import { Token } from '../../widgets/token';
import type { item_troopHero } from './item_troopHero';

/** Talents below it are those of leaders. */
const OTHER_TALENTS = 30;

/** Who leads a team, or may be chosen to, and what he does for it. */
export class CaptainDetail extends Component {
  nameLabel!: Label;
  levelLabel!: Label;
  spriteQuality!: Sprite;
  spriteSymbol!: Sprite;
  spriteCapHead!: Sprite;
  startNode!: Sprite;
  starRank!: Node;
  /** Level and stars, with what they are called */
  ranks!: Node;
  noCapLabel!: Label;
  capTalentBg!: Node;
  talentNameLabel!: Label;
  talentIntroLabel!: Label;
  spriteTalent!: Sprite;

  /** What shows of one who has no talent for it; each screen has its own word for a captain. */
  noTalent: LabelKey = 'page_heroTroop.noTalentDes';

  refreshCapInof(piece: item_troopHero | null): void {
    const hero = piece?.getHeroData();
    const row = hero && heroMgr.getHeroRow(hero);
    const { star, level } = heroMgr.getDataDes();
    if (!row) console.warn('没有英雄');
    this.nameLabel.text = row?.Name ?? '';
    this.levelLabel.text = hero ? `${hero.b[level]}` : '';
    this.spriteQuality.frame = row ? `UI/PEXJBG_${row.Quality}` : null;
    this.spriteSymbol.frame = row ? `UI/PEXJ_${row.Quality}` : null;
    this.spriteCapHead.frame = row ? resMgr.getHeroSpriteFrame(`hero${row.GSID}`) : null;
    this.startNode.frame = row ? `UI/star${row.Quality}` : null;
    const stars = hero?.b[star] ?? 0;
    showStars(this.startNode.node, stars);
    this.starRank.active = stars > 0;
    this.ranks.active = !!row;
    this.showTalent(hero?.t.find((id) => id !== null && id < OTHER_TALENTS));
  }

  private showTalent(id?: number | null): void {
    const talent = typeof id === 'number' ? cfgMgr.getTelentByID(id) : undefined;
    this.noCapLabel.text = talent ? '' : labelKit.text(this.ranks.active ? this.noTalent : 'page_heroTroop.noHero');
    this.capTalentBg.active = !!talent;
    this.talentNameLabel.text = talent?.Name ?? '';
    this.talentIntroLabel.text = talent?.Description ?? '';
    this.spriteTalent.frame = talent ? resMgr.getTalentSpriteFrame(talent.IconName) : null;
  }
}

prefab(
  CaptainDetail,
  <sprite frame="UI/panel" width={714} height={510}>
    <sprite bind="spriteQuality" width={244} height={244} pin={{ left: 34, top: 34 }}>
      <Token bind="spriteCapHead" size={226} y={-4} />
    </sprite>
    <sprite bind="spriteSymbol" width={92} height={92} pin={{ right: 30, top: 30 }} />
    <label
      bind="nameLabel"
      {...onSheet.title}
      align="left"
      width={290}
      height={54}
      overflow="shrink"
      pin={{ left: 308, top: 50 }}
    />
    <node bind="ranks" pin="fill">
      <row gap={10} pin={{ left: 308, top: 130 }}>
        <label {...onSheet.note} with={localized('page_heroTroop.levelDes')} />
        <label bind="levelLabel" {...onSheet.title} />
      </row>
      <row bind="starRank" gap={10} pin={{ left: 308, top: 204 }}>
        <label {...onSheet.note} with={localized('page_heroTroop.starDes')} />
        <StarRow bind="startNode" scale={0.9} />
      </row>
    </node>
    <sprite frame="UI/divider" width={650} pin={{ top: 304, centerX: 0 }} />
    <label bind="noCapLabel" size={32} color={colors.faded} pin={{ top: 382, centerX: 0 }} />
    <node bind="capTalentBg" width={650} height={170} pin={{ top: 322, centerX: 0 }}>
      <sprite frame="UI/round" width={116} height={116} pin={{ left: 4, top: 20 }}>
        <sprite bind="spriteTalent" width={76} height={76} />
      </sprite>
      <label bind="talentNameLabel" {...onSheet.name} pin={{ left: 140, top: 12 }} />
      <label
        bind="talentIntroLabel"
        {...onSheet.text}
        align="left"
        valign="top"
        width={500}
        height={100}
        overflow="shrink"
        pin={{ left: 140, top: 58 }}
      />
    </node>
  </sprite>,
);
