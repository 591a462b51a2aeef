import { audioMgr } from '../../core/audioMgr';
import { AboutUs } from '../../core/cfgMgr';
import { Component, type Node, prefab } from '../../engine';
import { fill } from '../../widgets/cells';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { item_credits } from './item_credits';

const ROLES: Record<string, string> = { producer: '制作人', programmer: '程序', planner: '策划' };

/** Whose pictures the game is drawn with, and under which licence. */
const PICTURES = {
  图标: ['game-icons.net', 'Lorc、Delapouite 等', 'CC BY 3.0'],
  人物: ['Adventurer（DiceBear）', 'Lisa Wischofsky', 'CC BY 4.0'],
};

/** Tells who made the game. */
export class aboutUs extends Component {
  panel!: Node;
  list!: Node;

  onShow(): void {
    this.node.active = true;
    const people = Object.entries(AboutUs).map(([role, names]) => [ROLES[role], names] as const);
    fill(this.list, item_credits, [...people, ...Object.entries(PICTURES)], (row, [role, names]) =>
      row.init(role, names),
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
    <Parchment bindNode="panel" title="关于我们" width={660} height={730} onClose="close">
      <scroll width={580} height={570} y={-50} bar="UI/scrollbar">
        <column bind="list" width={560} />
      </scroll>
    </Parchment>
  </node>,
);
