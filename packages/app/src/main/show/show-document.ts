/** What a show plays: the presentation as it stands now, with films where the author keeps them. */
import { join } from 'node:path';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import type { Page } from '@velmora/shell/desktop-shell';
import type { ShowDeck, ShowPageSettings } from '../../shared/contracts/show-page.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import { SCREEN } from '../media/shown-pictures.ts';
import { mediaLength } from '../media-tools/media-length.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { despiteChanges } from '../output/files-changed.ts';
import { openPresentation } from '../output/open-presentations.ts';
import { showAddressing } from '../output/show-addressing.ts';
import { type DocumentServices, exportDocumentOf, type JoinedPresentation } from '../output/staged-document.ts';
import { slidePictureAddress, spaceStillsAddress } from '../serving/held-folders.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { StartedPieces } from '../scene3d-pieces/piece-cache.ts';
import type { ShowRenderingSheet } from './rendering-sheet.ts';

export async function showDocumentOf(
  owner: Page,
  runtime: PresentationRuntime,
  services: DocumentServices,
  sheet: Pick<ShowRenderingSheet, 'progress'>,
  signal: AbortSignal,
): Promise<ExportDocument> {
  sheet.progress(0, 1);
  return despiteChanges(async () => {
    const presentation = await openPresentation(owner, runtime, services, signal).catch((error: unknown) =>
      leftPresentation(runtime, error),
    );
    const author = { key: runtime.fileKey, root: runtime.root };
    const counted = { ...services, ...(services.stills && { stills: countedStills(services.stills, sheet) }) };
    const staging = { addressing: showAddressing(author), across: SCREEN, signal };
    const document = await exportDocumentOf(presentation, counted, { state: 'authored' }, staging);
    lastShown.set(runtime, presentation);
    return document;
  });
}

/** What a show had all pictures of. Their copies stay for as long as the window. */
const lastShown = new WeakMap<PresentationRuntime, JoinedPresentation>();

/** A stick that was pulled out between two shows doesn't stop the second one: it plays what the first one did. */
async function leftPresentation(runtime: PresentationRuntime, error: unknown): Promise<JoinedPresentation> {
  const last = lastShown.get(runtime);
  if (!last || (await runtime.session.host.folder.availableRoot()) !== null) throw error;
  return { ...last, isLeft: true };
}

/** The document itself counts as one more. */
function countedStills(stills: NonNullable<DocumentServices['stills']>, sheet: Pick<ShowRenderingSheet, 'progress'>) {
  let [asked, settled] = [0, 0];
  const told = () => sheet.progress(settled, asked + 1);
  return {
    get: async (...words: Parameters<typeof stills.get>) => {
      asked += 1;
      told();
      try {
        return await stills.get(...words);
      } finally {
        settled += 1;
        told();
      }
    },
    read: (name: string) => stills.read(name),
  };
}

/** The deck without what only one of its pages is told. */
export type SharedDeck = Omit<ShowDeck, 'settings'> & { readonly settings: Omit<ShowPageSettings, 'role'> };

/**
 * @param fileKey of the presentation, whose window keeps small pictures of the slides
 * @param films what its 3D layers play, as far as there are any
 */
export async function showDeckOf(
  document: ExportDocument,
  fileKey: string,
  signal: AbortSignal,
  films?: Pick<StartedPieces, 'manifests' | 'news'>,
): Promise<SharedDeck> {
  const { width, height, locale, countdown, soundtrack, page, slides } = document;
  const lengths = document.selfPlaying ? await mediaLengths(document, signal) : undefined;
  return {
    settings: {
      width,
      height,
      ...(locale && { locale }),
      ...(countdown !== undefined && { countdown }),
      ...(soundtrack && { soundtrack }),
    },
    style: page.style,
    slides: slides.map(({ slideId, heading, notes, motion, animationScene, media, webVideos }, place) => ({
      slideId,
      heading,
      notes,
      picture: slidePictureAddress(fileKey, slideId),
      ...(motion?.transition && { motion: { transition: motion.transition } }),
      ...(animationScene && { animationScene }),
      ...(films?.manifests[place] && { movies: films.manifests[place] }),
      ...(media && { media }),
      ...(webVideos && { webVideos }),
    })),
    schedule: scheduleSlides(slides, lengths),
    ...(films && { pieces: films.news, spaces: spaceStillsAddress(fileKey) }),
  };
}

/** By their addresses. A show that plays itself waits for its sounds. */
export async function mediaLengths(
  document: ExportDocument,
  signal: AbortSignal,
): Promise<ReadonlyMap<string, number>> {
  const roots = new Map(documentFileRoots(document).map(({ key, root }) => [key, root]));
  const played = document.slides.flatMap(({ media = [] }) => media.filter(({ kind }) => kind !== 'gif'));
  const sources = [...new Set(played.map(({ src }) => src))];
  const known = await Promise.all(
    sources.map(async (source) => {
      const place = parseSchemeUrl(source, ['vq-file']);
      const root = place && roots.get(place.key);
      const seconds = root === undefined ? null : await mediaLength(join(root, place!.path), signal);
      return seconds === null ? [] : [[source, seconds] as const];
    }),
  );
  return new Map(known.flat());
}
