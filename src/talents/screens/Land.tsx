import { Widget } from '../../engine';

const WIDTH = 750;
const HEIGHT = 720;

/** Spans the window from its upper edge down, however wide it is. */
class Spanning extends Widget {
  override align(): void {
    const { node } = this;
    const { width, height } = node.parent ?? {};
    if (!width || !height) return;
    node.scale = width / WIDTH;
    node.y = (height - HEIGHT * node.scale) / 2;
  }
}

/** The land behind the upper half of a page; behind all of it where the window is wide. */
export const Land = ({ frame }: { frame: string }) => (
  <mask width={WIDTH} height={HEIGHT} with={Spanning}>
    <sprite frame={frame} />
    <sprite frame="UI/dusk" height={240} pin={{ left: 0, right: 0, bottom: 0 }} />
  </mask>
);
