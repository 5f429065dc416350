/**
 * Another slide size for the whole presentation. The theme's files and all slides go through one transform, and land on
 * disk in one transaction: slides of one size over a theme of another would be a mess that nobody could undo.
 */
import { basename, join } from 'node:path';
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { type LayoutFile, themeEditProblem } from '@velmora/core/edits/themes/file-checks';
import type { RescaleRequest } from '@velmora/core/edits/operations';
import { fitTransform, type Rescaling } from '@velmora/core/edits/slide-size';
import { masterObjects, rescaledMaster, rescaleLayout, shortensTheme } from '@velmora/core/edits/theme-slide-size';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName } from '@velmora/core/themes/names';
import { type ResolvedTheme, resolvedTheme, type SlideSize } from '@velmora/core/themes/records';
import type { ThemeChange } from '@velmora/storage/store/types';
import { readTheme } from '@velmora/storage/themes/folder';
import type { FileEdit } from '../../runtime/editing-session/file-steps.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { readMasterFile, rewritten, themeFileText, themePath } from './theme-files.ts';
import { ThemeStep, turnedTexts } from './theme-step.ts';

export interface SlideSizeChange extends Pick<FileEdit, 'isOutside'> {
  readonly themeKey: string;
  /** The size for which the author chose. */
  readonly from: SlideSize;
  readonly to: SlideSize;
  readonly policy: NonNullable<RescaleRequest['policy']>;
}

/**
 * Both numbers have to match, not the proportions: 1920 by 1080 and 1280 by 720 look alike but
 * count as two sizes.
 */
export const isSameSize = (a: SlideSize, b: SlideSize): boolean => a.width === b.width && a.height === b.height;

export interface ChangedSlideSize {
  /** Absent when nothing changed. */
  readonly step: string | undefined;
  /** Something in the theme, such as its largest letters, couldn't grow as the slides did. */
  readonly isShortened: boolean;
}

/** @returns the step, when anything changed */
export const changeSlideSize = async (session: EditingSession, change: SlideSizeChange): Promise<string | undefined> =>
  (await resizeSlides(session, change)).step;

export async function resizeSlides(
  session: EditingSession,
  { themeKey, from, to, policy, isOutside = false }: SlideSizeChange,
): Promise<ChangedSlideSize> {
  const { host } = session;
  const { presentationSizeConflict, sizeConflict } = text.themeMessages;
  // Set inside the callback, which can only hand back a step. It stays false when the slides have
  // the size already.
  let isShortened = false;
  const step = await session.changeThemeFiles(async () => {
    const { resolved, root } = host.theme;
    const { size } = resolved.master;
    // Checked inside the callback, since the document may have got another theme or size after the
    // author chose. Otherwise the `from` in the operation and in the note would be untrue.
    if (resolved.refusal || root === undefined || host.core.document.theme !== themeKey || !isSameSize(size, from)) {
      throw new AuthorError(presentationSizeConflict);
    }
    // Comes after the conflict check: a request whose `from` is out of date is refused even when
    // the slides already have the size `to`.
    if (isSameSize(size, to)) return undefined;
    const { changes, theme, ...rescaled } = await rescaleThemeFiles(root, to, policy);
    isShortened = rescaled.isShortened;
    // With texts alone and no `textsFirst`, `begin` writes nothing yet: the texts are saved when
    // the step is finished.
    return {
      name: text.historySteps.changeSlideSize,
      isOutside,
      files: await ThemeStep.begin(host, {
        theme: theme.master.name,
        conflict: sizeConflict,
        texts: turnedTexts(changes),
      }),
      operation: { type: 'rescaleSlides', rescale: { from, to, policy } },
      landing: { master: theme.master, theme },
    };
  });
  // A step that fails throws before this line, so only changes that were made are noted. After
  // 1280x720 to 960x720 with 'fit', `known` answers the way back with the opposite of 'fit'.
  // `note` reports its own write errors, so they don't spoil the result.
  if (step !== undefined) await host.slideFits.note(from, to, policy);
  return { step, isShortened };
}

interface RescaledTheme extends Pick<ChangedSlideSize, 'isShortened'> {
  readonly changes: readonly ThemeChange[];
  readonly theme: ResolvedTheme;
}

/** The texts that the theme's files get, and the theme that they make. */
export async function rescaleThemeFiles(
  themeRoot: string,
  to: SlideSize,
  policy: SlideSizeChange['policy'],
): Promise<RescaledTheme> {
  const themeKey = basename(themeRoot);
  const { layouts } = await readTheme(themeRoot);
  const master = await readMasterFile({ path: join(themeRoot, MASTER_FILE), themeRoot });
  // The master read from disk still has its old size here. Every layout in the loop gets this one
  // transform, with the same rounding as the master.
  const rescaling: Rescaling = { fit: fitTransform(master.master.size, to, policy), rounding: 'fine' };
  const masterText = rewritten(master.text, (source) =>
    writeThemeMaster(rescaledMaster(master.record, to, { rounding: 'fine', policy }), source),
  );
  // Parsed again from the new text, so that the theme returned is what the file will say and not
  // what the rescaling held in memory.
  const parsed = parseThemeMaster(withoutByteOrderMark(masterText), { themeKey });

  const changes: ThemeChange[] = [{ path: themePath(themeKey), beforeText: master.text, text: masterText }];
  const [before, after] = [new Map<string, LayoutFile>(), new Map<string, LayoutFile>()];
  // Taken from the master before its rescaling, as the layouts that are rescaled with it are in
  // the old measures too.
  const inherited = masterObjects(master.record);
  for (const { key, path } of layouts) {
    const read = await themeFileText(path, themeRoot);
    const layout = parseThemeLayout(withoutByteOrderMark(read), key);
    const written = rewritten(read, (source) => writeThemeLayout(rescaleLayout(layout, rescaling, inherited), source));
    before.set(key, { key, text: read, layout });
    after.set(key, { key, text: written, layout: parseThemeLayout(withoutByteOrderMark(written), key) });
    changes.push({ path: themePath(themeKey, layoutFileName(key)), beforeText: read, text: written });
  }
  // The whole theme is compared, old with new, once all layouts are through. A problem ends it
  // while the files on disk are untouched.
  const problem = themeEditProblem(
    { masterText: master.text, parsed: master, layouts: before },
    { masterText, parsed, layouts: after },
  );
  if (problem) throw new AuthorError(problem.reason);
  const layoutsBefore = Array.from(before.values(), ({ layout }) => layout!);
  // Files whose text came out the same are left out of `changes`, but `theme` holds all layouts.
  // Shortening is judged by the layouts as they were.
  return {
    isShortened: shortensTheme(master.record, layoutsBefore, to, policy),
    changes: changes.filter(({ beforeText, text: changed }) => beforeText !== changed),
    theme: resolvedTheme(parsed.master, new Map(Array.from(after, ([key, { layout }]) => [key, layout!]))),
  };
}
