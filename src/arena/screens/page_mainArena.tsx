import { BATTLETYPE } from '../../core/battleKinds';
import { EventType } from '../../core/eventMgr';
import type { Reply } from '../../core/managers';
import type { Gains } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  Animation,
  type Clip,
  type Label,
  type Node,
  type Point,
  prefab,
  type Sprite,
  stopTweens,
  type Touch,
  tween,
  use,
} from '../../engine';
import { type LabelKey, labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { guideMgr } from '../../shell/guideMgr';
import { groupOf, presetChoices, presetOf } from '../../troops/presets';
import { ChooseState, item_arenaTeamTroop } from '../../troops/screens/item_arenaTeamTroop';
import { WayBack } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { Hand } from '../../widgets/hand';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { Sway } from '../../widgets/sway';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { arenaMgr } from '../arenaMgr';
import { hasLegion, nextChallenge } from '../challenge';
import { divisionName, TOP, UNPAID } from '../division';
import { ChallengeCost } from './ChallengeCost';
import { Pedestal } from './Pedestal';
import { ShieldChange } from './ShieldChange';

const KIND = BATTLETYPE.GATE_BATTLE;
/** The group that was last used with three teams */
const LAST_LEGION = 99;
const SLOTS = [1, 2, 3];
/** Beyond it a card is in the upper or the lower slot. */
const SLOT_EDGE = 105;
/** After so many challenges the day's legion stays as it is. */
const TIRED = 10;
const CHANGE_TIME = 2;
/** The scale of a card in a hand, and how far what can be claimed breathes */
const HELD = 1.04;
const BREATH = 1.06;

/** The pedestals from the left, each with the chest of its claim */
const bests = [
  {
    best: 'seasonTop',
    caption: 'tittle2',
    chest: 'chestSeason',
    claim: 'clickSeasonReward',
    x: -249,
    y: -34,
    scale: 0.84,
  },
  { best: 'now', caption: 'tittle1', chest: 'chestWeek', claim: 'clickWeekReward', x: 0, y: 0, scale: 1 },
  { best: 'top', caption: 'tittle3', chest: 'chestCareer', claim: 'clickHisReward', x: 249, y: -34, scale: 0.84 },
] as const;

type Claim = (success: Reply, failure: Reply) => void;

/** The arena's home: how the player stands, the order in which his teams fight, and all that leads on from here. */
export class page_mainArena extends page {
  pedestals: Pedestal[] = [];
  chests: Sprite[] = [];
  chestLights: Node[] = [];
  presetMenu!: FilterMenu;
  teamArea!: Node;
  blockTeams!: Node;
  btnTeam!: Node;
  cost!: ChallengeCost;
  resultPanel!: Node;
  resultAnimation!: Animation;
  shields!: ShieldChange;
  resultHead!: Label;
  resultPoints!: Label;
  resultRisen!: Label;
  resultDuan!: Label;

  /** The chosen slot, and the cards by their slots */
  clickTeamNum = 1;
  teamData: Record<number, item_arenaTeamTroop> = {};
  moveTeamCom: item_arenaTeamTroop | null = null;
  /** Where the finger is that moves a card */
  touchTeamPos: Point | null = null;
  private hand!: Hand;
  chooseThreePre = 1;
  /** What happened while the player was away, and whether its shield has changed */
  private change = { num: 0, changeLevel: 0 };
  isInAni = false;
  /** The day on which the server was asked last */
  private day = 0;

  override onLoad(): void {
    super.onLoad();
    this.presetMenu.dress('UI/sheet', onSheet.text);
    closeMenusBeside(this.node, [this.presetMenu]);
    this.hand = new Hand(
      this.node,
      (touch) => this.drag(touch),
      () => this.drop(),
    );
    this.addEvent(EventType.ClickTeam, 'keepTouchArenaTeamTroop', (card) => this.addMoveTeam(card));
    this.day = today();
    this.every(1, () => this.followDay());
  }

  /** At midnight challenges begin anew, and a week or a season may be over. */
  private followDay(): void {
    if (this.day === today() || gameScene.getNowPage() !== this.node || !this.clickEnable) return;
    this.day = today();
    this.ask(
      (...answer) => serverMgr.updateArenaInfo(...answer),
      () => this.refreshInfo(),
    );
  }

  override onShow(): void {
    super.onShow();
    this.chooseGroup(LAST_LEGION);
    this.refreshInfo();
    this.showResult();
    arenaMgr.initScoreChange();
  }

  /** Rewards have come in, or fights were looked up. */
  override onReturn(): void {
    this.refreshInfo();
  }

  /** Points and chests, what a challenge costs, and whether the teams can still be changed */
  refreshInfo(): void {
    this.showDivisions();
    this.cost.refresh();
    const isTired = dataMgr.getArenaInfo().challengeTimes >= TIRED;
    this.btnTeam.active = !isTired;
    this.blockTeams.active = isTired;
  }

  // How the player stands

  private showDivisions(): void {
    const info = dataMgr.getArenaInfo();
    const { weekTopDuan, seasonTopDuan } = info.history;
    const waits = [seasonTopDuan > UNPAID, weekTopDuan > UNPAID, info.topDuanPro !== info.topDuan];
    bests.forEach(({ best, chest, caption }, i) => {
      const text = labelKit.text(`page_mainArena.${caption}`);
      this.pedestals[i]!.show(text, info[`${best}Duan`], info[`${best}Point`], info[`${best}RankIndex`]);
      this.chests[i]!.frame = `UI/${chest}${waits[i] ? 'Open' : ''}`;
      this.chestLights[i]!.active = waits[i]!;
      const { node } = this.chests[i]!;
      stopTweens(node);
      node.scale = 1;
      if (waits[i])
        tween(node).to(1, { scale: BREATH }, 'smooth').to(1, { scale: 1 }, 'smooth').calm().forever().start();
    });
    if (bests.some(({ best }) => info[`${best}Duan`] === TOP)) for (const each of this.pedestals) each.showPlace();
  }

  clickWeekReward(): void {
    const isWaiting = dataMgr.getArenaInfo().history.weekTopDuan > UNPAID;
    this.claim(isWaiting, (...answer) => serverMgr.getLastWeekAwards(...answer), '无奖励领取');
  }

  clickSeasonReward(): void {
    const isWaiting = dataMgr.getArenaInfo().history.seasonTopDuan > UNPAID;
    this.claim(isWaiting, (...answer) => serverMgr.getLastSeasonAwards(...answer), '无奖励领取');
  }

  clickHisReward(): void {
    const { topDuanPro, topDuan } = dataMgr.getArenaInfo();
    this.claim(topDuanPro !== topDuan, (...answer) => serverMgr.getHistoryArenaAwards(...answer), '已经领过奖励了');
  }

  private claim(isWaiting: boolean, request: Claim, refusal: string): void {
    if (!isWaiting) {
      this.notice(refusal);
      return;
    }
    this.ask(request, (reply: Gains) => {
      toolMgr.showReward(reply);
      this.refreshInfo();
    });
  }

  // What happened meanwhile

  private showResult(): void {
    this.isInAni = false;
    this.change = arenaMgr.getChangeData();
    const { num, changeLevel } = this.change;
    const { nowDuan } = dataMgr.getArenaInfo();
    this.resultPanel.active = num !== 0;
    if (num === 0) return;
    this.resultHead.text = labelKit.text(`page_mainArena.${num > 0 ? 'arenaWiin' : 'arenaLose'}`);
    this.resultPoints.text = num > 0 ? `+${num}` : `${num}`;
    this.resultPoints.node.color = num > 0 ? '#8FE060' : '#FF8A6A';
    this.resultRisen.node.active = changeLevel > 0;
    this.resultDuan.text = divisionName(nowDuan);
    this.shields.show(nowDuan, changeLevel);
    this.resultAnimation.play('initShow');
  }

  closeScoreChange(): void {
    if (!this.clickEnable) return;
    const { num, changeLevel } = this.change;
    if (this.isInAni || changeLevel === 0) {
      this.resultPanel.active = false;
      return;
    }
    this.setClickEnable(false);
    this.shields.play(num > 0 ? 'upShow' : 'downShow');
    this.after(CHANGE_TIME, () => {
      this.setClickEnable(true);
      this.isInAni = true;
    });
  }

  // Buttons

  clickBtn(_button: unknown, key: 'rule' | 'rank' | 'record' | 'match' | 'team' | 'date'): void {
    if (key === 'rule') this.openPanel('panel_arenaRule');
    else if (key === 'rank') this.openPage('page_arenaRank');
    else if (key === 'record') {
      this.ask(
        (...answer) => serverMgr.updateArenaInfo(...answer),
        () => this.openPanel('panel_arenaRecord'),
      );
    } else if (key === 'match') this.match();
    else if (key === 'date') {
      this.saveOrder();
      this.openPanel('panel_friendDate');
    } else {
      const cb = () => this.chooseGroup(LAST_LEGION);
      this.openPage('page_heroTroop', { type: 'three', showIdle: false, cb });
    }
  }

  private match(): void {
    const { isLeft, prop, count } = nextChallenge();
    if (!serverMgr.getIsTest()) this.notice('匹配已关闭');
    else if (!isLeft) this.notice('今日已超过最大次数');
    else if (dataMgr.getPropNumById(prop) < count) this.notice('钻石不足');
    else if (!hasLegion()) this.notice('请配置阵容');
    else {
      this.ask(
        (success, failure) => dataMgr.juageLineUpOrder(KIND, success, failure, success),
        () => this.openPage('page_arenaMatch', { startMatch: true }),
        '保存阵容顺序失败',
      );
    }
  }

  override closeClick(): void {
    this.saveOrder();
    super.closeClick();
  }

  // Presets

  private get group(): number {
    return dataMgr.getEditTeamsNum(KIND);
  }

  /** Another legion comes onto the cards. */
  private chooseGroup(group: number): void {
    dataMgr.setEditTeamsNum(KIND, group);
    this.chooseThreePre = presetOf('three', this.group);
    const choices = presetChoices('three');
    this.presetMenu.init(
      choices,
      (preset) => this.clickSortTeamType(null, preset),
      choices[this.chooseThreePre - 1]!.text,
    );
    this.layTeams();
  }

  switchTeamType(): void {
    this.presetMenu.toggle();
  }

  clickSortTeamType(_event: unknown, preset: string): void {
    this.presetMenu.close();
    this.saveOrder();
    this.chooseGroup(groupOf('three', Number(preset)));
  }

  /** Sends the order of the teams, if it has changed. */
  private saveOrder(): void {
    if (!guideMgr.getIsInGuiding()) dataMgr.juageLineUpOrder(KIND);
  }

  // The order of the teams

  private layTeams(): void {
    const { order } = dataMgr.getTeam(KIND, this.group);
    for (const slot of SLOTS) {
      this.teamData[slot] ??= takeCell(item_arenaTeamTroop, this.teamArea);
      const look = slot === this.clickTeamNum ? ChooseState.Choose : ChooseState.Normal;
      this.teamData[slot].init('three', look, order[slot - 1]!, slot, this.clickTeamNum);
    }
  }

  private get cards(): item_arenaTeamTroop[] {
    return this.teamArea.children.map((node) => node.getComponent(item_arenaTeamTroop)!);
  }

  /** A card was held long enough to be moved. */
  private addMoveTeam(card: item_arenaTeamTroop): void {
    if (this.moveTeamCom) return;
    this.saveOrder();
    this.moveTeamCom = card;
    const touch = this.hand.take(card.node);
    if (touch) this.touchTeamPos = touch.at(this.teamArea);
    if (this.touchTeamPos) card.moveNode(this.touchTeamPos);
    this.clickTeamNum = card.getIndex();
    tween(card.node).to(0.1, { squeeze: HELD }).start();
    for (const each of this.cards) {
      if (each === card) each.setKeepTouchChoose();
      else each.setKeepTouchNormal();
    }
  }

  /** The held card follows the finger. Whose slot it comes to takes the one that it has just left. */
  private drag(touch: Touch): void {
    const held = this.moveTeamCom!;
    this.touchTeamPos = touch.at(this.teamArea);
    held.moveNode(this.touchTeamPos);
    const slot = slotAt(held.node.y);
    while (slot !== this.clickTeamNum) {
      const next = this.clickTeamNum + Math.sign(slot - this.clickTeamNum);
      // The held card lies on top of the others, and is their last.
      const other = this.cards.slice(0, 2).find((card) => card.getIndex() === next);
      other?.setIndex(this.clickTeamNum);
      other?.moveToIndex(this.clickTeamNum);
      this.clickTeamNum = next;
      held.setIndex(next);
    }
  }

  private drop(): void {
    const { node } = this.moveTeamCom!;
    tween(node).to(0.1, { squeeze: 1 }).start();
    this.clickTeamNum = slotAt(node.y);
    dataMgr.getTeam(KIND, this.group).order = this.readOrder();
    this.moveTeamCom = null;
    this.layTeams();
  }

  /** Each card takes the slot at its height. Who finds it taken gets one that is left. */
  private readOrder(): number[] {
    const taken: Record<number, item_arenaTeamTroop> = {};
    const spare = this.cards.filter((card) => {
      const slot = slotAt(card.node.y);
      const isLate = slot in taken;
      if (!isLate) taken[slot] = card;
      return isLate;
    });
    return SLOTS.map((slot) => (taken[slot] ?? spare.pop()!).getOrderIndex());
  }
}

const today = (): number => toolMgr.dayStart(dataMgr.getTime());

function slotAt(y: number): number {
  if (y > SLOT_EDGE) return 1;
  return y < -SLOT_EDGE ? 3 : 2;
}

const initShow = {
  seconds: 0.3,
  tracks: {
    sheet: {
      opacity: [
        [0, 0],
        [0.3, 255],
      ],
      scale: [
        [0, 0.85],
        [0.3, 1, 'quadOut'],
      ],
    },
  },
} satisfies Clip;

/** Hangs from the upper edge. */
const Pennant = ({ name, icon, text, right }: { name: string; icon: string; text: LabelKey; right: number }) => (
  <button
    name={name}
    frame="UI/pennant"
    onClick="clickBtn"
    data={name}
    with={[ClickSound, Sway]}
    pin={{ top: -6, right }}
  >
    <sprite frame={icon} width={56} height={56} y={8} />
    <label {...onPicture.text} size={24} bold width={92} height={34} overflow="shrink" with={localized(text)} y={-36} />
  </button>
);

/** As far as any window reaches to both sides */
const ENDLESS = 5250;

/** The sand with the player's three shields. What can be claimed lies open on the shelf below them. */
const Sand = () => (
  <node width={750} height={800} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 434 })}>
    {bests.map(({ x, y, scale }) => (
      <prefab is={Pedestal} bind="pedestals" x={x} y={-90 + y} scale={scale} />
    ))}
    <sprite
      frame="UI/beam"
      width={ENDLESS}
      height={104}
      pin={{ bottom: -2, centerX: 0 }}
      with={whenWide({ frame: 'UI/bench', width: 790, height: 150, bottom: -48 })}
    />
    {bests.map(({ chest, claim, x }) => (
      <button name={claim} width={150} height={128} onClick={claim} with={ClickSound} x={x} y={-336}>
        <sprite bindNode="chestLights" frame="UI/glow" glow color="#FFC24A" width={230} height={230} />
        <sprite bind="chests" frame={`UI/${chest}`} width={112} height={96} />
      </button>
    ))}
  </node>
);

