/**
 * Writing tools: a model revises a text, and its author sees the changes before they are made; or it proofreads the whole
 * presentation or drafts notes, and undo takes that back in one step.
 */
import type { RevisionKind } from '@velmora/core/ai/text-revision/revision-prompt';
import type { OperationOf, TextReplacementTarget } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Proofreading } from '../../../shared/contracts/writing-tools.ts';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice, withdrawNotice } from '../../session/notices.ts';
import { editingUnavailable, isRuntimeReadOnly } from '../../session/runtime-state.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { runtimeNow, windowSession, writingBridge } from '../state/editor-page.ts';
import { type RevisionPreview, textRevisions } from '../state/text-revisions.ts';
import { viewStore } from '../state/view-store.ts';
import { giveKeysToWork } from './command-panels.ts';

// One text

export const reviseText = (kind: RevisionKind) => (): void => {
  // A translation only puts its preview into the store here; translateInto sends it once the
  // language is chosen. The other kinds are sent at once.
  const target = textTarget();
  if (!target) return;
  // Into which language nobody has said yet.
  if (kind === 'translate') textRevisions.setState({ preview: { ...target, kind } });
  else void request({ ...target, kind });
};

/** The words that are being edited, or else those of the selected object. */
function textTarget(): Omit<RevisionPreview, 'kind'> | null {
  const runtime = runtimeNow();
  if (!runtime.snapshot || editingUnavailable(runtime)) return null;
  const { sessionId, document } = runtime.snapshot;
  const viewport = canvasSlot('viewport');
  const within = viewport?.bounds()?.visible;
  const { session } = editorSessions;
  // An open session is preferred to the selection, and its textTarget to its words.
  const place = session?.textTarget ?? session?.words;
  if (session && place) {
    const box = session.selectionBox?.();
    const words = session.selectedWords?.();
    // Nothing is asked when the session has no box to anchor to or when its flush reports failure.
    if (!box || !session.flush()) return null;
    const { left, top, right, bottom } = box;
    // The words are passed only when some are selected; otherwise the request is about the whole
    // text. The anchor carries the visible bounds along with the box.
    return { sessionId, ...place, ...(words && { words }), anchor: { left, top, right, bottom, within } };
  }
  if (!editorSessions.prepareForChange()) return null;
  const { activeSlideId, objectIds } = document.selection;
  const box = viewport?.selection();
  // Without an open text exactly one object has to be selected, on an active slide, and the
  // viewport has to know its box.
  if (activeSlideId === null || objectIds.length !== 1 || !box) return null;
  const { left, top, right, bottom } = box;
  return { sessionId, slideId: activeSlideId, objectId: objectIds[0]!, anchor: { left, top, right, bottom, within } };
}

export function translateInto(language: string): void {
  const { preview } = textRevisions.getState();
  if (!preview) return;
  // An earlier answer is dropped, so the new request starts as unanswered, and the chosen language
  // replaces any that was there.
  const { revision: _, ...asked } = preview;
  void request({ ...asked, language });
}

