/** Pairs of items that two lists have in common, in the order of both. */

/**
 * The pairs that together weigh most. A weight is a whole number, and 0 for items that don't belong together. Null when
 * there are more pairs to look at than the budget allows.
 */
export function commonSubsequencePairs(
  rows: number,
  columns: number,
  weight: (row: number, column: number) => number,
  budget: number,
): [row: number, column: number][] | null {
  if (rows * columns > budget) return null;
  const width = columns + 1;
  const best = new Uint32Array((rows + 1) * width);
  for (let row = rows - 1; row >= 0; row--) {
    for (let column = columns - 1; column >= 0; column--) {
      const at = row * width + column;
      const own = weight(row, column);
      const paired = own > 0 ? own + best[at + width + 1]! : 0;
      best[at] = Math.max(best[at + width]!, best[at + 1]!, paired);
    }
  }

  const pairs: [number, number][] = [];
  for (let row = 0, column = 0; row < rows && column < columns;) {
    const at = row * width + column;
    const own = weight(row, column);
    if (own > 0 && best[at] === own + best[at + width + 1]!) pairs.push([row++, column++]);
    else if (best[at + width]! >= best[at + 1]!) row++;
    else column++;
  }
  return pairs;
}
