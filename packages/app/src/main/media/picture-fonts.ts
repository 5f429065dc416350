/**
 * The fonts for the words in diagrams: those of the slides. Which ones a diagram needs shows only while it is drawn, so
 * it begins with the font of the theme, and others come along for the letters that this one lacks.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { bundledFontFamily } from '@velmora/core/media/fonts/shipped-fonts';
import { sceneFontFamilies } from '@velmora/core/themes/fonts';
import { admitFontRecords, dependencyFontFaces } from '@velmora/storage/resources/font-dependencies';
import type { DocumentHost } from '../documents/document-host.ts';
import type { DiagramFace, DiagramFonts } from '../workers/model-worker/pictures/picture-requests.ts';

/** Draws any character, as a box. */
const BOXES = 'Adobe NotDef';

export class PictureFonts {
  readonly #host: DocumentHost;
  readonly #shipped: string;
  /** By family, for the theme as it was last. */
  #faces = new Map<string, Promise<readonly DiagramFace[]>>();
  #theme = '';

  /** @param shipped the folder with the fonts of the application */
  constructor(host: DocumentHost, shipped: string) {
    this.#host = host;
    this.#shipped = shipped;
  }

  /** For a diagram that nobody has tried to draw yet. */
  first(): Promise<DiagramFonts> {
    return this.#of(this.#candidates.slice(0, 1));
  }

  /** With the families that may have the letters. Nothing when there are none left to try. */
  async further(fonts: DiagramFonts, letters: readonly string[]): Promise<DiagramFonts | undefined> {
    const more = this.#candidates.filter((family) => !fonts.families.includes(family) && mayDraw(family, letters));
    return more.length > 0 ? this.#of([...fonts.families, ...more]) : undefined;
  }

  get #candidates(): readonly string[] {
    const { core, theme } = this.#host;
    const families = sceneFontFamilies(theme.resolved.master.fonts, 'body', core.document.locale);
    // Pictures of emoji have no outlines; another family has them.
    const drawn = families
      .filter((family) => family !== BOXES)
      .map((each) => bundledFontFamily(each)?.outlines ?? each);
    return [...new Set(drawn)];
  }

  async #of(families: readonly string[]): Promise<DiagramFonts> {
    const { revision } = this.#host.theme;
    if (revision !== this.#theme) this.#faces = new Map();
    this.#theme = revision;
    const known = this.#faces;
    const faces = await Promise.all(
      families.map((family) => {
        const loading = known.get(family) ?? this.#load(family);
        known.set(family, loading);
        const forget = () => known.get(family) === loading && known.delete(family);
        loading.then((found) => found.length === 0 && forget(), forget);
        return loading;
      }),
    );
    return { labelFont: families[0]!, families, faces: faces.flat() };
  }

  async #load(family: string): Promise<readonly DiagramFace[]> {
    const name = sceneFontFamily(family);
    const own = await this.#themeFaces(name);
    if (own.length > 0) return own;
    const shipped = SERVED_FONT_FACES.filter((face) => sceneFontFamily(face.family) === name);
    return Promise.all(
      shipped.map(async ({ weight, style, file }) => {
        return { family: name, weight, style, bytes: await readFile(join(this.#shipped, file)) };
      }),
    );
  }

  async #themeFaces(name: string): Promise<readonly DiagramFace[]> {
    const { found } = this.#host.theme;
    if (!found) return [];
    const records = await admitFontRecords({ selectedMaster: found.selected, bundledFontsRoot: this.#shipped });
    const faces = await dependencyFontFaces({ records, bundledFontsRoot: this.#shipped }, new Set([name]));
    return faces.map((face) => ({ ...face, style: face.style === 'italic' ? 'italic' : 'normal' }));
  }
}

/** False only for a family that surely has none of the letters. What a theme's own fonts have nobody knows yet. */
export function mayDraw(family: string, letters: readonly string[]): boolean {
  const ranges = SERVED_FONT_FACES.filter((face) => face.family === family).map(({ unicodeRange }) => unicodeRange);
  if (ranges.length === 0) return true;
  const codePoints = letters.flatMap((letter) => Array.from(letter, (each) => each.codePointAt(0)!));
  return ranges.some((range) => codePoints.some((codePoint) => isInRange(codePoint, range)));
}

/** @param range as style sheets write it: "U+20-7E, U+A0" */
export function isInRange(codePoint: number, range: string): boolean {
  return range.split(',').some((part) => {
    const [first = 0, last = first] = part
      .replace(/^\s*U\+/i, '')
      .split('-')
      .map((hex) => Number.parseInt(hex, 16));
    return first <= codePoint && codePoint <= last;
  });
}