/** The legion that fights, in its order */
const Legion = () => (
  <node width={750} height={720} pin={{ top: 800, centerX: 0 }} with={whenWide({ top: 25 })}>
    <sprite
      frame="UI/panelDark"
      pin={{ left: 0, right: 0, top: -12, bottom: -12 }}
      active={false}
      with={whenWide({ active: true })}
    />
    <sprite frame="UI/track" width={56} height={450} pin={{ left: 24, top: 102 }}>
      {SLOTS.map((slot) => (
        <sprite frame="UI/number" y={155 * (2 - slot)}>
          <label {...onWood.name} text={`${slot}`} />
        </sprite>
      ))}
    </sprite>
    <node bind="teamArea" width={750} height={470} pin={{ top: 92, centerX: 0 }} />
    <sprite
      bindNode="blockTeams"
      frame="UI/shade"
      opacity={150}
      width={642}
      height={470}
      active={false}
      block
      pin={{ top: 92, centerX: 25 }}
    />
    <WoodButton
      bindNode="btnTeam"
      name="team"
      text={localized('page_mainArena.changeTeam')}
      width={192}
      onClick="clickBtn"
      data="team"
      pin={{ right: 28, top: 12 }}
    />
    <sprite frame="UI/track" width={290} height={108} pin={{ left: 24, top: 586 }}>
      <prefab is={ChallengeCost} bind="cost" scale={0.88} />
    </sprite>
    <TextButton
      name="match"
      text={localized('page_mainArena.intoMatch')}
      size={42}
      width={390}
      height={108}
      onClick="clickBtn"
      data="match"
      pin={{ right: 26, top: 586 }}
    />
    <prefab
      is={FilterMenu}
      bind="presetMenu"
      name="presetMenu"
      width={300}
      height={76}
      onClick="switchTeamType"
      pin={{ left: 24, top: 10 }}
    />
  </node>
);

