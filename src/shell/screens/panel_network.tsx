import { Component, type Node, prefab } from '../../engine';
import { WaitingSheet } from './WaitingSheet';

/** Seconds that it may take before the player is told to wait. */
const PATIENCE = 3;

/** Lies over the main scene while an answer of the server or a screen is awaited, and takes all touches. */
export class panel_network extends Component {
  contextNode!: Node;
  private waited = 0;

  override onEnable(): void {
    this.waited = 0;
    this.contextNode.opacity = 0;
  }

  override update(seconds: number): void {
    this.waited += seconds;
    if (this.waited >= PATIENCE) this.contextNode.opacity = 255;
  }
}

prefab(
  panel_network,
  <node pin="fill" block>
    <node bind="contextNode" pin="fill">
      <sprite frame="UI/shade" opacity={120} pin="fill" />
      <WaitingSheet text="panel_network.contentLabel" />
    </node>
  </node>,
);
