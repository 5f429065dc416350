/** The files of the presentation's theme, as other programs read and edit them. */
import type { ThemeFileQuote } from '@velmora/core/automation/methods/files';
import { applyThemeEdits, themeTexts } from '@velmora/core/edits/quoted/theme-edits';
import { text } from '@velmora/core/interface/text/current-text';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { readThemeFiles } from '../../themes/editing/edited-theme.ts';
import { themePath } from '../../themes/operations/theme-files.ts';
import { ThemeStep, turnedTexts } from '../../themes/operations/theme-step.ts';

export interface ThemeAnswer {
  readonly key: string;
  /** The texts of its master and of each layout, by the names of the files. */
  readonly files: Readonly<Record<string, string>>;
  /** Why a layout can't be used. */
  readonly unread?: Readonly<Record<string, string>>;
}

export async function readTheme({ host }: EditingSession): Promise<ThemeAnswer> {
  const { current } = host.theme;
  const files = await readThemeFiles(current);
  const unread = Array.from(files.layouts.values()).flatMap(({ key, unread: error }) =>
    error === undefined ? [] : [[`${key}.json`, errorMessage(error)]],
  );
  return {
    key: current.theme.master.themeKey,
    files: Object.fromEntries(themeTexts(files)),
    ...(unread.length > 0 && { unread: Object.fromEntries(unread) }),
  };
}

/** Changes the files of the theme, and with them everything that stands on them. Gives the step, when anything changed. */
export async function editTheme(
  session: EditingSession,
  edits: readonly ThemeFileQuote[],
  stepName: string,
): Promise<string | undefined> {
  const { host } = session;
  return session.changeThemeFiles(async () => {
    const { current } = host.theme;
    const files = await readThemeFiles(current);
    const before = themeTexts(files);
    const changed = applyThemeEdits(files, edits, host.core.document);
    if (changed.length === 0) return undefined;
    const { themeKey, name } = current.theme.master;
    const changes = changed.map(({ file, text: after }) => {
      return { path: themePath(themeKey, file), beforeText: before.get(file) ?? null, text: after };
    });
    return {
      name: stepName,
      isOutside: true,
      files: await ThemeStep.begin(host, {
        theme: name,
        conflict: text.presentationRuntime.theme.workspaceChanged,
        texts: turnedTexts(changes),
      }),
    };
  });
}
