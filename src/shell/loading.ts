/** Gets the game's storage, sound, tables, list cells and pictures in place, and tells how far that has come. */
import { audioMgr } from '../core/audioMgr';
import { cfgMgr } from '../core/cfgMgr';
import { localStorageMgr } from '../core/localStorageMgr';
import { equipMgr } from '../core/models/equipMgr';
import { heroMgr } from '../core/models/heroMgr';
import { runeMgr } from '../core/models/runeMgr';
import { resMgr } from '../core/resMgr';
import { TABLE_SALT } from '../core/tableCodec';
import { toolMgr } from '../core/toolMgr';
import { assets, platform } from '../engine';

let areTablesIn = false;

/** Begins; `failed` comes when something is missing without which nobody can play. */
export async function load(failed: () => void): Promise<void> {
  areTablesIn = false;
  await platform.secrets.unlock();
  localStorageMgr.init();
  audioMgr.stop();
  audioMgr.init();
  toolMgr.initCharacters(TABLE_SALT);
  cfgMgr.init(() => {
    heroMgr.init();
    runeMgr.init();
    equipMgr.init();
    areTablesIn = true;
  }, failed);
  resMgr.init(() => audioMgr.play('BGMusic', true), failed);
  // Every screen is built from these.
  assets.loadFolder('loadImages', 'UI', 'picture').catch(console.error);
}

/** Nobody can play without tables and list cells; pictures and sounds may come later or not at all. */
export const isPlayable = () => areTablesIn && resMgr.getIsLoadItemsOver();

/** The part of all that was asked for, from 0 to 1. */
export function loadedPart(): number {
  const steps = [areTablesIn, resMgr.getIsLoadItemsOver()];
  return (assets.settled + steps.filter(Boolean).length) / (assets.asked + steps.length);
}
