/** Which theme a folder holds: the one of a package, one of the application's as it came, or one with an id to be written. */
import { copyFile, mkdir, mkdtemp, readFile, writeFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import { sameData } from '@velmora/core/base/data/plain-data';
import { SHIPPED_LANGUAGES } from '@velmora/core/base/locales/languages';
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import type { ThemePackageFile } from '@velmora/core/themes/manifest-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import { isMasterFile } from '@velmora/core/themes/names';
import { sha256 } from '../files/digests.ts';
import { digestStableFile } from '../files/stable-reads.ts';
import { copyThemeFor } from '../new-presentations/theme-copy.ts';
import { listThemePackageFiles } from './packaged-files.ts';

/** Whether the theme is the one that the list of a package's files describes. */
export async function isPackagedAs(themeRoot: string, files: readonly ThemePackageFile[]): Promise<boolean> {
  return sameData(await packagedDigests(themeRoot), files);
}

/** The same when the theme got another name in its presentation, where one of its own name was. */
export async function isPackagedUnderName(
  { themeRoot, name }: { readonly themeRoot: string; readonly name: string },
  packageFolder: string,
  files: readonly ThemePackageFile[],
): Promise<boolean> {
  const text = await readFile(join(packageFolder, MASTER_FILE), 'utf8');
  const renamed = Buffer.from(withThemeIdentity(text, basename(packageFolder), { name }));
  const expected = files.map((each) =>
    isMasterFile(each.file) ? { ...each, sha256: sha256(renamed), bytes: renamed.length } : each,
  );
  return isPackagedAs(themeRoot, expected);
}

/**
 * Languages for which the application's themes are copied in different ways: all that they speak, and of the others one for
 * each kind of letters and each side from which people read.
 */
const COPIED_FOR = [...SHIPPED_LANGUAGES, 'zh-tw', 'th', 'ar', 'he'];

/**
 * Tells for which language a theme was copied into its presentation; nothing when it isn't that copy any more.
 *
 * @param source one of the application's themes
 * @param scratch a folder for nothing else
 */
export async function languageOfCopy(
  themeRoot: string,
  source: Parameters<typeof copyThemeFor>[1],
  scratch: string,
): Promise<string | undefined> {
  const own = await packagedDigests(themeRoot);
  const master = own.filter(({ file }) => isMasterFile(file));
  const masterRoot = join(scratch, 'master');
  await mkdir(masterRoot, { recursive: true });
  await copyFile(join(source.themeRoot, MASTER_FILE), join(masterRoot, MASTER_FILE));

  const isCopy = async (language: string, from: string, files: readonly ThemePackageFile[]): Promise<boolean> => {
    const copy = await mkdtemp(join(scratch, 'copy-'));
    await copyThemeFor(language, { ...source, themeRoot: from }, copy);
    return isPackagedAs(copy, files);
  };
  // The masters alone are soon copied, and differ in most languages.
  const isMasterOf = await sideBySide(COPIED_FOR, (language) => isCopy(language, masterRoot, master));
  for (const language of COPIED_FOR.filter((_, index) => isMasterOf[index])) {
    if (await isCopy(language, source.themeRoot, own)) return language;
  }
  return undefined;
}

/** The theme's files as its package would list them. */
export async function packagedDigests(themeRoot: string): Promise<readonly ThemePackageFile[]> {
  const listed = await listThemePackageFiles(themeRoot);
  const files = await sideBySide(listed, async ({ file, packaged }): Promise<ThemePackageFile> => {
    const { sha256, size } = await digestStableFile(join(themeRoot, file), 'Theme file', {
      containmentRoot: themeRoot,
    });
    return { file: packaged, sha256, bytes: size };
  });
  return files.sort((a, b) => compareText(a.file, b.file));
}

/** What tells a theme apart: programs go by its id, and people by its name. */
export interface ThemeIdentity {
  readonly id?: string;
  readonly name?: string;
}

/** Writes another id or name into a copy that nobody uses yet. */
export async function writeThemeIdentity(themeRoot: string, themeKey: string, identity: ThemeIdentity): Promise<void> {
  const path = join(themeRoot, MASTER_FILE);
  const text = await readFile(path, 'utf8');
  await writeFile(path, withThemeIdentity(text, themeKey, identity));
}

/** @param text of the master, perhaps with a byte order mark */
export function withThemeIdentity(text: string, themeKey: string, identity: ThemeIdentity): string {
  const source = withoutByteOrderMark(text);
  const { record } = parseThemeMaster(source, { themeKey });
  return text.slice(0, text.length - source.length) + writeThemeMaster({ ...record, ...identity }, source);
}
