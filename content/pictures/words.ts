import { seedOf } from './draw';

/**
 * What a thing, a skill or an effect shows, by the first word here that its name or description holds. Where several
 * icons fit, its id picks one.
 */
const words: [pattern: RegExp, icon: string, colour: string][] = [
  // Money and goods
  [/随机.*英雄/, 'hooded-figure', '#f0c890'],
  [/英雄灵魂/, 'ghost', '#b8a0f0'],
  [/金币|金钱|金库/, 'two-coins', '#ffd045'],
  [/钻石|宝石/, 'cut-diamond', '#6fd8ff'],
  [/黑金|暗金/, 'gold-bar', '#c8a060'],
  [/体力|行动力/, 'power-lightning', '#8ae85a'],
  [/经验|熟练/, 'book-aura', '#8ad0ff'],
  [/招募|召集|邀请|募兵/, 'tied-scroll', '#f0c890'],
  [/月卡|永久卡|季卡|凭证|通行证/, 'id-card', '#ffc860'],
  [/门票|入场券|船票|票$|券/, 'ticket', '#ffb070'],
  [/钥匙/, 'key', '#ffd060'],
  [/宝箱|箱子|箱$|匣|补给/, 'locked-chest', '#e8b060'],
  [/礼包|礼盒|礼物/, 'present', '#ff9a70'],
  [/心得/, 'book-pile', '#e0a878'],
  [/书卷/, 'secret-book', '#ffc870'],
  [/秘卷/, 'tied-scroll', '#c8a0ff'],
  [/洗练|卷轴|契约|地图/, 'scroll-unfurled', '#f0dcae'],
  [/典籍|秘籍|手稿|书/, 'spell-book', '#c8a0ff'],
  [/信件|信笺|书信|请柬|信$/, 'envelope', '#f0dcae'],
  [/蛛网/, 'spider-web', '#e0e8d0'],
  [/符文|符石/, 'rune-stone', '#b8a0f0'],
  [/徽章|勋章|奖章|荣誉|印记|积分/, 'medal', '#ffc860'],
  [/令牌|令$|旗|进度/, 'vertical-banner', '#e87a5a'],
  [/花|蔷薇|百合|玫瑰/, 'flower-emblem', '#ff9ac0'],
  [/果|苹果|浆果/, 'shiny-apple', '#ff7a5a'],
  [/酒|啤酒/, 'beer-stein', '#ffc050'],
  [/药水|药剂|灵药|瓶/, 'health-potion', '#ff7a8a'],
  [/矿|铁锭|锭|金属/, 'metal-bar', '#b8c4d0'],
  [/水晶|结晶|晶/, 'crystal-growth', '#8ad8ff'],
  [/碎片|残片/, 'shard-sword', '#a8c0e0'],
  [/粉尘|粉末|尘/, 'powder-bag', '#d0b8f0'],
  [/木材|木头|木/, 'wood-pile', '#c89860'],
  [/羽/, 'feather', '#d0e4ff'],
  [/骨/, 'crossed-bones', '#e8e0d0'],
  [/蛋/, 'big-egg', '#f0e0c0'],
  [/种子/, 'plant-seed', '#a8d070'],
  // Elements
  [/雷|闪电|电|霹雳/, 'lightning-storm|lightning-trio|lightning-branches|thunder-struck|focused-lightning', '#ffe05a'],
  [/冰|霜|雪|寒|冻/, 'snowflake-2|ice-spear|frozen-orb|ice-bolt|icicles-aura', '#a0e0ff'],
  [/火|焰|炎|燃|灼|熔|烟火/, 'flame|fireball|fire-wave|burning-meteor|fire-ring', '#ff8a3c'],
  [/爆|炸/, 'bright-explosion|explosion-rays|unlit-bomb|mine-explosion', '#ff9a4a'],
  [/毒|瘟|腐/, 'poison-bottle|poison-gas|acid-blob|vile-fluid', '#a0d84a'],
  [/风|疾行|旋/, 'whirlwind|tornado|wind-slap|windy-stripes', '#b0e8d0'],
  [/水|潮|泉|浪/, 'droplets|big-wave|water-splash|splashy-stream', '#6ac0ff'],
  [/地|岩|石|山|沙/, 'stone-block|falling-boulder|earth-crack|rock|stone-sphere', '#c8a878'],
  [/陨|流星|星/, 'falling-star', '#ffd87a'],
  [/圣|神|祷|光/, 'sunbeams|holy-symbol|angel-outfit|sun-priest|beams-aura', '#ffe890'],
  [/暗|影|幽|冥|魂|亡/, 'spectre|ghost|shadow-grasp|evil-hand|soul-vessel', '#b090e0'],
  [/诅咒|咒/, 'cursed-star|spell-book|pentacle|rune-stone', '#c070d0'],
  [/血|嗜血|吸血/, 'blood|bleeding-heart|neck-bite|drop', '#ff5a5a'],
  // Weapons and armour
  [/弩/, 'crossbow', '#d8b080'],
  [/弓/, 'bow-arrow', '#c8d070'],
  [/箭|射/, 'arrow-flights|arrow-cluster|broadhead-arrow|striking-arrows|energy-arrow', '#c8d070'],
  [/斧/, 'battle-axe', '#d0b8a8'],
  [/锤|槌/, 'warhammer|hammer-drop|flat-hammer', '#c0c8d4'],
  [/枪|矛|刺/, 'spear-hook|spear-feather|thrown-spear|spears', '#c8d0dc'],
  [/匕首|短刃|刀/, 'curvy-knife|thrown-daggers|backstab|sacrificial-dagger', '#d0d8e4'],
  [/剑|斩|劈|砍/, 'broadsword|sword-slice|sword-brandish|sword-spin|saber-slash|crossed-swords', '#d8e0ec'],
  [/杖/, 'wizard-staff', '#c0a0f0'],
  [/盾/, 'griffin-shield|shield-bash|shield-impact|checked-shield', '#8ab4e8'],
  [/头盔|盔|冠|帽/, 'crested-helmet', '#d0c0a0'],
  [/护甲|铠|甲|胸甲/, 'breastplate', '#b8c4d4'],
  [/披风|斗篷|袍|衣/, 'cape', '#c07a90'],
  [/手套|护手|拳/, 'gauntlet|punch-blast|mailed-fist|fist', '#c8b098'],
  [/靴|鞋/, 'boots', '#c09a70'],
  [/戒指|指环/, 'ring', '#ffd060'],
  [/项链|吊坠|护符|挂坠/, 'gem-pendant', '#80d8d0'],
  [/腰带/, 'belt', '#c09a70'],
  [/面具/, 'ceremonial-mask', '#e0c090'],
  [/翼|翅/, 'feathered-wing', '#d8e8ff'],
  // Creatures
  [/龙/, 'dragon-head', '#ff9a4a'],
  [/狼/, 'wolf-head', '#b8c4d4'],
  [/蝠/, 'bat-wing', '#b090c8'],
  [/虫|蛛|茧/, 'spider-alt|insect-jaws|spider-web|infested-mass', '#c890e0'],
  [/爪|撕/, 'claw-slashes|triple-claws|claws', '#ff9a7a'],
  [/咬|牙|噬/, 'fangs|pretty-fangs|shark-bite|carnivore-mouth', '#f0e0c8'],
  [/机|械|齿轮|零件/, 'gears', '#d8c070'],
  [/召唤|传送|门/, 'magic-portal|star-gate|portal', '#7ad0f0'],
  // Effects
  [/治疗|恢复|回复|愈|生命/, 'heart-plus|healing|health-increase|glowing-hands', '#7fe0a0'],
  [/复活|重生|不死|再度/, 'angel-wings', '#ffe8b0'],
  [/眩晕|击晕|昏/, 'knocked-out-stars', '#ffe070'],
  [/沉默|封印/, 'silenced', '#c0a8d0'],
  [/减速|迟缓/, 'snail', '#a8c8a0'],
  [/禁锢|束缚|缠/, 'manacles', '#b8b0a8'],
  [/混乱|魅惑|迷/, 'twirly-flower', '#f090d0'],
  [/护盾|屏障|守护|格挡|防御|坚守/, 'shield-reflect|bolt-shield|vibrating-shield|shield-echoes', '#8ac8ff'],
  [/暴击|致命|弱点/, 'deadly-strike', '#ff7a5a'],
  [/闪避|躲/, 'dodging', '#b0e8d0'],
  [/命中|瞄准|精准/, 'bullseye', '#ffc86a'],
  [/速|快|敏捷|先手|抢先/, 'wingfoot|sprint|run|fast-arrow', '#a0e870'],
  [/幸运|好运|吉/, 'clover', '#7ad88a'],
  [/能量|法力|魔力|魔法/, 'concentration-orb|magic-swirl|orb-wand|crystal-ball', '#b898ff'],
  [/武力|攻击|伤害|力量|怒/, 'sword-clash|enrage|biceps|mighty-force', '#ff9a6a'],
  [/歌|曲|乐|鼓/, 'musical-notes|lyre|drum|music-spell', '#f0b0e0'],
  [/冲锋|冲撞|突进/, 'charging-bull', '#e8a070'],
  [/眼|瞳|看|预见/, 'eye-of-horus|third-eye|all-seeing-eye', '#ffd88a'],
  [/号角|之号/, 'hunting-horn', '#e0b070'],
  [/角/, 'bull-horns', '#d8b890'],
  [/壁|墙/, 'stone-wall', '#c0b4a0'],
  [/心/, 'heart-organ', '#ff8a8a'],
  [/队友|同伴|军|团|人口/, 'meeple-group|rally-the-troops|minions', '#f0c070'],
  [/时间|时光/, 'empty-hourglass', '#e0d0a0'],
];

