import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID, DIAMONDS, VIGOUR_CAP, VIGOUR_TIME } from '../../core/constants';
import type { PropChange } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type RichText, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';

/** Two taps that are nearer to each other are one. */
const PRESS_GAP = 1000 / 2.8;

/** Of the sheet, and of what it tells of the time */
const HEIGHT = 600;
const REFILL = 84;

const kinds = ['power', 'gold'] as const;
type Kind = (typeof kinds)[number];

/** Sells vigour and gold for diamonds. Each purchase of a day costs more than the one before. */
export class panel_addPower extends panel {
  sheet!: Node;
  tittle!: Label;
  icon!: Sprite;
  price!: RichText;
  full!: Node;
  refill!: Node;
  nextTime!: Label;
  fullTime!: Label;
  resetTime!: Label;
  sure!: Node;

  typeName: Kind = 'power';
  private readonly pressed: Record<Kind, number> = { power: 0, gold: 0 };
  private time = 0;

  override onShow({ typeName }: { typeName: Kind }): void {
    super.onShow();
    if (!kinds.includes(typeName)) return;
    this.typeName = typeName;
    this.time = 0;
    this.showPanel();
    this.showOffer();
    if (typeName === 'gold' && dataMgr.getNextRefreshGoldTime() - dataMgr.getTime() < 0) {
      serverMgr.dailyResetDiamondBuy(() => {
        if (this.isValid && this.typeName === 'gold') this.showGold();
      });
    }
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time < 1) return;
    this.time -= 1;
    this.showVigour();
  }

  private showPanel(): void {
    const isPower = this.typeName === 'power';
    const { Settings } = isPower
      ? cfgMgr.getData('OrgEventSettings').eventDailyRefresh
      : cfgMgr.getShopSettingCfg().Diamond2Gold;
    this.tittle.text = languageMgr.getManyStateInfo('panel_addPower', 'power')[kinds.indexOf(this.typeName)];
    this.showRefill(isPower);
    this.resetTime.text = `${Settings.dailyReSetTime}:00`;
    this.icon.frame = resMgr.getPropSpriteFrame(isPower ? CURRENCY_ID.VIGOUR : CURRENCY_ID.GOLD);
  }

  private showOffer(): void {
    if (this.typeName === 'gold') this.showGold();
    else this.showVigour();
  }

  private showGold(): void {
    const { price, gold } = dataMgr.getGoldOffer();
    this.showPrice(price, gold, 0);
  }

  /** Vigour comes back by itself: tells when, and sells none to who is full. */
  private showVigour(): void {
    if (this.typeName !== 'power') return;
    const missing = dataMgr.getPropNumById(VIGOUR_CAP) - dataMgr.getPowerNum();
    this.showRefill(missing > 0);
    if (missing <= 0) {
      this.setFull(true);
      return;
    }
    const next = VIGOUR_TIME - (dataMgr.getTime() % VIGOUR_TIME);
    const seconds = Math.floor((next % Constant.A_MIN_TIME) / Constant.A_SEC_TIME);
    this.nextTime.text = `0${Math.floor(next / Constant.A_MIN_TIME)}:${String(seconds).padStart(2, '0')}`;
    this.fullTime.text = toolMgr.countDown(next + VIGOUR_TIME * (missing - 1));
    const { price, vigour } = dataMgr.getVigourOffer();
    this.showPrice(price, vigour, 1);
  }

  /** The sheet is only as high as what it tells. */
  private showRefill(isShown: boolean): void {
    this.refill.active = isShown;
    this.sheet.height = isShown ? HEIGHT : HEIGHT - REFILL;
  }

  private setFull(isFull: boolean): void {
    this.full.active = isFull;
    this.price.node.active = this.sure.active = !isFull;
  }

  private showPrice(price: number, gain: number, what: 0 | 1): void {
    this.setFull(false);
    const [cost, exchange, ...gains]: string[] = languageMgr.getManyStateInfo('richText', 'refreshGoldTime');
    const word = (text: string) => `<color=#431B0A>${text}</color>`;
    const number = (count: number) => `<color=#D9693A>${count}</color>`;
    this.price.text = `${word(cost!)}${number(price)}${word(exchange!)}${number(gain)}${word(gains[what]!)}`;
  }

  change(): void {
    const { typeName } = this;
    if (toolMgr.since(this.pressed[typeName]) < PRESS_GAP) return;
    this.pressed[typeName] = Date.now();
    const { price } = typeName === 'gold' ? dataMgr.getGoldOffer() : dataMgr.getVigourOffer();
    if (dataMgr.getDiamondNum() < price) {
      this.notice('钻石不足!');
      return;
    }
    this.ask(
      (...answer) => (typeName === 'gold' ? serverMgr.buyGold(...answer) : serverMgr.buyVigours(...answer)),
      ({ upProps }: { upProps?: PropChange[] }) => {
        this.showOffer();
        const award = (upProps ?? []).filter(({ propID }) => Number(propID) !== DIAMONDS);
        if (award.length > 0) this.openPanel('panel_award', { award });
      },
    );
  }
}

const Time = ({ caption, bind }: { caption: 'nextDes' | 'allNextDes'; bind: string }) => (
  <row gap={10}>
    <label {...onSheet.note} with={localized(`panel_addPower.${caption}`)} />
    <label bind={bind} {...onSheet.name} size={27} />
  </row>
);

prefab(
  panel_addPower,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title="" bindTitle="tittle" bindNode="sheet" width={620} height={HEIGHT} onClose="closeClick">
      <sprite frame="UI/shopNone" width={150} height={150} pin={{ top: 122, centerX: 0 }}>
        <sprite bind="icon" width={116} height={116} y={3} />
      </sprite>
      <node width={560} height={60} pin={{ top: 290, centerX: 0 }}>
        <rich bind="price" size={28} width={560} height={44} overflow="shrink" />
        <label bindNode="full" {...onSheet.name} color={colors.red} with={localized('panel_addPower.full')} />
      </node>
      <column bind="refill" gap={4} pin={{ top: 348, centerX: 0 }}>
        <Time caption="nextDes" bind="nextTime" />
        <Time caption="allNextDes" bind="fullTime" />
      </column>
      <row gap={4} pin={{ bottom: 134, centerX: 0 }}>
        <label {...onSheet.small} with={localized('panel_addPower.daily')} />
        <label bind="resetTime" {...onSheet.small} />
        <label {...onSheet.small} with={localized('panel_addPower.reset')} />
      </row>
      <row gap={24} pin={{ bottom: 38, centerX: 0 }}>
        <WoodButton text={localized('other.cancel')} width={220} height={80} onClick="closeClick" />
        <TextButton bindNode="sure" text={localized('other.sure')} width={240} onClick="change" />
      </row>
    </Parchment>
  </node>,
);
