/** Where a battle is seen: the field with its layers, on which the battle puts heroes, effects and numbers. */

import { effectSigns } from '../../battle/effectNames';
import { scaled } from '../../battle/skillPicture';
import type { BattleView, EffectView, HeroView, Point, ShownEffect } from '../../battle/view';
import { audioMgr } from '../../core/audioMgr';
import { managers, warn } from '../../core/managers';
import { toolMgr } from '../../core/toolMgr';
import { assets, Component, clock, line, type Node, prefab, tween } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { item_dLabel } from './item_dLabel';
import { item_effect } from './item_effect';
import { item_hero } from './item_hero';

/** These fit the hero on whom they show; all others have a size of their own. */
const fitting = new Set<string>(['cast', 'aura', ...effectSigns]);

/** What the field asks of the screen that holds it. */
interface Holder {
  /** While a dialog shows a hero */
  pauseGame(): void;
  resumeGame(): void;
  setWhiteHot(on: boolean): void;
}

export class battleField extends Component implements BattleView {
  host!: Holder;
  /** Of the battle: effects keep pace with it. */
  speed = 1;
  /** From back to front: what covers the ground, the heroes, their names, what flies and strikes, and the numbers */
  layerGround!: Node;
  layerHero!: Node;
  layerName!: Node;
  layerEffect!: Node;
  layerLabel!: Node;

  private hasEffects = false;

  addHero(): HeroView {
    this.prepareEffects();
    const hero = takeCell(item_hero, this.layerHero);
    hero.field = this;
    return hero;
  }

  /** Gets the pictures of effects ready with the first hero, or the first ones would come too late. */
  private async prepareEffects(): Promise<void> {
    if (this.hasEffects) return;
    this.hasEffects = true;
    for (const folder of ['damage', 'effect']) {
      // The heroes themselves come first.
      await line.free();
      await assets.loadFolder('loadImages', folder, 'picture').catch(console.error);
    }
  }

  showEffect(shown: ShownEffect): EffectView | undefined {
    const { sp, anim, on, position = { x: 0, y: 0 }, direction, lasts } = shown;
    const hero = on instanceof item_hero ? on : null;
    const layer = hero?.effectParent ?? (anim === 'area' ? this.layerGround : this.layerEffect);
    // What a hero wears while it drops in waits for it.
    const isSeen = layer.activeInHierarchy || (hero && !lasts);
    if (!isSeen || !toolMgr.getshowEffect()) return undefined;
    const size = hero?.heroObj && fitting.has(anim) ? hero.heroObj.getHeroSize() / 2 : 1;
    const effect = takeCell(item_effect, layer);
    const { loop, scale, speed = 1, delay = 0 } = shown;
    effect.initEffectItem(sp, anim, loop, scaled(scale, size), speed * this.speed, delay / 60 / this.speed);
    const held = new Held(effect);
    held.place(position, direction);
    if (lasts) clock.after(lasts / 1000, () => held.effectOver());
    return held;
  }

  playSound(sound: string, loop: boolean, volume: number): void {
    audioMgr.playSkillShot(sound, loop, volume);
  }

  showWarning(text: string): void {
    warn(text);
  }

  setWhiteHot(on: boolean): void {
    this.host.setWhiteHot(on);
  }

  idleFallReward(from: HeroView, direction: Point): void {
    managers.camp.idleFallReward(this.layerHero.toWorld(from.getPosition()), direction);
  }

  allFlyToBox(): void {
    managers.camp.allFlyToBox();
    for (const node of this.layerHero.children) {
      tween(node)
        .by(0.11, { y: 26 }, 'quadOut')
        .by(0.11, { y: -26 }, 'quadIn')
        .delay(0.06)
        .to(0.2, { opacity: 0, scale: 0.85 }, 'quadIn')
        .start();
    }
  }

  allFlyToDisPear(): void {
    managers.camp.allFlyToDisPear();
  }

  /** Gives everything back to its pool. */
  clear(): void {
    for (const layer of [this.layerGround, this.layerEffect]) {
      for (const effect of [...layer.children]) effect.getComponent(item_effect)!.effectRecover();
    }
    for (const hero of [...this.layerHero.children]) hero.getComponent(item_hero)?.heroRecover();
    for (const label of [...this.layerLabel.children]) label.getComponent(item_dLabel)!.nodeRecover();
  }
}

/** An effect for as long as its maker has it: afterwards the node may show another. */
class Held implements EffectView {
  private readonly index: number;

  constructor(private readonly effect: item_effect) {
    this.index = effect.index;
  }

  place(position: Point, direction?: Point, scale?: number | [number, number]): void {
    if (this.effect.index === this.index) this.effect.place(position, direction, scale);
  }

  effectOver(): void {
    if (this.effect.index === this.index) this.effect.effectOver();
  }

  effectRecover(): void {
    if (this.effect.index === this.index) this.effect.effectRecover();
  }
}

/** Small crosses between the cells of a field that stands at this height */
export const Cells = ({ rows, y }: { rows: number; y: number }) => (
  <sprite frame="UI/cell" tiled width={750} height={50 * rows + 50} y={y - 25} anchorY={0} />
);

prefab(
  battleField,
  <node>
    <node bind="layerGround" name="layerGround" />
    <node bind="layerHero" name="layerHero" />
    <node bind="layerName" />
    <node bind="layerEffect" name="layerEffect" />
    <node bind="layerLabel" name="layerLabel" />
  </node>,
);
