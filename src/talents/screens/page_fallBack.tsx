import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType } from '../../core/eventMgr';
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { heroAttri } from '../../heroes/screens/HeroAttris';
import { HERO_STEP, type HeroOffer } from '../../heroes/screens/HeroBox';
import { HeroDetail } from '../../heroes/screens/HeroDetail';
import { HeroPicker } from '../../heroes/screens/HeroPicker';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { place, whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { Token } from '../../widgets/token';
import { Beam } from '../../widgets/wood';
import { showTalentPlaces } from './item_chooseTalent';
import { Land } from './Land';
import { WorkButton } from './workshop';

const NAME = 'page_fallBack';
const NO_HERO = '请先选择英雄';

type Tab = 'fallBack' | 'transferHero';
/** The hero to reset; the one that gives its attributes, and the one that gets them */
type Part = 'fallBack' | 'old' | 'new';

const tabs = [
  {
    tab: 'fallBack',
    text: 'panel_hero.resetTalent',
    ruleTitle: 'panel_hero.resetTalent',
    rule: 90401,
    sortKeys: ['quality', 'level', 'talent'],
  },
  {
    tab: 'transferHero',
    text: 'page_washAttribute.transfer',
    ruleTitle: 'page_washAttribute.transferRule',
    rule: 90402,
    sortKeys: ['quality', 'level', 'star', 'PATT', 'MATT', 'HP', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR'],
  },
] as const;

/** Heroes that the game takes back for some days can turn all their talents into books, or hand on their attributes. */
export class page_fallBack extends page {
  tabButtons: Sprite[] = [];
  btnRule!: Node;
  /** In the order of `Part` */
  slots: fallBackSlot[] = [];
  arrow!: Node;
  detail!: HeroDetail;
  picker!: HeroPicker;
  preview!: Node;
  talents!: Node;
  comparison!: Node;
  titles: Label[] = [];
  columns: Node[] = [];
  scoreBox!: Node;
  score!: Label;

  choosePage: Tab = 'fallBack';
  chooseTransferPart: Part = 'fallBack';
  heroes: Record<Part, HeroRecord | null> = { fallBack: null, old: null, new: null };
  /** 1 once the hero to reset is confirmed */
  clickFallBackCount = 0;
  /** How many of the two heroes were there when the player last confirmed */
  clickTransferCount = 0;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickTroopHero, NAME, ({ heroData }) => this.clickHero(heroData));
    const { heroes } = this.picker;
    this.picker.onFilter = () => {
      this.detail.backInfo();
      this.btnRule.active = !this.picker.isFiltering;
    };
    heroes.onSort = () => {
      const [first] = heroes.showListdata;
      if (first) this.pick(first);
    };
    parts.forEach((part, i) => (this.slots[i]!.choose = () => this.btnChangeHero(part)));
  }

  override onShow(): void {
    super.onShow();
    this.picker.init(this.offer('fallBack'));
    this.btnChooseToggle(null, 'fallBack', true);
  }

  private offer(tab: Tab): HeroOffer {
    const { sortKeys } = tabs.find((each) => each.tab === tab)!;
    return { state: NAME, sortKeys, list: (tags) => this.listHeroes(tags), count: (listed) => [listed, listed] };
  }

  /** Only heroes that are taken back can be reset or give their attributes. Nobody can hand them to himself. */
  private listHeroes(tags: string[]): ReturnType<HeroOffer['list']> {
    const part = this.chooseTransferPart;
    const other = part === 'old' ? this.heroes.new : part === 'new' ? this.heroes.old : null;
    const skipped = other ? [heroMgr.getHeroBagPos(other)] : [];
    const ids = part === 'new' ? [] : (heroMgr.settings.HeroRollback.Settings.heroRollbackPlayer ?? []);
    if (part !== 'new' && ids.length === 0) return { list: [], leftTag: {} };
    return dataMgr.getFliterHeroBag(tags, false, true, undefined, false, [], ids, false, false, skipped);
  }

  btnChooseToggle(_button: Node | null, tab: Tab, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE027');
    this.choosePage = tab;
    this.detail.backInfo();
    this.picker.heroes.setOffer(this.offer(tab));
    this.tabButtons.forEach((button, i) => showTab(button, tabs[i]!.tab === tab));
    const isReset = tab === 'fallBack';
    this.slots.forEach(({ node }, i) => (node.active = (parts[i] === 'fallBack') === isReset));
    this.arrow.active = !isReset;
    this.scoreBox.active = isReset;
    place(this.picker.node, { bottom: isReset ? SCORE : 0 });
    if (isReset) {
      this.picker.heroes.showSortType('talent');
      this.fallBackInitPage();
    } else {
      this.heroes.old = this.heroes.new = null;
      this.btnChangeHero('old');
    }
  }

  private fallBackInitPage(): void {
    this.chooseTransferPart = 'fallBack';
    this.clickFallBackCount = this.clickTransferCount = 0;
    this.picker.heroes.sortFromHigh();
    this.heroes.fallBack = null;
    this.show('preview');
    this.refreshTalentPanel();
  }

  private show(body: 'picker' | 'preview' | 'comparison'): void {
    this.picker.node.active = body === 'picker';
    this.preview.active = body === 'preview';
    this.comparison.active = body === 'comparison';
    this.slots.forEach((slot, i) => {
      const part = parts[i]!;
      slot.show(this.heroes[part], body === 'picker' && part === this.chooseTransferPart);
    });
  }

  /** Has the player choose another hero. */
  btnChangeHero(part: Part): void {
    this.chooseTransferPart = part;
    if (part === 'fallBack') this.clickFallBackCount = 0;
    else this.clickTransferCount = 1;
    this.heroes[part] = null;
    this.showScore();
    this.detail.backInfo();
    this.picker.heroes.sortFromHigh();
    this.show('picker');
    this.picker.refreshHeroList(false);
  }

  clickHero(hero: HeroRecord): void {
    this.picker.heroes.sortMenu.close();
    this.pick(hero);
  }

  private pick(hero: HeroRecord): void {
    toolMgr.closeDetail();
    this.heroes[this.chooseTransferPart] = hero;
    this.showScore();
    if (!this.picker.isFiltering) this.detail.clickHero(hero);
  }

  /** The first tap confirms who was chosen, the next asks for what the page is there for. */
  btnSure(): void {
    if (!this.clickEnable || !this.confirmHero()) return;
    const { heroes } = this;
    if (this.choosePage === 'fallBack') {
      if (this.clickFallBackCount > 0) this.askForReset(heroes.fallBack!);
      this.clickFallBackCount = 1;
      return;
    }
    if (this.clickTransferCount === 2 && heroes.old && heroes.new) this.askForTransfer(heroes.old, heroes.new);
    this.clickTransferCount = [heroes.old, heroes.new].filter(Boolean).length;
  }

  private confirmHero(): boolean {
    const { heroes, chooseTransferPart: part } = this;
    const isChoosing = this.picker.node.active;
    const isComplete = this.choosePage === 'fallBack' || (heroes.old && heroes.new);
    if (!heroes[part] || (!isChoosing && !isComplete)) {
      this.notice(NO_HERO);
      return false;
    }
    if (!isChoosing) return true;
    this.detail.backInfo();
    if (part === 'fallBack') {
      this.show('preview');
      this.refreshTalentPanel();
    } else {
      this.show('comparison');
      this.refreshAttriPanel();
    }
    return true;
  }

  private refreshTalentPanel(): void {
    showTalentPlaces(this.talents, this.heroes.fallBack, 'fallBack');
    this.showScore();
  }

  private showScore(): void {
    const hero = this.heroes.fallBack;
    this.score.text = `${hero ? heroMgr.getTalentScore(hero) : 0}`;
  }

  /** Both heroes side by side */
  private refreshAttriPanel(): void {
    [this.heroes.old, this.heroes.new].forEach((hero, side) => {
      const attris = hero && heroMgr.countAttris(hero, heroMgr.getHeroRow(hero), hero.a);
      this.titles[side]!.text = hero ? heroMgr.getHeroRow(hero).Name : '';
      fill(this.columns[side]!, heroAttri, heroDataDes.a, (cell, key, i) => cell.init(key, attris?.[key], hero?.a[i]));
    });
  }

  private askForReset(hero: HeroRecord): void {
    if (!dataMgr.getScoreByHero(hero)) {
      this.notice('天赋得分不足,无法重置天赋');
      return;
    }
    const reset = () =>
      this.ask(
        (...answer) => serverMgr.turnBackHeroAllTalents(heroMgr.getHeroBagPos(hero), ...answer),
        (reply) => {
          toolMgr.showReward(reply);
          this.beginAnew('fallBack');
        },
      );
    this.showTips('是否确定重置天赋\n（天赋重置后不可回退）', reset, () => {});
  }

  private askForTransfer(old: HeroRecord, next: HeroRecord): void {
    const transfer = () =>
      this.ask(
        (...answer) => serverMgr.transferHeroAttris(heroMgr.getHeroBagPos(old), heroMgr.getHeroBagPos(next), ...answer),
        ({ upHeroes }) => {
          const closeCb = () => this.beginAnew('old');
          this.openPanel('panel_recruitHero', { type: 'show', showAnimation: false, heroData: upHeroes[1]!, closeCb });
        },
      );
    this.showTips('是否确定转移属性\n（属性转移后不可回退）', transfer, () => {});
  }

  /** After a change the player can choose among all heroes again, in the order that he likes. */
  private beginAnew(part: Part): void {
    this.picker.heroes.reset(this.picker.filter);
    this.heroes.old = this.heroes.new = null;
    this.btnChangeHero(part);
  }

  /** Heroes may have left the player meanwhile, when an answer comes late. */
  override onReturn(): void {
    if (!this.clickEnable) return;
    const isGone = Object.values(this.heroes).some((hero) => hero && !dataMgr.hasHero(hero));
    if (isGone) this.btnChooseToggle(null, this.choosePage, true);
    else if (this.picker.node.active) this.picker.refreshHeroList(true);
  }

  openRule(): void {
    const { ruleTitle, rule } = tabs.find(({ tab }) => tab === this.choosePage)!;
    this.openPanel('panel_rule', {
      tittle: labelKit.text(ruleTitle),
      content: cfgMgr.getData('HeroRollback')[rule]!.txt,
      isAtuo: false,
    });
  }
}

