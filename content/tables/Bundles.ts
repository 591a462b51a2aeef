import { table } from '../../src/core/tables';
import { type BundleRow, BundleType } from '../../src/shop/mallRows';
import { contentOf, type Gift } from '../gifts';
import { given } from '../givenHero';
import { heroes as sketches } from '../heroes';
import { byId } from '../records';
import { months, spring, windowOf } from '../season';

const { day, week, month, total, once, heroes, pass } = BundleType;
const PLAIN = 0;

/** Born well, and with a talent of their quality */
const ROLL = 115;

const bundle = (GSID: number, Name: string, price: number, gift: Gift, more: Partial<BundleRow>): BundleRow => ({
  GSID,
  Name,
  OriginalPrice: price,
  Price: Math.floor(price * (more.Discount ?? 1)),
  Currencies: 'dg',
  BundleType: PLAIN,
  Content: contentOf(gift),
  ...more,
});

type Reduced = [id: number, name: string, price: number, discount: number, limit: number, gift: Gift];

/** What has a price that is struck through */
const reduced = (rows: Reduced[], more: Partial<BundleRow>): BundleRow[] =>
  rows.map(([id, name, price, Discount, SellLimit, gift]) =>
    bundle(id, name, price, gift, { Discount, SellLimit, ...more }),
  );

/** Heroes who come together; `Price` is what the first bundle of a zone costs. */
function company(GSID: number, Name: string, price: number, ids: number[], Intro: string): BundleRow {
  const Content = ids.map((id) => {
    const data = given(id, 0, 1, ROLL, [talents[sketches[id]!.quality]]);
    return { type: 'certainHero', ID: id, num: 1, data };
  });
  return bundle(GSID, Name, price, {}, { BundleType: heroes, Content, Intro });
}

/** One of a quality for each */
const talents: Record<string, number> = { N: 1001, R: 1002, SR: 1003, SSR: 1004, UR: 1005 };

/** On the stage they cost less, for as long as they play. */
const onStage = (row: BundleRow, Discount: number, limitTime: BundleRow['limitTime']): BundleRow => ({
  ...row,
  Discount,
  Price: Math.floor(row.OriginalPrice * Discount),
  limitTime,
});

