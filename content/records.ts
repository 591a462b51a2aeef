/** Ways to make records, in which tables keep their rows. */

export function mapValues<T, Made>(record: Record<string, T>, make: (value: T, key: string) => Made) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, make(value, key)]));
}

/** The same under longer names. */
export function prefixed<T, Made>(prefix: string, record: Record<string, T>, make: (value: T) => Made) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [prefix + key, make(value)]));
}

/** The rows of several lists in one table. No id may stand in two of them: the later row would silently replace the first. */
export function joined<Row>(...lists: Record<string, Row>[]): Record<string, Row> {
  const rows: Record<string, Row> = {};
  for (const [id, row] of lists.flatMap(Object.entries)) {
    if (id in rows) throw new Error(`Two rows have the id ${id}`);
    rows[id] = row;
  }
  return rows;
}

export function byId<Row extends { GSID: string | number }>(rows: Row[]): Record<string, Row> {
  return Object.fromEntries(rows.map((row) => [row.GSID, row]));
}
