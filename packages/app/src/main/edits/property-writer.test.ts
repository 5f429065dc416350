/*
 * Runs edits on a small presentation and checks what the slide then stores, which can differ from
 * what is drawn. A test hands `openPresentation` its slides, their words and, where growth
 * matters, measured text sizes; it sends operations through `run` and reads the outcome with
 * `slide` or `read`. Each test opens its own presentation, so operations build on one another only
 * within a test.
 */
import type { ObjectPropertyChange, OperationRecord } from '@velmora/core/edits/operations';
import type { TextSizeEntry } from '@velmora/core/scene/measure/measured-slide';
import { expect, test } from 'vitest';
import { UndoManager } from '../../shared/document/crdt.ts';
import { openPresentation } from './edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const change = (objectId: string, ...changes: readonly ObjectPropertyChange[]): OperationRecord => ({
  type: 'updateObjectProperties',
  slideId: 'one',
  objectId,
  changes,
});

/** A text that is as high as its words, which a page has measured. */
const note = { id: 'note', type: 'text', 'auto-size': 'height', frame: { x: 100, y: 100, width: 200 } };
const textSizes = new Map([
  ['one', { note: { box: '', height: 60 }, title: { box: '', height: 60 } } satisfies Record<string, TextSizeEntry>],
]);

test('a text that grows another way stays where its author sees it', () => {
  const { run, slide } = openPresentation({ one: { objects: [note] } }, { one: { note: 'Words' } }, { textSizes });
  const stored = () => {
    const entry = slide('one').objects.note;
    return entry?.type === 'own' && 'frame' in entry.object ? entry.object.frame : undefined;
  };
  run(change('note', { property: 'verticalAlign', value: 'bottom' }));
  // Drawn, the words reach from y 100 to 160. Aligned to the bottom they grow upwards, so the
  // stored box has no height and lies at their lower edge.
  expect(stored()).toEqual({ x: 100, y: 160, width: 200, height: 0 });
  run(change('note', { property: 'autoSize', value: null }));
  // A box that no longer grows is stored as drawn: the measured 60 becomes its height, and y
  // returns to 160 - 60 = 100.
  expect(stored()).toEqual({ x: 100, y: 100, width: 200, height: 60 });
});

test('an inherited text is placed by its words, and never says how high they are', () => {
  const { run, slide } = openPresentation({ one: {} }, { one: { title: 'A title' } }, { textSizes });
  run(change('title', { property: 'autoSize', value: 'height' }));
  run({
    type: 'transformObjects',
    slideId: 'one',
    transforms: [{ objectId: 'title', frame: { ...frame, width: 300 } }],
  });
  // The height of 100 in the given frame isn't stored, since the words decide it.
  expect(slide('one').objects.title).toEqual({
    type: 'override',
    properties: { 'auto-size': 'height', frame: { x: 100, y: 100, width: 300 } },
  });
});

// The last column holds the overrides expected on the slide; undefined means that the object just
// follows its layout. Only `clear` turns a missing value into a stored null.
test.each<[string, readonly ObjectPropertyChange[], object | undefined]>([
  ['the value of the layout', [{ property: 'fill', value: { type: 'solid', color: '#ff0000' } }], undefined],
  ['a default that goes without saying', [{ property: 'opacity', value: 1 }], undefined],
  ['nothing, where the layout says something', [{ property: 'fill', value: null, clear: true }], { fill: null }],
])('an inherited object set to %s', (_name, changes, expected) => {
  const { run, slide } = openPresentation({ one: {} });
  // Renaming another object gives the batch something to write even where `rule` needs nothing, as
  // an operation without any change is refused by throwing.
  run({
    type: 'batch',
    operations: [change('rule', ...changes), { type: 'setObjectName', slideId: 'one', objectId: 'film', name: 'Film' }],
  });
  const entry = slide('one').objects.rule;
  expect(entry?.type === 'override' ? entry.properties : undefined).toEqual(expected);
});

test('one undo takes back a whole operation, with all that followed from it', () => {
  const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame, parent: 'group' };
  // The step animates nothing but the card, so deleting the card empties it and the step goes too.
  // Undo must bring back both.
  const steps = [{ id: 'show', curves: { 'card.opacity': { keyframes: { k: { time: 1, value: 0 } } } } }];
  const objects = [{ id: 'group', type: 'group' }, card];
  const { run, read, handles } = openPresentation(
    { one: { objects, steps } },
    { one: { card: 'Words', title: 'A title' } },
  );
  const before = read();
  // Created after the presentation is opened, so the history begins with the deletion.
  const history = new UndoManager(handles.doc, { trackedOrigins: new Set(['session']) });
  run({ type: 'deleteObjects', slideId: 'one', objectIds: ['card', 'title'] });
  expect(read().slides[0]).toMatchObject({ text: {}, objects: { title: { type: 'removal' } } });
  history.undo();
  expect(read()).toEqual(before);
  history.redo();
  run({ type: 'duplicateSlides', slideIds: ['one'] });
  expect(read().slides).toHaveLength(2);
});
