/** The moments of a battle at which buffs act, and what each of them tells. */
import type { calObject } from '../battle/calObject';
import type { HeroAttris, heroObject } from '../battle/heroObject';
import type { Hit } from '../battle/hit';
import type { Cell } from '../battle/vocabulary';
import type { Timer } from './timers';

/** A row lists the events that it acts on by these texts. `initBuff` is never listed: each buff tells it to itself. */
export const BUFFEVENTS = {
  initHero: 'initHero',
  beforeBattle: 'beforeBattle',
  startBattle: 'startBattle',
  onDoSkill: 'onDoSkill',
  onPeopleDead: 'onPeopleDead',
  onTimeGoes: 'onTimeGoes',
  onBeHurt: 'onBeHurt',
  onAfterHurt: 'onAfterHurt',
  onKillHero: 'onKillHero',
  onDead: 'onDead',
  onAfterCal: 'onAfterCal',
  onBeforeCal: 'onBeforeCal',
  initBuff: ' initBuff',
  onBeforeSkill: 'onBeforeSkill',
  onAddShield: 'onAddShield',
  onOtherDoSkill: 'onOtherDoSkill',
  onBeHurting: 'onBeHurting',
  beforeSummoning: 'beforeSummoning',
  beforeControl: 'beforeControl',
  onbeCritical: 'onbeCritical',
  onDeadly: 'onDeadly',
  onCollect: 'onCollect',
  onGetAttris: 'onGetAttris',
  onCalFixValue: 'onCalFixValue',
  afterBattleWin: 'afterBattleWin',
} as const;
export type BUFFEVENTS = (typeof BUFFEVENTS)[keyof typeof BUFFEVENTS];

/** The events that reach a hero's buffs through its container. */
export type RoutedEvent = Exclude<BUFFEVENTS, typeof BUFFEVENTS.initBuff>;

/** What the raiser of an event hands to the buffs; records may be changed by them. */
export interface BuffEventArgs {
  initHero: { heroObject: heroObject };
  beforeBattle: { heroObject: heroObject };
  startBattle: { heroObject: heroObject };
  /** On a wave's end, to the heroes that won it */
  afterBattleWin: { heroObject: heroObject };
  onTimeGoes: object;

  onBeforeSkill: { heroObject: heroObject };
  onDoSkill: { heroObject: heroObject; targets: heroObject[] | Cell[] };
  /** `heroObject` is the caster */
  onOtherDoSkill: { heroObject: heroObject; targets: heroObject[] | Cell[] };

  onBeforeCal: { calObject: calObject };
  onBeHurt: { calObject: Hit };
  onbeCritical: { calObject: calObject };
  /** The amount that a handler leaves in `tempCalDamage` is used */
  onCalFixValue: { calObject: calObject; tempCalDamage: Record<string, number> };
  /** Damage kind, and the change to come: negative for damage, or a text such as "Miss" */
  onBeHurting: { calObject: Hit; damage: [kind: string, change: number | string] };
  /** `value` is the change as applied; `isHurt`, whether damage was asked for */
  onAfterHurt: { calObject?: Hit | null; value: number | string; isHurt: boolean };
  /** The victim, where a skill killed */
  onKillHero: { heroObject?: heroObject };
  onAfterCal: { calObject: calObject };

  onDeadly: { calObject?: Hit | null };
  onPeopleDead: { heroObject: heroObject };
  /** `heroObject` is the killer */
  onDead: { heroObject?: heroObject | null };
  onCollect: { heroObject: heroObject };

  /** `heroObject` receives the shield */
  onAddShield: { heroObject: heroObject };
  /** `BuffParam` is the timer of the buff that takes control */
  beforeControl: { heroObject: heroObject; BuffParam?: Timer };
  onGetAttris: { heroAttris: HeroAttris };
  /** `heroData` is what the summon is set up from */
  beforeSummoning: { heroData: any };
}
