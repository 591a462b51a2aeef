/** What a hero passes on to its picture. Without one, as in a replay, nothing happens. */
import { methodsOf } from '../../core/methods';
import type { heroObject } from '../heroObject';
import type { DamageLabelData, HeroReactions, HeroView, Point } from '../view';

export const picture = methodsOf<heroObject>()({
  /** None in a battle that nobody watches. */
  getItemHero(): HeroView | null {
    return this.itemHero;
  },

  /** The picture is its own component. */
  getItemCom(): HeroView | null {
    return this.itemHero;
  },

  /** Gives the picture back. */
  heroRecover(): void {
    this.itemHero?.heroRecover();
    this.itemHero = null;
  },

  setHeroBeAttack({ actionName, fromVec }: { actionName: keyof HeroReactions; fromVec: Point }): void {
    if (this.getIsAlive()) this.getItemCom()?.[actionName](fromVec);
  },

  setHeroItemShow(delaySeconds: number): void {
    if (this.getIsAlive()) this.getItemCom()?.heroShow(delaySeconds);
  },

  setHeroItemOnlyShow(): void {
    if (this.getIsAlive()) this.getItemCom()?.heroOnlyShow();
  },

  setHeroGoBack(): void {
    this.getItemCom()?.goBackWithFloor();
  },

  /** A hidden or faded hero is seen again. */
  showFully(): void {
    this.getItemCom()?.setHeroActive(true);
    this.setHeroOpacity(255);
  },

  heroDead(): void {
    this.getItemCom()?.heroDead();
  },

  receiveLabelData(label: DamageLabelData): void {
    this.getItemCom()?.receiveLabelData(label);
  },

  receiveAttriEffect(attribute: string): void {
    this.getItemCom()?.receiveAttriEffect(attribute);
  },

  setHeroOpacity(alpha: number): void {
    this.getItemCom()?.setHeroOpacity(alpha);
  },

  setHeroIcon(frame: string): void {
    this.getItemCom()?.setHeroIcon(frame);
  },

  playSkillShot(sound: string, loop = false): void {
    this.getBattleMgr()?.playSkillShot(sound, loop);
  },
});
