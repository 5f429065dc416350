/**
 * The fonts of the slides as PowerPoint knows them: by typeface, with bold and italic as flags. It has no variable
 * fonts, so other weights and large type are typefaces of their own, which ship as separate files.
 */
import { compareText } from '@velmora/core/base/data/lists';
import { SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { BundledFontFamily, StyleFiles, WeightFiles } from '@velmora/core/media/fonts/shipped-fonts';
import { shippedFamily, themeFontSpec } from '@velmora/core/themes/fonts';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { mayDraw } from '../../../media/picture-fonts.ts';

export type FaceName = keyof StyleFiles;

/** In the order that the format wants. */
export const FACES: readonly FaceName[] = ['regular', 'bold', 'italic', 'boldItalic'];

export interface Typeface {
  readonly name: string;
  readonly bold: boolean;
  /** All letters have one width, also in the font that a computer without this one takes. */
  readonly isMono: boolean;
  /** In ems between letters: makes words as wide as on the slide. */
  readonly spacing: number;
}

export interface Lettering {
  /** A role of the theme, or a family. */
  readonly font: string;
  readonly size: number;
  readonly weight: number;
  readonly italic: boolean;
}

/** What the words of an export use, for whoever puts fonts into the file. */
export interface UsedTypeface {
  readonly name: string;
  /** Of the theme or the application. */
  readonly family: string;
  /** Files of the folder with the shipped fonts, by face; none where the theme has the fonts. */
  readonly styles?: StyleFiles;
  readonly faces: ReadonlySet<FaceName>;
}

interface Cut extends Pick<Typeface, 'name' | 'bold'> {
  readonly styles?: StyleFiles;
}

export class Typefaces {
  readonly #fonts: ThemeFonts;
  readonly #used = new Map<string, UsedTypeface & { readonly faces: Set<FaceName> }>();
  /** By family and letter. */
  readonly #drawn = new Map<string, boolean>();

  constructor(fonts: ThemeFonts) {
    this.#fonts = fonts;
  }

  /**
   * The typeface for the words, which counts as used from now on. Letters that it lacks come from another one, which
   * hears of bold and of no other weight.
   */
  use({ font, size, weight, italic }: Lettering, words = ''): Typeface {
    const { family, files } = themeFontSpec(this.#fonts, font);
    const shipped = files.length > 0 ? undefined : shippedFamily(family);
    const cut = shipped
      ? nearestCut(cutsFor(shipped, size), weight, this.#hasLetters(shipped.family, words))
      : { name: family, bold: weight >= SCENE_BOLD_WEIGHT, styles: undefined };
    const { name, bold, styles } = cut;
    if (!this.#used.has(name)) this.#used.set(name, { name, family, ...(styles && { styles }), faces: new Set() });
    this.#used.get(name)!.faces.add(bold ? (italic ? 'boldItalic' : 'bold') : italic ? 'italic' : 'regular');
    const isMono = font === 'mono' || shippedFamily(family)?.generic === 'monospace';
    return { name, bold, isMono, spacing: shipped ? spacingAt(family, size, weight) : 0 };
  }

  #hasLetters(family: string, words: string): boolean {
    return (words.match(FOREIGN_LETTER) ?? []).every((letter) => {
      const key = `${family} ${letter}`;
      if (!this.#drawn.has(key)) this.#drawn.set(key, mayDraw(family, [letter]));
      return this.#drawn.get(key)!;
    });
  }

  /** Sorted by name. */
  get used(): readonly UsedTypeface[] {
    return [...this.#used.values()].sort((a, b) => compareText(a.name, b.name));
  }
}

/** Every font has those of English. */
const FOREIGN_LETTER = /(?!\p{ASCII})\p{L}/gu;

interface Cuts {
  readonly name: string;
  readonly styles: StyleFiles;
  readonly weights: readonly WeightFiles[];
}

function cutsFor({ family, styles = {}, weights = [], display }: BundledFontFamily, size: number): Cuts {
  if (!display || size < display.from) return { name: family, styles, weights };
  return { name: display.typeface, styles: display.styles, weights: display.weights };
}

function nearestCut({ name, styles, weights }: Cuts, weight: number, hasLetters: boolean): Cut {
  const cuts: readonly (Cut & { readonly weight: number })[] = [
    { name, bold: false, styles, weight: 400 },
    ...(styles.bold === undefined ? [] : [{ name, bold: true, styles, weight: 700 }]),
    ...(hasLetters ? weights : []).map(ownCut),
  ];
  const distance = (cut: { readonly weight: number }) => Math.abs(cut.weight - weight);
  return cuts.reduce((best, cut) => (distance(cut) < distance(best) ? cut : best));
}

/**
 * A heavy cut is the bold of its own typeface, and has no other: a computer without it takes the bold of another font, and
 * not the regular one.
 */
function ownCut({ typeface: name, styles, weight }: WeightFiles): Cut & { readonly weight: number } {
  if (weight < SCENE_BOLD_WEIGHT) return { name, bold: false, styles, weight };
  const { regular: bold, italic: boldItalic } = styles;
  return { name, bold: true, styles: { ...(bold && { bold }), ...(boldItalic && { boldItalic }) }, weight };
}

// Widths

/**
 * Variable fonts draw each size with letters of its own, and the separate files have two sizes of them. So their words
 * would be wider or narrower than on the slide, and break elsewhere. Measured with English text, in ems for a letter of
 * regular and of bold weight, at sizes between which it changes evenly.
 */
const SPACINGS: Readonly<Record<string, readonly (readonly [size: number, regular: number, bold: number])[]>> = {
  Inter: [
    [14, 0, 0],
    [31.99, -0.043, -0.03],
    [32, 0, 0],
  ],
  'Source Serif 4': [
    [8, 0.059, 0.0605],
    [20, 0, 0],
    [39.99, -0.0204, -0.0198],
    [40, 0.0204, 0.0198],
    [60, 0, 0],
  ],
};

function spacingAt(family: string, size: number, weight: number): number {
  const known = SPACINGS[family];
  if (!known) return 0;
  const column = weight >= SCENE_BOLD_WEIGHT ? 2 : 1;
  const next = known.findIndex(([at]) => at >= size);
  if (next <= 0) return known.at(next)![column];
  const [before, after] = [known[next - 1]!, known[next]!];
  const share = (size - before[0]) / (after[0] - before[0]);
  return before[column] + share * (after[column] - before[column]);
}

/** How wide a digit is in most fonts of one width, and about how wide in others. In ems. */
export const DIGIT_WIDTH = 0.6;
/** A blank, in most fonts for text. */
export const BLANK_WIDTH = 0.25;
