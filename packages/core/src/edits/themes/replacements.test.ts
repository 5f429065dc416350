/*
 * Checks how an edit that swaps objects on a theme's page meets pages that inherit from it. `page`
 * builds such a page from inherited objects and a table of changes, so one table feeds both the
 * record and what is shown. The tests follow the order of the work: recognise a replacement in an
 * operation, decide whether a page's changes block it, then derive the operations that repeat
 * those changes on the new objects. The last two share the `combined` replacement and the `pair`
 * of shapes.
 */
import { expect, test } from 'vitest';
import type { ObjectEntry, ObjectRecord } from '../../objects/records/object-record.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import type { OperationRecord } from '../operations.ts';
import { type InheritingPage, objectReplacements, replacementBlocked, replacementFollowUps } from './replacements.ts';

const slideId = 'body';
const shape = (id: string, x: number, more = {}) =>
  ({ id, type: 'shape', frame: { x, y: 0, width: 100, height: 50 }, ...more }) as SlideObject;
const group = (id: string, more = {}) => ({ id, type: 'group', ...more }) as SlideObject;

/** A page that inherits the objects and says this of them. */
function page(
  inherited: readonly SlideObject[],
  changes: Readonly<Record<string, object | null>> = {},
): InheritingPage {
  // A null change becomes a removal and anything else an override, the two kinds of entry that a
  // page can have for an inherited object.
  const objects = Object.entries(changes).map(([id, properties]): [string, ObjectEntry] => [
    id,
    properties ? { type: 'override', properties: { ...properties } } : { type: 'removal' },
  ]);
  return {
    record: { id: slideId, layout: 'x', skipped: false, objects: Object.fromEntries(objects), text: {} },
    inherited: new Map(inherited.map((object) => [object.id, object])),
    shown: inherited.flatMap((object) => {
      // An override's properties replace the inherited ones whole, so a changed `frame` has to
      // give all four numbers, as `moved` does.
      const change = changes[object.id];
      return change === null ? [] : [{ ...object, ...change } as SlideObject];
    }),
  };
}

test('what takes the place of other objects is told from what merely comes and goes', () => {
  const objects = [{ id: 'pie', type: 'chart' }, group('logo'), shape('a', 0, { parent: 'logo' })] as ObjectRecord[];
  const paste = { type: 'pasteObjects', slideId, objects: [{ type: 'shape' }], offset: { x: 0, y: 0 } } as const;
  const removal = { type: 'deleteObjects', slideId, objectIds: ['pie', 'a'] } as const;
  // The id `new` is handed over each time, but ungrouping ignores it and finds its pieces through
  // their `parent`.
  const found = (operation: OperationRecord) =>
    objectReplacements(operation, objects, ['new']).map(({ kind, pieces }) => [kind, ...pieces]);
  expect(found({ type: 'ungroupObjects', slideId, objectIds: ['logo'] })).toEqual([['group', 'a']]);
  expect(found({ type: 'batch', operations: [{ ...paste, beforeObjectId: 'pie' }, removal] })).toEqual([
    ['chart', 'new'],
  ]);
  // The removal is the same as before; only the anchor differs. `a` is a shape and `pie` a chart,
  // and the kind follows the anchor.
  expect(found({ type: 'batch', operations: [{ ...paste, beforeObjectId: 'a' }, removal] })).toEqual([
    ['shapes', 'new'],
  ]);
  // Without `beforeObjectId` nothing says whose place the pasted object takes, so this is a paste
  // and a deletion.
  expect(found({ type: 'batch', operations: [paste, removal] })).toEqual([]);
});

const combined = { kind: 'shapes', replaced: ['a', 'b'], pieces: ['new'], anchor: 'a' } as const;
const pair = [shape('a', 0), shape('b', 200)];
const moved = (x: number) => ({ frame: { x, y: 0, width: 100, height: 50 } });

// Moved alike means by the same distance: 0 to 10 and 200 to 210 are both 10. When both are
// deleted none is left to disagree, while a fill blocks since it isn't among the properties
// carried over.
test.each([
  ['both moved alike', { a: moved(10), b: moved(210) }, false],
  ['only one moved', { a: moved(10) }, true],
  ['one hidden', { a: { visible: false } }, true],
  ['both hidden', { a: { visible: false }, b: { visible: false } }, false],
  ['one deleted', { a: null }, true],
  ['both deleted', { a: null, b: null }, false],
  ['one in another colour', { a: { fill: 'accent' } }, true],
])('shapes are combined under a layout that has changed them: %s', (_name, changes, isBlocked) => {
  expect(replacementBlocked(combined, page(pair, changes))).toBe(isBlocked);
});

test('new objects are moved, hidden and deleted where the old ones were', () => {
  // The new object is locked from below, not by the page, so the page has to unlock it for a move
  // and afterwards revert `locked` instead of setting it.
  const after = page([shape('new', 0, { locked: true })]);
  const followUps = (changes: Readonly<Record<string, object | null>>) =>
    replacementFollowUps(combined, page(pair, changes), after);
  expect(followUps({})).toEqual([]);
  expect(followUps({ a: moved(10), b: moved(210) })).toMatchObject([
    { type: 'setObjectFlags', locked: false },
    { type: 'transformObjects', transforms: [{ objectId: 'new', frame: { x: 10 } }] },
    { type: 'revertObjects', properties: ['locked'] },
  ]);
  expect(followUps({ a: { visible: false }, b: { visible: false } })).toEqual([
    { type: 'setObjectFlags', slideId, objectIds: ['new'], visible: false },
  ]);
  // No lock is restored here, because the only locked object is the one deleted.
  expect(followUps({ a: null, b: null })).toMatchObject([{ locked: false }, { type: 'deleteObjects' }]);

  // Ungrouping has no anchor, so `a` is compared with itself: hidden through its group before,
  // shown after, and therefore hidden on its own.
  const logo = [group('logo'), shape('a', 0, { parent: 'logo' })];
  const ungrouped = { kind: 'group', replaced: ['logo'], pieces: ['a'] } as const;
  expect(replacementFollowUps(ungrouped, page(logo, { logo: { visible: false } }), page([shape('a', 0)]))).toEqual([
    { type: 'setObjectFlags', slideId, objectIds: ['a'], visible: false },
  ]);
});
