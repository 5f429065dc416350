/*
 * Checks how a changed document is merged into the author's own spelling of it. The merge gets the
 * file on disk, the text that was read from it and the text to save, both as the writer would put
 * them. What differs between the last two is changed in the first, and the rest keeps its spaces,
 * order and spelling. The tests go from single changes to pieces that were refused, then to other
 * kinds of documents, merges that fail, and saves in a row.
 */
import { expect, test } from 'vitest';
import { refusedPlaces, retainJsonSpelling, retainPresentationFileSpelling } from './keep-json-spelling.ts';

/** As we would write it: this layout differs from that of all files here. */
const written = (value: unknown) => `${JSON.stringify(value, null, 1)}\n`;

/**
 * Uneven on purpose: odd spaces, slides out of order, a colour in short form, `1.0` for a number,
 * and `wind` and `glow`, which the reader doesn't know.
 */
const disk = `{
    "id" : "x",  "save-id": "1",
    "wind": 5,
    "swatches": ["#26d"],
    "slides": {
        "b": {"scheme" : "dark", "objects": [], "layout": "blank",  "glow": 1},
        "a": { "layout": "blank", "skipped": false,
               "objects": [{"type":"text", "id":"t", "x":1.0}, {"id":"s","type":"shape"}] }
    }
}
`;
const t = { id: 't', type: 'text', x: 1 };
const s = { id: 's', type: 'shape' };
/**
 * What reading `disk` leaves: the colour in its long form, slides sorted, and no `wind`, `glow`,
 * empty `objects` or `skipped: false`. None of these differences may count as a change by the
 * author.
 */
const read = {
  id: 'x',
  'save-id': '1',
  swatches: ['#2266DD'],
  slides: { a: { layout: 'blank', objects: [t, s] }, b: { layout: 'blank', scheme: 'dark' } },
};

// Each pair is a piece of `disk` and what takes its place. When a slide changes, what the reader
// didn't take from it goes as well, such as `glow` and the empty `objects`, while an untouched
// slide keeps all of it.
test.each<[string, object, [string, string][]]>([
  ['nothing', {}, []],
  ['a setting', { swatches: ['red'] }, [['["#26d"]', '[\n  "red"\n ]']]],
  ['a setting that goes', { swatches: undefined }, [['    "swatches": ["#26d"],\n', '']]],
  ['a new setting', { 'save-id': '1', date: 'd', swatches: read.swatches, slides: read.slides }, []],
  [
    "a slide's member",
    { slides: { a: read.slides.a, b: { layout: 'blank', scheme: 'light' } } },
    [
      ['"dark"', '"light"'],
      [', "objects": [], ', ','],
      [',  "glow": 1', ''],
    ],
  ],
  [
    "an object's property",
    { slides: { a: { layout: 'blank', objects: [t, { ...s, x: 2 }] }, b: read.slides.b } },
    [
      [' "skipped": false,\n              ', ''],
      ['"type":"shape"}', '"type":"shape","x": 2}'],
    ],
  ],
])('saving %s changes only that', (_, change, replacements) => {
  // `replace` with a string changes the first match alone, so each piece must be the first of its
  // kind in the text.
  const expected = replacements.reduce((text, [from, to]) => text.replace(from, to), disk);
  const next = { ...read, ...change };
  const { text, refused } = retainPresentationFileSpelling(disk, written(read), written(next));
  expect(refused).toBeUndefined();
  // For a new setting the values are compared and not the text, which leaves open where it is put.
  if ('date' in change) expect(JSON.parse(text)).toEqual({ ...(JSON.parse(disk) as object), date: 'd' });
  else expect(text).toBe(expected);
});

test('a slide in another layout is written anew', () => {
  // With another layout nothing of the old spelling is kept: the slide comes out in the writer's
  // own indentation, without its `glow`.
  const next = { ...read, slides: { ...read.slides, b: { layout: 'title', scheme: 'dark' } } };
  const { text, kept } = retainPresentationFileSpelling(disk, written(read), written(next));
  expect(text).toContain('"b": {\n   "layout": "title",\n   "scheme": "dark"\n  }');
  expect([...kept!]).toEqual(['a']);
});

// What was refused

const broken = {
  slides: {
    a: {
      layout: 'blank',
      background: { fill: 7 },
      glow: 1,
      objects: [{ id: 'bad', type: 'text', fil: 1 }, { ...t, columns: 99 }, { id: 'bad-2', type: 'x' }, 'logo', s],
      steps: [{ id: 'one' }, { id: 'one', n: 2 }, { name: 'no id' }, { id: 'two' }],
    },
    c: { scheme: 5 },
  },
  comments: { first: { text: 5 } },
};
/**
 * Objects are named by their id, but steps by their index, since two of them share the id `one`
 * and another has none.
 */
const refused = [
  ['slides', 'a', 'background', 'fill'],
  ['slides', 'a', 'objects', 'bad', 'fil'],
  ['slides', 'a', 'objects', 't', 'columns'],
  ['slides', 'a', 'objects', 'bad-2', 'type'],
  ['slides', 'a', 'steps', 1, 'id'],
];
/**
 * What the reader makes of `broken`. `bad` is left as a mere name that keeps its place, `bad-2` is
 * gone, `t` has lost its `columns`, and two steps stay of four. Slide `c` and the comment are
 * missing altogether.
 */
