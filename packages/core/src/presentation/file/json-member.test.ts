/*
 * Checks how `presentation.velc` is read into a record and written back. Most tests go through
 * `read`, which runs the stage to its end and shortens each issue to a code, the code of its
 * message and its place, and through `text`, which writes a record as JSON. Some compare whole
 * texts, where even the order of members counts, and others compare parsed values. The later ones
 * follow data from newer formats through a save, and check that the author's own layout survives.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { drained } from '../../base/resumable.ts';
import { filePlaces } from './json-places.ts';
import { retainPresentationFileSpelling } from './keep-json-spelling.ts';
import { readPresentationJsonStage, type JsonStageInput } from './read-json-member.ts';
import type { PresentationRecord } from './records.ts';
import { presentationJsonText, presentationJsonValue, writePresentationJson } from './write-json-member.ts';

const folder = new URL('../../../fixtures/first-presentation/', import.meta.url);
const sample = readFileSync(new URL('presentation.velc', folder), 'utf8');
const uuid = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';

/**
 * A string is passed on as it is, so that broken JSON can be tested too; anything else is turned
 * into JSON first. `options` come last and can replace the root or the text.
 */
function read(source: unknown, options: Partial<JsonStageInput> = {}) {
  const jsonText = typeof source === 'string' ? source : JSON.stringify(source);
  const stage = drained(readPresentationJsonStage({ root: '/talk', jsonText, ...options }));
  return { ...stage, problems: stage.issues.map(({ code, authorMessage, at }) => [code, authorMessage?.code, at]) };
}

const text = (record: PresentationRecord) => presentationJsonText(drained(writePresentationJson(record)));

const base = { velmora: '1.0', type: 'presentation', id: uuid, theme: 'basic' };
const slide = { layout: 'blank' };

test('the sample comes back byte for byte', () => {
  const { record, problems } = read(sample);
  expect(problems).toEqual([]);
  expect(record?.slides.map(({ id }) => id)).toEqual(['agenda', 'welcome']);
  expect(text(record!)).toBe(sample);
  expect(presentationJsonValue(record!)).toEqual(JSON.parse(sample));
});

/**
 * Its members stand in the order in which the writer puts them, because the test compares strings.
 * The slides are in the order of their ids by character, so `b-10` comes before `b-9`. The slide
 * and the object called `constructor` make sure that ids are not mixed up with what plain objects
 * inherit.
 */
const full = {
  velmora: '1.0',
  type: 'presentation',
  id: uuid,
  'save-id': uuid,
  theme: 'basic',
  transition: { type: 'push', duration: 1 },
  soundtrack: { files: ['media/a.mp3'], 'fade-in': 2 },
  'self-playing': { 'slide-delay': 3, 'click-delay': 1 },
  countdown: 600,
  'image-style': 'Ink',
  'background-image-style': 'Fog',
  swatches: ['#2266DD'],
  date: '2026-03-14',
  locale: 'sv-SE',
  slides: {
    'b-10': {
      layout: 'title',
      scheme: 'dark',
      background: { fill: 'accent', image: { file: 'media/a.png', opacity: 0.5 } },
      skipped: true,
      transition: { type: 'none' },
      overrides: { logo: null },
      objects: ['photo', { id: 'constructor', type: 'shape', frame: { x: 0, y: 0, width: 1, height: 1 } }],
    },
    'b-9': slide,
    constructor: slide,
  },
  comments: {
    c: {
      slide: 'gone',
      author: { name: 'Ada' },
      created: '2026-10-17T19:30:00.000Z',
      text: 'Hi',
      position: { x: 1, y: 2 },
      replies: { a: { author: { name: 'Bo' }, created: '2026-10-17T19:31:00.000Z', text: 'Ho' } },
    },
  },
};

test('every member comes back, slides in the order of their ids and comments last', () => {
  const { record, problems, stamps } = read(full);
  expect([problems, stamps]).toEqual([[], { saveId: uuid }]);
  // Turned round, the slides must still give the same text, which shows that the writer sorts them
  // and doesn't rely on the order in the record.
  const shown = { ...record!, slides: record!.slides.toReversed() };
  expect(text(shown)).toBe(text(record!));
  expect(JSON.stringify(JSON.parse(text(shown)))).toBe(JSON.stringify(full));
  // With the added space the string equals no remembered text, so `filePlaces` has to scan it. The
  // places known from writing must agree with the scanned ones.
  expect(filePlaces(text(shown))).toEqual(filePlaces(`${text(shown)} `)); // as if another program had written it
});

