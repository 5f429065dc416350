/**
 * The editor of the words of one object, or of notes. It edits them where they stand on the slide, and the same class
 * without a page formats the words of whole objects.
 *
 * Shared words are bound: what is typed goes into the shared text in the same turn, and what others change arrives here
 * without moving the caret. Undo is then the presentation's.
 */
import { Editor } from '@tiptap/core';
import { AllSelection, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { text } from '@velmora/core/interface/text/current-text';
import { TEXT_EDITING_SURFACE_CLASS } from '@velmora/core/markup/vocabulary';
import { isMarkdownWeightMark } from '@velmora/core/words/rich-text/marks';
import {
  editorDocumentToMarkdown,
  type EditorNode,
  markdownToEditorDocument,
} from '@velmora/core/words/rich-text/editor-document';
import { SharedElement, SharedText } from '../../shared/document/crdt.ts';
import { type TextStep, textEditStepName } from '../../shared/history-step-names.ts';
import type { HistoryDirection } from '../kit/editor-sessions.ts';
import { takeKey } from '../kit/focus/taken-keys.ts';
import { isFromShared } from './binding/shared-binding.ts';
import { TableBinding } from './binding/table-binding.ts';
import { TextBinding } from './binding/text-binding.ts';
import { controlKeyPress } from './control-keys.ts';
import { isApplicationKey } from './editor-keys.ts';
import { isStyled, withoutStyle } from './formatting/clear-style.ts';
import { isMarkActive } from './formatting/mark-activity.ts';
import { FORMATS, isTextFormat, markOfFormat, type TextFormat, withMarkToggled } from './formatting/toggle-format.ts';
import {
  commonWeight,
  readsEverywhere,
  toggleChanges,
  weightChanges,
  weightPieces,
  withLookChanges,
} from './formatting/weight-changes.ts';
import { withColorPreview, type WordColors, wordColors, withWordColor } from './formatting/word-colors.ts';
import { isPlainTyping, TypingRuns } from './history/typing-runs.ts';
import { type ListCommand, listEdit, selectedListKind } from './lists/list-commands.ts';
import { FIELDS_CHANGED } from './schema/field-node.ts';
import { currentCell } from './table/cell-keys.ts';
import { allOfTable } from './table/table-node.ts';
import { OwnHistory, ownHistory, type UndoBoundary } from './history/undo-boundary.ts';
import type { FocusRequest, TextEditorOptions } from './editor-options.ts';
import { editorExtensions, type EditorContext } from './extensions.ts';
import { focusAt } from './focus.ts';

export class SlideTextEditor {
  readonly editor: Editor;
  readonly #context: { options: TextEditorOptions; readonly boundary: UndoBoundary };
  readonly #binding: TextBinding | TableBinding | undefined;
  readonly #stopFollowing: (() => void) | undefined;
  /** With words that somebody else keeps the history of. */
  readonly #runs: TypingRuns | undefined;
  readonly #history: OwnHistory | undefined;
  /** The framework calls every editor without a page destroyed. */
  #isDestroyed = false;

  constructor(options: TextEditorOptions) {
    const { schema, table, text: words, fragment, mirror, boundAt } = options;
    if (schema === 'table' && !table) throw new Error('A table editor needs its object geometry.');
    this.#context = { options, boundary: this.#boundary };
    if (schema === 'table') this.#binding = fragment && new TableBinding(fragment);
    else this.#binding = words && new TextBinding(words);
    if (this.#binding || options.onHistory) this.#runs = new TypingRuns(this.#boundary);
    else this.#history = new OwnHistory();
    this.editor = this.#newEditor(this.#context);
    if (this.#binding && boundAt)
      this.#stopFollowing = mirror?.bind({ ...boundAt, moved: (next) => this.#moved(next) });
  }

  #newEditor(context: EditorContext): Editor {
    const { schema, markdown = '', isReadOnly = false, objectId, objectLabel } = context.options;
    const binding = this.#binding;
    const editor = new Editor({
      element: null,
      content: binding?.document() ?? markdownToEditorDocument(markdown, schema),
      extensions: [
        ...editorExtensions(context),
        this.#runs?.extension ?? ownHistory,
        ...(binding ? [binding.extension] : []),
      ],
      editable: !isReadOnly,
      enableInputRules: false,
      enablePasteRules: false,
      injectCSS: false,
      // Their keys are those of the application, and nobody listens to single deletions.
      enableCoreExtensions: { keymap: false, delete: false },
      editorProps: {
        attributes: {
          class: TEXT_EDITING_SURFACE_CLASS,
          'data-vq-text-editor': objectId,
          'aria-label': text.canvas.editText(objectLabel),
          'aria-multiline': 'true',
          spellcheck: 'true',
        },
        handleKeyDown: (view, press) => this.#pressed(view, press),
        handleScrollToSelection: () => this.#reveal(),
      },
    });
    // Without a page the framework runs none of its plugins.
    editor.view.updateState(editor.state.reconfigure({ plugins: editor.extensionManager.plugins }));
    editor.on('update', ({ transaction }) => this.#wordsChanged(transaction));
    editor.on('transaction', ({ transaction }) => {
      this.#history?.follow(editor.state, transaction);
      if (transaction.storedMarksSet && !transaction.docChanged) this.#options.onSelectionChange?.();
    });
    let cell: ReturnType<typeof this.tableCell>;
    editor.on('selectionUpdate', () => {
      const before = cell;
      cell = this.tableCell();
      if (before?.row !== cell?.row || before?.column !== cell?.column) this.#boundary();
      this.#options.onSelectionChange?.();
    });
    editor.on('focus', () => this.#options.onSelectionChange?.());
    editor.on('blur', () => {
      this.#options.onSelectionChange?.();
      this.#options.onBlur();
    });
    return editor;
  }

  get #options(): TextEditorOptions {
    return this.#context.options;
  }

  get isEditable(): boolean {
    return !this.#isDestroyed && !this.#options.isReadOnly;
  }

  mount(element: HTMLElement): void {
    const { editor } = this;
    // The framework gives the plugins to the page itself.
    editor.view.updateState(editor.state.reconfigure({ plugins: [] }));
    editor.mount(element);
    this.#binding?.catchUp();
  }

  destroy(): void {
    this.#isDestroyed = true;
    this.#stopFollowing?.();
    this.editor.destroy();
  }

  #moved(next: SharedText | SharedElement | undefined): void {
    const binding = this.#binding;
    if (binding instanceof TextBinding && next instanceof SharedText) binding.move(next);
    else if (binding instanceof TableBinding && next instanceof SharedElement) binding.move(next);
    else this.#options.onWordsGone?.();
  }

  markdown(): string {
    return editorDocumentToMarkdown(this.editor.state.doc.toJSON() as EditorNode, this.#options.schema);
  }

  // Typing

  /** What was typed before the editor stood here, key by key, so that it has the same effect. */
  insertText(typed: string): void {
    const { view } = this.editor;
    for (const character of typed) {
      if (!this.isEditable) return;
      const press = controlKeyPress(character);
      if (press) {
        view.someProp('handleKeyDown', (handle) => handle(view, press));
        continue;
      }
      const { from, to } = view.state.selection;
      const insert = () => view.state.tr.insertText(character, from, to);
      const isTaken = view.someProp('handleTextInput', (handle) => handle(view, from, to, character, insert));
      if (!isTaken) view.dispatch(insert().scrollIntoView());
    }
  }

  #pressed(view: EditorView, press: KeyboardEvent): boolean {
    if (view.composing || isApplicationKey(press)) return false;
    takeKey(press);
    if (press.key === 'Escape') {
      press.preventDefault();
      this.#options.onEscape();
      return true;
    }
    if (!view.editable) press.preventDefault();
    return !view.editable;
  }

  // Selection

  focus(request: FocusRequest): void {
    if (this.#isDestroyed) return;
    focusAt(this.editor.view, request);
  }

  /** Keeps the selection. The framework's own command waits for a frame, and the first letter would be lost. */
  focusSelection(): void {
    if (!this.#isDestroyed) this.editor.view.focus();
  }

  selectAll(): boolean {
    if (this.#isDestroyed) return false;
    const { state, view } = this.editor;
    const selection = this.#options.schema === 'table' ? allOfTable(state) : new AllSelection(state.doc);
    view.dispatch(state.tr.setSelection(selection));
    return true;
  }

  #reveal(): boolean {
    const { onRevealSelection } = this.#options;
    onRevealSelection?.(() =>
      this.editor.view
        .domAtPos(this.editor.state.selection.head)
        .node.parentElement?.scrollIntoView({ block: 'nearest' }),
    );
    return false;
  }

  // Formatting

  /** False: the format does nothing here. */
  toggleFormat(format: string, isOn?: boolean): boolean {
    if (!this.isEditable || !isTextFormat(format)) return false;
    const { state } = this.editor;
    if (format === 'bold' || format === 'italic') {
      const pieces = weightPieces(state, this.#options.table);
      if (pieces.length > 0) {
        const changes = toggleChanges(format, pieces, this.#options.look, isOn);
        return this.#edit('style', withLookChanges(state, pieces, changes));
      }
    }
    return this.#edit('style', withMarkToggled(state, markOfFormat(state.schema, format), isOn));
  }

  formatState(): FormatState {
    const { state } = this.editor;
    const pieces = weightPieces(state, this.#options.table);
    const isOn = (format: TextFormat) =>
      (format === 'bold' || format === 'italic') && pieces.length > 0
        ? readsEverywhere(format, pieces, this.#options.look)
        : isMarkActive(state, markOfFormat(state.schema, format));
    return Object.fromEntries(FORMATS.map((format) => [format, isOn(format)])) as unknown as FormatState;
  }

  clearStyle(): boolean {
    return this.styled() && this.#edit('style', withoutStyle(this.editor.state));
  }

  styled(): boolean {
    return this.isEditable && isStyled(this.editor.state);
  }

  setWordColor(color: string | null): boolean {
    const hasColors = this.isEditable && this.#options.schema !== 'table';
    return hasColors && this.#edit('color', withWordColor(this.editor.state, color));
  }

  previewWordColor(color: string | null): boolean {
    if (!this.isEditable || this.#options.schema === 'table') return false;
    this.editor.view.dispatch(withColorPreview(this.editor.state, color));
    return true;
  }

  wordColor(): WordColors | null {
    if (this.#isDestroyed || this.#options.schema === 'table') return null;
    return wordColors(this.editor.state, this.#options.look);
  }

  /** The weight that all selected words are drawn in; null when they differ or have none of their own. */
  wordWeight(): number | null {
    const pieces = this.#isDestroyed ? [] : weightPieces(this.editor.state, this.#options.table);
    return pieces.length > 0 ? commonWeight(pieces, this.#options.look) : null;
  }

  setWordWeight(weight: number): boolean {
    if (!this.isEditable) return false;
    const { state } = this.editor;
    const pieces = weightPieces(state, this.#options.table);
    return this.#edit('weight', withLookChanges(state, pieces, weightChanges(pieces, weight, this.#options.look)));
  }

  /** The object has another weight now: words that had one of their own give it up. */
  followWeight(): boolean {
    if (!this.isEditable) return false;
    const { state } = this.editor;
    const pieces = weightPieces(state, this.#options.table);
    const changes = pieces.map(({ marks }) => (marks.some(isMarkdownWeightMark) ? { weight: null } : undefined));
    return this.#edit('weight', withLookChanges(state, pieces, changes));
  }

  // Tables

  /** The cell of the caret, or the last one that was selected. */
  tableCell(): { readonly row: number; readonly column: number } | undefined {
    if (this.#isDestroyed || this.#options.schema !== 'table') return undefined;
    const { doc, selection } = this.editor.state;
    const cell = currentCell(doc, selection);
    if (cell === undefined) return undefined;
    const $cell = doc.resolve(cell);
    return { row: $cell.index(1), column: $cell.index(2) };
  }

  /** Fields, the table's lines or the look of words are others now. */
  update(changes: Pick<TextEditorOptions, 'fields' | 'table' | 'look'>): void {
    if (this.#isDestroyed) return;
    this.#context.options = { ...this.#options, ...changes };
    const { state, view } = this.editor;
    view.dispatch(state.tr.setMeta(FIELDS_CHANGED, true).setMeta('addToHistory', false));
  }

  // Lists

  canFormatList(command: ListCommand): boolean {
    return this.isEditable && this.#options.schema !== 'table' && listEdit(this.editor.state, command) !== undefined;
  }

  formatList(command: ListCommand): boolean {
    return (
      this.isEditable && this.#options.schema !== 'table' && this.#edit('list', listEdit(this.editor.state, command))
    );
  }

  /** What all selected blocks are; nothing when they differ. */
  listKind(): ListCommand | undefined {
    return this.#isDestroyed || this.#options.schema === 'table' ? undefined : selectedListKind(this.editor.state);
  }

  /** One step of the history, unless there is nothing to do. */
  #edit(label: TextStep, transaction: Transaction | null | undefined): boolean {
    if (!transaction) return false;
    this.#boundary(label);
    this.editor.view.dispatch(transaction);
    this.#boundary();
    return true;
  }

  // History

  readonly #boundary: UndoBoundary = (label) => {
    this.#runs?.ended();
    this.#history?.boundary(this.editor.view, label);
    this.#options.onUndoBoundary?.(label);
  };

  get ownsHistory(): boolean {
    return this.#history !== undefined;
  }

  history(direction: HistoryDirection): boolean {
    if (!this.isEditable) return false;
    return this.#history?.run(this.editor.view, direction) ?? this.#options.onHistory?.(direction) ?? false;
  }

  canHistory(direction: HistoryDirection): boolean {
    return this.isEditable && (this.#history?.can(this.editor.state, direction) ?? false);
  }

  historyName(direction: HistoryDirection): string {
    return this.#history?.name(direction) ?? textEditStepName();
  }

  /** Ends the step that typing is, before the editor goes away. */
  settleTyping(): void {
    this.#runs?.ended();
  }

  #wordsChanged(transaction: Transaction): void {
    const isShared = isFromShared(transaction);
    const isTyping = !isShared && isPlainTyping(transaction);
    this.#options.onWordsChange?.(isShared ? 'shared' : 'typed', () => this.markdown(), isTyping);
    this.#options.onSelectionChange?.();
  }
}

export type FormatState = Readonly<Record<TextFormat, boolean>>;
