import type { EndlessEventRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import type { Effect } from '../effects';
import { mapValues } from '../records';

interface Happening extends Effect {
  /** What the player may choose to do, and what comes of it */
  choice: string;
  outcome: string;
}

/** Over at once: shares of hit points and of experience are per mille, and told in per cent; the rest counts pieces. */
const moments: Record<number, Happening> = {
  4001: {
    name: '温泉',
    icon: 'water-splash',
    choice: '跳进冒热气的池子',
    outcome: '池底有人说：“请先敲门。”不过水温正好。',
    text: '全队恢复allHeroRecoverHP‰的生命。',
    Attri: { allHeroRecoverHP: 250 },
  },
  4002: {
    name: '捷径',
    icon: 'thorny-vine',
    choice: '穿过荆棘丛抄近路',
    outcome: '近是近了，路却一点也不短。',
    text: '全队失去allHeroLostHP‰的生命，获得getExp点远征经验。',
    Attri: { allHeroLostHP: 100, getExp: 40 },
  },
  4003: {
    name: '旧书摊',
    icon: 'book-pile',
    choice: '翻翻摊上最厚的那本书',
    outcome: '书里夹着一张没人来领的藏书票。',
    text: '获得getRandBuff个随机增益。',
    Attri: { getRandBuff: 1 },
  },
  4004: {
    name: '以物易物',
    icon: 'hooded-figure',
    choice: '和蒙面商人交换行李',
    outcome: '他跑得飞快，箱子里倒是真有东西。',
    text: '失去lostRandBuff个随机增益，获得getRandBuff个随机增益。',
    Attri: { lostRandBuff: 1, getRandBuff: 2 },
  },
  4005: {
    name: '篝火故事',
    icon: 'campfire',
    choice: '坐下听老兵讲故事',
    outcome: '故事的结局他每次都讲得不一样，但教训是同一个。',
    text: '获得getExp点远征经验。',
    Attri: { getExp: 25 },
  },
  4006: {
    name: '瞌睡',
    icon: 'night-sleep',
    choice: '在花田里躺一会儿',
    outcome: '醒来时昨天学的全忘了，精神却很好。',
    text: '失去lostExp点远征经验，全队恢复allHeroRecoverHP‰的生命。',
    Attri: { lostExp: 20, allHeroRecoverHP: 400 },
  },
  4007: {
    name: '墓前的花',
    icon: 'tombstone',
    choice: '替无名的墓碑换一束花',
    outcome: '身后有人拍了拍你的肩：“谢谢，我还没死透。”',
    text: 'riseRandHero位倒下的英雄重新站起。',
    Attri: { riseRandHero: 1 },
  },
  4008: {
    name: '绷带',
    icon: 'bandage-roll',
    choice: '把最后一卷绷带给伤得最重的人',
    outcome: '他坚持说只是擦破了皮，然后晕了过去。',
    text: '生命最低的英雄恢复lowestHeroRecoverHP‰的生命。',
    Attri: { lowestHeroRecoverHP: 600 },
  },
  4009: {
    name: '橡皮',
    icon: 'broken-tablet',
    choice: '捡起地上会动的橡皮',
    outcome: '它擦掉了半页日记，也擦掉了半页伤口。',
    text: '失去本级lostLevelExp‰的远征经验，获得getRandBuff个随机增益。',
    Attri: { lostLevelExp: 500, getRandBuff: 1 },
  },
  4010: {
    name: '献血的石像',
    icon: 'bleeding-wound',
    choice: '把手放进石像嘴里',
    outcome: '石像打了个饱嗝，吐出一枚戒指。',
    text: '全队失去当前生命的allHeroLostNowHP‰，获得getRandBuff个随机增益。',
    Attri: { allHeroLostNowHP: 200, getRandBuff: 1 },
  },
  4021: {
    name: '迷路的旅人',
    icon: 'backpack',
    choice: '叫醒靠在树下的旅人',
    outcome: '“原来你们也在书里。那一起走吧。”',
    text: 'getRandHero位英雄在这次远征中同行。',
    Attri: { getRandHero: 1 },
  },
};

/** Stay with the run. */
const marks: Record<number, Happening> = {
  4011: {
    name: '黑麦面包',
    icon: 'sliced-bread',
    choice: '买下磨坊剩的黑麦面包',
    outcome: '硬得可以当盾牌，嚼完之后人也一样硬。',
    text: '生命提升pHP。',
    Attri: { pHP: 0.15 },
  },
  4012: {
    name: '铁匠的赌约',
    icon: 'anvil-impact',
    choice: '和铁匠掰手腕',
    outcome: '你输了。他很高兴，把全队的刀都磨了一遍。',
    text: '武力提升pPATT。',
    Attri: { pPATT: 0.12 },
  },
  4013: {
    name: '三叶草',
    icon: 'clover',
    choice: '给三叶草粘上第四片叶子',
    outcome: '命运看了一眼，决定不计较。',
    text: '所有英雄的幸运都变成三百。',
    Attri: { sureLUCK: 300 },
  },
  4014: {
    name: '月光墨水',
    icon: 'ink-swirl',
    choice: '舔一口月光墨水',
    outcome: '舌头蓝了三天，梦里全是咒语。',
    text: '魔力提升pMATT。',
    Attri: { pMATT: 0.12 },
  },
  4015: {
    name: '血契',
    icon: 'bloody-sword',
    choice: '在契约上按下血手印',
    outcome: '羊皮纸卷起来，变成了一面看不见的盾。',
    text: '开战时失去当前生命的certainProb1，换来相当于生命certainProb2的护盾。',
    Skill: { certainProb1: 100, certainProb2: 250 },
    OnEvent: ['startBattle'],
  },
  4016: {
    name: '红眼药水',
    icon: 'potion-of-madness',
    choice: '喝掉标签写着“别喝”的药水',
    outcome: '标签背面还有一行字：“真的别喝。”',
    text: '造成的伤害提高atkRa，受到的伤害提高redRa。',
    Attri: { atkRa: 200, redRa: 120 },
  },
  4017: {
    name: '龟壳',
    icon: 'turtle-shell',
    choice: '向老龟请教养生之道',
    outcome: '它用了两个时辰说完第一个字：“慢。”',
    text: '物理防御提升pPDEF，魔法防御提升pMDEF。',
    Attri: { pPDEF: 0.2, pMDEF: 0.2 },
  },
  4018: {
    name: '顺风',
    icon: 'wind-slap',
    choice: '跟着被吹跑的帽子跑',
    outcome: '帽子没追上，全队的脚程倒是快了不少。',
    text: '攻速提升pSPD。',
    Attri: { pSPD: 0.1 },
  },
  4019: {
    name: '独眼画像',
    icon: 'eye-target',
    choice: '和墙上的画像对视',
    outcome: '它先眨了眼，并教了你怎样不眨眼。',
    text: '暴击率提升pCTR。',
    Attri: { pCTR: 0.1 },
  },
  4020: {
    name: '蚊子将军',
    icon: 'neck-bite',
    choice: '放走瓶子里的蚊子',
    outcome: '它敬了个礼，把家传的手艺留给了你们。',
    text: '造成伤害的StealHP转为生命。',
    Attri: { StealHP: 80 },
  },
  4023: {
    name: '灌铅的手套',
    icon: 'mailed-fist',
    choice: '戴上拳王留下的手套',
    outcome: '抬手很费劲，落下来就不费劲了。',
    text: '击伤目标时有certainProb的概率使其眩晕一秒。',
    Skill: { certainProb: 80 },
    OnEvent: ['onAfterCal'],
  },
};

const row = (happening: Happening, id: string): EndlessEventRow => {
  const { name, icon, choice, outcome, text, Attri, Skill, OnEvent } = happening;
  return {
    GSID: Number(id),
    Name: name,
    Icon: icon,
    Description: text.replace(/(\w+)‰/g, (_, key) => `${Attri![key]! / 10}%`),
    reveal: choice,
    Stages: [outcome],
    ...(id in moments && { Type: 8 as const }),
    ...(Attri && { Attri }),
    ...(Skill && { Skill, Handle: `ElessEvBuff${id}`, OnEvent }),
  };
};

export default table('EndlessEvent', mapValues({ ...moments, ...marks }, row));
