import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { onSheet } from '../../widgets/captions';
import { lightStars } from '../../widgets/lightStars';
import { ClickSound } from '../../widgets/textButton';
import { TreeClimbers } from './TreeClimbers';

/** From the gate's middle to its sign, which hangs higher where no number hangs below the gate */
const SIGN = { open: { x: 153, y: -112 }, shut: { x: 184, y: -20 } };
const SWAY = 1.5;
const SHUT = '#8d8690';

export function gateName(gate: number): string {
  const isChinese = ['zn', 'tc'].includes(languageMgr.getLanguage());
  return languageMgr.nth(gate + 1, isChinese ? 'level' : 'chapter1');
}

/** A gate of the world tree, 350 above the last and on the other side of the trunk. */
export class TreeGate extends Component {
  door!: Sprite;
  steps!: Node;
  lanterns: Sprite[] = [];
  board!: Node;
  numLabel!: Label;
  node_start: Sprite[] = [];
  climbers!: TreeClimbers;
  detailBtn!: Node;
  /** Hear of taps on the gate, and on the scroll beside it */
  onTap = (_gate: number): void => {};
  onDetail = (_gate: number): void => {};
  private gate = 0;

  override onLoad(): void {
    for (const { node } of this.lanterns) {
      tween(node).to(SWAY, { angle: 4 }, 'smooth').to(SWAY, { angle: -4 }, 'smooth').calm().forever().start();
    }
  }

  show(gate: number): void {
    this.gate = gate;
    const { gateStars } = dataMgr.getTreeData();
    const isOpen = gate <= gateStars.length;
    const side = gate % 2 ? -1 : 1;
    this.node.position = { x: 100 * side, y: 350 * gate - 450 };
    this.door.frame = isOpen ? 'UI/SJS_03' : 'UI/SJS_17';
    for (const lantern of this.lanterns) lantern.frame = isOpen ? 'UI/lantern' : 'UI/lanternOut';
    this.board.active = isOpen;
    this.numLabel.text = gateName(gate);
    lightStars(this.node_start, gateStars[gate] ?? 0);
    this.climbers.node.active = gate === gateStars.length && gate < cfgMgr.getData('treeDungeon').length;
    if (this.climbers.node.active) this.climbers.show();
    // The way to the next gate, and what there is to win, on the inner side of the trunk
    this.steps.position = { x: -128 * side, y: 207 };
    this.steps.scaleX = side;
    this.steps.color = gate < gateStars.length ? '#ffffff' : SHUT;
    const { x, y } = isOpen ? SIGN.open : SIGN.shut;
    this.detailBtn.position = { x: -x * side, y };
  }

  clickGate(): void {
    this.onTap(this.gate);
  }

  clickGateDetail(): void {
    this.onDetail(this.gate);
  }
}

prefab(
  TreeGate,
  <node width={270} height={230}>
    <sprite bindNode="steps" frame="UI/steps" />
    <button name="clickGate" onClick="clickGate" width={270} height={230} pressedScale={0.97} with={ClickSound}>
      <sprite bind="door" />
      {[-90, 90].map((x) => (
        <sprite bind="lanterns" x={x} y={50} anchorY={1} />
      ))}
      <prefab is={TreeClimbers} bind="climbers" />
      <sprite bindNode="board" frame="UI/panel" width={208} height={98} y={-116}>
        <label bind="numLabel" {...onSheet.name} width={180} height={40} overflow="shrink" y={17} />
        <row gap={2} y={-21}>
          {[0, 1, 2].map(() => (
            <sprite bind="node_start" width={40} height={41} />
          ))}
        </row>
      </sprite>
    </button>
    <button bindNode="detailBtn" name="detailBtn" frame="UI/round" onClick="clickGateDetail" with={ClickSound}>
      <sprite frame="UI/gateScroll" width={54} height={54} />
    </button>
  </node>,
);
