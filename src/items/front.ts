import type { HeroRecord } from '../core/records';
import type { Component, Node } from '../engine';
import { gameScene } from '../shell/gameScene';

/** What dialogs ask of the screens beneath them, each of its own kind, when they have changed something. */
type Beneath = Component & {
  refresh(): void;
  refreshRune(recount?: boolean): void;
  refreshRuneList(fromTop: boolean): void;
  refreshEquipList(fromTop: boolean): void;
  closeRuneDetial(): void;
  updateHeroFight(): void;
  refreshHeroList(keepsPlace: boolean): void;
  btnChooseSkill(tile?: Node, position?: string, isSilent?: boolean): void;
  refreshRuneProic(): void;
  refreshHeroEquip(): void;
  refreshHero(): void;
  addHero(hero: HeroRecord): void;
};

/** The dialog in front, where it is the one of this name. */
export const frontPanel = (name: string): Beneath | null =>
  gameScene.getNowPanel()?.getComponent<Beneath>(name) ?? null;

export const frontPage = (name: string): Beneath | null => gameScene.getNowPage()?.getComponent<Beneath>(name) ?? null;
