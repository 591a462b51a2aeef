import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventType, eventMgr } from './eventMgr';

/** The bus itself knows no event by name. */
const bus: Record<'addEvent' | 'dispatchEvent' | 'removeEvent', (...event: any[]) => void> = eventMgr;

beforeEach(() => {
  eventMgr.init();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

it('reaches the listeners of one name and key, each once, in order', () => {
  const heard: string[] = [];
  const first = (text: string) => heard.push(`first ${text}`);
  bus.addEvent(EventType.ContractWar, 'a', first);
  bus.addEvent(EventType.ContractWar, 'a', first);
  bus.addEvent(EventType.ContractWar, 'a', (text: string) => heard.push(`second ${text}`));
  bus.addEvent(EventType.ContractWar, undefined, () => heard.push('default'));
  bus.dispatchEvent('contractWar', 'a', 'x');
  expect(heard).toEqual(['first x', 'second x']);
});

it('calls a listener added in a dispatch, and skips the one behind a listener that leaves', () => {
  const heard: string[] = [];
  const leaving = () => {
    heard.push('leaving');
    bus.removeEvent('e', 'k', leaving);
    bus.addEvent('e', 'k', () => heard.push('added'));
  };
  bus.addEvent('e', 'k', leaving);
  bus.addEvent('e', 'k', () => heard.push('behind'));
  bus.dispatchEvent('e', 'k');
  expect(heard).toEqual(['leaving', 'added']);
});

it('only warns when nobody listens, and is silent on the death of an idle hero', () => {
  bus.dispatchEvent(EventType.IdleHerpDead);
  expect(console.warn).not.toHaveBeenCalled();
  bus.dispatchEvent('e', 'k');
  expect(console.warn).toHaveBeenLastCalledWith('eventMgr:没有注册此事件: e');
  bus.addEvent('e', 'other', () => {});
  bus.dispatchEvent('e', 'k');
  expect(console.warn).toHaveBeenLastCalledWith('eventMgr:未注册事件类型: k');
  bus.removeEvent('e', 'k', () => {});
  expect(console.log).toHaveBeenLastCalledWith('eventMgr:删除参数错误: k');
});
