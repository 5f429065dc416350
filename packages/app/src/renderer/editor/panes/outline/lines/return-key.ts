/**
 * Return goes on with what the line belongs to: the next item, the next line of a quote, or code in either. In an empty
 * item or an empty line of a quote it leaves that instead.
 */
import { type KeyEdit, keyEditTo, lineAt, lineStarts, typedOver } from './line-edits.ts';
import { type Leaf, leafAt, type OutlineStructure, outlineStructure, rowAt } from './line-structure.ts';
import { leftEmptyItem, listKeyCommand } from './list-keys.ts';
import { countsItems, relaidLines } from './moved-lines.ts';
import { quotePrefix } from './tab-key.ts';

/** Null leaves the key to the field. */
export function outlineReturn(text: string, start: number, end: number): KeyEdit | null {
  const outline = outlineStructure(text);
  const starts = lineStarts(outline.lines);
  const line = lineAt(starts, start);
  if (lineAt(starts, end) !== line) return null;
  const place: Place = { text, outline, line, lineStart: starts[line]!, start, end };
  const leaf = leafAt(outline.leaves, line);
  if (leaf?.block.kind === 'codeBlock') return nextCodeLine(place, leaf);
  return (leaf?.position && listReturn(place, leaf)) ?? nextQuotedLine(place);
}

interface Place {
  readonly text: string;
  readonly outline: OutlineStructure;
  readonly line: number;
  readonly lineStart: number;
  readonly start: number;
  readonly end: number;
}

function listReturn(place: Place, leaf: Leaf): KeyEdit | null {
  const { text, outline, line, lineStart, start, end } = place;
  const source = outline.lines[line]!;
  const { marker } = leaf.block;
  const row = rowAt(leaf, line);
  const words = Math.min(row?.words ?? 0, source.length);
  if (!row || start - lineStart < words) return null;
  if (!marker) return typed(place, `\n${source.slice(0, words).replace(/[^ \t>]/g, ' ')}`);

  const prefix = source.slice(0, row.quote);
  if (source.slice(words).trim() === '' && leaf.rows.length === 1) {
    const isInner = leaf.position!.depth > 0;
    const edited = isInner ? listKeyCommand(outline, { start: line, end: line }, 'outdent') : undefined;
    if (edited) return keyEditTo(text, edited.text, caretAt(edited.map(end)));
    return leftEmptyItem(outline, line);
  }
  const number = Number.parseInt(marker.bullet, 10);
  const bullet = Number.isNaN(number) ? marker.bullet : `${number + 1}${marker.bullet.at(-1)}`;
  // The blanks behind the caret belong to neither item.
  const to = end + /^[ \t]*/.exec(text.slice(end, lineStart + source.length))![0].length;
  const indent = ' '.repeat(marker.indent);
  const edit = typedOver(start, to, `\n${prefix}${indent}${bullet} `);
  return Number.isNaN(number) ? edit : countedOn(place, edit);
}

/** The items below the new one are counted on, unless their author doesn't count. */
function countedOn({ text, outline }: Place, edit: KeyEdit): KeyEdit {
  if (!countsItems(outline.leaves)) return edit;
  const written = outlineStructure(text.slice(0, edit.from) + edit.insert + text.slice(edit.to));
  const positions = written.leaves.map(({ position }) => position);
  const counted = relaidLines(written, positions, { counts: true });
  return keyEditTo(text, counted.text, caretAt(counted.map(edit.selectionEnd)));
}

/** In a quote or an item its marks go on. */
function nextCodeLine(place: Place, leaf: Leaf): KeyEdit | null {
  const { outline, line, lineStart, start } = place;
  const words = rowAt(leaf, line)?.words ?? 0;
  if (words === 0 || start - lineStart < words) return null;
  return typed(place, `\n${outline.lines[line]!.slice(0, words).replace(/[^ \t>]/g, ' ')}`);
}

function nextQuotedLine(place: Place): KeyEdit | null {
  const { outline, line, lineStart, start } = place;
  const source = outline.lines[line]!;
  const prefix = quotePrefix(source);
  if (prefix === '' || start - lineStart < prefix.length) return null;
  if (source.length > prefix.length) return typed(place, `\n${prefix}`);
  return typedOver(lineStart, lineStart + source.length, '');
}

const caretAt = (offset: number) => ({ start: offset, end: offset });

const typed = (place: Place, insert: string): KeyEdit => typedOver(place.start, place.end, insert);
