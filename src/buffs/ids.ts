/** What code gives to heroes, looks for on them or lets them cast, by the ids of its rows. */

/** Of the table `Buff`; what each does stands under its id in `handlers/` */
export const status = {
  anyAttribute: '2000',
  bleeding: '2101',
  soulRot: '2102',
  poison: '2103',
  blindness: '2104',
  darkness: '2105',
  freeze: '2106',
  stun: '2107',
  brokenArmour: '2108',
  slowness: '2110',
  wallOfLight: '2111',
  invincibility: '2113',
  /** Its bearers are struck before all others. */
  firstTarget: '2114',
  confusion: '2115',
  swordMark: '2116',
  devotion: '2121',
  wildfire: '2122',
  link: '2123',
  stance: '2126',
  devoured: '2128',
  provoked: '2130',
  bloodlust: '2133',
  warDrum: '2134',
  morale: '2137',
  leadersMight: '2138',
  leadersMagic: '2139',
  leadersLife: '2140',
  leadersSpeed: '2141',
  leadersShield: '2142',
  leadersEnergy: '2143',
  triumph: '2144',
  fear: '2147',
  howl: '2151',
  curse: '2154',
  openWound: '2155',
  stealth: '2156',
  plague: '2158',
  /** Ends duels that last too long */
  whiteHeat: '2161',
  deathBurst: '2162',
  shelter: '2165',
  sharedLife: '2167',
  goodOmen: '2168',
  lurkingThunder: '2170',
  badLuck: '2171',
  mayfly: '2172',
  mirrorMark: '2173',
} as const;

/** Of the table `PSkill` */
export const passive = {
  /** Changes between sword and shield; `dun` says which it is */
  stances: 'P10121',
  /** Stores fireworks for the energy skill, and hides and shows its bearer */
  fireworks: 'P10143',
  holyGuard: 'P10242',
  /** Stores charges for the energy skill */
  charges: 'P10641',
  /** Makes the pack worth more to its bearer */
  pack: 'P10813',
} as const;

/** Skills that buffs let their heroes cast, of the table `BSkill` */
export const buffSkill = {
  explosiveShot: 'B00001',
  openingBolt: 'B00002',
  fireball: 'B00003',
  thunderbolt: 'B00004',
  icicle: 'B00005',
  furnaceBall: 'B00006',
  /** Bursts where it lands */
  bomb: 'B00007',
  dyingCurse: 'B00008',
  sanctuaryHeal: 'B00009',
  firework: 'B00010',
  lurkingBolt: 'B00011',
} as const;
