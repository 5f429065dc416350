/**
 * The editor of the words of one object, or of notes. It edits them where they stand on the slide, and the same class
 * without a page formats the words of whole objects.
 *
 * Shared words are bound: what is typed goes into the shared text in the same turn, and what others change arrives here
 * without moving the caret. Undo is then the presentation's.
 */
import { Editor } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Selection, TextSelection, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import { text } from '@velmora/core/interface/text/current-text';
import { TEXT_EDITING_SURFACE_CLASS } from '@velmora/core/markup/vocabulary';
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { SharedElement, SharedText } from '../../shared/document/crdt.ts';
import { type HistoryDirection, textEditStepName, type TextStep } from '../../shared/history-step-names.ts';
import { takeKey } from '../kit/focus/taken-keys.ts';
import { isFromShared } from './binding/shared-binding.ts';
import { TableBinding } from './binding/table-binding.ts';
import { TextBinding } from './binding/text-binding.ts';
import { controlKeyPress } from './control-keys.ts';
import { isApplicationKey } from './editor-keys.ts';
import { CompositionTracker } from './composition.ts';
import { asDrawn, useEditorStyles } from './display/editor-styles.ts';
import { hasFoundWords, withFoundWords } from './display/found-words.ts';
import { WordFormatting } from './formatting/word-formatting.ts';
import { heldTyping, type HeldTyping } from './held-typing.ts';
import { isLinked, type LinkSession, openLinkSession } from './link-session.ts';
import { foundPlace, selectedWords } from './selected-words.ts';
import { decideTypedMarks } from './typed-markdown/typed-marks.ts';
import { isPlainTyping, TypingRuns } from './history/typing-runs.ts';
import { FIELDS_CHANGED } from './schema/field-node.ts';
import { currentCell } from './table/cell-keys.ts';
import { intoOneCell } from './table/cell-typing.ts';
import { allOfTable } from './table/table-node.ts';
import { OwnHistory, ownHistory, type UndoBoundary } from './history/undo-boundary.ts';
import type { BehindWords, FocusRequest, FoundRange, SearchFocus, TextEditorOptions } from './editor-options.ts';
import { withoutEmptyBlocks } from './empty-words.ts';
import { withoutEndBlanks } from './end-blanks.ts';
import { editorExtensions, type EditorContext } from './extensions.ts';
import { allWords, focusAt } from './focus.ts';

/**
 * A private member of the framework's view, whose version the lock file pins: until shortly after this time it takes a
 * caret that goes to the start of the words for a slip of the browser, and puts it back. With a key its author moves it.
 */
interface FocusedView {
  readonly input: { lastFocus: number };
}

export class SlideTextEditor extends WordFormatting {
  readonly editor: Editor;
  readonly #context: { options: TextEditorOptions; readonly boundary: UndoBoundary };
  readonly #binding: TextBinding | TableBinding | undefined;
  readonly #stopFollowing: (() => void) | undefined;
  /** With words that somebody else keeps the history of. */
  readonly #runs: TypingRuns | undefined;
  readonly #history: OwnHistory | undefined;
  readonly #composition: CompositionTracker;
  readonly #heldTyping: HeldTyping | undefined;
  #dropStyles: (() => void) | undefined;
  #opened: Node | undefined;
  /** Somebody else changed the words since then. */
  #isShared = false;
  /** The framework calls every editor without a page destroyed. */
  #isDestroyed = false;

  constructor(options: TextEditorOptions) {
    super();
    const { schema, table, text: words, fragment, mirror, boundAt } = options;
    if (schema === 'table' && !table) throw new Error('A table editor needs its object geometry.');
    this.#context = { options, boundary: this.#boundary };
    if (schema === 'table') this.#binding = fragment && new TableBinding(fragment);
    else this.#binding = words && new TextBinding(words);
    if (this.#binding || options.onHistory) this.#runs = new TypingRuns(this.#boundary);
    else this.#history = new OwnHistory();
    this.#composition = new CompositionTracker(mirror);
    this.#heldTyping = options.pause && heldTyping(options.pause, (typed) => this.insertText(typed));
    this.editor = this.#newEditor(this.#context);
    if (this.#binding && boundAt)
      this.#stopFollowing = mirror?.bind({
        ...boundAt,
        moved: (next) => this.#moved(next),
        read: () => this.#binding?.readPage(),
      });
  }

