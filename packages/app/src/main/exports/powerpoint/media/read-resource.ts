/** The files that slides show, as PowerPoint takes them. All are read from the export's copies, which nobody changes. */
import { readFile } from 'node:fs/promises';
import { extname, join as joinPath } from 'node:path';
import { preparedResourceKey, type ResourceKind, type ResourceReference } from '@velmora/core/base/names/resource-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { pictureCopies } from '@velmora/core/render/picture-copies';
import { withoutPosition } from '@velmora/core/media/pictures/hidden-position';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { staticSvg } from '@velmora/core/media/pictures/svg-stills';
import type { ResourceRecord } from '@velmora/core/render/files';
import { sha256 } from '@velmora/storage/files/digests';
import { DRAWN_FORMATS } from '../../../media/redraw-picture.ts';
import { stagedPath } from '../../../output/file-addresses.ts';
import type { StagedJoin } from '../../../output/staged-document.ts';
import type { PackedFile } from '../package/elements.ts';
import { mediaFile } from '../package/packed-files.ts';
import type { DrawingPage } from './drawing-page.ts';
import type { MadeMedia } from './made-media.ts';

/**
 * What is known of one file after reading. The size is that of the record even where the packed
 * file has been shrunk.
 */
export interface MediaResource {
  readonly record: ResourceRecord;
  readonly file: PackedFile;
  /** Where the copy lies. */
  readonly path: string;
  readonly size?: PictureSize | undefined;
  /** What PowerPoint gets instead of the file. */
  readonly warning?: string;
  /** Of an SVG drawing, as it stands still. */
  readonly svg?: Uint8Array;
}

const SVG = 'image/svg+xml';
/** Formats that PowerPoint can't show. */
const CONVERTED = new Map([
  ['image/webp', 'WebP'],
  ['image/avif', 'AVIF'],
]);

/** A picture that needs more of its pixels than this, across and down, keeps them all. */
const MOST_TO_SHRINK = 0.75;

/**
 * Reads each record once, however many slides show it. The needs of the pictures are gathered in
 * the constructor, before the first read, because they decide whether a picture is shrunk.
 */
export class MediaReader {
  readonly #records: ReadonlyMap<string, ResourceRecord>;
  readonly #folder: string;
  readonly #drawing: DrawingPage | undefined;
  readonly #made: Pick<MadeMedia, 'copy'>;
  /**
   * Holds promises, not results, so that a second request during the first read waits for the same
   * one.
   */
  readonly #read = new Map<string, Promise<MediaResource | undefined>>();
  /** How many pixels the longer sides of large pictures need. */
  readonly #needs = new Map<string, number>();

  constructor(
    { join, fileRoot }: Pick<StagedJoin, 'join' | 'fileRoot'>,
    made: Pick<MadeMedia, 'copy'>,
    drawing: DrawingPage | undefined,
  ) {
    this.#records = new Map(join.dependencies.records.map((record) => [record.key, record]));
    this.#folder = fileRoot;
    this.#made = made;
    this.#drawing = drawing;
    // Without a page to draw on nothing can be shrunk, so no needs are noted and pictures count as
    // small enough.
    if (!drawing) return;
    const { width, height } = join.selectedMaster.master.size;
    const longest = Math.max(width, height) * drawing.scale;
    pictureCopies(join.dependencies.records, join.slides, ({ key }, part) => {
      // The part is a share of the slide's longer side. At 1280 and a scale of 2, a part of 0.5
      // needs 1280 pixels.
      this.#needs.set(key, part * longest);
      return null;
    });
  }

  /** Nothing for a file that isn't there, or that can't be turned into what PowerPoint shows. */
  async read(reference: ResourceReference | undefined, kind: ResourceKind): Promise<MediaResource | undefined> {
    const record = reference && this.#records.get(preparedResourceKey(reference, kind));
    if (record?.status !== 'available' || record.mime === undefined) return undefined;
    if (!this.#read.has(record.key)) this.#read.set(record.key, this.#resource(record, record.mime));
    return this.#read.get(record.key);
  }

  async #resource(record: ResourceRecord, mime: string): Promise<MediaResource | undefined> {
    const path = joinPath(this.#folder, stagedPath(record));
    const { size, kind, orientation = 1 } = record;
    if (mime === SVG && kind === 'image') {
      const given = await readFile(path);
      // The position is taken out here because a drawing is packed from these bytes and doesn't
      // pass through the copy at the end, which other files get.
      const svg = withoutPosition({ bytes: staticSvg(given) ?? given, mime });
      return { record, path, size, svg, file: packed(svg, SVG) };
    }
    const isPoster = kind === 'poster' && mime !== 'image/png';
    const isConverted = isPoster || CONVERTED.has(mime);
    // A picture 4000 wide that needs 1280 has a share of 0.32 and is shrunk. An unknown need gives
    // infinity and an unknown size 1, and both leave it as large as it is.
    const share = size ? (this.#needs.get(record.key) ?? Infinity) / Math.max(size.width, size.height) : 1;
    const isTooLarge = share < MOST_TO_SHRINK && DRAWN_FORMATS.has(mime);
    // A picture with another orientation than 1 has to be drawn anew, whatever its size.
    const hasToBeDrawn = isConverted || (mime.startsWith('image/') && orientation !== 1);
    if (hasToBeDrawn || isTooLarge) {
      const drawnMime = isConverted ? 'image/png' : mime;
      const drawn = size && isTooLarge ? { width: size.width * share, height: size.height * share } : size;
      const bytes = drawn && (await this.#drawing?.redrawn({ bytes: await readFile(path), mime, drawnMime }, drawn));
      const name = CONVERTED.get(mime) ?? mime.replace(/^image\/|\+.*$/g, '').toUpperCase();
      // A JPEG poster becomes a PNG and is warned of too; an SVG poster is drawn without a
      // warning.
      const warning = isConverted && mime !== SVG && { warning: text.pptx.bitmapConverted(name) };
      if (bytes) return { record, path, size, file: packed(bytes, drawnMime), ...warning };
      // Shrinking alone may fail, as the whole file can still be copied. A picture that had to be
      // converted or turned has no such way out and counts as unavailable.
      if (hasToBeDrawn) return undefined;
    }
    // Types outside the list, such as those of sounds and films, keep the ending of their file, or
    // get "bin" if it has none.
    const extension = ENDINGS.get(mime) ?? (extname(path).slice(1) || 'bin');
    return { record, path, size, file: await this.#made.copy(path, mime, extension) };
  }
}

const ENDINGS = new Map([
  ['image/png', 'png'],
  ['image/jpeg', 'jpeg'],
  ['image/gif', 'gif'],
  [SVG, 'svg'],
]);

/** What was made for the package, as one of its files. */
export function packed(content: Uint8Array, contentType: string): PackedFile {
  return mediaFile({ content, contentType, extension: ENDINGS.get(contentType)!, digest: sha256(content) });
}
