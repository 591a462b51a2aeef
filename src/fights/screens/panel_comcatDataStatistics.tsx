import type { battleMgr } from '../../battle/battleMgr';
import { TEAMNAME } from '../../battle/vocabulary';
import { audioMgr } from '../../core/audioMgr';
import { type Node, prefab, type ScrollView, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { showTab } from '../../widgets/showTab';
import { item_result, sumOf } from './item_result';

export enum SortType {
  damage = 0,
  cure = 1,
  hurt = 2,
}

interface Shown {
  /** One for each round */
  battleMgrlist: battleMgr[];
  /** Called when the dialog closes */
  callBack?: () => void;
}

/** Who struck, healed and suffered how much in a battle. */
export class panel_comcatDataStatistics extends panel {
  view!: ScrollView;
  listParent!: Node;
  btnSelf!: Sprite;
  btnEnemy!: Sprite;
  /** Arrows of the columns: that of the one that sorts points down. */
  sort: Node[] = [];
  stageBtnList!: Node;
  stageButtons: Sprite[] = [];

  battleMgrlist: battleMgr[] = [];
  battleMgrObj!: battleMgr;
  isEnemy = false;
  sortType = SortType.damage;
  callBack?: () => void;

  override onShow({ battleMgrlist, callBack }: Shown): void {
    this.battleMgrlist = battleMgrlist;
    this.callBack = callBack;
    this.isEnemy = false;
    this.sortType = SortType.damage;
    this.stageBtnList.active = battleMgrlist.length > 1;
    this.view.node.height = this.stageBtnList.active ? 750 : 820;
    this.stageButtons.forEach((button, i) => (button.node.active = i < battleMgrlist.length));
    this.showRound(0);
    super.onShow();
  }

  btnChoosebattleIndex(_button: Node, round: number): void {
    audioMgr.playOneShot('SE027');
    this.showRound(round);
  }

  private showRound(round: number): void {
    this.battleMgrObj = this.battleMgrlist[round]!;
    this.stageButtons.forEach((button, i) => showTab(button, i === round));
    this.refresh();
  }

  chooseTeamSti(_button: Node, side: 'troop' | 'gate'): void {
    audioMgr.playOneShot('SE006');
    this.isEnemy = side === 'gate';
    this.refresh();
  }

  chooseSortType(_button: Node, column: string): void {
    this.sortType = Number(column);
    this.refresh();
  }

  private refresh(): void {
    [this.btnSelf, this.btnEnemy].forEach((tab, i) => {
      const isShown = this.isEnemy === (i === 1);
      tab.frame = isShown ? 'UI/resultSelf' : 'UI/resultEnemy';
      tab.node.children[0]!.color = isShown ? colors.ink : colors.cream;
    });
    this.sort.forEach((arrow, i) => (arrow.scaleY = i === this.sortType ? 1 : -1));
    const own = this.battleMgrObj.getTeamByName(TEAMNAME.PLAYER)!;
    const team = this.isEnemy ? this.battleMgrObj.getOtherTeam(own)! : own;
    // Of equals the last comes first.
    const heroes = team
      .getTeamHeroes()
      .toReversed()
      .sort((a, b) => sumOf(b, this.sortType) - sumOf(a, this.sortType));
    fill(this.listParent, item_result, heroes, (row, hero) => row.init(hero));
    this.view.scrollToStart();
  }

  override closeClick(): void {
    super.closeClick();
    this.callBack?.();
  }
}

const Team = ({ bind, side, label }: { bind: string; side: string; label: 'we' | 'enemy' }) => (
  <sprite bind={bind} name={side} width={200} height={64} onClick="chooseTeamSti" data={side}>
    <label {...onSheet.name} with={localized(`panel_comcatDataStatistics.${label}`)} />
  </sprite>
);

const Head = (name: 'damage' | 'cure' | 'hurt') => (
  <node name={name} width={170} height={56} onClick="chooseSortType" data={`${SortType[name]}`}>
    <label
      {...onSheet.name}
      width={118}
      height={44}
      overflow="shrink"
      x={-18}
      with={localized(`panel_comcatDataStatistics.${name}`)}
    />
    <sprite bindNode="sort" frame="UI/arrowDown" width={26} height={26} x={56} />
  </node>
);

const rounds = [1, 2, 3, 4, 5] as const;

prefab(
  panel_comcatDataStatistics,
  <Dialog title={localized('panel_comcatDataStatistics.title')} width={710} height={1120} onClose="closeClick">
    <row gap={16} pin={{ top: 116, centerX: 0 }}>
      <Team bind="btnSelf" side="troop" label="we" />
      <Team bind="btnEnemy" side="gate" label="enemy" />
    </row>
    <row gap={8} pin={{ top: 194, centerX: 0 }}>
      <node width={96} height={56} />
      {(['damage', 'cure', 'hurt'] as const).map(Head)}
    </row>
    <scroll bind="view" width={670} height={750} pin={{ top: 254, centerX: 0 }} bar="UI/scrollbar">
      <column bind="listParent" width={670} gap={6} />
    </scroll>
    <row bind="stageBtnList" gap={8} pin={{ bottom: 36, centerX: 0 }}>
      {rounds.map((round) => (
        <sprite bind="stageButtons" width={120} height={58} onClick="btnChoosebattleIndex" data={round - 1}>
          <label
            name="text"
            {...onSheet.name}
            size={26}
            with={localized(`panel_comcatDataStatistics.copyStageBtn${round}`)}
          />
        </sprite>
      ))}
    </row>
  </Dialog>,
);
