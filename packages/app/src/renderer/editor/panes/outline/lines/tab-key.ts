/** Tab moves items and code in, with Shift out; in other words it types a tab, or takes one away. */
import {
  applyLineEdits,
  type EditedText,
  type KeyEdit,
  keyEditTo,
  lineAt,
  type LineEdit,
  lineStarts,
} from './line-edits.ts';
import { type Leaf, leafAt, leavesIn, type OutlineStructure, outlineStructure } from './line-structure.ts';
import { leftEmptyItem, listKeyCommand } from './list-keys.ts';

/**
 * codeEdits takes away up to two blanks by a pattern of its own, so the two widths have to change
 * together.
 */
const CODE_INDENT = '  ';

/** Null leaves the text as it is. */
export function indentOutline(text: string, start: number, end: number, outdent: boolean): KeyEdit | null {
  const outline = outlineStructure(text);
  const starts = lineStarts(outline.lines);
  const [first, last] = [lineAt(starts, start), lineAt(starts, end)];
  // A line whose start alone is selected isn't meant.
  const lines = { start: first, end: last > first && end === starts[last] ? last - 1 : last };
  // The column of the caret in its line, or null for a selection: code under a selection is moved
  // by whole lines, even within a single one.
  const caret = start === end ? start - starts[first]! : null;

  const moved = (edited: EditedText): KeyEdit => {
    // A fully selected text stays fully selected, whatever the edit puts at its very start or end.
    const isWhole = start === 0 && end === text.length && start < end;
    const selection = isWhole
      ? { start: 0, end: edited.text.length }
      : { start: edited.map(start, start < end), end: edited.map(end) };
    return keyEditTo(text, edited.text, selection);
  };
  const leaf = leafAt(outline.leaves, first);
  // Code comes before lists, because code inside an item has a place in the list too and the key
  // would move the item instead. The block at the first line decides for the whole selection.
  if (leaf?.block.kind === 'codeBlock') {
    const edits =
      caret === null || outdent ? codeEdits(outline, lines, outdent) : typedIndent(leaf, first, caret, outline.lines);
    return edits.size > 0 ? moved(applyLineEdits(text, edits)) : null;
  }
  // Only an empty item of the outermost list becomes an empty line; a deeper one still has a list
  // to move out to, which the command below does.
  const left = outdent && first === last && leaf?.position?.depth === 0 ? leftEmptyItem(outline, first) : null;
  if (left) return left;
  const edited = listKeyCommand(outline, lines, outdent ? 'outdent' : 'indent');
  // Undefined means that no list was touched, and the key goes on to quotes and tabs. Null means
  // that the items can't move, and it has to end here, or a tab would be typed into the item.
  if (edited !== undefined) return edited && moved(edited);

  const prefix = quotePrefix(outline.lines[first]!);
  // Within one line the tab replaces the selection like any typed character. A caret in front of
  // the quote marks goes on to tabsTyped, which puts the tab behind them.
  if (!outdent && first === last && start - starts[first]! >= prefix.length) {
    return { from: start, to: end, insert: '\t', selectionStart: start + 1, selectionEnd: start + 1 };
  }
  const tabs = outdent ? tabsRemoved(outline.lines, lines) : tabsTyped(outline, lines);
  return tabs.size > 0 ? moved(applyLineEdits(text, tabs)) : null;
}

interface Lines {
  readonly start: number;
  readonly end: number;
}

type LineEdits = ReadonlyMap<number, LineEdit>;

// Code

function isFence({ block: { code }, rows }: Leaf, line: number): boolean {
  if (!code?.fence) return false;
  // While openTo is set the last row counts as code, not as a closing fence, and can be indented.
  return line === rows[0]!.line || (code.openTo === undefined && line === rows.at(-1)!.line);
}

/** Two blanks at the caret, or before the words when it stands in front of them. */
function typedIndent(leaf: Leaf, line: number, caret: number, lines: readonly string[]): LineEdits {
  const row = leaf.rows.find((each) => each.line === line);
  if (!row || isFence(leaf, line)) return new Map();
  // The first column behind the blanks: in "   a" with the caret at 1 the two blanks go in at 3.
  const words = /^[ \t]*/.exec(lines[line]!.slice(row.words))![0].length + row.words;
  return new Map([[line, { at: Math.max(caret, words), remove: 0, insert: CODE_INDENT }]]);
}

