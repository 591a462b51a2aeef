/** Where factions have their boxes, what they write, and how they stand to the player. */
import { bold, dab, line, solid, turned } from './brush';
import { fade, icon, mix, type Picture, palette, picture, rect, slices } from './draw';
import { standing } from './landmarks';
import { road } from './road';
import { clouds, evenEnds, through } from './textures';

const ink = palette.outline;
const moods = { Bad: '#b03a34', Nor: '#7a6a8e', Good: '#4f8f46' };

export const embassy: Record<string, Picture> = {
  /** The house in which the factions have their boxes; repeats to both sides */
  playhouse: picture(750, 1624, playhouse(), { density: 1 }),
  ...Object.fromEntries(
    Object.entries(moods).flatMap(([mood, colour]) => [
      // Those who sit between them lean out between the drapes, and on the rail
      [`box${mood}`, picture(726, 142, dusk(colour), { density: 1 })],
      [`drapes${mood}`, picture(726, 142, drapes(colour), { density: 1.5 })],
      [`rail${mood}`, picture(740, 74, rail(colour), { density: 1.5 })],
    ]),
  ),
  owl: picture(190, 210, owl()),
  /** The back of the letter's envelope, and its front, into which the sheet is tucked */
  envelopeBack: picture(720, 200, envelopeBack(), { density: 1.5 }),
  envelopeFront: picture(720, 306, envelopeFront(), { density: 1.5 }),
  /** Under the letter ↔ */
  letterShade: slices(
    200,
    90,
    `<filter id="soft" x="-.5" y="-.5" width="2" height="2"><feGaussianBlur stdDeviation="24"/></filter>
    ${rect(52, 52, 96, 96, 20, 'fill="#1a0a08" fill-opacity=".62" filter="url(#soft)"')}`,
  ),
  /** Grows with its lines ↔ */
  letterSheet: picture(160, 160, letterSheet(), { border: [40, 40, 40, 40] }),
  /** The sender's portrait lies on it, cut to 122 × 132 */
  stamp: picture(154, 164, stamp()),
  /** From war to alliance */
  favourRope: picture(564, 84, favourRope()),
  favourHand: picture(64, 74, favourHand()),
  /** A point that helps, one that harms, and one with a gift; the sign lies 66 from its top */
  wj_17: picture(67, 100, pin('#5aa83c')),
  wj_15: picture(67, 100, pin('#c8443a')),
  pinGift: picture(67, 100, pin('#f0ac34')),
  infoFrame: slices(64, 24, rect(3, 3, 58, 58, 18, 'fill="#fffaf0" stroke="#b8803c" stroke-width="5"')),
  /** Stands on the frame of a point's info; its tip is 20 right of its middle */
  infoPointer: picture(144, 140, pointer()),
};

function playhouse(): string {
  const panels = Array.from({ length: 7 }, (_, i) =>
    rect(8 + i * 107, 700, 92, 900, 10, 'fill="#5c2a30" stroke="#2c1216" stroke-width="4"'),
  );
  return `${fade('wall', '#7c3438', '#3c181e')}<rect width="750" height="1624" fill="url(#wall)"/>
    ${clouds('velvet', '.02 .004', 3, 4, '0 0 0 0 .1 0 0 0 0 .02 0 0 0 0 .04 1.8 0 0 0 -.8')}${panels.join('')}
    ${evenEnds(750, 1624)}<g mask="url(#even)">${through('velvet', 750, 1624, 0.6)}</g>
    ${[96, 650].map((x) => `<radialGradient id="l${x}"><stop stop-color="#ffd070" stop-opacity=".6"/><stop offset="1" stop-color="#ffb050" stop-opacity="0"/></radialGradient><circle cx="${x}" cy="60" r="190" fill="url(#l${x})"/>`).join('')}`;
}

/** Whoever sits there is lit from below. */
function dusk(colour: string): string {
  return `${fade('dim', mix(colour, '#180a14', 0.82), mix(colour, '#2a1018', 0.35))}
    <path d="M5 176V34Q5 5 34 5H692Q721 5 721 34V176Z" fill="url(#dim)"/>`;
}

