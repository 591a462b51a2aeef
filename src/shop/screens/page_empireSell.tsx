import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { BREACH_STONES, CURRENCY_ID, DIAMONDS, PropState } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Toggle } from '../../engine';
import { isRaised } from '../../heroes/dialog/resets';
import { sortData } from '../../heroes/heroOrder';
import { HERO_STEP } from '../../heroes/screens/HeroBox';
import { HeroDetail } from '../../heroes/screens/HeroDetail';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { Parchment } from '../../widgets/parchment';
import { whenWide } from '../../widgets/place';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { words } from '../stall';
import { Stall } from './places';
import { Shopkeeper } from './Shopkeeper';

const NAME = 'page_empireSell';
const MOST = 10;
/** What the captain pays in, and what he may add */
const paid = [CURRENCY_ID.HERO_EXP, BREACH_STONES, DIAMONDS, CURRENCY_ID.GOLD];
const lucky = [9305, 9310];
const races = ['Human', 'Goblin', 'Elf', 'Orc', 'Dwarves', 'Dragon', 'Spirit', 'Zerg', 'Wild', 'MaTech', 'Demon'];
/** Kept by the device, for all who play on it */
const UNASKED = 'isShowSecond';

/** Where the captain buys heroes, up to ten at once. */
export class page_empireSell extends page {
  keeper!: Shopkeeper;
  detail!: HeroDetail;
  list!: listView<HeroRecord>;
  count!: Label;
  filterSheet!: Node;
  rewards!: Node;
  rateRewards!: Node;
  secondPanel!: Node;
  secondSheet!: Node;
  trainingNote!: Node;
  unasked!: Toggle;

  /** Places in the bag of those who are chosen, in that order */
  costList: number[] = [];
  /** Races that are not shown */
  fliterList: string[] = [];
  staticRewards: PropCounts = {};

  override onLoad(): void {
    super.onLoad();
    this.keeper.portrait.frame = 'force/captain';
    this.keeper.welcome = () => words().captain;
    this.addEvent(EventType.AddMoveHero, NAME, (hero) => this.pick(hero));
  }

  override onShow(): void {
    super.onShow();
    audioMgr.play('B019', true);
    this.filterSheet.active = this.secondPanel.active = false;
    this.fliterList = [];
    this.detail.backInfo();
    this.clearChoice();
    this.refreshHeroList(false);
    this.keeper.tweenShowTalk('welcome');
  }

  /** Who has left the bag meanwhile is no longer there to be sold. */
  override onReturn(): void {
    if (this.list.listData.every((hero) => dataMgr.hasHero(hero))) return;
    this.clearChoice();
    this.refreshHeroList(true);
  }

  override closeClick(): void {
    if (!this.clickEnable || !this.clickClose) return;
    this.list.recoverChildren();
    super.closeClick();
  }

  refreshHeroList(keepsScroll: boolean): void {
    const tags = races.filter((race) => !this.fliterList.includes(race));
    const { list } = dataMgr.getFliterHeroBag(tags, true, false, undefined, true);
    this.list.initList({
      prafab: item_heroHeadUI,
      listData: sortData(list, 'quality', false),
      isRefresh: keepsScroll,
      state: NAME,
    });
  }

  // Choosing

  private pick(hero: HeroRecord): void {
    this.filterSheet.active = false;
    const pos = heroMgr.getHeroBagPos(hero);
    const isNew = !this.costList.includes(pos);
    if (!isNew) this.costList = this.costList.filter((each) => each !== pos);
    else if (this.costList.length < MOST) this.costList.push(pos);
    else console.log('选太多了');
    if (isNew && this.costList.includes(pos)) this.detail.clickHero(hero);
    else {
      audioMgr.playOneShot('SE006');
      this.detail.leave();
    }
    this.showChoice();
  }

  chooseFull(): void {
    const chosen = this.list.chooseFull();
    if (chosen.length === 0) return;
    this.costList = chosen.map((hero) => heroMgr.getHeroBagPos(hero));
    this.showChoice();
  }

  private clearChoice(): void {
    this.costList = [];
    this.showChoice();
  }

  private showChoice(): void {
    this.count.text = `${this.costList.length}/${MOST}`;
    this.countReward();
  }

