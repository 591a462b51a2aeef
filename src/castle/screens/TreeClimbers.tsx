import { BATTLETYPE } from '../../core/battleKinds';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, prefab, type Sprite, use } from '../../engine';
import { Turning } from '../../widgets/Turning';
import { Token } from '../../widgets/token';

const KIND = BATTLETYPE.GATE_BATTLE;

/** The leaders of the three teams, who wait on the balcony of the next gate. */
export class TreeClimbers extends Component {
  /** Of the first team's leader, and of those behind him */
  first!: Sprite;
  others: Sprite[] = [];

  show(): void {
    const { order, teams } = dataMgr.getTeam(KIND, dataMgr.getLastEdittThreeTeamNum());
    const bag = dataMgr.getOriHeroBag(KIND);
    [this.first, ...this.others].forEach((face, i) => {
      const leader = teams.find((team) => team?.index === order[i])?.heroes[0];
      const hero = leader && bag[leader.pos];
      face.node.parent!.active = !!hero;
      face.frame = (hero && resMgr.getHeroSpriteFrame(`hero${heroMgr.getHeroRow(hero).GSID}`)) ?? null;
    });
  }
}

prefab(
  TreeClimbers,
  <node>
    <sprite
      frame="effect/rays"
      glow
      color="#FFC864"
      opacity={110}
      width={520}
      height={520}
      y={10}
      with={use(Turning, { pace: 6 })}
    />
    <Token bind="others" size={92} x={-83} y={-2} />
    <Token bind="others" size={92} x={82} y={-2} />
    <Token bind="first" size={128} x={0} y={-8} />
  </node>,
);
