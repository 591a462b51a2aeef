import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Children, Component, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Purse } from '../../widgets/purse';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import type { Words } from '../../widgets/words';
import type { panel_hero } from './panel_hero';

const THORN = 9327;
const LEAST_SCORE = 75;

/** Asks the player before a hero becomes as he was at first, or gives up all its talents. */
export class HeroResets extends Component {
  heroReset!: Node;
  cost!: Label;
  diamond!: Node;
  talentReset!: Node;
  score!: Label;

  dialog!: panel_hero;

  close(): void {
    this.heroReset.active = this.talentReset.active = false;
  }

  private open(sheet: Node): void {
    sheet.active = true;
    popIn(sheet.find('panel')!);
  }

  // Level, stars and skills

  /** Diamonds, by the hero's level */
  private resetCost(): number {
    const { heroLevels, resetCost } = cfgMgr.getData('HeroSettings').ResetHeroCost.Settings;
    const level = this.dialog.heroObserver.heroData.b[heroMgr.getDataDes().level];
    const band = heroLevels.findLastIndex((least) => least <= level);
    return resetCost[Math.max(0, band)]!;
  }

  openHeroReset(): void {
    const cost = this.resetCost();
    this.cost.text = cost ? `${cost}` : labelKit.text('game.free');
    this.diamond.active = cost > 0;
    this.open(this.heroReset);
  }

  resetHero(): void {
    const { dialog } = this;
    if (!dialog.clickEnable) return;
    if (dataMgr.getPropNumById(DIAMONDS) < this.resetCost()) {
      dialog.notice('钻石不足重置英雄');
      return;
    }
    dialog.change(
      (...answer) => serverMgr.resetHero(dialog.heroPos, ...answer),
      (hero, { heroData }) => Object.assign(hero, { b: heroData.b, s: heroData.s }),
      (reply) => {
        this.close();
        dialog.refreshHero();
        dialog.refreshOpenTab();
        toolMgr.showReward(reply);
      },
    );
  }

  // Talents

  openHeroTalentReset(): void {
    this.score.text = `${heroMgr.getTalentScore(this.dialog.heroObserver.heroData)}`;
    this.open(this.talentReset);
  }

  clearTalent(): void {
    const { dialog } = this;
    if (heroMgr.getTalentScore(dialog.heroObserver.heroData) < LEAST_SCORE) dialog.notice('天赋得分不足,无法重置天赋');
    else if (dataMgr.getPropNumById(THORN) < 1) dialog.notice('暗雪荆不足!!');
    else {
      dialog.change(
        (...answer) => serverMgr.useBagProp(THORN, 1, dialog.heroPos, ...answer),
        (hero) => heroMgr.setHeroTalents(hero, []),
        ({ report }) => {
          this.close();
          dialog.refreshHero();
          dialog.showTalents();
          toolMgr.showReward(report);
        },
        '重置失败请重试',
      );
    }
  }

  clickThorn(): void {
    this.dialog.clickPropFrom(THORN);
  }
}

const Sheet = ({
  bind,
  title,
  height,
  children,
}: {
  bind: string;
  title: Words;
  height: number;
  children: Children;
}) => (
  <node bind={bind} pin="fill" active={false}>
    <Shade onClick="close" />
    <Parchment title={title} width={640} height={height}>
      {children}
      <WoodButton
        text={localized('other.cancel')}
        width={220}
        height={84}
        pin={{ left: 56, bottom: 44 }}
        onClick="close"
      />
    </Parchment>
  </node>
);

const price = { size: 32, bold: true, color: colors.cream, outline: '#8F4D12', outlineWidth: 3 } as const;

prefab(
  HeroResets,
  <node pin="fill">
    <Sheet bind="heroReset" title={localized('panel_hero.panelReset')} height={500}>
      <Purse prop={DIAMONDS} pin={{ right: 34, top: 30 }} />
      <Message width={540} height={200} y={14} with={localized('panel_hero.cont')} />
      <TextButton text="" width={260} height={84} pin={{ right: 56, bottom: 44 }} onClick="resetHero" />
      <row gap={8} pin={{ right: 56, bottom: 64 }} width={260} align="center">
        <sprite bindNode="diamond" frame={`prop/${DIAMONDS}`} width={44} height={44} />
        <label bind="cost" {...price} />
      </row>
    </Sheet>
    <Sheet bind="talentReset" title={localized('panel_hero.panelResetTalent')} height={740}>
      <column gap={20} pin={{ top: 122, centerX: 0 }}>
        <Message width={540} height={84} with={localized('panel_hero.cont0')} />
        <Message width={540} height={84} color={colors.red} with={localized('panel_hero.cont2')} />
        <row gap={12}>
          <label size={30} color={colors.ink} with={localized('panel_hero.label_des')} />
          <label bind="score" size={44} bold color={colors.red} />
        </row>
        <label size={26} color={colors.faded} with={localized('panel_hero.cont3')} />
        <label text="tips: N :1 R :2 SR :4 SSR :15 UR :25 T :25" size={22} color={colors.faded} />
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
  </node>,
);
