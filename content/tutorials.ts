/**
 * The tutorials as they are told. One that was interrupted begins again, so each step asks only for what can be done any
 * number of times: opening screens. What costs something is explained and left to the player.
 */

/**
 * Where controls stand: a path of names, in which names between may be left out. Those to press lead on to the next step;
 * the others are only shown.
 */
export const controls = {
  world: { path: 'gameUICamp/btn_world', at: 'high', press: true },
  firstMap: { path: 'gateBtnParent/itemBtnGate', at: 'low', press: true },
  rewards: { path: 'page_mapGate/rewardView', at: 'low', press: false },
  challenge: { path: 'page_mapGate/btn_challenge', at: 'low', press: true },
  startBattle: { path: 'panel_challenge/btn_start', at: 'high', press: true },
  heroTroop: { path: 'gameUICamp/heroTroop', at: 'high', press: true },
  board: { path: 'page_heroTroop/TroopBoard', at: 'low', press: false },
  heroes: { path: 'page_heroTroop/HeroBox', at: 'high', press: false },
  bonds: { path: 'page_heroTroop/workTagParent/item_teamTag', at: 'low', press: false },
  recruit: { path: 'gameUICamp/recruit', at: 'high', press: true },
  draws: { path: 'page_recruit/drawButtons', at: 'high', press: false },
  levelUp: { path: 'panel_hero/btn_levelUp', at: 'high', press: false },
} satisfies Record<string, { path: string; at: 'low' | 'high'; press: boolean }>;

export type Step = readonly [text: string, control?: keyof typeof controls];

export interface Tutorial {
  /** Map → gate that is passed before; without it a screen starts the tutorial */
  after?: Record<number, number>;
  steps: readonly Step[];
}

/** In the order in which they start. */
export const tutorials = {
  // The first gate; its battle ends the tutorial
  G01: {
    after: {},
    steps: [
      ['欢迎来到鹅毛镇！我是艾丽卡，冒险家工会的老板娘。第一杯酒我请，第二杯靠你自己。'],
      ['镇子外面不太平。打开世界地图，看看有什么委托。', 'world'],
      ['就从家门口开始吧，点一下鹅毛镇。', 'firstMap'],
      ['每一关都写明了敌人和奖励。取得的星越多，奖励越丰厚。', 'rewards'],
      ['准备好了就接下委托。', 'challenge'],
      ['让他们见识一下你的队伍！', 'startBattle'],
    ],
  },
  // Line-up
  G02: {
    after: { 5010: 1 },
    steps: [
      ['干得漂亮！不过站位还可以更讲究一些。'],
      ['来，到队伍里看看。', 'heroTroop'],
      ['拖动英雄就能换位置：护卫和战士站前面，射手和法师躲后面。', 'board'],
      ['这里是你所有的英雄，按住一位再拖上场就能参战。每位英雄都占人口，别超过上限。', 'heroes'],
      ['同族或同职业的英雄一起上阵会形成羁绊。慢慢摆，离开时会自动保存。', 'bonds'],
    ],
  },
  // Levels; the hero dialog goes on with G09
  G03: {
    after: { 5010: 2 },
    steps: [
      ['探索小队带回了知识种子，就装在营地的宝箱里。种进英雄的脑袋里就能升级，别担心，不疼。'],
      ['到队伍里挑一位英雄吧。', 'heroTroop'],
      ['等我说完，在棋盘上点一下你最看重的那位：他的本事和升级的按钮都在里面。', 'board'],
    ],
  },
  // Recruiting
  G04: {
    after: { 5010: 5 },
    steps: [
      ['你的名声传开了，酒馆里来了不少想入伙的人。'],
      ['去酒馆看看都有谁。', 'recruit'],
      ['每天第一次招募免费，第二次半价。品级越高的英雄越难遇到，“概率公示”里写得明明白白。', 'draws'],
      ['连续招募到一定次数，必有SR或SSR级的英雄到来。祝你好运！'],
    ],
  },

  // Started by the screens themselves
  G08: {
    steps: [
      ['这里可以洗炼英雄的属性和天赋。'],
      ['先选一位英雄，再选一件道具。卷轴只洗一项属性，书卷会把八项全部重来。'],
      ['对结果不满意，可以花金币撤回刚才那一次，植入的天赋则用钻石。见好就收也是一种本事。'],
    ],
  },
  G09: {
    steps: [
      ['这里写着一位英雄的一切：属性、技能、符文，还有他不太想让人知道的往事。'],
      ['用知识种子提升等级，按住按钮可以连续升级。每到十级需要突破石。', 'levelUp'],
      ['等我说完就给他升几级试试，再看看技能和符文。把资源先给主力，队伍成长得最快。'],
    ],
  },
  G10: {
    steps: [['工会替你记着每一笔功绩。'], ['达成目标后点“领取”。完成一个阶段，下一个阶段就会开始。']],
  },
  G11: {
    steps: [['见过的英雄、符文和天赋都会画进这本图鉴。'], ['第一次见到的可以领取奖励，收集得越多，进度奖励越好。']],
  },
} as const satisfies Record<string, Tutorial>;

/** Erika, who runs the adventurers' union, tells them. */
const speaker = '工会女主人艾丽卡';

type Told = (typeof tutorials)[keyof typeof tutorials]['steps'][number][0] | typeof speaker;

/** All that is told, and by whom: other languages find their words by these. */
export const told: readonly Told[] = [
  speaker,
  ...Object.values(tutorials).flatMap(({ steps }) => steps.map(([text]) => text)),
];
