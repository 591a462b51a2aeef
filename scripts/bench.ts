/** Runs the measurements of bench/ one after another, each in a process of its own, and prints their lines. */
import { readdirSync } from 'node:fs';
import { command } from './command';

for (const file of readdirSync('bench').filter((name) => name.endsWith('.ts'))) {
  const { output, ok } = await command('node', '--expose-gc', '--import', 'tsx', `bench/${file}`);
  console.log(`${file.slice(0, -3)}\n${output.trimEnd()}\n`);
  if (!ok) process.exitCode = 1;
}