function drapes(colour: string): string {
  const valance = Array.from({ length: 11 }, (_, i) => `Q${33 + i * 66} 58 ${66 + i * 66} 26`).join('');
  const drape = bold('M-10 0H92Q86 70 44 104Q62 140 54 190H-10Z', colour, [-8, -3]);
  const folds = line('M24 8Q26 60 12 96M56 8Q52 56 28 100M30 116Q34 150 28 176', 4, mix(colour, '#1a0c14', 0.45));
  const side = `${drape}${folds}${line('M8 106Q28 116 46 102', 13, ink)}${line('M8 106Q28 116 46 102', 7, '#f4b83c')}`;
  return `<clipPath id="frame"><path d="M5 176V34Q5 5 34 5H692Q721 5 721 34V176Z"/></clipPath><g clip-path="url(#frame)">
    ${side}<g transform="translate(726) scale(-1 1)">${side}</g>
    ${bold(`M0 -10V26${valance}V-10Z`, colour, [-4, -7])}
    ${line(`M0 26${valance}`, 4, '#f4b83c')}</g>
    <path d="M5 180V34Q5 5 34 5H692Q721 5 721 34V180" fill="none" stroke="${ink}" stroke-width="11"/>
    <path d="M5 180V34Q5 5 34 5H692Q721 5 721 34V180" fill="none" stroke="#e0a23c" stroke-width="5"/>`;
}

/** Of wood, with a cloth over it */
function rail(colour: string): string {
  const cloth = Array.from({ length: 9 }, (_, i) => `Q${704 - i * 79} 76 ${665 - i * 79} 56`).join('');
  return [
    bold(`M22 16H718V56${cloth}H22Z`, colour, [-4, -6]),
    line('M60 60h.1M140 60h.1M220 60h.1M298 60h.1M377 60h.1M456 60h.1M535 60h.1M614 60h.1M690 60h.1', 7, '#f4b83c'),
    bold('M4 4H736V24H4Z', '#d0924a', [-3, -5]),
  ].join('');
}

/** Brings what the factions write, and waits for an answer that it never gets. */
function owl(): string {
  const claws = 'M66 192v8M78 192v8M112 192v8M124 192v8';
  const wing = bold('M30 92Q8 120 22 166Q48 172 56 140Z', '#7a5236', [-4, -5]);
  return [
    bold('M95 40Q156 40 160 108Q162 182 95 188Q28 182 30 108Q34 40 95 40Z', '#a87850', [-9, -9]),
    dab('M95 108Q134 108 132 150Q126 178 95 180Q64 178 58 150Q56 108 95 108Z', '#f0d8b0'),
    line('M78 150q6 8 12 0M100 150q6 8 12 0M88 166q7 8 14 0', 4, '#a87850'),
    wing,
    `<g transform="translate(190) scale(-1 1)">${wing}</g>`,
    bold('M34 62L30 26L64 46ZM156 62L160 26L126 46Z', '#a87850', [-3, -3]),
    `<circle cx="68" cy="84" r="27" fill="#fff4dc" stroke="${ink}" stroke-width="6"/><circle cx="122" cy="84" r="27" fill="#fff4dc" stroke="${ink}" stroke-width="6"/>
    <circle cx="70" cy="88" r="12" fill="${ink}"/><circle cx="120" cy="88" r="12" fill="${ink}"/><circle cx="66" cy="83" r="4" fill="#fff"/><circle cx="116" cy="83" r="4" fill="#fff"/>`,
    bold('M86 98L104 98L95 118Z', '#f4b83c', [-2, -2]),
    // A postman's cap
    bold('M48 46Q46 12 95 10Q144 12 142 46Q95 32 48 46Z', '#2f5a9c', [-5, -5]),
    bold('M40 52Q95 30 150 52Q140 62 95 50Q50 62 40 52Z', '#1f3a6a', [-2, -3]),
    line('M95 26h.1', 15, ink) + line('M95 26h.1', 9, '#f4b83c'),
    turned(
      -7,
      95,
      150,
      [
        bold('M44 122H146V188H44Z', '#fff4dc', [-4, -4]),
        line('M48 184L86 152M142 184L104 152', 4, '#c8a878'),
        bold('M44 122H146L95 162Z', '#fffaf0', [-1, -4]),
        line('M95 156h.1', 28, ink) + line('M95 156h.1', 19, '#d8402f'),
      ].join(''),
    ),
    line(claws, 15, ink) + line(claws, 8, '#f0a830'),
  ].join('');
}