/** For names that no word fits. */
const others: [icon: string, colour: string][] = [
  ['magic-swirl', '#b8a0f0'],
  ['star-swirl', '#ffd87a'],
  ['trefoil-lily', '#a8e0a0'],
  ['triquetra', '#80d0e0'],
  ['fleur-de-lys', '#f0c070'],
  ['heraldic-sun', '#ffb060'],
  ['bowen-knot', '#c0b8a8'],
  ['moebius-trefoil', '#f0a0b8'],
];

/** A thing named after a colour has it. */
const tints: [pattern: RegExp, colour: string][] = [
  [/^[赤红绯]/, '#ff6a5a'],
  [/^[金黄]/, '#ffd045'],
  [/^[青绿翠]/, '#6fd8a8'],
  [/^[蓝碧]/, '#5aa8ff'],
  [/^紫/, '#b87aff'],
  [/^[白银]/, '#f0f0ff'],
  [/^[黑暗]/, '#8a7aa8'],
];

export function lookOf(id: string, ...texts: (string | undefined)[]): [icon: string, colour: string] {
  const seed = seedOf(id);
  const word = texts.map((text) => words.find(([pattern]) => text && pattern.test(text))).find(Boolean);
  const [icons, colour] = word ? [word[1], word[2]] : others[seed % others.length];
  const shapes = icons.split('|');
  return [shapes[seed % shapes.length], tints.find(([pattern]) => pattern.test(texts[0] ?? ''))?.[1] ?? colour];
}
