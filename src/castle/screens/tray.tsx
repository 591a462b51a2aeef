import { Component, type NodeAttributes, stopTweens, tween, use } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { closeByTap } from '../../widgets/closeByTap';
import { Fitting, LEAST_HEIGHT } from '../../widgets/tallColumn';
import { type Words, wordsOf } from '../../widgets/words';

/** What dungeon pages need in wide windows, where they are as high as the window */
export const HALF = { height: 1334 };
/** Of the sheet's rim, below the window's edge */
const HIDDEN = 26;
const RISE = 0.25;
const WIDTH = 750;
const AIR = 24;

/** A sheet of parchment that comes up from the foot of a page to tell more of what was tapped. */
export class Tray extends Component {
  /** A tap beside it is for what it hits, too. */
  through = false;

  override onLoad(): void {
    if (this.through) closeByTap(this.node.children[0]!, () => this.close());
  }

  open(): void {
    const { node } = this;
    node.active = true;
    const column = node.find('column')!;
    stopTweens(column);
    column.y = -column.find('sheet')!.height;
    tween(column).to(RISE, { y: 0 }, 'quadOut').start();
  }

  close(): void {
    this.node.active = false;
  }
}

interface Attributes extends NodeAttributes {
  title: Words;
  /** The field that gets its label, for titles that change */
  bindTitle?: string;
  height: number;
  /** The method that its button calls, and a tap beside it */
  onClose: string;
  through?: boolean;
  /** Where wide windows show it: at their right, 1, or their left, −1 */
  side?: number;
}

/** Along an edge of a wide window */
class AtTheEdge extends Fitting {
  side = 1;

  protected override alignWide(width: number, height: number): void {
    this.fit(WIDTH, Math.min(1, height / HALF.height), this.side * (width / 2 - WIDTH / 2 - AIR));
  }
}

/** Its layout; `bind` hands over the `Tray`. */
export const TraySheet = ({
  bind,
  title,
  bindTitle,
  height,
  onClose,
  through = false,
  side = 1,
  children,
  ...rest
}: Attributes) => (
  <node name={bind} pin="fill" active={false} with={use(Tray, { bind, through })} {...rest}>
    <node pin="fill" onClick={through ? undefined : onClose} />
    <node name="column" with={use(AtTheEdge, { least: LEAST_HEIGHT, side })}>
      <sprite
        name="sheet"
        frame="UI/panel"
        width={WIDTH}
        height={height + HIDDEN}
        pin={{ bottom: -HIDDEN, centerX: 0 }}
        block
      >
        <label {...onSheet.title} {...wordsOf(title)} bind={bindTitle} pin={{ top: 34, centerX: 0 }} />
        <sprite frame="UI/divider" pin={{ left: 60, right: 60, top: 92 }} />
        {children}
        <sprite name={onClose} frame="UI/close" reach={20} pin={{ right: 12, top: 12 }} onClick={onClose} />
      </sprite>
    </node>
  </node>
);
