import { prefab } from '../../engine';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { WaitingSheet } from './WaitingSheet';

/** Tells that the line to the server is being mended. */
export class panel_reconnect extends panel {}

prefab(
  panel_reconnect,
  <node pin="fill">
    <Shade />
    <WaitingSheet text="panel_reconnect.Label" />
  </node>,
);