const parts: Part[] = ['fallBack', 'old', 'new'];

/** A place for one hero. A tap chooses another. */
class fallBackSlot extends Component {
  glow!: Node;
  portrait!: Sprite;
  addMark!: Node;
  changeMark!: Node;
  title!: Node;
  nameLabel!: Label;
  choose = (): void => {};

  show(hero: HeroRecord | null, isChoosing: boolean): void {
    const row = hero && heroMgr.getHeroRow(hero);
    this.portrait.frame = (row && resMgr.getHeroSpriteFrame(`hero${row.GSID}`)) || null;
    this.nameLabel.text = row?.Name ?? '';
    this.glow.active = isChoosing;
    this.addMark.active = !row;
    this.changeMark.active = this.title.active = !!row;
  }
}

prefab(
  fallBackSlot,
  <node width={300} height={340} onClick="choose">
    <sprite bindNode="glow" frame="effect/rays" color="#FFE08A" width={480} height={480} y={20} />
    <Token bind="portrait" size={320} y={20} />
    <sprite bindNode="addMark" frame="UI/plus" scale={2} y={20} />
    <sprite bindNode="changeMark" frame="UI/round" scale={0.8} x={116} y={120}>
      <sprite frame="UI/refresh" width={50} height={50} />
    </sprite>
    <Ribbon bindNode="title" text="" bindLabel="nameLabel" width={310} height={62} y={-142} />
  </node>,
);

