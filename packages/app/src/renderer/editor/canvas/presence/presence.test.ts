/*
 * Checks the three sides of showing others' presence: sampling the pointer, sharing out outlines
 * and measuring tables. The sampler runs on a hand-driven clock, so its timing is exact. The tests
 * of the listening and of the tables lay out real elements with fixed pixel sizes, since the code
 * under test reads boxes and heights from the page.
 */
import { afterEach, expect, test } from 'vitest';
import { type PresencePerson, presenceEntries } from './outlines.ts';
import { POINTER_SAMPLE_INTERVAL, PointerSampler, samplePointerOnSlide } from './pointer-sampler.ts';
import { measurePresenceTables } from './table-heights.ts';

afterEach(() => document.body.replaceChildren());

const at = (x: number, y = 0) => ({ slide: 'one', x, y });

test('samples come at once, then once in each interval with the latest place', () => {
  // Time moves only when a test adds to it, and `waits` holds the one pending callback. Cancelling
  // empties it, so undefined at the end proves that no timer is left.
  let [now, waits]: [number, (() => void) | undefined] = [0, undefined];
  const emitted: unknown[] = [];
  const sampler = new PointerSampler((pointer) => emitted.push(pointer), {
    now: () => now,
    after: (_, run) => ((waits = run), () => (waits = undefined)),
  });
  sampler.sample(at(0.12345678));
  now += 10;
  sampler.sample(at(0.2));
  sampler.sample(at(0.3));
  expect(emitted).toEqual([at(0.1235)]);
  now += POINTER_SAMPLE_INTERVAL;
  waits!();
  expect(emitted.splice(0)).toEqual([at(0.1235), at(0.3)]);

  // 0.30001 rounds to 0.3, which was sent last, so nothing goes out and the interval isn't
  // restarted. That is why 0.4 passes at once, while 0.5 has to wait and is dropped by the null.
  now += POINTER_SAMPLE_INTERVAL;
  sampler.sample(at(0.30001));
  expect(emitted).toEqual([]);
  sampler.sample(at(0.4));
  sampler.sample(at(0.5));
  sampler.sample(null);
  sampler.dispose();
  expect([emitted, waits]).toEqual([[at(0.4), null], undefined]);
});

test('a pointer is sampled on the slide alone', () => {
  const container = document.createElement('div');
  container.style.cssText = 'position: fixed; left: 0; top: 0; width: 300px; height: 100px';
  const slideHost = document.createElement('div');
  slideHost.style.cssText = 'position: absolute; left: 100px; top: 0; width: 400px; height: 100px';
  container.append(slideHost);
  document.body.append(container);
  const samples: unknown[] = [];
  const stop = samplePointerOnSlide({ container, slideHost, slide: () => 'one' }, (pointer) => samples.push(pointer));
  // These events don't bubble, so the container hears them only because it listens in the capture
  // phase.
  const move = (clientX: number) => slideHost.dispatchEvent(new PointerEvent('pointermove', { clientX, clientY: 50 }));
  // (200 - 100) / 400 gives 0.25. At 50 the fraction is negative, and 400 lies past the
  // container's right edge of 300.
  move(200);
  move(50);
  move(400); // on the slide, where it lies under something else
  expect(samples.splice(0)).toEqual([at(0.25, 0.5), null, null]);
  // A slide without width yields no sample at all, not even null, as no fraction can be told.
  slideHost.style.width = '0';
  move(200);
  expect(samples).toEqual([]);
  stop();
  move(200);
  expect(samples).toEqual([null]);
});

const person = (name: string, ...objectIds: string[]): PresencePerson => {
  return { id: name, name, color: `#${name.length}${name.length}0000`, objectIds };
};

test('a few people have outlines of their own on an object, and the others one together', () => {
  const names = ['Ann', 'Bo', 'Cy', 'Dee', 'Eve', 'Flo', 'Gus', 'Hal'];
  // Of eight people three keep their own outline. Five are folded, three of them by name, which
  // leaves "2 more".
  const entries = presenceEntries(
    names.map((name) => person(name, 'unseen', 'gone', 'box')),
    (id) => id === 'box',
  );
  expect(entries.map(({ key, title, stackIndex, more }) => [key, title, stackIndex, more])).toEqual([
    ['person:Ann', 'Ann', 0, null],
    ['person:Bo', 'Bo', 1, null],
    ['person:Cy', 'Cy', 2, null],
    ['summary', '+5 Dee, Eve, Flo, and 2 more', 3, 5],
  ]);
});

// The first heights come synchronously. Later ones arrive through observers, hence the polling.
test('tables are measured as they grow, come and go', async () => {
  const host = document.createElement('div');
  document.body.append(host);
  const slide = host.attachShadow({ mode: 'open' });
  slide.innerHTML = '<div data-vq-object="a"><p style="height: 40px; margin: 0"></p></div>';
  let heights: unknown;
  const stop = measurePresenceTables(slide, ['a', 'b'], (next) => (heights = Object.fromEntries(next)));
  expect(heights).toEqual({ a: 40 });
  slide.querySelector('p')!.style.height = '60px';
  await expect.poll(() => heights).toEqual({ a: 60 });
  slide.innerHTML = '<div data-vq-object="b" style="height: 20px"></div>';
  await expect.poll(() => heights).toEqual({ b: 20 });
  stop();
});
