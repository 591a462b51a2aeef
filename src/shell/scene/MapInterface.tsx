import { colors } from '../../widgets/colors';
import { FeatureButton } from './FeatureButton';

/** The side banner's buttons: node, picture, name, and the key of the feature */
const modes = [
  ['btn_story', 'UI/PEXJ_49', '行纪', 'story'],
  ['btn_tower', 'UI/Tower_Quick', '镜世界', 'tower'],
  ['btn_forge', 'UI/ZS_7', '锻造炉', 'forge'],
  ['btn_treeDungeon', 'UI/SJS_13', '世界树', 'tree'],
  ['btn_arena', 'UI/JJC_48', '竞技场', 'arena'],
  ['btn_vein', 'UI/DLG_13', '裂谷矿脉', 'vein'],
  ['btn_snow', 'UI/XS_08', '雪山', 'snow'],
  ['btn_loop', 'UI/GHYX_YD_MX', '冒险工会', 'loop'],
] as const;

const SideBanner = () => (
  <node pin={{ right: 70, top: 60 }}>
    <sprite bindNode="worldRightBanner" frame="UI/ZJM_21" width={104} height={500} anchorY={1}>
      <mask name="Mask" width={104} height={420} anchorY={1}>
        {modes.map(([name, icon, text, opens]) => (
          <FeatureButton
            name={name}
            icon={icon}
            text={text}
            opens={opens}
            bindNode={opens === 'story' ? 'btnStoryIcon' : undefined}
          >
            {opens === 'tower' ? <sprite bindNode="nodeTowerLight" frame="UI/glow" y={14} opacity={180} /> : null}
          </FeatureButton>
        ))}
      </mask>
      <node name="pow" width={104} height={60} onClick="clickWorldBanner">
        <sprite bindNode="worldRightRetractBtn" frame="UI/roll" />
      </node>
    </sprite>
  </node>
);

/** How much longer today's tower stands. */
const TowerTime = () => (
  <sprite bindNode="nodeTowerProgress" frame="UI/plaque" width={166} height={78} pin={{ right: 136, top: 168 }}>
    <label bind="labelTower" size={22} bold color="#8BE04A" y={20} />
    <label bind="labelTowerRefresh" size={22} color={colors.cream} y={-4} />
    <progress bind="towerProgressBar" frame="UI/track" bar="UI/fillBlue" width={130} height={12} y={-26} />
  </sprite>
);

const DifficultyButton = ({ text, data }: { text: string; data: string }) => (
  <node bindNode="difficultyButtons" width={160} height={84} onClick="clickDifficulty" data={data}>
    <sprite name="bg" frame="UI/tip_yellow" width={160} height={84} />
    <label name="label_troop" text={text} size={32} bold color={colors.ink} outlineWidth={2} />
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
        <label name="label_troop" size={24} color={colors.ink} width={290} height={70} overflow="shrink" />
      </sprite>
    </node>
    <SideBanner />
    <TowerTime />
    <row bind="node_layoutDifficulty" gap={10} pin={{ bottom: 150, centerX: 0 }}>
      <DifficultyButton text="简单" data="0" />
      <DifficultyButton text="进阶" data="1" />
      <DifficultyButton text="残酷" data="2" />
    </row>
    <sprite name="panel_low" frame="UI/footer" height={130} pin={{ left: 0, right: 0, bottom: 0 }} block>
      <row gap={24}>
        <button frame="UI/buttonBrown" width={190} height={88} onClick="clickBtn" data="main">
          <sprite frame="UI/camp" width={56} height={56} x={-50} />
          <label text="营地" size={30} bold color={colors.cream} x={32} />
        </button>
        <FeatureButton name="btn_alchemy" icon="UI/smallpot" text="炼金" opens="alchemy" />
        <FeatureButton name="btn_wash" icon="UI/ZS_1" text="洗炼" opens="washAttribute" />
        <FeatureButton name="btn_talent" icon="UI/handbook" text="天赋" opens="talent" />
      </row>
    </sprite>
  </node>
);
