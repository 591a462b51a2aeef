/** Goblins, orcs, demons and their kin; busts, 800 units wide. */
import { dab, eyes, flat, type Look, limb, line, placed, turned } from '../brush';
import { mix } from '../draw';
import { bust } from '../people';
import { wolf } from './beasts';

/**
 * Builds each figure as one string of SVG markup, painted from back to front in the order of its
 * array. Three private templates, for goblins, orcs and demons, draw shoulders, ears, head and
 * eyes at fixed places; a figure wraps one with what belongs behind it and what it wears or holds
 * in front. Some others start from a bust made elsewhere, and a few are drawn from scratch. Props
 * are drawn upright, or around the origin, and then turned or placed. Nothing is shared but
 * colours, so the functions can be called in any order.
 */
const white = '#fffaf0';
/**
 * Helmet and crossbow of one goblin, and the head of the dwarf's pick.
 */
const steel = '#aab2c0';
/**
 * The stock of the crossbow, the totem and the handle of the pick.
 */
const timber = '#a8703c';

/**
 * Input for all three templates, though only orc reads the white of the eyes. Given to a goblin or
 * a demon, it would be ignored without an error.
 */
interface Head {
  skin: string;
  look: Look;
  cloth: string;
  /** Of the eyes */
  white?: string;
}

/** 毒牙猎手吱吱: sometimes forgets which end to blow into. */
export function goblinHunter(): string {
  // The crest comes first, so the head hides its root; the band and the pipe come last. The band
  // is shaped to the goblin's head, which spans about x 160 to 610, and has to follow if that head
  // changes. The pipe is drawn level and then turned about 300, 610, a point on its own middle
  // line.
  return [
    limb('M470 230Q500 90 640 40Q660 170 560 270Z', '#e8604a', [-12, -14]),
    line('M520 240Q560 140 620 70', 7),
    goblin({ skin: '#8fc04a', look: 'mad', cloth: '#5a7a4a' }),
    limb('M158 330Q360 210 604 316L610 366Q380 270 160 386Z', '#c9503c', [-8, -10]),
    // The dart looks at him
    turned(-16, 300, 610, blowpipe()),
  ].join('');
}

function blowpipe(): string {
  // The point of the dart touches the pipe's left end at x 120 and its broad end is outside at x
  // 40, so it faces the wrong way, towards the goblin.
  return [
    limb('M120 580H420V640H120Z', '#f0cf8a', [0, -18]),
    line('M200 582V638M340 582V638', 8),
    flat('M120 610L40 570V650Z', '#e2553c'),
  ].join('');
}

/** 爆破狂人噼啪: his machines work once. */
export function goblinBomber(): string {
  // The soot is half transparent and lies on the face, so it needs the goblin beneath it. The
  // goggles follow: strap, lenses, then the glints, which are placed by hand for lenses at x 290
  // and 440 and don't move with them. The bomb is last, in front of his chest.
  return [
    limb('M230 270L200 110L290 180L340 50L400 160L490 60L500 180L580 130L540 280Z', '#4a3a38', [-12, -14]),
    goblin({ skin: '#a8c84a', look: 'amazed', cloth: '#8a5a3a' }),
    dab('M470 520Q560 450 590 520Q560 600 500 590ZM190 330Q240 300 250 350Q220 390 184 376Z', '#3a3030', 0.5),
    line('M164 300Q370 200 606 290', 40),
    line('M164 300Q370 200 606 290', 24, '#7a4a2c'),
    ...[290, 440].map((x) => `<circle cx="${x}" cy="256" r="58" fill="#ffb84a" stroke="#000" stroke-width="12"/>`),
    line('M262 246Q270 226 292 222M412 246Q420 226 442 222', 10, '#ffffff'),
    bomb(540, 680),
  ].join('');
}

