/** How buffs reach a hero. */

import type { BuffApplication, BuffRow } from '../../buffs/buffRow';
import type { BuffEventArgs, RoutedEvent } from '../../buffs/events';
import { status } from '../../buffs/ids';
import { cfgMgr } from '../../core/cfgMgr';
import { methodsOf } from '../../core/methods';
import type { heroObject } from '../heroObject';
import { BATTLETYPE, TEAMNAME } from '../vocabulary';

function addRow(this: heroObject, from: heroObject, row: BuffRow): void {
  this.buffMaster.addBuff(from, row);
}

export const buffs = methodsOf<heroObject>()({
  /** Gives a buff by its id. A hero that is not alive gets none. */
  addHeroBuff(from: heroObject | null, id: number | string, param?: BuffApplication | null): void {
    if (!this.getIsAlive()) {
      console.log(`[${this.getHeroName()}] 已死无法获得buff`);
      return;
    }
    const row = cfgMgr.getData('Buff')[id] ?? cfgMgr.getData('PSkill')[id] ?? cfgMgr.getData('RoomBuff')[id];
    if (!row) {
      console.error(`No buff has the id ${id}`);
      return;
    }
    // A row of its own, for what the giver says; its numbers stay the table's, and nobody writes into them.
    this.buffMaster.addBuff(from, Object.assign({ param: param && { ...param } }, row as BuffRow));
  },

  // Some sources bring rows that stand in no table of buffs.
  addTagBuff: addRow,
  addTalentBuff: addRow,
  addEquipBuff: addRow,
  addStoryBuff: addRow,
  addEdnlessBuff: addRow,

  addRuneBuff(from: heroObject, row: BuffRow, pieces: number): void {
    row.effectLayer = pieces;
    this.buffMaster.addBuff(from, row);
  },

  initPSkill(): void {
    this.buffMaster.addBuff(this, this.PSkill as BuffRow);
  },

  initArenaBuff(): void {
    if (this.getBattleMgr()?.isDuel()) this.addHeroBuff(this, status.whiteHeat);
  },

  /** What the tower's rooms gave to the player's team. */
  initRoomBuff(): void {
    const battle = this.getBattleMgr();
    if (battle?.getBattleType() !== BATTLETYPE.TOWER_BATTLE || this.team!.getTeamName() !== TEAMNAME.PLAYER) return;
    console.log(this.getHeroName(), '加载爬塔buff');
    for (const [id, count] of Object.entries(battle.getRecords().getTowerBuff() ?? {})) {
      if (count > 0 && cfgMgr.getData('RoomBuff')[id]?.SustainType) this.addHeroBuff(this, id);
    }
  },

  purify(): void {
    this.buffMaster.purify();
  },

  /** Passes an event of the battle on to the hero's own buffs. */
  calEvent<E extends RoutedEvent>(event: E, args: BuffEventArgs[E]): void {
    this.buffMaster.calBuffOnEvent(event, args);
  },
});
