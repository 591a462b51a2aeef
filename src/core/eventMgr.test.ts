import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventType, eventMgr } from './eventMgr';

beforeEach(() => {
  eventMgr.init();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

it('reaches the listeners of one name and key, each once, in order', () => {
  const heard: string[] = [];
  const first = (text: string) => heard.push(`first ${text}`);
  eventMgr.addEvent(EventType.ContractWar, 'a', first);
  eventMgr.addEvent(EventType.ContractWar, 'a', first);
  eventMgr.addEvent(EventType.ContractWar, 'a', (text) => heard.push(`second ${text}`));
  eventMgr.addEvent(EventType.ContractWar, undefined, () => heard.push('default'));
  eventMgr.dispatchEvent('contractWar', 'a', 'x');
  expect(heard).toEqual(['first x', 'second x']);
});

it('calls a listener added in a dispatch, and skips the one behind a listener that leaves', () => {
  const heard: string[] = [];
  const leaving = () => {
    heard.push('leaving');
    eventMgr.removeEvent('e', 'k', leaving);
    eventMgr.addEvent('e', 'k', () => heard.push('added'));
  };
  eventMgr.addEvent('e', 'k', leaving);
  eventMgr.addEvent('e', 'k', () => heard.push('behind'));
  eventMgr.dispatchEvent('e', 'k');
  expect(heard).toEqual(['leaving', 'added']);
});

it('only warns when nobody listens, and is silent on the death of an idle hero', () => {
  eventMgr.dispatchEvent(EventType.IdleHerpDead);
  expect(console.warn).not.toHaveBeenCalled();
  eventMgr.dispatchEvent('e', 'k');
  expect(console.warn).toHaveBeenLastCalledWith('eventMgr:没有注册此事件: e');
  eventMgr.addEvent('e', 'other', () => {});
  eventMgr.dispatchEvent('e', 'k');
  expect(console.warn).toHaveBeenLastCalledWith('eventMgr:未注册事件类型: k');
  eventMgr.removeEvent('e', 'k', () => {});
  expect(console.log).toHaveBeenLastCalledWith('eventMgr:删除参数错误: k');
});
