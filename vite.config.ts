import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { defineConfig, type Plugin, type Rolldown } from 'vite';
import { command } from './scripts/command.ts';

type ModuleGraph = Rolldown.ChunkingContext;

// Unless told otherwise the game finds the server that `npm start` runs, also in `npm run dev`.
process.env.VITE_ACCOUNT_PORT ??= '3014';

export default defineConfig({
  base: './',
  appType: 'mpa',
  publicDir: '.cache/public',
  plugins: [content(), modules(), delivery()],
  build: {
    manifest: true,
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      input: ['index.html', 'left.html'],
      output: {
        // Screens, cells and their components are found by the names of their classes.
        keepNames: true,
        // What the login and the main scene need comes in one file each: on a phone's line many small ones take longer.
        codeSplitting: {
          groups: [
            { name: 'login', tags: ['$initial'], test: /^(?!.*(index\.html|main\.ts|NewLogin\.tsx))/, priority: 1 },
            { name: ofMainScene, debugName: 'game' },
          ],
        },
      },
    },
  },
  server: { host: '127.0.0.1' },
  // With its header, `Vary: Origin`, browsers fetch code once for `fetch` and again for `import()`.
  preview: { cors: false },
});

/** Names the file of all modules that the main scene imports. */
function ofMainScene(id: string, modules: ModuleGraph): string | null {
  const seen = new Set<string>();
  const leads = (from: string): boolean => {
    if (/shell[\\/]screens[\\/]Game\.tsx$/.test(from)) return true;
    if (seen.has(from)) return false;
    seen.add(from);
    return (modules.getModuleInfo(from)?.importers ?? []).some(leads);
  };
  return leads(id) ? 'game' : null;
}

/** Makes the data bundle before the page is served or built, and again when somebody edits the content. */
function content(): Plugin {
  const build = async () => {
    const { ok, output } = await command('tsx', 'content/build.ts');
    if (!ok) throw new Error(output);
  };
  return {
    name: 'content',
    async config(_, { isPreview }) {
      if (!isPreview) await build();
    },
    configureServer({ watcher, ws, config }) {
      watcher.add('content').on('change', async (file) => {
        if (!/[\\/]content[\\/]/.test(file)) return;
        await build().then(
          () => ws.send({ type: 'full-reload' }),
          (error) => config.logger.error(error.message),
        );
      });
    },
  };
}

/** Has the built game load its later code by `importModule` in place of Vite's own helper. */
function modules(): Plugin {
  const helper = `
    import { importModule } from ${JSON.stringify(resolve('src/engine/web/modules.ts'))};
    export const __vitePreload = importModule;
    export const __vitePreloadThunk = (...call) => importModule(...call).then((read) => read?.());`;
  return {
    name: 'modules',
    enforce: 'pre',
    load: (id) => (id === '\0vite/preload-helper.js' ? helper : undefined),
  };
}

/**
 * Serves the built game as the web serves it: texts packed tightly, and what is named after its content never asked for
 * again.
 */
function delivery(): Plugin {
  const isText = /\.js(on)?$/;
  const pack = async (file: string) => {
    const packed = await promisify(brotliCompress)(await readFile(file), {
      params: { [constants.BROTLI_PARAM_QUALITY]: 10 },
    });
    await writeFile(`${file}.br`, packed);
  };
  return {
    name: 'delivery',
    async writeBundle({ dir }) {
      const files = await readdir(dir!, { recursive: true });
      await Promise.all(files.filter((file) => isText.test(file)).map((file) => pack(join(dir!, file))));
    },
    configurePreviewServer({ middlewares }) {
      middlewares.use((request, reply, next) => {
        const { url = '', headers } = request;
        if (/^\/(assets|data\/files)\//.test(url)) reply.setHeader('Cache-Control', 'max-age=31536000, immutable');
        if (isText.test(url) && /\bbr\b/.test(`${headers['accept-encoding']}`)) request.url = `${url}.br`;
        next();
      });
    },
  };
}
