/** What areas bring: the explored one on the sheet under the map, and a tapped one over it. */

import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID } from '../../core/constants';
import { type DropShares, dropsOfWave, sumOf } from '../../core/idleDrops';
import { methodsOf } from '../../core/methods';
import type { IdleAreaRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { type LabelKey, labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_storeHouse } from '../../items/screens/item_storeHouse';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ChoiceList } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { OnHook } from '../OnHook';
import { AreaSails } from './AreaSails';
import { item_offlineheroUI } from './item_offlineheroUI';
import type { page_onHook } from './page_onHook';

/** Where the table of sources stands behind the sheet, and over the map */
const TABLE_IN = -85;
const TABLE_OUT = 100;
/** Seconds of a wave, where none was ever timed, and at least */
const UNTIMED = 180;
const FASTEST = 30;
const HEADS_WIDTH = 690;
const HEAD_WIDTH = 138;
const HEAD_SCALE = 0.6;

const heroesOf = ({ Heroes }: IdleAreaRow): string[] => Object.values(Heroes).flatMap(({ heroes }) => heroes);

export const areas = methodsOf<page_onHook>()({
  // The explored one

  refreshBaseProp(): void {
    const { teamPower, unlockedIdleArea } = dataMgr.getIdleData();
    this.passTime.text = `${Math.max(FASTEST, unlockedIdleArea[this.current] ?? UNTIMED)}${labelKit.text('page_battleResult.moveTime')}`;
    const drops = dropsOfWave(cfgMgr.getData('IdleSetting').IdleBaseDrop.Settings, {
      power: teamPower ?? 0,
      main: dataMgr.getPropNumById(Constant.MAIN_PROGRESS),
      mirror: dataMgr.getPropNumById(CURRENCY_ID.MIRROR_PROGRESS),
    });
    [drops.exp, drops.gold].forEach((shares, i) => {
      this.basePropList[i]!.text = `+${Math.floor(sumOf(shares))}`;
    });
    this.refreshBaseDetail([drops.exp, drops.gold, drops.common, drops.special]);
  },

  refreshBaseDetail(drops: DropShares[]): void {
    const shares = drops.flatMap(({ main, mirror, team }) => [main, mirror, team]);
    shares.forEach((share, i) => {
      this.shares[i]!.text = share === undefined ? labelKit.text('page_onHook.noShare') : `+${Math.floor(share)}`;
      this.shares[i]!.node.color = share === undefined ? colors.faded : colors.ink;
    });
  },

  /** Slides the table of sources out over the map, or back. */
  swatchBaseDetail(): void {
    const { rewardDetailNode } = this;
    this.isShowBase = !this.isShowBase;
    stopTweens(rewardDetailNode);
    if (this.isShowBase) rewardDetailNode.active = true;
    tween(rewardDetailNode)
      .to(0.2, { y: this.isShowBase ? TABLE_OUT : TABLE_IN }, 'smooth')
      .call(() => {
        rewardDetailNode.active = this.isShowBase;
      })
      .start();
  },

  hideBaseDetail(): void {
    stopTweens(this.rewardDetailNode);
    this.rewardDetailNode.y = TABLE_IN;
    this.rewardDetailNode.active = this.isShowBase = false;
  },

  refreshMainIcon(): void {
    const area = this.onhookAreaCfg[this.chooseAreaID];
    this.mainTittleLabel.text = area?.Name ?? '';
    this.mainIntroLabel.text = area?.Intro ?? '';
    this.mainAreaIcon.frame = area ? `UI/${area.Icon}` : null;
  },

  showMainAreaDetail(): void {
    this.label_AreaName.text = this.onhookAreaCfg[this.chooseAreaID]?.Name || labelKit.text('page_onHook.chooseArea');
    const area = this.onhookAreaCfg[this.current];
    if (!area) this.notice('请先选择挂机区域');
    const heroes = area ? heroesOf(area) : [];
    this.mainAreaHeroParent.scale = Math.min(HEAD_SCALE, HEADS_WIDTH / (HEAD_WIDTH * heroes.length));
    fill(this.mainAreaHeroParent, item_offlineheroUI, heroes, (cell, heroID) => cell.init({ heroID }, 'areaHero'));
    fill(this.mainAreaPropParent, Speciality, area ? Object.keys(area.Props) : [], (cell, id) => {
      cell.icon.frame = resMgr.getPropSpriteFrame(id);
      cell.tapped = () => this.clickDetail(id);
    });
  },

  clickDetail(prop: string): void {
    const content = cfgMgr.getData('Props')[prop]?.Intro ?? '';
    this.openPanel('panel_tip', { tittle: '详情', content, sureCallBack: () => {} });
  },

  // A tapped one

  showDetail(canExplore: boolean): void {
    const area = this.onhookAreaCfg[this.chooseAreaID]!;
    this.panel_detail.active = true;
    this.tittleLabel.text = area.Name;
    this.detailIcon.frame = `UI/${area.Icon}`;
    this.introLabel.text = area.Intro;
    this.detailBtn.active = canExplore;
    const heroes = heroesOf(area).map((heroID) => ({ heroID }));
    this.areaHeroList.initList({ prafab: item_offlineheroUI, listData: heroes, isRefresh: true, state: 'areaHero' });
    const props = Object.entries(area.Props).map(([id, num]) => ({ id: Number(id), num }));
    this.areaPropList.initList({ prafab: item_storeHouse, listData: props, isRefresh: true, state: 'onhookReward' });
  },

  closePanelDetail(): void {
    this.panel_detail.active = false;
  },

  /** The team moves on; what it has found so far is handed over. */
  chooseArea(): void {
    const { chooseAreaID, current, clickEnable } = this;
    if (chooseAreaID === current || !clickEnable) return;
    const { doIdleWaves } = dataMgr.getIdleData();
    this.clickEnable = false;
    // The team has moved even if this page was closed before the answer came.
    serverMgr.chooseIdleArea(
      chooseAreaID,
      ({ upProps }) => {
        OnHook.resetSaveSeedList();
        gameScene.changeMainFloor(this.onhookAreaCfg[chooseAreaID]!.Floor);
        gameScene.closeAllPagePanel();
        gameScene.openPanel('panel_offLineReward', { upProps, doIdleWaves, idleArea: current });
      },
      () => {
        this.clickEnable = true;
      },
    );
  },
});

