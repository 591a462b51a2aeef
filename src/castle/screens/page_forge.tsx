import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS, SEEDTYPE } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { RuneDungeonRecord } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type ScrollView, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { PlainGround } from '../../widgets/backdrop';
import { onButton, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound } from '../../widgets/textButton';
import { DungeonFoot } from './DungeonFoot';
import { ForgeChoice } from './ForgeChoice';
import { ForgeRoom } from './ForgeRoom';
import { RuneEffect, RuneRate } from './RuneOdds';
import { HALF, type Tray, TraySheet } from './tray';

/** The list of layers shows five at a time. */
const LAYERS = 330;
const ROOMS = 3;
/** From one door to the next */
const DOOR = 239;
/** Of players whose rooms were never drawn anew */
const FIRST_SEED = 9914;
const SEED_STEP = 200;
/** The part of the rune bag from which on the player is warned, in percent */
const FULL = 85;
const STAKE = 'costPowerIndex';

/** The dwarf king's trial: behind one of three doors the player fights for runes, with as much vigour as he dares. */
export class page_forge extends page {
  /** All around what can be tapped */
  outside!: Node;
  powerLabel!: Label;
  DiamondLabel!: Label;
  stroyLabel!: Label;
  chooseLayerLabel!: Label;
  layerNode!: Node;
  layerScroll!: ScrollView;
  parentLayer!: Node;
  nextButton!: Sprite;
  nextLabel!: Node;
  challengeLabel!: Node;
  nextNumLabel!: Label;
  parentPass!: Node;
  refreshCostType!: Sprite;
  refreshCostNum!: Label;
  choosePowerLabel!: Label;
  challengePowerLabel!: Label;
  powerNode!: Node;
  parentPower!: Node;
  panelRoomDetail!: Tray;
  labelRoomName!: Label;
  parentRate!: Node;
  parentEffect!: Node;

  /** The layer in view, from 1 */
  nowLayer = 1;
  costPowerIndex = 0;
  roomIDList: number[] = [];
  chooseState = [false, false, false];
  chooseId: number | null = null;
  /** From which the rooms were drawn */
  private record!: RuneDungeonRecord;
  /** By their doors, from the left; the chosen one lies in front. */
  private cards: ForgeRoom[] = [];

  private get settings() {
    return cfgMgr.getData('RuneSettings').RuneDungeon.Settings;
  }

  override start(): void {
    this.outside.onTouch({ start: () => this.hideLists() });
    this.addEvent(EventType.Asserts, 'refreshAsserts', () => this.refreshAssets());
  }

  override onShow(_record: { isRefresh?: boolean } = {}): void {
    super.onShow();
    this.closePanelRoomDetail();
    this.refreshAssets();
    this.init();
    // The doors are there at once, and still pop one after another.
    for (const card of this.cards) card.node.scale = 1;
  }

  /** An answer to what was asked before the page closed has come late. */
  override onReturn(): void {
    if (this.record !== dataMgr.getRuneDungeon()) this.init();
  }

  refreshAssets(): void {
    this.powerLabel.text = `${toolMgr.fixNum(dataMgr.getPowerNum())}/${dataMgr.getMaxPower()}`;
    this.DiamondLabel.text = toolMgr.fixNum(dataMgr.getDiamondNum());
  }

  /** Shows the layer that the player has reached, with the stake that he chose last. */
  init(): void {
    this.nowLayer = dataMgr.getRuneDungeon().nowLayer;
    this.costPowerIndex = this.readStake();
    this.refreshLayerLabel(this.nowLayer);
    this.refreshPowerLabel(this.settings.vigourCosts[this.costPowerIndex]!);
    this.refreshStroy();
    this.refreshRoom(true);
    this.refreshNextLabel();
  }

  /** The result of a battle reads it too: what the table doesn't have any more is forgotten. */
  private readStake(): number {
    const index = Number(localStorageMgr.getItem(STAKE));
    if (index in this.settings.vigourCosts) return index;
    localStorageMgr.setItem(STAKE, 0);
    return 0;
  }

  refreshLayerLabel(layer: number): void {
    this.chooseLayerLabel.text = layerName(layer);
  }

  refreshPowerLabel(stake: number): void {
    this.challengePowerLabel.text = `-${stake}`;
    this.choosePowerLabel.text = `x${this.sharesOf(stake)}`;
  }

  private sharesOf(stake: number): number {
    return Math.floor(stake / this.settings.baseCost);
  }

  refreshStroy(): void {
    this.stroyLabel.text = cfgMgr.getData('RuneSettings').RuneDungeonStory.Settings.stories[this.nowLayer - 1] ?? '';
  }

