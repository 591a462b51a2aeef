/** Animals and dragons; busts, 800 units wide. */
import { dab, eyes, flat, type Look, limb, line, placed } from '../brush';
import { mix } from '../draw';

/**
 * Each animal is built as one string of SVG markup, by joining shapes from the brush helpers with
 * a few raw elements. SVG paints in document order, so the arrays read from back to front, and
 * moving an entry changes what covers what. The functions share no state but three colours. Two
 * templates, one for wolves and one for dragons, draw a whole bust from a few colours and a look;
 * the beasts built on them put extras before the call to have them behind, and after it to have
 * them in front. Coordinates are absolute, with the bodies running down to y 800.
 */
const white = '#fffaf0';
/**
 * For the two horns that dragon draws, and so the same on both dragons. The rhino's horns have a
 * colour of their own, written where they are drawn.
 */
const horn = '#f3dfb4';
/**
 * Noses of the panda, the hyena and the wolf, and the nostrils of the qilin. It is a little
 * lighter than the '#000' that the raw elements use for their outlines.
 */
const dark = '#1b1420';

/** 报丧鸦: it is hungry, nothing else. */
export function raven(): string {
  // Body and head are two shapes that overlap between about y 590 and 640. Sharing one colour is
  // what makes them read as a single bird.
  const feathers = '#55507a';
  // The beak is two halves with the crust painted between them: lower half, crust and crumbs, then
  // upper half. The crust starts at y 500 and the upper half reaches down to about 550, so its top
  // edge is hidden as if bitten. Put the crust last and it would hang in front of the beak.
  return [
    limb('M130 800Q150 640 300 590L540 590Q680 660 690 800Z', feathers),
    line('M300 800Q310 720 360 690M500 800Q500 730 560 700', 8),
    limb(
      'M190 400Q190 220 360 190L330 110L420 170L440 80L490 180L570 130L556 220Q650 290 640 430Q640 620 420 640Q200 630 190 400Z',
      feathers,
    ),
    // Between its beak, the crust that it came for
    flat('M130 560Q220 640 350 590L350 520Z', '#c98a2a', 10),
    limb('M150 500H280Q310 560 270 620Q200 650 160 610Q130 560 150 500Z', '#f6dcae', [-10, -12]),
    dab('M190 566l16 6l-10 12zM236 576l16 2l-8 14zM206 606l16 -2l-4 12z', '#9a6430'),
    limb('M340 430Q200 410 90 520Q220 550 360 530Q390 480 340 430Z', '#f0b040', [-10, -18]),
    eyes('amazed', 400, 370, 0.88),
  ].join('');
}

/** 疾风隼: a courier with goggles and a letter. */
export function falcon(): string {
  const feathers = '#b9845a';
  // Breast and cheeks. The cheeks go on after the head and before the beak, so that the beak still
  // covers their middle.
  const cream = '#f3e2c4';
  // Straps are the same path drawn twice, first wide and then narrow in brown: 40 and 24 leave a
  // rim of 8 units on either side. If one path changes, its twin must change too. The goggles take
  // their height from x, with 270 giving 252 and anything else 228, so a third lens would sit
  // level with the right one. The letter comes after the strap to lie on top of it, and its seal
  // at 442, 744 covers the point where the flap ends.
  return [
    limb('M130 800Q150 640 300 590L540 590Q680 660 690 800Z', feathers),
    dab('M270 800Q290 650 390 640Q480 660 500 800Z', cream),
    limb(
      'M186 420Q180 200 390 180Q600 176 700 250L640 290L716 340L646 372L690 440L630 450Q610 640 410 646Q200 620 186 420Z',
      feathers,
    ),
    dab('M200 470Q250 560 330 600Q420 640 520 600Q600 560 616 470Q500 540 400 500Q290 540 200 470Z', cream),
    limb('M340 440Q200 420 128 500Q120 560 176 620Q200 560 346 566Q384 500 340 440Z', '#f0b040', [-10, -16]),
    line('M150 540Q250 520 346 520'),
    eyes('friendly', 395, 378, 0.84),
    // Goggles over the brows
    line('M206 286Q420 190 660 262', 40),
    line('M206 286Q420 190 660 262', 24, '#8a4a2c'),
    ...[270, 420].map(
      (x) =>
        `<ellipse cx="${x}" cy="${x === 270 ? 252 : 228}" rx="66" ry="52" fill="#9fdcf0" stroke="#000" stroke-width="10"/>`,
    ),
    line('M232 250Q240 226 268 222M384 226Q392 204 420 200', 10, '#ffffff'),
    // Strap and letter
    line('M200 690Q400 740 610 640', 36),
    line('M200 690Q400 740 610 640', 20, '#8a4a2c'),
    flat('M330 690L520 660L540 770L350 800Z', white),
    line('M330 690L444 748L520 660', 7),
    `<circle cx="442" cy="744" r="22" fill="#d8402e" stroke="#000" stroke-width="7"/>`,
  ].join('');
}

