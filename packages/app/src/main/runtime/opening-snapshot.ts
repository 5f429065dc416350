/**
 * What a window shows of a large presentation while the host still builds its document: the first slide as it is, and of
 * the others only that they are there. It is made from the two files cut down to that slide, and drawn like any other.
 *
 * It is an earlier publication of the very session that follows. So the window goes on with what its author has begun,
 * and the slide stays as it stands.
 */
import { lstat, readFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { inSlices } from '@velmora/core/base/resumable';
import { onlySlide } from '@velmora/core/edits/selection';
import { joinPairPages, type PairPart, splitPairPages } from '@velmora/core/presentation/file/pair-pages';
import { joinCompositeRender } from '@velmora/core/render/join';
import { hasManyPixels } from '@velmora/core/render/picture-copies';
import { RenderMemo } from '@velmora/core/render/render-memo';
import { type LaidOutPair, resolvedPair } from '@velmora/core/render/resolved-pair';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { DrawnSurface, RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { type PairTexts, readPresentationPair } from '../documents/pair-reader.ts';
import { identityNameAt } from '../documents/folder-following.ts';
import { blockingIssues } from '../documents/open-refusals.ts';
import { type HostTheme, resolveThemeFromFiles } from '../documents/theme-workspace.ts';
import type { LargePicture } from '../media/shown-pictures.ts';
import { editorFileAddressing } from '../output/file-addresses.ts';
import { drawProjection } from './build/draw-projection.ts';
import { DRAWING } from './build/pipeline.ts';
import { selectedTheme } from './editing-session/laid-out-document.ts';
import { revisionOf } from './editing-session/revisions.ts';
import { PRESENTATION_SHOWN, type SessionNames } from './presentation-runtime.ts';
import { themeFacts } from './theme-facts.ts';

/** In bytes. Smaller presentations are open before anybody could see a difference. */
const LARGE = 250_000;

/** Nothing for small presentations, and for those whose first slide can't be drawn: opening them tells why. */
export async function openingSnapshot(
  root: string,
  { sessionId, fileKey }: SessionNames,
  bundledFontsRoot: string,
): Promise<RuntimeSnapshot | undefined> {
  // Stays undefined for a small pair, and `reading` with it, so the check below covers that case
  // together with files that give no record.
  const texts = await largePair(root);
  const reading = texts && (await readPresentationPair(root, cutToFirstSlide(texts)));
  if (!reading?.record || blockingIssues(reading).length > 0) return undefined;
  const { record } = reading;
  const theme = await resolveThemeFromFiles(root, record.theme);
  // Resolves all slides, the emptied ones too, because the window gets the whole list in
  // `document.presentation`. Only the drawing is limited to the first.
  const pair = await inSlices(resolvedPair({ root, record, issues: [] }, selectedTheme(theme.theme)));
  const presentation = pair.presentation!;
  const early = await drawnFirst({ ...pair, presentation }, theme, { fileKey, bundledFontsRoot });
  const folder = identityNameAt(root);
  // The selection below takes `slides[0]` without a check. It relies on this return, as
  // `drawnFirst` gives nothing when no slide was drawn.
  if (!early || folder === undefined) return undefined;

  // The document and its pending render carry this same revision, so the early drawing belongs to
  // the document that is sent with it.
  const revision = revisionOf(0, sessionId);
  const history = { canUndo: false, canRedo: false };
  const { master, layouts } = themeFacts(theme, 1);
  return {
    sessionId,
    sequence: 0,
    shown: PRESENTATION_SHOWN,
    document: {
      sessionId,
      revision,
      ordinal: 0,
      theme: theme.revision,
      name: basename(root) || root,
      root,
      folder,
      persistence: { status: 'saved', localChanges: false },
      history,
      selection: onlySlide(presentation.slides[0]!.id),
      presentation,
      issues: [],
    },
    drawing: DRAWING,
    render: { status: 'pending', revision, drawing: DRAWING, early },
    master,
    layouts,
    themeEditable: false,
    history,
  };
}

/**
 * Gives the texts of both files, or nothing when the pair is small or either path isn't a regular
 * file. A missing file rejects, and `openingSnapshot` passes that on to its caller.
 */
async function largePair(root: string): Promise<PairTexts | undefined> {
  const [jsonPath, markdownPath] = [join(root, PRESENTATION_FILE), join(root, PRESENTATION_MARKDOWN_FILE)];
  // `lstat` doesn't follow symbolic links, so a linked file fails the `isFile` check below. Sizes
  // come first so that a small pair is never read here.
  const [json, markdown] = await Promise.all([lstat(jsonPath), lstat(markdownPath)]);
  // The two sizes count together: 200,000 and 50,000 bytes make exactly 250,000 and go on, one
  // byte less returns nothing.
  if (!json.isFile() || !markdown.isFile() || json.size + markdown.size < LARGE) return undefined;
  const [jsonText, markdownText] = await Promise.all([readFile(jsonPath, 'utf8'), readFile(markdownPath, 'utf8')]);
  return { jsonPath, markdownPath, jsonText, markdownText };
}

/**
 * Keeps every page under its id and in its order, so the window has the full number of slides.
 * Without any pages `first` is undefined and the result has none either.
 */
function cutToFirstSlide({ jsonPath, markdownPath, ...texts }: PairTexts): PairTexts {
  const { deck, pages } = splitPairPages(texts);
  const [first] = pages.keys();
  const cut = Array.from(pages, ([id, page]) => [id, id === first ? page : withoutContent(page)] as const);
  return { jsonPath, markdownPath, ...joinPairPages({ deck, pages: new Map(cut) }) };
}

/**
 * Leaves a slide its layout, scheme and skipped mark. `JSON.stringify` drops undefined values, so
 * `{"layout":"a","objects":[]}` becomes `{"layout":"a"}`, and an empty text or JSON that isn't a
 * plain record becomes `{}`. Text that isn't JSON throws, which rejects the whole opening
 * snapshot.
 */
function withoutContent({ velc }: PairPart): PairPart {
  const slide: unknown = velc === '' ? undefined : JSON.parse(velc);
  const { layout, scheme, skipped } = isPlainRecord(slide) ? slide : {};
  return { md: '', velc: JSON.stringify({ layout, scheme, skipped }) };
}

async function drawnFirst(
  pair: LaidOutPair,
  { found: theme, revision: themeRevision }: HostTheme,
  { fileKey, bundledFontsRoot }: { readonly fileKey: string; readonly bundledFontsRoot: string },
): Promise<DrawnSurface | undefined> {
  // Shared by the join and the projection below, so that both work with one memo.
  const memo = new RenderMemo();
  // `slice` gives an empty list for a presentation without slides, where an index would give
  // undefined. That case ends at the check of `join.slides` below.
  const first = { ...pair.presentation, slides: pair.presentation.slides.slice(0, 1) };
  const options = { theme, bundledFontsRoot, memo };
  const join = await joinCompositeRender({ ...pair, issues: [], presentation: first }, '', renderFiles, options);
  if (join.status === 'refused' || join.slides.length === 0) return undefined;
  const { master, sourceRevision: masterRevision } = join.selectedMaster;
  const copy = ({ size }: LargePicture) => (hasManyPixels(size) ? undefined : null); // whoever makes them comes later
  const addressing = editorFileAddressing(fileKey, { copy });
  const projection = await drawProjection(join, { addressing, memo, isEarly: true });
  // Ordinal 0 and the theme's revision are the values that the snapshot's document carries as
  // well. Change them in both places together.
  return { ordinal: 0, masterRevision, masterStamp: 1, themeRevision, master, projection };
}
