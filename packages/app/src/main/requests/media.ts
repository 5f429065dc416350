/** What windows ask about the files of their presentation. Parts of it that concern the media library stand beside it. */
import { join } from 'node:path';
import { isMediaListPath, mediaFileExtensions } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import { parseSchemeUrl, schemeAddress } from '@velmora/shell/addresses';
import type { FileFilter, Page } from '@velmora/shell/desktop-shell';
import { entryAt, nsFileFingerprint } from '@velmora/storage/files/file-identity';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import {
  type CarriedFileRequest,
  type CopySource,
  GIVEN_FILES,
  type GivenFileRequest,
  type ImportedFile,
  type mediaContract,
  type MediaFileRequest,
  type MediaFilesRequest,
  type MovieRequest,
  type MovieStillRequest,
  type PastedFileRequest,
  type PickRequest,
  type PictureBytes,
  type WebVideoRequest,
} from '../../shared/contracts/media.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { importedByPage, takeBackImports } from '../media/brought-files.ts';
import { carriedFiles, importCarriedFile, isGeneratedPath } from '../media/carried-files.ts';
import { importChosenFile, importFile, importPicture, type ImportTools, lastMediaFolder } from '../media/imports.ts';
import { containedMediaFile, describeMedia } from '../media/media-files.ts';
import { mediaLength } from '../media-tools/media-length.ts';
import { findMediaTools } from '../media-tools/run-tool.ts';
import type { VideoStills } from '../media/movie-stills/video-stills.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import { fetchWebVideoFacts, NoAnswerError, type WebVideoFacts } from '../media/web-video-facts.ts';
import { videoSize } from '../media/video-size.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { failureSentence } from '../windows/failure-words.ts';
import {
  requestRecord,
  requireFinite,
  requireIdText,
  requireList,
  requireString,
  requireWholeNumber,
  requireWord,
} from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';

/**
 * Four of the six services are narrowed to the members that the handlers call, so a change
 * elsewhere in those classes does not reach this code.
 */
export interface MediaServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'openDialog'>;
  readonly readable: ReadablePresentations;
  readonly posters: Pick<WebVideoPosters, 'keep'>;
  readonly stills: Pick<VideoStills, 'get'>;
  readonly tools: ImportTools;
}

/**
 * Each entry pairs a reader, which turns an untyped argument into a request, with a handler that
 * works on the result. Every handler goes through runtimes.sessionOf, directly or by way of
 * hostOf, pick or movieAt, so a request is tied to both its page and the session it names.
 */
