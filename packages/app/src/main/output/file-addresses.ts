/** The addresses under which pages reach the files of a presentation. */
import { basename, dirname } from 'node:path';
import { sha256 } from '@velmora/core/base/digests';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { ResourceRecord } from '@velmora/core/render/files';
import type { FileAddressing } from '@velmora/core/render/render-resources';
import { schemeAddress } from '@velmora/shell/addresses';
import { posixRelativePath } from '@velmora/storage/files/folder-paths';
import type { Movie, VideoStill } from '../media/movie-stills/video-stills.ts';
import type { LargePicture } from '../media/shown-pictures.ts';
import type { WebVideoPoster } from '../media/web-video-posters.ts';
import { LETTERS } from '../serving/held-folders.ts';
import { shippedFontAddress } from '../serving/shipped-assets.ts';

/** What is known of the still by now: nothing while it is being made, null for a movie without a picture. */
export type KnownStill = (movie: Movie, time: number) => VideoStill | null | undefined;

/** The pictures that others make, as far as they are known. */
export interface KnownPictures {
  readonly still?: KnownStill | undefined;
  readonly poster?: ((url: string) => WebVideoPoster | null | undefined) | undefined;
  /** The name of a picture's smaller copy, for pages on a screen. */
  readonly copy?: ((picture: LargePicture, part: number) => string | null | undefined) | undefined;
}

/** Files where the author keeps them, in the presentation's folder, which pages reach under the key. */
export function editorFileAddressing(fileKey: string, known: KnownPictures = {}): FileAddressing {
  const fileAddress = (record: ResourceRecord): string | undefined => {
    const { reference, absolutePath } = record;
    if (absolutePath === undefined) return undefined;
    if (reference.scope === 'cache')
      return schemeAddress('vq-file', fileKey, `${LETTERS}/${reference.path}`, versionOf(record));
    const path = reference.scope === 'theme' ? themeRelativePath(absolutePath, reference.path) : reference.path;
    return schemeAddress('vq-file', fileKey, path, versionOf(record));
  };
  const frame = movieFrames(fileAddress, known.still);
  const copies = pictureCopies(fileAddress, known);
  return { fileAddress, frame, webVideoPoster: posters(fileKey, known), ...copies, shippedFontAddress };
}

/** The same for the file and for its copies. */
function versionOf({ reference, fingerprint, stillHash }: ResourceRecord): string {
  if (reference.scope === 'cache') return 'v=letters'; // they are named by what is in them
  return `v=${sha256(JSON.stringify([fingerprint, stillHash])).slice(0, 16)}`;
}

function movieFrames(
  addressOf: (record: ResourceRecord) => string | undefined,
  stillOf: KnownStill | undefined,
): NonNullable<FileAddressing['frame']> {
  return (record, time) => {
    const movie = movieOf(record);
    const still = movie && stillOf?.(movie, time);
    if (!still) return still === null ? {} : undefined;
    const { hash, size, unplayable } = still;
    return { url: `${addressOf(record)}&still=${hash}`, size, ...(unplayable && { unplayable }) };
  };
}

function posters(fileKey: string, { poster: posterOf }: KnownPictures): NonNullable<FileAddressing['webVideoPoster']> {
  return (url) => {
    const poster = posterOf?.(url);
    if (!poster) return undefined;
    return {
      url: schemeAddress('vq-file', fileKey, WEB_VIDEO_POSTER, `v=web&still=${poster.hash}`),
      size: poster.size,
    };
  };
}

function pictureCopies(
  addressOf: (record: ResourceRecord) => string | undefined,
  { copy }: KnownPictures,
): Pick<FileAddressing, 'pictureCopy'> {
  if (!copy) return {};
  return {
    pictureCopy(record, part) {
      const picture = largePictureOf(record);
      const name = picture ? copy(picture, part) : null;
      return typeof name === 'string' ? `${addressOf(record)}-${name}` : name;
    },
  };
}

/** It has no file: the name says what the picture stands for. */
export const WEB_VIDEO_POSTER = 'stills/web.mp4';

export function movieOf({ absolutePath, fingerprint }: ResourceRecord): Movie | undefined {
  return absolutePath !== undefined && fingerprint !== undefined ? { absolutePath, fingerprint } : undefined;
}

export function largePictureOf({ absolutePath, fingerprint, mime, size }: ResourceRecord): LargePicture | undefined {
  if (absolutePath === undefined || fingerprint === undefined || mime === undefined || !size) return undefined;
  return { absolutePath, fingerprint, mime, size };
}

/** Stills are served from where they are kept, so the movies behind them needn't be copied. */
const STILLS = 'stills';

/** Copies of the files, in the folder where `stageOutputFiles` puts them. */
export function outputFileAddressing(fileKey: string, known: KnownPictures = {}): FileAddressing {
  const stillAddress = ({ reference }: ResourceRecord) =>
    schemeAddress('vq-file', fileKey, `${STILLS}/${basename(reference.path)}`, 'v=copy');
  return {
    fileAddress: (record) => schemeAddress('vq-file', fileKey, stagedPath(record), versionOf(record)),
    frame: movieFrames(stillAddress, known.still),
    webVideoPoster: posters(fileKey, known),
    ...pictureCopies(stillAddress, known),
    shippedFontAddress,
  };
}

/** Another file has another path, and so has the same file after a change. */
export function stagedPath({ reference, fingerprint }: ResourceRecord): string {
  const { scope, path } = reference;
  return `${sha256(JSON.stringify([scope, path, fingerprint])).slice(0, 32)}/${basename(path)}`;
}

/** The path of a theme's file in the presentation's folder. */
function themeRelativePath(absolutePath: string, path: string): string {
  const steps = path.split('/');
  const theme = steps.reduce((folder) => dirname(folder), absolutePath);
  const isInside = basename(dirname(theme)) === THEMES_FOLDER;
  if (!isInside || posixRelativePath(theme, absolutePath).normalize('NFC') !== path.normalize('NFC')) {
    throw new Error(`Render resource is outside its theme: ${absolutePath}`);
  }
  return [THEMES_FOLDER, basename(theme), path].join('/');
}
