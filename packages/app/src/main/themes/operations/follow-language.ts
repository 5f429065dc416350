/**
 * A theme of the application is copied for the language of its presentation: for the side from which it is read, and for
 * its letters. When the language changes the theme follows, as long as it is still that copy, and with it all that slides
 * have from their layouts. What an author has placed himself stays where he put it.
 */
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { sameMapEntries } from '@velmora/core/base/caches/deck-table-cache';
import { sameData } from '@velmora/core/base/data/plain-data';
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { batchOperation } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName } from '@velmora/core/themes/names';
import type { ThemeChange } from '@velmora/storage/store/types';
import { copyThemeFor } from '@velmora/storage/new-presentations/theme-copy';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import type { ScratchFolders } from '../../run-folders.ts';
import type { ThemeCatalogue } from '../catalogue.ts';
import { inScratchFolder } from '../package-files.ts';
import { readMasterFile, rewritten, themeFileText, themePath } from './theme-files.ts';
import { ThemeStep, turnedTexts } from './theme-step.ts';
import { turnedWords } from './turned-words.ts';

export interface FollowingServices {
  readonly catalogue: Pick<ThemeCatalogue, 'offered'>;
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
}

/** @returns whether the theme followed, and the presentation has the language then */
export async function followLanguage(
  session: EditingSession,
  locale: string,
  { catalogue, scratch }: FollowingServices,
): Promise<boolean> {
  const { host } = session;
  if (session.themeRefusal !== undefined) return false;
  const step = await session.changeThemeFiles(async () => {
    const { root, resolved } = host.theme;
    const { locale: before } = host.core.document;
    if (root === undefined || resolved.refusal) return undefined;
    const source = (await catalogue.offered()).find(
      ({ table, theme }) => table !== undefined && theme.themeId === resolved.master.id,
    );
    if (!source) return undefined;

    const changes = await inScratchFolder(scratch, async (folder) => {
      const [was, becomes] = [join(folder, 'before'), join(folder, 'after')];
      await copyThemeFor(before, source, was);
      await copyThemeFor(locale, source, becomes);
      return copyChanges(root, was, becomes);
    });
    if (!changes) return undefined;
    const files = await ThemeStep.begin(host, {
      theme: resolved.master.name,
      conflict: text.presentationRuntime.theme.workspaceChanged,
      texts: turnedTexts(changes),
    });
    const turned = new Set(changes.map(({ path }) => path));
    const follows = (layout: string): boolean => turned.has(themePath(basename(root), layoutFileName(layout)));
    const operation = batchOperation([
      { type: 'updatePresentationProperties', changes: [{ property: 'locale', value: locale }] },
      ...turnedWords(session.presentation.slides, { before, locale, follows }),
    ]);
    return { name: text.historySteps.changePresentation, files, operation };
  });
  return step !== undefined;
}

/**
 * Nothing for a theme that isn't the copy any more. Layouts may have come since, with slides of another theme, and gone:
 * those that came stay as they are.
 */
async function copyChanges(root: string, was: string, becomes: string): Promise<readonly ThemeChange[] | undefined> {
  const present = new Set(await listThemePayloadFiles(root));
  const names = (await listThemePayloadFiles(was)).filter((name) => present.has(name));
  const { layoutOrder } = (await masterOf(root)).record;
  const [now, before, after] = await Promise.all([
    themeTexts(root, names, layoutOrder),
    themeTexts(was, names, layoutOrder),
    themeTexts(becomes, names, layoutOrder),
  ]);
  if (!sameMapEntries(now, before)) return undefined;
  return Array.from(after)
    .map(([name, changed]) => ({ path: themePath(basename(root), name), beforeText: now.get(name)!, text: changed }))
    .filter(({ beforeText, text: changed }) => beforeText !== changed);
}

/** The texts of these files, with the layouts in this order. */
async function themeTexts(
  folder: string,
  names: readonly string[],
  layoutOrder: readonly string[] | undefined,
): Promise<ReadonlyMap<string, string>> {
  const textOf = async (name: string): Promise<string> => {
    if (name !== MASTER_FILE) return themeFileText(join(folder, name), folder);
    const { record, text: written } = await masterOf(folder);
    if (!layoutOrder || sameData(record.layoutOrder, layoutOrder)) return written;
    return rewritten(written, (source) => writeThemeMaster({ ...record, layoutOrder }, source));
  };
  return new Map(await sideBySide(names, async (name) => [name, await textOf(name)] as const));
}

const masterOf = (themeRoot: string) => readMasterFile({ path: join(themeRoot, MASTER_FILE), themeRoot });
