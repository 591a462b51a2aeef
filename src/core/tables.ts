/**
 * The configuration tables by name. Row types stand beside the manager that owns them, which adds them here:
 *
 *     declare module '../core/tables' {
 *       interface Tables { Heroes: Record<string, HeroRow> }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: rooms add their tables by declaration merging
export interface Tables {}

export type TableName = keyof Tables & string;

/** A table of settings keeps each section's content under `Settings`. */
export interface Section<T> {
  Settings: T;
}

/** Declares a table of the sample game: the compiler checks its rows against the type that the code reads. */
export const table = <N extends TableName>(_name: N, rows: Tables[N]): Tables[N] => rows;
