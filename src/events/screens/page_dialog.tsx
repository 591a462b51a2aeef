import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { SEEDTYPE } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { Stage } from '../../core/store/factionRows';
import { toolMgr } from '../../core/toolMgr';
import { type Node, prefab, type ScrollView, type Sprite, stage, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { CODES, codeExplain } from '../../net/codes';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { guideMgr } from '../../shell/guideMgr';
import { Backdrop } from '../../widgets/backdrop';
import { fill, takeCell } from '../../widgets/cells';
import type { Ground } from '../../widgets/ground';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { isWide, whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton } from '../../widgets/textButton';
import { ASIDE, BATTLE, branchAt, CHANCE, CHOICE, findReward, NPC, type PlayedEvent, RESULT } from '../eventPaths';
import { isTold } from '../favours';
import { TalkState } from '../typing';
import { AnswerButton } from './AnswerButton';
import { EventResult, type Granted } from './EventResult';
import { FavourBar } from './FavourBar';
import { item_characterTalk, type Line, type Who } from './item_characterTalk';
import { Speaker } from './Speaker';

/** What an event is played with; after its battle the page goes on where it was. */
type DialogData =
  | {
      eventID: number | string;
      /** Its place on the board of the main screen */
      eventIndex: number;
      eventInof: PlayedEvent;
      eventState: 'common' | 'static';
      /** Called at the end, in place of all that usually follows */
      callBack?: () => void;
      battleBack?: false;
    }
  | { battleBack: true; battleIsWin: boolean };

type Answer = [text: string, next: number];

/** What the server has made of a result */
interface Settled extends Granted {
  twoLevelEvents?: Record<string, number>;
}

/** The shelf with the answers, which sinks while others talk */
const SHELF = 444;
const MOVE_TIME = 0.5;
/** Seconds in which a speaker comes, and in which his bubble grows */
const SLIDE_TIME = 1;
const BUBBLE_TIME = 0.2;
/** Seconds in which the answers that weren't chosen fade */
const FADE = 0.15;
/**
 * How far below the window's edge the lines begin, under the factions or without any. On a tall phone one line then fits
 * over the bubble, and no shadow of the face before it.
 */
const LIST_HEAD = { factions: 154, nobody: 60 };
/** How far above the foot they end: over a speaker with his bubble, over a silent one, or over the shelf alone */
const LIST_FOOT = { bubble: 1414, portrait: 1180, shelf: SHELF + 24 };

/** Plays an event: people talk, the player answers, fights and is rewarded. */
export class page_dialog extends page {
  /** Hurries whoever talks */
  clickNode!: Node;
  background!: Sprite;
  lands: Ground[] = [];
  speaker!: Speaker;
  upBg!: Node;
  talkColumn!: Node;
  parentCharacter!: ScrollView;
  talks!: Node;
  panel_down!: Node;
  pull!: Node;
  answerView!: ScrollView;
  answers!: Node;
  faded!: Node;
  resultBtn!: Node;
  battleBtn!: Node;
  result!: EventResult;

  eventID: number | string = '';
  eventIndex = 0;
  eventInof!: PlayedEvent;
  eventState: 'common' | 'static' = 'common';
  callBack?: () => void;

  private stageIndex = 0;
  /** The line that is being said */
  private line: item_characterTalk | null = null;
  /** The line that stands in the bubble, and in the list only afterwards */
  private spoken: item_characterTalk | null = null;
  /** The player was in a hurry: the next line comes without ceremony. */
  private isHurried = false;
  private hasPortrait = false;
  private isRaised = false;
  /** There is nothing left but to close the page. */
  private isOver = false;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.Dialog, 'talkOver', (line) => this.goTo(line.at(-1)));
    for (const node of [this.clickNode, this.speaker.bubble]) node.onTouch({ start: () => this.clickSetTalk() });
    // A finger that scrolls takes the touch away before it ends.
    this.parentCharacter.node.onTouch({ first: true, end: () => this.clickSetTalk() });
    this.result.closed = () => this.closeClick();
  }

  override onShow(data: DialogData): void {
    super.onShow();
    if (data.battleBack) {
      this.goOnAfterBattle(data.battleIsWin);
      return;
    }
    const { eventID, eventIndex, eventInof, eventState, callBack } = data;
    Object.assign(this, { eventID, eventIndex, eventInof, eventState, callBack });
    this.open();
  }

  override update(seconds: number): void {
    this.fitList();
    if (!this.line) return;
    this.speaker.updateParent(seconds);
    this.line.updateParent(seconds);
  }

  private open(): void {
    Object.assign(this, { line: null, spoken: null, isHurried: false, hasPortrait: false, isOver: false });
    this.result.hide();
    this.hideButtons();
    resMgr.recoverNodeChildern(this.talks);
    this.speaker.clear();
    this.movePanel(false);
    this.background.frame = `UI/${this.eventInof.eventBg}`;
    for (const part of this.lands) part.land = this.eventInof.eventBg;
    this.showFactions();
    this.goTo(0);
  }

  /** How the factions stand to the player whose people will speak. Those who belong to none keep it to themselves. */
  private showFactions(): void {
    const people = this.eventInof.Stages.flatMap((stage) => (stage[0] === NPC ? stage[1] : []));
    const factions = new Set(people.map((person) => cfgMgr.getData('NPC')[person]!.Organize));
    const shown = factions.has('null') ? [] : [...factions].filter(isTold);
    this.upBg.active = shown.length > 0;
    fill(this.upBg, FavourBar, shown, (bar, faction) => bar.init(faction));
  }

  // From step to step

  private goTo(step: unknown): void {
    this.stageIndex = Number(step);
    this.talkHandle();
  }

  private get stage(): Stage | undefined {
    return this.eventInof.Stages[this.stageIndex];
  }

  talkHandle(): void {
    const { stage } = this;
    switch (stage?.[0]) {
      case ASIDE:
        this.say('aside', stage);
        break;
      case NPC:
        this.speak(stage);
        break;
      case CHOICE:
        this.showAnswers(stage.slice(1) as number[]);
        break;
      case CHANCE: {
        const next = branchAt(stage.slice(1) as string[], toolMgr.seededRandom(SEEDTYPE.defult)!);
        if (next === undefined) this.fail();
        else this.goTo(next);
        break;
      }
      case RESULT:
        this.offer(this.resultBtn);
        break;
      case BATTLE:
        this.offer(this.battleBtn);
        break;
      default:
        this.fail();
    }
  }

  /** There is no way on: the player must not be kept here. */
  private fail(): void {
    console.error('对话出错', this.eventID, this.stageIndex);
    this.notice('对话出错');
    this.finish();
  }

  // Lines

  private speak(stage: Extract<Stage, [typeof NPC, ...unknown[]]>): void {
    const [, id, text] = stage;
    const { Stages } = this.eventInof;
    const before = Stages[this.stageIndex - 1];
    const idBefore = Number(before?.[1]);
    const person = cfgMgr.getData('NPC')[id]!;
    const isNew = !before || (!!person.dialogPic && person.dialogPic !== `${idBefore}_1`);
    const isAfterPause = !!before && [ASIDE, CHOICE, RESULT].includes(before[0]);
    const isFirst = isNew && !this.hasPortrait;
    if (isNew) this.hasPortrait = true;

    const isSliding = isFirst || (isNew && !isAfterPause);
    const slideTime = isSliding && !this.isHurried ? SLIDE_TIME : 0;
    const bubbleTime = isNew && !this.isHurried ? BUBBLE_TIME : 0;
    this.speaker.present(person, text, slideTime, bubbleTime);
    const hasHead = id !== idBefore || isFirst || this.stageIndex === Stages.length - 1;
    this.say('npc', stage, bubbleTime, slideTime, hasHead);
  }

  private say(who: Who, line: Line, bubbleTime = 0, slideTime = 0, hasHead = true): void {
    // What stands in the bubble needn't be read twice. It joins the list when others go on.
    if (who !== 'player') {
      if (this.spoken) this.spoken.node.active = true;
      this.spoken = null;
    }
    if (who === 'aside') this.speaker.hideBubble();
    const cell = takeCell(item_characterTalk, this.talks);
    cell.node.active = who !== 'npc';
    if (who === 'npc') this.spoken = cell;
    this.line = cell;
    this.isHurried = false;
    cell.init(who, line, bubbleTime, slideTime, hasHead);
    this.fitList();
    this.parentCharacter.scrollToEnd(0.3);
  }

  /** The player has read enough of this line. */
  private clickSetTalk(): void {
    if (!this.line) return;
    audioMgr.playOneShot('SE047');
    this.line.setTalkOver();
    if (this.line.who === 'aside') return;
    this.isHurried = true;
    this.speaker.showAll();
    if (this.line.who === 'player' && !this.isRaised) this.movePanel(true);
  }

  // What the player does

  private showAnswers(ids: number[]): void {
    const { eventInof } = this;
    const rows = ids.flatMap((id) => [eventInof.Choices[id]].filter((row) => row !== undefined));
    if (rows.length === 0) {
      this.fail();
      return;
    }
    const isTight = rows.length > 3;
    fill(this.answers, AnswerButton, rows, (cell, row) => {
      const favo = rows.length > 1 ? findReward(eventInof, row[1])?.favo : undefined;
      cell.node.height = isTight ? 88 : 112;
      cell.init(row[0], favo, () => this.clickChooseTalk(row, cell.node));
    });
    this.answerView.scrollToStart();
    this.offer(this.answerView.node);
  }

  clickChooseTalk(answer: Answer, chosen?: Node): void {
    if (!this.clickEnable) return;
    this.fadeAnswers(chosen);
    this.hideButtons();
    this.say('player', answer);
  }

  /** The talk goes on at once; pictures of the answers stay behind for a moment, that of the chosen one the longest. */
  private fadeAnswers(chosen?: Node): void {
    for (const button of this.answers.children) {
      const picture = button.clone();
      picture.name = 'faded';
      picture.parent = this.faded;
      picture.worldPosition = button.worldPosition;
      const isChosen = button === chosen;
      tween(picture)
        .to(FADE, isChosen ? { scale: 0.96 } : { opacity: 0 })
        .to(isChosen ? FADE : 0, { opacity: 0 })
        .call(() => picture.destroy())
        .start();
    }
  }

  /** Waits for the player, with the shelf up. */
  private offer(buttons: Node): void {
    this.line = null;
    this.speaker.showAll();
    this.hideButtons();
    buttons.active = true;
    if (!this.isRaised) this.raisePanel();
  }

  private hideButtons(): void {
    for (const node of [this.answerView.node, this.resultBtn, this.battleBtn]) node.active = false;
  }

  clickIntoBattle(): void {
    const { stage } = this;
    if (this.clickEnable && stage?.[0] === BATTLE) {
      this.openPanel('panel_challenge', { intoPage: 'dialog', gateNum: stage[1] });
    }
  }

  private goOnAfterBattle(isWin: boolean): void {
    const { stage } = this;
    this.hideButtons();
    if (stage?.[0] === BATTLE) this.goTo(this.eventInof.Event[isWin ? stage[2] : stage[3]]);
    else this.fail();
  }

  // The end

  clickResult(): void {
    const { stage, eventID, eventIndex, eventState, eventInof } = this;
    if (!this.clickEnable) {
      this.notice('请稍后再试', noticeType.LOG);
      return;
    }
    // A finger that came down while the server was still asked lets go over the result.
    if (stage?.[0] !== RESULT || this.isOver) return;
    const award = stage[1];
    if (eventState === 'static' && Object.keys(eventInof.Awards).length === 0) {
      this.finish();
      return;
    }
    this.ask<{ report: Settled; newNpc?: string | null }>(
      (...answer) =>
        eventState === 'common'
          ? serverMgr.doEvent(eventID, eventIndex, award, ...answer)
          : serverMgr.doStaticEvent(eventID, award, ...answer),
      ({ report, newNpc }) => {
        this.isOver = true;
        this.tellGreatEvent(report.twoLevelEvents);
        this.result.show(eventInof.Awards[award] ?? {}, report, newNpc);
      },
      ({ code } = {}) => {
        this.notice(code === CODES.ERROR_HEROBAG_NOT_ENOUGH ? codeExplain(code) : '事件结算失败');
        this.finish();
      },
    );
  }

  /** Whether the faction's great event has moved on. */
  private tellGreatEvent(steps?: Record<string, number>): void {
    const { Force, GSID } = this.eventInof;
    const step = Force && steps?.[Force];
    if (typeof step !== 'number') return;
    this.notice(GSID < step ? '大事件进度增加！' : step > 0 ? '大事件进度减少！' : '退出大事件！');
  }

  /** Closes the page at the event's end. While the event goes on, in a battle, the page only hides. */
  override closeClick(): void {
    if (!this.isOver) super.closeClick();
    else if (this.clickEnable) {
      this.result.flyRewards();
      this.finish();
    }
  }

  /** Whatever waited for the event goes on, once. */
  private finish(): void {
    this.isOver = false;
    this.line = null;
    super.closeClick();
    gameScene.initEventNode();
    if (this.callBack) {
      this.callBack();
      return;
    }
    // Announcements go on with the rest when they close.
    if (!dataMgr.judgeTeamChange() && !guideMgr.judgeStartGuide()) gameScene.loginStepCallBack();
  }

  // The shelf, and the room that is left for the lines

  clickMovePanel(): void {
    if (this.clickEnable && this.speaker.state !== TalkState.Talking) this.movePanel(!this.isRaised);
  }

  private raisePanel(): void {
    this.setClickEnable(false);
    this.movePanel(true, MOVE_TIME);
    this.after(MOVE_TIME, () => this.setClickEnable(true));
  }

  override onWindow(): void {
    this.movePanel(this.isRaised);
  }

  /** Whoever speaks stands behind the shelf, and sinks with it. In wide windows he stands beside it. */
  private movePanel(isRaised: boolean, seconds = 0): void {
    this.isRaised = isRaised;
    this.pull.scaleY = isRaised ? 1 : -1;
    for (const [node, y] of [
      [this.panel_down, isRaised ? 0 : -SHELF],
      [this.speaker.node, isRaised && !isWide() ? 0 : -SHELF],
      [this.pull, isRaised ? SHELF - 28 : 30],
    ] as const) {
      stopTweens(node);
      if (seconds > 0) tween(node).to(seconds, { y }, 'smooth').start();
      else node.y = y;
    }
    this.fitList();
  }

  private fitList(): void {
    const { talkColumn, parentCharacter, speaker } = this;
    const view = parentCharacter.node;
    const isBeside = isWide();
    const head = this.upBg.active && !isBeside ? LIST_HEAD.factions : LIST_HEAD.nobody;
    const over = isBeside || !speaker.portrait.frame ? 'shelf' : speaker.bubble.active ? 'bubble' : 'portrait';
    const y = LIST_FOOT[over] + this.panel_down.y;
    const height = talkColumn.height - head - y;
    if (view.y === y && view.height === height) return;
    Object.assign(view, { y, height });
    parentCharacter.scrollToEnd();
  }
}

