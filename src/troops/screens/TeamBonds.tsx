import { resMgr } from '../../core/resMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { Component, type Node, prefab, stopTweens, tween } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { ClickSound } from '../../widgets/textButton';
import { item_teamTag } from './item_teamTag';

const COLUMNS = 3;
const GAP = 8;
const WORKING = 84;
const MISSING = 44;
const SECONDS = 0.1;

/** The bonds of a team: pennants for those that work, plates for the others. Folded, it shows a line of each. */
export class TeamBonds extends Component {
  workTagParent!: Node;
  tagParent!: Node;
  /** Shows while there is more than folded rows hold */
  unfold!: Node;
  arrow!: Node;
  isShowtag = false;
  /** It has become higher or lower. */
  onResize = (): void => {};
  private leaving = new Set<Node>();

  refreshTag(workTags: WorkTag[]): void {
    const working = workTags.filter(({ workCount }) => workCount > 0);
    const missing = workTags.filter(({ workCount }) => workCount === 0);
    this.refreshRow(this.workTagParent, working);
    this.refreshRow(this.tagParent, missing);
    this.resize();
  }

  /** Chips that stay show another bond, new ones grow, and those that are no longer needed shrink away. */
  private refreshRow(row: Node, tags: WorkTag[]): void {
    const chips = [...row.children];
    tags.forEach((tag, i) => {
      const node = chips[i] ?? takeCell(item_teamTag, row).node;
      const isNew = !chips[i] || this.leaving.delete(node);
      if (isNew) stopTweens(node);
      node.getComponent(item_teamTag)!.init(tag);
      const { width, height } = node;
      node.position = {
        x: width / 2 + (width + GAP) * (i % COLUMNS),
        y: -height / 2 - (height + GAP) * Math.floor(i / COLUMNS),
      };
      if (!isNew) return;
      node.scale = 0;
      tween(node).to(SECONDS, { scale: 1 }).start();
    });
    for (const node of chips.slice(tags.length)) {
      if (this.leaving.has(node)) continue;
      this.leaving.add(node);
      const leave = () => {
        this.leaving.delete(node);
        resMgr.putItem(node);
      };
      tween(node).to(SECONDS, { scale: 0 }).call(leave).start();
    }
  }

  switchShowTag(): void {
    this.fold(this.isShowtag);
  }

  fold(isFolded: boolean): void {
    this.isShowtag = !isFolded;
    this.arrow.angle = isFolded ? 0 : 180;
    this.resize();
  }

  private resize(): void {
    const linesOf = (row: Node) => Math.ceil(row.children.filter((chip) => !this.leaving.has(chip)).length / COLUMNS);
    const heightOf = (row: Node, line: number) =>
      (this.isShowtag ? linesOf(row) : Math.min(1, linesOf(row))) * (line + GAP);
    const [working, missing] = [heightOf(this.workTagParent, WORKING), heightOf(this.tagParent, MISSING)];
    this.unfold.active = linesOf(this.workTagParent) > 1 || linesOf(this.tagParent) > 1;
    const [upper, lower] = [this.workTagParent.parent!, this.tagParent.parent!];
    upper.height = working;
    lower.height = missing;
    lower.y = -working;
    // A team without bonds keeps the place of a line, so that the first heroes don't push the list around.
    this.node.height = Math.max(working + missing, WORKING + MISSING + 2 * GAP);
    this.onResize();
  }

  recover(): void {
    for (const row of [this.workTagParent, this.tagParent]) resMgr.recoverNodeChildern(row);
    this.leaving.clear();
  }
}

const WIDTH = 530;
const Row = ({ bind }: { bind: string }) => (
  <mask width={WIDTH} anchorX={0} anchorY={1}>
    <node bind={bind} />
  </mask>
);

prefab(
  TeamBonds,
  <node width={WIDTH + 170} anchorX={0} anchorY={1}>
    <Row bind="workTagParent" />
    <Row bind="tagParent" />
    <button bindNode="unfold" frame="UI/round" onClick="switchShowTag" with={ClickSound} pin={{ right: 4, top: 20 }}>
      <sprite bindNode="arrow" frame="UI/arrowDown" />
    </button>
  </node>,
);
