/**
 * Whoever types the first letters of a text also lists it among the words of its slide. Undo would take it off the list,
 * and with it what others have written there since.
 */
import { type SharedDocument, standingIn } from '../../shared/document/crdt.ts';
import { elementRegistry, isLive } from '../../shared/document/element-registry.ts';
import { TAKEN_BACK } from '../../shared/document/origins.ts';
import type { Places } from './touched-places.ts';
import type { UndoEntry } from './undo-entries.ts';

/**
 * Lists such texts anew before the entry is undone. That is no step of its own.
 *
 * @param places what the entry touched
 */
export function keepBegunTexts(doc: SharedDocument, { insertions }: UndoEntry, places: Places, origin: unknown): void {
  const shared = Array.from(places.values()).flatMap(({ slideId, objectId }) => {
    if (objectId === undefined) return [];
    const registry = elementRegistry(doc, slideId);
    const record = registry.text.get(objectId);
    if (!record || !isLive(record) || !standingIn(record, insertions).isInSet) return [];
    return standingIn(registry.words(record), insertions).isOther ? [{ registry, record }] : [];
  });
  if (shared.length === 0) return;
  doc.transact((transaction) => {
    transaction.meta.set(TAKEN_BACK, true);
    for (const { registry, record } of shared) registry.relist(record);
  }, origin);
}
