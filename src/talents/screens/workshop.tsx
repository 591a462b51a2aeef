/** What the pages have in common on which something is done to a hero. */
import { TextButton } from '../../widgets/textButton';

/** Of a number on wood that is too small */
export const LACKING = '#FF8A70';

/** Goes on with the work: the large button at the right of the footer. */
export const WorkButton = (attributes: Parameters<typeof TextButton>[0]) => (
  <TextButton size={38} width={300} height={88} pin={{ right: 26, centerY: 0 }} {...attributes} />
);

/** A cross at the corner of something that was chosen: takes it away again. */
export const ClearButton = (attributes: { bindNode: string; name: string; onClick: string; data?: string }) => (
  <sprite frame="UI/close" scale={0.8} reach={16} pin={{ right: -2, top: -6 }} {...attributes} />
);
