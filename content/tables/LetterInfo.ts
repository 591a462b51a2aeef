import { table } from '../../src/core/tables';
import type { Faction } from '../factions';
import { heroId } from '../heroId';

/** Who writes for each faction, and what: to strangers at first, and ever more warmly. */
export const letters: Record<Faction, [sender: string, ...texts: string[]]> = {
  adventurers: [
    '剑术教官罗德',
    '你上回落在工会的披风我洗好了。\n口袋里的蘑菇长得不错，我没舍得扔，随信寄回。',
    '新来的孩子们都在学你挥剑的样子。\n请寄一张不那么帅的画像来，训练场的木桩快不够用了。',
    '工会的酒桶又空了，账记在你名下。\n作为补偿，附上我们凑的一点心意，别问是谁凑的。',
  ],
  theocracy: [
    '圣光执事路加',
    '愿光指引你的脚步。\n若光没有指引，随信附上地图一张，比光可靠。',
    '钟楼的鸽子叼走了第一封信，这是第二封。\n第一封写得更好，请替我向鸽子致意。',
    '教堂的彩窗补好了，缺的那一块照着你的样子画。\n安妮画的，所以请不要期待。',
  ],
  goblinTribe: [
    '毒牙猎手吱吱',
    '朋友价！朋友价！\n箱子里的东西不是偷来的，是捡来的，捡的时候主人还在睡觉。',
    '长老说要给恩人写信，我说我识字。\n我不识字。这封信是用三条咸鱼请人写的，请还我咸鱼。',
    '部落新盖了一间客房，专门给你。\n床、灯和窗子都是你家的，你一定住得惯。',
  ],
  subhuman: [
    '图腾祭司莫卡',
    '今年的雪来得早，图腾却还是暖的。\n族人把你的名字刻在了第三根柱子上，拼错了一个字，请多包涵。',
    '小狼已经能跟着猎队出门了。\n它每次都把最大的骨头留在你坐过的石头旁边。',
    '祖先昨夜托梦，问你什么时候再来。\n我说快了。祖先说他们有的是时间，我没有。',
  ],
  elves: [
    '月影侍女露娜',
    '来信收到，王庭正在讨论是否回信。\n这一封不是回信，是讨论的通知。',
    '您种下的树长高了一指，向您问好。\n它还问您为什么走路那么快。',
    '茶一直温着，椅子也一直空着。\n不急，九十年以内来都算准时。',
  ],
  dwarves: [
    '火枪手葛丽塔',
    '按规矩，第一封信只写重量。\n随信两斤三两，请收好。',
    '山城重新量了门框，特意为你加高一指。\n请不要再长了。',
    '第十一层已经打通，酒还没有名字。\n大家决定用你的，所以请爱惜名声。',
  ],
  undead: [
    '守墓人莫尔',
    '他们托我写信，说自己手上没有力气。\n其实是没有手。一切都好，勿念。',
    '墓园今年评上了最安静的邻居。\n奖品大家用不上，寄给你了。',
    '昨晚点名又念到你，大家一齐替你答了不在。\n声音很整齐，狗叫了半夜。',
  ],
  dragons: [
    '龙血斗士伊格',
    '奥索让我转告，它没有想你。\n它让我写了三遍，所以大概是想了。',
    '清单更新了，你的水壶排到第七位。\n第六位是一座城。',
    '它醒了，说梦见下雨，金币都生了锈。\n这几枚先放在你那里，它会来数的。',
  ],
  demons: [
    '小恶魔',
    '您好！这是我写的第一封恐吓信。\n请在害怕的地方画圈，寄回来我要交作业。',
    '上次的恐吓信得了优！老师说结尾很温馨。\n附上我的零花钱，请您继续害怕。',
    '我转正了！工牌的绳子是红色的。\n我告诉大家您是我的第一位客户，他们都吓坏了。',
  ],
};

/** The letter's row in `OrganizeLetter`, and two digits for the text. */
export const letterId = (row: number, text: number): string => String(100 * row + text);

export default table(
  'LetterInfo',
  Object.fromEntries(
    Object.values(letters).flatMap(([sender, ...texts], index) =>
      texts.map((text, i) => [letterId(index + 1, i + 1), { Content: [heroId(sender), text] as [string, string] }]),
    ),
  ),
);
