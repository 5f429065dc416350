/**
 * A theme of the application is copied for the language of its presentation: for the side from which it is read, and for
 * its letters. When the language changes the theme follows, as long as it is still that copy, and with it all that slides
 * have from their layouts. What an author has placed himself stays where he put it.
 */
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { sameMapEntries } from '@velmora/core/base/caches/deck-table-cache';
import { text } from '@velmora/core/interface/text/current-text';
import type { ThemeChange } from '@velmora/storage/store/types';
import { copyThemeFor } from '@velmora/storage/new-presentations/theme-copy';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import type { ScratchFolders } from '../../run-folders.ts';
import type { ThemeCatalogue } from '../catalogue.ts';
import { inScratchFolder } from '../package-files.ts';
import { themeFileText, themePath } from './theme-files.ts';
import { ThemeStep, turnedTexts } from './theme-step.ts';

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
    const operation = {
      type: 'updatePresentationProperties',
      changes: [{ property: 'locale', value: locale }],
    } as const;
    return { name: text.historySteps.changePresentation, files, operation };
  });
  return step !== undefined;
}

/** Nothing for a theme that isn't the copy any more. */
async function copyChanges(root: string, was: string, becomes: string): Promise<readonly ThemeChange[] | undefined> {
  const [now, before, after] = await Promise.all([themeTexts(root), themeTexts(was), themeTexts(becomes)]);
  if (!sameMapEntries(now, before)) return undefined;
  return Array.from(after)
    .map(([name, changed]) => ({ path: themePath(basename(root), name), beforeText: now.get(name)!, text: changed }))
    .filter(({ beforeText, text: changed }) => beforeText !== changed);
}

async function themeTexts(folder: string): Promise<ReadonlyMap<string, string>> {
  const names = await listThemePayloadFiles(folder);
  return new Map(
    await sideBySide(names, async (name) => [name, await themeFileText(join(folder, name), folder)] as const),
  );
}
