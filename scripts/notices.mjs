// Writes the licences of what VelMora is made of into one text file, which its about window opens.

import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const LINE = '='.repeat(80);
const LICENSE_FILE = /^(licen[cs]e|copying|notice)/i;

/** @param {string} root the checkout @param {string} file */
export function writeNotices(root, file) {
  /** @type {Map<string, string[]>} what each licence text is for */
  const notices = new Map();
  /** @param {string} text @param {string} name */
  const add = (text, name) => void notices.set(text, [...(notices.get(text) ?? []), name]);

  for (const { folder, name, license } of shippedPackages(root)) {
    const texts = readdirSync(folder)
      .filter((entry) => LICENSE_FILE.test(entry))
      .map((entry) => readFileSync(join(folder, entry), 'utf8').trim());
    add(texts.length > 0 ? texts.join('\n\n') : `License: ${license}`, name);
  }
  const fonts = join(root, '.shipped/bundled/fonts');
  for (const entry of readdirSync(fonts).filter((each) => each.endsWith('.txt'))) {
    add(readFileSync(join(fonts, entry), 'utf8').trim(), `Fonts: ${entry.replace(/^OFL-|\.txt$/g, '')}`);
  }
  const parts = [...notices].map(([text, names]) => `${LINE}\n${names.join('\n')}\n${LINE}\n\n${text}\n`);
  mkdirSync(join(file, '..'), { recursive: true });
  writeFileSync(file, `VelMora includes the open-source software below.\n\n${parts.join('\n')}`);
}

/** Those that run in the application, not those that only build and test it. @param {string} root */
function shippedPackages(root) {
  /** @type {{packages: Record<string, {dev?: boolean, link?: boolean, version?: string, license?: string}>}} */
  const { packages } = JSON.parse(readFileSync(join(root, 'package-lock.json'), 'utf8'));
  return Object.entries(packages)
    .filter(([path, { dev, link }]) => path.includes('node_modules/') && !dev && !link && existsSync(join(root, path)))
    .map(([path, { version = '', license = 'unknown' }]) => ({
      folder: join(root, path),
      name: `${path.split('node_modules/').at(-1)} ${version}`,
      license,
    }));
}
