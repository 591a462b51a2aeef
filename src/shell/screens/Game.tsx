import { CURRENCY_ID, DARK_GOLD, DIAMONDS } from '../../core/constants';
import { Body, Camera, type NodeAttributes, prefab, use } from '../../engine';
import { random_event } from '../../events/screens/random_event';
import { battleFace } from '../../fights/screens/battleFace';
import { gameBattle } from '../../fights/screens/gameBattle';
import { mainBattle } from '../../fights/screens/mainBattle';
import { localized } from '../../i18n/localizedLabel';
import { Clouds } from '../../widgets/Clouds';
import { onSheet, onWood } from '../../widgets/captions';
import { Ground } from '../../widgets/ground';
import { LAND_HEIGHT, LAND_WIDTH, PaintedLand } from '../../widgets/paintedLand';
import { whenWide } from '../../widgets/place';
import { WoodButton } from '../../widgets/textButton';
import { Beam, Counter, Stiles } from '../../widgets/wood';
import { GameScene } from '../gameScene';
import { MainCameraControl } from '../mainCameraControl';
import { Embers } from '../scene/Embers';
import { Caption, type FeatureAttributes, FeatureButton, Mark } from '../scene/FeatureButton';
import { MapInterface } from '../scene/MapInterface';
import { Mill } from '../scene/Mill';
import { SeeThrough } from '../scene/SeeThrough';
import { panel_network } from './panel_network';

/** The same, larger, for what is tapped most. */
const FooterButton = ({ icon, text, opens, dot, ...rest }: FeatureAttributes) => (
  <button name={opens} width={130} height={130} onClick="clickBtn" data={opens} {...rest}>
    <sprite frame={icon} width={76} height={76} y={18} />
    <Caption text={text} size={27} y={-39} />
    {dot ? <Mark dot={dot} x={42} y={46} /> : null}
  </button>
);

/** Shows while its activity lasts, with the time that is left. */
const ActivityButton = ({ icon, text, opens, ...rest }: FeatureAttributes) => (
  <button bindNode="node_activitys" width={118} height={88} onClick="clickBtn" data={opens} {...rest}>
    <sprite frame={icon} width={46} height={46} y={20} />
    <Caption text={text} width={112} height={30} overflow="shrink" y={-12} />
    <Caption name="label_activityTime" size={18} bold={false} outlineWidth={2} y={-33} />
  </button>
);

interface PurseAttributes extends NodeAttributes {
  prop: number;
  label: string;
  target?: string;
  /** A tap leads to more. */
  plus?: boolean;
}

const Purse = ({ prop, label, target, plus, width = 148, ...rest }: PurseAttributes) => (
  <sprite frame="UI/purse" width={width} height={46} {...rest}>
    <sprite bindNode={target} frame={`prop/${prop}`} width={36} height={36} pin={{ left: 8, centerY: 0 }} />
    <label
      bind={label}
      {...onWood.name}
      width={width - (plus ? 74 : 62)}
      height={40}
      overflow="shrink"
      pin={{ left: 46, centerY: 0 }}
    />
    {plus ? <sprite frame="UI/plus" width={26} height={26} pin={{ right: 3, centerY: 0 }} /> : null}
  </sprite>
);

const Header = () => (
  <Beam height={130}>
    <node width={750} height={130}>
      <sprite bind="headSprite" width={96} height={96} pin={{ left: 16, centerY: 0 }} />
      <sprite bind="headKuang" width={108} height={108} pin={{ left: 10, centerY: 0 }} />
      <label
        bind="playerName"
        {...onWood.name}
        align="left"
        width={380}
        height={44}
        overflow="shrink"
        pin={{ left: 128, top: 16 }}
      />
      <label bind="versionLabel" {...onSheet.small} pin={{ right: 80, top: 24 }} />
      <sprite
        name="setting"
        frame="UI/settings"
        width={52}
        height={52}
        pin={{ right: 12, top: 8 }}
        onClick="clickBtn"
        data="setting"
      />
      <row gap={6} pin={{ left: 128, bottom: 14 }}>
        <Purse
          prop={CURRENCY_ID.VIGOUR}
          label="campPowerLabel"
          target="flyToPower"
          width={176}
          plus
          onClick="clickBtn"
          data="addPower"
        />
        <Purse
          prop={CURRENCY_ID.GOLD}
          label="campGoldLabel"
          target="flyToGold"
          plus
          onClick="clickBtn"
          data="addGold"
        />
        <Purse prop={DIAMONDS} label="campDiamondLabel" target="flyToDiamond" width={136} onClick="clickDiamond" />
        <Purse prop={DARK_GOLD} label="campDarkLabel" width={132} />
      </row>
    </node>
  </Beam>
);

