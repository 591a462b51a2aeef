/*
 * Presents one faction on two cards, one with its standing, buffs and favour rope, the other with
 * its story. `onShow` keeps the ID it is given, and `init` fills both cards and the rope from the
 * faction's row and from `dataMgr`. `tabPage` swaps the cards: it flips `isStory`, starts the
 * animation and hides the tabs and the way back until it is over. The visibility of `nodeBack`
 * doubles as the lock against a second swap.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { standingOf } from '../../events/favours';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import type { Ground } from '../../widgets/ground';
import { Paragraph } from '../../widgets/message';
import { FullPanel } from '../../widgets/panel';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { type TellableBuff, tellBuffs } from '../heldBuffs';
import { FavourRope } from './FavourRope';

/** Half of the time in which the cards change places, and the tilt of the one behind */
const moveTime = 0.2;
/**
 * The story card rests at a quarter of this, -2, while `tabPage` hands the full tilt to the
 * animation.
 */
const TILT = -8;

/** A faction: how it stands to the player, what comes of that, and its story on another card. */
export class panel_castlePeople extends FullPanel {
  /**
   * For narrow windows; the prefab switches it off in wide ones.
   */
  land!: Sprite;
  /** In wide windows */
  lands: Ground[] = [];
  head!: Sprite;
  /** On both cards */
  favours: Label[] = [];
  states: Label[] = [];
  names: Label[] = [];
  rope!: FavourRope;
  buffs!: Node;
  intro!: Label;
  infoCard!: Node;
  storyCard!: Node;
  nodeTabCastleInfo!: Node;
  nodeTabCastleStory!: Node;
  /**
   * Hidden while the cards move, and read by `tabPage` to tell whether a swap is still running.
   */
  nodeBack!: Node;

  data!: { ID: string };
  /**
   * Tells which card is in front. It starts as false, in keeping with the prefab, where the info
   * card comes after the story card and only the tab to the story is active.
   */
  isStory = false;
  /** The colours of friends, of foes and of all others */
  readonly color1 = '#78fd46';
  /**
   * Despite its number this one belongs to type 0, and `color3` to type 1; `init` puts them in
   * that order.
   */
  readonly color2 = '#f9dc4d';
  readonly color3 = '#b38563';

  override onLoad(): void {
    super.onLoad();
    // Set on loading, before the rope is first filled. A gift whose equipment was not found has no
    // `equipInfo`, and tapping it opens nothing.
    this.rope.openGift = ({ equipId, equipInfo }) => {
      if (equipInfo) this.openPanel('panel_noneEquipInfo', { equip: { id: equipId, equipmentInfo: equipInfo } });
    };
  }

  override onShow(data: { ID: string }): void {
    super.onShow();
    // A shallow copy, so that later changes to the caller's object do not reach the panel.
    this.data = { ...data };
    this.init();
  }

  private init(): void {
    const { ID } = this.data;
    // The ID must have a row in `Organize`; there is no fallback, and the next lines would fail
    // without it.
    const row = cfgMgr.getData('Organize')[ID]!;
    this.head.frame = `force/${row.Master}`;
    this.land.frame = `force/${row.thumbnail}`;
    for (const ground of this.lands) ground.land = ID;
    // The same head is built into both cards, so its labels come as arrays, and each of them has
    // to be written or the other card would show stale values.
    for (const label of this.favours) label.text = `${dataMgr.getRelations(ID)}`;
    for (const label of this.names) label.text = row.Name;
    const { type, name } = standingOf(ID);
    for (const label of this.states) {
      label.text = name;
      // Indexed by the type of the standing: 0 takes `color2`, 1 takes `color3` and 2 takes
      // `color1`.
      label.node.color = [this.color2, this.color3, this.color1][type]!;
    }
    this.intro.text = row.Intro;
    fill(this.buffs, HeldBuff, tellBuffs(dataMgr.getNPCBuff(ID)), (cell, buff) => cell.init(buff));
    // Also closes whatever point was open on the rope, so that a new faction starts with a bare
    // one.
    this.rope.show(ID);
  }

  /** The cards change places. Until they have, nothing else can be tapped. */
  tabPage(): void {
    // A further tap during the swap would flip `isStory` again and start a second animation over
    // the first.
    if (!this.nodeBack.active) return;
    this.isStory = !this.isStory;
    // `isStory` has already been flipped here, so `front` is the card that is about to go behind:
    // on the way to the story that is the info card.
    const [front, back] = this.isStory ? [this.infoCard, this.storyCard] : [this.storyCard, this.infoCard];
    toolMgr.tabCardAni(front, back, moveTime, TILT);
    const faces = [this.nodeTabCastleInfo, this.nodeTabCastleStory];
    for (const node of [...faces, this.nodeBack]) node.active = false;
    // The swap takes two halves of 0.2 seconds, so the buttons return after 0.4. This must keep
    // pace with the time handed to `tabCardAni`.
    this.after(2 * moveTime, () => {
      // The tab shown is the one that leads to the card behind: with the story in front, it is the
      // tab to the info.
      this.nodeTabCastleInfo.active = this.isStory;
      this.nodeTabCastleStory.active = !this.isStory;
      this.nodeBack.active = true;
      for (const node of [...faces, this.nodeBack]) {
        node.opacity = 0;
        tween(node).to(0.2, { opacity: 255 }, 'smooth').start();
      }
    });
  }
}

