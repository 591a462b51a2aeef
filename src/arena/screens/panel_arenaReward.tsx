import { audioMgr } from '../../core/audioMgr';
import { type Label, type Node, type Point, prefab } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { eachFlight } from '../../shell/screens/rewardPanel';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { type ArenaPropEntry, item_arenaProp } from './item_arenaProp';

const COLUMNS = 5;
const STEP = { x: 131, y: 176 };
const POP_DELAY = 0.3;

interface Opening {
  award: ArenaPropEntry[];
  whoOpen: 'week' | 'career';
}

/** What a week or a whole career in the arena has brought. */
export class panel_arenaReward extends panel {
  weekIcon!: Node;
  rankLabel!: Label;
  nameLabel!: Label;
  list!: Node;

  /** @param place on the ladder, from 0, for a career */
  override onShow({ award, whoOpen }: Opening, place?: number): void {
    super.onShow();
    const isCareer = whoOpen === 'career';
    const [week, career] = languageMgr.getManyStateInfo('panel_arenaReward', 'labelWeek');
    this.weekIcon.active = whoOpen === 'week';
    this.rankLabel.node.active = isCareer;
    this.rankLabel.text = isCareer && place !== undefined ? `${place + 1}` : '';
    this.nameLabel.text = { week, career }[whoOpen] ?? '';
    const cells = fill(this.list, item_arenaProp, award, (cell, entry) => cell.init('prop', entry));
    cells.forEach(({ node }, i) => {
      node.opacity = 0;
      node.position = placeOf(i, award.length);
    });
    audioMgr.playOneShot('SE007');
    this.after(POP_DELAY, () => {
      for (const cell of cells) if (cell.node.parent) cell.heroShow();
    });
  }

  /** Everything flies to where it belongs on the main screen. */
  override closeClick(): void {
    if (!this.clickEnable) return;
    for (const node of this.list.children) {
      eachFlight(node.getComponent(item_arenaProp)!, (prop) => gameScene.flyTo(node.worldPosition, prop));
    }
    super.closeClick();
  }
}

/** Up to a row of them stands in the middle of the sheet. */
function placeOf(index: number, count: number): Point {
  const inRow = Math.min(count, COLUMNS);
  const rows = Math.ceil(count / COLUMNS);
  return {
    x: STEP.x * ((index % COLUMNS) - (inRow - 1) / 2),
    y: STEP.y * ((rows - 1) / 2 - Math.floor(index / COLUMNS)),
  };
}

prefab(
  panel_arenaReward,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <sprite name="panel" frame="UI/panel" width={710} height={560}>
      <sprite bindNode="weekIcon" frame="UI/chestWeekOpen" y={250} />
      <label bind="rankLabel" {...onPicture.title} size={84} y={250} />
      <label bind="nameLabel" {...onSheet.title} y={150} />
      <sprite frame="UI/divider" width={560} y={112} />
      <node bind="list" y={-50} />
      <label {...onWood.text} with={localized('panel_arenaReward.label')} pin={{ bottom: -60, centerX: 0 }} />
    </sprite>
  </node>,
);