export function mediaHandlers({
  runtimes,
  questions,
  readable,
  posters,
  stills,
  tools,
}: MediaServices): HandlersOf<typeof mediaContract, Page> {
  const hostOf = (page: Page, request: { readonly sessionId: string }) =>
    runtimes.sessionOf(page, request).session.host;
  // The host is looked up before the dialog opens and is returned with the paths, so the import
  // goes to the presentation for which the author was asked. A dialog that ends without a choice
  // gives an empty list, which is the only case callers have to handle.
  const pick = async (page: Page, request: PickRequest, several: boolean) => {
    const host = hostOf(page, request);
    const { mediaType } = request;
    const folder = lastMediaFolder(host);
    const paths = await questions.openDialog(page, {
      title:
        mediaType && mediaType !== 'model' ? text.images.import.chooseKind(mediaType) : text.openDialogs.chooseMedia,
      ...(folder !== undefined && { defaultPath: folder }),
      filters: [filterOf(mediaType)],
      several,
    });
    return { host, paths: paths ?? [] };
  };
  // Imports first and measures afterwards, because the size is read from the file at its place in
  // the presentation's folder. Only videos are measured; any other type is returned as it arrived.
  const importChosen = async (host: DocumentHost, path: string): Promise<ImportedFile> => {
    const arrived = await importedByPage(host, importChosenFile(host, path, tools));
    if (arrived.type !== 'video') return arrived;
    const size = await videoSize(join(host.folder.root, arrived.file), stills);
    if (size) return { ...arrived, size };
    // Without media tools a missing size proves nothing about the file, so the video stays, only
    // without a size. With them, it means that the video cannot be decoded.
    if (!findMediaTools()) return arrived; // the page may play it all the same
    // Taken back before the error is thrown, so a refused video does not stay behind as an import.
    await takeBackImports(host, [arrived.file]);
    throw new AuthorError(text.videoFrames.undecodable);
  };
  /** Nothing for an address of another presentation. */
  const movieAt = async (page: Page, request: MovieRequest) => {
    // Both movie requests start here.
    const { root, fileKey } = runtimes.sessionOf(page, request);
    const place = parseSchemeUrl(request.source, ['vq-file']);
    // An address that does not parse gives undefined and fails the same comparison as a foreign
    // key. The key is compared before the path is resolved, because the path is then looked up
    // under this session's root.
    if (place?.key !== fileKey) return undefined;
    return { ...place, absolutePath: await containedMediaFile(root, place.path) };
  };
  return {
    pickMediaFile: {
      validate: [pickRequest],
      handle: async (page, request) => {
        const { host, paths } = await pick(page, request, false);
        // Closing the dialog without a choice is answered with null, not with an error.
        return paths[0] === undefined ? null : importChosen(host, paths[0]);
      },
    },
    pickMediaFiles: {
      validate: [pickRequest],
      handle: async (page, request) => {
        const { host, paths } = await pick(page, request, true);
        const files: ImportedFile[] = [];
        const refused: string[] = [];
        // Files are imported one after another, so both lists keep the order of the dialog. A
        // failure ends only its own file: of three paths whose second fails, the page gets two
        // files and one sentence in refused.
        for (const path of paths) {
          try {
            files.push(await importChosen(host, path));
          } catch (error) {
            refused.push(failureSentence(error));
          }
        }
        return { files, refused };
      },
    },
    importDroppedFile: {
      validate: [givenFileRequest],
      handle: async (page, request) => {
        const host = hostOf(page, request);
        // The request holds only a number; the path itself is asked of the page.
        return importChosen(host, await givenFilePath(page, request.file));
      },
    },
    pasteImage: {
      validate: [pictureBytes],
      handle: (page, request) => {
        const host = hostOf(page, request);
        // The MIME type has served its purpose in pictureBytes and is not passed on.
        return importedByPage(host, importPicture(host, request.name, request.data, tools.hiddenPages));
      },
    },
    importPastedMedia: {
      validate: [pastedFileRequest],
      handle: async (page, request) => {
        const host = hostOf(page, request);
        const { path, containmentRoot } = await pastedFile(request.source, request.path, readable);
        // The containment root that pastedFile found for this path goes along to the import. This
        // calls importFile directly, so a pasted video does not pass through the size check of
        // importChosen.
        return importedByPage(host, importFile(host, path, { containmentRoot }));
      },
    },
    importCopiedFile: {
      validate: [carriedFileRequest],
      handle: (page, request) => {
        const host = hostOf(page, request);
        // The bytes are still base64 text at this point; the reader has checked their form but has
        // not decoded them.
        return importedByPage(host, importCarriedFile(host, request.path, request.bytes));
      },
    },
    takeBackImports: {
      validate: [importedFilesRequest],
      handle: (page, request) => takeBackImports(hostOf(page, request), request.files),
    },
    copiedFiles: {
      validate: [carriedFilesRequest],
      handle: (page, request) => carriedFiles(hostOf(page, request).folder.root, request.files),
    },
    describeMedia: {
      validate: [mediaFileRequest],
      handle: (page, request) => describeMedia(hostOf(page, request).folder.root, request.file),
    },
    prepareWebVideo: {
      validate: [webVideoRequest],
      handle: async (page, request) => {
        // The result is not used, but if the lookup throws, the handler ends before anything is
        // fetched.
        runtimes.sessionOf(page, request);
        const video = parseWebVideoUrl(request.url);
        if (!video) throw new AuthorError(text.videoImport.enterSupportedUrl);
        // Without a connection a video can still be placed; it has no picture then.
        const { title, poster }: WebVideoFacts = await fetchWebVideoFacts(video).catch((error: unknown) => {
          // Only a missing answer is softened, to an empty title and no poster. Any other failure
          // still reaches the page.
          if (error instanceof NoAnswerError) return { title: '' };
          throw error;
        });
        // Kept under the parsed address, not the one that was typed, because the parsed address is
        // also what the page gets back. Awaiting it means the poster has been dealt with before
        // the page can place the video.
        if (poster) await posters.keep(video.url, poster);
        return { url: video.url, title };
      },
    },
    movieLength: {
      validate: [movieRequest],
      handle: async (page, request) => {
        const movie = await movieAt(page, request);
        // The page's signal goes along, so the measuring can end when the page goes or loads anew.
        // An address of another presentation gives null.
        return movie ? mediaLength(movie.absolutePath, pageSignal(page)) : null;
      },
    },
    movieStill: {
      validate: [movieStillRequest],
      handle: async (page, request) => {
        const movie = await movieAt(page, request);
        // An undefined movie passes straight through the &&, so a foreign address and a file
        // without an entry both end in null below.
        const stats = movie && (await entryAt(movie.absolutePath));
        if (!stats) return null;
        const { key, path, absolutePath } = movie;
        // The fingerprint is made from the stats just read, so the still is requested for the file
        // as it is now, not only for its path.
        const still = await stills.get({ absolutePath, fingerprint: nsFileFingerprint(stats) }, request.seconds);
        // The page receives an address instead of picture data: the movie's own key and path, with
        // the hash of the still added.
        return still && schemeAddress('vq-file', key, path, `still=${still.hash}`);
      },
    },
  };
}