class HeldBuff extends Component {
  tittle!: Label;
  label!: Label;

  /**
   * Takes an entry as `tellBuffs` gives it: the finished text is the heading, and the row adds its
   * introduction.
   */
  init({ text, row }: TellableBuff): void {
    this.tittle.text = text;
    this.label.text = row.Intro;
  }
}

// Both lines have a fixed height and shrink long texts, so every buff takes up the same room in
// the column.
prefab(
  HeldBuff,
  <column frame="UI/inset" width={638} padding={[22, 5, 22, 5]} cross="start">
    <label bind="tittle" {...onSheet.text} size={26} bold align="left" width={594} height={36} overflow="shrink" />
    <label bind="label" {...onSheet.note} size={24} align="left" width={594} height={34} overflow="shrink" />
  </column>,
);

/** Of a card, from its top */
const HEAD = { name: -14, favour: 52 };

/**
 * Used once in each card. Its binds `names`, `favours` and `states` therefore occur twice and fill
 * the arrays that `init` loops over.
 */
const CardHead = () => (
  <node pin="fill">
    <Ribbon text="" bindLabel="names" width={392} height={74} pin={{ top: HEAD.name - 26, centerX: -60 }} />
    <row gap={16} pin={{ top: HEAD.favour, centerX: 0 }}>
      <label with={localized('page_castle.kind')} {...onSheet.text} size={31} />
      <label bind="favours" size={48} bold color={colors.ink} />
      <row frame="UI/track" padding={[30, 8, 30, 8]}>
        <label bind="states" size={30} bold />
      </row>
    </row>
  </node>
);

/**
 * Both tabs lie in the same place and call the same method, so just one may be active at a time.
 * The tab to the story comes first because the info card starts in front.
 */
const Tab = ({ bind, text }: { bind: string; text: Words }) => (
  <sprite
    bindNode={bind}
    name="tabPage"
    frame="UI/sheet"
    width={206}
    height={84}
    angle={-3}
    pin={{ top: -56, right: 22 }}
    onClick="tabPage"
    with={ClickSound}
    active={bind === 'nodeTabCastleStory'}
  >
    <label {...wordsOf(text)} {...onSheet.name} y={8} />
  </sprite>
);

// The cards end 104 above the bottom in narrow windows, which is the height of the footer; the two
// numbers belong together. In wide windows the `whenWide` values replace the edges, and `Panorama`
// with `lands` takes the place of `land`.
prefab(
  panel_castlePeople,
  <node pin="fill" block>
    <Panorama bind="lands">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece>
      <sprite bind="land" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <sprite
        bind="head"
        width={640}
        height={640}
        pin={{ top: 36, centerX: 0 }}
        with={whenWide({ top: 492, width: 750, height: 750 })}
      />
    </Showpiece>
    <Beside tall={1334}>
      <node pin={{ left: 0, right: 0, top: 606, bottom: 104 }} with={whenWide({ top: 130, bottom: 120 })}>
        <Tab bind="nodeTabCastleInfo" text={localized('page_castle.relations')} />
        <Tab bind="nodeTabCastleStory" text={localized('page_castle.about')} />
        <node pin="fill">
          <node bind="storyCard" pin="fill" angle={TILT / 4}>
            <sprite frame="UI/panel" pin={{ left: 12, right: 12, top: 0, bottom: 8 }} block>
              <CardHead />
              <Paragraph
                bind="intro"
                size={29}
                lineHeight={46}
                width={630}
                height={600}
                pin={{ top: 150, centerX: 0 }}
              />
            </sprite>
          </node>
          <node bind="infoCard" pin="fill">
            <sprite frame="UI/panel" pin={{ left: 12, right: 12, top: 0, bottom: 8 }} block>
              <CardHead />
              <label with={localized('page_castle.nodeKind')} {...onSheet.heading} pin={{ left: 42, top: 584 }} />
              <column bind="buffs" gap={8} pin={{ top: 624, centerX: 0 }} />
              <label
                with={localized('page_castle.ends')}
                {...onSheet.small}
                align="left"
                width={640}
                height={84}
                overflow="shrink"
                pin={{ bottom: 18, centerX: 0 }}
              />
              <prefab is={FavourRope} bind="rope" pin={{ top: 166, centerX: 0 }} />
            </sprite>
          </node>
        </node>
      </node>
    </Beside>
    <Showpiece>
      <Footer height={104}>
        <WayBack bindNode="nodeBack" />
      </Footer>
    </Showpiece>
  </node>,
);
