/*
 * Shows what one wash costs beside what the player owns: one piece of the chosen prop on the left,
 * gold or diamonds on the right. WashCosts keeps no state of its own; refresh works everything out
 * from the prop's id and the kind of wash, so it has to be called again after a choice or a
 * payment. It only displays, and leaves btnClear as it is.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { isActiveTime_replaceFavorable, replaceCost } from '../wash/rules';
import { ClearButton, LACKING } from './workshop';

/** The chosen prop and the money that its use costs, and how much the player has of both. */
export class WashCosts extends Component {
  propIcon!: Sprite;
  propName!: Label;
  propNeed!: Label;
  propOwn!: Label;
  btnClear!: Node;
  moneyIcon!: Sprite;
  moneyName!: Label;
  moneyNeed!: Label;
  moneyOwn!: Label;
  timeTip!: Node;
  /** The player wants another prop. */
  onClear = (): void => {};

  refresh(id: number | null, isReplacing: boolean): void {
    // Without a prop the icon goes, the name becomes a general caption and both numbers stay
    // empty.
    const prop = id === null ? undefined : cfgMgr.getData('Props')[id];
    this.propIcon.frame = (prop && resMgr.getPropSpriteFrame(prop.Icon)) ?? null;
    this.propName.text = prop?.Name ?? languageMgr.getManyStateInfo('page_washAttribute', 'scrollName')[0];
    const left = id === null ? 0 : dataMgr.getPropNumById(id);
    this.propNeed.text = prop ? '1' : '';
    // One piece is needed, so the number takes the colour for lacking as soon as none is left.
    this.propNeed.node.color = left < 1 ? LACKING : colors.cream;
    this.propOwn.text = prop ? `/${left}` : '';

    // Replacing is paid in diamonds, any other wash in gold.
    const money = isReplacing ? DIAMONDS : CURRENCY_ID.GOLD;
    const { costGold } = heroMgr.settings.HeroRandAttri.Settings;
    this.moneyIcon.frame = `prop/${money}`;
    this.moneyName.text = cfgMgr.getData('Props')[money]!.Name;
    // The gold price is fixed in the settings, but the diamond price depends on the prop. While
    // none is chosen it is null and shows as '--'.
    const price = !isReplacing ? costGold : id === null ? null : replaceCost(id);
    const own = dataMgr.getPropNumById(money);
    this.moneyNeed.text = `${price ?? '--'}`;
    // Compares the exact amount, while the text below is shortened by fixNum. An unknown price
    // counts as 0, so the dashes never look unaffordable.
    this.moneyNeed.node.color = own < (price ?? 0) ? LACKING : colors.cream;
    this.moneyOwn.text = `/${toolMgr.fixNum(own)}`;
    // The discount concerns replacing alone, so the tip stays hidden for gold even during those
    // days.
    this.timeTip.active = isReplacing && isActiveTime_replaceFavorable();
  }
}

/** For some days it is cheaper. */
export const Discount = ({ bind }: { bind: string }) => (
  <row bind={bind} frame="UI/toastLight" padding={[10, 4, 10, 4]} active={false}>
    <label with={localized('page_washAttribute.discount')} size={21} bold color={colors.red} />
  </row>
);

/**
 * Shared by both names, which shrink to the width each label sets for itself.
 */
const title = { ...onWood.text, color: colors.gold, align: 'left', height: 40, overflow: 'shrink' } as const;
const sum = { size: 30, color: colors.cream } as const;

// The plaques take 396 and 310 of the 718, leaving 12 between them. The rows of numbers are
// anchored at the left, so longer amounts grow to the right.
prefab(
  WashCosts,
  <node width={718} height={112}>
    <sprite frame="UI/plaque" width={396} pin={{ left: 0, top: 0, bottom: 0 }}>
      <sprite bind="propIcon" width={84} height={84} x={-144} />
      <label bind="propName" {...title} width={224} x={31} y={22} />
      <row x={-81} anchorX={0} y={-20}>
        <label bind="propNeed" {...sum} bold />
        <label bind="propOwn" {...sum} />
      </row>
      <ClearButton bindNode="btnClear" name="clearProp" onClick="onClear" />
    </sprite>
    <sprite frame="UI/plaque" width={310} pin={{ right: 0, top: 0, bottom: 0 }}>
      <sprite bind="moneyIcon" width={68} height={68} x={-108} />
      <label bind="moneyName" {...title} width={190} x={36} y={22} />
      <row x={-59} anchorX={0} y={-20}>
        <label bind="moneyNeed" {...sum} bold />
        <label bind="moneyOwn" {...sum} />
      </row>
      <node pin={{ right: 60, top: -4 }}>
        <Discount bind="timeTip" />
      </node>
    </sprite>
  </node>,
);
