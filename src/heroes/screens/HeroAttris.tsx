import { heroDataDes } from '../../core/models/heroMgr';
import type { RolledAttri } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { onSheet } from '../../widgets/captions';
import { fill, takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { attriText, rollOf, showGrade } from '../attriTexts';
import { type HeroObserver, totalAttri } from '../heroObserver';
import { showHeroTags } from './item_HeroTag';
import { item_HeroTalent, talentsOf } from './item_HeroTalent';

const WIDTH = 686;
const TALENT = 108;
/** Width of the button beside the talents */
const BUTTON = 168;
const TAGS_Y = -196;
/** Seconds of each step in which something jumps */
const POP = 0.1;
/** Of numbers: as the hero is by itself, and with what raises or lowers them */
const inks = { plain: '#614832', more: '#43DA49', less: '#F55252' };
/** Around the last two */
export const rims = { more: '#1C5A22', less: '#6E1A1A' };
/** Seconds in which talents come and go, and can't be tapped */
const CHANGING = 0.5;

/** What a hero is: its attributes with their grades, its talents and its bond tags. */
export class HeroAttris extends Component {
  list!: Node;
  bubble!: Node;
  bubbleText!: Label;
  talents!: Node;
  talentShield!: Node;
  tags!: Node;

  /** Those that have changed jump. With `isEntering` all of them come in. */
  showAttris(observer: HeroObserver, isEntering = false): void {
    fill(this.list, heroAttri, heroDataDes.a, (cell, key, i) => {
      cell.node.x = ((i % 2) - 0.5) * 347;
      cell.node.y = (1.5 - Math.floor(i / 2)) * 68;
      cell.show(observer, key, isEntering);
      cell.onTap = () => this.showNodeAttriDetail(key);
    });
  }

  showNodeAttriDetail(key: RolledAttri): void {
    const node = this.list.children[heroDataDes.a.indexOf(key)]!;
    this.bubble.active = true;
    this.bubbleText.text = languageMgr.getManyStateInfo('AttriDes', key);
    const box = this.bubble.children[0]!;
    box.x = node.x;
    box.y = node.y + this.list.y - node.height / 2 - box.height / 2 - 6;
  }

  closeNodeAttriDetail(): void {
    this.bubble.active = false;
  }

  /** A button may stand beside them. Where nothing does, the tags take their place. */
  showTalents({ heroData }: HeroObserver, hasButton: boolean): void {
    const talents = talentsOf(heroData);
    const width = hasButton ? WIDTH - BUTTON : WIDTH;
    this.tags.y = hasButton || talents.length > 0 ? TAGS_Y : TAGS_Y + 120;
    const { children } = this.talents;
    talents.forEach((talent, i) => {
      const chip = children[i]?.getComponent(item_HeroTalent) ?? takeCell(item_HeroTalent, this.talents);
      chip.init(talent);
      chip.node.x = (i + 0.5) * TALENT;
      pop(chip.node, 0, 1);
    });
    for (const surplus of children.slice(talents.length)) pop(surplus, surplus.squeeze, 0);
    this.talents.scale = Math.min(1, width / (talents.length * TALENT || 1));
    this.talentShield.active = true;
    this.talentShield.width = width;
    this.after(CHANGING, () => (this.talentShield.active = false));
  }

  showTags({ heroInof }: HeroObserver): void {
    for (const { node } of showHeroTags(this.tags, heroInof, WIDTH)) pop(node, 0, 1);
  }
}

/** A chip that shrinks to nothing goes back to its pool. */
function pop(chip: Node, from: number, to: number): void {
  stopTweens(chip);
  chip.squeeze = from;
  const motion = tween(chip).to(POP, { squeeze: to });
  if (to === 0) motion.call(() => resMgr.putItem(chip));
  motion.start();
}

/** Of an attribute's value: beside its grade, and where there is none */
const VALUE_X = 20;
const ALONE_X = 100;

/** One attribute, and the grade of what the hero was born with. */
export class heroAttri extends Component {
  icon!: Sprite;
  text!: Label;
  value!: Label;
  grade!: Label;
  onTap = (): void => {};

  /** Without a roll it has no grade, and without an amount only its name. */
  init(key: RolledAttri, amount?: number, roll?: number): void {
    this.icon.frame = `shuxin/${key}`;
    this.text.text = attriName(key);
    this.value.text = amount === undefined ? '' : attriText(key, amount);
    this.value.node.color = inks.plain;
    this.value.outline = null;
    this.value.node.x = showGrade(this.grade, roll) ? VALUE_X : ALONE_X;
  }

  /** Together with all that adds to it */
  show(observer: HeroObserver, key: RolledAttri, isEntering: boolean): void {
    const base = observer.heroAttri[key];
    const total = Math.max(0, totalAttri(observer, key));
    const { text } = this.value;
    this.init(key, total, rollOf(observer.heroData, key));
    if (total !== base) {
      const change = total > base ? 'more' : 'less';
      this.value.node.color = inks[change];
      this.value.outline = rims[change];
    }
    if (isEntering) this.enter();
    else if (this.value.text !== text) this.bounce(0);
  }

  private enter(): void {
    this.node.opacity = 0;
    this.bounce(Math.random() * 0.2);
  }

  private bounce(delay: number): void {
    const { node } = this;
    stopTweens(node);
    node.scale = 1.2;
    tween(node)
      .delay(delay)
      .to(delay, { opacity: 255 })
      .to(POP, { scale: 0.9 }, 'smooth')
      .to(POP, { scale: 1 }, 'smooth')
      .start();
  }
}

prefab(
  heroAttri,
  <node width={339} height={60} onClick="onTap">
    <sprite frame="UI/inset" opacity={110} pin="fill" />
    <sprite bind="icon" width={42} height={42} x={-142} />
    <label bind="text" {...onSheet.text} align="left" width={112} height={54} overflow="shrink" x={-60} />
    <label
      bind="value"
      size={30}
      bold
      outlineWidth={4}
      align="right"
      width={106}
      height={42}
      overflow="shrink"
      x={VALUE_X}
    />
    <label bind="grade" size={25} bold width={92} height={36} overflow="shrink" x={121} />
  </node>,
);

prefab(
  HeroAttris,
  <node width={WIDTH} height={480}>
    <node bind="list" y={108} />
    <node bind="talents" x={-WIDTH / 2} y={-94} />
    <node bind="talentShield" height={114} anchorX={0} x={-WIDTH / 2} y={-94} block active={false} />
    <row bind="tags" gap={10} anchorX={0} x={-WIDTH / 2} y={TAGS_Y} />
    <node bind="bubble" pin="fill" active={false} onClick="closeNodeAttriDetail">
      <sprite frame="UI/bubble" width={339} height={120}>
        <label
          bind="bubbleText"
          {...onSheet.small}
          color={colors.ink}
          lineHeight={32}
          align="left"
          width={306}
          height={104}
          overflow="shrink"
        />
      </sprite>
    </node>
  </node>,
);
