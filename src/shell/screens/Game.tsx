import { prefab } from '../../engine';
import { Clouds } from '../../widgets/Clouds';
import { GameScene } from '../gameScene';
import { mainCover } from './mainCover';
import { panel_network } from './panel_network';

prefab(
  GameScene,
  <node>
    <node name="Canvas" pin="fill">
      <prefab is={mainCover} bindNode="campMoveNode" />
      <node name="screens" pin="fill">
        <node bind="pageParent" name="pageParent" pin="fill" />
        <node bind="panleParent" name="panleParent" pin="fill" />
      </node>
      <prefab is={panel_network} active={false} />
      <prefab is={Clouds} bind="clouds" active={false} />
    </node>
  </node>,
  'Game',
);
