/**
 * The font files behind the typefaces that words use, to be carried by the PowerPoint file. PowerPoint takes no fonts
 * with PostScript outlines, and knows four faces of a typeface.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { matchFace, weightRange } from '@velmora/core/media/fonts/face-matching';
import { fontInfo } from '@velmora/core/media/fonts/opentype';
import { SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { RenderDependencies, ResourceRecord } from '@velmora/core/render/files';
import { type FaceName, FACES, type UsedTypeface } from './typefaces.ts';

export interface CarriedFont {
  readonly typeface: string;
  readonly family: string;
  /** The faces that words use, as plain font files. */
  readonly faces: Readonly<Partial<Record<FaceName, Uint8Array>>>;
}

type FontSources = Pick<RenderDependencies, 'records' | 'bundledFontsRoot'>;

/** Without those that PowerPoint can't take. */
export async function carriedFonts(
  used: readonly UsedTypeface[],
  { records, bundledFontsRoot }: FontSources,
): Promise<readonly CarriedFont[]> {
  const fonts: CarriedFont[] = [];
  for (const { name, family, styles, faces } of used) {
    const sources = styles ? shippedFaces(styles, bundledFontsRoot) : themeFaces(family, records);
    const carried: Partial<Record<FaceName, Uint8Array>> = {};
    for (const face of FACES.filter((each) => faces.has(each))) {
      const bytes = await sources[face]?.();
      if (bytes && !fontInfo(bytes).cff) carried[face] = bytes;
    }
    if (Object.keys(carried).length > 0) fonts.push({ typeface: name, family, faces: carried });
  }
  return fonts;
}

/** The families that a reader of the file needs to have, each once. */
export function familiesLeftOut(used: readonly UsedTypeface[], carried: readonly CarriedFont[]): readonly string[] {
  const there = new Set(carried.map(({ typeface }) => typeface));
  return [...new Set(used.flatMap(({ name, family }) => (there.has(name) ? [] : [family])))];
}

type FaceSources = Readonly<Partial<Record<FaceName, () => Promise<Uint8Array>>>>;

function shippedFaces(styles: NonNullable<UsedTypeface['styles']>, folder: string | null): FaceSources {
  if (folder === null) return {};
  const files = Object.entries(styles).map(([face, file]) => [face, () => readFile(join(folder, file))] as const);
  return Object.fromEntries(files);
}

/** Of a theme's own family. A file serves one face: its bold would be its regular otherwise. */
function themeFaces(family: string, records: readonly ResourceRecord[]): FaceSources {
  const name = sceneFontFamily(family);
  const files = records.flatMap(({ kind, dataUrl, fontFaces }) =>
    kind === 'font' && dataUrl !== undefined
      ? fontFaces.flatMap((face) => {
          const style = face.style === 'italic' ? ('italic' as const) : ('normal' as const);
          return face.family === name ? [{ weight: face.weight, style, dataUrl }] : [];
        })
      : [],
  );
  const taken = new Set<string>();
  const chosen = FACES.flatMap((face) => {
    const [isBold, isItalic] = [face.startsWith('bold'), /italic/i.test(face)];
    const match = matchFace(files, isBold ? 700 : 400, isItalic);
    if (!match || (match.style === 'italic') !== isItalic || taken.has(match.dataUrl)) return [];
    const { min, max } = weightRange(match);
    if (isBold ? max < SCENE_BOLD_WEIGHT : min > 500) return [];
    taken.add(match.dataUrl);
    const bytes = async () => Buffer.from(match.dataUrl.slice(match.dataUrl.indexOf(',') + 1), 'base64');
    return [[face, bytes] as const];
  });
  return Object.fromEntries(chosen);
}
