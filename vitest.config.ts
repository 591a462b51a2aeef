import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: { include: ['{src,content,server,tests}/**/*.test.{ts,tsx}'], environment: 'node' },
});
