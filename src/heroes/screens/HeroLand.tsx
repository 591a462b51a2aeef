import { Component, prefab, type Sprite } from '../../engine';

const VIEW = { width: 750, height: 760 };

/** The land that a hero comes from, behind a screen that tells about the hero. */
export class HeroLand extends Component {
  view!: Sprite;

  show(hero: string | number): void {
    this.view.frame = `view/${hero}`;
  }

  /** Covers so much of the screen, from its upper left corner on. */
  cover(width: number, height: number): void {
    const { node, view } = this;
    const screen = node.parent!;
    Object.assign(node, { width, height, x: (width - screen.width) / 2, y: (screen.height - height) / 2 });
    view.node.scale = Math.max(width / VIEW.width, height / VIEW.height);
  }
}

prefab(
  HeroLand,
  <mask>
    <sprite bind="view" />
    <sprite frame="UI/dusk" height={300} pin={{ left: 0, right: 0, bottom: 0 }} />
  </mask>,
);
