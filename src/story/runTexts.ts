/** What chapters and buffs of the runs do, in words. */
import type { StoryTopicRow } from '../battle/effectRows';
import { cfgMgr } from '../core/cfgMgr';
import { fillIn, kindOf, type WriteValue } from '../core/fillIn';
import { toolMgr } from '../core/toolMgr';
import { damageKinds } from '../heroes/skillTexts';
import { chapterRow } from './chapters';

export const topicOf = (chapter: number): StoryTopicRow | undefined =>
  cfgMgr.getData('storyTopics')[chapterRow(chapter)!.topic.topicID];

/** The law of a chapter; it is written shorter on the chapter's own page. */
export function describeTopic(chapter: number, write: WriteValue = toolMgr.fixAttriNum): string {
  const topic = topicOf(chapter);
  return topic ? fillIn(topic.Description, topic.Value, write) : '';
}

/** What a run gives the player */
interface Gift {
  Description: string;
  Attri?: object;
  Skill?: object;
}

export function describeGift({ Description, Attri, Skill }: Gift): string {
  const write = toolMgr.fixAttriNum;
  return fillIn(fillIn(Description, Attri, write), Skill, write);
}

/** What strengthens a chapter's enemies; it grows every two gates. */
export function describeEnemyBuff(chapter: number, gate: number): { Name: string; Icon: string; text: string } {
  const { Name, Icon, Description, Value } = cfgMgr.getData('storyBuffs')[chapterRow(chapter)!.topic.buff]!;
  const now = (value: number | number[]) => (Array.isArray(value) ? value[Math.floor(gate / 2)]! : value);
  const text = fillIn(Description, Value, (key, value) => toolMgr.fixAttriNum(key, now(value)));
  return { Name, Icon, text };
}

const chances = ['certainProb', 'pHit', 'calProb'];

/** On the chapter's page: whole numbers, and frames as seconds. */
export const inBrief: WriteValue = (key, value) => {
  const kind = kindOf(key);
  if (damageKinds.includes(kind)) return `${Math.round(value * 100)}%`;
  if (chances.includes(kind)) return `${Math.floor(value / 10)}%`;
  return kind === 'totalTime' ? Math.floor(value / 60) : value;
};
