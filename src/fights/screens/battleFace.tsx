import type { battleMgr } from '../../battle/battleMgr';
import { type BattleScene, clockOf, topDealer } from '../../battle/display';
import { BATTLETYPE, TEAMNAME } from '../../battle/vocabulary';
import { managers } from '../../core/managers';
import type { LineUpGroup } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { Component, type Label, type Node, prefab, type Sprite, tween, use } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { item_teamTag } from '../../troops/screens/item_teamTag';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { scrollLabel } from '../../widgets/scrollLabel';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { Beam, Counter } from '../../widgets/wood';
import type { gameBattle } from './gameBattle';
import { whiteHot } from './whiteHot';

/** Pixels of the full clock */
const CLOCK = 172;
/** Seconds between two looks at who strikes hardest, and for which a wave is announced */
const STATISTIC_TIME = 0.2;
const ANNOUNCE_TIME = 1.5;
/** How far the heads of the hardest strikers stand from the middle of their half of the statistics */
const HEAD_PLACE = 42;

/** What stands around a battle on the screen: its name and clock, bonds, the hardest strikers, and the player's buttons. */
export class battleFace extends Component {
  host!: gameBattle;
  battleNameLabel!: Label;
  battleNumLabel!: Label;
  battleWaveLabel!: Label;
  battleTimeLabel!: Label;
  battleTimeProgress!: Node;
  timeMoveNode!: Node;
  pauseBtn!: Sprite;
  quitBtn!: Node;
  changeSpeedNode!: Node;
  speedLabel!: Label;
  selfTagPaent!: Node;
  enemyTagPaent!: Node;
  /** Of the player's side, then of the other */
  staticHead: Sprite[] = [];
  maxInjureLabel: scrollLabel[] = [];
  arenaStates: Node[] = [];
  battleStartNode!: Node;
  versus: Node[] = [];
  startLabel!: Label;
  whiteHot!: whiteHot;
  private isDuel = false;
  private time = 0;

  /** A wave is about to begin. */
  begin({ title, subtitle = '' }: BattleScene, battle: battleMgr): void {
    this.isDuel = battle.isDuel();
    this.battleNameLabel.text = languageMgr.translate(title);
    this.battleNumLabel.text = languageMgr.translate(subtitle);
    this.quitBtn.active = false;
    this.changeSpeedNode.active = !this.isDuel;
    this.time = 0;
    this.showTime(0);
    this.showPause(false);
    this.setWhiteHot(false);
    this.staticHead.forEach((head) => (head.frame = null));
    for (const label of this.maxInjureLabel) label.reset();
    this.refreshArenaTeamState(battle);
  }

  /** On every frame of the battle */
  follow(battle: battleMgr, seconds: number): void {
    this.showTime(battle.getTotleCalTimes());
    this.time += seconds;
    if (this.time <= STATISTIC_TIME) return;
    this.time -= STATISTIC_TIME;
    const own = battle.getTeamByName(TEAMNAME.PLAYER)!;
    [own, battle.getOtherTeam(own)!].forEach((team, side) => {
      const top = topDealer(team);
      if (top) this.showDealer(side, top.heroID, top.damage);
    });
  }

  /** A new face slides in from its own side. */
  private showDealer(side: number, heroID: string, damage: number): void {
    const label = this.maxInjureLabel[side]!;
    if (label.targetNum !== Math.round(damage)) label.init(Math.round(damage));
    const head = this.staticHead[side]!;
    const frame = resMgr.getHeroSpriteFrame(`head${heroID}`);
    if (head.frame === frame) return;
    head.frame = frame;
    const x = side ? HEAD_PLACE : -HEAD_PLACE;
    head.node.x = side ? x + 100 : x - 100;
    tween(head.node).to(0.2, { x }, 'smooth').start();
  }

  private showTime(frames: number): void {
    const { text, rate } = clockOf(frames);
    if (this.battleTimeLabel.text !== text) this.battleTimeLabel.text = text;
    this.battleTimeProgress.width = CLOCK * rate;
    this.timeMoveNode.x = CLOCK * (rate - 0.5);
  }

  showPause(isPaused: boolean): void {
    this.pauseBtn.frame = isPaused ? 'UI/resume' : 'UI/pause';
  }

  showSpeed(speed: number): void {
    this.speedLabel.text = `${labelKit.text('page_battleResult.speed')}\nx${speed}`;
  }

  showQuitBtn(): void {
    this.quitBtn.active = this.host.getBattleMgrObj()?.getBattleType() !== BATTLETYPE.ORGANIZE_BATTLE;
  }

  showTags(battle: battleMgr): void {
    const own = battle.getTeamByName(TEAMNAME.PLAYER)!;
    this.refreshTag(this.selfTagPaent, own.getWorkTags());
    this.refreshTag(this.enemyTagPaent, battle.getOtherTeam(own)!.getWorkTags());
    // There is room for two lines of full size.
    const { children, layout } = this.enemyTagPaent;
    this.enemyTagPaent.scale = Math.min(1, 2 / Math.ceil(children.length / layout!.columns));
  }

