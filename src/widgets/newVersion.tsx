import { Component, instantiate, platform, prefab, stage } from '../engine';
import { localized } from '../i18n/localizedLabel';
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
  <Dialog title={localized('page_washAttribute.tip')} width={600} height={420}>
    <Message with={localized('panel_reconnect.updated')} size={30} lineHeight={44} width={500} y={10} />
    <row gap={40} y={-140}>
      <WoodButton text={localized('panel_reconnect.later')} width={200} height={80} onClick="close" />
      <TextButton text={localized('panel_reconnect.reload')} width={220} onClick="restart" />
    </row>
  </Dialog>,
);

/** Above all scenes, once. */
export function offerNewVersion(): void {
  if (!stage.root.find(dialog.name)) instantiate(dialog).parent = stage.root;
}
