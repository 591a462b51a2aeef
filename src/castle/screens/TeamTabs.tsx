import type { LineUpSlot } from '../../core/records';
import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { colors } from '../../widgets/colors';
import { showTab } from '../../widgets/showTab';
import { countHealth, getRGBColor } from '../teamHealth';

const RAISED = 10;

/** The three teams of a run, each with what is left of it. */
export class TeamTabs extends Component {
  tabs: Sprite[] = [];
  bars: ProgressBar[] = [];
  states: Label[] = [];
  choose = (_tab: Node, _team: string): void => {};
  private position = 0;

  /** The chosen tab is lighter and stands higher. */
  setTeamTip(position: number): void {
    this.position = position;
    this.tabs.forEach((tab, i) => {
      const isChosen = i === position;
      showTab(tab, isChosen);
      stopTweens(tab.node);
      tween(tab.node)
        .to(0.2, { y: isChosen ? RAISED : 0 }, 'smooth')
        .start();
    });
  }

  /** From the first team that fights to the last */
  showHealth(teams: LineUpSlot[][]): void {
    teams.forEach((slots, i) => {
      const { percent, share } = countHealth(slots);
      const [bar, state] = [this.bars[i]!, this.states[i]!];
      bar.node.active = percent > 0;
      bar.value = share;
      bar.node.find('bar')!.color = getRGBColor(percent) ?? '#FFFFFF';
      state.text =
        percent > 0 ? `${percent}%` : languageMgr.getManyStateInfo('total', percent < 0 ? 'null' : 'hurt').trim();
      const standing = i === this.position ? colors.faded : '#DEE09E';
      state.node.color = percent > 0 ? standing : percent < 0 ? '#ACAD7D' : '#C83131';
      state.node.x = percent > 0 ? 66 : 0;
    });
  }
}

const teams = ['page_challengeLayer.team1', 'page_challengeLayer.team2', 'page_challengeLayer.team3'] as const;

prefab(
  TeamTabs,
  <node width={706} height={118}>
    {teams.map((key, i) => (
      <sprite
        bind="tabs"
        name={`team${i + 1}`}
        frame="UI/tab"
        width={226}
        height={118}
        x={240 * (i - 1)}
        onClick="choose"
        data={`${i + 1}`}
      >
        <progress bind="bars" frame="UI/track" bar="UI/healthFill" width={120} height={26} x={-36} y={26} />
        <label bind="states" size={25} bold y={26} />
        <label name="text" size={30} bold y={-18} with={localized(key)} />
      </sprite>
    ))}
  </node>,
);
