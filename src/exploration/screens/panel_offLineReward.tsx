import { cfgMgr } from '../../core/cfgMgr';
import { EventType, guideClick } from '../../core/eventMgr';
import type { PropChange } from '../../core/records';
import { isTaken } from '../../core/store/catchSlots';
import { dataMgr } from '../../core/store/dataMgr';
import type { IdleRecord } from '../../core/store/playerData';
import { type Label, type Node, prefab, Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { FullPanel } from '../../widgets/panel';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton } from '../../widgets/textButton';
import { OnHook } from '../OnHook';
import { AwayScene, AwayTitle } from './AwayScene';
import { type CatchSlot, item_offlineheroUI } from './item_offlineheroUI';
import { NetDrawer } from './NetDrawer';

interface Settled {
  /** What was gained; missing when nothing was collected */
  upProps?: PropChange[];
  /** Waves since the last time, and where they were fought */
  doIdleWaves: number;
  idleArea: number | string;
}

/** The most pictures of one prop that fly home */
const FLIGHTS = 10;
/** The window of the rewards, and from one to the next. Five fit in, and of a sixth a piece. */
const REWARDS = { width: 700, step: 126, margin: 8 };

/** What exploration has brought since the last time, and the places for those whom nets catch. */
export class panel_offLineReward extends FullPanel {
  scene!: AwayScene;
  areaName!: Label;
  waves!: Label;
  rewardParent!: Node;
  nothing!: Node;
  saveHeroParent!: Node;
  saveNum!: Label;
  collect!: Node;
  collectLabel!: Label;
  halo!: Node;
  nets!: NetDrawer;

  upProps?: PropChange[];
  readonly onhookAreaCfg = cfgMgr.getData('IdleArea');

  override onLoad(): void {
    super.onLoad();
    const { refreshHireHeroPanel, ClickTroopHero } = EventType;
    this.addEvent(refreshHireHeroPanel, refreshHireHeroPanel, () => this.showSaveHero());
    this.addEvent(ClickTroopHero, 'preSaveHero', (slot) => this.clickToHireHero(slot));
    this.nets.onSet = (place, kind) => this.setNet(place, kind);
    this.nets.onTakeBack = (place) => this.takeBackNet(place);
  }

  override onShow({ upProps, doIdleWaves, idleArea }: Settled): void {
    super.onShow();
    this.nets.closeCatch();
    this.upProps = upProps;
    this.showSaveHero();
    this.showReward(upProps);
    const hasLoot = !!upProps?.length;
    this.collect.getComponent(Sprite)!.frame = hasLoot ? 'UI/button' : 'UI/GJL_14';
    this.collectLabel.text = hasLoot
      ? labelKit.text('panel_offLineReward.collect')
      : labelKit.text('panel_offLineReward.leave');
    this.halo.active = hasLoot;
    this.scene.show(hasLoot);
    this.areaName.text = this.onhookAreaCfg[idleArea]?.Name ?? '';
    this.waves.text = `${doIdleWaves}`;
  }

  showReward(upProps: PropChange[] = []): void {
    this.nothing.active = upProps.length === 0;
    // A few stand in the middle; more than fit scroll.
    const left = Math.max(REWARDS.margin, (REWARDS.width - REWARDS.step * upProps.length) / 2);
    this.rewardParent.layout!.padding = [left, 26, REWARDS.margin, 60];
    fill(this.rewardParent, item_prop, upProps, (cell, change) => cell.showReward(change));
  }

  // Nets, and who is in them

  get slots(): NonNullable<IdleRecord['catchHeroes']> {
    return dataMgr.getIdleData().catchHeroes!;
  }

  showSaveHero(): void {
    const { slots } = this;
    fill(this.saveHeroParent, item_offlineheroUI, slots, (cell, item, index) =>
      cell.init({ item, index }, 'preSaveHero'),
    );
    this.saveNum.text = `${slots.filter(isTaken).length}/${OnHook.reserveHero.num}`;
  }