/** A later request takes the place of an earlier one, whose answer nobody sees. */
async function request(preview: RevisionPreview): Promise<void> {
  textRevisions.setState({ preview });
  // The preview object itself is the token. Another request or closing puts something else into
  // the store, and this one then counts as gone. Copying the preview in the store while the
  // request runs would have the same effect.
  const isShown = () => textRevisions.getState().preview === preview;
  const { sessionId, slideId, objectId, kind, language, words } = preview;
  try {
    await windowSession().runtime.settle(); // the model reads what the author sees
    // Asked again after each wait. Here it spares the model a request that was closed or replaced
    // in the meantime.
    if (!isShown()) return;
    const revision = await writingBridge().reviseText({
      sessionId,
      slideId,
      objectId,
      kind,
      ...(language !== undefined && { language }),
      ...(words && { words }),
    });
    if (isShown()) textRevisions.setState({ preview: { ...preview, revision } });
  } catch (error) {
    // A failure of a request that is no longer shown is kept quiet, since the author has moved on
    // from it.
    if (!isShown()) return;
    closeRevision();
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}

/** The text stays as it was. */
export function closeRevision(): void {
  const { preview } = textRevisions.getState();
  if (!preview) return;
  textRevisions.setState({ preview: null });
  // A preview without a revision is still waiting for its answer, or for its language, and
  // stopRevision is called for both. With a revision there is nothing left to stop.
  if (!preview.revision) void writingBridge().stopRevision();
  giveKeysToWork();
}

export async function keepRevision(): Promise<void> {
  const { preview } = textRevisions.getState();
  if (!preview?.revision) return;
  // Everything needed is read before closeRevision empties the store. A revision without edits
  // then just closes.
  const { sessionId, slideId, objectId, kind, revision } = preview;
  const replacements = revision.paragraphs.flatMap(({ edits }) => edits);
  closeRevision();
  if (replacements.length === 0) return;
  const target = { slideId, objectId, before: revision.before, replacements };
  // The check runs on the snapshot that submitEdit hands over, not on the one the preview was made
  // from. If the session or the words differ, the author is told and the empty list makes no
  // operation.
  await submitReplacements(kind, (snapshot) => {
    if (snapshot.sessionId === sessionId && isAsRead(snapshot, target)) return [target];
    showNotice(text.writing.presentationChanged, 'transient', { failure: true });
    return [];
  });
}

const submitReplacements = (
  kind: RevisionKind,
  targetsIn: (snapshot: RuntimeSnapshot) => readonly TextReplacementTarget[],
) =>
  windowSession().submitEdit(
    (snapshot): OperationOf<'replaceText'> | null => {
      // No targets gives null in place of an empty replacement.
      const targets = targetsIn(snapshot);
      return targets.length > 0 ? { type: 'replaceText', targets } : null;
    },
    undefined,
    null,
    { stepName: text.writing.kinds[kind].title, keepsSelection: true },
  );

/** Whether the words still stand there. One text that changed would have all replacements refused. */
function isAsRead({ document }: RuntimeSnapshot, { slideId, objectId, before }: TextReplacementTarget): boolean {
  const slide = document.presentation.slides.find(({ id }) => id === slideId);
  // A null objectId means the notes of the slide. If the slide or the object is gone, the
  // comparison is with undefined, which no text equals, so the target counts as changed.
  return before === (objectId === null ? slide?.notes : slide?.objects.find(({ id }) => id === objectId)?.text);
}

// The presentation

export async function proofreadPresentation(): Promise<void> {
  const { working } = text.writing.kinds.proofread;
  await withNotice(working, async (sessionId) => {
    const { targets, left } = await writingBridge().proofreadPresentation({ sessionId });
    // The answer is wrapped in a function, so withNotice can withdraw its notice and check the
    // session before anything is written.
    return () => correct(targets, left);
  });
}

async function correct(targets: Proofreading['targets'], left: number): Promise<void> {
  const { corrected, nothingToCorrect } = text.writing;
  if (targets.length === 0) return showNotice(left > 0 ? corrected(0, left) : nothingToCorrect);
  // Filled while the edit is planned and counted after it. Each planning replaces the list, so the
  // count belongs to the last one.
  let sent: Proofreading['targets'] = [];
  const result = await submitReplacements('proofread', (snapshot) => {
    // Unlike a single revision, texts that changed meanwhile are left out and the others are still
    // corrected.
    sent = targets.filter((target) => isAsRead(snapshot, target));
    return sent;
  });
  if (result && result.status !== 'applied' && result.status !== 'no-change') return; // why has been told
  // The slide is part of the key because notes have a null objectId: without it, the notes of two
  // slides would look the same.
  const skipped = new Set(result?.skipped.map(({ slideId, objectId }) => `${slideId} ${objectId}`));
  const made = result?.status === 'applied' ? sent : [];
  // Counts single replacements, not texts. Two texts with 3 and 1 of them, the second one skipped,
  // give 3.
  const corrections = made
    .filter(({ slideId, objectId }) => !skipped.has(`${slideId} ${objectId}`))
    .reduce((sum, { replacements }) => sum + replacements.length, 0);
  // With nothing made and nothing left, every text had changed or was skipped, and that is what
  // the notice says.
  showNotice(corrections + left > 0 ? corrected(corrections, left) : text.writing.presentationChanged);
}

export async function draftNotes(): Promise<void> {
  // Remembered before the model is asked, so the draft goes to this slide even if another one is
  // active by then.
  const slideId = runtimeNow().snapshot?.document.selection.activeSlideId;
  if (!slideId) return;
  viewStore.setState({ notesVisible: true });
  await withNotice(text.writing.drafting, async (sessionId) => {
    const { notes } = await writingBridge().draftNotes({ sessionId, slideId });
    return () => addNotes(sessionId, slideId, notes);
  });
}

/** Behind what is there by now. */
const addNotes = (sessionId: string, slideId: string, draft: string) =>
  windowSession().submitEdit(
    ({ document }) => {
      // Read from the snapshot at submission, so notes typed during the drafting are kept. "a" and
      // a draft "b" give "a", an empty line and "b"; empty notes take the draft alone, and a slide
      // that is gone gives no edit.
      const slide = document.presentation.slides.find(({ id }) => id === slideId);
      const notes = slide?.notes?.trimEnd() ?? '';
      return slide ? { type: 'setNotes', slideId, value: notes === '' ? draft : `${notes}\n\n${draft}` } : null;
    },
    undefined,
    { sessionId, slideId, scope: { kind: 'base' }, geometrySpace: 'parameter' },
    { stepName: text.commands['draft-notes'].label, keepsSelection: true },
  );

/** Says what goes on for as long as it does. What comes of it is for the presentation that it was asked for. */
async function withNotice(working: string, ask: (sessionId: string) => Promise<() => Promise<unknown>>): Promise<void> {
  const runtime = runtimeNow();
  const sessionId = runtime.snapshot?.sessionId;
  // Ends without a word when no presentation is open, when it is read-only or when the open editor
  // can't be made ready for a change.
  if (sessionId === undefined || isRuntimeReadOnly(runtime) || !editorSessions.prepareForChange()) return;
  // Compares session ids, so neither an answer nor a failure reaches a presentation that was
  // opened in the meantime.
  const isOpen = () => runtimeNow().snapshot?.sessionId === sessionId;
  showNotice(working, 'persistent');
  try {
    await windowSession().runtime.settle();
    const write = await ask(sessionId);
    // The notice goes before the write, which may show one of its own.
    withdrawNotice(working);
    if (isOpen()) await write();
  } catch (error) {
    // The write is inside the try too, so its failure is told the same way as one of the model.
    withdrawNotice(working);
    if (isOpen()) showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}
