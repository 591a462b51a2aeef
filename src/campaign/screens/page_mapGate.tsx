import type { GateRow, MapRow } from '../../battle/gateRows';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, MAP_DIFFCULTY_STATES, MAP_GATE_STATES } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { type GateData, zipTool } from '../../core/gateData';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { gateIndex, isChapterDone } from '../../core/store/mapProgress';
import { type Label, type Node, prefab, type ScrollView, type Sprite } from '../../engine';
import type { Challenge } from '../../fights/fight';
import { item_gate, type ListedGate } from '../../fights/screens/item_gate';
import { HALF } from '../../fights/screens/panel_challenge';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { frontPanel } from '../../shell/front';
import { gameScene } from '../../shell/gameScene';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import type { Ground } from '../../widgets/ground';
import { page } from '../../widgets/page';
import { PaintedLand } from '../../widgets/paintedLand';
import { Panorama } from '../../widgets/panorama';
import { isWide, whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton } from '../../widgets/textButton';
import { bossOf } from '../gateBoss';
import { GateCard } from './GateCard';
import { GateRewards } from './GateRewards';

const { LOCKED, CHALLENGE, PASS } = MAP_GATE_STATES;
const { EASY, ADVANCED } = MAP_DIFFCULTY_STATES;

const REWARDS = ['FirstPass', 'Star1', 'Star2', 'Star3'] as const;
/** How much harder each difficulty is */
const FACTORS = [1, 3, 10];
const SCROLL_DELAY = 0.1;
/** Rows of gates that the challenge dialog leaves in sight */
const ROWS_IN_SIGHT = 2;
const COLUMNS = 6;
const rowOf = (gate: number) => Math.ceil(gate / COLUMNS);
/** What the table has room for. Where the gates need less, the land shows under them, with the place in its middle. */
const ROWS = 7;
const WIDE_ROWS = 6;
const ROW = 119;
const VIEW_SCALE = 1.3;
const ABOVE = 30;
/** What lies behind goes on mirrored in wide windows. */
const LAND_WIDTH = 2400;

const texts = (key: string): string[] => languageMgr.getManyStateInfo('page_mapGate', key);

/** The gates of a map: who waits behind the chosen one, and what there is to win. */
export class page_mapGate extends page {
  backgrounds: Sprite[] = [];
  /** On the way back: the world map has something new to show. */
  backDot!: Node;
  title!: Label;
  diffMenu!: FilterMenu;

  card!: GateCard;
  rewardView!: ScrollView;
  rewards: GateRewards[] = [];
  list!: listView<ListedGate>;
  lands: Ground[] = [];
  /** The land around the place, where the list leaves room for it */
  view!: Node;
  land!: Node;
  condition!: Node;
  targets: Label[] = [];

  mapIDNum = 0;
  gatesInof: GateRow[] = [];
  gateStateList: MAP_GATE_STATES[] = [];
  /** The chosen gate, from 1 */
  gateNum = 1;
  enemiesInof: GateData | null = null;

  override onLoad(): void {
    super.onLoad();
    this.list.chooseType = ChooseType.single;
    this.diffMenu.dress('UI/buttonBrown', onWood.name);
    closeMenusBeside(this.node, [this.diffMenu]);
    this.addEvent(EventType.ClickGate, 'gate', (gate) => this.chooseGate(gate));
  }

  override onShow({ mapIDNum = this.mapIDNum }: { mapIDNum?: number | string } = {}): void {
    super.onShow();
    this.mapIDNum = Number(mapIDNum);
    this.gatesInof = cfgMgr.getData(`Gates${this.mapIDNum}`);
    this.closeCondition();
    this.backDot.active = dataMgr.getLockMapChangeData().length > 0;
    this.showMap();
  }

  private get map(): MapRow {
    return cfgMgr.getData('Maps')[this.mapIDNum]!;
  }

  private get difficulty(): MAP_DIFFCULTY_STATES {
    return localStorageMgr.getLocal_mapDiffcultState();
  }

  /** The states of the gates at the chosen difficulty */
  private get chapter(): MAP_GATE_STATES[] {
    const first = gateIndex(this.mapIDNum, 0);
    return this.gateStateList.slice(first, first + this.map.GateNum);
  }

  private get gateState(): MAP_GATE_STATES {
    return this.chapter[this.gateNum - 1] ?? LOCKED;
  }

  override onWindow(): void {
    const free = (isWide() ? WIDE_ROWS : ROWS) - rowOf(this.gatesInof.length);
    this.view.active = free > 1;
    this.view.height = free * ROW;
    this.standReady();
    this.showChosen();
  }

  override onReturn(): void {
    this.standReady();
    this.showChosen();
  }

