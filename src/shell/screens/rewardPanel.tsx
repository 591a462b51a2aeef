import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import type { Reward } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { type Children, type Node, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { Turning } from '../../widgets/Turning';
import type { Words } from '../../widgets/words';
import { gameScene } from '../gameScene';

const POP_DELAY = 0.3;
const money = [DIAMONDS, CURRENCY_ID.GOLD, CURRENCY_ID.VIGOUR];
const HANDFUL = 10;

const COLUMNS = 5;
/** Of a fifth row a piece peeks in. */
const ROWS_IN_SIGHT = 4.4;
/** From one row to the next, with room for the names */
const ROW = 178;
const CELL = 110;
/** Of the sheet around one row */
const HEIGHT = 316;
const ROLLED_UP = 191;
/** The sheet stands above the middle, where notices show, and ends below the window's upper edge. */
const [FOOT, HEAD] = [-8, 600];

/** What the dialogs that show rewards have in common: things drop onto the sheet, and fly to where they belong at the end. */
export abstract class rewardPanel extends panel {
  /** The sheet, a single row, and a grid for more than fit there */
  panle!: Node;
  propOneParent!: Node;
  propsParent!: Node;
  propsView!: Node;
  rays!: Node;

  /** Lays the rewards out. */
  protected showRewards(rewards: readonly Reward[]): void {
    audioMgr.playOneShot('SE007');
    const isRow = rewards.length <= COLUMNS;
    const rows = Math.min(ROWS_IN_SIGHT, Math.max(1, Math.ceil(rewards.length / COLUMNS)));
    const height = HEIGHT + (rows - 1) * ROW;
    this.panle.height = height;
    this.panle.y = this.rays.y = Math.min(FOOT + height / 2, HEAD - height / 2);
    this.propsView.height = rows * ROW + 30;
    this.propsView.active = !isRow;
    resMgr.recoverNodeChildern(isRow ? this.propsParent : this.propOneParent);
    const cells = fill(isRow ? this.propOneParent : this.propsParent, item_prop, rewards, (cell, reward) => {
      cell.showReward(reward);
      cell.node.opacity = 0;
    });
    this.cancelCalls();
    this.after(POP_DELAY, () => {
      for (const cell of cells) if (cell.node.parent) cell.heroShow();
    });
  }

  protected unroll(): void {
    const { height } = this.panle;
    this.panle.height = ROLLED_UP;
    tween(this.panle).to(0.25, { height }, 'quadOut').start();
  }

  protected flyRewards(): void {
    flyRewards([...this.propOneParent.children, ...this.propsParent.children]);
  }
}

/** Each reward flies to its place on the main screen: over all that is open, or on the camp's own layer. */
export function flyRewards(cells: readonly Node[], isOnDropLayer = false): void {
  for (const node of [...cells]) {
    const cell = node.getComponent(item_prop)!;
    const from = node.worldPosition;
    eachFlight(cell, (prop) => {
      cell.nameLabel.text = '';
      gameScene.flyTo({ ...from }, prop, isOnDropLayer, node);
    });
  }
}

/** Has everything fly that stands for a reward: a handful of money, and one of all else. */
export function eachFlight(
  reward: Pick<item_prop, 'getPropID' | 'getNum'>,
  fly: (prop: number | string, flight: number) => void,
): void {
  const [prop, count] = [reward.getPropID(), reward.getNum()];
  if (!prop || count < 0) return;
  const flights = money.includes(Number(prop)) ? Math.min(count, HANDFUL) : 1;
  for (let flight = 0; flight < flights; flight++) fly(prop, flight);
}

/** The sheet of such a dialog, under a ribbon with its title. A tap anywhere closes it. */
export const RewardSheet = ({ title, children }: { title: Words; children?: Children }) => (
  <node pin="fill">
    <Shade onClick="closeClick" />
    <sprite bindNode="rays" frame="effect/rays" scale={1.4} color="#FFE08A" opacity={110} with={Turning} />
    <sprite bindNode="panle" frame="UI/panel" width={710} height={HEIGHT}>
      <row bind="propOneParent" gap={21} pin={{ centerX: 0, top: 98 }} />
      <scroll bindNode="propsView" width={690} pin={{ centerX: 0, top: 70 }}>
        <grid
          bind="propsParent"
          width={690}
          columns={COLUMNS}
          gap={21}
          lineGap={ROW - CELL}
          padding={[28, 28, 0, 60]}
        />
      </scroll>
      <Ribbon text={title} pin={{ centerX: 0, top: -30 }} />
      {children}
      <label
        onClick="closeClick"
        size={26}
        color={colors.gold}
        outline={colors.rim}
        outlineWidth={5}
        with={localized('panel_award.confirm')}
        pin={{ centerX: 0, bottom: -70 }}
      />
    </sprite>
  </node>
);