  private refreshTag(parent: Node, tags: WorkTag[]): void {
    const working = tags.filter(({ workCount }) => workCount > 0);
    fill(parent, item_teamTag, working, (cell, tag) => cell.initShort(tag));
  }

  /** Which of three teams a side has lost, and which one fights */
  refreshArenaTeamState(battle: battleMgr): void {
    [TEAMNAME.PLAYER, TEAMNAME.PLAYER2].forEach((side, panel) => {
      const node = this.arenaStates[panel]!;
      node.active = this.isDuel;
      if (!this.isDuel) return;
      const { order } = dataMgr.getTeam(battle.getBattleType(), side) as LineUpGroup;
      const up = managers.arenaMgr.getBatleTeamIndex(side);
      node.children.forEach((slot, i) => {
        const team = dataMgr.getLineUp(battle.getBattleType(), side, order[i]!);
        const hasHeroes = (team?.heroes.length ?? 0) > 0;
        const [now, lose, index] = slot.children as [Node, Node, Node];
        now.active = i === up;
        lose.active = hasHeroes && i < up && !dataMgr.judgeLineUpIsAlive(team);
        index.active = hasHeroes;
      });
    });
  }

  // The announcement of a wave

  announceWave(battle: battleMgr): void {
    const wave = this.waveText(battle);
    const kind = battle.getBattleType();
    this.battleWaveLabel.text = wave;
    this.startLabel.text =
      this.isDuel || kind === BATTLETYPE.VEIN_BATTLE ? labelKit.text('page_battleResult.begin') : wave;
  }

  private waveText(battle: battleMgr): string {
    if (this.isDuel) return languageMgr.translate(`第${managers.arenaMgr.getRoundList().length + 1}回合`);
    const isVein = battle.getBattleType() === BATTLETYPE.VEIN_BATTLE;
    const wave = isVein ? managers.veinMgr.getChallengeLayer() + 1 : battle.getBattleWaveCount();
    return languageMgr.translate(`第${wave}波`);
  }

  /** The two sides clash over the field. */
  showBattleStart(done: () => void): void {
    const { node } = this.startLabel;
    this.battleStartNode.active = true;
    this.battleStartNode.opacity = 255;
    this.versus.forEach((letter, side) => {
      letter.x = side ? 900 : -900;
      tween(letter)
        .to(0.3, { x: side ? 70 : -70 }, 'quintOut')
        .start();
    });
    const ribbon = node.parent!;
    ribbon.scaleX = 0;
    tween(ribbon).delay(0.2).to(0.16, { scaleX: 1.06 }, 'quadOut').to(0.08, { scaleX: 1 }, 'smooth').start();
    node.scale = 0;
    tween(node).delay(0.3).to(0.2, { scale: 1.2 }, 'quadOut').to(0.1, { scale: 1 }).start();
    tween(this.battleStartNode).delay(1.2).to(0.3, { opacity: 0 }).start();
    this.after(ANNOUNCE_TIME, () => {
      this.battleStartNode.active = false;
      done();
    });
  }

  setWhiteHot(on: boolean): void {
    const { node } = this.whiteHot;
    if (node.active === on) return;
    node.active = on;
    if (on) this.whiteHot.startAni();
    else this.whiteHot.stopAni();
  }

  // Buttons

  changeSpeed(): void {
    this.host.changeSpeed();
  }

  switchGamePause(): void {
    this.host.switchGamePause();
  }

  showStatistice(): void {
    this.host.showStatistice();
  }

  giveUp(): void {
    gameScene.clickBtn(undefined, 'battleBackToMap');
  }
}

const text = { ...onPicture.text, bold: true } as const;

const Clock = () => (
  <sprite frame="UI/clock" pin={{ top: -4, centerX: 0 }} with={whenWide({ top: -16, centerX: 122 })}>
    <label bind="battleWaveLabel" {...text} color={colors.gold} size={26} y={38} />
    <label bind="battleTimeLabel" {...text} size={46} y={1} />
    <sprite frame="UI/track" width={CLOCK + 8} height={24} y={-38}>
      <sprite bindNode="battleTimeProgress" frame="UI/fillGold" x={-CLOCK / 2} height={18} anchorX={0} />
      <sprite bindNode="timeMoveNode" frame="UI/knob" width={30} height={30} />
    </sprite>
  </sprite>
);

const Head = () => (
  <Beam height={118} wide={{ height: 150, left: 24, width: 560 }}>
    <node width={750} height={118}>
      <node with={whenWide({ x: 116, y: 4 })}>
        <label
          bind="battleNameLabel"
          {...text}
          size={36}
          align="left"
          width={210}
          height={46}
          overflow="shrink"
          x={-245}
          y={20}
        />
        <label
          bind="battleNumLabel"
          {...text}
          size={26}
          color={colors.gold}
          align="left"
          width={210}
          height={34}
          overflow="shrink"
          x={-245}
          y={-24}
        />
      </node>
      <Clock />
    </node>
  </Beam>
);

