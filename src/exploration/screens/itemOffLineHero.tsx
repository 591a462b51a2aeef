import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroLevelRow } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import type { HeroLevelExp } from '../../core/store/playerData';
import { Component, type Label, type Node, type ProgressBar, prefab, tween } from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { onSheet } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';

const LAST_ROW = 80;

interface Growth {
  /** How full the bar is at first, and at last */
  startRate: number;
  endRate: number;
  /** Levels that are crossed on the way */
  addLevel: number;
}

/** What experience does to a hero who takes so much space: it fills level after level, up to a breach. */
export function growthOf({ oldL, oriExp, addExp }: HeroLevelExp, space: number, levels: HeroLevelRow[]): Growth {
  const needOf = (row: number) => space * (levels[row]?.UpExp ?? 0) || 1;
  const isBreach = (row: number) => !!levels[row]?.BreachUp;
  const first = oldL - 1;
  let held = oriExp + addExp;
  const isStopped = isBreach(first) && held >= needOf(first);
  const startRate = oriExp / (needOf(first) + (isStopped ? addExp : 0));
  let row = first;
  while (row <= LAST_ROW && held >= needOf(row) && !isBreach(row)) {
    held -= needOf(row);
    row++;
  }
  return {
    startRate: startRate > 1 ? 0 : startRate,
    endRate: row > LAST_ROW ? 1 : Math.min(1, held / needOf(row)),
    addLevel: row - first,
  };
}

/** A hero, and how he has grown while the player was away. */
export class itemOffLineHero extends Component {
  headParent!: Node;
  nameLabel!: Label;
  expLabel!: Label;
  levelLabel!: Label;
  oldBar!: ProgressBar;
  addBar!: ProgressBar;
  private growth: Growth = { startRate: 0, endRate: 0, addLevel: 0 };

  init(heroData: HeroRecord | null | undefined, expData: HeroLevelExp): void {
    if (!heroData) return;
    const heroInof = heroMgr.getHeroRow(heroData);
    const head =
      this.headParent.children[0]?.getComponent(item_heroHeadUI) ?? takeCell(item_heroHeadUI, this.headParent);
    head.init(heroData, 'page_offLineExp');
    this.nameLabel.text = heroInof.Name;
    this.expLabel.text = `+${expData.addExp}`;
    this.levelLabel.text = '';
    this.growth = growthOf(expData, heroInof.Space, cfgMgr.getData('HeroLevels'));
    this.oldBar.value = this.addBar.value = this.growth.startRate;
  }

  /** The bar fills once for each level, and then as far as it goes. */
  begin(): void {
    const { endRate, addLevel } = this.growth;
    const filling = tween(this.addBar);
    for (let level = 1; level <= addLevel; level++) {
      filling.to(1, { value: 1 }).call(() => {
        this.oldBar.value = this.addBar.value = 0;
        this.levelLabel.text = `Lv +${level}`;
      });
    }
    filling
      .to(1, { value: endRate })
      .call(() => {
        if (endRate === 1) this.oldBar.value = 0;
      })
      .start();
  }
}

prefab(
  itemOffLineHero,
  <sprite frame="UI/sheet" width={680} height={180}>
    <node bind="headParent" x={-260} />
    <label bind="nameLabel" {...onSheet.name} align="left" pin={{ left: 168, top: 26 }} />
    <label bind="levelLabel" size={30} bold color="#4C8A2B" align="right" pin={{ right: 30, top: 26 }} />
    <sprite frame="UI/track" width={480} height={34} x={74} y={-14}>
      <progress bind="addBar" bar="UI/fillGreen" width={476} height={28} />
      <progress bind="oldBar" bar="UI/fillBlue" width={476} height={28} />
    </sprite>
    <label bind="expLabel" {...onSheet.heading} align="right" pin={{ right: 30, bottom: 16 }} />
  </sprite>,
);
