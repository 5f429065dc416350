/** XMP facts, which are XML, for a picture that was drawn anew: see the EXIF facts beside them. */
import { literalPattern } from '../../base/text/character-classes.ts';
import type { PictureSize } from './types.ts';

const NAMESPACES = {
  tiff: 'http://ns.adobe.com/tiff/1.0/',
  exif: 'http://ns.adobe.com/exif/1.0/',
  photoshop: 'http://ns.adobe.com/photoshop/1.0/',
  note: 'http://ns.adobe.com/xmp/note/',
} as const;

interface Fact {
  readonly namespace: keyof typeof NAMESPACES;
  readonly name: string;
  /** Without a value the fact is taken out. */
  readonly value?: number;
}

export function correctedXmp(packet: string, { width, height }: PictureSize, upright: boolean): string {
  const facts: Fact[] = [
    { namespace: 'tiff', name: 'ImageWidth', value: width },
    { namespace: 'tiff', name: 'ImageLength', value: height },
    { namespace: 'exif', name: 'PixelXDimension', value: width },
    { namespace: 'exif', name: 'PixelYDimension', value: height },
    { namespace: 'exif', name: 'ColorSpace', value: 65535 }, // uncalibrated
    { namespace: 'photoshop', name: 'ICCProfile' },
    { namespace: 'note', name: 'HasExtendedXMP' },
  ];
  if (upright) facts.push({ namespace: 'tiff', name: 'Orientation', value: 1 });

  let corrected = packet;
  for (const { namespace, name, value } of facts) {
    for (const prefix of prefixesOf(NAMESPACES[namespace], packet)) {
      corrected = withFact(corrected, literalPattern(`${prefix}:${name}`), value);
    }
  }
  return withoutPadding(corrected);
}

/** The short names that the packet gives to the namespace: any, and more than one, are allowed. */
function prefixesOf(namespace: string, packet: string): Set<string> {
  const declared = new RegExp(`xmlns:([^\\s=]+)\\s*=\\s*["']${literalPattern(namespace)}["']`, 'g');
  return new Set(Array.from(packet.matchAll(declared), ([, prefix]) => prefix!));
}

/** A fact that the packet tells, as an attribute or an element, gets the value. */
function withFact(packet: string, name: string, value: number | undefined): string {
  return packet
    .replace(new RegExp(`(\\s${name}\\s*=\\s*)(?:"[^"]*"|'[^']*')`, 'g'), (_, start: string) =>
      value === undefined ? '' : `${start}"${value}"`,
    )
    .replace(new RegExp(`(<${name}(?:\\s[^>]*)?>)[^<]*(</${name}\\s*>)`, 'g'), (_, start: string, end: string) =>
      value === undefined ? '' : `${start}${value}${end}`,
    );
}

/** Packets end with kilobytes of blanks, kept for changes in place. */
function withoutPadding(packet: string): string {
  const end = packet.lastIndexOf('<?xpacket end=');
  return end < 0 ? packet : `${packet.slice(0, end).trimEnd()}\n${packet.slice(end)}`;
}
