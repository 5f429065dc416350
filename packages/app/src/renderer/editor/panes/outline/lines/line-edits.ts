/**
 * Edits of single lines, and what becomes of places in the text. Every key of the outline that changes lines goes
 * through here, so its caret stays with the words it stood at.
 */

export interface Selection {
  readonly start: number;
  readonly end: number;
}

/** What a key does to the field's text. One without a range and a text only takes the key. */
export interface KeyEdit {
  readonly from: number;
  readonly to: number;
  readonly insert: string;
  readonly selectionStart: number;
  readonly selectionEnd: number;
}

/** Replaces `remove` characters at a column of a line. */
export interface LineEdit {
  readonly at: number;
  readonly remove: number;
  readonly insert: string;
}

export interface EditedText {
  readonly text: string;
  /**
   * Where an old offset is now.
   *
   * @param stays an offset right at an edit stays before what is inserted there
   */
  readonly map: (offset: number, stays?: boolean) => number;
}

/** @param edits by line, one for each */
export function applyLineEdits(text: string, edits: ReadonlyMap<number, LineEdit>): EditedText {
  const lines = text.split('\n');
  const starts = lineStarts(lines);
  const edited = lines.map((line, index) => {
    const edit = edits.get(index);
    return edit ? line.slice(0, edit.at) + edit.insert + line.slice(edit.at + edit.remove) : line;
  });
  const newStarts = lineStarts(edited);
  return {
    text: edited.join('\n'),
    map: (offset, stays = false) => {
      const line = lineAt(starts, offset);
      const column = offset - starts[line]!;
      const edit = edits.get(line);
      if (!edit || column < edit.at || (stays && column === edit.at)) return newStarts[line]! + column;
      const behind = Math.max(0, column - edit.at - edit.remove);
      return newStarts[line]! + edit.at + edit.insert.length + behind;
    },
  };
}

/** The smallest edit that makes one text of the other. */
export function keyEditTo(before: string, after: string, { start, end }: Selection): KeyEdit {
  const { head, tail } = commonEnds(before, after);
  return {
    from: head,
    to: before.length - tail,
    insert: after.slice(head, after.length - tail),
    selectionStart: start,
    selectionEnd: end,
  };
}

/** The caret follows. */
export function typedOver(from: number, to: number, insert: string): KeyEdit {
  const caret = from + insert.length;
  return { from, to, insert, selectionStart: caret, selectionEnd: caret };
}

/** How much two texts share at their beginnings and ends. No character is cut in halves. */
export function commonEnds(a: string, b: string): { readonly head: number; readonly tail: number } {
  const shorter = Math.min(a.length, b.length);
  let head = 0;
  while (head < shorter && a[head] === b[head]) head++;
  if (isHighHalf(a, head - 1)) head--;
  let tail = 0;
  while (tail < shorter - head && a[a.length - 1 - tail] === b[b.length - 1 - tail]) tail++;
  if (tail > 0 && isHighHalf(a, a.length - tail - 1) && isLowHalf(a, a.length - tail)) tail--;
  return { head, tail };
}

const isHighHalf = (text: string, at: number): boolean => /[\ud800-\udbff]/.test(text[at] ?? '');
const isLowHalf = (text: string, at: number): boolean => /[\udc00-\udfff]/.test(text[at] ?? '');

export function lineStarts(lines: readonly string[]): number[] {
  let start = 0;
  return lines.map(({ length }) => {
    const own = start;
    start += length + 1;
    return own;
  });
}

/** The line in which the offset stands. */
export function lineAt(starts: readonly number[], offset: number): number {
  let [low, high] = [0, starts.length - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (starts[middle]! <= offset) low = middle;
    else high = middle - 1;
  }
  return low;
}
