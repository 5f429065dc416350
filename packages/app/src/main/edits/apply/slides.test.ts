/*
 * The tests run slide, section and property operations, alone or as a batch, against a
 * presentation opened in memory, and then compare what is stored. `run` applies an operation and
 * returns the ids it created, `slide` reads one slide's record, and `read` the whole presentation.
 * Later operations in a test build on the state that earlier ones left, so their order matters.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { writeSequenceValue } from '../../../shared/document/entity-values.ts';
import { UNREAD_OBJECTS } from '../../../shared/document/read-slide.ts';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
/**
 * The curve names its object by id, so a copied slide has to keep the id 'card' for this step to
 * go on working.
 */
const show = { id: 'show', curves: { 'card.opacity': { keyframes: { k: { time: 1, value: 0 } } } } };
const grid = '| a | b |\n| --- | --- |\n| 1 | 2 |';

test('new slides stand in the order in which a batch inserts them, and can be edited in it', () => {
  const { run, read, slide } = openPresentation({ one: {}, two: {} });
  // Both insertions name 'one' as the slide before them. Taken literally, the second would push
  // the first back and give one, b, a.
  const insert = (slideId: string) => ({ type: 'insertSlide', layout: 'plain', slideId, afterSlideId: 'one' }) as const;
  run({
    type: 'batch',
    operations: [
      { ...insert('a'), text: { title: 'Hello', grid }, file: { film: 'media/film.mp4' } },
      { ...insert('b'), objects: [{ type: 'shape', shapeType: 'ellipse', frame, idPrefix: 'dot' }] },
      { type: 'insertObject', slideId: 'b', object: { type: 'text', id: 'note', frame, text: 'Words' } },
      {
        type: 'transformObjects',
        slideId: 'a',
        transforms: [{ objectId: 'rule', frame: { x: 0, y: 100, width: 600, height: 200 } }],
      },
      { type: 'deleteSlides', slideIds: ['two'] },
    ],
  });
  // Within a batch the second insertion lands behind the first, and 'two' is gone.
  expect(read().slides.map(({ id }) => id)).toEqual(['one', 'a', 'b']);
  // The film and the rule come from the layout or master, so the slide stores only overrides of
  // their properties.
  expect(slide('a')).toMatchObject({
    text: { title: 'Hello', grid },
    objects: { film: { properties: { file: 'media/film.mp4' } }, rule: { properties: { frame: { x: 0 } } } },
  });
  // The ellipse made with the slide and the note inserted afterwards, which shows that a slide can
  // be edited in the batch that creates it.
  expect(Object.keys(slide('b').objects)).toHaveLength(2);
  expect(slide('b')).toMatchObject({
    text: { note: 'Words' },
    objects: { note: { type: 'own' } },
  });
});

test('a copy of a slide holds what its source holds after the batch so far', () => {
  const words = { one: { title: 'A title', grid } };
  const { run, slide } = openPresentation({ one: { objects: [card], steps: [show] } }, words);
  const { ids } = run({
    type: 'batch',
    operations: [
      { type: 'setObjectName', slideId: 'one', objectId: 'card', name: 'Card' },
      { type: 'duplicateSlides', slideIds: ['one'] },
      { type: 'duplicateSlides', slideIds: ['one'] },
    ],
  });
  // Ids are taken off first, as they are the one thing in which source and copies may differ.
  const { id: _id, ...source } = slide('one');
  const [{ id, ...copy }, { id: nextId, ...next }] = ids.slides.created.map(slide) as [SlideRecord, SlideRecord];
  // Two copies in one batch must not be given the same id.
  expect(new Set(['one', id, nextId]).size).toBe(3);
  expect([copy, next]).toEqual([source, source]);
  // The name was set earlier in the same batch, so the copy was taken from the staged state and
  // not from the stored one.
  expect(copy.objects.card).toMatchObject({ object: { name: 'Card' } });
});

test('a copy of a copy has an id as short as its source’s', () => {
  const { run } = openPresentation({ agenda: {} });
  let id = 'agenda';
  for (let copies = 0; copies < 3; copies += 1) {
    [id] = run({ type: 'duplicateSlides', slideIds: [id] }).ids.slides.created as [string];
    // The random ending is replaced, not added to: a copy of agenda-ab12cd may be agenda-ef34gh,
    // but not agenda-ab12cd-ef34gh, which the pattern rules out.
    expect(id).toMatch(/^agenda-[^-]{6}$/);
  }
});

