/**
 * What the editor is made of: one extension is one file and one line here. Plugins run from the end of a list to its
 * start, those of a higher priority first.
 */
import type { AnyExtension } from '@tiptap/core';
import { pasteAndDrop } from './clipboard/paste-and-drop.ts';
import { codeHighlights } from './display/code-highlights.ts';
import { foundWords } from './display/found-words.ts';
import { leftToRightWords } from './display/left-to-right-words.ts';
import { listDecorations } from './display/list-decorations.ts';
import { placeholderLabel } from './display/placeholder-label.ts';
import { cellDirections, paragraphDirections } from './display/reading-directions.ts';
import { hiddenDropCursor } from './drop-cursor.ts';
import { wordLimits } from './word-limits.ts';
import { editorKeys } from './editor-keys.ts';
import type { TextEditorOptions } from './editor-options.ts';
import { codeEnds } from './formatting/code-ends.ts';
import { colorPreview } from './formatting/word-colors.ts';
import { paragraphIdKeeper } from './history/paragraph-id-keeper.ts';
import type { UndoBoundary } from './history/undo-boundary.ts';
import { listKeys } from './lists/list-keys.ts';
import { CellParagraph, TableCell, TableDocument, TableHeader, TableRow } from './schema/table-nodes.ts';
import { cellClicks } from './table/cell-clicks.ts';
import { cellKeys } from './table/cell-keys.ts';
import { cellTyping } from './table/cell-typing.ts';
import { cellPaste } from './table/pasted-cells.ts';
import { soundTable } from './table/sound-table.ts';
import { tableIds } from './table/table-ids.ts';
import { tableEditorNode } from './table/table-node.ts';
import { toldCells } from './table/told-cell.ts';
import { takenBackConversions } from './typed-markdown/take-back.ts';
import { typedBlocks } from './typed-markdown/typed-blocks.ts';
import { typedMarks } from './typed-markdown/typed-marks.ts';
import { fieldNode } from './schema/field-node.ts';
import { wordMarks } from './schema/marks.ts';
import {
  Blockquote,
  CodeBlock,
  HardBreak,
  Heading,
  HorizontalRule,
  Opaque,
  OpaqueInline,
  Paragraph,
  Text,
  WordsDocument,
} from './schema/nodes.ts';

/** What the options say at this moment: fields and looks change while the editor is open. */
export interface EditorContext {
  /**
   * Read it through the context at the moment of use: a value that is copied out while the
   * extensions are built would stay as it was then.
   */
  readonly options: TextEditorOptions;
  readonly boundary: UndoBoundary;
}

/**
 * Builds the list once for an editor. The schema is read here and now, so a later change of it
 * wouldn't swap the nodes, while fields, looks and the refusal callback sit behind functions and
 * are looked up on each call.
 */
export function editorExtensions(context: EditorContext): AnyExtension[] {
  const { boundary } = context;
  // Each of the two lists brings its own document node and paragraph node, so exactly one of them
  // may be in the result.
  const own = context.options.schema === 'table' ? tableExtensions(context) : textExtensions(context);
  // The order counts. With equal priority, plugins of the shared extensions run before those of
  // `own`, because `own` stands first and the list is run from its end. Moving an entry can change
  // which one gets a key or an input first.
  return [
    ...own,
    Text,
    HardBreak,
    OpaqueInline,
    fieldNode(() => context.options.fields ?? {}),
    ...wordMarks(() => ({ unknownRoles: context.options.look?.unknownRoles })),
    editorKeys,
    codeEnds,
    typedMarks(boundary),
    takenBackConversions,
    colorPreview(() => context.options.look),
    foundWords,
    hiddenDropCursor,
    wordLimits(context.options, (message) => context.options.onRefusal?.(message)),
  ];
}

/**
 * Words in blocks: headings, code, quotes, rules and lists exist only here, along with the typing
 * shortcuts and the paste handling that can create them. `paragraphDirections` is given an
 * undefined direction as it is, whereas `leftToRightWords` takes a missing one for left to right.
 */
function textExtensions(context: EditorContext): AnyExtension[] {
  const { boundary } = context;
  return [
    WordsDocument,
    Paragraph,
    Heading,
    CodeBlock,
    Blockquote,
    HorizontalRule,
    Opaque,
    listKeys(boundary),
    typedBlocks(boundary),
    paragraphIdKeeper,
    pasteAndDrop(() => context.options.canvasPlacesVideoLinks ?? false),
    listDecorations,
    codeHighlights,
    leftToRightWords(() => context.options.look?.isRightToLeft ?? false),
    paragraphDirections(() => context.options.isRightToLeft),
    placeholderLabel(() => context.options.placeholder),
  ];
}

/**
 * One table and nothing around it. Cells bring their own keys, clicks, typing and paste in place
 * of those for blocks. The `table` option must be set for this schema, since its look is handed on
 * without a check. `cellDirections` follows the direction of the words in `look`; the order of the
 * columns is a separate setting in the table's look.
 */
function tableExtensions(context: EditorContext): AnyExtension[] {
  return [
    TableDocument,
    tableEditorNode(() => context.options.table!),
    TableRow,
    TableHeader,
    TableCell,
    CellParagraph,
    cellDirections(() => context.options.look?.isRightToLeft ?? false),
    soundTable,
    tableIds,
    cellKeys,
    cellClicks,
    cellTyping,
    toldCells,
    cellPaste(context.boundary),
  ];
}