  /** How many rooms the next layer still asks for. Below the highest layer it keeps what it showed. */
  refreshNextLabel(): void {
    const { nowLayer, layerPass } = dataMgr.getRuneDungeon();
    if (this.nowLayer !== nowLayer) return;
    const { layerMission } = this.settings;
    const isDone = layerPass >= layerMission;
    this.nextButton.frame = isDone ? 'UI/button' : 'UI/buttonBrown';
    this.nextLabel.active = isDone;
    this.challengeLabel.active = this.nextNumLabel.node.active = !isDone;
    this.nextNumLabel.text = `${layerPass}/${layerMission}`;
  }

  // Rooms

  /** The server draws the same three: the seed and the layer decide. */
  refreshRoom(popsIn = false): void {
    this.hideLists();
    for (const [prop, amount] of Object.entries(this.settings.refreshCost)) {
      this.refreshCostType.frame = resMgr.getPropSpriteFrame(prop);
      this.refreshCostNum.text = `${amount} `;
    }
    this.chooseId = null;
    this.chooseState = [false, false, false];
    this.record = dataMgr.getRuneDungeon();
    const seed = this.record.roomSeed || FIRST_SEED;
    toolMgr.setSeed(SEEDTYPE.runeDungeon, seed + SEED_STEP * this.nowLayer);
    const candidates = [...this.settings.towerGates[this.nowLayer - 1]!];
    this.roomIDList = Array.from({ length: ROOMS }, () => {
      const index = Math.floor(toolMgr.seededRandom(SEEDTYPE.runeDungeon, 0, candidates.length));
      return candidates.splice(index, 1)[0]!;
    });
    this.initRoom();
    if (popsIn) for (const [place, card] of this.cards.entries()) card.pop(place);
    else for (const card of this.cards) card.node.scale = 1;
  }

  initRoom(): void {
    this.cards = fill(this.parentPass, ForgeRoom, this.roomIDList, (card, room, place) => {
      card.init(room);
      card.node.x = (place - 1) * DOOR;
      card.choose(this.chooseState[place]!);
      card.onTap = () => this.clickRoom(null, `${room}|${place}`);
      card.onDetail = () => this.clickRoomDetail(null, `${room}|${place}`);
    });
  }

  clickRoom(_event: unknown, data: string): void {
    this.hideLists();
    const [room, place] = data.split('|').map(Number);
    this.chooseId = room!;
    this.chooseState = this.chooseState.map((_, i) => i === place);
    this.cards.forEach((card, i) => {
      card.choose(this.chooseState[i]!);
    });
  }

  clickRoomDetail(_event: unknown, data: string): void {
    audioMgr.playOneShot('SE006');
    const { Name, Awards } = cfgMgr.getData('RuneGates')[data.split('|')[0]!]!;
    this.labelRoomName.text = Name;
    const odds = Awards.runeStar.map((star, i) => ({ star, odds: Awards.starProb[i]! })).filter(({ star }) => star);
    fill(this.parentRate, RuneRate, odds, (row, { star, odds }) => row.init(star, odds));
    fill(this.parentEffect, RuneEffect, Awards.runeType, (row, set) => row.init(set));
    this.panelRoomDetail.open();
  }

  closePanelRoomDetail(): void {
    this.panelRoomDetail.close();
  }

  clickRefresh(): void {
    audioMgr.playOneShot('SE036');
    this.hideLists();
    const isDear = Object.values(this.settings.refreshCost).some((amount) => dataMgr.getDiamondNum() < amount);
    if (isDear) this.notice('钻石不足!');
    else
      this.ask(
        (...answer) => serverMgr.refreshRuneRoomSeed(...answer),
        () => this.refreshRoom(true),
      );
  }

  // Layers and stakes

  private hideLists(): void {
    this.layerNode.active = this.powerNode.active = false;
  }

  clickIntoNextLayer(): void {
    audioMgr.playOneShot('SE006');
    this.hideLists();
    const { nowLayer, layerPass } = dataMgr.getRuneDungeon();
    if (this.nowLayer >= this.settings.towerGates.length) this.notice('已到达最大层');
    else if (this.nowLayer !== nowLayer) this.goToLayer(this.nowLayer + 1);
    else if (layerPass < this.settings.layerMission) this.notice('请完成对应关卡数量!');
    else
      this.ask(
        (...answer) => serverMgr.goHigherLayer(...answer),
        () => {
          audioMgr.playOneShot('SE017');
          this.init();
        },
      );
  }

  private goToLayer(layer: number): void {
    this.nowLayer = layer;
    this.refreshLayerLabel(layer);
    this.refreshRoom(true);
  }

