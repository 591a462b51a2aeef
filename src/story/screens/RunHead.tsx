import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type ProgressBar, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { showPlayerHead } from '../../widgets/playerHead';
import { endLessMgr } from '../endLessMgr';

const EXP_BAR = 94;

/** The player, and the level that his endless run has reached. */
export class RunHead extends Component {
  head!: Sprite;
  headKuang!: Sprite;
  levelLabel!: Label;
  expLabel!: Label;
  expBar!: ProgressBar;

  refresh(): void {
    showPlayerHead(dataMgr.getUserInfo(), this.head, this.headKuang);
    const { level, exp, share } = endLessMgr.describeLevel();
    this.levelLabel.text = level;
    this.expLabel.text = exp;
    this.expBar.value = share;
  }
}

prefab(
  RunHead,
  <node width={250} height={80}>
    <sprite bind="head" width={62} height={62} x={-84}>
      <sprite bind="headKuang" width={74} height={74} />
    </sprite>
    <label bind="levelLabel" {...onPicture.count} x={-30} />
    <progress bind="expBar" frame="UI/track" bar="UI/fillBlue" width={EXP_BAR + 8} height={24} x={44} />
    <label bind="expLabel" {...onPicture.count} size={18} x={44} />
  </node>,
);