class Speciality extends Component {
  icon!: Sprite;
  tapped = (): void => {};
}

prefab(
  Speciality,
  <sprite frame="UI/inset" width={88} height={88} onClick="tapped">
    <sprite bind="icon" width={66} height={66} />
  </sprite>,
);

const heading = (key: LabelKey, x: number, top: number) => (
  <label with={localized(key)} {...onSheet.heading} align="left" pin={{ left: x, top }} />
);

const Drop = ({ prop }: { prop: number }) => (
  <sprite frame="UI/panelDark" width={262} height={74}>
    <sprite name="icon_add" frame={`prop/${prop}`} width={50} height={50} x={-102} />
    <row gap={5} anchorX={1} x={110}>
      <label
        bind="basePropList"
        size={34}
        bold
        color={colors.gold}
        align="right"
        width={92}
        height={46}
        overflow="shrink"
      />
      <label with={localized('page_onHook.perWave')} {...onWood.small} />
    </row>
  </sprite>
);

/** The current area, and all that comes from there */
export const AreaSheet = () => (
  <sprite frame="UI/panel" width={738} height={524} pin={{ bottom: 106, centerX: 0 }} block>
    <node name="area" width={700} height={150} pin={{ top: 10, centerX: 0 }} onClick="clickCurrent" with={ClickSound}>
      <sprite bind="mainAreaIcon" scale={0.76} x={-250} y={2}>
        <prefab is={AreaSails} />
      </sprite>
      <label
        bind="mainTittleLabel"
        {...onSheet.title}
        align="left"
        width={420}
        height={50}
        overflow="shrink"
        pin={{ left: 196, top: 8 }}
      />
      <label
        bind="mainIntroLabel"
        {...onSheet.text}
        align="left"
        width={440}
        height={40}
        overflow="shrink"
        pin={{ left: 196, top: 58 }}
      />
      <row gap={10} pin={{ left: 196, top: 100 }}>
        <sprite frame="UI/time" width={32} height={32} />
        <label with={localized('page_onHook.goldDes')} {...onSheet.note} />
        <label bind="passTime" {...onSheet.name} />
      </row>
      <sprite frame="UI/arrow" pin={{ right: 4, centerY: 0 }} />
    </node>
    <row gap={12} pin={{ top: 162, centerX: 0 }}>
      <Drop prop={CURRENCY_ID.HERO_EXP} />
      <Drop prop={CURRENCY_ID.GOLD} />
      <WoodButton text={localized('page_onHook.getLabel')} width={152} height={80} onClick="swatchBaseDetail" />
    </row>
    <row bind="mainAreaHeroParent" gap={6} y={-34} />
    {heading('page_onHook.specLabel', 26, 354)}
    <row bind="mainAreaPropParent" gap={8} pin={{ left: 24, top: 394 }} />
    <label with={localized('page_recruit.tipDes')} {...onSheet.heading} pin={{ left: 250, top: 354 }} />
    <node scale={1.32} x={-122} y={-176}>
      <row bind="buffParent2" gap={7} anchorX={0} />
    </node>
  </sprite>
);

