/**
 * Export documents with copies of the files that they show, so that they stay as they are whatever is edited meanwhile:
 * of an open presentation, or straight from a folder.
 */
import { basename, dirname } from 'node:path';
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { ResourceRecord } from '@velmora/core/render/files';
import { type CompositeRender, joinCompositeRender, type RenderableJoin } from '@velmora/core/render/join';
import { movieFrameOf } from '@velmora/core/scene/movie-frame';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { createPresentationStore } from '@velmora/storage/store/store';
import type { Movie, VideoStills } from '../media/movie-stills/video-stills.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import { measuredJoin } from '../runtime/text-sizes/measure-join.ts';
import { MeasuredTextSizes } from '../runtime/text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../runtime/text-sizes/measuring-page.ts';
import {
  buildExportDocument,
  type DocumentPage,
  type ExportChoice,
  type ExportDocument,
  StaticExportRefusedError,
} from './export-document.ts';
import { type KnownStill, movieOf, outputFileAddressing, stagedPath } from './file-addresses.ts';
import { OutputStore, type StoreServices } from './output-store.ts';
import type { HeldStore, SharedOutputs } from './shared-outputs.ts';
import { stageOutputFiles } from './stage-files.ts';

export interface DocumentServices extends StoreServices {
  readonly measuringPage: Pick<MeasuringPage, 'measure'>;
  readonly stills?: Pick<VideoStills, 'get'>;
  readonly posters?: Pick<WebVideoPosters, 'get'>;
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
  /** What earlier outputs of the same window left for this one. */
  readonly shared?: SharedOutputs;
}

export async function exportDocumentOf(
  { joined, root, presentationName, textSizes = new MeasuredTextSizes(), shared }: JoinedPresentation,
  services: DocumentServices,
  choice: ExportChoice = {},
  signal?: AbortSignal,
): Promise<ExportDocument> {
  if (joined.status === 'refused' || !joined.readiness.staticExportAllowed) {
    throw new StaticExportRefusedError(joined.readiness.issues);
  }

  const { measuringPage, stills, posters } = services;
  const { store, hold } = await (shared?.hold() ?? ownStore(services));
  const { key: fileKey, folder: fileRoot } = store;
  try {
    const addressing = outputFileAddressing(fileKey, {
      still: stills && (await finishedStills(joined, stills)),
      poster: posters && (await keptPosters(joined, posters)),
    });
    const measuring = { page: measuringPage, sizes: textSizes, addressing, files: renderFiles, signal };
    const join = await measuredJoin(joined, measuring);
    const reuse = shared && { memo: shared.memo, addressing: fileKey };
    const page = await buildExportDocument(join, addressing, choice, { reuse, signal });
    const shown = stagedNames(page, fileKey);
    const isShown = (record: ResourceRecord) => shown.has(dirname(stagedPath(record)));
    const staging = { files: renderFiles, folder: fileRoot, hold, isShown, kept: shared?.kept, signal };
    await stageOutputFiles(join.dependencies, staging);
    return { root, presentationName, fileKey, fileRoot, ...page, cleanup: hold.release };
  } catch (error) {
    await hold.release();
    throw error;
  }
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

async function keptPosters({ slides }: RenderableJoin, posters: Pick<WebVideoPosters, 'get'>) {
  const nodes = slides.flatMap(({ scene }) => scene.nodes);
  const urls = new Set(nodes.flatMap((node) => (node.type === 'web-video' ? [node.url] : [])));
  const kept = new Map(await Promise.all(Array.from(urls, async (url) => [url, await posters.get(url)] as const)));
  return (url: string) => kept.get(url);
}
