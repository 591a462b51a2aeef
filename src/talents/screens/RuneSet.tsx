/*
 * Fills the handbook's entry for one rune set from its row and from the state of each stone in
 * dataMgr. The number of stones met decides which texts are readable, while the award depends on
 * the exact state of all of them. Everything is computed in init, so a changed state shows only
 * after another call.
 */
import { HANDBOOK_STATES } from '../../core/constants';
import type { RuneRow } from '../../core/models/runeRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { TextButton } from '../../widgets/textButton';

const { LOCKED, OWN } = HANDBOOK_STATES;
/** Runes of a set from which on its effects, and its story, are known */
const HALF = 2;
const WHOLE = 4;
const STONE = 100;
/** Where each slot's quarter of the set's picture has its middle */
const quarters = [
  { x: -50, y: 50 },
  { x: 50, y: 50 },
  { x: -50, y: -50 },
  { x: 50, y: -50 },
];

/** A rune set in the handbook: which of its four stones the player has had, and what they do together. */
export class RuneSet extends Component {
  nameLabel!: Label;
  stones: Sprite[] = [];
  /**
   * Each sprite carries the whole picture at 200 by 200, shifted by 50 both ways behind a mask of
   * 84, so that only about a quarter of it is seen.
   */
  emblems: Sprite[] = [];
  double!: Label;
  four!: Label;
  story!: Label;
  award!: Node;
  /** The player takes the reward for the whole set. */
  claim = (): void => {};

  init({ GSID, Name, Intro, Story }: RuneRow): void {
    // Turns each entry into a number, so that the strict comparison with OWN below also holds for
    // digits that come as text.
    const states = Array.from(dataMgr.getRuneBookHookByID(GSID), Number);
    const collected = states.filter((state) => state > LOCKED).length;
    this.nameLabel.text = Name;
    states.forEach((state, i) => {
      const isMet = state > LOCKED;
      // States and sprites are matched by index: the sprites are bound in the order of the
      // quarters, left to right and then down.
      this.stones[i]!.frame = isMet ? resMgr.getPropSpriteFrame('runeBg') : 'UI/randomD';
      this.emblems[i]!.frame = isMet ? `runes/${GSID}` : null;
    });
    const unknown = labelKit.text('page_castle.unknown');
    // Both effects become readable together at two stones, the one for four included. With one
    // stone both lines and the story show the unknown text; with three only the story does.
    this.double.text = collected >= HALF ? Intro[2] : unknown;
    this.four.text = collected >= HALF ? Intro[4] : unknown;
    this.story.text = collected === WHOLE ? Story : unknown;
    // Stricter than the count above: a single stone in any state other than OWN, even a higher
    // one, hides the award.
    this.award.active = states.every((state) => state === OWN);
  }
}

/**
 * Two lines of 32 fit the height of 66, and longer text shrinks. The two effects stand at 66 and
 * 132 from the top, so a greater height would make them overlap.
 */
const text = {
  size: 24,
  lineHeight: 32,
  color: colors.ink,
  align: 'left',
  valign: 'top',
  width: 340,
  height: 66,
  overflow: 'shrink',
} as const;
const caption = { ...text, lineHeight: 26, bold: true, color: colors.faded, width: 94, height: 56 } as const;

prefab(
  RuneSet,
  <node width={692} height={278}>
    <sprite frame="UI/inset" opacity={150} pin={{ left: 14, right: 14, top: 6, bottom: 6 }} />
    {quarters.map((quarter, i) => (
      <node x={-266 + (i % 2) * 104} y={52 - Math.floor(i / 2) * 104}>
        <sprite bind="stones" width={STONE} height={STONE} />
        <mask width={STONE - 16} height={STONE - 16}>
          <sprite bind="emblems" width={2 * STONE} height={2 * STONE} {...quarter} />
        </mask>
      </node>
    ))}
    <label bind="nameLabel" {...onSheet.name} pin={{ left: 248, top: 20 }} />
    <label {...caption} with={localized('page_atlas.doubleDes')} pin={{ left: 248, top: 69 }} />
    <label bind="double" {...text} width={320} pin={{ left: 348, top: 66 }} />
    <label {...caption} with={localized('page_atlas.fourDes')} pin={{ left: 248, top: 135 }} />
    <label bind="four" {...text} width={320} pin={{ left: 348, top: 132 }} />
    <label
      bind="story"
      {...text}
      size={22}
      lineHeight={30}
      color={colors.faded}
      width={420}
      pin={{ left: 248, top: 200 }}
    />
    <node bind="award" pin="fill">
      <sprite frame="UI/halo" width={180} height={110} pin={{ right: 6, top: -8 }} />
      <TextButton
        text={localized('page_atlas.claim')}
        width={130}
        height={66}
        pin={{ right: 28, top: 12 }}
        onClick="claim"
      />
    </node>
  </node>,
);
