import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID, DARK_GOLD } from '../../core/constants';
import { noticeType } from '../../core/managers';
import type { Gains, PropChange, Reward } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, clock, type Node, prefab, type Sprite, stopTweens, type Toggle, tween, use } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import type { FallingNodeAnimation } from '../../widgets/FallingNodeAnimation';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { PageTitle } from '../../widgets/pageTitle';
import { place, whenWide } from '../../widgets/place';
import { type Price, PriceButton } from '../../widgets/price';
import { Purses } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { WoodButton } from '../../widgets/textButton';
import { groupPool, type PoolElement, readPool } from '../pool';
import { ActivityPage } from './ActivityPage';
import { DrawnPrize } from './DrawnPrize';
import { item_poolLot } from './item_poolLot';
import { page_activityThunder } from './page_activityThunder';
import { CURRENCIES, Storm, Streaks } from './Storm';

const REFRESH_QUESTION = 91304;
/** The server takes no notice of it. */
const REFRESHED = 25;
const GAP = 20;

/** Turns around, as fast as it is told to. */
class Whirl extends Component {
  speed = 0;
  private seen = clock.calm;

  override update(): void {
    const passed = clock.calm - this.seen;
    this.seen += passed;
    if (this.speed > 0) this.node.angle -= 30 * this.speed * passed;
  }
}

/** One way to pay for a draw */
interface DrawCostItem {
  id: string;
  cost: number;
  /** What the player has of it */
  now: number;
}

/** The jar of souls: whatever is in it comes out once, until it is filled again. */
export class page_activityThunderSummon extends ActivityPage {
  poolView!: Node;
  drawView!: Node;
  poolCells!: Node;
  awards!: Node;
  lid!: Node;
  arcs!: Node;
  whirl!: Whirl;
  streaks!: FallingNodeAnimation;
  summonToggle!: Toggle;
  costIcon!: Sprite;
  price1!: Price;
  price5!: Price;

  serverData?: ActivityBase;
  pool: PoolElement[] = [];
  costs: DrawCostItem[] = [];
  cost!: DrawCostItem;

  private get settings() {
    return cfgMgr.getData('towerEquipSettings').drawPoolSettings.Settings;
  }

  override onShow(info: ActivityBase): void {
    this.serverData = info;
    super.onShow();
    this.showPool();
    this.summonToggle.setQuietly(false);
    this.init();
  }

  init(): void {
    if (!this.serverData) return;
    this.readCosts();
    this.pool = readPool(this.serverData.drawList);
    this.streaks.init();
    this.streaks.play();
    fill(this.poolCells, item_poolLot, groupPool(this.pool), (cell, group, i) =>
      cell.init(group, () => this.itemClick(`${i}`)),
    );
    this.costIcon.frame = resMgr.getPropSpriteFrame(this.costs[0]!.id);
    this.switchSummonToggle();
  }

  private readCosts(): void {
    this.costs = Object.entries(this.settings.drawCostPropID).map(([id, cost]) => ({
      id,
      cost,
      now: dataMgr.getPropNumById(id),
    }));
  }

  /** The player may have bought stones in the vault. */
  override onReturn(): void {
    this.readCosts();
    this.switchSummonToggle();
  }

  /** Checked, draws are paid with the first prop, otherwise with the second. */
  switchSummonToggle(): void {
    this.cost = this.costs[this.summonToggle.checked ? 0 : 1]!;
    const { id, cost } = this.cost;
    this.price1.show(`×${cost}`, id);
    this.price5.show(`×${5 * cost}`, id);
  }

  // Drawing

  draw1(): void {
    this.draw(1);
  }

  draw5(): void {
    this.draw(5);
  }

  private draw(num: number): void {
    if (!this.clickEnable) return;
    const { id, cost, now } = this.cost;
    const content = this.pool.map(({ reward }) => ({ ...reward, ...(reward.num && { num: reward.num * num }) }));
    if (this.pool.filter(({ over }) => !over).length < num) this.notice(`卡池已不足已召唤${num}次！`);
    else if (now < cost * num) this.notice(`${cfgMgr.getData('Props')[id]?.Name}不足！`);
    else if (!toolMgr.juageCanBuyAnnexsNum(content)) this.notice('当前背包物品预留空间不足！');
    else {
      this.ask(
        (...answer) => serverMgr.getDrawReward({ costId: id, activity: 'towerEquip', num }, ...answer),
        ({ result }) => {
          this.clickEnable = false;
          audioMgr.playOneShot('SE037');
          this.summon(2, () => {
            this.openJar();
            this.after(0.5, () => {
              this.showDrawView();
              this.showResult(result, num);
            });
          });
        },
        (reply) => {
          console.log('getDrawReward', reply);
          this.notice('网络连接异常', noticeType.WARNING);
        },
      );
    }
  }

