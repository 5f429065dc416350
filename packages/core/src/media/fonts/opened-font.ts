/** A font as the font library opens it: as much of it as we use. */

export interface OpenedFont {
  readonly unitsPerEm: number;
  readonly ascent: number;
  readonly descent: number;
  /** By tag. */
  readonly variationAxes: Readonly<Record<string, { readonly min: number; readonly max: number }>>;
  /** All code points that the font speaks of. For some of them it may still have no glyph. */
  readonly characterSet: readonly number[];
  hasGlyphForCodePoint(codePoint: number): boolean;
  getVariation(settings: Readonly<Record<string, number>>): OpenedFont;
  /** Puts the glyphs of one line side by side, in font units. */
  layout(text: string): GlyphRun;
}

export interface GlyphRun {
  readonly advanceWidth: number;
  readonly glyphs: readonly { readonly id: number; readonly path: { toSVG(): string } }[];
  readonly positions: readonly {
    readonly xAdvance: number;
    readonly yAdvance: number;
    readonly xOffset: number;
    readonly yOffset: number;
  }[];
}
