import type { HeroRecord, Reward } from '../../core/records';
import { prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { RewardSheet, rewardPanel } from './rewardPanel';

interface AwardData {
  award: Reward[];
  isAni?: boolean;
  /** The player has seen the heroes already: they are only listed. */
  hasMetHeroes?: boolean;
}

/** Shows what the player has just got, and each new hero on a card of its own. */
export class panel_award extends rewardPanel {
  award: Reward[] = [];
  /** New heroes, and who of them comes next */
  heroList: HeroRecord[] = [];
  showHeroIndex = 0;

  override onShow({ award, isAni = true, hasMetHeroes = false }: AwardData): void {
    super.onShow();
    this.award = award;
    this.showRewards(award);
    if (isAni) this.unroll();
    const heroes = award.filter((reward) => 't' in reward);
    this.heroList = hasMetHeroes ? [] : heroes;
    this.showHeroIndex = 0;
    this.showNextHero();
  }

  override closeClick(): void {
    if (!this.clickEnable) return;
    this.flyRewards();
    super.closeClick();
  }

  private showNextHero(): void {
    const heroData = this.heroList[this.showHeroIndex++];
    if (!heroData) return;
    const closeCb = () => this.showNextHero();
    this.openPanel('panel_recruitHero', { type: 'show', showAnimation: false, heroData, closeCb });
  }
}

prefab(panel_award, <RewardSheet title={localized('panel_award.title')} />);
