/**
 * A run through the gold or the diamond vein. All who fight there, on both sides, do so at the averages of the player's
 * team; hurt heroes stay hurt, and so do the enemies whom the next team takes over.
 */

import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { managers, type Reply } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRecord, LineUpGroup, LineUpTeam, Maybe } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { sum } from '../core/sum';
import { toolMgr } from '../core/toolMgr';
import { serverMgr } from '../net/serverMgr';

export enum VeinType {
  gold,
  diamond,
}

type VeinKind = keyof typeof VeinType;

const KIND = BATTLETYPE.VEIN_BATTLE;
const SKILLS = 3;
/** No enemies are chosen for the layer yet. */
const NO_PASS = -1;

class VeinMgr {
  private battleType: VeinKind = 'gold';
  private challengeType = VeinType.gold;
  private challengeLayer = 1;
  private changePassIndex = 0;
  private enemiesHp?: { hpList: number[] };
  /** The run's own copies of line-ups, by their numbers */
  private group!: Record<string, LineUpGroup>;
  private batleTeamIndex = 0;
  private averageSkilllevel = 0;
  private averageHerolevel = 0;
  private averageStarlevel = 0;
  private challengeIndex = 0;

  /** At each login; a run that was left goes on as it was. */
  init(): void {}

  setBattleType(kind: VeinKind): void {
    this.battleType = kind;
  }

  getBattleType(): VeinKind {
    return this.battleType;
  }

  setChallengeType(type: VeinType): void {
    this.challengeType = type;
  }

  getChallengeType(): VeinType {
    return this.challengeType;
  }

  /** The layer to fight, from 0 */
  setChallengeLayer(layer: number): void {
    this.challengeLayer = layer;
  }

  getChallengeLayer(): number {
    return this.challengeLayer;
  }

  setChallengeIndex(index: number): void {
    this.challengeIndex = index;
  }

  getChallengeIndex(): number {
    return this.challengeIndex;
  }

  // Teams

  setGroup(groups: Record<string, LineUpGroup>): void {
    this.group = groups;
  }

  getGroup(): Record<string, LineUpGroup> {
    return this.group;
  }

  /** Takes over line-ups that were changed during the run. */
  updateHeroLineUp(groups: Record<string, LineUpGroup>): void {
    this.group = { ...this.group, ...toolMgr.clone(groups) };
  }

  getTeam(group: number): LineUpGroup {
    return this.group[group]!;
  }

  resetBatleTeamIndex(): void {
    this.batleTeamIndex = 0;
  }

  addBatleTeamIndex(): void {
    this.batleTeamIndex = Math.min(this.batleTeamIndex + 1, LAST_TEAM);
  }

  getBatleTeamIndex(): number {
    return this.batleTeamIndex;
  }

  /** Whether anybody of the three teams can still fight; if not, the enemies recover. */
  judgeAlive(replay: boolean): boolean {
    const { teams } = this.getTeam(dataMgr.getEditTeamsNum(KIND, replay));
    const isAlive = teams.slice(0, 3).some((team) => team.heroes.some(({ hp }) => typeof hp !== 'number' || hp > 0));
    if (!isAlive) this.enemiesHp = undefined;
    return isAlive;
  }

  /** Takes the averages of a line-up. Whoever is missing in the bag counts as a hero without any training. */
  countAverageSkilllevel(lineUp: LineUpTeam | undefined, bag: Maybe<HeroRecord>[]): void {
    const { star, level } = heroMgr.getDataDes();
    const slots = lineUp?.heroes ?? [];
    const heroes = slots.flatMap(({ pos }) => bag[pos] ?? []);
    const average = (values: number[], perHero = 1) => Math.floor(sum(values) / (perHero * slots.length)) || 0;
    this.averageSkilllevel =
      average(
        heroes.flatMap(({ s }) => s),
        SKILLS,
      ) || 1;
    this.averageHerolevel = average(heroes.map(({ b }) => b[level])) || 1;
    this.averageStarlevel = average(heroes.map(({ b }) => b[star]));
  }

  getAverageSkilllevel(): number {
    return this.averageSkilllevel;
  }

  getAverageHerolevel(): number {
    return this.averageHerolevel;
  }

  getAverageStarlevel(): number {
    return this.averageStarlevel;
  }

  // Enemies

  /** Hit-point rates of the enemies, kept from one team to the next */
  initHpList(enemies: unknown[]): void {
    this.enemiesHp ??= { hpList: enemies.map(() => 100) };
  }

  getHpList(): { hpList: number[] } | undefined {
    return this.enemiesHp;
  }

  setHpList(kept?: { hpList: number[] }): void {
    this.enemiesHp = kept;
  }

  /** The `Vein` row of the layer's enemies. Chance picks them once; they stay until they are beaten. */
  getLayerPassId(): number | string {
    const vein = cfgMgr.getData('dungeonSettings')[`${this.battleType}Vein`];
    const passes = vein?.Settings.pass[this.challengeLayer] ?? [];
    if (this.changePassIndex === NO_PASS || this.changePassIndex >= passes.length) {
      this.changePassIndex = Math.floor(passes.length * Math.random());
    }
    return passes[this.changePassIndex]!;
  }

  resetChangePassIndex(): void {
    this.changePassIndex = NO_PASS;
  }

  // What the server is told

  /** Claims the layer just won, and leads to the next. */
  veinReportResult(success: Reply, failure: Reply): void {
    this.resetChangePassIndex();
    this.enemiesHp = undefined;
    const claim = { gold: serverMgr.veinGoldChallenge, diamond: serverMgr.veinDiamondChallenge }[this.battleType];
    claim?.call(
      serverMgr,
      this.challengeLayer,
      (reply) => {
        this.challengeLayer++;
        success(reply);
      },
      () => failure(),
    );
  }

  /** Passes all layers of the week's best run without a fight. */
  mopUpVein(success: Reply, failure: Reply): void {
    const sweep = { gold: serverMgr.mopUpVeinGold, diamond: serverMgr.mopUpVeinDiamond }[this.battleType];
    sweep?.call(serverMgr, success, () => failure());
  }

  /** Begins a new week on the server, if there is one, and then calls back. */
  judgeWeekUpdate(then: () => void): void {
    if (dataMgr.getVeinDungeon().week0Time === toolMgr.getMondayTime()) then();
    else serverMgr.veinUpdateWeekly(then, then);
  }
}

export const veinMgr = new VeinMgr();
managers.veinMgr = veinMgr;
