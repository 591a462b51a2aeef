/** Asks the player before a hero becomes as it was at first, or gives up all its talents. */

import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import type { Children } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { PriceButton } from '../../widgets/price';
import { Purse } from '../../widgets/purse';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import type { Words } from '../../widgets/words';
import type { panel_hero } from '../screens/panel_hero';

const THORN = 9327;
const LEAST_SCORE = 75;

/** Whether a reset gives back anything that was spent on the hero. */
export function isRaised({ b, s }: HeroRecord): boolean {
  const { star, level, runeFix } = heroMgr.getDataDes();
  return b[star] > 0 || b[level] > 1 || b[runeFix] > 0 || s.some((skill) => skill > 1);
}

export const resets = methodsOf<panel_hero>()({
  // Level, stars and skills

  ShowResetHeroBtn(): void {
    this.btnReset.active = this.isEditable && isRaised(this.heroObserver.heroData);
  },

  /** Diamonds, by the hero's level */
  resetCost(): number {
    const { heroLevels, resetCost } = cfgMgr.getData('HeroSettings').ResetHeroCost.Settings;
    const level = this.heroObserver.heroData.b[heroMgr.getDataDes().level];
    const band = heroLevels.findLastIndex((least) => least <= level);
    return resetCost[Math.max(0, band)]!;
  },

  openHeroReset(): void {
    const cost = this.resetCost();
    this.resetPrice.show(cost || labelKit.text('game.free'), cost && DIAMONDS);
    this.heroReset.active = true;
    popIn(this.heroReset.find('panel')!);
  },

  closeHeroReset(): void {
    this.heroReset.active = false;
  },

  resetHero(): void {
    if (!this.clickEnable) return;
    if (dataMgr.getPropNumById(DIAMONDS) < this.resetCost()) {
      this.notice('钻石不足重置英雄');
      return;
    }
    if (dataMgr.getLoopDMissionsByHero().includes(this.pos)) {
      this.notice('英雄正在完成委托！');
      return;
    }
    this.change(
      (...answer) => serverMgr.resetHero(this.pos, ...answer),
      ({ heroData }) => heroData,
      (reply) => {
        this.closeHeroReset();
        this.refreshOpenTab();
        toolMgr.showReward(reply);
      },
    );
  },

  // Talents

  openHeroTalentReset(): void {
    this.talentScore.text = `${heroMgr.getTalentScore(this.heroObserver.heroData)}`;
    this.talentReset.active = true;
    popIn(this.talentReset.find('panel')!);
  },

  closeHeroTalentReset(): void {
    this.talentReset.active = false;
  },

  clearTalent(): void {
    if (heroMgr.getTalentScore(this.heroObserver.heroData) < LEAST_SCORE) this.notice('天赋得分不足,无法重置天赋');
    else if (dataMgr.getPropNumById(THORN) < 1) this.notice('暗雪荆不足!!');
    else {
      this.change(
        (...answer) => serverMgr.useBagProp(THORN, 1, this.pos, ...answer),
        () => ({ t: [] }),
        ({ report }) => {
          this.closeHeroTalentReset();
          this.refreshHero();
          this.showTalents();
          toolMgr.showReward(report);
        },
        '重置失败请重试',
      );
    }
  },

  clickThorn(): void {
    this.clickPropFrom(THORN);
  },
});

interface SheetAttributes {
  bind: string;
  title: Words;
  height: number;
  onClose: string;
  children: Children;
}

const Sheet = ({ bind, title, height, onClose, children }: SheetAttributes) => (
  <node bind={bind} pin="fill" active={false}>
    <Shade onClick={onClose} />
    <Parchment title={title} width={640} height={height}>
      {children}
      <WoodButton
        text={localized('other.cancel')}
        width={220}
        height={84}
        pin={{ left: 56, bottom: 44 }}
        onClick={onClose}
      />
    </Parchment>
  </node>
);

export const HeroReset = () => (
  <Sheet bind="heroReset" title={localized('panel_hero.panelReset')} height={500} onClose="closeHeroReset">
    <Purse prop={DIAMONDS} pin={{ right: 34, top: 30 }} />
    <Message width={540} height={200} y={14} with={localized('panel_hero.cont')} />
    <PriceButton bind="resetPrice" pin={{ right: 56, bottom: 44 }} onClick="resetHero" />
  </Sheet>
);

export const TalentReset = () => (
  <Sheet
    bind="talentReset"
    title={localized('panel_hero.panelResetTalent')}
    height={740}
    onClose="closeHeroTalentReset"
  >
    <column gap={20} pin={{ top: 122, centerX: 0 }}>
      <Message width={540} height={84} with={localized('panel_hero.cont0')} />
      <Message width={540} height={84} color={colors.red} with={localized('panel_hero.cont2')} />
      <row gap={12}>
        <label size={30} color={colors.ink} with={localized('panel_hero.label_des')} />
        <label bind="talentScore" size={44} bold color={colors.red} />
      </row>
      <label {...onSheet.note} with={localized('panel_hero.cont3')} />
      <label text="tips: N :1 R :2 SR :4 SSR :15 UR :25 T :25" {...onSheet.small} />
      <sprite frame={`prop/${THORN}`} width={84} height={84} onClick="clickThorn" />
    </column>
    <TextButton
      text={localized('panel_hero.confirm')}
      width={260}
      height={84}
      pin={{ right: 56, bottom: 44 }}
      onClick="clearTalent"
    />
  </Sheet>
);
