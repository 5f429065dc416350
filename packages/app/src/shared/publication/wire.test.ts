/*
 * Sends snapshots through the encoder and the decoder as a host and a window would, and compares
 * what arrives with what was sent. Small builders make slides, drawn sections and render states,
 * and `link` holds the baseline of each end between calls. The tests look at equality, at the size
 * of the wire, at objects that keep their identity, and at what happens when the two ends no
 * longer hold the same snapshot.
 */
import { expect, test } from 'vitest';
import type { DrawnSurface, ProjectionSlide, RenderState, RuntimeSnapshot } from '../contracts/runtime-snapshot.ts';
import { decodePublication, encodeSnapshotWire, type PublicationBaseline } from './wire.ts';

// Only what the codec looks at is as it is in a real snapshot.
const slide = (id: string, x = 0) => ({ id, objects: [{ id: 'box', frame: { x } }, { id: 'title' }] });
const section = (slideId: string, x = 0) => {
  // These objects equal those of the slide with the same `x` but are other instances, so leaving
  // them out of a whole snapshot depends on comparing contents.
  const animationScene = { objects: slide(slideId, x).objects, scene: { width: 1920 } };
  const parts = [
    { key: 'object:box', html: `<i style="left:${x}px">` },
    { key: 'object:title', html: '<b>' },
  ];
  return { slideId, sceneRevision: String(x), open: '<section>', parts, animationScene } as unknown as ProjectionSlide;
};
const surface = (slides: readonly ProjectionSlide[], ordinal = 1) =>
  ({ ordinal, projection: { slides, issues: [], fonts: [{ family: 'Inter' }] } }) as unknown as DrawnSurface;
const ready = (revision: string, ...slides: ProjectionSlide[]) =>
  ({ status: 'ready', revision, drawing: 1, media: {}, ...surface(slides) }) as unknown as RenderState;
const pending = (revision: string, ...slides: ProjectionSlide[]): RenderState => ({
  status: 'pending',
  revision,
  drawing: 1,
  ...(slides.length > 0 && { early: surface(slides, 2) }),
});

let sequence = 0;
/**
 * Numbers rise in the order in which snapshots are built, across all tests. The decoder takes none
 * that isn't higher than the one it holds, so they have to be sent in that order too.
 */
const snapshot = (slides: readonly ReturnType<typeof slide>[], render: RenderState, sessionId = 'one') =>
  ({
    sessionId,
    sequence: ++sequence,
    document: { name: 'Talk', presentation: { slides, standIns: new Set(['a']) } },
    master: { layouts: new Map([['title', { key: 'title' }]]) },
    render,
  }) as unknown as RuntimeSnapshot;

/** A host and a window that start with nothing. */
function link() {
  // Both baselines start undefined, so the first snapshot goes whole.
  let [host, window]: (PublicationBaseline | undefined)[] = [];
  return {
    send(next: RuntimeSnapshot) {
      const { wire, baseline } = encodeSnapshotWire(next, host);
      host = baseline;
      return wire;
    },
    receive(wire: ReturnType<typeof this.send>) {
      // The clone shares no object with the host, so identity found in the window can only come
      // from what it held before. Unlike JSON, it also keeps maps and sets.
      const decoded = decodePublication(structuredClone(wire), window);
      // A refused wire leaves the window's baseline as it was.
      if (decoded.status === 'decoded') window = decoded.baseline;
      return decoded;
    },
    // Without a baseline the next wire has no `baseSequence`, which is how a whole snapshot is
    // told from a change.
    forget: () => (host = undefined),
  };
}

