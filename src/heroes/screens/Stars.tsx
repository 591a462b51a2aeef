import type { Quality } from '../../core/models/heroRows';
import type { NodeAttributes } from '../../engine';

export const MOST_STARS = 5;

/** A row of the stars that a hero can have. The field "stars" collects them. */
export const Stars = ({ size, ...rest }: NodeAttributes & { size: number; gap: number }) => (
  <row {...rest}>
    {Array.from({ length: MOST_STARS }, () => (
      <sprite bind="stars" frame="UI/starUnLight" width={size} height={size} />
    ))}
  </row>
);

export const starFrame = (quality: Quality, isLit: boolean): string => (isLit ? `UI/star${quality}` : 'UI/starUnLight');
