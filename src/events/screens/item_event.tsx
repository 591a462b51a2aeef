import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { EventRow } from '../../core/store/factionRows';
import { assets, Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';

const ALLIANCE = 3;
/** By the kind of event: one from friends, of an alliance, from foes, and of a war */
const papers: Record<number, string> = {
  2: 'UI/noteGold',
  [ALLIANCE]: 'UI/noteBlue',
  4: 'UI/noteRed',
  5: 'UI/noteDark',
};
const STARS = 5;

/** An event that is pinned to the board; a tap plays it. */
export class item_event extends Component {
  bg!: Sprite;
  cover!: Sprite;
  nameLabel!: Label;
  costLabel!: Label;
  allianceMark!: Node;
  stars: Node[] = [];

  eventIndex = 0;
  eventID = '';
  eventInof!: EventRow;

  init(index: number, id: string): void {
    const row = cfgMgr.getEventsDataByName(id)!;
    Object.assign(this, { eventIndex: index, eventID: id, eventInof: row });
    const { node } = this;
    node.active = false;
    this.costLabel.text = `${row.Cost}`;
    this.allianceMark.active = row.Type === ALLIANCE;
    this.bg.frame = papers[row.Type] ?? 'UI/note';
    this.nameLabel.text = row.Name;
    this.stars.forEach((star, i) => (star.active = row.Star > i));
    const cover = `UI/event/${row.Cover}`;
    assets.unpackPictures([cover]).then(() => {
      // Meanwhile the cell may have gone to the pool, or have got another event.
      if (!node.isValid || !node.parent || this.eventInof !== row) return;
      this.cover.frame = cover;
      node.active = true;
    });
  }

  clickEvent(): void {
    // It is about to give way to another.
    if (!gameScene.eventNode.clickEnable) return;
    audioMgr.playOneShot('SE006');
    const { eventID, eventIndex, eventInof } = this;
    if (dataMgr.getPowerNum() < eventInof.Cost) notice('当前体力不足');
    else gameScene.openPage('page_dialog', { eventID, eventIndex, eventInof, eventState: 'common' });
  }
}

prefab(
  item_event,
  <sprite bind="bg" frame="UI/note" onClick="clickEvent">
    <sprite bind="cover" width={200} height={104} y={33} />
    <sprite frame="UI/frameThin" width={210} height={114} y={33} />
    <sprite bindNode="allianceMark" frame="UI/friends" width={52} height={52} x={82} y={66} />
    <label bind="nameLabel" {...onSheet.text} bold width={206} height={34} overflow="shrink" y={-42} />
    <row gap={0} pin={{ left: 20, bottom: 18 }}>
      {Array.from({ length: STARS }, () => (
        <node width={24} height={24}>
          <sprite frame="UI/starUnLight" width={24} height={24} />
          <sprite bindNode="stars" frame="UI/starLight" width={24} height={24} />
        </node>
      ))}
    </row>
    <row gap={2} pin={{ right: 18, bottom: 15 }}>
      <sprite frame="UI/vigour" width={30} height={30} />
      <label bind="costLabel" {...onSheet.text} bold />
    </row>
  </sprite>,
);
