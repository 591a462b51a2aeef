/** The pools to draw from: a carousel of posters, and what one with better chances promises. */

import { cfgMgr } from '../../core/cfgMgr';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { UpPool } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { ClickSound } from '../../widgets/textButton';
import type { page_recruit } from '../screens/page_recruit';

/** What draws are asked with while no pool can be chosen */
export const ANY_POOL = { choosePoolType: 'comond', choosePoolID: '123456' };
const NORMAL = 'comond';

const CENTRE = 0;
const LEFT = 1;
const RIGHT = 2;
const places = [
  { x: 0, scale: 1 },
  { x: -90, scale: 0.9 },
  { x: 90, scale: 0.9 },
];
const MOVE = 0.3;
/** How long a page fades in */
const FADE = 0.3;
/** So near to the middle a card comes to the front */
const NEAR = 50;

export const pools = methodsOf<page_recruit>()({
  /** Puts up the posters: the pool that always stands, in the middle, and those of this week. */
  initDrawPool1(): void {
    Object.assign(this, ANY_POOL, { choosePoolIndex: 0 });
    const { UPRecords } = dataMgr.getHotelDrawHeroes();
    const { nor } = heroMgr.settings.UPDrawHeroes.Settings;
    this.pools = UPRecords ? [{ ...nor, upHeroes: [] }, ...findUpPools()] : [];
    this.background.frame = `UI/${nor.bg}`;
    this.poolArrows.active = this.pools.length > 1;
    this.poolCards.forEach((card, i) => {
      const { x, scale } = places[placeOf(i, 0, this.pools.length)]!;
      stopTweens(card.node);
      Object.assign(card.node, { x, scale, opacity: i === 0 ? 255 : 0 });
      // The others would show through the first while the page fades in.
      if (i > 0) tween(card.node).delay(FADE).to(0.2, { opacity: 255 }).start();
      card.show(this.pools[i]);
      card.onDetail = () => this.clickPoolDetail(this.pools[i]!);
    });
    // The first stands in front of all others, the last behind them.
    for (const i of [1, 0]) this.poolCards[i]!.node.siblingIndex = 99;
    this.refreshPoolInfo();
  },

  leftPool(): void {
    this.turnPools(this.pools.length === 3 ? this.choosePoolIndex + 1 : 0);
  },

  rightPool(): void {
    this.turnPools(this.pools.length === 3 ? this.choosePoolIndex + 2 : 1);
  },

  turnPools(turn: number): void {
    if (!this.clickEnable) return;
    this.choosePoolIndex = turn % this.pools.length;
    this.pools.forEach((_pool, i) => this.movePool(i));
  },

  /** Moves a card to where it stands at the carousel's present turn. */
  movePool(index: number): void {
    const { node } = this.poolCards[index]!;
    const place = placeOf(index, this.choosePoolIndex, this.pools.length);
    const { x, scale } = places[place]!;
    stopTweens(node);
    node.opacity = 255;
    const reach = this.pools.length === 3 ? NEAR : Number.POSITIVE_INFINITY;
    const onUpdate = () => {
      if (place === CENTRE && Math.abs(node.x) <= reach) node.siblingIndex = 99;
    };
    const move = tween(node).to(MOVE, { x, scaleX: scale, scaleY: scale }, { easing: 'smooth', onUpdate });
    if (place === CENTRE) move.call(() => this.refreshPoolInfo());
    move.start();
  },

  /** The pool in the middle is the one that is drawn from. */
  refreshPoolInfo(): void {
    const pool = this.pools[this.choosePoolIndex];
    this.curPool.text = pool?.name ?? '';
    if (!pool) return;
    this.choosePoolType = pool.type;
    this.choosePoolID = pool.type === NORMAL ? '' : pool.upHeroes.join('');
  },

  clickPoolDetail(pool: UpPool): void {
    this.poolDetail.active = true;
    this.detailTitle.text = pool.name;
    fill(this.detailHeroes, PoolHero, pool.upHeroes, (cell, id) => cell.show(id));
    this.detailRule.text = drawRules();
  },

  closePoolDetail(): void {
    this.poolDetail.active = false;
  },
});

