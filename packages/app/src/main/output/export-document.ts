/**
 * The record that every output is made from: the chosen slides as one page, and what writers need to know of each. On
 * paper the slides stand as their last click leaves them. What plays gets them as their author left them, with their
 * animation and media.
 */
import { basename, dirname } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { slideShowAnimation, type ShowAnimation } from '@velmora/core/animation/show-animation';
import { preparedResourceKey, renderFileReference } from '@velmora/core/base/names/resource-keys';
import type { Issue } from '@velmora/core/issues/issue';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { SelfPlaying, Soundtrack } from '@velmora/core/presentation/file/records';
import { animationSceneOf, type AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResourceRecord } from '@velmora/core/render/files';
import { type CompositeRender, joinCompositeRender, type RenderableJoin } from '@velmora/core/render/join';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { timedRigs } from '@velmora/core/render/slide-rigs';
import { renderSlideSections, type DrawnDeck } from '@velmora/core/render/slide-sections';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import { movieFrameOf } from '@velmora/core/scene/movie-frame';
import { plainWordsOf, slideTitle } from '@velmora/core/scene/words/plain-text';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { createPresentationStore } from '@velmora/storage/store/store';
import type { Movie, VideoStills } from '../media/movie-stills/video-stills.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import type { ScratchFolders } from '../run-folders.ts';
import { measuredJoin } from '../runtime/text-sizes/measure-join.ts';
import { MeasuredTextSizes } from '../runtime/text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../runtime/text-sizes/measuring-page.ts';
import type { HeldFolders } from '../serving/held-folders.ts';
import { type KnownStill, movieOf, outputFileAddressing, stagedPath } from './file-addresses.ts';
import { notesPlainText } from './notes-text.ts';
import { OutputStore } from './output-store.ts';
import { addressOf, slideMediaList, withHiddenStarts, type OutputFiles, type SlideMedia } from './slide-media.ts';
import { stageOutputFiles } from './stage-files.ts';

export interface ExportDocument {
  readonly root: string;
  readonly presentationName: string;
  /** What a page must be granted to see the files, and the folder behind it. */
  readonly fileKey: string;
  readonly fileRoot: string;
  readonly width: number;
  readonly height: number;
  readonly page: { readonly style: string; readonly body: string };
  /** In the order of the sections. */
  readonly slides: readonly ExportSlide[];
  /** Of documents that play, as are the settings after it. */
  readonly soundtrack?: ExportSoundtrack;
  readonly selfPlaying?: SelfPlaying;
  readonly countdown?: number;
  /** Removes what was made for the document. Whoever works with it calls this once, also when the work fails. */
  readonly cleanup: () => Promise<void>;
}

export interface ExportSlide {
  readonly slideId: string;
  /** Its number in the presentation, skipped slides counted. */
  readonly index: number;

  // Where it plays
  /** What titles it, on one line; empty without a title. */
  readonly heading?: string;
  /** The lines of the speaker notes, without empty ones. */
  readonly notes?: readonly string[];
  readonly motion?: Pick<ShowAnimation, 'transition' | 'automaticTransition'>;
  readonly animationScene?: AnimationScene;
  readonly media?: readonly SlideMedia[];
}

export interface ExportSoundtrack extends Pick<Soundtrack, 'fadeIn' | 'fadeOut'> {
  /** The addresses of its files. */
  readonly sources: readonly string[];
  readonly loop: boolean;
  readonly volume: number;
}

/** What the presentation calls the slides at these places of the document. */
export const numbersAt = ({ slides }: Pick<ExportDocument, 'slides'>, places: readonly number[]): readonly number[] =>
  places.map((place) => slides[place]!.index);

export interface ExportChoice {
  /** How the last click leaves the slides, unless told otherwise: authored slides can play. */
  readonly state?: 'authored' | 'final';
  /** By number, both ends included. */
  readonly slides?: { readonly first: number; readonly last: number };
  readonly slideIds?: ReadonlySet<string>;
  readonly includeSkipped?: boolean;
}

export type DocumentPage = Omit<ExportDocument, 'root' | 'presentationName' | 'fileKey' | 'fileRoot' | 'cleanup'>;