function bomb(x: number, y: number): string {
  // A full circle as a path, because the limb helper is given paths. It takes two half arcs, from
  // -96 to 96 and back: SVG leaves out an arc that ends where it starts.
  const round = 'M-96 0A96 96 0 1 1 96 0A96 96 0 1 1 -96 0Z';
  // Drawn around the middle of the ball, so x and y name that middle. At scale 0.9 the radius of
  // 96 becomes 86.4; placed at 540, 680, the ball spans x 454 to 626, and its spark reaches up to
  // 680 - 171 = 509.
  return placed(
    x,
    y,
    0.9,
    [
      line('M40 -90Q60 -150 110 -140', 20),
      line('M40 -90Q60 -150 110 -140', 8, '#e8d0a0'),
      flat('M110 -190L122 -156L158 -160L134 -132L150 -100L116 -114L92 -88L94 -124L62 -140L96 -152Z', '#ffcf3a', 7),
      limb(round, '#4a4658', [-20, -22]),
      line('M-56 -30Q-46 -56 -20 -62', 12, '#ffffff'),
    ].join(''),
  );
}

/** 哥布林窃贼咕叽: best loot so far, a sign that warns of thieves. */
export function goblinThief(): string {
  // The mask is painted over the goblin's own eyes, and so they are drawn a second time on top of
  // it, a little smaller. Both pairs need the same look. The sign is turned in two pieces, board
  // and warning; the angle and the pivot at 400, 700 must stay equal in both, or the triangle
  // slides off the board.
  return [
    limb('M120 420Q110 130 380 130Q660 130 660 430Q660 560 600 640H180Q120 560 120 420Z', '#5a4a78'),
    goblin({ skin: '#9cc052', look: 'sly', cloth: '#5a4a78' }),
    dab('M180 372Q360 320 590 360Q600 430 540 440Q460 450 410 420Q350 460 270 446Q200 440 180 372Z', '#2a2438'),
    eyes('sly', 378, 388, 0.9),
    limb('M146 400Q130 170 380 164Q620 160 632 390Q560 260 380 262Q210 270 146 400Z', '#6a5a8e', [-12, -14]),
    // The sign
    turned(-6, 400, 700, limb('M230 640H580V770H230Z', '#d9a45b', [-8, -12])),
    turned(-6, 400, 700, flat('M400 656L446 744H354Z', '#e2553c', 7) + line('M400 686V712M400 728V729', 9, '#ffffff')),
  ].join('');
}

/** 破阵弩手卡卡: flies a little way with every bolt. */
export function goblinCrossbow(): string {
  // Dome, then brim over its lower edge, then the knob. The brim is the steel mixed with a quarter
  // of black, so it follows a change of the metal. The pivot 660, 330 is the point where the
  // string is drawn back in the crossbow's own coordinates; should that point move, this has to
  // move too.
  return [
    goblin({ skin: '#84b054', look: 'worried', cloth: '#a85a3a' }),
    limb('M130 350Q130 130 380 120Q630 130 640 350Q520 290 380 292Q240 294 130 350Z', steel, [-20, -20]),
    limb('M110 340Q380 250 660 340L650 390Q380 300 120 390Z', mix(steel, '#000000', 0.25), [-8, -10]),
    limb('M350 130V70H410V130Z', '#e2553c', [-8, 0]),
    turned(24, 660, 330, crossbow()),
  ].join('');
}

/** Upright, with a bolt on the string. */
function crossbow(): string {
  // String, bow and bolt are each a wide path under a narrow one, and each pair shares its path.
  // The stock comes first and the bolt last, so the bolt lies along it. String and bow meet at
  // 520, 250 and 800, 250. The tip reaches y -10, above the edge, and it is the turn that brings
  // the weapon into its final place.
  return [
    limb('M630 160H690V640H630Z', timber, [-14, 0]),
    line('M520 250L660 330L800 250', 16),
    line('M520 250L660 330L800 250', 6, '#f6e6c4'),
    line('M520 250Q660 60 800 250', 48),
    line('M520 250Q660 60 800 250', 28, steel),
    line('M660 330V60', 24),
    line('M660 330V60', 10, '#f0d9a0'),
    flat('M660 -10L700 80H620Z', '#e8eef4'),
  ].join('');
}

