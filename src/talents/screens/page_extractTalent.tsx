import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, WHITE_FLOWER } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { extract } from '../../core/helpTexts';
import { heroMgr } from '../../core/models/heroMgr';
import type { TalentQuality } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { type Button, type Label, type Node, type ProgressBar, prefab, Sprite, stopTweens, tween } from '../../engine';
import { HERO_STEP } from '../../heroes/screens/HeroBox';
import { HeroDetail } from '../../heroes/screens/HeroDetail';
import { allHeroes, HeroPicker } from '../../heroes/screens/HeroPicker';
import { helpBlocks } from '../../i18n/helpBlocks';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { propIcon } from '../../items/propIcon';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { Token } from '../../widgets/token';
import { ExtractResult } from './ExtractResult';
import { FlowerBag } from './FlowerBag';
import { type item_chooseTalent, showTalentPlaces } from './item_chooseTalent';
import { item_extractChooseContainer } from './item_extractChooseContainer';
import { Keeper } from './Keeper';
import { Land } from './Land';
import { ClearButton, LACKING, WorkButton } from './workshop';

const NAME = 'page_extractTalent';
const COPIES: TalentQuality = 'UR';
const flowers: Record<TalentQuality, number> = { N: 9311, R: 9312, SR: 9313, SSR: 9316, UR: 9317, T: 9317 };
const spriteArr = [9311, 9312, 9313, WHITE_FLOWER];
const costMaterialNum = 1;
const RITUAL = 1;
const BUSY = '抽取天赋仪式进行中';
const sortKeys = ['quality', 'level', 'star', 'PATT', 'MATT', 'HP', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR'];

export enum AniState {
  None,
  /** The bar fills */
  Opening,
  /** It is full, and the server is asked */
  OpenOver,
}

const settings = () => cfgMgr.getData('HeroSettings').FetchHeroTalent.Settings;
const texts = (key: string): string[] => languageMgr.getManyStateInfo(NAME, key);

/** The altar at which a flower draws a talent out of a hero, or copies it. */
export class page_extractTalent extends page {
  portrait!: Sprite;
  addMark!: Node;
  ribbon!: Node;
  heroName!: Label;
  btnClearHero!: Node;
  keeper!: Keeper;
  flowerBag!: FlowerBag;
  detail!: HeroDetail;
  picker!: HeroPicker;
  talents!: Node;
  talentShield!: Node;
  flowerPanel!: Node;
  flowerShield!: Node;
  bigButton!: Button;
  bigFlower!: Sprite;
  bigCount!: Label;
  smallFlower!: Node;
  smallIcon!: Sprite;
  smallCount!: Label;
  pot!: Node;
  barPlate!: Sprite;
  bar!: ProgressBar;
  progressName!: Label;
  progress!: Label;
  goldCost!: Label;
  goldHeld!: Label;
  btnConfirm!: Node;
  btnStart!: Node;
  result!: ExtractResult;

  aniState = AniState.None;
  is_chooseHero = false;
  is_chooseTalent = false;
  is_choosePeel = false;
  showHeroData: HeroRecord | null = null;
  chooseTalentData: item_chooseTalent | null = null;
  clickFlowerRate: TalentQuality | '' = '';
  clickWhiteFlowerRate: TalentQuality = COPIES;
  isClickWhiteFlower = false;
  clickFlowerPropID = flowers.N;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.AddMoveHero, NAME, (hero) => this.clickHero(hero));
    this.addEvent(EventType.ClickProp, 'extractChooseTalent', (slot) => this.clickTalent(slot));
    this.picker.onFilter = () => this.detail.backInfo();
  }

  override onShow(): void {
    super.onShow();
    this.picker.init(allHeroes(NAME, sortKeys));
    this.flowerBag.init();
    this.result.closeResultPanel();
    this.endRitual();
    this.clickAddHero(null, '1');
    this.progress.text = '';
  }

  /** Tells a player who is in a hurry to wait for the end of the ritual. */
  private isBusy(): boolean {
    if (this.aniState !== AniState.None) this.notice(BUSY);
    return this.aniState !== AniState.None;
  }

  // The hero

  /** "0" lets the player choose a hero, "1" nobody. */
  clickAddHero(_button: Node | null, choice: '0' | '1'): void {
    if (this.isBusy()) return;
    toolMgr.closeDetail();
    this.showPicker(choice === '0');
    if (choice === '0') this.picker.refreshHeroList(false);
    this.showHeroData = null;
    this.is_chooseHero = false;
    this.refreshFixHero();
    this.resetState();
    this.refreshAll();
  }

  private showPicker(isShown: boolean): void {
    this.picker.node.active = this.btnConfirm.active = isShown;
    this.btnStart.active = this.ribbon.active = !isShown;
    this.detail.backInfo();
  }

  clickHero(hero: HeroRecord): void {
    if (this.isBusy()) return;
    this.picker.heroes.sortMenu.close();
    toolMgr.closeDetail();
    this.showHeroData = hero;
    if (!this.picker.isFiltering) this.detail.clickHero(hero);
  }

  btnSure(): void {
    if (!this.showHeroData) {
      this.notice('请先选择英雄');
      return;
    }
    this.showPicker(false);
    this.is_chooseHero = true;
    this.refreshFixHero();
    guideClick();
    this.refreshTalentPanel();
  }

  private refreshFixHero(): void {
    const row = this.showHeroData && heroMgr.getHeroRow(this.showHeroData);
    this.portrait.frame = (row && resMgr.getHeroSpriteFrame(`hero${row.GSID}`)) || null;
    this.heroName.text = row?.Name ?? languageMgr.getManyStateInfo('page_washAttribute', 'nameLabel')[0];
    this.addMark.active = !row;
    this.btnClearHero.active = !!row;
  }

  // The talent

  private refreshTalentPanel(): void {
    showTalentPlaces(this.talents, this.showHeroData);
  }

  private clickTalent(slot: item_chooseTalent): void {
    if (!this.node.active || slot.node.parent !== this.talents || this.isBusy()) return;
    if (slot.propID === null || !slot.chooseTalent) return;
    toolMgr.closeDetail();
    this.chooseTalentData = slot;
    this.is_chooseTalent = true;
    this.clickFlowerRate = slot.rate!;
    this.clickWhiteFlowerRate = COPIES;
    this.isClickWhiteFlower = false;
    this.refreshFlowers();
  }

  /** Neither talent nor flower is chosen. */
  private resetState(): void {
    this.chooseTalentData = null;
    this.is_chooseTalent = this.is_choosePeel = this.isClickWhiteFlower = false;
    this.clickFlowerRate = '';
    this.clickWhiteFlowerRate = COPIES;
    this.progress.text = '100%';
  }

  // Flowers and gold

  private refreshAll(): void {
    this.refreshTalentPanel();
    this.refreshPotPanel();
    this.refreshBtn();
    this.refreshGold();
    this.flowerPanel.active = false;
    this.bigButton.disabled = dataMgr.getPropNumById(WHITE_FLOWER) <= 0;
    this.flowerBag.showFlowerBag();
    this.keeper.hush();
  }

  private refreshFlowers(): void {
    this.refreshFlowerPanel();
    this.is_choosePeel = dataMgr.getPropNumById(this.clickFlowerPropID) > 0;
    this.refreshSpeak();
    this.refreshBtn();
    this.refreshGold();
  }

  private refreshFlowerPanel(): void {
    const flowerOf = (rate: TalentQuality | '') => flowers[rate || 'N'];
    const isWhite = this.isClickWhiteFlower;
    const other = isWhite ? flowerOf(this.clickWhiteFlowerRate) : WHITE_FLOWER;
    this.clickFlowerPropID = isWhite ? WHITE_FLOWER : flowerOf(this.clickFlowerRate);
    this.flowerPanel.active = true;
    this.smallFlower.active = dataMgr.getPropNumById(WHITE_FLOWER) > 0;
    showFlower(this.bigFlower, this.bigCount, this.clickFlowerPropID, `${costMaterialNum}/`);
    showFlower(this.smallIcon, this.smallCount, other, '');
  }

  /** Copies the talent instead of drawing it out, or the other way round. */
  clickChangeFlower(): void {
    if (dataMgr.getPropNumById(WHITE_FLOWER) <= 0) return;
    this.isClickWhiteFlower = !this.isClickWhiteFlower;
    const { clickFlowerRate, clickWhiteFlowerRate } = this;
    if (clickFlowerRate) {
      this.clickFlowerRate = clickWhiteFlowerRate;
      this.clickWhiteFlowerRate = clickFlowerRate;
    }
    this.refreshFlowers();
  }

  private refreshSpeak(): void {
    const line = !this.is_choosePeel ? 3 : this.isClickWhiteFlower ? 2 : 1;
    this.keeper.speak(texts('speakArr1')[line]!, true);
  }

  private refreshPotPanel(): void {
    const held = spriteArr.filter((flower) => dataMgr.getPropNumById(flower) > 0);
    fill(this.pot, item_extractChooseContainer, spriteArr, (cell, _flower, i) => {
      if (held[i]) cell.init(held[i], i, costMaterialNum);
      else cell.hide(i);
    });
  }

  private get cost(): number {
    return settings().fetchCost[this.clickFlowerRate || 'N'];
  }

  private hasGold(): boolean {
    return dataMgr.getPropNumById(CURRENCY_ID.GOLD) >= this.cost;
  }

  private hasFlowers(): boolean {
    return dataMgr.getPropNumById(this.clickFlowerPropID) >= costMaterialNum;
  }

  private refreshBtn(): void {
    const isChosen = this.is_chooseHero && this.is_chooseTalent && this.is_choosePeel;
    const isReady = isChosen && this.hasFlowers() && this.hasGold();
    this.btnStart.getComponent(Sprite)!.frame = isReady ? 'UI/button' : 'UI/buttonGrey';
    if (isChosen) this.barPlate.frame = this.hasGold() ? 'UI/plaque' : 'UI/plate';
    this.progressName.text = texts('progressName')[this.isClickWhiteFlower ? 1 : 0]!;
  }

  private refreshGold(): void {
    this.goldCost.text = `${this.cost}`;
    this.goldHeld.text = `/${toolMgr.fixNum(dataMgr.getPropNumById(CURRENCY_ID.GOLD))}`;
  }

  // The ritual

  clickSuckTalent(): void {
    if (this.isBusy()) return;
    toolMgr.closeDetail();
    const refusal = this.refusal();
    if (refusal) {
      this.notice(refusal);
      return;
    }
    const { propID, talentPos } = this.chooseTalentData!;
    const { clickFlowerPropID: flower } = this;
    this.setTalkState(AniState.Opening);
    this.barPlate.frame = 'UI/plaque';
    tween(this.bar)
      .to(RITUAL, { value: 1 }, 'smooth')
      .call(() => this.doEvent(this.showHeroData!, propID!, talentPos, flower))
      .start();
  }

  private refusal(): string | null {
    if (!this.is_chooseHero) return '请先选择英雄';
    if (!this.is_chooseTalent) return '请选择需要抽取的天赋';
    if (!this.is_choosePeel) return '天赋抽取道具不足';
    if (!this.hasFlowers()) return '材料不足';
    return this.hasGold() ? null : '金币不足';
  }

  private setTalkState(state: AniState): void {
    this.aniState = state;
    const isRunning = state !== AniState.None;
    this.talentShield.active = this.flowerShield.active = this.bar.node.active = isRunning;
    if (state === AniState.OpenOver) return;
    this.bar.value = 0;
    if (isRunning) this.progress.text = '';
  }

  override update(): void {
    if (this.aniState !== AniState.None) this.progress.text = `${Math.floor(100 * this.bar.value)}%`;
  }

  private endRitual(): void {
    stopTweens(this.bar);
    this.setTalkState(AniState.None);
    this.keeper.hush();
  }

  private doEvent(hero: HeroRecord, talent: number, talentPos: number, flower: number): void {
    this.setTalkState(AniState.OpenOver);
    const before = hero.t.length;
    this.ask(
      (...answer) => serverMgr.fetchHeroTalent(heroMgr.getHeroBagPos(hero), talentPos, flower, ...answer),
      ({ heroData, upProps }) => {
        Object.assign(hero, heroData);
        const isCopy = flower === WHITE_FLOWER;
        const isSuccess = isCopy || hero.t.length < before;
        this.result.showResultPanel({ isSuccess, isCopy, talent, gained: gainedTalent(upProps) });
        this.endRitual();
        this.resetState();
        this.refreshAll();
      },
      () => this.endRitual(),
    );
  }

  /** The hero may have left the player meanwhile, when an answer comes late. */
  override onReturn(): void {
    if (this.aniState !== AniState.None) return;
    if (this.showHeroData && !dataMgr.hasHero(this.showHeroData)) this.clickAddHero(null, '1');
    else if (this.picker.node.active) this.picker.refreshHeroList(true);
  }

  openProbabilityPanel(): void {
    if (this.isBusy()) return;
    this.openPanel('panel_help', { contexts: helpBlocks(extract) });
  }

  override closeClick(): void {
    if (gameScene.isClosingAll) this.endRitual();
    if (this.isBusy()) return;
    toolMgr.closeDetail();
    super.closeClick();
  }
}

