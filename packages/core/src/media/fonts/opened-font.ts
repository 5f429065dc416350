/** A font as the font library opens it: as much of it as we use. */

export interface OpenedFont {
  readonly unitsPerEm: number;
  readonly ascent: number;
  /** Below zero. */
  readonly descent: number;
  readonly lineGap: number;
  readonly capHeight: number;
  readonly xHeight: number;
  /** Where the line under words has its upper side, and how thick it is. */
  readonly underlinePosition: number;
  readonly underlineThickness: number;
  /** By tag. */
  readonly variationAxes: Readonly<Record<string, { readonly min: number; readonly max: number }>>;
  /** The table that leads from code points to glyphs. The fonts inside of a PDF have none, and can't be asked for any. */
  readonly cmap?: object;
  /** All code points that the font speaks of. For some of them it may still have no glyph. */
  readonly characterSet: readonly number[];
  hasGlyphForCodePoint(codePoint: number): boolean;
  getVariation(settings: Readonly<Record<string, number>>): OpenedFont;
  /** Puts the glyphs of one line side by side, in font units. Without a direction the script decides. */
  layout(
    text: string,
    features?: readonly string[],
    script?: string,
    language?: string,
    direction?: Direction,
  ): GlyphRun;
}

export type Direction = 'ltr' | 'rtl';

export interface GlyphRun {
  readonly advanceWidth: number;
  readonly direction: Direction;
  /** As they stand side by side, from left to right. */
  readonly glyphs: readonly { readonly id: number; readonly path: GlyphPath }[];
  readonly positions: readonly {
    readonly xAdvance: number;
    readonly yAdvance: number;
    readonly xOffset: number;
    readonly yOffset: number;
  }[];
}

/** An outline in font units. Its y axis leads up. */
export interface GlyphPath {
  readonly commands: readonly PathCommand[];
  toSVG(): string;
}

export interface PathCommand {
  readonly command: 'moveTo' | 'lineTo' | 'quadraticCurveTo' | 'bezierCurveTo' | 'closePath';
  /** The points one after another, each as x and y; the last one is where the command ends. */
  readonly args: readonly number[];
}
