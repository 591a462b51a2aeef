import { audioMgr } from '../../core/audioMgr';
import { AboutUs } from '../../core/cfgMgr';
import { Component, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { fill } from '../../widgets/cells';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { item_credits } from './item_credits';

/** Whose pictures the game is drawn with, and under which licence. */
const PICTURES = {
  icons: ['game-icons.net', 'Lorc、Delapouite 等', 'CC BY 3.0'],
  persons: ['Adventurer（DiceBear）', 'Lisa Wischofsky', 'CC BY 4.0'],
};

type Role = 'producer' | 'programmer' | 'planner' | keyof typeof PICTURES;

/** Tells who made the game. */
export class aboutUs extends Component {
  panel!: Node;
  list!: Node;

  onShow(): void {
    this.node.active = true;
    fill(this.list, item_credits, Object.entries({ ...AboutUs, ...PICTURES }), (row, [role, names]) =>
      row.init(labelKit.text(`panel_setting.${role as Role}`), names),
    );
    popIn(this.panel);
  }

  close(): void {
    audioMgr.playOneShot('SE033');
    this.node.active = false;
  }
}

prefab(
  aboutUs,
  <node pin="fill">
    <Shade onClick="close" />
    <Parchment bindNode="panel" title={localized('panel_setting.aboutUs')} width={660} height={730} onClose="close">
      <scroll width={580} height={570} y={-50} bar="UI/scrollbar">
        <column bind="list" width={560} />
      </scroll>
    </Parchment>
  </node>,
);
