/** A buff: one configuration row at work on one hero. What it does is up to the handler that its row names. */
import type { battleMgr } from '../battle/battleMgr';
import { attackFor } from '../battle/damage';
import type { heroObject } from '../battle/heroObject';
import { scaled } from '../battle/skillPicture';
import type { EffectView } from '../battle/view';
import type { buffMaster, Sums } from './buffMaster';
import { BUFFTYPE, type BuffApplication, type BuffRow, type providerType } from './buffRow';
import type { RoutedEvent } from './events';
import type { BuffHandler, BuffReaction } from './handler';
import { handlers } from './handlers';
import { BuffParam, newTimer, type Timer } from './timers';

/** Frames that a buff given for a time lasts at least. */
const shortestTime = 30;
const defaultMaxLayer = 6;

/** What one hero has given to a buff that keeps its sources apart. */
interface BuffSource {
  obj: heroObject | null;
  param: BuffApplication;
}

export class buffObject {
  private static readonly buffPool: buffObject[] = [];
  /** Buffs deleted while events still run, which may hold on to them */
  private static readonly leaving: buffObject[] = [];
  private static eventsUnderWay = 0;

  buffMaster!: buffMaster;
  buffID!: number | string;
  buffType = BUFFTYPE.STATIC;
  buffLayer = 0;
  /** Of `VALUE` and `UPDATE` rows: one entry for each source, in the order in which they came */
  buffValues: BuffSource[] = [];
  buffAttri: Sums = {};
  /** As whose it was last sent */
  private attrisProvider: providerType | undefined;
  buffAttriResist: Sums = {};
  buffData!: BuffRow;
  /** The handler's own record, kept when the row is added again; the info dialog shows its numbers */
  param: Record<string, any> = {};
  timer!: Timer;
  /** The hero that gave the buff, and the one that has it */
  buffFrom!: heroObject;
  selfHero!: heroObject;
  battleMgrObj!: battleMgr;
  itemEffect: EffectView | undefined;
  effectData: BuffRow['EffectData'];
  private handler!: BuffHandler;
  /** Frames its applier gave it, or 0 */
  setTotalTime = 0;
  delCallBack: (() => void) | undefined;
  /** Deleted: out of its container and without a source, while handlers under way may still read it */
  isGone = false;

  static getBuffObject(): buffObject {
    return buffObject.buffPool.pop() ?? new buffObject();
  }

  static collectBuffObject(buff: buffObject): void {
    buff.battleMgrObj = undefined!;
    buffObject.buffPool.push(buff);
  }

  /** Between this and `leave` no deleted buff is used again. */
  static enter(): void {
    buffObject.eventsUnderWay++;
  }

  static leave(): void {
    if (--buffObject.eventsUnderWay > 0) return;
    for (let buff = buffObject.leaving.pop(); buff; buff = buffObject.leaving.pop()) buffObject.collectBuffObject(buff);
  }

  initBuff(owner: heroObject, row: BuffRow, from: heroObject | null): void {
    this.battleMgrObj = owner.getBattleMgr()!;
    this.selfHero = owner;
    this.buffMaster = owner.getBuffMaster();
    this.setTotalTime = 0;
    this.buffID = row.GSID;
    this.buffType = BUFFTYPE[row.Type ?? 'STATIC'];
    this.buffData = row;
    this.buffFrom = from ?? owner;
    this.timer = newTimer();
    this.param = new BuffParam(this.timer);
    this.buffValues = [];
    this.buffAttri = {};
    this.attrisProvider = undefined;
    this.buffAttriResist = {};
    this.buffLayer = 0;
    this.itemEffect = undefined;
    this.delCallBack = undefined;
    this.isGone = false;

    this.limitTotalTime();
    this.initBUffLayer(row, from);
    this.effectData = row.EffectData;
    this.takeHandler(row);
    this.handler.initBuff?.(this);
    if (this.isGone) return;
    this.addBuffEffect(owner, 'always', true);
    this.addBuffEffect(owner, 'passive', true);
  }

  private takeHandler({ GSID, Handle }: BuffRow): void {
    if (!handlers[Handle]) console.error(`Buff ${GSID} has no handler: ${Handle}`);
    this.handler = handlers[Handle] ?? {};
  }

