import { type Node, use } from '../engine';
import { type ColumnAttributes, Fitting, LEAST_HEIGHT } from './tallColumn';

/**
 * What most pages are made of: one thing that shows large, and beside it the list that it is chosen from. Phones show them in
 * one column of 750, the second over the first. In wide windows the thing keeps its 750 at the left, and the rest is the
 * list's, in as many columns as fit:
 *
 *     <Showpiece name="panel">
 *       <prefab is={Bath} bind="bath" pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 160, scale: 1.5 })} />
 *       <Footer>…</Footer>
 *     </Showpiece>
 *     <Beside cell={HERO_CELL}>
 *       <prefab is={HeroPicker} bind="picker" pin={{ top: 620, bottom: 104, left: 0, right: 0 }} with={whenWide({ top: 0, bottom: 0 })} />
 *     </Beside>
 */

const WIDTH = 750;
const AIR = 24;

class AtTheLeft extends Fitting {
  protected override alignWide(width: number): void {
    this.fit(WIDTH, 1, AIR + (WIDTH - width) / 2);
  }
}

/** Fills what is left with whole cells, by making them a little larger or smaller. */
class TheRest extends Fitting {
  cell = WIDTH;
  tall = 0;
  stands = false;

  protected override alignWide(width: number, height: number): void {
    const { cell, tall, stands } = this;
    const room = width - WIDTH - 3 * AIR;
    const x = (width - room) / 2 - AIR;
    if (tall) {
      const scale = Math.min(room / WIDTH, height / tall);
      this.fit(WIDTH, scale, x, stands ? (tall * scale - height) / 2 : 0, tall);
      return;
    }
    const margins = WIDTH % cell;
    const own = margins + cell * Math.max(1, Math.round((room - margins) / cell));
    this.fit(own, room / own, x);
  }
}

export const Showpiece = ({ least = LEAST_HEIGHT, ...rest }: ColumnAttributes) => (
  <node with={use(AtTheLeft, { least })} {...rest} />
);

/** For a land or a map that fills the window: what belongs to it has 750 at the right, and its own middle lies beside that. */
class AtTheRight extends Fitting {
  protected override alignWide(width: number): void {
    this.fit(WIDTH, 1, (width - WIDTH) / 2 - AIR);
  }
}

class BesideThat extends Fitting {
  protected override alignWide(_width: number, height: number): void {
    this.fit(WIDTH, Math.min(1, height / this.least), -(WIDTH + AIR) / 2);
  }
}

export const Sidebar = ({ least = LEAST_HEIGHT, ...rest }: ColumnAttributes) => (
  <node with={use(AtTheRight, { least })} {...rest} />
);

export const Scene = ({ least = LEAST_HEIGHT, ...rest }: ColumnAttributes) => (
  <node with={use(BesideThat, { least })} {...rest} />
);

interface Listed extends ColumnAttributes {
  /** The width of a cell with the gap beside it */
  cell?: number;
  /** For a sheet in place of a list: the height that it needs. It grows to that. */
  tall?: number;
  /** Where there is more height, the sheet stands on the window's foot, and not in its middle. */
  stands?: boolean;
}

export const Beside = ({ least = LEAST_HEIGHT, cell = WIDTH, tall = 0, stands = false, ...rest }: Listed) => (
  <node with={use(TheRest, { least, cell, tall, stands })} {...rest} />
);

/** For a list that shows other things from now on. Few of them are as large as a sheet that is so `tall`. */
export function setCell(beside: Node, cell: number, tall = 0): void {
  Object.assign(beside.getComponent(TheRest)!, { cell, tall });
  beside.widget!.align();
}
