/** What can be done to a hero, by the tabs of the page: one attribute washed or all, a talent implanted or replaced. */
export const WashTab = { single: '0', all: '1', implant: '2', replace: '3' } as const;
export type WashTab = (typeof WashTab)[keyof typeof WashTab];