  refreshLayerList(): void {
    audioMgr.playOneShot('SE006');
    const isOpen = this.layerNode.active;
    this.hideLists();
    if (isOpen) return;
    this.layerNode.active = true;
    const { nowLayer } = dataMgr.getRuneDungeon();
    fill(this.parentLayer, ForgeChoice, this.settings.towerGates, (row, _, i) => {
      const layer = i + 1;
      row.init(layerName(layer), layer === this.nowLayer, layer <= nowLayer);
      row.onTap = () => this.clickLayer(null, `${layer}`);
    });
    const { layerScroll } = this;
    layerScroll.scrollTo({ y: (layerScroll.maxOffset.y * this.nowLayer) / this.settings.towerGates.length }, 0.5);
  }

  clickLayer(_event: unknown, data: string): void {
    audioMgr.playOneShot('SE006');
    if (Number(data) <= dataMgr.getRuneDungeon().nowLayer) this.goToLayer(Number(data));
    else this.notice('请先解锁前关卡');
  }

  refreshPowerList(): void {
    audioMgr.playOneShot('SE006');
    const isOpen = this.powerNode.active;
    this.hideLists();
    if (isOpen) return;
    this.powerNode.active = true;
    fill(this.parentPower, ForgeChoice, this.settings.vigourCosts, (row, stake, i) => {
      row.init(`${this.sharesOf(stake)}`, i === this.costPowerIndex, stake <= dataMgr.getPowerNum());
      row.onTap = () => this.clickPower(null, `${i}`);
    });
  }

  clickPower(_event: unknown, data: string): void {
    audioMgr.playOneShot('SE006');
    const index = Number(data);
    const stake = this.settings.vigourCosts[index]!;
    if (stake > dataMgr.getPowerNum()) {
      this.notice('当前体力不足!');
      return;
    }
    localStorageMgr.setItem(STAKE, index);
    this.costPowerIndex = index;
    this.hideLists();
    this.refreshPowerLabel(stake);
  }

  addPower(): void {
    gameScene.clickBtn(undefined, 'addPower');
  }

  intoBattle(): void {
    this.hideLists();
    if (!this.chooseId) this.notice('请先选择上方房间!');
    else if (this.settings.vigourCosts[this.costPowerIndex]! > dataMgr.getPowerNum()) this.notice('当前体力不足!');
    else {
      if ((dataMgr.getRuneTotalNum() * 100) / dataMgr.getRuneBagMax() >= FULL) {
        this.notice('建议整理背包中符文数量以免无法获得符文奖励');
      }
      this.openPanel('panel_challenge', { intoPage: 'forge', gateNum: this.chooseId });
    }
  }
}

const layerName = (layer: number): string => languageMgr.nth(layer, 'layer');

const Purses = () => (
  <row gap={10} pin={{ right: 24, top: 31 }}>
    <sprite frame="UI/purse" width={284} height={46}>
      <sprite frame={`prop/${CURRENCY_ID.VIGOUR}`} width={34} height={34} pin={{ left: 8, centerY: 0 }} />
      <label
        {...onWood.small}
        color={colors.gold}
        with={localized('page_forge.strange')}
        align="left"
        width={92}
        height={36}
        overflow="shrink"
        pin={{ left: 44, centerY: 0 }}
      />
      <label
        bind="powerLabel"
        {...onWood.text}
        width={98}
        height={36}
        overflow="shrink"
        pin={{ right: 44, centerY: 0 }}
      />
      <button
        name="addPower"
        frame="UI/plus"
        onClick="addPower"
        with={ClickSound}
        reach={16}
        pin={{ right: 4, centerY: 0 }}
      />
    </sprite>
    <sprite frame="UI/purse" width={130} height={46}>
      <sprite frame={`prop/${DIAMONDS}`} width={34} height={34} pin={{ left: 8, centerY: 0 }} />
      <label
        bind="DiamondLabel"
        {...onWood.text}
        width={80}
        height={36}
        overflow="shrink"
        pin={{ left: 44, centerY: 0 }}
      />
    </sprite>
  </row>
);

const Tablet = () => (
  <node width={750} height={170} pin={{ top: 508, centerX: 0 }}>
    <sprite frame="UI/tablet" width={654} height={122} y={-31}>
      <Message bind="stroyLabel" lineHeight={38} width={590} height={86} bold />
    </sprite>
    <sprite frame="UI/fist" width={136} height={100} x={-246} y={60} />
    <sprite frame="UI/fist" width={136} height={100} x={246} y={60} scaleX={-1} />
  </node>
);

