/*
 * Builds shared documents from presentation files and checks that reading them gives the same
 * files and records again. The path is the same throughout: a pair of files is read into a record,
 * built into a new document, read from there and, where files are compared, written as a pair. The
 * later tests change the built document directly, to see that unknown values survive and that only
 * changed slides are read anew.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { writePresentationPair, type PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { expect, test } from 'vitest';
import { buildSharedDocument } from './build.ts';
import { encodeDocument, newSharedDocument } from './crdt.ts';
import { elementRegistry } from './element-registry.ts';
import { writeSequenceValues } from './entity-values.ts';
import { sharedDocumentHandles, stepsOf } from './layout.ts';
import { planNavigation } from './navigation.ts';
import { readSharedPresentation } from './read-presentation.ts';

const root = new URL('../../../../../', import.meta.url);
const examples = new URL('packages/app/bundled/examples/', root);
/**
 * Folders without a `slides.md` are left out. The fixture stands first because the last test takes
 * `decks[0]` and needs a deck of two slides with a text on the second.
 */
const decks = [
  new URL('packages/core/fixtures/first-presentation/', root),
  ...readdirSync(examples).map((name) => new URL(`${name}/`, examples)),
].filter((folder) => existsSync(new URL('slides.md', folder)));

function pairIn(folder: URL): PresentationPair {
  const text = (name: string) => readFileSync(new URL(name, folder), 'utf8');
  return { jsonText: text('presentation.velc'), markdownText: text('slides.md') };
}

const frame = { x: 10, y: 20, width: 300, height: 200 };
const author = { name: 'Ada', id: 'local:6f9619ff-8b86-4d11-b42d-00c04fc964ff' };
/**
 * Serves both as the remark and as the reply to it, and has a line break in its text.
 */
const message = { author, created: '2026-01-02T03:04:05.678Z', text: 'Two\nlines' };

/** Something of everything that a slide can hold. */
const busy = {
  velmora: '1.0',
  type: 'presentation',
  id: '6f9619ff-8b86-4d11-b42d-00c04fc964ff',
  theme: 'basic',
  soundtrack: { files: ['media/a.mp3'], loop: true },
  'self-playing': { 'slide-delay': 3 },
  swatches: ['#FF0000'],
  slides: {
    constructor: {
      layout: 'title',
      scheme: 'dark',
      background: { fill: '#112233', image: { file: 'media/back.png' } },
      skipped: true,
      transition: { type: 'push', duration: 1, direction: 'up' },
      overrides: {
        logo: null,
        photo: { file: 'media/photo.png', frame: { x: 5 }, 'drop-shadow': null },
        title: { 'placeholder-layout': 'title', align: 'right', 'text-style': 'title' },
      },
      objects: [
        { id: 'group', type: 'group' },
        { id: 'card', type: 'shape', parent: 'group', frame, rotation: 30, fill: '#445566' },
        'photo',
        { id: 'constructor', type: 'text', 'placeholder-layout': 'title', frame, align: 'center' },
        { id: 'clip', type: 'web-video', url: 'https://www.youtube.com/watch?v=dQw4w9WgXcQ', frame },
        { id: 'joint', type: 'line', start: { object: 'card', side: 'top' }, end: { x: 1, y: 2 } },
        { id: 'numbers', type: 'table', frame: { x: 0, y: 0 }, 'column-widths': [100, 200] },
      ],
      initial: { 'card.opacity': 0, 'photo.visible': false },
      steps: [
        {
          id: 'first',
          name: 'First',
          'min-duration': 1,
          loop: 'repeat',
          'loop-start': 0.5,
          curves: {
            'card.opacity': {
              keyframes: { k1: { time: 0, value: 0 }, k2: { time: 1, value: 1, interpolation: 'ease-in' } },
              loop: 'repeat',
              'loop-keyframe': 'k1',
            },
          },
          cues: { c1: { time: 0.5, type: 'paragraph', object: 'constructor', paragraph: 'p1' } },
          effects: { photo: { type: 'enter', effect: 'fade', duration: 1 } },
        },
        { id: 'second', start: 'after-previous' },
      ],
    },
  },
  comments: {
    remark: { slide: 'constructor', ...message, position: { x: 1, y: 2 }, replies: { answer: message } },
  },
};
/**
 * The id is taken from `busy`, so both files name the same presentation. The slide and one of its
 * texts are called `constructor`, a name that plain objects inherit: a lookup that doesn't ask for
 * own keys would find a function there instead of nothing.
 */
const busyWords = `---
velmora: '1.0'
id: ${busy.id}
footer: Foot
other: kept
---

<!-- section: start -->
# Start

<!-- slide: constructor -->

<!-- text: constructor -->
Some **bold** words

- and a list

<!-- text: numbers -->
| a | b |
| --- | --- |
| 1 | 2 |

<!-- notes -->
Speak *slowly*
`;

