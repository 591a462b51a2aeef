import { cfgMgr } from '../../core/cfgMgr';
import { Constant, DIAMONDS, FormatsEnums, PropState } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  type Children,
  Component,
  type Label,
  type Node,
  prefab,
  type ScrollView,
  type Sprite,
  stopTweens,
} from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { onButton, onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { Parchment } from '../../widgets/parchment';
import { whenWide } from '../../widgets/place';
import { popIn } from '../../widgets/popIn';
import { Purse } from '../../widgets/purse';
import { Shade } from '../../widgets/shade';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { FOREVER_CARD } from '../mall';
import { inYuan, isFirst, packsOf } from '../recharge';
import { item_shoppingGood } from './item_shoppingGood';
import { Stage, Theatre } from './places';

const UNPAID = '购买失败：未进行付款';
type Tab = '0' | '1' | '2';

/** What real money buys: diamonds, packs and cards. Who has paid is for the server to say. */
export class page_shopping extends page {
  tabs: Sprite[] = [];
  goodsPanel!: Node;
  goods!: Node;
  cardsPanel!: Node;
  chosenTab: Tab = '0';

  // What the player is asked before he buys
  choice!: Node;
  choiceSheet!: Node;
  choiceName!: Label;
  choicePrice!: Label;
  choiceIcon!: Sprite;
  choiceLimit!: Label;
  choiceLines!: Label;
  choiceScroll!: ScrollView;
  choiceProps!: Node;
  chosen!: item_shoppingGood;

  // Cards
  monthRewards!: Node;
  monthButton!: Label;
  expiryNode!: Node;
  expiry!: Label;
  foreverRewards!: Node;
  foreverButton!: Label;

  override onLoad(): void {
    super.onLoad();
    const choose = (cell: item_shoppingGood) => this.choose(cell);
    this.addEvent(EventType.ClickProp, 'shoppingDiamond', choose);
    this.addEvent(EventType.ClickProp, 'shoppingGood', choose);
  }

  override onShow(): void {
    super.onShow();
    this.choice.active = false;
    this.btnChooseToggle('0');
  }

  clickTab(_button: Node, tab: Tab): void {
    this.btnChooseToggle(tab);
  }

  btnChooseToggle(tab: Tab): void {
    this.chosenTab = tab;
    this.tabs.forEach((each, i) => {
      showTab(each, String(i) === tab);
    });
    this.goodsPanel.active = tab !== '2';
    this.cardsPanel.active = tab === '2';
    if (tab !== '2') this.refreshGood(true);
    else {
      this.showMonth();
      this.showForever();
    }
  }

  refreshGood(isAnimated: boolean): void {
    const kind = this.chosenTab === '0' ? 'diamond' : 'good';
    const cells = fill(this.goods, item_shoppingGood, packsOf(kind), (cell, row) => cell.init(kind, row));
    this.clickEnable = !isAnimated;
    cells.forEach((cell, i) => {
      stopTweens(cell.body);
      cell.body.scale = isAnimated ? 0 : 1;
      if (isAnimated) this.after(0.05 * i, () => cell.shopInShow());
    });
    if (isAnimated) this.after(0.3, () => this.setClickEnable(true));
  }

  // Packs

  private choose(cell: item_shoppingGood): void {
    if (cell.saled <= 0) {
      this.notice('已售完');
      return;
    }
    const { itemType, data, propList } = cell;
    const isDiamond = itemType === 'diamond';
    this.chosen = cell;
    this.choiceName.text = cell.goodName.text;
    this.choicePrice.text = cell.price.text;
    this.choiceIcon.frame = isDiamond ? cell.icon.frame : null;
    this.choiceLimit.text = cell.limitLabel.text;
    const line = `${cfgMgr.getData('Props')[DIAMONDS]!.Name}x${data.Props[DIAMONDS]}`;
    this.choiceLines.text = isDiamond ? (isFirst(data) ? `${line}\n${line}` : line) : '';
    fill(this.choiceProps, item_prop, isDiamond ? [] : propList, (prop, [propID, num]) => {
      prop.init(PropState.REWARD, 'prop', { propID, num });
      prop.node.scale = 1.1;
    });
    this.choiceScroll.scrollToStart();
    this.choice.active = true;
    popIn(this.choiceSheet);
  }

  clickChoice(_button: Node, answer: '0' | '1'): void {
    this.clickChooseBuyDiamond(answer);
  }

  /** Buys what was chosen, or lets it be. */
  clickChooseBuyDiamond(answer: '0' | '1'): void {
    if (answer === '1') this.buyChoice();
    else this.cancelChoice();
  }

  cancelChoice(): void {
    this.choice.active = false;
  }

  private buyChoice(): void {
    const { itemType, data, saled } = this.chosen;
    const isDiamond = itemType === 'diamond';
    if (!isDiamond && saled <= 0) {
      this.notice('购买次数不足');
      return;
    }
    this.ask(
      (...answer) =>
        isDiamond ? serverMgr.buyDiamonds(data.GSID, ...answer) : serverMgr.buyGiftPack(data.GSID, ...answer),
      (reply) => {
        toolMgr.showReward(reply);
        this.cancelChoice();
        this.refreshGood(false);
      },
      UNPAID,
    );
  }

  // Cards

  private showMonth(): void {
    const { month_daily, VIP_month } = cfgMgr.getData('Recharge');
    this.showRewards(this.monthRewards, Object.entries(month_daily!.Props));
    const card = dataMgr.getBuyMonthCard();
    const days = dataMgr.getCardDays(card);
    this.expiryNode.active = days !== null && days >= 0;
    this.expiry.text = days
      ? `${days}${labelKit.text('page_shoppingApp.expires')}`
      : toolMgr.dateFormat(card?.endTime, FormatsEnums._YMD);
    const price = inYuan(VIP_month!);
    this.monthButton.text =
      days === null
        ? `${labelKit.text('page_shoppingApp.buy')}${price}`
        : days > 0
          ? labelKit.text('item_prop.state')
          : `${labelKit.text('page_shoppingApp.renew')}${price}`;
  }

  private showForever(): void {
    const row = cfgMgr.getData('Recharge').VIP_forever!;
    const shown = Object.entries(row.Props).filter(([prop]) => !Constant.NoShowAwardProp[prop]);
    this.showRewards(this.foreverRewards, shown);
    this.foreverButton.text =
      dataMgr.getPropNumById(FOREVER_CARD) > 0
        ? labelKit.text('item_prop.state')
        : `${labelKit.text('page_shoppingApp.buy')}${inYuan(row)}`;
  }

  private showRewards(list: Node, props: [string, number][]): void {
    fill(list, CardReward, props, (cell, [prop, count]) => {
      cell.init(prop, count, () => this.checkProp(prop));
    });
  }

  checkProp(prop: number | string): void {
    this.openPanel('panel_showProp', { propID: Number(prop) });
  }

  btn_sellThirtyYuan(): void {
    if ((dataMgr.getCardDays(dataMgr.getBuyMonthCard()) ?? 0) > 0) {
      this.notice('月卡未过期');
      return;
    }
    this.ask(
      (...answer) => serverMgr.buyVIPCard('VIP_month', ...answer),
      () => {
        this.showMonth();
        this.notice('购买成功');
        serverMgr.gainDaiyMonthCard(
          'monthCard',
          ({ upProps }) => this.openPanel('panel_monthReward', { award: upProps }),
          () => console.log('获取月卡奖励失败'),
        );
      },
      UNPAID,
    );
  }

  btn_foreverAdFreeCard(): void {
    if (dataMgr.getPropNumById(FOREVER_CARD) > 0) {
      this.notice('商品已购买');
      return;
    }
    this.ask(
      (...answer) => serverMgr.buyVIPCard('VIP_forever', ...answer),
      (reply) => {
        toolMgr.showReward(reply);
        this.showForever();
        this.notice('购买成功');
      },
      UNPAID,
    );
  }
}

/** Part of what a card gives; a tap tells more. */
class CardReward extends Component {
  plate!: Sprite;
  icon!: Sprite;
  count!: Label;
  tell = (): void => {};

  init(prop: string, count: number, tell: () => void): void {
    const row = cfgMgr.getData('Props')[prop];
    this.plate.frame = `UI/shop${row?.Quality ?? 'None'}`;
    this.icon.frame = resMgr.getPropSpriteFrame(row?.Icon ?? prop);
    this.count.text = `x${count}`;
    this.tell = tell;
  }
}

prefab(
  CardReward,
  <button width={100} height={100} onClick="tell">
    <sprite bind="plate" width={100} height={100}>
      <sprite bind="icon" width={76} height={76} y={3} />
      <label bind="count" {...onPicture.count} y={-30} />
    </sprite>
  </button>,
);

const TabButton = ({ index, text }: { index: number; text: Words }) => (
  <button name={`tab${index}`} width={222} height={72} onClick="clickTab" data={String(index)} with={ClickSound}>
    <sprite bind="tabs" frame="UI/tab" width={222} height={72}>
      <label name="text" {...wordsOf(text)} size={29} bold />
    </sprite>
  </button>
);

interface CardAttributes {
  frame: string;
  top: number;
  rewards: string;
  button: string;
  onClick: string;
  children: Children;
}

const Card = ({ frame, top, rewards, button, onClick, children }: CardAttributes) => (
  <node width={700} height={400} pin={{ top, centerX: 0 }}>
    <sprite frame={frame} width={700} height={238} pin={{ top: 0 }}>
      <node width={480} height={210} x={98}>
        {children}
      </node>
    </sprite>
    <row bind={rewards} gap={16} pin={{ left: 24, top: 262 }} />
    <button
      name={onClick}
      frame="UI/button"
      width={270}
      height={86}
      pin={{ right: 14, top: 268 }}
      with={ClickSound}
      onClick={onClick}
    >
      <label bind={button} {...onButton} size={29} width={240} height={50} overflow="shrink" y={3} />
    </button>
  </node>
);

prefab(
  page_shopping,
  <node pin="fill" block>
    <Theatre />
    <Showpiece name="panel">
      <PageTitle text={localized('game.shopping')} />
      <Purse prop={DIAMONDS} width={200} pin={{ right: 24, top: 31 }} />
      <Stage frame="shoppingUI/diamonds6" pin={{ top: 136, centerX: 0 }} with={whenWide({ top: 542 })} />
      <Footer>
        <WayBack />
      </Footer>
    </Showpiece>
    <Beside tall={1010}>
      <node width={750} pin={{ top: 566, bottom: 104, centerX: 0 }} with={whenWide({ top: 10, bottom: 6 })}>
        <row gap={8} pin={{ left: 28, top: 8 }}>
          {(['diamonds', 'btnGift', 'monthCard'] as const).map((text, i) => (
            <TabButton index={i} text={localized(`page_shoppingApp.${text}`)} />
          ))}
        </row>
        <sprite frame="UI/well" pin={{ left: 6, right: 6, top: 78, bottom: 4 }} />
        <node bind="goodsPanel" pin={{ left: 0, right: 0, top: 100, bottom: 10 }}>
          <grid bind="goods" width={690} columns={3} gap={12} lineGap={24} pin={{ centerX: 0, centerY: 0 }} />
        </node>
        <node bind="cardsPanel" pin={{ left: 0, right: 0, top: 100, bottom: 10 }}>
          <Card frame="UI/monthCard" top={6} rewards="monthRewards" button="monthButton" onClick="btn_sellThirtyYuan">
            <label with={localized('page_shoppingApp.monthCard')} {...onSheet.title} y={60} />
            <label with={localized('page_shoppingApp.daily')} {...onSheet.text} y={10} />
            <row bind="expiryNode" gap={6} y={-44}>
              <label with={localized('panel_monthReward.data')} {...onSheet.note} />
              <label bind="expiry" {...onSheet.text} color={colors.red} />
            </row>
          </Card>
          <Card
            frame="UI/foreverCard"
            top={430}
            rewards="foreverRewards"
            button="foreverButton"
            onClick="btn_foreverAdFreeCard"
          >
            <label with={localized('page_shoppingApp.noAds')} {...onSheet.title} y={50} />
            <label with={localized('page_shoppingApp.skipAds')} {...onSheet.text} y={0} />
            <label with={localized('page_shoppingApp.doubleAds')} {...onSheet.text} y={-38} />
          </Card>
        </node>
      </node>
    </Beside>
    <node bind="choice" pin="fill" active={false}>
      <Shade onClick="cancelChoice" />
      <Parchment title="" bindTitle="choiceName" bindNode="choiceSheet" width={620} height={640} onClose="cancelChoice">
        <sprite bind="choiceIcon" pin={{ top: 120, centerX: 0 }} />
        <label bind="choiceLines" {...onSheet.name} lineHeight={42} pin={{ top: 290, centerX: 0 }} />
        <scroll bind="choiceScroll" width={560} height={300} pin={{ top: 124, centerX: 0 }}>
          <grid
            bind="choiceProps"
            width={560}
            columns={4}
            gap={20}
            lineGap={76}
            align="center"
            padding={[0, 6, 0, 60]}
          />
        </scroll>
        <row gap={20} pin={{ top: 440, centerX: 0 }}>
          <label bind="choiceLimit" {...onSheet.note} />
          <label bind="choicePrice" {...onSheet.name} />
        </row>
        <row gap={24} pin={{ bottom: 42, centerX: 0 }}>
          <WoodButton
            name="cancelChoice"
            text={localized('other.cancel')}
            width={220}
            height={80}
            onClick="clickChoice"
            data="0"
          />
          <TextButton name="buyChoice" text={localized('other.sure')} width={240} onClick="clickChoice" data="1" />
        </row>
      </Parchment>
    </node>
  </node>,
);
