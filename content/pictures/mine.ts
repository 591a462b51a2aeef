/** The great rift: its land, and the mines under it. */
import { dab, ink, line, placed, solid, sparkles, turned, wrapped } from './brush';
import { creatures } from './creatures';
import { fade, mix, type Picture, picture, random } from './draw';
import { standing } from './landmarks';
import { heap } from './road';
import { clouds, evenEnds, through } from './textures';

const gold = '#ffc53c';
/** Of a layer, and the width after which the land repeats */
const HEIGHT = 450;
/**
 * The rift's ground is written out in numbers for a width of 1500, so this constant can't be
 * changed without redrawing that path.
 */
const LAND = 1500;

/**
 * The pictures are built while the module loads. The drawing functions below are hoisted, but
 * gold, HEIGHT and LAND are constants that those functions read, so they must stay declared above
 * this object; below it, loading would throw.
 */
export const mine: Record<string, Picture> = {
  /** Above ground; its foot is torn, so that it lies over the first stratum. It repeats to both sides, but for the winch */
  rift: picture(LAND, 330, rift(), { density: 1 }),
  winch: picture(150, 290, winch(75, 208)),
  /**
   * Layers of earth, and what is dug into them. The earth repeats to both sides: on sheets of their own nothing mixes into
   * its edges.
   */
  rockGold: picture(750, HEIGHT, rock('#b87a42', '#7c4826', 31), { density: 1, sheet: 'rockGold' }),
  rockDiamond: picture(750, HEIGHT, rock('#6f7fa4', '#39426a', 72), { density: 1, sheet: 'rockDiamond' }),
  rockMore: picture(750, HEIGHT, rock('#5f5470', '#2c2440', 47), { density: 1, sheet: 'rockMore' }),
  caveGold: picture(750, HEIGHT, cave('#b87a42', '#ffb648', '#5a2a18', goldMine()), { density: 1 }),
  caveDiamond: picture(750, HEIGHT, cave('#6f7fa4', '#7fe4ff', '#1c2a5c', diamondMine()), { density: 1 }),
  fossil: picture(870, HEIGHT, `<g transform="translate(60)">${fossil()}</g>`, { density: 1 }),
  /** Between two mines that lie side by side; repeats downwards */
  shaft: picture(96, 120, `<g transform="translate(2)">${shaft()}</g>`),
  /** Its lower end, which a cave covers */
  shaftEnd: picture(96, 100, placed(2, -34, 1, shaft()), { density: 1 }),
  /** Hangs 621 right and 80 down in the gold mine */
  lift: picture(110, 216, lift()),
  glint: picture(48, 48, sparkles([24, 24, 22])),
  /** Hangs from the roof of a cave, with its title ↔ */
  hungSign: picture(120, 110, hungSign('#b87c46'), { border: [40, 50, 40, 30] }),
  hungSignOld: picture(120, 110, hungSign('#7d7280'), { border: [40, 50, 40, 30] }),
  /** The floor of a mine, on which the numbers stand ↔ */
  sleeper: picture(120, 120, sleeper(), { border: [40, 20, 40, 20] }),
};

/** Dug into the rock, and lit from its middle. The floor lies at y 326. */
function cave(rim: string, glow: string, depth: string, within: string): string {
  // One outline serves as halo, wall, clip and final rim, so the four always agree. It ends at y
  // 326, and the part of the picture beneath stays transparent, for the rock to show.
  const shape =
    'M12 326V176Q8 118 74 108Q96 70 176 78Q230 52 318 70Q402 40 486 64Q566 46 632 80Q716 84 730 152L740 326Z';
  // The clip lets the contents overshoot: beams and heaps run past the walls and the floor and are
  // cut off there. As they also cover the inner half of the wall's stroke, the outline is drawn
  // once more on top. The gradient is given in user space, so its centre at 470, 236 is a point of
  // the cave itself.
  return `<radialGradient id="glow" gradientUnits="userSpaceOnUse" cx="470" cy="236" r="430"><stop stop-color="${glow}"/>
    <stop offset=".42" stop-color="${mix(glow, depth, 0.55)}"/><stop offset="1" stop-color="${depth}"/></radialGradient>
    <path d="${shape}" fill="none" stroke="${mix(rim, '#ffffff', 0.3)}" stroke-width="16" stroke-opacity=".5"/>
    <path d="${shape}" fill="url(#glow)" stroke="${ink}" stroke-width="6"/>
    <clipPath id="cave"><path d="${shape}"/></clipPath><g clip-path="url(#cave)">${within}</g>
    <path d="${shape}" fill="none" stroke="${ink}" stroke-width="6"/>`;
}

