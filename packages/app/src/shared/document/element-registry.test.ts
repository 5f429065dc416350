/*
 * Exercises the element registry on documents in memory, each with one slide `s1`. Elements are
 * roots found by name, so the cases turn on which name a call arrives at: the same one for two
 * writers, a higher number for a reused id, a new generation for a refilled placeholder. Reads go
 * through the same registry as writes, so they also cover its cached records and root index.
 */
import { expect, test } from 'vitest';
import { applyCheckedUpdate, encodeDocument, newSharedDocument, SharedElement, SharedMap } from './crdt.ts';
import {
  elementContextOf,
  elementRegistry,
  isLive,
  isMade,
  LIFE,
  slideIdOfType,
  TEXT_ORDER,
} from './element-registry.ts';
import { initSequenceValues, readSequenceValue, writeSequenceValue } from './entity-values.ts';
import { DELETED, sharedDocumentHandles, STEPS, type EntityMap } from './layout.ts';

/**
 * Without `life`, words by name belong to the slide id. A second call on the same document
 * replaces the map at `s1` but returns the same registry, as that is kept per document and slide
 * id.
 */
function slideIn(doc = newSharedDocument(), life?: string) {
  const slide: EntityMap = new SharedMap();
  initSequenceValues(slide, { layout: 'title' });
  if (life !== undefined) slide.set(LIFE, life);
  slide.set(STEPS, new SharedMap());
  sharedDocumentHandles(doc).slides.set('s1', slide);
  return { doc, slide, registry: elementRegistry(doc, 's1') };
}

test('two people who type into the same empty placeholder write into one text', () => {
  const { doc, registry } = slideIn();
  const other = newSharedDocument();
  applyCheckedUpdate(other, encodeDocument(doc), 'meet');
  const others = elementRegistry(other, 's1');
  for (const [each, letter] of [
    [registry, 'a'],
    [others, 'b'],
  ] as const) {
    // Both sides derive the same root name from slide, life and id, so neither has to see the
    // other's block first.
    const block = each.text.make('title', { [TEXT_ORDER]: 'a0' });
    each.words(block).insert(0, letter);
  }
  // Only the length is checked after the merge, since the order of two concurrent inserts at 0
  // isn't fixed.
  applyCheckedUpdate(doc, encodeDocument(other), 'meet');
  expect(registry.text.entries().map(([id, block]) => [id, registry.words(block).length])).toEqual([['title', 2]]);
});

test('an object whose id was used before has its own record and words', () => {
  const { registry } = slideIn();
  const first = registry.objects.make('note', { type: 'text', order: 'a0' });
  expect(registry.text.make('note', { [TEXT_ORDER]: 'a0' }, first)).toBe(first);
  registry.words(first).insert(0, 'old');
  writeSequenceValue(first, DELETED, true);
  expect([isMade(first), isLive(first), registry.text.get('note')]).toEqual([true, false, first]);

  // Number 0 is already written, so this takes number 1 and lists it, which also outdates the
  // cached record of `note`.
  const second = registry.objects.make('note', { type: 'shape', order: 'a1' });
  expect(registry.objects.entries()).toEqual([['note', second]]);
  expect([second === first, registry.words(second).length, readSequenceValue(second, 'type')]).toEqual([
    false,
    0,
    'shape',
  ]);
});

// The row fills grid 0, so holding again after `unmake` moves on to generation 1. Holding while it
// is still made keeps generation 0.
test('a placeholder that was given up comes back without its table', () => {
  const { registry } = slideIn();
  const held = registry.holdPlaceholder('data', 'table');
  registry.grid(held)!.insert(0, [new SharedElement('row')]);
  expect(registry.holdPlaceholder('data', 'table')).toBe(held);
  expect(registry.generation(held)).toBe(0);
  registry.unmake(held);
  expect(registry.themedIds()).toEqual([]);
  registry.holdPlaceholder('data', 'table');
  expect([registry.generation(held), registry.themedIds()]).toEqual([1, ['data']]);
  expect(registry.grid(registry.record({ kind: 'named', id: 'data', number: 0 }))).toBeUndefined();
});

// The title is indexed under life `s1`, but the lookup now asks for `again`.
test('a slide that comes back under its id has none of its old words', () => {
  const { doc, registry } = slideIn();
  registry.text.make('title', { [TEXT_ORDER]: 'a0' });
  slideIn(doc, 'again');
  expect(registry.text.entries()).toEqual([]);
});

// A detached step gets no cached answer, so the same map can be recognised once it is attached.
test('every type of a slide tells where it belongs', () => {
  const { doc, slide, registry } = slideIn();
  const record = registry.objects.make('note', {});
  const steps = slide.get(STEPS) as SharedMap<EntityMap>;
  const step: EntityMap = new SharedMap();
  expect(elementContextOf(step)).toBeUndefined();
  steps.set('first', step);
  expect([record, slide, step, steps].map((type) => elementContextOf(type)?.kind)).toEqual([
    'element',
    'slide',
    'step',
    undefined,
  ]);
  expect([registry.words(record), step, doc.getMap('settings')].map(slideIdOfType)).toEqual(['s1', 's1', undefined]);
});