/** Phones have them hang from the header; without it above them they begin at the window's edge. */
const Banners = () => (
  <node pin="fill">
    <node pin={{ left: 40, top: 62 }} with={whenWide({ top: -50 })}>
      <node bind="leftNail">
        <sprite bindNode="leftBanner" frame="UI/ZJM_18" width={126} height={900} anchorY={0.35} with={SeeThrough}>
          <ActivityButton
            name="btn_newYear"
            icon="UI/newYear"
            text={localized('page_battlePass.springActivity')}
            opens="activitys"
          />
          <ActivityButton
            name="btn_fallBack"
            icon="UI/fallBack"
            text={localized('page_washAttribute.rollback')}
            opens="fallBack"
          />
          <ActivityButton
            name="btn_summonActivity"
            icon="UI/thunder"
            text={localized('page_battlePass.thunder')}
            opens="activitys"
          />
          <FeatureButton icon="UI/pickaxe" text={localized('page_battlePass.Button1')} opens="page_task" />
          <FeatureButton icon="UI/chestOpen" text={localized('game.shopping')} opens="shopping" />
          <FeatureButton icon="UI/friends" text={localized('game.invite')} opens="inviteCode" bindNode="node_invite" />
          <FeatureButton icon="UI/gift" text={localized('game.signIn')} opens="signIn" bindNode="node_signIn" />
          <sprite bindNode="leftRetractBtn" name="pow" frame="UI/roll" y={-280} onClick="sideBanner" data="left" />
        </sprite>
      </node>
    </node>
    <node pin={{ right: 40, top: -43 }} with={whenWide({ top: -155 })}>
      <sprite bindNode="rightBanner" frame="UI/ZJM_18" width={126} height={1000} anchorY={0.345} with={SeeThrough}>
        <FeatureButton icon="UI/mail" text={localized('game.mail')} opens="mail" dot="mail" y={60} />
        <FeatureButton icon="UI/handbook" text={localized('game.altas')} opens="altas" dot="atlas" y={-30} />
        <FeatureButton
          icon="UI/achievements"
          text={localized('game.achievement')}
          opens="achievement"
          dot="achievement"
          y={-120}
        />
        <FeatureButton
          icon="UI/bag"
          text={localized('game.storehouse')}
          opens="storehouse"
          bindNode="flyToBag"
          y={-210}
        />
        <sprite bindNode="rightRetractBtn" name="pow" frame="UI/roll" y={-300} onClick="sideBanner" data="right" />
      </sprite>
    </node>
  </node>
);

/** Opens when waves have filled it, and shines the more of them there are. */
const Chest = () => (
  <node
    bindNode="flyToBox"
    width={200}
    height={170}
    x={66}
    y={550}
    onClick="clickBtn"
    data="offLineReward"
    with={SeeThrough}
  >
    <sprite
      bindNode="offLineRewardSpineBg"
      frame="effect/rays"
      color="#FFE08A"
      width={200}
      height={200}
      opacity={130}
      active={false}
    />
    <sprite bindNode="lightSpine" frame="UI/glow" scale={2} active={false} />
    <sprite bindNode="offLineRewardBoxSpineNode" frame="UI/treasure" scale={0.85} y={-61} anchorY={0} active={false} />
    <sprite bindNode="offLineRewardBoxNode" frame="UI/chest" width={150} height={150} />
  </node>
);

/** The shelf between the camp and the table: what the beaten lose falls onto it. */
const Shelf = () => (
  <node width={750} height={0} pin={{ bottom: 0, centerX: 0 }}>
    <node bind="eventPanel">
      <sprite bindNode="eventBg" frame="UI/counter" tiled width={750} height={496} anchorY={0} block>
        <sprite frame="UI/rail" pin={{ left: 0, right: 0, top: 0 }} />
        <Stiles height={496} />
      </sprite>
    </node>
    <prefab is={random_event} bind="eventNode" />
    <node bind="rigidEventPanel">
      <node name="plane" width={1600} height={40} y={476} with={use(Body, { fixed: true })} />
      {[-400, 400].map((x) => (
        <node width={40} height={2400} x={x} y={1700} with={use(Body, { fixed: true })} />
      ))}
    </node>
    <node bind="mainFlyToParent" />
    <node bind="onShelf">
      <node bind="btnPowerDown" width={48} height={30} y={436} scale={2} scaleY={-2} onClick="clickEventPanelBtn">
        <sprite frame="UI/pull" width={48} height={30} scaleY={-1} />
      </node>
      <node bind="fallToBoard" y={502} />
      <node x={95}>
        <Chest />
      </node>
      <sprite bind="onHookBtn" frame="UI/signpost" x={-265} y={556} onClick="clickBtn" data="onHook" with={SeeThrough}>
        <sprite frame="UI/onhook" width={52} height={52} x={-66} y={24} />
        <Caption text={localized('game.onHook')} size={32} width={128} height={44} overflow="shrink" x={26} y={24} />
        <Mark dot="onhook" x={90} y={52} />
      </sprite>
      <sprite frame="UI/question" x={-130} y={602} onClick="clickBtn" data="idleHelp" with={SeeThrough} />
    </node>
  </node>
);

