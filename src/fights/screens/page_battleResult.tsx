import type { battleMgr } from '../../battle/battleMgr';
import { fightOf } from '../../battles';
import { audioMgr } from '../../core/audioMgr';
import { TEAMNAME } from '../../core/battleKinds';
import { Constant } from '../../core/constants';
import { managers } from '../../core/managers';
import type { Gains } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { type Call, type Component, type ComponentType, type Node, prefab, type ScrollView, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { gameScene } from '../../shell/gameScene';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { IconButton } from '../../widgets/iconButton';
import { page } from '../../widgets/page';
import { isWide, whenWide } from '../../widgets/place';
import type { EndedBattle, Result } from '../fight';
import { leaveBattle } from '../leaving';
import { ResultScene } from './ResultScene';
import { ResultSheet, SHEET_WIDTH } from './ResultSheet';

const TABLE_WIDTH = 750;
const AIR = 24;
const TABLE_HEAD = 24;
const TABLE_FOOT = 130;
const PATIENCE = (3 * Constant.A_SEC_TIME) / 1000;
/** The window of the rewards, and from one to the next. Five fit in, and of a sixth a piece. */
const REWARDS = { width: 676, step: 126, count: 5 };

/** The end of every battle: who has won and what it brings. The server hears of it as it opens; a tap leads on. */
export class page_battleResult extends page {
  scene!: ResultScene;
  table!: Node;
  sheets!: Node;
  targets!: Node;
  ticks: Node[] = [];
  /** The sheet of the battle's kind */
  own!: Node;
  awards!: Node;
  awardView!: ScrollView;
  awardRow!: Node;
  connecting!: Node;
  advice!: Node;
  noReward!: Node;
  labelContinue!: Node;
  closeTip!: Node;

  ended!: EndedBattle;
  isWin = false;
  private patience: Call | null = null;

  private get battle(): battleMgr {
    return this.ended.battleMgrObj;
  }

  private get result(): Result {
    return fightOf(this.battle.getBattleType()).result ?? {};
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
    this.showTip(this.isWin ? 'continue' : 'close');
    this.scene.show(this.isWin, this.fighters());
    this.report();
    audioMgr.playOneShot(this.isWin ? 'SE001' : 'SE002');
  }

  /** The table is as high as what lies on it. The scene has what it leaves, in wide windows all that is beside it. */
  override update(): void {
    const { width, height } = this.node;
    const table = this.sheets.height + TABLE_HEAD + TABLE_FOOT;
    const y = (table - height) / 2;
    if (isWide()) {
      Object.assign(this.table, { width: TABLE_WIDTH, height: table, x: (width - TABLE_WIDTH) / 2 - AIR, y });
      this.scene.standAside(-(TABLE_WIDTH + AIR) / 2);
    } else {
      Object.assign(this.table, { width, height: table, x: 0, y });
      this.scene.fit({ width, height: height - table, x: 0, y: table / 2 });
    }
  }

  private fighters(side = TEAMNAME.PLAYER) {
    const team = this.battle.getTeamByName(side);
    const leader = team?.getTeamLeader();
    return (team?.getTeamHeroes() ?? []).map((hero) => ({
      id: hero.getHeroId(),
      isAlive: hero.getIsAlive(),
      isLeader: hero === leader,
    }));
  }

  private report(): void {
    const { show, givesRewards, heard, refused, refusedToWinner, waits } = this.result;
    const tell = fightOf(this.battle.getBattleType()).report?.(this.ended);
    show?.(this);
    if (!tell) return;
    if (givesRewards && this.isWin && !this.noReward.active) this.awards.active = this.connecting.active = true;
    this.ask(
      tell,
      (reply) => {
        this.stopWaiting();
        if (givesRewards) this.showAwards(reply);
        heard?.(this, reply);
      },
      () => {
        this.stopWaiting();
        const text = refused ?? (this.isWin && refusedToWinner);
        if (text) this.notice(text);
      },
    );
    if (!waits) this.setClickEnable(true);
  }

  private stopWaiting(): void {
    this.patience?.cancel();
    if (this.connecting.active) this.awards.active = this.connecting.active = false;
  }

  /** What a tap on the screen does */
  showTip(tip: 'continue' | 'close' | null): void {
    this.labelContinue.active = tip === 'continue';
    this.closeTip.active = tip === 'close';
  }

  // For what each kind of battle tells

  /** The sheet of the battle's kind, which comes onto the table when it is first asked for. */
  sheet<Sheet extends Component>(type: ComponentType<Sheet>): Sheet {
    this.own.active = true;
    return fill(this.own, type, [null], () => {})[0]!;
  }

  /** Tells the winner if the answer is long in coming. */
  beImpatient(text: string): void {
    this.patience = this.after(PATIENCE, () => this.notice(text));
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

  /** Of a fight between two players, in which whoever was attacked had the other side */
  showWinner(player: string, isAttacker = true): void {
    this.isWin = player === dataMgr.getPlayerID();
    this.scene.show(this.isWin, this.fighters(isAttacker ? TEAMNAME.PLAYER : TEAMNAME.PLAYER2));
  }

  /** What has come into the bags: runes, and props but for those that nobody is told of. */
  showAwards(reply: Gains | null): void {
    const props = reply?.upProps?.filter(({ propID }) => !(propID in Constant.NoShowAwardProp));
    const rewards = [...(reply?.addRunes ?? []), ...(props ?? [])];
    this.awards.active = rewards.length > 0;
    this.awardRow.width = Math.max(REWARDS.width, rewards.length * REWARDS.step);
    if (rewards.length > REWARDS.count) this.awardView.scrollToStart(0.2);
    fill(this.awardRow, item_prop, rewards, (cell, reward, i) => {
      cell.showReward(reward);
      cell.node.opacity = 0;
      this.after(0.3 + 0.1 * i, () => cell.heroShow());
    });
  }

  /** What the server made of a fight in the arena */
  handleArenaReport(reply: object): void {
    this.result.heard?.(this, reply);
  }

  // Buttons

  /** A tap on the screen. A run that isn't over yet goes on; all others end here. */
  override closeClick(): void {
    if (!this.clickEnable) return;
    if (this.result.goesOn?.(this)) return;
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

  /** The next battle of a run: in the world tree a button begins it, in a vein any tap. */
  nextTreeBattle(): void {
    this.result.next?.(this.ended);
  }

  nextVeinBattle(): void {
    this.result.next?.(this.ended);
  }

  showStatistice(): void {
    const battleMgrlist = this.battle.isDuel() ? managers.arenaMgr.getRoundList() : [this.battle];
    this.openPanel('panel_comcatDataStatistics', { battleMgrlist });
  }
}

const goals = ['page_battleResult.goal1', 'page_battleResult.goal2', 'page_battleResult.goal3'] as const;
/** Beside the statistics there is so much room. */
const room = { width: 510, height: 50, overflow: 'shrink' } as const;
const tip = { size: 34, color: colors.gold, ...room, pin: { bottom: 44, centerX: 0 }, active: false } as const;

prefab(
  page_battleResult,
  <node pin="fill" block onClick="closeClick">
    <node name="panel" pin="fill">
      <prefab is={ResultScene} bind="scene" />
      <sprite bindNode="table" frame="UI/counter" tiled with={whenWide({ frame: 'UI/tray', tiled: false })}>
        <sprite
          frame="UI/light"
          color="#D9A45B"
          height={6}
          pin={{ left: 0, right: 0, top: 0 }}
          with={whenWide({ active: false })}
        />
        <column bind="sheets" gap={18} y={(TABLE_FOOT - TABLE_HEAD) / 2}>
          <ResultSheet bind="targets" title={localized('page_battleResult.target')} height={210}>
            <column gap={8} y={-12}>
              {goals.map((goal, i) => (
                <node width={600} height={46}>
                  <label
                    {...onSheet.text}
                    with={localized(goal)}
                    align="left"
                    width={520}
                    pin={{ left: 10, centerY: 0 }}
                  />
                  <sprite bindNode="ticks" frame="UI/tick" pin={{ right: 10, centerY: 0 }} />
                  {i > 0 && <sprite frame="UI/divider" pin={{ left: 0, right: 0, top: -7 }} />}
                </node>
              ))}
            </column>
          </ResultSheet>
          <column bind="own" />
          <ResultSheet bind="awards" title={localized('page_battleResult.result')} height={244}>
            <scroll
              bind="awardView"
              horizontal
              vertical={false}
              width={REWARDS.width}
              height={190}
              pin={{ centerX: 0, bottom: 12 }}
            >
              <row bind="awardRow" gap={16} align="center" padding={[0, 10, 0, 70]} onClick="closeClick" />
            </scroll>
            <sprite bindNode="connecting" frame="UI/time" active={false} />
          </ResultSheet>
          <ResultSheet bind="advice" title={localized('page_battleResult.advice')} height={270}>
            <column gap={12} cross="start" y={-12}>
              {(['sugess1', 'sugess2', 'sugess3'] as const).map((key) => (
                <row gap={14}>
                  <sprite frame="UI/arrow" scale={0.7} />
                  <label
                    {...onSheet.text}
                    align="left"
                    lineHeight={32}
                    width={SHEET_WIDTH - 130}
                    overflow="wrap"
                    with={localized(`page_battleResult.${key}`)}
                  />
                </row>
              ))}
            </column>
          </ResultSheet>
          <label bindNode="noReward" {...onWood.text} with={localized('page_battleResult.noRewardDes3')} />
        </column>
        <IconButton
          icon="UI/statistics"
          text={localized('page_battleResult.statistics')}
          onClick="showStatistice"
          pin={{ left: 14, bottom: 16 }}
        />
        <label bindNode="labelContinue" {...tip} with={localized('page_battleResult.labelContinue')} />
        <label bindNode="closeTip" {...tip} with={localized('page_battleResult.close')} />
      </sprite>
    </node>
  </node>,
);
