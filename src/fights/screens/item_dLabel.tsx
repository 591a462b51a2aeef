import { isHeal } from '../../battle/damage';
import type { DamageLabelData } from '../../battle/view';
import { BATTLE_LINE, CELLSIZE } from '../../battle/vocabulary';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, clamp, type Easing, type Label, type Node, prefab, type Tween, tween } from '../../engine';
import type { item_hero } from './item_hero';

/** Of a number, by the kind of its damage */
const colors: Partial<Record<DamageLabelData['damageType'], string>> = {
  calPDa: '#F83D3D',
  calMDa: '#ACEDF6',
  calMFDa: '#FF5200',
  calMPDa: '#B125FF',
  calMLDa: '#EEFA64',
  calMDDa: '#4E4E4E',
  calMWDa: '#23DAA6',
  calMSDa: '#BD7408',
  calMTDa: '#0F21F3',
  calMIDa: '#07D7FF',
  calPCu: '#50D25D',
  calMCu: '#50D25D',
  shield: '#FFD791',
  calWHDA: '#F7340D',
};

/** How much of its size a number needs for itself, and how many find room over each other */
const LINE = 0.9;
const LINES = 4;
/** Above this opacity a number is still to be read. */
const FRESH = 170;

/** Of a hop: pixels a second, each second */
const FALL = 4000;

/** Pictures in the place of a number */
const outcomes: Partial<Record<string, string>> = { Invincible: 'C', Miss: 'D' };

/** A number that tells of a heal or a shield */
export const helps = (kind: DamageLabelData['damageType']): boolean => isHeal(kind) || kind === 'shield';

/** One number over a hero: how much a blow hurt or a friend healed. It drifts, rises or hops, and is gone. */
export class item_dLabel extends Component {
  label!: Label;
  line!: Node;
  labelData!: DamageLabelData;
  /** Over whom it shows */
  onwer!: item_hero;
  /** A blow hops off an invincible hero. */
  invincible = false;
  private speedX = 0;
  private speedY = 0;
  private tweens: Tween[] = [];

  initLabel(struck: item_hero, data: DamageLabelData): void {
    this.onwer = struck;
    this.labelData = data;
    const { num, damageType, decorate, critical } = data;
    const { label, line, node } = this;
    label.text = num === 0 ? (outcomes[decorate] ?? decorate) : `${decorate}${num}`;
    label.size = num === 0 ? 100 : sizeOf(data);
    label.node.color = (num > 0 && colors[damageType]) || '#FFFFFF';
    label.node.y = 0.42 * struck.node.height;
    node.scale = 1;
    node.opacity = 255;
    // Over a hero at the edge none of its digits may be cut off.
    const half = label.node.width / 2;
    node.x = clamp(node.x, half, BATTLE_LINE * CELLSIZE - half);
    if (num > 0) this.findRoom();
    line.active = critical && decorate !== '';
    if (line.active) {
      line.width = label.node.width;
      line.y = label.node.y - 0.55 * label.size;
      line.color = label.node.color;
    }
    if (critical) this.swell();
    else if (decorate === 'Invincible') this.hop();
    else if (decorate === 'Miss') this.slipPast();
    else if (num === 0 || helps(damageType)) this.rise();
    else this.drift();
  }

  /** Finds a place over the hero where the number covers no other that has only just come. */
  private findRoom(): void {
    // A blow may still fall when the field is gone.
    const others = (this.node.parent?.children ?? []).flatMap((node) => {
      const other = node.getComponent(item_dLabel);
      return !other?.labelData?.num || other === this || node.opacity < FRESH ? [] : other;
    });
    const { label, node, onwer } = this;
    const lowest = label.node.y + onwer.node.y - node.y;
    for (let line = 0; line < LINES; line++) {
      label.node.y = lowest + line * LINE * label.size;
      if (!others.some((other) => this.covers(other))) return;
    }
  }

  private covers({ node, label, height }: item_dLabel): boolean {
    const isBeside = Math.abs(node.x - this.node.x) >= (label.node.width + this.label.node.width) / 2;
    const apart = this.height - height;
    return !isBeside && apart < LINE * label.size - 1 && apart > 1 - LINE * this.label.size;
  }

  private get height(): number {
    return this.node.y + this.label.node.y;
  }

  /** Ends the number at once. */
  nodeRecover(): void {
    for (const running of this.tweens) running.stop();
    this.tweens = [];
    this.invincible = false;
    this.onwer.delDaLabel(this.labelData);
    resMgr.putItem(this.node);
  }

  override update(seconds: number): void {
    if (!this.invincible) return;
    this.node.x += this.speedX * seconds;
    this.node.y += this.speedY * seconds;
    this.speedY -= FALL * seconds;
  }

  private drift(): void {
    this.moveAside(0.1, 0.3);
    this.fade(0.1, 0.3);
  }

  private swell(): void {
    this.node.scale = 3;
    this.run(tween(this.node).to(0.3, { scale: 1 }, 'quintOut'));
    this.moveAside(0.6, 0.5);
    this.fade(0.3, 0.5);
  }

  private rise(): void {
    this.run(tween(this.node).by(0.5, { y: 40 }, 'quadOut'));
    this.fade(0, 0.5);
  }

  /** Away from the hero that missed */
  private slipPast(): void {
    const from = this.labelData.fromHero.getHeroCanterVec();
    const to = this.onwer.heroObj!.getHeroCanterVec();
    const way = toolMgr.normalize({ x: from.x - to.x, y: from.y - to.y });
    this.run(tween(this.node).by(0.4, { x: -80 * way.x, y: -80 * way.y }, 'quadOut'));
    this.fade(0.1, 0.5, 'expoIn');
  }

  private hop(): void {
    this.invincible = true;
    const side = Math.random() > 0.5 ? 1 : -1;
    this.speedY = 200 + 250 * Math.random();
    this.speedX = side * (200 + 200 * Math.random());
    this.fade(0.1, 0.3, 'cubicIn');
  }

  private moveAside(delay: number, seconds: number): void {
    const x = this.labelData.isLeft ? -30 : 30;
    this.run(tween(this.node).delay(delay).by(seconds, { x, y: -30 }, 'quadOut'));
  }

  /** Every number ends when it has faded. */
  private fade(delay: number, seconds: number, easing?: Easing): void {
    const end = () => this.nodeRecover();
    this.run(tween(this.node).delay(delay).to(seconds, { opacity: 0 }, easing).call(end));
  }

  private run(motion: Tween): void {
    this.tweens.push(motion.start());
  }
}

/**
 * The larger the share of its source's hit points, the larger the number, up to 95. These are read as they stand: were they
 * gathered anew, the battle would go on otherwise than its replay.
 */
function sizeOf({ num, fromHero }: DamageLabelData): number {
  const share = Math.min(150, Math.ceil((num / fromHero.battleAttris.HP) * 100));
  return 60 + 5 * Math.floor(share / 20);
}

prefab(
  item_dLabel,
  <node>
    <sprite bindNode="line" frame="damage/line" height={8} />
    <label bind="label" font="damage" />
  </node>,
);
