/** How files come into a presentation, and what a window asks about them. */
import type { MediaKind } from '@velmora/core/base/names/member-paths';
import type { SlideSize } from '@velmora/core/themes/records';
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

/** A file that the presentation has now. */
export interface ImportedFile {
  readonly file: string;
  /** False when the presentation had the very same file already. */
  readonly created: boolean;
  readonly type: MediaKind;
  /** Of a picture, in pixels and as it is seen. */
  readonly size?: SlideSize;
  /** How large the picture wants to be, where that isn't its size. */
  readonly placementSize?: SlideSize;
  /** What the size of the picture was, when it was made smaller on its way in. */
  readonly reducedFrom?: SlideSize;
}

/** What came of several files: one that can't be used doesn't keep the others out. */
export interface ImportedFiles {
  readonly files: readonly ImportedFile[];
  readonly refused: readonly string[];
}

export interface PickRequest extends SessionRequest {
  readonly mediaType?: 'image' | 'video' | 'audio' | 'visual' | 'model';
}

/**
 * A file that its author dropped on the page or pasted there. The page can't name one by its path, which would let it
 * read any file: it keeps the browser's own record of the file and tells its number.
 */
export interface GivenFileRequest extends SessionRequest {
  readonly file: number;
}

/** Where a page keeps the files that it was given, by number. The host looks there. */
export const GIVEN_FILES = 'velmoraGivenFiles';

/** A picture that is no file: from the clipboard, or dragged out of a web page. */
export interface PictureBytes extends SessionRequest {
  readonly name: string;
  readonly mimeType: string;
  readonly data: Uint8Array;
}

/** The presentation that something was copied from. */
export interface CopySource {
  /** What its folder is called by whoever follows it. */
  readonly folder: string;
  readonly presentation: string;
  /** The folder in which the paths of its files begin: its own, or that of its theme. */
  readonly root: string;
}

export interface PastedFileRequest extends SessionRequest {
  readonly source: CopySource;
  readonly path: string;
}

/** A file that travels with a copy, since nobody may find it in its folder later. */
export interface CarriedFileRequest extends SessionRequest {
  readonly path: string;
  /** Base64. */
  readonly bytes: string;
}

export interface MediaFileRequest extends SessionRequest {
  readonly file: string;
}

export interface MediaFilesRequest extends SessionRequest {
  readonly files: readonly string[];
}

export interface WebVideoRequest extends SessionRequest {
  readonly url: string;
}

/** A video of the web, ready to be placed. */
export interface PreparedWebVideo {
  /** In its canonical spelling. */
  readonly url: string;
  /** As its site calls it; empty when it doesn't. */
  readonly title: string;
}

export interface MovieRequest extends SessionRequest {
  /** The address under which the page has the film. */
  readonly source: string;
}

export interface MovieStillRequest extends MovieRequest {
  readonly seconds: number;
}

export const mediaContract = {
  /** Null when the author chose none. */
  pickMediaFile: invoke<(request: PickRequest) => ImportedFile | null>('pick-media-file'),
  pickMediaFiles: invoke<(request: PickRequest) => ImportedFiles>('pick-media-files'),
  importDroppedFile: invoke<(request: GivenFileRequest) => ImportedFile>('import-dropped-file'),
  pasteImage: invoke<(picture: PictureBytes) => ImportedFile>('paste-image'),
  /** The files of copied objects, out of the presentation they were copied in. */
  importPastedMedia: invoke<(request: PastedFileRequest) => ImportedFile>('import-pasted-media'),
  importCopiedFile: invoke<(request: CarriedFileRequest) => ImportedFile>('import-copied-file'),
  /** Files that the page imported for an edit of which nothing came. Those that are in use stay. */
  takeBackImports: invoke<(request: MediaFilesRequest) => void>('take-back-imports'),
  /** What a copy carries of these generated files, as Base64 by their paths. Large ones stay behind. */
  copiedFiles: invoke<(request: MediaFilesRequest) => Readonly<Record<string, string>>>('copied-files'),
  describeMedia: invoke<(request: MediaFileRequest) => ImportedFile>('describe-media'),
  /** Asks the video's site, which also gives the picture that slides show. Fails when it knows no such video. */
  prepareWebVideo: invoke<(request: WebVideoRequest) => PreparedWebVideo>('prepare-web-video'),
  /** In seconds, also of films that pages can't play. Null when nobody can tell. */
  movieLength: invoke<(request: MovieRequest) => number | null>('movie-length'),
  /** The address of the picture that a film shows at a moment. Null when nobody can draw it. */
  movieStill: invoke<(request: MovieStillRequest) => string | null>('movie-still'),
};
