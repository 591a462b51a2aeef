import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, PropState } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { UnionSettings } from '../../core/store/rows';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { gameScene } from '../../shell/gameScene';
import { ChooseState, item_arenaTeamTroop } from '../../troops/screens/item_arenaTeamTroop';
import { onButton, onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { adUnionMgr } from '../adUnionMgr';
import { BossCard, levelOf } from './BossCard';
import { HallPanel, HallSheet } from './HallSheet';

const KIND = BATTLETYPE.GATE_BATTLE;
const RULES = 90412;
const TICKET = 9536;
const A_WEEK = 7 * Constant.A_DAAY_TIME;
/** In which nobody can set out any more */
const LAST_MINUTES = 10 * Constant.A_MIN_TIME;

/** Of a map with one prop its id and count */
const only = (props: PropCounts): [prop: string, count: number] => Object.entries(props)[0]!;

/** The boss of the week, on one of its levels */
export class panel_adventurersUnionBoss extends HallPanel {
  weekLabel!: Label;
  cardParent!: Node;
  limitLabel!: Label;
  joinReward!: item_prop;
  winReward!: item_prop;
  troopParent!: Node;
  timesLabel!: Label;
  costIcon!: Sprite;
  costLabel!: Label;
  prePanel!: Node;
  prePicture!: Sprite;
  preLimit!: Label;
  preWeek!: Label;

  private cfg: UnionSettings['loopBoss']['Settings'] | null = null;
  /** The week's gates in the order of their cards, the chosen one in the middle */
  bossList: number[] = [];
  cards: BossCard[] = [];
  changeTimes = 1;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickTeam, 'clickArenaTeamTroop', () => {
      if (!this.node.active) return;
      const cb = () => this.refreshtTroop();
      this.openPage('page_heroTroop', { type: 'single', showIdle: false, cb });
    });
  }

  override onShow(): void {
    super.onShow();
    this.cfg ??= cfgMgr.getData('LoopSettings').loopBoss.Settings;
    this.costIcon.frame = resMgr.getPropSpriteFrame(TICKET);
    this.prePanel.active = false;
    this.changeTimes = 1;
    this.insNode();
    this.refreshBossNode();
    this.refreshTopWeekLabel();
    this.refreshtTroop();
  }

  // Cards

  insNode(): void {
    const beaten = dataMgr.getLoopDBossLevel();
    this.bossList = [...this.cfg!.BOSS[dataMgr.getLoopDBossLoop()]!];
    if (beaten === 0) this.bossList.unshift(this.bossList.pop()!);
    else if (beaten === 2 || beaten === 3) this.bossList.push(this.bossList.shift()!);
    this.cards = this.bossList.map((gate, i) => {
      const card = this.cards[i] ?? takeCell(BossCard, this.cardParent);
      card.init(gate, beaten);
      return card;
    });
  }

  refreshBossNode(): void {
    const middle = Math.floor(this.cards.length / 2);
    this.cards.forEach((card, p) => card.moveTo(p - middle, () => this.layCards()));
    this.changeTimes = 1;
    this.refreshReward();
    this.refreshLimit();
    this.refreshCost();
  }

  private layCards(): void {
    const rising = this.cards.toSorted((a, b) => a.order - b.order);
    rising.forEach(({ node }, i) => (node.siblingIndex = i));
  }

  left(): void {
    this.bossList.push(this.bossList.shift()!);
    this.cards.push(this.cards.shift()!);
    this.refreshBossNode();
  }

  right(): void {
    this.bossList.unshift(this.bossList.pop()!);
    this.cards.unshift(this.cards.pop()!);
    this.refreshBossNode();
  }

  getChooseBoss(): number {
    return this.bossList[Math.floor(this.bossList.length / 2)]!;
  }

  // What it costs and brings

  private get entrance() {
    const [ticket, cost] = only(this.cfg!.loopEntrance[levelOf(this.getChooseBoss())]!);
    return { cost, held: dataMgr.getPropNumById(Number(ticket)) };
  }

  setChangeTime(_event: unknown, kind: 'add' | 'del' | 'top'): void {
    const { cost, held } = this.entrance;
    if (kind === 'add' && (this.changeTimes + 1) * cost <= held) this.changeTimes++;
    else if (kind === 'del' && this.changeTimes > 1) this.changeTimes--;
    else if (kind === 'top') this.changeTimes = Math.max(1, Math.floor(held / cost));
    this.refreshCost();
    this.refreshReward();
  }

  refreshCost(): void {
    const { cost, held } = this.entrance;
    this.costLabel.text = `:${this.changeTimes * cost}/${held}`;
    this.timesLabel.text = `x${this.changeTimes}`;
  }

  refreshReward(): void {
    const level = levelOf(this.getChooseBoss());
    const show = (cell: item_prop, props: PropCounts) => {
      const [propID, num] = only(props);
      cell.init(PropState.REWARD, 'prop', { propID: Number(propID), num: num * this.changeTimes });
    };
    show(this.joinReward, this.cfg!.loopAward[level]!);
    show(this.winReward, this.cfg!.loopBossAward[level]!);
  }

  refreshLimit(): void {
    this.limitLabel.text = cfgMgr.getData('LoopGates')[this.getChooseBoss()]!.txt;
  }

  // Weeks

  refreshTopWeekLabel(): void {
    this.weekLabel.text = `${labelKit.text('page_battlePass.thisWeek')}${this.weekText(0)}`;
  }

  private weekText(ahead: number): string {
    const { week } = dataMgr.getLoopDTimeRecord();
    const date = (weeks: number) => toolMgr.fixTime(week + weeks * A_WEEK, '.');
    return `${date(ahead)}${labelKit.text('page_battlePass.until')}${date(ahead + 1)}`;
  }

  openPrePanel(): void {
    const { bossID, txt } = cfgMgr.getData('LoopGates')[this.cfg!.BOSS[dataMgr.getPreLoopDBossLoop()]!.at(-1)!]!;
    this.prePicture.frame = resMgr.getHeroSpriteFrame(`hero${bossID}`);
    this.preLimit.text = txt;
    this.preWeek.text = `${labelKit.text('page_battlePass.weekAfter')}${this.weekText(1)}`;
    this.prePanel.active = true;
  }

  closePrePanel(): void {
    this.prePanel.active = false;
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    const text = cfgMgr.getData('loopDungeon')[RULES]?.txt;
    this.openPanel('panel_help', {
      contexts: [{ title: labelKit.text('page_battlePass.bossRules'), ...(text && { text }) }],
    });
  }

  // The sortie

  /** The single team goes, whatever the player has looked at in the editor. */
  refreshtTroop(): void {
    dataMgr.setEditTeamsNum(KIND, 0);
    dataMgr.setEditOrderNum(KIND, 1);
    const troop =
      this.troopParent.children[0]?.getComponent(item_arenaTeamTroop) ??
      takeCell(item_arenaTeamTroop, this.troopParent);
    troop.init('loop', ChooseState.Normal, 1, 1);
  }

  sure(): void {
    const { cost, held } = this.entrance;
    if (levelOf(this.getChooseBoss()) > dataMgr.getLoopDBossLevel() + 1) {
      this.notice('请先挑战之前关卡!');
      return;
    }
    if (held < cost) {
      this.notice('挑战券不足,无法挑战!', noticeType.WARNING);
      return;
    }
    guideClick();
    this.ask(
      (saved, failed) => dataMgr.juageLineUpData(KIND, saved, failed, saved),
      () => this.intoBattle(),
      '阵容更新失败,请检查网络重新进入挑战!',
    );
  }

  isInChalllengeTime(): boolean {
    return dataMgr.getTime() <= dataMgr.getLoopDTimeRecord().week + A_WEEK - LAST_MINUTES;
  }

  intoBattle(): void {
    if (!this.isInChalllengeTime()) {
      this.notice('最后10分钟不能进行挑战');
      return;
    }
    const team = dataMgr.getLineUp(KIND, dataMgr.getEditTeamsNum(KIND), dataMgr.getOrderNum());
    if (!team?.heroes.length) {
      this.notice('请配置阵容');
      return;
    }
    const boss = this.getChooseBoss();
    adUnionMgr.setBowBossID(boss);
    adUnionMgr.setChangeTimes(this.changeTimes);
    const randomSeed = dataMgr.getTime();
    gameScene.closeAllPagePanel();
    gameScene.intoBattle({
      gateConfig: cfgMgr.getData('LoopGates')[boss],
      battleType: BATTLETYPE.LOOP_BATTLE,
      randomSeed,
    });
  }
}