// Each row has a title, the file, the problems in their order, and whether a record comes out. A
// newer major version ends the reading at once, so the wrong `id` beside it isn't told. A wrong
// setting, on the other hand, is left out with a problem of its own, and the record stays.
test.each<[string, object, unknown[], boolean]>([
  [
    'a newer major version',
    { ...base, velmora: '2.0', id: 5 },
    [['newer-major-version', 'file.newer-format', ['velmora']]],
    false,
  ],
  [
    'a version that is a number',
    { ...base, velmora: 1, date: 'today', slides: {} },
    [
      ['invalid-format-version', 'file.format-version', ['velmora']],
      ['invalid-value', 'field.invalid-date', ['date']],
    ],
    false,
  ],
  ['no slides', base, [['missing-key', 'format.missing-key', ['slides']]], false],
  ['slides in a list', { ...base, slides: [] }, [['invalid-slides', 'file.slide-map', ['slides']]], false],
  [
    'half a character',
    { ...base, slides: { a: { ...slide, scheme: '\ud800' } } },
    [['invalid-value', 'format.must-be', ['slides', 'a', 'scheme']]],
    false,
  ],
  [
    'settings that are refused, one by one',
    { ...base, slides: {}, saveId: uuid, 'md-save-id': 'x', countdown: 0, swatches: 5, locale: 'tlh', transition: {} },
    [
      ['unknown-key', 'file.spelled', ['saveId']],
      ['invalid-uuid', 'file.uuid', ['md-save-id']],
      ['invalid-value', 'format.missing-key', ['transition', 'type']],
      ['invalid-value', 'format.must-be', ['countdown']],
      ['invalid-value', 'format.must-be', ['swatches']],
      ['unsupported-date-locale', 'field.unsupported-locale', ['locale']],
    ],
    true,
  ],
])('%s', (_, source, problems, hasRecord) => {
  const stage = read(source);
  // The order counts as well, and it isn't that of the source: in the last row `transition` stands
  // behind `locale` in the file but is told before `countdown`.
  expect(stage.problems).toEqual(problems);
  expect(stage.record !== undefined).toBe(hasRecord);
});

test('a slide that can not be told is left out, and the others stay', () => {
  // `a` to `d` and `Bad` each have a fault that costs the whole slide. In `e` the faults are in
  // members that a slide can do without, so it stays and loses just those.
  const slides = {
    Bad: slide,
    a: { ...slide, skipped: 'yes' },
    b: { ...slide, scheme: 5 },
    c: {},
    d: 5,
    e: { ...slide, skipped: false, background: 5, transition: 5, glow: 1 },
  };
  const { record, problems, listed } = read({ ...base, slides });
  expect(record?.slides).toEqual([{ id: 'e', layout: 'blank', skipped: false, objects: {}, text: {} }]);
  // `listed` has the refused slides too, so a slide that couldn't be read can be told from one
  // that isn't in the file.
  expect([...listed]).toEqual(Object.keys(slides));
  expect(problems).toEqual([
    ['invalid-slide-id', 'file.slide-id', ['slides', 'Bad']],
    ['invalid-value', 'file.boolean', ['slides', 'a', 'skipped']],
    ['invalid-scheme', 'file.scheme-name', ['slides', 'b', 'scheme']],
    ['missing-key', 'format.missing-key', ['slides', 'c', 'layout']],
    ['invalid-value', 'format.must-be', ['slides', 'd']],
    ['unknown-key', 'format.unknown-key', ['slides', 'e', 'glow']],
    ['invalid-value', 'file.background-record', ['slides', 'e', 'background']],
    ['invalid-value', 'format.must-be', ['slides', 'e', 'transition']],
  ]);
});

test('what is no JSON is told with its place', () => {
  // The value is missing where the brace stands, the sixth character of the second line.
  expect(read('{\n"a": }', { jsonPath: '/talk/Presentation.velc' }).issues).toMatchObject([
    {
      code: 'invalid-json',
      location: { line: 2, column: 6 },
      authorMessage: { values: { file: 'Presentation.velc' } },
    },
  ]);
  // The text breaks off within a slide. The issue names that slide, yet the whole presentation is
  // refused, since nothing after the break can be known.
  expect(read('{"slides": {"one": {"layout": "ti').issues).toMatchObject([
    { code: 'invalid-json', slideId: 'one', disposition: 'refuse-presentation' },
  ]);
  // `JSON.parse` would take this and keep the last value, so a repeated key has to be found in
  // another way.
  expect(read('{"a": 1, "a": 2}').issues).toMatchObject([{ code: 'invalid-json', subject: 'a' }]);
  expect(read('[]').problems).toEqual([['invalid-json-root', 'json.not-object', undefined]]);
});

test('slides that were read before are not read again', () => {
  const before = read(full).record!.slides;
  const known = (id: string) => before.find((each) => each.id === id);
  // `toBe` asks for the very same object: an equal one would mean that the slide was read again.
  // For a file of version 1.1 the known slide must not be used.
  expect(read(full, { known }).record!.slides[0]).toBe(before[0]);
  expect(read({ ...full, velmora: '1.1' }, { known }).record!.slides[0]).not.toBe(before[0]);
  const slides = { a: { ...slide, overrides: { b: { blur: 1.12345678 } } } };
  expect(read({ ...base, slides }).rounded).toBe(true);
});

