/**
 * Undo, redo and "select all". Each has three owners: the browser's own field, the field or text that is being edited,
 * and the presentation.
 */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { groupOf } from '@velmora/core/objects/parents';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import type { HistoryDirection } from '../../../shared/history-step-names.ts';
import { deepActiveElement } from '../../kit/focus/elements.ts';
import { type FocusKind, focusKind } from '../../kit/focus/focus-kind.ts';
import { turning } from '../../kit/history-turn.ts';
import { editorSessions, type OutlineCaret } from '../../kit/editor-sessions.ts';
import { messageSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { arrivedBeforeUndo } from '../state/arrivals.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { editorBridge, windowSession, runtimeNow } from '../state/editor-page.ts';
import { editKindForSelection } from '../state/edit-kind.ts';
import { editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { areWordsLost, forgetLostWords } from '../state/lost-words.ts';
import { applySelection, chooseShownSlide, selectionNow, selectObjects, selectSlides } from '../state/selection.ts';
import { activeSlide, selectableObjects } from '../state/shown-objects.ts';
import { requestTextEdit, textEditRequests } from '../state/text-edit-requests.ts';
import { withoutThemeArt } from '../state/theme-editing.ts';
import { keepTurnedWords } from '../state/turned-words.ts';
import { viewNow } from '../state/view-store.ts';
import { dropWord } from './keys/first-letter.ts';
import { keysAwait } from './keys/new-on-its-way.ts';

export const focusNow = (): FocusKind => focusKind(deepActiveElement());

export async function turnHistory(direction: HistoryDirection): Promise<unknown> {
  const { session } = editorSessions;
  const focus = focusNow();
  if (focus.leavesHistory) return turnDocument(direction);
  if (focus.text === 'area') {
    if (!session || !focus.sessionHistory) return editorBridge().performEdit(direction);
    if (session.history(direction)) return editorSessions.historyChanged();
    session.handedOff?.(direction);
    const caret = await turnDocument(direction);
    return caret && session.land?.(caret);
  }
  if (focus.keepsArrows) return turnDocument(direction);
  if (session?.history(direction)) return editorSessions.historyChanged();
  if (focus.text === 'field') return editorBridge().performEdit(direction);
  return turnDocument(direction);
}

/**
 * Undoes or redoes in the presentation, whatever has the keyboard.
 *
 * @param lostWith the step that has taken away the words in which the author was: it is meant, whatever was done since
 * @returns where the caret of the outline stood, when the step was typed there
 */
export function turnDocument(direction: HistoryDirection, lostWith?: string): Promise<OutlineCaret | undefined> {
  return keysAwait(() => turnNow(direction, lostWith));
}

/** The selection since a step took away the words in which its author was: the next one may bring them back to him. */
let wroteBeside: CompositeSelection | null = null;

async function turnNow(direction: HistoryDirection, lostWith?: string): Promise<OutlineCaret | undefined> {
  const { textTarget, words } = editorSessions.session ?? {};
  const wasWriting = Boolean(textTarget ?? words);
  const wroteThere = lostWith !== undefined || areWordsLost();
  forgetLostWords();
  const openWords = words ?? (textTarget ? { slideId: textTarget.slideId } : undefined);
  const wroteBefore = wroteThere || (wroteBeside !== null && wroteBeside === selectionNow());
  wroteBeside = null;
  let before: readonly ResolvedSlide[] = [];
  const answer = await turning(direction, async () => {
    await arrivedBeforeUndo();
    before = runtimeNow().snapshot?.document.presentation.slides ?? [];
    return windowSession().runtime[direction](
      lostWith === undefined ? openWords && { words: openWords } : { step: lostWith },
    );
  });
  if (answer?.status === 'applied') {
    if (!answer.outlineSelection) await goToTurnedWords(before, wasWriting, wroteBefore);
    return answer.outlineSelection;
  }
  if (answer?.status !== 'refused') return undefined;
  const { authorMessage, message } = answer;
  showNotice(authorMessage ? messageSentence(authorMessage, runtimeNow().snapshot) : message);
  return undefined;
}

/**
 * Who types on means the words that have changed: on the slide, or in its notes. Who was writing finds them open there, so
 * that his next Backspace takes a letter and no object.
 */
async function goToTurnedWords(
  before: readonly ResolvedSlide[],
  wasWriting: boolean,
  wroteBefore: boolean,
): Promise<void> {
  const isOnSlide = keepTurnedWords(before);
  const slide = activeSlide();
  const notes = before.find(({ id }) => id === slide?.id)?.notes;
  const focused = deepActiveElement();
  const { text } = focusKind(focused);
  if (text === 'field') return; // he has gone on to it, as to that of the search
  const isBeside = editorSessions.session && text === 'area' && focused?.getRootNode() === document;
  if (isOnSlide && isBeside) canvasSlot('viewport')?.takeKeys();
  else if (!isBeside && viewNow().notesVisible && slide && slide.notes !== notes) {
    setEditorUi({ awaitedWords: 'notes' });
    return;
  }
  const isStill = isBeside ? !isOnSlide : editorSessions.session !== null;
  if ((wasWriting || (wroteBefore && isOnSlide)) && !isStill) await writeOn(slide);
}

async function writeOn(slide: ResolvedSlide | null): Promise<void> {
  const { snapshot } = runtimeNow();
  const words = snapshot && editKindForSelection(snapshot.document, 'text');
  const object = words && slide && slideHierarchy(slide).get(words.objectId);
  if (!object || isUnfilledPlaceholder(object)) {
    wroteBeside = selectionNow();
    dropWord(); // what he types on may have no place
    return;
  }
  requestTextEdit(words);
  await textEditRequests.afterwards(() => undefined);
}

export async function selectAll(): Promise<void> {
  const focus = focusNow();
  const native = () => editorBridge().performEdit('selectAll');
  if (focus.sessionHistory && editorSessions.session?.selectAll?.()) return undefined;
  if (focus.text === 'area') return native();
  if (editorUi().commentMode) return focus.text === 'field' ? native() : undefined;
  if (editorSessions.session?.selectAll?.()) return undefined;
  if (focus.text === 'field') return native();
  if (focus.scope === 'slides') return selectAllSlides();
  const ids = selectableObjects().map(({ id }) => id);
  const own = withoutThemeArt(ids);
  return selectObjects(own.length > 0 ? own : ids);
}

export async function selectAllSlides(): Promise<void> {
  const { snapshot } = runtimeNow();
  if (!snapshot) return undefined;
  const { presentation, selection } = snapshot.document;
  return selectSlides(
    presentation.slides.map(({ id }) => id),
    selection.activeSlideId ?? presentation.slides[0]?.id ?? null,
  );
}

/** Escape: from a member to its group, from there to nothing, and from several slides to one. True: there was more. */
export function deselect(): boolean {
  const { snapshot } = runtimeNow();
  const selection = snapshot?.document.selection;
  if (!selection) return false;
  if (selection.objectIds.length === 0) return chooseShownSlide();
  const [only] = selection.objectIds;
  const slide = activeSlide();
  const object = slide && slideHierarchy(slide).get(only!);
  const parent = selection.objectIds.length === 1 && object ? groupOf(object) : undefined;
  const objectIds = parent === undefined ? [] : [parent];
  void applySelection({ ...selection, objectIds, primaryObjectId: objectIds[0] ?? null });
  return true;
}
