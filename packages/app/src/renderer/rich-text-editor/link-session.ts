/** The link of the selected words while its dialog is open. */
import type { Mark, Node } from '@tiptap/pm/model';
import { type EditorState, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { presentationFieldText } from '@velmora/core/words/markdown/field-syntax';

/**
 * Keeps the link being edited as the editor's own text selection for as long as a dialog is open.
 * Opening widens a caret to the whole link around it and selects that. Reading and applying then
 * go by the view's present selection, not a remembered range, and give null or false once the
 * session is closed, the editor can't be edited or no words are selected. A change is built as one
 * transaction, which selects the new range, and is handed to the editor's `edit`.
 */
export interface LinkSession {
  readonly objectId: string;
  read(): LinkState | null;
  /** Without a target the link is taken away. False: nothing was done. */
  apply(target: string | null, display?: string): boolean;
  anchor(): { readonly left: number; readonly top: number; readonly bottom: number } | null;
  close(focus?: boolean): void;
}

export interface LinkState {
  readonly target: string | undefined;
  /** The words as they are shown. */
  readonly display: string;
  /**
   * True only within one text block, with nothing but text and fields selected; otherwise `apply`
   * refuses a new display.
   */
  readonly canEditDisplay: boolean;
}

interface LinkedEditor {
  readonly view: EditorView;
  readonly objectId: string;
  readonly fields: () => FieldTexts;
  readonly isEditable: () => boolean;
  /** One step of the history. */
  readonly edit: (transaction: Transaction) => boolean;
}

export function isLinked({ doc, selection, schema }: EditorState): boolean {
  const { link } = schema.marks;
  const { from, to, $from, empty } = selection;
  // A range counts as soon as some part of it is linked. `linkState` is narrower: it takes the
  // target from the first selected node, so a range that begins in plain words has none there.
  return empty ? Boolean(linkAround($from)) : doc.rangeHasMark(from, to, link!);
}

/** Nothing when neither words are selected nor the caret is in a link. */
export function openLinkSession(editor: LinkedEditor): LinkSession | null {
  const { view, objectId, fields, isEditable, edit } = editor;
  const { state } = view;
  const { $from, $to, empty } = state.selection;
  // A selected block has its ends outside of a text block, so it has no words to link.
  if (!$from.parent.isTextblock || !$to.parent.isTextblock) return null;
  const range = empty ? linkAround($from) : { from: $from.pos, to: $to.pos };
  if (!range) return null;
  view.dispatch(state.tr.setSelection(TextSelection.create(state.doc, range.from, range.to)));

  let isOpen = true;
  const selected = () => {
    const { selection } = view.state;
    const isUsable = isOpen && isEditable() && selection instanceof TextSelection && !selection.empty;
    return isUsable ? selection : undefined;
  };
  return {
    objectId,
    read() {
      const selection = selected();
      return selection ? linkState(view.state, selection, fields()) : null;
    },
    apply(target, display) {
      const selection = selected();
      if (!selection) return false;
      const { canEditDisplay, display: shown } = linkState(view.state, selection, fields());
      if (display !== undefined && (!canEditDisplay || display === '')) return false;
      // Words that are still the same aren't replaced, so bold parts and fields among them survive
      // when only the target changes.
      const transaction = withLink(view.state, selection, target, display === shown ? undefined : display);
      // Taking a link away where there is none makes no step, so nothing goes to the history and
      // the answer is false.
      return transaction.docChanged && edit(transaction);
    },
    anchor() {
      if (!isOpen || !isEditable()) return null;
      const selection = selected();
      // When the selection is lost while the session is open, the dialog is placed by the whole
      // editor.
      const { left, top, bottom } = selection ? view.coordsAtPos(selection.from) : view.dom.getBoundingClientRect();
      return { left, top, bottom };
    },
    close(focus = false) {
      if (isOpen && focus && isEditable()) view.focus();
      isOpen = false;
    },
  };
}

function linkState({ doc, schema }: EditorState, { $from, from, to }: TextSelection, fields: FieldTexts): LinkState {
  let [display, isText] = ['', true];
  doc.nodesBetween(from, to, (node, at) => {
    if (!node.isInline) return;
    isText &&= node.isText || node.type.name === 'field';
    // Cuts a node to its selected part: with "hello" at 5 and a selection from 7 to 9, `slice(2,
    // 4)` gives "ll". Without the 0, a node that begins after `from` would be cut from its end.
    if (node.isText) display += node.text!.slice(Math.max(0, from - at), to - at);
    else if (node.type.name === 'field') display += presentationFieldText(node.attrs.name, fields);
  });
  const link = linkAt(doc.resolve(from).nodeAfter, schema.marks.link!.name);
  const isInBlock = $from.end() >= to;
  return { target: link && String(link.attrs.href), display, canEditDisplay: isInBlock && isText };
}

function linkAt(node: Node | null | undefined, name: string): Mark | undefined {
  return node?.marks.find(({ type }) => type.name === name);
}

function withLink(
  state: EditorState,
  { from, to }: TextSelection,
  target: string | null,
  display?: string,
): Transaction {
  const { tr: transaction, schema, doc } = state;
  const type = schema.marks.link!;
  const first = doc.resolve(from).nodeAfter;
  const old = linkAt(first, type.name);
  let end = to;
  if (display !== undefined) {
    // New words take the marks of the first selected node alone, and its link is left to the steps
    // below.
    const marks = type.removeFromSet(first?.marks ?? []);
    transaction.replaceWith(from, to, schema.text(display, marks));
    end = from + display.length;
  }
  transaction.removeMark(from, end, type);
  if (target !== null) transaction.addMark(from, end, type.create({ href: target, title: old?.attrs.title ?? null }));
  return transaction.setSelection(TextSelection.create(transaction.doc, from, end));
}

/** The whole link that the place is in. */
function linkAround(
  $place: EditorState['selection']['$from'],
): { readonly from: number; readonly to: number } | undefined {
  const { parent } = $place;
  const start = $place.start();
  const link = linkAt($place.nodeAfter, 'link') ?? linkAt($place.nodeBefore, 'link');
  if (!link) return undefined;
  // `childBefore` finds the child that ends at an offset, so when the link begins right after the
  // caret, one more is needed to land in it.
  const { index } = parent.childBefore(
    $place.nodeAfter && link.isInSet($place.nodeAfter.marks) ? $place.parentOffset + 1 : $place.parentOffset,
  );
  let [first, last] = [index, index];
  // A link with bold words in it is several children with an equal mark. With children of sizes 2,
  // 2, 2 and 1, the middle two linked, and `start` 1, the range is 3 to 7.
  while (first > 0 && link.isInSet(parent.child(first - 1).marks)) first--;
  while (last + 1 < parent.childCount && link.isInSet(parent.child(last + 1).marks)) last++;
  let from = start;
  for (let child = 0; child < first; child++) from += parent.child(child).nodeSize;
  let to = from;
  for (let child = first; child <= last; child++) to += parent.child(child).nodeSize;
  return { from, to };
}
