/*
 * Tests saving with random files and random edits, where single examples would miss combinations.
 * Generated slides mix what can be read with marked pieces that can't. The first property saves
 * once, then checks that the file says what the record says and that no marker got lost. The
 * second sends a series of edits through one `JsonKeeper` and compares each save with a single
 * merge made from the original file.
 */
import { array, assert, boolean, constantFrom, property, record, shuffledSubarray, subarray, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { namedRecord } from '../../base/data/plain-data.ts';
import { drained } from '../../base/resumable.ts';
import { filePlaces } from './json-places.ts';
import { JsonKeeper, refusedPlaces, retainPresentationFileSpelling } from './keep-json-spelling.ts';
import { readPresentationJsonStage } from './read-json-member.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';
import { presentationJsonValue, writePresentationJson, writtenJson } from './write-json-member.ts';

const read = (jsonText: string) => drained(readPresentationJsonStage({ root: '/talk', jsonText }));
const json = (presentation: PresentationRecord) => writtenJson(drained(writePresentationJson(presentation)));
const written = (presentation: PresentationRecord) => json(presentation).text;

const frame = { height: 10.0000001, x: 0, y: 0, width: 10 };
/**
 * The `LOST-` markers sit in unknown keys and types, here and in the steps and backgrounds. No
 * record holds them, so they reach the saved file only if the merge carries them over. Keys stand
 * in mixed order, to differ from what the writer puts out.
 */
const OBJECTS = [
  'logo',
  { id: 'card', rotation: 0, type: 'shape', fill: '#26d', frame, opacity: 1 },
  { id: 'title', type: 'text', frame, 'column-count': 'many' },
  { id: 'odd', type: 'shape', frame, lost: 'LOST-2' },
  { id: 'star', type: 'shape', 'shape-type': 'star', frame, 'point-count': 5 },
  { id: 'odd-2', type: 'LOST-3', frame },
];
const keyframes = { k: { value: 1, time: 0 }, l: { time: 1.5, begin: 1, value: 0.5 } };
const STEPS = [
  { 'min-duration': 0, id: 'one', curves: { 'card.opacity': { keyframes } } },
  { id: 'two', lost: 'LOST-4' },
  { effects: { card: { type: 'exit', effect: 'fade' } }, id: 'three' },
];
const slide = record({
  scheme: constantFrom(undefined, 'dark'),
  layout: constantFrom('blank'),
  skipped: constantFrom(undefined, false, true),
  objects: shuffledSubarray(OBJECTS),
  steps: subarray(STEPS),
  background: constantFrom(undefined, { fill: '#FFF' }, { fill: 'accent', lost: 'LOST-5' }),
});
const file = record({ a: slide, b: slide }).map((slides) =>
  JSON.stringify(
    { id: '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10', velmora: '1.0', slides, type: 'presentation', theme: 'basic' },
    undefined,
    3,
  ),
);

type Edit = (slide: SlideRecord) => SlideRecord;
/**
 * Edits are chained in any order and may meet a slide without steps or objects, so each has to
 * cope with that: spreading an undefined `steps` adds nothing.
 */
const EDITS: readonly Edit[] = [
  (each) => ({ ...each, scheme: 'light' }),
  (each) => ({ ...each, layout: 'title' }),
  ({ steps: _steps, ...each }) => each,
  (each) => ({ ...each, ...(each.steps && { steps: each.steps.toReversed() }) }),
  (each) => withObjects(each, Object.entries(each.objects).toReversed()),
  (each) => withObjects(each, Object.entries(each.objects).slice(1)),
  (each) => withObjects(each, []),
  (each) => {
    const added = { id: 'new', type: 'shape', shapeType: 'ellipse', frame } as const;
    return withObjects(each, [...Object.entries(each.objects), ['new', { type: 'own', object: added }]]);
  },
  (each) =>
    withObjects(
      each,
      Object.entries(each.objects).map(([id, entry]) => [
        id,
        entry.type === 'own' && entry.object.type === 'shape'
          ? { ...entry, object: { ...entry.object, shapeType: 'ellipse', fill: { type: 'none' } } }
          : entry,
      ]),
    ),
];

function withObjects(each: SlideRecord, entries: [string, SlideRecord['objects'][string]][]): SlideRecord {
  // The order of the entries becomes the order of the objects, which the edits that turn or cut
  // the list rely on.
  return { ...each, objects: namedRecord(entries) };
}

/**
 * Each marker counts once, and sorted, so a piece may move within the file but not vanish.
 */
const lost = (text: string) => [...new Set(text.match(/LOST-\d/g))].sort();

test('a save reads back as what was saved, and loses nothing that could not be read', () => {
  assert(
    property(file, array(constantFrom(...EDITS), { maxLength: 3 }), boolean(), (disk, edits, inBoth) => {
      const stage = read(disk);
      const before = stage.record!;
      // With `inBoth` unset, the second slide stays the same object, which tests a save where one
      // slide changes and its neighbour doesn't.
      const slides = before.slides.map((each, index) =>
        inBoth || index === 0 ? edits.reduce((edited, edit) => edit(edited), each) : each,
      );
      const next = written({ ...before, slides });
      const saved = retainPresentationFileSpelling(disk, written(before), next, refusedPlaces(stage.issues));
      expect(saved.refused).toBeUndefined();
      expect(said(saved.text)).toEqual(said(next));
      expect(lost(saved.text)).toEqual(lost(disk));
    }),
    { numRuns: 200 },
  );
});

test('one save after the other gives the same file as a single one', () => {
  const edit = tuple(
    constantFrom('a', 'b'),
    constantFrom<Edit>(...EDITS, (each) => ({ ...each, skipped: true })),
  );
  assert(
    property(file, array(edit, { maxLength: 6 }), constantFrom('theirs', 'ours', 'lines'), (given, edits, spelling) => {
      const { record: before, issues } = read(given);
      // The same start in three spellings: as generated, as the writer puts it, and with Windows
      // line ends.
      const disk = { theirs: given, ours: written(before!), lines: given.replaceAll('\n', '\r\n') }[spelling];
      // The writer's own text has none of the refused pieces, so the places from the generated
      // file would point to nothing in it.
      const refused = spelling === 'ours' ? [] : refusedPlaces(issues);
      const keeper = new JsonKeeper(disk, written(before!), refused);
      let now = before!;
      for (const [id, change] of edits) {
        now = { ...now, slides: now.slides.map((each) => (each.id === id ? change(each) : each)) };
        // This merge starts from the first file and record every time, while the keeper goes on
        // from its last save. If the keeper let an error build up, the two would part after a few
        // edits.
        const once = retainPresentationFileSpelling(disk, written(before!), written(now), refused);
        const saved = keeper.save(json(now)).text;
        // The keeper's text comes in pieces, which must add up to the same file.
        expect(saved.pieces.join('')).toBe(once.text);
        expect(filePlaces(String(saved))).toEqual(filePlaces(`${once.text} `)); // as if it were another program's
      }
    }),
    { numRuns: 200 },
  );
});

/** What a file says to us. The objects that can't be read have places in the order, but perhaps not the same. */
function said(text: string): unknown {
  const value = presentationJsonValue(read(text).record!) as { slides: Record<string, { objects?: unknown[] }> };
  // Slides become a list of pairs, so that their order is compared too. An object that can't be
  // read shows up here as its bare id, `odd` or `odd-2`, and is filtered out; a missing list
  // counts as an empty one.
  const slides = Object.entries(value.slides).map(([id, { objects = [], ...each }]) => [
    id,
    { ...each, objects: objects.filter((item) => !String(item).startsWith('odd')) },
  ]);
  return { ...value, slides };
}