export default table(
  'Bundles',
  byId([
    // On the stage
    onStage(
      company(20401, '远古巨龙组合', 1980, [10841, 10842], '一位睡了三百年，一位负责叫醒他。请自备耳塞。'),
      0.7,
      months(0, 1),
    ),
    onStage(
      company(20402, '天空之约', 1780, [11281, 10242], '踏云麒麟与圣翼天使塞拉，两位都不喜欢走路。'),
      0.75,
      months(0, 2),
    ),
    onStage(
      company(20403, '月下猎团', 1480, [10813, 10402, 10831], '一声长嚎，全员到齐。缺席的那位在掉毛。'),
      0.7,
      months(1, 3),
    ),
    ...reduced([[20701, '月度补给箱', 300, 0.6, 3, { 艾丽卡的介绍信: 3, 星辉石: 10, 突破石: 50 }]], {
      BundleType: month,
    }),
    ...reduced([[20702, '符文收藏家', 480, 0.75, 1, { 随机五星符文: 1, 随机四星符文: 3, 符文心得: 2000 }]], {
      BundleType: total,
    }),
    // Cards for good: known to the mall, and sold for real money alone
    bundle(20703, '永久卡', 0, { 永久卡: 1, 免广告永久卡: 1, 双倍钻石永久卡: 1 }, { Currencies: 'R' }),
    bundle(20704, '至尊永久卡', 0, { 至尊永久卡: 1 }, { Currencies: 'R' }),

    // For newcomers, one after another
    ...reduced(
      [
        [20001, '启程礼包', 60, 0.5, 1, { 艾丽卡的介绍信: 2, 知识种子: 10000, 金币: 20000 }],
        [20002, '新团长礼包', 160, 0.5, 1, { 艾丽卡的介绍信: 5, 突破石: 50, 随机三星符文: 4 }],
        [20003, '传奇起点', 400, 0.5, 1, { 星辉石: 10, 吟游诗人莉瑞尔: 1, 金币: 50000 }],
      ],
      { BundleType: once },
    ),

    // Special offers, which take turns
    ...reduced(
      [
        [20201, '每日体力', 100, 0.5, 1, { 体力: 120 }],
        [20202, '每日蛛网', 60, 0.5, 2, { 蛛网: 6 }],
        [20203, '每日水牌', 60, 0.5, 2, { 酒馆水牌: 5 }],
        [20204, '知识种子箱', 120, 0.7, 2, { 知识种子: 20000 }],
        [20205, '金币箱', 120, 0.7, 2, { 金币: 60000 }],
        [20206, '秘卷箱', 120, 0.7, 2, { 普攻秘卷: 6, 能量秘卷: 6, 被动秘卷: 6 }],
      ],
      { BundleType: day },
    ),
    ...reduced(
      [
        [20207, '招募礼包', 300, 0.6, 2, { 艾丽卡的介绍信: 3, 酒馆水牌: 2 }],
        [20208, '洗练礼包', 300, 0.6, 2, { 单属性洗练卷轴·金: 2, 全属性洗练书卷·新: 2 }],
        [20209, '突破石包', 200, 0.7, 1, { 突破石: 100 }],
        [20210, '矿晶包', 200, 0.7, 1, { 炽热矿晶: 15, 深渊矿晶: 5 }],
      ],
      { BundleType: week },
    ),
    ...reduced(
      [
        [20211, '升星礼包', 680, 0.5, 3, { 星辉石: 40, SR级英雄灵魂: 2 }],
        [20212, '灵魂礼包', 680, 0.5, 3, { SSR级英雄灵魂: 1, SR级英雄灵魂: 3 }],
        [20213, '金雪荆花', 900, 0.8, 1, { 金雪荆花: 6 }],
        [20214, '赤雪荆花', 900, 0.8, 1, { 赤雪荆花: 3 }],
      ],
      { BundleType: month },
    ),

    // Supplies
    bundle(20601, '金币储备', 100, { 金币: 40000 }, {}),
    bundle(20602, '知识储备', 100, { 知识种子: 14000 }, {}),
    bundle(20603, '突破储备', 100, { 突破石: 40 }, {}),
    bundle(20604, '符文碎片', 100, { 精致符文碎片: 12, 完美符文碎片: 4 }, {}),
    bundle(20605, '介绍信一叠', 360, { 艾丽卡的介绍信: 5 }, {}),
    bundle(20606, '天赋匣', 240, { 天赋匣: 2 }, {}),
    bundle(20607, '符文自选匣', 800, { 符文自选匣: 1 }, { BundleType: total, SellLimit: 5 }),
    bundle(20608, '暗雪荆花', 600, { 暗雪荆花: 1 }, { BundleType: total, SellLimit: 3 }),

    // The month's pass
    bundle(
      20501,
      '特约冒险家凭证',
      300,
      { 艾丽卡的介绍信: 2, 竞技场入场券: 5, 体力: 120 },
      {
        BundleType: pass,
        SellLimit: 1,
        Intro: '持证者本月可领取战令的特约奖励。凭证每月作废一次，艾丽卡说这样才有仪式感。',
      },
    ),

    // The new year: each bundle begins with what no other does, which is its picture
    bundle(20901, '新春档期', 0, {}, { Currencies: 'R', limitTime: windowOf(spring) }),
    ...reduced(
      [
        [20902, '开门红包', 80, 0.5, 1, { 金币: 20000, 吉符: 10 }],
        [20903, '团圆礼盒', 300, 0.6, 1, { 烟火师夏焰: 1, 吉符: 30 }],
      ],
      { BundleType: once, limitTime: windowOf(spring) },
    ),
    ...reduced(
      [
        [20904, '吉符一串', 120, 0.7, 5, { 吉符: 15 }],
        [20905, '年货大车', 400, 0.6, 3, { 星辉石: 10, 艾丽卡的介绍信: 3, 体力: 120, 吉符: 20 }],
      ],
      { BundleType: total, limitTime: windowOf(spring) },
    ),

    // The hero zones
    company(22601, '圣翼天使', 980, [10242], '她记得每个人的生日，也记得每个人欠她的。'),
    company(22602, '狼群', 1280, [10813, 10831], '领头的不说话，跟着的不提问。'),
    company(22603, '醉拳熊猫', 680, [10743], '他说自己没醉。请不要与他争论。'),
    company(22604, '炉火与霜语', 1180, [10842, 10112], '一个负责加热，一个负责冷却，锅由你来刷。'),
    company(22605, '踏云麒麟', 980, [11281], '它只走云路，所以下雨天会晚到。'),
    company(22606, '哥布林小队', 360, [10342, 10321, 10903], '三人共用一份履历，其中一半是假的。'),
    company(22607, '不死鸟', 980, [10801], '每次复活都说这是最后一次。'),
    company(22608, '虫巢母子', 680, [10851, 10833], '妈妈说，出门要排队。'),
    company(22609, '源动机甲', 780, [10702], '说明书缺了第一页，所以没人知道怎么关。'),
    company(22610, '不灭骑士', 980, [10105], '盔甲里有没有人，他不肯说。'),
    company(22611, '镜中魔影', 980, [11042], '你笑的时候，它慢半拍。'),
    company(22612, '审判与祷告', 720, [10233, 10203], '一个宣判，一个安慰。'),
    company(22613, '烟火与雷声', 760, [10143, 10251], '先看见，后听见，最后闻见。'),
    company(22614, '大地之心', 680, [10802], '它移动时，地图需要重画。'),
    company(22615, '剑与书', 640, [10302, 10301], '她写教材，他划重点。'),
    company(22616, '吟游二重奏', 620, [10641, 10402], '歌词是她写的，和声是狼。'),
    company(22617, '梦魇', 680, [10832], '请在入睡前归还。'),
    company(22618, '林间小憩', 340, [10132, 10602, 10701], '他们只是路过，带了三明治。'),
  ]),
);
