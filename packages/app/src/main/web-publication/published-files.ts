/**
 * The files of a publication. Each is copied once, when the first slide that shows it asks for its address there. Its name
 * is the digest of what is in it: so an update changes no address but of what has changed, and browsers keep what they have.
 */
import { copyFile, mkdir, rename, rm, writeFile } from 'node:fs/promises';
import { basename, extname, join, resolve } from 'node:path';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { parseSchemeUrl, schemeAddress, withoutDiagramLayer } from '@velmora/shell/addresses';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { digestStableFile } from '@velmora/storage/files/stable-reads';
import type { PublishedFile } from '../../shared/web-publication/page-record.ts';
import { nameByContent } from '../media/file-kinds.ts';
import { copyForStrangers } from '../output/copy-for-strangers.ts';
import type { DocumentServices } from '../output/staged-document.ts';

export interface PublishedFilesOptions {
  /** The document's files, which its pages read under the key. */
  readonly fileKey: string;
  readonly fileRoot: string;
  readonly folder: string;
  /** Give the pictures of films, and of videos on the web. */
  readonly stills?: Pick<NonNullable<DocumentServices['stills']>, 'read'> | undefined;
  readonly posters?: Pick<NonNullable<DocumentServices['posters']>, 'read'> | undefined;
  /** Gives the smaller copies of pictures that have far more pixels than a screen. */
  readonly shownPictures?: Pick<NonNullable<DocumentServices['shownPictures']>, 'read'> | undefined;
}

export class PublishedFiles {
  readonly #options: PublishedFilesOptions;
  readonly #addresses = new Map<string, Promise<string>>();
  readonly #films = new Map<string, Promise<PublishedFile>>();
  /** By their addresses. */
  readonly #files = new Map<string, PublishedFile>();
  #count = 0;

  constructor(options: PublishedFilesOptions) {
    this.#options = options;
  }

  /** Those that were asked for so far. */
  get files(): readonly PublishedFile[] {
    return [...this.#files.values()];
  }

  /** The address in the publication of what the document shows under this one. */
  readonly publish = async (address: string): Promise<string> => {
    const file = withoutDiagramLayer(address);
    let published = this.#addresses.get(file);
    if (!published) this.#addresses.set(file, (published = this.#copied(file)));
    return `${await published}${address.slice(file.length)}`;
  };

  /** The same for what some slide has asked for already; nothing for all else. */
  async published(address: string): Promise<string | undefined> {
    return this.#addresses.get(address);
  }

  /** Adds a file that was made for the publication. */
  async add(name: string, bytes: Uint8Array): Promise<string> {
    return (await this.#placed(name, (path) => writeFile(path, bytes))).path;
  }

  /** The copy of a film that lies outside the document. */
  film(film: string): Promise<PublishedFile> {
    let published = this.#films.get(film);
    if (!published) this.#films.set(film, (published = this.#placed(basename(film), (path) => copyFile(film, path))));
    return published;
  }

  async #copied(address: string): Promise<string> {
    const { fileKey, fileRoot, stills, posters, shownPictures } = this.#options;
    const place = parseSchemeUrl(address, ['vq-file']);
    const file = place?.key === fileKey ? resolve(fileRoot, place.path) : undefined;
    if (file === undefined || !isWithinFolder(fileRoot, file)) throw new Error(`Unknown rendered file: ${address}`);
    const still = STILL.exec(address)?.[1];
    if (still === undefined) return (await this.#placed(basename(file), (path) => copyForStrangers(file, path))).path;
    const bytes = (await stills?.read(still)) ?? (await posters?.read(still)) ?? (await shownPictures?.read(still));
    if (!bytes) throw new Error(`A picture of the presentation is gone: ${address}`);
    return this.add(nameByContent('still.png', bytes.subarray(0, 16)).name, bytes);
  }

  async #placed(name: string, write: (path: string) => Promise<void>): Promise<PublishedFile> {
    const mime = mediaFileType(name)?.mime;
    if (mime === undefined) throw new Error(`No file of a presentation: ${name}`);
    const folder = join(this.#options.folder, 'vq-file', MEDIA);
    await mkdir(folder, { recursive: true });
    const coming = join(folder, `${(this.#count += 1)}.new`);
    await write(coming);
    const { sha256, size: bytes } = await digestStableFile(coming, 'Published file');
    const address = schemeAddress('vq-file', MEDIA, `${sha256}${extname(name).toLowerCase()}`);
    const known = this.#files.get(address);
    if (known) {
      await rm(coming);
      return known;
    }
    const placed = { path: address, bytes, sha256, mime };
    this.#files.set(address, placed);
    await rename(coming, join(this.#options.folder, address));
    return placed;
  }
}

const MEDIA = 'published';
/** Of a picture that is kept elsewhere, by its name. */
const STILL = /[?&](?:still=|v=copy-)([\da-f]{64})$/;
