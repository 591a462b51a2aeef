/*
 * Shows a hero's talents and plays the arrival of a new one: a search flashes over the places, the
 * chosen cell changes its talent, then the cells slide into the new order. showTalentRandom plays
 * all of it, and showAtOnce skips the search. After the slide a cell's index no longer has to
 * match its position in the cells array, and refreshTalentPanel brings the two back together. It
 * also cancels the pending calls.
 */
import { cfgMgr } from '../../core/cfgMgr';
import type { HeroRecord, Maybe } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { onSheet, onWood } from '../../widgets/captions';
import { MOST_TALENTS, type TalentWash } from '../wash/rules';
import { FLASHES, STEP, searchFor } from '../wash/search';
import { TalentPlace } from './TalentPlace';

const MOVING = 0.5;

/** The six places for talents of a hero who gets a new one. */
export class WashTalents extends Component {
  cells: itemWashTalent[] = [];
  /** A talent was tapped. */
  onTap = (_place: number): void => {};

  refreshTalentPanel({ t }: HeroRecord): void {
    this.cancelCalls();
    this.cells.forEach((cell, place) => {
      const talent = t[place];
      if (talent) cell.init(talent, place);
      else cell.hide(place);
    });
  }

  /** Marks one talent. */
  choose(place: number): void {
    // Goes by the cell's own index, which follows it when it moves, and not by its position in the
    // array.
    for (const cell of this.cells) cell.nodeKuang.active = cell.getIndex() === place;
  }

  chooseChangeTalent(_cell: Node, place: number): void {
    // Taps on an empty place are dropped here. The place is the fixed number given to the cell in
    // the prefab.
    if (this.cells[place]!.getID() !== null) this.onTap(place);
  }

  /** Looks for the place that changes, shows the change and puts all talents in their new order. */
  showTalentRandom(wash: TalentWash, talents: Maybe<number>[], done: () => void): void {
    searchFor(wash.randomIndex, MOST_TALENTS, this, (place) => {
      const cell = this.cells[place]!;
      cell.flash();
      this.after(STEP, () => (cell.frame.active = false));
    });
    // The last flash has no call that switches it off, so the found place stays lit until
    // showChange fades its frame.
    this.after(STEP * (FLASHES - 1), () => this.cells[wash.randomIndex]!.flash());
    // A fixed delay, not derived from STEP and FLASHES: if the search is made longer, this has to
    // grow too, or the change would come before the place is found.
    this.after(1.9, () => this.showAtOnce(wash, talents, done));
  }

  showAtOnce(wash: TalentWash, talents: Maybe<number>[], done: () => void): void {
    // Has to come before goback, which finds the new place of a cell by its talent and needs the
    // new one to be there. The caller's done runs when the slide starts, not when it ends.
    this.showChange(wash, talents);
    this.after(MOVING, () => {
      this.goback(talents);
      done();
    });
  }

  showChange({ addIndex, randomIndex }: TalentWash, talents: Maybe<number>[]): void {
    // The two indices belong to different orders: addIndex to the new list of talents, randomIndex
    // to the cells as they stand now.
    const talent = talents[addIndex];
    if (talent) this.cells[randomIndex]!.showChange(talent);
  }

  /** Talents move to their new places; those that are gone fade. */
  goback(talents: Maybe<number>[]): void {
    for (const cell of this.cells) {
      const place = talents.indexOf(cell.getID());
      // Empty cells are tested separately, because indexOf(null) could find an empty place in the
      // new list. If cells hold 11, 12, 13 and the new list begins 13, 11, null, then 11 moves to
      // place 1, 13 to place 0, and 12 fades.
      if (cell.getID() === null || place < 0) cell.fadeOut();
      else {
        cell.setIndex(place);
        tween(cell.node).to(MOVING, placeOf(place), 'smooth').start();
      }
    }
  }
}

/**
 * Two columns and three rows around the middle: place 0 lies at (-175, 172), place 5 at (175,
 * -172).
 */
const placeOf = (place: number) => ({ x: ((place % 2) - 0.5) * 350, y: (1 - Math.floor(place / 2)) * 172 });

const describe = (talent: number): string => {
  const { Name, Quality } = cfgMgr.getTelentByID(talent);
  return `${Name}【${Quality}】`;
};

