/*
 * Feeds object sources, spelled as files spell them, to `readObjectWithMedia` and checks both the
 * record that comes back and the issues gathered on the way. Tables of cases go through `read`,
 * which shortens each issue to a line of text that a row can state. The tables move from faults
 * that cost the whole object, to faults that cost one setting, to sources without fault, to
 * sources from a newer minor version. The last test calls the reader directly, because `read`
 * drops the file and the video that travel beside the record.
 */
import { expect, test } from 'vitest';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { Issue } from '../../issues/issue.ts';
import { readingNewerMinor, type FormatReading } from '../../values/format-reading.ts';
import { readObjectWithMedia } from './read-object.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const position = { x: 0, y: 0, z: 0 };
const text = { type: 'text', frame };
const icon = { type: 'icon', frame, icon: 'star' };
const light = { type: 'light', position, 'light-type': 'spot', intensity: 40 };
const model = { type: 'model', position, file: 'media/boat.glb' };

/**
 * Each call starts with an empty list of issues, so no case sees the issues of another. A result
 * of undefined for the object means that it was left out.
 */
function read(source: PlainRecord, id = 'card', reading?: FormatReading) {
  const issues: Issue[] = [];
  const object = readObjectWithMedia(
    id,
    { id, ...source },
    ['slides', 'intro', 'objects', id],
    issues,
    reading,
  )?.object;
  // An issue becomes its code, the code of its message and its place within the object. The path
  // given above has four keys, so `slice(4)` leaves what lies inside: `frame.height` for a place
  // that ends in `card`, `frame`, `height`. Parts that are empty drop out, which is why an issue
  // about the object itself ends after the message code.
  const problems = issues.map(({ code, authorMessage, at = [] }) => {
    return [code, authorMessage?.code, at.slice(4).join('.')].filter(Boolean).join(' ');
  });
  return { object, problems };
}

// Each row gives a source and the first issue it must cause. A required key that is there but
// undefined counts as missing, as the light without intensity shows.
test.each<[string, PlainRecord, string]>([
  ['no kind', { frame }, 'invalid-object-type file.object-type type'],
  ['the id of the camera', text, 'reserved-camera-id file.camera-id-taken'],
  ['a key that nothing has', { ...text, glow: 2 }, 'unknown-key format.unknown-key glow'],
  ['a key in the spelling of memory', { ...text, fontSize: 2 }, 'unknown-key file.spelled fontSize'],
  ['a key of other kinds', { ...text, icon: 'star' }, 'unknown-key file.object-key icon'],
  ['a key of other lights', { ...light, shape: 'disc' }, 'unknown-key file.light-key shape'],
  ['no place in space', { type: 'model', file: model.file }, 'missing-key file.3d-position position'],
  ['no file for a model', { type: 'model', position }, 'missing-key file.model-file-required file'],
  ['no light', { ...light, intensity: undefined }, 'missing-key file.light-intensity intensity'],
  ['a node of nothing', { ...model, 'parent-node': 'hand' }, 'missing-key file.parent-node-without-parent parent'],
  ['a parent that is none', { ...model, parent: 'A B' }, 'invalid-3d-parent file.3d-parent parent'],
  ['a bad place', { ...text, opacity: 2 }, 'invalid-value format.must-be opacity'],
  ['a bad setting of a chart', { type: 'chart', frame, digits: 'spin' }, 'invalid-value format.must-be digits'],
  ['an icon nobody knows', { ...icon, icon: 'no-such-icon' }, 'invalid-icon format.must-be icon'],
  [
    'a light without a good intensity',
    { ...light, intensity: -1, 'cone-angle': 0 },
    'invalid-value format.must-be intensity',
  ],
  [
    'a height that words set',
    { ...text, 'auto-size': 'height' },
    'invalid-frame file.frame-height-auto-size frame.height',
  ],
  ['the size of a table', { type: 'table', frame }, 'invalid-frame file.frame-height-table frame.height'],
  [
    'a line from nowhere',
    { type: 'line', start: { x: 0 }, end: position },
    'invalid-line-point format.missing-key start.y',
  ],
  [
    'a sound that is a picture',
    { type: 'audio', file: 'media/a.png', frame: { x: 0, y: 0 } },
    'invalid-file-path file.media-type file',
  ],
])('an object with %s is left out', (_, source, problem) => {
  // The row about the camera's id needs an object of another kind that bears this id; `text` under
  // the id `camera` is refused before its keys are looked at.
  const id = problem.startsWith('reserved-camera') ? 'camera' : 'card';
  const { object, problems } = read(source, id);
  expect(object).toBeUndefined();
  // Further issues may follow the first in most rows, so just the first is compared.
  expect(problems[0]).toBe(problem);
  // For a light whose intensity is missing or bad, that must be the one issue, even with a
  // `cone-angle` of 0 beside it.
  if (problem.includes('intensity')) expect(problems).toHaveLength(1);
});

