import { Component, prefab } from '../../engine';

/** The glimmer of a rare talent: a light, and a ring that runs out from it. */
export class item_talentLight extends Component {}

prefab(
  item_talentLight,
  <node>
    <sprite name="telentAni" frame="effect/light" width={9} height={9} />
    <sprite name="round" frame="effect/dome" width={9} height={9} />
  </node>,
);
