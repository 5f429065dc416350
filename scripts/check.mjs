// `npm run check [-- PATHS]`: types, lint, format and the order of imports. With paths it reports these only.

import { execFileSync, spawn } from 'node:child_process';
import { existsSync, mkdirSync, rmSync, statSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { circlesOfImports, importsAgainstTheOrder } from './import-order.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const wanted = process.argv.slice(2).map((path) => relative(root, resolve(path)));
/** @param {string} file */
const isWanted = (file) => wanted.length === 0 || wanted.some((path) => file === path || file.startsWith(`${path}/`));

const allFiles = execFileSync('git', ['ls-files', '--cached', '--others', '--exclude-standard'], {
  cwd: root,
  encoding: 'utf8',
  maxBuffer: 1 << 28,
})
  .split('\n')
  .filter((file) => file && existsSync(join(root, file)));
const files = allFiles.filter(isWanted);

const order = importsAgainstTheOrder(root, files);
const circles = circlesOfImports(root, allFiles).filter((circle) => circle.some(isWanted));

const [types, lint, format] = await Promise.all([
  alone(() => run('tsc', ['-b', '--pretty', 'false'])),
  run('oxlint', ['--format=unix', ...wanted]),
  run('oxfmt', ['--check', ...wanted]),
]);

const typeErrors = types.text.split('\n').filter((line, index, lines) => {
  const head = lines.slice(0, index + 1).findLast((each) => /^\S.*\(\d+,\d+\): error/.test(each)) ?? line;
  const file = /^(.*?)\(\d+,\d+\)/.exec(head)?.[1];
  return line.trim() && (file === undefined ? types.status !== 0 : isWanted(file));
});

report('Types', typeErrors.length > 0, typeErrors.join('\n'));
report('Lint', lint.status !== 0, lint.text);
report('Format (mend with: npx oxfmt PATHS)', format.status !== 0, format.text);
report('Order of imports', order.length > 0, order.join('\n'));
report('Files that import each other', circles.length > 0, circles.map((files) => files.join('\n  → ')).join('\n'));
if (!process.exitCode) process.stdout.write(`Checked ${files.length} files.\n`);

/**
 * @param {string} title
 * @param {boolean} failed
 * @param {string} text
 */
function report(title, failed, text) {
  if (!failed) return;
  process.exitCode = 1;
  process.stdout.write(`\n${title}\n${text.trim()}\n`);
}

/**
 * Two type checks at once would write the same outputs, so the second one waits.
 * @template T
 * @param {() => Promise<T>} work
 * @returns {Promise<T>}
 */
async function alone(work) {
  const lock = join(root, 'node_modules', '.type-check-runs');
  while (!taken(lock)) await new Promise((wake) => setTimeout(wake, 100));
  try {
    return await work();
  } finally {
    rmSync(lock, { recursive: true, force: true });
  }
}

/** @param {string} lock */
function taken(lock) {
  try {
    mkdirSync(lock);
    return true;
  } catch {
    const abandoned = Date.now() - (statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? Date.now()) > 120_000;
    if (abandoned) rmSync(lock, { recursive: true, force: true });
    return false;
  }
}

/**
 * @param {string} tool one of the installed programs
 * @param {string[]} words
 * @returns {Promise<{status: number, text: string}>}
 */
function run(tool, words) {
  return new Promise((settle) => {
    const child = spawn(join(root, 'node_modules', '.bin', tool), words, {
      cwd: root,
      shell: process.platform === 'win32',
    });
    let text = '';
    child.stdout.on('data', (data) => (text += data));
    child.stderr.on('data', (data) => (text += data));
    child.on('close', (status) => settle({ status: status ?? 1, text }));
    child.on('error', (error) => settle({ status: 1, text: String(error) }));
  });
}
