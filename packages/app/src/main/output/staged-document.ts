/**
 * Export documents with copies of the files that they show, so that they stay as they are whatever is edited meanwhile:
 * of an open presentation, or straight from a folder.
 */
import { basename, dirname } from 'node:path';
import { untilAborted } from '@velmora/core/base/async';
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { RenderFiles, ResourceRecord } from '@velmora/core/render/files';
import { hasManyPixels, pictureCopies } from '@velmora/core/render/picture-copies';
import { type CompositeRender, joinCompositeRender, type RenderableJoin } from '@velmora/core/render/join';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import { movieFrameOf } from '@velmora/core/scene/movie-frame';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { createPresentationStore } from '@velmora/storage/store/store';
import type { Movie, VideoStills } from '../media/movie-stills/video-stills.ts';
import type { ShownPictures } from '../media/shown-pictures.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import { measuredJoin } from '../runtime/text-sizes/measure-join.ts';
import { MeasuredTextSizes } from '../runtime/text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../runtime/text-sizes/measuring-page.ts';
import {
  buildExportDocument,
  type BuildOptions,
  type DocumentPage,
  type ExportChoice,
  type ExportDocument,
  type FileRoot,
  StaticExportRefusedError,
} from './export-document.ts';
import {
  type KnownPictures,
  type KnownStill,
  largePictureOf,
  movieOf,
  outputFileAddressing,
  stagedPath,
} from './file-addresses.ts';
import { toldAsChange } from './files-changed.ts';
import { OutputStore, type StoreServices } from './output-store.ts';
import type { HeldStore, SharedOutputs } from './shared-outputs.ts';
import { stageOutputFiles } from './stage-files.ts';

export interface DocumentServices extends StoreServices {
  readonly measuringPage: Pick<MeasuringPage, 'measure'>;
  readonly stills?: Pick<VideoStills, 'get' | 'read'>;
  readonly posters?: Pick<WebVideoPosters, 'get' | 'read'>;
  readonly shownPictures?: Pick<ShownPictures, 'get' | 'read'>;
}

export interface StagingOptions {
  /** Where pages find the files, unless they read copies of all. */
  readonly addressing?: OutputAddressing | undefined;
  /**
   * How many pixels wide the slides are painted at most. Pictures that have far more come as smaller copies then, since a
   * page holds all their pixels at once.
   */
  readonly across?: number | undefined;
  /** Telephones load the files: copies also stand for pictures that are only slow to come. */
  readonly isSent?: boolean | undefined;
  readonly signal?: AbortSignal | undefined;
}

/** Across a slide in a file: sharp on paper, and where somebody looks at it closely. */
export const PIXELS_IN_FILES = 8192;

/** Other addresses than those of copies, such as those of films where the author keeps them. */
export interface OutputAddressing {
  /** Tells these addresses from others of the same presentation. */
  readonly name: string;
  /** The other folders that they lead to, with their keys. Only files under the output's own key are copied. */
  readonly auxiliaryFileRoots: readonly FileRoot[];
  readonly under: (fileKey: string, known: KnownPictures) => FileAddressing;
}

