import { managers } from '../../core/managers';
import { prefab } from '../../engine';
import { item_talent, TalentChip } from '../../talents/screens/item_talent';

/** A talent in the hero's dialogs, where a tap on it makes no sound. */
export class item_HeroTalent extends item_talent {
  override clickTalent(): void {
    managers.gameScene.openPanel('panel_heroTalentIntro', { talentInof: this.talentInof });
  }
}

prefab(item_HeroTalent, <TalentChip />);
