import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  type Hole,
  hole,
  inRect,
  type Label,
  type Node,
  prefab,
  type Rect,
  type Sprite,
  stage,
  stopTweens,
  type Touch,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { isWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { gameScene } from '../gameScene';
import type { StepRow } from '../guideRows';

/** Bubbles left of here have their tail on the other side. */
const MIRRORED = -22;
const BUBBLE = { width: 600, height: 200 };
/** How his words are written, and how long a line may be at most to be large */
const large = { size: 30, lineHeight: 44 };
const small = { size: 26, lineHeight: 36 };
const MOST_LARGE = 106;
/** How high he stands with his bubble, and around them */
const SPEAKER = 440;
const MARGIN = 40;

/** One step of a tutorial: somebody speaks, and only what he points at can be touched. */
export class panel_guide extends panel {
  block!: Sprite;
  kuangNode!: Node;
  shineNode!: Node;
  talkNode!: Node;
  talkBg!: Node;
  nameLabel!: Label;
  talkLabel!: Label;
  /** Any tap goes on now. */
  next!: Node;
  heroIcon!: Sprite;
  private stepData!: StepRow;
  /** What he says, in the player's language */
  private words: string[] = [];
  private readonly hole: Hole = hole({ x: 0, y: 0, width: 0, height: 0 });

  private inTalk = false;
  private talkIndex = 0;
  private strIndex = 0;
  private time = 0;
  /** Seconds until the hole is shown */
  private placeTime = 0;

  override onLoad(): void {
    super.onLoad();
    this.block.effect = this.hole;
    this.block.node.onTouch({
      start: (touch) => this.touchStart(touch),
      move: (touch) => {
        if (!this.inTalk && this.stepData.Scroll) touch.pass();
      },
      end: (touch) => {
        if (!this.inTalk && this.stepData.StepType && this.isInHole(touch)) touch.pass();
      },
    });
  }

  override onShow({ stepData }: { stepData: StepRow | 'over' }): void {
    super.onShow();
    stopTweens(this.shineNode);
    this.shineNode.active = this.kuangNode.active = false;
    if (stepData === 'over') {
      this.closeClick();
      gameScene.closeClickBlock();
      return;
    }
    this.stepData = stepData;
    this.startTalk();
    this.placeSpeaker();
    this.placeTime = 0.1;
    this.after(0.3, () => gameScene.closeClickBlock());
  }

  override update(seconds: number): void {
    this.placeTime -= seconds;
    if (this.placeTime <= 0) this.setHole();
    if (this.inTalk) this.type(seconds);
    this.next.active = !this.inTalk && !this.stepData.StepType;
  }

  /** What he is saying now */
  private get line(): string {
    return this.words[this.talkIndex] ?? '';
  }

  private type(seconds: number): void {
    const { words, line } = this;
    if (this.strIndex > line.length) {
      this.strIndex = 0;
      this.inTalk = ++this.talkIndex < words.length;
      if (this.inTalk) this.talkLabel.text = '';
      return;
    }
    this.time += seconds;
    if (this.time < Constant.ShowLabelInteralTime) return;
    this.time -= Constant.ShowLabelInteralTime;
    this.strIndex++;
    this.write();
  }

  /** Shows as many letters as he has said; a long line is small from its first one on. */
  private write(): void {
    const look = toolMgr.textWidth(this.line) > MOST_LARGE ? small : large;
    Object.assign(this.talkLabel, look).write(this.line, this.strIndex);
  }

  /** Words that stand there already, as after a step with the same, aren't typed again. */
  private startTalk(): void {
    this.words = this.stepData.GuidingWord.map((line) => languageMgr.translate(line));
    this.inTalk = this.talkLabel.text !== this.words[0];
    this.talkIndex = 0;
    this.strIndex = 0;
    this.time = 0;
  }

  private placeSpeaker(): void {
    const { IconId, IntroPanelPos, heroPos } = this.stepData;
    const hero = cfgMgr.getData('Heroes')[IconId];
    this.heroIcon.frame = hero ? `hero/hero${IconId}` : `force/${IconId}`;
    this.nameLabel.text = languageMgr.translate((hero ?? cfgMgr.getData('NPC')[IconId])?.Name ?? '');
    this.talkNode.position = { x: IntroPanelPos[0], y: IntroPanelPos[1] };
    this.talkBg.scaleX = IntroPanelPos[0] < MIRRORED ? -1 : 1;
    this.heroIcon.node.position = { x: heroPos[0], y: heroPos[1] };
    this.heroIcon.node.scaleX = heroPos[2] ?? 1;
  }

  /** Leaves out the control that the step is about, wherever it has come to. */
  private setHole(): void {
    const { Path, MaskPos = [0, 0], MaskSize = [0, 0], DynamicEffect } = this.stepData;
    const target = Path ? findShown(stage.scene, Path.split('/')) : null;
    const rect = target
      ? this.rectOf(target)
      : { x: MaskPos[0], y: MaskPos[1], width: MaskSize[0], height: MaskSize[1] };
    Object.assign(this.hole.rect, rect);
    if (target) this.stepAside(rect);
    Object.assign(this.kuangNode, rect, { active: rect.width > 0 });
    Object.assign(this.shineNode, rect);
    if (target && DynamicEffect && !this.shineNode.active) this.pulse();
  }

  /** In wide windows with room for it the speaker stands beside what he shows rather than before it. */
  private stepAside({ x, y, width, height }: Rect): void {
    const { IntroPanelPos, heroPos } = this.stepData;
    const need = BUBBLE.width + MARGIN;
    const middle = IntroPanelPos[1] + SPEAKER / 2 - BUBBLE.height / 2;
    const isBefore =
      isWide() &&
      Math.abs(x - IntroPanelPos[0]) < (width + BUBBLE.width) / 2 &&
      Math.abs(y - middle) < (height + SPEAKER) / 2;
    const edge = stage.size.width / 2;
    const [left, right] = [x - width / 2, x + width / 2];
    const place = !isBefore
      ? 0
      : left + edge >= need
        ? (left - edge) / 2
        : edge - right >= need
          ? (right + edge) / 2
          : 0;
    this.talkNode.x = IntroPanelPos[0] + place;
    this.heroIcon.node.x = heroPos[0] + place;
  }

  private pulse(): void {
    Object.assign(this.shineNode, { active: true, scale: 1, opacity: 255 });
    tween(this.shineNode).to(2, { scale: 1.4, opacity: 0 }, 'smooth').set({ scale: 1, opacity: 255 }).forever().start();
  }

  private rectOf(target: Node): Rect {
    const { x, y } = target.middle;
    const half = { x: target.width / 2, y: target.height / 2 };
    const at = (dx: number, dy: number) => this.block.node.fromScreen(target.toScreen({ x: x + dx, y: y + dy }));
    const [low, high] = [at(-half.x, -half.y), at(half.x, half.y)];
    return {
      x: (low.x + high.x) / 2,
      y: (low.y + high.y) / 2,
      width: Math.abs(high.x - low.x),
      height: Math.abs(high.y - low.y),
    };
  }

  private isInHole(touch: Touch): boolean {
    return this.hole.rect.width > 0 && inRect(this.hole.rect, touch.at(this.block.node));
  }

  /** The first tap finishes the words; then it goes on, or reaches the control. */
  private touchStart(touch: Touch): void {
    if (this.inTalk) {
      this.strIndex = this.line.length;
      this.write();
    } else if (!this.stepData.StepType) guideClick();
    else if (this.isInHole(touch)) touch.pass();
  }
}

/** The first shown node at a path of names; names between may be left out. */
function findShown(node: Node, [name, ...rest]: string[]): Node | null {
  for (const child of node.children) {
    if (!child.active) continue;
    const isHere = child.name === name;
    if (isHere && rest.length === 0) return child;
    const found = (isHere && findShown(child, rest)) || findShown(child, [name!, ...rest]);
    if (found) return found;
  }
  return null;
}

/** A rim of light around the control */
const Rim = ({ bind }: { bind: string }) => (
  <node bind={bind}>
    <sprite frame="UI/chosen" pin={{ left: -8, right: -8, top: -8, bottom: -8 }} />
  </node>
);

prefab(
  panel_guide,
  <node pin="fill">
    <sprite bind="block" frame="UI/shade" opacity={150} pin="fill" />
    <Rim bind="shineNode" />
    <Rim bind="kuangNode" />
    <sprite bind="heroIcon" width={300} height={300} />
    <node bind="talkNode">
      <sprite bindNode="talkBg" frame="UI/bubble" {...BUBBLE} />
      <Ribbon text="" bindLabel="nameLabel" width={300} height={62} x={-150} y={104} />
      <label
        bind="talkLabel"
        {...large}
        align="left"
        valign="top"
        color={colors.ink}
        width={540}
        overflow="wrap"
        anchorY={1}
        y={58}
      />
      <sprite bindNode="next" frame="UI/arrowDown" x={266} y={-70} />
    </node>
  </node>,
);
