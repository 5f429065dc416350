/** A picture of the theme itself can be another one in each colour scheme: a white logo on dark slides. */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { isUnnamedScheme, schemeName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { fileForScheme } from '@velmora/core/themes/file-uses';
import { masterSchemeNames } from '@velmora/core/themes/names';
import type { ThemeMaster } from '@velmora/core/themes/records';
import { selectedScheme } from '@velmora/core/themes/schemes';
import { InspectorTitle } from '../../../kit/controls/section.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { takeBackImports } from '../../commands/media-files.ts';
import { bringingIn } from '../../commands/place-media.ts';
import { mediaBridge, runtimeNow, useRuntimeData } from '../../state/editor-page.ts';
import { isThemeShown, shownLayoutOf, shownTheme, submitThemeEdit } from '../../state/theme-editing.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { useShownFile } from './shown-file.ts';

/**
 * An empty file means that none was found for the scheme.
 */
export interface SchemeArtwork {
  readonly scheme: string;
  readonly file: string;
}

/** For one picture or video of the page of a theme that is edited. Placeholders show what slides put there. */
export function ObjectArtworkRows() {
  const { id } = useShownFile();
  const artwork = useRuntimeData((state): readonly SchemeArtwork[] => {
    const master = state.snapshot?.master;
    // An empty list makes the rows below render nothing, so on a slide this component leaves no
    // trace.
    if (!master || !isThemeShown(state)) return [];
    // No layout means that the page of the master itself is shown.
    const layout = shownLayoutOf(state);
    const scene = layout === null ? master.document.scene : master.layouts.get(layout)?.scene;
    // Entries that are not the page's own, placeholders and entries without a file have no artwork
    // to choose.
    const entry = ownEntry(scene?.objects, id);
    if (entry?.type !== 'own' || entry.placeholder || entry.file === undefined) return [];
    return schemeArtwork(master.document, entry.file);
  });
  return <SchemeArtworkRows artwork={artwork} onChoose={(scheme) => void chooseArtwork(id, scheme)} />;
}

/** The file that each scheme shows. */
export function schemeArtwork(
  master: ThemeMaster,
  file: Parameters<typeof fileForScheme>[0],
): readonly SchemeArtwork[] {
  return masterSchemeNames(master).map((scheme) => {
    // A scheme that is not found, or that names no appearance, is treated as light.
    const { appearance = 'light' } = selectedScheme(master, scheme) ?? {};
    // A scheme without a file keeps its row, with an empty name, so that a picture can still be
    // chosen for it.
    return { scheme, file: fileForScheme(file, scheme, appearance) ?? '' };
  });
}

interface SchemeArtworkRowsProps {
  readonly artwork: readonly SchemeArtwork[];
  readonly onChoose: (scheme: string) => void;
}

/**
 * Draws one row for each scheme and leaves the choosing to its caller. Each button has the same
 * visible label, so the name of the scheme goes into the spoken one.
 */
export function SchemeArtworkRows({ artwork, onChoose }: SchemeArtworkRowsProps) {
  const { label, info, choose, chooseFor } = text.inspector.media.artwork;
  // Schemes are counted here, not different files. Two schemes that share one logo still get two
  // rows, which is how the second comes to have its own.
  if (artwork.length < 2) return null;
  return (
    <RowGroup>
      <div data-info-title={label} data-info={info}>
        <InspectorTitle sub>{label}</InspectorTitle>
      </div>
      {artwork.map(({ scheme, file }) => (
        <div key={scheme} className="scene-property-row scene-scheme-file">
          <span data-info-title={file}>
            <b className={isUnnamedScheme(scheme) ? 'author-words' : undefined}>{schemeName(scheme)}</b>{' '}
            {file.split('/').at(-1)}
          </span>
          <TextButton
            label={choose}
            ariaLabel={chooseFor(schemeName(scheme))}
            title={label}
            info={info}
            onPress={() => onChoose(scheme)}
          />
        </div>
      ))}
    </RowGroup>
  );
}

/** Asks for a picture. It comes to the page for which the author was asked, if that is still shown. */
async function chooseArtwork(objectId: string, scheme: string): Promise<void> {
  const { snapshot } = runtimeNow();
  // Open edits must be finished first. If that is refused, the author is not asked for a file.
  if (!snapshot || !editorSessions.prepareForChange()) return;
  const { sessionId } = snapshot;
  // Remembered before the wait, because another page can be shown while the author is choosing.
  const target = shownTheme();
  await bringingIn(async () => {
    const picked = await mediaBridge().pickMediaFile({ sessionId, mediaType: 'visual' });
    if (!picked) return;
    // Both must still hold after the wait: the same session, and the same page by content. If
    // either has changed, the picture is put nowhere. With a dark scheme picked on one layout,
    // say, it does not land on another.
    if (runtimeNow().snapshot?.sessionId === sessionId && sameData(target, shownTheme())) {
      // The edit names its target outright, so it does not depend on what is shown by the time it
      // is carried out.
      await submitThemeEdit({ type: 'setSchemeFile', objectId, scheme, file: picked.file }, { target });
    }
    // Reached in either case, whether the edit was submitted or not, and with the session in which
    // the file was picked, not the current one. It waits for the edit first, so that a file now in
    // use can be told from one that is not.
    await takeBackImports([picked], sessionId);
  });
}
