import { build, type Rolldown } from 'vite';

/** A module with all that it imports as one script, for a page of its own. */
export async function pageScript(file: string): Promise<string> {
  const { output } = (await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: {
      write: false,
      minify: false,
      rolldownOptions: { input: file, output: { codeSplitting: false, keepNames: true } },
    },
  })) as Rolldown.RolldownOutput;
  return output[0].code;
}
