/** The icons of a hero's three skills, and what a tap on one tells. */

import type { HeroRow } from '../core/models/heroRows';
import type { Sprite } from '../engine';
import { languageMgr } from '../i18n/languageMgr';
import { gameScene } from '../shell/gameScene';
import { type SkillPos, skillOf, skillPositions } from './skillTexts';

export function showSkillIcons(icons: Sprite[], hero: HeroRow): void {
  skillPositions.forEach((position, i) => {
    icons[i]!.frame = `skill/${skillOf(hero, position).GSID}`;
  });
}

/** Opens the dialog that tells what a skill does at a level. */
export function openSkill(hero: HeroRow, position: SkillPos, skillLevel: number): void {
  const type = languageMgr.getManyStateInfo('public', 'labelType')[position];
  gameScene.openPanel('panel_skillInfo', { type, skillLevel, skillInfo: skillOf(hero, position) });
}