const Arrow = ({ name, x, flip }: { name: 'left' | 'right'; x: number; flip: 1 | -1 }) => (
  <button name={name} frame="UI/round" width={84} height={84} x={x} onClick={name} with={ClickSound}>
    <sprite frame="UI/arrow" scaleX={flip} />
  </button>
);

const Reward = ({ bind, text, x }: { bind: string; text: Words; x: number }) => (
  <node width={330} height={150} x={x} y={0}>
    <label {...wordsOf(text)} {...onSheet.heading} pin={{ left: 16, centerY: 14 }} />
    <prefab is={item_prop} bind={bind} x={82} y={18} />
  </node>
);

/** The boss of the week after */
const Preview = () => (
  <node bind="prePanel" pin="fill" active={false}>
    <Shade opacity={200} onClick="closePrePanel" />
    <sprite frame="UI/warrant" width={480} height={640} y={60}>
      <sprite frame="UI/nail" pin={{ top: 14, centerX: 0 }} />
      <label bind="preWeek" {...onSheet.note} size={24} pin={{ top: 66, centerX: 0 }} />
      <sprite frame="UI/diban2" width={280} height={280} y={40} />
      <sprite bind="prePicture" width={280} height={280} y={40} />
      <label
        bind="preLimit"
        {...onSheet.text}
        lineHeight={36}
        width={400}
        height={120}
        overflow="shrink"
        pin={{ bottom: 70, centerX: 0 }}
      />
    </sprite>
  </node>
);

