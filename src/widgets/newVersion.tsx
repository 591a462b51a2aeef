import { Component, instantiate, platform, prefab, stage } from '../engine';
import { Dialog } from './dialog';
import { Message } from './message';
import { TextButton, WoodButton } from './textButton';

/** Tells that the game was updated while it ran, and loads it anew. */
class newVersion extends Component {
  restart(): void {
    platform.restart();
  }

  close(): void {
    this.node.destroy();
  }
}

const dialog = prefab(
  newVersion,
  <Dialog title="提示" width={600} height={420}>
    <Message text="游戏已更新，请重新加载后继续。" size={30} lineHeight={44} width={500} y={10} />
    <row gap={40} y={-140}>
      <WoodButton text="稍后" width={200} height={80} onClick="close" />
      <TextButton text="重新加载" width={220} onClick="restart" />
    </row>
  </Dialog>,
);

/** Above all scenes, once. */
export function offerNewVersion(): void {
  if (!stage.root.find(dialog.name)) instantiate(dialog).parent = stage.root;
}
