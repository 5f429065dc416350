/*
 * Runs edit operations on objects through openPresentation and checks the records that a slide
 * holds afterwards. A test states its slides, calls run with an operation and reads the outcome
 * back through slide or read, while the ids in the result tell which objects were made or deleted.
 * The tests share only the constants and the helper below and open their own presentations, so
 * their order does not matter. The cases dwell on objects that depend on something else: a line on
 * its shapes, a member on its group, an inherited object on its layout.
 */
import { theme } from '@velmora/core/scene/made-slides';
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { resolvedTheme } from '@velmora/core/themes/records';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

/**
 * The box spans 100 to 300 across and 100 to 200 down, so the middle of its right side is (300,
 * 150). The coordinates expected of loose line ends further down are counted from this.
 */
const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { type: 'shape', 'shape-type': 'rectangle', frame };
const objectIds = (ids: string[]) => ({ slideId: 'one', objectIds: ids });

test('new objects come with their words and a click that plays them', () => {
  const { run, slide } = openPresentation({ one: { objects: [{ id: 'card', ...box }] } });
  const { ids, selection } = run({
    type: 'batch',
    operations: [
      { type: 'insertObject', slideId: 'one', object: { type: 'text', frame, text: 'Hello' } },
      { type: 'insertObject', slideId: 'one', object: { type: 'video', id: 'movie', frame, file: 'media/film.mp4' } },
      {
        type: 'insertObject',
        slideId: 'one',
        object: {
          type: 'table',
          frame: { x: 0, y: 0 },
          columnWidths: [100, 300],
          text: '| a | b |\n| --- | --- |\n| 1 | 2 |',
        },
      },
    ],
  });
  // Text and table were inserted without an id, so theirs must be read from the result. The
  // destructuring relies on created objects being listed in the order of the operations.
  const [text, film, table] = ids.objects.created.map(({ id }) => id);
  const { objects, text: words, steps } = slide('one');
  expect(Object.keys(objects)).toEqual(['card', text, film, table]);
  expect(words[text!]).toBe('Hello');
  expect(objects[text!]).toMatchObject({ object: { textStyle: 'body', frame } });
  expect(objects[table!]).toMatchObject({ object: { columnWidths: [100, 300] } });
  // Only the video brings a step, with one cue that plays it; the text and the table add none.
  expect(steps).toMatchObject([{ cues: [{ cue: { type: 'play', object: 'movie' } }] }]);
  // The selection is worked out from the one before the edit, here an empty one. Of the three new
  // objects only the last inserted, the table, ends up selected.
  const selected = selection({ activeSlideId: 'one', selectedSlideIds: ['one'], objectIds: [], primaryObjectId: null });
  expect(selected.objectIds).toEqual([table]);
});

test('a line between two shapes holds on to copies, or stands free without them', () => {
  const objects = [
    { id: 'a', ...box },
    { id: 'b', ...box, frame: { ...frame, x: 500 } },
    { id: 'line', type: 'line', start: { object: 'a', side: 'right' }, end: { object: 'b', side: 'left' } },
  ];
  const { run, slide } = openPresentation({ one: { objects } });
  const copyIds = { a: 'a2', b: 'b2', line: 'line2' };
  // All three are copied together, so the ends of the new line must name a2 and b2 and not the
  // originals.
  run({ type: 'duplicateObjects', ...objectIds(['a', 'b', 'line']), offset: { x: 10, y: 20 }, copyIds });
  expect(slide('one').objects.line2).toMatchObject({ object: { start: { object: 'a2' }, end: { object: 'b2' } } });
  // Without its shapes the copy gets fixed points: the right side of a at (300, 150) and the left
  // side of b at (500, 150), both moved by the offset (10, 20), give (310, 170) and (510, 170).
  run({ type: 'duplicateObjects', ...objectIds(['line']), offset: { x: 10, y: 20 }, copyIds: { line: 'alone' } });
  expect(slide('one').objects.alone).toMatchObject({ object: { start: { x: 310, y: 170 }, end: { x: 510, y: 170 } } });
  // Only the end that held on to the deleted shape becomes a point, at the place where it was,
  // while the other end stays tied to b.
  run({ type: 'deleteObjects', ...objectIds(['a']) });
  expect(slide('one').objects.line).toMatchObject({ object: { start: { x: 300, y: 150 }, end: { object: 'b' } } });
});