/** 驮岩巨龟: six generations live on its back. */
export function turtle(): string {
  // The neck and the spots on the head are mixed from this, so a new skin colour carries over to
  // them without further edits.
  const skin = '#8fb35a';
  // Shell, houses, neck, head: the houses must follow the shell they stand on and come before the
  // head that may pass in front of them. The middle house is drawn last of the three, because at
  // scale 1.2 its roof runs from x 447 to 601, past the edge of its left neighbour's roof at 464.
  // The nostrils name no fill and get SVG's default black, unless a parent element sets another.
  return [
    limb('M60 800Q70 380 330 250Q600 190 720 440Q780 600 770 800Z', '#9a7a58'),
    line('M120 560Q300 470 470 500Q640 520 760 640M470 500L540 260M640 560L690 420', 8),
    hut(400, 232, 1, '#c9503c'),
    hut(640, 300, 0.86, '#4f7fb8'),
    hut(524, 226, 1.2, '#d9913a'),
    limb('M180 800Q170 690 250 640L520 640Q580 700 580 800Z', mix(skin, '#f3e6b0', 0.4)),
    limb('M150 480Q140 300 330 290Q540 290 560 470Q560 680 350 690Q160 680 150 480Z', skin),
    dab('M430 330q24 -8 40 14q-10 22 -36 12zM480 400q20 -4 30 14q-10 16 -30 6z', mix(skin, '#1a3020', 0.35)),
    '<circle cx="206" cy="540" r="7"/><circle cx="242" cy="536" r="7"/>',
    line('M186 590Q330 660 500 580'),
    eyes('grim', 344, 428, 0.84),
  ].join('');
}

/** A house that is at home on a shell. */
function hut(x: number, y: number, scale: number, roof: string): string {
  // The house is drawn around the origin, with its sill at y 10 and the tip of its roof at -128; x
  // and y say where that origin lands. With 524, 226 and 1.2, the sill comes to 226 + 12 = 238 and
  // the tip to 226 - 153.6, about 72. Keep new parts around the origin as well, or scaling will
  // shift them sideways.
  return placed(
    x,
    y,
    scale,
    limb('M-46 10V-60H46V10Z', '#f6e6c4', [-14, 0]) +
      flat('M-14 10V-30H14V10Z', '#6b4427', 6) +
      limb('M-64 -50L0 -128L64 -50Z', roof, [-14, -8]),
  );
}

