import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { hold } from './hold';

it('a folder has one holder, until that process ends in whatever way', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'held-'));
  const holdThenStop = `
    const { hold } = await import('./server/hold.ts');
    console.log(await hold(${JSON.stringify(folder)}));
    process.kill(process.pid, 'SIGKILL');`;
  const holdElsewhere = () => {
    const args = ['--import', 'tsx', '--input-type=module', '-e', holdThenStop];
    try {
      return execFileSync(process.execPath, args, { encoding: 'utf8' });
    } catch (error) {
      return (error as { stdout: string }).stdout;
    }
  };
  expect(holdElsewhere()).toBe('true\n');
  expect(await hold(folder)).toBe(true);
  expect(holdElsewhere()).toBe('false\n');
  rmSync(folder, { recursive: true });
});
