/** Jumps: the hero stands on its new cell at once, and acts again when its picture has landed there. */
import { Constant } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { JUMPTYPE } from '../../core/models/heroMgr';
import type { heroObject } from '../heroObject';
import { HEROSTATE } from '../vocabulary';

/** Frames between the landing and the next act */
const LANDING_TIME = 10;

export const jumps = methodsOf<heroObject>()({
  setTagAssassinToTarget(seconds: number): void {
    this.startJump(JUMPTYPE.arch, seconds, 0.5);
  },

  setMoveToTarget(seconds: number): void {
    this.startJump(JUMPTYPE.move, seconds);
  },

  setHeroBlinkToTarget(seconds: number): void {
    this.startJump(JUMPTYPE.blink, seconds, 0.2);
  },

  setHeroFlickerToTarget(seconds: number): void {
    if (this.startJump(JUMPTYPE.flicker, seconds)) this.getItemCom()?.setHeroActive(false);
  },

  setHeroFlashToTarget(seconds: number): void {
    this.startJump(JUMPTYPE.flash, seconds);
  },

  startJump(type: JUMPTYPE, seconds: number, delay = 0): boolean {
    if (!this.getIsAlive()) {
      const isLeap = type === JUMPTYPE.arch || type === JUMPTYPE.move;
      console.warn(isLeap ? '以死亡无法跳跃' : '以死亡无法瞬移');
      return false;
    }
    this.setJumpDelayTime(delay);
    this.setJumpTime(seconds);
    this.setJumpType(type);
    this.setHeroState(HEROSTATE.JUMP);
    return true;
  },

  setJumpDelayTime(seconds: number): void {
    this.jumpDelayFrame = Constant.PerSecondFrame * seconds + (this.getBattleMgr()?.getTotleCalTimes() ?? 0);
  },

  setJumpTime(seconds: number): void {
    this.jumpTime = seconds;
  },

  setJumpType(type: JUMPTYPE): void {
    this.jumpType = type;
  },

  /** The state of a hero in the air. A cast that the jump interrupted goes on afterwards. */
  jump(frame: number): void {
    if (frame >= this.jumpDelayFrame && !this.isJumping) {
      this.isJumping = true;
      this.setHeroItemjump();
    }
    if (frame >= this.jumpDelayFrame + Constant.PerSecondFrame * this.jumpTime + LANDING_TIME) {
      this.setHeroState(this.prepareHandle.length > 0 ? HEROSTATE.DOSKILL : HEROSTATE.RELEX);
      this.isJumping = false;
    }
  },

  setHeroItemjump(): void {
    this.updateCenter();
    this.getItemCom()?.jumpPosition(this.jumpTime / this.getBattleMgrSpeed(), this.jumpType, this.getHeroMovePos());
  },
});
