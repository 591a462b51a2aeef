import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID, MAP_GATE_STATES, PropState } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { type GateData, zipTool } from '../../core/gateData';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { item_gate, type ListedGate } from '../../fights/screens/item_gate';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { PlainGround } from '../../widgets/backdrop';
import { onPicture, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Drift } from '../../widgets/Drift';
import { Paragraph } from '../../widgets/message';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton } from '../../widgets/textButton';
import { HUNGRY, isTired, lacksVigour, TIRED } from '../snowBattle';
import { DungeonFoot } from './DungeonFoot';
import { HALF, type Tray, TraySheet } from './tray';

const { LOCKED, CHALLENGE } = MAP_GATE_STATES;
/** What the hollow has room for; more layers scroll. */
const COLUMNS = 5;
const ROWS = 3;
const BREATH = 2;
/** Of one that fills the window's width, whatever it is */
const ENDLESS = 5250;

/** The slope of the snow thorns: layer above layer, a few challenges a day. */
export class page_snow extends page {
  sleepBubble!: Node;
  drift!: Drift;
  gateListView!: listView<ListedGate>;
  totalLabel!: Label;
  costLabel!: Label;
  challengeLbel!: Label;
  copyReward!: Sprite;
  parentReward!: Node;
  challengeText!: Label;
  rulePanel!: Tray;

  /** The layer in view, from 0, and who waits there */
  choooseLayer = 0;
  enemiesInof: GateData | null = null;
  /** The day on which the server was asked last */
  private day = 0;

  private get settings() {
    return cfgMgr.getData('dungeonSettings').snowDungeon.Settings;
  }

  override start(): void {
    this.drift.show('UI/snowflake');
    tween(this.sleepBubble)
      .to(BREATH, { scale: 1 }, 'smooth')
      .to(BREATH, { scale: 0.4 }, 'smooth')
      .calm()
      .forever()
      .start();
    this.addEvent(EventType.ClickGate, 'snow', (layer) => this.refreshOneGate(layer - 1));
    this.addEvent(EventType.Asserts, 'refreshAsserts', () => this.refreshAssets());
  }

  /** Each day begins with all its challenges. Whoever has passed every layer sees the last. */
  override onShow(): void {
    super.onShow();
    this.closeRule();
    this.challengeText.text = languageMgr.getManyStateInfo('panel_challenge', 'challenge')[0];
    this.refreshOneGate(Math.min(dataMgr.getSnowDungeon().nowLayer, cfgMgr.getData('snowDungeon').length - 1));
    this.day = today();
    if (dataMgr.getSnowDungeon().today0Time === this.day) this.refreshGateList(false);
    else
      serverMgr.snowDailyUpdate(() => {
        if (!this.isValid) return;
        this.refreshGateList(false);
        this.refreshOneGate(this.choooseLayer);
      });
  }

  /** A sweep has used up challenges. */
  override onReturn(): void {
    this.refreshReward(null, this.choooseLayer);
  }

  refreshAssets(): void {
    this.totalLabel.text = toolMgr.fixNum(dataMgr.getPowerNum());
  }

  refreshGateList(isRefresh: boolean): void {
    const { nowLayer } = dataMgr.getSnowDungeon();
    const listData: ListedGate[] = [];
    cfgMgr.getData('snowDungeon').forEach((row, i) => {
      if (row) listData.push({ level: i + 1, state: i > nowLayer ? LOCKED : CHALLENGE });
      else console.error('!!表错误: snowDungeon');
    });
    const chooseIndex = Math.min(nowLayer, listData.length - 1);
    this.gateListView.initList({ prafab: item_gate, listData, isRefresh: true, chooseIndex, state: 'snow' });
    const above = Math.floor(chooseIndex / COLUMNS) - ROWS + 1;
    if (!isRefresh) this.gateListView.moveToItem(Math.max(0, above) * COLUMNS, true, false);
  }

  refreshOneGate(layer: number): void {
    this.choooseLayer = layer;
    this.refreshGateShow(layer);
    this.refreshReward(null, layer);
  }

  refreshGateShow(layer: number): void {
    const row = cfgMgr.getData('snowDungeon')[layer];
    if (row) this.enemiesInof = zipTool.fixGateData(row.Enemy);
  }

  refreshPower(layer: number): void {
    const { costVigour, dailyChallengeTimes: most } = this.settings;
    this.refreshAssets();
    this.costLabel.text = `${costVigour[layer]}`;
    this.challengeLbel.text = `${most - dataMgr.getSnowDungeon().todayChallenge}/${most}`;
  }

  /** What may be found there, with a word for how likely each is */
  refreshReward(_event: unknown, layer: number): void {
    this.refreshPower(layer);
    const { layerAward } = this.settings;
    const drops = Object.entries(layerAward[layer] ?? layerAward[layer - 1] ?? {}).filter(
      ([prop]) => !Constant.NoShowAwardProp[prop],
    );
    this.copyReward.frame = 'UI/XGJM_04';
    this.copyReward.node.width = 100 + 100 * drops.length;
    fill(this.parentReward, item_prop, drops, (cell, [propID, odds]) =>
      cell.init(PropState.REWARD, 'prop', { propID, num: '', probData: wordFor(odds) }),
    );
  }

  /** A new day may have begun since the page opened. */
  clickChallageGate(): void {
    if (this.day === today()) {
      this.challenge();
      return;
    }
    this.day = today();
    const begin = () => {
      this.refreshPower(this.choooseLayer);
      this.challenge();
    };
    this.ask((...answer) => serverMgr.snowDailyUpdate(...answer), begin, begin);
  }