/** 雷鳗: the academy's eel, who marked the papers when the lights went out. */
export function eel(): string {
  const skin = '#4f9fc0';
  // Both bolts come first, so that the body hides whatever runs behind it. They too are a wide
  // path under a narrow one: 30 and 15 leave 7.5 units of rim on either side. At the end the cap
  // is stacked from the bottom up, first the part that grips the head, then the board over its
  // upper edge, then the cord and the tassel.
  return [
    line('M60 420L150 370L110 310L210 250', 30),
    line('M60 420L150 370L110 310L210 250', 15, '#ffe45a'),
    line('M760 470L680 420L740 360L640 290', 30),
    line('M760 470L680 420L740 360L640 290', 15, '#ffe45a'),
    limb('M430 250Q690 260 650 520Q640 660 690 800H480Z', '#ffd84a', [-18, -20]),
    limb('M150 450Q150 260 370 240Q590 240 600 440Q600 560 590 800H250Q290 700 270 650Q150 610 150 450Z', skin),
    dab('M276 660Q400 690 480 600Q520 700 500 800H260Q296 720 276 660Z', '#d8f0e8'),
    line('M330 720H470M322 770H476', 7),
    line('M176 540Q320 620 500 520'),
    flat('M232 568L250 604L272 580ZM380 578L400 612L420 566Z', white, 7),
    dab('M520 330q26 -6 34 20q-20 16 -36 4zM540 420q20 -6 28 14q-16 16 -30 6z', '#ffe45a'),
    eyes('bored', 344, 400, 0.9),
    // Scholars wear this
    limb('M250 270Q250 190 390 180Q530 190 530 270Q390 220 250 270Z', '#3a3450', [-10, -10]),
    limb('M140 176L400 90L660 170L400 246Z', '#4a4468', [-8, -14]),
    line('M400 168Q580 180 600 290', 12, '#ffcf4a'),
    flat('M582 280H620L630 350H576Z', '#ffcf4a', 7),
  ].join('');
}

/** 醉拳熊猫阿滚: never dared to drink; the gourd is full. */
export function panda(): string {
  // The two patches around the eyes are raw ellipses with this value written out as '#3a3440'.
  // Change one and the other two places have to follow, or the patches will no longer match the
  // ears and the body.
  const black = '#3a3440';
  // Ears and scarf are painted before the head, which hides the roots of the ears and the upper
  // edge of the scarf. The patches have to lie between the head and the eyes: before the head they
  // would vanish, after the eyes they would cover them.
  return [
    limb('M110 800Q130 650 290 610H540Q690 650 700 800Z', black),
    flat('M300 616Q400 700 520 612L560 660Q400 770 262 660Z', '#c9503c', 9),
    limb('M190 290Q110 250 130 170Q170 90 260 130Q310 160 300 220Z', black),
    limb('M520 210Q520 130 600 110Q690 120 690 200Q680 280 600 300Z', black),
    limb('M150 430Q140 200 400 190Q670 200 670 430Q660 660 400 664Q160 650 150 430Z', '#fbf6ea', [-24, -26], {
      shade: 0.2,
    }),
    '<ellipse cx="262" cy="420" rx="82" ry="72" transform="rotate(-24 262 420)" fill="#3a3440"/>',
    '<ellipse cx="446" cy="412" rx="92" ry="76" transform="rotate(24 446 412)" fill="#3a3440"/>',
    eyes('sleepy', 364, 412, 0.8),
    dab('M290 508Q330 488 366 508Q360 542 328 544Q298 540 290 508Z', dark),
    line('M328 544V566Q290 606 252 580M328 566Q370 606 420 572'),
  ].join('');
}

