/** Files of the presentation that somebody puts on a page of the theme: the theme gets copies, which go with it everywhere. */
import { mkdir, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { joinOperations, type ObjectInput, type OperationRecord } from '@velmora/core/edits/operations';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { copyContainedFile } from '@velmora/storage/files/copies';
import type { ThemeSetting } from '../../../shared/contracts/theme-editing.ts';
import type { ThemeCopies } from '../../documents/theme-copies.ts';
import { ThemeFileNames } from '../operations/layout-transfers.ts';

type Rename = (path: string) => string;

export interface BroughtFiles {
  /** Gives the theme's path of a file. One that the presentation lacks is the theme's already. */
  readonly rename: Rename;
  /** Takes the copies back. */
  discard(): Promise<void>;
}

export interface ThemeFolders {
  /** The presentation's. */
  readonly root: string;
  readonly themeRoot: string;
  /** Remembers what is copied. */
  readonly copies: Pick<ThemeCopies, 'add'>;
}

const NOTHING_BROUGHT: BroughtFiles = { rename: (path) => path, discard: async () => undefined };

/** @param renamed tells of each file that an edit names */
export async function bringFiles(
  renamed: (rename: Rename) => unknown,
  { root, themeRoot, copies }: ThemeFolders,
): Promise<BroughtFiles> {
  const named = new Set<string>();
  renamed((path) => {
    named.add(path);
    return path;
  });
  if (named.size === 0) return NOTHING_BROUGHT;
  return whileNamesAreTaken(async () => {
    const files = await ThemeFileNames.of(themeRoot);
    const places = await files.place(root, [...named], (path) => `${PRESENTATION_MEDIA_DIRECTORY}/${basename(path)}`);
    const discard = await copyAdded(files, { root, themeRoot, copies });
    return { rename: (path) => places.get(path) ?? path, discard };
  });
}

/** Another copy of one of the theme's own files, beside it. */
export async function copyThemeFile(
  file: string,
  { themeRoot, copies }: Omit<ThemeFolders, 'root'>,
): Promise<Pick<BroughtFiles, 'discard'> & { readonly path: string }> {
  return whileNamesAreTaken(async () => {
    const files = await ThemeFileNames.of(themeRoot);
    const path = files.duplicate(file);
    return { path, discard: await copyAdded(files, { root: themeRoot, themeRoot, copies }) };
  });
}

const MOST_TRIES = 20;

/** A name that was free a moment ago may have been given to a file of another edit, or of another program. */
async function whileNamesAreTaken<Result>(bring: () => Promise<Result>): Promise<Result> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await bring();
    } catch (error) {
      if (errnoCode(error) !== 'EEXIST' || tries === MOST_TRIES) throw error;
    }
  }
}

/** @param folders in `root` are the files that are copied */
async function copyAdded(
  { added }: ThemeFileNames,
  { root, themeRoot, copies }: ThemeFolders,
): Promise<BroughtFiles['discard']> {
  const made: string[] = [];
  const discard = async () => {
    for (const path of made) await rm(path, { force: true });
  };
  try {
    for (const { source, path } of added) {
      const copy = join(themeRoot, path);
      await mkdir(dirname(copy), { recursive: true });
      await copyContainedFile(source, copy, root);
      made.push(copy);
    }
    await copies.add(
      themeRoot,
      added.map(({ path }) => path),
    );
  } catch (error) {
    await discard();
    throw error;
  }
  return discard;
}

export function settingWithFiles(setting: ThemeSetting, rename: Rename): ThemeSetting {
  if (setting.type !== 'setSchemeFile' && setting.type !== 'setBackgroundFile') return setting;
  const isOfTheme = 'fileScope' in setting && setting.fileScope === 'theme';
  return isOfTheme ? setting : { ...setting, file: rename(setting.file) };
}

export function operationWithFiles(operation: OperationRecord, rename: Rename): OperationRecord {
  switch (operation.type) {
    case 'batch':
      return joinOperations(operation.operations.map((each) => operationWithFiles(each, rename)))!;
    case 'insertObject':
      return { ...operation, object: objectWithFiles(operation.object, rename) };
    case 'pasteObjects':
      return { ...operation, objects: operation.objects.map((object) => objectWithFiles(object, rename)) };
    case 'replaceMedia':
      return operation.file === null ? operation : { ...operation, file: rename(operation.file) };
    case 'updateObjectProperties': {
      const changes = operation.changes.map((change) =>
        change.property === 'poster' && typeof change.value === 'string'
          ? { ...change, value: rename(change.value) }
          : change,
      );
      return { ...operation, changes } as OperationRecord;
    }
    default:
      return operation;
  }
}

function objectWithFiles<Input extends ObjectInput>(object: Input, rename: Rename): Input {
  const { file, poster } = object;
  const renamed =
    typeof file === 'string'
      ? rename(file)
      : isRecord(file)
        ? Object.fromEntries(Object.entries(file).map(([scheme, path]) => [scheme, rename(String(path))]))
        : undefined;
  return {
    ...object,
    ...(renamed !== undefined && { file: renamed }),
    ...(typeof poster === 'string' && { poster: rename(poster) }),
  };
}
