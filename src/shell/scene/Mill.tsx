import { placeOf } from '../../core/store/mapProgress';
import { Component, prefab, use } from '../../engine';
import { Turning } from '../../widgets/Turning';

const MILL = 5020;
/** Where the axle lies, from there */
const AXLE = { x: -11, y: 79 };

/** The sails of the mill on the world map */
export class Mill extends Component {
  override start(): void {
    this.node.position = placeOf(MILL);
  }
}

prefab(
  Mill,
  <node>
    <sprite frame="map/sails" {...AXLE} with={use(Turning, { pace: -45 })} />
  </node>,
);