test('what is copied in a group, or drawn in it, is painted among its members', () => {
  const objects = [
    { id: 'group', type: 'group' },
    { id: 'card', ...box, parent: 'group' },
    { id: 'above', ...box },
  ];
  const { run, slide } = openPresentation({ one: { objects } });
  run({ type: 'duplicateObjects', ...objectIds(['card']), offset: { x: 10, y: 20 }, copyIds: { card: 'copy' } });
  run({
    type: 'insertObject',
    slideId: 'one',
    object: { type: 'shape', id: 'drawn', shapeType: 'rectangle', frame, parent: 'group' },
  });
  // The order of the keys is the order of painting. Both new objects come after card but before
  // above, which is outside the group; appended at the end they would be painted over it.
  expect(Object.keys(slide('one').objects)).toEqual(['group', 'card', 'copy', 'drawn', 'above']);
});

test('the last member of a group goes with the group and with its animation', () => {
  const objects = [
    { id: 'group', type: 'group' },
    { id: 'card', ...box, parent: 'group' },
  ];
  const steps = [{ id: 'show', curves: { 'card.opacity': { keyframes: { k: { time: 1, value: 0 } } } } }];
  const { run, read, slide } = openPresentation({ one: { objects, steps } });
  // This record is read before the deletion and looked at again in the last line, which shows that
  // an edit leaves records handed out earlier as they were.
  const before = read();
  const { ids } = run({ type: 'deleteObjects', ...objectIds(['card']) });
  // The emptied group is reported after its member, although only the card was named in the
  // operation.
  expect(ids.objects.deleted.map(({ id }) => id)).toEqual(['card', 'group']);
  // The step held nothing but the curve of the card, so it goes too, and steps becomes undefined
  // rather than an empty list.
  expect([slide('one').objects, slide('one').steps]).toEqual([{}, undefined]);
  expect(before.slides[0]!.steps).toHaveLength(1);
});

test('an inherited object is taken off its slide alone, and pasted objects name one another', () => {
  const { run, slide } = openPresentation({ one: {}, two: {} }, { one: { title: 'A title' } });
  // Both objects come from the layout, so the slide can only record a removal under their names;
  // the other slide on that layout keeps showing them.
  run({ type: 'deleteObjects', ...objectIds(['title', 'rule']) });
  expect(slide('one')).toMatchObject({ objects: { title: { type: 'removal' }, rule: { type: 'removal' } }, text: {} });
  expect(slide('two').objects).toEqual({});
  // Pasted objects have no ids yet, so they refer to one another by position in the list:
  // parentIndex 0 is the group, objectIndex 1 the ellipse. Both must come out as the minted ids.
  const { ids } = run({
    type: 'pasteObjects',
    slideId: 'two',
    offset: { x: 10, y: 0 },
    objects: [{ type: 'group' }, { type: 'shape', shapeType: 'ellipse', frame, parentIndex: 0 }],
    initial: [{ target: { objectIndex: 1, parameter: 'opacity' }, value: 0 }],
  });
  const [group, shape] = ids.objects.created.map(({ id }) => id);
  expect(slide('two').objects[shape!]).toMatchObject({ object: { parent: group, frame: { ...frame, x: 110 } } });
  expect(slide('two').initial).toEqual([{ target: { objectId: shape, parameter: 'opacity' }, value: 0 }]);
});

test('an inherited object that is no longer scaled or turned says so on its slide', () => {
  const place = { position: { x: 0, y: 0, z: 0 }, width: 100, height: 100 };
  const objects = [
    { id: 'wide', ...box, scale: { x: 2, y: 1 } },
    { id: 'ground', type: 'shadow-catcher', ...place, rotation: { x: 30, y: 0, z: 0 } },
  ];
  const layout = parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', objects }), 'plain');
  const scaled = resolvedTheme(theme.master, new Map([['plain', layout]]));
  const { run, slide } = openPresentation({ one: {} }, {}, { theme: scaled });
  // The layout gives a scale of 2 and a turn of 30, so going back to 1 and 0 has to be stored as
  // an override. Left out as a plain default, the values of the layout would show again.
  const transforms = [
    { objectId: 'wide', scale: { x: 1 } },
    { objectId: 'ground', space: { rotation: { x: 0, y: 0, z: 0 } } },
  ];
  run({ type: 'transformObjects', slideId: 'one', transforms });
  expect(slide('one').objects).toMatchObject({
    wide: { type: 'override', properties: { scale: { x: 1 } } },
    ground: { type: 'override', properties: { rotation: { x: 0 } } },
  });
});
