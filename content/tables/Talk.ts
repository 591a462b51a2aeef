import type { TalkRow } from '../../src/core/store/factionRows';
import { table } from '../../src/core/tables';
import { type Dialogue, steps } from '../dialogues';
import { mapValues } from '../records';

/** Whom the teams meet in the mirror world, and the buff of `RoomBuff` that they leave with, if any. */
const talks: Record<number, Dialogue<{ buff?: string }>> = {
  1: [
    '房间中央架着一口大锅，一只熊猫在锅边打着拍子。',
    '阿滚：喝汤还是喝酒？汤是热的，酒是我的。',
    {
      ask: {
        喝汤: ['汤里有胡萝卜，还有一点点醉意。', { end: { buff: 'B1008' } }],
        喝酒: ['你们唱了一首谁也不会的歌。', { end: { buff: 'B1012' } }],
        谢绝他: ['他点点头，自己全喝了。', { end: {} }],
      },
    },
  ],
  2: [
    '墙上的镜子里，你的倒影正在磨一把刀。',
    '魔影：借你的刀一用。还的时候会更快，也可能不还。',
    {
      ask: {
        把刀递过去: [
          {
            chance: [
              [70, ['刀从镜子里飞了出来，亮得能照人。', { end: { buff: 'B1011' } }]],
              [30, ['倒影耸了耸肩，手里空空的。', { end: { buff: 'B1005' } }]],
            ],
          },
        ],
        用布盖住镜子: ['布底下传来一声叹息。', { end: {} }],
      },
    },
  ],
  3: [
    '一位老人坐在楼梯上，提前为你让开了路。',
    '阿尔文：你会问我左边还是右边。答案是，你都会后悔一点点。',
    {
      ask: {
        走左边: ['左边有一口泉，水里映着昨天的你。', { end: { buff: 'B1001' } }],
        走右边: ['右边的石头很硬，你也硬了一些。', { end: { buff: 'B1004' } }],
      },
    },
  ],
  4: [
    '一只小恶魔守着两只箱子，箱子上写着同样的字。',
    '小恶魔：一只里面是惊喜，一只里面是惊吓。我也分不清。',
    {
      chance: [
        [50, ['箱子里跳出一面战旗，上面绣着你们的队名。', { end: { buff: 'B1003' } }]],
        [30, ['箱子里是另一只小恶魔，它也吓了一跳。', { end: {} }]],
        [20, ['箱子合上时夹住了所有人的手指。', { end: { buff: 'B1002' } }]],
      ],
    },
  ],
  5: [
    '停摆的钟室里，莫尔正在给一只黑猫读墓志铭。',
    '莫尔：它听完九段才肯让路。现在是第八段。',
    {
      ask: {
        一起听完: ['猫伸了个懒腰，教你们怎么落地。', { end: { buff: 'B1014' } }],
        替它读第九段: ['猫打断了你，说还是他读得好。', { end: { buff: 'B1010' } }],
      },
    },
  ],
  6: [
    '一盏灯悬在半空，灯下的影子比房间还大。',
    '安妮：我迷路了，但是灯没有。你们要不要一起祈祷？',
    {
      ask: {
        一起祈祷: ['她念对了每一个字，连她自己也不敢相信。', { end: { buff: 'B1009' } }],
        借光赶路: ['灯亮了一路，影子也跟了一路。', { end: { buff: 'B1010' } }],
      },
    },
  ],
  7: [
    '镜中的王座上坐着你自己，面前摆着一局没下完的棋。',
    '魔影：该你了。输的人留下来，替另一个人害怕。',
    {
      ask: {
        落子: [
          {
            chance: [
              [60, ['你的倒影推倒了王，向你鞠了一躬。', { end: { buff: 'B1011' } }]],
              [40, ['平局。棋盘裂成两半，一人一半。', { end: { buff: 'B1006' } }]],
            ],
          },
        ],
        掀翻棋盘: ['棋子落了一地，每一颗都松了口气。', { end: { buff: 'B1003' } }],
      },
    },
  ],
};

function row(told: Dialogue<{ buff?: string }>, id: string): TalkRow {
  const { Stages, Choices, results } = steps(told);
  const awards = results.map(({ buff }) => (buff ? { addbuffs: { [buff]: 1 } } : {}));
  return { GSID: Number(id), Stages, Choices, Awards: Object.fromEntries(awards.entries()) };
}

export default table('Talk', mapValues(talks, row));