/** How draws work, and how often favoured heroes come. */
export function drawRules(): string {
  const { UPChance } = heroMgr.settings.NewUPDrawHeroes.Settings;
  return cfgMgr.getData('rule').page_recruit!.Rule.replace('UPChance', `${Math.floor(UPChance / 10)}%`);
}

/** The rate-up pools that the server names, as far as the tables know them. */
function findUpPools(): UpPool[] {
  const { UPRecords } = dataMgr.getHotelDrawHeroes();
  return (['UP_1', 'UP_2'] as const).flatMap((name) => {
    const { ID, index } = UPRecords?.[name] ?? {};
    const row = heroMgr.settings.NewUPDrawHeroes.Settings[name][index!];
    return ID && row?.upHeroes.join('') === ID ? row : [];
  });
}

/** Three go round; of two one waits at the side from which it came. */
function placeOf(index: number, turn: number, count: number): number {
  if (count === 3) return (index - turn + 3) % 3;
  return index === turn ? CENTRE : index > turn ? RIGHT : LEFT;
}

/** A pool's poster. */
export class PoolCard extends Component {
  picture!: Sprite;
  title!: Label;
  time!: Label;
  rate!: Label;
  detail!: Node;
  onDetail = (): void => {};

  show(pool?: UpPool): void {
    this.node.active = !!pool;
    if (!pool) return;
    const { pic, name, upHeroes } = pool;
    const [isBetter, isNormal] = languageMgr.getManyStateInfo('page_recruit', 'rate');
    const isUp = upHeroes.length > 0;
    this.picture.frame = `UI/${pic}`;
    this.title.text = name;
    this.detail.active = this.time.node.active = isUp;
    this.time.text = toolMgr.getWeekRange();
    this.rate.text = isUp ? `${upHeroes.map(nameOf).join('、')} ${isBetter}` : ` ${isNormal}`;
  }
}

const nameOf = (id: string): string => cfgMgr.getHeroesInofById(id).Name;

/** A hero whom the pool favours. */
class PoolHero extends Component {
  head!: Sprite;
  nameLabel!: Label;

  show(id: string): void {
    this.head.frame = `hero/head${id}`;
    this.nameLabel.text = nameOf(id);
  }
}

prefab(
  PoolHero,
  <column gap={6} width={180}>
    <sprite bind="head" width={120} height={120} />
    <label bind="nameLabel" {...onSheet.text} width={176} height={36} overflow="shrink" />
  </column>,
);

const WIDTH = 616;
const onPoster = { color: colors.cream, width: WIDTH - 60, overflow: 'shrink' } as const;

prefab(
  PoolCard,
  <node width={WIDTH} height={500}>
    <sprite bind="picture" width={WIDTH} height={440} y={34} />
    <sprite frame="UI/panelDark" width={WIDTH} height={84} y={-206} />
    <column y={-206}>
      <label bind="rate" {...onPoster} size={28} bold height={38} />
      <label bind="time" {...onPoster} size={21} color={colors.gold} height={28} />
    </column>
    <sprite frame="UI/frameThin" width={WIDTH + 20} height={520} />
    <Ribbon text="" bindLabel="title" height={74} y={240} />
    <button
      bindNode="detail"
      frame="UI/question"
      reach={18}
      onClick="onDetail"
      with={ClickSound}
      pin={{ right: 68, bottom: 104 }}
    />
  </node>,
);

/** What the poster's question mark tells */
export const PoolDetail = () => (
  <node bind="poolDetail" pin="fill" active={false}>
    <Shade onClick="closePoolDetail" />
    <Parchment title="" bindTitle="detailTitle" width={640} height={700} onClose="closePoolDetail">
      <label {...onSheet.heading} with={localized('page_recruit.poolDetailName')} pin={{ top: 118, centerX: 0 }} />
      <row bind="detailHeroes" gap={20} pin={{ top: 172, centerX: 0 }} />
      <label {...onSheet.text} with={localized('page_recruit.upRateName')} pin={{ top: 358, centerX: 0 }} />
      <sprite frame="UI/divider" pin={{ left: 60, right: 60, top: 408 }} />
      <Message
        bind="detailRule"
        size={25}
        lineHeight={38}
        align="left"
        width={530}
        height={240}
        pin={{ top: 424, centerX: 0 }}
      />
    </Parchment>
  </node>
);
