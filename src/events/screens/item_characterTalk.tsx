import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import type { Stage } from '../../core/store/factionRows';
import { Component, type Label, type Node, prefab, Sprite } from '../../engine';
import { colors } from '../../widgets/colors';
import { TalkState, Typing, thinkingTime } from '../typing';

declare module '../../core/eventMgr' {
  interface Events {
    'Dialog.talkOver': Line;
  }
}

export type Who = 'player' | 'npc' | 'aside';
/** A line of a dialogue, or an answer; the last thing in it is the step that follows. */
export type Line = Stage | [text: string, next: number];

const TEXT_SIZE = 25;
const LINE_HEIGHT = 34;
const looks = {
  player: { frame: 'UI/playerBg', ink: colors.cream, align: 'left', place: 'end', mostWidth: 475 },
  npc: { frame: 'UI/npcBg', ink: colors.ink, align: 'left', place: 'start', mostWidth: 560 },
  aside: { frame: 'UI/caption', ink: colors.ink, align: 'center', place: 'center', mostWidth: 663 },
} as const;

/** Where the text stands in a line of each speaker */
const textIn = { player: 0, npc: 2, aside: 1 };

/** One line of a dialogue. It writes itself, and then tells that the next may follow. */
export class item_characterTalk extends Component {
  box!: Node;
  label!: Label;
  nameLabel!: Label;
  headNode!: Node;
  head!: Sprite;

  who: Who = 'aside';
  private line!: Line;
  private readonly typing = new Typing();

  /**
   * Shows a line, and its speaker's face if he hasn't just spoken. Before others speak they think, for as long as they
   * need to come and to open their mouths.
   */
  init(who: Who, line: Line, bubbleTime = 0, portraitTime = 0, hasHead = true): void {
    this.cancelCalls();
    this.who = who;
    this.line = line;
    const text = String(line[textIn[who]]);
    const { frame, ink, align, place, mostWidth } = looks[who];
    this.box.getComponent(Sprite)!.frame = frame;
    this.node.layout!.align = place;
    this.label.align = align;
    Object.assign(this.label.node, { color: ink, width: Math.min(mostWidth, TEXT_SIZE * text.length + 2) });
    this.showHead(who === 'npc' && hasHead ? Number(line[1]) : 0);

    this.typing.begin(text, who === 'aside');
    this.typing.state = TalkState.Talking;
    if (who === 'npc') {
      this.typing.state = TalkState.Thinking;
      this.after(thinkingTime(text) + bubbleTime + portraitTime, () => {
        this.typing.state = TalkState.Talking;
      });
    }
    this.showText();
  }

  private showHead(id: number): void {
    this.headNode.active = this.nameLabel.node.active = id > 0;
    if (id === 0) return;
    this.nameLabel.text = cfgMgr.getData('NPC')[id]!.Name;
    this.head.frame = resMgr.getHeroSpriteFrame(`head${id}`) ?? `force/${id}`;
  }

  /** One step of writing, by the page that waits for the line. */
  updateParent(seconds: number): void {
    if (this.typing.state !== TalkState.Talking) return;
    this.typing.step(seconds);
    this.showText();
    if (this.typing.isOver) this.nextStage();
  }

  /** Somebody is in a hurry: all of it shows at once. */
  setTalkOver(): void {
    if (this.who !== 'aside') this.showAllLabel();
  }

  showAllLabel(): void {
    this.typing.showAll();
    this.showText();
  }

  nextStage(): void {
    this.typing.state = TalkState.TalkOver;
    eventMgr.dispatchEvent(EventType.Dialog, 'talkOver', this.line);
  }

  private showText(): void {
    this.typing.show(this.label);
  }
}

prefab(
  item_characterTalk,
  <row width={700} gap={10}>
    <node bind="headNode" width={76} height={76}>
      <sprite frame="UI/diban1" width={100} height={100} />
      <sprite bind="head" width={64} height={64} />
    </node>
    <column bind="box" frame="UI/caption" cross="start" gap={2} padding={[18, 10, 18, 12]}>
      <label bind="nameLabel" size={22} bold color={colors.faded} />
      <label bind="label" size={TEXT_SIZE} lineHeight={LINE_HEIGHT} valign="top" overflow="wrap" />
    </column>
  </row>,
);