const HEAD = 112;
const SHEET = 690;
const FOOT = 138;
const SCORE = 100;
const STAND = 390;

const Preview = () => (
  <sprite
    bindNode="preview"
    frame="UI/panel"
    width={730}
    pin={{ top: SHEET, bottom: FOOT + SCORE, centerX: 0 }}
    with={whenWide({ top: 90, bottom: 140 })}
  >
    <label
      size={32}
      bold
      color={colors.faded}
      with={localized('page_washAttribute.preview')}
      pin={{ top: 40, centerX: 0 }}
    />
    <sprite frame="UI/divider" width={560} pin={{ top: 96, centerX: 0 }} />
    <grid bind="talents" columns={3} gap={56} lineGap={50} scale={1.3} y={-30} />
  </sprite>
);

const Comparison = () => (
  <sprite
    bindNode="comparison"
    frame="UI/panel"
    width={730}
    pin={{ top: SHEET, bottom: FOOT, centerX: 0 }}
    with={whenWide({ top: 60, bottom: 60 })}
  >
    {[-1, 1].map((side) => (
      <node x={174 * side} pin={{ top: 34 }}>
        <sprite frame="UI/plaque" width={330} height={62} y={-31}>
          <label bind="titles" {...onWood.heading} width={300} height={42} overflow="shrink" />
        </sprite>
        <column bind="columns" gap={14} anchorY={1} y={-82} />
      </node>
    ))}
  </sprite>
);

