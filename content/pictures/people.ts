/** People: a face of the DiceBear style "Adventurer" over clothes that show what they fight as. */
import * as faces from '@dicebear/adventurer';
import { createAvatar } from '@dicebear/core';
import { mix } from './draw';

/** What a person wears over the shoulders. */
export type Clothes = keyof typeof clothes;

export interface Person {
  /** Any text; the same text gives the same face */
  seed: string;
  clothes: Clothes;
  colour: string;
  skin?: string;
  pointedEars?: boolean;
  beard?: boolean;
  /** A hair of the style, such as "short04" or "long16", and its colour */
  hair?: string;
  hairColour?: string;
}

/** The parts of the style that suit the game: no glasses, no slapstick. */
const eyes = variants('variant', [1, 2, 3, 4, 5, 6, 7, 12, 14, 16, 18, 22, 23, 24, 25, 26]);
const mouths = variants('variant', [1, 2, 4, 5, 9, 10, 20, 21, 22, 23, 25, 26, 27, 29, 30]);
const hair = [
  ...variants('short', [1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 14, 15, 16, 17, 18]),
  ...variants('long', [1, 2, 4, 5, 7, 9, 10, 11, 12, 13, 14, 16, 17, 19, 20, 21, 23, 24, 25, 26]),
];

/** The bust of a person, 800 units wide and high, feet of the bust on the lower edge. */
export function bust(person: Person): string {
  const { base, features } = face(person);
  const skin = /fill="(#[0-9a-f]{6})"/i.exec(base.slice(base.indexOf('fill-rule')))![1];
  const beard = person.beard ? beardOf(person.hairColour ?? '#6a4e35') : '';
  const ear = person.pointedEars ? pointedEar(skin) : '';
  return `<g stroke="#000" stroke-width="9" stroke-linejoin="round">
      <path d="M335 500V690L405 765L475 690V500Z" fill="${mix(skin, '#000000', 0.18)}"/>${clothes[person.clothes](person.colour)}</g>
    <g transform="translate(54 26) scale(.94)">${base}${beard}${features}${ear}</g>`;
}

/** The style draws a head as two shapes, then everything on it. */
function face({ seed, skin, hair: style, hairColour, pointedEars }: Person): { base: string; features: string } {
  const svg = createAvatar(faces, {
    seed,
    eyes: eyes as [],
    mouth: mouths as [],
    hair: (style ? [style] : hair) as [],
    glassesProbability: 0,
    earringsProbability: pointedEars ? 0 : 8,
    features: ['freckles', 'birthmark'],
    featuresProbability: 15,
    ...(skin && { skinColor: [skin.slice(1)] }),
    ...(hairColour && { hairColor: [hairColour.slice(1)] }),
  }).toString();
  const [, base, features] = /<g mask="[^"]*">((?:<path[^>]*>){2})(.*)<\/g><\/svg>$/s.exec(svg)!;
  return { base, features };
}

const clothes = {
  armour: (colour: string) => `
    <path d="M190 800Q200 660 320 640Q400 690 490 640Q610 660 620 800Z" fill="${mix(colour, '#9aa4b4', 0.8)}"/>
    <path d="M320 640Q400 720 490 640L500 690Q400 770 308 690Z" fill="${colour}"/>
    <path d="M400 735V800" fill="none"/>
    <path d="M120 800Q110 660 225 632Q300 640 290 720Q230 720 205 800Z" fill="${mix(colour, '#dde4ee', 0.88)}"/>
    <path d="M690 800Q700 660 585 632Q510 640 520 720Q580 720 605 800Z" fill="${mix(colour, '#b3bdcc', 0.88)}"/>`,
  plate: (colour: string) => `
    <path d="M180 800Q190 650 310 630H500Q620 650 630 800Z" fill="${mix(colour, '#ffffff', 0.1)}"/>
    <path d="M300 610Q400 670 510 610L530 700Q400 770 282 700Z" fill="${mix(colour, '#dde4ee', 0.85)}"/>
    <path d="M90 800Q70 630 215 600Q320 640 285 740Q215 730 190 800Z" fill="${mix(colour, '#dde4ee', 0.85)}"/>
    <path d="M720 800Q740 630 595 600Q490 640 525 740Q595 730 620 800Z" fill="${mix(colour, '#b3bdcc', 0.85)}"/>
    <path d="M120 690Q200 640 280 690M690 690Q610 640 530 690" fill="none"/>`,
  cloak: (colour: string) => `
    <path d="M130 800Q140 660 300 620Q400 720 510 620Q670 660 680 800Z" fill="${colour}"/>
    <path d="M300 620Q230 690 260 800M510 620Q580 690 550 800" fill="none"/>
    <path d="M285 632Q330 600 335 600Q400 730 475 600Q500 610 525 632Q470 780 405 790Q330 770 285 632Z" fill="${mix(colour, '#000000', 0.3)}"/>
    <circle cx="404" cy="752" r="24" fill="#e9b64b"/>`,
  robe: (colour: string) => `
    <path d="M150 800Q160 660 310 632L405 770L500 632Q650 660 660 800Z" fill="${colour}"/>
    <path d="M310 632L405 770L500 632L540 655L430 800H380L270 655Z" fill="${mix(colour, '#ffe7a8', 0.65)}"/>`,
  tunic: (colour: string) => `
    <path d="M160 800Q170 660 320 636Q400 700 490 636Q640 660 650 800Z" fill="${colour}"/>
    <path d="M320 636Q400 700 490 636L510 660Q400 750 300 660Z" fill="#f3e6cc"/>
    <path d="M405 716V800M385 750L425 770M425 750L385 770" fill="none"/>`,
};

function beardOf(colour: string): string {
  const shape =
    'M152 440Q168 560 208 610Q290 742 372 748Q462 736 516 626Q548 570 556 478Q520 512 470 496Q430 462 380 478Q330 452 284 470Q220 480 152 440Z';
  return `<path d="${shape}" fill="${colour}" stroke="#000" stroke-width="8" stroke-linejoin="round"/>`;
}

/** Over the round ear of the style, above the hair. */
function pointedEar(skin: string): string {
  return `<path d="M540 392Q630 330 726 318Q700 420 596 492Q552 512 532 478Z" fill="${skin}" stroke="#000" stroke-width="9" stroke-linejoin="round"/>
    <path d="M574 452Q614 400 668 366" fill="none" stroke="#000" stroke-width="7" stroke-linecap="round"/>`;
}

function variants(prefix: string, numbers: number[]): string[] {
  return numbers.map((number) => prefix + String(number).padStart(2, '0'));
}
