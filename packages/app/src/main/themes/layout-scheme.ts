/** The colours in which the slides of a layout begin. */
import { join } from 'node:path';
import { applyLayoutSetting } from '@velmora/core/edits/themes/settings';
import { text } from '@velmora/core/interface/text/current-text';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { layoutFileName } from '@velmora/core/themes/names';
import type { LayoutSchemeRequest } from '../../shared/contracts/layouts.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import {
  foundTheme,
  presentationThemes,
  readMasterFile,
  rewritten,
  themeFileText,
  themePath,
} from './operations/theme-files.ts';
import { ThemeStep, turnedTexts } from './operations/theme-step.ts';

export async function setLayoutScheme(
  session: EditingSession,
  { layout: key, scheme }: Pick<LayoutSchemeRequest, 'layout' | 'scheme'>,
): Promise<void> {
  const { host } = session;
  await session.changeThemeFiles(async () => {
    // The theme is looked up in the presentation's folder inside the callback, so the change
    // builds on the files as they are when it runs.
    const theme = foundTheme(await presentationThemes(host.folder.root), host.core.document.theme);
    const { themeKey, themeRoot } = theme;
    // The master goes along to applyLayoutSetting, as the setting is applied to a layout of this
    // theme and not to a file on its own.
    const { record: master } = await readMasterFile(theme);
    const beforeText = await themeFileText(join(themeRoot, layoutFileName(key)), themeRoot);
    // The old source is used twice: it is parsed for the record, and it is given to the writer, so
    // that the rest of the file keeps its form.
    const changed = rewritten(beforeText, (source) =>
      writeThemeLayout(
        applyLayoutSetting(parseThemeLayout(source, key), { type: 'setScheme', scheme }, master),
        source,
      ),
    );
    // The layout already begins in this scheme. Without files to change no step is returned, so
    // the history gets no entry that does nothing.
    if (changed === beforeText) return undefined;
    return {
      name: text.historySteps.changeProperty(text.layouts.pane.scheme.label),
      files: await ThemeStep.begin(host, {
        theme: theme.name,
        conflict: text.presentationRuntime.theme.workspaceChanged,
        texts: turnedTexts([{ path: themePath(themeKey, layoutFileName(key)), beforeText, text: changed }]),
      }),
    };
  });
}
