import { localStorageMgr } from '../core/localStorageMgr';
import type { LineUpSlot, LineUpTeam } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { RunLineUp } from '../core/store/playerData';
import { toolMgr } from '../core/toolMgr';
import type { Component, Node } from '../engine';

/** A hero on the grid, which tells where it stands */
type Piece = Component & { getLineUp(): LineUpSlot | undefined };

/** The player's three, one set for both runs: what is saved in one is there in the other. */
let presets: RunLineUp | undefined;

/** The team that a run is fought with, and the presets from which it is taken. Each run has its own team. */
export class RunTeams {
  private editorIndex = 1;
  private readonly nowLineUpData: RunLineUp = { 1: { heroes: [] } };

  /** After each login */
  protected initTeams(): void {
    presets = loadPresets();
    this.setEditorIndex(1);
  }

  getEditorIndex(): number {
    return this.editorIndex;
  }

  /** Takes a preset in place of the team. */
  setEditorIndex(preset?: number): void {
    if (!preset) return;
    this.editorIndex = preset;
    this.nowLineUpData[1]!.heroes = toolMgr.clone(this.getPreset().heroes);
  }

  getNowLineUpData(): RunLineUp {
    return this.nowLineUpData;
  }

  /** Absent before the first login */
  get preLineUpData(): RunLineUp | undefined {
    return presets;
  }

  getPreLineUpData(): RunLineUp {
    return (presets ??= loadPresets());
  }

  private getPreset(): LineUpTeam {
    return (this.getPreLineUpData()[this.editorIndex] ??= { heroes: [] });
  }

  /** Keeps the team as the preset from which it was taken. */
  savePreLineUpData(): void {
    this.getPreset().heroes = toolMgr.clone(this.nowLineUpData[1]!.heroes);
    localStorageMgr.setItem(storageKey(), this.getPreLineUpData());
  }

  /** Makes the team of the pieces on the grid; the first leads. */
  generateLineup(pieces: readonly Node[]): void {
    const slots = new Map<number, LineUpSlot>();
    for (const node of pieces) {
      const slot = node.getComponent<Piece>(node.name)?.getLineUp();
      if (slot && !slots.has(slot.pos)) slots.set(slot.pos, slot);
    }
    this.nowLineUpData[1]!.heroes = [...slots.values()];
  }

  /** Whether a team differs from the preset: by its leader, or by who stands where. */
  juageLineUpData(edited: RunLineUp, stored: RunLineUp): boolean {
    const team = edited[1]!.heroes;
    const preset = stored[this.editorIndex]?.heroes ?? [];
    return (
      team.length !== preset.length ||
      team[0]?.pos !== preset[0]?.pos ||
      !team.every((slot) => preset.some(({ pos, x, y }) => pos === slot.pos && x === slot.x && y === slot.y))
    );
  }
}

const storageKey = (): string => `${dataMgr.getPlayerID()}preLineUpData`;

function loadPresets(): RunLineUp {
  const text = localStorageMgr.getItem(storageKey());
  const stored: unknown = text && toolMgr.fixToObj(text);
  return holdsTeams(stored) ? stored : { 1: { heroes: [] }, 2: { heroes: [] }, 3: { heroes: [] } };
}

function holdsTeams(stored: any): stored is RunLineUp {
  const isSlot = (slot: any) => [slot?.pos, slot?.x, slot?.y].every(Number.isInteger);
  const isTeam = (team: any) => Array.isArray(team?.heroes) && team.heroes.every(isSlot);
  return stored?.constructor === Object && Object.values(stored).every(isTeam);
}
