import { adMgr, ScenarioID } from '../../core/adMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, use } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { item_event } from './item_event';

const SLOT_GAP = 250;
/** Seconds after which the next event may come */
const EVENT_GAP = 60;
/** How much later the board asks again after a refusal */
const EVENT_PATIENCE = 5000;
const RESET_PATIENCE = 3000;
const BAR_WIDTH = 360;

/** The board on the main screen on which factions pin what they want of the player. */
export class random_event extends Component {
  /** Where the board hangs by itself, beside the camp */
  backing!: Node;
  slots!: Node;
  eventTime!: Label;
  timesNode!: Node;
  timesLabel!: Label;
  resetNode!: Node;
  resetBar!: Node;
  resetLabel!: Label;
  refreshBtn!: Sprite;
  refreshFreeLabel!: Label;
  refreshIcon!: Node;
  refreshTypeNode!: Node;
  refreshADNode!: Node;
  refreshCostNode!: Node;
  refreshCostLabel!: Label;

  /** Unset while the player's refresh is under way */
  clickEnable = true;
  /** The board itself is asking for something. */
  private isAsking = false;
  private time = 0;
  private eventsNextResetTime = 0;
  private lastEventTime = 0;

  override start(): void {
    this.initEvent();
  }

  initEvent(): void {
    const events = dataMgr.getNPCaEvents();
    this.time = 0;
    this.isAsking = false;
    this.lastEventTime = events.lastEventTime;
    this.showEvents(events);
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    this.showEventTime();
    // All of it, since the language may have changed
    this.showRefresh();
  }

  private showEvents({ eventsNextResetTime }: { eventsNextResetTime?: number | null }): void {
    if (typeof eventsNextResetTime === 'number') this.eventsNextResetTime = eventsNextResetTime;
    if (this.isValid) this.refreshAll();
  }

  private refreshAll(): void {
    this.initEventNode();
    this.showRefresh();
    this.showEventTime();
  }

  initEventNode(): void {
    const events = dataMgr.getEventList().flatMap((id, index) => (id ? [{ id, index }] : []));
    fill(this.slots, item_event, events, (cell, { id, index }) => {
      cell.node.x = SLOT_GAP * index - SLOT_GAP;
      cell.init(index, id);
    });
  }

  // The next event

  private showEventTime(): void {
    const events = dataMgr.getEventList();
    const { node } = this.eventTime;
    const now = dataMgr.getTime();
    this.lastEventTime = Math.min(this.lastEventTime, now);
    const waited = Math.floor((now - this.lastEventTime) / Constant.A_SEC_TIME);
    node.active = !events.at(-1) && waited <= EVENT_GAP;
    if (node.active) {
      this.eventTime.text = `${EVENT_GAP - waited}S`;
      node.x = events.filter(Boolean).length === 2 ? SLOT_GAP : 0;
    } else if (!events.at(-1)) this.askEvent();
  }

  private askEvent(): void {
    if (this.isAsking) return;
    this.isAsking = true;
    serverMgr.ask4NewEvent(
      () => {
        this.isAsking = false;
        this.lastEventTime = dataMgr.getNPCaEvents().lastEventTime;
        if (this.isValid) this.refreshAll();
      },
      () => {
        this.isAsking = false;
        const due = dataMgr.getTime() - (EVENT_GAP + 1) * Constant.A_SEC_TIME;
        this.lastEventTime = Math.max(this.lastEventTime, due) + EVENT_PATIENCE;
      },
    );
  }

  // The new day

  private showResetTime(): void {
    const left = this.eventsNextResetTime - dataMgr.getTime();
    if (left < 0) {
      this.askReset();
      return;
    }
    this.resetBar.width = (left / Constant.A_DAAY_TIME) * BAR_WIDTH;
    this.resetLabel.text = toolMgr.countDown(left);
  }

  private delayReset(): void {
    this.eventsNextResetTime = Math.max(this.eventsNextResetTime, dataMgr.getTime()) + RESET_PATIENCE;
  }

  private askReset(): void {
    if (this.isAsking) return;
    this.isAsking = true;
    serverMgr.dailyResetEvent(
      (reply) => {
        this.showEvents(reply);
        this.isAsking = false;
        // The day isn't over yet for a server whose clock is behind.
        if (this.eventsNextResetTime < dataMgr.getTime()) this.delayReset();
      },
      () => {
        this.isAsking = false;
        this.delayReset();
      },
    );
  }

