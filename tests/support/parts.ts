/** What a record holds, two levels deep, to see what something changes: "PropsBag.9903", "heroes.0". */
export type Parts = Map<string, string>;

export function partsOf(record: object): Parts {
  const parts: Parts = new Map();
  for (const [name, value] of Object.entries(record)) {
    if (typeof value !== 'object') parts.set(name, JSON.stringify(value));
    else for (const [key, part] of Object.entries(value ?? {})) parts.set(`${name}.${key}`, JSON.stringify(part));
  }
  return parts;
}

export function changesBetween(before: Parts, after: Parts): Record<string, unknown> {
  const changed = [...after].filter(([path, value]) => value !== before.get(path));
  return Object.fromEntries(changed.map(([path, value]) => [path, value && JSON.parse(value)]));
}
