import { localized } from '../i18n/localizedLabel';
import { WoodButton } from './textButton';

/** Closes the screen on which it stands. */
export const BackButton = (attributes: Partial<Parameters<typeof WoodButton>[0]>) => (
  <WoodButton text={localized('other.return1')} sign="UI/leave" width={220} onClick="closeClick" {...attributes} />
);

/** The same on a page, always at the same place of its foot. */
export const WayBack = (attributes: Parameters<typeof BackButton>[0]) => (
  <BackButton width={154} pin={{ left: 26, centerY: 0 }} {...attributes} />
);
