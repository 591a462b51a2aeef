/*
 * Draws one task of an activity as a row and passes a tap on it to itemClickCallback. Data comes
 * in through init, which stores the listed task, lets initData attach the skin that belongs to the
 * activity, and then lets initUI paint texts, bar, reward and flags. The skins are components on
 * the same node, found by a name built from activityName. That order is binding, because initUI
 * reads its background frames from the skin.
 */
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onPicture, onSheet } from '../../widgets/captions';
import { ClickSound } from '../../widgets/textButton';
import { batchOf } from '../activityTime';
import { type TaskEntry, TaskState } from '../taskEntries';
import type { TaskProvider } from '../taskProviders';
import type { page_task } from './page_task';

/** A task, and the activity that gives it */
export interface ListedTask {
  data: TaskEntry;
  activity: TaskProvider;
}

/**
 * Width of the full progress bar in pixels; the track and the bar's left end are placed from it
 * too.
 */
const BAR = 300;
/** The middle of the reward, and of what lies between the flag "NEW" and the task's name */
const [REWARD, BESIDE_NEW] = [-274, -210];

/** The look of an activity's tasks. */
abstract class TaskSkin extends Component {
  abstract bgSpriteFrame: string;
  /**
   * Shown only while the reward waits to be claimed.
   */
  abstract bgReceiveSpriteFrame: string;
  /** Of tasks that are done; they keep the common one, and fade */
  abstract bgOverSpriteFrame: string;
  abstract expColor: string;
  abstract introColor: string;
  private cell!: item_task;

  /**
   * Ties both ways: the skin remembers its row, and the row gets this skin for initUI to read. The
   * task's name shares introColor with the description.
   */
  init(cell: item_task): void {
    this.cell = cell;
    cell.skin = this;
    cell.expLabel.node.color = this.expColor;
    cell.introLabel.node.color = this.introColor;
    cell.nameLabel.node.color = this.introColor;
  }

  getData(): item_task {
    return this.cell;
  }
}

/**
 * The class name is part of the lookup in initData: an activityName of "battlePass" leads here.
 * Renaming the class alone would break that.
 */
export class item_battlePassTaskActivity extends TaskSkin {
  bgSpriteFrame = 'UI/panel';
  bgReceiveSpriteFrame = 'festival/taskReady';
  bgOverSpriteFrame = 'UI/panel';
  expColor = '#FFD56D';
  introColor = '#3E0E14';
}

export class item_springTaskActivity extends TaskSkin {
  bgSpriteFrame = 'festival/taskSpring';
  bgReceiveSpriteFrame = 'festival/taskSpringReady';
  bgOverSpriteFrame = 'festival/taskSpring';
  expColor = '#FFF7E4';
  introColor = '#FDD575';
}

/** One task: the whole row is its button. */
export class item_task extends Component {
  moveNode!: Node;
  background!: Sprite;
  nameLabel!: Label;
  introLabel!: Label;
  expLabel!: Label;
  bar!: Sprite;
  label_value!: Label;
  label_max!: Label;
  goods!: item_goodsShelf;
  newNode!: Node;
  stackNode!: Node;
  stackLabel!: Label;

  skin!: TaskSkin;
  itemData!: ListedTask;
  parentTs!: page_task;
  itemClickCallback: (cell: item_task, listed: ListedTask, screen: page_task) => void = () => {};

  init(listed: ListedTask): void {
    this.itemData = listed;
    this.initData();
    this.initUI(listed.data);
  }

  initData(): void {
    const { activityName } = this.itemData.activity;
    // An activityName that matches no skin on the node leaves this.skin as it was, so a new
    // activity needs its own TaskSkin class, listed in the prefab.
    this.node.getComponent<TaskSkin>(`item_${activityName}TaskActivity`)?.init(this);
    this.moveNode.active = true;
  }