/** Layers of earth with stones in them; its upper edge is wavy, so that strata lie over each other. */
function rock(light: string, dark: string, seed: number): string {
  // A stone takes three draws for its place and size and a fourth for its tint. Adding a draw, or
  // changing their order, alters the stones that follow.
  const draw = random(seed * 131);
  // Starts and ends at y 18, so that the wave meets itself where the rock repeats after 750.
  const edge = 'M0 18Q90 2 190 14T400 12T600 14T750 18';
  // Every band comes back to the height it started from, which keeps the seam closed. The first
  // reads M0 70Q120 48 260 70T520 74T750 70. Between 128 and 372 there is none, since a cave takes
  // up much of that space.
  const bands = [70, 128, 372, 412].map((y, i) => `M0 ${y}Q${120 + 40 * i} ${y - 22} 260 ${y}T520 ${y + 4}T750 ${y}`);
  const stones = Array.from({ length: 26 }, (_, i) => {
    // Odd stones fall in a belt from y 34 to 74, even ones from 352 to 432, which leaves the
    // middle free. With draws of one half, an odd stone lies at 375, 54 with size 12.
    const [x, y, size] = [draw() * 750, i % 2 ? 34 + draw() * 40 : 352 + draw() * 80, 6 + draw() * 12];
    return solid(
      `M${x - size} ${y}L${x - size * 0.4} ${y - size * 0.7}L${x + size * 0.6} ${y - size * 0.6}L${x + size} ${y + size * 0.2}L${x} ${y + size * 0.6}Z`,
      mix(light, '#fff0d0', 0.25 * draw()),
      { light: [-3, -3], rim: 2.5 },
    );
  });
  // Above the wavy edge everything is clipped away, so the layer over this one can be seen there.
  // Stones may lie across a side, as x covers the full width, hence wrapped with that same width.
  // The edge's own line comes after the clipped group, as inside it the upper half of the stroke
  // would be lost.
  return `${fade('rock', light, dark)}${clouds('grit', '.012 .03', 4, 8, '0 0 0 0 .1 0 0 0 0 .05 0 0 0 0 .06 2.2 0 0 0 -1')}
    ${evenEnds(750, HEIGHT)}<clipPath id="edge"><path d="${edge}V${HEIGHT}H0Z"/></clipPath><g clip-path="url(#edge)">
    <rect width="750" height="${HEIGHT}" fill="url(#rock)"/><g mask="url(#even)">${through('grit', 750, HEIGHT, 0.5)}</g>
    ${line(bands.join(''), 5, mix(dark, '#000000', 0.25))}${wrapped(stones.join(''), 750)}</g>
    <path d="${edge}" fill="none" stroke="${ink}" stroke-width="6"/>`;
}

/** A vein in the wall, with the light on its upper side */
function seam(path: string, colour: string, width = 17): string {
  // Three strokes on one path: at the usual width of 17, ink at 24 leaves a rim of 3.5 on both
  // sides, the vein lies over it at 17, and a light streak of 7.65 is shifted up and to the left.
  return `${line(path, width + 7, ink)}${line(path, width, mix(colour, '#8a3a10', 0.25))}
    <g transform="translate(-2 -3)">${line(path, width * 0.45, mix(colour, '#ffffff', 0.45))}</g>`;
}

/** Holds the roof up */
function prop(x: number): string {
  // Top and foot are hidden rather than fitted: the beam in goldMine reaches down to 104 and is
  // drawn later, over the top at 96, and the cave's clip cuts the foot at 326.
  return solid(`M${x - 13} 330V96H${x + 13}V330Z`, '#9a6a3e', { light: [-5, 0], rim: 4, ink });
}

/** Whoever is paid in gold is seldom seen at work. */
function goldMine(): string {
  // The order of the list is the order of painting: what comes later covers what came before, so
  // the veins stay behind the props, and the cart stands in front of the creature. The exclamation
  // mark after creatures[10501] merely quiets the type check; without that entry the call would
  // throw while the module loads.
  return [
    seam('M20 196L74 214L96 252L150 262M74 214L118 186L172 196M300 60L318 108L292 140M318 108L362 128', gold),
    seam('M420 50L440 92L424 118', gold, 14),
    prop(236),
    solid('M-10 76H760V104H-10Z', '#a8764a', { light: [0, -5], rim: 4, ink }),
    placed(90, 336, 1, heap(320, 92, 4)),
    placed(352, 336, 0.9, heap(230, 60, 8)),
    placed(356, 64, 0.315, creatures[10501]!()),
    placed(478, 326, 0.84, mineCart()),
    sparkles([60, 196, 16], [300, 226, 13], [430, 226, 13], [548, 214, 18], [586, 150, 12], [160, 246, 14]),
  ].join('');
}