/** Wide ears, long nose, one tooth. */
function goblin({ skin, look, cloth }: Head): string {
  // The inside of the ears is mixed from the skin, so it suits whichever green the caller picks.
  const inner = mix(skin, '#d8604a', 0.45);
  // The ears come before the head and lose their roots beneath it; the left one runs out to x -10,
  // past the edge of the picture. The nose is painted last, after the eyes and the mouth, because
  // it juts out in front of both. Hats, bands and masks in the figures above are cut to these
  // fixed numbers.
  return [
    limb('M140 800Q150 680 290 630H480Q630 680 640 800Z', cloth),
    limb('M210 390Q110 290 -10 280Q30 450 200 510Z', skin),
    dab('M180 410Q110 340 44 324Q80 430 176 470Z', inner),
    limb('M570 390Q680 270 800 260Q780 450 590 520Z', skin),
    dab('M606 410Q680 330 750 310Q720 430 612 478Z', inner),
    limb('M160 420Q160 230 370 210Q590 210 610 410Q610 530 520 600Q440 660 350 650Q200 620 160 420Z', skin),
    line('M270 596Q390 640 506 540'),
    flat('M420 614L436 572L462 594Z', white, 7),
    eyes(look, 378, 384, 0.92),
    limb('M320 440Q210 450 130 530Q180 590 300 566Q370 540 362 476Z', mix(skin, '#e08a5a', 0.2), [-10, -16]),
  ].join('');
}

/** 战鼓手咚嘎: knows one tune, and never misses it. */
export function orcDrummer(): string {
  // Stick and topknot stay behind the orc, the drum goes in front and hides his chest. The skin of
  // the drum is an ellipse around x 390 with a radius of 212, so it reaches from 178 to 602 and
  // just covers the upper edge of the barrel, which goes from 180 to 600. The cords are drawn
  // last, on the barrel.
  return [
    line('M590 560L700 300', 46),
    line('M590 560L700 300', 26, '#e8dcc0'),
    limb('M640 270Q640 200 704 196Q770 204 766 270Q760 336 700 336Q640 330 640 270Z', '#c9503c', [-12, -12]),
    limb('M340 220Q290 130 350 60Q380 100 400 40Q440 90 470 70Q480 150 430 220Z', '#3a3040', [-12, -12]),
    orc({ skin: '#93ad58', look: 'friendly', cloth: '#8a5a3a' }),
    // The drum
    limb('M180 670V800H600V670Z', '#e2553c', [-20, 0]),
    '<ellipse cx="390" cy="668" rx="212" ry="40" fill="#fff2d4" stroke="#000" stroke-width="10"/>',
    line('M200 700L260 780L330 712L390 780L450 712L520 780L580 700', 12, '#ffcf4a'),
  ].join('');
}

/** 赤影屠夫古尔: went to fetch his wages; the road turned red. His rage grows in two steps. */
export function orcButcher(rage: 0 | 1 | 2 = 0): string {
  // Rage works twice: it tints the skin by 0, 0.36 or 0.72 towards red, and it picks the white of
  // the eyes from a list of three. The type holds it to 0, 1 and 2; a higher step would need
  // another colour in the list, and a third would push the mix past 1. The cleavers are turned by
  // opposite angles, each about the point where it was placed, so they lean apart behind his
  // shoulders.
  return [
    turned(-32, 200, 300, cleaver(200, 300)),
    turned(32, 600, 300, cleaver(600, 300)),
    orc({
      skin: mix('#7d8f5a', '#c0301c', rage * 0.36),
      look: 'angry',
      cloth: '#6e1f1f',
      white: ['#fff', '#ffe14a', '#ff7a2a'][rage],
    }),
    // A red hood with a veil's shadow, and paint
    limb('M160 400Q150 170 380 156Q610 160 612 400Q560 280 390 276Q220 280 160 400Z', '#b02a24', [-14, -16]),
    dab(
      'M250 450L290 452L270 560L246 540ZM310 456L344 456L330 556L306 566ZM480 440L514 430L520 520L492 540Z',
      '#c9302a',
    ),
  ].join('');
}

