/**
 * The shared text in which an object's words stand, also while it is still empty: whoever begins to type in the same
 * placeholder at the same time writes into the same text. The block that lists the words is made with the first letter.
 */
import { readBlockMarkdown, readNotesMarkdown } from '../../shared/document/block-words.ts';
import { rootTypeOf, type SharedElement, type SharedText, type Transaction } from '../../shared/document/crdt.ts';
import {
  elementRegistry,
  type ElementRecord,
  type ElementRegistry,
  GENERATION,
  isLive,
  TEXT_ORDER,
} from '../../shared/document/element-registry.ts';
import { readSequenceValue } from '../../shared/document/entity-values.ts';
import { nameOfSharedType, notesOf, type SharedDocumentHandles } from '../../shared/document/layout.ts';
import { isOrderKey, orderKeyBetween } from '../../shared/document/order-keys.ts';
import type { TextPlace, WordsPlace } from '../../shared/contracts/runtime-edits.ts';

/** Nothing for slides that are gone and for words that are a table. */
export function sharedTextOf(handles: SharedDocumentHandles, { slideId, objectId }: TextPlace): SharedText | undefined {
  const slide = handles.slides.get(slideId);
  if (!slide || !isLive(slide)) return undefined;
  if (objectId === undefined) return notesOf(slide);
  const registry = elementRegistry(handles.doc, slideId);
  const { record, generation } = holderOfWords(registry, objectId);
  return registry.isFilled(record, 'grid', generation) ? undefined : registry.words(record, generation);
}

/** Whether the slide itself has the object. Without it, its name stands for words that its layout may have a place for. */
export function isOwnObject({ doc }: SharedDocumentHandles, { slideId, objectId }: TextPlace): boolean {
  const own = objectId === undefined ? undefined : elementRegistry(doc, slideId).own(objectId);
  return own !== undefined && isLive(own);
}

export function sharedTableOf(
  handles: SharedDocumentHandles,
  { slideId, objectId }: WordsPlace,
): SharedElement | undefined {
  const registry = elementRegistry(handles.doc, slideId);
  const record = registry.text.get(objectId);
  return record && isLive(record) && registry.isFilled(record, 'grid') ? registry.grid(record) : undefined;
}

/** Null when the document holds no words for the object. */
export function markdownOf(handles: SharedDocumentHandles, { slideId, objectId }: TextPlace): string | null {
  const slide = handles.slides.get(slideId);
  if (!slide || !isLive(slide)) return null;
  if (objectId === undefined) return readNotesMarkdown(slide);
  const registry = elementRegistry(handles.doc, slideId);
  const record = registry.text.get(objectId);
  return record && isLive(record) ? readBlockMarkdown(registry, record) : null;
}

interface WordsHolder {
  readonly record: ElementRecord;
  readonly generation: number;
}

/** Where the object's words are, or would be: words that were deleted with an earlier object stay out of it. */
function holderOfWords(registry: ElementRegistry, objectId: string): WordsHolder {
  const block = registry.text.get(objectId);
  if (block && isLive(block)) return { record: block, generation: registry.generation(block) };
  const own = registry.own(objectId);
  const themed = registry.themed(objectId);
  const held = own && isLive(own) ? own : themed && isLive(themed) ? themed : undefined;
  const record = held ?? registry.record({ kind: 'named', id: objectId, number: 0 });
  let generation = registry.generation(record);
  while (registry.isFilled(record, 'words', generation) || registry.isFilled(record, 'grid', generation)) generation++;
  return { record, generation };
}

/** The object whose words a transaction changed; none when it changed those of several. */
export function wordsChangedIn({ changed }: Transaction): WordsPlace | undefined {
  const places = new Map<string, WordsPlace>();
  for (const type of changed.keys()) {
    const name = nameOfSharedType(rootTypeOf(type));
    if (name?.inc && (name.part === 'words' || name.part === 'grid')) {
      places.set(`${name.slideId} ${name.inc.id}`, { slideId: name.slideId, objectId: name.inc.id });
    }
  }
  return places.size === 1 ? [...places.values()][0] : undefined;
}

/** The objects of a slide as they are read. */
export type ReadingOrder = (slideId: string) => readonly string[];

/** What lists the words that were begun in the transaction: before those of their slide that are read after them. */
export function newWordsIn(
  { changed }: Transaction,
  { doc }: SharedDocumentHandles,
  readingOrder: ReadingOrder,
): (() => void) | undefined {
  const begun = [...changed.keys()].flatMap((type) => {
    const name = nameOfSharedType(type);
    if (name?.part !== 'words' || !name.inc) return [];
    const block = elementRegistry(doc, name.slideId).text.get(name.inc.id);
    return block && isLive(block) ? [] : [{ ...name, inc: name.inc }];
  });
  if (begun.length === 0) return undefined;
  return () => {
    for (const { slideId, inc, generation = 0 } of begun) {
      const registry = elementRegistry(doc, slideId);
      const orders = new Map(
        registry.text.entries().map(([id, record]) => [id, readSequenceValue(record, TEXT_ORDER)]),
      );
      const objects = readingOrder(slideId);
      const later = objects.slice(objects.indexOf(inc.id) + 1).map((id) => orders.get(id));
      const next = objects.includes(inc.id) ? later.find(isOrderKey) : undefined;
      const before = [...orders.values()].filter(isOrderKey).filter((order) => next === undefined || order < next);
      const order = orderKeyBetween(before.toSorted().at(-1), next);
      const values = { [TEXT_ORDER]: order, [GENERATION]: generation || undefined };
      registry.text.make(inc.id, values, inc.kind === 'own' ? registry.own(inc.id) : undefined);
    }
  };
}
