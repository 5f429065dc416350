/*
 * Plays two made slides past each other and checks the resulting frame: which nodes, lights and
 * seam it holds, where words begin, and how Worlds mix. Only the first test draws pictures,
 * through one renderer that is disposed of at the end; the others compare plain records. Unless a
 * test changes it, the arriving slide lies 480 to the right, progress stands at one half and the
 * camera has gone 240.
 */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import { afterAll, expect, test } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLetters, madeLight, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';
import type { NodeOfType, PageFrame } from './page-frame.ts';
import { scrolledFrame, scrolledOrigins, type Neighbour } from './scroll-transition.ts';
import { blendWorld } from './worlds.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const file = boxFile();
/**
 * The 60s on the diagonal scale the box, and the last row puts it at x, 135, 0. Index 12 therefore
 * holds x, which later checks read back.
 */
const box = (id: string, x: number, changes: Partial<NodeOfType<'model'>> = {}) =>
  madeModel(file, { id, world: [60, 0, 0, 0, 0, 60, 0, 0, 0, 0, 60, 0, x, 135, 0, 1] as Matrix4, ...changes });

/** The arriving slide comes from the right. */
const half = (frame: PageFrame, changes: Partial<Neighbour> = {}): Neighbour => ({
  leaving: true,
  frame,
  ids: new Set(['shared']),
  offset: () => ({ x: 480, y: 0 }),
  progress: () => 0.5,
  follows: false,
  ...changes,
});
const halfway = () => ({ x: 240, y: 0 });

test('halfway, what one slide holds shows on its side of the seam only, and what both hold shows once', async () => {
  // Both boxes lie across the line in the middle of the picture, where the slides meet.
  const leaving = madeFrame([box('own', 480), box('shared', 380)]);
  const arriving = madeFrame([box('own', 0), box('shared', 0, { castShadow: false })]);
  // The leaving box stands at 480, the arriving one at 0 + 480; less the 240 of the camera, both
  // land at 240. A progress of exactly 0.5 already lets the arriving slide lead, so its nodes come
  // first.
  const frame = scrolledFrame(leaving, halfway, half(arriving));
  expect(frame.nodes.map(({ id }) => id)).toEqual(['own arriving', 'shared', 'own']);

  const alone = { ...frame, nodes: frame.nodes.filter(({ id }) => id === 'own') };
  const [left, right] = [230, 250];
  const seen = async (each: PageFrame) => {
    const pixels = await drawnPixels(renderer, each);
    return [left, right].map((x) => pixels(x, 135)[3]! > 0);
  };
  expect(await seen(alone)).toEqual([true, false]);
  expect(await seen({ ...frame, nodes: frame.nodes.filter(({ id }) => id === 'own arriving') })).toEqual([false, true]);
  // Without the seam the same box shows at both points, so it was the cut that hid one side, not
  // the box's place.
  expect(await seen({ ...alone, seam: undefined! })).toEqual([true, true]);
});

test('words begin where their text is on its way', () => {
  const texts = (...ids: string[]) => madeFrame(ids.map((id) => madeLetters({ id })));
  const [leaving, arriving] = [texts('shared', 'own'), texts('shared', 'own', 'new')];
  const from = new Map([
    ['shared', { x: 0, y: 10 }],
    ['own', { x: 1, y: 1 }],
  ]);
  const to = new Map([
    ['shared', { x: 20, y: 10 }],
    ['own', { x: 2, y: 2 }],
    ['new', { x: 3, y: 3 }],
  ]);
  // A shared text starts midway, at 0 + (20 - 0) / 2 = 10. The two unshared texts named "own" keep
  // their places, the arriving one under a new name; "new" clashes with nothing and keeps its
  // name.
  const origins = scrolledOrigins(leaving, from, half(arriving), to);
  expect(Object.fromEntries(origins)).toEqual({
    shared: { x: 10, y: 10 },
    own: { x: 1, y: 1 },
    'own arriving': { x: 2, y: 2 },
    new: { x: 3, y: 3 },
  });
  // Origins are looked up by node name, so both functions must rename alike. Order doesn't matter
  // here.
  const names = scrolledFrame(leaving, halfway, half(arriving)).nodes.map(({ id }) => id);
  expect(names.toSorted()).toEqual([...origins.keys()].toSorted());
});

