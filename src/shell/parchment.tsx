import type { Children, NodeAttributes } from '../engine';

interface Attributes extends NodeAttributes {
  title: string;
  width: number;
  height: number;
  /** The method that the button in the corner calls. */
  onClose: string;
  children?: Children;
}

/** The sheet of parchment that dialogs are written on, with its title and a button that closes it. */
export const Parchment = ({ title, onClose, children, width, height, ...rest }: Attributes) => (
  <sprite name="panel" frame="UI/panel" width={width} height={height} block {...rest}>
    <label text={title} size={36} bold color="#42362C" y={height / 2 - 62} />
    <sprite frame="UI/divider" width={width - 120} y={height / 2 - 100} />
    {children}
    <sprite name="close" frame="UI/close" x={width / 2 - 26} y={height / 2 - 26} onClick={onClose} />
  </sprite>
);
