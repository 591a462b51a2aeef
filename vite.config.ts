import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import { defineConfig, type Plugin } from 'vite';

// Unless told otherwise the game finds the server that `npm start` runs, also in `npm run dev`.
process.env.VITE_ACCOUNT_PORT ??= '3014';

export default defineConfig({
  base: './',
  appType: 'mpa',
  publicDir: '.cache/public',
  plugins: [content()],
  build: {
    manifest: true,
    chunkSizeWarningLimit: 1000,
    // Screens, cells and their components are found by the names of their classes.
    rolldownOptions: { output: { keepNames: true } },
  },
  server: { host: '127.0.0.1' },
});

/** Makes the data bundle before the page is served or built, and again when somebody edits the content. */
function content(): Plugin {
  const build = () => promisify(execFile)(process.execPath, ['--import', 'tsx', 'content/build.ts']);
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
          (error) => config.logger.error(error.stderr),
        );
      });
    },
  };
}
