// The order of the house: who may import from whom. One table; ARCHITECTURE.md shows the same.
// Type-only imports are free in every direction, since they leave nothing behind at run time. But no two files may need
// each other, not even for a type: whoever reads one of them would have to read both.

import { readFileSync } from 'node:fs';
import { builtinModules } from 'node:module';
import { dirname, join } from 'node:path';

/** A package may import from those listed. */
const PACKAGES = {
  core: [],
  storage: ['core'],
  shell: [],
  cli: ['core', 'storage'],
  app: ['core', 'storage', 'shell', 'cli'],
};

/** The parts of the application: `main` and `renderer` never meet. */
const APP_PARTS = {
  shared: [],
  bridge: ['shared'],
  main: ['shared'],
  renderer: ['shared', 'bridge'],
};

/** What pages may use beside the core: the modules of the shell that are free of Node.js. */
const PAGE_SIDE_OF_THE_SHELL = ['addresses', 'page-socket', 'dialog-page/start'];

/** Rooms of the core, from the ground up. A room may import from itself and from those before it. */
const CORE_ROOMS = [
  ['base'],
  ['messages'],
  ['values'],
  ['issues'],
  ['words/markdown'],
  ['words/rich-text'],
  ['words/fields'],
  ['geometry'],
  ['media'],
  ['objects'],
  ['animation'],
  ['presentation'],
  ['themes'],
  ['scene'],
  ['markup'],
  ['render'],
  ['edits'],
  ['ai', 'automation', 'format-reference'], // side by side: none imports another
  ['interface/commands/command-keys'],
  ['interface/text'],
  ['interface/commands', 'interface/naming', 'interface/icons'],
];

/** Layers of the pages, in the same manner; inside a row, from what stands to the left. */
const PAGE_LAYERS = [
  ['kit'],
  ['theme-picker', 'account'], // side by side
  ['editor/geometry'],
  ['editor/plans'],
  ['session'],
  ['slide-surface'],
  ['slide-text'],
  ['slide-media'],
  ['rich-text-editor'],
  ['scene3d'],
  ['scene3d-movies'],
  ['print-page'],
  ['model-build', 'slide-inspection', 'video-encoder'], // side by side
  ['show-page'],
  ['web-player'],
  ['editor/state'],
  ['editor/canvas'],
  ['editor/commands'],
  ['editor/controls'],
  ['editor/inspector', 'editor/panes', 'editor/timeline'], // side by side
  ['windows'],
  ['editor/chrome'],
  [''], // page scripts
];

