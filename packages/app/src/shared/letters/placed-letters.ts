/** Where the letters of a text stand, and what they look like: all that it takes to make a model of them. */

/** Letters of one look, side by side on one line. */
export interface LetterRun {
  /** As style sheets name them, the first one first. */
  readonly families: readonly string[];
  readonly weight: number;
  readonly italic: boolean;
  /** In pixels of the slide. */
  readonly size: number;
  /** The size for which the font draws them, where that is another one. */
  readonly opticalSize?: number;
  readonly hasKerning: boolean;
  readonly hasLigatures: boolean;
  readonly tabular: boolean;
  readonly rtl: boolean;
  /** The name of a color of the scheme, or a color as style sheets write it. */
  readonly color: string;
  readonly letters: readonly PlacedLetter[];
  readonly lines?: readonly LetterLine[];
}

/** A line that belongs to letters: it runs below them or through them, or stands beside a quote. */
export interface LetterLine {
  /** Its lower left corner, as the places of letters are told. */
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly color: string;
  readonly opacity: number;
  readonly kind: LineKind;
  /** Of the letter that it comes and goes with. */
  readonly characters: PlacedLetter['characters'];
}

export type LineKind = 'below' | 'through' | 'beside';

export interface PlacedLetter {
  /** A character as people see it, in the form in which it's drawn. */
  readonly text: string;
  /** Its left end on its baseline, from where the first baseline begins, in pixels with the y axis up. */
  readonly x: number;
  readonly y: number;
  /** Its place in the words: a block that has words, counted from 0, and a stretch of it. */
  readonly characters: readonly [block: number, start: number, end: number];
}

/** What one letter draws; several that have grown together, as some do in a font, are one. */
export interface LetterOutline {
  readonly letters: readonly PlacedLetter[];
  readonly color: string;
  readonly pieces: readonly OutlinePiece[];
  /** Of a line, whose letter has no text. */
  readonly line?: { readonly kind: LineKind; readonly opacity: number };
}

/** A glyph: path data in units of its font, and where it lies in pixels. */
export interface OutlinePiece {
  readonly path: string;
  readonly x: number;
  readonly y: number;
  /** Pixels for each unit. */
  readonly scale: number;
  readonly isSlanted: boolean;
}

/** The words of a text as code gets them that builds a model of them. */
export interface LetterWords {
  /** The font size in pixels: one unit of the model. */
  readonly size: number;
  readonly letters: readonly LetterOutline[];
}