/** A flower that the player lacks is faint. */
function showFlower(icon: Sprite, count: Label, flower: number, before: string): void {
  const held = dataMgr.getPropNumById(flower);
  icon.frame = propIcon(flower);
  icon.node.opacity = held > 0 ? 255 : 110;
  count.text = `${before}${toolMgr.fixNum(held)}`;
  count.node.color = held > 0 ? colors.cream : LACKING;
}

/** The one thing that changed besides what was spent */
function gainedTalent(counts: PropCounts): number | null {
  const spent = new Set([CURRENCY_ID.GOLD, ...Object.values(settings().fetchUse)].map(String));
  const others = Object.keys(counts).filter((id) => !spent.has(id));
  return others.length === 1 ? Number(others[0]) : null;
}

const SHEET = 690;
const FOOT = 138;
const KEEPER = 516;
const number = { size: 27, bold: true, outline: colors.rim, outlineWidth: 4 } as const;

const Altar = () => (
  <node width={750} height={720} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 70, scale: 1.1 })}>
    <sprite frame="effect/rays" scale={1.3} opacity={120} y={60} />
    {[...new Set([...spriteArr, ...Object.values(flowers)])].map((flower, i) => {
      const angle = Math.PI * (1.1 + 0.16 * i);
      return (
        <sprite
          frame={`prop/${flower}`}
          width={74}
          height={74}
          x={220 * Math.cos(angle)}
          y={60 + 190 * Math.sin(angle)}
        />
      );
    })}
    <node y={70} width={320} height={320} onClick="clickAddHero" data="0">
      <Token bind="portrait" size={360} />
      <sprite bindNode="addMark" frame="UI/plus" scale={2.2} />
    </node>
  </node>
);