/** 不死鸟: whoever stands beside the ashes believes to have saved it. */
export function phoenix(): string {
  const fire = '#f0642c';
  // Wings and crest stand behind the body, and the head covers the lower end of the crest. The
  // line that parts the beak follows the beak itself, since it would otherwise be painted over.
  // The three marks behind the eyes go on last.
  return [
    // Wings of fire
    limb('M300 660Q130 620 50 470L110 470Q20 380 40 240L110 300Q90 200 150 130Q170 250 250 330Z', '#ffb52e'),
    limb('M520 660Q690 620 760 470L700 470Q790 380 770 240L700 300Q720 200 660 130Q640 250 560 330Z', '#ffb52e'),
    limb(
      'M400 260Q320 170 370 60Q410 130 460 140Q450 70 530 24Q540 110 590 150Q640 110 700 120Q640 180 620 300Z',
      '#ffb52e',
    ),
    limb('M100 800Q140 680 290 610L520 600L620 560L610 630L720 610L680 690Q730 740 740 800Z', '#d8402e'),
    dab('M270 800Q280 690 390 660Q500 690 520 800Z', '#ffcf4a'),
    limb(
      'M180 440Q170 220 390 200Q600 190 650 360L740 370L668 440L740 500L640 500Q600 640 410 650Q190 630 180 440Z',
      fire,
    ),
    dab('M196 470Q260 600 420 610Q560 600 620 500Q480 560 380 510Q280 540 196 470Z', '#ffcf4a'),
    limb('M330 430Q190 420 110 510Q120 560 190 610Q220 560 340 560Q380 490 330 430Z', '#ffe9a8', [-10, -16]),
    line('M140 536Q240 516 340 510'),
    eyes('proud', 396, 380, 0.88),
    line('M560 400Q590 430 580 470M520 420Q550 450 540 490', 8, '#a82c1c'),
  ].join('');
}

/** 嗜血鬣狗: when it laughs, it smells blood. */
export function hyena(): string {
  const fur = '#cfa468';
  // Besides the mane, this colours the insides of the ears and the spots, and with a little white
  // mixed in, the muzzle. Changing it recolours all of these together.
  const mane = '#5c4234';
  // Mane and ears come before the head, so their roots are hidden. The laugh is built in layers on
  // the muzzle: first the dark mouth, then the teeth. These are one zigzag shape and not single
  // teeth; the curve that closes it, from 452, 520 back to 168, 566, is the line of the gums.
  return [
    limb('M120 800Q140 650 300 600H540Q690 650 700 800Z', fur),
    limb(
      'M380 220L350 90L440 150L470 50L530 160L620 100L610 220L710 220L650 320L740 380L650 420L720 520L620 520Z',
      mane,
    ),
    limb('M190 330Q110 260 140 150Q230 110 310 230Z', fur),
    dab('M200 290Q150 230 166 172Q226 160 276 232Z', mane),
    limb('M500 230Q560 110 660 130Q690 240 600 340Z', fur),
    dab('M536 230Q580 150 640 156Q650 230 590 300Z', mane),
    limb('M170 430Q170 230 380 210Q610 220 620 430Q610 620 420 650Q180 650 170 430Z', fur),
    dab(
      'M520 330q34 -10 44 22q-24 24 -48 6zM560 430q26 -8 34 18q-18 20 -38 4zM500 560q26 -8 34 18q-18 20 -38 4z',
      mane,
    ),
    limb(
      'M110 540Q110 450 240 440Q400 440 430 510Q470 620 320 660Q120 660 110 540Z',
      mix(mane, '#ffffff', 0.12),
      [-12, -14],
    ),
    dab('M120 486Q170 440 236 478Q230 530 180 534Q134 526 120 486Z', dark),
    // The laugh
    flat('M150 560Q290 600 480 500Q480 640 330 650Q190 650 150 560Z', '#7c1c2c', 9),
    flat(
      'M168 566L186 600L210 576L236 606L262 582L290 608L318 578L346 600L370 560L396 584L420 536L452 520Q330 590 168 566Z',
      white,
      6,
    ),
    eyes('mad', 370, 370, 0.88),
  ].join('');
}

