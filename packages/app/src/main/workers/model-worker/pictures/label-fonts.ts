/** The fonts of the words in a diagram. Each character takes the first family that has it. */
import { createHash } from 'node:crypto';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { matchFaces } from '@velmora/core/media/fonts/face-matching';
import { type CoverageFont, coverageFont, drawnForm, fontInstance } from '@velmora/core/media/fonts/glyph-coverage';
import type { OpenedFont } from '@velmora/core/media/fonts/opened-font';
import type { DiagramFace, DiagramFonts } from './picture-requests.ts';

/** How large words are where nothing else is said, in pixels. */
export const LABEL_SIZE = 16;

export interface LetterStyle {
  readonly bold: boolean;
  readonly italic: boolean;
}

/** Words that one font draws. */
export interface LabelPiece {
  readonly words: string;
  readonly font: OpenedFont;
  /** The font has no italic letters: they are slanted. */
  readonly oblique: boolean;
}

type OpenFace = DiagramFace & { readonly font: CoverageFont };

export class LabelFonts {
  /** By family, in the order in which they are tried. */
  readonly #families: readonly (readonly OpenFace[])[];
  readonly #missing = new Set<string>();
  readonly #widths = new Map<string, number>();
  /** Another one for other fonts. */
  readonly id: string;

  /** Nothing when the theme's own font isn't there. */
  static async open({ labelFont, families, faces }: DiagramFonts): Promise<LabelFonts | undefined> {
    const opened = await Promise.all(faces.map(async (face) => ({ ...face, font: await openedFont(face.bytes) })));
    const byFamily = [...new Set([labelFont, ...families])].map((family) => {
      return opened.filter((face) => face.family === sceneFontFamily(family));
    });
    return byFamily[0]!.length > 0 ? new LabelFonts(byFamily, families.join()) : undefined;
  }

  private constructor(families: readonly (readonly OpenFace[])[], id: string) {
    this.#families = families;
    this.id = id;
  }

  /** The characters that no font has, so far. */
  get missing(): readonly string[] {
    return [...this.#missing];
  }

  pieces(text: string, style: LetterStyle): readonly LabelPiece[] {
    const pieces: LabelPiece[] = [];
    for (const { segment } of segmenter('und', 'grapheme').segment(text)) {
      const last = pieces.at(-1);
      const isBlank = segment.trim() === '';
      const { words, font, oblique } = isBlank && last ? { ...last, words: segment } : this.#piece(segment, style);
      if (last?.font === font && last.oblique === oblique)
        pieces[pieces.length - 1] = { ...last, words: last.words + words };
      else pieces.push({ words, font, oblique });
    }
    return pieces;
  }

  /** In pixels. */
  width(text: string, size: number, style: LetterStyle): number {
    const key = `${Number(style.bold)}${Number(style.italic)}${text}`;
    let width = this.#widths.get(key);
    if (width === undefined) {
      const widths = this.pieces(text, style).map(
        ({ words, font }) => font.layout(words).advanceWidth / font.unitsPerEm,
      );
      width = widths.reduce((sum, each) => sum + each, 0);
      this.#widths.set(key, width);
    }
    return width * size;
  }

  /** The theme's own font. */
  primary(style: LetterStyle): Omit<LabelPiece, 'words'> {
    const [face] = matchFaces(this.#families[0]!, weightOf(style), style.italic);
    return instanceOf(face!, style);
  }

  #piece(cluster: string, style: LetterStyle): LabelPiece {
    if (cluster.trim() !== '') {
      for (const family of this.#families) {
        for (const face of matchFaces(family, weightOf(style), style.italic)) {
          const words = drawnForm(face.font, cluster);
          if (words !== undefined) return { words, ...instanceOf(face, style) };
        }
      }
      this.#missing.add(cluster);
    }
    return { words: cluster, ...this.primary(style) };
  }
}

const weightOf = ({ bold }: LetterStyle): number => (bold ? 700 : 400);

function instanceOf({ font, style }: OpenFace, wanted: LetterStyle): Omit<LabelPiece, 'words'> {
  return {
    font: fontInstance(font, weightOf(wanted), LABEL_SIZE),
    oblique: wanted.italic && style !== 'italic',
  };
}

/** Opening a font is slow, and the same ones come with each request. */
const fonts = new BoundedCache<string, Promise<CoverageFont>>(24);

function openedFont(bytes: Uint8Array): Promise<CoverageFont> {
  return fonts.get(createHash('sha256').update(bytes).digest('hex'), () => coverageFont(bytes));
}
