/*
 * Checks what happens to a slide beyond the plain merge when another program changes its layout,
 * objects or pictures. Most tests send three versions through one helper, which merges the live
 * one and then the file into an open presentation. Where a command does the same work, its result
 * serves as the expected one, so both ways have to agree.
 */
import { theme } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits/edits-fixture.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { settledSlides } from './settled-slides.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', type: 'shape', frame };
/**
 * The end names an object and a side instead of a point, so its place depends on the box being
 * there.
 */
const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'box', side: 'left' } };

/** What a slide says once another program has written it anew, while it was open and perhaps changed. */
function rewritten(base: object, live: object, file: object, words = {}, stands = (_file: string) => true) {
  // Each call opens a presentation of its own, so reading a version leaves the one under merge
  // untouched.
  const recordOf = (slide: object) => openPresentation({ one: slide }, { one: words }).read();
  const { handles, slide } = openPresentation({ one: base }, { one: words });
  const options = { theme, settled: settledSlides({ presentation: recordOf(base), theme, stands }) };
  // The live changes have to be in before the file is merged, and without settling, since only the
  // other program's changes are to have consequences here. Both merges start from the same base.
  planExternalMerge(handles, recordOf(base), recordOf(live), { theme }).commit();
  planExternalMerge(handles, recordOf(base), recordOf(file), options).commit();
  return slide('one');
}

test('words and tables find a place under a layout that was written into the file', () => {
  const words = { title: 'A title', grid: '| a | b |\n| --- | --- |\n| 1 | 2 |' };
  const byCommand = openPresentation({ one: {} }, { one: words });
  byCommand.run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'quote' });
  const adapted = byCommand.slide('one');
  expect(rewritten({}, {}, { layout: 'quote' }, words)).toEqual(adapted);

  // Here the objects change along with the layout, which counts as already fitted: they must stay
  // as written, with nothing moved or added for the words.
  const fitted = { layout: 'quote', objects: [box] };
  expect(rewritten({}, {}, fitted, words).objects).toEqual(openPresentation({ one: fitted }).slide('one').objects);
});

test('a text at the edge of the slide stays there when another program writes more words into it', () => {
  // The frame has no height because the text sets its own, so longer words make it grow from y
  // 1000 downwards.
  const frame = { x: 100, y: 1000, width: 600 };
  const note = { id: 'note', type: 'text', frame, 'auto-size': 'height' };
  const deck = (slide: object, words: string) =>
    openPresentation({ one: slide }, { one: { title: 'Title', note: words } });
  const slide = { objects: [note] };
  const { handles, read, slide: shown } = deck(slide, 'Short');
  const before = read();
  // The file changes the layout as well as the words but leaves the objects alone, and only then
  // is the slide laid out anew.
  const file = deck({ ...slide, layout: 'quote' }, 'Long\n\n'.repeat(20)).read();
  const settled = settledSlides({ presentation: before, theme });
  planExternalMerge(handles, before, file, { theme, settled }).commit();
  const { layout, objects, text } = shown('one');
  expect(layout).toBe('quote');
  expect(text.note).toContain('Long\n\nLong');
  expect(objects.note).toMatchObject({ object: { frame } });
});

test.each([
  ['a line of the file', [box, line], [box, line], [line]],
  ['a line that was drawn here meanwhile', [box], [box, line], []],
])('%s stays where it was when its object goes', (_, base, live, file) => {
  const { objects } = rewritten({ objects: base }, { objects: live }, { objects: file });
  // The middle of the box's left side: x is 100, and y is 100 + 100 / 2 = 150. The tie has become
  // a plain point.
  expect(objects).toMatchObject({ line: { object: { end: { x: 100, y: 150 } } } });
});

test('a light that hangs on another one shines from where it did when that one goes', () => {
  const light = { type: 'light', 'light-type': 'point', intensity: 10 };
  const lamp = { id: 'lamp', ...light, position: { x: 300, y: 200, z: 100 }, scale: { x: 2, y: 2, z: 2 } };
  // The identity matrix, so it takes nothing away from the lamp's position and scale.
  const inverse = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
  const spark = { id: 'spark', ...light, position: { x: 10, y: 20, z: 30 }, parent: 'lamp', 'parent-inverse': inverse };
  const byCommand = openPresentation({ one: { objects: [lamp, spark] } });
  byCommand.run({ type: 'deleteObjects', slideId: 'one', objectIds: ['lamp'] });
  const slide = { objects: [lamp, spark] };
  const { objects } = rewritten(slide, slide, { objects: [spark] });
  expect(objects).toEqual(byCommand.slide('one').objects);
  // Without this, the comparison above would also pass if both ways left the tie to the missing
  // lamp.
  expect(objects.spark).not.toHaveProperty('object.parent');
});

test('what was said of a picture goes when another program puts another one there', () => {
  const photo = { id: 'photo', type: 'image', frame, file: 'media/old.png', alt: 'A ship', opacity: 0.5 };
  const altOf = (change: object, stands?: () => boolean) => {
    const slide = { objects: [photo] };
    const { photo: entry } = rewritten(slide, slide, { objects: [{ ...photo, ...change }] }, {}, stands).objects;
    // Only keys that depend on the file may go; the opacity has to outlast every change.
    expect(entry).toMatchObject({ object: { opacity: 0.5 } });
    return entry?.type === 'own' && 'alt' in entry.object ? entry.object.alt : undefined;
  };
  const file = 'media/new.png';
  // The description is the same before and after, so it still speaks of the old picture and is
  // dropped.
  expect(altOf({ file })).toBeUndefined();
  expect(altOf({ file, alt: 'A boat' })).toBe('A boat');
  expect(altOf({ file }, () => false)).toBe('A ship'); // the file has got another name
});