  /** The pool gives way to the jar, behind which rays begin to turn. */
  private summon(speed: number, done: () => void): void {
    const { poolView, drawView, whirl } = this;
    for (const node of [poolView, drawView]) stopTweens(node);
    drawView.active = true;
    drawView.opacity = 0;
    const turn = (_: unknown, progress: number) => {
      poolView.opacity = 255 * Math.max(0, 1 - 2 * progress);
      whirl.speed = speed * progress;
    };
    tween(drawView)
      .to(1, { opacity: 255 }, { onUpdate: turn })
      .call(() => tween(whirl).to(0.5, { speed: 0.1 }).call(done).start())
      .start();
  }

  /** The lid flies off, and it flashes. */
  private openJar(): void {
    audioMgr.playOneShot('ASE031');
    tween(this.lid).to(0.4, { x: -162, y: -202, angle: 30 }, 'quadOut').start();
    tween(this.arcs).to(0.1, { opacity: 255 }).to(0.1, { opacity: 90 }).to(0.1, { opacity: 255 }).start();
  }

  private showDrawView(): void {
    this.poolView.active = false;
    this.drawView.active = true;
  }

  private showResult({ drawList = [], addHeroes, addRunes, addEquips }: Gains & ActivityBase, num: number): void {
    // An empty list tells that the last ones came out.
    const keys = drawList.length > 0 ? drawList.map(String) : this.pool.map(({ key }) => key);
    const drawn = keys.flatMap((key) => this.pool.filter((element) => element.key === key && !element.over));
    const { drawPoolGain } = this.settings;
    const asProp = (id: number | string, count: number): PropChange => ({ propID: id, type: 'prop', num: count });
    const props = drawn.filter(({ reward }) => reward.type === 'prop');
    const upProps = [
      asProp(drawPoolGain.ID, drawPoolGain.num * num),
      ...props.map(({ reward }) => asProp(reward.ID, reward.num)),
    ];
    this.reveal([...upProps.filter(isShown), ...(addHeroes ?? []), ...(addRunes ?? []), ...(addEquips ?? [])]);
    this.serverData!.drawList = drawList;
    if (drawList.length === 0) this.notice('已获得全部奖励，奖池重置');
    this.init();
  }

  /** One prize after another rises out of the jar; heroes introduce themselves. */
  private reveal(prizes: Reward[]): void {
    // Their places lean to the left, the more of them the farther.
    place(this.awards, { centerX: (GAP / 4) * (prizes.length - 3) });
    const cells = fill(this.awards, DrawnPrize, prizes, (cell, prize, i) => {
      stopTweens(cell.node);
      Object.assign(cell.node, { x: GAP * i, y: 0, scale: 0 });
      cell.init(prize);
    });
    const next = (i: number) => {
      const cell = cells[i];
      const prize = prizes[i];
      if (!cell || !prize) {
        audioMgr.playOneShot('SE007');
        this.clickEnable = true;
        return;
      }
      audioMgr.playOneShot('SE023');
      const { width } = cell.node;
      const x = -(width * prizes.length + (prizes.length - 2 - i) * GAP) / 2 + i * width + width / 2;
      const arrive = () =>
        tween(cell.node)
          .to(0.2, { x, y: 0, scale: 1 })
          .call(() => next(i + 1))
          .start();
      if ('t' in prize) {
        const heroData = prize;
        this.openPanel('panel_recruitHero', { type: 'show', showAnimation: false, heroData, closeCb: arrive });
      } else arrive();
    };
    next(0);
  }

  closeDrawPanel(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.backToPool();
  }

  private backToPool(): void {
    const { poolView, drawView } = this;
    poolView.active = true;
    tween(poolView).to(0.5, { opacity: 255 }).start();
    tween(drawView)
      .to(0.5, { opacity: 0 })
      .call(() => {
        this.showPool();
        this.clickEnable = true;
      })
      .start();
  }

  /** As everything is while nobody draws */
  private showPool(): void {
    for (const node of [this.poolView, this.drawView]) stopTweens(node);
    fill(this.awards, DrawnPrize, [], () => {});
    Object.assign(this.poolView, { active: true, opacity: 255 });
    this.drawView.active = false;
    this.whirl.speed = 0;
    Object.assign(this.lid, LID);
    this.arcs.opacity = 0;
  }

  // Filling the jar early

  refreshPool(): void {
    if (!this.clickEnable) return;
    if (dataMgr.getPropNumById(DARK_GOLD) < this.settings.refreshDrawPoolCost) {
      this.notice('当前黑金不足！');
      return;
    }
    const content = cfgMgr.getData('Endlessactive')[REFRESH_QUESTION]?.txt ?? '确认刷新';
    this.openPanel('panel_tip', {
      content,
      tittle: labelKit.text('page_washAttribute.tip'),
      sureCallBack: () => this.refill(),
      cancelCallBack() {},
    });
  }

