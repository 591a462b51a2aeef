import type { EquipGain, PropChange, Reward } from '../../core/records';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { RewardSheet, rewardPanel } from './rewardPanel';

interface ResultData {
  /** "gate", "chapter", or the title itself */
  type: string;
  award: Reward[];
  /** Called once the dialog has closed */
  closeCb?: () => void;
  /** Unset, the rewards are summed up, and stay where they are at the end. */
  isAni?: boolean;
  chapter?: number;
}

/** Sums up what a gate, a chapter or a whole run has brought. */
export class panel_result extends rewardPanel {
  label_rewardTittle!: Label;
  none!: Node;
  award: Reward[] = [];
  closeCb?: () => void;
  isCloseAni = true;

  override onShow({ type, award, closeCb, isAni = true, chapter = 0 }: ResultData): void {
    super.onShow();
    this.isCloseAni = isAni;
    const titles: Record<string, string> = {
      gate: labelKit.text('panel_result.gate'),
      chapter: languageMgr.nth(chapter, 'chapter') + labelKit.text('panel_result.first'),
    };
    this.label_rewardTittle.text = titles[type] ?? type;
    this.award = isAni ? award : sumUp(award);
    this.none.active = this.award.length === 0;
    this.showRewards(this.award);
    this.closeCb = closeCb;
  }

  override closeClick(): void {
    if (!this.clickEnable) return;
    if (this.isCloseAni) this.flyRewards();
    super.closeClick();
    this.closeCb?.();
  }
}

/** One entry for each prop, and all equipment. */
function sumUp(award: Reward[]): Reward[] {
  const sums: (PropChange | EquipGain)[] = [];
  for (const reward of award) {
    if (!('type' in reward) || !['prop', 'equip'].includes(reward.type)) continue;
    const known = sums.find((sum) => sum.type === 'prop' && reward.type === 'prop' && sum.propID === reward.propID);
    if (known) known.num += reward.num;
    else sums.push({ ...reward });
  }
  return sums;
}

prefab(
  panel_result,
  <RewardSheet title={localized('panel_result.tittle')}>
    <label
      bind="label_rewardTittle"
      {...onSheet.name}
      width={600}
      height={40}
      overflow="shrink"
      pin={{ centerX: 0, top: 46 }}
    />
    <label bindNode="none" {...onSheet.note} with={localized('page_storyPageReward.none')} />
  </RewardSheet>,
);
