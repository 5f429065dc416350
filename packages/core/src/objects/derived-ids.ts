/**
 * The ids of objects that a slide makes by itself: copies of a repeater and the parts of a chart.
 *
 * Such an id names what was made, then what it was made of: `bar~2` is the second copy of `bar`, `dot~row~2` stands in
 * the second copy of the group `row`, and `label-3~sales~2` in the second copy of a chart. No author's id holds a tilde.
 * Ids are made and taken apart only here; who wants to know where an object comes from reads its `original`.
 */

const SEPARATOR = '~';

/** @param repeated the object that has the repeater: the one that is copied, or a group around it */
export function copyId(id: string, repeated: string, copy: number): string {
  return id === repeated ? joined(id, String(copy)) : joined(id, repeated, String(copy));
}

/** @param part such as `label-3` */
export function chartPieceId(part: string, chartId: string): string {
  return joined(part, chartId);
}

/** The chart that the id names a part of; nothing for parts of its copies. */
export function chartOfPiece(id: string): string | undefined {
  const [, chart, ...copies] = id.split(SEPARATOR);
  return copies.length === 0 ? chart : undefined;
}

function joined(...segments: readonly string[]): string {
  return segments.join(SEPARATOR);
}

/** The id that the author wrote: of a copy, that of what it copies; of a part of a chart, the chart's. */
export function authoredId({ id, original }: { readonly id: string; readonly original?: string }): string {
  return original ?? id;
}

/** What an id is made of, from the outermost to the innermost. */
export function derivedSegments(id: string): string[] {
  return id.split(SEPARATOR).reverse();
}

/** Whether the segment counts copies. All others are names, which begin with a letter. */
export function isCopyNumber(segment: string): boolean {
  return /^[0-9]/.test(segment);
}
