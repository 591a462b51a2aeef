/** The swarm; busts, 800 units wide. */
import { dab, eyes, flat, limb, line } from '../brush';
import { mix } from '../draw';

const white = '#fffaf0';

/** 虫巢幼体: knows how to eat, how to follow, and where its mother is. */
export function larva(): string {
  const skin = '#f0dca0';
  return [
    limb('M420 800Q400 640 560 600Q720 580 760 700L770 800Z', skin),
    limb('M130 800Q130 660 300 620H500Q640 660 640 800Z', skin),
    line('M180 720Q390 780 600 710', 8),
    line('M300 250Q270 170 210 150M470 240Q500 160 560 140', 24),
    line('M300 250Q270 170 210 150M470 240Q500 160 560 140', 9, '#d87fa8'),
    ...[204, 566].map((x) => `<circle cx="${x}" cy="142" r="26" fill="#f29ac0" stroke="#000" stroke-width="9"/>`),
    limb('M150 450Q150 230 385 220Q630 230 630 450Q620 670 390 674Q160 660 150 450Z', skin),
    dab('M176 500q50 -30 80 10q-20 50 -70 40zM520 500q50 -20 76 10q-20 50 -70 36z', '#f29ac0', 0.7),
    flat('M320 540Q390 520 460 540Q450 630 390 634Q330 630 320 540Z', '#7c1c2c'),
    flat('M280 540L340 536L320 600ZM500 540L440 536L462 600Z', '#a8653c'),
    eyes('moved', 386, 430, 1.14),
  ].join('');
}

/** 虫巢之母: remembers the taste of each of her children. */
export function broodMother(): string {
  const skin = '#a84f8a';
  const gold = '#f0b84a';
  return [
    limb('M60 800Q60 640 250 600H540Q740 640 750 800Z', skin),
    limb(
      'M230 300L80 230L60 90L200 170L270 60L350 160L410 40L480 160L570 60L620 176L760 100L720 240L560 310Z',
      mix(skin, '#40106a', 0.35),
    ),
    line('M250 260L210 190M340 230L320 160M430 220L450 160M520 240L570 180', 9, gold),
    limb('M170 430Q170 220 390 210Q620 220 620 430Q600 560 500 610L400 680L290 610Q190 560 170 430Z', skin),
    dab('M364 262l26 -34l26 34l-26 34zM280 290l18 -24l18 24l-18 24zM466 290l18 -24l18 24l-18 24z', gold),
    // Jaws
    limb('M250 560Q190 640 280 730Q290 660 340 620Z', gold, [-8, -10]),
    limb('M530 560Q600 640 510 730Q490 660 450 620Z', gold, [-8, -10]),
    line('M330 566Q394 600 460 560'),
    eyes('proud', 392, 416, 1.04),
    // Eggs
    ...[340, 450].map(
      (x) => `<ellipse cx="${x}" cy="756" rx="50" ry="60" fill="#ffe0a0" stroke="#000" stroke-width="9"/>`,
    ),
    dab('M314 740q6 -26 26 -26M424 740q6 -26 26 -26', white, 0.9),
  ].join('');
}

