/**
 * What a picture tells about itself beside its pixels: where and when it was taken, by whom, and whose it is. Drawing
 * a picture anew loses that, so it is taken over from the source, as EXIF and as XMP facts.
 */
import { joinedBytes, latin1, latin1Bytes, viewOf } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import { correctedExif } from './corrected-exif.ts';
import { correctedXmp } from './corrected-xmp.ts';
import { APP1, EXIF_HEADER, jpegSegments } from './headers/jpeg.ts';
import { pngChunks, withChunkAfterHeader } from './headers/png.ts';
import { webpChunks, type WebpChunk } from './headers/webp.ts';
import type { PictureSize } from './types.ts';

export interface EncodedPicture {
  readonly bytes: Uint8Array;
  readonly mime: string;
}

export interface PictureMetadata {
  /** The facts alone, without what each format writes before them. */
  readonly exif?: Uint8Array | undefined;
  readonly xmp?: string | undefined;
}

/**
 * The bytes of the drawn picture, with the facts of its source corrected for it. `upright`: the source's orientation
 * was drawn into the pixels.
 */
export function withMetadataOf(
  source: EncodedPicture,
  drawn: EncodedPicture,
  size: PictureSize,
  upright: boolean,
): Uint8Array {
  const { exif, xmp } = readMetadata(source);
  return withMetadata(drawn, size, {
    exif: exif && correctedExif(exif, size, upright),
    xmp: xmp === undefined ? undefined : correctedXmp(xmp, size, upright),
  });
}

const XMP_KEYWORD = 'XML:com.adobe.xmp';
/** Older programs write these facts into a PNG as texts of their own. */
const METADATA_KEYWORDS = [XMP_KEYWORD, 'Raw profile type exif', 'Raw profile type APP1', 'Raw profile type xmp'];

/** Whether there is anything to lose. */
export function hasKeptMetadata({ bytes, mime }: EncodedPicture): boolean {
  if (mime === 'image/png') {
    return pngChunks(bytes).some(
      ({ type, data }) =>
        type === 'eXIf' || (['tEXt', 'zTXt', 'iTXt'].includes(type) && METADATA_KEYWORDS.includes(keywordOf(data))),
    );
  }
  const { exif, xmp } = readMetadata({ bytes, mime });
  return exif !== undefined || xmp !== undefined;
}

export function readMetadata({ bytes, mime }: EncodedPicture): PictureMetadata {
  switch (mime) {
    case 'image/jpeg':
      return jpegMetadata(bytes);
    case 'image/png':
      return pngMetadata(bytes);
    case 'image/webp':
      return webpMetadata(bytes);
    default:
      return {};
  }
}

export function withMetadata(
  { bytes, mime }: EncodedPicture,
  size: PictureSize,
  metadata: PictureMetadata,
): Uint8Array {
  if (metadata.exif === undefined && metadata.xmp === undefined) return bytes;
  switch (mime) {
    case 'image/jpeg':
      return jpegWithMetadata(bytes, metadata);
    case 'image/png':
      return pngWithMetadata(bytes, metadata);
    case 'image/webp':
      return webpWithMetadata(bytes, size, metadata);
    default:
      return bytes;
  }
}

const JPEG_XMP_HEADER = 'http://ns.adobe.com/xap/1.0/\0';

function jpegMetadata(jpeg: Uint8Array): PictureMetadata {
  const segments = readFromBytes(
    jpegSegments(() => false),
    jpeg,
  );
  const behind = (header: string) => {
    const segment = segments.find(
      ({ marker, data, end }) =>
        marker === APP1 &&
        end <= jpeg.length &&
        end - data > header.length &&
        latin1(jpeg, data, data + header.length) === header,
    );
    return segment && jpeg.subarray(segment.data + header.length, segment.end);
  };
  const xmp = behind(JPEG_XMP_HEADER);
  return { exif: behind(EXIF_HEADER), xmp: xmp && new TextDecoder().decode(xmp) };
}

function jpegWithMetadata(jpeg: Uint8Array, { exif, xmp }: PictureMetadata): Uint8Array {
  // Readers want the format's own segment, APP0, to come first.
  const startsWithApp0 = jpeg[2] === 0xff && jpeg[3] === 0xe0 && jpeg.length >= 6;
  const place = startsWithApp0 ? 4 + viewOf(jpeg).getUint16(4) : 2;
  return joinedBytes([
    jpeg.subarray(0, place),
    ...(exif ? app1Segment(EXIF_HEADER, exif) : []),
    ...(xmp === undefined ? [] : app1Segment(JPEG_XMP_HEADER, new TextEncoder().encode(xmp))),
    jpeg.subarray(place),
  ]);
}

