// Sets up what is missing: packages, a browser, ffmpeg. Plain Node.js, since it runs before anything is installed.
// When all is there it only looks, which takes a few milliseconds. What the installers say goes to a log.

import { spawnSync } from 'node:child_process';
import { closeSync, mkdirSync, openSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findBrowser, onPath } from '../packages/shell/src/find-programs.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const LOG = '.build/setup.log';

requireNode();
if (changedAt('package-lock.json') > changedAt('node_modules/.package-lock.json')) {
  say('Installing the packages of VelMora…');
  run('npm', ['ci', '--no-audit', '--no-fund']);
}
const missing = [findBrowser() ? '' : 'chromium', onPath('ffmpeg') ? '' : 'ffmpeg'].filter(Boolean);
// Tests open exports in other programs, where these are installed.
if (process.argv.includes('--for-tests')) {
  if (!onPath('soffice')) missing.push('libreoffice-impress');
  if (!onPath('pdftoppm')) missing.push('poppler-utils');
}
if (missing.length > 0) installPrograms(missing);

function requireNode() {
  const wanted = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8')).engines.node.replace('>=', '');
  const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
  const [leastMajor = 0, leastMinor = 0] = wanted.split('.').map(Number);
  if (major > leastMajor || (major === leastMajor && minor >= leastMinor)) return;
  stop(`VelMora needs Node.js ${wanted} or newer; this is ${process.versions.node}.`);
}

/** @param {string[]} programs */
function installPrograms(programs) {
  const debian = process.platform === 'linux' && onPath('apt-get');
  if (!debian || process.getuid?.() !== 0) {
    stop(`Install ${programs.join(' and ')} first, or name a browser in VELMORA_BROWSER.`);
  }
  say(`Installing ${programs.join(' and ')}…`);
  run('apt-get', ['update']);
  // Recommended packages would bring hundreds along, of which the browser needs the fonts, and its words in all languages.
  const besides = programs.includes('chromium') ? ['chromium-l10n', 'fonts-liberation'] : [];
  run('apt-get', ['install', '-y', '--no-install-recommends', '--no-upgrade', '--no-remove', ...programs, ...besides]);
}

/** @param {string} line */
function say(line) {
  process.stdout.write(`${line}\n`);
}

/** @param {string} program @param {string[]} words */
function run(program, words) {
  const windows = process.platform === 'win32'; // npm is a script there, which only a shell starts
  const path = join(root, LOG);
  mkdirSync(dirname(path), { recursive: true });
  const log = openSync(path, 'a');
  const result = spawnSync(program, words, {
    cwd: root,
    stdio: ['ignore', log, log],
    shell: windows,
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
  closeSync(log);
  if (result.status !== 0) stop(`"${program} ${words.join(' ')}" failed. ${path} tells why.`);
}

/** @param {string} path */
function changedAt(path) {
  return statSync(join(root, path), { throwIfNoEntry: false })?.mtimeMs ?? 0;
}

/** @param {string} sentence @returns {never} */
function stop(sentence) {
  process.stderr.write(`${sentence}\n`);
  process.exit(1);
}
