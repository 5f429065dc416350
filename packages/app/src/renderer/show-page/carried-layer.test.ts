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

async function halfway(...objects: readonly (readonly object[])[]): Promise<void> {
  const slides = await Promise.all(
    objects.map(async (list): Promise<Pick<ShowSlide, 'animationScene' | 'motion'>> => {
      const animationScene = await madeScene({ objects: list });
      return { animationScene, motion: { transition: { type: 'carry-over', duration: 1, interpolation: 'linear' } } };
    }),
  );
  host.style.cssText = 'position:fixed;inset:0 auto auto 0;width:1600px;height:900px';
  document.body.append(host);
  stage = new SlideStage(host, { slides, settings: { width: 1600, height: 900 } });
  const transition = { progress: 0.5, departure: { slide: 0, moment: START } };
  stage.show({ slide: 1, moment: START, transition });
}

const shownLayer = () => host.shadowRoot!.querySelector('.layer:not([inert])')!;
const drawn = (id: string) => [...shownLayer().querySelectorAll<HTMLElement>(`[data-vq-object="${id}"]`)];
const fades = (element: Element | null): string[] =>
  element?.parentElement ? [...fades(element.parentElement), element.parentElement.style.opacity].filter(Boolean) : [];

test('a shared shape stands once, midway between its places, and the others fade where they are', async () => {
  await halfway(
    [shape('shared', 0), shape('leaves', 200)],
    [shape('comes', 400), shape('shared', 600, { rotation: 90, fill: '#0000ff' })],
  );
  const [shared, ...copies] = drawn('shared');
  expect(copies).toEqual([]);
  expect([shared!.dataset.vqFrame, shared!.dataset.vqRotation]).toEqual(['300 0 100 100', '45']);
  expect(shared!.outerHTML).toMatch(/#800080|rgb\(128, 0, 128\)/i);
  const order = [...shownLayer().querySelectorAll<HTMLElement>('[data-vq-object]')].map(
    (each) => each.dataset.vqObject,
  );
  expect(order.slice(-3)).toEqual(['comes', 'shared', 'leaves']);
  expect([fades(shared!), fades(drawn('comes')[0]!), fades(drawn('leaves')[0]!)]).toEqual([[], ['0.5'], ['0.5']]);
});