function cleaver(x: number, y: number): string {
  // The origin is just above the handle, which hangs down to y 240 while the blade rises to about
  // -200. Since the caller turns it about the same x and y, the cleaver swings around that spot
  // and doesn't wander off. The blade comes after the handle, the hole and the stain after the
  // blade.
  return placed(
    x,
    y,
    1,
    flat('M-20 60H20V240H-20Z', '#6b4427') +
      limb('M-70 60V-190Q0 -230 70 -190V60Z', '#c8ced8', [-18, 0]) +
      '<circle cx="36" cy="-150" r="16"/>' +
      dab('M-64 40V-40Q-30 -60 -20 0T10 54H-64Z', '#c9302a'),
  );
}

/** 狼骑士洛加尔: he dug the wolf out of the snow, the wolf pulled him out of the river. */
export function wolfRider(): string {
  // Both are shrunk, so their lower edges have to be brought back to y 800. For the wolf it works
  // out as it is: 256 + 800 × 0.68 = 800. The orc would end at 30 + 800 × 0.84 = 702, and so his
  // body is stretched to 917, which gives 30 + 917 × 0.84, about 800. Change an offset or a scale
  // and the 917 must be worked out anew. The wolf comes second, as it stands in front.
  return [
    placed(-64, 30, 0.84, topknot() + orc({ skin: '#9cab52', look: 'proud', cloth: '#5a6a8a' }, 917)),
    placed(300, 256, 0.68, wolf({ fur: '#7f8fae', mane: '#dfe8f2', look: 'calm' })),
  ].join('');
}

function topknot(): string {
  // Drawn in the orc's coordinates and to be placed together with him. It ends at y 230, while his
  // skull begins at 200, so it must come before the orc for the head to close the gap.
  return limb('M300 230Q260 130 330 40Q360 90 420 30Q440 90 520 70Q490 150 480 230Z', '#39333f', [-12, -14]);
}

/** 图腾祭司莫卡: carries her grandfather, who always shows the wrong way. */
export function orcShaman(): string {
  // The totem is outside the scaled group and keeps its full size; the orc, painted later,
  // overlaps its left side. Hair, beads, hood and paint are inside the group with him, so their
  // numbers are those of a full-size orc and they stay in place when the group is moved or shrunk.
  return [
    totem(),
    placed(
      -50,
      60,
      0.92,
      [
        limb('M150 420Q120 190 380 180Q640 190 620 420L650 700H560L540 420H220L200 700H110Z', '#6b3f2a'),
        line('M130 520H196M122 590H196M116 650H194M566 520H634M568 590H642M570 650H646', 10, '#ffcf4a'),
        orc({ skin: '#a8b862', look: 'bored', cloth: '#2f8078' }),
        limb('M170 350Q200 190 380 190Q570 190 596 350Q480 280 380 282Q270 284 170 350Z', '#6b3f2a', [-10, -14]),
        dab(
          'M210 470L270 480L216 496ZM206 510L262 516L216 534ZM500 470L560 450L556 476ZM504 510L560 494L554 520Z',
          '#ffffff',
        ),
        line('M190 330Q380 240 580 330', 22),
        line('M190 330Q380 240 580 330', 11, '#ffcf4a'),
      ].join(''),
    ),
  ].join('');
}

function totem(): string {
  // The face is made with the same eyes as a living figure, at 0.62 and on the axis of the post
  // near x 640. Wings and cap follow the post to sit on top of it, and the teeth need the dark
  // mouth beneath them.
  return [
    limb('M520 800V150Q640 90 750 150V800Z', timber),
    limb('M500 250L430 160L540 170ZM760 250L800 150L730 170Z', '#e2553c', [-8, -8]),
    limb('M530 150Q640 20 744 150Z', '#2f8078', [-12, -10]),
    eyes('stern', 640, 270, 0.62),
    limb('M600 330L680 330L620 430Z', '#ffcf4a', [-8, -8]),
    flat('M560 470H720V510H560Z', '#7c1c2c'),
    flat('M580 470L596 500L612 470ZM640 470L656 500L672 470Z', white, 5),
    line('M530 560H744M530 600H744', 10, '#e2553c'),
  ].join('');
}

