/*
 * Reads the `objects` and `overrides` of a scene into entries and checks what comes out, what is
 * reported and what is written back. The tests go through `read`, which builds the scene around
 * the source, parses it and shortens each issue to its code and its place within the scene. The
 * table covers refusals, where either one record or the whole scene is lost. The tests around it
 * cover the way back to a file, the order of objects, and files of a newer minor version.
 */
import { expect, test } from 'vitest';
import { readIssues } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { readingNewerMinor } from '../../values/format-reading.ts';
import { parseObjectEntries, sceneObjectsSource } from './object-entries.ts';

/**
 * Two steps long, which `read` relies on when it cuts the start off each place.
 */
const path = ['slides', 's'];
const frame = { x: 0, y: 0, width: 10, height: 10 };
const shape = { id: 'card', type: 'shape', frame };

function read(source: object, theme?: 'master' | 'layout', formatReading?: FormatReading) {
  const issues: Issue[] = readIssues();
  // Only a master inherits nothing, so a slide and a layout may both name inherited ids in
  // `objects`.
  const scene = { path, issues, formatReading, inherits: theme !== 'master', ...(theme && { theme }) };
  // Parsing fills `issues` as it goes, so it has to run before the list is mapped below.
  const objects = parseObjectEntries(source, scene);
  // Without the two steps of `path`, a place such as slides, s, objects, card reads
  // `objects.card`.
  return { objects, issues: issues.map(({ authorMessage, at }) => [authorMessage?.code, at?.slice(2).join('.')]) };
}

test('objects and overrides come back as they were, in one order', () => {
  // The id `constructor` is also a name every plain object inherits: a lookup that found the
  // inherited function would take the id for one already used by an override.
  const objects = [shape, 'logo', { id: 'constructor', type: 'text', 'placeholder-layout': 'title', frame }];
  const overrides = {
    title: { 'placeholder-layout': 'title', frame: { x: 5 }, fill: '#26d' },
    camera: { position: { z: 3 }, 'focal-length': 50.12345678 },
    logo: null,
    chart: { type: 'chart' },
  };
  const { objects: scene, issues } = read({ objects, overrides });
  expect(issues).toEqual([]);
  // `logo` is in the order because the list places it; `title`, `camera` and `chart` are only
  // changed and have no place.
  expect(scene?.order).toEqual(['card', 'logo', 'constructor']);
  expect(scene?.entries.constructor).toMatchObject({ type: 'own', placeholder: 'title' });
  // Two values come back in their written form: the short colour gets six capital digits, and
  // 50.12345678 is rounded to six decimals.
  expect(sceneObjectsSource(scene!)).toEqual({
    objects,
    overrides: {
      ...overrides,
      title: { ...overrides.title, fill: '#2266DD' },
      camera: { position: { z: 3 }, 'focal-length': 50.123457 },
    },
  });
  // `toEqual` ignores the order of keys, so the sorting by id needs its own check. The sides of a
  // frame are compared as text below for the same reason.
  expect(Object.keys(sceneObjectsSource(scene!).overrides!)).toEqual(['camera', 'chart', 'logo', 'title']);
  const moved = read({ overrides: { title: { frame: { height: 4, y: 2, x: 1 } } } }).objects!;
  expect(JSON.stringify(sceneObjectsSource(moved).overrides)).toBe('{"title":{"frame":{"x":1,"y":2,"height":4}}}');
  // With no inherited id in the list, the order is left out, as the own entries already stand in
  // it.
  expect(read({ objects: [shape] }).objects).not.toHaveProperty('order');
});

