/**
 * The lasting effects with which a hero begins a wave: from its mode, its talents, runes, equipment and passive. Their
 * order decides the order of events and draws for the whole wave.
 */
import { type BuffRow, providerType } from '../../buffs/buffRow';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { EquipRecord, HeroRecord, Maybe, RuneRecord } from '../../core/records';
import type { UnionBossBuffRow } from '../effectRows';
import type { heroObject } from '../heroObject';
import { BATTLETYPE, TEAMNAME } from '../vocabulary';
import {
  type Effects,
  endlessKeys,
  equipCurseKeys,
  equipKeys,
  equipSpecialKeys,
  newSums,
  type Sums,
  storyKeys,
  talentKeys,
  unionKeys,
} from './effectKeys';

/** Talents up to this id belong to leaders. */
const LAST_LEADER_TALENT = 20;
/** Talents that only heroes of low quality can use */
const HUMBLE_TALENTS = [2014, 2015];
/** Level of an effect that has none */
const PLAIN = -1;
const BOSS_LAYER = 9;

export const effects = methodsOf<heroObject>()({
  initAllBuff(): void {
    this.initStoryEffect();
    this.initEndlessALLBuff();
    this.initAdUnionALLBuff();
    this.initTalentEffect(this.heroData.t);
    this.initRuneEffect(this.heroData.r as Maybe<RuneRecord>[]);
    this.initEquipAttri(this.heroData.e as Maybe<EquipRecord>[] | undefined);
    this.initPSkill();
    this.initArenaBuff();
    this.initRoomBuff();
    this.buffMaster.calBuffOnEvent('initHero', { heroObject: this });
    this.getBattleAttris();
  },

  /** The topic and the buff of the story's chapter, and what the player chose on the way. */
  initStoryEffect(): void {
    const battle = this.getBattleMgr();
    if (battle?.getBattleType() !== BATTLETYPE.STROY_BATTLE) return;
    const isPlayer = this.isPlayers();
    const gate = battle.getTodayPass() % 10;
    const { topicID, buff } = battle.getStoryChapter().topic;

    const topic = cfgMgr.getData('storyTopics')[topicID];
    if (topic && topic.Trigger <= 1 && topic.Scope !== (isPlayer ? 1 : 0)) this.addStoryBuff(this, asBuff(topic));
    if (isPlayer) {
      this.initStoryChoices(battle.getRecords().getStoryData().buffs, gate);
    } else {
      const row = cfgMgr.getData('storyBuffs')[buff];
      if (row) this.addStoryBuff(this, asBuff(row, { Value: atLevel(row.Value, Math.floor(gate / 2)) }));
    }
  },

  /** Some of what the player chose works at a single gate only, by its place among the choices. */
  initStoryChoices(ids: (number | string)[], gate: number): void {
    ids.forEach((id, i) => {
      const row = cfgMgr.getData('playerBuffs')[id];
      if (!row || (row.Fun === 1 && gate !== 3 * (i + 1))) return;
      const sums = newSums();
      applyAll(storyKeys, this, row.Attri, sums);
      this.addSums(providerType.SKILL, `static${id}`, sums);
      if (row.Skill) this.addStoryBuff(this, asBuff(row));
    });
  },

  /** Techniques, buffs and events of the endless run, and the strength of its bosses. */
  initEndlessALLBuff(): void {
    const battle = this.getBattleMgr();
    if (battle?.getBattleType() !== BATTLETYPE.ENDLESS_BATTLE) return;
    const run = battle.getRecords();
    const sums = newSums();
    if (this.isPlayers()) {
      for (const [id, level] of Object.entries(run.getEndLessTech() ?? {})) {
        this.applyEndlessRow(cfgMgr.getData('EndlessTech')[id], sums, level);
      }
      this.applyEndlessCounts('EndlessBuff', run.getEndLessBuffs(), sums);
      this.applyEndlessCounts('EndlessEvent', run.getEndLessEventBuffs(), sums);
    }
    const layer = run.getEndlessNowLayer();
    if (layer % 10 === BOSS_LAYER) {
      for (const id of managers.endLessMgr.coutNowBuff(layer, run.getEndlessSeed())) {
        const row = cfgMgr.getData('BossBuff')[id];
        if (row && row.Fun !== (this.isPlayers() ? 1 : 0)) this.applyEndlessRow(row, sums);
      }
    }
    this.addSums(providerType.SKILL, 'staticEndless', sums);
  },

  /** A row counts as often as the run holds it. One that it holds no longer ends the list. */
  applyEndlessCounts(
    table: 'EndlessBuff' | 'EndlessEvent',
    held: Record<string, number> | undefined,
    sums: Sums,
  ): void {
    for (const [id, count] of Object.entries(held ?? {})) {
      if (!count) return;
      this.applyEndlessRow(cfgMgr.getData(table)[id], sums, PLAIN, count);
    }
  },

  applyEndlessRow(row: EndlessRow | undefined, sums: Sums, level = PLAIN, times = 1): void {
    if (!row) return;
    for (let i = 0; i < times; i++) applyAll(endlessKeys, this, atTech(row.Attri, level), sums);
    if (row.Skill) this.addEdnlessBuff(this, asBuff(row, { Skill: atLevel(row.Skill, level) }));
  },

  /** What strengthens the boss of the union. */
  initAdUnionALLBuff(): void {
    if (this.getBattleMgr()?.getBattleType() !== BATTLETYPE.LOOP_BATTLE) return;
    if (this.team!.getTeamName() !== TEAMNAME.UNION) return;
    const sums = newSums();
    for (const row of unionBossRows()) {
      applyAll(unionKeys, this, row.Attri, sums);
      this.addSums(providerType.SKILL, 'staticloop', sums);
      if (row.Skill) this.addEdnlessBuff(this, asBuff(row));
    }
  },

  /** Only the first leader talent of a hero works, and for the player's heroes only in the first wave. */
  initTalentEffect(talents: HeroRecord['t']): void {
    for (const id of talents) {
      if (!id) continue;
      if (id <= LAST_LEADER_TALENT) {
        if (this.param.haveLeaderTalent) continue;
        this.param.haveLeaderTalent = true;
      }
      if (HUMBLE_TALENTS.includes(id) && !['R', 'N'].includes(cfgMgr.getHeroesInofById(this.heroID).Quality)) continue;
      const row = cfgMgr.getTelentByID(id);
      if (!row) {
        console.error(`No talent has the id ${id}`);
        continue;
      }
      const sums = newSums();
      applyAll(talentKeys, this, Object.fromEntries(Object.entries(row.Attri ?? {}).slice(0, 1)), sums);
      this.addSums(providerType.TALENT, `static${id}`, sums);
      if (row.Skill) this.addTalentBuff(this, asBuff(row));
    }
  },

  /** Sets of two and more, and the attributes of every rune. */
  initRuneEffect(runes: Maybe<RuneRecord>[]): void {
    const pieces: Record<string, number> = {};
    for (const rune of runes) {
      if (!rune) continue;
      const set = rune.b[runeMgr.getDataDes().ID];
      pieces[set] = (pieces[set] ?? 0) + 1;
    }
    for (const [set, count] of Object.entries(pieces)) {
      if (count < 2) continue;
      const row = cfgMgr.getData('Runes')[set];
      if (row) this.addRuneBuff(this, asBuff(row), count);
      else console.error(`No rune set has the id ${set}`);
    }
    if (this.getBattleMgr()?.getBattleType() === BATTLETYPE.VEIN_BATTLE) {
      console.log('符文属性不生效');
      return;
    }
    const totals = runeMgr.countRuneTotalAttri(runes);
    const learnt = heroMgr.getHeroRuneAdd({ heroData: this.heroData, y: this.param.Space });
    for (const name of ['HP', 'PATT', 'MATT']) if (totals[name]) totals[name] = Math.floor(learnt * totals[name]);
    this.buffMaster.setBuffsAttris(providerType.RUNE, 'static', totals);
  },

  /**
   * All pieces add to the same two records, which stand in the hero's sums once for each piece: two pieces count twice.
   * The server reckons so too.
   */
  initEquipAttri(equips: Maybe<EquipRecord>[] | undefined): void {
    const sums = newSums();
    for (const equip of equips ?? []) {
      if (!equip) continue;
      const row = equipMgr.findEquipmentById(equip.id);
      if (!row) {
        console.error(`No equipment has the id ${equip.id}`);
        continue;
      }
      const ratio = equipMgr.judgeEquipRatio(equip, this.heroData);
      for (const [key, value] of Object.entries(row.Attris ?? {})) {
        equipKeys[key.slice(1)]?.(this, value, key[0] === 'X' ? ratio : 1, sums);
      }
      const isFull = ratio === 1;
      if (isFull) applyAll(equipSpecialKeys, this, row.Special, sums);
      // A hero that is immune to some controls already gets no second buff for it.
      const isSpare = isFull && row.Special?.imCtr !== undefined && this.battleAttris.imCtr !== 0;
      applyAll(equipCurseKeys, this, row.Curse, sums);
      this.addSums(providerType.SKILL, `static${equip.id}`, sums);
      if (row.Skill && !isSpare) this.addEquipBuff(this, asBuff(row, { ratio }));
    }
  },

  addSums(provider: providerType, source: string, { attris, resists }: Sums): void {
    this.buffMaster.setBuffsAttris(provider, source, attris);
    this.buffMaster.setBuffsAttrisResist(provider, source, resists);
  },

  isPlayers(): boolean {
    return this.team!.getTeamName() === TEAMNAME.PLAYER;
  },
});

