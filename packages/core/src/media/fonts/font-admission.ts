/** Whether a font that a theme carries may be used, and whether it can be. */
import { isEmbeddedFont, readEmbeddedFontHeader, unscrambleFontData } from './embedded-opentype.ts';
import { faceDescriptor } from './face-matching.ts';
import type { FaceDescriptor } from './face-matching.ts';
import { extractFontFace, fontFaceCount } from './font-files.ts';
import { FontRefusalError } from './font-refusal.ts';
import type { FontRefusal } from './font-refusal.ts';
import { fontInfo } from './opentype.ts';
import type { EmbeddingPermission, FontInfo } from './opentype.ts';
import { tableDirectory } from './sfnt.ts';

export interface AdmittedFont extends FaceDescriptor {
  /** The plain font, as pages load it. */
  readonly font: Uint8Array;
  readonly mime: 'font/otf' | 'font/ttf';
  readonly info: FontInfo;
  readonly refusal?: undefined;
}

/** Without these no browser draws a font. */
const NEEDED_TABLES = ['cmap', 'head', 'hhea', 'hmtx', 'maxp'];

/** Takes a plain font or a whole `.eot` file. `themeFamily` is what the theme calls the family. */
export function admitFontFile(
  bytes: Uint8Array,
  { themeFamily }: { readonly themeFamily: string },
): AdmittedFont | { readonly refusal: FontRefusal } {
  try {
    const font = onlyFace(isEmbeddedFont(bytes) ? embeddedFont(bytes) : bytes);
    const info = fontInfo(font);
    const refusal = fontEmbeddingRefusal(info.embedding, themeFamily);
    if (refusal) return { refusal };
    return { font, mime: info.cff ? 'font/otf' : 'font/ttf', info, ...faceDescriptor(info) };
  } catch (error) {
    if (error instanceof FontRefusalError) return { refusal: error.authorMessage };
    throw error;
  }
}

/** Why a family may not travel inside a document that others open and edit; nothing when it may. */
export function fontEmbeddingRefusal(embedding: EmbeddingPermission, family: string): FontRefusal | undefined {
  const code = REFUSALS[embedding];
  return code && { code, values: { family } };
}

const REFUSALS = {
  installable: undefined,
  editable: undefined,
  'view-and-print': 'font.view-and-print',
  'bitmaps-only': 'font.bitmaps-only',
  restricted: 'font.restricted',
  unknown: 'font.embedding-unknown',
} as const satisfies Record<EmbeddingPermission, FontRefusal['code'] | undefined>;

function embeddedFont(file: Uint8Array): Uint8Array {
  const { offset, length, scrambled } = readEmbeddedFontHeader(file, file.length);
  return unscrambleFontData(file.subarray(offset, offset + length), scrambled);
}

function onlyFace(font: Uint8Array): Uint8Array {
  if (fontFaceCount(font) !== 1) throw new FontRefusalError({ code: 'font.one-face' });
  const face = extractFontFace(font, 0);
  const tables = tableDirectory(face);
  if (!NEEDED_TABLES.every((tag) => tables.has(tag))) throw new FontRefusalError({ code: 'font.tables-missing' });
  return face;
}
