import type { HeroRecord } from '../../core/records';
import { type Node, prefab } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { fill } from '../../widgets/cells';
import { item_talent, TalentChip } from './item_talent';

/** A talent in the hero's dialogs, where a tap on it makes no sound. */
export class item_HeroTalent extends item_talent {
  override clickTalent(): void {
    gameScene.openPanel('panel_heroTalentIntro', { talentInof: this.talentInof });
  }
}

/** The talents of a hero, without the places that are empty. */
export const talentsOf = ({ t }: HeroRecord): number[] => t.filter((talent) => talent !== null);

/** Fills a row with all talents of a hero. */
export const showHeroTalents = (row: Node, hero: HeroRecord): item_HeroTalent[] =>
  fill(row, item_HeroTalent, talentsOf(hero), (cell, talent) => cell.init(talent));

prefab(item_HeroTalent, <TalentChip />);
