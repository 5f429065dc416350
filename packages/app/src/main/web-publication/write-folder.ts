/**
 * Writes a presentation as a folder from which it plays on the web. The folder is there when everything in it is, and not
 * before. It holds no fonts and no player: the service has both, and the record names them by their digests.
 */
import { randomBytes } from 'node:crypto';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import { setImmediate as othersTurn } from 'node:timers/promises';
import { compareText } from '@velmora/core/base/data/lists';
import { positiveFinite } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { presentationLocale } from '@velmora/core/words/fields/field-table';
import { sha256 } from '@velmora/storage/files/digests';
import { pathExists } from '@velmora/storage/files/file-identity';
import { renameDirectoryToNew } from '@velmora/storage/files/folder-moves';
import type { Scene3dMovieManifest } from '../../shared/scene3d-movies/manifest.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import {
  PUBLICATION_FORMAT,
  PUBLICATION_JSON_MAX_BYTES,
  PUBLICATION_MANIFEST,
  PUBLICATION_PAGE,
  type PublicationManifest,
  type PublicationPage,
  type PublishedFont,
  type PublishedSlide,
  publishedSlideId,
} from '../../shared/web-publication/page-record.ts';
import { playerTexts } from '../../shared/web-publication/player-texts.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import type { ExportDocument } from '../output/export-document.ts';
import { withoutParked } from '../output/parked-objects.ts';
import type { DocumentServices } from '../output/staged-document.ts';
import type { PublishedPieces } from '../scene3d-pieces/piece-cache.ts';
import { mediaLengths } from '../show/show-document.ts';
import { readPublicationPage } from './page-reader.ts';
import { playerDigests } from './player-files.ts';
import { isFilmed, movingSteps, type PublishedFilms, publishedLayer } from './publish-layer.ts';
import { publishedSection, sectionStyle } from './publish-markup.ts';
import { publishedMedia, publishedMotion } from './publish-playback.ts';
import { publishScene } from './publish-scene.ts';
import { PublishedFiles } from './published-files.ts';
import { PublishedNames } from './published-names.ts';
import { slideStills, stillScene } from './slide-stills.ts';

/**
 * The whole object also goes to slideStills, which takes the signal out and hands the rest on to
 * the hidden page.
 */
export interface PublicationOptions extends HiddenWork, Pick<DocumentServices, 'stills' | 'posters' | 'shownPictures'> {
  /** Where the player lies. */
  readonly resourcesFolder: string;
  /** Films of its 3D layers. Slides without theirs stand still. */
  readonly pieces?: PublishedPieces | undefined;
  /** False: the player doesn't say what the presentation was made with. */
  readonly branding?: boolean;
  /**
   * Looked at before each slide and once more before the finished folder is moved into place;
   * taking pictures and measuring lengths get it too.
   */
  readonly signal: AbortSignal;
}

/** @param canMeasure whether this computer can tell how long sounds and films are */
export function checkWebPublication(
  { width, height, embeddedFonts, slides, soundtrack }: ExportDocument,
  canMeasure: boolean,
): void {
  if (!positiveFinite(width) || !positiveFinite(height)) throw new Error('Invalid publication slide size');
  const { webPublication } = text;
  // The page names fonts by digest only, and publishedFonts accepts none outside
  // SERVED_FONT_FACES. Refusing embedded ones here gives the author a message of their own before
  // any work is done.
  if (embeddedFonts.length > 0) throw new AuthorError(webPublication.embeddedFonts(embeddedFonts));
  // A soundtrack counts, and so does any medium but a GIF: a deck with GIFs alone passes even
  // where lengths can't be measured.
  const plays = soundtrack !== undefined || slides.some(({ media = [] }) => media.some(({ kind }) => kind !== 'gif'));
  if (plays && !canMeasure) throw new AuthorError(webPublication.probeMissing);
}