  #newEditor(context: EditorContext): Editor {
    const { schema, markdown = '', isReadOnly = false, objectId, objectLabel } = context.options;
    const binding = this.#binding;
    const editor = new Editor({
      element: null,
      content: binding?.document() ?? markdownToEditorDocument(markdown, schema),
      extensions: [
        ...editorExtensions(context),
        this.#composition.extension,
        this.#runs?.extension ?? ownHistory,
        ...(binding ? [binding.extension] : []),
        ...(this.#heldTyping ? [this.#heldTyping.extension] : []),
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
          ...(schema === 'table' ? { role: 'grid' } : { 'aria-multiline': 'true' }),
          spellcheck: 'true',
        },
        handleKeyDown: (view, press) => this.#pressed(view, press),
        // The framework asks nobody about the keys of words that can't be edited.
        handleDOMEvents: {
          keydown: (view, press) => !view.editable && this.#pressed(view, press),
          beforeinput: (_, event) => this.#commanded(event),
        },
        handleScrollToSelection: () => this.#reveal(),
      },
    });
    // Without a page the framework runs none of its plugins.
    editor.view.updateState(editor.state.reconfigure({ plugins: editor.extensionManager.plugins }));
    editor.on('update', ({ transaction }) => this.#wordsChanged(transaction));
    editor.on('transaction', ({ transaction }) => {
      this.#history?.follow(editor.state, transaction);
      if (transaction.storedMarksSet && !transaction.docChanged) this.options.onSelectionChange?.();
    });
    let cell: ReturnType<typeof this.tableCell>;
    editor.on('selectionUpdate', () => {
      const before = cell;
      cell = this.tableCell();
      if (before?.row !== cell?.row || before?.column !== cell?.column) this.#boundary();
      this.options.onSelectionChange?.();
    });
    editor.on('focus', () => this.options.onSelectionChange?.());
    editor.on('blur', () => {
      this.options.onSelectionChange?.();
      this.options.onBlur();
    });
    return editor;
  }

  protected get options(): TextEditorOptions {
    return this.#context.options;
  }

  protected get isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  get isEditable(): boolean {
    return !this.#isDestroyed && !this.options.isReadOnly;
  }

  mount(element: HTMLElement): void {
    const { editor } = this;
    // The framework gives the plugins to the page itself.
    editor.view.updateState(editor.state.reconfigure({ plugins: [] }));
    this.#dropStyles = useEditorStyles(element); // with the words there, the browser would lay them all out again
    // The framework looks for the selection with each step, for which the browser would lay the words out, too.
    editor.mount(document.createElement('div'));
    this.#binding?.catchUp();
    element.append(editor.view.dom);
    this.#opened = editor.state.doc;
  }

  destroy(): void {
    if (this.#isDestroyed) return;
    this.#isDestroyed = true;
    this.#stopFollowing?.();
    this.editor.destroy();
    this.#dropStyles?.();
  }

  #moved(next: SharedText | SharedElement | undefined): void {
    const binding = this.#binding;
    if (binding instanceof TextBinding && next instanceof SharedText) binding.move(next);
    else if (binding instanceof TableBinding && next instanceof SharedElement) binding.move(next);
    else this.options.onWordsGone?.();
  }

  markdown(): string {
    this.#composition.read();
    return editorDocumentToMarkdown(this.editor.state.doc.toJSON() as EditorNode, this.options.schema);
  }

  // Typing

