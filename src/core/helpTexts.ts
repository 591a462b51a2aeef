/** What the game's screens answer to a tap on their question mark. */

export interface HelpSection {
  readonly tittle: string;
  readonly content: readonly string[];
}

/** For the alchemy panel: one section for each of its tabs, in their order. */
export const compose = [
  {
    tittle: '符文合成',
    content: [
      '1.投入三种符文碎片，按配方炼制符文。',
      '2.碎片品质越高，炼出高品质符文的概率越大。',
      '3.每次炼制的碎片总量不能超过炼金负荷。',
      '4.炼制时有机会额外获得符文与道具。',
    ],
  },
  {
    tittle: '书卷合成',
    content: ['1.三本相同的书卷可合成一本高一品级的同类书卷。', '2.最高品级的书卷无法继续合成。'],
  },
  {
    tittle: '天赋合成',
    content: [
      '1.三枚品级相同的天赋结晶可合成一枚高一品级的天赋结晶。',
      '2.合成所得的天赋随机决定。',
      '3.三枚UR天赋结晶会被分解为SSR天赋结晶。',
      '4.团长天赋结晶不能用于合成。',
    ],
  },
  {
    tittle: '雪荆花合成',
    content: ['1.三朵相同的雪荆花可合成一朵高一品级的雪荆花。', '2.最高品级的雪荆花无法继续合成。'],
  },
] as const satisfies HelpSection[];

/** For the page on which heroes are washed and get talents. */
export const wash = [
  {
    tittle: '属性洗炼',
    content: ['卷轴随机重置英雄的一项属性，书卷重置全部八项属性。道具品级越高，可能出现的属性品级越高。'],
  },
  {
    tittle: '天赋植入',
    content: [
      '1.每位英雄最多拥有六个天赋。',
      '2.植入天赋会消耗天赋结晶与金币，并可能顶替掉一个原有天赋。',
      '3.英雄已拥有同类天赋时，只能植入等级更高的天赋，原先的同类天赋会被剔除。',
      '4.每位英雄只能拥有一个团长天赋。',
      '5.超凡之心只能给N级与R级英雄使用。',
      '6.最近一次植入可消耗钻石撤回，并返还天赋结晶。',
      '7.天赋置换会消耗天赋结晶与钻石，由玩家指定被置换的天赋。',
      '8.只能置换同评级的天赋，且英雄的天赋得分需达到要求。',
      '9.天赋置换完成后无法撤回。',
    ],
  },
] as const satisfies HelpSection[];

/** For the page of exploration. */
export const idleDes = [
  {
    tittle: '探索队伍',
    content: [
      '1.只有探索队伍中的英雄会参加探索战斗。',
      '2.探索队伍布置在8×6的区域内。',
      '3.探索队伍不受队伍空间限制。',
      '4.探索战斗中不计算羁绊效果。',
      '5.队伍中的第一位英雄为团长。',
    ],
  },
  {
    tittle: '获取角色',
    content: [
      '1.点击战场上的敌方英雄，可以雇佣他。',
      '2.布置蛛网后，被击败且符合条件的英雄会被捕捉。',
      '3.捕捉到的英雄可在探索奖励界面雇佣。',
    ],
  },
  {
    tittle: '强度说明',
    content: ['1.敌人的等级与星级取探索队伍的平均值。', '2.敌人来自当前地区的英雄。'],
  },
  {
    tittle: '探索奖励',
    content: [
      '1.每完成一波战斗都会积累奖励。',
      '2.主线进度、镜世界进度与队伍强度越高，奖励越多。',
      '3.离线时探索仍会继续，奖励最多累计20小时。',
    ],
  },
  {
    tittle: '奖励获取',
    content: [
      '1.点击主界面的奖励箱领取探索奖励。',
      '2.更换探索区域时，会先结算原区域的奖励。',
      '3.奖励累计满20小时后请及时领取。',
    ],
  },
] as const satisfies HelpSection[];

/** For the ritual that draws talents out of heroes. */
export const extract = [
  {
    tittle: '仪式规则',
    content: [
      '1.雪荆花能将英雄的天赋萃取为天赋结晶，萃取后英雄失去该天赋。',
      '2.青、蓝、紫、金雪荆花依次对应N、R、SR、SSR级天赋，赤雪荆花对应UR级天赋与团长天赋。',
      '3.白雪荆花可复制任意天赋，英雄的原天赋不会消失。',
      '4.萃取失败时，下次萃取的成功概率会提升。',
      '5.雪荆花可在雪山采集，也可通过炼金合成。',
    ],
  },
] as const satisfies HelpSection[];
