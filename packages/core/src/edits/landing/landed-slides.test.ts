/*
 * Checks that slides which arrive in another theme or layout keep their words, pictures, tables,
 * links, motion and places. Most tests build a slide from a small description, land it with the
 * shared helper and resolve the result against the destination, so that both the stored record and
 * the drawn objects can be compared. There are two ways through the landing: under one master id
 * and equal layout structures a slide is merely copied, and otherwise its layout change is
 * planned. The tests pick the way by taking layouts out, altering one, or giving the master
 * another id. Those that need another source theme or further landing options call landSlides
 * themselves.
 */
import { expect, test } from 'vitest';
import { ownEntry } from '../../base/data/plain-data.ts';
import { placedSpace, worldPlacement, type HangingObject } from '../../animation/space/world-placement.ts';
import type { ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import { frame, resolved, theme } from '../../scene/made-slides.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import { resolvedTheme, type ResolvedTheme } from '../../themes/records.ts';
import { chooseLayout } from './fills.ts';
import { landSlides } from './landed-slides.ts';

/**
 * The master stays the same object, so its id still matches that of the source, and the missing
 * layouts alone rule out a plain copy. Without keys, a theme with no layouts at all is left.
 */
const only = (...keys: string[]): ResolvedTheme =>
  resolvedTheme(theme.master, new Map([...theme.layouts].filter(([key]) => keys.includes(key))));

/**
 * The source is fixed to the shared theme, and the slide "one" becomes "new". The returned
 * "objects" are the resolved ones in a Map by their new ids, while "slide.objects" holds the
 * stored entries, so a test must choose which of the two it means.
 */
function landed(destination: ResolvedTheme, slide: object, words: Record<string, string> = {}) {
  const { record } = resolved(slide, words);
  const slideIds = new Map([['one', 'new']]);
  const [result] = landSlides(record.slides, { presentation: record, source: theme, destination, slideIds });
  // The landed slide has to stand in a presentation of its own to be resolved. Had it found no
  // layout, landSlides would have left it out, and reading "slide" from the missing result would
  // throw here.
  const after = { ...record, slides: [result!.slide] };
  const { slide: shown, issues } = resolveSlide(after, result!.slide, destination);
  return { ...result!, issues, objects: new Map(shown.objects.map((object) => [object.id, object])) };
}

test('a slide that finds its layout again stays as it is', () => {
  const slide = {
    overrides: { title: { frame: { x: 5 } }, rule: null, grid: { file: 'media/a.png', crop: { scale: 2 } } },
    objects: [{ id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame }],
  };
  const { record } = resolved(slide, { title: 'Hello' });
  // Copying drops the section, because that belongs to the old presentation, so it is taken out of
  // the expected record too. Everything else has to come through untouched but for the id.
  const { section: _, ...before } = record.slides[0]!;
  expect(landed(theme, slide, { title: 'Hello' }).slide).toEqual({ ...before, id: 'new' });
});

test.each([
  ['title', 'plain'],
  ['quote', 'quote'],
])('where a layout is lost, words called “%s” find the layout “%s”', (name, layout) => {
  // The source has no layouts here, so nothing can be learned from the old one: the name of the
  // text block is what tells the two cases apart.
  const [slide] = resolved({}, { [name]: 'Words' }).record.slides;
  expect(chooseLayout({ ...slide!, layout: 'lost' }, only(), theme)?.key).toBe(layout);
});

test('words and pictures find other places, or places of their own', () => {
  const { slide, objects, cameFrom, issues } = landed(
    only('quote'),
    {
      overrides: { film: { file: 'media/a.png', alt: 'A boat' } },
      steps: [{ id: 's', effects: { film: { type: 'enter', effect: 'fade', duration: 1 } } }],
    },
    { title: 'See [the next](slide:one)', grid: '| a |\n| --- |' },
  );
  expect(slide.layout).toBe('quote');
  // The title's words fill the quote's place, and their link follows the slide to its new id.
  expect(objects.get('quote')).toMatchObject({ text: 'See [the next](slide:new)' });
  expect(objects.get('film')).toMatchObject({ type: 'image', file: 'media/a.png', alt: 'A boat', frame });
  // The table finds no place in this layout, so it becomes an object of the slide's own under its
  // old id, at the place where the old layout drew it.
  expect(objects.get('grid')).toMatchObject({ type: 'table', text: '| a |\n| --- |', frame: { x: 0, y: 500 } });
  expect(slide.steps![0]!.effects).toMatchObject([{ objectId: 'film' }]);
  // The map leads from new ids to old ones and holds changed ids alone. The film and the grid keep
  // theirs and are therefore absent.
  expect([...cameFrom]).toEqual([['quote', 'title']]);
  expect(issues.filter(({ source }) => source !== 'theme')).toEqual([]);
});

test('a placeholder keeps its motion and its look in a layout of another name, and its place where that is the same', () => {
  const plain = theme.layouts.get('plain')!;
  const [title, film] = ['title', 'film'].map((id) => plain.scene.objects[id] as OwnObjectEntry);
  // The film's place moves while the title's stays equal in both layouts. That difference decides
  // whether a frame override still means something after the move.
  const moved = { ...film!, object: { ...film!.object, frame: { ...frame, x: 900 } } as ObjectRecord };
  const layout = { ...plain, key: 'text', scene: { ...plain.scene, objects: { title: title!, film: moved } } };
  const look = { color: '#ff0000', enter: { 'based-on': 'paragraph', progress: 0 } };
  const crop = { scale: 2 };
  const overrides = {
    title: { frame: { y: 500 }, ...look },
    film: { frame: { y: 500 }, file: 'media/a.png', crop, opacity: 0.5 },
  };
  const { objects } = landed(
    resolvedTheme(theme.master, new Map([['text', layout]])),
    { overrides },
    { title: 'Hello' },
  ).slide;
  expect(objects.title).toMatchObject({ properties: { frame: { y: 500 }, color: '#FF0000', enter: look.enter } });
  // The frame override spoke of the old place and is dropped, while file, crop and opacity go
  // along. The title above keeps its y of 500, because its layout frame is the same in both.
  expect(objects.film).toEqual({ type: 'override', properties: { file: 'media/a.png', crop, opacity: 0.5 } });
});

test('words that an earlier layout left come along, with their animation', () => {
  const effects = { title: { type: 'enter', effect: 'fade', duration: 1 } };
  const left = {
    layout: 'quote',
    overrides: { title: { 'placeholder-layout': 'plain' } },
    steps: [{ id: 's', effects }],
  };
  const words = { quote: 'To be', title: 'Hello' };
  expect(landed(theme, left, words).slide.text).toEqual(words);

  const here = only('quote');
  // Both destinations force a planned change: the first lacks the layout "plain" from which the
  // title was left, and the second has another master id.
  for (const destination of [here, { ...here, master: { ...theme.master, id: 'other' } }]) {
    // With an empty quote its place is free, yet the left title must not move into it: it still
    // becomes a text object under its own id.
    for (const quote of ['To be', '']) {
      const { slide, objects } = landed(destination, left, { ...words, quote });
      expect(objects.get('title')).toMatchObject({ type: 'text', text: 'Hello', frame });
      expect(slide.steps![0]!.effects).toMatchObject([{ objectId: 'title' }]);
    }
  }
});

// The first theme takes the copying way and the second the planned one, since they differ in the
// master id alone. Links must come out alike from both.
test.each([theme, { ...theme, master: { ...theme.master, id: 'other' } }])(
  'links to slides that stayed in another presentation lead where these are found in this one',
  (destination) => {
    const link = { id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame, link: 'slide:closing' };
    const { record } = resolved({ objects: [link] }, { title: '[End](slide:closing), [me](slide:one)' });
    const slideIds = new Map([['one', 'new']]);
    const landing = {
      presentation: record,
      source: theme,
      destination,
      slideIds,
      // This is asked after slideIds has no answer, so "one" becomes "new" and never "one-here",
      // while "closing" becomes "closing-here".
      idOfOther: (id: string) => `${id}-here`,
    };
    const { text, objects } = landSlides(record.slides, landing)[0]!.slide;
    expect(objects.dot).toMatchObject({ object: { link: 'slide:closing-here' } });
    expect(text.title).toBe('[End](slide:closing-here), [me](slide:new)');
  },
);

test('an id that the new layout needs is given up, and lines follow', () => {
  const { slide, objects } = landed(only('quote'), {
    objects: [
      { id: 'quote', type: 'shape', 'shape-type': 'ellipse', frame },
      { id: 'line', type: 'line', start: { object: 'quote', side: 'left' }, end: { object: 'grid', side: 'top' } },
    ],
  });
  const line = ownEntry(slide.objects, 'line') as { object: { start: { object: string }; end: object } };
  // The shape gives up its id to the new layout's placeholder and gets a minted one that begins
  // with its type. The line's start must name that new id, or it would hang on the placeholder
  // instead.
  expect(line.object.start.object).toMatch(/^shape-/);
  expect(objects.get(line.object.start.object)).toMatchObject({ type: 'shape', frame });
  // The empty grid doesn't come along, so the line's end turns from a reference into the fixed
  // point where it was drawn.
  expect(line.object.end).toEqual({ x: 300, y: 500 });
});

test('what hangs on a model of the theme stays where it was, and what is animated keeps what it needs', () => {
  const themed = (position: object, more: object) => {
    const model = { id: 'robot', type: 'model', position } as ObjectRecord;
    const rule = { id: 'rule', type: 'shape', shapeType: 'rectangle', frame, ...more } as ObjectRecord;
    const objects = Object.fromEntries([model, rule].map((object) => [object.id, { type: 'own', object } as const]));
    const scene = { ...theme.master.scene!, objects };
    // The master id is made from the keys of "more", so source and destination get different ids
    // and the slide isn't simply copied.
    return resolvedTheme({ ...theme.master, id: String(Object.keys(more)), scene }, theme.layouts);
  };
  const repeater = { copies: 3, position: { x: 40 } };
  const source = themed({ x: 100, y: 0, z: 0 }, { repeater });
  const destination = themed({ x: 400, y: 0, z: 0 }, {});
  const { record } = resolved({
    objects: [{ id: 'hat', type: 'model', file: 'media/a.glb', parent: 'robot', position: { x: 5, y: 0, z: 0 } }],
    steps: [{ id: 's', curves: { 'rule.repeater.position.x': { keyframes: { k: { time: 1, value: 90 } } } } }],
  });
  const slideIds = new Map([['one', 'new']]);
  const [result] = landSlides(record.slides, { presentation: record, source, destination, slideIds });
  const { objects } = resolveSlide({ ...record, slides: [result!.slide] }, result!.slide, destination).slide;
  const hat = objects.find(({ id }) => id === 'hat') as HangingObject;
  // In the source the hat stands at 100 + 5 = 105. The robot of the destination stands at 400, so
  // an unchanged hat would jump to 405. It has to stay at 105 and still hang on the robot.
  expect(worldPlacement(placedSpace(objects, theme.master), hat).position).toEqual({ x: 105, y: 0, z: 0 });
  expect(hat.parent).toBe('robot');
  // The destination's rule has no repeater, but a curve of the slide animates one, so the slide
  // must bring it along.
  expect(objects.find(({ id }) => id === 'rule')).toMatchObject({ repeater });
});

test('of a newer state of the theme, words without a place stay where they were', () => {
  const { film: _film, title: _title, ...left } = theme.layouts.get('plain')!.scene.objects;
  const older = { ...theme.layouts.get('plain')!, scene: { ...theme.layouts.get('plain')!.scene, objects: left } };
  // The master id is equal on both sides, so it is the comparison of layout structures that must
  // notice the missing places.
  const { objects } = landed(resolvedTheme(theme.master, new Map([['plain', older]])), {}, { title: 'Hello' });
  expect(objects.get('title')).toMatchObject({ type: 'text', text: 'Hello', frame });
});

test('a paragraph goes into no label, where it would run over what stands below', () => {
  const quote = theme.layouts.get('quote')!;
  const entry = quote.scene.objects.quote as OwnObjectEntry;
  const object = { ...entry.object, fontSize: 40, frame: { ...frame, width: 400, height: 50 } } as ObjectRecord;
  const scene = { ...quote.scene, objects: { ...quote.scene.objects, quote: { ...entry, object } } };
  const labels = resolvedTheme(theme.master, new Map([['quote', { ...quote, scene }]]));
  // The id of the object that shows the words tells where they went: "quote" means that they
  // filled the placeholder, and "title" that they became an object of their own.
  const goesTo = (words: string) =>
    [...landed(labels, {}, { title: words }).objects.values()].find(({ text }) => text)?.id;
  // At font size 40 the place of 400 by 50 has room for one line. The short words fit, and the
  // sentence would wrap and run out below.
  expect([goesTo('In July'), goesTo('In July, the Sun is farthest away')]).toEqual(['quote', 'title']);
});

test('nothing lies over words, and no list runs out of its place: the slide rather gets a layout without places', () => {
  const quote = theme.layouts.get('quote')!;
  const entry = quote.scene.objects.quote as OwnObjectEntry;
  const layoutWith = (x: number, title = 'Hello') => {
    const object = { ...entry.object, fontSize: 30, frame: { ...frame, x } } as ObjectRecord;
    const objects = { title: { ...entry, object } };
    const blank = { ...quote, key: 'blank', scene: { ...quote.scene, objects: {} } };
    const layouts = [{ ...quote, scene: { ...quote.scene, objects } }, blank].map((each) => [each.key, each] as const);
    const slide = { overrides: { film: { file: 'media/a.png' } } };
    return landed(resolvedTheme(theme.master, new Map(layouts)), slide, { title }).slide.layout;
  };
  // The film keeps the shared frame, so a title that begins at its right edge touches it without
  // lying over it. One that begins 50 from the left edge overlaps, and the blank layout is chosen.
  const beside = frame.x + frame.width;
  expect([layoutWith(beside), layoutWith(frame.x + 50)]).toEqual(['quote', 'blank']);
  expect([layoutWith(beside, '- a\n- b'), layoutWith(beside, '- a\n'.repeat(12))]).toEqual(['quote', 'blank']);
});

test('a table takes as much of its new place as it took of the old one', () => {
  const plain = theme.layouts.get('plain')!;
  const grid = plain.scene.objects.grid as OwnObjectEntry;
  const narrow = { ...grid, object: { ...grid.object, columnWidths: [100, 200] } } as OwnObjectEntry;
  const objects = { ...plain.scene.objects, grid: narrow };
  const layouts = new Map([['plain', { ...plain, scene: { ...plain.scene, objects } }]]);
  const destination = resolvedTheme({ ...theme.master, id: 'other' }, layouts);
  const slide = { overrides: { grid: { 'column-widths': [400, 200] } } };
  const words = { grid: '| a | b |\n| --- | --- |' };
  // The slide's columns add up to 600, as wide as the old place, and the new place is 100 + 200 =
  // 300 wide. So the table shrinks to 600 * 300 / 600 = 300, split 2 to 1 as on the slide and not
  // 1 to 2 as in the new layout.
  expect(landed(destination, slide, words).objects.get('grid')).toMatchObject({ columnWidths: [200, 100] });
});

test('words that were light on a coloured slide are seen on a light one', () => {
  const plain = theme.layouts.get('plain')!;
  const title = plain.scene.objects.title as OwnObjectEntry;
  const light = { ...title, object: { ...title.object, color: 'background' } as ObjectRecord };
  const scene = { ...plain.scene, objects: { ...plain.scene.objects, title: light } };
  const cover = { ...plain, background: { fill: { type: 'solid', color: 'accent' } as const }, scene };
  // A later entry of a Map replaces an earlier one with the same key, so the coloured cover takes
  // the place of "plain".
  const source = resolvedTheme(theme.master, new Map([...theme.layouts, ['plain', cover]]));
  const left = { layout: 'quote', overrides: { title: { 'placeholder-layout': 'plain' } } };
  const words = { title: 'Hello', quote: 'To be' };
  expect(resolved(left, words, source).object('title')).toMatchObject({ color: 'text' });
  expect(resolved({}, words, source).object('title')).toMatchObject({ color: 'background' });

  const blank = { ...theme.layouts.get('quote')!, scene: { ...plain.scene, objects: {} } };
  const destination = resolvedTheme({ ...theme.master, id: 'other' }, new Map([['quote', blank]]));
  const { record } = resolved({}, { title: 'Hello' }, source);
  const landing = { presentation: record, source, destination, slideIds: new Map([['one', 'new']]) };
  // The blank layout has no place for the title, so it becomes the slide's own. The readable
  // colour must stand in the stored entry itself, as no placeholder is left to give it one.
  expect(landSlides(record.slides, landing)[0]!.slide.objects.title).toMatchObject({ object: { color: 'text' } });
});
