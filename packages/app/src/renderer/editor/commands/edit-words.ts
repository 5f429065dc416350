/** Opens the words of the selected object, and formats those that are selected in an open editor. */
import { groupOf } from '@velmora/core/objects/parents';
import { editorSessions } from '../../kit/editor-sessions.ts';
import type { ListCommand } from '../../rich-text-editor/lists/list-commands.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { editKindForSelection } from '../state/edit-kind.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { selectObjects } from '../state/selection.ts';
import { activeSlide, selectedObjectsOf } from '../state/shown-objects.ts';
import { requestTextEdit } from '../state/text-edit-requests.ts';
import type { CommandHandler } from './command-request.ts';

/** A key that was typed on the object comes along, and stands behind its words. */
export const editText: CommandHandler = ({ words }) => {
  const { snapshot } = runtimeNow();
  const edit = snapshot && editKindForSelection(snapshot.document, 'text');
  if (edit) requestTextEdit(edit, typeof words?.typed === 'string' ? { input: { text: words.typed } } : {});
};

/** Return opens whatever the selected object is: its words, its points, or the first member of a group. */
export const editInPlace: CommandHandler = (request) => {
  const slide = activeSlide();
  const [object, ...more] = selectedObjectsOf(slide, runtimeNow().snapshot?.document.selection.objectIds ?? []);
  if (!object || more.length > 0) return undefined;
  if (object.type === 'path') return canvasSlot('pathPoints')?.open(object.id);
  if (object.type !== 'group') return editText(request);
  const member = slide!.objects.find((each) => groupOf(each) === object.id);
  return member && selectObjects([member.id]);
};

export const formatWords =
  (format: string): CommandHandler =>
  () =>
    editorSessions.session?.toggleFormat(format);

export const listWords =
  (command: ListCommand): CommandHandler =>
  () =>
    editorSessions.session?.formatList?.(command);

export const clearWordStyle: CommandHandler = () => editorSessions.session?.clearStyle?.();
