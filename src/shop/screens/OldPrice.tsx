import { Component, type Label, type Node, prefab } from '../../engine';
import { colors } from '../../widgets/colors';

/** Height of the digits on the screen, whatever their length is reckoned in */
const SIZE = 22;
/** Of a digit's width, how high it is written */
const HIGH = 1.75;
const ENDS = 15;

/** What something cost before, struck through; or where nothing was taken off, simply what it costs. */
export class OldPrice extends Component {
  label!: Label;
  line!: Node;
  /** How long the line is for each character */
  stroke = 15;

  override onLoad(): void {
    this.label.size = HIGH * this.stroke;
    this.label.lineHeight = 1.3 * this.label.size;
    this.line.height = this.label.size / 8;
  }

  show(price: number | string, isStruck: boolean): void {
    const text = `${price}`;
    this.label.text = text;
    this.label.bold = !isStruck;
    this.node.scale = (isStruck ? 1 : 1.35) * (SIZE / this.label.size);
    this.line.active = isStruck;
    this.line.width = isStruck ? ENDS + this.stroke * text.length : 0;
  }
}

prefab(
  OldPrice,
  <label bind="label" color={colors.cream}>
    <sprite bindNode="line" frame="UI/light" color="#e8604a" />
  </label>,
);
