/** Mails that players find in their mailbox, and the gift codes that make the round. */
import type { EventAward } from '../src/core/store/factionRows';
import { awardOf, type Gift } from './gifts';
import { mapValues } from './records';

export interface MailText {
  title: string;
  content: string;
  award: EventAward;
}

const mail = (title: string, content: string, gift: Gift): MailText => ({ title, content, award: awardOf(gift) });

/** For newcomers */
export const welcome = mail(
  '艾丽卡的欢迎信',
  '你的名字已经写进工会的名册，墨水还没干，请别用袖子擦。\n\n随信附上一点路费。不够的话，到设置里填上礼包码 GOOSEFEATHER，就说是我让你来的。\n\n活着回来，把故事讲完。\n\n——艾丽卡',
  { 钻石: 100, 金币: 5000, 艾丽卡的介绍信: 1 },
);

/** For everybody, at the beginning of each month */
export const supplies = mail('本月补给', '仓库清点完毕：多出来的都在这里，少掉的请不要问。\n\n下个月初再会。', {
  金币: 20000,
  体力: 30,
  蛛网: 1,
  酒馆水牌: 1,
});

export const giftCodes: Record<string, EventAward> = mapValues(
  {
    GOOSEFEATHER: { 钻石: 200, 金币: 10000, 民兵里昂: 1 },
    WINDMILL: { 金币: 30000, 酒馆水牌: 2 },
  },
  (gift: Gift) => awardOf(gift),
);