/** A heavy jaw with two tusks. */
function orc({ skin, look, cloth, white }: Head, foot = 800): string {
  // The body runs straight down from y 800 to foot before it closes. With the usual 800 this adds
  // nothing; a larger value lengthens the body without touching the head, for a caller that
  // shrinks the whole orc. Inside this function, white is the colour of the eyes and may be
  // undefined; it hides the constant of that name, so the tusks bring their own colour. They come
  // after the mouth, which they overlap.
  return [
    limb(`M90 800Q100 660 270 620H510Q690 660 700 800V${foot}H90Z`, cloth),
    limb('M560 400Q660 320 740 320Q720 440 590 510Z', skin),
    limb(
      'M180 390Q180 210 370 200Q570 200 592 390Q606 470 600 550Q570 670 390 676Q210 670 186 560Q168 470 180 390Z',
      skin,
    ),
    dab('M280 470q16 -14 30 0q-6 16 -30 0zM330 470q16 -14 30 0q-10 16 -30 0z', mix(skin, '#1a1030', 0.6)),
    line('M234 572Q360 540 510 560'),
    flat('M246 584Q226 530 248 490Q290 530 292 580ZM440 574Q450 520 492 490Q504 540 480 580Z', '#fff3d0'),
    eyes(look, 366, 400, 0.92, white),
  ].join('');
}

/** 矿镐矮人布洛克: no stone that can't be cracked, and no helmet. */
export function dwarfMiner(): string {
  // The pick stays behind the bust, the helmet goes over it: shell, brim, candle, flame. The
  // helmet is placed by fixed numbers and has to fit the head that bust draws, so a change there
  // calls for a look at this picture. The handle is 46 wide under 26, which leaves a rim of 10 on
  // either side.
  return [
    line('M640 700L600 210', 46),
    line('M640 700L600 210', 26, timber),
    limb('M420 260Q560 100 780 280Q620 190 420 260Z', steel, [-6, -10]),
    bust({
      seed: '头盔',
      clothes: 'tunic',
      colour: '#a8752f',
      skin: '#e8b088',
      hair: 'short19',
      hairColour: '#c9702c',
      beard: true,
    }),
    limb('M136 380Q130 150 360 146Q590 150 590 380Q470 310 360 312Q240 314 136 380Z', '#e0a83a', [-18, -18]),
    limb('M116 376Q360 270 612 376L604 420Q360 316 126 420Z', '#b87a24', [-8, -10]),
    // A candle lights the way
    limb('M310 160V70H370V160Z', '#fff6e0', [-10, 0]),
    flat('M340 66Q300 40 342 -8Q380 40 340 66Z', '#ffb52e', 7),
  ].join('');
}

/** 复仇者卡恩: the names of his comrades fill the blade. */
export function avenger(): string {
  // Blade and writing are turned separately, by the same 14 degrees about the same point, 620,
  // 300, which is on the middle line of the blade. Give both the same change, or the names will
  // run off the steel. Horns come before the demon, so his head covers their stumps; shoulder
  // plates and scar come after him.
  return [
    turned(14, 620, 300, limb('M560 60L620 -10L680 60V560H560Z', '#c8ced8', [-20, 0])),
    turned(14, 620, 300, line('M590 90H650M590 130H640M590 170H650M590 210H630M590 250H650M590 290H644', 9, '#7a2430')),
    limb('M250 260Q120 220 90 40Q220 70 320 210Z', '#4a3a48'),
    // The other horn broke off
    limb('M450 220L490 140L530 164L550 120L590 150L550 270Z', '#4a3a48'),
    demon({ skin: '#c2483e', look: 'grim', cloth: '#4a4658' }),
    limb('M60 800Q50 660 190 630Q290 660 270 800Z', '#5d5a70'),
    limb('M520 800Q510 660 620 630Q740 660 750 800Z', '#5d5a70'),
    line('M470 300L520 470', 14, '#f0a898'),
  ].join('');
}

