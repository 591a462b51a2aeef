/** Builds the game and serves it to a browser on this machine. */
import { build, preview } from 'vite';

console.log('Building Quillmoor …');
await build({ logLevel: 'warn' });

const site = await preview({ logLevel: 'warn', preview: { host: '127.0.0.1', port: 5170 } });
console.log(`\nPlay Quillmoor at ${site.resolvedUrls?.local[0]}\nCtrl+C ends it.`);
