/** What each hero of a battle dealt, took and healed. */

/** A summon's numbers stand with the hero that summoned it. */
export class heroStatistics {
  /** Damage dealt: physical, magic, and the kind that ignores defence */
  PDa = 0;
  MDa = 0;
  RDa = 0;
  /** Damage taken */
  PDaGet = 0;
  MDaGet = 0;
  RDaGet = 0;
  Cure = 0;
  Shield = 0;
}

export type StatisticField = keyof heroStatistics;

export interface StatisticMaxima {
  maxDa: number;
  maxDaGet: number;
  maxCure: number;
}

export class battleStatistic {
  /** Hero id to record; the player's team and both sides of a duel in slot 0, other enemies in slot 1 */
  private readonly teams = [new Map<number, heroStatistics>(), new Map<number, heroStatistics>()];
  private maxima: StatisticMaxima = { maxDa: 0, maxDaGet: 0, maxCure: 0 };

  addHeroStatistic(teamIndex: number, uID: number, record: heroStatistics): void {
    this.teams[teamIndex]!.set(uID, record);
  }

  recordStatistic(uID: number, field: StatisticField, amount: number): void {
    let found = false;
    for (const team of this.teams) {
      const record = team.get(uID);
      if (!record) continue;
      found = true;
      record[field] += amount;
      if (Number.isNaN(record[field])) console.error('统计错误!!!!!');
    }
    if (!found) console.error(`统计数据出错uID: ${uID},type: ${field}, num: ${amount}`);
  }

  getStatisticByUID(uID: number): heroStatistics | undefined {
    return this.teams[0]!.get(uID) ?? this.teams[1]!.get(uID);
  }

  gameOverCount(): void {
    const maxima = { maxDa: 0, maxDaGet: 0, maxCure: 0 };
    for (const team of this.teams) {
      for (const record of team.values()) {
        maxima.maxDa = Math.max(maxima.maxDa, record.PDa + record.MDa + record.RDa);
        maxima.maxDaGet = Math.max(maxima.maxDaGet, record.PDaGet + record.MDaGet + record.RDaGet);
        maxima.maxCure = Math.max(maxima.maxCure, record.Cure + record.Shield);
      }
    }
    this.maxima = maxima;
  }

  getMaxStatistic(): StatisticMaxima {
    return this.maxima;
  }
}
