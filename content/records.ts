/** Ways to make records, in which tables keep their rows. */

export function mapValues<T, Made>(record: Record<string, T>, make: (value: T, key: string) => Made) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, make(value, key)]));
}

/** The same under longer names. */
export function prefixed<T, Made>(prefix: string, record: Record<string, T>, make: (value: T) => Made) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [prefix + key, make(value)]));
}

export function byId<Row extends { GSID: string | number }>(rows: Row[]): Record<string, Row> {
  return Object.fromEntries(rows.map((row) => [row.GSID, row]));
}
