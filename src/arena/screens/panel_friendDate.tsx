import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { type EditBox, type Label, type Node, prefab, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { type Duel, OPEN_ROOM } from '../../net/routes/arena';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { isWide, whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { TallColumn } from '../../widgets/tallColumn';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { arenaMgr } from '../arenaMgr';
import { hasLegion } from '../challenge';
import { DuelCard } from './DuelCard';

const KIND = BATTLETYPE.GATE_BATTLE;
const FIRST_POINTS = 800;
const STEPS = 3;
/** Seconds after which whoever waits asks by himself: the news of his guest may have got lost with the line */
const LONG_WAIT = 30;
/** Seconds in which the two come together, and from how far away */
const MEETING = 0.25;
const AWAY = 420;
/** How the referee holds his flags, in degrees outwards, until the fight begins */
const RAISED = 14;
const DROPPED = 110;

enum DateState {
  main,
  /** The own room is open */
  creatRoom,
  /** A number is typed */
  findRoom,
  /** Both are there, and the fight is about to begin */
  fight,
}

const { main, creatRoom, findRoom, fight } = DateState;

/** Where the own card stands */
const places = {
  [main]: { x: 0, y: 244, scale: 1 },
  [creatRoom]: { x: -180, y: 60, scale: 0.8 },
  [findRoom]: { x: 0, y: 158, scale: 0.8 },
  [fight]: { x: -180, y: 60, scale: 0.8 },
};
/** In wide windows the two stand at the referee's sides. */
const BESIDE = { x: 430, y: 150, scale: 1.15 };

/** Duels with friends: a player opens a room, another joins it by its number, and both see the same battle. */
export class panel_friendDate extends page {
  selfCard!: DuelCard;
  enemyCard!: DuelCard;
  versus!: Node;
  title!: Node;
  nodeBtns!: Node;
  groupNote!: Node;
  sign!: Node;
  roomSign!: Node;
  roomLabel!: Label;
  advice!: Label;
  countNode!: Node;
  countLabel!: Label;
  roomEntry!: Node;
  roomBox!: EditBox;
  friends!: Node;
  /** Blue and red */
  flags: Node[] = [];

  state = main;
  /** Seconds of the present step, and steps done */
  time = 0;
  count = 0;
  battleID = 0;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ContractWar, 'ContractWar', () => {
      // Whoever is elsewhere meets his guest when he comes back.
      if (this.node.active && this.state !== fight) this.receive();
    });
    this.every(LONG_WAIT, () => {
      if (this.node.active && this.state === creatRoom) this.receive();
    });
  }

  /** It lies over the page from which it was opened. */
  protected override tellClosed(): void {
    gameScene.closePanel(this.CLOSE_TYPE);
  }

  override onShow(): void {
    super.onShow();
    const isWaiting = !!dataMgr.getWarData()?.warRoom;
    if (isWaiting) this.receive();
    this.setState(isWaiting ? creatRoom : main);
  }

  clickBtn(_button: unknown, key: 'creatRoom' | 'findRoom' | 'intoRoom'): void {
    const group = dataMgr.getEditTeamsNum(KIND);
    if (key === 'findRoom') this.setState(findRoom);
    else if (!hasLegion()) this.notice('请配置阵容');
    else if (key === 'creatRoom') {
      this.ask(
        (...answer) => serverMgr.createAWarRoom(group, ...answer),
        () => this.setState(creatRoom),
      );
    } else {
      this.ask(
        (...answer) => serverMgr.findWar2Battle(group, this.roomBox.text, ...answer),
        (reply) => this.makeMatch(reply, 'defender'),
        () => this.notice('房间不存在', noticeType.LOG),
      );
    }
  }

  sendRoom(): void {
    this.clickBtn(null, 'intoRoom');
  }

  /** Asks for whoever has joined the own room. Nobody there is no news. */
  private receive(): void {
    serverMgr.receiveWarBattle((reply) => {
      if (this.isValid && this.node.active) this.makeMatch(reply, 'attacker');
    });
  }

  /** @param side on which the opponent fights */
  private makeMatch({ warContractInfo: duel }: { warContractInfo?: Duel }, side: 'attacker' | 'defender'): void {
    const enemy = duel?.[side];
    if (!enemy) {
      this.notice('战斗不存在', noticeType.LOG);
      return;
    }
    arenaMgr.setWarContractInfo(duel);
    this.enemyCard.show(enemy.playerInfo, enemy.warPoint, 'UI/plateRed');
    arenaMgr.fieldSelf(duel.attrackerTeam);
    arenaMgr.fieldOpponent(duel.defenderTeam);
    arenaMgr.beginRounds();
    this.battleID = duel.time;
    this.setState(fight);
  }

  private get isPaired(): boolean {
    return this.state === creatRoom || this.state === fight;
  }

  override onWindow(): void {
    Object.assign(this.selfCard.node, this.isPaired && isWide() ? { ...BESIDE, x: -BESIDE.x } : places[this.state]);
  }

  private setState(state: DateState): void {
    this.state = state;
    this.selfCard.show(dataMgr.getUserInfo()!, dataMgr.getWarData()?.warPoint ?? FIRST_POINTS);
    this.onWindow();
    this.nodeBtns.active = state === main;
    this.groupNote.active = state !== findRoom;
    this.advice.text = this.remark();
    this.title.active = state !== main;
    this.enemyCard.node.active = this.versus.active = this.isPaired;
    this.sign.active = state !== main;
    this.roomSign.active = state === creatRoom;
    this.countNode.active = state === fight;
    this.roomEntry.active = state === findRoom;
    if (state === creatRoom) {
      this.roomLabel.text = `${labelKit.text('page_mainArena.room')}${dataMgr.getWarData()?.warRoom ?? ''}`;
      this.enemyCard.empty();
    } else if (state === findRoom) this.roomBox.text = '';
    else if (state === fight) this.beginCount();
  }

  /** What the spectators say: where somebody waits, until they see who has come. */
  private remark(): string {
    if (this.state === fight) return labelKit.text('page_mainArena.equal');
    return `${labelKit.text('page_mainArena.noRival1')}${OPEN_ROOM}${labelKit.text('page_mainArena.noRival2')}`;
  }

  private beginCount(): void {
    this.time = this.count = 0;
    this.countLabel.text = `${STEPS}`;
    this.flags.forEach((flag, i) => (flag.angle = i ? -RAISED : RAISED));
    const { selfCard, enemyCard, versus, friends } = this;
    for (const { node } of [selfCard, enemyCard]) {
      const { x } = node;
      node.x = x + Math.sign(x) * AWAY;
      tween(node).to(MEETING, { x }, 'quadOut').start();
    }
    Object.assign(versus, { scale: 1.6, opacity: 0 });
    tween(versus)
      .delay(MEETING)
      .to(MEETING, { scale: 1, opacity: 255 }, 'quadIn')
      .call(() => audioMgr.playOneShot('SE018'))
      .start();
    const { y } = friends;
    tween(friends)
      .to(0.12, { y: y + 20 }, 'quadOut')
      .to(0.12, { y }, 'quadIn')
      .start();
  }

  override update(seconds: number): void {
    if (this.state !== fight) return;
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    this.count++;
    audioMgr.playOneShot('SE047');
    if (this.count > STEPS) this.startBattle();
    else this.countLabel.text = `${STEPS - this.count}`;
    if (this.count === STEPS) this.dropFlags();
  }

  private dropFlags(): void {
    this.flags.forEach((flag, i) => {
      tween(flag)
        .to(0.2, { angle: i ? -DROPPED : DROPPED }, 'quadIn')
        .start();
    });
  }

  private startBattle(): void {
    this.state = main;
    gameScene.closeAllPagePanel();
    gameScene.intoBattle({ randomSeed: this.battleID, battleType: BATTLETYPE.CONTRACT_BATTLE });
  }

  override closeClick(): void {
    if (this.state === main) super.closeClick();
    else if (this.state !== fight) {
      if (this.state === creatRoom) serverMgr.closeAWarRoom(dataMgr.getWarData()!.warRoom!);
      this.setState(main);
    }
  }
}

