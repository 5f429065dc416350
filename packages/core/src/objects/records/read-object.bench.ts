/*
 * Measures reading objects, writing them back and checking changes, at two sizes each. `sourcesOf`
 * makes the plain records, and `readAll` turns them into objects, both as the work of the first
 * benchmark and as the preparation of the second. In each benchmark `prepare` builds the input
 * once and returns a function that does just the named work, so setup belongs outside that
 * function.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { Issue } from '../../issues/issue.ts';
import { fitsFormat } from '../../values/read-value.ts';
import type { ObjectSourceKey } from '../catalogue/object-properties.ts';
import { readObjectWithMedia } from './read-object.ts';
import { overrideKeyFormat } from './record-formats.ts';
import { objectSourceEntries } from './write-object.ts';

const stops = [{ color: 'accent' }, { color: '#E85D3F', position: 0.5 }, { color: '#FFFFFF' }];
const look = { opacity: 0.9, rotation: 12.5, 'anchor-point': { x: 0.5, y: 0 }, stroke: 'accent', 'stroke-weight': 2 };
const type = { 'text-style': 'title', 'font-size': 24, 'font-weight': 600, align: 'center', 'line-height': 1.1 };

/** Objects as a busy slide has them: 16,000 take 9 MB of a laid-out file. */
function objectSource(index: number): PlainRecord {
  const frame = { x: index, y: 120.5, width: 640, height: 360 };
  const common = { name: `Object number ${index}`, alt: 'What the object shows, for people who can’t see it', ...look };
  const kinds: readonly PlainRecord[] = [
    {
      type: 'text',
      ...common,
      ...type,
      frame,
      fill: 'none',
      'drop-shadow': { size: 1 },
      enter: { 'based-on': 'word' },
    },
    { type: 'shape', ...common, ...type, frame, fill: { type: 'linear', angle: 90, stops }, 'corner-radius': 8 },
    { type: 'image', ...common, frame, file: 'media/boat.jpg', crop: { scale: 2, 'focal-point': { x: 0.3, y: 0.4 } } },
    { type: 'line', start: { x: index, y: 5 }, end: { object: 'object-1', side: 'auto' }, stroke: 'text', bend: 0.3 },
  ];
  // The index picks the kind in turn: object 5 is a shape, since 5 % 4 is 1, and every fourth
  // object is a line.
  return { id: `object-${index}`, ...kinds[index % kinds.length] };
}

function readAll(sources: readonly PlainRecord[]) {
  const issues: Issue[] = [];
  const objects = sources.flatMap((source) => {
    const id = String(source.id);
    // An object that can't be read adds nothing to the list, and its issues are collected instead
    // of thrown.
    return readObjectWithMedia(id, source, ['slides', 'intro', 'objects', id], issues) ?? [];
  });
  // Stops at the first issue, so that a sample that no longer fits the formats can't pass as a
  // faster run over fewer objects.
  if (issues.length > 0) throw new Error(issues[0]?.message);
  return objects;
}

function sourcesOf(size: number): readonly PlainRecord[] {
  // The trip through JSON gives each object its own nested records, as parsing a file does.
  // Without it they would share `stops` and the anchor point.
  return JSON.parse(JSON.stringify(Array.from({ length: size }, (_, index) => objectSource(index))));
}

const CHANGES: readonly (readonly [ObjectSourceKey, unknown])[] = [
  ['frame', { x: 20, width: 300 }],
  ['color', '#E85D3F'],
  ['font-size', 32],
  ['opacity', 0.5],
  ['fill', { type: 'linear', angle: 90, stops }],
];

export const benchmarks = [
  {
    name: 'Objects: read from a file',
    sizes: [4000, 16_000],
    unit: 'objects',
    prepare(size: number) {
      const sources = sourcesOf(size);
      return () => readAll(sources);
    },
  },
  {
    name: 'Objects: written back',
    sizes: [4000, 16_000],
    unit: 'objects',
    prepare(size: number) {
      // Reading happens here, ahead of the returned function, so that only writing is repeated
      // there.
      const objects = readAll(sourcesOf(size));
      return () => objects.map(({ object, ...companions }) => objectSourceEntries(object, companions));
    },
  },
  {
    name: 'Objects: changes of inherited objects, of any kind',
    sizes: [500, 2000],
    unit: 'changes',
    prepare(size: number) {
      const changes = Array.from({ length: size }, (_, index) => CHANGES[index % CHANGES.length]!);
      // The format is looked up for each change, so that lookup is part of the work. With five
      // kinds of change, 500 changes hold 100 of each.
      return () => changes.map(([key, value]) => fitsFormat(overrideKeyFormat(key), value));
    },
  },
];
