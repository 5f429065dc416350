/** What letters look like, for whoever draws or measures them on a canvas as the page does. */

export interface TextRun {
  readonly style: string;
  readonly weight: string;
  /** In the text's own pixels. */
  readonly size: number;
  readonly family: string;
  readonly letterSpacing: number;
  readonly kerning: CanvasFontKerning;
  readonly direction: CanvasDirection;
  /** Pixels of the screen for each pixel of the page. Lines are laid out for the screen's. */
  readonly ratio: number;
}

/** A line drawn around letters, half of it outside of them. */
export interface TextOutline {
  readonly weight: number;
  readonly join: CanvasLineJoin;
  readonly limit: number;
}

export function textRun(style: CSSStyleDeclaration, ratio = devicePixelRatio): TextRun {
  return {
    style: style.fontStyle,
    weight: style.fontWeight,
    size: Number.parseFloat(style.fontSize),
    family: style.fontFamily,
    letterSpacing: Number.parseFloat(style.letterSpacing) || 0,
    kerning: style.fontKerning as CanvasFontKerning,
    direction: directionOf(style),
    ratio,
  };
}

/** Lines without a letter that is read from the right keep their order in a text that is. */
function directionOf({ direction, unicodeBidi }: CSSStyleDeclaration): CanvasDirection {
  return unicodeBidi === 'plaintext' ? 'ltr' : (direction as CanvasDirection);
}

/** Letters begin at the place where they are drawn, also those that are read from the right. */
export function setFont(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  run: TextRun,
  scale = 1,
): void {
  const { style, weight, size, family, letterSpacing, kerning, direction } = run;
  context.font = `${style} ${weight} ${size * scale}px ${family}`;
  context.letterSpacing = `${letterSpacing * scale}px`;
  context.fontKerning = kerning;
  context.direction = direction;
  context.textAlign = 'left';
}

export function textOutline(style: CSSStyleDeclaration, isSvg: boolean): TextOutline | null {
  if (!isSvg) {
    const weight = Number.parseFloat(style.webkitTextStrokeWidth);
    return weight > 0 && isVisibleColor(style.webkitTextStrokeColor) ? { weight, join: 'miter', limit: 4 } : null;
  }
  const { stroke, strokeLinejoin, strokeMiterlimit, strokeOpacity } = style;
  const weight = Number.parseFloat(style.strokeWidth);
  const isSeen = weight > 0 && stroke !== 'none' && isVisibleColor(stroke) && Number.parseFloat(strokeOpacity) > 0;
  if (!isSeen) return null;
  const join = strokeLinejoin === 'round' || strokeLinejoin === 'bevel' ? strokeLinejoin : 'miter';
  return { weight, join, limit: Number.parseFloat(strokeMiterlimit) };
}

/** Computed colours have their alpha last: `rgba(0, 0, 0, 0)`, or `color(srgb 0 0 0 / 0)`. */
export function isVisibleColor(color: string): boolean {
  return color !== 'transparent' && !/^rgba\(.*, 0\)$|\/ 0\)$/.test(color);
}