  initUI({ taskInfo, avalue, taskState, multiply, serverData, isNew }: TaskEntry): void {
    const { v, s, statick = 0 } = serverData;
    this.nameLabel.text = taskInfo.Taskname;
    // Only the first "avalue" in the text is replaced, as replace does with a plain string.
    this.introLabel.text = taskInfo.Intro.replace('avalue', `${avalue}`);
    this.bar.frame = v === avalue ? 'UI/fillGreen' : 'UI/fillGold';
    // With v = 2 and avalue = 5 the bar is 300 * 2 / 5 = 120 wide. Nothing limits the width here,
    // so it counts on v staying between 0 and avalue, and on avalue being above 0.
    this.bar.node.width = (BAR * v) / avalue;
    this.label_value.text = `${v}`;
    this.label_max.text = `${avalue}`;
    const { bgReceiveSpriteFrame, bgSpriteFrame } = this.skin;
    this.background.frame = taskState === TaskState.claimable ? bgReceiveSpriteFrame : bgSpriteFrame;
    this.moveNode.opacity = taskState === TaskState.claimed ? 120 : 255;
    this.expLabel.text = `${taskInfo.ExpReward * multiply}`;
    // The row has room for one reward, so the first stands for the task; with none the plate is
    // hidden.
    const reward = taskInfo.Reward?.[0];
    this.goods.node.active = !!reward;
    // The reward is spread into a new object that also carries its ID as propID, which leaves the
    // config row untouched.
    if (reward) this.goods.init({ ...reward, propID: reward.ID });
    this.newNode.active = isNew;
    // If batchOf gives 4, statick is 2 and s is 1, the count is 4 + 1 - 2 - 1 = 2; with any other
    // s it is 3.
    const count = batchOf(dataMgr.getTime()) + 1 - statick - (s === 1 ? 1 : 0);
    this.stackLabel.text = `${count}`;
    // A missing statick counts as 0 and so hides the flag, as does a count of 1 or less.
    this.stackNode.active = statick > 0 && count > 1;
    // Both would lie on the reward's upper edge.
    this.stackNode.x = isNew ? BESIDE_NEW : REWARD;
  }

  itemClick(): void {
    this.itemClickCallback(this, this.itemData, this.parentTs);
  }
}

// Both skins sit on every row, and initData picks one. The bar is anchored at its left end, so a
// new width makes it grow to the right; the track is 8 wider than BAR, which leaves 4 pixels at
// each end.
prefab(
  item_task,
  <node width={712} height={152} with={[item_battlePassTaskActivity, item_springTaskActivity]}>
    <node bind="moveNode" width={712} height={152}>
      <sprite
        bind="background"
        name="itemClick"
        frame="UI/panel"
        width={704}
        height={146}
        onClick="itemClick"
        with={ClickSound}
      />
      <prefab is={item_goodsShelf} bind="goods" x={REWARD} y={4} />
      <label
        bind="nameLabel"
        {...onSheet.name}
        align="left"
        width={320}
        height={40}
        overflow="shrink"
        anchorX={0}
        x={-196}
        y={35}
      />
      <label
        bind="introLabel"
        size={24}
        align="left"
        width={360}
        height={34}
        overflow="shrink"
        anchorX={0}
        x={-196}
        y={0}
      />
      <sprite name="progress" frame="UI/track" width={BAR + 8} height={30} x={-196 + BAR / 2} y={-39}>
        <sprite bind="bar" name="bar" frame="UI/fillGold" height={22} anchorX={0} x={-BAR / 2} />
        <row gap={4}>
          <label bind="label_value" name="label_value" {...onPicture.count} />
          <label text="/" {...onPicture.count} />
          <label bind="label_max" name="label_max" {...onPicture.count} />
        </row>
      </sprite>
      <sprite frame="UI/pickaxe" width={92} height={92} x={274} y={12}>
        <label bind="expLabel" {...onPicture.count} size={32} y={-44} />
      </sprite>
      <sprite bindNode="newNode" frame="UI/discount" width={84} height={34} x={-306} y={62}>
        <label text="NEW" {...onPicture.count} size={20} y={2} />
      </sprite>
      <sprite bindNode="stackNode" frame="UI/plate" width={104} height={28} y={64}>
        <row gap={2}>
          <label with={localized('page_battlePass.stack')} {...onPicture.count} size={18} />
          <label bind="stackLabel" {...onPicture.count} size={20} />
        </row>
      </sprite>
    </node>
  </node>,
);
