/** Letters as a page shows them, and the fonts that they come from. */

export interface PrintedLetter {
  /** The number of its font's object. */
  readonly font: number;
  readonly code: number;
  /** How far it went before, in thousandths of its size. */
  readonly advance: number;
  /** How far it goes now: some readers know only whole thousandths. */
  readonly width: number;
  readonly isBlank: boolean;
}

export interface PrintedFonts {
  /** How many digits a letter of the font has. */
  digits(font: number): number;
  /** @param font as the page knows it */
  letter(font: number, code: number): PrintedLetter | undefined;
  /** Another font of the same letters, which say nothing there. Only those with Arabic ones have it. */
  silent?(font: number): number | undefined;
}

/** A letter in its line. Places are counted from the beginning of the text, whose own place is its frame. */
export interface PlacedLetter extends PrintedLetter {
  readonly frame: readonly number[];
  readonly size: number;
  readonly x: number;
  readonly y: number;
  /** Nobody sees it, and it takes no more than this of its width: it only tells where something stands. */
  readonly share?: number;
}
