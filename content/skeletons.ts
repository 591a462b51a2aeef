/** Every skeleton by its path in the bundle `effect`. */
import type { SkeletonData } from '../src/engine/motion/skeleton';
import { battleEffects } from './battleEffects';
import { drawCard } from './drawCard';
import { prefixed } from './records';

export const skeletons: Record<string, SkeletonData> = {
  ...prefixed('skillEffect/', battleEffects, (figure) => figure),
  'uiEffect/drawCard': drawCard,
};
