import { labelKit } from '../i18n/labelKit';
import { languageMgr } from '../i18n/languageMgr';

/** How the days that are left stand out, from so many on */
const urgency: [above: number, color: string, size: number][] = [
  [20, '#0fffff', 40],
  [10, '#FFFF00', 40],
  [4, '#FF7E11', 60],
  [Number.NEGATIVE_INFINITY, '#FF0000', 80],
];

/** "距离……还有 12 天", as rich text: the fewer, the larger */
export function daysLeft(words: string, days: number): string {
  const [, color, size] = urgency.find(([above]) => days > above)!;
  const white = (text: string) => `<color=#ffffff>${text}</color>`;
  const number = `<color=${color}><size=${size}>${languageMgr.withBlank(`${days}`)}</size></color>`;
  return white(languageMgr.withBlank(words)) + number + white(labelKit.text('page_battlePassRaward.Label2'));
}