  // Other events, when the player wants them

  private get settings() {
    return cfgMgr.getData('OrgEventSettings').eventDailyRefresh.Settings;
  }

  private get refreshesLeft(): number {
    return this.settings.dailyReSetTime - dataMgr.getTodayRefreshTimes();
  }

  private get price(): 0 | 'AD' | 100 | undefined {
    return this.settings.costs[dataMgr.getTodayRefreshTimes()];
  }

  private showRefresh(): void {
    const { refreshesLeft, price } = this;
    this.timesLabel.text = `${refreshesLeft}/${this.settings.dailyReSetTime}`;
    this.timesNode.active = this.refreshBtn.node.active = refreshesLeft !== 0;
    this.resetNode.active = refreshesLeft === 0;
    this.showResetTime();
    if (price === undefined) return;
    this.refreshBtn.frame = price === 100 ? 'UI/ZJM_06' : 'UI/ZJM_07';
    this.refreshFreeLabel.node.active = price !== 100;
    this.refreshFreeLabel.text =
      price === 'AD'
        ? languageMgr.getManyStateInfo('page_recruit', 'labelAdDes')[2]
        : labelKit.text('other.freeRefresh');
    this.refreshIcon.active = price !== 'AD';
    this.refreshADNode.active = price === 'AD';
    this.refreshTypeNode.active = this.refreshCostNode.active = price === 100;
    this.refreshCostLabel.text = `${price}`;
  }

  refreshEvent(): void {
    if (!this.clickEnable) return;
    if (this.refreshesLeft <= 0) notice('刷新事件次数不足');
    else if (this.price === 'AD') adMgr.watch(this, ScenarioID.EVENT, () => this.refresh());
    else if (this.price === 100 && dataMgr.getDiamondNum() < 100) notice('钻石不足刷新事件');
    else this.refresh();
  }

  private refresh(): void {
    this.clickEnable = false;
    const answered = () => {
      this.clickEnable = true;
      this.isAsking = false;
    };
    serverMgr.refreshEvents(
      (reply) => {
        answered();
        this.showEvents(reply);
      },
      () => {
        answered();
        this.delayReset();
      },
    );
  }

  showSpecialEventInfoPanel(): void {
    gameScene.openPanel('panel_specialEventInfo', {});
  }
}

const onCounter = { ...onPicture.text, bold: true } as const;

prefab(
  random_event,
  <node>
    <sprite bindNode="backing" frame="UI/counter" tiled width={762} height={400} y={40} active={false} block>
      <sprite frame="UI/frameThin" pin={{ left: -8, right: -8, top: -8, bottom: -8 }} />
    </sprite>
    {[-SLOT_GAP, 0, SLOT_GAP].map((x) => (
      <sprite frame="UI/noteEmpty" x={x} scale={0.96} />
    ))}
    <label bind="eventTime" {...onCounter} size={34} y={-62} />
    <node bind="slots" />
    <WoodButton
      text={localized('page_dialog.great')}
      onClick="showSpecialEventInfoPanel"
      width={194}
      x={-264}
      y={158}
    />
    <node bind="timesNode" width={90} height={44} x={104} y={160}>
      <label bind="timesLabel" {...onCounter} size={30} />
    </node>
    <sprite
      name="refreshEvent"
      bind="refreshBtn"
      frame="UI/ZJM_07"
      width={204}
      height={72}
      x={262}
      y={158}
      onClick="refreshEvent"
      with={use(ClickSound, { sound: 'SE036' })}
    >
      <row gap={8} y={3}>
        <sprite bindNode="refreshADNode" frame="UI/ad" width={36} height={36} />
        <sprite bindNode="refreshIcon" frame="UI/refresh" width={36} height={36} />
        <label bind="refreshFreeLabel" {...onCounter} size={28} width={116} height={40} overflow="shrink" />
        <sprite bindNode="refreshTypeNode" frame="UI/gem" width={36} height={36} />
        <node bind="refreshCostNode" width={56} height={40}>
          <label bind="refreshCostLabel" {...onCounter} size={30} />
        </node>
      </row>
    </sprite>
    <sprite bindNode="resetNode" frame="UI/track" width={BAR_WIDTH + 8} height={44} x={182} y={158}>
      <sprite bindNode="resetBar" frame="UI/fillGold" height={36} anchorX={0} x={-BAR_WIDTH / 2} />
      <label bind="resetLabel" {...onCounter} size={26} />
    </sprite>
  </node>,
);
