import type { battleMgr } from '../../battle/battleMgr';
import { LOST, treeStars } from '../../battle/outcome';
import { LAST_TEAM } from '../../battle/replay';
import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { Constant, MAP_GATE_STATES } from '../../core/constants';
import { managers } from '../../core/managers';
import type { LineUpGroup } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { gateIndex } from '../../core/store/mapProgress';
import { toolMgr } from '../../core/toolMgr';
import { type Call, type Node, prefab, type ScrollView, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { gameScene } from '../../shell/gameScene';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { IconButton } from '../../widgets/iconButton';
import { page } from '../../widgets/page';
import { TextButton } from '../../widgets/textButton';
import { leaveBattle } from '../afterBattle';
import { type EndedBattle, reportOf } from '../battleReport';
import { ArenaSheet } from './ArenaSheet';
import { ResultScene } from './ResultScene';
import { ResultSheet, SHEET_WIDTH } from './ResultSheet';
import { RunSheet } from './RunSheet';
import { TimeSheet } from './TimeSheet';

/** From this width on the scene has its place beside the table rather than above it. */
const WIDE = 1250;
const TABLE_WIDTH = 750;
const TABLE_HEAD = 24;
const TABLE_FOOT = 130;
const PATIENCE = (3 * Constant.A_SEC_TIME) / 1000;
/** Rewards that fit side by side */
const ROW = 5;
const CELL = 110;
const GAP = 22;
const SHIELD_TIME = 3;
const LAST_LAYER = 10;

/** How a kind of battle shows its end. */
interface View {
  /** Told at once: all that the server needn't know */
  show?(page: page_battleResult): void;
  /** What the server has answered */
  heard?(page: page_battleResult, reply: any): void;
  refused?(page: page_battleResult): void;
  /** The way on depends on the answer: the player stays until it has come. */
  waits?: boolean;
  givesRewards?: boolean;
}

const say =
  (text: string) =>
  (page: page_battleResult): void =>
    page.notice(text);
/** A lost battle of these changes nothing that the player would miss. */
const sayIfWon = (page: page_battleResult): void => {
  if (page.isWin) page.notice('网络连接出错');
};
const rewards = (refusal: string): View => ({
  givesRewards: true,
  heard: (page, reply) => page.showAwards(reply),
  refused: say(refusal),
});

const views: Partial<Record<BATTLETYPE, View>> = {
  [BATTLETYPE.GATE_BATTLE]: { ...rewards('网络连接断开'), show: (page) => page.showGate() },
  [BATTLETYPE.FORGE_BATTLE]: rewards('网络连接断开'),
  [BATTLETYPE.SNOW_BATTLE]: rewards('网络连接出错'),
  [BATTLETYPE.VEIN_BATTLE]: {
    ...rewards('网络连接出错'),
    // After a defeat another team may go on.
    show: (page) => page.showTip(page.isWin || managers.veinMgr.judgeAlive(false)),
    waits: true,
  },
  [BATTLETYPE.TREE_BATTLE]: { ...rewards('网络连接出错'), show: (page) => page.showTree() },
  [BATTLETYPE.TOWER_BATTLE]: { refused: sayIfWon },
  [BATTLETYPE.STROY_BATTLE]: { show: (page) => page.showStory(), refused: sayIfWon, waits: true },
  [BATTLETYPE.ENDLESS_BATTLE]: {
    show: (page) => page.showEndless(),
    heard: (page) => page.run.refresUserExp(),
    refused: sayIfWon,
    waits: true,
  },
  [BATTLETYPE.PLAYERS_BATTLE]: { heard: (page, reply) => page.handleArenaReport(reply), waits: true },
  [BATTLETYPE.CONTRACT_BATTLE]: {
    show: (page) => page.showDuel(),
    heard: (page) => page.arena.showPoints(dataMgr.getWarPoint() - page.warPoint),
    waits: true,
  },
  [BATTLETYPE.LOOP_BATTLE]: { heard: (_, reply) => toolMgr.showReward(reply), refused: say('网络连接出错') },
};

/** The end of every battle: who has won and what it brings. The server hears of it as it opens; a tap leads on. */
export class page_battleResult extends page {
  scene!: ResultScene;
  table!: Node;
  sheets!: Node;
  targets!: Node;
  ticks: Node[] = [];
  time!: TimeSheet;
  run!: RunSheet;
  arena!: ArenaSheet;
  awards!: Node;
  awardView!: ScrollView;
  awardRow!: Node;
  connecting!: Node;
  advice!: Node;
  noReward!: Node;
  nextTree!: Node;
  labelContinue!: Node;
  closeTip!: Node;

  ended!: EndedBattle;
  isWin = false;
  /** What a friend's duel is measured by */
  warPoint = 0;
  private patience: Call | null = null;

  private get battle(): battleMgr {
    return this.ended.battleMgrObj;
  }

  override onLoad(): void {
    super.onLoad();
    tween(this.connecting).by(1.2, { angle: -360 }, 'smooth').forever().start();
  }

  override onShow(ended: EndedBattle): void {
    super.onShow();
    this.ended = ended;
    this.isWin = this.battle.getIsWin();
    for (const sheet of this.sheets.children) sheet.active = false;
    this.showAwards({});
    this.advice.active = !this.isWin && !this.battle.isDuel();
    this.showTip(this.isWin);
    this.scene.show(this.isWin, this.fighters());
    this.report(views[this.battle.getBattleType()] ?? {});
    audioMgr.playOneShot(this.isWin ? 'SE001' : 'SE002');
  }

  /** Upright the scene has what the table leaves it, in a wide window the whole height. */
  override update(): void {
    const { width, height } = this.node;
    const isWide = width >= WIDE && this.sheets.height > 0;
    const table = isWide
      ? { width: TABLE_WIDTH, height }
      : { width, height: this.sheets.height + TABLE_HEAD + TABLE_FOOT };
    const scene = isWide ? { width: width - TABLE_WIDTH, height } : { width, height: height - table.height };
    Object.assign(this.table, table, { x: (width - table.width) / 2, y: (table.height - height) / 2 });
    this.scene.fit({ ...scene, x: (scene.width - width) / 2, y: (height - scene.height) / 2 });
  }

  private fighters() {
    const team = this.battle.getTeamByName(TEAMNAME.PLAYER);
    const leader = team?.getTeamLeader();
    return (team?.getTeamHeroes() ?? []).map((hero) => ({
      id: hero.getHeroId(),
      isAlive: hero.getIsAlive(),
      isLeader: hero === leader,
    }));
  }

  private report({ show, heard, refused, waits, givesRewards }: View): void {
    const report = reportOf(this.ended);
    show?.(this);
    if (!report) return;
    if (givesRewards && this.isWin && !this.noReward.active) this.awards.active = this.connecting.active = true;
    this.ask(
      report,
      (reply) => {
        this.stopWaiting();
        heard?.(this, reply);
      },
      () => {
        this.stopWaiting();
        refused?.(this);
      },
    );
    if (!waits) this.setClickEnable(true);
  }

  private stopWaiting(): void {
    this.patience?.cancel();
    if (this.connecting.active) this.awards.active = this.connecting.active = false;
  }

  showTip(isGoingOn: boolean): void {
    this.labelContinue.active = isGoingOn;
    this.closeTip.active = !isGoingOn;
  }

  // What each kind of battle tells

  showGate(): void {
    const stars = this.showStar();
    const { mapID, gateNum } = this.ended;
    const best = dataMgr.getMapeRecordByID(mapID!)[gateIndex(mapID!, Number(gateNum))]!;
    this.noReward.active = stars + MAP_GATE_STATES.PASS <= best;
    if (this.isWin) this.patience = this.after(PATIENCE, () => this.notice('网络连接断开'));
  }

  /** Ticks off what was asked for, and gives the number of stars for it. */
  showStar(): number {
    const met = this.battle.getBatleStarState();
    const stars = met.filter(Boolean).length;
    this.targets.active = true;
    this.ticks.forEach((tick, i) => (tick.active = !!met[i]));
    this.scene.showStars(this.isWin ? stars : 0);
    return stars;
  }

  /** Three teams climb the world tree one after another. */
  showTree(): void {
    const { treeMgr } = managers;
    const isOver = !this.isWin || treeMgr.getBatleTeamIndex() >= LAST_TEAM;
    const seconds = treeMgr.getBattleTime();
    this.time.node.active = true;
    this.time.show(seconds, this.isWin ? treeStars(seconds) : LOST);
    this.nextTree.active = !isOver;
    if (isOver) this.showTip(false);
    else this.labelContinue.active = false;
  }

  showStory(): void {
    this.run.node.active = true;
    this.advice.active = false;
    this.run.showStory(this.isWin ? null : (managers.stroyMgr.getEnemyInfo()?.info?.hpList ?? []));
  }

  showEndless(): void {
    this.run.node.active = true;
    this.advice.active = false;
    this.run.showEndless();
  }

  showDuel(): void {
    const { arenaMgr } = managers;
    this.warPoint = dataMgr.getWarPoint();
    this.showWinner(arenaMgr.judgeContractWarResult());
    this.arena.node.active = true;
    this.arena.showPoints(0);
    this.arena.showPlayer(arenaMgr.getInRecord() ? null : dataMgr.getUserInfo()!);
  }

  handleArenaReport({
    arenaBattleRecord,
  }: {
    arenaBattleRecord: { winer: string; attacker: { point: number } };
  }): void {
    const { arenaMgr } = managers;
    const { changeLevel } = arenaMgr.getChangeData();
    this.showWinner(arenaBattleRecord.winer);
    this.arena.node.active = true;
    this.arena.showPoints(arenaBattleRecord.attacker.point);
    this.arena.showDivision(dataMgr.getArenaInfo().nowDuan, changeLevel);
    arenaMgr.initScoreChange();
    if (changeLevel === 0) return;
    this.setClickEnable(false);
    this.after(SHIELD_TIME, () => this.setClickEnable(true));
  }

  private showWinner(player: string): void {
    this.isWin = player === dataMgr.getPlayerID();
    this.scene.showEnd(this.isWin);
  }

  /** What has come into the bags: runes, and props but for those that nobody is told of. */
  showAwards(reply: { addRunes?: object[]; upProps?: { propID: number | string }[] } | null): void {
    const { addRunes = [], upProps = [] } = reply ?? {};
    const rewards = [...addRunes, ...upProps.filter(({ propID }) => !(propID in Constant.NoShowAwardProp))];
    this.awards.active = rewards.length > 0;
    this.awardRow.width = Math.max(ROW, rewards.length) * (CELL + GAP);
    if (rewards.length > ROW) this.awardView.scrollToStart(0.2);
    fill(this.awardRow, item_prop, rewards, (cell, reward, i) => {
      cell.showReward(reward);
      cell.node.opacity = 0;
      this.after(0.3 + 0.1 * i, () => cell.heroShow());
    });
  }

  // Buttons

  /** A tap on the screen. A run that isn't over yet goes on; all others end here. */
  override closeClick(): void {
    if (!this.clickEnable) return;
    const kind = this.battle.getBattleType();
    const { treeMgr, veinMgr } = managers;
    if (kind === BATTLETYPE.TREE_BATTLE && this.isWin && treeMgr.getBatleTeamIndex() < LAST_TEAM) return;
    if (kind === BATTLETYPE.VEIN_BATTLE && veinMgr.getChallengeLayer() !== LAST_LAYER && veinMgr.judgeAlive(false)) {
      this.nextVeinBattle();
      return;
    }
    this.close();
    leaveBattle(this.ended, this.isWin);
  }

  private close(): void {
    gameScene.closeResultToMap();
    super.closeClick();
    gameScene.recoverGame();
  }

  override onClose(): void {
    this.cancelCalls();
    super.onClose();
  }

  nextTreeBattle(): void {
    gameScene.closeAllPagePanel();
    managers.treeMgr.addBatleTeamIndex();
    gameScene.intoBattle({ battleType: BATTLETYPE.TREE_BATTLE, randomSeed: this.battle.getBattleSeed() });
  }

  /** The same team fights on while one of it stands, then the next that can. */
  nextVeinBattle(): void {
    const kind = BATTLETYPE.VEIN_BATTLE;
    const { veinMgr } = managers;
    const group = dataMgr.getEditTeamsNum(kind);
    const { order }: LineUpGroup = dataMgr.getTeam(kind, group);
    const isUpAlive = () => dataMgr.judgeLineUpIsAlive(dataMgr.getLineUp(kind, group));
    while (!isUpAlive() && veinMgr.getBatleTeamIndex() < LAST_TEAM) {
      veinMgr.addBatleTeamIndex();
      dataMgr.setEditOrderNum(kind, order[veinMgr.getBatleTeamIndex()]!);
    }
    gameScene.intoBattle({ battleType: kind, randomSeed: this.battle.getBattleSeed() });
  }

  showStatistice(): void {
    const battleMgrlist = this.battle.isDuel() ? managers.arenaMgr.getRoundList() : [this.battle];
    this.openPanel('panel_comcatDataStatistics', { battleMgrlist });
  }
}

const goals = ['军团长血量不低于20%', '过关时间不超过60秒', '我方上阵英雄无阵亡'];
const line = { size: 28, color: colors.ink, align: 'left' } as const;
const tip = { size: 34, color: colors.gold, pin: { bottom: 46, centerX: 0 }, active: false } as const;

prefab(
  page_battleResult,
  <node pin="fill" block onClick="closeClick">
    <node name="panel" pin="fill">
      <prefab is={ResultScene} bind="scene" />
      <sprite bindNode="table" frame="UI/counter" tiled>
        <sprite frame="UI/light" color="#D9A45B" height={6} pin={{ left: 0, right: 0, top: 0 }} />
        <column bind="sheets" gap={18} y={(TABLE_FOOT - TABLE_HEAD) / 2}>
          <ResultSheet bind="targets" title={localized('page_battleResult.target')} height={210}>
            <column gap={8} y={-12}>
              {goals.map((goal, i) => (
                <node width={600} height={46}>
                  <label text={goal} {...line} width={520} pin={{ left: 10, centerY: 0 }} />
                  <sprite bindNode="ticks" frame="UI/tick" pin={{ right: 10, centerY: 0 }} />
                  {i > 0 && <sprite frame="UI/divider" pin={{ left: 0, right: 0, top: -7 }} />}
                </node>
              ))}
            </column>
          </ResultSheet>
          <prefab is={TimeSheet} bind="time" />
          <prefab is={RunSheet} bind="run" />
          <prefab is={ArenaSheet} bind="arena" />
          <ResultSheet bind="awards" title={localized('page_battleResult.result')} height={244}>
            <scroll
              bind="awardView"
              horizontal
              vertical={false}
              width={ROW * (CELL + GAP)}
              height={190}
              pin={{ centerX: 0, bottom: 12 }}
            >
              <row bind="awardRow" gap={GAP} align="center" padding={[0, 10, 0, 70]} />
            </scroll>
            <sprite bindNode="connecting" frame="UI/time" active={false} />
          </ResultSheet>
          <ResultSheet bind="advice" title="提升建议" height={270}>
            <column gap={12} cross="start" y={-12}>
              {(['sugess1', 'sugess2', 'sugess3'] as const).map((key) => (
                <row gap={14}>
                  <sprite frame="UI/arrow" scale={0.7} />
                  <label
                    {...line}
                    size={25}
                    lineHeight={32}
                    width={SHEET_WIDTH - 130}
                    overflow="wrap"
                    with={localized(`page_battleResult.${key}`)}
                  />
                </row>
              ))}
            </column>
          </ResultSheet>
          <label
            bindNode="noReward"
            size={28}
            color={colors.cream}
            with={localized('page_battleResult.noRewardDes3')}
          />
          <node bind="nextTree" width={300} height={96}>
            <TextButton onClick="nextTreeBattle" text={localized('page_battleResult.nextBattle')} width={300} />
          </node>
        </column>
        <IconButton icon="UI/statistics" text="统计" onClick="showStatistice" pin={{ left: 14, bottom: 16 }} />
        <label bindNode="labelContinue" {...tip} with={localized('page_battleResult.labelContinue')} />
        <label bindNode="closeTip" {...tip} with={localized('page_battleResult.close')} />
      </sprite>
    </node>
  </node>,
);