/** 小恶魔: alone it is trouble; in a crowd it is organised trouble. */
export function imp(): string {
  // Drawn from scratch and not with demon, because head and eyes are larger. The fork is first, so
  // that ear and shoulder can pass in front of its shaft. The skin colour is written out for each
  // part, so a new one has to be entered for the ears, the body and the head.
  return [
    line('M690 800V260', 40),
    line('M690 800V260', 20, '#4a4658'),
    flat('M610 120L630 250Q690 290 750 250L770 120L730 210L706 90H674L650 210Z', '#c8ced8', 9),
    limb('M270 250Q190 200 200 90Q290 130 340 220Z', '#f3dfb4', [-8, -10]),
    limb('M440 220Q480 130 570 90Q580 200 510 260Z', '#f3dfb4', [-8, -10]),
    limb('M190 410Q90 350 20 380Q80 480 190 500Z', '#f0684a'),
    limb('M570 400Q660 320 740 340Q700 460 580 500Z', '#f0684a'),
    limb('M230 800Q240 700 320 650H470Q560 700 570 800Z', '#f0684a'),
    limb('M160 440Q160 220 380 210Q610 220 610 440Q600 660 380 664Q170 650 160 440Z', '#f0684a'),
    flat('M210 520Q390 600 560 490Q540 630 390 634Q240 630 210 520Z', '#7c1c2c', 9),
    flat('M232 530L262 570L290 546ZM480 530L508 560L526 510Z', white, 7),
    eyes('sly', 374, 400, 1),
  ].join('');
}

/** 血肉苦修者: pain is a currency, and he has saved up. */
export function penitent(): string {
  // The bandages follow the demon because they lie on his face, and the stain follows the
  // bandages. For the coins, the index picks the height from a list of five: the third, at x 370,
  // hangs lowest with 744, and the chain rises to either side. The list of heights must be as long
  // as the list of x values, and it is written twice, for the coin and for its hole.
  return [
    limb('M250 250Q220 180 240 120Q310 150 330 220ZM460 220Q490 150 550 130Q560 200 520 260Z', '#6a4a58', [-8, -8]),
    demon({ skin: '#dda0a0', look: 'asleep', cloth: '#8a3440' }),
    // Bandages
    limb('M176 300Q330 220 590 300L604 360Q370 270 172 366Z', '#f4e8d0', [-8, -12]),
    limb('M400 210L470 206L590 420L596 500Z', '#f4e8d0', [-8, -12]),
    dab('M500 330q30 -10 40 20q-20 30 -50 10z', '#b0302c', 0.7),
    line('M240 470L280 500L250 530M470 560L520 580', 9, '#a04450'),
    // A chain of coins
    ...[220, 290, 370, 450, 530].map(
      (x, i) =>
        `<circle cx="${x}" cy="${[690, 730, 744, 726, 684][i]}" r="36" fill="#f4bc3c" stroke="#000" stroke-width="9"/>
        <circle cx="${x}" cy="${[690, 730, 744, 726, 684][i]}" r="14" fill="#9a6414"/>`,
    ),
  ].join('');
}

/** A narrow chin, pointed ears, a short beard. */
function demon({ skin, look, cloth }: Head): string {
  // Cloth, then ears, then head: the chin reaches y 690 and has to lie over the collar, which
  // begins at 620. Avenger, penitent and mirror all use this, so a shift of the face also moves it
  // away from their scars, bandages and cracks.
  return [
    limb('M120 800Q130 670 300 620H490Q660 670 670 800Z', cloth),
    limb('M190 420Q100 340 40 340Q80 460 200 510Z', skin),
    limb('M566 400Q650 320 740 310Q710 440 580 510Z', skin),
    limb('M172 410Q170 220 370 206Q580 210 596 400Q590 550 470 630L390 690L310 640Q180 560 172 410Z', skin),
    line('M290 560Q370 590 460 548'),
    eyes(look, 370, 404, 0.92),
  ].join('');
}

