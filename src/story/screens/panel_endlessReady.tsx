import { makeEventHeroes } from '../../battle/replay';
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import type { RewardEntry } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { EndlessRoomNode } from '../../core/store/playerData';
import { type Label, type Node, prefab, type ScrollView, type Sprite, tween, use } from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { type LabelKey, labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { closeByTap } from '../../widgets/closeByTap';
import { panel } from '../../widgets/panel';
import { isWide, place } from '../../widgets/place';
import { Fitting } from '../../widgets/tallColumn';
import { TextButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { STAGES } from '../chapters';
import { ENDLESS_ROOM_TYPES, endLessMgr } from '../endLessMgr';
import { describeGift } from '../runTexts';
import { LowTray } from './LowTray';

const { NORMAL, ELITE, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;

/** What came of a choice at a chaos source, and at a camp */
type Outcome = 'enentResult' | 'eventSearch' | 'eventRest';

interface Ready {
  type: ENDLESS_ROOM_TYPES | Outcome;
  gateData?: EndlessRoomNode;
  /** Of the room in the floor's map */
  index?: number;
  /** The event that happened, if any */
  chooseEventID?: number;
  /** The room is entered. */
  callBack?: () => void;
}

/** It brings a hero. */
const GUEST_EVENT = 4021;
const SLIDE = 0.25;

const titles: Record<Ready['type'], LabelKey> = {
  [NORMAL]: 'page_mapGate.challenge',
  [ELITE]: 'page_storyDungeons.elite',
  [BOSS]: 'page_storyDungeons.boss',
  [ABAND_CAMP]: 'page_storyDungeons.camp',
  [CHAOS_SOURCE]: 'page_storyDungeons.chaos',
  enentResult: 'page_storyDungeons.mystery',
  eventSearch: 'page_storyDungeons.camp',
  eventRest: 'page_storyDungeons.camp',
};
const texts = {
  [NORMAL]: 'Normal',
  [ELITE]: 'Elite',
  [BOSS]: 'BOSS',
  [ABAND_CAMP]: 'Rest',
  [CHAOS_SOURCE]: 'Event',
  eventSearch: 'RestExplore',
  eventRest: 'RestRecover',
} as const;
/** The room whose sign an outcome bears */
const rooms: Record<Outcome, ENDLESS_ROOM_TYPES> = {
  enentResult: CHAOS_SOURCE,
  eventSearch: ABAND_CAMP,
  eventRest: ABAND_CAMP,
};

/** Tells of a room of the endless run before it is entered, and of what came of a choice there. */
export class panel_endlessReady extends panel {
  map!: Node;
  tray!: Node;
  plate!: Sprite;
  sign!: Sprite;
  tittleLabel!: Label;
  hint!: Node;
  upLabel!: Label;
  reward!: Node;
  rewardHeading!: Node;
  rewardScrollView!: ScrollView;
  rewardLayout!: Node;
  effectNode!: Node;
  effectHeading!: Node;
  effectLabel!: Label;
  heroNode!: Node;
  heroParentNode!: Node;
  sureBtn!: Node;
  label!: Label;

  type: Ready['type'] = NORMAL;
  index = 0;
  callBack?: () => void;

  override onLoad(): void {
    super.onLoad();
    // Phones have rooms wherever one would tap to be rid of the tray.
    closeByTap(this.map, () => this.closeClick(), isWide);
  }

  override onShow({ type, index = 0, chooseEventID, callBack }: Ready): void {
    super.onShow();
    Object.assign(this, { type, index, callBack });
    for (const block of [this.reward, this.effectNode, this.heroNode]) block.active = false;
    placeHeading(this.rewardHeading, this.rewardScrollView.node);
    placeHeading(this.effectHeading, this.effectLabel.node);
    const isOutcome = typeof type === 'string';
    const kind = isOutcome ? rooms[type] : type;
    this.plate.frame = `UI/room${kind}`;
    this.sign.frame = `endless/endlessType${kind}`;
    this.tittleLabel.text = labelKit.text(titles[type]);
    place(this.hint, { top: this.tittleLabel.node.width + this.hint.width > HEAD ? 154 : 36 });
    this.sureBtn.active = !isOutcome;
    this.label.text =
      kind === ABAND_CAMP || kind === CHAOS_SOURCE
        ? labelKit.text('page_storyDungeons.explore')
        : labelKit.text('page_storyDungeons.fight');
    if (type === 'enentResult') this.showEvent(chooseEventID);
    else {
      this.upLabel.text = cfgMgr.getData('EndlessSettings').endlesstext.Settings[texts[type]];
      this.showAwards();
    }
    if (isOutcome && (this.reward.active || this.heroNode.active)) audioMgr.playOneShot('SE007');
  }

  /** The tray comes up from the foot. */
  protected override playShow(): void {
    const { tray } = this;
    const y = tray.y;
    tray.y = y - tray.height;
    tween(tray).to(SLIDE, { y }, 'quadOut').start();
  }

  private showAwards(): void {
    const { EliteCommondAwards, BOSSCommondAwards, ...firsts } = cfgMgr.getData('EndlessSettings');
    const layer = dataMgr.getEndlessNowLayer();
    const floor = Math.ceil(layer / STAGES);
    const picked = [endLessMgr.juageLayerPicked1(layer), endLessMgr.juageLayerPicked2(layer)] as const;
    const camp = [firsts.RestNoceAwards_1.Settings[floor], firsts.RestNoceAwards_2.Settings[floor]] as const;
    switch (this.type) {
      case ELITE:
        this.showReward(EliteCommondAwards.Settings[floor]);
        break;
      case BOSS: {
        const { BOSSNoceAwards_1, BOSSNoceAwards_2 } = firsts;
        const boss = [BOSSNoceAwards_1.Settings[floor], BOSSNoceAwards_2.Settings[floor]] as const;
        this.showReward(BOSSCommondAwards.Settings[floor], ...boss, ...picked);
        break;
      }
      case ABAND_CAMP:
        this.showReward(undefined, ...camp, ...picked);
        break;
      case 'eventSearch':
        // The run stands before the boss by now, whose flags say nothing of the camp.
        this.showReward(undefined, ...camp);
    }
  }

  private showReward(
    common?: RewardEntry[],
    first?: RewardEntry[],
    second?: RewardEntry[],
    isFirstPicked = false,
    isSecondPicked = false,
  ): void {
    this.reward.active = true;
    const entries = [
      ...endLessMgr.countReward(common, second, isSecondPicked),
      ...endLessMgr.countReward(undefined, first, isFirstPicked),
    ];
    fill(this.rewardLayout, item_prop, entries, (cell, entry) => {
      cell.showReward(entry);
      // There is no room on the tray for names; a finger that rests on a cell reads them.
      cell.showName('');
    });
    this.after(0.1, () => this.rewardScrollView.scrollToStart(0.2));
  }

  private showEvent(id?: number): void {
    const row = id && cfgMgr.getData('EndlessEvent')[id];
    this.upLabel.text = row ? row.Stages[0]! : labelKit.text('page_storyDungeons.nothing');
    if (!row) return;
    if (id === GUEST_EVENT) {
      this.heroNode.active = true;
      const guest = endLessMgr.getnewHeroID();
      const heroes = guest ? [{ ...makeEventHeroes({ [guest]: 100 })[guest]!, hp: 100 }] : [];
      fill(this.heroParentNode, item_heroHeadUI, heroes, (cell, hero) => cell.init(hero, 'page_endlessresult'));
    } else {
      this.effectNode.active = true;
      this.effectLabel.text = describeGift(row);
    }
  }

  /** Enters the room. */
  challengeClick(): void {
    if (!this.clickEnable) {
      this.notice('请稍后!');
      return;
    }
    this.ask(
      (...answer) => serverMgr.enterEndlessDRoom(this.index, ...answer),
      () => {
        this.closeClick();
        this.callBack?.();
      },
    );
  }

  override closeClick(): void {
    fill(this.rewardLayout, item_prop, [], () => {});
    super.closeClick();
  }
}

/** Of the tray, with its rims */
const WIDTH = 766;
/** From the middle of a wide window to the end of the wood at the map's foot */
const MAP_FOOT = 335;

/** In wide windows the tray lies beside the map's foot, and is as large as there is room. */
class BesideFoot extends Fitting {
  protected override alignWide(width: number, height: number): void {
    const scale = Math.min(height / this.least, (width / 2 - MAP_FOOT) / WIDTH);
    this.fit(750, scale, MAP_FOOT + (WIDTH * scale) / 2);
  }
}

/** Room for the title and the hint beside it; where both are longer, the hint stands below the text. */
const HEAD = 534;
const LEFT = 30;
const ROOM = 52;

/** A short word stands beside what it names, a longer one above it. */
function placeHeading(heading: Node, named: Node): void {
  const isShort = heading.width <= ROOM;
  place(heading, { top: isShort ? 46 : -30 });
  place(named, { left: isShort ? LEFT + ROOM + 10 : LEFT });
}

const Heading = ({ text, bind }: { text: Words; bind?: string }) => (
  <label {...wordsOf(text)} bindNode={bind} {...onWood.heading} size={25} pin={{ left: LEFT, top: 46 }} />
);

prefab(
  panel_endlessReady,
  <node pin="fill">
    <node bind="map" name="closeClick" pin="fill" />
    <node with={use(BesideFoot)}>
      <LowTray wide={{ bottom: -10 }}>
        <sprite bind="plate" pin={{ left: 24, top: -20 }}>
          <sprite bind="sign" width={58} height={58} color="#3D3B35" />
        </sprite>
        <label bind="tittleLabel" {...onWood.heading} size={38} pin={{ left: 168, top: 26 }} />
        <label
          bindNode="hint"
          with={localized('page_storyDungeons.leaveHint')}
          {...onWood.small}
          opacity={170}
          pin={{ right: 34, top: 36 }}
        />
        <label
          bind="upLabel"
          {...onWood.text}
          align="left"
          valign="top"
          lineHeight={32}
          width={560}
          height={68}
          overflow="shrink"
          pin={{ left: 168, top: 80 }}
        />
        <node bind="reward" height={120} pin={{ left: 0, right: 0, bottom: 30 }}>
          <Heading bind="rewardHeading" text={localized('page_storyDungeons.reward')} />
          <scroll
            bind="rewardScrollView"
            horizontal
            vertical={false}
            height={120}
            pin={{ left: 92, right: 286, centerY: 0 }}
          >
            <row bind="rewardLayout" gap={10} />
          </scroll>
        </node>
        <node bind="effectNode" height={130} pin={{ left: 0, right: 0, bottom: 24 }}>
          <Heading bind="effectHeading" text={localized('page_storyDungeons.effect')} />
          <label
            bind="effectLabel"
            {...onWood.text}
            align="left"
            lineHeight={34}
            height={110}
            overflow="shrink"
            pin={{ left: 110, right: 40, centerY: 0 }}
          />
        </node>
        <node bind="heroNode" height={170} pin={{ left: 0, right: 0, bottom: 6 }}>
          <Heading text={localized('page_storyDungeons.ally')} />
          <row bind="heroParentNode" pin={{ left: 170, centerY: 0 }} />
        </node>
        <node bind="sureBtn" width={240} height={96} pin={{ right: 32, bottom: 40 }}>
          <TextButton
            name="challengeClick"
            text=""
            bindLabel="label"
            onClick="challengeClick"
            width={240}
            height={96}
            size={36}
          />
        </node>
      </LowTray>
    </node>
  </node>,
);