export async function buildExportDocument(
  join: RenderableJoin,
  addressing: FileAddressing,
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<DocumentPage> {
  const { includeSkipped = false, state = 'final' } = choice;
  const all = join.pair.presentation?.slides ?? [];
  const numbers = new Map(all.map(({ id }, index) => [id, index + 1]));
  const slideIds = choice.slides ? slidesInRange(all, choice.slides, includeSkipped) : choice.slideIds;
  const deck = drawnDeck(join, addressing, renderFiles);
  const { css, html, sections } = await renderSlideSections(deck, {
    surface: 'static',
    state,
    includeSkipped,
    ...(slideIds && { slideIds }),
    ...(signal && { signal }),
  });
  if (sections.length === 0) throw new AuthorError(text.export.nothingToExport);
  const slides = sections.map(({ slideId }) => ({ slideId, index: numbers.get(slideId)! }));
  const page = { ...deck.size, page: { style: css, body: html }, slides };
  return state === 'final' ? page : { ...page, ...(await playedParts(join, deck, addressing, slides)) };
}

function slidesInRange(
  slides: readonly { readonly id: string; readonly skipped: boolean }[],
  { first, last }: NonNullable<ExportChoice['slides']>,
  includeSkipped: boolean,
): ReadonlySet<string> {
  const chosen = slides.slice(Math.max(0, first - 1), Math.max(0, last));
  if (chosen.length === 0) throw new AuthorError(text.export.noSlide(first, last));
  if (!includeSkipped && chosen.every(({ skipped }) => skipped)) {
    throw new AuthorError(text.export.allSkipped(first, Math.min(last, slides.length)));
  }
  return new Set(chosen.map(({ id }) => id));
}

// What plays

async function playedParts(
  { pair, slides: joined, selectedMaster: { master }, dependencies }: RenderableJoin,
  { resources }: DrawnDeck,
  addressing: FileAddressing,
  slides: readonly ExportSlide[],
): Promise<Pick<ExportDocument, 'slides' | 'soundtrack' | 'selfPlaying' | 'countdown'>> {
  const presentation = pair.record!;
  const files = { records: new Map(dependencies.records.map((record) => [record.key, record])), addressing };
  const deck = deckContext(presentation);
  const byId = new Map(joined.map((slide) => [slide.slideId, slide]));
  const reachable = new Set(slides.map(({ slideId }) => slideId));
  const played = slides.map(async (entry): Promise<ExportSlide> => {
    const { slide, scene, actions, models } = byId.get(entry.slideId)!;
    const linked = new Set(slide.slideLinks.map(({ slideId }) => slideId));
    const animationScene = await animationSceneOf({ deck, master }, slide, scene, resources, {
      links: { slideIds: [...linked].filter((slideId) => reachable.has(slideId)) },
      forShow: true,
      actions,
      ...(models && { rigs: timedRigs(models) }),
    });
    const media = slideMediaList(scene, files);
    const fields = animationScene?.context.fields ?? {};
    const { transition, automaticTransition } = slideShowAnimation(slide, actions);
    return {
      ...entry,
      heading: plainWordsOf(slideTitle(slide, fields)?.text ?? '', fields),
      notes: notesPlainText(slide.notes ?? '', fields)
        .text.split('\n')
        .filter((line) => line.trim() !== ''),
      ...(transition && { motion: { transition, ...(automaticTransition && { automaticTransition }) } }),
      ...(animationScene && { animationScene }),
      ...(media.length > 0 && { media: animationScene ? withHiddenStarts(media, animationScene) : media }),
    };
  });
  const { selfPlaying, countdown } = presentation;
  const soundtrack = presentation.soundtrack && playedSoundtrack(presentation.soundtrack, files);
  return {
    slides: await Promise.all(played),
    ...(soundtrack && { soundtrack }),
    ...(selfPlaying && { selfPlaying }),
    ...(countdown !== undefined && { countdown }),
  };
}

function playedSoundtrack(soundtrack: Soundtrack, files: OutputFiles): ExportSoundtrack | undefined {
  const { loop = false, volume = 1, fadeIn, fadeOut } = soundtrack;
  const sources = soundtrack.files.flatMap(
    (file) => addressOf(renderFileReference('presentation', file), 'audio', files) ?? [],
  );
  if (sources.length === 0) return undefined;
  return { sources, loop, volume, ...(fadeIn && { fadeIn }), ...(fadeOut && { fadeOut }) };
}

// With the files

export interface DocumentServices {
  readonly heldFolders: HeldFolders;
  readonly scratch: ScratchFolders;
  readonly measuringPage: Pick<MeasuringPage, 'measure'>;
  readonly stills?: Pick<VideoStills, 'get'>;
  readonly posters?: Pick<WebVideoPosters, 'get'>;
  /** Where several documents keep their files together. */
  readonly store?: OutputStore;
}

/** The presentation can't go out: a slide of it isn't what its author made. */
export class StaticExportRefusedError extends AuthorError {
  readonly issues: readonly Issue[];

  constructor(issues: readonly Issue[]) {
    const first = issues.find(({ severity }) => severity === 'error') ?? issues[0];
    super(first?.message ?? text.export.nothingToExport);
    this.issues = issues;
  }
}

/** Needs no open window: the presentation is read from its folder. */
export async function exportDocumentFromFolder(
  folder: string,
  services: DocumentServices & { readonly bundledFontsRoot: string },
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<ExportDocument> {
  const { bundledFontsRoot } = services;
  const { jsonPath, markdownPath, json, markdown, token } = await createPresentationStore().read(folder);
  const root = dirname(jsonPath);
  const texts = { jsonText: json.text, markdownText: markdown.text };
  const pair = readCompositePresentation({ root, jsonPath, markdownPath, ...texts });
  const joined = await joinCompositeRender(pair, token, renderFiles, { bundledFontsRoot, signal });
  return exportDocumentOf({ joined, root, presentationName: basename(root) }, services, choice, signal);
}

export interface JoinedPresentation {
  readonly joined: CompositeRender;
  readonly root: string;
  readonly presentationName: string;
  /** Sizes of texts that are known already. */
  readonly textSizes?: MeasuredTextSizes;
}

/** Copies the files that the slides show, so the document stays as it is whatever is edited meanwhile. */
export async function exportDocumentOf(
  { joined, root, presentationName, textSizes = new MeasuredTextSizes() }: JoinedPresentation,
  services: DocumentServices,
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<ExportDocument> {
  if (joined.status === 'refused' || !joined.readiness.staticExportAllowed) {
    throw new StaticExportRefusedError(joined.readiness.issues);
  }

  const { measuringPage, stills, posters } = services;
  const store = services.store ?? (await OutputStore.open(services));
  const { key: fileKey, folder: fileRoot } = store;
  const hold = store.hold();
  try {
    const addressing = outputFileAddressing(fileKey, {
      still: stills && (await finishedStills(joined, stills)),
      poster: posters && (await keptPosters(joined, posters)),
    });
    const measuring = { page: measuringPage, sizes: textSizes, addressing, files: renderFiles, signal };
    const join = await measuredJoin(joined, measuring);
    const page = await buildExportDocument(join, addressing, choice, signal);
    const shown = stagedNames(page, fileKey);
    const isShown = (record: ResourceRecord) => shown.has(dirname(stagedPath(record)));
    await stageOutputFiles(join.dependencies, { files: renderFiles, folder: fileRoot, hold, isShown, signal });
    return { root, presentationName, fileKey, fileRoot, ...page, cleanup: hold.release };
  } catch (error) {
    await hold.release();
    throw error;
  }
}

/** The folders of the copies that the document names, in its markup or for what plays. */
function stagedNames({ page, slides, soundtrack }: DocumentPage, fileKey: string): ReadonlySet<string> {
  const played = slides.map(({ media, animationScene }) => [media, animationScene?.resources.records]);
  const texts = [page.body, JSON.stringify([played, soundtrack])];
  return new Set(texts.flatMap((each) => each.match(new RegExp(`(?<=vq-file/${fileKey}/)\\w+`, 'g')) ?? []));
}

/** An output shows every movie as it stands before it plays, so it waits for the pictures. */
async function finishedStills(
  { slides, dependencies: { records } }: RenderableJoin,
  stills: Pick<VideoStills, 'get'>,
): Promise<KnownStill> {
  const movies = new Map(records.map((record) => [record.key, record]));
  const keyOf = ({ fingerprint }: Movie, time: number) => `${time} ${fingerprint}`;
  const frames = slides.flatMap(({ scene }) => scene.nodes.flatMap((node) => movieFrameOf(node) ?? []));
  const made = frames.map(async ({ target, time }) => {
    const record = movies.get(preparedResourceKey(target, 'video'));
    const movie = record?.status === 'available' ? movieOf(record) : undefined;
    return movie ? [[keyOf(movie, time), await stills.get(movie, time)] as const] : [];
  });
  const known = new Map((await Promise.all(made)).flat());
  return (movie, time) => known.get(keyOf(movie, time));
}

async function keptPosters({ slides }: RenderableJoin, posters: Pick<WebVideoPosters, 'get'>) {
  const nodes = slides.flatMap(({ scene }) => scene.nodes);
  const urls = new Set(nodes.flatMap((node) => (node.type === 'web-video' ? [node.url] : [])));
  const kept = new Map(await Promise.all(Array.from(urls, async (url) => [url, await posters.get(url)] as const)));
  return (url: string) => kept.get(url);
}
