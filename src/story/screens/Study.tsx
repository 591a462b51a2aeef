import { type Children, Component, tween } from '../../engine';
import { ChoiceList } from '../../widgets/choiceList';
import { whenWide } from '../../widgets/place';
import { Stiles } from '../../widgets/wood';
import type { Words } from '../../widgets/words';

/** The scribe at his desk, and what hangs over his arms */
export const Study = ({ children }: { children?: Children }) => (
  <node width={750} height={640} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 276 })}>
    <sprite frame="UI/study" with={whenWide({ active: false })} />
    <Stiles height={3000} pin={{ centerX: 0, bottom: -2360 }} with={whenWide({ active: false })} />
    {/* Phones show him down to the shelves. */}
    <sprite
      frame="UI/tray"
      height={600}
      pin={{ left: -20, right: -20, top: 462 }}
      active={false}
      with={whenWide({ active: true })}
    />
    <sprite frame="UI/scribe" />
    <sprite frame="UI/quill" x={-222} y={150} with={Writes} />
    <sprite frame="UI/quillBlue" x={288} y={-84} with={Writes} />
    {children}
  </node>
);

/** Shelves that go on downwards */
export const Shelves = ({ top, empty }: { top: number; empty?: Words }) => (
  <sprite
    frame="UI/techWall"
    tiled
    pin={{ left: 0, right: 0, top, bottom: 104 }}
    with={whenWide({ top: 0, bottom: 0 })}
  >
    <ChoiceList bind="list" list={{ paddingTop: 10 }} empty={empty} pin="fill" />
    <sprite
      frame="UI/frameThin"
      pin={{ left: -9, right: -9, top: -10, bottom: -10 }}
      active={false}
      with={whenWide({ active: true })}
    />
  </sprite>
);

/** What a quill does as long as it shows */
class Writes extends Component {
  override start(): void {
    const { x } = this.node;
    tween(this.node)
      .to(0.5, { x: x + 4 }, 'smooth')
      .to(0.5, { x }, 'smooth')
      .calm()
      .forever()
      .start();
  }
}
