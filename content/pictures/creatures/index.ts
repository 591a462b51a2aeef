/** Who of the heroes is no person, by id. */
import * as beasts from './beasts';
import * as folk from './folk';
import * as spirits from './spirits';
import * as swarm from './swarm';

/** Busts of 800 units, as `bust` of `people.ts` draws people. */
export const creatures: Record<string, () => string> = {
  10204: folk.warlock,
  10242: folk.angel,
  10321: folk.goblinHunter,
  10322: folk.orcDrummer,
  10341: folk.orcButcher,
  10342: folk.goblinBomber,
  10402: folk.wolfRider,
  10403: beasts.raven,
  10501: folk.dwarfMiner,
  10642: spirits.mist,
  10644: beasts.turtle,
  10701: folk.butterflyFairy,
  10702: spirits.mech,
  10722: beasts.falcon,
  10723: spirits.iceSpirit,
  10731: spirits.stoneGolem,
  10732: beasts.eel,
  10743: beasts.panda,
  10801: beasts.phoenix,
  10802: spirits.earthHeart,
  10813: beasts.wolfKing,
  10814: beasts.hyena,
  10821: beasts.rhino,
  10831: beasts.frostWolf,
  10832: folk.nightmare,
  10833: swarm.larva,
  10841: beasts.ancientDragon,
  10842: beasts.fireDragon,
  10843: folk.orcShaman,
  10851: swarm.broodMother,
  10901: folk.avenger,
  10903: folk.goblinThief,
  10904: folk.penitent,
  10921: folk.imp,
  10941: swarm.sporeBeetle,
  10942: swarm.poisonWorm,
  10951: swarm.youngQueen,
  11002: folk.dragonFighter,
  11041: swarm.shellFortress,
  11042: folk.mirrorShade,
  11131: spirits.ironSoldier,
  11141: folk.goblinCrossbow,
  11281: beasts.qilin,
  // Speaks for the undead, and never fights
  20002: spirits.boatswain,
};
