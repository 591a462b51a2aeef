/** Every skeleton by its path in the bundle `effect`. */
import type { SkeletonData } from '../src/engine/motion/skeleton';
import { battleEffects } from './battleEffects';
import { drawCard } from './drawCard';

export const skeletons: Record<string, SkeletonData> = {
  ...Object.fromEntries(Object.entries(battleEffects).map(([name, figure]) => [`skillEffect/${name}`, figure])),
  'uiEffect/drawCard': drawCard,
};