  private challenge(): void {
    const { choooseLayer: gateNum, enemiesInof } = this;
    const isLocked = gateNum > dataMgr.getSnowDungeon().nowLayer;
    if (isTired()) this.notice(TIRED);
    else if (!enemiesInof) return;
    else if (!isLocked && lacksVigour(gateNum)) this.notice(HUNGRY);
    else if (isLocked && !serverMgr.getIsTest()) this.notice('关卡未解锁');
    else {
      if (isLocked) this.notice('测试不限制挑战');
      this.openPanel('panel_challenge', { intoPage: 'snow', enemiesInof, gateNum });
    }
  }

  clickRule(): void {
    this.rulePanel.open();
  }

  closeRule(): void {
    this.rulePanel.close();
  }

  override closeClick(): void {
    this.gateListView.recoverChildren();
    super.closeClick();
  }
}

const today = (): number => toolMgr.dayStart(dataMgr.getTime());

/** The best word that a likelihood reaches; the first is never given. */
function wordFor(odds: number): { des: string; color: string } | undefined {
  const { prop, des, color } = cfgMgr.getData('dungeonSettings').talentProbDes.Settings;
  const index = prop.findLastIndex((least) => odds >= least);
  return index > 0 ? { des: des[index]!, color: color[index]! } : undefined;
}

const Layers = () => (
  <node width={750} height={760} pin={{ top: 716, centerX: 0 }} with={whenWide({ top: 110 })}>
    <sprite frame="UI/iceWell" width={712} height={384} pin={{ top: 0, centerX: 0 }}>
      <ChoiceList
        bind="gateListView"
        width={690}
        height={368}
        list={{ chooseType: ChooseType.single, paddingLeft: 21, paddingTop: 10, spacingingX: 22, spacingingY: 13 }}
      />
    </sprite>
    <sprite bind="copyReward" height={222} pin={{ top: 432, centerX: 0 }}>
      <sprite frame="UI/ribbonBlue" width={270} height={64} pin={{ top: -34, centerX: 0 }}>
        <label {...onPicture.text} size={28} bold with={localized('page_snow.tittleBgDes')} y={6} />
      </sprite>
      <row bind="parentReward" gap={14} scale={0.92} y={8} />
    </sprite>
    {(['left', 'right'] as const).map((side) => (
      <sprite frame="UI/purse" width={342} height={58} pin={{ [side]: 24, bottom: 4 }}>
        <label
          {...onWood.text}
          with={localized(side === 'left' ? 'page_snow.powerCost' : 'page_snow.powerTime')}
          pin={{ left: 20, centerY: 0 }}
        />
        <label
          bind={side === 'left' ? 'costLabel' : 'challengeLbel'}
          {...onWood.heading}
          size={32}
          pin={{ right: 20, centerY: 0 }}
        />
      </sprite>
    ))}
  </node>
);

prefab(
  page_snow,
  <node pin="fill" block>
    <PlainGround color="#CFE0F2" />
    <TallColumn half={HALF}>
      <sprite
        frame="UI/aurora"
        tiled
        width={ENDLESS}
        height={716}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ scale: 1.45 })}
      />
    </TallColumn>
    <Showpiece name="beast">
      <sprite frame="UI/snowSlope" pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 130, scale: 1.25 })}>
        <sprite bindNode="sleepBubble" frame="UI/sleepBubble" anchorX={0} x={43} y={-128} scale={0.4} />
      </sprite>
    </Showpiece>
    <TallColumn half={HALF}>
      <sprite
        frame="UI/snowField"
        tiled
        width={ENDLESS}
        height={1000}
        pin={{ top: 666, centerX: 0 }}
        with={whenWide({ top: 980 })}
      />
      <prefab
        is={Drift}
        bind="drift"
        width={750}
        height={1000}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ width: 2400 })}
      />
    </TallColumn>
    <Showpiece name="panel">
      <PageTitle text={localized('page_snow.top')} room={350} />
      <DungeonFoot />
    </Showpiece>
    <Beside tall={1000}>
      <sprite frame="UI/purse" width={234} height={46} pin={{ right: 120, top: 35 }}>
        <label
          {...onWood.small}
          color={colors.gold}
          with={localized('page_snow.powerTotal')}
          pin={{ left: 16, centerY: 0 }}
        />
        <sprite frame={`prop/${CURRENCY_ID.VIGOUR}`} width={32} height={32} pin={{ left: 124, centerY: 0 }} />
        <label
          bind="totalLabel"
          {...onWood.text}
          width={64}
          height={36}
          overflow="shrink"
          pin={{ right: 10, centerY: 0 }}
        />
      </sprite>
      <button
        name="clickRule"
        frame="UI/question"
        onClick="clickRule"
        with={ClickSound}
        reach={12}
        pin={{ right: 26, top: 34 }}
      />
      <Layers />
      <TextButton
        name="clickChallageGate"
        bindLabel="challengeText"
        text=""
        onClick="clickChallageGate"
        width={416}
        height={94}
        size={44}
        pin={{ right: 25, bottom: 17 }}
      />
    </Beside>
    <TraySheet side={-1} bind="rulePanel" title={localized('page_snow.rule')} height={410} onClose="closeRule">
      <Paragraph
        width={640}
        height={270}
        size={26}
        lineHeight={40}
        pin={{ top: 118, centerX: 0 }}
        with={localized('page_snow.rules')}
      />
    </TraySheet>
  </node>,
);
