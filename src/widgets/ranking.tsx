import type { Children, Label, Sprite, Use } from '../engine';
import { whenWide } from './place';
import { Ribbon } from './ribbon';
import { TallColumn } from './tallColumn';

const MEDALS = 3;
/** Of the places' sizes, which are told for a larger sheet */
const SMALLER = 0.42;

/**
 * Draws a place on a ranking, counted from 0. The first three have medals.
 *
 * @param sizes of the first, the second, the third and all others
 */
export function showPlace(medal: Sprite, label: Label, place: number | undefined, text: string, sizes: number[]): void {
  const rank = Math.min(place ?? MEDALS, MEDALS);
  medal.frame = rank < MEDALS ? `UI/rank_${rank}` : null;
  label.text = text;
  label.size = SMALLER * sizes[rank]!;
  label.outline = rank < MEDALS ? '#362424' : '#552525';
  label.node.color = rank === 0 ? '#FFE44F' : '#FFF7CB';
}

interface Attributes {
  title: Use;
  /** Room for what stands over the columns of a phone */
  head?: Children;
  /** The player's own row, and what names it */
  children: Children;
}

/** Who is best, ten on a page: a `list` of rows, and under it the player's own. Wide windows show two columns. */
export const Ranking = ({ title, head, children }: Attributes) => (
  <TallColumn name="panel" half={{ height: 960 }}>
    <sprite
      frame="UI/panelDark"
      pin={{ left: 6, right: 6, top: 90, bottom: 250 }}
      with={whenWide({ left: -372, right: -372, top: 54, bottom: 220 })}
    >
      {head}
      <grid
        bind="list"
        width={718}
        columns={1}
        gap={12}
        lineGap={10}
        pin={{ top: head ? 84 : 60, centerX: 0 }}
        with={whenWide({ columns: 2, width: 1448, lineGap: 12, top: 60 })}
      />
    </sprite>
    <Ribbon text={title} width={440} pin={{ top: 56, centerX: 0 }} with={whenWide({ top: 20 })} />
    {children}
  </TallColumn>
);