  private refill(): void {
    this.ask(
      (...answer) => serverMgr.refreshDrawList({ activity: 'towerEquip', num: REFRESHED }, ...answer),
      ({ result }) => {
        this.clickEnable = false;
        this.serverData!.drawList = result.drawList ?? [];
        this.init();
        this.summon(0.5, () => {
          this.showDrawView();
          this.notice('刷新成功！');
          this.backToPool();
        });
      },
      () => this.notice('网络连接异常', noticeType.WARNING),
    );
  }

  // Elsewhere

  itemClick(position: string): void {
    const { reward } = groupPool(this.pool)[Number(position)]![0]!;
    if (reward.type === 'hero' && reward.ID !== 'random') this.openPanel('panel_heroDetail', reward);
  }

  showShopPanel(): void {
    if (this.clickEnable) this.openPage('page_activityThunderShop', this.serverData!);
  }

  showHelpPanel(): void {
    if (this.clickEnable) this.openPage('page_activityHelp', { contexts: [] });
  }

  btnCloseClick(): void {
    if (this.clickEnable) this.closeClick();
  }

  /** The judge's page then shows what is left of the currencies. */
  override closeClick(): void {
    super.closeClick();
    gameScene.getNowPage()?.getComponent(page_activityThunder)?.init();
  }
}

const isShown = ({ propID, num }: PropChange): boolean =>
  num > 0 && (!Constant.NoShowAwardProp[propID] || Number(propID) === CURRENCY_ID.VIGOUR);

/** Where the lid lies on the jar */
const LID = { x: 0, y: 170, angle: 0 };

const Jar = () => (
  <node>
    <sprite frame="festival/jar" />
    <sprite frame="festival/jarLid" y={LID.y} />
  </node>
);

prefab(
  page_activityThunderSummon,
  <node pin="fill" block>
    <Storm />
    <node bind="poolView" pin="fill">
      <Showpiece>
        <node
          width={360}
          height={430}
          scale={0.92}
          pin={{ top: 130, centerX: 0 }}
          with={whenWide({ top: 430, scale: 1.5 })}
        >
          <Jar />
        </node>
        <Footer>
          <WayBack onClick="btnCloseClick" />
          <WoodButton
            text={localized('page_battlePass.thunderShop')}
            onClick="showShopPanel"
            width={230}
            pin={{ centerX: 36, centerY: 0 }}
          />
          <sprite frame="festival/vault" scale={0.38} pin={{ centerX: -84, centerY: 0 }} />
          <HelpButton />
        </Footer>
      </Showpiece>
      <Beside tall={1130}>
        <sprite
          frame="festival/pool"
          width={730}
          height={690}
          pin={{ top: 528, centerX: 0 }}
          with={whenWide({ top: 100 })}
        >
          <grid bind="poolCells" columns={4} gap={14} lineGap={14} />
        </sprite>
        <node width={720} height={250} pin={{ top: 1236, centerX: 0 }} with={whenWide({ top: 820 })}>
          <sprite frame="UI/plate" width={230} height={76} x={-240} y={82}>
            <toggle
              bind="summonToggle"
              name="summonToggle"
              frame="UI/checkbox"
              mark="UI/tick"
              width={52}
              height={52}
              x={-62}
              reach={18}
              onChange="switchSummonToggle"
            />
            <sprite bind="costIcon" width={58} height={58} x={40} />
          </sprite>
          <WoodButton
            text={localized('other.refresh')}
            onClick="refreshPool"
            sign="UI/again"
            width={196}
            x={256}
            y={82}
          />
          <PriceButton
            text={localized('page_battlePass.drawOne')}
            frame="UI/buttonBrown"
            bind="price1"
            onClick="draw1"
            width={300}
            height={110}
            isHigh
            x={-206}
            y={-42}
          />
          <PriceButton
            text={localized('page_battlePass.drawFive')}
            bind="price5"
            onClick="draw5"
            width={390}
            height={110}
            isHigh
            x={160}
            y={-42}
          />
        </node>
      </Beside>
    </node>
    <node bind="drawView" pin="fill" onClick="closeDrawPanel" active={false}>
      <TallColumn>
        <node pin={{ top: 870, centerX: 0 }}>
          <sprite frame="effect/rays" color="#FFE9A0" scale={4} with={use(Whirl, { bind: 'whirl' })} />
        </node>
        <node pin={{ top: 1100, centerX: 0 }} scale={1.7}>
          <sprite frame="festival/jar" />
          <sprite bindNode="lid" frame="festival/jarLid" />
          <sprite bindNode="arcs" frame="festival/arcs" scale={0.6} y={148} />
        </node>
        <label
          {...onPicture.text}
          with={localized('page_battleResult.labelContinue')}
          pin={{ bottom: 40, centerX: 0 }}
        />
        <node bind="awards" pin={{ top: 580, centerX: 0 }} />
      </TallColumn>
    </node>
    <Showpiece name="panel">
      <PageTitle text={localized('page_battlePass.thunderDraw')} room={232} />
    </Showpiece>
    <Beside tall={1130}>
      <Purses props={CURRENCIES} pin={{ right: 16, top: 31 }} />
    </Beside>
    <Streaks />
  </node>,
);
