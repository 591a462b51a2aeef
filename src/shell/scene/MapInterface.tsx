import { localized } from '../../i18n/localizedLabel';
import { onSheet, onWood } from '../../widgets/captions';
import { whenWide } from '../../widgets/place';
import { Counter } from '../../widgets/wood';
import { type Words, wordsOf } from '../../widgets/words';
import { FeatureButton } from './FeatureButton';

/** The side banner's buttons; each bears the key of its feature. */
export const modes = [
  { name: 'btn_story', icon: 'UI/PEXJ_49', text: localized('game.story'), opens: 'story' },
  { name: 'btn_tower', icon: 'UI/Tower_Quick', text: localized('game.tower'), opens: 'tower' },
  { name: 'btn_forge', icon: 'UI/ZS_7', text: localized('game.forge'), opens: 'forge' },
  { name: 'btn_treeDungeon', icon: 'UI/SJS_13', text: localized('game.treeDungeon'), opens: 'tree' },
  { name: 'btn_arena', icon: 'UI/JJC_48', text: localized('game.arena'), opens: 'arena' },
  { name: 'btn_vein', icon: 'UI/DLG_13', text: localized('game.vein'), opens: 'vein' },
  { name: 'btn_snow', icon: 'UI/XS_08', text: localized('game.snow'), opens: 'snow' },
  { name: 'btn_loop', icon: 'UI/GHYX_YD_MX', text: localized('page_battlePass.union'), opens: 'loop' },
];

/** Those of the lower panel */
export const workshops = [
  { name: 'btn_alchemy', icon: 'UI/smallpot', text: localized('game.alchemy'), opens: 'alchemy' },
  { name: 'btn_wash', icon: 'UI/ZS_1', text: localized('game.wash'), opens: 'washAttribute' },
  { name: 'btn_talent', icon: 'UI/handbook', text: localized('game.talent'), opens: 'talent' },
];

const SideBanner = () => (
  <node pin={{ right: 70, top: 60 }}>
    <sprite bindNode="worldRightBanner" frame="UI/ZJM_21" width={124} height={500} anchorY={1}>
      <mask name="Mask" width={124} height={420} anchorY={1}>
        {modes.map((mode) => (
          <FeatureButton {...mode} bindNode={mode.opens === 'story' ? 'btnStoryIcon' : undefined}>
            {mode.opens === 'tower' ? <sprite bindNode="nodeTowerLight" frame="UI/glow" y={14} opacity={180} /> : null}
          </FeatureButton>
        ))}
      </mask>
      <node name="pow" width={124} height={60} onClick="clickWorldBanner">
        <sprite bindNode="worldRightRetractBtn" frame="UI/roll" />
      </node>
    </sprite>
  </node>
);

/** How much longer today's tower stands. */
const TowerTime = () => (
  <sprite
    bindNode="nodeTowerProgress"
    frame="UI/plaque"
    width={166}
    height={78}
    pin={{ right: 136, top: 168 }}
    active={false}
  >
    <label bind="labelTower" size={22} bold color="#8BE04A" y={20} />
    <label bind="labelTowerRefresh" {...onWood.small} y={-4} />
    <progress bind="towerProgressBar" frame="UI/track" bar="UI/fillBlue" width={130} height={12} y={-26} />
  </sprite>
);

const DifficultyButton = ({ text, data }: { text: Words; data: string }) => (
  <node bindNode="difficultyButtons" width={160} height={84} onClick="clickDifficulty" data={data}>
    <sprite name="bg" frame="UI/tip_yellow" width={160} height={84} />
    <label name="label_troop" {...wordsOf(text)} {...onSheet.name} width={132} height={50} overflow="shrink" />
    <sprite name="lock" frame="UI/lock" width={44} height={44} />
  </node>
);

/** What lies over the world map. */
export const MapInterface = () => (
  <node bind="gameUIMap" pin="fill" active={false}>
    <node width={320} height={180} pin={{ left: 0, top: 60 }}>
      <sprite
        bindNode="troopHint"
        frame="UI/sheet"
        width={320}
        height={84}
        y={43.7}
        reach={24}
        onClick="clickCloseTroopTip"
      >
        <label name="label_troop" {...onSheet.text} width={290} height={70} overflow="shrink" />
      </sprite>
    </node>
    <SideBanner />
    <TowerTime />
    <node bind="node_layoutDifficulty" pin="fill">
      <sprite
        frame="UI/footer"
        height={110}
        pin={{ left: 0, right: 0, bottom: 126 }}
        with={whenWide({ active: false })}
        block
      />
      <row gap={10} pin={{ bottom: 138, centerX: 0 }} with={whenWide({ bottom: 150, centerX: null, left: 40 })}>
        <DifficultyButton text={localized('game.diffcult0')} data="0" />
        <DifficultyButton text={localized('game.diffcult1')} data="1" />
        <DifficultyButton text={localized('game.diffcult2')} data="2" />
      </row>
    </node>
    <Counter name="panel_low" frame="UI/footer" tiled={false} height={130}>
      <row gap={20}>
        <button frame="UI/buttonBrown" width={230} height={88} onClick="clickBtn" data="main">
          <sprite frame="UI/camp" width={56} height={56} x={-72} />
          <label with={localized('game.home')} {...onWood.name} width={144} height={50} overflow="shrink" x={32} />
        </button>
        {workshops.map((workshop) => (
          <FeatureButton {...workshop} />
        ))}
      </row>
    </Counter>
  </node>
);