const TeamState = ({ side }: { side: number }) => (
  <column bind="arenaStates" gap={10} x={330 * side} with={whenWide({ x: 470 * side })}>
    {[1, 2, 3].map((team) => (
      <sprite frame="UI/plate" width={60} height={60}>
        <sprite name="now" frame="UI/chosen" width={66} height={66} />
        <sprite name="lose" frame="UI/minus" width={44} height={44} />
        <label name="index" {...text} text={String(team)} size={32} />
      </sprite>
    ))}
  </column>
);

const statistics = { ...text, size: 24, color: colors.gold } as const;

/** Who strikes hardest on a side: half of the statistics, and in wide windows a card on that side of the field */
const Striker = (side: -1 | 1) => (
  <button
    frame="UI/plate"
    width={162}
    height={86}
    pin={{ bottom: 42, centerX: 81 * side - 62 }}
    onClick="showStatistice"
    with={[
      ClickSound,
      whenWide({
        width: 400,
        height: 150,
        centerX: null,
        ...(side < 0 ? { frame: 'UI/bench', left: 24 } : { frame: 'UI/board', right: 24, bottom: null, top: 0 }),
        ...(side < 0 && { bottom: 0 }),
      }),
    ]}
  >
    {/* A new face comes in at the edge, and not from under the buttons beside it. */}
    <mask pin="fill">
      <node with={whenWide({ scale: 1.6, y: -5 * side })}>
        <sprite bind="staticHead" width={78} height={78} x={side * HEAD_PLACE} />
        {/* It rolls all the time: pictures of its digits cost far less than type. */}
        <label
          text="0"
          font="damage"
          size={30}
          color={side < 0 ? '#8FD0FF' : '#FF9A8A'}
          width={78}
          height={36}
          overflow="shrink"
          x={side * -39}
          y={16}
          with={use(scrollLabel, { bind: 'maxInjureLabel' })}
        />
        <label
          {...statistics}
          x={side * -45}
          y={-18}
          scale={0.75}
          active={false}
          with={[localized('panel_comcatDataStatistics.title'), whenWide({ active: true })]}
        />
      </node>
    </mask>
  </button>
);

const Foot = () => (
  <node pin="fill">
    <Counter height={170} wide={{ height: 140, right: 24, width: 440 }} />
    {Striker(-1)}
    {Striker(1)}
    <label
      {...statistics}
      pin={{ bottom: 50, centerX: -62 }}
      with={[localized('panel_comcatDataStatistics.title'), whenWide({ active: false })]}
    />
    <node pin={{ bottom: 85, centerX: 0 }} with={whenWide({ centerX: null, right: 244, bottom: 66 })}>
      <node x={-300} with={whenWide({ x: -130 })}>
        <WoodButton bindNode="quitBtn" text={localized('other.giveup')} width={112} height={94} onClick="giveUp" />
      </node>
      <node x={176} with={whenWide({ x: 0 })}>
        <WoodButton
          bindNode="changeSpeedNode"
          bindLabel="speedLabel"
          text=""
          width={112}
          height={94}
          onClick="changeSpeed"
        />
      </node>
      <button
        frame="UI/button"
        width={98}
        height={94}
        x={302}
        onClick="switchGamePause"
        with={[ClickSound, whenWide({ x: 130 })]}
      >
        <sprite bind="pauseBtn" width={58} height={58} y={3} />
      </button>
    </node>
  </node>
);

prefab(
  battleFace,
  <node pin="fill">
    <prefab is={whiteHot} bind="whiteHot" active={false} />
    <Head />
    <Foot />
    <node pin={{ bottom: 180, centerX: 0 }} with={whenWide({ centerX: null, left: 224, bottom: 164 })}>
      <grid bind="selfTagPaent" columns={6} gap={6} anchorY={0} with={whenWide({ columns: 4 })} />
    </node>
    <node
      scale={0.8}
      pin={{ top: 59, centerX: 252 }}
      with={whenWide({ scale: 1, centerX: null, right: 224, top: 164 })}
    >
      <grid bind="enemyTagPaent" columns={3} gap={6} with={whenWide({ columns: 4, anchorY: 1 })} />
    </node>
    <node pin={{ top: 250, centerX: 0 }} with={whenWide({ top: 420 })}>
      <TeamState side={-1} />
      <TeamState side={1} />
    </node>
    <node bind="battleStartNode" active={false}>
      {['V', 'S'].map((letter, i) => (
        <label
          bindNode="versus"
          {...text}
          text={letter}
          size={150}
          color={i ? '#FF7A5A' : '#6FC0FF'}
          outlineWidth={8}
          y={70}
        />
      ))}
      <sprite frame="UI/ribbon" width={420} height={96} y={-70}>
        <label bind="startLabel" {...text} size={52} y={4} />
      </sprite>
    </node>
  </node>,
);
