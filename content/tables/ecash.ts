import { table } from '../../src/core/tables';

const [DARK_GOLD, POINTS] = [9901, 9930];

const packs: [name: string, gold: number, bonus: number, price: number][] = [
  ['一把黑金锭', 60, 6, 6],
  ['一袋黑金锭', 300, 30, 30],
  ['一匣黑金锭', 680, 80, 68],
  ['一箱黑金锭', 1280, 180, 128],
  ['一车黑金锭', 3280, 560, 328],
  ['一船黑金锭', 6480, 1300, 648],
];

/** The first purchase of each counts double. */
export default table(
  'ecash',
  Object.fromEntries(
    packs.map(([Name, gold, bonus, Price], i) => [
      i + 1,
      {
        GSID: `dark_${i + 1}`,
        Name,
        Currencies: 'R',
        Price,
        Contents: [{ ID: DARK_GOLD, num: gold }],
        Comp: [
          { ID: DARK_GOLD, num: bonus },
          { ID: POINTS, num: gold },
        ],
        DoubleTime: 1,
      },
    ]),
  ),
);