/** Only the browser knows the path, and only of a file that its author gave to the page. */
export async function givenFilePath(page: Page, number: number): Promise<string> {
  // The number is written into script text that the page evaluates, so callers must pass a checked
  // whole number, as givenFileRequest does. For 3 the expression ends in ?.get(3). The ?. makes a
  // page without the map give undefined, which is reported as a missing file.
  const path = await page.filePath(`globalThis.${GIVEN_FILES}?.get(${number})`);
  if (path === undefined) throw new AuthorError(text.files.fileMissing);
  return path;
}

/**
 * Picker kinds that stand for several media kinds. They differ in audio, which only 'any'
 * includes.
 */
const KINDS = { visual: ['image', 'video'], any: ['image', 'video', 'audio'] } as const;

/**
 * A request without a mediaType falls back to 'any'. That word is internal: pickRequest does not
 * accept it from a page.
 */
function filterOf(mediaType: PickRequest['mediaType'] | 'any' = 'any'): FileFilter {
  if (mediaType === 'model') return { name: text.modelSheet.fileFilter, extensions: ['glb', 'gltf'] };
  // A single kind becomes a list of one: 'audio' gives ['audio'], while 'visual' gives image and
  // video. Models have returned above, so mediaFileExtensions is never asked about them.
  const kinds = mediaType === 'visual' || mediaType === 'any' ? KINDS[mediaType] : [mediaType];
  return { name: text.openDialogs.mediaFiles(mediaType), extensions: mediaFileExtensions(kinds) };
}

// Requests

const sessionId = (value: unknown): string => requireIdText(value, 'Session id');

function pickRequest(value: unknown): PickRequest {
  const record = requestRecord(value, 'Media file picker request', ['sessionId'], ['mediaType']);
  const kinds = ['image', 'video', 'audio', 'visual', 'model'] as const;
  return {
    sessionId: sessionId(record.sessionId),
    ...(record.mediaType !== undefined && { mediaType: requireWord(record.mediaType, kinds, 'Media picker kind') }),
  };
}

function givenFileRequest(value: unknown): GivenFileRequest {
  const record = requestRecord(value, 'Dropped file', ['sessionId', 'file']);
  return { sessionId: sessionId(record.sessionId), file: requireWholeNumber(record.file, 'Dropped file number') };
}

/**
 * Anchored at both ends, so a type with parameters after it, or one such as image/svg+xml, does
 * not match. It knows lower case only, which is why the reader lowers the type first: "IMAGE/PNG"
 * is accepted.
 */
const PASTED = /^image\/(?:png|jpe?g|gif|webp|avif|bmp)$/;

function pictureBytes(value: unknown): PictureBytes {
  const label = 'Clipboard image import';
  const record = requestRecord(value, label, ['sessionId', 'name', 'mimeType', 'data']);
  const { data } = record;
  // Data of another type and an array of no bytes are refused with the same error.
  if (!(data instanceof Uint8Array) || data.length === 0) throw new RangeError('Clipboard image is empty');
  const mimeType = requireString(record.mimeType, 'Image MIME type').toLowerCase();
  if (!PASTED.test(mimeType)) throw new TypeError(`Unsupported clipboard image type "${mimeType}"`);
  return {
    sessionId: sessionId(record.sessionId),
    name: requireIdText(record.name, 'Clipboard image name'),
    mimeType,
    data,
  };
}

