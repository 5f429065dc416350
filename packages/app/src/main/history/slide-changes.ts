/** What steps changed on slides, as records: for a document that has the same slides, and knows nothing of the steps. */
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { copySharedDocument, type SharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedSlide } from '../../shared/document/read-presentation.ts';
import { stepOf } from './history-step.ts';
import { UndoEntries, type UndoEntry } from './undo-entries.ts';

export interface SlideChanges {
  readonly before: readonly SlideRecord[];
  readonly after: readonly SlideRecord[];
}

/**
 * Undoes steps in a copy of their document, the newest first, and sees what goes. Those that made or removed slides, or
 * changed files, aren't among them.
 *
 * @param entries all steps of the document
 */
export function changesOf(
  doc: SharedDocument,
  entries: readonly UndoEntry[],
  isMeant: (entry: UndoEntry) => boolean,
): ReadonlyMap<UndoEntry, SlideChanges> {
  const changes = new Map<UndoEntry, SlideChanges>();
  if (!entries.some(isMeant)) return changes;
  const handles = sharedDocumentHandles(copySharedDocument(doc));
  const copied = new UndoEntries(handles.doc, []);
  copied.replace(
    'undo',
    entries.map((entry) => ({ ...entry })), // what comes back in the copy is unknown in the document
  );
  const read = (ids: readonly string[]) =>
    ids.flatMap((id) => (handles.slides.has(id) ? [readSharedSlide(handles, id).record] : []));
  for (const [index, entry] of [...entries.entries()].toReversed()) {
    const step = stepOf(entry);
    if (!step || !isMeant(entry)) continue;
    const slideIds = [...new Set(Array.from(step.places.values(), ({ slideId }) => slideId))];
    const after = read(slideIds);
    copied.turn('undo', index);
    const isSlide = (id: string) => !id.includes('\0');
    const isOnSlides = slideIds.length > 0 && ![...step.ids.made, ...step.ids.removed].some(isSlide);
    if (isOnSlides && !step.files && !step.changesTheme) changes.set(entry, { before: read(slideIds), after });
  }
  copied.destroy();
  handles.doc.destroy();
  return changes;
}