/** 梦魇: only harms those who sleep, so it brings the nightcap. */
export function nightmare(): string {
  const smoke = '#5a4488';
  // Body and head are one cloud of smoke. The teeth are a single zigzag over the dark mouth, with
  // the gums as its closing curve. The cap is stacked from cloth to brim to bobble, and the brim
  // hides the lower edge of the cloth.
  return [
    limb(
      'M110 800Q60 700 130 640Q60 560 140 500Q110 240 390 210Q670 230 650 500Q740 560 660 640Q740 700 690 800Z',
      smoke,
    ),
    line('M160 640Q220 660 210 720M620 620Q570 650 590 720', 9, '#9a80d0'),
    limb('M210 300Q130 260 110 150Q220 170 280 250Z', '#2f2448', [-8, -10]),
    flat('M190 520Q390 600 600 490Q590 640 400 656Q210 640 190 520Z', '#1b1028', 9),
    flat(
      'M210 530L236 580L268 548L300 600L336 560L372 610L404 562L440 604L470 552L506 588L530 530L580 504Q400 596 210 530Z',
      '#f4f0ff',
      6,
    ),
    eyes('bored', 380, 410, 1, '#fff0a0'),
    // The cap
    limb(
      'M180 330Q210 130 420 90Q640 60 740 260Q720 340 690 350Q650 240 580 230Q620 280 620 340Q400 240 180 330Z',
      '#7fa8e8',
      [-14, -16],
    ),
    limb('M164 340Q400 220 640 340L632 400Q400 290 176 400Z', '#f4f0ff', [-8, -10]),
    '<circle cx="708" cy="370" r="42" fill="#ffe28a" stroke="#000" stroke-width="10"/>',
    dab('M400 130Q350 160 380 210Q430 230 460 196Q410 200 400 130Z', '#ffe28a'),
  ].join('');
}

/** 镜中魔影: twelve shards, and nobody knows which one is the real one. */
export function mirrorShade(): string {
  // Serves three times: as the border of both halves and as the visible crack, drawn wide and then
  // narrow. Being one string, it keeps the cut and the line on top of it in agreement.
  const crack = 'M430 180L370 300L440 380L360 500L430 580L380 700';
  // Clips a drawing to one side of the crack. The path goes down the crack to 380, 700, out to x 0
  // or 800, up to the top edge and back to 430, where it closes. Nothing below y 700 is shown. The
  // side is also the id that the clip is found by, so the two calls need different names.
  const half = (side: string, drawing: string) =>
    `<clipPath id="${side}"><path d="${crack}${side === 'left' ? 'H0V0H430Z' : 'H800V0H430Z'}"/></clipPath><g clip-path="url(#${side})">${drawing}</g>`;
  // The same demon twice, in other colours. The right one is shifted by 16 and -26 inside the
  // clipped group, so the face moves while the cut stays put, and the features don't meet at the
  // crack. The crack comes last and hides the seam.
  return [
    limb('M400 30Q740 60 720 420Q710 700 560 800H240Q90 700 80 420Q60 60 400 30Z', '#e0a83a', [-16, -16]),
    limb('M400 90Q670 110 656 420Q640 680 520 800H280Q160 680 144 420Q130 110 400 90Z', '#b8e0f0', [-30, -30]),
    line('M430 180L500 110M370 300L240 200M440 380L620 330M360 500L190 560', 6, '#ffffff'),
    half('left', demon({ skin: '#9a6fd0', look: 'sly', cloth: '#3a2c58' })),
    half(
      'right',
      `<g transform="translate(16 -26)">${demon({ skin: '#4f8fa8', look: 'angry', cloth: '#28485a' })}</g>`,
    ),
    line(crack, 20),
    line(crack, 8, '#ffffff'),
  ].join('');
}

/** 蝶翼小妖: steals the second sock only. */
export function butterflyFairy(): string {
  const wing = '#9fe0ff';
  // Wings are behind the bust, feelers and sock in front. The knobs at x 196 and 526 are set by
  // hand over the ends of the feelers, at 200, 50 and 520, 40, and have to move with them.
  return [
    limb('M440 520Q540 200 770 170Q800 420 560 540Z', wing),
    limb('M360 520Q240 240 30 210Q10 420 240 540Z', wing),
    dab('M690 250q40 0 40 50q-50 20 -40 -50zM110 290q-40 0 -30 50q50 10 30 -50z', '#ffd85a'),
    bust({
      seed: '袜子',
      clothes: 'tunic',
      colour: '#4f8f5a',
      pointedEars: true,
      hair: 'long21',
      hairColour: '#f2a0c8',
      skin: '#cfe8d8',
    }),
    line('M300 130Q260 60 200 50M420 120Q450 40 520 40'),
    ...[196, 526].map((x) => `<circle cx="${x}" cy="46" r="20" fill="#ffd85a" stroke="#000" stroke-width="8"/>`),
    limb('M200 560H300V690Q300 750 240 760H160Q110 740 130 690L200 670Z', '#fff6e8', [-10, -10]),
    dab('M204 590H296V618H204ZM204 644H296V672H204Z', '#e2553c'),
  ].join('');
}