/** Nothing when the facts are longer than a segment can be. */
function app1Segment(header: string, facts: Uint8Array): Uint8Array[] {
  const length = 2 + header.length + facts.length;
  if (length > 0xffff) return [];
  return [Uint8Array.of(0xff, APP1, length >> 8, length & 0xff), latin1Bytes(header), facts];
}

function pngMetadata(png: Uint8Array): PictureMetadata {
  const chunks = pngChunks(png);
  const xmp = chunks.find(({ type, data }) => type === 'iTXt' && keywordOf(data) === XMP_KEYWORD);
  return { exif: chunks.find(({ type }) => type === 'eXIf')?.data, xmp: xmp && internationalText(xmp.data) };
}

function pngWithMetadata(png: Uint8Array, { exif, xmp }: PictureMetadata): Uint8Array {
  let written = png;
  if (xmp !== undefined) {
    const text = joinedBytes([latin1Bytes(`${XMP_KEYWORD}\0\0\0\0\0`), new TextEncoder().encode(xmp)]);
    written = withChunkAfterHeader(written, 'iTXt', text);
  }
  return exif ? withChunkAfterHeader(written, 'eXIf', exif) : written;
}

function keywordOf(textChunk: Uint8Array): string {
  return latin1(textChunk, 0, Math.max(0, textChunk.subarray(0, 80).indexOf(0)));
}

/** After the keyword stand whether and how the text is compressed, its language and the keyword in that language. */
function internationalText(data: Uint8Array): string | undefined {
  const compressed = data.indexOf(0) + 1;
  const language = compressed + 2;
  const keyword = data.indexOf(0, language) + 1;
  const text = data.indexOf(0, keyword) + 1;
  if (data[compressed] !== 0 || keyword === 0 || text === 0) return undefined;
  return new TextDecoder().decode(data.subarray(text));
}

const WEBP_HAS_ALPHA = 0x10;
const WEBP_HAS_EXIF = 0x08;
const WEBP_HAS_XMP = 0x04;

function webpMetadata(webp: Uint8Array): PictureMetadata {
  const chunks = chunksOf(webp);
  const dataOf = (type: string) => {
    const chunk = chunks.find((chunk) => chunk.type === type);
    return chunk && webp.subarray(chunk.data, chunk.end);
  };
  const exif = dataOf('EXIF');
  const xmp = dataOf('XMP ');
  // Some programs write the header that only JPEG has.
  const headed = exif && latin1(exif, 0, EXIF_HEADER.length) === EXIF_HEADER;
  return { exif: headed ? exif.subarray(EXIF_HEADER.length) : exif, xmp: xmp && new TextDecoder().decode(xmp) };
}

function webpWithMetadata(webp: Uint8Array, size: PictureSize, { exif, xmp }: PictureMetadata): Uint8Array {
  const chunks = chunksOf(webp);
  if (chunks.length === 0) return webp;
  const flags = (exif ? WEBP_HAS_EXIF : 0) | (xmp === undefined ? 0 : WEBP_HAS_XMP);
  const pieces = chunks.map(({ type, data, end }) => webpChunk(type, webp.slice(data, end)));
  const extended = chunks.findIndex(({ type }) => type === 'VP8X');
  if (extended >= 0) pieces[extended]![8]! |= flags;
  else pieces.unshift(webpChunk('VP8X', extendedHeader(flags | alphaFlag(webp, chunks), size)));
  if (exif) pieces.push(webpChunk('EXIF', exif));
  if (xmp !== undefined) pieces.push(webpChunk('XMP ', new TextEncoder().encode(xmp)));

  const body = joinedBytes([latin1Bytes('WEBP'), ...pieces]);
  return joinedBytes([latin1Bytes('RIFF'), uint32(body.length), body]);
}

function chunksOf(webp: Uint8Array): WebpChunk[] {
  return readFromBytes(
    webpChunks(webp.length, () => false),
    webp,
  );
}

function extendedHeader(flags: number, { width, height }: PictureSize): Uint8Array {
  return joinedBytes([
    Uint8Array.of(flags, 0, 0, 0),
    uint32(width - 1).subarray(0, 3),
    uint32(height - 1).subarray(0, 3),
  ]);
}

/** A lossless picture tells by itself, behind its signature and size, whether it has transparent pixels. */
function alphaFlag(webp: Uint8Array, chunks: readonly WebpChunk[]): number {
  const lossless = chunks.find(({ type, length }) => type === 'VP8L' && length >= 5);
  return lossless && viewOf(webp).getUint32(lossless.data + 1, true) & (1 << 28) ? WEBP_HAS_ALPHA : 0;
}

function webpChunk(type: string, data: Uint8Array): Uint8Array {
  return joinedBytes([latin1Bytes(type), uint32(data.length), data, new Uint8Array(data.length % 2)]);
}

function uint32(value: number): Uint8Array {
  const bytes = new Uint8Array(4);
  viewOf(bytes).setUint32(0, value, true);
  return bytes;
}