prefab(
  panel_adventurersUnionBoss,
  <HallSheet over={<Preview />}>
    <label bind="weekLabel" {...onWood.text} size={25} color={colors.gold} pin={{ left: 30, top: 40 }} />
    <node width={700} height={360} pin={{ top: 106, centerX: 0 }}>
      <node bind="cardParent" />
      <Arrow name="left" x={-300} flip={-1} />
      <Arrow name="right" x={300} flip={1} />
      <WoodButton
        name="openPrePanel"
        text={localized('page_battlePass.nextBoss')}
        width={150}
        height={64}
        size={24}
        onClick="openPrePanel"
        x={276}
        y={-146}
      />
    </node>
    <sprite frame="UI/sheet" width={690} height={62} pin={{ top: 478, centerX: 0 }}>
      <label bind="limitLabel" {...onSheet.text} width={660} height={44} overflow="shrink" />
    </sprite>
    <sprite frame="UI/sheet" width={690} height={170} pin={{ top: 552, centerX: 0 }}>
      <Reward bind="joinReward" text={localized('page_battlePass.joinReward')} x={-172} />
      <Reward bind="winReward" text={localized('page_battlePass.winReward')} x={172} />
    </sprite>
    <node bind="troopParent" width={690} height={150} pin={{ top: 736, centerX: -24 }} />
    <node width={706} height={150} pin={{ top: 900, centerX: 0 }}>
      <row gap={10} pin={{ left: 10, centerY: 0 }}>
        <button name="del" width={64} height={64} reach={8} onClick="setChangeTime" data="del" with={ClickSound}>
          <sprite frame="UI/minus" width={64} height={64} />
        </button>
        <sprite frame="UI/edit" width={92} height={64}>
          <label bind="timesLabel" {...onSheet.name} />
        </sprite>
        <button name="add" width={64} height={64} reach={8} onClick="setChangeTime" data="add" with={ClickSound}>
          <sprite frame="UI/plus" width={64} height={64} />
        </button>
        <WoodButton name="top" text={localized('panel_alchemy.max')} width={100} onClick="setChangeTime" data="top" />
      </row>
      <button
        name="sure"
        frame="UI/button"
        width={316}
        height={104}
        onClick="sure"
        with={ClickSound}
        pin={{ right: 10, centerY: 0 }}
      >
        <row gap={8} y={4}>
          <label
            with={localized('page_battlePass.attack')}
            {...onButton}
            size={40}
            width={110}
            height={60}
            overflow="shrink"
          />
          <sprite bind="costIcon" width={48} height={48} />
          <label bind="costLabel" {...onButton} size={30} width={120} height={40} overflow="shrink" />
        </row>
      </button>
    </node>
    <label
      {...onWood.small}
      opacity={170}
      pin={{ bottom: 22, centerX: 0 }}
      with={[localized('page_battlePass.closeHint'), whenWide({ active: false })]}
    />
  </HallSheet>,
);
