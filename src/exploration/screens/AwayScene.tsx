import { Component, type Node, prefab, type Tags, use } from '../../engine';
import { colors } from '../../widgets/colors';
import { Glint } from '../../widgets/Glint';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Showpiece } from '../../widgets/sideBySide';
import { Turning } from '../../widgets/Turning';
import { TallColumn } from '../../widgets/tallColumn';
import { Explorers, type Places } from './Explorers';

const WIDTH = 750;
const SCENE = 672;
/** On the gold in the chest */
const glints = [
  [-52, 22],
  [38, 30],
  [-8, 44],
  [70, 12],
];
/** Beside the chest, the leader in front */
const around: Places = [
  [-202, -22, 0.78],
  [-306, 36, 0.7],
  [200, -10, 0.66],
  [286, 56, 0.6],
  [304, -38, 0.66],
];

/** The explorers' camp before sunrise, with what they have brought home. */
export class AwayScene extends Component {
  rays!: Node;
  open!: Node;
  shut!: Node;
  explorers!: Explorers;

  show(hasLoot: boolean): void {
    this.rays.active = this.open.active = hasLoot;
    this.shut.active = !hasLoot;
    this.explorers.show(around);
  }
}

prefab(
  AwayScene,
  <node pin="fill">
    <Panorama room="dawn">
      <TallColumn>
        {/* On tablets land and table go on mirrored. */}
        {[-2, 2, 4, -1, 1, 3, 0].map((place) => (
          <sprite
            tiled
            frame={place ? 'UI/awayLand' : 'UI/awayScene'}
            scaleX={place % 2 ? -1 : 1}
            pin={{ top: 0, centerX: place * WIDTH }}
          />
        ))}
        {[-1, 0, 1].map((place) => (
          <sprite
            tiled
            frame="UI/table"
            scaleX={place ? -1 : 1}
            pin={{ top: SCENE, bottom: 0, centerX: place * WIDTH }}
          />
        ))}
        <sprite frame="UI/light" color="#D9A45B" width={9750} height={5} pin={{ top: SCENE, centerX: 0 }} />
      </TallColumn>
    </Panorama>
    <Showpiece>
      <sprite
        bindNode="rays"
        frame="effect/rays"
        scale={1.9}
        color="#FFE9A8"
        opacity={150}
        pin={{ top: -195, centerX: 0 }}
        with={[Turning, whenWide({ top: 210 })]}
      />
      <node pin={{ top: 470, centerX: 0 }} with={whenWide({ top: 880 })}>
        <sprite bindNode="open" frame="UI/treasure" scale={1.35}>
          <sprite frame="effect/spark" width={60} height={60} with={use(Glint, { spots: glints })} />
        </sprite>
        <sprite bindNode="shut" frame="UI/treasureShut" scale={1.35} />
        <prefab is={Explorers} bind="explorers" />
      </node>
    </Showpiece>
  </node>,
);

/** The ribbon across its foot */
export const AwayTitle = (label: Tags['label']) => (
  <sprite frame="UI/ribbonBlue" width={540} height={112} pin={{ top: 604, centerX: 0 }} with={whenWide({ top: 1040 })}>
    <label
      size={46}
      bold
      color={colors.cream}
      outline="#22364F"
      outlineWidth={6}
      width={390}
      height={70}
      overflow="shrink"
      y={8}
      {...label}
    />
  </sprite>
);
