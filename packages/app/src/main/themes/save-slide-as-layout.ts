/** "Save slide as layout": a new file in the theme, beside copies of the pictures that the slide shows. */
import { basename } from 'node:path';
import { FolderNames } from '@velmora/core/base/names/file-names';
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { slideIssues } from '@velmora/core/edits/themes/file-checks';
import { layoutFromSlide, type NewLayout } from '@velmora/core/edits/themes/layout-from-slide';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { freeDisplayName, layoutFileName, masterSchemeNames } from '@velmora/core/themes/names';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { SavedLayout, SaveSlideRequest } from '../../shared/contracts/layouts.ts';
import type { FileEdit } from '../runtime/editing-session/file-steps.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { layoutArrival } from './operations/layout-arrivals.ts';
import { ThemeFileNames } from './operations/layout-transfers.ts';
import { type FoundTheme, foundTheme, freeKey, presentationThemes } from './operations/theme-files.ts';
import { ThemeStep, turnedTexts } from './operations/theme-step.ts';

/**
 * Builds the layout twice from the same slide: once to learn which files it uses, and once more
 * with the names that those files get in the theme. The names, the checks and the files all belong
 * to one change of the theme files, so that it becomes a single step of the history.
 */
export async function saveSlideAsLayout(
  session: EditingSession,
  {
    slideId,
    name: wanted,
    isOutside = false,
  }: Pick<SaveSlideRequest, 'slideId' | 'name'> & Pick<FileEdit, 'isOutside'>,
): Promise<Omit<SavedLayout, 'sequence'> & { readonly step?: string }> {
  const { host } = session;
  // Filled inside the callback, because `changeThemeFiles` itself only hands back the step.
  let saved: Omit<SavedLayout, 'sequence'> | undefined;
  const step = await session.changeThemeFiles(async () => {
    const { root } = host.folder;
    const theme = foundTheme(await presentationThemes(root), host.core.document.theme);
    const presentation = host.core.document;
    const { resolved } = host.theme;
    const { key, name } = await newLayoutNames(theme, wanted);
    const made = (themeFile: NewLayout['themeFile']) =>
      layoutFromSlide(presentation, slideId, resolved, { key, name, themeFile });

    // This first pass is run only for the paths it asks for, and its layout is dropped. The set
    // keeps a picture that the slide shows twice from being placed twice.
    const named = new Set<string>();
    made((path) => {
      named.add(path);
      return path;
    });
    const files = await ThemeFileNames.of(theme.themeRoot);
    const inMedia = (path: string) => `${PRESENTATION_MEDIA_DIRECTORY}/${basename(path)}`;
    // Maps each path of the presentation to its place in the theme, which can differ from
    // `inMedia` where the name is already taken.
    const places = await files.place(root, [...named], inMedia);
    // A file that is missing here is missing there, too.
    const written = writeThemeLayout(made((path) => places.get(path) ?? inMedia(path)));
    // Comes before the step begins, so a refused layout adds nothing to the theme.
    refuseUnusable(written, key, theme);

    const transfer = { layouts: [{ key, name, text: written }], files: files.added };
    const { arriving, changes } = await layoutArrival(host, theme.themeKey, root, transfer);
    const { steps = [], initial = [] } = presentation.slides.find(({ id }) => id === slideId)!;
    // Tells the caller that the slide had animation: one step or one initial entry is enough.
    saved = { key, name, withoutAnimation: steps.length > 0 || initial.length > 0 };
    return {
      name: text.historySteps.saveSlideAsLayout,
      isOutside,
      files: await ThemeStep.begin(host, {
        theme: theme.name,
        conflict: text.presentationRuntime.theme.workspaceChanged,
        arriving,
        texts: turnedTexts(changes),
      }),
    };
  });
  // The step is left out, not set to undefined, when the change gave none.
  return { ...saved!, ...(step !== undefined && { step }) };
}

/** Authors tell layouts apart by their names, and slides by their files. */
async function newLayoutNames(
  { layouts, themeRoot }: FoundTheme,
  wanted: string,
): Promise<Pick<NewLayout, 'key' | 'name'>> {
  // The name is settled first, and the key is made from it. They are compared with different
  // things: the name with those of the layouts, the key with every payload file listed for the
  // theme, by the file name that it would lead to.
  const name = freeDisplayName(new FolderNames(layouts.map((layout) => layout.name)), wanted);
  const files = new FolderNames(await listThemePayloadFiles(themeRoot));
  return { key: freeKey(name, 'layout', { clashes: (key) => files.clashes(layoutFileName(key)) }), name };
}

/** A layout that shows with an error, in whatever scheme, would do so on every slide. */
function refuseUnusable(written: string, key: string, { master }: FoundTheme): void {
  // Reads the written text back, so that the check is of what the file will say and not of the
  // record it was made from.
  const layout = parseThemeLayout(written, key, layoutFileName(key));
  for (const scheme of masterSchemeNames(master)) {
    // The first issue in any scheme ends the saving. Its wording for authors is preferred, with
    // the plain message as a fallback.
    const [issue] = slideIssues(master, layout, scheme);
    if (issue) throw new AuthorError(issue.authorMessage ?? issue.message);
  }
}
