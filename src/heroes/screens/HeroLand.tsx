import { Component, type Node, prefab, type Sprite, stage } from '../../engine';
import type { Ground } from '../../widgets/ground';
import { Panorama } from '../../widgets/panorama';

const VIEW = { width: 750, height: 760 };

/** The land that a hero comes from, behind a screen that tells about the hero. */
export class HeroLand extends Component {
  lands: Ground[] = [];
  frame!: Node;
  view!: Sprite;

  show(hero: string | number): void {
    this.view.frame = `view/${hero}`;
    for (const part of this.lands) part.land = `${hero}`;
  }

  /** Phones see so much of it, from the upper edge down. Wide windows are full of it. */
  reach(height: number): void {
    const { frame, view } = this;
    const { width } = stage.size;
    Object.assign(frame, { width, height, y: (stage.size.height - height) / 2 });
    view.node.scale = Math.max(width / VIEW.width, height / VIEW.height);
  }
}

prefab(
  HeroLand,
  <node pin="fill">
    <Panorama bind="lands">
      <mask bind="frame">
        <sprite bind="view" />
        <sprite frame="UI/dusk" height={300} pin={{ left: 0, right: 0, bottom: 0 }} />
      </mask>
    </Panorama>
  </node>,
);
