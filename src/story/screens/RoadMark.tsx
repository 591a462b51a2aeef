import { Component, prefab } from '../../engine';

/** One step of a road between rooms. */
export class RoadMark extends Component {}

prefab(RoadMark, <sprite frame="UI/roadMark" />);
