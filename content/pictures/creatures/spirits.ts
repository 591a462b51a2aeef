/** Spirits, and what was built of stone or iron; busts, 800 units wide. */
import { dab, eyes, flat, limb, line, placed } from '../brush';
import { mix } from '../draw';

const white = '#fffaf0';
const night = '#1b1420';

/** 迷雾之灵: shows the way, to somewhere else. */
export function mist(): string {
  const fog = '#bcd8d4';
  return [
    limb('M520 330Q700 190 760 330Q740 420 640 390Q700 520 560 560Z', mix(fog, '#5a8a98', 0.3)),
    limb(
      'M120 800Q40 720 120 640Q40 560 130 470Q130 300 270 270Q300 130 450 170Q560 90 600 210Q700 260 640 380Q740 470 660 580Q740 660 660 740L690 800Z',
      fog,
    ),
    line('M190 690Q250 640 310 690T430 690M470 600Q530 560 590 600M430 740Q490 700 550 740', 10, '#7fa8ac'),
    line('M300 290Q340 210 420 250Q450 290 410 310', 10, '#7fa8ac'),
    line('M320 560Q390 610 460 550', 12),
    eyes('sly', 380, 430, 1.04),
    // The light that people follow
    line('M600 420Q640 250 700 230', 30),
    line('M600 420Q640 250 700 230', 13, fog),
    '<circle cx="700" cy="320" r="96" fill="#ffe9a0" fill-opacity=".6"/>',
    limb('M650 270H750L770 380H630Z', '#ffd25a', [-10, -10]),
    flat('M640 270L700 216L760 270Z', '#6b5f5c'),
    dab('M700 290Q674 330 700 360Q726 330 700 290Z', white),
  ].join('');
}

/** 冰晶元素: waits in the hollow for winter to fetch it. */
export function iceSpirit(): string {
  const ice = '#8fd6f4';
  return [
    limb('M110 800L170 650L300 600L560 600L680 670L720 800Z', ice),
    limb('M196 330L150 130L290 230L330 50L420 200L520 60L548 230L680 150L620 350Z', mix(ice, '#ffffff', 0.35)),
    limb('M180 400L250 260L420 200L580 270L640 420L590 580L430 670L260 620Z', ice),
    dab('M250 260L420 200L390 320L230 370Z', '#ffffff', 0.55),
    dab('M580 270L640 420L590 580L520 430Z', '#1d4f92', 0.28),
    line('M520 430L580 270M520 430L590 580M390 320L420 200', 5),
    flat('M290 590L320 550L360 568L400 540L440 566L480 546L490 590L400 576Z', '#1c3a66'),
    eyes('worried', 376, 420, 0.96),
    // It packed for the journey
    limb('M200 650Q390 740 590 640L600 700Q400 800 196 712Z', '#e2553c', [-8, -10]),
    limb('M470 690L560 680L580 790L490 800Z', '#e2553c', [-8, -10]),
  ].join('');
}

/** 大地之心: mountains have a heartbeat, once in a thousand years. */
export function earthHeart(): string {
  const rock = '#8a7a6a';
  return [
    limb('M40 800L70 640L180 580L260 600L560 590L660 570L760 640L780 800Z', rock),
    limb('M150 420L180 260L290 180L420 210L540 170L640 280L670 440L620 580L480 650L290 640L180 570Z', rock),
    // Meadow and trees on its head
    limb(
      'M140 300Q170 190 290 160Q420 120 540 150Q660 190 670 310Q600 260 560 320Q500 250 440 300Q370 240 310 310Q240 250 140 300Z',
      '#7fb050',
      [-12, -14],
    ),
    tree(270, 190, 0.8),
    tree(560, 190, 0.9),
    tree(410, 168, 1),
    line('M180 480L240 500L230 560M620 420L570 440M300 640L330 600', 8),
    line('M270 570Q390 600 520 560', 12),
    eyes('sleepy', 400, 430, 1),
    // The heart
    limb('M400 790Q300 730 320 680Q350 640 400 690Q450 640 480 680Q500 730 400 790Z', '#ff6a4a', [-8, -10]),
    line('M320 690L250 660M480 690L560 660M330 740L270 760M470 740L530 760', 12, '#ffb52e'),
  ].join('');
}

function tree(x: number, y: number, scale: number): string {
  return placed(
    x,
    y,
    scale,
    flat('M-10 20V-20H10V20Z', '#6b4427', 7) + limb('M0 -124L-48 -10H48Z', '#3f8a5a', [-12, -8]),
  );
}