prefab(
  page_fallBack,
  <node pin="fill" block>
    <Panorama land="10242">
      <Backdrop frame="UI/table" />
      <Land frame="view/10242" />
    </Panorama>
    <Showpiece name="panel">
      <node pin={{ top: STAND, centerX: 0 }} with={whenWide({ top: 400, scale: 1.08 })}>
        {[0, -190, 190].map((x) => (
          <prefab is={fallBackSlot} bind="slots" x={x} />
        ))}
        <sprite bindNode="arrow" frame="UI/arrow" scale={1.8} y={20} />
      </node>
      <Beam height={HEAD} pin={{ left: -2000, right: -2000, top: 0 }} />
      <row gap={10} pin={{ top: 30, centerX: 0 }}>
        {tabs.map(({ tab, text }) => (
          <sprite bind="tabButtons" name={tab} width={230} height={72} onClick="btnChooseToggle" data={tab}>
            <label name="text" size={32} bold width={212} height={60} overflow="shrink" with={localized(text)} />
          </sprite>
        ))}
      </row>
      <sprite
        bindNode="btnRule"
        name="openRule"
        frame="UI/question"
        reach={20}
        pin={{ right: 26, top: 42 }}
        onClick="openRule"
        with={ClickSound}
      />
      <prefab is={HeroDetail} bind="detail" pin={{ top: 110, centerX: 0 }} with={whenWide({ top: 630 })} />
      <Footer height={FOOT}>
        <WayBack />
        <WorkButton text={localized('page_washAttribute.sure')} onClick="btnSure" />
      </Footer>
    </Showpiece>
    <Beside tall={980}>
      <Preview />
      <Comparison />
    </Beside>
    <Beside cell={HERO_STEP}>
      <node pin={{ top: SHEET - 23, bottom: FOOT, left: 0, right: 0 }} with={whenWide({ top: 24, bottom: 0 })}>
        <prefab is={HeroPicker} bind="picker" pin="fill" />
        <sprite bindNode="scoreBox" frame="UI/panelDark" height={SCORE} pin={{ left: 5, right: 5, bottom: 0 }}>
          <row gap={10} pin={{ left: 28, centerY: 0 }}>
            <label {...onWood.text} color={colors.gold} with={localized('page_washAttribute.score')} />
            <label bind="score" size={36} bold color="#FFFFFF" />
          </row>
          <label
            {...onWood.small}
            width={430}
            height={34}
            overflow="shrink"
            text="tips: N :1 R :2 SR :4 SSR :15 UR :25 T :25"
            pin={{ right: 24, centerY: 0 }}
          />
        </sprite>
      </node>
    </Beside>
  </node>,
);