const Doors = () => (
  <node width={750} height={770} pin={{ top: 702, centerX: 0 }} with={whenWide({ top: 96 })}>
    <node bind="parentPass" y={-4} />
    <button
      name="refreshLayerList"
      frame="UI/buttonBrown"
      width={222}
      height={72}
      onClick="refreshLayerList"
      pin={{ left: 25, top: 0 }}
    >
      <label bind="chooseLayerLabel" {...onWood.name} width={140} height={40} overflow="shrink" x={-18} y={3} />
      <sprite frame="UI/arrowDown" x={76} y={3} />
    </button>
    <button name="clickIntoNextLayer" onClick="clickIntoNextLayer" width={294} height={72} pin={{ right: 25, top: 0 }}>
      <sprite bind="nextButton" frame="UI/buttonBrown" pin="fill" />
      <label bindNode="nextLabel" {...onButton} size={30} with={localized('page_forge.nextLayer')} y={3} />
      <row gap={22} y={3}>
        <label bindNode="challengeLabel" {...onWood.name} with={localized('page_forge.completeChallenge')} />
        <label bind="nextNumLabel" {...onWood.heading} size={32} />
      </row>
    </button>
    <button
      name="clickRefresh"
      frame="UI/buttonBrown"
      width={284}
      height={72}
      onClick="clickRefresh"
      pin={{ left: 25, bottom: 0 }}
    >
      <row gap={10} y={3}>
        <label {...onWood.name} with={localized('page_forge.refresh')} />
        <sprite bind="refreshCostType" width={40} height={40} />
        <label bind="refreshCostNum" {...onWood.name} />
      </row>
    </button>
    <button
      name="refreshPowerList"
      frame="UI/buttonBrown"
      width={284}
      height={72}
      onClick="refreshPowerList"
      pin={{ right: 25, bottom: 0 }}
    >
      <row gap={10} x={-24} y={3}>
        <label {...onWood.name} with={localized('page_forge.layerNum')} />
        <label bind="choosePowerLabel" {...onWood.heading} size={36} />
      </row>
      <sprite frame="UI/arrowDown" scaleY={-1} x={104} y={3} />
    </button>
    <sprite
      bindNode="layerNode"
      frame="UI/sheet"
      width={222}
      height={LAYERS + 16}
      active={false}
      pin={{ left: 25, top: 78 }}
      block
    >
      <scroll bind="layerScroll" width={206} height={LAYERS}>
        <column bind="parentLayer" />
      </scroll>
    </sprite>
    <column
      bind="powerNode"
      frame="UI/sheet"
      padding={8}
      anchorY={0}
      active={false}
      pin={{ right: 67, bottom: 78 }}
      block
    >
      <column bind="parentPower" />
    </column>
  </node>
);

prefab(
  page_forge,
  <node pin="fill" block>
    <PlainGround color="#3B3350" />
    <TallColumn half={HALF}>
      <sprite frame="UI/trialHall" tiled width={5250} height={1624} pin={{ top: 0, centerX: 0 }} />
    </TallColumn>
    <Showpiece name="king">
      <sprite frame="UI/dwarfKing" pin={{ top: 0, centerX: 0 }} />
    </Showpiece>
    <sprite frame="UI/trialDusk" pin="fill" />
    <node bind="outside" pin="fill" />
    <Showpiece name="panel">
      <PageTitle text={localized('page_forge.tittle')} room={268} />
      <Tablet />
      <DungeonFoot />
    </Showpiece>
    <Beside tall={1000}>
      <Purses />
      <Doors />
      <button
        name="intoBattle"
        frame="UI/button"
        width={416}
        height={94}
        onClick="intoBattle"
        with={ClickSound}
        pin={{ right: 25, bottom: 17 }}
      >
        <label
          {...onButton}
          size={46}
          width={240}
          height={60}
          overflow="shrink"
          with={localized('page_forge.challenge')}
          x={-72}
          y={3}
        />
        <row gap={4} x={118} y={3}>
          <sprite frame={`prop/${CURRENCY_ID.VIGOUR}`} width={46} height={46} />
          <label bind="challengePowerLabel" {...onButton} size={36} />
        </row>
      </button>
    </Beside>
    <TraySheet
      side={-1}
      bind="panelRoomDetail"
      title=""
      bindTitle="labelRoomName"
      height={860}
      onClose="closePanelRoomDetail"
    >
      <column bind="parentRate" gap={8} pin={{ top: 116, centerX: 0 }} />
      <column bind="parentEffect" gap={10} pin={{ top: 390, centerX: 0 }} />
    </TraySheet>
  </node>,
);