const Result = () => (
  <node
    bind="resultPanel"
    pin="fill"
    active={false}
    with={use(Animation, { bind: 'resultAnimation', clips: { initShow } })}
  >
    <Shade opacity={200} onClick="closeScoreChange" />
    <node name="sheet" width={750} height={760}>
      <Ribbon text="" bindLabel="resultHead" width={460} pin={{ top: 0, centerX: 0 }} />
      <label bind="resultPoints" {...onPicture.title} size={72} pin={{ top: 104, centerX: 0 }} />
      <prefab is={ShieldChange} bind="shields" y={-20} />
      <row gap={12} pin={{ top: 580, centerX: 0 }}>
        <label bind="resultRisen" {...onPicture.text} size={32} with={localized('page_mainArena.tittleContent')} />
        <label bind="resultDuan" {...onPicture.title} color={colors.gold} />
        <label {...onPicture.text} size={32} with={localized('page_mainArena.duanwei')} />
      </row>
      <label {...onWood.text} with={localized('page_mainArena.labelContinue')} pin={{ bottom: 20, centerX: 0 }} />
    </node>
  </node>
);

prefab(
  page_mainArena,
  <node pin="fill" block>
    <Panorama room="arena">
      <PlainGround color="#E9CF9C" />
    </Panorama>
    <Showpiece name="panel">
      <sprite frame="UI/stands" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <sprite
        frame="UI/counter"
        tiled
        width={ENDLESS}
        pin={{ top: 790, bottom: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <Sand />
      <PageTitle text={localized('page_mainArena.tittle')} room={340} />
      <Pennant name="rule" icon="UI/arenaRules" text="page_mainArena.rule" right={230} />
      <Pennant name="rank" icon="UI/arenaRanking" text="page_mainArena.labelRank" right={122} />
      <Pennant name="record" icon="UI/arenaRecords" text="page_mainArena.record" right={14} />
      <Footer>
        <WayBack />
        <WoodButton
          name="date"
          text={localized('page_mainArena.duel')}
          width={190}
          onClick="clickBtn"
          data="date"
          pin={{ right: 26, centerY: 0 }}
        />
      </Footer>
    </Showpiece>
    <Beside name="legion" tall={770}>
      <Legion />
    </Beside>
    <Result />
  </node>,
);