const Talents = () => (
  <node width={270} height={460} pin={{ left: 40, top: 70 }}>
    <label {...onSheet.heading} with={localized('page_extractTalent.talentName')} pin={{ top: 0, centerX: 0 }} />
    <grid bind="talents" width={250} columns={2} gap={22} lineGap={18} pin={{ top: 56, centerX: 0 }} />
    <node bind="talentShield" pin="fill" block active={false} />
  </node>
);

const Flowers = () => (
  <node width={360} height={460} pin={{ right: 30, top: 70 }}>
    <label {...onSheet.heading} with={localized('page_extractTalent.flowerName')} pin={{ top: 0, centerX: 0 }} />
    <button
      bind="bigButton"
      name="clickChangeFlower"
      frame="UI/well"
      width={340}
      height={140}
      onClick="clickChangeFlower"
      pin={{ top: 50, centerX: 0 }}
    >
      <node bind="flowerPanel">
        <sprite bind="bigFlower" width={116} height={116} x={-90} />
        <label bind="bigCount" {...number} x={-10} y={-44} />
        <node bind="smallFlower" x={100}>
          <sprite frame="UI/slot" width={92} height={92} />
          <sprite bind="smallIcon" width={66} height={66} />
          <label bind="smallCount" {...number} size={22} y={-38} />
        </node>
      </node>
    </button>
    <grid bind="pot" width={250} columns={2} gap={22} lineGap={14} pin={{ top: 210, centerX: 0 }} />
    <node bind="flowerShield" pin="fill" block active={false} />
  </node>
);