/** 爆孢甲虫: when its spores begin to tick, run. */
export function sporeBeetle(): string {
  const shell = '#7a5a9a';
  const spore = (x: number, y: number, radius: number) =>
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="#ff9a3a" stroke="#000" stroke-width="10"/>
    <circle cx="${x - radius * 0.25}" cy="${y - radius * 0.3}" r="${radius * 0.45}" fill="#ffe28a"/>`;
  return [
    limb('M80 800Q60 420 330 240Q640 190 740 460Q780 620 760 800Z', shell),
    spore(620, 250, 84),
    spore(460, 150, 96),
    spore(300, 200, 70),
    spore(700, 400, 60),
    limb('M180 800Q180 690 290 650H500Q600 690 600 800Z', mix(shell, '#ffe0a0', 0.45)),
    line('M230 330Q150 240 60 250M330 300Q300 200 200 150', 26),
    line('M230 330Q150 240 60 250M330 300Q300 200 200 150', 10, '#e0b0f0'),
    limb('M140 500Q140 310 340 300Q560 310 560 500Q550 680 350 686Q150 670 140 500Z', mix(shell, '#e0b0f0', 0.4)),
    flat('M270 600Q350 570 430 596Q420 650 350 654Q280 650 270 600Z', '#3a1c48'),
    flat('M290 602L306 626L330 596ZM370 594L390 624L410 598Z', white, 6),
    eyes('amazed', 350, 460, 1),
  ].join('');
}

/** 毒囊虫: nobody wants to stand beside it, itself included. */
export function poisonWorm(): string {
  const skin = '#b8c83a';
  return [
    dab(
      'M60 330Q20 250 90 220Q90 130 180 150Q220 90 280 150Q250 260 170 300ZM640 240Q640 160 720 170Q780 200 760 270Q780 340 700 340Z',
      '#c8f06a',
      0.75,
    ),
    // The sac on its neck
    limb('M400 330Q400 130 570 110Q740 130 740 330Q730 500 590 510Q440 500 400 330Z', '#8f5ac0'),
    dab('M470 260q10 -70 70 -84q20 20 -20 40t-30 60zM600 400q40 0 50 -40q20 10 10 40t-60 20z', '#e8c8ff', 0.8),
    limb('M200 800Q160 690 280 640H520Q640 640 650 800Z', skin),
    line('M240 720Q410 780 620 710', 8),
    limb('M130 460Q130 270 340 260Q560 270 560 460Q560 660 350 666Q140 650 130 460Z', skin),
    dab('M480 360q30 -6 40 20q-20 24 -44 6zM500 460q26 -6 34 16q-18 22 -38 6z', '#6a7a1c'),
    line('M260 290Q230 190 150 190M380 270Q370 180 440 140', 24),
    line('M260 290Q230 190 150 190M380 270Q370 180 440 140', 9, '#e8f0a0'),
    flat('M230 590Q340 500 460 580Q440 620 340 610Q260 620 230 590Z', '#4a5a14'),
    flat('M380 604V660Q396 690 412 660V600Z', '#a8f05a'),
    eyes('tired', 340, 420, 0.96),
  ].join('');
}

/** 复仇幼后: woke in her mother's shell, and saw whom to hate. */
export function youngQueen(): string {
  const skin = '#5aa86a';
  const scythe = '#f0e4c0';
  return [
    limb('M130 640Q20 480 60 230Q90 120 200 90Q130 220 170 360Q190 480 260 600Z', scythe),
    limb('M650 640Q780 480 740 230Q710 120 600 90Q670 220 630 360Q610 480 540 600Z', scythe),
    line('M100 300L150 320M104 400L164 410M700 300L650 320M700 400L636 410', 8),
    limb('M190 800Q200 690 310 640H480Q590 690 600 800Z', skin),
    line('M330 230Q310 130 240 90M460 230Q480 130 550 90', 24),
    line('M330 230Q310 130 240 90M460 230Q480 130 550 90', 9, '#e2487a'),
    limb(
      'M140 330Q170 230 300 240Q390 200 490 240Q610 230 650 330Q640 470 520 560L400 690L280 560Q150 470 140 330Z',
      skin,
    ),
    // A crown too early
    limb('M290 250L270 130L340 190L395 90L450 190L520 130L500 250Q390 210 290 250Z', '#e2487a', [-8, -10]),
    dab('M380 590L396 640L414 590Z', '#2a1428'),
    line('M340 580Q396 560 450 578'),
    eyes('angry', 396, 410, 1.1),
    dab('M260 480Q240 520 262 530Q284 524 260 480Z', '#bfeaff'),
  ].join('');
}

/** 战虫堡垒: besieged for three days, it snored. */
export function shellFortress(): string {
  const shell = '#7a8aa0';
  return [
    flat('M560 200V20', '#6b4427', 16),
    flat('M566 24L690 56L566 96Z', '#e2553c'),
    limb('M40 800Q20 330 330 200Q700 190 770 560L780 800Z', shell),
    // Battlements
    limb(
      'M210 290V150H290V200H350V130H440V190H510V130H600V200H650V300Q420 210 210 290Z',
      mix(shell, '#ffffff', 0.25),
      [-14, -12],
    ),
    flat('M420 290Q420 240 450 236Q480 240 480 290V320H420Z', '#2a2438'),
    line('M600 330Q690 470 680 700M500 330Q600 420 620 560', 8),
    limb('M170 800Q170 700 280 660H480Q580 700 590 800Z', '#c9a468'),
    limb('M130 510Q130 350 340 340Q560 350 560 510Q550 680 350 690Q150 680 130 510Z', '#d9b478'),
    line('M250 600Q340 640 440 596', 10),
    flat('M230 590L250 650L290 606ZM450 590L430 650L392 606Z', white),
    eyes('asleep', 340, 490, 1.06),
    // It sleeps
    '<circle cx="190" cy="590" r="56" fill="#c8f0ff" fill-opacity=".85" stroke="#000" stroke-width="8"/>',
    line('M160 580Q166 556 190 552', 9, '#ffffff'),
  ].join('');
}
