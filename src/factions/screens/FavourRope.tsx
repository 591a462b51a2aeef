/*
 * Hangs a faction's thresholds on a rope, puts a cursor at the player's present standing, and
 * unfolds a sheet under the point that is tapped. `show` works out the points and fills the cells;
 * a tap then runs through `clickRelationPoint`, which writes the texts, folds the sheet that was
 * open and grows the new one. `playNode` remembers the opened cell, and `isMoving` turns taps away
 * while sheets change. `pointsData` and the children of `points` are read with the same index, so
 * their order must agree. A tap on the gift leaves through `openGift`.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { equipMgr } from '../../core/models/equipMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { FactionRow } from '../../core/store/factionRows';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { favourShare } from '../../events/favours';
import { labelKit } from '../../i18n/labelKit';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { tellBuffs } from '../heldBuffs';

/**
 * Shares of the rope are multiplied by this, and nodes then subtract half of it because their x
 * counts from the middle. A share of 0.75 lies 363 from the beginning, which is x = 121.
 */
const LENGTH = 484;
/**
 * The width is the rope's 484 and a `MARGIN` of 50 at both ends. Change one of the three and the
 * sheet no longer stays centred under the rope.
 */
const INFO = { width: 584, height: 194 };
/** So far the info reaches beyond the rope's beginning. */
const MARGIN = 50;
const SINK = { by: 90, seconds: 0.2 };
const GROW = 0.12;
const SHRINK = 0.1;

/** A threshold at which a faction gives something */
interface RelationPoint {
  /** On the rope, from its beginning */
  x: number;
  favoValue: number;
  hasBuff: boolean;
  buffTtile: string;
  buffContext: string;
  buffIcon?: string;
  hasEquipment: boolean;
  equipId: number;
  equipInfo?: ReturnType<typeof equipMgr.findEquipmentById>;
  /** The gift has been given. */
  over: boolean;
}

/** Where the player stands between war and alliance, and what waits on the way. */
export class FavourRope extends Component {
  cursor!: Node;
  points!: Node;
  info!: Node;
  /** Shrinks, while the other one grows */
  oldInfo!: Node;
  pointer!: Node;
  content!: Node;
  relation!: Label;
  titleLabel!: Label;
  context!: Label;
  gift!: Node;
  giftIcon!: Sprite;
  giftName!: Label;
  item_over!: Node;
  /**
   * Does nothing until the owner of the rope puts its own handler here.
   */
  openGift = (_equip: Pick<RelationPoint, 'equipId' | 'equipInfo'>): void => {};

  pointsData: RelationPoint[] = [];
  /** The point whose info is open */
  playNode: Node | null = null;
  /**
   * True from an accepted tap until the new sheet has fully grown; `show` clears it too.
   */
  private isMoving = false;

  show(faction: string): void {
    const row = cfgMgr.getData('Organize')[faction]!;
    this.cursor.x = LENGTH * (favourShare(row, dataMgr.getRelations(faction)) - 0.5);
    // A pulse left from an earlier call would go on writing the scale that is reset next.
    stopTweens(this.cursor);
    this.cursor.scale = 1;
    tween(this.cursor).to(0.14, { scale: 1.25 }, 'quadOut').to(0.3, { scale: 1 }, 'smooth').start();
    this.pointsData = pointsOf(faction, row);
    // Forgets the cell of the faction shown before, or the next tap would try to close a sheet
    // that is no longer open.
    this.playNode = null;
    this.isMoving = false;
    this.info.active = this.oldInfo.active = false;
    fill(this.points, FavourPoint, this.pointsData, (cell, point, i) =>
      cell.init(point, () => this.clickRelationPoint(i)),
    );
  }

  clickRelationPoint(index: number): void {
    if (this.isMoving) return;
    this.isMoving = true;
    const point = this.pointsData[index]!;
    // The order matters: `closeBefore` reads `playNode` and the place of `info`, and `openPoint`
    // overwrites the first at once and the second after the sinking. The new texts are not seen
    // early, since `openPoint` hides `content` in the same call.
    this.tell(point);
    this.closeBefore();
    this.openPoint(this.points.children[index]!, point);
  }

