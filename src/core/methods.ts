/**
 * A large object in several files: each file gives the methods of one concern, and the class takes them all in.
 *
 *     // targeting.ts
 *     export const targeting = methodsOf<heroObject>()({ findAim(skill: SkillData): heroObject[] { return this… } });
 *     // heroObject.ts
 *     export interface heroObject extends Methods<typeof targeting>, Methods<typeof casting> {}
 *     export class heroObject { … }
 *     addMethods(heroObject, targeting, casting);
 *
 * Every such method states its result type: the compiler can't infer types in a circle.
 */
export const methodsOf =
  <Self>() =>
  <M>(methods: M & ThisType<Self>): M =>
    methods;

export type Methods<M> = M;

export function addMethods(type: { prototype: object }, ...concerns: object[]): void {
  for (const concern of concerns) Object.defineProperties(type.prototype, Object.getOwnPropertyDescriptors(concern));
}