const STRIP = { shown: -54, hidden: -20 };

class itemWashTalent extends TalentPlace {
  body!: Node;
  nameLabel!: Label;
  badge!: Sprite;
  icon!: Sprite;
  quality!: Sprite;
  frame!: Node;
  strip!: Node;
  changeLabel!: Label;

  init(talent: number, index: number): void {
    // Clears away the last animation first; the other way round, hide would remove the talent just
    // shown.
    this.hide(index);
    this.show(talent);
  }

  /** Nothing stands here. */
  hide(index: number): void {
    const { node, frame, strip } = this;
    // Running tweens are stopped before the values are reset, or they would go on moving and
    // fading the cell.
    for (const each of [node, frame, strip]) stopTweens(each);
    this.index = index;
    this.propID = null;
    node.position = placeOf(index);
    node.opacity = frame.opacity = 255;
    strip.y = STRIP.hidden;
    // The node itself stays active and only its parts are hidden, so show needs to switch on
    // nothing but the body.
    for (const each of [this.nodeKuang, frame, strip, this.body]) each.active = false;
  }

  private show(talent: number): void {
    const { Name, Quality, IconName } = cfgMgr.getTelentByID(talent);
    this.propID = talent;
    this.body.active = true;
    this.nameLabel.text = Name;
    this.quality.frame = resMgr.getTalentSpriteFrame(`${Quality}Q`);
    this.icon.frame = resMgr.getTalentSpriteFrame(IconName);
    this.badge.frame = `UI/quality${Quality}`;
  }

  flash(): void {
    stopTweens(this.frame);
    this.frame.opacity = 255;
    this.frame.active = true;
  }

  /** Another talent takes the place, or the first. */
  showChange(talent: number): void {
    // The old talent is taken out here, because show overwrites propID before the change is over.
    const { propID, frame, strip } = this;
    const label = languageMgr.getManyStateInfo('total', 'changeLabel');
    this.changeLabel.text = propID ? `${describe(propID)} → ${describe(talent)}` : `${label}${describe(talent)}`;
    this.show(talent);
    // Must come before the fade: flash stops the frame's tweens and makes it opaque again.
    this.flash();
    tween(frame).to(MOVING, { opacity: 0 }).start();
    strip.active = true;
    tween(strip).to(MOVING, { y: STRIP.shown }, 'smooth').start();
  }

  fadeOut(): void {
    // Drifts 100 to the left while it vanishes. Position and opacity stay that way until hide
    // resets them.
    tween(this.node)
      .to(0.4, { x: this.node.x - 100, opacity: 0 }, 'smooth')
      .start();
  }
}

prefab(
  itemWashTalent,
  <node width={340} height={160}>
    <node bind="body" width={340} height={160}>
      <sprite frame="UI/sheet" pin="fill" />
      <sprite bind="quality" width={94} height={94} x={-106} y={10} />
      <sprite bind="icon" width={62} height={62} x={-106} y={10} />
      <sprite bind="badge" scale={0.8} x={-136} y={54} />
      <label bind="nameLabel" {...onSheet.name} align="left" width={196} height={44} overflow="shrink" x={54} y={12} />
    </node>
    <sprite bindNode="strip" frame="UI/track" width={330} height={42} active={false}>
      <label bind="changeLabel" {...onWood.small} width={312} height={34} overflow="shrink" />
    </sprite>
    <sprite bindNode="nodeKuang" frame="UI/chosen" pin={{ left: -4, right: -4, top: -4, bottom: -4 }} active={false} />
    <sprite bindNode="frame" frame="UI/chosen" pin={{ left: -4, right: -4, top: -4, bottom: -4 }} active={false} />
  </node>,
);

// The insets lie beneath the cells and never move, so a place still shows when its talent leaves.
// The cells get no position here; hide puts them in place.
prefab(
  WashTalents,
  <node width={700} height={520}>
    {Array.from({ length: MOST_TALENTS }, (_, place) => (
      <sprite frame="UI/inset" opacity={130} width={340} height={160} {...placeOf(place)} />
    ))}
    {Array.from({ length: MOST_TALENTS }, (_, place) => (
      <prefab is={itemWashTalent} bind="cells" name={`talent${place}`} onClick="chooseChangeTalent" data={place} />
    ))}
  </node>,
);
