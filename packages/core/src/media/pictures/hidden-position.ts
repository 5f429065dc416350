/**
 * Photos of telephones tell where they were taken, to a few metres, and programs add the names of the places. For strangers
 * that is taken out, in the place where it stands: whose picture it is, when it was taken and what it is called may be meant
 * to be known.
 */
import { joinedBytes, latin1, latin1Bytes, viewOf } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import { type Directory, directoryAt, entriesOf, mainDirectory } from './exif-directories.ts';
import { APP1, EXIF_HEADER, jpegSegments } from './headers/jpeg.ts';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, pngChunks, writePngChunk } from './headers/png.ts';
import { webpChunks } from './headers/webp.ts';
import { type EncodedPicture, hasKeptMetadata } from './metadata.ts';

export function withoutPosition({ bytes, mime }: EncodedPicture): Uint8Array {
  const copy = new Uint8Array(bytes); // what a Buffer slices off stays a part of it
  switch (mime) {
    case 'image/jpeg':
      hideInJpeg(copy);
      return copy;
    case 'image/png':
      return pngWithoutPosition(copy);
    case 'image/webp':
      hideInWebp(copy);
      return copy;
    case 'image/avif':
      hideInAvif(copy);
      return copy;
    case 'image/svg+xml':
      return svgWithoutPosition(copy);
    default:
      return bytes;
  }
}

function hideInJpeg(jpeg: Uint8Array): void {
  const segments = readFromBytes(
    jpegSegments(() => false),
    jpeg,
  );
  for (const { marker, data, end } of segments) {
    const facts = jpeg.subarray(data, end);
    if (marker === APP13) hideInIptc(facts);
    if (marker !== APP1) continue;
    if (latin1(facts, 0, EXIF_HEADER.length) === EXIF_HEADER) hideInExif(facts.subarray(EXIF_HEADER.length));
    else hideInXmp(facts);
  }
}

function pngWithoutPosition(png: Uint8Array): Uint8Array {
  const kept: Uint8Array[] = [];
  let from = 0;
  for (const { type, data, end } of pngChunks(png)) {
    const start = end - PNG_CHUNK_FRAME - data.length;
    const isText = type.endsWith('Xt') && isFacts(png.subarray(start, end));
    if (type === 'eXIf') hideInExif(data);
    else if (!isText) continue;
    else if (!hideInXmp(data)) {
      kept.push(png.subarray(from, start)); // it is packed: nobody knows what is in it
      from = end;
      continue;
    }
    writePngChunk(png, start, type, data);
  }
  return joinedBytes([...kept, png.subarray(from)]);
}

/** Whether the chunk with a text holds the facts of a picture. */
const isFacts = (chunk: Uint8Array): boolean =>
  hasKeptMetadata({ bytes: joinedBytes([PNG_SIGNATURE, chunk]), mime: 'image/png' });

function hideInWebp(webp: Uint8Array): void {
  const chunks = readFromBytes(
    webpChunks(webp.length, () => false),
    webp,
  );
  for (const { type, data, end } of chunks) {
    const facts = webp.subarray(data, end);
    if (type === 'XMP ') hideInXmp(facts);
    if (type !== 'EXIF') continue;
    const isHeaded = latin1(facts, 0, EXIF_HEADER.length) === EXIF_HEADER; // as only JPEG has to
    hideInExif(isHeaded ? facts.subarray(EXIF_HEADER.length) : facts);
  }
}

/** Its facts lie among its pixels, and begin as nothing else does. */
function hideInAvif(avif: Uint8Array): void {
  for (const { index } of charactersOf(avif).matchAll(/II\*\0\x08\0\0\0|MM\0\*\0\0\0\x08/g)) {
    hideInExif(avif.subarray(index));
  }
  hideInXmp(avif);
}

const GPS_DIRECTORY = 34853;
/** The sizes of values, by their types. */
const VALUE_BYTES = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8];

function hideInExif(tiff: Uint8Array): void {
  const facts = mainDirectory(tiff);
  if (!facts) return;
  const { view, little, main } = facts;
  const pointer = entriesOf(main).find((entry) => view.getUint16(entry, little) === GPS_DIRECTORY);
  if (pointer === undefined) return;
  const position = directoryAt(view, view.getUint32(pointer + 8, little), little);
  if (position) clear(tiff, view, position, little);
  // The entries behind it move up, and so does the way to the next directory.
  tiff.copyWithin(pointer, pointer + 12, main.end + 4);
  tiff.fill(0, main.end - 8, main.end + 4);
  view.setUint16(main.start - 2, (main.end - main.start) / 12 - 1, little);
}