  private limitTotalTime(): void {
    const { param, GSID } = this.buffData;
    if (!param?.totalTime) return;
    if (param.totalTime < shortestTime) {
      console.warn(`Buff ${GSID} would last ${param.totalTime} frames: raised to ${shortestTime}`);
      param.totalTime = shortestTime;
    }
    this.setTotalTime = param.totalTime;
  }

  /** The row was added again: stacks it, then the handler begins anew. */
  receiveBuffData(owner: heroObject, row: BuffRow, from: heroObject | null): void {
    this.addBUff(owner, row, from);
    this.handler.initBuff?.(this);
  }

  /** What its handler does at an event of the battle. */
  reactionTo(event: RoutedEvent): BuffReaction | undefined {
    return this.handler[event];
  }

  /** Lets it act at an event. Events come by the hundred thousand: the container has looked up the reaction before. */
  calBuff(event: RoutedEvent, args: any, react = this.reactionTo(event)): void {
    react?.(this, args);
  }

  /** Its end runs first; then it leaves the container with all that it gave. */
  delSelf(): void {
    if (this.isGone) return;
    this.delCallBack?.();
    this.buffMaster.deleteBuff(this);
    this.delCallBack = undefined;
    this.recoverSelf();
  }

  recoverSelf(): void {
    if (this.isGone) return;
    this.isGone = true;
    this.itemEffect?.effectOver();
    this.itemEffect = undefined;
    if (buffObject.eventsUnderWay > 0) buffObject.leaving.push(this);
    else buffObject.collectBuffObject(this);
  }

  // Stacking

  private initBUffLayer(row: BuffRow, from: heroObject | null): void {
    const { AddType, param } = row;
    if (AddType === 'VALUE' || AddType === 'UPDATE') this.buffValues.push({ obj: from, param: param ?? {} });
    else if (AddType === 'LAYER') this.buffLayer = this.layerStep();
  }

  private layerStep(): number {
    return this.buffData.param?.buffData?.layer || 1;
  }

  private addBUff(owner: heroObject, row: BuffRow, from: heroObject | null): void {
    switch (row.AddType) {
      case 'NONE':
        return;
      case 'VALUE':
      case 'UPDATE':
        this.addSource(row.AddType, row.param ?? {}, from);
        this.restartTime();
        return;
      case 'LAYER':
        this.addLayers();
        return;
      case 'REFRESH':
        this.buffFrom = from ?? owner;
        this.buffData = row;
        this.restartTime();
        return;
      default:
        // The row may be the configuration's own: the record goes into a copy.
        this.buffData = { ...this.buffData, param: row.param };
    }
  }

  private restartTime(): void {
    this.timer.buffDuringTime = 0;
    const totalTime = this.buffData.param?.totalTime;
    if (totalTime) this.setTotalTime = this.timer.buffTotalTimes = totalTime;
  }

  private addLayers(): void {
    if (!this.buffData.Value?.maxLayer) {
      console.error(`Buff ${this.buffID} has no maxLayer: ${defaultMaxLayer} holds`);
      this.buffData = { ...this.buffData, Value: { ...this.buffData.Value, maxLayer: defaultMaxLayer } };
    }
    this.buffLayer = Math.min(this.buffLayer + this.layerStep(), this.buffData.Value!.maxLayer);
  }

  /** A source that gives again changes what it gave before: `VALUE` adds to it, `UPDATE` replaces it. */
  private addSource(how: 'VALUE' | 'UPDATE', given: BuffApplication, from: heroObject | null): void {
    const before = this.buffValues.find((source) => source.obj === from)?.param;
    if (!before) {
      this.buffValues.push({ obj: from, param: given });
      return;
    }
    const isSum = how === 'VALUE';
    before.damage = merged(before.damage, given.damage, isSum);
    before.attri = isSum ? merged(before.attri, given.attri, isSum) : (given.attri ?? before.attri);
  }

  // Attributes

  /** Sets what the buff adds to an attribute of its hero from the next sending on, and the number that is shown. */
  setBuffAttri(name: string, value: number): void {
    if (this.buffAttri[name] !== value || value === undefined) this.buffMaster.isSummedUp = false;
    this.buffAttri[name] = value;
    this.param[name] = Math.ceil(Math.abs(value)) || '';
  }

