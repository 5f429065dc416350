/** Where the caret goes when editing begins: to the end, to where the author pressed, or to what a search found. */
import { AllSelection, NodeSelection, Selection, TextSelection } from '@tiptap/pm/state';
import type { Node } from '@tiptap/pm/model';
import { CellSelection, TableMap } from '@tiptap/pm/tables';
import type { EditorView } from '@tiptap/pm/view';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { segmenter } from '@velmora/core/base/text/segmenter';
import type { FocusRequest } from './editor-options.ts';

export function focusAt(view: EditorView, request: FocusRequest): void {
  if (request.kind === 'search' || request.kind === 'behind') return;
  view.focus();
  const selection = requestedSelection(view, request);
  if (selection) view.dispatch(view.state.tr.setSelection(selection));
}

function requestedSelection(view: EditorView, request: PlainRequest): Selection | undefined {
  const { doc } = view.state;
  if ('clientX' in request) return selectionAt(view, request);
  return request.kind === 'cell' ? cellAt(doc, request) : endOf(doc, request.kind);
}

function cellAt(doc: Node, { row, column }: Extract<PlainRequest, { readonly kind: 'cell' }>): Selection {
  const { map, width } = TableMap.get(doc.firstChild!);
  return CellSelection.create(doc, 1 + (map[row * width + column] ?? 1));
}

/** A table begins with its first cell: what is typed fills it, and Tab goes on. */
function endOf(doc: Node, end: 'start' | 'end'): Selection {
  if (end === 'start') return inWords(doc, 0, 1);
  if (doc.firstChild?.type.name === 'table') return CellSelection.create(doc, FIRST_CELL);
  return inWords(doc, doc.content.size, -1);
}

/** The nearest place between letters. Kept Markdown would be selected as a whole, and lost to the next letter. */
export function inWords(doc: Node, at: number, way: 1 | -1): Selection {
  const place = doc.resolve(at);
  return Selection.findFrom(place, way, true) ?? Selection.findFrom(place, -way, true) ?? Selection.near(place, way);
}

/** Behind the openings of the table and its first row. */
const FIRST_CELL = 2;

/** From the first letter to the last: copied, they join the words where they are pasted. */
export function allWords(doc: Node): Selection {
  const [start, end] = [Selection.atStart(doc), Selection.atEnd(doc)];
  const isText = start instanceof TextSelection && end instanceof TextSelection;
  return isText ? TextSelection.create(doc, start.from, end.to) : new AllSelection(doc);
}

type PlainRequest = Exclude<FocusRequest, { readonly kind: 'search' | 'behind' }>;

type PointRequest = Extract<FocusRequest, { readonly clientX: number }>;

function selectionAt(view: EditorView, { kind, clientX, clientY }: PointRequest): Selection | undefined {
  const { doc } = view.state;
  const box = view.dom.getBoundingClientRect();
  if (doc.firstChild?.type.name !== 'table') {
    if (clientY < box.top) return inWords(doc, 0, 1);
    if (clientY >= box.bottom) return inWords(doc, doc.content.size, -1);
  }
  const left = clamp(clientX, box.left + 1, box.right - 1); // beside the words: their nearest line
  const found = view.posAtCoords({ left, top: clamp(clientY, box.top + 1, box.bottom - 1) });
  if (!found) return undefined;
  const at = Math.min(Math.max(found.pos, 0), doc.content.size);
  const atom = found.inside >= 0 ? doc.nodeAt(found.inside) : null;
  if (atom?.isInline && atom.isAtom && NodeSelection.isSelectable(atom)) return NodeSelection.create(doc, found.inside);

  const caret = inWords(doc, at, doc.resolve(at).nodeAfter ? 1 : -1); // under the last words of a cell: in them
  const { $from } = caret;
  if (kind === 'caret' || !$from.parent.isTextblock) return caret;
  if (kind === 'paragraph') return TextSelection.create(doc, $from.start(), $from.end());
  const word = wordAround(textOf($from.parent), $from.parentOffset);
  return word ? TextSelection.create(doc, $from.start() + word.start, $from.start() + word.end) : caret;
}

/** One character for each place, so that offsets in it are places in the block. */
export function textOf(block: {
  textBetween(from: number, to: number, separator: null, leaf: string): string;
  content: { size: number };
}): string {
  return block.textBetween(0, block.content.size, null, '\ufffc');
}

/** The word that the place is in, or at the end of. */
function wordAround(words: string, offset: number): { readonly start: number; readonly end: number } | undefined {
  for (const { segment, index, isWordLike } of segmenter(undefined, 'word').segment(words)) {
    const end = index + segment.length;
    if (isWordLike && index <= offset && offset <= end) return { start: index, end };
    if (index > offset) break;
  }
  return undefined;
}
