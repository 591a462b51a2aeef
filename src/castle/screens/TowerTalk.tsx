import { cfgMgr } from '../../core/cfgMgr';
import { SEEDTYPE } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import type { Stage, TalkRow } from '../../core/store/factionRows';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, pictures, prefab, type Sprite } from '../../engine';
import { ASIDE, branchAt, CHANCE, CHOICE, NPC, RESULT } from '../../events/eventPaths';
import { AnswerButton } from '../../events/screens/AnswerButton';
import { TalkState, Typing } from '../../events/typing';
import { localized } from '../../i18n/localizedLabel';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { isWide, whenWide } from '../../widgets/place';
import { fadeIn } from '../../widgets/popIn';
import { Ribbon } from '../../widgets/ribbon';
import { TextButton } from '../../widgets/textButton';

type Answer = TalkRow['Choices'][string];

/** Whom the teams meet in a room of the tower, and what comes of it. */
export class TowerTalk extends Component {
  label_asideTalk!: Label;
  /** What was told before somebody spoke; few read it in the time that it takes to write */
  told!: Label;
  node_talkBg!: Node;
  label_talk!: Label;
  talkHead!: Sprite;
  nameBg!: Node;
  talkName!: Label;
  shelf!: Node;
  chooseBg!: Node;
  resultbtn!: Node;
  /** The talk has come to a result, and the player has seen it. */
  over = (_talk: TalkRow, _result: number): void => {};

  eventInof!: TalkRow;
  talkIndex = 0;
  /** The stage that is played, or the answer that was given */
  nowStage: Stage | Answer | undefined;
  private readonly typing = new Typing();
  private speaks: Label | null = null;

  play(talk: number): void {
    this.node.active = true;
    fadeIn(this.node);
    this.wait(null);
    this.eventInof = cfgMgr.getData('Talk')[talk]!;
    this.label_asideTalk.text = this.told.text = '';
    this.goTo(0);
  }

  private goTo(index: unknown): void {
    this.typing.state = TalkState.TalkOver;
    this.talkIndex = Number(index);
    this.talkHandle();
  }

  talkHandle(): void {
    const stage = this.eventInof.Stages[this.talkIndex];
    this.nowStage = stage;
    switch (stage?.[0]) {
      case ASIDE:
        this.tell(stage[1]);
        break;
      case NPC:
        this.speak(stage[1], stage[2]);
        break;
      case CHOICE:
        this.offer(stage.slice(1) as number[]);
        break;
      case RESULT:
        this.wait(this.resultbtn);
        break;
      case CHANCE: {
        const next = branchAt(stage.slice(1) as string[], toolMgr.seededRandom(SEEDTYPE.defult));
        this.goTo(next ?? 0);
        break;
      }
      default:
        console.error('对话出错', this.eventInof.GSID, this.talkIndex);
    }
  }

  // Lines

  private tell(text: string): void {
    if (!this.eventInof.Stages[this.talkIndex - 1]) this.label_talk.text = '';
    this.told.text = '';
    for (const node of [this.node_talkBg, this.talkHead.node, this.nameBg]) node.active = false;
    this.say(this.label_asideTalk, text);
  }

  private speak(person: number, text: string): void {
    for (const node of [this.node_talkBg, this.talkHead.node, this.nameBg]) node.active = true;
    if (this.label_asideTalk.text) this.told.text = this.label_asideTalk.text;
    this.label_asideTalk.text = '';
    this.talkName.text = cfgMgr.getData('NPC')[person]!.Name;
    const portrait = `force/${person}`;
    this.talkHead.frame = pictures.find(portrait) ? portrait : resMgr.getHeroSpriteFrame(`hero${person}`);
    this.say(this.label_talk, text);
  }

  private say(label: Label, text: string): void {
    this.wait(null);
    this.speaks = label;
    label.text = '';
    this.typing.begin(text);
    this.typing.state = TalkState.Talking;
  }

  override update(seconds: number): void {
    if (this.typing.state !== TalkState.Talking) return;
    this.typing.step(seconds);
    this.typing.show(this.speaks!);
    if (this.typing.isOver) this.goTo(this.nowStage!.at(-1));
  }

  /** The player has read enough of this line. */
  showALLTalk(): void {
    if (this.typing.state === TalkState.Talking) this.typing.showAll();
  }

  // What the player does

  /** Brings the shelf with what he is to tap, or takes it away. In wide windows whoever speaks sits behind it. */
  private wait(buttons: Node | null): void {
    for (const node of [this.chooseBg, this.resultbtn]) node.active = node === buttons;
    this.shelf.active = !!buttons || (isWide() && this.talkHead.node.active);
  }

  private offer(ids: number[]): void {
    this.wait(this.chooseBg);
    const answers = ids.map((id) => this.eventInof.Choices[id]!);
    fill(this.chooseBg, AnswerButton, answers, (cell, answer) =>
      cell.init(answer[0], undefined, () => this.clickChooseTalk(answer)),
    );
  }

  clickChooseTalk(answer: Answer): void {
    this.nowStage = answer;
    this.goTo(answer.at(-1));
  }

  clickResult(): void {
    const stage = this.eventInof.Stages[this.talkIndex];
    if (stage?.[0] === RESULT) this.over(this.eventInof, stage.at(-1)!);
  }
}

/** Beside the small map */
const aside = { size: 30, lineHeight: 42, color: colors.cream, width: 490, height: 100, overflow: 'shrink' } as const;
/** Of the shelf with the answers, which covers the teams */
const SHELF = 380;

prefab(
  TowerTalk,
  <node width={750} block onClick="showALLTalk">
    <sprite
      frame="UI/shade"
      opacity={215}
      pin={{ left: -2000, right: -2000, top: -300, bottom: SHELF }}
      with={whenWide({ bottom: -300, opacity: 170 })}
    />
    <sprite
      bind="talkHead"
      width={640}
      height={640}
      pin={{ centerX: 0, bottom: SHELF }}
      with={whenWide({ bottom: SHELF - 16 })}
    />
    <label bind="told" {...aside} opacity={170} pin={{ top: 24, left: 24 }} />
    <label bind="label_asideTalk" {...aside} pin={{ top: 24, left: 24 }} />
    <node bind="node_talkBg" width={680} height={170} pin={{ top: 176, centerX: 0 }}>
      <sprite frame="UI/bubble" width={680} height={170} />
      <sprite frame="UI/bubbleTip" width={60} height={50} x={-20} y={-106} />
      <label
        bind="label_talk"
        size={32}
        lineHeight={44}
        bold
        color={colors.ink}
        width={620}
        height={130}
        overflow="shrink"
        y={-6}
      />
    </node>
    <Ribbon bindNode="nameBg" bindLabel="talkName" text="" width={264} height={58} pin={{ top: 142, left: 50 }} />
    <sprite
      bindNode="shelf"
      frame="UI/counter"
      tiled
      height={SHELF}
      pin={{ left: -2000, right: -2000, bottom: 0 }}
      with={whenWide({ frame: 'UI/tray', tiled: false, left: 0, right: 0 })}
      block
    >
      <sprite frame="UI/rail" tiled pin={{ left: 0, right: 0, top: -6 }} with={whenWide({ active: false })} />
      <column bind="chooseBg" gap={8} />
      <TextButton
        bindNode="resultbtn"
        text={localized('Login.contern')}
        width={340}
        height={100}
        size={38}
        onClick="clickResult"
      />
    </sprite>
  </node>,
);