function envelopeBack(): string {
  return [
    bold('M10 196L10 120L360 6L710 120V196Z', '#b87c3c', [-3, -8]),
    dab('M26 190V130L360 22L694 130V190Z', '#a8343a'),
    line(
      'M70 190L120 104M150 190L215 74M240 190L310 44M330 190L400 40M420 190L485 68M510 190L570 96M600 190L650 120',
      8,
      '#8a2228',
    ),
  ].join('');
}

function envelopeFront(): string {
  return [
    bold('M10 6V300H710V6L360 64Z', '#dca35c', [-6, -8]),
    line('M14 296L300 84M706 296L420 84', 5, '#b07a3a'),
    line('M14 11L360 67L706 11', 5, '#ffdf9e'),
    line('M360 60h.1', 92, ink) + line('M360 60h.1', 80, '#b8302a') + line('M358 57h.1', 66, '#dc4a3a'),
    icon('quill-ink', 359, 58, 46, '#ffd0b0'),
  ].join('');
}

function letterSheet(): string {
  return `${fade('paper', '#fffaf0', '#f4e6c4')}
    <path d="M8 12L80 7L152 11L154 80L151 158H9L6 80Z" fill="#1a0c08" fill-opacity=".35" transform="translate(5 7)"/>
    <path d="M8 12L80 7L152 11L154 80L151 158H9L6 80Z" fill="url(#paper)" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>`;
}

/** With holes along its edges */
function stamp(): string {
  const holes = [0, 1, 2, 3, 4, 5, 6, 7].flatMap((i) => [
    `M${11 + i * 19} 4h.1M${11 + i * 19} 160h.1`,
    `M4 ${14 + i * 19.4}h.1M150 ${14 + i * 19.4}h.1`,
  ]);
  return `${fade('sky', '#ffd27a', '#e8784a')}<mask id="holes"><rect width="154" height="164" fill="#fff"/>${line(holes.join(''), 10, '#000')}</mask>
    <g mask="url(#holes)" transform="translate(3 5)"><rect x="2" y="2" width="148" height="158" fill="#5a3420" fill-opacity=".4"/></g>
    <g mask="url(#holes)"><rect x="2" y="2" width="148" height="158" fill="#ffffff"/></g>
    ${rect(14, 14, 126, 136, 3, `fill="url(#sky)" stroke="${ink}" stroke-width="3"`)}`;
}

/** It was voted the quietest neighbour of the year. */
function graveyard(): string {
  return [
    `<linearGradient id="night" x2="0" y2="1"><stop stop-color="#141c48"/><stop offset=".55" stop-color="#4a4f94"/><stop offset="1" stop-color="#9a86b8"/></linearGradient>
    <radialGradient id="moon"><stop offset=".45" stop-color="#fff2c0" stop-opacity=".75"/><stop offset="1" stop-color="#fff2c0" stop-opacity="0"/></radialGradient>
    <rect width="750" height="700" fill="url(#night)"/>`,
    strewn(46, 330, 4),
    `<circle cx="600" cy="150" r="150" fill="url(#moon)"/><circle cx="600" cy="150" r="82" fill="#fff2c0" stroke="${ink}" stroke-width="5"/>`,
    line('M574 128h.1M622 176h.1M630 122h.1', 19, '#ecd898'),
    dab('M0 470Q120 350 270 430T520 400T750 440V700H0Z', '#39407a'),
    standing([
      ['bareDark', 70, 470, 210],
      ['bareDark', 690, 476, 190],
      ['pineDark', 250, 440, 90],
      ['pineDark', 520, 430, 100],
    ]),
    solid('M-10 520Q160 440 360 500T760 490V710H-10Z', '#54608a', { light: [0, -10], rim: 5, ink }),
    standing([
      ['tombstone', 66, 560, 110],
      ['tombstone', 166, 520, 82],
      ['tombstone', 672, 566, 116],
      ['tombstone', 590, 522, 84],
      ['lamp', 16, 580, 120],
      ['mushroom', 120, 590, 50],
    ]),
  ].join('');
}