/** The referee's hand holds it by its pole. */
const Flag = ({ frame, side }: { frame: string; side: number }) => (
  <sprite
    bindNode="flags"
    frame={frame}
    anchorX={15 / 130}
    anchorY={68 / 300}
    x={side * 286}
    y={60}
    scaleX={side}
    angle={-side * RAISED}
  />
);

prefab(
  panel_friendDate,
  <node pin="fill" block>
    <PlainGround color="#2F4F7F" />
    <sprite
      opaque
      frame="room/duel"
      tiled
      width={9600}
      height={1334}
      pin={{ top: 0, centerX: 0 }}
      active={false}
      with={whenWide({ active: true })}
    />
    <TallColumn name="panel">
      <sprite frame="UI/corner" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <node width={900} height={960} scale={0.86} pin={{ top: 130, centerX: 0 }}>
        <Flag frame="UI/flagBlue" side={-1} />
        <Flag frame="UI/flagRed" side={1} />
        <sprite frame="UI/referee" />
      </node>
      <node bind="title" pin={{ top: 28, centerX: 0 }}>
        <Ribbon text={localized('page_mainArena.duel')} width={370} height={78} y={-39} />
      </node>
      <node pin={{ top: 995, centerX: 0 }}>
        <prefab is={DuelCard} bind="selfCard" />
        <prefab is={DuelCard} bind="enemyCard" x={180} y={60} scale={0.8} with={whenWide(BESIDE)} />
        <sprite bindNode="versus" frame="UI/versus" y={70} />
      </node>
      <row bind="nodeBtns" gap={30} pin={{ top: 1040, centerX: 0 }}>
        <TextButton
          name="creatRoom"
          text={localized('page_mainArena.createRoom')}
          width={320}
          height={104}
          size={40}
          onClick="clickBtn"
          data="creatRoom"
        />
        <WoodButton
          name="findRoom"
          text={localized('page_mainArena.joinRoom')}
          width={320}
          height={104}
          size={36}
          onClick="clickBtn"
          data="findRoom"
        />
      </row>
      <node bind="sign" width={560} height={170} pin={{ top: 1176, centerX: 0 }}>
        <node bind="countNode" pin="fill">
          <sprite frame="UI/count" />
          <label bind="countLabel" {...onPicture.title} size={96} x={-190} y={2} />
          <label
            {...onPicture.title}
            size={40}
            width={330}
            height={60}
            overflow="shrink"
            with={localized('page_mainArena.countdown')}
            x={66}
          />
        </node>
        <sprite bindNode="roomSign" frame="UI/roomSign" width={520} height={150}>
          <label bind="roomLabel" {...onPicture.title} size={50} y={26} />
          <label {...onPicture.text} size={32} with={localized('page_mainArena.waiting')} y={-36} />
        </sprite>
        <node bind="roomEntry" pin="fill" onSend="sendRoom">
          <sprite frame="UI/roomSign" width={520} height={130} y={40} />
          <edit
            bind="roomBox"
            name="roomBox"
            frame="UI/edit"
            focusFrame="UI/editFocus"
            width={420}
            height={84}
            size={40}
            ink={colors.ink}
            maxLength={12}
            y={40}
          />
          <TextButton
            name="intoRoom"
            text={localized('page_mainArena.joinRoom')}
            width={320}
            height={96}
            size={38}
            onClick="clickBtn"
            data="intoRoom"
            y={-84}
          />
        </node>
      </node>
      <node bind="groupNote" width={620} height={70} pin={{ bottom: 214, centerX: 0 }}>
        <sprite frame="UI/bubble" width={620} height={66}>
          <label {...onSheet.text} bind="advice" width={590} height={40} overflow="shrink" />
        </sprite>
        <sprite frame="UI/bubbleTip" y={-38} x={-60} />
      </node>
      <sprite bindNode="friends" frame="UI/audience" pin={{ bottom: 96, centerX: 0 }} />
      <Footer>
        <WayBack />
      </Footer>
    </TallColumn>
  </node>,
);
