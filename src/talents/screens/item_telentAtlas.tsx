/*
 * Draws one talent of the handbook and lets the player look through its qualities and take its
 * reward. The init method reads one state for each quality from the store, and marks, reward
 * button and text all follow from that array. Clicking a mark swaps the text to that quality if it
 * was met. A reward is asked of the server, and its success sends a RefreshDot event, on which the
 * handbook page updates its dots.
 */
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { HANDBOOK_STATES } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import type { TalentRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, grey, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { describeTalent, inHandbook } from '../../items/talentText';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { TextButton } from '../../widgets/textButton';

declare module '../../core/eventMgr' {
  interface Events {
    'RefreshDot.atlas': object;
  }
}

const { LOCKED, OWN } = HANDBOOK_STATES;
/** From here on a short id is a family of talents, one for each quality; below, a single talent of leaders. */
const FAMILIES = 99;
/**
 * The order is shared: an index here is also the index in states, in the bound marks and in the
 * data that a mark hands to clickQuality. talentOf counts ids down along it too.
 */
const marks = ['qualityUR', 'qualitySSR', 'qualitySR', 'qualityR', 'qualityN'];
const shining = ['SSR', 'UR'];

/** One talent in the handbook, in all qualities in which it exists. */
export class item_telentAtlas extends Component {
  decoration!: Sprite;
  background!: Sprite;
  icon!: Sprite;
  unKnow!: Node;
  nameLabel!: Label;
  description!: Label;
  marks: Sprite[] = [];
  reward!: Node;

  shortID = 0;
  /** One for each quality, from the highest on */
  private states: number[] = [];
  /**
   * False while a request is under way, so a second click can't ask twice. Success and failure
   * both set it back, so a failed request can be repeated.
   */
  private clickEnable = true;

  init(shortID: number): void {
    this.shortID = shortID;
    // Makes a number of each digit: 13211 becomes [1, 3, 2, 1, 1], which is met in SSR and SR and
    // locked in the other three.
    this.states = Array.from(dataMgr.getTalentBookHookByID(shortID), Number);
    const qualities = marks.map((_, i) => i);
    // A leader's talent keeps just the first mark. In a family, a quality exists if the config has
    // a row for it.
    const existing = qualities.filter((i) => (this.isLeader ? i === 0 : this.talentOf(i)));
    // The indices run from the highest quality down, so the first hit is the best one met.
    const met = existing.find((i) => this.isMet(i));
    this.marks.forEach((mark, i) => {
      mark.node.active = existing.includes(i);
      mark.effect = this.isMet(i) ? null : grey;
      // Some colours turn to a bright grey, which would look met.
      mark.node.opacity = this.isMet(i) ? 255 : 130;
    });
    this.marks[0]!.frame = this.isLeader ? 'UI/qualityT' : 'UI/qualityUR';
    this.reward.active = this.states.includes(OWN);
    // The index 0 stands for UR, so met is compared with undefined and not tested for truth. If
    // nothing was met, the best existing quality gives the name; at least one must exist.
    this.refreshTalentDes(this.talentOf(met ?? existing[0]!)!, met !== undefined);
  }

  private get isLeader(): boolean {
    return this.shortID < FAMILIES;
  }

  private isMet(quality: number): boolean {
    return this.states[quality]! > LOCKED;
  }

  private talentOf(quality: number): TalentRow | undefined {
    // Family 100 has UR at 1005, SSR at 1004 and so on down to N at 1001. A leader's short id is
    // already the full one, and the quality is ignored.
    return cfgMgr.getTelentByID(this.isLeader ? this.shortID : 10 * this.shortID + 5 - quality);
  }

  private refreshTalentDes(talent: TalentRow, isMet: boolean): void {
    const { Name, Quality, IconName } = talent;
    this.nameLabel.text = Name;
    this.unKnow.active = !isMet;
    // The extra frame is for SSR and UR, and just when met. It is set to null otherwise, as the
    // row may have shown a shining talent before.
    this.decoration.frame = isMet && shining.includes(Quality) ? resMgr.getTalentSpriteFrame(`${Quality}K`) : null;
    this.background.frame = resMgr.getTalentSpriteFrame(isMet ? `${Quality}Q` : 'EQ');
    this.icon.frame = isMet ? resMgr.getTalentSpriteFrame(IconName) : null;
    this.description.text = isMet ? describeTalent(talent, inHandbook) : labelKit.text('page_castle.unknown');
  }

  clickQuality(_mark: Node, quality: number): void {
    audioMgr.playOneShot('SE006');
    if (this.isMet(quality)) this.refreshTalentDes(this.talentOf(quality)!, true);
    else notice('未解锁天赋');
  }

  /** The list may show another talent here before the answer comes. */
  clickReward(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    // Remembers which talent was asked for, to compare it with the one shown when the reply
    // arrives.
    const { shortID } = this;
    serverMgr.gainTalentAward(
      shortID,
      (reply) => {
        this.clickEnable = true;
        if (!this.isValid) return;
        if (this.shortID === shortID) this.reward.active = false;
        toolMgr.showReward(reply, true, undefined, true);
        eventMgr.dispatchEvent(EventType.RefreshDot, 'atlas', {});
      },
      () => (this.clickEnable = true),
    );
  }
}

prefab(
  item_telentAtlas,
  <node width={692} height={160}>
    <sprite frame="UI/inset" opacity={150} pin={{ left: 14, right: 14, top: 4, bottom: 4 }} />
    <node x={-264}>
      <sprite bind="decoration" width={144} height={144} />
      <sprite bind="background" width={108} height={108} />
      <sprite bind="icon" width={72} height={72} />
      <label bindNode="unKnow" text="?" size={60} bold color={colors.cream} />
    </node>
    <label
      bind="nameLabel"
      {...onSheet.name}
      align="left"
      width={156}
      height={42}
      overflow="shrink"
      pin={{ left: 158, top: 18 }}
    />
    <row gap={0} pin={{ right: 22, top: 20 }}>
      {marks.map((mark, i) => (
        <sprite
          bind="marks"
          name={mark}
          frame={`UI/${mark}`}
          width={70}
          height={35}
          reach={8}
          onClick="clickQuality"
          data={i}
        />
      ))}
    </row>
    <Paragraph bind="description" size={25} lineHeight={34} width={366} height={76} pin={{ left: 158, top: 68 }} />
    <node bind="reward" pin={{ right: 84, bottom: 48 }}>
      <sprite frame="UI/halo" width={176} height={116} />
      <TextButton text={localized('page_atlas.claim')} width={124} height={68} onClick="clickReward" />
    </node>
  </node>,
);