test.each<[string, PlainRecord, string]>([
  ['text', { ...text, 'column-count': 0 }, 'invalid-value format.must-be column-count'],
  [
    'table',
    { type: 'table', frame: { x: 0, y: 0 }, 'column-widths': [0] },
    'invalid-table-lengths format.must-be column-widths.0',
  ],
  ['icon', { ...icon, color: 'Red' }, 'invalid-value format.must-be color'],
  ['video', { type: 'video', frame, 'media-trim': { start: 3, end: 2 } }, 'invalid-value file.trim-end media-trim.end'],
])('a bad setting costs a %s no more than itself', (type, source, problem) => {
  const { object, problems } = read(source);
  expect(problems).toEqual([problem]);
  // The setting must be gone, not replaced by a default, and what the kind needs must remain; an
  // icon keeps its `icon` as well. Both lists are sorted because the order of keys doesn't matter
  // here.
  expect(Object.keys(object!).sort()).toEqual(['frame', 'id', 'type', ...(type === 'icon' ? ['icon'] : [])].sort());
});

// Values that say nothing new vanish from the record, such as a `blur` of 0 or a `scale` of 1 by
// 1, while an `opacity` of 0 and `locked: false` stay. Some kinds gain values instead: a shape
// without a type becomes a rectangle, and a table takes its width from its columns, 100 + 200 =
// 300, with a height of 0.
test.each<[PlainRecord, PlainRecord]>([
  [
    { ...text, opacity: 0, locked: false, blur: 0, z: 0 },
    { frame, opacity: 0, locked: false },
  ],
  [
    { ...text, 'min-height': 0, scale: { x: 1, y: 1 }, tilt: { x: 0, y: 0 } },
    { frame, minHeight: 0 },
  ],
  [
    { ...text, fill: 'accent' },
    { frame, fill: { type: 'solid', color: 'accent' } },
  ],
  [
    { type: 'shape', frame },
    { frame, shapeType: 'rectangle' },
  ],
  [
    { type: 'chart', frame, 'series-colors': [] },
    { frame, chartType: 'column' },
  ],
  [{ type: 'floor' }, { position: { y: 0 } }],
  [
    { type: 'audio', file: 'media/a.mp3', frame: { x: 1, y: 2 }, volume: 0 },
    { iconPosition: { x: 1, y: 2 }, volume: 0 },
  ],
  [
    { type: 'table', frame: { x: 1, y: 2 }, 'column-widths': [100, 200] },
    { frame: { x: 1, y: 2, width: 300, height: 0 }, columnWidths: [100, 200] },
  ],
])('%o reads as %o', (source, fields) => {
  expect(read(source)).toEqual({ object: { id: 'card', type: source.type, ...fields }, problems: [] });
});

test.each<[string, PlainRecord, PlainRecord | undefined, string[]]>([
  ['a kind it added', { type: 'hologram', frame }, undefined, []],
  ['a misspelt key', { type: 'hologram', glowColor: 2 }, undefined, ['unknown-key format.unknown-key']],
  ['a key and a word it added', { ...text, glow: 2, align: 'start' }, text, []],
  ['a text that grows in another way', { type: 'text', frame: { x: 0, y: 0 }, 'auto-size': 'depth' }, undefined, []],
  ['another kind of shape', { type: 'shape', frame, 'shape-type': 'cloud' }, { frame, shapeType: 'rectangle' }, []],
  ['a setting no version can have', { ...text, align: 5 }, text, ['invalid-value format.must-be align']],
])('of a newer version: %s', (_, source, fields, problems) => {
  // The same `read` runs with a reading that lets unknown things from a newer minor version pass.
  // Without that reading, `hologram` would be refused as an invalid type.
  const { value, kept } = readingNewerMinor((reading) => read(source, 'card', reading));
  expect(value).toEqual({ object: fields && { id: 'card', type: source.type, ...fields }, problems });
  // In these rows something unknown was passed over exactly where no issue was told. A misspelt
  // key or a value of the wrong type is still an issue, however new the file.
  expect(kept).toBe(problems.length === 0);
});

test('what an object shows stands beside its record', () => {
  const video = {
    id: 'film',
    type: 'web-video',
    frame,
    url: 'https://youtu.be/abcdefghijk?t=90',
    poster: 'media/a.png',
  };
  // The short link comes back in its long form with the start time kept, and the poster goes with
  // the video. `toMatchObject` lets further keys pass.
  expect(readObjectWithMedia('film', video, [], [])).toMatchObject({
    object: { id: 'film', type: 'web-video', frame },
    webVideo: { provider: 'youtube', url: 'https://www.youtube.com/watch?v=abcdefghijk&t=90', poster: 'media/a.png' },
  });

  const file = { light: 'art/day.svg', dark: 'art/night.svg' }; // in a theme, one for each color scheme
  const picture = { id: 'logo', type: 'image', frame, file };
  // The final `true` says that the object stands in a theme. The file is handed back beside the
  // record, so the test looks for it there.
  expect(readObjectWithMedia('logo', picture, [], [], undefined, true)?.file).toEqual(file);
});
