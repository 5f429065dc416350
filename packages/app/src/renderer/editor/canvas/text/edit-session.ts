/**
 * An open editor of words as the rest of the page sees it: commands, menus and the inspector format what is selected in
 * it, whether it stands on the slide or in the notes.
 */
import { deleteSelection } from '@tiptap/pm/commands';
import type { EditorSession, WordsPlace, WordsSession } from '../../../kit/editor-sessions.ts';
import type { SlideTextEditor } from '../../../rich-text-editor/slide-text-editor.ts';

/** What formats the words, and asks how they are formatted. Nothing happens while there is no editor. */
export function wordsSession(
  editor: () => SlideTextEditor | undefined,
): WordsSession & Required<Pick<EditorSession, 'selectAll' | 'focus' | 'delete' | 'toggleFormat'>> {
  return {
    selectAll: () => editor()?.selectAll() ?? false,
    focus: () => editor()?.focusSelection(),
    delete() {
      const view = editor()?.editor.view;
      if (view) deleteSelection(view.state, view.dispatch);
      return view !== undefined; // without selected words there is nothing to delete, least of all the object
    },
    toggleFormat: (format) => editor()?.toggleFormat(format) ?? false,
    clearStyle: () => editor()?.clearStyle() ?? false,
    styled: () => editor()?.styled() ?? false,
    formatState: () => editor()?.formatState() ?? null,
    wordColor: () => editor()?.wordColor() ?? null,
    setWordColor: (color) => editor()?.setWordColor(color) ?? false,
    previewWordColor: (color) => editor()?.previewWordColor(color) ?? false,
    wordWeight: () => editor()?.wordWeight() ?? null,
    setWordWeight: (weight) => editor()?.setWordWeight(weight) ?? false,
    canFormatList: (command) => editor()?.canFormatList(command) ?? false,
    formatList: (command) => editor()?.formatList(command) ?? false,
    listKind: () => editor()?.listKind(),
    editLink: () => editor()?.editLink() ?? null,
    linkState() {
      const open = editor();
      if (open?.linked()) return 'linked';
      return !open || open.editor.state.selection.empty ? null : 'free';
    },
    canInsertField: () => editor()?.canInsertField() ?? false,
    insertField: (name) => editor()?.insertField(name) ?? false,
    insertText: (typed) => editor()?.insertText(typed),
    tableCell: () => editor()?.tableCell(),
    selectedWords: () => editor()?.selectedWords() ?? null,
    selectionBox() {
      const view = editor()?.editor.view;
      if (!view) return null;
      const { from, to } = view.state.selection;
      const [first, last] = [view.coordsAtPos(from), view.coordsAtPos(to, -1)];
      const left = Math.min(first.left, last.left);
      return { left, right: left, top: Math.min(first.top, last.top), bottom: Math.max(first.bottom, last.bottom) };
    },
  };
}

/**
 * The session of words on the slide. They are in the shared document with each key, so there is never anything left to
 * write: whatever asks the edit to end gets its way, and undo is the presentation's.
 */
export function textEditSession(
  place: WordsPlace,
  editor: () => SlideTextEditor | undefined,
  end: () => void,
  isTypedInCell: () => boolean,
): EditorSession {
  const ends = (): boolean => {
    end();
    return true;
  };
  return {
    ...wordsSession(editor),
    dirty: false,
    words: place,
    textTarget: place,
    get openCell() {
      return isTypedInCell() ? place : undefined;
    },
    controlsInInspector: true,
    commit: ends,
    flush: () => true,
    cancel: end,
    discard: end,
    history: () => false,
    canHistory: () => false,
  };
}
