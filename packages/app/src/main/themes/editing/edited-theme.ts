/** The theme that slides are built against while its files are being edited and aren't on disk yet. */
import { join } from 'node:path';
import { isLayoutKey, MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { domainHash } from '@velmora/core/base/digests';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import {
  type LayoutFile,
  readLayoutFile,
  type ThemeFileEdit,
  type ThemeFiles,
} from '@velmora/core/edits/themes/file-checks';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { masterSourceRevision } from '@velmora/core/themes/envelope';
import { masterFilePaths } from '@velmora/core/themes/file-uses';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName, themeFileKey } from '@velmora/core/themes/names';
import { type ResolvedTheme, resolvedTheme } from '@velmora/core/themes/records';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { retryTransientIo } from '@velmora/storage/files/retry';
import type { HostTheme } from '../../documents/theme-workspace.ts';
import { themeFileText } from '../operations/theme-files.ts';
import { differingFiles } from './session-files.ts';

/**
 * The files as they stand on disk. Another program may just be writing them. Those that no page can show, since they
 * have no key or aren't even texts, are left out: whatever lies in the folder, the others are edited.
 */
export function readThemeFiles({ theme, root }: HostTheme): Promise<ThemeFiles> {
  if (theme.refusal) throw new AuthorError(theme.refusal);
  if (root === undefined) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);
  return retryTransientIo(() => readFiles(theme, root), { retryWhen: isRetryableRead });
}

async function readFiles(theme: ResolvedTheme, root: string): Promise<ThemeFiles> {
  const read = (file: string) => themeFileText(join(root, file), root);
  const masterText = await read(MASTER_FILE);
  const readLayout = async (key: string) => [key, layoutFile(await read(layoutFileName(key)), key)] as const;
  const sound = await Promise.all([...theme.layouts.keys()].map(readLayout));
  const broken = await Promise.all(
    [...(theme.layoutErrors?.keys() ?? [])].filter(isLayoutKey).map((key) =>
      readLayout(key).catch((error: unknown) => {
        if (isRetryableRead(error)) throw error;
        return undefined;
      }),
    ),
  );
  const { themeKey } = theme.master;
  const parsed = parseThemeMaster(withoutByteOrderMark(masterText), { themeKey });
  return { masterText, parsed, layouts: new Map([...sound, ...broken.filter((file) => file !== undefined)]) };
}

/** The files after some of them were written. What was read of their new texts already isn't read again. */
export function withFilesOnDisk(disk: ThemeFiles, written: readonly ThemeFileEdit[], known: ThemeFiles): ThemeFiles {
  let { masterText, parsed } = disk;
  const layouts = new Map(disk.layouts);
  for (const { file, text: source } of written) {
    const key = themeFileKey(file);
    if (source === null) layouts.delete(key);
    else if (file === MASTER_FILE) {
      const { themeKey } = parsed.record;
      const isKnown = known.masterText === source;
      parsed = isKnown ? known.parsed : parseThemeMaster(withoutByteOrderMark(source), { themeKey });
      masterText = source;
    } else {
      const now = known.layouts.get(key);
      layouts.set(key, now?.text === source ? now : layoutFile(source, key));
    }
  }
  return { masterText, parsed, layouts };
}

function layoutFile(source: string, key: string): LayoutFile {
  return { ...readLayoutFile(withoutByteOrderMark(source), key), text: source };
}

/** @param found the theme as it was found on disk, with everything that isn't edited here */
export function editedTheme(found: HostTheme, disk: ThemeFiles, files: ThemeFiles): HostTheme {
  const reading = found.found;
  if (!reading || found.root === undefined) return found;
  const { root } = found;
  const { master } = files.parsed;
  const layouts = new Map([...files.layouts].flatMap(([key, { layout }]) => (layout ? [[key, layout] as const] : [])));
  const { layoutErrors: errors = new Map(), ...given } = reading.snapshot;
  const isThere = (key: string) => files.layouts.has(key) || !disk.layouts.has(key); // some never have a page
  const unread = [...errors].filter(([key]) => isThere(key) && !layouts.has(key));
  const snapshot = { ...given, ...resolvedTheme(master, layouts, new Map(unread)) };
  const pending = differingFiles(disk, files);
  if (pending.length === 0)
    return { ...found, theme: snapshot, found: { selected: { ...reading.selected, master }, snapshot } };

  const revision = domainHash('velmora-edited-theme-v1', [found.revision, JSON.stringify(pending)]);
  const sourceBytes = new TextEncoder().encode(files.masterText);
  const sourceRevision = masterSourceRevision(sourceBytes);
  const used = masterFilePaths(master).map((file) => join(root, file));
  const dependencyPaths = [...new Set([...reading.selected.dependencyPaths, ...used])].sort();
  const facts = { master, sourceBytes, sourceRevision, discoveryRevision: revision, dependencyPaths };
  return { ...found, revision, theme: snapshot, found: { selected: { ...reading.selected, ...facts }, snapshot } };
}