/** Full to the brim; the wheels stand on the rails. */
function mineCart(): string {
  const wheel = (at: number) =>
    `<circle cx="${at}" cy="-14" r="20" fill="#9a95a8" stroke="${ink}" stroke-width="5"/><circle cx="${at}" cy="-14" r="7" fill="${ink}"/>`;
  // The heap comes first, so the body and its iron band hide its lower part and it seems to lie
  // inside. The rivets are strokes .1 long and 8 wide, which count on line giving them round ends.
  return [
    placed(0, -86, 1, heap(250, 50, 6)),
    solid('M-128 -98H128L104 -18H-104Z', '#8a5c3c', { light: [-10, -7], rim: 5, ink }),
    line('M-112 -66H114M-106 -42H108', 4, '#5c3822'),
    solid('M-134 -104H134V-86H-134Z', '#b0aabc', { light: [-2, -4], rim: 5, ink }),
    line('M-96 -95h.1M-32 -95h.1M32 -95h.1M96 -95h.1', 8, ink),
    wheel(-62),
    wheel(62),
  ].join('');
}

/** A crystal of four faces, its foot at x, y */
function prism(x: number, y: number, width: number, height: number, colour: string, tilt = 0): string {
  const [w, h] = [width / 2, height];
  // The crystal is drawn upright around 0, 0 and then turned and moved, so that it leans about its
  // foot. With width 52 and height 130, the tip is at 2.6, -130 and the left shoulder at about
  // -22, -96; a tilt of -16 degrees then sends the tip to the left. The base goes down to 8, below
  // the foot, to be sunk in the floor.
  return `<g transform="translate(${x} ${y}) rotate(${tilt})">
    ${solid(`M${-w} 8L${-w * 0.86} ${-h * 0.74}L${w * 0.1} ${-h}L${w * 0.9} ${-h * 0.68}L${w} 8Z`, colour, { light: [-w * 0.75, 0], rim: 5, ink, shade: 0.4 })}
    ${dab(`M${-w * 0.62} 0L${-w * 0.56} ${-h * 0.68}L${-w * 0.2} ${-h * 0.8}L${-w * 0.22} 0Z`, '#ffffff', 0.45)}
    ${line(`M${w * 0.1} ${-h}L${w * 0.22} ${-h * 0.66}V4M${w * 0.22} ${-h * 0.66}L${-w * 0.84} ${-h * 0.72}M${w * 0.22} ${-h * 0.66}L${w * 0.88} ${-h * 0.67}`, 3, mix(colour, '#143060', 0.55))}</g>`;
}

/** He only wants to look at it, with a bomb. */
function diamondMine(): string {
  const ice = '#6fd8f8';
  // Painted from back to front: the first three crystals, the creature and the two pale discs lie
  // behind the great stone, and the other crystals come after it. At scale .88 the stone reaches
  // from its tip at 328 up to about 184, around the middle of the discs at 250.
  return [
    seam('M16 210L70 200L92 162M700 120L664 160L690 204M250 62L262 100L236 128M262 100L300 122', '#8fe8ff', 13),
    prism(58, 330, 52, 130, mix(ice, '#8a6af0', 0.35), -16),
    prism(120, 330, 66, 96, ice, 8),
    prism(196, 332, 44, 66, mix(ice, '#8a6af0', 0.5), 16),
    placed(430, 74, 0.33, creatures[10342]!()),
    `<circle cx="346" cy="250" r="128" fill="#d8fbff" fill-opacity=".16"/><circle cx="346" cy="250" r="104" fill="#d8fbff" fill-opacity=".2"/>`,
    placed(346, 328, 0.88, brilliant()),
    prism(236, 334, 40, 74, mix(ice, '#8a6af0', 0.2), -14),
    prism(424, 336, 46, 62, ice, 12),
    prism(604, 336, 44, 64, mix(ice, '#8a6af0', 0.45), 8),
    prism(728, 334, 56, 120, mix(ice, '#8a6af0', 0.3), 10),
    sparkles([276, 196, 19], [408, 210, 14], [366, 296, 14], [126, 226, 16], [60, 258, 10], [590, 120, 12]),
  ].join('');
}