const readable = {
  slides: { a: { layout: 'blank', objects: ['bad', t, 'logo', s], steps: [{ id: 'one' }, { id: 'two' }] } },
};
const brokenSlide = broken.slides.a;

// The expected slide is the broken one with these members replaced. `bad-2` and the step without
// an id come back even when all is deleted, because the record never showed them and so nobody can
// have deleted them. `t` goes with its refused `columns`, as it could be seen.
test.each<[string, object, object]>([
  ['a member changes', { scheme: 'dark' }, { scheme: 'dark' }],
  ['the layout changes', { layout: 'title' }, { layout: 'title' }],
  [
    'objects and steps are deleted',
    { objects: ['bad', 'logo'], steps: [{ id: 'two' }] },
    { objects: [brokenSlide.objects[0], brokenSlide.objects[2], 'logo'], steps: [{ name: 'no id' }, { id: 'two' }] },
  ],
  [
    'all is deleted',
    { objects: undefined, steps: undefined },
    { objects: [brokenSlide.objects[0], brokenSlide.objects[2]], steps: [{ name: 'no id' }] },
  ],
  [
    'objects move',
    { objects: [s, 'bad', 'logo', { ...t, x: 2 }] },
    {
      objects: [s, brokenSlide.objects[0], 'logo', { ...t, x: 2, columns: 99 }, brokenSlide.objects[2]],
    },
  ],
])('what could not be read stays when %s', (_, change, expected) => {
  const next = { slides: { a: { ...readable.slides.a, ...change } }, comments: { second: { text: 'new' } } };
  const { text } = retainPresentationFileSpelling(written(broken).trim(), written(readable), written(next), refused);
  // `glow` isn't among the refused places, so a change of the slide drops it, unlike the `fill` of
  // the background.
  const { glow: _glow, ...slide } = brokenSlide;
  expect(JSON.parse(text)).toEqual({
    slides: { a: { ...slide, ...expected }, c: broken.slides.c },
    comments: { ...broken.comments, ...next.comments },
  });
});

test('the last comment that could be read goes without the others', () => {
  // The reader saw just `second`, so the saved text has no `comments` at all. That must not take
  // `first` along.
  const comments = { first: { text: 5 }, second: { text: 'a' } };
  const base = written({ comments: { second: comments.second }, slides: {} });
  const { text } = retainPresentationFileSpelling(
    `${written({ comments, slides: {} })} `,
    base,
    written({ slides: {} }),
  );
  expect(JSON.parse(text)).toEqual({ comments: { first: { text: 5 } }, slides: {} });
});

test('places of errors count, but those of keys that a slide never has', () => {
  // The four issues differ in one point each. Only the unknown key inside an object counts; the
  // one of the slide itself, the warning and the issue without a place are left out.
  const issue = { severity: 'error', source: 'velc', message: '', disposition: 'refuse-slide' } as const;
  const places = refusedPlaces([
    { ...issue, code: 'unknown-key', at: ['slides', 'a', 'glow'] },
    { ...issue, code: 'unknown-key', at: ['slides', 'a', 'objects', 'b', 'glow'] },
    { ...issue, code: 'invalid-value', severity: 'warning', at: ['date'] },
    { ...issue, code: 'invalid-json' },
  ]);
  expect(places).toEqual([['slides', 'a', 'objects', 'b', 'glow']]);
});

// Other documents

test('a theme file keeps what only it has, unless that belonged to another kind of value', () => {
  const file = '{ "mine": 1, "scale" : {"b":1, "a":2}, "background":{ "type":"linear", "angle": 0 } }';
  const base = { background: { type: 'linear' }, scale: { b: 1, a: 2 } };
  // The background changes its type, so the `angle` that belonged to the linear one goes, while
  // the unknown `mine` stays. The members of `scale` take the new order, in the file's tight
  // spelling.
  const next = { background: { type: 'radial' }, scale: { a: 2, c: 3, b: 1 } };
  const { text } = retainJsonSpelling(file, JSON.stringify(base), JSON.stringify(next));
  expect(text).toBe('{ "mine": 1, "scale" : {"a":2,"c":3,"b":1}, "background":{ "type":"radial" } }');
});

test.each([
  ['{"a":1} // mine', "the document's values could not be told apart"],
  ['[]', "the document's values could not be told apart"],
  ['{"a":1, "b":tru}', 'the kept spelling did not read as JSON'],
])('%s can not be merged', (file, reason) => {
  // A merge that fails gives the new text unchanged along with the reason, so the save itself
  // isn't lost, just the author's spelling.
  expect(retainJsonSpelling(file, '{"a":1}', '{"a":2}')).toEqual({ text: '{"a":2}', refused: reason });
});

test('saving again and again scans and merges only what changed', () => {
  let [file, base] = [disk, written(read)];
  for (let round = 0; round < 3; round++) {
    const next = written({ ...read, slides: { ...read.slides, b: { layout: 'blank', scheme: `s${round}` } } });
    const { text } = retainPresentationFileSpelling(file, base, next);
    // The added space makes a text that isn't remembered, so it is scanned from the start. Both
    // ways must give the same file, once that space is cut off again.
    expect(text).toBe(retainPresentationFileSpelling(`${file} `, base, next).text.slice(0, -1));
    // Each result is the next file on disk, as in a real series of saves.
    [file, base] = [text, next];
  }
  // The space before the colon has lasted through three saves, and the members that weren't read
  // went with the first.
  expect(file).toContain('"b": {"scheme" : "s2","layout": "blank"}');
});