/** 石像艾森: knows one story; the whole world must be about it. */
export function stoneGolem(): string {
  const stone = '#b0aaa0';
  return [
    limb('M60 800V650L190 590H560L700 650V800Z', stone),
    line('M200 800L230 690L190 600M560 600L530 690L570 800', 8),
    limb('M170 300L230 220H540L620 300V560L540 650H240L170 570Z', stone),
    limb('M150 330L170 250L400 220L620 250L650 330L640 390H160Z', mix(stone, '#ffffff', 0.15)),
    dab('M150 330L170 250L330 230Q340 290 290 300Q280 350 230 330Q210 390 160 386Z', '#7fb050'),
    eyes('moved', 388, 448, 1.02),
    line('M300 566Q390 620 480 566', 12),
    line('M560 480L600 520L580 580M220 540L250 590', 7),
    // A flower grows there
    line('M500 230Q520 160 560 130', 20),
    line('M500 230Q520 160 560 130', 9, '#5a9a48'),
    ...[0, 1, 2, 3, 4].map((i) => {
      const angle = (i * 2 * Math.PI) / 5;
      const [x, y] = [566 + 36 * Math.cos(angle), 110 + 36 * Math.sin(angle)];
      return `<circle cx="${x}" cy="${y}" r="26" fill="#fffaf0" stroke="#000" stroke-width="8"/>`;
    }),
    '<circle cx="566" cy="110" r="22" fill="#ffcf4a" stroke="#000" stroke-width="7"/>',
  ].join('');
}

/** 源动机甲零式: its makers forgot the switch. */
export function mech(): string {
  const plate = '#dfe6ee';
  return [
    limb('M90 430L30 300L100 200L190 230V480Z', '#5a6a8a'),
    limb('M690 430L760 300L700 200L600 230V480Z', '#5a6a8a'),
    flat('M70 210L90 110L130 200ZM660 200L706 110L720 210Z', '#ffb52e'),
    limb('M50 800L80 660L250 600H550L720 660L750 800Z', plate),
    limb('M180 560L150 340L230 220L390 170L560 220L630 340L600 560L500 660H280Z', plate),
    limb('M330 200L390 60L450 200L420 300H360Z', '#e2553c', [-12, -10]),
    // Visor
    limb('M190 350Q390 290 600 350L580 500Q390 540 206 500Z', '#22304a', [-10, -12]),
    eyes('stern', 396, 424, 0.84),
    flat('M300 560H490L460 630H330Z', '#8a94a8'),
    line('M350 566V624M396 566V624M442 566V624', 8),
    '<circle cx="396" cy="726" r="46" fill="#7fe8ff" stroke="#000" stroke-width="10"/>',
    line('M372 716Q380 698 398 698', 9, '#ffffff'),
    line('M160 700L270 680M640 700L530 680', 8),
  ].join('');
}

/** 百炼机兵: melted down ninety-nine times. */
export function ironSoldier(): string {
  const iron = '#9a8f8a';
  const rivet = (x: number, y: number) =>
    `<circle cx="${x}" cy="${y}" r="11" fill="#e8dcd0" stroke="#000" stroke-width="6"/>`;
  return [
    limb('M590 280V170H660V280Z', '#6b5f5c'),
    dab('M600 140Q560 110 600 80Q610 40 660 60Q710 60 700 110Q690 150 640 140Z', '#ffffff', 0.85),
    limb('M80 800Q90 660 240 620H560Q690 660 700 800Z', iron),
    limb('M170 580V330Q180 210 390 200Q610 210 620 330V580Q590 660 390 664Q200 660 170 580Z', iron),
    // Patches of other metals
    limb('M170 330Q180 210 340 202V340H170Z', '#d08a4a', [-12, -12]),
    limb('M500 480H620V580Q600 630 520 650Z', '#6f8aa0', [-12, -12]),
    ...[196, 310].map((x) => rivet(x, 314)),
    rivet(310, 234),
    ...[526, 590].map((x) => rivet(x, 506)),
    eyes('tired', 390, 420, 1),
    // The furnace behind its teeth
    flat('M260 530H490V610H260Z', '#ff8a2a', 10),
    dab('M270 590Q300 550 330 590Q360 550 390 590Q420 550 450 590L480 606H270Z', '#ffe28a'),
    line('M300 534V606M346 534V606M392 534V606M438 534V606', 12),
    line('M200 740H330M460 740H600', 8),
  ].join('');
}

/** 点名的水手长: calls the roll of a ship that sank. */
export function boatswain(): string {
  const bone = '#d8ecd8';
  return [
    limb('M110 800Q130 660 300 620H490Q660 660 680 800Z', '#2f4a78'),
    flat('M300 630L390 770L490 630L560 660L420 800H360L230 660Z', white),
    limb('M160 420Q160 220 380 210Q610 220 610 420Q610 520 540 560L520 660H260L240 570Q160 520 160 420Z', bone),
    line('M290 590V650M340 600V654M390 604V656M440 600V654M490 590V650', 9),
    dab('M350 520L380 470L410 520Z', night),
    '<ellipse cx="290" cy="424" rx="76" ry="70" fill="#2a3a48"/><ellipse cx="470" cy="416" rx="84" ry="76" fill="#2a3a48"/>',
    eyes('calm', 380, 420, 0.86),
    limb('M150 310Q120 170 260 150Q400 90 540 140Q680 170 630 310Q390 230 150 310Z', white, [-14, -14]),
    limb('M150 310Q390 220 630 300L626 356Q390 280 156 366Z', '#2f4a78', [-8, -10]),
    flat('M390 190V256M366 210H414M350 236Q390 280 430 236', 'none', 12),
  ].join('');
}
