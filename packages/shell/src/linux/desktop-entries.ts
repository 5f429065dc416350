/**
 * The programs of a Linux desktop, as their entries tell: small files with a name, the kinds of files that the program
 * opens, and its command line. Nobody's shell ever sees that line; it is taken apart here.
 */
import { readdir, readFile } from 'node:fs/promises';
import { homedir } from 'node:os';
import { join } from 'node:path';

export interface DesktopProgram {
  readonly name: string;
  /** Of its entry. */
  readonly path: string;
}

/** @param mime what the program must open, such as `image/png` */
export async function programsFor(mime: string, folders = entryFolders()): Promise<readonly DesktopProgram[]> {
  const programs = new Map<string, DesktopProgram>();
  for (const folder of folders) {
    for (const file of (await readdir(folder).catch(() => [])).filter((name) => name.endsWith('.desktop'))) {
      if (programs.has(file)) continue; // the author's own entries come first
      const path = join(folder, file);
      const entry = entryFields(await readFile(path, 'utf8').catch(() => ''));
      const isShown = entry.get('NoDisplay') !== 'true' && entry.get('Hidden') !== 'true';
      const opens = entry.get('MimeType')?.split(';').includes(mime);
      const name = entry.get('Name');
      if (name && isShown && opens && entry.get('Terminal') !== 'true' && entry.has('Exec')) {
        programs.set(file, { name, path });
      }
    }
  }
  return [...programs.values()].sort((a, b) => a.name.localeCompare(b.name));
}

/** The program and its words that open the file; nothing for an entry that runs nothing. */
export function commandOf(entry: string, file: string): readonly [program: string, ...words: string[]] | undefined {
  const line = entryFields(entry).get('Exec') ?? '';
  const words = Array.from(line.matchAll(/"((?:[^"\\]|\\.)*)"|(\S+)/g), ([, quoted, plain]) =>
    quoted === undefined ? plain! : quoted.replace(/\\(.)/g, '$1'),
  );
  let hasFile = false;
  const filled = words.flatMap((word) => {
    if (/^%[fFuU]$/.test(word)) {
      hasFile = true;
      return [file];
    }
    return /^%[a-zA-Z]$/.test(word) ? [] : [word.replaceAll('%%', '%')];
  });
  const [program, ...rest] = filled;
  return program === undefined ? undefined : [program, ...rest, ...(hasFile ? [] : [file])];
}

function entryFolders(): readonly string[] {
  const { XDG_DATA_HOME, XDG_DATA_DIRS } = process.env;
  const own = XDG_DATA_HOME || join(homedir(), '.local/share');
  const shared = (XDG_DATA_DIRS || '/usr/local/share:/usr/share').split(':');
  return [own, ...shared].map((folder) => join(folder, 'applications'));
}

/** The fields of the entry itself; the actions that follow have their own. */
function entryFields(text: string): ReadonlyMap<string, string> {
  const [, own = ''] = /^\[Desktop Entry\][^\n]*\n([\s\S]*?)(?=^\[|(?![\s\S]))/m.exec(text) ?? [];
  return new Map(
    own.split('\n').flatMap((line) => {
      const at = line.indexOf('=');
      return at > 0 && !line.startsWith('#') ? [[line.slice(0, at).trim(), line.slice(at + 1).trim()] as const] : [];
    }),
  );
}
