/*
 * Writes slides several times over one memo and checks what the later writes take over from the
 * earlier ones. Identity of parts shows that an object was reused, and a placed change shows that
 * it only moved. Where the markup itself matters, it is compared with that of a new writer, whose
 * memo is empty. The order of the writes counts, since each one is measured against the one
 * before.
 */
import { expect, test } from 'vitest';
import { drained } from '../base/resumable.ts';
import type { PreparedResource } from '../render/prepared-resources.ts';
import type { SceneNode } from '../scene/node-types.ts';
import { MADE_BASE, MADE_STYLE, madeOptions, madeScene, madeText } from './made-scenes.ts';
import { sceneMarkup } from './slide.ts';
import type { MarkupMemo, SceneMarkupOptions } from './types.ts';

const TITLE = madeText();
/**
 * One link in the words and one on the whole object, so that two slides are asked for.
 */
const LINKED = madeText({ id: 'body', content: '[on](slide:next)', link: 'slide:last' });

/**
 * The default memo is made anew for each call, so writer() on its own starts from nothing.
 */
function writer(memo: MarkupMemo = {}) {
  return (nodes: readonly SceneNode[], options: Partial<SceneMarkupOptions> = {}) => {
    const { parts } = drained(sceneMarkup(madeScene(nodes), madeOptions({ ...options, memo })));
    return parts;
  };
}

test('what stays is taken over, and what moves tells how', () => {
  const write = writer();
  const [first, body] = write([TITLE, LINKED]);
  const there = { ...TITLE, frame: { ...TITLE.frame, x: 120 }, rotation: 5, scale: { x: 2, y: 2 }, opacity: 0.5 };
  const [moved, same] = write([there, LINKED]);

  // The node is the same record and its links get the same answers, so the very same part comes
  // back.
  expect(same).toBe(body);
  expect(moved!.placed).toEqual({
    from: first!.writing,
    attributes: [
      ['data-vq-frame', '120 320 400 60'],
      ['data-vq-rotation', '5'],
      ['data-vq-scale', '2 2'],
    ],
    declarations: [
      ['translate', '120px 320px'],
      ['transform', 'rotate(5deg) scale(2)'],
      ['opacity', '0.5'],
    ],
  });
  // The html of a moved part is put together only when it is read, and must equal a full write.
  expect(moved!.html).toBe(writer()([there])[0]!.html);
  expect(write([there, LINKED])[0]).toBe(moved);
  // Moving back is reckoned from the element as first written, so nothing of the move is left in
  // the html.
  expect(write([TITLE])[0]!.html).toBe(first!.html);
});

/**
 * A shadow reckons with where the object stands, so even a change of x alone rules out a mere
 * move.
 */
const SHADOWED = {
  ...TITLE,
  style: { ...MADE_STYLE, dropShadow: { color: 'text', opacity: 1, size: 4, spread: 0, offset: { x: 0, y: 0 } } },
};

test.each([
  ['has other words', TITLE, { content: 'Bye' }],
  ['has another size', TITLE, { frame: { ...TITLE.frame, width: 300 } }],
  ['has a shadow, which the slide’s edge cuts', SHADOWED, { frame: { ...TITLE.frame, x: 1 } }],
])('an object that %s is written anew', (_, before, change) => {
  const write = writer();
  write([before]);
  const [part] = write([{ ...before, ...change }]);
  expect(part).not.toHaveProperty('placed');
  expect(part).toEqual(writer()([{ ...before, ...change }])[0]);
});

test('links follow the slides of the output, and whoever listens hears every question', () => {
  const write = writer();
  const asked: string[] = [];
  // The comma notes the id first and then gives the answer.
  const slides = (...ids: string[]) => ({ has: (id: string) => (asked.push(id), ids.includes(id)) });
  expect(write([LINKED], { linkSlideIds: slides('next', 'last') })[0]!.html.match(/<a /g)).toHaveLength(2);
  // Emptied, so that only the second write's questions count. It reuses the part, yet must ask for
  // both slides again.
  asked.length = 0;
  write([LINKED], { linkSlideIds: slides('next', 'last') });
  expect(asked.toSorted()).toEqual(['last', 'next']);
  // The answer for one slide is now different, which is enough to write the object anew.
  expect(write([LINKED], { linkSlideIds: slides('last') })[0]!.html).toContain('<span class="vq-inline-link"');
  expect(write([LINKED], { linkSlideIds: slides() })[0]!.html).toContain('<span class="vq-object-link"');
});

test('a picture that arrives between two writes shows, and was never missing', () => {
  const target = { scope: 'presentation', path: 'a.png' } as const;
  const background = { fill: {}, image: { target, crop: { scale: 1, focalPoint: { x: 0.5, y: 0.5 } }, opacity: 1 } };
  const picture: SceneNode = {
    ...MADE_BASE,
    type: 'image',
    id: 'photo',
    frame: TITLE.frame,
    target,
    empty: false,
    scaleMode: 'fill',
    crop: background.image.crop,
    grayscale: 0,
    cornerRadius: 0,
    alt: '',
    decorative: false,
    transparent: false,
  };
  const memo: MarkupMemo = {};
  const write = (record: PreparedResource) => {
    const resources = { ...madeOptions().resources, records: { 'image:presentation:a.png': record } };
    return drained(sceneMarkup(madeScene([picture], { background }), madeOptions({ resources, memo })));
  };
  const arriving = write({ status: 'arriving' });
  // A file on its way is no issue, though no picture is drawn yet.
  expect(arriving.issues).toEqual([]);
  expect(arriving.html).not.toContain('<img');
  const there = write({ status: 'available', image: { url: 'a.png', size: { width: 4, height: 3 } } });
  // Once for the background and once for the object, which both use the same file.
  expect(there.html.match(/<img src="a.png"/g)).toHaveLength(2);
  // The background's issue comes first and has no object id.
  expect(write({ status: 'missing' }).issues.map(({ objectId }) => objectId)).toEqual([undefined, 'photo']);
});

test('another surface takes nothing over', () => {
  const write = writer();
  const mask = madeText({ clipSource: true });
  // The surface is among the facts that must match before anything is reused, and a clip source is
  // written for the editor only.
  expect(write([mask])).toEqual([]);
  expect(write([mask], { surface: 'editor' })).toHaveLength(1);
});