test('a file of a newer minor format keeps what we do not know when another slide changes', () => {
  // What this version doesn't know comes in several forms: an object of an unknown type, an
  // unknown property of a known object, and unknown keys of the file, its transition, its slides
  // and a comment.
  const hologram = { id: 'h', type: 'hologram', depth: 5 };
  const card = { id: 'card', type: 'shape', frame: { x: 0, y: 0, width: 1, height: 1 }, glint: 2 };
  const source = {
    ...base,
    velmora: '1.1',
    mood: 'calm',
    transition: { type: 'push', duration: 1, easing: 7 },
    slides: { a: { ...slide, glow: 1, objects: [hologram, card] }, b: { ...slide, glow: 1 }, c: { ...slide, glow: 1 } },
    comments: { ...full.comments, d: 5, e: { ...full.comments.c, votes: 3 } },
  };
  const { record, newerMinor, problems } = read(source);
  expect([newerMinor?.kept, problems]).toEqual([true, [['invalid-value', 'format.must-be', ['comments', 'd']]]]);
  // A save needs both sides: the file as it stood, and what this version made of it. What differs
  // between them is what was not understood and has to be carried over.
  const unread = { source: newerMinor!.source, read: presentationJsonValue(record!) };
  const [a, b] = record!.slides;
  // Three changes at once: a new setting, a new scheme for `a`, and no slide `c`. So `c` must go
  // along with its unknown `glow`, while `a` and `b` keep theirs, and even the refused comment `d`
  // stays.
  const changed = { ...record!, countdown: 60, slides: [{ ...a!, scheme: 'dark' }, b!], unread };
  const { a: first, b: second } = source.slides;
  expect(JSON.parse(text(changed))).toEqual({
    ...source,
    countdown: 60,
    slides: { a: { ...first, scheme: 'dark' }, b: second },
  });
});

test('what somebody with a newer version wrote into the shared presentation is saved, though nobody here can read it', () => {
  const card = { id: 'card', type: 'shape', frame: { x: 0, y: 0, width: 1, height: 1 } };
  const [fog, mist] = ['fog', 'mist'].map((id) => ({ id, type: 'weather', wind: 3 }));
  const { record } = read({ ...base, slides: { a: { ...slide, objects: ['logo', card] }, b: slide } });
  const [a, b] = record!.slides;
  const objects = { ...a!.objects, card: { ...a!.objects.card!, unreadable: { fill: { type: 'plasma' } } } };
  // `unreadableObjects` gives the order around what can't be read. The pair of `card` has no value
  // and just marks its place, so that `fog` comes before it and `mist` after it.
  const shared = {
    ...record!,
    unreadable: { selfPlaying: 'backwards', footer: 7 },
    slides: [
      {
        ...a!,
        objects,
        unreadableObjects: [
          ['fog', fog],
          ['card', undefined],
          ['mist', mist],
        ],
      },
      { ...b!, unreadable: { layout: 7, transition: { type: 'warp' } }, unreadableObjects: [['mist', mist]] },
    ],
  } as PresentationRecord;
  expect(text(shared)).toBe(text(record!)); // in a format that everybody knows it is a mistake
  // In a newer minor format the unreadable values are written, each in its place: `fill` goes back
  // into `card`, and `warp` into slide `b`. The `footer` and the `layout` of 7 are not, and `b`
  // keeps the layout that was read.
  expect(JSON.parse(text({ ...shared, format: '1.9' }))).toEqual({
    ...base,
    velmora: '1.9',
    'self-playing': 'backwards',
    slides: {
      a: { ...slide, objects: [fog, 'logo', { ...card, fill: { type: 'plasma' } }, mist] },
      b: { ...slide, transition: { type: 'warp' }, objects: [mist] },
    },
  });
});

test("a save keeps the author's layout but for what changed", () => {
  const disk = JSON.stringify(JSON.parse(sample), null, 4);
  const { record } = read(disk);
  const slides = record!.slides.map((each) => (each.id === 'welcome' ? { ...each, scheme: 'dark' } : each));
  // The keeper gets three texts: the file on disk, the record as written before the change, and as
  // written after it. The last two differ in one member, and only that may change in the first.
  const saved = retainPresentationFileSpelling(disk, text(record!), text({ ...record!, slides }));
  const layout = '"welcome": {\n            "layout": "blank",';
  expect(saved.text).toBe(disk.replace(layout, `${layout}\n            "scheme": "dark",`));
  // `kept` names the slides whose text was left alone, so the changed `welcome` isn't among them.
  expect([...saved.kept!]).toEqual(['agenda']);
});