/** The stone of which every goblin dreams, its tip at 0, 0 */
function brilliant(): string {
  const facets = 'M-104 -110L-58 -106L-30 -164M-58 -106H58M104 -110L58 -106L30 -164M-58 -106L0 0L58 -106';
  // The light and dark patches go right up to the rim and cover the inner half of its stroke, so
  // the outline is drawn again at the end, after the lines of the facets.
  return [
    solid('M-70 -164H70L104 -110L0 0L-104 -110Z', '#5cc8f8', { light: [-14, -6], rim: 6, ink, shade: 0.35 }),
    dab('M-70 -162H-30L-58 -106L-100 -110ZM-30 -162L0 -106H58L30 -162Z', '#dcfaff', 0.75),
    dab('M-58 -106H0L0 0Z', '#c4f4ff', 0.7),
    dab('M58 -106L104 -110L0 0Z', '#1f6fc0', 0.45),
    line(`${facets}M0 -106L-30 -164M0 -106L30 -164`, 3, '#1c5c9c'),
    line('M-70 -164H70L104 -110L0 0L-104 -110Z', 6, ink),
  ].join('');
}

/** Nobody has dug here since it lay down. */
function fossil(): string {
  const bone = '#cfc3b4';
  const piece = (path: string) => solid(path, bone, { light: [-4, -4], rim: 5, ink });
  // Seventeen vertebrae, with t running from 0 at the neck to 1 at the tail's end. The first is at
  // 282, 232 with size 25; the middle one, t .5, at 487 and about 176, the arch of the back; the
  // last at 692 and about 292 with size 9.5. The angle turns with them from -18 to 34 degrees.
  const spine = Array.from({ length: 17 }, (_, i) => {
    const t = i / 16;
    const x = 282 + 410 * t;
    const y = 232 - 74 * Math.sin(t * 3.0) + 70 * t * t;
    const size = 25 * (1 - 0.62 * t);
    return { x, y, size, angle: -18 + 52 * t };
  });
  // Vertebrae 2 to 9 carry ribs, eight in number, and the table has eight lengths, longest in the
  // middle. The exclamation mark relies on that: with a longer slice the length would be undefined
  // and the path would contain NaN.
  const ribs = spine.slice(2, 10).map(({ x, y }, i) => {
    const long = [70, 92, 106, 110, 104, 90, 70, 48][i]!;
    return `M${x} ${y + 8}Q${x + 34} ${y + long * 0.5} ${x - 6} ${y + long}`;
  });
  // The ribs come before the spine, which hides their upper ends, and the skull after it, over the
  // first vertebrae. The group that moves the skull is opened and closed by separate strings, so
  // whatever belongs to the skull has to stay between the two.
  return [
    `<radialGradient id="hollow"><stop stop-color="#0e0a1c"/><stop offset="1" stop-color="#0e0a1c" stop-opacity="0"/></radialGradient>
    <ellipse cx="375" cy="240" rx="372" ry="190" fill="url(#hollow)" fill-opacity=".55"/>`,
    line(ribs.join(''), 19, ink) + line(ribs.join(''), 10, bone),
    ...spine.map(({ x, y, size, angle }) =>
      turned(
        angle,
        x,
        y,
        piece(
          `M${x - size * 0.62} ${y - size * 0.7}L${x} ${y - size * 1.5}L${x + size * 0.62} ${y - size * 0.7}V${y + size * 0.7}H${x - size * 0.62}Z`,
        ),
      ),
    ),
    '<g transform="translate(20 36)">',
    piece(
      'M250 176Q286 170 292 206Q286 238 250 240L214 262L196 286L96 292Q66 290 64 262L78 236Q92 212 130 206Q160 150 214 154Q240 156 250 176Z',
    ),
    piece('M98 300L194 296L232 270L252 262Q246 306 206 326L116 330Q88 326 98 300Z'),
    dab('M186 196a22 20 0 1 1 44 2a22 20 0 1 1 -44 -2ZM92 244l14 -8l4 12l-12 6Z', '#120c1e'),
    dab('M108 290l8 20l8 -21ZM138 289l8 20l8 -21ZM168 288l7 17l8 -20Z', '#fff4dc'),
    line('M198 198h.1', 10, '#ffd860'),
    '</g>',
    standing([
      ['mushroom', 560, 372, 66],
      ['mushroom', 612, 384, 44],
      ['crystalPurple', 690, 360, 78],
      ['mushroom', 40, 384, 50],
    ]),
  ].join('');
}

