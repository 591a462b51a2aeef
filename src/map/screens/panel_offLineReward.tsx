import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { grey, type Label, type Node, prefab, Sprite, stopTweens, tween } from '../../engine';
import type { LabelKey } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { OnHook } from '../OnHook';
import { AwayScene, AwayTitle } from './AwayScene';
import { type CatchSlot, isCaught, isNet, item_offlineheroUI, tiersOf } from './item_offlineheroUI';

interface Settled {
  /** What was gained; missing when nothing was collected */
  upProps?: object[];
  /** Waves since the last time, and where they were fought */
  doIdleWaves: number;
  idleArea: number | string;
}

/** The most pictures of one prop that fly home */
const FLIGHTS = 10;
/** Of a tile that isn't chosen, and of one that is */
const btnToggleFrame = ['UI/slot', 'UI/gateChosen'];
const TRAY_HEIGHT = 700;
/** The window of the rewards, and from one to the next */
const REWARDS = { width: 700, step: 116, margin: 5 };
const { CATCH_HERO_COST: NETS } = CURRENCY_ID;

const guide = () => eventMgr.dispatchEvent(EventType.GuideClick, 'click');

/** What exploration has brought since the last time, and the places for those whom nets catch. */
export class panel_offLineReward extends panel {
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

  catchPanel!: Node;
  tray!: Node;
  heroTiles: Sprite[] = [];
  heroMarks: Sprite[] = [];
  talentTiles: Sprite[] = [];
  talentMarks: Sprite[] = [];
  anyLabels: Label[] = [];
  cost!: Label;
  netCounts: Label[] = [];
  sureBtn!: Node;
  cancelBtn!: Node;
  rulePanel!: Node;

  upProps?: object[];
  readonly onhookAreaCfg = cfgMgr.getData('IdleArea');
  /** The slot whose net is being chosen, and what that net is to catch */
  chooseIndex = 0;
  chooseHeroLevel = 1;
  chooseTalentLevel = 1;

  override onLoad(): void {
    super.onLoad();
    const { refreshHireHeroPanel, ClickTroopHero } = EventType;
    this.addEvent(refreshHireHeroPanel, refreshHireHeroPanel, () => this.showSaveHero());
    this.addEvent(ClickTroopHero, 'preSaveHero', (slot: CatchSlot) => this.clickToHireHero(slot));
  }

  override onShow({ upProps, doIdleWaves, idleArea }: Settled): void {
    super.onShow();
    this.closeRule();
    this.catchPanel.active = false;
    this.upProps = upProps;
    this.showSaveHero();
    this.refreshZhu();
    this.showReward(upProps);
    const hasLoot = !!upProps?.length;
    this.collect.getComponent(Sprite)!.frame = hasLoot ? 'UI/button' : 'UI/GJL_14';
    this.collectLabel.text = hasLoot ? '领取奖励' : '关闭界面';
    this.halo.active = hasLoot;
    this.scene.show(hasLoot);
    this.areaName.text = this.onhookAreaCfg[idleArea]?.Name ?? '';
    this.waves.text = `${doIdleWaves}`;
  }

  showReward(upProps: object[] = []): void {
    this.nothing.active = upProps.length === 0;
    // A few stand in the middle; more than fit scroll.
    const left = Math.max(REWARDS.margin, (REWARDS.width - REWARDS.step * upProps.length) / 2);
    this.rewardParent.layout!.padding = [left, 26, REWARDS.margin, 60];
    fill(this.rewardParent, item_prop, upProps, (cell, change) => cell.showReward(change));
  }

  // Nets, and who is in them

  private get slots(): NonNullable<ReturnType<typeof dataMgr.getIdleData>['catchHeroes']> {
    return dataMgr.getIdleData().catchHeroes!;
  }

  showSaveHero(): void {
    const { slots } = this;
    fill(this.saveHeroParent, item_offlineheroUI, slots, (cell, item, index) =>
      cell.init({ item, index }, 'preSaveHero'),
    );
    const taken = slots.filter((slot) => slot && typeof slot === 'object').length;
    this.saveNum.text = `${taken}/${OnHook.reserveHero.num}`;
  }

  clickToHireHero({ index, idleHero }: CatchSlot): void {
    if (!this.clickEnable) return;
    if (!idleHero) {
      this.openCatchPanel(index);
      return;
    }
    const { heroData, cost, currency } = idleHero;
    const closeCb = () => this.showSaveHero();
    const card = { heroData, price: cost, currency, order: index, closeCb, showAnimation: false };
    this.openPanel('panel_recruitHero', { type: 'offLine', ...card }, guide);
  }

  openCatchPanel(slot: number): void {
    this.chooseIndex = slot;
    this.catchPanel.active = true;
    stopTweens(this.tray);
    this.tray.y = -TRAY_HEIGHT;
    tween(this.tray).to(0.2, { y: 0 }, 'quadOut').start();
    const net = this.slots[slot];
    [this.chooseHeroLevel, this.chooseTalentLevel] = isNet(net) ? tiersOf(net) : [1, 1];
    this.setToggleHeroTip();
    this.setToggleTalentTip();
    this.refreshZhu();
    this.refreshSureBtn();
    guide();
  }

