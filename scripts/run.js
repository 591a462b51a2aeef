/**
 * Runs a script of this folder, `node scripts/run.js start`, after installing the packages that it needs.
 * Plain JavaScript, since on a fresh clone nothing else runs yet.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const root = new URL('../', import.meta.url);

process.chdir(fileURLToPath(root));
requireNode(20, 19);
if (!packagesInstalled()) installPackages();
const { register } = await import('tsx/esm/api');
register();
await import(`./${process.argv[2]}.ts`);

function requireNode(major, minor) {
  const [ownMajor, ownMinor] = process.versions.node.split('.').map(Number);
  if (ownMajor > major || (ownMajor === major && ownMinor >= minor)) return;
  console.error(`Quillmoor needs Node.js ${major}.${minor} or later; this is ${process.versions.node}.`);
  process.exit(1);
}

/** npm keeps its own lock file of what lies in node_modules. Optional packages are those of other systems. */
function packagesInstalled() {
  const installed = new URL('node_modules/.package-lock.json', root);
  if (!existsSync(installed)) return false;
  const read = (url) => JSON.parse(readFileSync(url, 'utf8')).packages;
  const present = read(installed);
  return Object.entries(read(new URL('package-lock.json', root))).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  );
}

function installPackages() {
  console.log('Installing packages …');
  const npm = spawnSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit', shell: true });
  if (npm.status === 0) return;
  console.error('The packages could not be installed.');
  process.exit(1);
}
