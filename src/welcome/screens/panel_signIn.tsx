import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { RewardEntry } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { GivenHero } from '../../core/store/rows';
import { toolMgr } from '../../core/toolMgr';
import { type Node, prefab } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { CODES, codeExplain } from '../../net/codes';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { FullPanel } from '../../widgets/panel';
import { TallColumn } from '../../widgets/tallColumn';
import { type Day, GableDay, WindowDay } from './DayCell';

const LAST = 6;

/** The gifts of the first seven days, each behind a window of the house, the last one under its roof */
export class panel_signIn extends FullPanel {
  cellParent!: Node;
  bigCell!: GableDay;

  private rewards: RewardEntry[] = [];
  private names: string[] = [];
  private closeCb?: () => void;

  override onShow({ closeCb }: { type?: string; closeCb?: () => void } = {}): void {
    this.names = languageMgr.getManyStateInfo('panel_signIn', 'singIn');
    super.onShow();
    this.rewards = cfgMgr.getData('NewPlayerInit').sevenDayRewards.Settings.rewards;
    this.refresh();
    this.closeCb = closeCb;
  }

  override onReturn(): void {
    this.refresh();
  }

  private refresh(): void {
    const days = dataMgr.getSignInInfo().map((_, n) => this.dayAt(n));
    fill(this.cellParent, WindowDay, days.slice(0, -1), (cell, day, n) => this.showDay(cell, day, n));
    this.showDay(this.bigCell, days[LAST]!, LAST);
  }

  private showDay(cell: WindowDay | GableDay, day: Day, n: number): void {
    cell.init(day);
    cell.claim = () => this.clickSignInReward(`${n}`);
    cell.preview = () => this.clickHero(cell.node);
  }

  private dayAt(n: number): Day {
    const isClaimed = dataMgr.getSignInInfo()[n] === 1;
    return {
      name: this.names[n]!,
      reward: this.rewards[n]!,
      hero: this.heroAt(n),
      isClaimed,
      isDue: n <= toolMgr.intervalTime() && !isClaimed,
    };
  }

  /** The hero of the third day, or of the seventh */
  private heroAt(n: number): GivenHero | undefined {
    const { type, ID } = this.rewards[n]!;
    return type === 'hero' ? cfgMgr.getData('NewPlayerInit')[ID as 'signIn7'].Settings : undefined;
  }

  clickSignInReward(day: string): void {
    const { isClaimed, isDue } = this.dayAt(Number(day));
    if (!this.clickEnable || isClaimed) return;
    if (!isDue) {
      this.notice('现在还不能领取');
      return;
    }
    this.ask(
      (...answer) => serverMgr.gainSevenDayReward(Number(day), ...answer),
      (reply) => {
        audioMgr.playOneShot('SE043');
        this.refresh();
        toolMgr.showReward(reply);
      },
      // A hero waits until there is room for him.
      (reply) => {
        if (reply?.code === CODES.ERROR_HEROBAG_NOT_ENOUGH) this.notice(codeExplain(reply.code));
      },
    );
  }

  clickHero(cell: Node): void {
    const place = this.cellParent.children.indexOf(cell);
    const n = place < 0 ? LAST : place;
    const hero = this.heroAt(n);
    if (hero) {
      const heroData = heroMgr.getGivenHero(hero);
      this.openPanel('panel_recruitHero', { type: 'show', heroData, showAnimation: false });
    } else this.openPanel('panel_showProp', { propID: Number(this.rewards[n]!.ID) });
  }

  /** Whatever else waits for the player comes next. */
  override closeClick(): void {
    super.closeClick();
    this.closeCb?.();
    gameScene.loginStepCallBack();
  }
}

prefab(
  panel_signIn,
  <node pin="fill" block>
    <TallColumn>
      <sprite opaque frame="UI/evening" tiled width={4500} pin={{ top: 0, bottom: 0, centerX: 0 }} />
      <sprite frame="UI/inn" pin={{ bottom: 0, centerX: 0 }} />
      <node width={750} height={1624} pin={{ bottom: 0, centerX: 0 }}>
        <mask width={130} height={112} pin={{ top: 1342, centerX: 0 }}>
          <sprite frame="force/20001" width={156} height={156} y={-20} />
        </mask>
        <label {...onPicture.title} size={46} with={localized('game.signIn')} pin={{ left: 30, top: 40 }} />
        <prefab is={GableDay} bind="bigCell" pin={{ top: 330, centerX: 0 }} />
        <grid bind="cellParent" columns={3} gap={0} lineGap={0} pin={{ top: 712, centerX: 0 }} />
        <sprite
          name="close"
          frame="UI/close"
          width={80}
          height={80}
          reach={10}
          onClick="closeClick"
          pin={{ right: 24, top: 42 }}
        />
      </node>
    </TallColumn>
  </node>,
);
