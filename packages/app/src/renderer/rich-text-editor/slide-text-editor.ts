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
import {
  editorDocumentToMarkdown,
  type EditorNode,
  markdownToEditorDocument,
} from '@velmora/core/words/rich-text/editor-document';
import { type SharedElement, SharedText } from '../../shared/document/crdt.ts';
import { takeKey } from '../kit/focus/taken-keys.ts';
import { isFromShared, TextBinding } from './binding/text-binding.ts';
import { controlKeyPress } from './control-keys.ts';
import { isApplicationKey } from './editor-keys.ts';
import type { FocusRequest, TextEditorOptions } from './editor-options.ts';
import { editorExtensions, type EditorContext } from './extensions.ts';
import { focusAt } from './focus.ts';

export class SlideTextEditor {
  readonly editor: Editor;
  readonly #context: { options: TextEditorOptions };
  readonly #binding: TextBinding | undefined;
  readonly #stopFollowing: (() => void) | undefined;

  constructor(options: TextEditorOptions) {
    const { schema, table, text: words, mirror, boundAt } = options;
    if (schema === 'table' && !table) throw new Error('A table editor needs its object geometry.');
    this.#context = { options };
    this.#binding = schema !== 'table' && words ? new TextBinding(words) : undefined;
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
      extensions: [...editorExtensions(context), ...(binding ? [binding.extension] : [])],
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
      if (transaction.storedMarksSet && !transaction.docChanged) this.#options.onSelectionChange?.();
    });
    editor.on('selectionUpdate', () => this.#options.onSelectionChange?.());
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
    return !this.editor.isDestroyed && !this.#options.isReadOnly;
  }

  mount(element: HTMLElement): void {
    const { editor } = this;
    // The framework gives the plugins to the page itself.
    editor.view.updateState(editor.state.reconfigure({ plugins: [] }));
    editor.mount(element);
    this.#binding?.catchUp();
  }

  destroy(): void {
    this.#stopFollowing?.();
    this.editor.destroy();
  }

  #moved(next: SharedText | SharedElement | undefined): void {
    if (next instanceof SharedText) this.#binding?.move(next);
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
    if (this.editor.isDestroyed) return;
    focusAt(this.editor.view, request);
  }

  /** Keeps the selection. The framework's own command waits for a frame, and the first letter would be lost. */
  focusSelection(): void {
    if (!this.editor.isDestroyed) this.editor.view.focus();
  }

  selectAll(): boolean {
    const { state, view } = this.editor;
    view.dispatch(state.tr.setSelection(new AllSelection(state.doc)));
    return true;
  }

  #reveal(): boolean {
    return false;
  }

  #wordsChanged(transaction: Transaction): void {
    const kind = isFromShared(transaction) ? 'shared' : 'typed';
    this.#options.onWordsChange?.(kind, () => this.markdown(), false);
    this.#options.onSelectionChange?.();
  }
}
