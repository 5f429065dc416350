/*
 * Changes the layout of slides, or resets them, and checks what becomes of content that the new
 * layout has no place for. Many cases go to another layout and back and demand that the slide
 * equals the record read at the start, so anything left behind by the first change makes them
 * fail. Layouts made for a test are parsed from JSON and added to those of the theme, which has to
 * be given to openPresentation before any change. What is seen is checked through resolveSlide,
 * what is stored through slide.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { FramedObject } from '@velmora/core/objects/records/object-record';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { theme } from '@velmora/core/scene/made-slides';
import { parseThemeLayout } from '@velmora/core/themes/layout-file';
import { resolvedTheme } from '@velmora/core/themes/records';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const grid = '| a | b |\n| --- | --- |\n| 1 | 2 |';

test('words, pictures and tables survive a layout without a place for them, and return to it', () => {
  // Each override sets only part of an object, the line is tied to the film and a curve moves the
  // title, so the way back has to restore partial values, references and animation alike.
  const overrides = { title: { frame: { x: 300 } }, film: { file: 'media/film.mp4', volume: 0.5 } };
  const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'film', side: 'left' } };
  const steps = [{ id: 'go', curves: { 'title.opacity': { keyframes: { k: { time: 1, value: 0 } } } } }];
  const words = { one: { title: 'A title', grid } };
  const { run, read, slide } = openPresentation({ one: { overrides, objects: [line], steps } }, words);
  // Resolves the slide anew at each call, which gives the objects as they are seen, with the
  // values of the layout filled in.
  const shown = () => {
    const record = read();
    const { objects } = resolveSlide(record, record.slides[0]!, theme).slide;
    return new Map(objects.map((object) => [object.id, object]));
  };
  const [before, drawn] = [slide('one'), shown()];
  const { ids } = run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'quote' });
  // The film and the table have no place in the quote layout and become objects of the slide
  // itself, under the ids they had.
  expect(ids.objects.created.map(({ id }) => id).sort()).toEqual(['film', 'grid']);
  const after = slide('one');
  expect(after.text).toEqual(before.text);
  expect(after.objects).toMatchObject({
    title: { type: 'override', properties: { 'placeholder-layout': 'plain', frame: { x: 300 } } },
    film: { type: 'own', file: 'media/film.mp4', placeholder: 'plain', object: { volume: 0.5 } },
    grid: { type: 'own', placeholder: 'plain' },
    line: { object: { end: { object: 'film' } } },
  });
  // Whatever is stored now, the three must be seen exactly where they were under the old layout.
  for (const id of ['title', 'film', 'grid'])
    expect(shown().get(id)).toMatchObject({ frame: (drawn.get(id) as FramedObject).frame });

  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'plain' });
  // Equality of the whole record shows that the notes, the own objects and the kept frames are all
  // gone again.
  expect(slide('one')).toEqual(before);
});

test('a text stays below the heading that its new layout has no place for, and takes its place later', () => {
  const column = { x: 0, width: 400 };
  const place = (id: string, y: number, height: number) => {
    return { id, type: 'text', placeholder: true, frame: { ...column, y, height } };
  };
  // The heading covers 100 to 150. The body of column starts at 100 and would lie over it, while
  // the body of lower starts at 150, just below it.
  const layouts = Object.entries({
    comparison: [place('heading', 100, 50), place('body', 200, 300)],
    column: [place('body', 100, 400)],
    lower: [place('body', 150, 200)],
  }).map(([key, objects]) => {
    const json = JSON.stringify({ velmora: '1.0', type: 'layout', objects });
    return [key, parseThemeLayout(json, key)] as const;
  });
  const given = { theme: resolvedTheme(theme.master, new Map([...theme.layouts, ...layouts])) };
  const words = { one: { heading: 'Right', body: 'Words' } };
  const { run, slide } = openPresentation({ one: { layout: 'comparison' } }, words, given);
  const before = slide('one');
  const change = (layout: string) => run({ type: 'setSlideLayout', slideIds: ['one'], layout });
  // Gives the frame that the slide stores for the body, or undefined when the body simply follows
  // its layout.
  const bodyFrame = () => {
    const entry = slide('one').objects.body;
    return entry?.type === 'override' ? entry.properties.frame : undefined;
  };
  change('column');
  // The body keeps its old box, from 200 to 500, instead of the one from 100 to 500 that the
  // column layout offers, because the heading is still there.
  expect(bodyFrame()).toEqual({ ...column, y: 200, height: 300 });
  change('lower');
  // In this layout nothing overlaps, so the stored frame has to go and the body takes the place it
  // is given.
  expect(bodyFrame()).toBeUndefined();
  change('column');
  // The way leads through several layouts before it returns, so nothing may pile up from one
  // change to the next.
  change('comparison');
  expect(slide('one')).toEqual(before);
});

test('a table that was set smaller for want of room is as before once it is back', () => {
  // Thirty more rows make the table far taller than the one other tests use, so that it has to
  // shrink as a left-over object.
  const words = { one: { grid: `${grid}\n${'| 3 | 4 |\n'.repeat(30)}` } };
  const { run, slide } = openPresentation({ one: {} }, words);
  const before = slide('one');
  // Any smaller size that was stored for the quote layout must be gone after plain, or the
  // comparison below fails.
  for (const layout of ['quote', 'plain']) run({ type: 'setSlideLayout', slideIds: ['one'], layout });
  expect(slide('one')).toEqual(before);
});

test('a text that was moved keeps all of its box in another layout, not half of it', () => {
  const box = { x: 900, y: 100, width: 800, height: 200 };
  const title = { id: 'title', type: 'text', placeholder: true, frame: box, align: 'right' };
  const json = JSON.stringify({ velmora: '1.0', type: 'layout', objects: [title] });
  const given = {
    theme: resolvedTheme(theme.master, new Map([...theme.layouts, ['side', parseThemeLayout(json, 'side')]])),
  };
  const words = { one: { title: 'A title' } };
  // Only x is overridden; the rest of the box comes from the plain layout.
  const { run, read, slide } = openPresentation({ one: { overrides: { title: { frame: { x: 300 } } } } }, words, given);
  const shown = () => resolveSlide(read(), slide('one'), given.theme).slide.objects.find(({ id }) => id === 'title');
  const [before, drawn] = [slide('one'), shown() as FramedObject];
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'side' });
  // Had only x been carried over, the title would stand at 300 with the y, width and height of the
  // side layout. The whole box is kept instead, and with it the alignment to the left, although
  // the side layout aligns right.
  expect(shown()).toMatchObject({ frame: drawn.frame, align: 'left' });
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'plain' });
  expect(slide('one')).toEqual(before);
});

test('a second column stands below the first where it would cover the picture of the new layout', () => {
  const place = (id: string, type: string, x: number) => {
    return { id, type, placeholder: true, frame: { x, y: 100, width: 600, height: 500 } };
  };
  const text = (id: string, x: number) => ({ ...place(id, 'text', x), 'font-size': 40 });
  // The second column and the picture both cover 700 to 1300, so the left-over text cannot stay
  // where it was without covering the picture's place.
  const layouts = Object.entries({
    columns: [text('body', 0), text('body-2', 700)],
    picture: [text('body', 0), place('image', 'image', 700)],
  }).map(([key, objects]) => {
    const json = JSON.stringify({ velmora: '1.0', type: 'layout', objects });
    return [key, parseThemeLayout(json, key)] as const;
  });
  const given = { theme: resolvedTheme(theme.master, new Map([...theme.layouts, ...layouts])) };
  // Both slides are changed by one operation but differ in the length of the second text, so the
  // outcome is decided for each slide by itself.
  const slides = { short: { layout: 'columns' }, long: { layout: 'columns' } };
  const words = {
    short: { body: 'Left', 'body-2': 'Right' },
    long: { body: 'Left', 'body-2': 'Right\n\n'.repeat(12) },
  };
  const { run, slide } = openPresentation(slides, words, given);
  const slideIds = Object.keys(slides);
  const before = slideIds.map(slide);
  run({ type: 'setSlideLayout', slideIds, layout: 'picture' });
  const [first, second] = ['body', 'body-2'].map((id) => {
    const entry = slide('short').objects[id];
    return (entry?.type === 'override' ? entry.properties.frame : undefined) as FramedObject['frame'];
  });
  expect(first).toMatchObject({ x: 0, y: 100, width: 600 });
  expect(second).toMatchObject({ x: 0, width: 600 });
  // With short words the two texts share the left column: both start at 0, are 600 wide, and the
  // second begins below the end of the first.
  expect(second!.y).toBeGreaterThan(first!.y + first!.height);
  // Twelve paragraphs do not get a place below the first text. No frames are stored then, only the
  // note of the layout that the second text comes from.
  expect(slide('long').objects).toEqual({
    'body-2': { type: 'override', properties: { 'placeholder-layout': 'columns' } },
  });
  run({ type: 'setSlideLayout', slideIds, layout: 'columns' });
  // Going back has to undo both outcomes, the shared column and the bare note.
  expect(slideIds.map(slide)).toEqual(before);
});

test('a table that is left over goes with its words, and another one finds its own columns again', () => {
  const widths = { 'column-widths': [100, 200] };
  const { run, slide } = openPresentation({ one: { overrides: { grid: widths } } }, { one: { grid } });
  const change = (layout: string) => run({ type: 'setSlideLayout', slideIds: ['one'], layout });
  // There and back once, so that the table is an inherited one again before its columns are
  // widened.
  change('quote');
  change('plain');
  const widen = { property: 'columnWidths', value: [300, 400] } as const;
  run({ type: 'updateObjectProperties', slideId: 'one', objectId: 'grid', changes: [widen] });
  // The new widths replace the old ones in a plain override. An exact match is asked for, so a
  // note left over from the visit to the other layout would fail here.
  expect(slide('one').objects.grid).toEqual({ type: 'override', properties: { 'column-widths': [300, 400] } });

  change('quote');
  // At this point the table belongs to the slide itself, so deleting it takes the object and its
  // words and needs no removal mark.
  run({ type: 'deleteObjects', slideId: 'one', objectIds: ['grid'] });
  expect(slide('one')).toMatchObject({ objects: {}, text: {} });
});

test('a text stays beside the picture that its new layout has no place for, until that is deleted', () => {
  const place = (id: string, type: string, x: number, width = 600) => {
    return { id, type, placeholder: true, frame: { x, y: 100, width, height: 500 } };
  };
  const layouts = Object.entries({
    beside: [place('body', 'text', 0), place('image', 'image', 700)],
    wide: [{ id: 'sun', type: 'shape', frame }, place('body', 'text', 0, 1300)],
  }).map(([key, objects]) => {
    const json = JSON.stringify({ velmora: '1.0', type: 'layout', objects });
    return [key, parseThemeLayout(json, key)] as const;
  });
  const given = { theme: resolvedTheme(theme.master, new Map([...theme.layouts, ...layouts])) };
  const card = { id: 'card', type: 'shape', frame };
  // Plain ids in the list stand for objects of the layout and fix their order among the own ones;
  // the cast is needed because the type does not allow for the mixture.
  const objects = [card, 'body', 'image'] as never;
  const one = { layout: 'beside', objects, overrides: { image: { file: 'media/a.png' } } };
  const { run, slide } = openPresentation({ one }, { one: { body: 'Words' } }, given);
  const before = slide('one');
  const change = (layout: string) => run({ type: 'setSlideLayout', slideIds: ['one'], layout });
  // The wide body would reach to 1300 and run under the picture at 700, so it keeps its old width
  // of 600 as long as the picture is there.
  change('wide');
  expect(slide('one')).toMatchObject({
    objects: { body: { properties: { frame: { x: 0, width: 600 } } } },
    order: ['card', 'sun', 'body', 'image'], // what was sent to the back stays there
  });
  change('beside');
  expect(slide('one')).toEqual(before);
  change('wide');
  // With the picture gone nothing is in the way, so the stored frame is dropped as well and the
  // body takes the full 1300 of its layout.
  run({ type: 'deleteObjects', slideId: 'one', objectIds: ['image'] });
  expect(slide('one').objects.body).toBeUndefined();
});

test('an own object makes room for one of the layout, with everything that speaks of it', () => {
  // The id quote is also used by an object of the quote layout, so the two collide as soon as the
  // layout is set.
  const objects = [
    { id: 'quote', type: 'shape', 'shape-type': 'rectangle', frame },
    { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'quote', side: 'left' } },
  ];
  const { run, slide } = openPresentation({ one: { objects } }, { one: { quote: 'Mine' } });
  const { ids } = run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'quote' });
  // The own object is the one that gives way. Its new id is minted, so it has to be read from the
  // result, and the words and the end of the line must follow to it.
  const { to } = ids.objects.moved[0]!;
  expect(slide('one')).toMatchObject({
    text: { [to]: 'Mine' },
    objects: { line: { object: { end: { object: to } } } },
  });
  // No record may remain under the old id, since it would be taken for a change to the object of
  // the layout.
  expect(slide('one').objects.quote).toBeUndefined();
});

test('what only the old layout gave leaves the order of the objects', () => {
  const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
  // The film has no file here, so there is nothing of the author's to carry over, and the order is
  // the only thing that names it.
  const { run, slide } = openPresentation({ one: { objects: [card, 'film'] as never } }, { one: { title: 'Mine' } });
  expect(slide('one').order).toContain('film');
  run({ type: 'setSlideLayout', slideIds: ['one'], layout: 'quote' });
  // The order may be missing altogether after the change, which is just as good as one without the
  // film.
  expect(slide('one').order ?? []).not.toContain('film');
});

test('a reset gives back looks and places, and keeps what the author wrote and animated', () => {
  const motion = { enter: { 'based-on': 'paragraph', progress: 0 } };
  const picture = { file: 'media/film.mp4', crop: { scale: 2 } };
  // Looks are mixed with content on purpose: frames and opacity have to go, while the file with
  // its crop, the entrance and the repeater have to stay.
  const overrides = {
    title: { frame: { x: 300 }, ...motion },
    film: { ...picture, opacity: 0.5 },
    rule: { repeater: { copies: 3 }, opacity: 0.5 },
  };
  const curve = (value: number) => ({ keyframes: { [`to-${value}`]: { time: 1, value } } });
  // The curves act on enter.progress and on the repeater, so a reset that dropped either property
  // would leave an animation with nothing to act on.
  const steps = [{ id: 'go', curves: { 'title.enter.progress': curve(1), 'rule.repeater.position.x': curve(90) } }];
  const given = { overrides, steps, scheme: 'dark' };
  const { run, slide } = openPresentation({ one: given }, { one: { title: 'A title' } });
  run({ type: 'resetSlides', slideIds: ['one'] });
  const { scheme, objects, text } = slide('one');
  expect([scheme, text]).toEqual([undefined, { title: 'A title' }]);
  expect(objects).toMatchObject({
    title: { properties: { enter: motion.enter } },
    film: { properties: picture },
    rule: { properties: { repeater: { copies: 3 } } },
  });
  // Only the objects are searched. The steps are left out because the word keyframes in them would
  // match as well.
  expect(JSON.stringify(objects)).not.toMatch(/opacity|frame/);
  // A second reset finds nothing more to take away, which shows that the first one did all of it.
  expect(() => run({ type: 'resetSlides', slideIds: ['one'] })).toThrow(PresentationNoChangeError);
});

test.each([
  { type: 'resetSlides', slideIds: ['one'] } as const,
  { type: 'setSlideLayout', slideIds: ['one'], layout: 'quote' } as const,
])('words that were deleted with their place stay away after $type', (operation) => {
  const { run, slide } = openPresentation({ one: {} }, { one: { title: 'A title', grid } });
  // Once the places are deleted their words are gone too, so neither operation may bring them back
  // or keep them as left-over objects.
  run({ type: 'deleteObjects', slideId: 'one', objectIds: ['title', 'grid'] });
  run(operation);
  // The removal marks are gone as well: both operations leave a slide that adds nothing of its own
  // to its layout.
  expect([slide('one').objects, slide('one').text]).toEqual([{}, {}]);
});
