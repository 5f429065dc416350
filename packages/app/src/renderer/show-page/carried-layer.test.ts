/*
 * Puts a SlideStage into the page, stops it halfway through a carry-over transition and checks
 * what the layer in its shadow root shows. Each test gives halfway the objects of two slides. It
 * builds their scenes, mounts the shared host and shows the second slide at progress 0.5, coming
 * from the first. With linear interpolation the numbers expected are the plain means of both
 * slides. The stage is kept outside the tests so that it can be closed after each of them.
 */
import { afterEach, expect, test } from 'vitest';
import type { ShowSlide } from '../../shared/contracts/show-page.ts';
import { madeScene } from '../../shared/show/made-scene.ts';
import { SlideStage } from './slide-stage.ts';

const START = { stepId: null, time: 0 };
const host = document.createElement('div');
let stage: SlideStage;

afterEach(() => {
  stage.close();
  host.remove();
});

const shape = (id: string, x: number, more: object = {}) => ({
  id,
  type: 'shape',
  'shape-type': 'rectangle',
  fill: '#ff0000',
  frame: { x, y: 0, width: 100, height: 100 },
  ...more,
});

interface Written {
  readonly objects: readonly object[];
  readonly words?: Record<string, string>;
}

/**
 * The first of the written slides is the one departed from, the second the one arrived at.
 * Progress is fixed at 0.5.
 */
async function halfway(match: 'object' | 'word', ...written: readonly Written[]): Promise<void> {
  const transition = { type: 'carry-over', duration: 1, interpolation: 'linear', match } as const;
  const slides = await Promise.all(
    written.map(async ({ objects, words }): Promise<Pick<ShowSlide, 'animationScene' | 'motion'>> => {
      return { animationScene: await madeScene({ objects }, words), motion: { transition } };
    }),
  );
  // The host is as large as the slides in the settings, and is in the page before the stage shows
  // anything: detached elements have no boxes to measure.
  host.style.cssText = 'position:fixed;inset:0 auto auto 0;width:1600px;height:900px';
  document.body.append(host);
  stage = new SlideStage(host, { slides, settings: { width: 1600, height: 900 } });
  stage.show({ slide: 1, moment: START, transition: { progress: 0.5, departure: { slide: 0, moment: START } } });
}

/**
 * The slides' own layers are inert during the transition, so the one that isn't is the layer that
 * carries.
 */
const shownLayer = () => host.shadowRoot!.querySelector('.layer:not([inert])')!;
const drawn = (id: string) => [...shownLayer().querySelectorAll<HTMLElement>(`[data-vq-object="${id}"]`)];
/**
 * Inline opacities of the ancestors, outermost first, without the element's own. An empty list
 * means that nothing around it fades.
 */
const fades = (element: Element | null): string[] =>
  element?.parentElement ? [...fades(element.parentElement), element.parentElement.style.opacity].filter(Boolean) : [];

test('a shared shape stands once, midway between its places, and the others fade where they are', async () => {
  await halfway(
    'object',
    { objects: [shape('shared', 0), shape('leaves', 200)] },
    { objects: [shape('comes', 400), shape('shared', 600, { rotation: 90, fill: '#0000ff' })] },
  );
  // A second element would mean that the shape was drawn once for each side.
  const [shared, ...copies] = drawn('shared');
  expect(copies).toEqual([]);
  // Halfway from x 0 to 600 is 300, and from no rotation to 90 degrees is 45. Red and blue meet at
  // 127.5 in both channels, which rounds to 128, or 80 in hexadecimal.
  expect([shared!.dataset.vqFrame, shared!.dataset.vqRotation]).toEqual(['300 0 100 100', '45']);
  expect(shared!.outerHTML).toMatch(/#800080|rgb\(128, 0, 128\)/i);
  // On the first slide "leaves" stands after "shared", on the second "comes" stands before it. The
  // merged order keeps both relations.
  const order = [...shownLayer().querySelectorAll<HTMLElement>('[data-vq-object]')].map(
    (each) => each.dataset.vqObject,
  );
  expect(order.slice(-3)).toEqual(['comes', 'shared', 'leaves']);
  expect([fades(shared!), fades(drawn('comes')[0]!), fades(drawn('leaves')[0]!)]).toEqual([[], ['0.5'], ['0.5']]);
});

test('words that both slides have travel to their new places', async () => {
  const text = (x: number, size: number) => {
    return { id: 'words', type: 'text', 'font-size': size, frame: { x, y: 0, width: 600, height: 100 } };
  };
  await halfway(
    'word',
    { objects: [text(0, 20)], words: { words: 'red house red' } },
    { objects: [text(800, 40)], words: { words: 'red boat' } },
  );
  // Only one "red" finds a partner, as the second slide has just one. It flies as two copies
  // because the font sizes differ, and halfway both have opacity 0.5.
  const copies = [...shownLayer().querySelectorAll<HTMLElement>('.carried-words>span')];
  expect(copies.map(({ textContent, style }) => [textContent, style.opacity])).toEqual([
    ['red', '0.5'],
    ['red', '0.5'],
  ]);
  const { x, height } = copies[0]!.getBoundingClientRect();
  // Ranges measure the text itself, where the paragraph's box could be wider. "red" begins both
  // lines, so their left edges are its own.
  const ends = [...host.shadowRoot!.querySelectorAll('.layer[inert] [data-vq-object=words] p')].map((each) => {
    const range = document.createRange();
    range.selectNodeContents(each);
    return range.getBoundingClientRect();
  });
  expect(x).toBeCloseTo((ends[0]!.x + ends[1]!.x) / 2, 0);
  expect(height).toBeCloseTo((ends[0]!.height + ends[1]!.height) / 2, 0);
});

test('what both slides have in space moves there on the layers of both', async () => {
  const sun = { id: 'sun', type: 'light', 'light-type': 'point' };
  await halfway(
    'object',
    { objects: [{ ...sun, position: { x: 0, y: 200, z: 100 }, intensity: 1 }] },
    { objects: [{ ...sun, position: { x: 400, y: 200, z: 300 }, intensity: 2 }] },
  );
  // Both slides' 3D scenes must hold the same light midway: x from 0 to 400 is 200, z from 100 to
  // 300 is 200, intensity from 1 to 2 is 1.5.
  for (const place of [0, 1]) {
    const [light] = stage.sceneIn3d(place)!.lights;
    expect(light).toMatchObject({ position: { x: 200, y: 200, z: 200 }, intensity: 1.5 });
  }
});
