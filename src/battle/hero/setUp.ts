/** How a hero is made ready for a battle, and for each further wave. */
import { buffMaster } from '../../buffs/buffMaster';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_DIFFCULTY_STATES } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRow } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import type { battleMgr } from '../battleMgr';
import type { heroObject } from '../heroObject';
import type { PassiveData, SkillData } from '../skillRows';
import type { teamObject } from '../teamObject';
import type { HeroView } from '../view';
import { BATTLETYPE, type Cell, HEROSTATE, TEAMNAME, Vector2D, WAKL_STATE } from '../vocabulary';
import { unionBossRows } from './effects';
import { type HeroEntry, toHeroData } from './entry';

/** Heroes placed up to this row face north. */
const LAST_NORTH_FACING_ROW = 18;

/** How much stronger a gate's enemies are; attributes grow by the root. */
const difficultyFactor = {
  [MAP_DIFFCULTY_STATES.EASY]: 1,
  [MAP_DIFFCULTY_STATES.ADVANCED]: 3,
  [MAP_DIFFCULTY_STATES.HELL]: 10,
};

export const setUp = methodsOf<heroObject>()({
  initHero(entry: HeroEntry, team: teamObject, uID: number, view: HeroView | null): void {
    const battle = team.getBattleMgr()!;
    this.reset(entry, team, uID);
    this.heroData = toHeroData(this, entry, battle);
    this.heroID = String(this.heroData.b[heroMgr.getDataDes().ID]);
    this.takeRow(battle);
    this.standAt(entry);
    this.takeBuffMaster();
    if (this.heroData.hp === 0) this.heroState = HEROSTATE.DEAD;
    this.oriWave = battle.getBattleWaveCount();
    this.itemHero = view;
    view?.initHeroItem(this);
    view?.setPositon(this.heroVec);
    this.setBloodNoProcess(100);
  },

  /** All that the hero's row says of it, as its equipment and the mode of the battle make it. */
  takeRow(battle: battleMgr): void {
    const { heroData, heroID } = this;
    const kind = battle.getBattleType();
    const row = dataMgr.getEquipHeroInfo(heroData, heroID, kind, this.team!.getTeamName(), battle.getBattleVerify());
    const { star, level } = heroMgr.getDataDes();
    const rolls = heroMgr.getLiftedRolls(heroData);
    this.basicAttris = heroMgr.countBasicAttri(row.OriAttri, heroData.b[star], heroData.b[level], rolls);
    this.fitToMode(row, battle);
    this.battleAttris = { ...this.basicAttris };
    this.initResist();

    this.param.Name = row.Name;
    this.param.Space = row.Space;
    this.heroSize = row.Size;
    this.tags = kind === BATTLETYPE.IDLE_BATTLE ? {} : { ...row.Tags };
    const [normal, energy, passive] = heroData.s;
    this.NSkill = this.correctSkillData('NESkill', normal, row.Nskill);
    this.ESkill = this.correctSkillData('NESkill', energy, row.Eskill);
    this.PSkill = this.correctSkillData('PSkill', passive, row.Pskill);
    this.curSkill = this.NSkill;
  },

  /** Leaves nothing of what the record was before: battles must not depend on who was in it. */
  reset(entry: HeroEntry, team: teamObject, uID: number): void {
    this.itemHero = null;
    this.mother = null;
    this.oriData = entry;
    this.team = team;
    this.uID = uID;
    this.isLeader = entry.isLeader ?? false;
    this.isBoss = entry.isBOSS ?? false;
    this.heroFace = entry.y <= LAST_NORTH_FACING_ROW ? 'north' : 'south';
    this.param = { Name: '', Space: 0 };
    this.heroState = HEROSTATE.RELEX;
    this.clearControlled();
    this.superArmor = false;
    this.selectable = true;
    this.skillFace = new Vector2D(0, 1);
    this.prepareHandle = [];
    this.heroBehaviorHandle = [];
    this.doSkillEndTime = 0;
    this.countFrame = 0;
    this.walkState = WAKL_STATE.common;
    this.walkPath = [];
    this.walkDis = 0;
    this.isJumping = false;
    this.waveEndHpRate = 0;
  },

  /** Scales the hero as the kind of battle asks for. */
  fitToMode(row: HeroRow, battle: battleMgr): void {
    const team = this.team!.getTeamName();
    if (team === TEAMNAME.STROY) {
      this.strengthen(Math.sqrt(battle.getStoryBattleAdd() || 1));
    } else if (team === TEAMNAME.GATE && battle.getBattleType() === BATTLETYPE.GATE_BATTLE) {
      this.strengthen(Math.sqrt(difficultyFactor[battle.getDiff()]));
    } else if (team === TEAMNAME.UNION && !this.isCall) {
      this.strengthen(100 / row.Space);
      for (const { Attri } of unionBossRows()) {
        const { size, addTag = {} } = Attri ?? {};
        if (size) row.Size = size;
        for (const [tag, count] of Object.entries(addTag)) row.Tags[tag] = (row.Tags[tag] ?? 0) + count;
      }
    }
  },

  strengthen(factor: number): void {
    for (const name of ['HP', 'PATT', 'MATT'] as const) {
      this.basicAttris[name] = Math.floor(factor * this.basicAttris[name]);
    }
  },

  /** A skill as its row has it at a level; equipment may raise what it deals and heals. */
  correctSkillData<T extends 'NESkill' | 'BSkill' | 'PSkill'>(
    table: T,
    level: number,
    id: string,
  ): T extends 'PSkill' ? PassiveData : SkillData {
    const row: any = cfgMgr.getData(table)[id];
    if (!row) throw new Error(`${table} has no skill ${id}`);
    const { Aim, Handle, Cal, OnEvent, SkillBehavior, HeroBehavior } = row;
    const { Name, EffectData, Type, Sound, HeroBeAttack, Intro } = row;
    const Value = Object.fromEntries(
      Object.entries<number[]>(row.Value ?? {}).map(([key, levels]) => [key, levels[level - 1]]),
    );
    const skill: any = { GSID: id, level, Value, Aim, Handle, Cal, OnEvent, SkillBehavior, HeroBehavior };
    // Each strike copies this and faces its own way: with a place for that, the copies are made twice as fast.
    Object.assign(skill, { Name, EffectData, Type, Sound, HeroBeAttack, Intro, skillFace: undefined });
    const battle = this.getBattleMgr()!;
    return dataMgr.getEquipSkillInfo(
      this.heroData,
      skill,
      battle.getBattleType(),
      this.team!.getTeamName(),
      battle.getBattleVerify(),
    );
  },

  standAt(cell: Cell): void {
    this.setPos(cell);
    this.updateCenter();
  },

  /** Begins elsewhere than its record says, in this wave and in all that follow. */
  startAt({ x, y }: Cell): void {
    this.oriData = { ...this.oriData, x, y };
    this.standAt(this.oriData);
    this.itemHero?.setPositon(this.heroVec);
  },

  takeBuffMaster(): void {
    this.buffMaster = buffMaster.getBuffMasterObj();
    this.buffMaster.initBuffMater(this);
  },

  /** Hit points to begin the wave with, once all effects are in force. */
  initBloodAndEnergy(): void {
    const battle = this.getBattleMgr();
    if (!battle) return;
    const rate = this.oriWave === battle.getBattleWaveCount() ? this.heroData.hp! : this.waveEndHpRate;
    this.battleAttris.curHP = (this.battleAttris.HP * rate) / 100;
    this.setEnergy();
    this.setBloodNoProcess(this.getHeroHPRate());
  },

  /** Back to the first cell for the next wave, with a fresh set of buffs to come. */
  setHeroBack(): void {
    if (!this.getIsAlive() && !this.getIsRESURRECTING()) return;
    this.standAt(this.oriData);
    this.waveEndHpRate = this.getHeroHPRate();
    this.doSkillEndTime = 0;
    this.prepareHandle = [];
    this.battleAttris.actionValue = 0;
    this.buffMaster.recoverSelf();
    this.takeBuffMaster();
    this.clearControlled();
    this.heroState = HEROSTATE.RELEX;
    this.forgetLeftTargets();
    const battle = this.getBattleMgr();
    if (!battle) return;
    battle.setHeroToMap(this);
    battle.setHeroToMap(this, battle.getBattleAssassinMap());
  },

  /** The record of a summon that left with the last wave is soon another hero, if it is not one of another battle yet. */
  forgetLeftTargets(): void {
    const battle = this.getBattleMgr();
    if (this.param.ever?.getBattleMgr() !== battle) this.param.ever = null;
    if (this.param.setPriorTarget?.getBattleMgr() !== battle) this.param.setPriorTarget = null;
  },
});
