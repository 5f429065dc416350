/**
 * Files that come into the presentation for the sake of one edit. When nothing comes of it, the new ones go again. An edit
 * that is undone leaves them, as it leaves every other file: redo needs them, and the library lists them as unused.
 */
import { unlink } from 'node:fs/promises';
import { join } from 'node:path';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { entryAt, sameFileIdentity } from '@velmora/storage/files/file-identity';
import type { DocumentHost } from '../documents/document-host.ts';
import { identified } from './file-changes.ts';
import { importFile } from './imports.ts';
import type { PlacedFile } from './media-staging.ts';
import type { IdentifiedFile } from './retired-media.ts';

/** Gives the path of an imported file, and remembers whether it is new. */
export type Bring = (arriving: Promise<PlacedFile>) => Promise<string>;

/**
 * @param edit brings one file after the other: none may still be on its way when it ends
 * @param keeps whether the files stay
 */
export async function bringingFiles<Outcome extends { readonly status: string }>(
  host: DocumentHost,
  edit: (bring: Bring) => Promise<Outcome>,
  keeps = ({ status }: Outcome): boolean => status === 'applied',
): Promise<Outcome> {
  const made: IdentifiedFile[] = [];
  let isKept = false;
  try {
    const outcome = await edit(async (arriving) => {
      const { file, created } = await arriving;
      if (created) made.push(...(await identified(host.folder.root, [file])));
      return file;
    });
    isKept = keeps(outcome);
    return outcome;
  } finally {
    if (!isKept && made.length > 0) await takeBack(host, made);
  }
}

/** What pages imported for an edit that was still to come. */
const imports = new WeakMap<DocumentHost, Map<string, IdentifiedFile>>();

/** Remembers a new file, which `takeBackImports` may be asked for. */
export async function importedByPage<File extends PlacedFile>(
  host: DocumentHost,
  arriving: Promise<File>,
): Promise<File> {
  const arrived = await arriving;
  const { file, created } = arrived;
  const known = imports.get(host) ?? new Map<string, IdentifiedFile>();
  imports.set(host, known);
  known.delete(file); // whoever gets a file that is there already relies on it as well
  if (created) for (const made of await identified(host.folder.root, [file])) known.set(file, made);
  return arrived;
}

/** Nothing came of the edit, or it has copies of its own. Only files that a page brought are taken back. */
export async function takeBackImports(host: DocumentHost, files: readonly string[]): Promise<void> {
  const known = imports.get(host);
  const made = files.flatMap((file) => known?.get(file) ?? []);
  for (const { path } of made) known?.delete(path);
  if (made.length > 0) await takeBack(host, made);
}

/** What somebody has replaced or put to use meanwhile stays. */
function takeBack(host: DocumentHost, made: readonly IdentifiedFile[]): Promise<void> {
  return host.lane.enqueueAccepted('external', async () => {
    const used = new Set(Array.from(presentationFileUses(host.core.document).keys(), caselessKey));
    for (const { path, identity } of made) {
      if (used.has(caselessKey(path))) continue;
      const file = join(host.folder.root, path);
      const entry = await entryAt(file).catch(() => undefined);
      if (entry && sameFileIdentity(entry, identity)) await unlink(file).catch(() => undefined);
    }
    host.fileTurn().vacate(made.map(({ path }) => path));
  });
}

/** Copies files of the theme into the presentation, each of them once. */
export function themeFileCopies(host: DocumentHost, bring: Bring): (path: string) => Promise<string> {
  const copies = new Map<string, string>();
  return async (path) => {
    const { root } = host.theme;
    if (root === undefined) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);
    const copy = copies.get(path) ?? (await bring(importFile(host, join(root, path), { containmentRoot: root })));
    copies.set(path, copy);
    return copy;
  };
}
