/**
 * Tells caches of a slide when the slide changed, so that a keystroke costs one slide and not the whole deck.
 */
import { rootTypeOf, type SharedDocument, type SharedType, type Transaction } from './crdt.ts';
import { elementRegistry, slideIdOfType } from './element-registry.ts';
import { nameOfSharedType } from './layout.ts';

export interface SlideReader {
  changed(): void;
  /** Whether what the slide says matters too. Otherwise only its properties and objects do. */
  readonly readsByWords?: boolean;
}

const registries = new WeakMap<SharedDocument, Map<string, SlideReader>>();

/** The one reader of each slide, by the slide's id. */
export function slideReaders(doc: SharedDocument): Map<string, SlideReader> {
  let readers = registries.get(doc);
  if (readers) return readers;
  readers = new Map();
  registries.set(doc, readers);
  const known = readers;
  doc.on('afterTransaction', (transaction: Transaction) => tellReaders(doc, known, transaction));
  return readers;
}

function tellReaders(doc: SharedDocument, readers: ReadonlyMap<string, SlideReader>, transaction: Transaction): void {
  if (readers.size === 0) return;
  const changed = new Map<string, boolean>(); // whether more than words changed
  const slides = doc.share.get('slides');
  for (const [type, keys] of transaction.changed) {
    if (type === slides) for (const key of keys) changed.set(String(key), true);
    else {
      const slideId = slideIdOfType(type);
      if (slideId === undefined || !belongsToLife(doc, type, slideId)) continue;
      changed.set(slideId, changed.get(slideId) === true || !isWords(type));
    }
  }
  for (const [slideId, isMoreThanWords] of changed) {
    const reader = readers.get(slideId);
    if (reader && (isMoreThanWords || reader.readsByWords)) reader.changed();
  }
}

/** Words by name that an earlier slide of the same id had don't show on this one. */
function belongsToLife(doc: SharedDocument, type: SharedType, slideId: string): boolean {
  const life = nameOfSharedType(type)?.life;
  return life === undefined || life === elementRegistry(doc, slideId).life;
}

function isWords(type: SharedType): boolean {
  const part = nameOfSharedType(rootTypeOf(type))?.part;
  return part === 'words' || part === 'grid' || part === 'track' || part === 'past';
}