const Footer = () => (
  <Counter height={131}>
    <row gap={18}>
      <FooterButton icon="UI/troop" text={localized('game.heroes')} opens="heroTroop" bindNode="flyToTroop" />
      <FooterButton icon="UI/recruit" text={localized('game.recruit')} opens="recruit" dot="recruit" />
      <node width={134}>
        <sprite name="btn_world" frame="UI/world" y={24} onClick="clickBtn" data="world">
          <Caption text={localized('game.world')} size={28} outlineWidth={4} y={-61} />
        </sprite>
      </node>
      <FooterButton icon="UI/shop" text={localized('game.shop')} opens="shop" dot="shop" />
      <FooterButton icon="UI/castle" text={localized('game.castle')} opens="page_castle" dot="force" />
    </row>
  </Counter>
);

/** The wood at both sides of a field */
const Rim = () => (
  <node>
    {[-1, 1].map((side) => (
      <sprite frame="UI/stile" height={9000} x={side * 369} y={-2200} anchorY={0} with={whenWide({ active: false })} />
    ))}
  </node>
);

/** The painted world, and over it a sheet of parchment for each of its maps. */
const Land = () => (
  <node>
    <sprite frame="map/parchment" tiled width={4000} height={LAND_HEIGHT + 2000} />
    <PaintedLand />
    <prefab is={Mill} />
    <node bind="newFogNode" />
    {[-1, 1].map((side) => (
      <sprite
        frame="map/margin"
        height={LAND_HEIGHT + 2000}
        x={side * (LAND_WIDTH / 2 - 40)}
        scaleX={-side}
        with={whenWide({
          frame: side < 0 ? 'map/coastLeft' : 'map/coastRight',
          tiled: true,
          width: 1100,
          x: side * (LAND_WIDTH / 2 + 440),
          scaleX: 1,
        })}
      />
    ))}
  </node>
);

prefab(
  GameScene,
  <node>
    <node name="Canvas" pin="fill">
      <sprite frame="UI/table" pin="fill" />
      <node bind="world">
        <node bind="campMoveNode">
          <sprite
            opaque
            tiled
            height={4800}
            y={-800}
            anchorY={0.16}
            with={[use(Ground, { bind: 'mianFloor' }), whenWide({ y: -1652 })]}
          />
          <sprite height={1000} anchorY={0} with={use(Ground, { bind: 'horizon', part: 'Horizon' })} />
          <Rim />
          <prefab is={mainBattle} bind="idleHost" />
        </node>
        <node bind="mapMoveNode" width={4000} height={LAND_HEIGHT + 2000} active={false}>
          <Land />
          <prefab is={Embers} bindNode="embers" active={false} />
          <button bindNode="btn_forge" frame="UI/round" scale={0.75} onClick="clickBtn" data="forge">
            <sprite frame="UI/ZS_7" width={54} height={54} />
          </button>
          <node bind="gateBtnParent" />
        </node>
        <node bind="gameBattle" active={false}>
          <sprite
            bindNode="battleFloor"
            opaque
            tiled
            anchorY={0}
            with={use(Ground, { bind: 'battleHost.floorBoard' })}
          />
          <Rim />
          <prefab is={gameBattle} bind="battleHost" />
        </node>
        <node bind="mainCameraControl.campNode" name="campNode" width={1000} height={3000} y={-1000} />
        <node bind="mainCameraControl.battleNode" name="battleNode" width={1000} height={3000} y={-2200} />
        <node bind="mainCameraControl.mapNode" name="mapNode" width={860} height={3250} />
      </node>
      <node bind="mainCamera" with={[Camera, use(MainCameraControl, { bind: 'mainCameraControl' })]} />
      <node bind="gameUICamp" pin="fill">
        <Caption bind="mianBattleLabel" size={28} bold={false} outlineWidth={4} pin={{ top: 400, centerX: 0 }} />
        <row bind="testButtons" gap={10} pin={{ top: 150, centerX: 0 }}>
          <WoodButton name="battleTest" text="战斗测试" width={180} onClick="clickBtn" data="battleTest" />
          <WoodButton name="battleCerity" text="战斗验证" width={180} onClick="clickBtn" data="battleVerify" />
        </row>
        <Banners />
        <Header />
        <Shelf />
        <Footer />
      </node>
      <MapInterface />
      <prefab is={battleFace} bind="battleHost.face" bindNode="gameUIBattle" pin="fill" active={false} />
      <node name="screens" pin="fill">
        <node bind="pageParent" name="pageParent" pin="fill" />
        <node bind="panleParent" name="panleParent" pin="fill" />
      </node>
      <node bind="flyToParent" deaf />
      <node bind="clickBlock" pin="fill" block active={false} />
      <node bindNode="nodeChangePanel" pin="fill">
        <prefab is={Clouds} bind="clouds" active={false} />
        <sprite bind="storySprite" active={false} />
      </node>
      <prefab is={panel_network} bindNode="screenWait" name="screenWait" active={false} />
      <prefab is={panel_network} active={false} />
    </node>
  </node>,
  'Game',
);
