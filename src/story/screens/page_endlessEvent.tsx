import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { serverMgr } from '../../net/serverMgr';
import { Blink } from '../../widgets/Blink';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { place, whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { ENDLESS_ROOM_TYPES, endLessMgr, LEAVE } from '../endLessMgr';

const { ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;

/** At the camp, by the order of the buttons from the foot */
const SEARCH = 1;
const STEP = 100;
const SWING = 1;
/** Seconds in which the chosen cloth falls */
const DROP = 0.3;

/** The cloths of the three choices, by their buttons */
const offers = [null, 'UI/offerBlue', 'UI/offerGold', 'UI/offerRed'];
/** Where the stranger holds them */
const hands = [
  { frame: offers[3]!, x: -283, y: -255 },
  { frame: offers[2]!, x: 0, y: -318 },
  { frame: offers[1]!, x: 283, y: -255 },
];

interface Choice {
  text: string;
  icon?: string | null;
  isGrey?: boolean;
  click(): void;
}

/** One way to go on. */
export class EventChoice extends Component {
  plate!: Sprite;
  icon!: Sprite;
  chooseLabel!: Label;
  click = (): void => {};

  show({ text, icon, isGrey, click }: Choice): void {
    this.click = click;
    this.chooseLabel.text = text;
    this.chooseLabel.align = icon ? 'left' : 'center';
    this.icon.frame = icon ?? null;
    this.plate.frame = isGrey ? 'UI/buttonGrey' : 'UI/buttonBrown';
    this.node.width = icon ? 690 : 300;
    place(this.chooseLabel.node, icon ? { left: 104, right: 40 } : { left: 20, right: 20 });
  }
}

/** A room of the endless run without a battle: a camp to rest at or search, or a stranger with three offers. */
export class page_endlessEvent extends page {
  scene!: Sprite;
  stranger!: Node;
  cloths: Node[] = [];
  tray!: Node;
  plate!: Sprite;
  tittleIcon!: Sprite;
  titleLabel!: Label;
  content!: Node;

  type: ENDLESS_ROOM_TYPES = ABAND_CAMP;

  override onShow({ type }: { type: ENDLESS_ROOM_TYPES }): void {
    super.onShow();
    this.type = type;
    const isCamp = type === ABAND_CAMP;
    this.plate.frame = `UI/room${type}`;
    this.tittleIcon.frame = `endless/endlessType${type}`;
    this.titleLabel.text = isCamp
      ? labelKit.text('page_storyDungeons.camp')
      : labelKit.text('page_storyDungeons.chaos');
    this.scene.frame = isCamp ? 'UI/campGhost' : 'UI/yuan';
    this.stranger.active = !isCamp;
    this.tray.height = isCamp ? 330 : 530;
    const choices = isCamp ? this.campChoices() : this.sourceChoices();
    fill(this.content, EventChoice, choices, (cell, choice, i) => {
      cell.show(choice);
      cell.node.y = STEP * (1 + i);
    });
    this.cloths.forEach((cloth, i) => this.swing(cloth, hands[i]!.y));
  }

  private campChoices(): Choice[] {
    return [labelKit.text('page_storyDungeons.rest'), labelKit.text('page_storyDungeons.search')].map((text, i) => ({
      text,
      isGrey: i === SEARCH && endLessMgr.juageCanFindCamp(),
      click: () => this.clickChoose(i),
    }));
  }

  /** The highest button is the first choice. */
  private sourceChoices(): Choice[] {
    return [0, 1, 2, 3].map((i) => {
      const row = cfgMgr.getData('EndlessEvent')[this.eventOf(i) ?? 0];
      return {
        text: i ? (row?.reveal ?? '……') : labelKit.text('page_challengeLayer.label_name'),
        icon: offers[i],
        click: () => this.clickChoose(i),
      };
    });
  }

  /** The event that a button brings; the seed says which. */
  private eventOf(button: number): number | undefined {
    if (button === 0) return undefined;
    const seed = dataMgr.getEndlessSeed() ?? 0;
    return endLessMgr.createRandRoomByType(dataMgr.getEndlessNowLayer(), CHAOS_SOURCE, seed, LEAVE - button);
  }

  private clickChoose(button: number): void {
    if (this.type === ABAND_CAMP) this.chooseAtCamp(button === SEARCH);
    else this.chooseEvent(button);
  }

  private chooseAtCamp(isSearch: boolean): void {
    if (isSearch && endLessMgr.juageCanFindCamp()) {
      this.notice('已探索过营地');
      return;
    }
    this.ask(
      (...answer) => serverMgr.endlessDCampChoose(isSearch ? 'search' : 'rest', ...answer),
      () => {
        this.closeClick();
        this.openPanel('panel_endlessReady', { type: isSearch ? 'eventSearch' : 'eventRest' });
      },
    );
  }

  private chooseEvent(button: number): void {
    const chooseEventID = this.eventOf(button);
    this.ask(
      (...answer) => serverMgr.endlessDEventChoose(LEAVE - button, chooseEventID ?? '', ...answer),
      () => {
        const show = () => {
          this.closeClick();
          this.openPanel('panel_endlessReady', { type: 'enentResult', chooseEventID });
        };
        const cloth = this.cloths[this.cloths.length - button];
        if (cloth) this.drop(cloth, show);
        else show();
      },
    );
  }

  /** The cloth falls behind the tray. */
  private drop(cloth: Node, dropped: () => void): void {
    this.setClickEnable(false);
    const fallen = () => {
      this.setClickEnable(true);
      dropped();
    };
    tween(cloth).by(DROP, { y: -520, opacity: -255 }, 'quadIn').call(fallen).start();
  }

  private swing(cloth: Node, y: number): void {
    stopTweens(cloth);
    Object.assign(cloth, { y, angle: -3, opacity: 255 });
    tween(cloth).to(SWING, { angle: 3 }, 'smooth').to(SWING, { angle: -3 }, 'smooth').calm().forever().start();
  }
}

prefab(
  EventChoice,
  <node width={690} height={88} onClick="click" with={ClickSound}>
    <sprite bind="plate" pin="fill" />
    <sprite bind="icon" width={70} height={80} pin={{ left: 16, centerY: 4 }} />
    <label
      bind="chooseLabel"
      {...onWood.name}
      height={60}
      overflow="shrink"
      pin={{ left: 20, right: 20, centerY: 3 }}
    />
  </node>,
);

prefab(
  page_endlessEvent,
  <node pin="fill" block>
    <Panorama land="cave">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <mask width={750} height={1340} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 140, height: 1160 })}>
        <sprite bind="scene" pin={{ top: 0, centerX: 0 }} />
        <sprite frame="UI/frameThin" pin="fill" opacity={0} with={whenWide({ opacity: 255 })} />
      </mask>
      <sprite bindNode="stranger" frame="UI/stranger" pin={{ top: 140, centerX: 0 }} with={whenWide({ top: 280 })}>
        {hands.map(({ frame, x, y }) => (
          <sprite bindNode="cloths" frame={frame} x={x} y={y} anchorY={0.8}>
            {frame === 'UI/offerBlue' ? <sprite frame="UI/offerAsleep" y={-51} with={Blink} /> : null}
          </sprite>
        ))}
      </sprite>
    </Showpiece>
    <Beside tall={700}>
      <sprite bindNode="tray" frame="UI/tray" pin={{ left: -8, right: -8, bottom: -10 }} block>
        <sprite bind="plate" pin={{ left: 24, top: -24 }}>
          <sprite bind="tittleIcon" width={58} height={58} color={colors.ink} />
        </sprite>
        <label bind="titleLabel" {...onWood.heading} size={40} pin={{ left: 170, top: 28 }} />
        <node bind="content" pin={{ bottom: 72 - STEP, centerX: 0 }} />
      </sprite>
    </Beside>
  </node>,
);
