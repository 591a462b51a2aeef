import { configDefaults, defineConfig } from 'vitest/config';

// Dates set in tests, and what players draw at them, are then the same on every machine.
process.env.TZ = 'UTC';

export default defineConfig({
  plugins: [
    {
      name: 'fresh-globs',
      configureVitest({ experimental_defineCacheKeyGenerator }) {
        // What a glob finds changes without the file that holds it.
        experimental_defineCacheKeyGenerator(({ sourceCode }) =>
          sourceCode.includes('import.meta.glob') ? false : undefined,
        );
      },
    },
  ],
  test: {
    include: ['{src,content,server,tests}/**/*.test.{ts,tsx}'],
    exclude: [...configDefaults.exclude, 'tests/browser/**'],
    environment: 'node',
    // Files share what they import, and so begin at once; the setup clears away what each leaves behind.
    isolate: false,
    setupFiles: ['tests/support/setup.ts'],
    experimental: { fsModuleCache: true },
    // Slow machines take their time; only what hangs should fail.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 120_000 } },
  },
});
