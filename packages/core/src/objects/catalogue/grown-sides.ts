/**
 * The sides of a text's box that grow with its words. Nothing else may set their length, so files leave it out.
 */

export interface GrownSides {
  readonly width: boolean;
  readonly height: boolean;
}

export const NO_GROWN_SIDES: GrownSides = { width: false, height: false };

interface GrowingText {
  readonly autoSize?: unknown;
  readonly textPath?: unknown;
  readonly columnCount?: unknown;
}

/** Words on a path don't size their box, and several columns need a width to share. */
export function grownSides({ autoSize, textPath, columnCount }: GrowingText): GrownSides {
  const grows = (side: string) => !textPath && (autoSize === side || autoSize === 'both');
  const hasColumns = typeof columnCount === 'number' && columnCount >= 2;
  return { width: grows('width') && !hasColumns, height: grows('height') };
}

/** The same for the record of a text as a file holds it, before its values are checked. */
export function grownSidesAsWritten(source: Readonly<Record<string, unknown>>): GrownSides {
  return grownSides({
    autoSize: source['auto-size'],
    textPath: source['text-path'],
    columnCount: source['column-count'],
  });
}
