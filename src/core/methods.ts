/**
 * A large object in several files: each file gives the methods of one concern, and the class takes them all in.
 *
 *     // targeting.ts
 *     export const targeting = methodsOf<heroObject>()({ findAim(skill: SkillData): heroObject[] { return this… } });
 *     // heroObject.ts
 *     export class heroObject extends withMethods(targeting, casting) { … }
 *
 * Every such method states its result type: the compiler can't infer types in a circle.
 */
export const methodsOf =
  <Self>() =>
  <M>(methods: M & ThisType<Self>): M =>
    methods;

type All<Concerns extends object[]> = Concerns extends [infer First, ...infer Rest extends object[]]
  ? First & All<Rest>
  : unknown;

/** The base of a class that is told in several files. */
export function withMethods<Concerns extends object[]>(...concerns: Concerns): new () => All<Concerns> {
  return extended(class {}, ...concerns) as new () => All<Concerns>;
}

/**
 * The same for a class that has a base of its own, such as a component. Its files may tell the base's methods anew, but none
 * those of another file.
 */
export function extended<Base extends object, Concerns extends object[]>(
  base: abstract new () => Base,
  ...concerns: Concerns
): new () => Base & All<Concerns> {
  abstract class Extended extends (base as abstract new () => object) {}
  for (const concern of concerns) {
    const twice = Object.keys(concern).find((name) => Object.hasOwn(Extended.prototype, name));
    if (twice) throw new Error(`Two files bring a "${twice}"`);
    Object.defineProperties(Extended.prototype, Object.getOwnPropertyDescriptors(concern));
  }
  return Extended as unknown as new () => Base & All<Concerns>;
}