test('a copy shows the words of an object that can’t be read, which stays behind', () => {
  const { run, slide, handles } = openPresentation({ one: {} }, { one: { poll: 'Yes or no?' } });
  // Marks 'poll' as unread directly in the document. Its words are stored apart from it, under the
  // same id.
  handles.doc.transact(() => writeSequenceValue(handles.slides.get('one')!, UNREAD_OBJECTS, ['poll']));
  const { ids } = run({ type: 'duplicateSlides', slideIds: ['one'] });
  const copy = slide(ids.slides.created[0]!);
  // The mark stays with the source, while the copy has the words and no list of unread objects.
  expect([slide('one').unreadObjects, copy.unreadObjects, copy.text]).toEqual([
    ['poll'],
    undefined,
    { poll: 'Yes or no?' },
  ]);
});

test('slides move between sections, and no section goes without its slides having a place', () => {
  const { run, read } = openPresentation({ one: {}, two: {}, three: {} });
  const places = () => read().slides.map(({ id, section }) => `${section}:${id}`);
  run({ type: 'insertSection', beforeSlideId: 'one', name: 'First', sectionId: 'a' });
  run({ type: 'insertSection', beforeSlideId: 'two', name: 'Second', sectionId: 'b' });
  // A new section takes the slides from the named one onward, so the second insertion takes 'two'
  // and 'three' from the first section.
  expect(places()).toEqual(['a:one', 'b:two', 'b:three']);
  run({
    type: 'batch',
    operations: [
      { type: 'moveSlides', slideIds: ['three'], sectionId: 'a', beforeSlideId: null },
      { type: 'reorderSlides', order: ['three', 'two', 'one'] },
    ],
  });
  // Section order outranks the requested order: 'three' and 'one' swap within a, and 'two' stays
  // behind them in b.
  expect(places()).toEqual(['a:three', 'a:one', 'b:two']);
  expect(() => run({ type: 'deleteSection', sectionId: 'a', withSlides: false })).toThrow(/first section/);
  // Sorted by section, this order gives three, one, two again, so nothing would change and it is
  // refused.
  expect(() => run({ type: 'reorderSlides', order: ['two', 'three', 'one'] })).toThrow(PresentationNoChangeError);
  run({ type: 'deleteAllSections' });
  // The slides keep their places; 'undefined' is just how the template prints a missing section.
  expect(places()).toEqual(['undefined:three', 'undefined:one', 'undefined:two']);
});

test('properties of objects, slides and the presentation are stored as their files hold them', () => {
  const restyled = {
    id: 'photo',
    type: 'image',
    frame,
    file: 'generated/new.png',
    restyle: { prompt: 'oil' },
    'restyled-from': 'media/old.png',
  };
  const { run, read, slide } = openPresentation({ one: { objects: [card, restyled] } });
  const change = (objectId: string, ...changes: readonly object[]) =>
    run({ type: 'updateObjectProperties', slideId: 'one', objectId, changes: changes as never });
  change('card', { property: 'opacity', value: 0.5 }, { property: 'fill', value: { type: 'solid', color: '#ff0000' } });
  change('rule', { property: 'opacity', value: 0.5 });
  change('photo', { property: 'restyle', value: null });
  // Clearing the restyle puts back the file named in 'restyled-from'. The inherited rule gets an
  // override, while the card's change goes into its own object.
  expect(slide('one').objects).toMatchObject({
    card: { object: { opacity: 0.5 } },
    rule: { type: 'override', properties: { opacity: 0.5 } },
    photo: { file: 'media/old.png' },
  });
  change('card', { property: 'opacity', value: 1 });
  // An opacity of 1 is stored as no property at all, not as the number.
  expect(slide('one').objects.card).not.toHaveProperty('object.opacity');
  run({
    type: 'updateSlideProperties',
    slideId: 'one',
    changes: [
      { property: 'scheme', value: 'dark' },
      { property: 'skipped', value: true },
    ],
  });
  run({
    type: 'updatePresentationProperties',
    changes: [{ property: 'footer', value: 'Draft' }],
  });
  expect(slide('one')).toMatchObject({ scheme: 'dark', skipped: true });
  expect(read()).toMatchObject({ footer: 'Draft' });
});
