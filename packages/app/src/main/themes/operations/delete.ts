/** A theme that nobody uses any more goes, and comes back when that is undone. */
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { versionsUses } from '../../media/unused-media.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { presentationThemes } from './theme-files.ts';
import { ThemeStep } from './theme-step.ts';

/** @returns the name that the theme had */
export async function deleteTheme(session: EditingSession, themeKey: string): Promise<string> {
  const { host } = session;
  let name = '';
  await session.changeThemeFiles(async () => {
    // The themes are looked up inside the change, so the checks below and the step that takes the
    // folder away belong to the same run.
    const { themes } = await presentationThemes(host.folder.root);
    const theme = themes.find((each) => each.themeKey === themeKey);
    if (!theme) throw new AuthorError(text.presentationRuntime.theme.selectedGone);
    ({ name } = theme);
    const { inUse, inVersion, versionsUnreadable } = text.themeMessages;
    if (host.core.document.theme === themeKey) throw new AuthorError(inUse(name));
    // A theme can be unused now and still be needed by a version. The order of the two checks
    // matters: a use that was found is reported with its versions even if others couldn't be read,
    // and an empty list counts as unused only when `complete` is true.
    const { themes: used, complete } = await versionsUses(host);
    const versions = used.get(themeKey) ?? [];
    if (versions.length > 0) throw new AuthorError(inVersion(name, versions));
    if (!complete) throw new AuthorError(versionsUnreadable);

    // The whole folder leaves as one entry, so no texts are listed for its files.
    const step = await ThemeStep.begin(host, {
      theme: name,
      conflict: text.presentationRuntime.theme.workspaceChanged,
      leaving: [`${THEMES_FOLDER}/${themeKey}`],
    });
    return { name: text.historySteps.deleteTheme, files: step };
  });
  return name;
}
