/** Pictures that are made from code: formulas and diagrams. */
import type { ImageObject } from '../records/object-record.ts';
import type { ColorText } from '../records/property-values.ts';

/** What the ink of a formula is in its file. Slides put their own colour in its place. */
export const FORMULA_INK = '#000000';

/** The colour of a picture whose author chose none. Other pictures keep their own, as diagrams keep their inks. */
export function unsetPictureColor({ source }: Pick<ImageObject, 'source'>): ColorText | undefined {
  return source?.type === 'latex' ? 'text' : undefined;
}

/** The code itself, which says what the picture shows; nothing for other pictures. Comments are its author's own. */
export function pictureCodeDescription({ source }: Pick<ImageObject, 'source'>): string | undefined {
  return source?.code.replace(COMMENTS[source.type], '').trim() || undefined;
}

/** A formula can show a percent sign, as `\%`. What a diagram sets up for itself is written as a comment, too. */
const COMMENTS = {
  latex: /(?<=(?:^|[^\\])(?:\\\\)*)%.*\n?/g,
  mermaid: /^[ \t]*%%(?:\{[^%]*\}%%|.*)\n?/gm,
} as const;
