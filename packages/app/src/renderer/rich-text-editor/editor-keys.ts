/**
 * The keys of plain editing, and which keys aren't the editor's. Everything that a command of the application has keys
 * for is left to the window, formatting too: it runs the command on the open words.
 */
import { Extension } from '@tiptap/core';
import {
  chainCommands,
  createParagraphNear,
  deleteSelection,
  exitCode,
  joinBackward,
  joinForward,
  liftEmptyBlock,
  newlineInCode,
  selectNodeBackward,
  selectNodeForward,
  splitBlockKeepMarks,
} from '@tiptap/pm/commands';
import { type Command, NodeSelection, TextSelection } from '@tiptap/pm/state';
import { COMMAND_KEYS } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { inWords } from './focus.ts';

export const editorKeys = Extension.create({
  name: 'editorKeys',
  addKeyboardShortcuts() {
    const run = (command: Command) => () => command(this.editor.state, this.editor.view.dispatch, this.editor.view);
    const backspace = run(chainCommands(deleteSelection, selectKept, turnBack, joinBackward, selectNodeBackward));
    const deleteKey = run(chainCommands(deleteSelection, joinForward, selectNodeForward));
    return {
      Enter: run(chainCommands(leaveCode, newlineInCode, createParagraphNear, liftEmptyBlock, splitBlockKeepMarks)),
      'Shift-Enter': run(chainCommands(newlineInCode, insertHardBreak)),
      Backspace: backspace,
      'Shift-Backspace': backspace,
      'Mod-Backspace': backspace,
      Delete: deleteKey,
      'Mod-Delete': deleteKey,
      End: run(toLineEnd),
      'Ctrl-Home': run(toEnd(1)),
      'Ctrl-End': run(toEnd(-1)),
    };
  },
});

/** The browser stays where it is when kept Markdown stands at that end. */
const toEnd =
  (way: 1 | -1): Command =>
  ({ doc, tr }, dispatch) => {
    dispatch?.(tr.setSelection(inWords(doc, way === 1 ? 0 : doc.content.size, way)).scrollIntoView());
    return true;
  };

/** The browser stops behind the blank at which a line breaks: what is typed there goes to the next line. */
const toLineEnd: Command = ({ doc, tr }, dispatch, view) => {
  const selection = (view?.root as Document | undefined)?.getSelection();
  selection?.modify('move', 'forward', 'lineboundary');
  if (!view || !selection?.focusNode) return false;
  const end = doc.resolve(view.posAtDOM(selection.focusNode, selection.focusOffset));
  const goesOn = /^[^\n]/.test(end.nodeAfter?.text ?? '');
  const blanks = goesOn ? / *$/.exec(end.nodeBefore?.text ?? '')![0].length : 0;
  const { node, offset } = view.domAtPos(end.pos - blanks);
  selection.collapse(node, offset); // the framework leaves the page as it is where its own selection stays
  dispatch?.(tr.setSelection(TextSelection.create(doc, end.pos - blanks)).scrollIntoView());
  return true;
};

/** Backspace behind kept Markdown selects it first: a comment isn't seen until the words are open. */
const selectKept: Command = ({ selection, doc, schema, tr }, dispatch) => {
  const { $from, empty } = selection;
  const place = $from.parentOffset > 0 || $from.depth === 0 ? $from : doc.resolve($from.before());
  const kept = place.nodeBefore;
  const { opaque, opaqueInline } = schema.nodes;
  if (!empty || !kept || (kept.type !== opaque && kept.type !== opaqueInline)) return false;
  dispatch?.(tr.setSelection(NodeSelection.create(doc, place.pos - kept.nodeSize)).scrollIntoView());
  return true;
};

/** Backspace at the start of a heading or of code makes plain words of it when nothing before it could take them. */
const turnBack: Command = (state, dispatch) => {
  const { $from, empty } = state.selection;
  const { parent } = $from;
  const { paragraph } = state.schema.nodes;
  if (!empty || $from.parentOffset > 0 || parent.type === paragraph || !parent.isTextblock) return false;
  if ($from.index(-1) > 0 && parent.childCount > 0) return false;
  dispatch?.(state.tr.setBlockType($from.pos, $from.pos, paragraph!, parent.attrs).scrollIntoView());
  return true;
};

/** Return in the second empty line at the end of code goes on behind it. */
const leaveCode: Command = (state, dispatch) => {
  const { $from, empty } = state.selection;
  const { parent } = $from;
  const isAtEnd = empty && $from.parentOffset === parent.content.size;
  if (!parent.type.spec.code || !isAtEnd || !parent.textContent.endsWith('\n\n')) return false;
  return exitCode(
    state,
    dispatch && ((transaction) => dispatch(transaction.delete($from.pos - 2, $from.pos).scrollIntoView())),
  );
};

export const insertHardBreak: Command = (state, dispatch) => {
  const { hardBreak } = state.schema.nodes;
  if (!hardBreak || !state.selection.$from.parent.inlineContent) return false;
  const marks = state.storedMarks ?? state.selection.$from.marks();
  dispatch?.(
    state.tr
      .replaceSelectionWith(hardBreak.create(null, null, marks), false)
      .setStoredMarks(marks)
      .scrollIntoView(),
  );
  return true;
};

/** Closing, quitting and walking through the panes are no commands. */
const WINDOW_KEYS = ['CmdOrCtrl+W', 'CmdOrCtrl+Q', 'F6', 'Shift+F6'];

const accelerators: readonly string[] = [
  ...WINDOW_KEYS,
  ...new Set(
    Object.values(COMMAND_KEYS).flatMap(({ menu, page, windows }) => {
      const isMac = interfacePlatform() === 'macos';
      const keys = isMac ? [menu, page] : [windows?.menu === undefined ? menu : windows.menu, windows?.page ?? page];
      return keys.filter((key): key is string => Boolean(key));
    }),
  ),
];

/** Whether the application has the key. Keys alone type and edit. */
export function isApplicationKey(press: KeyboardEvent): boolean {
  const { ctrlKey, metaKey, altKey, key } = press;
  if (!ctrlKey && !metaKey && !altKey && !/^F\d+$/.test(key)) return false;
  const platform = interfacePlatform();
  return accelerators.some((keys) => matchesAccelerator(press, keys, platform, { inField: true }));
}