export const copySource = (value: unknown): CopySource => {
  const { folder, presentation, root } = requestRecord(value, 'Paste source', ['folder', 'presentation', 'root']);
  return {
    folder: requireIdText(folder, 'Paste source folder'),
    presentation: requireIdText(presentation, 'Paste source presentation'),
    root: requireIdText(root, 'Paste source root'),
  };
};

/**
 * The path is only required to be a string here. It has meaning only beside its source, and the
 * handler gives both to pastedFile.
 */
function pastedFileRequest(value: unknown): PastedFileRequest {
  const record = requestRecord(value, 'Pasted file import', ['sessionId', 'source', 'path']);
  const path = requireString(record.path, 'Pasted file path');
  return { sessionId: sessionId(record.sessionId), source: copySource(record.source), path };
}

/**
 * Checks the single path of an import as well as each entry of a list, so both requests follow one
 * rule.
 */
function carriedPath(value: unknown): string {
  // The typeof test comes first so that the other two receive a string. TypeScript carries it
  // through this constant, so the return below needs no cast.
  const isCarried = typeof value === 'string' && isMediaListPath(value) && isGeneratedPath(value);
  if (!isCarried) throw new TypeError('A copied file is a model or a picture of generated/');
  return value;
}

function carriedFileRequest(value: unknown): CarriedFileRequest {
  const record = requestRecord(value, 'Copied file import', ['sessionId', 'path', 'bytes']);
  const bytes = requireString(record.bytes, 'Copied file bytes');
  // Allows the standard alphabet with at most two = signs, and those only at the end: "QUI="
  // passes, "QU=I" does not, nor does the URL variant with - and _.
  if (!/^[A-Za-z0-9+/]*={0,2}$/.test(bytes)) throw new TypeError('A copied file carries its bytes in base64');
  return { sessionId: sessionId(record.sessionId), path: carriedPath(record.path), bytes };
}

function importedFilesRequest(value: unknown): MediaFilesRequest {
  const record = requestRecord(value, 'Imported files request', ['sessionId', 'files']);
  const files = requireList(record.files, 'Imported files', (file) => requireString(file, 'Imported file'));
  return { sessionId: sessionId(record.sessionId), files };
}

/**
 * Unlike the request to take back imports, each entry must pass carriedPath, and a single wrong
 * one refuses the whole request.
 */
function carriedFilesRequest(value: unknown): MediaFilesRequest {
  const record = requestRecord(value, 'Copied files request', ['sessionId', 'files']);
  return { sessionId: sessionId(record.sessionId), files: requireList(record.files, 'Copied files', carriedPath) };
}

function webVideoRequest(value: unknown): WebVideoRequest {
  const record = requestRecord(value, 'Web video request', ['sessionId', 'url']);
  return { sessionId: sessionId(record.sessionId), url: requireString(record.url, 'Web video address') };
}

function movieStillRequest(value: unknown): MovieStillRequest {
  // The moment is split off first, so movieRequest gets exactly the two fields it names.
  const { seconds, ...movie } = requestRecord(value, 'Movie still request', ['sessionId', 'source', 'seconds']);
  // A negative moment becomes the start, so -0.5 gives 0. Finiteness is checked inside, because
  // Math.max would hand on NaN. There is no upper bound here, since the length of the movie is not
  // known.
  return { ...movieRequest(movie), seconds: Math.max(0, requireFinite(seconds, 'Moment of a movie')) };
}

function movieRequest(value: unknown): MovieRequest {
  const record = requestRecord(value, 'Movie request', ['sessionId', 'source']);
  return { sessionId: sessionId(record.sessionId), source: requireString(record.source, 'Movie address') };
}

export function mediaFileRequest(value: unknown): MediaFileRequest {
  const record = requestRecord(value, 'Media file request', ['sessionId', 'file']);
  const file = requireString(record.file, 'Media file');
  if (!isMediaListPath(file)) throw new TypeError('Media file must be a file the presentation can use');
  return { sessionId: sessionId(record.sessionId), file };
}
