import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, prefab } from '../../engine';
import { colors } from '../../widgets/colors';

const SECONDS = 3;

/** A piece of advice at the foot of the login scene; every few seconds, and at each tap, another. */
export class changeTipes extends Component {
  label!: Label;
  private time = 0;

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time < SECONDS) return;
    this.time -= SECONDS;
    this.showTips();
  }

  /** Shows nothing before the tables are loaded. */
  showTips(): void {
    const tips = cfgMgr.jsonData.HandbookSettings?.Tips.Settings.Content;
    if (!tips) return;
    this.time = 0;
    this.label.text = tips[Math.floor(Math.random() * tips.length)];
  }
}

prefab(
  changeTipes,
  <node width={690} height={76} onClick="showTips">
    <label
      bind="label"
      size={24}
      lineHeight={34}
      color={colors.gold}
      outline={colors.rim}
      outlineWidth={3}
      width={660}
      height={72}
      overflow="shrink"
    />
  </node>,
);
