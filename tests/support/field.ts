/** Heroes put on a field by hand: plain attributes, no skills of their own, and draws that the test decides. */
import { battleMgr } from '../../src/battle/battleMgr';
import { heroStatistics } from '../../src/battle/battleStatistic';
import type { HeroAttris } from '../../src/battle/hero/attributes';
import { heroObject } from '../../src/battle/heroObject';
import { skillObject } from '../../src/battle/skillObject';
import type { HandleRow, SkillData } from '../../src/battle/skillRows';
import { teamObject } from '../../src/battle/teamObject';
import { BATTLESTATES, BATTLETYPE, SUBGROUPNUM, TEAMNAME } from '../../src/battle/vocabulary';
import { buffMaster } from '../../src/buffs/buffMaster';
import type { BuffApplication, BuffRow } from '../../src/buffs/buffRow';
import { handlers } from '../../src/buffs/handlers';
import { cfgMgr } from '../../src/core/cfgMgr';

const plain: HeroAttris = {
  HP: 10000,
  curHP: 10000,
  PATT: 100,
  MATT: 100,
  PDEF: 0,
  MDEF: 0,
  SPD: 100,
  LUCK: 200,
  pCTR: 0,
  pCTD: 1500,
  ESCost: 6000,
  ER: 0,
  EV: 0,
  actionValue: 0,
  pHit: 1000,
  pDoge: 0,
  atkRa: 1000,
  redRa: 1000,
  pHPRecover: 0,
  pHPReduction: 0,
  stealHP: 0,
  PDEFB: 0,
  MDEFB: 0,
  PDEFBR: 0,
  MDEFBR: 0,
  pConvert: 0,
  addRange: 0,
  pRange: 1000,
  imCtr: 0,
};

export class Field {
  readonly battle = new battleMgr();
  private readonly teams: Record<'ours' | 'theirs', teamObject>;
  /** Draws by label, from 0 to 1; all others lie in the middle */
  draws: Record<string, number> = {};
  readonly drawn: string[] = [];
  private readonly skills = new Set<skillObject>();

  constructor() {
    this.battle.initBattle({ delay() {}, nextWave() {}, showResult() {} }, 0, BATTLETYPE.GATE_BATTLE);
    this.battle.seededRandom = (label, min = 0, max = 1) => {
      this.drawn.push(label);
      return min + (this.draws[label] ?? 0.5) * (max - min);
    };
    const addSkillObject = this.battle.addSkillObject.bind(this.battle);
    this.battle.addSkillObject = (skill) => {
      this.skills.add(skill);
      addSkillObject(skill);
    };
    this.battle.setBattleMgrState(BATTLESTATES.WORKING);
    this.teams = { ours: this.team(TEAMNAME.PLAYER), theirs: this.team(TEAMNAME.GATE) };
    cfgMgr.jsonData.Buff = {};
    cfgMgr.jsonData.PSkill = {};
    cfgMgr.jsonData.RoomBuff = {};
    handlers.Mark = {};
  }

  private team(name: TEAMNAME): teamObject {
    const team = new teamObject();
    team.initTeamObj(this.battle);
    team.initTeam([], SUBGROUPNUM, 0, name, true);
    // Nobody is ever beaten here.
    team.addSurvivor(1);
    this.battle.addTeam(team);
    return team;
  }

  hero(side: 'ours' | 'theirs', x: number, y: number, attris: Partial<HeroAttris> = {}, size = 1): heroObject {
    const hero = new heroObject();
    hero.team = this.teams[side];
    hero.uID = this.battle.getHeroUID();
    hero.param = { Name: `${side} ${hero.uID}`, Space: 0 };
    hero.basicAttris = { ...plain, ...attris };
    hero.battleAttris = { ...hero.basicAttris };
    hero.initResist();
    hero.heroSize = size;
    hero.setPos({ x, y });
    hero.setHeroCanterVec();
    hero.buffMaster = buffMaster.getBuffMasterObj();
    hero.buffMaster.initBuffMater(hero);
    this.battle.getBattleStatistic().addHeroStatistic(0, hero.uID, new heroStatistics());
    this.battle.setHeroToMap(hero);
    this.teams[side].getTeamHeroes().push(hero);
    return hero;
  }

  /** A row for buffs that are only given or looked for. */
  buff(id: string, more: Partial<BuffRow> = {}): void {
    cfgMgr.jsonData.Buff[id] = { GSID: id, Name: id, Handle: 'Mark', ...more };
  }

  /** What somebody said when he gave a hero the buff. */
  given(hero: heroObject, id: string): BuffApplication | null | undefined {
    return hero.getBuffMaster().getBuff(id)?.getData().param;
  }

  /** Sends a skill off as a hero would; the battle must run for it to hit. */
  send(owner: heroObject, skill: SkillData, handleName: string, aims: Partial<Aims>): skillObject {
    const targetPos = aims.aimsHero?.[aims.aimsIndex ?? 0]?.heroVec;
    return skillObject.send({ skillOwner: owner, skillData: skill, handleName, targetPos, ...aims });
  }

  /** Lets the skills in flight go on; heroes do nothing by themselves. */
  run(frames: number, watch: (frame: number) => void = () => {}): void {
    for (let frame = 0; frame < frames; frame++) {
      this.battle.loop();
      watch(frame);
    }
  }

  /** How many skills are in flight. */
  flying(): number {
    return [...this.skills].filter((skill) => !skill.isCollect).length;
  }
}

type Aims = Omit<Parameters<skillObject['initSkill']>[0], 'skillOwner' | 'skillData' | 'handleName'>;

export function skill(
  Cal: SkillData['Cal'],
  Value: SkillData['Value'] = {},
  handle: Partial<HandleRow> = {},
  more: Partial<SkillData> = {},
): SkillData {
  const row: HandleRow = { delay: 0, do: 3, endTime: 3, speed: 10, ...handle };
  return {
    GSID: 'N1',
    level: 1,
    Name: '',
    Intro: '',
    Type: 'normal',
    Aim: { func: 'some', seek: 'enemy' },
    Handle: {
      attack: row,
      fly: row,
      line: row,
      flyLine: row,
      linking: row,
      bezier: row,
      flashAttack: row,
      awayls: row,
    },
    Cal,
    Value,
    SkillBehavior: { end: 0 },
    HeroBehavior: [],
    ...more,
  };
}