// The fourth column tells how much was lost: a list of ids means the scene was read, without the
// records that were refused, and `undefined` means the scene as a whole was refused. So a second
// `card` that is an own object leaves an empty list, while the id `a` placed twice leaves nothing.
test.each<[string, object, unknown, string[] | undefined, ('master' | 'layout')?]>([
  ['a list that is none', { objects: {} }, [['file.objects-array', 'objects']], undefined],
  ['an id in capitals', { overrides: { Logo: null } }, [['file.object-id', 'overrides.Logo']], undefined],
  ['an id placed twice', { objects: ['a', 'a'] }, [['file.object-repeated', 'objects.a']], undefined],
  ['an own object that was placed', { objects: ['card', shape] }, [['file.object-repeated', 'objects.card']], []],
  [
    'an object both own and changed',
    { objects: [shape], overrides: { card: { fill: 'accent' } } },
    [['file.object-owned-and-overridden', 'objects.card']],
    ['card'],
  ],
  [
    'a width that is no number',
    { overrides: { a: { frame: { width: 'wide' } } } },
    [['format.must-be', 'overrides.a.frame.width']],
    ['a'],
  ],
  ['a record without a type', { objects: [{ id: 'a', fill: '#000' }] }, [['file.reasons', 'objects.a.type']], []],
  ['a camera', { objects: [{ id: 'camera', type: 'camera' }] }, [['file.own-camera', 'objects.camera.type']], []],
  ['a camera in a master', { objects: [{ id: 'camera', type: 'camera' }] }, [], ['camera'], 'master'],
  [
    'an inherited id in a master',
    { objects: ['a'] },
    [['file.uninherited-order-id', 'objects.0']],
    undefined,
    'master',
  ],
  [
    'an override that fills with an image',
    { overrides: { a: { type: 'image' } } },
    [['file.override-fill-type', 'overrides.a.type']],
    [],
  ],
  [
    'an override with a file and a type',
    { overrides: { a: { type: 'chart', file: 'media/a.png' } } },
    [['file.override-fill', 'overrides.a.type']],
    undefined,
  ],
  [
    'a change that no object takes',
    { overrides: { a: { opacity: 5, glow: 1, blur: 2 }, camera: { fill: '#000' } } },
    [
      ['format.unknown-key', 'overrides.a.glow'],
      ['format.must-be', 'overrides.a.opacity'],
      ['format.unknown-key', 'overrides.camera.fill'],
    ],
    ['a', 'camera'],
  ],
  [
    'placeholders of a layout',
    {
      objects: [
        { ...shape, placeholder: true },
        { id: 'a', type: 'text', frame, placeholder: true },
        { id: 'b', type: 'image', frame, file: { light: 'a.png' }, placeholder: true },
        { id: 'c', type: 'image', frame, file: 'a.png', placeholder: false },
        { id: 'd', type: 'image', frame, file: 'a.png', prompt: 'A cat' },
      ],
    },
    [
      ['file.placeholder-type', 'objects.card.placeholder'],
      ['file.placeholder-single-file', 'objects.b.file'],
      ['file.generation-in-theme', 'objects.d.prompt'],
    ],
    ['a', 'c'],
    'layout',
  ],
])('%s', (_, source, issues, ids, theme) => {
  const result = read(source, theme);
  expect(result.issues).toEqual(issues);
  expect(result.objects && Object.keys(result.objects.entries)).toEqual(ids);
});

test('an object that can not be read keeps its place and its id', () => {
  // Both records fail, yet only `card` stays in the order, since its type is a known one; `blob`
  // is not, so `b` is listed as unread alone.
  const { objects } = read({ objects: ['logo', { ...shape, fil: 1 }, { ...shape, id: 'b', type: 'blob' }] });
  expect(objects).toMatchObject({ order: ['logo', 'card'], unreadObjects: ['card', 'b'] });
});

test('a newer file may have objects and changes that we do not know', () => {
  const source = {
    objects: [shape, { id: 'b', type: 'hologram' }],
    overrides: { a: { glow: 1, blur: 2, frame: { x: 1, depth: 2 } }, c: { type: 'hologram' } },
  };
  // The same source would raise issues without the reading passed in here, which lets unknown keys
  // and types through and tells in `kept` that it did.
  const { value, kept } = readingNewerMinor((reading) => read(source, undefined, reading));
  expect([kept, value.issues, value.objects?.unreadObjects]).toEqual([true, [], ['b']]);
  expect(value.objects?.entries.a).toEqual({ type: 'override', properties: { blur: 2, frame: { x: 1 } } });
  // Leniency ends at a known key in another spelling: `fontSize` is still reported, though `glow`
  // above was not.
  const misspelt = readingNewerMinor((reading) => read({ overrides: { a: { fontSize: 1 } } }, undefined, reading));
  expect(misspelt.value.issues).toEqual([['file.spelled', 'overrides.a.fontSize']]);
});
