/** Shows where dragged words would go, and nothing where they can't: files are the canvas's, and so are its objects. */
import { Extension } from '@tiptap/core';
import { dropCursor } from '@tiptap/pm/dropcursor';
import { NodeSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';

/** Data of our own that isn't words: slides, objects, files of the media pane. */
const OWN_DATA = /^application\/x-velmora-(?!text)/;

export const hiddenDropCursor = Extension.create({
  name: 'hiddenDropCursor',
  extendNodeSchema: () => ({ disableDropCursor: isHidden }),
  addProseMirrorPlugins: () => [dropCursor({ color: 'currentColor', width: 1 })],
});

function isHidden(view: EditorView, { pos }: { readonly pos: number }, { dataTransfer }: DragEvent): boolean {
  const types = dataTransfer?.types ?? [];
  return types.includes('Files') || types.some((type) => OWN_DATA.test(type)) || refusesDrop(view, pos);
}

/** Words that are moved can't go into themselves. */
export function refusesDrop({ dragging, state }: EditorView, place: number): boolean {
  const { from, to } = state.selection;
  const isInside = state.selection instanceof NodeSelection ? place > from && place < to : place >= from && place <= to;
  return Boolean(dragging?.move) && isInside;
}
