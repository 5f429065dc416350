/**
 * A theme of the application that its author has changed is a theme of its own, and gets an id of its own before others get
 * it. The presentation takes the same one, and so still has the theme that it has handed on.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { idOfChangedTheme, isShippedThemeId } from '@velmora/core/themes/own-ids';
import { languageOfCopy, packagedDigests, withThemeIdentity } from '@velmora/storage/themes/theme-ids';
import type { TableOf } from '@velmora/storage/themes/translations';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { type FoundTheme, foundTheme, presentationThemes, themeFileText, themePath } from './operations/theme-files.ts';
import { ThemeStep, turnedTexts } from './operations/theme-step.ts';

interface OfferedTheme {
  readonly theme: { readonly themeId: string };
  readonly themeRoot: string;
  /** Only those of the application have words in other languages. */
  readonly table?: TableOf;
}

export interface OwnIdServices {
  readonly catalogue: { readonly offered: () => Promise<readonly OfferedTheme[]> };
}

/** Nothing for a theme that keeps its id. */
export async function idOfItsOwn(
  { master: { id }, themeRoot }: Pick<FoundTheme, 'master' | 'themeRoot'>,
  catalogue: OwnIdServices['catalogue'],
  scratch: string,
): Promise<string | undefined> {
  if (!isShippedThemeId(id)) return undefined;
  const source = (await catalogue.offered()).find(({ table, theme }) => table !== undefined && theme.themeId === id);
  if (source && (await languageOfCopy(themeRoot, source, scratch)) !== undefined) return undefined;
  return idOfChangedTheme(await packagedDigests(themeRoot));
}

/**
 * Others have the theme already, so nothing fails any more. While somebody else has the presentation open, nobody changes its
 * theme: it then takes the id that it gets the next time.
 *
 * @param name what the author did, for Undo
 */
export async function takeId(session: EditingSession, themeKey: string, id: string, name: string): Promise<void> {
  if (session.themeRefusal !== undefined) return;
  await writeId(session, themeKey, id, name).catch(reportUnexpectedError);
}

async function writeId(session: EditingSession, themeKey: string, id: string, name: string): Promise<void> {
  const { host } = session;
  await session.changeThemeFiles(async () => {
    const theme = foundTheme(await presentationThemes(host.folder.root), themeKey);
    const before = await themeFileText(theme.path, theme.themeRoot);
    const change = { path: themePath(themeKey), beforeText: before, text: withThemeIdentity(before, themeKey, { id }) };
    const conflict = text.presentationRuntime.theme.workspaceChanged;
    return { name, files: await ThemeStep.begin(host, { theme: theme.name, conflict, texts: turnedTexts([change]) }) };
  });
}