  private tell(point: RelationPoint): void {
    const { hasEquipment, equipInfo } = point;
    this.relation.text = `${labelKit.text('page_castle.favour')}${point.favoValue}`;
    // Zero needs no colour of its own, as `pointsOf` drops that threshold.
    this.relation.node.color = point.favoValue > 0 ? '#3F8A2E' : colors.red;
    this.titleLabel.text = point.buffTtile;
    this.gift.active = hasEquipment;
    this.giftIcon.frame = hasEquipment ? giftFrame(point) : null;
    this.giftName.text = equipInfo?.Name ?? '';
    this.item_over.active = point.over;
    this.context.text = hasEquipment ? (equipInfo?.Intro ?? '') : point.buffContext;
    this.context.node.width = hasEquipment ? 410 : 530;
    // With a gift the texts start at -134, right of its node, which spans -276 to -156; without
    // one they use that room as well.
    for (const label of [this.relation, this.titleLabel, this.context]) label.node.x = hasEquipment ? -134 : -264;
    this.titleLabel.node.width = this.context.node.width;
    // A point without a title has its text moved up into the empty space.
    this.context.node.y = point.buffTtile ? -50 : 0;
  }

  clickPointItem(): void {
    // With no point open `indexOf` gives -1, the lookup gives undefined, and the tap has no
    // effect.
    const point = this.pointsData[this.points.children.indexOf(this.playNode!)];
    if (point) this.openGift(point);
  }

  /** The point sinks, and its info grows out of the rope. */
  private openPoint(node: Node, { x }: RelationPoint): void {
    this.playNode = node;
    this.content.active = false;
    // The part of the sheet's width at which the point hangs: x = 0 gives 50 / 584, about 0.09,
    // and x = 242 gives exactly 0.5.
    const anchor = (x + MARGIN) / INFO.width;
    tween(node)
      .by(SINK.seconds, { y: -SINK.by }, 'quartOut')
      .call(() => {
        // Hidden first, then lifted back to its old height, so that `closeBefore` only has to make
        // it grow again.
        node.active = false;
        node.y += SINK.by;
        const { info, pointer } = this;
        // `info` itself sits at the point, so scaling it from 0 makes the sheet come out of that
        // spot. For x = 0 it stands at -242 and the sheet is shifted by +242, which puts the
        // sheet's middle at 0.
        Object.assign(info, { active: true, x: x - LENGTH / 2, scale: 0 });
        // The frame has the same place, whichever point it grows from.
        info.find('sheet')!.x = INFO.width * (0.5 - anchor);
        // The pointer is mirrored on the left half and moved 20 towards the middle of the sheet's
        // span on either side.
        pointer.scaleX = anchor >= 0.5 ? 1 : -1;
        pointer.x = anchor >= 0.5 ? -20 : 20;
        tween(info)
          .to(GROW, { scale: 1 }, 'quartOut')
          .call(() => {
            // `content` is a sibling of `info` and does not scale with it, so it waits for the
            // full size. Only now are taps taken again.
            this.content.active = true;
            this.isMoving = false;
          })
          .start();
      })
      .start();
  }

  /** The info that was open shrinks into the rope, and its point hangs there again. */
  private closeBefore(): void {
    // `oldInfo` takes over the place and full size of `info`, which is thereby free for the next
    // point while the old sheet is still shrinking. On the first tap there is nothing to close.
    const { playNode: before, oldInfo, info } = this;
    if (!before) return;
    info.active = false;
    oldInfo.active = true;
    oldInfo.x = info.x;
    oldInfo.scale = 1;
    oldInfo.find('sheet')!.x = info.find('sheet')!.x;
    tween(oldInfo)
      .to(SHRINK, { scale: 0 }, 'quartIn')
      .call(() => {
        oldInfo.active = false;
        before.active = true;
        before.scale = 0;
        tween(before).to(0.2, { scale: 1 }, 'quartOut').start();
      })
      .start();
  }
}

