/** XMP facts, which are XML, for a picture that was drawn anew: see the EXIF facts beside them. */
import type { PictureSize } from './types.ts';

const TIFF = 'http://ns.adobe.com/tiff/1.0/';
const EXIF = 'http://ns.adobe.com/exif/1.0/';
const PHOTOSHOP = 'http://ns.adobe.com/photoshop/1.0/';
const NOTE = 'http://ns.adobe.com/xmp/note/';

/** Without a value the fact is taken out. */
type Correction = readonly [namespace: string, name: string, value?: number];

export function correctedXmp(packet: string, { width, height }: PictureSize, upright: boolean): string {
  const corrections: Correction[] = [
    [TIFF, 'ImageWidth', width],
    [TIFF, 'ImageLength', height],
    [EXIF, 'PixelXDimension', width],
    [EXIF, 'PixelYDimension', height],
    [EXIF, 'ColorSpace', 65535], // uncalibrated
    [PHOTOSHOP, 'ICCProfile'],
    [NOTE, 'HasExtendedXMP'],
  ];
  if (upright) corrections.push([TIFF, 'Orientation', 1]);

  const values = valuesByName(packet, corrections);
  const corrected = (told: string, name: string, start: string, end: string) => {
    const value = values.get(name);
    if (value === undefined) return values.has(name) ? '' : told;
    return `${start}${value}${end}`;
  };
  return withoutPadding(packet)
    .replace(ATTRIBUTE, (told, start: string, name: string) => corrected(told, name, `${start}"`, '"'))
    .replace(ELEMENT, (told, start: string, name: string, end: string) => corrected(told, name, start, end));
}

// The packet may be long and made to do harm: none of these patterns reads on from many places to the same far end.
const ATTRIBUTE = /(\s([^\s:=<>"']+:\w+)\s*=\s*)(?:"[^"]*"|'[^']*')/g;
const ELEMENT = /(<([^\s:=<>"']+:\w+)(?:\s[^<>]*)?>)[^<]*(<\/\2\s*>)/g;
const DECLARATION = /xmlns:([^\s:=]+)\s*=\s*["']([^"']*)["']/g;

/** By the full name, such as "tiff:ImageWidth". A packet may give a namespace any short name, and more than one. */
function valuesByName(packet: string, corrections: readonly Correction[]): ReadonlyMap<string, number | undefined> {
  const values = new Map<string, number | undefined>();
  for (const [, prefix, declared] of packet.matchAll(DECLARATION)) {
    for (const [namespace, name, value] of corrections) {
      if (namespace === declared) values.set(`${prefix}:${name}`, value);
    }
  }
  return values;
}

/** Packets end with kilobytes of blanks, kept for changes in place. */
function withoutPadding(packet: string): string {
  const end = packet.lastIndexOf('<?xpacket end=');
  return end < 0 ? packet : `${packet.slice(0, end).trimEnd()}\n${packet.slice(end)}`;
}
