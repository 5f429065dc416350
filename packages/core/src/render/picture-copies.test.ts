/*
 * Checks which pictures `pictureCopies` lists and how large a part of the slide it asks a copy
 * for. Records and scenes are made by hand and meet by resource key. The first test covers the
 * reasons for leaving a picture out and the largest use across slides, the second the effect of
 * animation on the part.
 */
import { expect, test } from 'vitest';
import type { ImageNode, SceneNode } from '../scene/node-types.ts';
import { madeScene } from '../scene/made-scenes.ts';
import type { ResourceRecord } from './files.ts';
import { pictureCopies, type PicturedSlide } from './picture-copies.ts';

/**
 * 256 million pixels, far above the 10 million from which pictures are copied.
 */
const LARGE = { width: 16000, height: 16000 };

function record(path: string, facts: Partial<ResourceRecord> = {}): ResourceRecord {
  const reference = { scope: 'presentation', path } as const;
  // Must have the form that `preparedResourceKey` gives, or the record won't be found for the
  // image in the scene.
  return {
    key: `image:presentation:${path}`,
    kind: 'image',
    reference,
    status: 'available',
    size: LARGE,
    ...facts,
  } as ResourceRecord;
}

const image = (path: string, width: number, scale = 1): SceneNode =>
  ({
    type: 'image',
    id: path,
    target: { scope: 'presentation', path },
    frame: { x: 0, y: 0, width, height: width / 2 },
    scaleMode: 'fill',
    crop: { scale, focalPoint: { x: 0.5, y: 0.5 } },
  }) as ImageNode;

/**
 * The object's frame is the size at rest against which an animated `frame.width` is measured. It
 * matches an image that is 192 wide.
 */
const shown = (nodes: readonly SceneNode[], steps: readonly unknown[] = []): PicturedSlide => ({
  scene: madeScene(nodes),
  slide: { objects: [{ id: 'a.jpg', frame: { width: 192, height: 96 } }], steps } as unknown as PicturedSlide['slide'],
});

test('large pictures are copied as large as the slides show them whole, and others not at all', () => {
  const records = [
    record('a.jpg'),
    record('unused.jpg'),
    record('arriving.jpg'),
    record('as-it-is.jpg'),
    record('moving.webp', { stillHash: 'a' }),
    record('photo.jpg', { size: { width: 3000, height: 2000 } }),
  ];
  // Of these, the moving one has a still and the photo has only 6 million pixels, so neither
  // counts as large.
  const small = ['arriving.jpg', 'as-it-is.jpg', 'moving.webp', 'photo.jpg'].map((path) => image(path, 192));
  // A frame cuts the picture, but its pixels must suffice for the part that is left.
  const slides = [shown([image('a.jpg', 192), ...small]), shown([image('a.jpg', 480, 3)])];
  // Three answers, three outcomes: undefined lists the picture without an address, null leaves it
  // out, and a string becomes its address.
  const copies = pictureCopies(records, slides, ({ reference: { path } }, part) =>
    path === 'arriving.jpg' ? undefined : path === 'as-it-is.jpg' ? null : `${path} ${part}`,
  );
  expect([...copies]).toEqual([
    ['image:presentation:a.jpg', { url: 'a.jpg 0.75' }],
    ['image:presentation:arriving.jpg', {}],
  ]);
});

// At rest the picture takes 192 of 1920, which is 0.1. Scale 3 makes that 0.3, and a width of 1920
// is ten times the 192 at rest, so 1. Opacity doesn't enlarge, and shrinking to 0.5 doesn't count,
// since the picture is also seen at rest.
test.each([
  ['scale', 3, 0.3],
  ['frame.width', 1920, 1],
  ['opacity', 5, 0.1],
  ['scale', 0.5, 0.1],
])('a picture whose %s is animated to %s has pixels for %s of the slide', (parameter, value, expected) => {
  const curve = { target: { objectId: 'a.jpg', parameter }, keyframes: [{ id: 'k', time: 1, value }] };
  const parts: number[] = [];
  pictureCopies([record('a.jpg')], [shown([image('a.jpg', 192)], [{ curves: [curve] }])], (_, part) => {
    parts.push(part);
    return null;
  });
  // Compared loosely because the parts come from divisions. The single entry also shows that
  // `copyOf` is asked once.
  expect(parts).toEqual([expect.closeTo(expected)]);
});