/** All thresholds but the middle one at which there is something to get */
function pointsOf(faction: string, { FavoRange, Favo }: FactionRow): RelationPoint[] {
  // `FavosValue` and `Favo` run in parallel: the entry at index i tells what the threshold at
  // index i gives.
  const thresholds = FavoRange.FavosValue;
  const flags = dataMgr.getNPCEventsFlag(faction);
  return thresholds.flatMap((favoValue, i) => {
    const { buffs, equipment } = Favo[i]!;
    if (favoValue === 0 || (!buffs && !equipment)) return [];
    const told = tellBuffs(buffs);
    const equipId = Number(equipment?.[0]);
    // Only the gifts at the two ends can count as given: the first goes by `native`, the last by
    // `active`. Points between them end up with `over` false.
    const isGiven = i === 0 ? flags?.native : i === thresholds.length - 1 && flags?.active;
    return {
      x: LENGTH * favourShare({ FavoRange }, favoValue),
      favoValue,
      hasBuff: !!buffs,
      buffTtile: told.map(({ text }) => text).join(''),
      buffContext: told.map(({ row }) => row.Intro).join(''),
      buffIcon: told[0]?.row.Icon,
      hasEquipment: !!equipment,
      equipId,
      equipInfo: equipment && equipMgr.findEquipmentById(equipId),
      over: !!equipment && !!isGiven,
    };
  });
}

const giftFrame = ({ equipInfo }: RelationPoint): string => (equipInfo ? `equips/${equipInfo.Icon}` : 'UI/randomD');

class FavourPoint extends Component {
  drop!: Sprite;
  icon!: Sprite;
  item_over!: Node;
  tapped = (): void => {};

  init(point: RelationPoint, tapped: () => void): void {
    const { x, favoValue, hasEquipment, buffIcon, over } = point;
    // `openPoint` and `closeBefore` sink, hide and shrink cells, so a cell that is filled again
    // must first lose its tweens and then get back its scale, height and visibility.
    stopTweens(this.node);
    Object.assign(this.node, { active: true, scale: 1, x: x - LENGTH / 2, y: 0 });
    // A gift decides the look before the sign does: a threshold of -50 with equipment gets the
    // gift pin, and without it the frame for negative values.
    this.drop.frame = hasEquipment ? 'UI/pinGift' : favoValue > 0 ? 'UI/wj_17' : 'UI/wj_15';
    this.icon.frame = hasEquipment ? giftFrame(point) : buffIcon ? `force/${buffIcon}` : null;
    this.item_over.active = over;
    this.tapped = tapped;
  }
}

prefab(
  FavourPoint,
  <node width={67} height={100} anchorY={1} reach={8} onClick="tapped">
    <sprite bind="drop" y={-50} />
    <sprite bind="icon" width={34} height={34} y={-66} />
    <sprite bindNode="item_over" frame="UI/tick" scale={0.7} x={20} y={-86} />
  </node>,
);

/**
 * `openPoint` and `closeBefore` look this child up by the name `sheet` and move it sideways inside
 * its parent, so the name has to stay.
 */
const InfoSheet = () => (
  <sprite name="sheet" frame="UI/infoFrame" width={INFO.width} height={INFO.height} anchorY={1} y={-128} />
);

prefab(
  FavourRope,
  <node width={564} height={84}>
    <node bind="points" y={-24} />
    <sprite frame="UI/favourRope" />
    <sprite bindNode="cursor" frame="UI/favourHand" y={54} />
    <node bind="oldInfo" active={false}>
      <InfoSheet />
    </node>
    <node bind="info" active={false}>
      <InfoSheet />
      <sprite bindNode="pointer" frame="UI/infoPointer" anchorY={1} y={0} />
    </node>
    <node bind="content" y={-225} active={false}>
      <label bind="relation" size={25} bold anchorX={0} y={62} />
      <label bind="titleLabel" {...onSheet.text} bold anchorX={0} align="left" height={64} overflow="shrink" y={14} />
      <label
        bind="context"
        {...onSheet.note}
        size={24}
        anchorX={0}
        align="left"
        height={60}
        overflow="shrink"
        y={-50}
      />
      <node bind="gift" x={-216} onClick="clickPointItem" width={120} height={170}>
        <sprite frame="UI/slot" width={98} height={98} y={22} />
        <sprite bind="giftIcon" width={82} height={82} y={22} />
        <sprite bindNode="item_over" frame="UI/tick" x={40} y={-14} />
        <label bind="giftName" {...onSheet.text} bold width={150} height={34} overflow="shrink" y={-54} />
      </node>
    </node>
  </node>,
);
