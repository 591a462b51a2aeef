/** Starts the local server, builds the game for it and serves the game to a browser on this machine. */
import { build, preview } from 'vite';
import { startServer } from '../server';
import { hold } from '../server/hold';

/** Of its own, so that the checks of `npm test` may build the game while it is being played. */
const outDir = '.cache/played';

// Two servers would undo what players did on the other, and each page would ask the one that was started last.
if (!(await hold('.cache'))) {
  console.error('Quillmoor is running from this folder already. To run another beside it, clone it once more.');
  process.exit(1);
}
const port = Number(process.env.SERVER_PORT ?? 3014);
const paysNothing = process.env.SERVER_PAYS_NOTHING === 'on';
const server = await startServer({ folder: 'saved', port, paysNothing }).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Name another one in SERVER_PORT.`);
  process.exit(1);
});

console.log('Building Quillmoor …');
process.env.VITE_ACCOUNT_PORT = server.port;
process.env.VITE_GATE_PORT = server.port;
process.env.VITE_IDENTITY_SERVICE ??= `http://${server.host}:${server.port}`;
await build({ logLevel: 'warn', build: { outDir } });

const site = await preview({ logLevel: 'warn', build: { outDir }, preview: { host: '127.0.0.1', port: 5170 } });
console.log(`
Play Quillmoor at ${site.resolvedUrls?.local[0]}
To register, make up a phone number such as 13900001234 and an ID number such as 110101199001010010, which holds an adult's
birthday. The codes that the game sends to phones are printed here. Accounts and players are kept in "saved".
Started by "VITE_TEST=on npm start" it makes accounts without a phone, and with VITE_TEST_REGISTER_ID=2 players who have
everything: see README.md.
Ctrl+C ends it.`);
