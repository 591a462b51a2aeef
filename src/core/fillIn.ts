/** Texts of tables, in which the keys of a row's values stand for their numbers. */
import { getTypeString } from './tools/text';

/** How a text tells one of the values of a table's row */
export type WriteValue<Value = number> = (key: string, value: Value) => string | number | undefined;

/** Puts each value in the first place of the text that bears its key. */
export function fillIn<Value = number>(
  text: string,
  values: object | null | undefined,
  write: WriteValue<Value>,
): string {
  const all: [string, Value][] = Object.entries(values ?? {});
  return all.reduce((filled, [key, value]) => filled.replace(key, () => `${write(key, value)}`), text);
}

/** What a value counts, told by the letters with which its key begins: "calProb2" is a chance. */
export const kindOf = (key: string): string => getTypeString(key) ?? '';
