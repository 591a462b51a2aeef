import type { TowerThemeRow } from '../../battle/gateRows';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { item_layer } from './item_layer';

const HEIGHT = 781;
const LIST = 300;
const LIST_MIDDLE = -590;
const NAME = -45;
const IN_A_ROW = 3;
const ROWS = 2;
const ROW = 182;
const WIDTH = 560;
const CELL = { width: 180, height: 172 };

/** A land of the mirror world with its layers. It grows with them. */
export class item_theme extends Component {
  node_move!: Node;
  themeSprite!: Sprite;
  themeNameLabel!: Label;
  layerListView!: listView<number>;

  init({ Name, Icon, Layer }: TowerThemeRow): void {
    this.initAll();
    this.themeNameLabel.text = Name;
    this.themeSprite.frame = `UI/${Icon}`;
    this.refreshLayer(Layer);
    this.refreshPanel(Layer);
  }

  /** As large as two rows of layers ask for */
  initAll(): void {
    this.node.height = this.node_move.height = HEIGHT;
    this.node_move.y = HEIGHT / 2;
    this.themeNameLabel.node.y = NAME;
    Object.assign(this.layerListView.node, { height: LIST, y: LIST_MIDDLE });
  }

  /** A few layers stand in the middle. */
  refreshLayer(layers: number[]): void {
    const list = this.layerListView;
    list.paddingLeft = (WIDTH - CELL.width * Math.min(IN_A_ROW, layers.length)) / 2;
    list.paddingTop = layers.length > IN_A_ROW ? 0 : (LIST - CELL.height) / 2;
    list.initList({ prafab: item_layer, listData: layers, isRefresh: true });
  }

  /** Grows by the rows of layers beyond those. */
  refreshPanel(layers: number[]): void {
    const rows = Math.max(0, Math.ceil(layers.length / IN_A_ROW) - ROWS);
    const more = ROW * rows;
    const list = this.layerListView.node;
    for (const node of [this.node, this.node_move, list]) node.height += more;
    this.node_move.y = this.node_move.height / 2;
    this.themeNameLabel.node.y -= 10 * rows;
    list.y -= more / 2;
  }
}

prefab(
  item_theme,
  <node width={600} height={HEIGHT}>
    <sprite bindNode="node_move" frame="UI/mapFrame" width={600} height={HEIGHT} anchorY={1}>
      <sprite bind="themeSprite" pin={{ top: 14, centerX: 0 }} />
      <label bind="themeNameLabel" {...onPicture.title} size={46} y={NAME} />
      <ChoiceList bind="layerListView" width={WIDTH} height={LIST} list={{ spacingingY: ROW - CELL.height }} />
    </sprite>
  </node>,
);