  clickToHireHero({ index, idleHero }: CatchSlot): void {
    if (!this.clickEnable) return;
    if (!idleHero) {
      this.nets.openCatchPanel(index);
      return;
    }
    const { heroData, cost, currency } = idleHero;
    const closeCb = () => this.showSaveHero();
    const card = { heroData, price: cost, currency, order: index, closeCb, showAnimation: false };
    this.openPanel('panel_recruitHero', { type: 'offLine', ...card }, guideClick);
  }

  private setNet(place: number, kind: number): void {
    this.ask(
      (...answer) => serverMgr.addCatchSet(place, kind, ...answer),
      () => {
        guideClick();
        OnHook.guideCatchHero();
        this.showSaveHero();
        this.nets.closeCatch();
      },
    );
  }

  private takeBackNet(place: number): void {
    this.ask(
      (...answer) => serverMgr.canCelCatch(place, ...answer),
      () => {
        this.showSaveHero();
        this.nets.refresh();
      },
    );
  }

  // The way home

  override closeClick(): void {
    if (!this.clickEnable) return;
    this.showFlyReward();
    super.closeClick();
    guideClick();
    gameScene.refreshBox();
  }

  private showFlyReward(): void {
    for (const node of this.rewardParent.children) {
      const cell = node.getComponent(item_prop)!;
      const prop = cell.getPropID();
      if (!prop) continue;
      const from = node.worldPosition;
      for (let flight = Math.min(cell.getNum(), FLIGHTS); flight > 0; flight--) gameScene.flyTo(from, prop);
    }
    fill(this.rewardParent, item_prop, [], () => {});
  }
}

const onEdge = { width: 300, height: 66, pin: { top: -30, centerX: 0 } } as const;

prefab(
  panel_offLineReward,
  <node pin="fill" block>
    <prefab is={AwayScene} bind="scene" />
    <Showpiece>
      <AwayTitle bind="areaName" />
      <row
        frame="UI/plate"
        gap={8}
        padding={[34, 8, 34, 8]}
        pin={{ top: 728, centerX: 0 }}
        with={whenWide({ top: 1180 })}
      >
        <label with={localized('panel_offLineReward.offLineTimeDes1')} {...onWood.text} />
        <label bind="waves" size={32} bold color={colors.gold} />
        <label with={localized('panel_offLineReward.offLineTimeDes2')} {...onWood.text} />
      </row>
    </Showpiece>
    <Beside tall={840}>
      <node width={750} height={1624} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: -760 })}>
        <sprite frame="UI/panel" width={724} height={250} pin={{ top: 820, centerX: 0 }}>
          <scroll horizontal vertical={false} width={REWARDS.width} height={216} y={-12}>
            <row bind="rewardParent" gap={16} />
          </scroll>
          <label bindNode="nothing" with={localized('panel_offLineReward.onTheRoad')} {...onSheet.note} />
          <Ribbon text={localized('panel_offLineReward.reawrdDes')} {...onEdge} />
        </sprite>
        <sprite frame="UI/panelDark" width={724} height={262} pin={{ top: 1122, centerX: 0 }}>
          <row bind="saveHeroParent" gap={6} y={8} />
          <row gap={4} pin={{ bottom: 18, centerX: 0 }}>
            <label with={localized('panel_offLineReward.hireHeroDes')} {...onWood.text} />
            <label bind="saveNum" {...onWood.heading} />
          </row>
          <Ribbon text={localized('panel_offLineReward.hireHeroTittle')} {...onEdge} />
        </sprite>
        <sprite bindNode="halo" frame="UI/halo" width={478} height={166} pin={{ top: 1410, centerX: 0 }} />
        <TextButton
          bindNode="collect"
          bindLabel="collectLabel"
          text={localized('panel_offLineReward.collect')}
          size={42}
          width={412}
          height={100}
          onClick="closeClick"
          pin={{ top: 1444, centerX: 0 }}
        />
      </node>
    </Beside>
    <Beside>
      <sprite name="close" frame="UI/close" scale={1.3} reach={10} pin={{ top: 42, right: 22 }} onClick="closeClick" />
    </Beside>
    <prefab is={NetDrawer} bind="nets" pin="fill" />
  </node>,
);
