/*
 * Shows one team as a row with its leader's picture, its power and a small board.
 * refreshTroopBattle fetches the team, turns it into pieces, counts the bonds from these and then
 * rates them, and each step needs the result of the one before. Presses go out as ClickTeam events
 * that carry the cell, and the cell itself only slides, wobbles or follows a finger. The arena's
 * card extends it and replaces places, face and touch.
 */
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, eventMgr } from '../../core/eventMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { GridPiece } from '../../core/store/placement';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, type Point, prefab, type Sprite, type Tween, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { countTag, dropIn, getTeam, showTeam } from '../team';
import { ChooseState, TeamCell } from '../teamCell';
import type { item_troopHero } from './item_troopHero';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTeam.clickTeamTroop': item_teamTroop;
    'ClickTeam.keepTouchTeamTroop': item_teamTroop;
  }
}

/** One of three teams that fight in turn: its leader, its power and a small copy of its board. */
export class item_teamTroop extends TeamCell {
  fightLabel!: Label;
  battleNdoe!: Node;
  capHead!: Sprite;
  workTags: WorkTag[] = [];
  protected pieces: item_troopHero[] = [];
  private shake?: Tween;

  /** Where the three stand, and which picture shows who leads */
  protected readonly places = { x: 0, y: [198, 0, -198] };
  /**
   * Start of the picture's name: a leader with ID 10101 gives head10101 here and hero10101 on the
   * arena's card.
   */
  protected readonly face: 'head' | 'hero' = 'head';

  protected readonly touch: TeamCell['touch'] = {
    holdTime: 0.2,
    hold: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'keepTouchTeamTroop', this),
    tap: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'clickTeamTroop', this),
  };

  protected draw(): void {
    this.refreshTroopBattle(false);
  }

  /** Draws the team, which from then on the placement map holds. */
  refreshTroopBattle(isAnimated: boolean): void {
    const team = getTeam(BATTLETYPE.GATE_BATTLE, this.orderIndex);
    this.pieces = showTeam(this.battleNdoe, team, { state: 'teamTroopHero', isAnimated });
    if (isAnimated) dropIn(this.pieces);
    // The first in the team leads. An empty team has no leader, and the optional chaining keeps
    // this line from throwing.
    const leader = team[0]?.hero.b[heroMgr.getDataDes().ID];
    this.capHead.frame = resMgr.getHeroSpriteFrame(`${this.face}${leader}`);
    this.countTag(this.pieces);
    this.refreshLineUpFight();
  }

  /**
   * The call inside is to the imported function of the same name, not to this method.
   */
  countTag(pieces: GridPiece[]): void {
    this.workTags = countTag(pieces);
  }

  /**
   * Rates the pieces with workTags as last counted, so countTag has to run first whenever the team
   * has changed.
   */
  refreshLineUpFight(): void {
    for (const piece of this.pieces) piece.refresh(this.workTags);
    this.fightLabel.text = toolMgr.fixFightNum(dataMgr._countWaveCpv(this.pieces));
  }

  protected look(chooseState: ChooseState): void {
    this.bg.frame = chooseState === ChooseState.Choose ? 'UI/ZRYH_17' : 'UI/ZRYH_16';
  }

  override setKeepTouchNormal(): void {
    super.setKeepTouchNormal();
    this.shakeNode();
  }

  /** Wobbles while another team looks for its place. */
  shakeNode(): void {
    // Ends a wobble that is still running. Otherwise its endless tween would go on with nothing
    // left to stop it by.
    this.rest();
    const shake = tween(this.node);
    // Each leg takes 0.02 to 0.07 seconds and tilts by less than 1. The random numbers are drawn
    // once per call, so the same three legs repeat, but teams wobble out of step.
    for (const way of [1, -1, 1]) shake.to(0.02 + 0.05 * Math.random(), { angle: way * Math.random() });
    this.shake = shake.forever().start();
  }

  /** 1 is the top one. */
  moveToIndex(index: number, _chosenIndex?: number, isLast = false): void {
    const { x, y } = this.places;
    const slide = tween(this.node).to(0.2, { x, y: y[index - 1]! }, 'smooth');
    // The wobble goes on during the slide and ends on arrival. Without isLast it continues
    // afterwards too.
    if (isLast) slide.call(() => this.rest());
    slide.start();
  }

  /**
   * Stopping may catch the node in mid-tilt, so the angle is set straight by hand.
   */
  private rest(): void {
    this.shake?.stop();
    this.node.angle = 0;
  }

  /** Follows the finger up and down. */
  moveNode({ y }: Point): void {
    this.node.position = { x: this.places.x, y };
  }
}

/** The whole board in the row's height */
const BOARD_SCALE = 0.42;

// The board of 700 by 400 takes 294 by 168 at this scale, within the row's 190. battleNdoe lies in
// its lower left corner, from which the pieces count their cells.
prefab(
  item_teamTroop,
  <node width={700} height={190}>
    <sprite bind="bg" width={700} height={190} />
    <sprite bind="capHead" x={-256} width={140} height={140} />
    <label with={localized('panel_hero.fightbg')} {...onSheet.small} x={-86} y={28} />
    <label bind="fightLabel" {...onSheet.title} x={-86} y={-14} width={180} height={46} overflow="shrink" />
    <sprite frame="UI/troopBoard" x={178} width={700} height={400} scale={BOARD_SCALE}>
      <node bind="battleNdoe" x={-350} y={-200} />
    </sprite>
  </node>,
);