/** Red tables of rock. What a phone shows lies in the middle. */
function rift(): string {
  // The point x, y is the middle of the foot. For 495, 256, 330, 132 the foot goes from 330 to
  // 660, and the flat top lies at y 124 from 396 to 587.4. The top is a little off centre, so the
  // rock does not look symmetrical.
  const mesa = (x: number, y: number, width: number, height: number, colour: string) => {
    const w = width / 2;
    const top = y - height;
    return [
      solid(
        `M${x - w} ${y}L${x - w * 0.7} ${top + height * 0.42}L${x - w * 0.6} ${top}H${x + w * 0.56}L${x + w * 0.68} ${top + height * 0.5}L${x + w} ${y}Z`,
        colour,
        { light: [-w * 0.22, 0], rim: 4, ink },
      ),
      line(
        `M${x - w * 0.62} ${top + height * 0.2}H${x + w * 0.58}M${x - w * 0.7} ${top + height * 0.46}H${x + w * 0.64}`,
        4,
        mix(colour, '#5a1c1c', 0.35),
      ),
    ].join('');
  };
  const cloud = dab('M-70 20Q-74 -4 -46 -6Q-40 -32 -12 -30Q6 -48 28 -28Q50 -30 54 -8Q78 -4 72 20Z', '#fffaf0', 0.85);
  // Starts and ends at the same heights, 242 above and 306 below, so the land joins itself when
  // repeated. The 20 units added on both sides carry the outline's upright ends out of the
  // picture; otherwise a dark line would mark the seam.
  const ground =
    'M-20 242H0Q180 226 375 246Q485 226 595 244T815 240T1015 246T1125 238Q1320 226 1500 242H1520V306H1500Q1400 316 1300 306T1125 300Q1065 326 975 306T795 312T625 304T465 316Q435 333 385 320T200 314C130 318 80 298 0 306H-20Z';
  const sun = `<circle cx="705" cy="182" r="80" fill="#fff0bc" fill-opacity=".4"/><circle cx="705" cy="182" r="52" fill="#fff4cc"/>`;
  // Later things overlap earlier ones, so the sun and clouds stay behind the rocks. The mesa at 60
  // is 300 wide and begins at -90, beyond the left side, which is why the list goes through
  // wrapped below.
  const things = [
    sun,
    placed(775, 84, 1, cloud),
    placed(931, 132, 0.62, cloud),
    placed(150, 96, 0.8, cloud),
    placed(1390, 70, 0.9, cloud),
    mesa(60, 252, 300, 110, '#c9704a'),
    mesa(1270, 252, 240, 84, '#d99a72'),
    mesa(845, 250, 250, 96, '#d99a72'),
    mesa(495, 256, 330, 132, '#c9704a'),
    mesa(675, 262, 150, 60, '#d88a58'),
    mesa(1075, 262, 260, 128, '#b85c40'),
  ];
  // The sky stops at 290, behind the ground, so that none of it shows under the torn lower edge.
  return [
    `${fade('sky', '#4f8fc4', '#ffd9a0')}<path d="M0 0H${LAND}V290H0Z" fill="url(#sky)"/>`,
    wrapped(things.join(''), LAND),
    solid(ground, '#d8924e', { light: [0, -9], rim: 5, ink }),
    line(
      'M90 262q20 -8 44 0M240 276q20 -6 40 0M415 272q20 -8 44 0M575 282q24 -8 50 0M735 268q20 -8 44 0M855 284q20 -6 40 0M1220 268q20 -6 40 0M1350 280q20 -6 40 0',
      4,
      '#a8602c',
    ),
    standing([
      ['cactus', 160, 256, 60],
      ['rockRed', 300, 258, 46],
      ['cactus', 431, 256, 74],
      ['rockRed', 805, 256, 52],
      ['cart', 897, 268, 56],
      ['cactus', 771, 254, 46],
      ['bones', 587, 268, 60],
      ['rockRed', 1200, 256, 44],
      ['cactus', 1330, 262, 70],
    ]),
  ].join('');
}