/** A tapped area covers the sheet. */
export const AreaDetail = () => (
  <sprite bindNode="panel_detail" frame="UI/panel" width={738} height={640} pin={{ bottom: 6, centerX: 0 }} block>
    <sprite bind="detailIcon" scale={0.8} x={-272} y={216}>
      <prefab is={AreaSails} />
    </sprite>
    <label
      bind="tittleLabel"
      {...onSheet.title}
      align="left"
      width={400}
      height={50}
      overflow="shrink"
      pin={{ left: 196, top: 26 }}
    />
    {heading('page_onHook.introLabel', 196, 80)}
    <Paragraph bind="introLabel" size={27} lineHeight={34} width={500} height={74} pin={{ left: 196, top: 116 }} />
    {heading('page_onHook.rewardBg2', 26, 200)}
    <node scale={0.62} y={-12}>
      <ChoiceList bind="areaHeroList" width={1112} height={310} list={{ spacingingX: 7, spacingingY: 7 }} />
    </node>
    {heading('page_onHook.rewardBg3', 26, 440)}
    <node scale={0.7} x={-200} y={-228}>
      <ChoiceList bind="areaPropList" width={420} height={206} list={{ spacingingX: 10 }} />
    </node>
    <TextButton
      bindNode="detailBtn"
      text={localized('game.onHook')}
      size={38}
      width={330}
      height={96}
      onClick="chooseArea"
      pin={{ right: 30, bottom: 50 }}
    />
    <sprite
      name="closeDetail"
      frame="UI/close"
      reach={20}
      pin={{ right: -2, top: -8 }}
      onClick="closePanelDetail"
      with={ClickSound}
    />
  </sprite>
);

const sources: LabelKey[] = ['page_onHook.mainLabel', 'page_onHook.towerLabel', 'page_onHook.teamLabel'];
const drops: [key: string, name: LabelKey][] = [
  ['Know', 'page_onHook.knowLabel'],
  ['Gold', 'page_onHook.goldLabel'],
  ['Com', 'page_onHook.comLabel'],
  ['Spec', 'page_onHook.specLabel'],
];
const cell = { size: 26, width: 156, height: 34, overflow: 'shrink' } as const;

/** What comes from where: it slides out from behind the sheet. */
export const Sources = () => (
  <node width={700} height={0} pin={{ bottom: 687, centerX: 0 }}>
    <sprite bindNode="rewardDetailNode" frame="UI/panel" width={700} height={250} onClick="swatchBaseDetail">
      <label with={localized('page_onHook.getLabel')} {...cell} bold color={colors.faded} x={-250} y={88} />
      {sources.map((source, column) => (
        <label with={localized(source)} {...cell} bold color={colors.faded} x={165 * column - 85} y={88} />
      ))}
      {drops.map(([key, drop], row) => [
        <label with={localized(drop)} {...cell} bold color={colors.ink} x={-250} y={46 - 42 * row} />,
        ...['mainLabel', 'towerLabel', 'teamLabel'].map((source, column) => (
          <label name={source + key} bind="shares" {...cell} x={165 * column - 85} y={46 - 42 * row} />
        )),
      ])}
    </sprite>
  </node>
);