function codeEdits({ lines, leaves }: OutlineStructure, selected: Lines, outdent: boolean): LineEdits {
  const edits = new Map<number, LineEdit>();
  for (const leaf of leavesIn(leaves, selected.start, selected.end)) {
    const { code } = leaf.block;
    if (!code) continue;
    const { fence } = code;
    // Whole means that the selection reaches from the first row to the last. Only then do the
    // fence lines move along with the code.
    const isWhole = fence && selected.start <= leaf.rows[0]!.line && selected.end >= leaf.rows.at(-1)!.line;
    // A fence takes its indentation off its code: moved as a whole the block says the same.
    if (isWhole && (outdent ? fence.indent === 0 : fence.indent + CODE_INDENT.length > 3)) continue;
    for (const { line, words } of leaf.rows) {
      if (line < selected.start || line > selected.end || (!isWhole && isFence(leaf, line))) continue;
      const source = lines[line]!;
      if (!outdent) {
        // Blank lines get no trailing blanks.
        if (source.trim() !== '') edits.set(line, { at: words, remove: 0, insert: CODE_INDENT });
        continue;
      }
      const blanks = /^[ \t]*/.exec(source.slice(words))![0];
      // Blanks that must stay: those that the fence's indentation takes off anyway, or the tab or
      // four blanks that make unfenced code what it is. Six blanks without a fence hold four and
      // lose two; with a fence indented by one, three blanks hold one and lose two.
      const held = isWhole ? 0 : Math.min(fence ? fence.indent : blanks.startsWith('\t') ? 1 : 4, blanks.length);
      // A whole block loses at most the indentation of its fence, so the code keeps its place
      // relative to it.
      const loose = isWhole ? blanks.slice(0, fence.indent) : (/^(?:\t| {1,2})/.exec(blanks.slice(held))?.[0] ?? '');
      if (loose) edits.set(line, { at: words + held, remove: loose.length, insert: '' });
    }
  }
  return edits;
}

// Quotes and tabs

export const quotePrefix = (line: string): string => /^(?: {0,3}>[ ]?)*/.exec(line)![0];

function tabsTyped({ lines, settled }: OutlineStructure, selected: Lines): LineEdits {
  const marks = lazyMarks(lines, settled);
  const edits = new Map<number, LineEdit>();
  for (let line = selected.start; line <= selected.end; line++) {
    const prefix = quotePrefix(lines[line]!);
    // Markdown counts one column behind ">" to the mark, so a tab right there would lose part of
    // its width: ">a" becomes "> \ta".
    const gap = prefix.endsWith('>') ? ' ' : '';
    // A line that goes on without marks gets them before its tab: with both lines of "> a\nb"
    // selected, the second becomes "> \tb".
    edits.set(line, { at: prefix.length, remove: 0, insert: `${marks.get(line) ?? ''}${gap}\t` });
  }
  // Behind code, which a tab may make of the words above, a line without marks would leave the quote.
  const next = marks.get(selected.end + 1);
  if (next) edits.set(selected.end + 1, { at: 0, remove: 0, insert: next });
  return edits;
}

/** The quote marks that lines go on without. */
function lazyMarks(
  lines: readonly string[],
  { places, authorLines }: OutlineStructure['settled'],
): Map<number, string> {
  // Quotes are given in lines of the settled text, which may have more lines than the author's, so
  // both numbers are translated before use. The marks are copied from the quote's first line.
  return new Map(
    places.quotes.flatMap(({ first, lazy }) =>
      lazy.map((line) => [authorLines[line]!, quotePrefix(lines[authorLines[first]!]!)] as const),
    ),
  );
}

function tabsRemoved(lines: readonly string[], selected: Lines): LineEdits {
  const edits = new Map<number, LineEdit>();
  for (let line = selected.start; line <= selected.end; line++) {
    const at = quotePrefix(lines[line]!).length;
    // Just one tab directly behind the quote marks goes; blanks there stay, and a selection
    // without such a tab leaves the map empty, so the key changes nothing.
    if (lines[line]![at] === '\t') edits.set(line, { at, remove: 1, insert: '' });
  }
  return edits;
}