  closeCatch(): void {
    this.catchPanel.active = false;
  }

  chooseHeroToggle(_button: Node, data: string): void {
    this.chooseHeroLevel = Number(data) + 1;
    this.setToggleHeroTip();
    this.refreshZhu();
  }

  chooseTalentToggle(_button: Node, data: string): void {
    this.chooseTalentLevel = Number(data) + 1;
    this.setToggleTalentTip();
    this.refreshZhu();
  }

  private setToggleHeroTip(): void {
    showTier(this.heroTiles, this.heroMarks, this.anyLabels[0]!, this.chooseHeroLevel);
  }

  private setToggleTalentTip(): void {
    showTier(this.talentTiles, this.talentMarks, this.anyLabels[1]!, this.chooseTalentLevel);
  }

  private get kind(): number {
    return 10 * this.chooseHeroLevel + this.chooseTalentLevel;
  }

  private get price(): number {
    return cfgMgr.getData('IdleSetting').CatchHero.Settings.catchAim[this.kind]?.cost ?? 0;
  }

  private refreshZhu(): void {
    const held = dataMgr.getPropNumById(NETS);
    this.cost.text = `${this.price}`;
    this.cost.node.color = this.price > held ? '#FF9A7A' : colors.gold;
    for (const label of this.netCounts) label.text = `${held}`;
  }

  private refreshSureBtn(): void {
    const slot = this.slots[this.chooseIndex];
    this.sureBtn.active = !isNet(slot) && !isCaught(slot);
    this.cancelBtn.active = isNet(slot);
  }

  addCatchSet(): void {
    const slot = this.slots[this.chooseIndex];
    if (isNet(slot) || isCaught(slot)) this.notice('已布置蛛网');
    else if (this.price > dataMgr.getPropNumById(NETS)) this.notice('蛛网不足');
    else {
      this.ask(
        (...answer) => serverMgr.addCatchSet(this.chooseIndex, this.kind, ...answer),
        () => {
          guide();
          OnHook.guideCatchHero();
          this.refreshSlots();
          this.closeCatch();
        },
      );
    }
  }

  canCelCatch(): void {
    if (!isNet(this.slots[this.chooseIndex])) {
      this.notice('无布置蛛网,无法取消');
      return;
    }
    this.ask(
      (...answer) => serverMgr.canCelCatch(this.chooseIndex, ...answer),
      () => this.refreshSlots(),
    );
  }

  private refreshSlots(): void {
    this.refreshSureBtn();
    this.showSaveHero();
    this.refreshZhu();
  }

  openRule(): void {
    this.rulePanel.active = true;
  }

  closeRule(): void {
    this.rulePanel.active = false;
  }

  // The way home

