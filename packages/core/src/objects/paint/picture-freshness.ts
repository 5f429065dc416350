/**
 * Whether the picture of an image shows the code that it is made from.
 *
 * A picture carries the fingerprint of what it was drawn from: the code, and of a diagram the font of its labels. A
 * formula has its own letters. When the fingerprint is another than that of today, the picture is out of date.
 */
import { sha256HexOfText } from '../../base/digests.ts';
import { canonicalJson } from '../../base/json/write-json.ts';
import type { ImageObject } from '../records/object-record.ts';
import type { PictureSource } from '../records/property-values.ts';

/** What a drawing depends on beside its code. */
export interface PictureLook {
  /** The family of the labels in diagrams. */
  readonly labelFont: string;
}

export function pictureLook(familyOf: (role: 'body') => string): PictureLook {
  return { labelFont: familyOf('body') };
}

/** The drawing rules of today. Another number makes all pictures out of date that were drawn by older ones. */
const DRAWN_BY = 1;

export function pictureCodeFingerprint({ type, code }: PictureSource, { labelFont }: PictureLook): string {
  const drawnFrom = type === 'mermaid' ? { code, labelFont } : { code };
  return `velmora/${type}/${DRAWN_BY}:sha256:${sha256HexOfText(canonicalJson(drawnFrom))}`;
}

/** Whether this version draws pictures from such code. */
export function readsPictureSource(source: unknown): source is PictureSource {
  const { type } = (source ?? {}) as Partial<PictureSource>;
  return type === 'latex' || type === 'mermaid';
}

export function pictureSourceOf({ source }: Pick<ImageObject, 'source'>): PictureSource | undefined {
  return readsPictureSource(source) ? source : undefined;
}

export function pictureRenderNeed(
  image: Pick<ImageObject, 'source' | 'builtFrom'> & { readonly file?: string },
  look: PictureLook,
): 'none' | 'no-picture' | 'out-of-date' {
  const source = pictureSourceOf(image);
  if (!source) return 'none';
  if (image.file === undefined) return 'no-picture';
  return image.builtFrom === pictureCodeFingerprint(source, look) ? 'none' : 'out-of-date';
}
