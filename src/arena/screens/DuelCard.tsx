import type { UserInfo } from '../../core/store/playerData';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { onPicture } from '../../widgets/captions';
import { showPlayerHead } from '../../widgets/playerHead';

/** One of the two: his face over the stump that bears his name and points. */
export class DuelCard extends Component {
  plate!: Sprite;
  head!: Sprite;
  headKuang!: Sprite;
  playerName!: Label;
  points!: Label;

  show(
    { name, ...face }: Pick<UserInfo, 'name' | 'avatar' | 'avatarFrame'>,
    points: number,
    plate = 'UI/plateBlue',
  ): void {
    this.plate.node.active = true;
    this.plate.frame = plate;
    showPlayerHead(face, this.head, this.headKuang);
    this.playerName.text = name;
    this.points.text = `${languageMgr.withBlank(labelKit.text('item_rank.score'))}${points}`;
  }

  /** Nobody is there yet. */
  empty(): void {
    this.plate.node.active = false;
    this.playerName.text = '';
    this.points.text = labelKit.text('page_mainArena.noPoints');
  }
}

prefab(
  DuelCard,
  <node width={340} height={520}>
    <sprite frame="UI/stump" width={330} height={275} y={-120} />
    <sprite bind="plate" frame="UI/plateBlue" y={96}>
      <sprite bind="head" width={226} height={226} />
      <sprite bind="headKuang" width={252} height={252} />
    </sprite>
    <label bind="playerName" {...onPicture.title} size={34} width={280} height={48} overflow="shrink" y={-130} />
    <label bind="points" {...onPicture.text} size={30} y={-184} />
  </node>,
);
