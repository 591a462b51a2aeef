import type { StatisticField } from '../../battle/battleStatistic';
import type { heroObject } from '../../battle/heroObject';
import { Component, type Label, type Node, prefab } from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { onSheet } from '../../widgets/captions';

/** Pixels of a full bar */
const FULL = 158;

/** The columns of a row: what each is made of, and how much one hero has at most */
const columns = [
  { parts: ['PDa', 'MDa', 'RDa'], most: 'maxDa' },
  { parts: ['Cure', 'Shield'], most: 'maxCure' },
  { parts: ['PDaGet', 'MDaGet', 'RDaGet'], most: 'maxDaGet' },
] as const satisfies { parts: StatisticField[]; most: string }[];

/** Of each part of a column */
const tints = {
  PDa: '#E8794A',
  MDa: '#8A7AE0',
  RDa: '#FFF4DC',
  PDaGet: '#E8794A',
  MDaGet: '#8A7AE0',
  RDaGet: '#FFF4DC',
  Cure: '#5FC06A',
  Shield: '#F0C85A',
};

export const sumOf = (hero: heroObject, column: number): number =>
  columns[column]!.parts.reduce((sum, part) => sum + hero.getHeroStatistics()![part], 0);

/** What one hero has done in a battle, and what was done to it. */
export class item_result extends Component {
  head!: item_heroHeadUI;
  /** Of each column the longest first, which lies behind the others */
  bars: Node[] = [];
  labels: Label[] = [];

  init(hero: heroObject): void {
    this.head.init(structuredClone(hero.getHeroData()));
    const done = hero.getHeroStatistics()!;
    const most = hero.getMaxStatistic()!;
    let bar = 0;
    columns.forEach((column, i) => {
      let sum = sumOf(hero, i);
      this.labels[i]!.text = String(Math.round(sum));
      for (const part of column.parts.toReversed()) {
        this.bars[bar++]!.width = most[column.most] ? (sum / most[column.most]) * FULL : 0;
        sum -= done[part];
      }
    });
  }
}

const Column = (index: number) => (
  <node width={FULL + 12} height={96}>
    <sprite frame="UI/inset" width={FULL + 10} height={30} y={-16} />
    {columns[index]!.parts.toReversed().map((part) => (
      <sprite bindNode="bars" frame="UI/barFill" x={-FULL / 2} y={-16} height={20} anchorX={0} color={tints[part]} />
    ))}
    <label bind="labels" {...onSheet.text} bold y={16} />
  </node>
);

prefab(
  item_result,
  <row gap={8} width={660} height={116}>
    <node width={96} height={112}>
      <prefab is={item_heroHeadUI} bind="head" scale={0.7} />
    </node>
    {columns.map((_, i) => Column(i))}
  </row>,
);
