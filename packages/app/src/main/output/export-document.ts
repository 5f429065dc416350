/**
 * The record that every output is made from: the chosen slides as one page, and what writers need to know of each. The
 * slides stand as their last click leaves them.
 */
import { randomUUID } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { basename, dirname } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import type { Issue } from '@velmora/core/issues/issue';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { type CompositeRender, joinCompositeRender, type RenderableJoin } from '@velmora/core/render/join';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import { movieFrameOf } from '@velmora/core/scene/movie-frame';
import type { Unsubscribe } from '@velmora/shell/desktop-shell';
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
  /** Removes what was made for the document. Whoever works with it calls this once, also when the work fails. */
  readonly cleanup: () => Promise<void>;
}

export interface ExportSlide {
  readonly slideId: string;
  /** Its number in the presentation, skipped slides counted. */
  readonly index: number;
}

/** What the presentation calls the slides at these places of the document. */
export const numbersAt = ({ slides }: Pick<ExportDocument, 'slides'>, places: readonly number[]): readonly number[] =>
  places.map((place) => slides[place]!.index);

export interface ExportChoice {
  /** By number, both ends included. */
  readonly slides?: { readonly first: number; readonly last: number };
  readonly slideIds?: ReadonlySet<string>;
  readonly includeSkipped?: boolean;
}

export type DocumentPage = Pick<ExportDocument, 'width' | 'height' | 'page' | 'slides'>;

export async function buildExportDocument(
  join: RenderableJoin,
  addressing: FileAddressing,
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<DocumentPage> {
  const { includeSkipped = false } = choice;
  const all = join.pair.presentation?.slides ?? [];
  const numbers = new Map(all.map(({ id }, index) => [id, index + 1]));
  const slideIds = choice.slides ? slidesInRange(all, choice.slides, includeSkipped) : choice.slideIds;
  const deck = drawnDeck(join, addressing, renderFiles);
  const { css, html, sections } = await renderSlideSections(deck, {
    surface: 'static',
    state: 'final',
    includeSkipped,
    ...(slideIds && { slideIds }),
    ...(signal && { signal }),
  });
  if (sections.length === 0) throw new AuthorError(text.export.nothingToExport);
  return {
    ...deck.size,
    page: { style: css, body: html },
    slides: sections.map(({ slideId }) => ({ slideId, index: numbers.get(slideId)! })),
  };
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

// With the files

export interface DocumentServices {
  readonly heldFolders: HeldFolders;
  readonly scratch: ScratchFolders;
  readonly measuringPage: Pick<MeasuringPage, 'measure'>;
  readonly stills?: Pick<VideoStills, 'get'>;
  readonly posters?: Pick<WebVideoPosters, 'get'>;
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
  { heldFolders, scratch, measuringPage, stills, posters }: DocumentServices,
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<ExportDocument> {
  if (joined.status === 'refused' || !joined.readiness.staticExportAllowed) {
    throw new StaticExportRefusedError(joined.readiness.issues);
  }

  const fileKey = randomUUID();
  const addressing = outputFileAddressing(fileKey, {
    still: stills && (await finishedStills(joined, stills)),
    poster: posters && (await keptPosters(joined, posters)),
  });
  const measuring = { page: measuringPage, sizes: textSizes, addressing, files: renderFiles, signal };
  const join = await measuredJoin(joined, measuring);
  const page = await buildExportDocument(join, addressing, choice, signal);
  const fileRoot = await scratch.temporary('output-');
  const shown = new Set(page.page.body.match(new RegExp(`(?<=vq-file/${fileKey}/)\\w+`, 'g')));
  await stageOutputFiles(join.dependencies, {
    files: renderFiles,
    folder: fileRoot,
    isShown: (record) => shown.has(dirname(stagedPath(record))),
    signal,
  });
  const release = heldFolders.hold(fileKey, () => fileRoot);
  return {
    root,
    presentationName,
    fileKey,
    fileRoot,
    ...page,
    cleanup: () => removed(fileRoot, release),
  };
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

async function removed(folder: string, release: Unsubscribe): Promise<void> {
  release();
  await rm(folder, { recursive: true, force: true }).catch(() => undefined); // the next run clears up
}
