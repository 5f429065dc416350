/** Opens the words of the selected object, and formats those that are selected in an open editor. */
import { text } from '@velmora/core/interface/text/current-text';
import { groupOf } from '@velmora/core/objects/parents';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import type { TextFormat } from '../../rich-text-editor/formatting/toggle-format.ts';
import type { ListCommand } from '../../rich-text-editor/lists/list-commands.ts';
import { showNotice } from '../../session/notices.ts';
import { type StyleContext, styleContext } from '../plans/object-values.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { isFormattedObject, textFacts, textList } from '../plans/text-facts.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { editKindForSelection, editKindOf, wordsRefusal } from '../state/edit-kind.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { selectObjects } from '../state/selection.ts';
import { activeSlide, selectedObjectsOf } from '../state/shown-objects.ts';
import { requestTextEdit } from '../state/text-edit-requests.ts';
import { openCodePictureSheet } from './code-pictures.ts';
import type { CommandHandler, CommandRequest } from './command-request.ts';
import { insertTable } from './insert.ts';
import { editSelection } from './objects.ts';
import { openEmptyFrame } from './place-media.ts';
import { formatTextsOperation, type TextsRequest } from './whole-texts.ts';

/** A key that was typed on the object comes along, and stands behind its words. */
export const editText: CommandHandler = ({ words }): unknown => {
  const { snapshot } = runtimeNow();
  // Without a snapshot or a text to edit this is falsy, and the lookup of the object below is
  // skipped with it.
  const edit = snapshot && editKindForSelection(snapshot.document, 'text');
  const slide = activeSlide();
  const object = edit && slideHierarchy(slide!).get(edit.objectId);
  if (object && isUnfilledPlaceholder(object)) return insertTable({ words });
  // If "a" was typed on the object, the request carries it as input; without a typed string the
  // words just open.
  if (edit) requestTextEdit(edit, typeof words?.typed === 'string' ? { input: { text: words.typed } } : {});
  else {
    const [only, ...more] = selectedObjectsOf(slide, snapshot?.document.selection.objectIds ?? []);
    // A reason is given only for a single object. With several selected, or none, no one refusal
    // would fit.
    const refusal = only && more.length === 0 ? wordsRefusal(only, slide!) : undefined;
    if (refusal !== undefined) showNotice(refusal);
  }
  return undefined;
};

/**
 * Return opens whatever the selected object is, as a double click does: its words, its code, its points, the crop of its
 * picture, or the first member of a group. An empty frame is filled.
 */
export const editInPlace: CommandHandler = (request) => {
  const slide = activeSlide();
  const { snapshot } = runtimeNow();
  const [object, ...more] = selectedObjectsOf(slide, snapshot?.document.selection.objectIds ?? []);
  if (!object || more.length > 0) return undefined;
  const kind = editKindForSelection(snapshot!.document, 'object')?.kind;
  const isFree = !slideHierarchy(slide!).hasFlag(object.id, 'locked');
  // Filling comes before the other ways to edit, so an empty frame isn't treated as a picture to
  // crop or a text to open. A locked placeholder doesn't count as free to fill.
  if (kind === 'fill' || (isFree && isUnfilledPlaceholder(object))) return openEmptyFrame(object.id);
  if (kind === 'crop') return canvasSlot('crop')?.enter(object.id);
  if (object.type === 'path') return canvasSlot('pathPoints')?.open(object.id);
  if (editKindOf(object) === 'code') return openCodePictureSheet({ objectId: object.id });
  if (object.type !== 'group') return editText(request);
  // The first member in the order of the slide's objects is only selected, not opened. A second
  // Return then acts on that member, and goes one level deeper if it is a group itself.
  const member = slide!.objects.find((each) => groupOf(each) === object.id);
  return member && selectObjects([member.id]);
};

/** Without an open text, all words of the selected objects. */
export const formatWords =
  (format: TextFormat): CommandHandler =>
  (request) => {
    const { session } = editorSessions;
    // An open editor takes the format for what is selected in it. A session without a text target
    // falls through to whole objects.
    if (session?.textTarget) return session.toggleFormat(format);
    // The mark goes off only when all texts have it. With two of three texts bold, the first call
    // makes all three bold and the next makes none bold.
    return formatSelectedTexts(request, (texts, style) => ({
      kind: 'mark',
      mark: format,
      on: !texts.every((object) => textFacts(object, style).marks[format]),
    }));
  };

export const listWords =
  (command: ListCommand): CommandHandler =>
  (request) => {
    const { session } = editorSessions;
    if (session?.textTarget) return session.formatList?.(command);
    if (command === 'indent' || command === 'outdent') return undefined; // single items have levels
    return formatSelectedTexts(request, (texts) => {
      // Tables count as having the list, so they don't stand in the way of removing it: a table
      // beside a text that has the asked list gives "none", and the list goes.
      const hasAll = texts.every((object) => object.type === 'table' || textList(object) === command);
      return { kind: 'list', list: hasAll ? 'none' : command };
    });
  };

/** Several texts change together, in one step of the history. */
async function formatSelectedTexts(
  request: CommandRequest,
  wanted: (texts: readonly SlideObject[], style: StyleContext, slide: ResolvedSlide) => TextsRequest,
): Promise<void> {
  const { snapshot } = runtimeNow();
  // The master is needed to work out the style that texts take over, so without it nothing is
  // changed.
  const [slide, master] = [activeSlide(), snapshot?.master?.document];
  if (!slide || !master) return;
  const hierarchy = slideHierarchy(slide);
  const texts = selectedObjectsOf(slide, snapshot!.document.selection.objectIds).filter(isFormattedObject);
  // Locked texts are left out before the wish is formed, so they have no say in whether a mark or
  // list goes on or off.
  const free = texts.filter(({ id }) => !hierarchy.hasFlag(id, 'locked'));
  if (free.length === 0) return;
  const style = styleContext(master, slide.scheme, slide.defaultScale);
  // Decided once for all free texts, so that a mixed selection ends up alike instead of each text
  // toggling by itself.
  const asked = wanted(free, style, slide);
  const result = await editSelection((now, ids) => formatTextsOperation(now, ids, asked, style), request, {
    step: asked.kind === 'list' ? 'changeList' : 'changeStyle',
  });
  // Only locked texts count as skipped, not selected objects without text. With five texts, two of
  // them locked, the notice says two, and it appears only if the edit gave a result.
  const skipped = texts.length - free.length;
  if (result && skipped > 0) showNotice(text.inspector.animate.skippedLocked(skipped));
}

/** The command names the field. */
export const insertField: CommandHandler = ({ command }) =>
  editorSessions.session?.insertField?.(command.slice('insert-'.length));

export const clearStyle: CommandHandler = (request) => {
  const { session } = editorSessions;
  // In an open editor the session clears the style, if it offers that; otherwise the selected
  // texts that aren't locked become plain as whole objects.
  return session?.textTarget ? session.clearStyle?.() : formatSelectedTexts(request, () => ({ kind: 'plain' }));
};
