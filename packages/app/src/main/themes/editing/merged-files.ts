/** The files of a theme after somebody else wrote them: with his changes, and with those from here. */
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { type ThemeFileEdit, type ThemeFiles, themeFilesCheck } from '@velmora/core/edits/themes/file-checks';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName, themeFileKey } from '@velmora/core/themes/names';
import { parseJsonFile } from '@velmora/core/values/read-json';
import { mergeThemeValue, themeDifferences } from '../../outside-changes/merge-theme-file.ts';
import type { Versions } from '../../outside-changes/merge-words.ts';
import { rewritten } from '../operations/theme-files.ts';
import { withFilesOnDisk } from './edited-theme.ts';
import type { FoundCopy } from './own-copies.ts';
import { fileText } from './session-files.ts';

/** Was written here, before a cloud drive put somebody else's file in its place. */
export interface DisplacedFile extends FoundCopy {
  /** What the other one may have had when he wrote his. */
  readonly before: readonly string[];
}

export interface MergedFiles {
  readonly files: ThemeFiles;
  /** Those that the files now say all of. */
  readonly taken: readonly DisplacedFile[];
}

/**
 * Where the files wouldn't be sound together, those that somebody else wrote stay as they are.
 *
 * @param sides the files as they stood on disk before, as the pages have them, and as they stand on disk now
 */
export function mergedFiles(sides: Versions<ThemeFiles>, displaced: readonly DisplacedFile[]): MergedFiles {
  const { base, live, file: disk } = sides;
  const { themeKey } = disk.parsed.record;
  const names = [MASTER_FILE, ...Array.from(new Set([...live.layouts.keys(), ...disk.layouts.keys()]), layoutFileName)];
  const filesWith = (textOf: (name: string) => string | null) => {
    const edits = names.map((file): ThemeFileEdit => ({ file, text: textOf(file) }));
    const changes = edits.filter(({ file, text }) => text !== fileText(disk, file));
    return withFilesOnDisk(disk, changes, live);
  };
  const taken: DisplacedFile[] = [];
  const files = filesWith((name) => {
    let text = fileText(disk, name);
    for (const each of displaced.filter(({ file }) => file === name)) {
      const merged = text === null ? undefined : mergedText(name, themeKey, each.before, each.text, text);
      if (merged === undefined) continue;
      text = merged;
      taken.push(each);
    }
    const [before, unsaved] = [fileText(base, name), fileText(live, name)];
    if (before === text) return unsaved;
    if (before === null || unsaved === null || text === null) return text;
    return mergedText(name, themeKey, [before], unsaved, text) ?? text;
  });
  if (!themeFilesCheck(disk, files)) return { files, taken };
  const isUntouched = (name: string) => fileText(base, name) === fileText(disk, name);
  return { files: filesWith((name) => fileText(isUntouched(name) ? live : disk, name)), taken: [] };
}

/**
 * @param before what whoever wrote the file may have begun with: the one of which he would have changed least
 * @returns nothing when the changes don't go together
 */
function mergedText(
  name: string,
  themeKey: string,
  before: readonly string[],
  live: string,
  file: string,
): string | undefined {
  if (live === file || before.at(-1) === live) return file;
  try {
    const theirs = sourceOf(file);
    const differences = before.map((text) => themeDifferences(sourceOf(text), theirs));
    const base = sourceOf(before[differences.indexOf(Math.min(...differences))]!);
    const merged = mergeThemeValue({ base, live: sourceOf(live), file: theirs });
    if (merged === theirs) return file;
    const source = JSON.stringify(merged);
    return rewritten(file, (previous) =>
      name === MASTER_FILE
        ? writeThemeMaster(parseThemeMaster(source, { themeKey }).record, previous)
        : writeThemeLayout(parseThemeLayout(source, themeFileKey(name)), previous),
    );
  } catch (error) {
    if (!authorMessageOf(error)) throw error;
    return undefined;
  }
}

const sourceOf = (text: string): unknown => parseJsonFile(withoutByteOrderMark(text), '');
