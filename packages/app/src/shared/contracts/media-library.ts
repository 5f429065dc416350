/** The media library: what is in it, and what its author does with the files and folders. */
import type { MediaKind } from '@velmora/core/base/names/member-paths';
import { event, invoke } from './contract.ts';
import type { CopySource } from './media.ts';
import type { SessionRequest } from './runtime.ts';

/** One file. Paths begin at the presentation's folder. */
export interface MediaRow {
  readonly file: string;
  readonly type: MediaKind;
  /** Where the page can show it from. Another one after every change of the file; none while it is missing. */
  readonly address?: string;
  /** The beginning of a video as a picture, once there is one; of a picture, how it stands before it moves. */
  readonly still?: string;
  readonly bytes?: number;
  readonly version?: string;
  /** The presentation uses it, and it isn't there. */
  readonly missing: boolean;
  readonly used: boolean;
  /** The slides that use it. */
  readonly slides: readonly string[];
  readonly soundtrack: boolean;
}

export interface MediaInventory {
  /** Those inside `media`, also empty ones. */
  readonly folders: readonly string[];
  readonly files: readonly MediaRow[];
  /** Files that no presentation can name, since a backslash in a path means another thing on other systems. */
  readonly misnamed: readonly string[];
}

export interface MediaPathsRequest extends SessionRequest {
  readonly paths: readonly string[];
}

export interface RenameMediaRequest extends SessionRequest {
  readonly path: string;
  /** As it was typed. A file keeps its ending. */
  readonly name: string;
}

export interface MoveMediaRequest extends MediaPathsRequest {
  /** `media` or a folder inside it. */
  readonly folder: string;
}

export interface NewMediaFolderRequest extends SessionRequest {
  /** `media` when absent. */
  readonly inside?: string;
}

export interface LocateMediaRequest extends SessionRequest {
  readonly missing: string;
  /** A file of the library that is used instead. Absent: the author is asked for one. */
  readonly file?: string;
}

/** What was dropped on the library: files of the desktop, or files and folders of another presentation's library. */
export interface DroppedMediaRequest extends SessionRequest {
  readonly files: readonly number[];
  readonly copied?: { readonly source: CopySource; readonly paths: readonly string[] };
  readonly folder?: string;
}

export interface DroppedMedia {
  readonly files: readonly string[];
  readonly refused: readonly string[];
}

export const mediaLibraryContract = {
  mediaInventory: invoke<(request: SessionRequest) => MediaInventory>('media-inventory'),
  /** Files were added, changed or taken away: the inventory is another one now. */
  onMediaChanged: event<SessionRequest>('media-changed'),
  /** Each of these is one step of the history, and gives the new paths. */
  renameMedia: invoke<(request: RenameMediaRequest) => string>('rename-media'),
  moveMediaInto: invoke<(request: MoveMediaRequest) => readonly string[]>('move-media-into'),
  newMediaFolder: invoke<(request: NewMediaFolderRequest) => string>('new-media-folder'),
  /** Asks what becomes of slides that use the files. False when nothing was deleted. */
  deleteMedia: invoke<(request: MediaPathsRequest) => boolean>('delete-media'),
  /** What neither the presentation nor one of its saved versions uses. Fails with a sentence when there is nothing. */
  unusedMedia: invoke<(request: SessionRequest) => readonly MediaRow[]>('unused-media'),
  cleanUpMedia: invoke<(request: MediaPathsRequest) => void>('clean-up-media'),
  copyIntoMedia: invoke<(request: DroppedMediaRequest) => DroppedMedia>('copy-into-media'),
  /** Everything uses another file than the one that is missing. Null when the author chose none. */
  locateMedia: invoke<(request: LocateMediaRequest) => string | null>('locate-media'),
  revealMedia: invoke<(request: SessionRequest & { readonly path: string }) => void>('reveal-media'),
};
