import type { HeroRecord } from '../../core/records';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { colors } from '../../widgets/colors';
import { StarRow, showStars } from '../../widgets/starRow';
import { showTalentPips } from './item_talentPip';

/** What few things bear on their plate: quality, stars, talents, a chance, and signs that they are taken or worn. */
export class PropMarks extends Component {
  heroQuality!: Sprite;
  layoutStars!: Node;
  copyParent!: Node;
  probDes!: Label;
  maskBlack!: Node;
  equipSign!: Node;

  clear(): void {
    this.heroQuality.frame = null;
    this.showTalents([]);
    this.showStars(0);
    this.probDes.text = '';
    this.maskBlack.active = false;
    this.equipSign.active = false;
  }

  showStars(count: number): void {
    showStars(this.layoutStars, count);
  }

  showTalents(talents: HeroRecord['t']): void {
    showTalentPips(this.copyParent, talents);
  }
}

prefab(
  PropMarks,
  <node>
    <sprite bind="heroQuality" scale={0.72} x={-34} y={42} />
    <StarRow bindNode="layoutStars" scale={0.38} y={-34} />
    <row bind="copyParent" gap={1} y={-38} anchorX={0.5} />
    <label bind="probDes" size={20} bold outline={colors.rim} outlineWidth={4} y={38} />
    <sprite bindNode="equipSign" frame="UI/fight" scale={0.42} x={37} y={37} />
    <node bind="maskBlack">
      <sprite frame="UI/gate" width={106} height={104} opacity={170} y={2} />
      <sprite frame="UI/tick" scale={1.5} />
    </node>
  </node>,
);