  /** Most buffs send the same again and again: then there is nothing to sum up. */
  sendBuffAttri(provider: providerType): void {
    if (this.isGone) return;
    if (this.attrisProvider === provider && this.buffMaster.isSummedUp) {
      this.selfHero.getBattleAttris();
      return;
    }
    this.attrisProvider = provider;
    this.buffMaster.setBuffsAttris(provider, this.buffID, this.buffAttri);
  }

  setBuffAttriResist(name: string, value: number): void {
    this.buffAttriResist[name] = value;
  }

  sendBuffAttriResist(provider: providerType): void {
    if (!this.isGone) this.buffMaster.setBuffsAttrisResist(provider, this.buffID, this.buffAttriResist);
  }

  /** The attribute of its hero by which damage of a kind grows. */
  getAddtion(kind: string): number {
    const attack = attackFor(kind);
    return attack ? this.selfHero.getBattleAttris()[attack] : 1;
  }

  // The picture

  /** Shows an effect of the row on a hero, once or for as long as the buff lasts. */
  addBuffEffect(hero: heroObject, kind: string, keep: boolean, scale = 1, speed = 1): void {
    const body = hero.getItemCom();
    const effect = this.effectData?.[kind];
    if (!body || !effect?.sp || !effect.anim) return;
    const isOnField = effect.target === 'selfArea';
    const place = isOnField ? hero.getHeroCanterVec() : { x: 0, y: 0 };
    const [dx, dy] = effect.offset ?? [0, 0];
    const shown = this.battleMgrObj.getView()?.showEffect({
      sp: effect.sp,
      anim: effect.anim,
      on: isOnField ? 'battle' : body,
      loop: effect.loop,
      position: { x: place.x + dx, y: place.y + dy },
      direction: effect.direc && { x: effect.direc[0], y: effect.direc[1] },
      scale: scaled(effect.scale, scale),
      speed: effect.speed ?? speed,
      delay: effect.delay,
      lasts: keep ? undefined : 1000,
    });
    if (!keep) return;
    this.itemEffect?.effectRecover();
    this.itemEffect = shown;
  }

  // Numbers that handlers read

  /** Of the row. */
  get rowValue(): Record<string, number> {
    return this.buffData.Value ?? {};
  }

  /** Of rows of talents and equipment, and of gifts. */
  get rowSkill(): Record<string, any> {
    return this.buffData.Skill ?? {};
  }

  /** Of a bond at the level that its team has reached; a few bonds work without any. */
  get rowEffect(): Record<string, number> {
    return this.buffData.Effect ?? {};
  }

  /** What the giver of the buff said along with it: numbers of its own row, changes of attributes, and more. */
  get given(): BuffApplication {
    return this.buffData.param ?? {};
  }

  get givenValue(): Record<string, number> {
    return this.given.Value ?? {};
  }

  get givenAttri(): Record<string, number> {
    return this.given.attri ?? {};
  }

  // What others read

  getData(): BuffRow {
    return this.buffData;
  }

  getID(): number | string {
    return this.buffID;
  }

  getType(): BUFFTYPE {
    return this.buffType;
  }

  getLayer(): number {
    return this.buffLayer;
  }

  /** The hero that gave the buff; nobody once the buff is deleted. */
  getFrom(): heroObject | null {
    return this.isGone ? null : this.buffFrom;
  }

  getBuffOnwer(): heroObject {
    return this.selfHero;
  }

  getParam(): Record<string, any> {
    return this.param;
  }

  getBuffVilues(): BuffSource[] {
    return this.buffValues;
  }

  /** Frames left; not a number for a buff that keeps no time. */
  getBuffLastTimes(): number {
    return this.timer.buffTotalTimes - this.timer.buffDuringTime;
  }
}

/** Only names that are there already take part. A new record, since whoever gave the first may still hold it. */
function merged<S extends Sums | null | undefined>(before: S, given: Sums | null | undefined, isSum: boolean): S {
  if (!before || !given) return before;
  const both = { ...before };
  for (const name of Object.keys(given)) {
    if (typeof both[name] === 'number') both[name] = isSum ? both[name] + given[name] : given[name];
  }
  return both;
}
