/** Gives what is here or on its way; it is brought the first time somebody asks, and again only after that failed. */
export function bringOnce<V>(brought: Map<string, Promise<V>>, key: string, bring: () => Promise<V>): Promise<V> {
  let coming = brought.get(key);
  if (!coming) {
    coming = bring();
    brought.set(key, coming);
    coming.catch(() => brought.delete(key));
  }
  return coming;
}