  /** Shows the chapter of the stored difficulty, and chooses the next gate to fight. */
  private showMap(): void {
    const { Name, Pos, Floor } = this.map;
    for (const ground of this.lands) ground.land = Floor;
    this.gateStateList = dataMgr.getMapeRecordByID(this.mapIDNum);
    this.gateNum = Math.max(0, this.chapter.indexOf(CHALLENGE)) + 1;
    this.title.text = Name;
    this.onWindow();
    this.land.position = { x: -Pos[0] * VIEW_SCALE, y: -(Pos[1] + ABOVE) * VIEW_SCALE };
    texts('TargetDes').forEach((text, i) => {
      this.targets[i]!.text = text;
    });
    this.showDifficulty();
    this.refreshOneGate();
    this.refreshGateList();
  }

  refreshGateList(): void {
    const { chapter } = this;
    const listData: ListedGate[] = [];
    this.gatesInof.forEach(({ Enemies }, i) => {
      if (Enemies) listData.push({ level: i + 1, state: chapter[i] ?? -1 });
      else console.error(`!!表错误: ${this.mapIDNum}`);
    });
    const chooseIndex = listData.findIndex(({ level }) => level === this.gateNum);
    this.list.slideDis = 0;
    this.list.initList({ prafab: item_gate, listData, isRefresh: true, state: 'gate', chooseIndex });
  }

  private chooseGate(gate: number): void {
    this.gateNum = gate;
    guideClick();
    this.refreshOneGate();
  }

  refreshOneGate(): void {
    this.refreshFirstList();
    this.refreshGateShow();
    this.updateDialog();
  }

  private refreshFirstList(): void {
    // Where a map tells of more gates than it has, the last one shows.
    const gate = this.gatesInof[this.gateNum - 1] ?? this.gatesInof.at(-1)!;
    const [firstPass, star] = texts('tittle');
    REWARDS.forEach((name, i) => {
      const props = Object.entries(gate[name][this.difficulty + 1] ?? {}).map(([propID, num]) => ({ propID, num }));
      const shown = props.filter(({ propID }) => !Constant.NoShowAwardProp[propID]);
      this.rewards[i]!.init(i === 0 ? firstPass! : `${i} ${star}`, shown, this.gateState >= PASS + i);
    });
    this.after(SCROLL_DELAY, () => this.rewardView.scrollToStart(0.2));
  }

  private refreshGateShow(): void {
    const { map, gateNum, gateState: state } = this;
    const gate = this.gatesInof[gateNum - 1];
    this.enemiesInof = zipTool.fixGateData(gate?.Enemies);
    const power = (this.enemiesInof?.GCV ?? 0) * FACTORS[this.difficulty]!;
    const boss = this.enemiesInof && bossOf(this.enemiesInof);
    this.card.show({ map, gateNum, state, intro: gate?.Intro ?? null, power, boss });
  }

  // The fight

  clickChallageGate(): void {
    if (!this.enemiesInof) return;
    if (this.gateState === LOCKED) {
      this.notice('关卡未解锁');
      return;
    }
    this.openChallenge();
  }

  private openChallenge(): void {
    this.openPanel('panel_challenge', this.challenge, () => {
      // The player may have gone back while it loaded.
      if (!this.node.active) {
        frontPanel('panel_challenge')!.closeClick();
        return;
      }
      this.showChosen();
      guideClick();
    });
  }

  /** In wide windows the team always stands beside the gates, once nothing else lies over them. */
  private standReady(): void {
    this.after(0, () => {
      const isInFront = gameScene.getNowPage() === this.node && !gameScene.getNowPanel();
      if (isWide() && isInFront) this.openChallenge();
    });
  }

  private get challenge(): Challenge {
    const { gateNum, mapIDNum, enemiesInof } = this;
    return { intoPage: 'gate', gateNum, mapIDNum, enemiesInof };
  }

  /** Another gate was chosen while the team stood ready. */
  private updateDialog(): void {
    const dialog = frontPanel('panel_challenge');
    if (this.gateState === LOCKED && !isWide()) dialog?.closeClick();
    else dialog?.choose(this.challenge);
  }

  /** Unless it lies beside them, the dialog covers the lower gates: the chosen one comes up for as long as it is open. */
  private showChosen(): void {
    if (this.list.listData.length === 0) return;
    const rows = isWide() ? WIDE_ROWS : frontPanel('panel_challenge') ? ROWS_IN_SIGHT : ROWS;
    const row = rowOf(this.gateNum);
    const above = row <= rows ? 0 : Math.min(row - 1, rowOf(this.gatesInof.length) - rows);
    this.list.moveToItem(above * COLUMNS, true, true);
  }

  // How hard it is

  private showDifficulty(): void {
    const { difficulty, diffMenu } = this;
    const choices = texts('diffcult').map((text, i) => ({ key: `${i}`, text }));
    diffMenu.close();
    diffMenu.node.active = gameScene.node_layoutDifficulty.active;
    diffMenu.init(choices, (key) => this.chooseDiff(null, key as `${MAP_DIFFCULTY_STATES}`), choices[difficulty]!.text);
    for (const land of this.backgrounds) land.frame = `UI/gatesDay${difficulty}`;
  }