/** Text of imports and exports that stay at run time, with the place of the specifier. */
const IMPORT =
  /^[ \t]*(?:import|export)\s+(?!type\b)(?:[\w*{}\s,$]+?\s+from\s+)?'([^']+)'|\bimport\(\s*'([^']+)'\s*\)/gm;

/** The same with type-only imports. */
const ANY_IMPORT = new RegExp(IMPORT.source.replace(String.raw`(?!type\b)`, String.raw`(?:type\s+)?`), 'gm');

/**
 * @param {string} root the checkout
 * @param {string[]} files paths below it
 * @returns {string[]} one line for each import against the order
 */
export function importsAgainstTheOrder(root, files) {
  const dependencies = new Map(
    Object.keys(PACKAGES).map((name) => [name, listedDependencies(join(root, 'packages', name, 'package.json'))]),
  );
  return files
    .filter((file) => /^packages\/\w+\/src\/.*\.tsx?$/.test(file))
    .flatMap((file) => {
      const text = readFileSync(join(root, file), 'utf8');
      const home = placeOf(file);
      return [...text.matchAll(IMPORT)].flatMap((match) => {
        const specifier = match[1] ?? match[2] ?? '';
        const reason = refusal(home, specifier, file, dependencies.get(home.package) ?? new Set());
        const line = text.slice(0, match.index).split('\n').length;
        return reason ? [`${file}:${line}: ${reason}`] : [];
      });
    });
}

/**
 * Files that lead back to themselves through what they import.
 *
 * @param {string} root the checkout
 * @param {string[]} files all of its paths: a circle may run through any of them
 * @returns {string[][]} the files of each circle, in the order of their imports
 */
export function circlesOfImports(root, files) {
  const sources = new Set(files.filter((file) => /^packages\/\w+\/src\/.*\.tsx?$/.test(file)));
  /** @type {string[][]} */
  const circles = [];
  /** @type {string[]} */
  const way = [];
  const visited = new Set();
  /** @param {string} file */
  const follow = (file) => {
    const start = way.indexOf(file);
    if (start >= 0) circles.push(way.slice(start));
    if (visited.has(file)) return;
    visited.add(file);
    way.push(file);
    for (const [, still, late] of readFileSync(join(root, file), 'utf8').matchAll(ANY_IMPORT)) {
      const target = importedFile(file, still ?? late ?? '');
      const found = [target, `${target}.ts`, `${target}.tsx`].find((path) => sources.has(path));
      if (found) follow(found);
    }
    way.pop();
  };
  sources.forEach(follow);
  return circles;
}

/**
 * @param {string} file
 * @param {string} specifier
 */
function importedFile(file, specifier) {
  if (specifier.startsWith('.')) return join(dirname(file), specifier).replaceAll('\\', '/');
  return specifier.replace(/^@velmora\/(\w+)\//, 'packages/$1/src/');
}

/**
 * @typedef {{package: string, path: string}} Place a module by its package and its path below `src`
 * @param {Place} home
 * @param {string} specifier
 * @param {string} file
 * @param {Set<string>} libraries
 * @returns {string | undefined}
 */
function refusal(home, specifier, file, libraries) {
  const test = /\.(test|bench)\.tsx?$/.test(file);
  if (specifier.startsWith('.')) {
    const target = placeOf(join(dirname(file), specifier));
    if (target.package === '')
      return test || specifier.endsWith('/package.json') ? undefined : `${specifier} lies outside`;
    return orderRefusal(home, target);
  }
  const own = /^@velmora\/(\w+)\/(.+)$/.exec(specifier);
  if (own) {
    const target = { package: own[1] ?? '', path: own[2] ?? '' };
    if (target.package === home.package) return `${specifier}: use a relative path inside a package`;
    return orderRefusal(home, target);
  }
  if (test) return undefined; // tests may use the tools of the whole checkout
  const library = specifier.startsWith('@') ? specifier.split('/', 2).join('/') : (specifier.split('/')[0] ?? '');
  if (specifier.startsWith('node:') || builtinModules.includes(library)) {
    const isFree = home.package === 'core' || runsInPages(home);
    return isFree ? `${home.package}/${home.path} may not use ${specifier}` : undefined;
  }
  return libraries.has(library) ? undefined : `${library} is not listed by packages/${home.package}`;
}

/**
 * @param {Place} home
 * @param {Place} target
 * @returns {string | undefined}
 */
function orderRefusal(home, target) {
  const words = `${home.package}/${home.path} may not import ${target.package}/${target.path}`;
  if (home.package !== target.package) {
    const allowed = /** @type {Record<string, string[]>} */ (PACKAGES)[home.package] ?? [];
    const isPageSide = target.package === 'core' || PAGE_SIDE_OF_THE_SHELL.includes(target.path);
    return allowed.includes(target.package) && (isPageSide || !runsInPages(home)) ? undefined : words;
  }
  if (home.package === 'core') return rowRefusal(CORE_ROOMS, home.path, target.path) ? words : undefined;
  if (home.package !== 'app') return undefined;
  const [from = '', to = ''] = [home.path.split('/')[0], target.path.split('/')[0]];
  if (from !== to) {
    return /** @type {Record<string, string[]>} */ (APP_PARTS)[from]?.includes(to) ? undefined : words;
  }
  if (from !== 'renderer') return undefined;
  return rowRefusal(PAGE_LAYERS, home.path.slice(9), target.path.slice(9)) ? words : undefined;
}

/** @param {Place} home */
function runsInPages(home) {
  return home.package === 'app' && /^(renderer|bridge|shared)\//.test(home.path);
}

/**
 * @param {string[][]} rows
 * @param {string} from
 * @param {string} to
 */
function rowRefusal(rows, from, to) {
  const [home, target] = [roomOf(rows, from), roomOf(rows, to)];
  return home.room !== target.room && target.row >= home.row;
}

/**
 * @param {string[][]} rows
 * @param {string} path
 */
function roomOf(rows, path) {
  const found = rows
    .flatMap((rooms, row) => rooms.map((room) => ({ room, row })))
    .filter(({ room }) => room === '' || path === room || path.startsWith(`${room}/`) || path.startsWith(`${room}.`))
    .sort((a, b) => b.room.length - a.room.length)[0];
  return found ?? { room: path, row: -1 };
}

/** @param {string} file @returns {Place} */
function placeOf(file) {
  const match = /^packages\/(\w+)\/src\/(.*)$/.exec(file.replaceAll('\\', '/'));
  return { package: match?.[1] ?? '', path: match?.[2] ?? file };
}

/** @param {string} file */
function listedDependencies(file) {
  const text = JSON.parse(readFileSync(file, 'utf8'));
  return new Set(Object.keys(text.dependencies ?? {}));
}
