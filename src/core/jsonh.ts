/** Lists of like records packed as one flat list: the number of keys, the keys, then the values row by row. */
type Row = Record<string, unknown>;

export const jsonh = {
  /** Every record gives its values for the keys of the first one. */
  pack(records: Row[]): unknown[] {
    const keys = Object.keys(records[0] ?? {});
    return [keys.length, ...keys, ...records.flatMap((record) => keys.map((key) => record[key] ?? null))];
  },

  unpack(packed: unknown[]): Row[] {
    const width = Number(packed[0]);
    const keys = packed.slice(1, width + 1) as string[];
    const records: Row[] = [];
    for (let start = width + 1; width > 0 && start + width <= packed.length; start += width) {
      records.push(Object.fromEntries(keys.map((key, i) => [key, packed[start + i]])));
    }
    return records;
  },

  stringify(records: Row[]): string {
    return JSON.stringify(jsonh.pack(records));
  },

  parse(text: string): Row[] {
    return jsonh.unpack(JSON.parse(text));
  },
};