  switchDiff(): void {
    this.diffMenu.toggle();
  }

  /** A chapter opens once the easier one is passed. */
  chooseDiff(_button: unknown, key: `${MAP_DIFFCULTY_STATES}`): void {
    const difficulty = Number(key);
    if (difficulty !== EASY && !isChapterDone(this.mapIDNum, difficulty - 1)) {
      this.notice(difficulty === ADVANCED ? '请先通关简单章节' : '请先通关进阶章节');
      return;
    }
    gameScene.clickDifficulty(undefined, key);
    this.showMap();
  }

  // The goals

  showCondition(): void {
    this.condition.active = true;
  }

  closeCondition(): void {
    this.condition.active = false;
  }

  /** A player who goes back sees what waits on the world map to be revealed; one who goes into battle does not. */
  override closeClick(): void {
    if (!this.clickClose) return;
    const isGoingBack = !gameScene.isClosingAll;
    if (isGoingBack) frontPanel('panel_challenge')?.closeClick();
    this.list.recoverChildren();
    super.closeClick();
    if (isGoingBack) gameScene.judgeNewLock();
  }
}

/** What earns the stars */
const Goals = () => (
  <node bind="condition" pin="fill" active={false}>
    <Shade onClick="closeCondition" />
    <Showpiece>
      <sprite frame="UI/panel" width={640} height={340} y={230} block>
        <label with={localized('page_mapGate.ChangeTarget')} {...onSheet.title} y={112} />
        {[0, 1, 2].map((i) => (
          <row gap={14} x={-270} y={44 - 66 * i} anchorX={0}>
            <sprite frame="UI/starLight" />
            <label bind="targets" size={29} color={colors.ink} align="left" width={480} height={50} overflow="shrink" />
          </row>
        ))}
        <button frame="UI/close" onClick="closeCondition" with={ClickSound} pin={{ top: -16, right: -16 }} />
      </sprite>
    </Showpiece>
  </node>
);

prefab(
  page_mapGate,
  <node pin="fill" block>
    <Panorama bind="lands">
      <sprite opaque frame="UI/table" pin="fill" />
      <TallColumn half={HALF}>
        {[-1, 1, 0].map((side) => (
          <sprite bind="backgrounds" scaleX={side ? -1 : 1} pin={{ top: 0, centerX: side * LAND_WIDTH }} />
        ))}
      </TallColumn>
    </Panorama>
    <Showpiece name="panel">
      <sprite
        frame="UI/tray"
        active={false}
        pin={{ left: -12, right: -12, top: 440, bottom: 0 }}
        with={whenWide({ active: true })}
      />
      <button frame="UI/back" onClick="closeClick" with={ClickSound} pin={{ left: 14, top: 56 }}>
        <sprite bindNode="backDot" frame="UI/redDot" pin={{ right: -2, top: -4 }} />
      </button>
      <label
        bind="title"
        {...onPicture.title}
        align="left"
        width={330}
        height={56}
        overflow="shrink"
        pin={{ left: 114, top: 72 }}
      />
      <button frame="UI/round" onClick="showCondition" with={ClickSound} pin={{ right: 214, top: 56 }}>
        <sprite frame="UI/goals" width={50} height={50} />
      </button>
      <prefab is={GateCard} bind="card" />
      <scroll bind="rewardView" horizontal vertical={false} height={128} pin={{ left: 0, right: 36, top: 462 }}>
        <row gap={12} padding={[16, 8, 60, 0]}>
          {[0, 1, 2, 3].map(() => (
            <prefab is={GateRewards} bind="rewards" />
          ))}
        </row>
      </scroll>
      <sprite frame="UI/arrow" pin={{ right: 4, top: 506 }} />
      <ChoiceList
        bind="list"
        width={750}
        list={{ paddingLeft: 15, paddingTop: 10, spacingingX: 9.6, spacingingY: 11 }}
        pin={{ top: 588, bottom: 170 }}
        with={whenWide({ bottom: 0 })}
      />
      <node bind="view" width={708} pin={{ bottom: 178, centerX: 0 }} with={whenWide({ bottom: 22 })}>
        <mask pin={{ left: 8, right: 8, top: 8, bottom: 8 }}>
          <node bind="land" scale={VIEW_SCALE}>
            <PaintedLand />
          </node>
        </mask>
        <sprite frame="UI/frameThin" pin="fill" />
      </node>
      <prefab
        is={FilterMenu}
        bind="diffMenu"
        name="diffMenu"
        width={184}
        height={80}
        onClick="switchDiff"
        pin={{ top: 58, right: 14 }}
      />
    </Showpiece>
    <TallColumn name="fight" side={1} half={HALF}>
      <TextButton
        name="btn_challenge"
        text={localized('page_mapGate.challenge')}
        onClick="clickChallageGate"
        width={396}
        height={104}
        size={42}
        pin={{ bottom: 38, centerX: 0 }}
      />
    </TallColumn>
    <Goals />
  </node>,
);
