import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { isCaught, isNet, tiersOf } from '../../core/store/catchSlots';
import { dataMgr } from '../../core/store/dataMgr';
import type { CaughtHero, IdleRecord } from '../../core/store/playerData';
import { Component, type Node, prefab, type Sprite } from '../../engine';
import { Climb } from './netMoves';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.preSaveHero': CatchSlot;
  }
}

/** A catch slot, and the hero in it, if there is one. */
export interface CatchSlot {
  item: NonNullable<IdleRecord['catchHeroes']>[number] | undefined;
  index: number;
  idleHero?: CaughtHero;
}

const tierQualities: Record<number, string> = { 2: 'SR', 3: 'SSR' };

/** A place for a hero: one who roams an area, or one of the five for those whom nets catch. */
export class item_offlineheroUI extends Component {
  background!: Sprite;
  quilityIcon!: Sprite;
  heroIcon!: Sprite;
  catchTalent!: Node;
  inCatch!: Node;
  add!: Node;
  ropes!: Node;

  state = '';
  data: { heroID: number | string } | CatchSlot | null = null;
  isCatchUnLock = false;

  override onLoad(): void {
    this.node.onTouch({
      start: (touch) => {
        if (this.state === 'preSaveHero') this.touchSlot();
        else touch.pass();
      },
      move: (touch) => touch.pass(),
      end: (touch) => touch.pass(),
    });
  }

  init(data: { heroID: number | string } | CatchSlot, state = ''): void {
    this.data = data;
    this.state = state;
    for (const mark of [this.catchTalent, this.inCatch, this.add, this.ropes]) mark.active = false;
    this.heroIcon.frame = this.quilityIcon.frame = null;
    if ('heroID' in data) {
      this.background.frame = 'UI/GJL_09';
      this.showHero(data.heroID);
    } else this.showSlot(data);
  }

  private showHero(id: number | string): void {
    const { GSID, Quality } = cfgMgr.getHeroesInofById(id);
    this.heroIcon.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.quilityIcon.frame = `UI/shop${Quality}`;
  }

  private showSlot(slot: CatchSlot): void {
    const { item, index } = slot;
    this.isCatchUnLock = true;
    if (isCaught(item)) {
      slot.idleHero = item;
      this.background.frame = 'UI/GJL_09';
      this.showHero(item.heroData.b[heroMgr.getDataDes().ID]);
      this.ropes.active = true;
    } else if (isNet(item)) {
      const [heroTier, talentTier] = tiersOf(item.type);
      const quality = tierQualities[heroTier];
      this.background.frame = 'UI/GJL_10';
      this.quilityIcon.frame = quality ? `UI/shop${quality}` : null;
      this.inCatch.active = true;
      this.catchTalent.active = talentTier > 1;
      this.catchTalent.color = Constant.talentColor[talentTier] ?? '#FFFFFF';
    } else {
      const { catchSells } = cfgMgr.getData('IdleSetting').CatchHero.Settings;
      this.isCatchUnLock = dataMgr.getPropNumById(Constant.MAIN_PROGRESS) >= catchSells[index]!;
      this.background.frame = this.isCatchUnLock ? 'UI/GJL_03' : 'UI/GJL_12';
      this.add.active = this.isCatchUnLock;
    }
  }

  private touchSlot(): void {
    if (this.isCatchUnLock) {
      eventMgr.dispatchEvent(EventType.ClickTroopHero, 'preSaveHero', this.data as CatchSlot);
      return;
    }
    notice('请继续推进您的冒险进度以解锁更多捕捉栏位');
    notice('【所有主线章节进度均视作有效冒险进度】');
  }
}

prefab(
  item_offlineheroUI,
  <sprite bind="background" width={132} height={148}>
    <sprite bind="quilityIcon" width={116} height={130} y={1} />
    <sprite bind="heroIcon" scale={0.24} y={4} />
    <sprite bindNode="ropes" frame="UI/ropes" y={-36} />
    <node bind="inCatch">
      <sprite frame="UI/web" scale={0.92} />
      <sprite frame="UI/spider" scale={0.5} y={-8} with={Climb} />
    </node>
    <sprite bindNode="catchTalent" frame="UI/netFlag" x={40} y={52} scale={1.2} />
    <sprite bindNode="add" frame="UI/plus" scale={1.4} />
  </sprite>,
);
