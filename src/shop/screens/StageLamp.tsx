import { Component, prefab } from '../../engine';

/** Below the stage, for each that plays there. */
export class StageLamp extends Component {}

prefab(StageLamp, <sprite frame="UI/stageLamp" />);
