import { expect, it, vi } from 'vitest';
import { toolMgr } from '../toolMgr';

it('writes dates and durations', () => {
  const time = new Date(2024, 1, 5, 7, 8, 9).getTime();
  expect(toolMgr.dateFormat(time, 'Y年m月d日 H时i分')).toBe('2024年02月05日 07时08分');
  expect(toolMgr.fixTime(time, '.')).toBe('2024.2.5');
  expect(toolMgr.fixTime(time, '-', 'min')).toBe('2024-2-5-7-8');
  expect(toolMgr.countDown(3600000 - 500)).toBe('01:00:00');
  expect(toolMgr.countDown(360000000)).toBe('100:00:00');
});

it('finds the starts of week and month, with Sunday as the last or the first day', () => {
  vi.useFakeTimers({ now: new Date(2024, 4, 12, 15) });
  expect(toolMgr.getMondayTime()).toBe(new Date(2024, 4, 6).getTime());
  expect(toolMgr.getWeekZeroTime()).toBe(new Date(2024, 4, 12).getTime());
  expect(toolMgr.getMonthZeroTimen()).toBe(new Date(2024, 4, 1).getTime());
  vi.useRealTimers();
});

it('ends a day at the next midnight, however long the day is', () => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  const lengths = [new Date(2026, 2, 29), new Date(2026, 5, 3), new Date(2026, 9, 25)].map(
    (day) => (toolMgr.nextDay(day.getTime()) - day.getTime()) / 3600_000,
  );
  expect(lengths).toEqual([23, 24, 25]);
  vi.unstubAllEnvs();
});

it('begins a week once, also where summer time begins on its Friday', () => {
  vi.stubEnv('TZ', 'Asia/Jerusalem');
  const mondays = [25, 27, 28].map((day) => {
    vi.useFakeTimers({ now: new Date(2027, 2, day, 12) });
    return toolMgr.getMondayTime();
  });
  expect(new Set(mondays)).toEqual(new Set([new Date(2027, 2, 22).getTime()]));
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it('knows the length of February', () => {
  const days = (year: number) => toolMgr.getDaysOfMonth(new Date(year, 1, 3).getTime());
  expect([1900, 2000, 2023, 2024].map(days)).toEqual([28, 29, 28, 29]);
});