/** 圣翼天使塞拉: it rained when she came down; the first offering was an umbrella. */
export function angel(): string {
  const wing = [
    'M330 660Q120 640 50 440Q0 280 80 120Q130 230 200 260Q170 330 230 370Q210 440 290 490Z',
    'M490 660Q690 640 750 440Q800 280 720 120Q670 230 600 260Q630 330 570 370Q590 440 510 490Z',
  ];
  // The list of wings is spread into the array first, so both stay behind the bust. The halo is an
  // ellipse without fill, drawn with a stroke of 34 and again with 17: that leaves 8.5 units of
  // black on either side, and the hair can be seen through the ring.
  return [
    ...wing.map((path) => limb(path, white, [-20, -24], { shade: 0.2 })),
    line('M90 280Q130 340 190 350M110 420Q160 470 230 470M710 280Q670 340 610 350M690 420Q640 470 570 470', 8),
    bust({ seed: '圣翼天使塞拉', clothes: 'tunic', colour: '#3b5a8a', hair: 'long08', hairColour: '#f2e2a8' }),
    '<ellipse cx="360" cy="110" rx="150" ry="40" fill="none" stroke="#000" stroke-width="34"/>',
    '<ellipse cx="360" cy="110" rx="150" ry="40" fill="none" stroke="#ffd85a" stroke-width="17"/>',
  ].join('');
}

/** 噬心术士维克多: the devil who got his heart complains of the noise. */
export function warlock(): string {
  // Options for the bust, spread into the call below; in spite of its name it isn't the look that
  // the eyes take elsewhere.
  const look = { hair: 'short16', hairColour: '#2a1a30', skin: '#c99aa8' };
  // The horns come after the bust and lie over the hair, so their lower ends are in plain view and
  // their shape has to end neatly.
  return [
    bust({ seed: '噬心术士维克多', clothes: 'robe', colour: '#2f7078', ...look }),
    limb('M200 290Q70 250 70 80Q130 190 262 220Z', '#b03a4a', [-8, -10]),
    limb('M500 220Q630 180 690 70Q700 240 560 290Z', '#b03a4a', [-8, -10]),
  ].join('');
}

/** 龙血斗士伊格: species unknown, victories too many to write down. */
export function dragonFighter(): string {
  const scales = '#d99a3a';
  // A figure of its own and not a call to dragon, with head and body in one colour. The band goes
  // on before the eyes, so it can't cover them, and its two loose ends come after it. The fist is
  // last, in front of the chest; the lines of its wrapping need the pale shape beneath them.
  return [
    limb('M90 800Q100 660 280 620H530Q690 660 710 800Z', scales),
    limb('M490 260Q620 210 730 90Q760 250 610 360Z', '#f3dfb4'),
    limb('M580 380L720 360L650 440L740 500L620 530Z', '#c2483e'),
    limb(
      'M180 420Q200 230 400 210Q600 220 616 420Q610 570 500 620Q360 670 220 640Q110 620 110 530Q110 450 180 420Z',
      scales,
    ),
    dab('M150 500q-20 -16 -30 6q10 20 30 8zM212 494q-18 -14 -30 10q12 20 36 6z', '#3a1c10'),
    line('M130 570Q280 620 450 580Q500 566 530 520'),
    flat('M180 584L196 620L218 592ZM330 602L352 634L374 598Z', white, 7),
    limb('M190 316Q390 200 612 310L614 366Q390 260 182 376Z', '#c9302a', [-8, -10]),
    limb('M600 320L720 300L690 370L740 430L610 370Z', '#c9302a', [-8, -10]),
    eyes('proud', 392, 404, 0.88),
    // A wrapped fist
    limb('M210 800V730Q180 660 250 640Q330 620 390 650Q440 680 410 740V800Z', '#f4e8d0', [-14, -16]),
    line('M212 740L410 720M222 690L400 776M300 640L296 690M350 640L350 686', 7),
  ].join('');
}
