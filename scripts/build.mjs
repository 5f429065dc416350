// Builds what changed: the host, which is also the command-line tool, with rolldown, the pages with vite, side by side.
// Everything lands in `.build`.

import { spawnSync } from 'node:child_process';
import {
  copyFileSync,
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { writeNotices } from './notices.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Packages that hold native code or data files beside their code: they are found where they are installed. */
const EXTERNAL = [
  '@napi-rs/keyring',
  '@parcel/watcher',
  '@resvg/resvg-js',
  'draco3dgltf',
  'fontkit',
  'playwright',
  'rolldown',
  'sql.js',
  'trash',
  'ws',
];

/** What is built, and the folders whose change makes it old. */
const PRODUCTS = {
  host: { sources: ['packages'], build: buildHost },
  pages: {
    sources: ['packages/app/vite.config.ts', 'packages/app/src', 'packages/core/src', 'packages/shell/src'],
    build: buildPages,
  },
  fonts: { sources: ['packages/app/scripts', 'packages/core/src/media/fonts'], build: makeFonts },
  environments: { sources: ['packages/app/scripts'], build: makeEnvironments },
  themes: { sources: ['packages/app/bundled'], build: copyThemes },
};

/** @typedef {keyof typeof PRODUCTS} Product */

/** @param {readonly Product[]} products */
export async function buildWhatChanged(products = /** @type {Product[]} */ (Object.keys(PRODUCTS))) {
  const leave = await turnToBuild();
  try {
    await buildOld(products);
  } finally {
    leave();
  }
}

/** In milliseconds, on a busy computer. */
const LONGEST_BUILD = 15 * 60_000;

/** A build begins by emptying its folder, so another one waits until it is done, and mostly finds nothing left to do. */
async function turnToBuild() {
  const turn = join(root, '.build/building');
  mkdirSync(dirname(turn), { recursive: true });
  for (;;) {
    try {
      writeFileSync(turn, `${process.pid}`, { flag: 'wx' });
      return () => rmSync(turn, { force: true });
    } catch (error) {
      if (/** @type {NodeJS.ErrnoException} */ (error).code !== 'EEXIST') throw error;
    }
    if (isLeftBehind(turn)) rmSync(turn, { force: true });
    await wait(100);
  }
}

/**
 * Whether its build was killed in the middle. Another program may have got its number since.
 *
 * @param {string} turn
 */
function isLeftBehind(turn) {
  try {
    const builder = Number(readFileSync(turn, 'utf8'));
    return (builder > 0 && !isRunning(builder)) || Date.now() - statSync(turn).mtimeMs > LONGEST_BUILD;
  } catch {
    return false; // it has just ended
  }
}

/** @param {number} pid */
function isRunning(pid) {
  try {
    return process.kill(pid, 0);
  } catch {
    return false;
  }
}

/** @param {readonly Product[]} products */
async function buildOld(products) {
  await Promise.all(
    products.map(async (name) => {
      const stamp = join(root, '.build', `${name}.stamp`);
      const begun = new Date();
      const { sources, build } = PRODUCTS[name];
      const files = [...sources, 'scripts/build.mjs', 'package-lock.json'].flatMap(filesIn);
      const list = files.join('\n'); // tells of those that were deleted or moved
      const built = statSync(stamp, { throwIfNoEntry: false })?.mtimeMs ?? 0;
      const isSame = built > 0 && readFileSync(stamp, 'utf8') === list;
      if (isSame && !files.some((file) => changedSince(file, built))) return;
      await build();
      mkdirSync(join(root, '.build'), { recursive: true });
      writeFileSync(stamp, list);
      utimesSync(stamp, begun, begun); // what was edited since is still to be built
    }),
  );
}

/** Bundles one TypeScript file for Node.js. Others may be reading its bundle meanwhile, so that is replaced as a whole. @param {string} input @param {string} file */
export async function bundleForNode(input, file) {
  const { build } = await import('rolldown');
  const bundle = join(root, file);
  const staged = `${bundle}.${process.pid}`;
  await build({
    input: join(root, input),
    platform: 'node',
    external: EXTERNAL,
    logLevel: 'warn',
    output: { file: staged, format: 'esm', codeSplitting: false },
  });
  renameSync(staged, bundle);
}

async function buildHost() {
  const { build } = await import('rolldown');
  await build({
    input: { entry: join(root, 'packages/app/src/main/start/entry.ts'), ...workers() },
    platform: 'node',
    external: EXTERNAL,
    logLevel: 'warn',
    output: { dir: join(root, '.build/host'), format: 'esm', cleanDir: true },
  });
  copyFileSync(join(root, 'packages/app/src/main/start/launch.cjs'), join(root, '.build/host/launch.cjs'));
}

/** `main/workers/NAME/worker.ts` becomes `NAME.js` beside the host. */
function workers() {
  const folder = join(root, 'packages/app/src/main/workers');
  const entries = readdirSync(folder).map((name) => [name, join(folder, name, 'worker.ts')]);
  return Object.fromEntries(entries.filter(([, script]) => existsSync(script ?? '')));
}

async function buildPages() {
  const { build } = await import('vite');
  await Promise.all([
    build({ configFile: join(root, 'packages/app/vite.config.ts'), logLevel: 'warn' }),
    bundleDialogPage(join(root, '.build/dialog-page.js'), 'packages/app/src/renderer/dialog-page.ts'),
    bundleDialogPage(join(root, '.build/model-kit.js'), 'packages/app/src/renderer/model-build/kit.ts'),
    bundleDialogPage(join(root, '.build/model-pictures.js'), 'packages/app/src/renderer/model-build/pictures.ts'),
    buildWebPlayer(join(root, '.build/web-player')),
  ]);
}

/** The player of published presentations, as texts that need nothing else. @param {string} folder */
async function buildWebPlayer(folder) {
  const source = join(root, 'packages/app/src/renderer/web-player');
  const alias = { '@velmora/core/interface/text/current-text': join(source, 'own-text.ts') };
  await bundleDialogPage(join(folder, 'player.js'), join(source, 'main.ts'), { alias });
  const movies = join(source, '../scene3d-movies/layer-movies.ts');
  await bundleDialogPage(join(folder, 'scene3d.js'), movies, { format: 'es' });
  writeFileSync(join(folder, 'player.css'), withImports(join(source, 'web-player.css')));
}

/** The style sheet with those that it imports. @param {string} file @returns {string} */
function withImports(file) {
  const imported = (/** @type {string} */ _, /** @type {string} */ path) => withImports(join(dirname(file), path));
  return readFileSync(file, 'utf8').replace(/^@import '([^']+)';$/gm, imported);
}

