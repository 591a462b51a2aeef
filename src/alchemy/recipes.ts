/** What the alchemist makes of what, as client and server both know it. */

export const PER_MERGE = 3;
/** Runes that another one eats at once */
export const MOST_FODDER = 10;
/** Places in the rune bag that must be free when runes are made, beside the last */
export const FREE_PLACES = 12;

/** What three of a kind become, in the order in which they are listed */
export const nextBooks = new Map([9301, 9302, 9303, 9304, 9306, 9307, 9308, 9309].map((id) => [id, id + 1]));
export const nextFlowers = new Map([
  [9311, 9312],
  [9312, 9313],
  [9313, 9316],
  [9316, 9317],
]);