prefab(
  page_extractTalent,
  <node pin="fill" block>
    <Panorama land="10112">
      <Backdrop frame="UI/table" />
      <Land frame="view/10112" />
    </Panorama>
    <Showpiece name="panel">
      <Altar />
      <Ribbon text={localized('page_extractTalent.tittle')} width={430} pin={{ top: 44, centerX: 0 }} />
      <sprite
        name="openProbabilityPanel"
        frame="UI/question"
        reach={20}
        pin={{ right: 26, top: 52 }}
        onClick="openProbabilityPanel"
        with={ClickSound}
      />
      <prefab is={Keeper} bind="keeper" pin={{ top: KEEPER, centerX: -60 }} with={whenWide({ top: 815 })} />
      <prefab is={FlowerBag} bind="flowerBag" pin={{ left: 0, top: 130 }} with={whenWide({ left: -24 })} />
      <prefab is={HeroDetail} bind="detail" pin={{ top: 104, centerX: 0 }} with={whenWide({ top: 630 })} />
      <Footer height={FOOT}>
        <WayBack />
        <WorkButton bindNode="btnConfirm" text={localized('page_washAttribute.sure')} onClick="btnSure" />
        <WorkButton bindNode="btnStart" text={localized('page_extractTalent.start')} onClick="clickSuckTalent" />
      </Footer>
    </Showpiece>
    <Beside tall={980}>
      <sprite
        frame="UI/panel"
        width={730}
        pin={{ top: SHEET, bottom: FOOT, centerX: 0 }}
        with={whenWide({ top: 100, bottom: 60 })}
      >
        <Talents />
        <Flowers />
        <sprite frame="UI/divider" width={660} pin={{ bottom: 222, centerX: 0 }} />
        <label bind="progressName" {...onSheet.heading} pin={{ left: 60, bottom: 160 }} />
        <sprite bind="barPlate" frame="UI/plaque" width={290} height={60} pin={{ left: 40, bottom: 80 }}>
          <progress bind="bar" frame="UI/track" bar="UI/fillPurple" width={256} height={34} active={false} />
          <label bind="progress" {...number} color="#FFFFFF" />
        </sprite>
        <row frame="UI/plaque" width={320} height={60} align="center" gap={8} pin={{ right: 40, bottom: 80 }}>
          <sprite frame={`prop/${CURRENCY_ID.GOLD}`} width={42} height={42} />
          <label bind="goldCost" size={29} bold color="#FFFFFF" />
          <label bind="goldHeld" {...onWood.text} />
        </row>
      </sprite>
      <Ribbon
        bindNode="ribbon"
        text=""
        bindLabel="heroName"
        width={430}
        pin={{ top: SHEET - 44, centerX: 0 }}
        with={whenWide({ top: 56 })}
      >
        <ClearButton bindNode="btnClearHero" name="clearHero" onClick="clickAddHero" data="1" />
      </Ribbon>
    </Beside>
    <Beside cell={HERO_STEP}>
      <prefab
        is={HeroPicker}
        bind="picker"
        pin={{ top: SHEET - 23, bottom: FOOT, left: 0, right: 0 }}
        with={whenWide({ top: 24, bottom: 0 })}
      />
    </Beside>
    <prefab is={ExtractResult} bind="result" />
  </node>,
);
