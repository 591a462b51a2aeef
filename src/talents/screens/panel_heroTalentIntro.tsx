/*
 * Fills a parchment pop-up with a single talent: layered picture, quality badge, name and what it
 * does. The opener passes the row as `talentInof`, and `onShow` copies it into nodes that the
 * prefab at the end binds to the class's fields by name. A field and its `bind` must therefore be
 * renamed together.
 */
import type { TalentRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { describeTalent } from '../../items/talentText';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';

/**
 * Qualities whose picture gets the decoration; `T` is the quality of leader talents.
 */
const shining = ['SSR', 'UR', 'T'];

/** What a talent does. */
export class panel_heroTalentIntro extends panel {
  decoration!: Sprite;
  background!: Sprite;
  icon!: Sprite;
  quality!: Sprite;
  nameLabel!: Label;
  description!: Label;

  override onShow({ talentInof }: { talentInof?: TalentRow }): void {
    super.onShow();
    // Without a talent the panel still opens, but its nodes keep what they held.
    if (!talentInof) return;
    const { Name, Quality, IconName } = talentInof;
    this.decoration.node.active = shining.includes(Quality);
    // The frame is set for every quality, even where the node was just switched off. Quality `SSR`
    // asks for `SSRK` here and `SSRQ` for the background.
    this.decoration.frame = resMgr.getTalentSpriteFrame(`${Quality}K`);
    this.background.frame = resMgr.getTalentSpriteFrame(`${Quality}Q`);
    this.icon.frame = resMgr.getTalentSpriteFrame(IconName);
    this.quality.frame = `UI/quality${Quality}`;
    this.nameLabel.text = Name;
    // Takes the whole row, because the numbers in the text come from its `Attri` and `Skill`.
    this.description.text = describeTalent(talentInof);
  }
}

prefab(
  panel_heroTalentIntro,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title={localized('panel_heroTalentIntro.title')} width={580} height={560}>
      <node width={160} height={160} pin={{ left: 50, top: 120 }}>
        <sprite bind="decoration" width={160} height={160} />
        <sprite bind="background" width={124} height={124} />
        <sprite bind="icon" width={84} height={84} />
      </node>
      <label
        bind="nameLabel"
        {...onSheet.title}
        align="left"
        width={310}
        height={54}
        overflow="shrink"
        pin={{ left: 230, top: 136 }}
      />
      <sprite bind="quality" pin={{ left: 226, top: 206 }} />
      <sprite frame="UI/inset" width={490} height={130} pin={{ top: 296, centerX: 0 }}>
        <Message bind="description" size={27} lineHeight={38} width={450} height={114} />
      </sprite>
      <BackButton pin={{ bottom: 40, centerX: 0 }} />
    </Parchment>
  </node>,
);
