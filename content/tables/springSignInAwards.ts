import { table } from '../../src/core/tables';
import { contentOf, type Gift } from '../gifts';
import { byId } from '../records';

/** A lantern a day, and on the last one a guest */
const days: Gift[] = [
  { 吉符: 5 },
  { 金币: 20000 },
  { 钻石: 100 },
  { 吉符: 10 },
  { 艾丽卡的介绍信: 2 },
  { 星辉石: 5 },
  { 踏云麒麟: 1 },
];

export default table('springSignInAwards', byId(days.map((gift, i) => ({ GSID: i + 1, Rewards: contentOf(gift) }))));
