/** What a hero does when its turn comes: gauges fill, controls take hold, and its state takes its next step. */
import { methodsOf } from '../../core/methods';
import type { heroObject } from '../heroObject';
import { ACTIONMAX, BATTLE_SPEED, HEROSTATE, SUBGROUPNUM } from '../vocabulary';

/** Pixels per frame */
const WALK_SPEED = 4;
const FLEE_SPEED = 8;
/** Frames that a feared hero without a way out stands still, and that a revived one takes to rise */
const CORNERED_TIME = 60;
export const RISE_TIME = 180;
const NOTHING = Object.freeze({});

const acts: Record<HEROSTATE, (hero: heroObject, frame: number) => void> = {
  [HEROSTATE.RELEX]: (hero, frame) => hero.startSkill(frame),
  [HEROSTATE.WALKING](hero) {
    if (hero.imprison) hero.setHeroState(HEROSTATE.RELEX);
    else hero.walk(WALK_SPEED * SUBGROUPNUM);
  },
  [HEROSTATE.FEARWALKING]: (hero) => hero.walk(FLEE_SPEED * SUBGROUPNUM),
  [HEROSTATE.DOSKILL]: (hero, frame) => hero.castSkill(frame),
  [HEROSTATE.CONTROLLED]: (hero) => hero.beControlled(),
  [HEROSTATE.JUMP]: (hero, frame) => hero.jump(frame),
  [HEROSTATE.DEAD]: (hero) => hero.lieDead(),
  [HEROSTATE.RESURRECTING]: (hero) => hero.rise(),
  [HEROSTATE.COLLECTRD]() {},
};

export const frameUpdate = methodsOf<heroObject>()({
  /** Runs at every third frame, so all that grows or counts down by the frame moves three times as far. */
  doHeroUpdate(frame: number): void {
    if (!this.getBattleMgr() || this.heroState === HEROSTATE.COLLECTRD) return;
    this.countFrame = Math.max(0, this.countFrame - SUBGROUPNUM);
    if (this.heroState !== HEROSTATE.DEAD) this.buffMaster.calBuffOnEvent('onTimeGoes', NOTHING);
    this.fillGauges();
    this.stateMachine();
    this.doState(frame);
  },

  /** Each gauge stops once it holds two actions. */
  fillGauges(): void {
    if (this.heroState === HEROSTATE.DEAD || this.heroState === HEROSTATE.RESURRECTING) return;
    const attris = this.battleAttris;
    if (attris.actionValue < 2 * ACTIONMAX && attris.SPD > 0 && !this.dizzy) {
      attris.actionValue += attris.SPD * SUBGROUPNUM;
    }
    if (attris.EV < 2 * attris.ESCost && attris.ER > 0 && !this.banEnergy && !this.frezze) {
      attris.EV += attris.ER * SUBGROUPNUM;
      this.setEnergy();
    }
  },

  /** A hero that jumps, flees or rises finishes that first. */
  stateMachine(): void {
    const isHeld = this.dizzy || this.frezze || this.isfear;
    switch (this.heroState) {
      case HEROSTATE.RELEX:
      case HEROSTATE.WALKING:
      case HEROSTATE.DOSKILL:
        if (isHeld) this.setHeroState(HEROSTATE.CONTROLLED);
        break;
      case HEROSTATE.CONTROLLED:
        if (!isHeld) this.setHeroState(HEROSTATE.RELEX);
    }
  },

  doState(frame: number): void {
    const act = acts[this.heroState];
    if (act) act(this, frame);
    else console.error('unKnow State');
  },

  /** A cast under way is lost, and not paid back. A feared hero flees cell by cell. */
  beControlled(): void {
    if (this.prepareHandle.length > 0) this.prepareHandle = [];
    if (this.heroBehaviorHandle.length > 0) this.heroBehaviorHandle = [];
    if (this.walkPath.length > 0) this.walkPath = [];
    if (!this.isfear) return;
    if (this.param.isfearFindPathCD! > 0) {
      this.param.isfearFindPathCD! -= SUBGROUPNUM;
      return;
    }
    this.param.isfearFindPathCD = 0;
    const direction = this.findWalkDirection();
    if (direction) {
      this.walkDirection = direction;
      this.walkDis = 0;
      this.setHeroState(HEROSTATE.FEARWALKING);
    } else {
      this.param.isfearFindPathCD = CORNERED_TIME;
    }
  },

  rise(): void {
    this.param.RESURRECTING = (this.param.RESURRECTING ?? RISE_TIME) - SUBGROUPNUM;
    if (this.param.RESURRECTING <= 0) this.setHeroRaiseState();
  },

  // States

  /** The dead are only ever collected, and the collected stay so. */
  setHeroState(state: HEROSTATE): void {
    if (this.heroState === HEROSTATE.COLLECTRD) return;
    if (this.heroState === HEROSTATE.DEAD && state !== HEROSTATE.COLLECTRD) return;
    this.heroState = state;
  },

  setHeroRaiseState(): void {
    this.heroState = HEROSTATE.RELEX;
  },

  setHeroIntoRaiseState(): void {
    this.heroState = HEROSTATE.RESURRECTING;
  },

  getIsAlive(): boolean {
    return (
      this.heroState !== HEROSTATE.DEAD &&
      this.heroState !== HEROSTATE.COLLECTRD &&
      this.heroState !== HEROSTATE.RESURRECTING
    );
  },

  getIsDead(): boolean {
    return this.heroState === HEROSTATE.DEAD;
  },

  getIsRESURRECTING(): boolean {
    return this.heroState === HEROSTATE.RESURRECTING;
  },

  // Gauges

  judgeEV(): boolean {
    return this.battleAttris.EV >= this.battleAttris.ESCost;
  },

  judgeActionValue(): boolean {
    return this.battleAttris.actionValue >= ACTIONMAX;
  },

  /** Whole percent */
  getHeroEnergyRate(): number {
    return Math.round((this.battleAttris.EV / this.battleAttris.ESCost) * 100);
  },

  /** Shows the energy. */
  setEnergy(): void {
    if (this.heroState === HEROSTATE.DEAD || this.heroState === HEROSTATE.COLLECTRD) return;
    this.getItemCom()?.setEnergy(this.getHeroEnergyRate() / 100);
  },

  /** Counts one more hit; answers whether it is an n-th one. */
  setAccNum(n: number): boolean {
    this.param.accTiems = (this.param.accTiems ?? 0) + 1;
    return this.param.accTiems % n === 0;
  },

  getBattleMgrSpeed(): BATTLE_SPEED {
    return this.getBattleMgr()?.getSpeed() ?? BATTLE_SPEED.ONE_LEVEL;
  },
});