/**
 * The script that the shell adds to every window page, in one file beside the pages' folder.
 * @param {string} file
 * @param {string} input
 * @param {{ format?: 'iife' | 'es', alias?: Record<string, string> }} options `es` for what another script imports, and
 *   files that stand in for others
 */
export async function bundleDialogPage(file, input = 'packages/shell/src/dialog-page/main.ts', options = {}) {
  const { format = 'iife', alias = {} } = options;
  const { build } = await import('rolldown');
  await build({
    input: resolve(root, input),
    platform: 'browser',
    logLevel: 'warn',
    resolve: { alias },
    output: { file, format, minify: true, codeSplitting: false },
  });
}

/** The shipped fonts are too large for the repository; they are made of the installed font packages. */
async function makeFonts() {
  makeShipped('fonts');
  linkFolder('../.shipped/bundled', join(root, '.build/bundled'));
  writeNotices(root, join(root, '.build/third-party-notices.txt'));
}

/** So are the places that light 3D objects. */
async function makeEnvironments() {
  makeShipped('environments');
}

/** @param {string} name */
function makeShipped(name) {
  const words = ['scripts/run-script.mjs', `packages/app/scripts/make-shipped-${name}.ts`, '--check'];
  const { status } = spawnSync(process.execPath, words, { cwd: root, stdio: 'inherit' });
  if (status !== 0) throw new Error(`The shipped ${name} could not be made.`);
}

/** Themes and their examples lie beside the fonts. */
async function copyThemes() {
  const source = join(root, 'packages/app/bundled');
  for (const name of readdirSync(source)) {
    const copy = join(root, '.shipped/bundled', name);
    rmSync(copy, { recursive: true, force: true });
    cpSync(join(source, name), copy, { recursive: true });
  }
}

/**
 * Puts a link in place of whatever stands there.
 * @param {string} target relative to the link, so that a checkout can be moved
 * @param {string} link
 */
function linkFolder(target, link) {
  const fresh = `${link}-${process.pid}`;
  mkdirSync(dirname(link), { recursive: true });
  symlinkSync(target, fresh, 'junction');
  rmSync(link, { force: true });
  renameSync(fresh, link);
}

/** A file itself, or what a folder holds but for tests and what is made. @param {string} path from the root @returns {string[]} */
function filesIn(path) {
  const status = statSync(join(root, path), { throwIfNoEntry: false });
  if (!status?.isDirectory()) return status ? [path] : [];
  return readdirSync(join(root, path))
    .filter((name) => !/^(node_modules|bin|\..*|.*\.test\.tsx?)$/.test(name))
    .flatMap((name) => filesIn(`${path}/${name}`));
}

/** @param {string} file @param {number} time */
function changedSince(file, time) {
  const status = statSync(join(root, file), { throwIfNoEntry: false });
  return !status || status.mtimeMs > time;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildWhatChanged();
