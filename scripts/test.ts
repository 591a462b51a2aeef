/**
 * Every check of the project: types, lint, tests, the production build with the weight of its first page, and flows in
 * Chromium. Checks that don't need each other run side by side.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
// The flows play the festivals of the month in which the game is built.
import '../content/season';
import { findChromium } from '../tests/browser/chromium';
import { type CommandResult, command } from './command';
import { firstPageScript } from './weight';

const FIRST_PAGE_LIMIT = 400;

const count = { passed: 0, failed: 0, skipped: 0 };

mkdirSync('.cache', { recursive: true });
if (await single('content', command('tsx', 'content/build.ts'))) {
  await Promise.all([
    single('types', command('tsc', '--noEmit')),
    single('lint', command('biome', 'check', '--error-on-warnings', '.')),
    suite('tests', 'vitest.config.ts'),
    browserChecks(),
  ]);
}
console.log(`${count.passed} passed, ${count.failed} failed${count.skipped ? `, ${count.skipped} skipped` : ''}`);
process.exitCode = count.failed ? 1 : 0;

async function browserChecks() {
  if (!(await single('build', command('vite', 'build', '--logLevel', 'warn')))) return;
  await single('first page', weigh());
  if (process.env.CI || findChromium('– flows in Chromium are skipped')) {
    await suite('flows in Chromium', 'tests/browser/vitest.config.ts');
  }
}

async function weigh(): Promise<CommandResult> {
  const kilobytes = firstPageScript('dist') / 1000;
  return {
    ok: kilobytes <= FIRST_PAGE_LIMIT,
    output: `The first page loads ${kilobytes.toFixed()} KB of gzipped script; at most ${FIRST_PAGE_LIMIT} are allowed.\n`,
  };
}

/** A check that passes or fails as a whole. */
async function single(name: string, running: Promise<CommandResult>): Promise<boolean> {
  const { ok, output } = await running;
  report(name, ok, ok ? '' : output);
  count[ok ? 'passed' : 'failed']++;
  return ok;
}

/** A run of Vitest, which counts test by test. */
async function suite(name: string, config: string) {
  const file = `.cache/${name.replaceAll(' ', '-')}.json`;
  rmSync(file, { force: true });
  const reporters = ['--reporter=minimal', '--reporter=json', `--outputFile.json=${file}`];
  const { ok, output } = await command('vitest', 'run', '--config', config, ...reporters);
  const { passed, failed, skipped } = readCounts(file);
  // A file that doesn't even load fails without a failed test.
  count.failed += ok ? failed : Math.max(failed, 1);
  count.passed += passed;
  count.skipped += skipped;
  report(`${name} (${passed})`, ok, ok ? '' : output);
}

function readCounts(file: string) {
  try {
    const result = JSON.parse(readFileSync(file, 'utf8'));
    return { passed: result.numPassedTests, failed: result.numFailedTests, skipped: result.numPendingTests };
  } catch {
    return { passed: 0, failed: 0, skipped: 0 };
  }
}

function report(name: string, ok: boolean, output: string) {
  console.log(`${ok ? '✓' : '✗'} ${name}${output && `\n${output.trimEnd()}\n`}`);
}
