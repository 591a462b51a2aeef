/** What bonds share: they raise attributes by shares of what their heroes had before the battle. */
import type { AttriName } from '../../../battle/hero/attributes';
import type { Sums } from '../../buffMaster';
import type { buffObject } from '../../buffObject';
import { providerType } from '../../buffRow';
import { changeAttris, changeVisibly, preBattleShare } from '../../deeds';

/** A number of the bond, per mille, of an attribute as it was before the battle. */
export const share = (buff: buffObject, name: AttriName, key = 'certainProb'): number =>
  preBattleShare(buff, buff.rowEffect[key], name);

/** The same share of several attributes, each made whole. */
export const shares = <N extends AttriName>(
  buff: buffObject,
  whole: (value: number) => number,
  ...names: N[]
): Record<N, number> => Object.fromEntries(names.map((name) => [name, whole(share(buff, name))])) as Record<N, number>;

/** Sets what the bond adds to attributes, and shows which. */
export const raise = (buff: buffObject, changes: Sums): void => changeVisibly(buff, changes, providerType.TAG);

/** The same without showing it. */
export const change = (buff: buffObject, changes: Sums): void => changeAttris(buff, changes, providerType.TAG);