  /** What the captain will pay for sure, and what he may add */
  private countReward(): void {
    const { exRate } = heroMgr.settings.CaptainSellHero.Settings;
    this.staticRewards = Object.fromEntries(paid.map((prop) => [prop, 0]));
    for (const pos of this.costList) {
      const hero = dataMgr.heroBag.heroes[pos];
      if (!hero) continue;
      const price = heroMgr.calHeroPrice(hero);
      for (const [prop, rate] of Object.entries(exRate)) this.staticRewards[prop]! += Math.floor(price * rate);
    }
    fill(this.rewards, item_prop, paid, (cell, propID) => {
      cell.init(PropState.REWARD, 'prop', { propID, num: toolMgr.fixNum(this.staticRewards[propID]!) });
    });
    fill(this.rateRewards, item_prop, lucky, (cell, propID) => {
      cell.init(PropState.REWARD, 'prop', { propID, num: '?' });
    });
  }

  // Races

  switchSortType(): void {
    this.filterSheet.active = !this.filterSheet.active;
    this.showRaces();
  }

  private showRaces(): void {
    fill(this.filterSheet, RaceEntry, races, (cell, race) => {
      const name = cfgMgr.getData('Tags')[race]!.Name;
      cell.init(name, !this.fliterList.includes(race), () => this.clickSortHeroType(race));
    });
  }

  clickSortHeroType(race: string): void {
    audioMgr.playOneShot('SE006');
    const isOff = this.fliterList.includes(race);
    this.fliterList = isOff ? this.fliterList.filter((each) => each !== race) : [...this.fliterList, race];
    this.showRaces();
    this.clearChoice();
    this.refreshHeroList(false);
  }

  // Selling

  showSecondPanel(): void {
    if (localStorageMgr.getItem(UNASKED) === 'true') {
      this.sellHeroes();
      return;
    }
    this.unasked.setQuietly(false);
    const chosen = this.costList.map((pos) => dataMgr.heroBag.heroes[pos]);
    this.trainingNote.active = chosen.some((hero) => hero && isRaised(hero));
    this.secondPanel.active = true;
    popIn(this.secondSheet);
  }

  closeSecondPanel(): void {
    this.secondPanel.active = false;
  }

  checkTogle(): void {
    localStorageMgr.setItem(UNASKED, String(this.unasked.checked));
  }

  sellHeroes(): void {
    audioMgr.playOneShot('SE034');
    if (this.costList.length === 0) {
      this.notice('请先选择英雄');
      return;
    }
    if (!this.costList.some((pos) => dataMgr.judgeHeroInLine(pos))) {
      this.sell();
      return;
    }
    const content = '出售英雄处于预设阵容当中!,是否出售';
    this.openPanel('panel_tip', {
      tittle: labelKit.text('panel_challenge.tip'),
      content,
      sureCallBack: () => this.sell(),
      cancelCallBack: () => {},
    });
  }

  private sell(): void {
    if (!this.clickEnable) return;
    guideClick();
    this.ask(
      (...answer) => serverMgr.sellHeroes(this.costList, ...answer),
      (reply) => {
        this.keeper.tweenShowTalk('welcome', words().captain, true);
        this.refreshHeroList(true);
        this.closeSecondPanel();
        this.clearChoice();
        this.detail.backInfo();
        const award = toolMgr.rewardsIn(reply);
        if (award.length > 0) this.openPanel('panel_award', { award });
      },
    );
  }
}

/** A race of heroes, shown or not. */
class RaceEntry extends Component {
  text!: Label;
  mark!: Node;
  toggle = (): void => {};

  init(name: string, isShown: boolean, toggle: () => void): void {
    this.text.text = name;
    this.mark.active = isShown;
    this.toggle = toggle;
  }
}

prefab(
  RaceEntry,
  <button width={172} height={58} onClick="toggle">
    <sprite frame="UI/checkbox" width={36} height={36} pin={{ left: 8, centerY: 0 }}>
      <sprite bindNode="mark" frame="UI/tick" width={36} height={36} />
    </sprite>
    <label
      bind="text"
      {...onSheet.text}
      align="left"
      width={112}
      height={40}
      overflow="shrink"
      pin={{ left: 54, centerY: 0 }}
    />
  </button>,
);

const warning = {
  ...onSheet.text,
  color: colors.red,
  lineHeight: 32,
  width: 540,
  height: 68,
  overflow: 'shrink',
} as const;