/** Needs no open window: the presentation is read from its folder. */
export async function exportDocumentFromFolder(
  folder: string,
  services: DocumentServices & { readonly bundledFontsRoot: string },
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<ExportDocument> {
  const presentation = await presentationFromFolder(folder, services.bundledFontsRoot, signal);
  const { readiness } = presentation.joined;
  // Nobody is there who could agree to leave slides out.
  if (readiness.status === 'ready' && readiness.undrawable.size > 0) {
    throw new StaticExportRefusedError(readiness.issues);
  }
  return exportDocumentOf(presentation, services, choice, { signal });
}

export async function presentationFromFolder(
  folder: string,
  bundledFontsRoot: string,
  signal?: AbortSignal,
): Promise<JoinedPresentation> {
  const { jsonPath, markdownPath, json, markdown, token } = await createPresentationStore().read(folder);
  const root = dirname(jsonPath);
  const texts = { jsonText: json.text, markdownText: markdown.text };
  const pair = readCompositePresentation({ root, jsonPath, markdownPath, ...texts });
  const joined = await joinCompositeRender(pair, token, renderFiles, { bundledFontsRoot, signal });
  return { joined, root, presentationName: basename(root) };
}

export interface JoinedPresentation {
  readonly joined: CompositeRender;
  readonly root: string;
  readonly presentationName: string;
  /** Sizes of texts that are known already. */
  readonly textSizes?: MeasuredTextSizes;
  /** What earlier outputs of the same window left for this one. */
  readonly shared?: SharedOutputs;
  /** Its folder is gone, so nothing can be compared with it. */
  readonly isLeft?: boolean;
}

/** Takes what was read of a folder as it is. */
const UNCOMPARED: RenderFiles = { ...renderFiles, verifyRenderDependencies: async () => undefined };
const filesOf = ({ isLeft }: JoinedPresentation): RenderFiles => (isLeft ? UNCOMPARED : renderFiles);

export async function exportDocumentOf(
  presentation: JoinedPresentation,
  services: DocumentServices,
  choice: ExportChoice = {},
  options: StagingOptions = {},
): Promise<ExportDocument> {
  const staged = await stagedJoin(presentation, services, options);
  const { join, addressing, reuse, fileKey, fileRoot, auxiliaryFileRoots, cleanup } = staged;
  try {
    const page = await buildExportDocument(join, addressing, choice, {
      reuse,
      files: filesOf(presentation),
      signal: options.signal,
    });
    const shown = stagedNames(page, fileKey);
    await staged.copyFiles((record) => shown.has(dirname(stagedPath(record))));
    const { root, presentationName } = presentation;
    const files = { fileKey, fileRoot, ...(auxiliaryFileRoots && { auxiliaryFileRoots }) };
    return { root, presentationName, ...files, ...page, cleanup };
  } catch (error) {
    await cleanup();
    throw toldAsChange(error);
  }
}

/** The slides of a presentation, brought to the sizes of their words, and a folder for copies of their files. */
export interface StagedJoin {
  readonly join: RenderableJoin;
  readonly addressing: FileAddressing;
  /** For whoever draws the slides under these addresses. */
  readonly reuse: BuildOptions['reuse'];
  readonly fileKey: string;
  readonly fileRoot: string;
  readonly auxiliaryFileRoots?: readonly FileRoot[];
  /**
   * Copies the files that the output needs to where `stagedPath` names them in the folder. Fails when the presentation
   * has changed since it was joined.
   */
  readonly copyFiles: (isNeeded: (record: ResourceRecord) => boolean) => Promise<void>;
  /** Lets the copies go. Whoever got the join calls this once, also when the work fails. */
  readonly cleanup: () => Promise<void>;
}

export async function stagedJoin(
  presentation: JoinedPresentation,
  services: DocumentServices,
  { addressing: other, across, isSent = false, signal }: StagingOptions = {},
): Promise<StagedJoin> {
  const { joined, textSizes = new MeasuredTextSizes(), shared } = presentation;
  const files = filesOf(presentation);
  if (joined.status === 'refused' || !joined.readiness.staticExportAllowed) {
    throw new StaticExportRefusedError(joined.readiness.issues);
  }

  const { measuringPage, stills, posters, shownPictures } = services;
  const { store, hold } = await (shared?.hold() ?? ownStore(services));
  const { key: fileKey, folder: fileRoot } = store;
  try {
    const known = {
      still: stills && (await finishedStills(joined, stills)),
      poster: posters && (await keptPosters(joined, posters)),
      copy:
        across !== undefined && shownPictures
          ? await untilAborted(finishedCopies(joined, shownPictures, { across, isSent }), signal)
          : undefined,
    };
    const addressing = other ? other.under(fileKey, known) : outputFileAddressing(fileKey, known);
    const measuring = { page: measuringPage, sizes: textSizes, addressing, files, signal };
    const join = withDrawableSlides(await measuredJoin(joined, measuring));
    const staging = { files, folder: fileRoot, hold, kept: shared?.kept, signal };
    return {
      join,
      addressing,
      reuse: shared && { memo: shared.memo, addressing: other ? `${fileKey} ${other.name}` : fileKey },
      fileKey,
      fileRoot,
      ...(other && { auxiliaryFileRoots: other.auxiliaryFileRoots }),
      copyFiles: (isShown) => stageOutputFiles(join.dependencies, { ...staging, isShown }),
      cleanup: hold.release,
    };
  } catch (error) {
    await hold.release();
    throw toldAsChange(error);
  }
}

/** Outputs show every slide as its author made it, or not at all. */
function withDrawableSlides(join: RenderableJoin): RenderableJoin {
  const { undrawable } = join.readiness;
  return undrawable.size === 0
    ? join
    : { ...join, slides: join.slides.filter(({ slideId }) => !undrawable.has(slideId)) };
}

async function ownStore(services: StoreServices): Promise<HeldStore> {
  const store = await OutputStore.open(services);
  return { store, hold: store.hold() };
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

async function finishedCopies(
  { slides, dependencies: { records } }: RenderableJoin,
  shownPictures: Pick<ShownPictures, 'get'>,
  { across, isSent }: { readonly across: number; readonly isSent: boolean },
): Promise<KnownPictures['copy']> {
  const names = new Map<string, Promise<string | null>>();
  pictureCopies(records, slides, (record, part) => {
    const picture = largePictureOf(record);
    // Others cost an output less than their copies would.
    if (picture && (isSent || hasManyPixels(picture.size))) {
      names.set(picture.fingerprint, shownPictures.get(picture, part, across));
    }
    return null;
  });
  const known = new Map(await Promise.all(Array.from(names, async ([file, name]) => [file, await name] as const)));
  return ({ fingerprint }) => known.get(fingerprint) ?? null;
}

async function keptPosters({ slides }: RenderableJoin, posters: Pick<WebVideoPosters, 'get'>) {
  const nodes = slides.flatMap(({ scene }) => scene.nodes);
  const urls = new Set(nodes.flatMap((node) => (node.type === 'web-video' ? [node.url] : [])));
  const kept = new Map(await Promise.all(Array.from(urls, async (url) => [url, await posters.get(url)] as const)));
  return (url: string) => kept.get(url);
}