/** 铁甲犀: sees badly, which is seldom its own problem. */
export function rhino(): string {
  const skin = '#98a0ac';
  // Worn in two places, as the plate on the brow and as the collar.
  const iron = '#6d7484';
  // Both horns follow the brow plate, so they seem to pass through it. The upper rivets get their
  // height from x: the one at 300 sits at y 296, where the plate slopes down, the others at 250. A
  // rivet at a new x would land at 250 too, whether or not the plate is there. The collar comes
  // late to cover the chest, and its own three rivets must follow it.
  return [
    limb('M110 800Q130 610 290 580H560Q720 640 730 800Z', skin),
    limb('M470 230Q500 110 590 90Q640 170 600 280Z', skin),
    limb('M170 480Q180 240 400 210Q640 210 650 430Q640 600 470 650Q300 700 180 660Q90 610 170 480Z', skin),
    limb('M236 300Q320 214 440 210Q560 214 620 300Q500 260 420 300Q330 320 262 380Z', iron, [-12, -12]),
    ...[300, 400, 520].map(
      (x) => `<circle cx="${x}" cy="${x === 300 ? 296 : 250}" r="11" fill="#dfe4ea" stroke="#000" stroke-width="6"/>`,
    ),
    limb('M150 470Q60 330 96 130Q220 240 270 430Z', '#f0e2c0', [-10, -10]),
    limb('M290 330Q280 240 310 190Q370 250 380 320Z', '#f0e2c0', [-8, -8]),
    '<ellipse cx="180" cy="570" rx="22" ry="14"/>',
    line('M170 630Q280 650 380 600'),
    eyes('squinting', 400, 420, 0.86),
    line('M590 480Q560 560 480 600', 7),
    limb('M160 800Q170 700 260 680Q420 740 580 670Q680 700 690 800Z', iron, [-14, -16]),
    ...[240, 420, 600].map((x) => `<circle cx="${x}" cy="748" r="13" fill="#dfe4ea" stroke="#000" stroke-width="6"/>`),
  ].join('');
}

/**
 * What differs from wolf to wolf. The outline is fixed, so anything laid over a wolf, such as a
 * collar or a scar, fits them all at the same coordinates.
 */
interface Wolf {
  fur: string;
  /**
   * Also the colour of the chest and shoulders, which are drawn as one piece with it.
   */
  mane: string;
  look: Look;
  /** The white of its eyes */
  glow?: string;
}

/** 霜鬃战狼: waits at the pass for a hunter who won't come; it still wears his collar. */
export function frostWolf(): string {
  // The collar starts around y 650, where the jaw ends, and is painted after the wolf so that it
  // lies on the fur. No glow is given here, which leaves the white of the eyes to the brush.
  return [
    wolf({ fur: '#9fb4d4', mane: '#e8f4ff', look: 'sad' }),
    limb('M200 650Q390 740 590 640L600 700Q400 800 196 712Z', '#c9402c', [-8, -10]),
    '<circle cx="380" cy="736" r="32" fill="#ffcf4a" stroke="#000" stroke-width="8"/>',
  ].join('');
}

/** 苍狼王芬里斯: the north has no king but this howl. */
export function wolfKing(): string {
  // The ragged outline behind has the same '#dfe8f2' as the mane handed to wolf, so the two merge
  // into one larger mane; they have to be changed together. The scar must come after the wolf, or
  // the head would hide it. It runs from 232, 300 to 300, 470 and crosses the height of the eyes,
  // y 372, at about x 261.
  return [
    limb(
      'M60 800L100 640L20 620L110 500L40 420L140 360L110 240L230 260L400 130L580 230L700 190L680 330L780 380L700 470L780 560L690 620L740 800Z',
      '#dfe8f2',
    ),
    wolf({ fur: '#56648a', mane: '#dfe8f2', look: 'stern', glow: '#ffdc5a' }),
    line('M232 300L300 470', 16, '#e8b0a0'),
    line('M420 250Q440 220 430 180M470 262Q500 230 496 200', 10, '#dfe8f2'),
  ].join('');
}