/** @param destination mustn't be there yet */
export async function writeWebPublication(
  document: ExportDocument,
  destination: string,
  options: PublicationOptions,
): Promise<PublicationManifest> {
  const target = resolve(destination);
  await mkdir(dirname(target), { recursive: true });
  // Asked before any work, so that a taken destination costs no rendering.
  if (await pathExists(target)) throw new Error(`${target} already exists`);
  // Made beside the target, not in the system's temporary folder, so that the last step is a
  // rename within one parent folder and no half-written copy appears under the target's name.
  const folder = await mkdtemp(join(dirname(target), '.velmora-publication-'));
  try {
    // Random, 32 hex digits: writing the same presentation twice gives two different values,
    // though its files keep their digests.
    const generation = randomBytes(16).toString('hex');
    const { fileKey, fileRoot } = document;
    const { stills, posters, shownPictures, branding = true } = options;
    const files = new PublishedFiles({ fileKey, fileRoot, folder, stills, posters, shownPictures });
    const page = await publicationPage(document, files, options);
    // Must follow publicationPage: the list of files grows while slides ask for addresses, and the
    // getter returns a copy of that moment. The page is read back here with only those paths
    // known, so a page that can't be read fails before it is written.
    await readPublicationPage(page, new Set(files.files.map(({ path }) => path)));
    const written = Buffer.from(JSON.stringify(page));
    // Counts encoded bytes, not characters: "é" takes two. A page of exactly the limit passes.
    if (written.length > PUBLICATION_JSON_MAX_BYTES) throw new AuthorError(text.webPublication.tooLarge);
    await writeFile(join(folder, PUBLICATION_PAGE), written);
    const record = { path: PUBLICATION_PAGE, bytes: written.length, sha256: sha256(written), mime: 'application/json' };
    const manifest: PublicationManifest = {
      format: PUBLICATION_FORMAT,
      generation,
      branding,
      files: [...files.files, record].sort((a, b) => compareText(a.path, b.path)),
    };
    // The manifest comes last because it lists the page with its size and digest. It doesn't list
    // itself, as it can't hold its own digest.
    await writeFile(join(folder, PUBLICATION_MANIFEST), `${JSON.stringify(manifest, null, 2)}\n`);
    // The last moment at which stopping leaves nothing behind; after the rename the publication is
    // there.
    options.signal.throwIfAborted();
    await renameDirectoryToNew(folder, target);
    return manifest;
  } catch (error) {
    // With force, a folder that is already gone raises no second error in place of the first.
    await rm(folder, { recursive: true, force: true });
    throw error;
  }
}

/**
 * Takes the slides one after another, not at once: Names counts in the order of asking, so the
 * published names don't depend on which slide's files are copied first.
 */
async function publicationPage(
  document: ExportDocument,
  files: PublishedFiles,
  options: PublicationOptions,
): Promise<PublicationPage> {
  const { slides, width, height, soundtrack, selfPlaying, presentationName } = document;
  if (slides.length === 0) throw new AuthorError(text.webPublication.noVisibleSlides);
  // Knows all slides before the first is published, so that a link from slide 1 to slide 5 finds
  // its name.
  const names = new PublishedNames(slides.map(({ slideId }) => slideId));
  const { pieces } = options;
  const filmed = filmedLayers(pieces);
  // Covers filmed slides as well, since they carry their picture beside the film.
  const pictures = await slideStills(document, options);
  const films: PublishedFilms = {
    files: pieces?.files ?? new Map(),
    async publish(film) {
      const { path: url, bytes } = await files.film(film);
      return { url, bytes };
    },
    // Keys are the document's ids. A slide without a usable film gets no name here, even if it is
    // published.
    slideName: (id) => (filmed.has(id) ? names.slide(id) : undefined),
  };
  const published: PublishedSlide[] = [];
  const sections: string[] = [];
  for (const [index, given] of slides.entries()) {
    // Lets pending events of the main process run between slides, which also gives an abort the
    // chance to arrive before the next line looks for it.
    await othersTurn();
    options.signal.throwIfAborted();
    if (!given.animationScene) throw new Error(`The slide ${given.slideId} has no scene to publish`);
    const animationScene = withoutParked(given.animationScene, carriedSlides(slides, index));
    const slide = { ...given, animationScene };
    // Counts from 1 by position, as PublishedNames and scheduled do; the three must agree, or
    // links and schedule would point to other slides.
    const slideId = publishedSlideId(index + 1);
    const picture = pictures.get(slide.slideId);
    const manifest = filmed.get(slide.slideId);
    const still = picture && stillScene(animationScene, await files.add('still.png', picture), slideId);
    // A picture without a film replaces the scene, and its media are left out below. With a film,
    // the real scene is published and the picture goes along as still. Without a picture, the
    // scene is published as it is.
    const scene =
      still && !manifest
        ? still
        : await publishScene(animationScene, slideId, names, files.publish, manifest && movingSteps(manifest));
    published.push({
      motion: publishedMotion(slide),
      media: still && !manifest ? [] : await publishedMedia(slide, names, files.publish),
      animationScene: scene,
      ...(manifest && { scene3d: await publishedLayer(manifest, scene, films), ...(still && { still }) }),
    });
    sections.push(publishedSection(scene));
  }
  // Must come before publishedLengths, which keeps only lengths of addresses already published;
  // later, the soundtrack's would be missing from the schedule.
  const sources = await Promise.all((soundtrack?.sources ?? []).map(files.publish));
  return {
    format: PUBLICATION_FORMAT,
    locale: presentationLocale(document),
    title: presentationName,
    texts: playerTexts(),
    width,
    height,
    fonts: publishedFonts(document),
    css: sectionStyle(width, height),
    sections,
    slides: published,
    schedule: scheduleSlides(scheduled(published), await publishedLengths(document, files, options.signal)),
    ...(soundtrack && { soundtrack: { ...soundtrack, sources } }),
    ...(selfPlaying && { selfPlaying }),
    player: await playerDigests(options.resourcesFolder),
  };
}