test('a window holds what the host published, and keeps what stayed the same', () => {
  const { send, receive } = link();
  const [a, b, c] = [slide('a'), slide('b'), slide('c')];
  const first = ready('1', section('a'), section('b'));
  // Two steps share this very object, because the encoder sends `retained` by identity and not by
  // equality.
  const waiting = pending('2');
  const steps = [
    snapshot([a, b], first),
    snapshot([a, slide('b', 5)], waiting),
    snapshot([a, slide('b', 5)], waiting), // something beside the slides
    snapshot([a, slide('b', 5)], pending('2', section('b', 5))),
    snapshot([slide('b', 5), c, a], pending('3', section('c'), section('a'))),
    snapshot([slide('b', 5), c, a], ready('3', section('b', 5), section('c'), section('a'))),
    snapshot([c], { status: 'refused', revision: '4', drawing: 1, issues: [], themeRevision: '' }),
    snapshot([], ready('5')),
  ];
  let last: RuntimeSnapshot | undefined;
  for (const step of steps) {
    const decoded = receive(send(step));
    if (decoded.status !== 'decoded') throw new Error(decoded.status);
    expect(decoded.snapshot).toEqual(step);
    const slideOf = (from: RuntimeSnapshot | undefined) =>
      from?.document.presentation.slides.find(({ id }) => id === 'a');
    // Slide `a` stays equal while it moves from first to last place, so the window must find it by
    // its id and keep its object.
    if (slideOf(last) && slideOf(step)) expect(slideOf(decoded.snapshot)).toBe(slideOf(last));
    last = decoded.snapshot;
  }
});

test('a moved object costs little, and the same drawing nothing', () => {
  const { send, receive } = link();
  const many = Array.from({ length: 200 }, (_, index) => `s${index}`);
  const drawn = (x: number) => ready(String(x), ...many.map((id) => section(id, id === 's7' ? x : 0)));
  const slides = (x: number) => many.map((id) => slide(id, id === 's7' ? x : 0));
  receive(send(snapshot(slides(0), drawn(0))));
  const next = drawn(3);
  expect(JSON.stringify(send(snapshot(slides(3), next))).length).toBeLessThan(1000);
  // The slides are built anew but `next` is the same object, so the drawing isn't even compared.
  expect(send(snapshot(slides(3), next)).render).toEqual({ status: 'retained' });
});

test('a letter in a long text costs little, and characters stay whole', () => {
  const { send, receive } = link();
  const words = (typed: string) => `${'😀 before '.repeat(500)}${typed}${' after 😀'.repeat(500)}`;
  const show = (typed: string) => {
    const text = { ...slide('a').objects[0]!, text: words(typed) };
    return snapshot([{ id: 'a', objects: [text] }], pending('1'));
  };
  receive(send(show('')));
  // 😀 and 😁 begin with the same UTF-16 unit, and 🨀 and 😀 end with the same one. A cut at the first
  // or last differing unit would therefore split a character at either end.
  for (const typed of ['x', '😀', '😁', '🨀', '🨀😁', '😀😁', '']) {
    const next = show(typed);
    const wire = send(next);
    expect(JSON.stringify(wire).length).toBeLessThan(500);
    expect(JSON.stringify(wire)).not.toMatch(/\\ud[89a-f]/); // half a character
    expect(receive(wire)).toMatchObject({ snapshot: next });
  }
});

test('a window that missed something says so, and takes a whole snapshot', () => {
  const { send, receive, forget } = link();
  const show = (x: number) => snapshot([slide('a', x)], ready(String(x), section('a', x)));
  const whole = send(show(0));
  // Encoded against `whole` before the window has received that, so it arrives first and finds no
  // baseline.
  const second = send(show(1));
  expect(receive(second).status).toBe('unknown');
  const first = receive(whole);
  expect(receive(whole).status).toBe('stale');
  // The host counts `second` as delivered and builds on it, while the window still holds `whole`.
  expect(receive(send(show(2))).status).toBe('mismatch');
  forget();
  const again = receive(send(show(0)));
  if (first.status !== 'decoded' || again.status !== 'decoded') throw new Error('not decoded');
  // Even a whole snapshot is compared with what the window holds, and equal content gives back the
  // objects from before.
  expect(again.snapshot.document).toBe(first.snapshot.document);
  // Another session shares no baseline at either end, so it goes whole without `forget`.
  expect(receive(send(snapshot([], ready('1'), 'two'))).status).toBe('decoded');
});

test('a whole snapshot in the midst of a drawing is a new beginning for both', () => {
  const { send, receive, forget } = link();
  const slides = ['a', 'b', 'c'].map((id) => slide(id));
  receive(send(snapshot(slides, ready('1', section('a'), section('b'), section('c')))));
  forget();
  // The host now knows of one drawn section only. The window has to drop its three as well, or the
  // changes sent next would be applied to another drawing.
  receive(send(snapshot(slides, pending('2', section('b', 5)))));
  const last = snapshot(slides, ready('2', section('a'), section('b', 5), section('c', 7)));
  expect(receive(send(last))).toMatchObject({ status: 'decoded', snapshot: last });
});
