import { spawn } from 'node:child_process';
import { delimiter, resolve } from 'node:path';

export interface CommandResult {
  ok: boolean;
  output: string;
}

/** Linux lets each thread keep what it has let go of, which doubles the memory that drawing the pictures takes. */
const ARENAS = { MALLOC_ARENA_MAX: '2' };

/** Runs a program, the tools in node_modules among them, and gives what it printed. */
export function command(...words: string[]): Promise<CommandResult> {
  return new Promise((done) => {
    const path = resolve('node_modules/.bin') + delimiter + process.env.PATH;
    const child = spawn(words.join(' '), {
      env: { ...process.env, ...ARENAS, PATH: path },
      stdio: ['ignore', 'pipe', 'pipe'],
      shell: true,
    });
    let output = '';
    const collect = (text: Buffer) => {
      output += text;
    };
    child.stdout.on('data', collect);
    child.stderr.on('data', collect);
    child.on('error', (error) => done({ ok: false, output: `${output}${error.message}\n` }));
    child.on('close', (code) => done({ ok: code === 0, output }));
  });
}