const onShelf = { width: 420, height: 110, size: 42, y: 210 } as const;

prefab(
  page_dialog,
  <node pin="fill" block>
    <node name="panel" pin="fill">
      <sprite frame="UI/shade" pin="fill" />
      <Panorama bind="lands">
        <Backdrop bind="background" />
      </Panorama>
      <node bind="clickNode" pin="fill" />
      <Showpiece>
        <node pin={{ bottom: 0, centerX: 0 }} with={whenWide({ scale: 1.1 })}>
          <prefab is={Speaker} bind="speaker" />
        </node>
        <row bind="upBg" gap={14} pin={{ left: 24, top: 56 }} />
      </Showpiece>
      <Beside bind="talkColumn" tall={stage.design.height}>
        <node pin={{ bottom: 0, centerX: 0 }}>
          <scroll bind="parentCharacter" width={710} anchorY={0}>
            <column bind="talks" gap={8} />
          </scroll>
          <node bind="panel_down">
            <sprite
              frame="UI/counter"
              tiled
              width={5250}
              height={SHELF}
              anchorY={0}
              with={whenWide({ frame: 'UI/tray', tiled: false, width: 790 })}
              block
            >
              <sprite frame="UI/rail" pin={{ left: 0, right: 0, top: 0 }} with={whenWide({ active: false })} />
            </sprite>
            <scroll bind="answerView" width={720} height={380} y={190}>
              <column bind="answers" gap={10} />
            </scroll>
            <mask bind="faded" width={720} height={380} y={190} deaf />
            <TextButton
              {...onShelf}
              bindNode="resultBtn"
              text={localized('page_dialog.talkDIan')}
              onClick="clickResult"
            />
            <TextButton
              {...onShelf}
              bindNode="battleBtn"
              text={localized('page_dialog.talkBattle')}
              onClick="clickIntoBattle"
            />
          </node>
          <sprite bindNode="pull" frame="UI/pull" reach={20} onClick="clickMovePanel" />
        </node>
      </Beside>
      <prefab is={EventResult} bind="result" />
    </node>
  </node>,
);
