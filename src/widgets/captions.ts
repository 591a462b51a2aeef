/** How labels are written, by what they stand on. */
import { colors } from './colors';

export const onPicture = { color: colors.cream, outline: colors.rim, outlineWidth: 3 } as const;
/** On golden buttons */
export const onButton = { bold: true, color: colors.cream, outline: '#8F4D12', outlineWidth: 3 } as const;
/** Above a part of a sheet */
export const heading = { size: 27, bold: true, color: colors.faded } as const;
