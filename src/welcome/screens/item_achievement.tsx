import { PropState } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import type { PropCounts } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { item_prop } from '../../items/screens/item_prop';
import { onButton, onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { type Achievement, AchievementState, isNextPassed, rowOf } from '../achievements';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickReceive.achievement': item_achievement;
  }
}

const BAR = 200;
/** So far to both sides a row can't be seen. */
const AWAY = 1000;
/** Seconds */
const SLIDE = 1;
const buttons = {
  [AchievementState.underWay]: { text: 0, frame: 'UI/buttonGrey' },
  [AchievementState.reached]: { text: 1, frame: 'UI/button' },
  [AchievementState.claimedAll]: { text: 2, frame: 'UI/buttonGrey' },
};

/** One achievement: how far the player is, and what its stage brings */
export class item_achievement extends Component {
  content!: Node;
  card!: Sprite;
  titleLabel!: Label;
  introLabel!: Label;
  countLabel!: Label;
  aimLabel!: Label;
  bar!: Sprite;
  rewardNode!: Node;
  button!: Sprite;
  buttonLabel!: Label;
  private data: Achievement | null = null;

  init(entry: Achievement): void {
    this.data = entry;
    const { GSID, Title, Intro, Award, jindu, aim, progerss, state } = entry;
    const stages = rowOf(GSID)?.Demand.length ?? 1;
    this.titleLabel.text = stages > 1 ? `${Title} ${jindu + 1}-${stages}` : Title;
    this.introLabel.text = Intro.replace('Aim', `${aim}`);
    this.countLabel.text = toolMgr.fixNum(progerss);
    this.countLabel.node.color = progerss >= aim ? onPicture.count.color : colors.gold;
    this.aimLabel.text = `/${toolMgr.fixNum(aim)}`;
    this.bar.node.width = Math.min(BAR, (BAR * progerss) / aim);
    this.bar.frame = progerss >= aim ? 'UI/fillGreen' : 'UI/fillGold';
    const { text, frame } = buttons[state];
    this.button.frame = frame;
    this.buttonLabel.text = languageMgr.getManyStateInfo('item_achievement', 'receive')[text]!;
    this.card.frame = state === AchievementState.reached ? 'UI/commissionBest' : 'UI/commission';
    this.node.opacity = state === AchievementState.claimedAll ? 120 : 255;
    this.showRewards(Award);
    stopTweens(this.content);
    this.content.x = 0;
  }

  private showRewards(rewards: PropCounts): void {
    fill(this.rewardNode, item_prop, Object.entries(rewards), (cell, [propID, num]) =>
      cell.init(PropState.ACHIEVEMENT, 'prop', { propID, num }),
    );
  }

  btnClick(): void {
    if (this.data?.state === AchievementState.reached) {
      eventMgr.dispatchEvent(EventType.ClickReceive, 'achievement', this);
    }
  }

  getData(): Achievement | null {
    return this.data;
  }

  getRewardItem(): item_prop[] {
    return this.rewardNode.children.map((node) => node.getComponent(item_prop)!);
  }

  /** What was claimed slides out. The next stage comes in behind it, if it is passed as well. */
  refresh(done: () => void): void {
    const entry = this.data!;
    const again = isNextPassed(entry);
    const slide = tween(this.content).to(again ? SLIDE / 2 : SLIDE, { x: AWAY }, 'smooth');
    if (again) {
      const { Demand, Award } = rowOf(entry.GSID)!;
      const next = entry.jindu + 1;
      slide
        .call(() => {
          this.aimLabel.text = `/${toolMgr.fixNum(Demand[next]!)}`;
          this.content.x = -AWAY;
          entry.Award = Award[next]!;
          this.showRewards(entry.Award);
        })
        .to(SLIDE / 2, { x: 0 });
    }
    slide.start();
    // The player may look at another list by then, which ends the sliding.
    this.after(SLIDE, done);
  }

  choose(): void {}

  unChoose(): void {}
}

prefab(
  item_achievement,
  <mask width={708} height={150}>
    <node bind="content" width={708} height={150}>
      <sprite bind="card" frame="UI/commission" pin="fill" />
      <label
        bind="titleLabel"
        {...onSheet.name}
        align="left"
        width={290}
        height={40}
        overflow="shrink"
        pin={{ left: 26, top: 14 }}
      />
      <label
        bind="introLabel"
        {...onSheet.small}
        align="left"
        width={290}
        height={32}
        overflow="shrink"
        pin={{ left: 26, top: 56 }}
      />
      <sprite frame="UI/track" width={BAR + 8} height={32} pin={{ left: 24, top: 98 }}>
        <sprite bind="bar" frame="UI/fillGold" height={24} pin={{ left: 4, centerY: 0 }} />
        <row>
          <label bind="countLabel" {...onPicture.count} size={22} />
          <label bind="aimLabel" {...onPicture.count} size={22} />
        </row>
      </sprite>
      <row bind="rewardNode" gap={10} scale={0.86} pin={{ right: 186, centerY: 0 }} />
      <button name="btnClick" width={158} height={78} onClick="btnClick" pin={{ right: 16, centerY: 0 }}>
        <sprite bind="button" frame="UI/button" pin="fill" />
        <label
          bind="buttonLabel"
          {...onButton}
          size={29}
          outline="#5A4632"
          width={142}
          height={66}
          overflow="shrink"
          y={3}
        />
      </button>
    </node>
  </mask>,
);
