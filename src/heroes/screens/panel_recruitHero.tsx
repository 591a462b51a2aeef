import { audioMgr } from '../../core/audioMgr';
import { Constant, CURRENCY_ID, DIAMONDS, yuzhiLimitSpeed } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import { type HeroRow, qualities } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { burn, type Label, type Node, prefab, type Sprite, silhouette, stage, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { FullPanel } from '../../widgets/panel';
import { isWide } from '../../widgets/place';
import { type Price, PriceButton } from '../../widgets/price';
import { Purses } from '../../widgets/purse';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { LEAST_HEIGHT, TallColumn } from '../../widgets/tallColumn';
import { WoodButton } from '../../widgets/textButton';
import { Token } from '../../widgets/token';
import { openSkill, showSkillIcons } from '../skillIcons';
import { type SkillPos, skillPositions } from '../skillTexts';
import { heroAttri } from './HeroAttris';
import { HeroLand } from './HeroLand';
import { showHeroTags } from './item_HeroTag';
import { showHeroTalents } from './item_HeroTalent';

interface RecruitHeroData {
  /** Offered by the inn, drawn or won, caught in a net, or met in the camp */
  type: 'hire' | 'show' | 'offLine' | 'onHookFeild';
  heroData: HeroRecord;
  price?: number;
  currency?: number;
  /** Place of the offer, or of the net */
  order?: number;
  /** Hears whether the hero was bought or let go. */
  closeCb?: ((isDone?: boolean) => void) | null;
  /** A good hero is revealed rather than shown. */
  showAnimation?: boolean;
  /** Leaves out the heroes that come after this one; without it there is nothing to skip. */
  passCb?(): void;
  /** Of a hero met in the camp: the seeds that made it, their place among all, and its kind */
  seedArry?: number[];
  heroSeedIndex?: number;
  idleHeroType?: number;
}

/** By the hero's quality */
const rayColors = ['#9CD67A', '#7AB8FF', '#C98AFF', '#FFD24A', '#FF9A7A'];

/** Height of the land behind the hero, which reaches down to the sheet */
const LAND = 760;
const PORTRAIT = 424;
/** So far horns and crowns reach over the disc; the story keeps clear of them. */
const CROWN = 50;
/** The feet of the portrait, above the middle */
const STAND = 157;
/** Below the name, in wide windows */
const UNDER = 96;
/** The story's dark plate is so much higher and wider. */
const RIM = { above: 16, beneath: 20, beside: 24 };
const OUTSIDE = 1000;
/** Characters of the story in a line, and how high one is */
const STORY_LINE = 23;
const STORY_HEIGHT = 42;
const ONE_LINE = 72;

/** All that there is to know of one hero: who he is, and what he costs where he can be hired. */
export class panel_recruitHero extends FullPanel {
  background!: Node;
  land!: HeroLand;
  purses!: Node;
  paper!: Sprite;
  /** Light in the colour of the hero's quality, out of which the paper comes */
  flash!: Node;
  rays!: Node;
  portrait!: Node;
  portraitIcon!: Sprite;
  shadow!: Sprite;
  headIcon!: Sprite;
  symbol!: Sprite;
  nameLabel!: Label;
  tale!: Node;
  plate!: Node;
  story!: Label;
  space!: Label;
  attris!: Node;
  skills: Sprite[] = [];
  tags!: Node;
  talentHeading!: Node;
  talents!: Node;
  recruitButton!: Node;
  price!: Price;
  outButton!: Node;
  passButton!: Node;

  data!: RecruitHeroData;
  heroInfo!: HeroRow;
  cost = 0;
  currency = 0;
  /** Burnt away where its noise is darker than this; at 1 nothing is left. */
  yuzhiLimit = 1;
  isBurnPaper = false;
  private readonly fire = burn('effect/noise');

  override onLoad(): void {
    super.onLoad();
    this.paper.effect = this.fire;
    this.addEvent(EventType.IdleHerpDead, EventType.IdleHerpDead, (hero) => {
      const isHere = this.node.active && this.data.type === 'onHookFeild' && this.data.heroData === hero;
      if (isHere) this.notice('英雄已阵亡');
    });
  }

  override onShow(data: RecruitHeroData): void {
    super.onShow();
    const { type, heroData, currency = 0, price = 0, showAnimation, passCb } = data;
    this.data = data;
    this.cost = Number(price);
    this.currency = Number(currency);
    this.heroInfo = heroMgr.getHeroRow(heroData);
    this.endReveal();
    const isForSale = type !== 'show';
    this.background.active = type === 'hire' || type === 'show';
    this.purses.active = type === 'hire';
    this.tale.active = type !== 'hire';
    this.outButton.active = type === 'offLine';
    this.recruitButton.active = isForSale;
    this.passButton.active = !!passCb;
    this.price.show(this.cost, this.currency);
    this.showHero();
    this.showFont();
    const quality = qualities.indexOf(this.heroInfo.Quality);
    if (type === 'show' && showAnimation && quality >= Constant.QualityAnimIndex) this.setShowSSR();
  }

  override update(seconds: number): void {
    if (!this.isBurnPaper) return;
    this.yuzhiLimit = Math.min(1, this.yuzhiLimit + seconds * yuzhiLimitSpeed);
    this.fire.threshold = this.yuzhiLimit;
    if (this.yuzhiLimit === 1) this.endReveal();
  }

  override onWindow(): void {
    this.land.reach((stage.size.height * LAND) / LEAST_HEIGHT);
    if (this.heroInfo) this.showFont();
  }

  private showHero(): void {
    const { Name, Quality, GSID, Space, OriAttri } = this.heroInfo;
    const { heroData } = this.data;
    const figure = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.land.show(GSID);
    this.rays.color = this.flash.color = rayColors[qualities.indexOf(Quality)]!;
    this.symbol.frame = `UI/PEXJ_${Quality}`;
    this.portraitIcon.frame = this.shadow.frame = figure;
    this.headIcon.frame = resMgr.getHeroSpriteFrame(`head${GSID}`);
    this.nameLabel.text = Name;
    this.space.text = String(Space);
    const rolls = heroMgr.getLiftedRolls(heroData);
    fill(this.attris, heroAttri, heroDataDes.a, (cell, key) => {
      const roll = rolls[heroMgr.getDataDes()[key]]!;
      cell.init(key, Math.ceil((roll / 100) * OriAttri[key]), roll);
    });
    showSkillIcons(this.skills, this.heroInfo);
    showHeroTags(this.tags, this.heroInfo, WIDTH);
    this.talentHeading.active = showHeroTalents(this.talents, heroData).length > 0;
  }

  /** The story stands above the hero's head, in wide windows below his name. */
  private showFont(): void {
    const text = this.heroInfo.firstStory ?? '';
    const lines = Math.ceil(text.length / STORY_LINE);
    const height = lines === 1 ? ONE_LINE : STORY_HEIGHT * Math.max(2, lines);
    this.story.text = text;
    const { node } = this.story;
    node.y = isWide() ? UNDER : this.portrait.height + height + STAND;
    Object.assign(this.plate, { y: node.y + RIM.above, height: node.height + RIM.above + RIM.beneath });
  }

  // Reveal

  /** The card's back burns away, and the hero comes in. */
  private setShowSSR(): void {
    audioMgr.playOneShot('SE045');
    this.clickEnable = false;
    this.isBurnPaper = true;
    this.yuzhiLimit = this.fire.threshold = 0;
    this.paper.node.active = this.flash.active = true;
    this.flash.opacity = 255;
    tween(this.flash).to(0.25, { opacity: 0 }, 'smooth').set({ active: false }).start();
    this.shadow.node.opacity = 0;
    this.portrait.x = Math.max(OUTSIDE, stage.size.width);
    tween(this.portrait).delay(1.2).to(0.5, { x: 0 }, 'quintOut').start();
    tween(this.shadow.node).delay(1.7).to(0.6, { opacity: 110 }).start();
  }

  private endReveal(): void {
    stopTweens(this.portrait);
    stopTweens(this.shadow.node);
    stopTweens(this.flash);
    this.isBurnPaper = false;
    this.yuzhiLimit = this.fire.threshold = 1;
    this.paper.node.active = this.flash.active = false;
    this.shadow.node.opacity = 0;
    this.portrait.position = { x: 0, y: STAND };
    this.clickEnable = true;
  }

  /** During the reveal it only ends that, and while the server is asked it does nothing. */
  override closeClick(_button?: Node, isDone = false): void {
    if (this.isBurnPaper) this.endReveal();
    else if (this.clickEnable) {
      super.closeClick();
      this.data.closeCb?.(isDone);
    }
  }

  passClick(): void {
    super.closeClick();
    this.data.passCb?.();
  }

  /** The hero has been bought, or let go. */
  private finish(): void {
    this.closeClick(undefined, true);
  }

  btnClickSkill(_button: Node, position: SkillPos): void {
    openSkill(this.heroInfo, position, 1);
  }

  // Buying

  buyHireHero(): void {
    const { type, seedArry = [] } = this.data;
    if (dataMgr.getAllHeroNum() + 1 > dataMgr.getMaxHeroNum()) this.notice('英雄仓库容量不足,请清理英雄!');
    else if (!this.canPay()) return;
    else if (type === 'onHookFeild' && !managers.OnHook.judgeSaveSeedList(seedArry))
      this.notice('相同英雄不可重复购买！');
    else this.askToBuy[type]?.();
  }

  private canPay(): boolean {
    const { currency, cost } = this;
    const isMoney = currency === DIAMONDS || currency === CURRENCY_ID.GOLD;
    if ((isMoney ? dataMgr.getPropNumById(currency) : 0) >= cost) return true;
    if (isMoney) this.notice(currency === DIAMONDS ? '钻石不足' : '金币不足');
    return false;
  }

  private readonly askToBuy: Partial<Record<RecruitHeroData['type'], () => void>> = {
    hire: () => {
      const { order, heroData } = this.data;
      this.ask(
        (...answer) => serverMgr.hireAHotelHero(order!, heroData, this.currency, this.cost, ...answer),
        () => this.finish(),
      );
    },
    offLine: () => {
      const { order, heroData } = this.data;
      this.ask(
        (...answer) => serverMgr.buyCatchHero(order!, heroData, this.currency, this.cost, ...answer),
        (reply) => {
          guideClick();
          this.finish();
          toolMgr.showReward(reply, false);
        },
      );
    },
    onHookFeild: () => {
      const { heroSeedIndex, heroData, idleHeroType, seedArry } = this.data;
      const { currency, cost } = this;
      this.ask(
        (...answer) => serverMgr.buyAIdleHero(heroSeedIndex!, heroData, currency, cost, idleHeroType!, ...answer),
        () => {
          managers.OnHook.addSaveSeedList(seedArry!);
          this.finish();
        },
      );
    },
  };

  /** Lets a caught hero go. */
  tidyASingleHero(): void {
    this.ask(
      (...answer) => serverMgr.tidyCatchHero(this.data.order!, ...answer),
      () => this.finish(),
    );
  }
}

const WIDTH = 686;
const TALE = 672;
const short = { ...onSheet.heading, align: 'left', width: 84, height: 38, overflow: 'shrink' } as const;

const Sheet = () => (
  <sprite frame="UI/panel" width={730} height={700} pin={{ bottom: 112, centerX: 0 }} block>
    <row gap={12} pin={{ left: 22, top: 18 }}>
      <sprite bind="headIcon" width={56} height={56} />
      <label {...onSheet.name} with={localized('other.heroAttri')} />
    </row>
    <row gap={10} pin={{ right: 28, top: 26 }}>
      <label {...onSheet.note} with={localized('panel_recruitHero.heroTitleDes')} />
      <label bind="space" {...onSheet.name} />
    </row>
    <grid bind="attris" width={WIDTH} columns={2} gap={10} lineGap={6} pin={{ top: 84, centerX: 0 }} />
    <label {...short} with={localized('other.skill')} pin={{ left: 22, top: 378 }} />
    <row gap={16} pin={{ left: 116, top: 352 }}>
      {skillPositions.map((position) => (
        <sprite bind="skills" width={88} height={88} onClick="btnClickSkill" data={position} />
      ))}
    </row>
    <label {...short} bindNode="talentHeading" with={localized('other.telentTitle')} pin={{ left: 22, top: 494 }} />
    <row bind="talents" gap={-4} scale={0.98} pin={{ left: 112, top: 460 }} />
    <row bind="tags" gap={10} anchorX={0} pin={{ left: 22, bottom: 26 }} />
  </sprite>
);

/** In wide windows the hero stands left, and what there is to know lies right. */
const HERO = { side: -1, half: { height: 930, y: -375 } };
const SHEET = { side: 1, half: { height: 930 } };

prefab(
  panel_recruitHero,
  <node pin="fill">
    <Shade />
    <node bind="background" pin="fill">
      <Backdrop frame="UI/table" />
      <prefab is={HeroLand} bind="land" />
    </node>
    <TallColumn {...HERO}>
      <sprite bindNode="rays" frame="effect/rays" glow opacity={130} scale={1.4} y={STAND + PORTRAIT / 2} />
    </TallColumn>
    <TallColumn {...SHEET}>
      <Sheet />
    </TallColumn>
    <TallColumn {...HERO}>
      <node bind="tale">
        <sprite bindNode="plate" frame="UI/panelDark" width={TALE + 2 * RIM.beside} anchorY={1} />
        <label
          bind="story"
          {...onPicture.text}
          lineHeight={STORY_HEIGHT}
          align="left"
          valign="top"
          width={TALE}
          overflow="wrap"
          anchorX={0}
          anchorY={1}
          x={-TALE / 2}
        />
      </node>
    </TallColumn>
    <Backdrop bind="paper" frame="UI/cardPaper" opaque={false} />
    <TallColumn {...HERO}>
      <node bind="portrait" width={PORTRAIT} height={PORTRAIT + CROWN} anchorY={0} y={STAND}>
        <node y={PORTRAIT / 2}>
          <sprite bind="shadow" width={560} height={560} x={22} y={-14} effect={silhouette()} opacity={0} />
          <Token bind="portraitIcon" size={530} />
          <sprite bind="symbol" width={110} height={110} x={-230} y={150} />
        </node>
        <Ribbon text="" bindLabel="nameLabel" width={460} height={76} y={6} />
      </node>
    </TallColumn>
    <TallColumn {...SHEET}>
      <Purses bind="purses" props={[CURRENCY_ID.GOLD, DIAMONDS]} />
      <WayBack pin={{ left: 26, bottom: 16 }} />
      <row gap={20} height={88} pin={{ right: 27, bottom: 8 }}>
        <WoodButton bindNode="passButton" text={localized('panel_recruitHero.skip')} width={150} onClick="passClick" />
        <WoodButton
          bindNode="outButton"
          text={localized('panel_recruitHero.outBtn')}
          width={150}
          onClick="tidyASingleHero"
        />
        <PriceButton
          bindNode="recruitButton"
          text={localized('panel_recruitHero.recruitBtnOne')}
          bind="price"
          width={330}
          height={88}
          onClick="buyHireHero"
          sound="SE038"
        />
      </row>
    </TallColumn>
    <sprite bindNode="flash" frame="UI/light" pin="fill" active={false} />
  </node>,
);
