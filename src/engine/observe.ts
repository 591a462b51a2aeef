/**
 * Gives a component fields that tell it when they change:
 *
 *     export interface Box extends BoxLook {}
 *     export class Box extends Display { … }
 *     observe(Box, { radius: 0, border: null });
 *
 * `BoxLook` describes the fields once, for the class and for the attributes of `<box>` alike. Undefined gives the default.
 */
export function observe<Fields extends object>(
  type: { prototype: Fields & { changed(): void } },
  defaults: Required<Fields>,
): void {
  for (const [name, value] of Object.entries(defaults)) {
    const store = `_${name}`;
    Object.defineProperty(type.prototype, store, { value, writable: true });
    Object.defineProperty(type.prototype, name, {
      get(): unknown {
        return this[store];
      },
      set(given: unknown): void {
        const next = given === undefined ? value : given;
        if (next === this[store]) return;
        this[store] = next;
        this.changed();
      },
    });
  }
}