export function wolf({ fur, mane, look, glow }: Wolf): string {
  // Stays the same whatever the fur, unlike the muzzle and the stripe on the brow, which are mixed
  // from the coat.
  const inner = '#5a4458';
  // Ears come before the head so that it covers their lower ends. The stripe comes before the
  // muzzle, which hides its lower tip. Nose, mouth and fangs sit on the muzzle and must follow it.
  // The body ends at y 800, which is the edge that a caller has to work with when it scales the
  // wolf, as the rider's picture does.
  return [
    limb('M120 800L150 690L110 690L190 600L560 590L690 680L640 690L690 800Z', mane),
    limb('M196 330Q150 190 176 66Q290 110 352 226Z', fur),
    dab('M218 270Q196 190 204 130Q262 160 300 226Z', inner),
    limb('M452 216Q530 100 650 60Q664 200 596 344Z', fur),
    dab('M506 218Q560 150 612 124Q612 210 576 290Z', inner),
    limb(
      'M170 420Q160 250 330 204Q470 176 570 270Q616 320 622 400L704 436L634 466L690 530L612 530L630 600L540 586Q470 664 340 660Q180 640 170 420Z',
      fur,
    ),
    dab('M340 210Q380 330 350 420L312 420Q300 320 340 210Z', mix(fur, '#2a2440', 0.45)),
    limb(
      'M176 520Q180 440 300 430Q430 430 452 520Q450 640 330 662Q190 652 176 520Z',
      mix(fur, '#ffffff', 0.62),
      [-14, -16],
      {
        shade: 0.16,
      },
    ),
    dab('M186 468Q240 430 296 468Q286 520 240 522Q196 514 186 468Z', dark),
    line('M206 466Q228 452 250 460', 9, '#ffffff'),
    line('M242 522V556Q300 604 400 560'),
    flat('M262 572L276 618L300 584ZM350 584L366 622L384 572Z', white, 7),
    eyes(look, 362, 372, 0.84, glow),
  ].join('');
}

/** 踏云麒麟: where it walks, the harvest is good. */
export function qilin(): string {
  const scales = '#7fd0b4';
  const gold = '#ffc94a';
  // The mane lies behind everything and the cloud in front, where it hides the lower edge of the
  // body from about x 150 to 600. The ear and the antlers are painted before the head and lose
  // their roots under it. The muzzle has to precede the nostrils and the mouth, which are drawn on
  // it.
  return [
    // The mane burns and doesn't hurt
    limb(
      'M300 260Q200 170 240 90Q330 110 380 170Q380 90 470 50Q520 90 510 150Q590 80 680 110Q680 190 640 220Q740 210 780 290Q740 370 690 370Q780 420 770 510Q700 560 650 540Q700 620 640 700L420 640Z',
      '#f47a42',
    ),
    line('M520 200Q640 260 640 380M600 200Q690 250 700 310M660 400Q690 460 640 540', 9, '#ffd27a'),
    limb('M190 800Q230 660 330 600L580 560Q640 680 650 800Z', scales),
    line('M350 680q30 30 60 0q30 30 60 0q30 30 60 0M330 734q30 30 60 0q30 30 60 0q30 30 60 0', 8),
    limb('M480 270Q570 180 690 210Q650 310 550 350Z', scales),
    limb('M330 250Q270 170 290 50Q330 80 340 130Q370 80 420 70Q400 140 380 170Q390 210 400 240Z', gold, [-8, -10]),
    limb('M440 240Q440 150 510 50Q530 100 522 140Q560 120 610 120Q570 170 530 190Q510 230 510 260Z', gold, [-8, -10]),
    limb(
      'M130 530Q120 450 210 410Q240 230 420 216Q620 220 620 420Q610 590 450 624Q330 680 220 656Q140 620 130 530Z',
      scales,
    ),
    limb('M116 536Q120 450 220 456Q320 466 324 560Q316 660 214 662Q120 640 116 536Z', '#fff4d8', [-12, -14]),
    dab('M146 520q16 -24 36 -4q-8 24 -36 4zM214 516q20 -20 38 0q-14 22 -38 0z', dark),
    line('M156 590Q226 634 306 578'),
    flat('M390 290L420 250L450 290L420 334Z', '#ff6a5a', 7),
    dab(
      'M530 450q30 0 30 30q-30 8 -30 -30zM566 390q28 0 28 28q-30 8 -28 -28zM510 530q26 0 26 26q-28 8 -26 -26z',
      '#3f8f7a',
    ),
    eyes('proud', 400, 400, 0.88),
    // A cloud carries it
    limb(
      'M180 800Q150 720 240 710Q270 660 340 690Q400 650 450 700Q540 680 550 740Q620 750 600 800Z',
      '#ffffff',
      [-8, -14],
      { shade: 0.16 },
    ),
  ].join('');
}

