import { endlessRooms } from '../../battle/display';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { toolMgr } from '../../core/toolMgr';
import { Component, grey, type Label, type Node, type ProgressBar, prefab, type Sprite } from '../../engine';
import { ResultSheet, SHEET_WIDTH } from '../../fights/screens/ResultSheet';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { showPlayerHead } from '../../widgets/playerHead';
import { endLessMgr } from '../endLessMgr';
import { floorOf } from '../endlessRooms';
import { stroyMgr } from '../stroyMgr';

const EXP_BAR = 402;

/** How a run stands after its battle: the heroes as hurt as they are, and how far the story or the player has come. */
export class RunSheet extends Component {
  progress!: Node;
  progressLabel!: Label;
  progressBar!: ProgressBar;
  bar!: Sprite;

  headNode!: Node;
  head!: Sprite;
  headKuang!: Sprite;
  level!: Label;
  exp!: Label;
  expBar!: Node;
  addExp!: Label;

  heroes!: Node;

  /** @param enemies hit-point rates of those who are left, after a defeat */
  showStory(enemies: number[] | null): void {
    this.progress.active = true;
    this.headNode.active = false;
    const left = enemies ? sum(enemies) / (100 * enemies.length || 1) : 0;
    this.progressLabel.text = `${Math.floor(100 * (1 - left))}%`;
    this.progressBar.value = 1 - left;
    this.bar.effect = enemies ? grey : null;
    this.heroList();
  }

  showEndless(): void {
    this.progress.active = false;
    this.headNode.active = true;
    showPlayerHead(dataMgr.getUserInfo()!, this.head, this.headKuang);
    this.refresUserExp();
    this.addExp.text = '';
    this.heroEndlessList();
  }

  private heroList(): void {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.STROY_BATTLE);
    this.showHeroes(stroyMgr.getNowLineUpData()[1].heroes, (pos) => bag[pos], 'page_result');
  }

  private heroEndlessList(): void {
    const [bag, guests] = [dataMgr.getOriHeroBag(BATTLETYPE.ENDLESS_BATTLE), endLessMgr.getEventHeroesBag()];
    this.showHeroes(endLessMgr.getNowLineUpData()[1].heroes, (pos) => bag[pos] ?? guests[pos], 'page_endlessresult');
  }

  private showHeroes(
    slots: readonly { pos: number; hp?: number }[],
    find: (pos: number) => HeroRecord | null | undefined,
    state: string,
  ): void {
    const heroes = slots.flatMap(({ pos, hp }) => {
      const hero = find(pos);
      return hero ? [{ ...toolMgr.clone(hero), hp: hp ?? 100 }] : [];
    });
    fill(this.heroes, item_heroHeadUI, heroes, (cell, hero) => cell.init(hero, state));
  }

  /** The level that the run has reached. */
  refresUserExp(): void {
    const { level, exp, share } = endLessMgr.describeLevel();
    this.level.text = level;
    this.exp.text = exp;
    this.expBar.width = EXP_BAR * share;
    this.refreshAddExp();
  }

  /** What the room just won has brought. */
  private refreshAddExp(): void {
    const { awardRecords = [] } = dataMgr.getEndlessData() ?? {};
    const kind = endlessRooms[awardRecords.at(-1)!];
    const floor = floorOf(awardRecords.length);
    const gains = cfgMgr.getData('EndlessSettings').dungeonExp.Settings;
    this.addExp.text = kind ? `+${gains[kind][floor - 1]}` : '';
  }
}

prefab(
  RunSheet,
  <ResultSheet title={localized('page_battleResult.heroStatetittle')} height={390}>
    <row bind="progress" gap={16} pin={{ top: 62, centerX: 0 }}>
      <label {...onSheet.text} with={localized('page_battleResult.progressState')} />
      <progress bind="progressBar" frame="UI/track" width={EXP_BAR} height={30}>
        <sprite name="bar" bind="bar" frame="UI/fillGreen" height={22} />
      </progress>
      <label bind="progressLabel" {...onSheet.text} bold />
    </row>
    <row bind="headNode" gap={16} pin={{ top: 46, centerX: 0 }}>
      <sprite bind="head" width={76} height={76}>
        <sprite bind="headKuang" width={88} height={88} />
      </sprite>
      <label bind="level" {...onSheet.title} />
      <sprite frame="UI/track" width={EXP_BAR + 8} height={36}>
        <sprite bindNode="expBar" frame="UI/fillBlue" x={-EXP_BAR / 2} width={0} height={28} anchorX={0} />
        <label bind="exp" size={22} bold color={colors.cream} outline={colors.rim} outlineWidth={4} />
      </sprite>
      <label bind="addExp" size={28} bold color="#4C8A2B" />
    </row>
    <scroll horizontal vertical={false} width={SHEET_WIDTH - 40} height={190} pin={{ bottom: 34, centerX: 0 }}>
      <row bind="heroes" gap={10} padding={[4, 14, 4, 14]} />
    </scroll>
  </ResultSheet>,
);
