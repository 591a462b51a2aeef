import { managers } from '../core/managers';
import type { HeroRow } from '../core/models/heroRows';
import { languageMgr } from '../i18n/languageMgr';
import { type SkillPos, skillOf } from './skillTexts';

/** Opens the dialog that tells what one of a hero's skills does at a level. */
export function openSkill(hero: HeroRow, position: SkillPos, skillLevel: number): void {
  const type = languageMgr.getManyStateInfo('public', 'labelType')[position];
  managers.gameScene.openPanel('panel_skillInfo', { type, skillLevel, skillInfo: skillOf(hero, position) });
}
