import type { HeroRow, OriAttri, Quality } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { type HeroSketch, heroes } from '../heroes';
import { mapValues } from '../records';

type Shares = Omit<OriAttri, 'PATT' | 'MATT'> & { attack: number };

/** Attributes of a hero that takes 8 of the team's space, by profession. `SPD` 500 attacks every two seconds. */
const professions: Record<string, Shares> = {
  Warrior: {
    HP: 1600,
    attack: 110,
    PDEF: 320,
    MDEF: 240,
    SPD: 500,
    LUCK: 200,
    pCTR: 120,
    pCTD: 1500,
    ER: 100,
    ESCost: 800,
  },
  Archer: {
    HP: 1200,
    attack: 115,
    PDEF: 200,
    MDEF: 200,
    SPD: 620,
    LUCK: 200,
    pCTR: 150,
    pCTD: 1500,
    ER: 100,
    ESCost: 750,
  },
  Magic: {
    HP: 1150,
    attack: 150,
    PDEF: 160,
    MDEF: 320,
    SPD: 440,
    LUCK: 200,
    pCTR: 80,
    pCTD: 1500,
    ER: 100,
    ESCost: 900,
  },
  Tank: { HP: 2300, attack: 70, PDEF: 480, MDEF: 400, SPD: 400, LUCK: 200, pCTR: 50, pCTD: 1500, ER: 100, ESCost: 900 },
  Assassin: {
    HP: 1200,
    attack: 125,
    PDEF: 220,
    MDEF: 180,
    SPD: 600,
    LUCK: 220,
    pCTR: 220,
    pCTD: 1700,
    ER: 100,
    ESCost: 800,
  },
  Knight: {
    HP: 1800,
    attack: 95,
    PDEF: 400,
    MDEF: 320,
    SPD: 480,
    LUCK: 200,
    pCTR: 80,
    pCTD: 1500,
    ER: 100,
    ESCost: 800,
  },
  Auxiliary: {
    HP: 1350,
    attack: 95,
    PDEF: 240,
    MDEF: 300,
    SPD: 460,
    LUCK: 240,
    pCTR: 60,
    pCTD: 1500,
    ER: 110,
    ESCost: 700,
  },
};

/** Better heroes live longer and hit harder by this factor. */
const qualityFactor: Record<Quality, number> = { N: 1, R: 1.05, SR: 1.1, SSR: 1.18, UR: 1.28 };

/** Shares of a profession's attack that 武力 and 魔力 get, by kind of attack. */
const attackShares = { 1: [1, 0.3], 2: [0.3, 1], 3: [0.8, 0.8] };

function row(sketch: HeroSketch, id: string): HeroRow {
  const { name, quality, space, size = 2, story, skills } = sketch;
  const tags = sketch.tags.split(' ');
  const Profession = tags.find((tag) => tag in professions)!;
  const bType = sketch.both ? 3 : Profession === 'Magic' || Profession === 'Auxiliary' ? 2 : 1;
  const Tags: Record<string, number> = {};
  for (const tag of [...tags, size > 3 ? 'Large' : size > 2 ? 'Medium' : 'Normal']) Tags[tag] = (Tags[tag] ?? 0) + 1;
  return {
    GSID: id,
    Name: name,
    Quality: quality,
    Profession,
    Space: space,
    Size: size,
    Tags,
    bType,
    OriAttri: attributes(professions[Profession], sketch, bType),
    Nskill: `N${id}`,
    Eskill: `E${id}`,
    Pskill: sketch.passive ?? `P${id}`,
    Intro: skills.map((skill) => `${skill}。`).join('\n'),
    firstStory: story,
    Story: [id],
  };
}

/** Life and attack grow with the team space that a hero takes, so that a team is worth its space whatever its heroes. */
function attributes(shares: Shares, { space, quality, but = {} }: HeroSketch, bType: 1 | 2 | 3): OriAttri {
  const { HP, attack, ...others } = shares;
  const strength = (Math.sqrt(1.139 * space ** 1.661) / 6) * qualityFactor[quality];
  const [PATT, MATT] = attackShares[bType].map((share) => attack * strength * share);
  const attris = { HP: HP * strength, PATT, MATT, ...others };
  for (const key of Object.keys(attris) as (keyof OriAttri)[]) attris[key] = Math.round(attris[key] * (but[key] ?? 1));
  return attris;
}

export default table('Heroes', mapValues(heroes, row));
