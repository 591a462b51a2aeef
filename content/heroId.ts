import { heroes } from './heroes';

const ids = new Map(Object.entries(heroes).map(([id, { name }]) => [name, id]));

/** Skills and gates call heroes by name. */
export function heroId(name: string): string {
  const id = ids.get(name);
  if (!id) throw new Error(`No hero is called ${name}`);
  return id;
}
