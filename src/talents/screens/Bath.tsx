import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { propIcon } from '../../items/propIcon';
import { whenWide } from '../../widgets/place';

const WIDTH = 750;
const HEIGHT = 720;
/** Pixels that a bubble rises in a second, and how high it comes above the foam */
const PACE = 60;
const WAY = 380;
const FOAM = -60;

/** The bath house: whoever is to be washed sits in the tub, and bubbles carry his attributes away. */
export class Bath extends Component {
  rays!: Node;
  hero!: Node;
  figure!: Sprite;
  duck!: Node;
  remedy!: Node;
  remedyIcon!: Sprite;
  bubbles: Sprite[] = [];
  private time = 0;

  /** The tub is empty without a hero. */
  show(hero: HeroRecord | null): void {
    this.rays.active = this.hero.active = !!hero;
    if (!hero) return;
    this.figure.frame = resMgr.getHeroSpriteFrame(`hero${heroMgr.getHeroRow(hero).GSID}`);
    stopTweens(this.hero);
    this.hero.y = -90;
    tween(this.hero).to(0.3, { y: 0 }, 'circOut').start();
  }

  /** What the hero is to be washed with hangs beside him, or nothing. */
  showRemedy(prop: number | null): void {
    const icon = prop === null ? null : propIcon(prop);
    this.remedy.active = !!icon;
    this.remedyIcon.frame = icon;
  }

  /** The bubble of the attribute that was washed bursts. */
  burst(attribute: number): void {
    const { node } = this.bubbles[attribute]!;
    tween(node.children[0]!)
      .to(0.15, { scale: 1.8, opacity: 0 }, 'quadOut')
      .to(0.6, {})
      .to(0.2, { scale: 1, opacity: 255 })
      .start();
  }

  override update(seconds: number): void {
    this.time += seconds;
    this.duck.angle = 6 * Math.sin(Math.PI * this.time);
    const { length } = this.bubbles;
    this.bubbles.forEach(({ node }, i) => {
      const risen = (this.time * PACE + (i * WAY * 5) / length) % WAY;
      const side = i % 2 ? 1 : -1;
      node.x = side * (170 + 34 * (i % 4)) + 10 * Math.sin(this.time + i);
      node.y = FOAM + risen;
      node.opacity = 255 * Math.min(1, risen / 40, (WAY - risen) / 60);
    });
  }
}

prefab(
  Bath,
  <node width={WIDTH} height={HEIGHT}>
    <sprite frame="view/bath" tiled width={5 * WIDTH} height={HEIGHT} with={whenWide({ active: false })} />
    <sprite bindNode="rays" frame="effect/rays" scale={1.5} opacity={110} y={10} />
    <node bind="hero">
      <sprite bind="figure" scale={0.755} y={5} />
      <sprite frame="UI/foamCap" y={177} />
    </node>
    <node bind="remedy" x={-250} y={145} active={false} with={whenWide({ x: -225 })}>
      <sprite frame="UI/glow" width={290} height={290} />
      <sprite bind="remedyIcon" width={150} height={150} angle={12} />
    </node>
    <sprite frame="UI/tub" y={-188} />
    <sprite bindNode="duck" frame="UI/duck" x={165} y={-48} />
    {heroDataDes.a.map((key, i) => (
      <sprite bind="bubbles" scale={0.8 + 0.1 * (i % 3)}>
        <sprite frame="UI/soapBubble">
          <sprite frame={`shuxin/${key}`} width={40} height={40} />
        </sprite>
      </sprite>
    ))}
  </node>,
);