/** What strengthens the boss that the union fights now. */
export function unionBossRows(): UnionBossBuffRow[] {
  const { buffList = [] } = cfgMgr.getData('LoopGates')[managers.adUnionMgr.getNowBossID()] ?? {};
  return buffList.flatMap((id) => cfgMgr.getData('loopBossBuff')[id] ?? []);
}

type Levelled = Record<string, number | number[]>;

interface EndlessRow {
  Attri?: Levelled;
  Skill?: Levelled;
}

/** A copy for one hero: what runs the buff may write into it, the table stays as it is. */
const asBuff = (row: object, changes: Partial<BuffRow> = {}): BuffRow => ({ ...(row as BuffRow), ...changes });

function applyAll(effects: Effects, hero: heroObject, values: Record<string, any> | undefined, sums: Sums): void {
  for (const [key, value] of Object.entries(values ?? {})) effects[key]?.(hero, value, sums);
}

/** Each list replaced by its number at the level. */
function atLevel(values: Levelled, level: number): Record<string, number> {
  return Object.fromEntries(
    Object.entries(values).map(([key, value]) => [key, typeof value === 'number' ? value : value[level]]),
  );
}

/** A technique counts at its levels 1 to 4; other rows hold plain numbers. */
function atTech(values: Levelled = {}, level: number): Record<string, number> {
  if (level === PLAIN) return values as Record<string, number>;
  return level >= 1 && level <= 4 ? atLevel(values, level) : {};
}
