/** What shows before the game has its pictures: its name, a bar that fills, and soon the land behind them. */
import { assets, type NodeAttributes, ProgressBar, type Sprite, tween, use } from '../../engine';

export const BACKDROP = 'background/cover';

export const Title = (attributes: NodeAttributes) => (
  <label
    text="Quillmoor"
    size={118}
    bold
    color="#FFE9BD"
    outline="#3A2138"
    outlineWidth={7}
    opacity={0}
    pin={{ centerX: 0, top: 190 }}
    {...attributes}
  />
);

/** `bind` hands over its ProgressBar. */
export const OpeningBar = ({ bind, ...rest }: NodeAttributes) => (
  <box
    width={560}
    height={30}
    radius={15}
    color="#241913"
    border="#8A5C36"
    borderWidth={3}
    with={use(ProgressBar, { bind })}
    {...rest}
  >
    <box name="bar" height={18} radius={9} color="#F0A63A" />
  </box>
);

/** Brings the land in once it has loaded. */
export function showLand(backdrop: Sprite): void {
  const show = (frame: string) => {
    backdrop.frame = frame;
    tween(backdrop.node).to(0.6, { opacity: 255 }).start();
  };
  assets.load('loadImages', BACKDROP, 'picture').then(show, console.error);
}
