import { preview } from 'vite';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
  }
}

/** Serves the built game to all flows. */
export default async function serve({ provide }: TestProject) {
  const site = await preview({ logLevel: 'error', preview: { host: '127.0.0.1', port: 5270 } });
  provide('address', site.resolvedUrls!.local[0]);
  return () => site.close();
}