/** They pull at one end, and they pull at the other. */
function favourRope(): string {
  const end = (x: number, colour: string, shape: string) =>
    `<circle cx="${x}" cy="42" r="37" fill="${mix(colour, '#1a0c14', 0.45)}" stroke="${ink}" stroke-width="5"/>
    <circle cx="${x}" cy="39" r="34" fill="${colour}" stroke="${ink}" stroke-width="4"/>${icon(shape, x, 39, 46, '#fff4dc')}`;
  return `<linearGradient id="favour"><stop stop-color="#c83a32"/><stop offset=".3" stop-color="#e88a5a"/><stop offset=".5" stop-color="#f0dcae"/>
    <stop offset=".7" stop-color="#a8cc62"/><stop offset="1" stop-color="#3f9a38"/></linearGradient>
    ${rect(40, 24, 484, 32, 14, `fill="url(#favour)" stroke="${ink}" stroke-width="5"`)}
    ${rect(50, 30, 464, 8, 4, 'fill="#ffffff" fill-opacity=".45"')}
    ${line('M161 27V53M282 20V60M403 27V53', 4, ink)}${end(40, '#c8443a', 'crossed-swords')}${end(524, '#4f9a40', 'shaking-hands')}`;
}

function favourHand(): string {
  return bold('M32 70L8 38Q2 12 32 5Q62 12 56 38Z', '#ffd23e', [-5, -5]) + icon('hearts', 32, 29, 30, '#c83a30');
}

/** Hangs from the rope. */
function pin(colour: string): string {
  return (
    bold('M33.500 4L45 32Q63 42 63 66Q61 96 33.500 96Q6 96 4 66Q4 42 22 32Z', colour, [-4, -5]) +
    `<circle cx="33.500" cy="66" r="21" fill="#fff6e0" stroke="${ink}" stroke-width="4"/>`
  );
}

/** From a point down to what it tells */
function pointer(): string {
  return `<path d="M2 127Q70 112 92 6Q98 104 122 127V134H2Z" fill="#fffaf0"/>
    <path d="M2 127Q70 112 92 6Q98 104 122 127" fill="none" stroke="#b8803c" stroke-width="5" stroke-linejoin="round"/>`;
}

/** Whoever writes without being known */
export const unknownSender = picture(
  800,
  800,
  `${solid('M60 820Q70 560 300 520H500Q730 560 740 820Z', '#4a4258', { light: [-26, -30], rim: 10, ink: '#000' })}
  ${solid('M210 330Q200 90 400 84Q600 90 590 330Q580 560 400 566Q220 560 210 330Z', '#5a5068', { light: [-26, -30], rim: 10, ink: '#000' })}
  ${line('M330 270Q336 200 402 200Q474 202 472 268Q468 318 402 336V384M402 452h.1', 44, '#ffe6b0')}`,
  { density: 0.75 },
);

/** The home of a faction, behind whoever speaks for it. Its name begins with the land. */
export function home(name: string): Picture {
  const land = name.split('_')[0];
  const drawing = land === 'night' ? graveyard() : `<g transform="translate(0 -330)">${road[`event_${land}`]!.svg}</g>`;
  return picture(750, 700, drawing, { density: 1, sheet: `home-${land}` });
}

/** Stars, from the upper left corner on */
function strewn(count: number, height: number, size: number): string {
  const dots = Array.from(
    { length: count },
    (_, i) => `M${(i * i * 37 + i * 91) % 750} ${(i * i * 53 + i * 67) % height}h.1`,
  );
  return line(dots.join(''), size, '#ffffff');
}