/**
 * Colours and mood only; the shape is the same for both dragons, and so the moss and the beard of
 * the old one can be placed by fixed numbers.
 */
interface Dragon {
  skin: string;
  crest: string;
  /**
   * Used for the chest and again for the lower jaw.
   */
  belly: string;
  look: Look;
}

/** 炉心火龙: it warms itself at the smithy, and the smithy at it. */
export function fireDragon(): string {
  return dragon({ skin: '#d9532f', crest: '#8f2a26', belly: '#ffc24a', look: 'angry' });
}

/** 远古巨龙奥索: the kingdom's history began when it dozed off. */
export function ancientDragon(): string {
  const moss = '#8fc04a';
  // All the extras lie on a finished dragon. The moss ends at y 262 and stays clear of the eyes at
  // 364, while the beard begins at 620 and covers the lower part of the jaw. The whiskers come
  // after the beard, as a wide path of 22 under a pale one of 9. Moving the head in dragon means
  // moving these as well.
  return [
    dragon({ skin: '#4a8f94', crest: '#e0b04a', belly: '#e8d8a0', look: 'sleepy' }),
    // What grew while it slept
    limb(
      'M300 236Q310 190 360 200Q390 160 440 186Q500 170 520 214Q560 220 550 262Q480 230 420 240Q350 232 300 236Z',
      moss,
      [-8, -10],
    ),
    flat('M560 200V60', '#6b4427', 16),
    flat('M566 64L680 90L566 128Z', '#d8402e'),
    // Beard and whiskers
    limb(
      'M190 620Q190 700 250 770L290 720L330 790L380 720L420 780Q470 700 460 610Q330 660 190 620Z',
      '#f4f0e4',
      [-12, -14],
    ),
    line('M230 520Q180 560 120 520M300 526Q380 580 450 500', 22),
    line('M230 520Q180 560 120 520M300 526Q380 580 450 500', 9, '#f4f0e4'),
  ].join('');
}

function dragon({ skin, crest, belly, look }: Dragon): string {
  // Horns and both crests come before the head, so only what sticks out of it is seen. On the face
  // the order is head, nostrils, lower jaw, teeth: the teeth hang over the jaw from its upper edge
  // and would be lost beneath it. The two lines across the chest follow the belly for the same
  // reason.
  return [
    limb('M90 800Q120 640 280 590L560 590Q720 650 740 800Z', skin),
    flat('M260 800Q250 690 330 630H470Q540 700 540 800Z', belly, 9),
    line('M262 720Q400 750 534 710M262 776Q400 800 538 770', 8),
    limb('M250 260Q150 200 110 40Q240 90 340 210Z', horn, [-10, -12]),
    limb('M500 220Q600 160 690 20Q730 180 610 310Z', horn, [-10, -12]),
    limb('M360 210L400 90L440 196L500 120L516 230Z', crest),
    limb('M600 330L720 320L640 400L740 440L640 470L700 550L590 540Z', crest),
    limb(
      'M170 430Q180 240 400 206Q620 220 640 420Q640 560 520 620Q380 680 210 650Q110 640 92 560Q90 480 170 430Z',
      skin,
    ),
    dab('M150 470Q120 450 106 486Q130 510 160 496ZM226 466Q204 448 186 476Q206 500 234 486Z', '#2a0f10'),
    flat('M120 580Q260 620 420 590Q500 574 540 530Q540 610 430 640Q270 680 140 628Z', belly, 9),
    flat('M150 588L168 624L190 596ZM240 602L262 636L284 602ZM340 600L364 630L384 594Z', white, 7),
    eyes(look, 410, 364, 0.86),
  ].join('');
}