  /** What was typed before the editor stood here, key by key, so that it has the same effect. */
  insertText(typed: string): void {
    const { view } = this.editor;
    for (const character of typed) {
      if (!this.isEditable) return;
      const press = controlKeyPress(character);
      if (press) {
        this.#runs?.pressed(view, press);
        view.someProp('handleKeyDown', (handle) => handle(view, press));
        continue;
      }
      const oneCell = intoOneCell(view.state);
      if (oneCell) view.dispatch(oneCell);
      const { from, to } = view.state.selection;
      const insert = () => {
        const change = view.state.tr.insertText(character, from, to);
        // Tab selects a whole cell, and would go on doing so: each letter would take the place of the one before.
        return change.setSelection(Selection.near(change.doc.resolve(change.mapping.map(to)), -1));
      };
      const isTaken = view.someProp('handleTextInput', (handle) => handle(view, from, to, character, insert));
      if (!isTaken) view.dispatch(insert().scrollIntoView());
    }
  }

  /** What was typed and waits for the end of a pause: it doesn't come any more. */
  takeHeldTyping(): string {
    return this.#heldTyping?.take() ?? '';
  }

  #pressed(view: EditorView, press: KeyboardEvent): boolean {
    (view as unknown as FocusedView).input.lastFocus = 0;
    if (view.composing || isApplicationKey(press)) return false;
    takeKey(press);
    if (press.key === 'Escape') {
      press.preventDefault();
      this.options.onEscape();
      return true;
    }
    if (!view.editable) press.preventDefault();
    return !view.editable;
  }

  /** The menus of the browser and the shell edit what has the focus by themselves, and know nothing of our steps. */
  #commanded(event: InputEvent): boolean {
    const { inputType, data } = event;
    if (inputType === 'insertText' && data?.includes('\n')) {
      // The browser would make the lines one by one, and lose the caret between them.
      event.preventDefault();
      this.insertText(this.options.schema === 'table' ? data : data.replaceAll('\n', '\r'));
      return true;
    }
    const isHistory = inputType === 'historyUndo' || inputType === 'historyRedo';
    if (!isHistory && !inputType.startsWith('format')) return false;
    event.preventDefault();
    if (isHistory) this.history(inputType === 'historyUndo' ? 'undo' : 'redo');
    else this.toggleFormat(inputType.slice('format'.length).toLowerCase());
    return true;
  }

  // Selection

  focus(request: FocusRequest): void {
    if (this.#isDestroyed) return;
    if (request.kind === 'search') this.#showFound(request);
    else if (request.kind === 'behind') this.#goBehind(request);
    else focusAt(this.editor.view, request);
  }

  /** The author pressed on the words before the editor stood there. */
  focusDrawn(request: FocusRequest): void {
    asDrawn(this.editor.view.dom.parentElement, () => this.focus(request));
  }

  #showFound({ before, range }: SearchFocus): void {
    this.clearSearch();
    const found = this.#placeOf(before, range);
    if (found) this.#select(withFoundWords(this.editor.state, found), found.from, found.to);
  }

  #goBehind({ before, range }: BehindWords): void {
    const found = this.#placeOf(before, range);
    if (found) this.#select(this.editor.state.tr, found.to, found.to);
  }

  /** Nothing when the words are others by now. */
  #placeOf(before: string, range: FoundRange): ReturnType<typeof foundPlace> {
    const isSame = this.markdown() === before;
    return isSame ? foundPlace(this.editor.state.doc, before, this.options.schema, range) : undefined;
  }

  #select(transaction: Transaction, from: number, to: number): void {
    const selection = TextSelection.create(transaction.doc, from, to);
    this.editor.view.dispatch(transaction.setSelection(selection).scrollIntoView());
  }

  clearSearch(): void {
    const { state, view } = this.editor;
    if (!this.#isDestroyed && hasFoundWords(state)) view.dispatch(withFoundWords(state, null));
  }

  /** What is selected, as places in the Markdown's plain text. */
  selectedWords(): SelectedWords | null {
    if (this.#isDestroyed) return null;
    const { doc, selection } = this.editor.state;
    return selection.empty ? null : selectedWords(doc, selection, this.markdown(), this.options.schema);
  }

  // Links

  editLink(): LinkSession | null {
    if (!this.isEditable) return null;
    const { view } = this.editor;
    return openLinkSession({
      view,
      objectId: this.options.objectId,
      fields: () => this.options.fields ?? {},
      isEditable: () => this.isEditable,
      edit: (transaction) => this.edit('link', transaction),
    });
  }

  linked(): boolean {
    return !this.#isDestroyed && isLinked(this.editor.state);
  }

  /** Keeps the selection. The framework's own command waits for a frame, and the first letter would be lost. */
  focusSelection(): void {
    if (!this.#isDestroyed) this.editor.view.focus();
  }

  /** @param isWhole all cells of a table at once, not first the words of the one with the caret */
  selectAll(isWhole = false): boolean {
    if (this.#isDestroyed) return false;
    const { state, view } = this.editor;
    const selection = this.options.schema === 'table' ? allOfTable(state, isWhole) : allWords(state.doc);
    view.dispatch(state.tr.setSelection(selection));
    return true;
  }

  #reveal(): boolean {
    const { onRevealSelection } = this.options;
    onRevealSelection?.(() =>
      this.editor.view
        .domAtPos(this.editor.state.selection.head)
        .node.parentElement?.scrollIntoView({ block: 'nearest' }),
    );
    return false;
  }

  // Tables

  /** The cell of the caret, or the last one that was selected. */
  tableCell(): { readonly row: number; readonly column: number } | undefined {
    if (this.#isDestroyed || this.options.schema !== 'table') return undefined;
    const { doc, selection } = this.editor.state;
    const cell = currentCell(doc, selection);
    if (cell === undefined) return undefined;
    const $cell = doc.resolve(cell);
    return { row: $cell.index(1), column: $cell.index(2) };
  }

  /** Fields, the table's lines or the look of words are others now. */
  update(changes: Pick<TextEditorOptions, 'fields' | 'table' | 'look'>): void {
    if (this.#isDestroyed) return;
    this.#context.options = { ...this.options, ...changes };
    const { state, view } = this.editor;
    view.dispatch(state.tr.setMeta(FIELDS_CHANGED, true).setMeta('addToHistory', false));
  }

  /** One step of the history, unless there is nothing to do. */
  protected edit(label: TextStep, transaction: Transaction | null | undefined): boolean {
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
    this.options.onUndoBoundary?.(label);
  };

  get ownsHistory(): boolean {
    return this.#history !== undefined;
  }

  history(direction: HistoryDirection): boolean {
    if (!this.isEditable) return false;
    return this.#history?.run(this.editor.view, direction) ?? this.options.onHistory?.(direction) ?? false;
  }

  canHistory(direction: HistoryDirection): boolean {
    return this.isEditable && (this.#history?.can(this.editor.state, direction) ?? false);
  }

  historyName(direction: HistoryDirection): string {
    return this.#history?.name(direction) ?? textEditStepName();
  }

  /** Ends the step that typing is, before the editor goes away. */
  settleTyping(): void {
    if (this.#isDestroyed) return;
    this.#composition.end();
    decideTypedMarks(this.editor.view);
    const { state } = this.editor;
    const opened = this.#opened;
    const isTouched = opened !== undefined && state.doc !== opened;
    const settled = isTouched
      ? (withoutEmptyBlocks(state) ?? withoutEndBlanks(state, opened, this.#isShared))
      : undefined;
    if (settled) this.#settle(settled);
    this.#runs?.ended();
  }

  #settle(settled: Transaction): void {
    const { mirror } = this.options;
    const dispatch = () => this.editor.view.dispatch(settled.setMeta('addToHistory', false));
    if (mirror) mirror.withLastChange(dispatch);
    else dispatch();
  }

  #wordsChanged(transaction: Transaction): void {
    const isShared = isFromShared(transaction);
    this.#isShared ||= isShared;
    const isTyping = !isShared && isPlainTyping(transaction);
    this.options.onWordsChange?.(isShared ? 'shared' : 'typed', () => this.markdown(), isTyping);
    this.options.onSelectionChange?.();
  }
}