function built(pair: PresentationPair) {
  const handles = sharedDocumentHandles(newSharedDocument());
  const own = handles.doc.clientID;
  drained(buildSharedDocument(handles, readCompositePresentation({ root: '/deck', ...pair })));
  // The build writes under the fixed writer and has to give the document its own id back.
  // Otherwise later edits would count as part of the build, and two people's changes would share
  // one writer.
  expect(handles.doc.clientID).toBe(own);
  return handles;
}

// The path of a folder ends with a slash, so its last part is empty and the name is the one before
// that.
test.each(decks.map((folder) => [folder.pathname.split('/').at(-2), folder]))(
  'the files of %s come back from the document byte for byte',
  (_, folder) => {
    const pair = pairIn(folder as URL);
    const handles = built(pair);
    expect(writePresentationPair(readSharedPresentation(handles))).toEqual(pair);
    // A second build from the same pair has to give the same bytes, not just the same content.
    // People who open the same files separately can only edit together if their items have the
    // same ids.
    expect(encodeDocument(built(pair).doc)).toEqual(encodeDocument(handles.doc));
  },
);

test('everything that a slide can hold comes back', () => {
  const pair = { jsonText: JSON.stringify(busy), markdownText: busyWords };
  const { record, issues } = readCompositePresentation({ root: '/deck', ...pair });
  // Only errors are ruled out; the reading may still report milder issues.
  expect(issues.filter(({ severity }) => severity === 'error')).toEqual([]);
  const read = readSharedPresentation(built(pair));
  // The files are compared first, then the records. `toEqual` takes a key that is undefined for
  // one that is missing, so the second check doesn't tell these apart.
  expect(writePresentationPair(read)).toEqual(writePresentationPair(record!));
  expect(read).toEqual(record);
});

test('what a colleague with a newer version writes goes into the file beside all the rest', () => {
  const pair = { jsonText: JSON.stringify({ ...busy, velmora: '1.9' }), markdownText: busyWords };
  const handles = built(pair);
  // Reads the document anew on each call, so the first call gives the state before the changes and
  // the later one the state after them.
  const written = () => JSON.parse(writePresentationPair(readSharedPresentation(handles)).jsonText) as typeof busy;
  const { comments, slides, ...settings } = written();
  const slide = handles.slides.get('constructor')!;
  const effect = { type: 'exit', effect: 'evaporate', duration: 1 };
  const mood = 'calm';
  writeSequenceValues(handles.settings, [['mood', mood]]);
  // A starting value is kept under one flat key and wrapped in an object. In the file it stands as
  // the plain number 3 under `photo.glow`, beside the starting values that were there.
  writeSequenceValues(slide, [
    ['mood', mood],
    ['initial:photo.glow', { value: 3 }],
  ]);
  // The second step had no effects, so this key alone has to bring `effects` into the file.
  writeSequenceValues(stepsOf(slide)!.get('second')!, [['effect:photo', effect]]);
  writeSequenceValues(handles.comments.get('remark')!, [['mood', mood]]);
  const { initial, steps, ...drawn } = slides.constructor;
  expect(written()).toEqual({
    ...settings,
    mood,
    slides: {
      constructor: {
        ...drawn,
        mood,
        initial: { ...initial, 'photo.glow': 3 },
        steps: [steps[0], { ...steps[1], effects: { photo: effect } }],
      },
    },
    comments: { remark: { ...comments.remark, mood } },
  });
  // The unknown key must not make the remark unreadable as a comment.
  expect(readSharedPresentation(handles).comments).toHaveLength(1);
});

test('a slide that did not change is read once', () => {
  const handles = built(pairIn(decks[0]!));
  const before = readSharedPresentation(handles);
  const [first, second] = before.slides;
  const registry = elementRegistry(handles.doc, second!.id);
  const [, block] = registry.text.entries()[0]!;
  // Typing into one text of the second slide leaves the first slide's types untouched.
  registry.words(block).insert(1, 'New ');
  const after = readSharedPresentation(handles);
  // Compared by identity: the first slide has to be the very object of the earlier reading, the
  // second a new one.
  expect([after.slides[0] === first, after.slides[1] === second]).toEqual([true, false]);
  expect(after.slides[1]!.text).not.toEqual(second!.text);
  planNavigation(handles, { sections: after.sections, slides: after.slides.toReversed() }).apply();
  expect(readSharedPresentation(handles).slides).toEqual(after.slides.toReversed());
  // This plan has no sections and names the slides by id alone, so both end up without a section.
  planNavigation(handles, { slides: after.slides.map(({ id }) => ({ id })) }).apply();
  expect(readSharedPresentation(handles).slides.map(({ section }) => section)).toEqual([undefined, undefined]);
});