function clear(tiff: Uint8Array, view: DataView, directory: Directory, little: boolean): void {
  for (const entry of entriesOf(directory)) {
    const length = (VALUE_BYTES[view.getUint16(entry + 2, little)] ?? 0) * view.getUint32(entry + 4, little);
    const value = view.getUint32(entry + 8, little);
    if (length > 4) tiff.fill(0, value, value + length);
  }
  tiff.fill(0, directory.start - 2, directory.end);
}

/** Cameras and drones have their own names for it, and all begin alike. The others are those of cities and countries. */
const XMP_NAME =
  '[\\w.-]+:gps\\w*|photoshop:(?:City|State|Country)|Iptc4xmp(?:Core|Ext):' +
  '(?:Location|Sublocation|City|ProvinceState|CountryName|CountryCode|WorldRegion)';
const XMP_POSITION = new RegExp(
  `\\s(?:${XMP_NAME})\\s*=\\s*(?:"[^"]*"|'[^']*')|<(${XMP_NAME})(?:\\s[^<>]*)?>[^<]*</\\1\\s*>`,
  'gi',
);

/** Answers whether the facts can be read. */
function hideInXmp(facts: Uint8Array): boolean {
  const packet = charactersOf(facts);
  for (const { index, 0: told } of packet.matchAll(XMP_POSITION)) facts.fill(0x20, index, index + told.length);
  return packet.includes('<x:xmpmeta') || packet.includes('<rdf:');
}

/** One for each byte. */
const charactersOf = (bytes: Uint8Array): string => new TextDecoder('latin1').decode(bytes);

const APP13 = 0xed;
/** What the words for agencies begin with among the segment's parts: a name and a length follow, then the facts. */
const IPTC = '8BIM\x04\x04';
const IPTC_FACT = 0x1c;
/** The codes and names of places, cities and countries. */
const IPTC_PLACES: ReadonlySet<number> = new Set([26, 27, 90, 92, 95, 100, 101]);

function hideInIptc(facts: Uint8Array): void {
  const start = charactersOf(facts).indexOf(IPTC);
  if (start < 0) return;
  const name = start + IPTC.length;
  let at = name + 2 * Math.floor((facts[name]! + 2) / 2) + 4;
  while (facts[at] === IPTC_FACT && at + 5 <= facts.length) {
    const end = at + 5 + viewOf(facts).getUint16(at + 3);
    if (facts[at + 1] === 2 && IPTC_PLACES.has(facts[at + 2]!)) facts.fill(0x20, at + 5, end);
    at = end;
  }
}

// Drawings

/** Drawing programs write the photos of a drawing into its file, as they are. Some write the ends of lines as `&#10;`. */
const EMBEDDED_PICTURE = /data:image\/[\w.+-]+;base64,([a-z\d+/=\s&#;]+)(?=["'])/gi;

/** What the letters of photos begin with. Their addresses may call them something else. */
const PHOTO_LETTERS: readonly (readonly [start: string, mime: string])[] = [
  ['/9j/', 'image/jpeg'],
  ['iVBORw0KGgo', 'image/png'],
  ['UklGR', 'image/webp'],
];

function svgWithoutPosition(svg: Uint8Array): Uint8Array {
  const kept: Uint8Array[] = [];
  let from = 0;
  for (const { index, 0: address, 1: data = '' } of charactersOf(svg).matchAll(EMBEDDED_PICTURE)) {
    const letters = data.replaceAll(/\s|&#\w+;/g, '');
    const [, mime] = PHOTO_LETTERS.find(([start]) => letters.startsWith(start)) ?? [];
    const isWhole = letters.length % 4 === 0 && /^[a-z\d+/]+={0,2}$/i.test(letters);
    if (mime === undefined || !isWhole) continue; // no photo, or none that anybody sees
    const hidden = withoutPosition({ bytes: latin1Bytes(atob(letters)), mime });
    kept.push(svg.subarray(from, index + address.length - data.length), latin1Bytes(btoa(latin1(hidden))));
    from = index + address.length;
  }
  return joinedBytes([...kept, svg.subarray(from)]);
}
