import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import type { ServerInfo } from '../../net/gateList';
import { onSheet } from '../../widgets/captions';

/** How a server is doing, with its picture: as the legend names them, from the best to the worst. */
export const states = {
  smooth: 'UI/lampGreen',
  busy: 'UI/lampGold',
  crowded: 'UI/lampRed',
  closed: 'UI/lampGrey',
} as const;

const CROWDED = 80;
const FULL = 90;

/** One game server to choose. */
export class item_server extends Component {
  label!: Label;
  state!: Sprite;
  recommended!: Node;
  private chosen = (): void => {};

  init(server: ServerInfo, chosen: () => void): void {
    this.chosen = chosen;
    this.label.text = server.name;
    const state = stateOf(server);
    this.state.frame = states[state];
    this.recommended.active = state === 'smooth';
  }

  click(): void {
    this.chosen();
  }
}

function stateOf({ hasFind, playersNum = 0 }: ServerInfo): keyof typeof states {
  if (hasFind === false) return 'closed';
  if (playersNum > FULL) return 'crowded';
  return playersNum > CROWDED ? 'busy' : 'smooth';
}

prefab(
  item_server,
  <button frame="UI/sheet" width={560} height={80} onClick="click">
    <sprite bind="state" frame="UI/lampGreen" pin={{ left: 26, centerY: 0 }} />
    <label
      bind="label"
      {...onSheet.name}
      align="left"
      width={266}
      height={56}
      overflow="shrink"
      pin={{ left: 72, centerY: 0 }}
    />
    <label
      bindNode="recommended"
      with={localized('panel_setting.recommended')}
      size={26}
      color="#4C8A2B"
      pin={{ right: 26, centerY: 0 }}
    />
  </button>,
);