  override closeClick(): void {
    if (!this.clickEnable) return;
    this.showFlyReward();
    super.closeClick();
    guide();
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

/** Only the chosen tile has colour. */
function showTier(tiles: Sprite[], marks: Sprite[], any: Label, tier: number): void {
  tiles.forEach((tile, i) => {
    tile.frame = btnToggleFrame[i + 1 === tier ? 1 : 0]!;
  });
  marks.forEach((mark, i) => {
    mark.effect = i + 2 === tier ? null : grey;
    mark.node.opacity = i + 2 === tier ? 255 : 130;
  });
  any.node.color = tier === 1 ? colors.cream : '#A89A8A';
}

const Ribbon = ({ text }: { text: LabelKey }) => (
  <sprite frame="UI/ribbon" width={300} height={66} pin={{ top: -30, centerX: 0 }}>
    <label with={localized(text)} size={30} bold color={colors.cream} outline="#5A1A12" outlineWidth={4} y={5} />
  </sprite>
);

interface TilesProps {
  /** The fields `<of>Tiles` and `<of>Marks` get them */
  of: 'hero' | 'talent';
  title: LabelKey;
  qualities: string[];
  onClick: string;
  top: number;
}

const Tiles = ({ of, title, qualities, onClick, top }: TilesProps) => (
  <node width={690} height={150} pin={{ top, centerX: 0 }}>
    <label with={localized(title)} size={27} color={colors.gold} pin={{ top: 0, left: 4 }} />
    <row gap={12} pin={{ top: 42, left: 0 }}>
      {['', ...qualities].map((quality, i) => (
        <sprite
          bind={`${of}Tiles`}
          frame={btnToggleFrame[0]}
          width={qualities.length === 2 ? 222 : 163}
          height={96}
          onClick={onClick}
          data={`${i}`}
          with={ClickSound}
        >
          {quality ? (
            <sprite bind={`${of}Marks`} frame={`UI/quality${quality}`} scale={1.5} />
          ) : (
            <label bind="anyLabels" with={localized('panel_offLineReward.btnHero')} size={30} bold />
          )}
        </sprite>
      ))}
    </row>
  </node>
);

/** A drawer over the slots, in which a net is chosen */
const CatchTray = () => (
  <node bind="catchPanel" pin="fill" active={false}>
    <Shade onClick="closeCatch" />
    <TallColumn side={1}>
      <node pin="fill">
        <node bind="tray" pin={{ left: 0, right: 0 }} height={1624}>
          <sprite frame="UI/tray" height={TRAY_HEIGHT} pin={{ bottom: 0, centerX: 0 }} block>
            <label
              with={localized('panel_offLineReward.CatchName')}
              size={36}
              bold
              color={colors.cream}
              pin={{ top: 30, centerX: 0 }}
            />
            <row gap={8} pin={{ top: 32, right: 34 }}>
              <sprite frame={`prop/${NETS}`} width={42} height={42} />
              <label bind="netCounts" size={28} bold color={colors.cream} />
            </row>
            <WoodButton
              text={localized('panel_offLineReward.tip')}
              width={160}
              height={60}
              size={25}
              onClick="openRule"
              pin={{ top: 24, left: 28 }}
            />
            <Tiles
              of="hero"
              title="panel_offLineReward.heroRate"
              qualities={['SR', 'SSR']}
              onClick="chooseHeroToggle"
              top={104}
            />
            <Tiles
              of="talent"
              title="panel_offLineReward.talentRate"
              qualities={['SR', 'SSR', 'UR']}
              onClick="chooseTalentToggle"
              top={268}
            />
            <row gap={12} pin={{ top: 440, centerX: 0 }}>
              <label with={localized('panel_offLineReward.des')} size={28} color={colors.cream} />
              <sprite frame={`prop/${NETS}`} width={46} height={46} />
              <label bind="cost" size={34} bold />
              <label text="/" size={30} color={colors.cream} />
              <label bind="netCounts" size={30} color={colors.cream} />
            </row>
            <TextButton
              bindNode="sureBtn"
              text={localized('panel_offLineReward.sure')}
              size={38}
              width={380}
              height={98}
              onClick="addCatchSet"
              pin={{ bottom: 84, centerX: 0 }}
            />
            <WoodButton
              bindNode="cancelBtn"
              text={localized('panel_offLineReward.clickCloseCatch')}
              size={36}
              width={380}
              height={98}
              onClick="canCelCatch"
              pin={{ bottom: 84, centerX: 0 }}
            />
          </sprite>
        </node>
      </node>
    </TallColumn>
  </node>
);

const Rules = () => (
  <node bind="rulePanel" pin="fill" active={false}>
    <Shade onClick="closeRule" />
    <TallColumn side={1}>
      <Parchment title={localized('panel_offLineReward.tip')} width={640} height={590} onClose="closeRule">
        <Paragraph
          with={localized('panel_offLineReward.rules')}
          width={560}
          height={440}
          pin={{ top: 120, centerX: 0 }}
        />
      </Parchment>
    </TallColumn>
  </node>
);

prefab(
  panel_offLineReward,
  <node pin="fill" block>
    <prefab is={AwayScene} bind="scene" />
    <TallColumn side={-1}>
      <AwayTitle bind="areaName" />
      <row frame="UI/plate" gap={8} padding={[34, 8, 34, 8]} pin={{ top: 728, centerX: 0 }}>
        <label with={localized('panel_offLineReward.offLineTimeDes1')} size={28} color={colors.cream} />
        <label bind="waves" size={32} bold color={colors.gold} />
        <label with={localized('panel_offLineReward.offLineTimeDes2')} size={28} color={colors.cream} />
      </row>
    </TallColumn>
    <TallColumn side={1}>
      <sprite frame="UI/panel" width={724} height={250} pin={{ top: 820, centerX: 0 }}>
        <scroll horizontal vertical={false} width={REWARDS.width} height={216} y={-12}>
          <row bind="rewardParent" gap={6} />
        </scroll>
        <label bindNode="nothing" text="探索队伍还在路上" size={28} color={colors.faded} />
        <Ribbon text="panel_offLineReward.reawrdDes" />
      </sprite>
      <sprite frame="UI/panelDark" width={724} height={262} pin={{ top: 1122, centerX: 0 }}>
        <row bind="saveHeroParent" gap={6} y={8} />
        <row gap={4} pin={{ bottom: 18, centerX: 0 }}>
          <label with={localized('panel_offLineReward.hireHeroDes')} size={26} color={colors.cream} />
          <label bind="saveNum" size={28} bold color={colors.gold} />
        </row>
        <Ribbon text="panel_offLineReward.hireHeroTittle" />
      </sprite>
      <sprite bindNode="halo" frame="UI/halo" width={478} height={166} pin={{ top: 1410, centerX: 0 }} />
      <TextButton
        bindNode="collect"
        bindLabel="collectLabel"
        text="领取奖励"
        size={42}
        width={412}
        height={100}
        onClick="closeClick"
        pin={{ top: 1444, centerX: 0 }}
      />
      <sprite name="close" frame="UI/close" scale={1.3} reach={10} pin={{ top: 42, right: 22 }} onClick="closeClick" />
    </TallColumn>
    <CatchTray />
    <Rules />
  </node>,
);