test('the picture is the same, whichever of the slides draws it', () => {
  const [leaving, arriving] = [madeFrame([box('own', 100)]), madeFrame([box('other', 200)])];
  const drawn = scrolledFrame(leaving, halfway, half(arriving));
  // Seen from the arriving slide, the other one lies 480 to the left and the camera comes from
  // that side, so both signs turn around.
  const other = half(leaving, { leaving: false, offset: () => ({ x: -480, y: 0 }) });
  const twin = scrolledFrame(arriving, () => ({ x: -240, y: 0 }), other);
  expect(twin.seam).toEqual(drawn.seam);
  // Each drawing uses the space of its own slide; only places relative to the camera can be
  // compared.
  const places = ({ nodes, camera }: PageFrame) =>
    nodes.map((node) => (node as NodeOfType<'model'>).world[12] - camera.position.x);
  expect(places(twin).toSorted()).toEqual(places(drawn).toSorted());
});

test('models that travel together take their lights along', () => {
  // The arriving slide lies 480 to the right: what stays in its place in space moves that far to the left on the slide.
  const nodes = (x: number, still: number) => [box('shared', x), box('second', x + 50), box('still', still)];
  const ids = new Set(['shared', 'second', 'still']);
  const scroll = (lights = [madeLight()]) =>
    scrolledFrame(
      madeFrame(nodes(100, 500), { lights }),
      halfway,
      half(madeFrame(nodes(300, 20), { lights }), { ids }),
    );
  // Seen from the leaving slide, the first two models go 680 (100 to 300 + 480, and 150 to 350 +
  // 480) and share a group. The third stays at 500 = 20 + 480 and needs none.
  const { carried, lights } = scroll();
  expect(carried?.map((group) => group.ids)).toEqual([['shared', 'second']]);
  expect(carried![0]!.lights.map(({ id, intensity }) => [id, intensity])).toEqual([
    ['light', 0.5],
    ['light arriving', 0.5],
  ]);
  expect(lights.map(({ id }) => id)).toEqual(['light', 'light arriving']);
  expect(scroll([]).carried).toBeUndefined();
});

// From 350 to 30 the short way is 40, so halfway is 370, not wrapped to 10. Shares follow
// intensity: 1 against 3 gives 0.25 and 0.75. Black and white meet at #BCBCBC because they mix as
// linear light, and a World of intensity 0 leaves the other's colour untouched.
test.each([
  [
    'one place, turned the short way',
    { intensity: 1, rotation: 350 },
    { intensity: 1, rotation: 30 },
    { intensity: 1, rotation: 370 },
  ],
  [
    'two places',
    { intensity: 1 },
    { intensity: 3, environment: 'sky' },
    { intensity: 2, shares: { studio: 0.25, sky: 0.75 } },
  ],
  [
    'a colour and a place',
    { intensity: 1, color: '#FF0000' },
    { intensity: 1, environment: 'loft' },
    { intensity: 1, color: '#FF0000', shares: { loft: 0.5 } },
  ],
  [
    'two colours',
    { intensity: 1, color: '#000000' },
    { intensity: 1, color: '#FFFFFF' },
    { intensity: 1, color: '#BCBCBC' },
  ],
  ['no light yet', { intensity: 0 }, { intensity: 1, color: '#FFFFFF' }, { intensity: 0.5, color: '#FFFFFF' }],
] as const)('Worlds halfway between two slides: %s', (_, leaving, arriving, between) => {
  expect(blendWorld(leaving, arriving, 0.5)).toEqual(between);
});