/** Lets the basket down */
function winch(x: number, y: number): string {
  const wood = (path: string) => solid(path, '#a8703e', { light: [-4, -3], rim: 4.5, ink });
  // The origin is the middle between the feet. Placed at 75, 208, legs that spread 64 to both
  // sides take up 11 to 139 of the width of 150, and the wheel's top, at -196.5, comes to 11.5.
  // The rope hangs to 30 below the origin, past the feet. The circles give no cx, which SVG takes
  // as 0.
  return placed(
    x,
    y,
    1,
    [
      wood('M-64 6L-22 -150H-4L-44 6ZM64 6L22 -150H4L44 6Z'),
      wood('M-48 -48H48V-32H-48ZM-34 -98H34V-84H-34Z'),
      `<path d="M0 -150V30" stroke="${ink}" stroke-width="7"/><path d="M0 -150V30" stroke="#e8c88a" stroke-width="3"/>`,
      `<circle cy="-152" r="36" fill="none" stroke="${ink}" stroke-width="17"/><circle cy="-152" r="36" fill="none" stroke="#b4aec0" stroke-width="9"/>`,
      line('M-32 -152H32M0 -184V-120M-23 -175L23 -129M23 -175L-23 -129', 5, ink),
      `<circle cy="-152" r="9" fill="#f0bc54" stroke="${ink}" stroke-width="4"/>`,
    ].join(''),
  );
}

/** What is seen of it in the rock between two caves */
function shaft(): string {
  const wood = (path: string) => solid(path, '#95623a', { light: [-4, 0], rim: 4, ink });
  // Made to repeat after 120: the beams lie around y 0 and y 120, so a tile shows the lower half
  // of one at its top and the upper half of the other at its bottom, and two tiles make a whole
  // beam. Posts run 6 past both ends to keep their cross rims out of sight. The rope comes before
  // the beams and passes behind them.
  return `<rect x="8" width="76" height="120" fill="#1c1014" fill-opacity=".72"/>
    ${line('M16 4L76 116', 9, ink)}${line('M16 4L76 116', 4, '#7a5030')}
    <path d="M46 0V120" stroke="${ink}" stroke-width="8"/><path d="M46 0V120" stroke="#e8c88a" stroke-width="3.500"/>
    ${wood('M2 -6H18V126H2ZM74 -6H90V126H74Z')}${wood('M0 -9H92V9H0ZM0 111H92V129H0Z')}`;
}

/** An iron basket with a lantern, on its way */
function lift(): string {
  const ropes = 'M55 4V50M55 46L20 98M55 46L90 98';
  // The glow lies at the very back, so it shines around the lantern without veiling the iron. The
  // ropes meet at 55, 46 and part to 20 and 90, where the bar across the top covers their ends.
  return [
    `<radialGradient id="lamp"><stop stop-color="#ffd870" stop-opacity=".8"/><stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient>
    <circle cx="55" cy="138" r="54" fill="url(#lamp)"/>`,
    line(ropes, 8, ink) + line(ropes, 3, '#e8c88a'),
    line('M22 98V172M88 98V172', 9, ink) + line('M22 98V172M88 98V172', 4, '#b4aec0'),
    solid('M12 92H98V106H12Z', '#b4aec0', { light: [-2, -3], rim: 4, ink }),
    solid('M42 112H68L72 144H38Z', '#ffd25a', { light: [-3, -2], rim: 4, ink }),
    solid('M10 162H100L94 206H16Z', '#8a5c3c', { light: [-5, -4], rim: 4.5, ink }),
    line('M14 182H96', 4, '#5c3822'),
  ].join('');
}

function hungSign(colour: string): string {
  const chain = 'M26 -4V36M94 -4V36';
  // The chains begin above the picture, so they seem to come out of the roof, and end at 36, under
  // the board that starts at 34. They and the rivets stand 26 from the nearer side, within the
  // borders given with the picture, so that stretching the middle for a long title leaves them in
  // shape.
  return [
    line(chain, 10, ink) + line(chain, 4, '#c8c0d0'),
    solid('M5 34L115 34L116 102L4 102Z', colour, { light: [-3, -5], rim: 5, ink }),
    `<path d="M13 43H107V93H13Z" fill="none" stroke="${mix(colour, '#2a1408', 0.4)}" stroke-width="3"/>`,
    line('M26 40h.1M94 40h.1', 9, ink),
  ].join('');
}

function sleeper(): string {
  // Runs 20 past both sides, which puts the rims of the ends outside the picture. What remains is
  // the same from left to right, so it can be stretched or set side by side without a seam.
  return [
    solid('M-20 6H140V112H-20Z', '#7c5232', { light: [0, -10], rim: 5, ink }),
    line('M-20 10H140', 5, '#b98654'),
    line('M-20 60H140', 3, '#5a3820'),
  ].join('');
}