/** Those beside the slide whose objects are carried over to it, or from it. */
function carriedSlides(slides: ExportDocument['slides'], index: number): readonly AnimationScene[] {
  // The slide with its neighbours, cut at the ends: index 0 gives slides 0 and 1, index 3 gives 2
  // to 4. One carry-over among them is enough.
  const near = slides.slice(Math.max(0, index - 1), index + 2);
  const isCarried = near.some(({ motion }) => motion?.transition?.type === 'carry-over');
  // The slide itself and neighbours without a scene become empty lists, which flatMap drops.
  return isCarried ? near.flatMap((slide) => (slide !== slides[index] && slide.animationScene) || []) : [];
}

/** By the ids of the slides. */
function filmedLayers(pieces: PublishedPieces | undefined): ReadonlyMap<string, Scene3dMovieManifest> {
  const layers = pieces?.manifests.filter((manifest) => manifest !== undefined) ?? [];
  // Were two manifests to name the same slide, the later would win.
  return new Map(
    layers.filter((manifest) => isFilmed(manifest, pieces!)).map((manifest) => [manifest.slide, manifest]),
  );
}

/**
 * Web videos stay in the slide's own media but take no part in the schedule.
 */
function scheduled(slides: readonly PublishedSlide[]) {
  return slides.map(({ motion, animationScene, media }, index) => ({
    slideId: publishedSlideId(index + 1),
    motion,
    animationScene,
    media: media.filter((medium) => medium.kind !== 'web-video'),
  }));
}

/** By the addresses in the publication, of what plays in it. */
async function publishedLengths(
  document: ExportDocument,
  files: PublishedFiles,
  signal: AbortSignal,
): Promise<ReadonlyMap<string, number>> {
  // Keyed by the document's addresses, while the schedule needs those of the publication.
  const lengths = await mediaLengths(document, signal);
  const known = Array.from(lengths, async ([address, seconds]) => {
    const published = await files.published(address);
    return published === undefined ? [] : [[published, seconds] as const];
  });
  // Flattens one level, so pairs stay whole: [[[a, 3]], []] becomes [[a, 3]]. Empty lists stand
  // for media nobody published, such as those of a slide shown as a picture.
  return new Map((await Promise.all(known)).flat());
}

/** The faces that the document's style loads. */
function publishedFonts({ page }: ExportDocument): readonly PublishedFont[] {
  // Each match ends at the first closing brace; a style without faces gives an empty list.
  const faces = page.style.match(/@font-face\s*\{[^}]*\}/gi) ?? [];
  return faces.map((rule) => {
    // Found by the digest inside the rule, not by family name, so the record describes the very
    // file the style loads.
    const served = SERVED_FONT_FACES.find(({ sha256: digest }) => rule.includes(digest));
    if (!served) throw new Error(`A rendered font face is not one the app ships: ${rule.slice(0, 80)}`);
    const { family, weight, style, sha256: digest } = served;
    return { family, weight, style, sha256: digest };
  });
}
