import { cfgMgr } from '../../core/cfgMgr';
import type { PropRow } from '../../core/models/propRows';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Ribbon } from '../../widgets/ribbon';
import { describeTalent, inStorehouse } from '../talentText';

export const BARREL_HEIGHT = 604;

/** What the player looks at in his storehouse stands on a barrel, and a sheet beside it tells what it is. */
export class Barrel extends Component {
  rays!: Node;
  thing!: Sprite;
  paper!: Node;
  labelName!: Label;
  labelIntro!: Label;
  labelStory!: Label;

  /** A prop, or nothing */
  showProp(row?: PropRow): void {
    const talent = cfgMgr.getTelentByID(Number(row?.GSID));
    this.paper.active = !!row;
    this.labelName.text = row?.Name ?? '';
    this.labelIntro.text = row?.Intro ?? '';
    this.labelStory.text = [row?.Story, talent && describeTalent(talent, inStorehouse)].filter(Boolean).join('\n');
    this.put((row && resMgr.getPropSpriteFrame(row.Icon)) ?? null);
  }

  /** Something that has a card of its own needs only its picture. */
  put(frame: string | null): void {
    this.rays.active = !!frame;
    if (frame === this.thing.frame) return;
    this.thing.frame = frame;
    this.thing.node.scale = 0.6;
    tween(this.thing.node).to(0.2, { scale: 1 }, 'circOut').start();
  }
}

prefab(
  Barrel,
  <node width={750} height={BARREL_HEIGHT}>
    <sprite
      bindNode="rays"
      frame="effect/rays"
      width={480}
      height={480}
      color="#FFE08A"
      opacity={170}
      x={-198}
      y={-80}
    />
    <sprite frame="UI/barrel" pin={{ left: 66, top: 458 }} />
    <sprite bind="thing" width={184} height={184} x={-198} y={-76} />
    <sprite bindNode="paper" frame="UI/panel" width={372} height={296} pin={{ right: 18, top: 290 }}>
      <Ribbon text={localized('page_storehouse.bar')} width={216} height={60} pin={{ top: -30, centerX: 0 }} />
      <label
        bind="labelName"
        {...onSheet.name}
        width={320}
        height={40}
        overflow="shrink"
        pin={{ top: 36, centerX: 0 }}
      />
      <sprite frame="UI/divider" width={290} pin={{ top: 80, centerX: 0 }} />
      <label
        bind="labelIntro"
        {...onSheet.small}
        color={colors.ink}
        lineHeight={30}
        width={320}
        height={64}
        overflow="shrink"
        pin={{ top: 90, centerX: 0 }}
      />
      <label
        bind="labelStory"
        {...onSheet.small}
        lineHeight={28}
        width={320}
        height={114}
        overflow="shrink"
        pin={{ top: 158, centerX: 0 }}
      />
    </sprite>
  </node>,
);
