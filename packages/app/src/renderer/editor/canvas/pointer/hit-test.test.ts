/*
 * Puts markup into a real shadow root and asks the hit functions what lies at chosen points. The
 * answers come from the browser's own layout, so the document must be laid out and hit-tested for
 * real. The slide fills the window from its corner at scale 1, which lets one point serve as both
 * client and slide position.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, onTestFinished, test } from 'vitest';
import { drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { offeredFill } from './fill-offers.ts';
import { canvasHits, hitPathWords, objectsUnder } from './hit-test.ts';

/**
 * The host is taken away when its test ends, because a slide left behind would cover the next one
 * and be hit in its place.
 */
function shownSlide(markup: string): ShadowRoot {
  const host = document.createElement('div');
  host.style.cssText = 'position:fixed;inset:0';
  const root = host.attachShadow({ mode: 'open' });
  root.innerHTML = markup;
  document.body.append(host);
  onTestFinished(() => host.remove());
  return root;
}

test('several objects are held between them, too, but not where there are words', () => {
  const frame = { x: 0, y: 0, width: 900, height: 400 };
  const { html, css } = drained(sceneMarkup(madeScene([madeText({ frame, content: 'Hello' })]), madeOptions()));
  const root = shownSlide(`<style>${css}</style>${html}`);
  const icon = (id: string, x: number, y: number) =>
    ({ id, type: 'icon', frame: { x, y, width: 50, height: 50 } }) as const;
  // The icons are objects only and paint nothing, so what is met at these points comes from the
  // title's markup alone.
  const objects = drawnObjects([{ id: 'title', type: 'text', frame }, icon('one', 0, 200), icon('two', 700, 0)]);
  const boxAt = (selected: readonly string[], x: number, y: number) =>
    canvasHits({ root, objects, selected, scale: 1 }, { x, y }, { x, y }).box;
  // The icons' frames enclose x 0 to 750 and y 0 to 250. At (500, 50) neither icon's own box holds
  // the point, but the common one does, and the last selected object answers for it.
  expect(boxAt(['one', 'two'], 500, 50)).toBe('two');
  // 300 lies below the common box, which ends at 250.
  expect(boxAt(['one', 'two'], 500, 300)).toBeNull();
  expect(boxAt(['one', 'two'], 20, 20)).toBeNull(); // the words
  // A single object has no space between, and its own box ends at x 50.
  expect(boxAt(['one'], 500, 50)).toBeNull();
});

test('the frame of an empty chart is filled by its icon, unless words lie over that', () => {
  const place = 'position:absolute;left:0;top:0;width:100px;height:100px';
  const icon = `<div class="vq-scene-ghost" data-vq-ghost-for="chart" style="${place}"><svg width="100" height="100"/></div>`;
  const root = shownSlide(`<div data-vq-object="chart" style="${place}">${icon}</div>
    <div data-vq-object="words" style="${place}">Words</div>`);
  const frame = { x: 0, y: 0, width: 100, height: 100 };
  const objects = drawnObjects([
    { id: 'chart', type: 'chart', chartType: 'column', frame },
    { id: 'words', type: 'text', frame },
  ]);
  const scene = { root, objects, selected: [], scale: 1 };
  const at = { x: 10, y: 10 };
  expect(objectsUnder(scene, at, at)).toEqual(['words', 'chart']);
  const hits = canvasHits(scene, at, at);
  expect([hits.met, hits.through?.()]).toEqual(['words', 'chart']);

  // Asked anew on each call, since taking the words away changes both the met object and the
  // element under the point.
  const offered = () => offeredFill(root, at, canvasHits(scene, at, at));
  expect(offered()).toEqual({});
  root.querySelector('[data-vq-object=words]')!.remove();
  expect(offered()).toEqual({ buttonFor: 'chart' });
});

test('words on a path are hit where they stand above their box', () => {
  const frame = { x: 100, y: 200, width: 400, height: 40 };
  const text = madeText({ frame, textPath: { geometry: 'M0 0 L1 0', offset: 0 }, content: 'Hello' });
  const { html, css } = drained(sceneMarkup(madeScene([text]), madeOptions()));
  const root = shownSlide(`<style>${css}</style>${html}`);
  hitPathWords(root);

  const objects = drawnObjects([{ id: text.id, type: 'text', frame }]);
  const scene = { root, objects, selected: [], scale: 1 };
  const under = (x: number, y: number) => objectsUnder(scene, { x, y }, { x, y });
  const words = root.querySelector('.vq-path-text-words')!.getBoundingClientRect();
  // The box begins at 200 and the words reach above 190, so a hit at 190 can't come from the box.
  expect(words.top).toBeLessThan(190);
  expect(under(words.left + 10, 190)).toEqual([text.id]);
  // Ten pixels past their end nothing is met at the same height.
  expect(under(words.right + 10, 190)).toEqual([]);
});