prefab(
  page_empireSell,
  <node pin="fill" block>
    <Stall room="deck" />
    <Showpiece name="panel">
      <prefab
        is={Shopkeeper}
        bind="keeper"
        pin={{ top: 110, left: 110 }}
        with={whenWide({ top: 806, left: -10, scale: 1.25 })}
      />
      <PageTitle text={localized('page_empireSell.captain')} />
      <Footer>
        <WayBack />
        <TextButton
          text={localized('other.sure')}
          size={38}
          width={300}
          height={88}
          pin={{ right: 26, centerY: 0 }}
          onClick="showSecondPanel"
        />
      </Footer>
    </Showpiece>
    <Beside cell={HERO_STEP}>
      <node pin={{ left: 0, right: 0, top: 500, bottom: 104 }} with={whenWide({ top: 14, bottom: 10 })}>
        <row gap={6} pin={{ left: 24, top: 24 }}>
          <label {...onPicture.text} with={localized('page_empireSell.capacity')} />
          <label bind="count" {...onPicture.count} size={28} />
        </row>
        <row gap={12} pin={{ right: 14, top: 8 }}>
          <WoodButton text={localized('page_empireSell.chooseAll')} width={180} onClick="chooseFull" />
          <WoodButton text={localized('page_empireSell.xiala')} width={150} onClick="switchSortType" />
        </row>
        <sprite frame="UI/well" pin={{ left: 8, right: 8, top: 88, bottom: 216 }} />
        <ChoiceList
          bind="list"
          empty={localized('page_empireSell.noHeroForSale')}
          list={{
            chooseType: ChooseType.multiple,
            choiceMaxNum: MOST,
            paddingLeft: 10,
            paddingTop: 4,
            spacingingX: 9,
            spacingingY: 9,
          }}
          pin={{ left: 17, right: 17, top: 94, bottom: 222 }}
        />
        <sprite frame="UI/panel" height={210} pin={{ left: 6, right: 6, bottom: 0 }}>
          <label {...onSheet.note} with={localized('page_empireSell.mastGet')} pin={{ left: 26, top: 16 }} />
          <row bind="rewards" gap={22} scale={0.78} pin={{ left: 26, top: 50 }} />
          <label {...onSheet.note} with={localized('page_empireSell.rateGet')} pin={{ right: 84, top: 16 }} />
          <row bind="rateRewards" gap={22} scale={0.78} pin={{ right: 26, top: 50 }} />
        </sprite>
        <grid
          bind="filterSheet"
          frame="UI/sheet"
          width={376}
          columns={2}
          padding={14}
          pin={{ right: 14, top: 84 }}
          active={false}
          block
        />
      </node>
    </Beside>
    <Showpiece name="about">
      <prefab
        is={HeroDetail}
        bind="detail"
        scale={0.84}
        pin={{ top: 14, centerX: 0 }}
        with={whenWide({ top: 96, scale: 1 })}
      />
    </Showpiece>
    <node bind="secondPanel" pin="fill" active={false}>
      <Shade onClick="closeSecondPanel" />
      <Parchment
        title={localized('page_empireSell.tip')}
        bindNode="secondSheet"
        width={620}
        height={500}
        onClose="closeSecondPanel"
      >
        <column gap={8} align="center" pin={{ top: 124, centerX: 0 }}>
          <label {...onSheet.name} with={localized('page_empireSell.isLabel')} />
          <label {...warning} with={localized('page_empireSell.label')} />
          <label bindNode="trainingNote" {...warning} with={localized('page_empireSell.trained')} />
          <row gap={12}>
            <toggle
              bind="unasked"
              name="unasked"
              frame="UI/checkbox"
              mark="UI/tick"
              width={44}
              height={44}
              reach={18}
              onChange="checkTogle"
            />
            <label {...onSheet.text} with={localized('page_empireSell.toggle')} />
          </row>
        </column>
        <row gap={24} pin={{ bottom: 40, centerX: 0 }}>
          <WoodButton text={localized('other.cancel')} width={220} height={80} onClick="closeSecondPanel" />
          <TextButton text={localized('other.sure')} width={240} sound="" onClick="sellHeroes" />
        </row>
      </Parchment>
    </node>
  </node>,
);
