/**
 * What a file really is. Pictures from the web often carry the ending of another format: under their own one they show
 * everywhere, and their sizes can be read.
 */
import { mediaFileType, type MediaFileType } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { basename, extname } from 'node:path';

const HEADS: readonly (readonly [extension: string, head: RegExp])[] = [
  ['png', /^\x89PNG\r\n\x1a\n/],
  ['jpg', /^\xff\xd8\xff/],
  ['gif', /^GIF8[79]a/],
  ['webp', /^RIFF[^]{4}WEBP/],
  ['avif', /^[^]{4}ftypavi[fs]/],
];

/** What cameras and scanners write and no browser shows, whatever its ending says: HEIC and TIFF. */
const FOREIGN_PHOTO = /^(?:[^]{4}ftyp(?:hei[cxms]|hev[cx])|II\*\0|MM\0\*)/;

/** The name with the ending that its content has. Refuses what no presentation shows. */
export function nameByContent(path: string, head: Uint8Array): { readonly name: string; readonly type: MediaFileType } {
  const name = basename(path);
  const said = mediaFileType(name);
  const start = String.fromCharCode(...head.subarray(0, 16));
  if (FOREIGN_PHOTO.test(start)) throw new AuthorError(text.images.import.unsupportedPhoto(name));
  const [found] = HEADS.find(([, pattern]) => pattern.test(start)) ?? [];
  const type = found === undefined ? said : mediaFileType(`picture.${found}`);
  if (!type) throw new AuthorError(text.images.import.unsupported(name));
  if (said?.mime === type.mime) return { name, type };
  // A picture without an ending, or with that of another picture.
  if (said && said.type !== 'image') throw new AuthorError(text.images.import.unsupported(name));
  const extension = extname(name);
  const stem = said || extension === '' ? name.slice(0, name.length - extension.length) : name;
  return { name: `${stem}.${found}`, type };
}
