/**
 * Sorts a list in place, the highest first, by swapping entries in a fixed order. Players and replays know the order in
 * which this leaves equals; no stable sort gives it.
 */
export function exchangeSort<T>(list: T[], rankOf: (entry: T) => number): T[] {
  for (let i = 0; i < list.length - 1; i++) {
    for (let j = i + 1; j < list.length; j++) {
      if (rankOf(list[i]!) < rankOf(list[j]!)) [list[i], list[j]] = [list[j]!, list[i]!];
    }
  }
  return list;
}
