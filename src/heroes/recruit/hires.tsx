/** Heroes for hire: six offers, and the ways to have others come. */

import { adMgr, ScenarioID } from '../../core/adMgr';
import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { HireOffer } from '../../core/store/recruiting';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, platform, prefab, type Sprite, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { showTalentPips } from '../../items/screens/item_talentPip';
import { serverMgr } from '../../net/serverMgr';
import { frontPanel } from '../../shell/front';
import { onButton, onPicture, onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Token } from '../../widgets/token';
import type { page_recruit } from '../screens/page_recruit';

const SIGN = CURRENCY_ID.HIRE_UPDATE_PROP;
const ADS_A_DAY = 6;
const COOLING = 10_000;
/** Of the refresh button while no refresh is left */
const DIMMED = 178.5;

const places = [117, -138].flatMap((y) => [-220, 7, 234].map((x) => ({ x, y })));
/** New offers come from there. */
const LEFT = -1000;
const SLIDE = 0.2;

export const hires = methodsOf<page_recruit>()({
  /** Lays the offers out. With `isSliding` the old ones leave to the right and the new ones come from the left. */
  refreshHireHeros(isSliding = false): void {
    if (!isSliding) {
      this.layOffers();
      return;
    }
    // Who leaves now can't be hired any more.
    this.offers.deaf = true;
    tween(this.hireBlock)
      .to(SLIDE, { x: this.outside }, 'smooth')
      .call(() => this.layOffers())
      .set({ x: LEFT })
      .to(SLIDE, { x: 0 }, 'smooth')
      .start();
  },

  layOffers(): void {
    this.hireHeroData = dataMgr.getHireHerosData();
    this.offers.deaf = false;
    this.offers.destroyChildren();
    this.hireHeroData.forEach((offer, slot) => {
      if (!offer) return;
      const card = takeCell(HireCard, this.offers);
      card.node.position = places[slot]!;
      card.initOneHero(offer, () => this.hireClick(card));
    });
  },

  hireClick(card: HireCard): void {
    if (!this.clickEnable) return;
    const { heroData, heroPrice: price, currency, order } = card.offer;
    const closeCb = (isHired?: boolean) => {
      this.clickEnable = true;
      if (isHired) this.throwOff(card);
    };
    const record = { type: 'hire', showAnimation: false, heroData, price, currency, order, closeCb } as const;
    // Only once it is open: the dialog may be refused, and then nobody would free the board again.
    this.openPanel('panel_recruitHero', record, () => this.setClickEnable(false));
  },

  /** A hired hero's card leaves the board for good. */
  throwOff(card: HireCard): void {
    const { node } = card;
    const place = node.worldPosition;
    node.parent = this.hireBlock.parent;
    node.worldPosition = place;
    card.onTap = () => {};
    this.layOffers();
    toolMgr.playfruitsTween(node, 2, { x: 0, y: -2000 }, () => node.destroy(), { minx: -1000, maxx: 500 });
  },

  /** A refresh is paid with a prop instead of an ad. */
  isPropChosen(): boolean {
    return dataMgr.getPropNumById(SIGN) > 0 && this.propSwitch.checked;
  },

  refreshAdBtn(): void {
    this.hireDot.active = dataMgr.isTodatFreeTimes();
    if (!this.isShowAdPanel) return;
    const [left, noneLeft] = languageMgr.getManyStateInfo('page_recruit', 'numDes');
    const [props, ads] = [dataMgr.getPropNumById(SIGN), dataMgr.getAdTimes()];
    this.propChoice.active = props > 0;
    this.propCount.text = this.propPrice.text = `1/${props}`;
    this.refreshButton.opacity = ads > 0 ? 255 : DIMMED;
    this.adCount.text = ads > 0 ? `${left}${ads}/${ADS_A_DAY}` : noneLeft;
    this.refreshAd();
  },

  /** Seconds until an ad can be watched again */
  coolingTime(): number {
    return Math.floor((this.adCool - dataMgr.getTime()) / 1000);
  },

  /** How the next refresh is paid, or that the player waits for it. */
  nextRefresh(): 'cooling' | 'free' | 'prop' | 'ad' {
    const left = this.adCool - dataMgr.getTime();
    if (left > 0 && left <= COOLING && !this.isPropChosen()) return 'cooling';
    if (dataMgr.isTodatFreeTimes()) return 'free';
    return this.isPropChosen() ? 'prop' : 'ad';
  },

  /** What the button does next, or how long the player waits for it. */
  refreshAd(): void {
    const next = this.nextRefresh();
    const [free, prop, ad, cooling] = languageMgr.getManyStateInfo('page_recruit', 'labelAdDes');
    this.coolMark.active = next === 'cooling';
    this.propIcon.active = next === 'prop';
    this.adIcon.active = next === 'ad';
    this.refreshLabel.text = { free, prop, ad, cooling: `${cooling}${this.coolingTime()}S` }[next];
  },

  refreshHires(): void {
    audioMgr.playOneShot('SE006');
    if (!this.clickEnable) return;
    const next = this.nextRefresh();
    // What a new day gives needs no wait.
    if (dataMgr.isTodatFreeTimes()) this.refreshByServer();
    else if (next === 'cooling') this.notice(`正在冷却中,冷却时间： ${this.coolingTime()}S`);
    else if (next === 'ad') this.refreshByAd();
    else {
      this.ask(
        (...answer) => serverMgr.refreshHiresByProp(...answer),
        () => this.showNewOffers(),
      );
    }
  },

  refreshByAd(): void {
    if (platform.system !== 'windows' && dataMgr.getAdTimes() <= 0) return;
    adMgr.watch(this, ScenarioID.HIRE, () => this.refreshByServer());
  },

  /** The list takes no taps until the server has answered: what it shows may be gone. */
  refreshByServer(): void {
    this.ask(
      (...answer) => serverMgr.refreshHires(...answer),
      () => {
        if (!dataMgr.isTodatFreeTimes()) this.adCool = dataMgr.getTime() + COOLING;
        this.showNewOffers();
      },
    );
  },

  /** Whose card still lies open can't be hired any more. */
  showNewOffers(): void {
    const card = frontPanel('panel_recruitHero');
    if (card?.data.type === 'hire') card.closeClick();
    if (this.isShowAdPanel) this.refreshHireHeros(true);
    this.refreshAdBtn();
  },

  /** Counts down to the new day, which brings new heroes and refreshes. */
  showTime(): void {
    const left = dataMgr.getNextRefreshTime() - dataMgr.getTime();
    if (left >= 0) this.dayTime.text = toolMgr.countDown(left);
    else this.askAside('resetHotelAdTimes', () => this.showNewOffers());
  },
});

