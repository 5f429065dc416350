/** Paths as people type and paste them: with `~`, in quotes, or as the address that a file manager copies. */
import { isAbsolute, join, resolve, sep } from 'node:path';
import { fileURLToPath } from 'node:url';

/** The path that a text means, or nothing when the text is a plain name. */
export function typedPath(text: string, folder: string, home: string): string | undefined {
  const words = text
    .trim()
    .split(/[\r\n]/, 1)[0]!
    .replace(/^(["'])(.*)\1$/, '$2');
  if (/^file:\/\//i.test(words)) return pathOfAddress(words);
  if (words === '~' || words.startsWith(`~${sep}`) || words.startsWith('~/')) return join(home, words.slice(1));
  if (isAbsolute(words)) return resolve(words);
  return words === '.' || words === '..' || /[/]/.test(words) || words.includes(sep)
    ? resolve(folder, words)
    : undefined;
}

function pathOfAddress(address: string): string | undefined {
  try {
    return fileURLToPath(address);
  } catch {
    return undefined; // a file of another computer
  }
}