/** A hero for hire with the price. */
export class HireCard extends Component {
  frame!: Sprite;
  quality!: Sprite;
  portrait!: Sprite;
  nameLabel!: Label;
  price!: Label;
  currency!: Sprite;
  talents!: Node;
  offer!: HireOffer;
  onTap = (): void => {};

  initOneHero(offer: HireOffer, onTap: () => void): void {
    const { heroData, heroPrice, currency } = offer;
    const { Quality, Name, GSID } = heroMgr.getHeroRow(heroData);
    this.offer = offer;
    this.onTap = onTap;
    this.frame.frame = `UI/card${Quality}`;
    this.quality.frame = `UI/quality${Quality}`;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.nameLabel.text = Name;
    this.price.text = String(heroPrice);
    this.currency.frame = resMgr.getPropSpriteFrame(currency);
    showTalentPips(this.talents, heroData.t);
  }
}

prefab(
  HireCard,
  <node width={212} height={244} onClick="onTap">
    <sprite bind="frame" y={10} />
    <Token bind="portrait" size={172} y={28} />
    <sprite bind="quality" x={64} y={102} scale={0.9} />
    <column bind="talents" gap={2} anchorY={1} x={-82} y={104} />
    <label bind="nameLabel" {...onSheet.text} bold width={176} height={34} overflow="shrink" y={-62} />
    <sprite frame="UI/plaque" width={180} height={46} y={-100}>
      <row gap={8}>
        <sprite bind="currency" width={36} height={36} />
        <label bind="price" {...onWood.heading} />
      </row>
    </sprite>
  </node>,
);

/** Below the offers: when others come, and how to hurry them */
export const HireRefresh = () => (
  <node bind="refreshBlock" width={750} height={420} pin={{ bottom: 130, centerX: 0 }}>
    <row gap={10} pin={{ top: 0, centerX: 0 }}>
      <label {...onPicture.text} size={27} with={localized('page_recruit.atuoTime')} />
      <label bind="dayTime" {...onPicture.text} size={29} bold color={colors.gold} />
    </row>
    <label {...onPicture.text} size={25} with={localized('page_recruit.desAd')} pin={{ top: 54, centerX: 0 }} />
    <row bind="propChoice" gap={12} pin={{ top: 108, centerX: 0 }}>
      <toggle
        bind="propSwitch"
        name="propSwitch"
        frame="UI/checkbox"
        mark="UI/checkboxOn"
        reach={24}
        onChange="refreshAdBtn"
      />
      <sprite frame={`prop/${SIGN}`} width={44} height={44} />
      <label bind="propCount" {...onPicture.text} size={28} bold />
    </row>
    <button
      bindNode="refreshButton"
      name="refreshHires"
      frame="UI/button"
      width={420}
      height={110}
      onClick="refreshHires"
      pin={{ top: 186, centerX: 0 }}
    >
      <row gap={12} y={3}>
        <sprite bindNode="adIcon" frame="UI/ad" width={54} height={54} />
        <sprite bindNode="coolMark" frame="UI/time" width={54} height={54} />
        <label bind="refreshLabel" {...onButton} size={40} />
        <row bind="propIcon" gap={6}>
          <sprite frame={`prop/${SIGN}`} width={44} height={44} />
          <label bind="propPrice" {...onButton} size={30} />
        </row>
      </row>
    </button>
    <label bind="adCount" {...onPicture.text} size={25} pin={{ top: 318, centerX: 0 }} />
    <label
      bind="beginnerTip"
      {...onPicture.text}
      size={24}
      color={colors.gold}
      with={localized('page_recruit.tips')}
      pin={{ top: 366, centerX: 0 }}
    />
  </node>
);
